using kx.core.math;

namespace rna.map;

/// <summary>
/// The shape of one cell of a block map. Bits 0, 1 and 2 of a vertex's number put it at +x, at the top and at +z; the origin is the
/// centre of the bottom face.
/// </summary>
public sealed class Tile
{
    const int kBoxVertexCount = 8;

    public int vertex_count { get; private set; }
    public Vector3 size { get; private set; }
    public Vector3 half_size { get; private set; }
    public float water_height_offset { get; private set; }
    public Vector3[]? basic_local_vertices { get; private set; }
    /// <summary>Default corner heights, in multiples of the tile's height.</summary>
    public int[]? basic_heights { get; private set; }
    /// <summary>The top vertex that each corner height raises.</summary>
    public int[]? extrude_indices { get; private set; }

    public bool Init(float width, float height, float depth)
    {
        InitTileSize(width, height, depth);
        water_height_offset = -0.1f;
        CreateLocalVertices(kBoxVertexCount);
        CreateExtrudeIndices();
        return true;
    }

    /// <summary>Gives the centre of the nearest cell's bottom face.</summary>
    public bool TilePositionToWorldPosition(Vector3 tile_position, out Vector3 world_position)
    {
        world_position = Round(tile_position) * size + new Vector3(half_size.x, 0, half_size.z);
        return true;
    }

    /// <summary>Not the inverse of <see cref="TilePositionToWorldPosition"/>: the half size is not taken off.</summary>
    public bool WorldPositionToTilePosition(Vector3 world_position, out Vector3 tile_position)
    {
        tile_position = Round(world_position / size);
        return true;
    }

    static Vector3 Round(Vector3 v) => new(Scalar.Round(v.x), Scalar.Round(v.y), Scalar.Round(v.z));

    void InitTileSize(float width, float height, float depth)
    {
        Vector3 wanted = new(width, height, depth);
        Morsk.Assert(wanted.MinElement() >= Scalar.kEpsilon, "invalid variables");
        size = wanted;
        half_size = wanted * 0.5;
    }

    void CreateLocalVertices(int count)
    {
        Morsk.Assert(basic_local_vertices == null, "do already initialized");
        vertex_count = count;
        basic_local_vertices = [.. Enumerable.Range(0, count).Select(i => new Vector3(
            (i & 1) == 0 ? -half_size.x : half_size.x, (i & 2) == 0 ? 0 : size.y, (i & 4) == 0 ? -half_size.z : half_size.z))];
    }

    void CreateExtrudeIndices()
    {
        basic_heights = [2, 2, 2, 2];
        extrude_indices = [2, 3, 7, 6];
    }
}
