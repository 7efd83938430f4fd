/*
 * Measures how a course is built, saved, loaded, joined into strips and changed, and how much
 * memory a level system takes. The cases share a chain of helpers: Create starts an empty level
 * for editing, Fill gives it 2,000 columns, Save turns it into a file and Load makes collision and
 * meshes of that file. Start brings any component through its initialisation, and needs the
 * resource manager that Measure.InGame creates.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using com.tessarunvald.renderer.level;
using kx.resource;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Benchmarks;

static class LevelCases
{
    public static IEnumerable<Case> All =>
    [
        new("level", "a course of 2,000 columns built and saved", 500, "ms", () => Measure.InGame(() =>
        {
            var level = Create();
            return Measure.Milliseconds(() =>
            {
                // The level is reused, so it is emptied first and each call builds the same
                // course.
                level.Clear();
                Save(Fill(level));
            });
        })),
        new("level", "a course of 2,000 columns read for play", 50, "ms", () => Measure.InGame(() =>
        {
            var file = Save(Fill(Create()));
            var land = Start(new LandMeshRender(), GameplayParameter.Modes.Game);
            return Measure.Milliseconds(() =>
            {
                // Removes the meshes of the call before, so they don't pile up. This and the step
                // are part of the figure.
                land.DisposeMeshes();
                App.Current.Step();
                Load(file, land);
            });
        })),
        new("level", "vertices of 2,000 columns joined into strips", 10, "ms", () => Measure.InGame(() =>
        {
            var land = Fill(Create()).land_mesh_creator!;
            return Measure.Milliseconds(() => land.CreateOptimizedMesh());
        })),
        new("level", "one land of 2,000 columns raised, all drawn anew", 33, "ms", () => Measure.InGame(() =>
        {
            var level = Fill(Create());
            var lift = 1;
            return Measure.Milliseconds(() =>
            {
                // The sign changes with each call, first -1 and then 1, so the land returns to its
                // height after two calls. Fill gives this column 5 + 1 + 1 = 7.
                level.ExtrudeLand(new(20, 0, 20), lift = -lift);
                level.Update();
                App.Current.Step();
            });
        })),
        new("level", "memory of a level system", 10, "MB", () => Measure.InGame(() =>
        {
            // A first system is made and ended, so that what is set up only once doesn't count
            // towards the second.
            Create().Terminate();
            var before = GC.GetTotalMemory(true);
            var level = Create();
            var size = GC.GetTotalMemory(true) - before;
            // Without this, the level could be collected before the second reading, and its memory
            // would be missing.
            GC.KeepAlive(level);
            return size / 1e6;
        })),
    ];

    static GameplayParameter Game(GameplayParameter.Modes mode)
    {
        var game = new GameplayParameter { mode = mode };
        SystemParameter.SetupDefault(out game.level);
        return game;
    }

    static T Start<T>(T component, GameplayParameter.Modes mode) where T : com.tessarunvald.COM
    {
        component.Initialize(null, Game(mode), null, null, null);
        // Initialisation takes several rounds, in which engine, resources and component each
        // advance once. The component gets a time of 0, so no game time passes for it.
        while (!component.IsInitialized())
        {
            App.Current.Step();
            Manager.GetInstance()!.Process();
            component.Process(0);
        }
        return component;
    }

    static Level Create() => Start(new Level(), GameplayParameter.Modes.Edit);

    static Level Fill(Level level)
    {
        // Terraces of 9 by 9 tiles, each with a row of slopes across.
        for (var i = 0; i < 2000; i++)
        {
            // Rows have 45 columns and start at 1, and the last row has 20. Column 100 gets x = 11
            // and z = 3, so its height is 5 + (1 + 0) % 3 + 1 = 7. The added 1 ends at the row of
            // slopes, which leads down to the lower half of the terrace.
            int x = 1 + i % 45, z = 1 + i / 45;
            level.AddLand(new(x, 0, z), z % 9 == 4 ? ShapeTypes.Slope : ShapeTypes.Flat, Directions.North, 1,
                5 + (x / 9 + z / 9) % 3 + (z % 9 < 4 ? 1 : 0));
        }
        level.Update();
        return level;
    }

    static byte[] Save(Level level)
    {
        level.CreateDocument(out var document);
        new Exporter().DocumentToBinary(document, out var file);
        return file!;
    }

    static void Load(byte[] file, LandMeshRender land)
    {
        new Importer().ImportWithBinary(file, out var document);
        // The triangles are thrown away, but making them is part of loading. The mesh is created
        // only if they succeed, and a failure of either ends the case.
        if (!new CollisionImporter().CreateTriangleList(document!.mesh.land_collision, out _) || !land.CreateMesh(document.mesh.land_mesh, 0))
            throw new InvalidOperationException("The course doesn't load.");
    }
}
