/*
 * Converts between tile numbers, tile points and world points, and turns tiles and directions
 * about a centre. The static methods take the grid's size and scale as arguments and so work
 * without a level; the instance methods pass those of parameter_, and some add checks against it
 * or against tiles_. Several methods give zero on failure, which is also a real tile, so their
 * return value has to be read.
 */
using kx.core.math;

namespace com.tessarunvald.level;

// Tiles are numbered along x, then z, then y, so that each layer is whole and the bottom layer numbers the columns.
public sealed partial class System
{
    /// <summary>
    /// As unsigned numbers, negative coordinates become huge (−1 turns into 4294967295), so one
    /// comparison per axis checks both ends. A size of zero makes every point invalid.
    /// </summary>
    public static bool ValidTilePoint(TilePoint tile_point, TilePoint tile_size) =>
        (uint)tile_point.x < (uint)tile_size.x && (uint)tile_point.y < (uint)tile_size.y && (uint)tile_point.z < (uint)tile_size.z;

    /// <summary>
    /// In a grid of 10 × 20 × 10 tiles, point (3, 2, 4) gets 3 + 10 × (4 + 10 × 2) = 243.
    /// TileIndexToTilePoint undoes it: 243 % 10 = 3, 243 / 100 = 2 and 243 / 10 % 10 = 4.
    /// </summary>
    public static bool TilePointToTileIndex(TilePoint point, TilePoint tile_size, out int index)
    {
        var valid = ValidTilePoint(point, tile_size);
        index = valid ? point.x + tile_size.x * (point.z + tile_size.z * point.y) : TilePoint.kInvalidIndex;
        return valid;
    }

    /// <summary>The tile with this number. It is not checked whether the grid has so many tiles.</summary>
    public static bool TileIndexToTilePoint(int index, TilePoint tile_size, out TilePoint point)
    {
        point = TilePoint.zero;
        // Only x and z are divisors below, so only they must not be zero. A number past the end of
        // the grid gives a y above its top row.
        if (tile_size.x == 0 || tile_size.z == 0)
            return false;
        point = new(index % tile_size.x, index / (tile_size.x * tile_size.z), index / tile_size.x % tile_size.z);
        return true;
    }

    /// <summary>The middle of the tile's floor in the world.</summary>
    public static bool TilePointToWorldPoint(TilePoint tile_point, Vector3 tile_scale, out Vector3 world_point)
    {
        world_point = new Vector3(tile_point.x, tile_point.y, tile_point.z) * tile_scale;
        return true;
    }

    /// <summary>
    /// Moves each coordinate to a multiple of the scale, towards zero. With scale 2, 3.9 becomes 2
    /// and −3 becomes −2.
    /// </summary>
    public static bool RoundWorldPoint(Vector3 world_point, Vector3 tile_scale, out Vector3 round_point)
    {
        var tile = world_point / tile_scale;
        round_point = tile_scale * new Vector3(Scalar.Truncate(tile.x), Scalar.Truncate(tile.y), Scalar.Truncate(tile.z));
        return true;
    }

    /// <summary>Cuts towards zero: a point in the west or south half of a tile gets the tile before it.</summary>
    public static bool WorldPointToTilePoint(Vector3 world_point, Vector3 tile_scale, out TilePoint tile_point)
    {
        // Truncation comes first, so the floor below gets whole numbers and doesn't push negative
        // ones down a tile: with scale 2, −3 becomes tile −1, where a floor alone would give −2.
        // The result isn't checked against the grid and the return value is true for any point.
        RoundWorldPoint(world_point, tile_scale, out var round);
        var tile = round / tile_scale;
        tile_point = new((int)Scalar.Floor(tile.x), (int)Scalar.Floor(tile.y), (int)Scalar.Floor(tile.z));
        return true;
    }

    /// <summary>
    /// The tile is filled in even when the size is unusable; it then has point zero, and false is
    /// returned. The invalid step and element numbers mark it as belonging to no land or obstacle
    /// yet.
    /// </summary>
    public static bool SetupTileDefault(int tile_index, Tile.States state, TilePoint tile_size, Vector3 tile_scale, out Tile tile)
    {
        var valid = TileIndexToTilePoint(tile_index, tile_size, out var point);
        TilePointToWorldPoint(point, tile_scale, out var world_point);
        tile = new()
        {
            index = tile_index, state = state, reference_shape_step = Tile.kInvalidShapeStep, reference_land_step = Tile.kInvalidShapeStep,
            element_id = Tile.kInvalidElementId, omit = Tile.kAllOmit, point = point, world_point = world_point,
        };
        return valid;
    }

    public bool ValidTilePoint(TilePoint tile_point) => parameter_.Valid() && ValidTilePoint(tile_point, parameter_.tile_size);
    public bool TilePointToTileIndex(TilePoint point, out int index) => TilePointToTileIndex(point, parameter_.tile_size, out index);
    public bool WorldPointToTilePoint(Vector3 world_point, out TilePoint tile_point) =>
        WorldPointToTilePoint(world_point, parameter_.tile_scale, out tile_point);

    public bool TileIndexToTilePoint(int index, out TilePoint point)
    {
        point = TilePoint.zero;
        // The length of tiles_ is the limit here, so before the tiles exist every number is
        // refused, as are negative ones.
        return (uint)index < (uint)(tiles_?.Length ?? 0) && TileIndexToTilePoint(index, parameter_.tile_size, out point);
    }

    public bool TilePointToWorldPoint(TilePoint tile_point, out Vector3 world_point)
    {
        var valid = ValidTilePoint(tile_point);
        // Unlike the static overload, this one refuses tiles outside the grid.
        world_point = valid ? new Vector3(tile_point.x, tile_point.y, tile_point.z) * parameter_.tile_scale : Vector3.zero;
        return valid;
    }

    /// <summary>The number of the point's column, whatever its row.</summary>
    public bool TilePointToLandIndex(TilePoint point, out int index) => TilePointToTileIndex(new(point.x, 0, point.z), out index);

    /// <summary>Gives the bottom tile of the point's column.</summary>
    public bool TilePointToBaseTilePoint(TilePoint tile_point, out TilePoint base_point)
    {
        // The point's own row must be inside the grid too, whereas TilePointToLandIndex ignores
        // it.
        var valid = ValidTilePoint(tile_point);
        base_point = valid ? tile_point with { y = TilePoint.kBottom } : TilePoint.zero;
        return valid;
    }

    public bool GetTileSize(out TilePoint size)
    {
        size = parameter_.Valid() ? parameter_.tile_size : TilePoint.zero;
        return parameter_.Valid();
    }

    public bool GetTileScale(out Vector3 scale)
    {
        scale = parameter_.Valid() ? parameter_.tile_scale : Vector3.zero;
        return parameter_.Valid();
    }

    /// <summary>Turns a tile about another, +x towards −z, and rounds to whole tiles.</summary>
    public bool CalcRotationPoint(TilePoint point, TilePoint center, double rotation, out TilePoint rotate_point)
    {
        var offset = point - center;
        simulation.Math.Turn(new(offset.x, offset.y, offset.z), rotation, out var turned);
        // A turned offset may come out as −1.9999999, which a bare cast would cut to −1; rounding
        // gives −2. The point is set even when it lies outside, where only the return value tells.
        rotate_point = center + new TilePoint((int)Scalar.Round(turned.x), (int)Scalar.Round(turned.y), (int)Scalar.Round(turned.z));
        return ValidTilePoint(rotate_point);
    }

    /// <summary>
    /// Adds the numbers of the two directions and wraps at four: 3 turned by a direction numbered 2
    /// gives 5 % 4 = 1.
    /// </summary>
    public Directions CalcRotationDirection(Directions direction, double rotation) =>
        (Directions)(((int)Direction.AngleToDirection(rotation) + (int)direction) % 4);
}
