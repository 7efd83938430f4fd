using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Content;

/// <summary>
/// The commands with which courses are built. Tiles are counted towards east and north, heights in rows of half a unit. Later land
/// replaces what was there before.
/// </summary>
public sealed partial class Ground(Level level)
{
    // The ids in tables/target.txt.
    public const uint Start = 1, Ring = 2;

    public Ground Flat(int west, int south, int east, int north, int height) => Form(west, south, east, north, (_, _) => height);

    /// <summary>Flat ground, as round as tiles allow, around the middle of a tile.</summary>
    public Ground Round(int x, int z, float radius, int height)
    {
        var reach = (int)radius;
        for (var row = -reach; row <= reach; row++)
        {
            var half = (int)MathF.Sqrt(radius * radius - row * row);
            Flat(x - half, z + row, x + half, z + row, height);
        }
        return this;
    }

    /// <summary>
    /// Shapes the ground by the heights of its corners. Tile (x, z) lies between the corners (x, z) and (x + 1, z + 1). Each tile gets the
    /// piece that fits its corners, so neighbours always join.
    /// </summary>
    public Ground Form(int west, int south, int east, int north, Func<int, int, int> height)
    {
        foreach (var tile in Tiles(west, south, east, north))
        {
            int sw = height(tile.x, tile.z), se = height(tile.x + 1, tile.z), nw = height(tile.x, tile.z + 1), ne = height(tile.x + 1, tile.z + 1);
            var foot = Math.Min(Math.Min(sw, se), Math.Min(nw, ne));
            var (shape, low) = Fit(sw - foot, se - foot, nw - foot, ne - foot);
            level.RemoveLand(tile);
            Check(level.AddLand(tile, shape, low, Math.Max(Math.Max(Math.Max(sw, se), Math.Max(nw, ne)) - foot, 1), foot), "land", tile.x, tile.z);
        }
        return this;
    }

    public Ground Target(uint kind, int x, int z, bool isGoal = false)
    {
        // Targets stand on the ground, so that has to be up to date.
        level.Update();
        Check(level.AddTarget(new(x, com.tessarunvald.level.Target.kDefaultLocalHeight, z), ShapeTypes.Unknown, Directions.North, 0, -1,
            com.tessarunvald.level.Target.kDefaultLocalRotate, ID.ScrambleID(kind), isGoal ? TargetAttributes.Goal : TargetAttributes.Unknown),
                "target", x, z);
        return this;
    }

    /// <param name="kind">The name of the obstacle's row in tables/obstacle.txt.</param>
    /// <param name="size">From 1 to 3. Solid obstacles grow towards the west and the south.</param>
    public Ground Obstacle(string kind, int x, int z, Directions front = Directions.North, int size = 1, int turn = 0)
    {
        level.Update();
        var row = level.gameplay_parameter.database.obstacle!.table!.Values.First(row => row.name == kind);
        Check(level.AddObstacle(new(x, com.tessarunvald.level.Obstacle.kDefaultLocalHeight, z), front, -1, turn, size, row.id), kind, x, z);
        return this;
    }

    /// <summary>Lets the ball look this way from the tee, where the first line and the first view lead. It looks north unless told.</summary>
    /// <param name="degrees">From north to the right.</param>
    public Ground Face(int degrees)
    {
        com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 direction);
        level.SetFirstDefaultBallTransform(direction);
        return this;
    }

    /// <summary>Places the same obstacle on several tiles.</summary>
    public Ground Scatter(string kind, params (int X, int Z)[] tiles)
    {
        foreach (var (x, z) in tiles) Obstacle(kind, x, z);
        return this;
    }

    // These three run from tile to tile, in straight lines between the corners.

    public Ground Way(params (int X, int Z)[] corners) =>
        Chain("way", corners, points => level.AddWay(TilePoint.zero, points.Length, points, new Segment[points.Length], out _));

    public Ground Conveyor(params (int X, int Z)[] corners) =>
        Chain("conveyor", corners, points => level.AddConveyor(TilePoint.zero, points.Length, points, new Segment[points.Length], out _));

    public Ground Bumper(params (int X, int Z)[] corners) =>
        Chain("bumper", corners, points => level.AddBumper(TilePoint.zero, points.Length - 1, points[..^1], new Segment[points.Length - 1], out _));

    Ground Chain(string what, (int X, int Z)[] corners, Func<Vector3[], bool> add)
    {
        level.Update();
        // The points are half a tile apart, and the last one is half a tile beyond the last corner.
        List<Vector3> points = [new(2 * corners[0].X, 0, 2 * corners[0].Z)];
        foreach (var (from, to) in corners.Zip(corners[1..]))
        {
            Vector3 ahead = new(Math.Sign(to.X - from.X), 0, Math.Sign(to.Z - from.Z));
            for (var steps = 2 * Math.Max(Math.Abs(to.X - from.X), Math.Abs(to.Z - from.Z)); steps > 0; steps--) points.Add(points[^1] + ahead);
        }
        points.Add(points[^1] + points[^1] - points[^2]);
        Check(add([.. points]), what, corners[0].X, corners[0].Z);
        return this;
    }

    static IEnumerable<TilePoint> Tiles(int west, int south, int east, int north)
    {
        for (var z = south; z <= north; z++)
            for (var x = west; x <= east; x++) yield return new(x, 0, z);
    }

    static (ShapeTypes, Directions) Fit(int sw, int se, int nw, int ne)
    {
        int[] rises = [sw, se, nw, ne];
        var high = rises.Max();
        if (high > 0 && rises.Any(rise => rise != 0 && rise != high)) throw new ArgumentException($"No piece rises by {sw}, {se}, {nw} and {ne}.");
        return (sw > 0, se > 0, nw > 0, ne > 0) switch
        {
            (false, false, false, false) => (ShapeTypes.Flat, Directions.North),
            (true, true, false, false) => (ShapeTypes.Slope, Directions.North),
            (true, false, true, false) => (ShapeTypes.Slope, Directions.East),
            (false, false, true, true) => (ShapeTypes.Slope, Directions.South),
            (false, true, false, true) => (ShapeTypes.Slope, Directions.West),
            (true, true, false, true) => (ShapeTypes.Concave, Directions.North),
            (true, true, true, false) => (ShapeTypes.Concave, Directions.East),
            (true, false, true, true) => (ShapeTypes.Concave, Directions.South),
            (false, true, true, true) => (ShapeTypes.Concave, Directions.West),
            (false, true, false, false) => (ShapeTypes.SingleConvex, Directions.North),
            (true, false, false, false) => (ShapeTypes.SingleConvex, Directions.East),
            (false, false, true, false) => (ShapeTypes.SingleConvex, Directions.South),
            (false, false, false, true) => (ShapeTypes.SingleConvex, Directions.West),
            (false, true, true, false) => (ShapeTypes.Convex, Directions.North),
            (true, false, false, true) => (ShapeTypes.Convex, Directions.East),
            _ => throw new ArgumentException("The lowest corner is not low."),
        };
    }

    static void Check(bool success, string what, int x, int z)
    {
        if (!success) throw new InvalidOperationException($"There is no place for the {what} at ({x}, {z}).");
    }
}
