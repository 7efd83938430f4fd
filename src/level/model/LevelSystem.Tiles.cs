using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.level;

// A tile can have a shape of the land and one of an obstacle on it. The obstacle's counts; the land's waits underneath.
public sealed partial class System
{
    /// <summary>How many rows the highest shape rises.</summary>
    const int kReach = 4;

    static readonly TilePoint[] kCross = [TilePoint.zero, .. TilePoint.directions[..4]];

    Tile[]? tiles_;
    readonly List<int> update_tiles_ = [];
    // The columns whose drawn meshes have to be built again.
    readonly List<int> update_tile_meshes_ = [];

    /// <summary>Gives a tile in use the triangles of its shape. False for a shape that has none.</summary>
    public static bool AttachTileShapeMesh(ref Tile tile, Vector3 tile_scale)
    {
        tile.faces = tile.use ? TileFaces.Of(tile.shape, tile_scale) : null;
        return tile.faces != null;
    }

    /// <summary>Whether rows can be filled up to a height. The outermost ring of columns takes nothing, so that every tile has neighbours.</summary>
    bool IsInside(TilePoint point) =>
        point.x > 0 && point.x < parameter_.tile_size.x - 1 && point.z > 0 && point.z < parameter_.tile_size.z - 1
            && (uint)point.y < (uint)parameter_.tile_size.y;

    ref Tile TileAt(TilePoint point)
    {
        TilePointToTileIndex(point, out var index);
        return ref tiles_![index];
    }

    // One tile at a time. Lands and footprints consist of such pieces; a lone one is ground for the ball, but is not drawn.

    public bool ValidAttachTileShapeWithLand(TilePoint point) => TypeAt(point, ElementTypes.Land) == ShapeTypes.Unknown;
    public bool ValidDetachTileShapeWithLand(TilePoint point) => TypeAt(point, ElementTypes.Land) > ShapeTypes.Unknown;
    public bool ValidAttachTileShapeWithObstacle(TilePoint point) => TypeAt(point, ElementTypes.Gimmick) == ShapeTypes.Unknown;
    public bool ValidDetachTileShapeWithObstacle(TilePoint point) => TypeAt(point, ElementTypes.Gimmick) > ShapeTypes.Unknown;

    /// <summary>Gives a tile its piece of land. False where there is one already.</summary>
    /// <param name="reference_shape_step">How many rows the tile lies above the lowest one of the same shape.</param>
    public bool AttachTileShapeWithLand(TilePoint point, ShapeTypes shape, int step, Directions direction,
        int reference_shape_step, ElementTypes element_type, int element_id)
    {
        if (!ValidAttachTileShapeWithLand(point) || !TryCreateShape(point, shape, step, direction, out var piece))
            return false;
        ref var tile = ref TileAt(point);
        tile.shape_land = piece;
        tile.reference_land_step = reference_shape_step;
        if (tile.shape_obstacle.type == ShapeTypes.Unknown)
            Show(ref tile, reference_shape_step, element_type, element_id);
        return true;
    }

    /// <summary>The same for an obstacle, which hides the land in the tile.</summary>
    public bool AttachTileShapeWithObstacle(TilePoint point, ShapeTypes shape, int step, Directions direction,
        int reference_shape_step, ElementTypes element_type, int element_id)
    {
        if (!ValidAttachTileShapeWithObstacle(point) || !TryCreateShape(point, shape, step, direction, out var piece))
            return false;
        ref var tile = ref TileAt(point);
        tile.shape_obstacle = piece;
        Show(ref tile, reference_shape_step, element_type, element_id);
        return true;
    }

    public bool DetachTileShapeWithLand(TilePoint tile_point)
    {
        if (!ValidDetachTileShapeWithLand(tile_point))
            return false;
        ref var tile = ref TileAt(tile_point);
        tile.shape_land = default;
        if (tile.shape_obstacle.type == ShapeTypes.Unknown)
            Reset(ref tile);
        return true;
    }

    public bool DetachTileShapeWithObstacle(TilePoint tile_point)
    {
        if (!ValidDetachTileShapeWithObstacle(tile_point))
            return false;
        ref var tile = ref TileAt(tile_point);
        tile.shape_obstacle = default;
        if (tile.shape_land.type == ShapeTypes.Unknown)
            Reset(ref tile);
        else
            Show(ref tile, tile.reference_land_step, ElementTypes.Land, tile_point.x + parameter_.tile_size.x * tile_point.z);
        return true;
    }

    /// <summary>The type of the tile's shape, of its land or of the obstacle on it. Null outside the grid.</summary>
    ShapeTypes? TypeAt(TilePoint point, ElementTypes element) => !IsSetuped() || !ValidTilePoint(point) ? null
        : element == ElementTypes.Land ? TileAt(point).shape_land.type : TileAt(point).shape_obstacle.type;

    /// <summary>Makes a shape with the nearest step that its type allows. False for a type without triangles and beside the grid.</summary>
    bool TryCreateShape(TilePoint point, ShapeTypes type, int step, Directions direction, out Shape shape)
    {
        shape = new(type, Math.Clamp(step, Shape.GetMinStep(type), Shape.GetMaxStep(type)), direction);
        return IsInside(point) && TileFaces.Of(shape, parameter_.tile_scale) != null;
    }

    void Show(ref Tile tile, int row, ElementTypes element_type, int element_id)
    {
        tile.use = true;
        tile.type = element_type;
        tile.element_id = element_id;
        tile.reference_shape_step = row;
        AttachTileShapeMesh(ref tile, parameter_.tile_scale);
        AddUpdateTiles(tile.point);
    }

    void Reset(ref Tile tile)
    {
        SetupTileDefault(tile.index, tile.state, parameter_.tile_size, parameter_.tile_scale, out tile);
        AddUpdateTiles(tile.point);
    }

    void ClearTile()
    {
        for (var i = 0; i < tiles_!.Length; i++)
            SetupTileDefault(i, Tile.States.Unknown, parameter_.tile_size, parameter_.tile_scale, out tiles_[i]);
        update_tiles_.Clear();
        update_tile_meshes_.Clear();
    }

    /// <summary>Marks a changed tile for an update, and with it the neighbours whose sides it may hide and whose edges it shares.</summary>
    void AddUpdateTiles(TilePoint point)
    {
        foreach (var offset in kCross)
            for (var y = Math.Max(point.y - kReach, 0); y <= Math.Min(point.y + kReach, parameter_.tile_size.y - 1); y++)
            {
                ref var tile = ref TileAt(new(point.x + offset.x, y, point.z + offset.z));
                if ((tile.state & Tile.States.UpdateCollision) != 0 || !tile.use && !tile.point.Equal(point))
                    continue;
                tile.state |= Tile.States.UpdateCollision;
                update_tiles_.Add(tile.index);
                ref var bottom = ref TileAt(new(tile.point.x, 0, tile.point.z));
                if ((bottom.state & Tile.States.UpdateRenderMesh) != 0)
                    continue;
                bottom.state |= Tile.States.UpdateRenderMesh;
                update_tile_meshes_.Add(bottom.index);
            }
    }
}
