using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>
/// One cell of the grid. There are tens of thousands, nearly all alike, so a cell only names its shape: the triangles
/// belong to the shape and are shared.
/// </summary>
public struct Tile
{
    public const int kInvalidShapeStep = -1;
    public const int kOriginStep = 0;
    public const int kInvalidElementId = -1;
    public const int kAllOmit = 63;
    public const int kMeshTriangleCapacity = 2;

    [Flags]
    public enum States { Unknown = 0, UpdateCollision = 1, UpdateRenderMesh = 2 }

    public bool use;
    public ElementTypes type;
    public int index;
    public States state;
    public Shape shape_land;
    /// <summary>Hides the land's shape while it is there.</summary>
    public Shape shape_obstacle;
    /// <summary>How many rows this tile lies above the one that carries its shape's triangles.</summary>
    public int reference_shape_step;
    /// <summary>The same for the land's own shape, which shows again when the obstacle leaves.</summary>
    internal int reference_land_step;
    public int element_id;
    public TilePoint point;
    public Vector3 world_point;
    /// <summary>One bit for each side that a neighbour covers.</summary>
    public int omit;
    internal TileFaces? faces;

    public readonly Shape shape => shape_obstacle.type != ShapeTypes.Unknown ? shape_obstacle : shape_land;

    /// <summary>The lowest tile of its shape: the one that has the triangles.</summary>
    internal readonly bool is_origin => use && reference_shape_step < 1;

    public readonly bool IsOmit(Directions direction) => (omit & 1 << (int)direction) != 0;

    public void SetOmit(Directions direction, bool is_omit)
    {
        var bit = 1 << (int)direction;
        omit = is_omit ? omit | bit : omit & ~bit;
    }

    public readonly int GetTriangleCount(Directions direction) => faces?.GetTriangles(direction).Length ?? 0;

    /// <summary>
    /// One triangle of a side, in world size and relative to <see cref="world_point"/>. It is all zero where the side has no such
    /// triangle.
    /// </summary>
    public readonly bool GetMeshTriangle(Directions direction, int mesh_triangle_index, out Triangle triangle)
    {
        triangle = default;
        if (direction is < Directions.North or > Directions.Bottom)
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "invalid variables ?");
            return false;
        }
        if ((uint)mesh_triangle_index >= kMeshTriangleCapacity)
            return false;
        if (mesh_triangle_index < GetTriangleCount(direction))
            triangle = faces!.GetTriangles(direction)[mesh_triangle_index];
        return true;
    }

    /// <summary>The corners of a side, each once: three, four, or none for a side without triangles.</summary>
    public readonly bool GetVertexTriangles(Directions direction, out int vertex_count, out Vector3[]? vertices)
    {
        vertices = (use ? faces : null)?.GetTriangles(direction) switch
        {
            [var only] => [only.p0, only.p1, only.p2],
            [var one, var other] => [one.p0, one.p1, one.p2, Array.Find([other.p0, other.p1, other.p2], corner =>
                !Vector3.FuzzyEqual(corner, one.p0, Scalar.kEpsilon) && !Vector3.FuzzyEqual(corner, one.p1, Scalar.kEpsilon)
                && !Vector3.FuzzyEqual(corner, one.p2, Scalar.kEpsilon))],
            _ => null,
        };
        vertex_count = vertices?.Length ?? 0;
        return use;
    }
}
