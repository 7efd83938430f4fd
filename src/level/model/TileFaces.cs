using System.Collections.Concurrent;
using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>The triangles of one shape in world size, shared by all tiles that have it.</summary>
sealed class TileFaces
{
    // The vertical tile edges at both ends of each side, in the numbering of the corner points. Facing sides list them in the same order.
    static readonly (int, int)[] kEnds = [(0, 1), (0, 2), (2, 3), (1, 3)];
    static readonly ConcurrentDictionary<(ShapeTypes, int, Directions, double, double, double), TileFaces?> kFaces = [];

    readonly Triangle[][] triangles_ = new Triangle[(int)Directions.Max][];
    readonly (int, int)[] rises_ = new (int, int)[kEnds.Length];

    /// <summary>The triangles of a shape; null when it has no mesh.</summary>
    public static TileFaces? Of(Shape shape, Vector3 tile_scale) =>
        kFaces.GetOrAdd((shape.type, shape.step, shape.direction, tile_scale.x, tile_scale.y, tile_scale.z),
            static (_, given) =>
                given.shape.GetMesh(out var mesh) && mesh != null ? new(mesh, given.shape.step, given.tile_scale) : null, (shape, tile_scale));

    TileFaces(ShapeMesh mesh, int step, Vector3 tile_scale)
    {
        for (var side = Directions.North; side < Directions.Max; side++)
        {
            mesh.GetMesh(step, side, out var vertices, out _, out var corners, out var count, out var edges, out _);
            var triangles = triangles_[(int)side] = new Triangle[count / 3];
            for (var i = 0; i < triangles.Length; i++)
            {
                var j = 3 * i;
                triangles[i] = new()
                {
                    p0 = vertices[corners![j]] * tile_scale, p1 = vertices[corners[j + 1]] * tile_scale, p2 = vertices[corners[j + 2]] * tile_scale,
                    edge0 = new(edges![j], 0, 1), edge1 = new(edges[j + 1], 1, 2), edge2 = new(edges[j + 2], 2, 0),
                };
                triangles[i].CalcNormal();
            }
            if (triangles.Length == 2)
                Triangle.CalcTriangleToTriangle(ref triangles[0], ref triangles[1], true, Triangle.Edge.Types.Flat, out _);
            if (side <= Directions.West)
                rises_[(int)side] = (Rise(corners, kEnds[(int)side].Item1), Rise(corners, kEnds[(int)side].Item2));
        }
    }

    public Triangle[] GetTriangles(Directions side) => triangles_[(int)side];

    /// <summary>How many rows a side reaches up at each of its ends; −1 without triangles. Every side stands on the tile's floor.</summary>
    public (int, int) GetRises(Directions side) => rises_[(int)side];

    static int Rise(int[]? corners, int end) => corners?.Where(corner => corner % 4 == end).Max(corner => corner / 4) ?? -1;
}
