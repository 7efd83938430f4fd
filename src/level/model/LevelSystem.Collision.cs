using com.tessarunvald.level.collision;
using kx.core.math;
using Attributes = rna.tessarunvald.level.Attributes;

namespace com.tessarunvald.level;

// Which sides of a tile are hidden and which edges are flat follows from the shapes around it alone, never from the order
// in which they came: an edit and its reverse leave the triangles of a fresh course.
public sealed partial class System
{
    public delegate void UpdateCollisionDelegate(int triangles_count, List<Triangle>?[] triangles);

    const double kWallNormal = 0.01f;

    /// <summary>Gives the listeners the lists themselves, not copies.</summary>
    public event UpdateCollisionDelegate? UpdateCollisionEvent;

    renderer.level.Collision? collision_renderer_;
    TileMesh? collision_tile_mesh_;
    System? active_collision_level_;

    public TileMesh? collision_tile_mesh => collision_tile_mesh_;

    /// <summary>The level on whose ground things stand: this one, or for the editor's workspace the course.</summary>
    public bool SetActiveCollisionLevel(System? level)
    {
        active_collision_level_ = level;
        return true;
    }

    public bool GetActiveCollideLevel(out System? level)
    {
        level = active_collision_level_;
        return level != null;
    }

    public bool GetCollisionTileMesh(out TileMesh? collision_tile_mesh)
    {
        collision_tile_mesh = active_collision_level_?.collision_tile_mesh_;
        return collision_tile_mesh != null;
    }

    public bool GetCollisionTriangles(out List<Triangle>?[]? triangles, out int triangle_count)
    {
        triangles = collision_tile_mesh_?.triangles;
        triangle_count = collision_tile_mesh_?.triangle_count ?? 0;
        return triangles != null;
    }

    /// <summary>The highest tile of the unbroken stack on the bottom row; −1 where there is none.</summary>
    public bool GetTopTileIndex(TilePoint horizontal_point, out int tile_index)
    {
        tile_index = TilePoint.kInvalidIndex;
        if (!IsSetuped() || !TilePointToLandIndex(horizontal_point, out var column))
            return false;
        var layer = parameter_.tile_size.x * parameter_.tile_size.z;
        for (var index = column; index < tiles_!.Length && tiles_[index].is_origin; index += layer)
            tile_index = index;
        return true;
    }

    /// <summary>The ground under a place, in its column or one of the eight around it: the first that is hit, not the highest.</summary>
    public bool GetGroundTransform(Vector3 world_position, out Vector3 ground_position, out Vector3 ground_normal, out bool contact)
    {
        var (start, fall) = Plumb(world_position);
        WorldPointToTilePoint(world_position, out var center);
        foreach (var offset in TilePoint.rounds)
        {
            contact = IntersectDetectToGround(center + offset, start, fall, out ground_position, out ground_normal, out _);
            if (contact)
                return true;
        }
        ground_position = ground_normal = Vector3.zero;
        contact = false;
        return true;
    }

    /// <summary>The first ground in a column from the top down, whatever the row of the point.</summary>
    public bool IntersectDetectToGround(TilePoint tile_point, Vector3 ray_start_position, Vector3 ray_direction,
        out Vector3 ground_position, out Vector3 ground_normal, out TilePoint ground_point)
    {
        ground_position = ground_normal = Vector3.zero;
        ground_point = TilePoint.zero;
        if (!GetCollisionTileMesh(out var mesh) || !TilePointToLandIndex(tile_point, out var column))
            return false;
        var layer = parameter_.tile_size.x * parameter_.tile_size.z;
        for (var y = parameter_.tile_size.y - 1; y >= 0; y--)
        {
            if (!mesh!.IntersectDetectRayTriangle(column + y * layer, ray_start_position, ray_direction, out var t, out var normal))
                continue;
            ground_position = ray_start_position + ray_direction * t;
            Vector3.Normalize(normal, out ground_normal);
            ground_point = new(tile_point.x, y, tile_point.z);
            return true;
        }
        return false;
    }

    /// <summary>Whether a segment meets the top of one tile.</summary>
    public static bool IntersectDetectTileTopDirection(Tile tile, Vector3 ray_start_position, Vector3 ray_direction,
        out double variable, out Vector3 contact_normal)
    {
        foreach (var face in tile.faces?.GetTriangles(Directions.Top) ?? [])
            if (TileMesh.IntersectRayToTriangle(ray_start_position, ray_direction, ToWorld(face, tile), out variable, out contact_normal))
                return true;
        variable = 0;
        contact_normal = Vector3.up;
        return false;
    }

    public bool UpdateCollisionTiles()
    {
        if (!IsSetuped())
            return false;
        if (update_tiles_.Count == 0)
            return true;
        foreach (var index in update_tiles_)
            UpdateCollisionTile(ref tiles_![index]);
        update_tiles_.Clear();
        if (collision_renderer_ is { is_visible: true }
            && collision_tile_mesh_!.CreateTriangleMeshes(out var vertices, out _, out var colors, out _, out var triangles, out _))
            collision_renderer_.SetVertices(vertices, colors, triangles);
        UpdateCollisionEvent?.Invoke(collision_tile_mesh_!.triangle_count, collision_tile_mesh_.triangles!);
        return true;
    }

    void SetupCollision()
    {
        var size = parameter_.tile_size;
        tiles_ = new Tile[size.x * size.y * size.z];
        ClearTile();
        collision_tile_mesh_ = new();
        collision_tile_mesh_.Initialize(tiles_.Length);
        active_collision_level_ = this;
    }

    void ShutdownCollision()
    {
        UpdateCollisionEvent = null;
        active_collision_level_ = null;
        collision_tile_mesh_?.Shutdown();
        collision_tile_mesh_ = null;
        tiles_ = null;
        update_tiles_.Clear();
    }

    void UpdateCollisionTile(ref Tile tile)
    {
        tile.state &= ~Tile.States.UpdateCollision;
        tile.omit = Tile.kAllOmit;
        collision_tile_mesh_!.RemoveTileTriangles(tile.index);
        if (!tile.is_origin)
            return;
        for (var side = Directions.North; side < Directions.Max; side++)
        {
            var hidden = IsCovered(tile, side);
            tile.SetOmit(side, hidden);
            if (hidden)
                continue;
            foreach (var face in tile.faces!.GetTriangles(side))
            {
                var triangle = ToWorld(face, tile);
                triangle.CalcNormal();
                triangle.userdata = (int)(Scalar.Abs(triangle.n.y) < kWallNormal ? Attributes.Wall00 : Attributes.Ground);
                FlattenSharedEdges(ref triangle, tile, side);
                collision_tile_mesh_.AddTileTriangle(tile.index, triangle);
            }
        }
    }

    /// <summary>
    /// Whether the neighbour column covers every corner of a side. Corners stand on the tile's vertical edges, so each
    /// facing side covers a range of rows at both ends; several may do it together.
    /// </summary>
    bool IsCovered(in Tile tile, Directions side)
    {
        if (side > Directions.West)
            return false;
        var (first, second) = tile.faces!.GetRises(side);
        var column = tile.point + TilePoint.directions[(int)side];
        if (first < 0 || !ValidTilePoint(column))
            return false;
        Span<bool> covered = stackalloc bool[4];
        for (var offset = -kReach; offset <= kReach; offset++)
        {
            if (!TryGetOrigin(column, tile.point.y + offset, out var index))
                continue;
            var (rise, other_rise) = tiles_![index].faces!.GetRises(Direction.ReverseDirections(side));
            covered[0] |= offset <= 0 && 0 <= offset + rise;
            covered[1] |= offset <= first && first <= offset + rise;
            covered[2] |= offset <= 0 && 0 <= offset + other_rise;
            covered[3] |= offset <= second && second <= offset + other_rise;
        }
        return !covered.Contains(false);
    }

    /// <summary>Edges to the same side of another tile are flat where the ground or the wall goes on straight, also behind other tiles.</summary>
    void FlattenSharedEdges(ref Triangle triangle, in Tile tile, Directions side)
    {
        foreach (var offset in kCross)
        {
            var column = tile.point + offset;
            // A neighbour in front of or behind a wall has no edge in common with it, and one column has no two tops in a row.
            if (side < Directions.Top ? TilePoint.directions[(int)side].Dot(offset) != 0 : offset.Equal(TilePoint.zero))
                continue;
            for (var y = tile.point.y - kReach; y <= tile.point.y + kReach; y++)
            {
                if (!TryGetOrigin(column, y, out var index) || index == tile.index)
                    continue;
                foreach (var face in tiles_![index].faces!.GetTriangles(side))
                {
                    var other = ToWorld(face, tiles_[index]);
                    Triangle.CalcTriangleToTriangle(ref triangle, ref other, false, Triangle.Edge.Types.Flat, out _);
                }
            }
        }
    }

    bool TryGetOrigin(TilePoint column, int y, out int index) =>
        TilePointToTileIndex(new(column.x, y, column.z), out index) && tiles_![index].is_origin;

    static Triangle ToWorld(Triangle triangle, in Tile tile)
    {
        triangle.p0 += tile.world_point;
        triangle.p1 += tile.world_point;
        triangle.p2 += tile.world_point;
        return triangle;
    }

    /// <summary>The segment from the top of the grid down to row 0 through a place.</summary>
    (Vector3 Start, Vector3 Fall) Plumb(Vector3 position)
    {
        var height = parameter_.tile_scale.y * parameter_.tile_size.y;
        return (new(position.x, height, position.z), new(0, -height, 0));
    }
}
