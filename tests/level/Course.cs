/*
 * Gives the level tests a running program and levels to work on. A test class derives from
 * WithLevels, which starts the program before a test and ends it afterwards; only then can
 * Course.Create step the program until a level is ready. Course.With adds flat lands to such a
 * level and updates it. Triangles and Count then read the collision that the update built, as text
 * or as numbers.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.level;

/// <summary>Tests with levels. Levels draw their ground, so they need a running program, even if it has no window.</summary>
public abstract class WithLevels : IDisposable
{
    /// <summary>
    /// Fields are set in the order they are written and before the constructor's body, so the
    /// program runs when loading starts and the layers are set up last. Dispose goes the other way
    /// round.
    /// </summary>
    readonly App app = App.WithoutWindow(GameContent.Add);
    readonly Loading loading = Loading.Start();

    protected WithLevels() => gpu.Layers.Init();

    public void Dispose()
    {
        loading.Dispose();
        app.Dispose();
    }
}

/// <summary>Makes a level system on the default grid that is ready to be edited, with a few kinds of obstacles and targets.</summary>
static class Course
{
    /// <summary>
    /// Obstacles and targets are kept in separate databases, so Stone and Ring can share the id 1.
    /// </summary>
    public const uint Stone = 1, Ramp = 2, Block = 3, Hill = 4, Ring = 1, Start = 2;

    public static GameplayParameter Game()
    {
        var game = new GameplayParameter { mode = GameplayParameter.Modes.Edit };
        SystemParameter.SetupDefault(out game.level);
        game.database.obstacle = new();
        game.database.obstacle.Init();
        game.database.target = new();
        game.database.target.Init();
        Obstacle(Stone, -1);
        Obstacle(Ramp, 3);
        Obstacle(Block, 13);
        Obstacle(Hill, 12);
        game.database.target.AddObject(new rna.ingame.database.gimmick.Target { id = Ring });
        game.database.target.AddObject(new rna.ingame.database.gimmick.Target
        {
            id = Start,
            type = rna.ingame.database.gimmick.TargetTypes.StartPoint, local_offset_height = 2.5f
        });
        return game;

        // A negative collision_id makes an obstacle without tile collision, as with Stone.
        void Obstacle(uint id, int collision_id) => game.database.obstacle!.AddObject(new rna.ingame.database.gimmick.Obstacle
        {
            id = id, collision_id = collision_id, type = collision_id < 0
                ? rna.ingame.database.gimmick.ObstacleTypes.Unknown : rna.ingame.database.gimmick.ObstacleTypes.HasTileCollision,
        });
    }

    /// <summary>
    /// prepare runs before Initialize, so that a test can request something that is carried out
    /// during the start. The game can be passed in by a test that wants to read from it later.
    /// </summary>
    public static Level Create(GameplayParameter? game = null, Action<Level>? prepare = null, Node? root = null)
    {
        var level = new Level();
        prepare?.Invoke(level);
        Assert.True(level.Initialize(null, game ?? Game(), root, null, null));
        // The start takes several steps. The limit of 20 makes a level that never gets ready fail
        // the test instead of hanging it.
        for (var steps = 0; !level.IsInitialized() && steps < 20; steps++)
        {
            App.Current.Step();
            level.Process(0);
        }
        Assert.True(level.IsInitialized());
        return level;
    }

    public static Level With(params (int X, int Z, int Height)[] lands)
    {
        var level = Create();
        foreach (var (x, z, height) in lands)
            Assert.True(level.AddLand(new(x, 0, z), ShapeTypes.Flat, Directions.North, 1, height));
        // The triangles are built by Update and not by AddLand.
        Assert.True(level.Update());
        return level;
    }

    /// <summary>All triangles of each tile with their edges, as lines of text that can be compared.</summary>
    public static List<string> Triangles(Level level)
    {
        Assert.True(level.GetCollisionTriangles(out var lists, out _));
        return [.. lists!.Index().SelectMany(tile => (tile.Item ?? []).Select(t =>
            $"{tile.Index}: {Point(t.p0)} {Point(t.p1)} {Point(t.p2)} {t.edge0.type}{t.edge1.type}{t.edge2.type} {t.userdata} {t.d}"))];
        static string Point(kx.core.math.Vector3 p) => $"({p.x} {p.y} {p.z})";
    }

    /// <summary>
    /// Edges are counted per triangle, so one shared by two triangles counts twice. The check
    /// inside compares the reported count with the lists: 294 triangles must have 882 edges.
    /// </summary>
    public static (int Triangles, int Flat, int Convex) Count(Level level)
    {
        level.GetCollisionTriangles(out var lists, out var count);
        var edges = lists!.SelectMany(list => list ?? []).SelectMany(t => new[] { t.edge0.type, t.edge1.type, t.edge2.type }).ToList();
        Assert.Equal(3 * count, edges.Count);
        return (count, edges.Count(type => type == Triangle.Edge.Types.Flat), edges.Count(type => type == Triangle.Edge.Types.Convex));
    }
}
