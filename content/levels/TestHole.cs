using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using com.tessarunvald.renderer.level;
using dna.tessarunvald.level;
using kx.core.math;

namespace Zarvo.Content;

/// <summary>
/// The smallest course that can be played to the end: a strip of 3 by 9 tiles with a start, a ring and a last ring that turns into the cup. Its
/// program is part of the game. The same course is written out by hand here, for tests without the level system, and to check what that builds.
/// </summary>
public static class TestHole
{
    const int West = 23, South = 20, East = 25, North = 28, Height = 5;

    static readonly (uint Kind, int Z, TargetAttributes Attribute)[] Targets =
        [(Ground.Start, 21, TargetAttributes.Unknown), (Ground.Ring, 24, TargetAttributes.Unknown), (Ground.Ring, 27, TargetAttributes.Goal)];

    public static void Build(Ground ground)
    {
        ground.Flat(West, South, East, North, Height);
        foreach (var (kind, z, attribute) in Targets) ground.Target(kind, 24, z, isGoal: attribute == TargetAttributes.Goal);
    }

    /// <summary>Makes the level file, without the mesh that would be drawn.</summary>
    public static byte[] Make()
    {
        var lands = (from z in Enumerable.Range(South, North - South + 1)
                     from x in Enumerable.Range(West, East - West + 1)
                     select new DocumentLand
                     {
                         top_shape_type = (byte)ShapeTypes.Flat, top_shape_step = 1,
                         height = Height, point_x = x, point_z = z
                     }).ToArray();
        var targets = Array.ConvertAll(Targets, target => new DocumentTarget
        {
            point_x = 24, point_y = 1, point_z = target.Z, world_x = 48, world_y = 3, world_z = 2 * target.Z,
            target_id = ID.ScrambleID(target.Kind), attribute = target.Attribute,
        });
        var document =
            new dna.tessarunvald.level.Document { land_count = lands.Length, lands = lands, target_count = targets.Length, targets = targets };
        new CollisionExporter().CreateBinary(Triangles(), 1, out document.mesh.land_collision, out _);
        new LandMeshExporter().CreateBinary(0, [], [], [], [], 0, [], [], [], [], out document.mesh.land_mesh, out _);
        new Exporter().DocumentToBinary(document, out var file);
        return file!;
    }

    /// <summary>The collision triangles of each tile: the visible sides from the bottom up, and the tops.</summary>
    public static List<Triangle>?[] Triangles()
    {
        var tiles = new List<Triangle>?[48 * 48 * (Height + 1)];
        // Where two triangles on the same side of the course meet, there is no edge between them.
        var seams = new Dictionary<(Directions, Vector3), int>();
        for (var y = 0; y <= Height; y++)
            for (var z = South; z <= North; z++)
                for (var x = West; x <= East; x++)
                    tiles[x + 48 * (z + 48 * y)] = [.. Sides(x, y, z).SelectMany(side => Faces(side, x, y, z))];
        foreach (var tile in tiles)
            for (var i = 0; i < (tile?.Count ?? 0); i++)
            {
                var triangle = tile![i];
                for (var edge = 0; edge < 3; edge++)
                {
                    var type = seams[Seam(triangle, edge)] > 1 ? Triangle.Edge.Types.Flat : Triangle.Edge.Types.Convex;
                    triangle.SetEdge(edge, new(type, edge, (edge + 1) % 3));
                }
                tile[i] = triangle;
            }
        return tiles;

        IEnumerable<Triangle> Faces(Directions side, int x, int y, int z)
        {
            new Shape(y < Height ? ShapeTypes.Wall : ShapeTypes.Flat, 1, Directions.North).GetMesh(out var shape);
            shape!.GetMesh(1, side, out var vertices, out _, out var corners, out var count, out _, out _);
            for (var i = 0; i < count; i += 3)
            {
                var triangle = new Triangle { p0 = Corner(i), p1 = Corner(i + 1), p2 = Corner(i + 2), userdata = side == Directions.Top ? 1 : 2 };
                triangle.CalcNormal();
                for (var edge = 0; edge < 3; edge++) seams[Seam(triangle, edge)] = seams.GetValueOrDefault(Seam(triangle, edge)) + 1;
                yield return triangle;
            }

            Vector3 Corner(int i) => vertices[corners![i]] * new Vector3(2, 0.5, 2) + new Vector3(2 * x, 0.5 * y, 2 * z);
        }
    }

    static IEnumerable<Directions> Sides(int x, int y, int z)
    {
        if (y == Height) yield return Directions.Top;
        else
        {
            if (z == North) yield return Directions.North;
            if (x == East) yield return Directions.East;
            if (z == South) yield return Directions.South;
            if (x == West) yield return Directions.West;
        }
    }

    /// <summary>Identifies an edge by its middle and the side of the course on which it lies.</summary>
    static (Directions, Vector3) Seam(Triangle triangle, int edge)
    {
        triangle.GetPoint(edge, out var from);
        triangle.GetPoint((edge + 1) % 3, out var to);
        return (triangle.n.y > 0.5 ? Directions.Top : Direction.AngleToDirection(Math.Atan2(triangle.n.x, triangle.n.z)), (from + to) * 0.5);
    }
}
