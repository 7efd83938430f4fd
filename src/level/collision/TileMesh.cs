/*
 * Holds collision triangles in an array indexed by tile, where a list is made only when its tile
 * gets a first triangle. Initialize must run before triangles are added, and Shutdown before
 * another Initialize. AddTileTriangle, RemoveTileTriangles and Clear keep triangle_count_ in step
 * with the lists, and CreateTriangleMeshes sizes its buffers from that count. So code that reaches
 * the lists through the triangles property must not add or remove entries there. Both segment
 * queries rest on IntersectRayToTriangle and differ in which hit they keep.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.level.collision;

/// <summary>
/// The collision triangles of a course, one list for each tile. Their order is part of the game: segment queries take
/// the first hit of a list, and the simulation the later of two equally near ones. So nothing sorts or merges them.
/// </summary>
public sealed class TileMesh
{
    /// <summary>
    /// Used both as the least determinant and as slack at the triangle's edges, so a segment
    /// through an edge shared by two triangles doesn't slip between them.
    /// </summary>
    const double kTolerance = 1e-5f;

    static readonly Colour convex_color = new(1, 0.8f, 0.8f);
    static readonly Colour concave_color = new(0.8f, 0.8f, 1);
    static readonly Colour flat_color = new(0.8f, 1, 0.8f);

    /// <summary>
    /// Null until Initialize; after that, a null entry is a tile without triangles.
    /// </summary>
    List<Triangle>?[]? triangles_;
    int triangle_count_;

    public List<Triangle>?[]? triangles => triangles_;
    public int triangle_count => triangle_count_;

    public bool Initialize(int tile_capacity)
    {
        if (tile_capacity < 1 || IsInitialized())
            return false;
        triangles_ = new List<Triangle>?[tile_capacity];
        triangle_count_ = 0;
        return true;
    }

    [MemberNotNullWhen(true, nameof(triangles_))]
    public bool IsInitialized() => triangles_ != null;

    public void Shutdown()
    {
        Clear();
        triangles_ = null;
    }

    /// <summary>
    /// Drops the lists but keeps the array, so the tile capacity stays and no new Initialize is
    /// needed.
    /// </summary>
    public bool Clear()
    {
        if (!IsInitialized())
            return false;
        triangle_count_ = 0;
        Array.Clear(triangles_);
        return true;
    }

    /// <summary>
    /// The result tells whether the index is valid, and exist whether the tile has triangles: a
    /// valid but empty tile gives true with exist false.
    /// </summary>
    public bool ExistTileTriangles(int tile_index, out bool exist)
    {
        exist = TryGetTriangles(tile_index, out _);
        return IsInside(tile_index);
    }

    public bool AddTileTriangle(int tile_index, Triangle triangle)
    {
        if (!IsInside(tile_index))
            return false;
        (triangles_[tile_index] ??= []).Add(triangle);
        triangle_count_++;
        return true;
    }

    /// <summary>
    /// False for an empty tile as well as for an index outside the array, so a second removal of
    /// the same tile fails.
    /// </summary>
    public bool RemoveTileTriangles(int tile_index)
    {
        if (!TryGetTriangles(tile_index, out var list))
            return false;
        triangle_count_ -= list.Count;
        triangles_![tile_index] = null;
        return true;
    }

    /// <summary>Makes a mesh that shows the triangles. Each has three vertices of its own, coloured by the classes of its edges.</summary>
    public bool CreateTriangleMeshes(
        out Vector3[]? vertices, out int vertex_count, out Colour[]? colors, out int color_count, out int[]? triangles, out int triangle_count)
    {
        vertices = null;
        colors = null;
        triangles = null;
        vertex_count = color_count = triangle_count = 0;
        if (!IsInitialized())
            return false;
        // All three counts are the same number, since no vertex is shared. The triangle_count
        // given out here therefore counts indices, not triangles as the property does.
        vertex_count = color_count = triangle_count = Triangle.kPointCount * triangle_count_;
        vertices = new Vector3[vertex_count];
        colors = new Colour[vertex_count];
        triangles = [.. Enumerable.Range(0, vertex_count)];
        var position = 0;
        foreach (var list in triangles_.OfType<List<Triangle>>())
            foreach (var triangle in list)
            {
                for (var i = 0; i < Triangle.kPointCount; i++)
                {
                    triangle.GetPoint(i, out vertices[position + i]);
                    colors[position + i] = new(1, 1, 1);
                }
                for (var i = 0; i < Triangle.kEdgeCount; i++)
                {
                    // An edge names its ends as corner numbers within the triangle. Each end is
                    // tinted, so a corner takes the colours of both edges that meet there: convex
                    // and flat give red 0.8, green 0.8, blue 0.64.
                    triangle.GetEdge(i, out var edge);
                    Tint(ref colors[position + edge.start], edge.type);
                    Tint(ref colors[position + edge.end], edge.type);
                }
                position += Triangle.kPointCount;
            }
        return true;
    }

    /// <summary>
    /// The nearest hit of the segment from <paramref name="ray_start"/> along <paramref name="ray_direction"/> on the whole course.
    /// </summary>
    public bool IntersectDetectRayToNearestTriangle(Vector3 ray_start, Vector3 ray_direction,
        out double variable, out Vector3 point, out Vector3 normal)
    {
        var nearest = double.PositiveInfinity;
        normal = Vector3.up;
        // A tile without a list yields an empty span, so it needs no test of its own. With the
        // strict comparison, the earlier of two equally near hits stays.
        foreach (var list in triangles_ ?? [])
            foreach (ref readonly var triangle in global::System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list))
                if (IntersectRayToTriangle(ray_start, ray_direction, triangle, out var t, out var contact_normal) && t < nearest)
                {
                    nearest = t;
                    normal = contact_normal;
                }
        if (double.IsInfinity(nearest))
        {
            variable = 0;
            point = Vector3.zero;
            return false;
        }
        // The variable is a fraction of ray_direction, not a distance, unless that vector has unit
        // length.
        variable = nearest;
        point = ray_start + ray_direction * nearest;
        normal.Normalize();
        return true;
    }

    /// <summary>The first hit in the list of one tile, which is not always the nearest.</summary>
    public bool IntersectDetectRayTriangle(int tile_index, Vector3 ray_start_position,
        Vector3 ray_direction, out double variable, out Vector3 contact_normal)
    {
        if (TryGetTriangles(tile_index, out var list))
            foreach (ref readonly var triangle in global::System.Runtime.InteropServices.CollectionsMarshal.AsSpan(list))
                if (IntersectRayToTriangle(ray_start_position, ray_direction, triangle, out variable, out contact_normal))
                    return true;
        variable = 0;
        contact_normal = Vector3.zero;
        return false;
    }

    /// <summary>Both sides can be hit. The normal faces the start of the segment and isn't of unit length.</summary>
    public static bool IntersectRayToTriangle(Vector3 ray_start, Vector3 ray_direction,
        in Triangle triangle, out double variable, out Vector3 contact_normal)
    {
        // Solves start + t * direction = p0 + v * e1 + w * e2 by determinants. With corners
        // (0,0,0), (1,0,0), (0,1,0), start (0.25,0.25,1) and direction (0,0,-2), det is 2 and t, v
        // and w come out as 0.5, 0.25 and 0.25: a hit halfway along.
        variable = 0;
        contact_normal = Vector3.zero;
        var e1 = triangle.p1 - triangle.p0;
        var e2 = triangle.p2 - triangle.p0;
        var back = -ray_direction;
        Vector3.Cross(e1, e2, out var normal);
        // Positive when the segment runs against the normal. Near zero, the segment is parallel to
        // the plane or the triangle has hardly any area, and the divisions below would be
        // meaningless.
        var det = Vector3.Dot(back, normal);
        if (Scalar.Abs(det) < kTolerance)
            return false;
        var s = ray_start - triangle.p0;
        var t = Vector3.Dot(s, normal) / det;
        // The length of ray_direction limits the reach; both ends of the segment count, without
        // tolerance.
        if (t < 0 || t > 1)
            return false;
        Vector3.Cross(back, s, out var e);
        var v = Vector3.Dot(e2, e) / det;
        if (v < -kTolerance || v > 1 + kTolerance)
            return false;
        var w = -Vector3.Dot(e1, e) / det;
        if (w < -kTolerance || v + w > 1 + kTolerance)
            return false;
        variable = t;
        contact_normal = det > 0 ? normal : -normal;
        return true;
    }

    /// <summary>
    /// The cast turns a negative index into a huge one, -1 into 4294967295, so one comparison
    /// checks both bounds.
    /// </summary>
    [MemberNotNullWhen(true, nameof(triangles_))]
    bool IsInside(int tile_index) => IsInitialized() && (uint)tile_index < (uint)triangles_.Length;

    bool TryGetTriangles(int tile_index, [NotNullWhen(true)] out List<Triangle>? list)
    {
        list = IsInside(tile_index) ? triangles_[tile_index] : null;
        return list != null;
    }

    /// <summary>
    /// Multiplies, so the order in which edges are tinted doesn't matter.
    /// </summary>
    static void Tint(ref Colour colour, Triangle.Edge.Types type)
    {
        var by = type switch { Triangle.Edge.Types.Convex => convex_color, Triangle.Edge.Types.Concave => concave_color, _ => flat_color };
        colour = new(colour.R * by.R, colour.G * by.G, colour.B * by.B, colour.A * by.A);
    }
}
