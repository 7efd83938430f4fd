using kx.core.math;

namespace rna.map;

/// <summary>
/// A block of ground whose top is shaped by four corner heights. After a change call <see cref="UpdateLocalVertices"/>, then
/// <see cref="UpdateWorldVertices()"/>: the queries read what those left.
/// </summary>
public sealed class Land : Block
{
    public const int kSegmentCapacity = 20;

    const float kFlatTolerance = 0.001f;

    public record struct Segment(Vector3 start, Vector3 end);

    public States land_state;
    public Vector3[]? local_vertices, world_vertices;
    /// <summary>The heights of the corners, in multiples of the tile's height and in the order of <see cref="Tile.extrude_indices"/>.</summary>
    public int[]? heights;
    /// <summary>The lines across the top on which a bumper can stand.</summary>
    public Segment[]? local_segments, world_segments;
    public bool[]? enable_segments;

    public override Block? Clone() => CloneAs<Land>();

    /// <summary>All heights start at 0, not at the tile's defaults.</summary>
    public override bool InitAttribute()
    {
        if (tile?.basic_heights == null) return false;
        attribute = Attributes.Land;
        local_vertices = new Vector3[tile.vertex_count];
        world_vertices = new Vector3[tile.vertex_count];
        heights = new int[tile.basic_heights.Length];
        local_segments = new Segment[kSegmentCapacity];
        world_segments = new Segment[kSegmentCapacity];
        enable_segments = new bool[kSegmentCapacity];
        return true;
    }

    public bool UpdateLocalVertices() => CalcHeightToLocalVertices() && RotationLocalVertices();

    public bool CalcHeightToLocalVertices() => HasShape() && CreateHeightToLocalVertices(heights, local_vertices);

    public bool InitLocalVertices(Vector3[]? dst_local_vertices)
    {
        if (!HasShape() || dst_local_vertices == null) return false;
        tile!.basic_local_vertices!.CopyTo(dst_local_vertices, 0);
        return true;
    }

    /// <summary>Reads the heights back from vertices, rounded towards zero.</summary>
    public bool ApplyLocalVerticesToHeights(Vector3[] local_vertices, int[] heights)
    {
        if (!HasShape()) return false;
        for (var i = 0; i < tile!.extrude_indices!.Length; i++) heights[i] = (int)(local_vertices[tile.extrude_indices[i]].y / tile.size.y);
        return true;
    }

    public bool RotationLocalVertices() => HasShape() && RotationLocalVertices(yaw, local_vertices);

    /// <param name="src_yaw">Degrees.</param>
    public bool RotationLocalVertices(float src_yaw, Vector3[] src_local_vertices)
    {
        if (!HasShape()) return false;
        var turn = MakeTurn(src_yaw);
        foreach (ref var vertex in src_local_vertices.AsSpan(0, tile!.vertex_count)) Matrix44.Apply(turn, vertex, out vertex);
        return UpdateSegments(local_vertices, local_segments);
    }

    public bool UpdateWorldVertices() => HasShape() && UpdateWorldVertices(world_position, local_vertices, world_vertices);

    public bool UpdateWorldVertices(Vector3 src_world_position, Vector3[] src_local_vertices, Vector3[] dst_world_vertices)
    {
        if (!HasShape() || src_local_vertices.Length != tile!.vertex_count || dst_world_vertices.Length != tile.vertex_count) return false;
        for (var i = 0; i < dst_world_vertices.Length; i++) dst_world_vertices[i] = src_world_position + src_local_vertices[i];
        return UpdateSegments(world_vertices, world_segments);
    }

    /// <summary>Fills <paramref name="s"/> from the top of the box <paramref name="v"/>. Maps store segments by their position here.</summary>
    public bool UpdateSegments(Vector3[] v, Segment[] s)
    {
        Vector3 m67 = Middle(v[6], v[7]), m73 = Middle(v[7], v[3]), m32 = Middle(v[3], v[2]), m26 = Middle(v[2], v[6]), c = Middle(v[7], v[2]);
        ReadOnlySpan<Segment> segments =
        [
            // The edge, in halves.
            new(v[6], m67), new(m67, v[7]), new(v[7], m73), new(m73, v[3]), new(v[3], m32), new(m32, v[2]), new(v[2], m26), new(m26, v[6]),
            // In turn across a corner, and from an edge to the centre.
            new(m67, m26), new(m67, c), new(m67, m73), new(m73, c), new(m73, m32), new(m32, c), new(m32, m26), new(m26, c),
            // From the corners to the centre.
            new(v[6], c), new(v[7], c), new(v[3], c), new(v[2], c),
        ];
        segments.CopyTo(s);
        return true;
    }

    public override bool CalcAABB()
    {
        if (!HasShape()) return false;
        min = max = world_vertices[0];
        foreach (var vertex in world_vertices) Enclose(vertex, ref min, ref max);
        center = Middle(min, max);
        return true;
    }

    public override bool GetTopCenter(out Vector3 center)
    {
        center = Vector3.zero;
        if (!HasShape()) return false;
        Vector3 low = world_vertices[tile!.extrude_indices![0]], high = low;
        foreach (var index in tile.extrude_indices) Enclose(world_vertices[index], ref low, ref high);
        center = Middle(low, high);
        return true;
    }

    /// <summary>The normal of the top. When that is not one plane, it is the up vector, and the answer is false.</summary>
    public override bool GetTopNormal(out Vector3 normal)
    {
        normal = Vector3.up;
        if (!HasShape()) return false;
        var v = world_vertices;
        var first = GetPlaneNormal(v[2], v[7], v[3]);
        if (!Vector3.FuzzyEqual(first, GetPlaneNormal(v[2], v[6], v[7]), kFlatTolerance)) return false;
        normal = first;
        return true;
    }

    /// <summary>The lengths of the top's two edges, turned by the yaw; y is 0.</summary>
    public bool GetTopSize(out Vector3 size)
    {
        size = Vector3.zero;
        if (!HasShape()) return false;
        var v = local_vertices;
        Matrix44.Apply(MakeTurn(yaw), new Vector3((v[2] - v[3]).Length(), 0, (v[2] - v[6]).Length()), out size);
        size.x = Scalar.Abs(size.x);
        size.z = Scalar.Abs(size.z);
        return true;
    }

    /// <summary>The cell of the top surface, by the box of the last <see cref="CalcAABB"/>.</summary>
    public bool GetOnTilePosition(out Vector3 on_tile_position)
    {
        on_tile_position = Vector3.zero;
        if (!HasShape()) return false;
        on_tile_position = tile_position with { y = Scalar.Round(tile_position.y + (int)((max.y - min.y) / tile!.size.y)) };
        return true;
    }

    protected override void TermAttribute()
    {
        local_vertices = null;
        world_vertices = null;
        heights = null;
        local_segments = null;
        world_segments = null;
        enable_segments = null;
    }

    protected override bool CopyAttribute(Block dst)
    {
        if (dst is not Land copy || !HasShape()) return false;
        copy.land_state = land_state;
        copy.heights = [.. heights];
        copy.local_vertices = [.. local_vertices];
        copy.world_vertices = [.. world_vertices];
        copy.local_segments = [.. local_segments];
        copy.world_segments = [.. world_segments];
        copy.enable_segments = [.. enable_segments];
        return true;
    }

    static Matrix44 MakeTurn(float degrees)
    {
        Matrix44.RotateY((float)Scalar.Radians(degrees), out var turn);
        return turn;
    }

    static Vector3 GetPlaneNormal(Vector3 p0, Vector3 p1, Vector3 p2)
    {
        Vector3.Cross(p1 - p0, p2 - p0, out var normal);
        normal.Normalize();
        return normal;
    }

    /// <summary>True between <see cref="InitAttribute"/> and <see cref="Block.Term"/>.</summary>
    [MemberNotNullWhen(true, nameof(local_vertices), nameof(world_vertices), nameof(heights), nameof(local_segments), nameof(world_segments),
        nameof(enable_segments))]
    bool HasShape() => Valid() && local_vertices != null && world_vertices != null && heights != null && local_segments != null &&
        world_segments != null && enable_segments != null;

    bool CreateHeightToLocalVertices(int[] heights, Vector3[] dst_local_vertices)
    {
        Morsk.Assert(InitLocalVertices(dst_local_vertices), "failed to InitLocalVertices");
        for (var i = 0; i < tile!.extrude_indices!.Length; i++) dst_local_vertices[tile.extrude_indices[i]].y = tile.size.y * heights[i];
        return UpdateSegments(local_vertices!, local_segments!);
    }
}
