using kx.core.math;

namespace com.tessarunvald.level.collision;

/// <summary>
/// The collision triangles of one kind of tile, for each step and side. Corner 4L + k stands at level L on the tile's
/// north-east (k = 0), north-west, south-east or south-west vertical edge. The tables are shared and only read.
/// </summary>
public abstract class ShapeMesh
{
    protected static readonly Vector3[] kVertices =
        [.. from level in Enumerable.Range(0, 5) from z in (double[])[0.5, -0.5] from x in (double[])[0.5, -0.5] select new Vector3(x, level, z)];

    readonly Table table_;

    private protected ShapeMesh(Table table) => table_ = table;

    /// <summary>
    /// The triangles of one side: corner numbers into <paramref name="vertices"/>, and for each the class of the edge that starts there.
    /// </summary>
    public bool GetMesh(int step, Directions direction, out Vector3[] vertices, out int vertex_count, out int[]? triangles, out int triangle_count,
        out Triangle.Edge.Types[]? edges, out int edge_count)
    {
        vertices = kVertices;
        vertex_count = kVertices.Length;
        triangles = table_.triangles[step][(int)direction];
        triangle_count = triangles?.Length ?? 0;
        edges = table_.edges[step][(int)direction];
        edge_count = edges?.Length ?? 0;
        return true;
    }

    /// <summary>The corner numbers of each side at step 1. A higher step lifts every corner above the floor by the same factor.</summary>
    private protected sealed class Table
    {
        public readonly int[]?[][] triangles;
        public readonly Triangle.Edge.Types[]?[][] edges;

        public Table(int steps, string? north = null, string? east = null, string? south = null, string? west = null, string? top = null)
        {
            string?[] sides = [north, east, south, west, top, null];
            triangles = [.. Enumerable.Range(0, steps + 1).Select(step => step == 0 ? [] : Array.ConvertAll(sides, side => Corners(side, step)))];
            edges = Array.ConvertAll(triangles, step => Array.ConvertAll(step, Edges));
        }

        static int[]? Corners(string? side, int step) =>
            side?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)
                .Select(corner => corner / 4 * 4 * step + corner % 4).ToArray();

        /// <summary>The classes of the edges: all are convex but the one that splits a plane side in two.</summary>
        static Triangle.Edge.Types[]? Edges(int[]? corners)
        {
            if (corners == null)
                return null;
            var triangles = corners.Chunk(3).Select(Create).ToArray();
            if (triangles.Length == 2)
                Triangle.CalcTriangleToTriangle(ref triangles[0], ref triangles[1], true, Triangle.Edge.Types.Flat, out _);
            return [.. triangles.SelectMany(triangle => (Triangle.Edge.Types[])[triangle.edge0.type, triangle.edge1.type, triangle.edge2.type])];
        }

        static Triangle Create(int[] corners)
        {
            const Triangle.Edge.Types convex = Triangle.Edge.Types.Convex;
            var triangle = new Triangle
            {
                p0 = kVertices[corners[0]], p1 = kVertices[corners[1]], p2 = kVertices[corners[2]],
                edge0 = new(convex, 0, 1), edge1 = new(convex, 1, 2), edge2 = new(convex, 2, 0),
            };
            triangle.CalcNormal();
            return triangle;
        }
    }
}
