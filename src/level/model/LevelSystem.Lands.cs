/*
 * Keeps the lands of the level, at most one per column, and offers the editor's operations on
 * them: adding, removing, moving, turning, growing and marking. A land lives in two places, as a
 * record in lands_ under its column's number and as shapes in the tiles of that column. AddLand
 * and TakeOut change both together, and the operations that alter a land's form go through them by
 * taking the old land out first. The Check methods change nothing and are meant to be asked
 * beforehand, as the operations don't repeat all their limits.
 */
using com.tessarunvald.level.collision;
using kx.core.math;
using rna.tessarunvald.level;

namespace com.tessarunvald.level;

// A land is changed by taking it out and adding another one.
public sealed partial class System
{
    /// <summary>
    /// Null until the level is set up. The slot number is the number of the column's bottom tile,
    /// and also the land's id.
    /// </summary>
    Pieces<Land>? lands_;

    public int capacity_land => lands_?.capacity ?? 0;

    /// <summary>
    /// Refuses a column that already has a land, so a change must take the old one out first. The
    /// record is stored only after the tiles have accepted it, and it starts without the filter
    /// marks of any earlier land.
    /// </summary>
    public bool AddLand(TilePoint point, ShapeTypes shape, Directions direction, int step, int height)
    {
        if (!IsSetuped() || !TilePointToLandIndex(point, out var index) || lands_!.Exist(index))
            return false;
        var land = new Land { use = true, id = index, top_shape = new(shape, step, direction), height = height, point = point };
        if (!AttachTileWithLand(land))
            return false;
        lands_.Set(index, land);
        return true;
    }

    /// <summary>
    /// Looks the stored land up first, because TakeOut needs its height and step to know which rows
    /// to clear.
    /// </summary>
    public bool RemoveLand(TilePoint point) => GetLand(point, out var land) && TakeOut(land);

    public bool ValidLandIndex(int land_index) => lands_?.IsSlot(land_index) ?? false;

    /// <summary>
    /// The return value says whether the point has a column in this level; whether a land stands
    /// there is told by exist alone.
    /// </summary>
    public bool ExistLand(TilePoint point, out bool exist)
    {
        exist = false;
        return TilePointToLandIndex(point, out var index) && ExistLand(index, out exist);
    }

    public bool ExistLand(int land_index, out bool exist)
    {
        exist = ValidLandIndex(land_index) && lands_!.Exist(land_index);
        return ValidLandIndex(land_index);
    }

    public bool TryExistLand(TilePoint point, out bool exist) => ExistLand(point, out exist);

    /// <summary>
    /// True means that all points have a column, and exist that at least one of them is taken. Null
    /// gives false, an empty array true with exist false. At the first point outside the search
    /// stops, and exist then covers only the points before it.
    /// </summary>
    public bool TryExistLands(TilePoint[]? points, out bool exist)
    {
        exist = false;
        foreach (var point in points ?? [])
        {
            if (!ExistLand(point, out var taken))
                return false;
            exist |= taken;
        }
        return points != null;
    }

    public bool GetLand(TilePoint point, out Land land)
    {
        // A point outside gets the invalid index, which the overload below turns into its answer
        // for a missing land.
        TilePointToLandIndex(point, out var index);
        return GetLand(index, out land);
    }

    public bool GetLand(int land_index, out Land land)
    {
        if (IsSetuped() && lands_!.Get(land_index, out land))
            return true;
        // The id is set to the invalid index because 0 would name a real column.
        land = new() { id = TilePoint.kInvalidIndex };
        return false;
    }

    public bool GetExistLands(out int land_count, out Land[]? lands) => Give(lands_?.Copy(), out land_count, out lands);
    public bool GetSelectedLands(out int selected_land_count, out Land[]? selected_lands) =>
        Give(lands_?.Selected(), out selected_land_count, out selected_lands);

    /// <summary>What stands now on the columns of the given lands.</summary>
    public bool GetWearsLands(Land[]? lands, out int wears_land_count, out Land[]? wears_lands) =>
        GiveCurrent(lands, land => GetLand(land.point, out var found) ? found : null, out wears_land_count, out wears_lands);

    /// <summary>The land whose walls a segment hits first; of two equally near ones the later.</summary>
    public bool IntersectDetectLands(Vector3 ray_start, Vector3 ray_direction, out int contact_land_index)
    {
        // Tests the wall rows below each land's height, not its top piece. With hits at 0.6, 0.4
        // and 0.4, the third wins, since only a larger t is skipped. The index stays invalid, and
        // the answer false, when no wall is hit.
        contact_land_index = TilePoint.kInvalidIndex;
        if (!IsSetuped() || !GetCollisionTileMesh(out var mesh))
            return false;
        var nearest = double.PositiveInfinity;
        foreach (var land in lands_!.used)
            for (var y = 0; y < land.height; y++)
            {
                // The result needs no check: a land is attached only when all its rows fit the
                // grid.
                TilePointToTileIndex(new(land.point.x, y, land.point.z), out var tile_index);
                if (!mesh!.IntersectDetectRayTriangle(tile_index, ray_start, ray_direction, out var t, out _) || t > nearest)
                    continue;
                nearest = t;
                contact_land_index = land.id;
            }
        return contact_land_index >= 0;
    }

    /// <summary>The nearest hit on the ground of this level.</summary>
    public bool IntersectLand(Vector3 ray_start, Vector3 ray_direction, out double contact_variable,
        out Vector3 contact_point, out Vector3 contact_normal)
    {
        // These values stand when there is no collision mesh yet, as the call below is then
        // skipped.
        contact_variable = 0;
        contact_point = Vector3.zero;
        contact_normal = Vector3.up;
        return collision_tile_mesh_?.IntersectDetectRayToNearestTriangle(ray_start, ray_direction,
            out contact_variable, out contact_point, out contact_normal) ?? false;
    }

    /// <summary>
    /// Looks at all columns before adding, so one that is taken stops the call with nothing
    /// changed. Two lands for the same column pass this test, and the second is then refused by
    /// AddLand. Lands added before such a refusal stay; Replace takes them out again itself.
    /// </summary>
    public bool AddLands(Land[]? lands) => TryExistLands(PointsOf(lands), out var exist) && !exist && lands!.All(AddAgain);

    public bool AddLands(int add_count, TilePoint[]? points, ShapeTypes[]? shapes, Directions[]? directions, int[]? steps, int[]? heights)
    {
        // A count of zero fails here. All given points are tested for lands, even those beyond
        // add_count.
        if (add_count < 1 || !AreLong(add_count, points, shapes, directions, steps, heights) || !TryExistLands(points, out var exist) || exist)
            return false;
        return Enumerable.Range(0, add_count).All(i => AddLand(points![i], shapes![i], directions![i], steps![i], heights![i]));
    }

    public bool RemoveLands(Land[]? lands) => RemoveAll(lands, GetLand, TakeOut);

    public bool BackupAndRemoveLands(TilePoint[]? points, out int backup_land_count, out Land[]? backup_lands) =>
        BackupAndRemove(points, GetLand, TakeOut, out backup_land_count, out backup_lands);

    public bool ExistBackupAndRemoveLands(out int backup_land_count, out Land[]? backup_lands) =>
        BackupAndRemoveAll(lands_, TakeOut, out backup_land_count, out backup_lands);

    /// <summary>
    /// Asks only whether the new place is inside the grid, not whether another land stands there.
    /// </summary>
    public bool CheckTranslationLand(TilePoint point, TilePoint translation) => GetLand(point, out _) && ValidTilePoint(point + translation);
    public bool CheckTranslationAllLands(TilePoint translation) =>
        IsSetuped() && lands_!.used.All(land => CheckTranslationLand(land.point, translation));

    public bool TranslationLand(TilePoint point, TilePoint translation) => TranslationLands([point], translation);

    /// <summary>
    /// The lands are rebuilt by AddAgain, so they come back under the number of their new column.
    /// </summary>
    public bool TranslationLands(TilePoint[]? points, TilePoint translation) => Move<Land>(points, translation, GetLand, TakeOut, AddAgain);

    public bool TranslationAllLands(TilePoint translation) => MoveAll(lands_, translation, GetLand, TakeOut, AddAgain);

    /// <summary>Moves one shaped top piece onto another land. Without a land there, nothing changes.</summary>
    public bool TranslationLandWithObstacle(TilePoint point, TilePoint translation) =>
        GetLand(point + translation, out _) && TranslationLandsWithObstacle([point], translation);

    /// <summary>Moves the shaped top pieces onto other lands and leaves flat ground behind.</summary>
    public bool TranslationLandsWithObstacle(TilePoint[]? points, TilePoint translation)
    {
        if (points is not { Length: > 0 })
            return false;
        // All sources are read and flattened before any target is written, because one may be the
        // target of another. With points at x = 2 and 3 and a translation of 1, the piece from 2
        // goes to 3; in a single loop, column 3 would be read only after its own piece had been
        // overwritten.
        var lands = new Land[points.Length];
        for (var i = 0; i < points.Length; i++)
            if (!GetLand(points[i], out lands[i])
                || !UpdateLandShape(points[i], ShapeTypes.Flat, Directions.North, Shape.GetMinStep(ShapeTypes.Flat), lands[i].height))
                return false;
        // The target takes over the source's height along with its top piece. Where no land stands
        // at a target, UpdateLandShape fails and the rest are not written.
        return lands.Index().All(land =>
            UpdateLandShape(points[land.Index] + translation, land.Item.top_shape.type,
                land.Item.top_shape.direction, land.Item.top_shape.step, land.Item.height));
    }

    /// <summary>
    /// Removal has to come first, since AddLand refuses a taken column. When AddLand refuses the
    /// new form, the column stays empty.
    /// </summary>
    public bool UpdateLandShape(TilePoint point, ShapeTypes shape, Directions direction, int step, int height) =>
        RemoveLand(point) && AddLand(point, shape, direction, step, height);

    public bool CheckRotationLand(TilePoint point, TilePoint center, double rotation) =>
        GetLand(point, out _) && CalcRotationPoint(point, center, rotation, out _);

    /// <summary>Turns each land about its own centre.</summary>
    public bool RotationLands(TilePoint[]? points, TilePoint[]? centers, double rotation)
    {
        // Centres are matched to points by position, so there must be at least as many. All lands
        // leave the grid before the first returns, which lets them turn into each other's columns.
        if (centers == null || centers.Length < points?.Length || !BackupAndRemoveLands(points, out _, out var lands))
            return false;
        return lands!.Index().All(land => AddLandWithRotation(land.Item, centers[land.Index], rotation));
    }

    /// <summary>
    /// An empty array counts as done and doesn't reach the overload above.
    /// </summary>
    public bool RotationLands(Land[]? lands, TilePoint[]? centers, double rotation) =>
        centers != null && (lands is [] || RotationLands(PointsOf(lands), centers, rotation));

    /// <summary>
    /// Place and direction turn by the same angle, so a slope keeps facing the same way relative to
    /// the lands turned with it.
    /// </summary>
    public bool AddLandWithRotation(Land land, TilePoint center, double rotation) =>
        CalcRotationPoint(land.point, center, rotation, out var point)
        && AddLand(point, land.top_shape.type, CalcRotationDirection(land.top_shape.direction, rotation), land.top_shape.step, land.height);

    /// <summary>Whether a land may grow by this many rows. The editor keeps lands between 5 rows and 5 below the top of the grid.</summary>
    public bool CheckExtrudeLand(TilePoint land_point, int extrude)
    {
        if (!GetLand(land_point, out var land))
            return false;
        var height = land.height + extrude;
        // Growing checks only the upper limit and shrinking only the lower one, so a land beyond a
        // limit may still move back. In a grid 20 rows high, height 14 may grow by 1 to 15 but not
        // by 2, and height 6 may shrink by 1 to 5. Height 3 may grow to 4, though it is still
        // below the minimum.
        return extrude == 0
            || (extrude > 0 ? height <= parameter_.tile_size.y - SystemParameter.kMinLandHeight : height >= SystemParameter.kMinLandHeight);
    }

    public bool CheckExtrudeLands(Land[]? lands, int extrude) =>
        IsSetuped() && lands != null && lands.All(land => CheckExtrudeLand(land.point, extrude));

    /// <summary>
    /// The editor's limits are not applied here; AddLand only asks for a height of at least 1 and
    /// room for the top piece.
    /// </summary>
    public bool ExtrudeLand(TilePoint land_point, int extrude) =>
        GetLand(land_point, out var land) && TakeOut(land) && AddAgain(land with { height = land.height + extrude });

    public bool ExtrudeLands(Land[]? lands, int extrude) => IsSetuped() && lands != null && lands.All(land => ExtrudeLand(land.point, extrude));

    /// <summary>
    /// Refuses a step outside the shape's range, whereas StepLand clamps it.
    /// </summary>
    public bool CheckStepLand(TilePoint land_point, int step) =>
        GetLand(land_point, out var land) && (land.top_shape with { step = land.top_shape.step + step }).IsValidStep();

    public bool CheckStepLands(Land[]? lands, int step) => IsSetuped() && lands != null && lands.All(land => CheckStepLand(land.point, step));

    public bool StepLand(Land land, int step)
    {
        if (!IsSetuped() || !land.use)
            return false;
        var shape = land.top_shape;
        // Where a shape allows steps 1 to 4, step 2 raised by 3 gives 4 rather than a refusal.
        land.top_shape.step = Math.Clamp(shape.step + step, shape.GetMinStep(), shape.GetMaxStep());
        // Takes out the land as stored, not the one given, because the two may differ in height or
        // step and so in the rows to clear. If the column is empty, the given land is simply
        // added.
        if (GetLand(land.id, out var old))
            TakeOut(old);
        return AddAgain(land);
    }

    public bool StepLands(Land[]? lands, int step) => IsSetuped() && lands != null && lands.All(land => StepLand(land, step));

    public bool SetFilterLand(int land_index, Filters filter, bool enabled)
    {
        // Comparing with true also turns the null from a level that isn't set up into a refusal.
        if (lands_?.SetFilter(land_index, filter, enabled, out var changed) != true)
            return false;
        update_land_mesh_ = true;
        // A land that isn't drawn yet takes its tint along when it is.
        land_mesh_creator_?.SetFilterLand(land_index, changed);
        return true;
    }

    public bool SetHideLands(bool hide) => SetFilterLands(Filters.Hide, hide);
    public bool SetSelectLand(bool select) => SetFilterLands(Filters.Selected, select);
    public bool SetAnotherLand(bool another) => SetFilterLands(Filters.Another, another);

    /// <summary>
    /// Runs over a copy, as SetFilterLand writes to lands_ along the way.
    /// </summary>
    bool SetFilterLands(Filters filter, bool enabled) => IsSetuped() && lands_!.Copy().All(land => SetFilterLand(land.id, filter, enabled));

    /// <summary>
    /// Rebuilds a land from its form and place only: its number is worked out anew from the point,
    /// and its filter marks are not passed on.
    /// </summary>
    bool AddAgain(Land land) => AddLand(land.point, land.top_shape.type, land.top_shape.direction, land.top_shape.step, land.height);

    bool TakeOut(Land land)
    {
        // Clears the walls and the top piece: height 5 with step 2 means rows 0 to 6. The land
        // must be the stored record, or rows could stay behind or be cleared wrongly.
        for (var y = 0; y < land.height + land.top_shape.step; y++)
            DetachTileShapeWithLand(new(land.point.x, y, land.point.z));
        return lands_!.Remove(land.id);
    }

    /// <summary>Fills the column with walls and the top piece, or leaves it as it was.</summary>
    bool AttachTileWithLand(Land land)
    {
        var type = land.top_shape.type;
        var step = land.top_shape.step;
        var direction = land.top_shape.direction;
        var bottom = new TilePoint(land.point.x, 0, land.point.z);
        // Everything is tested before the first tile is written. The sum is taken as long because
        // a huge height would overflow an int, turn negative and pass; it also has to come before
        // Enumerable.Range, which throws on a negative count. In 20 rows, height 18 with step 2
        // just fits, and 19 with 2 is refused.
        if (land.height < 1 || step < 1 || (long)land.height + step > parameter_.tile_size.y
            || !TryCreateShape(bottom, type, step, direction, out _)
            || !Enumerable.Range(0, land.height + step).All(y => ValidAttachTileShapeWithLand(bottom + TilePoint.up * y)))
            return false;
        for (var y = 0; y < land.height; y++)
            AttachTileShapeWithLand(bottom + TilePoint.up * y, ShapeTypes.Wall, 1, Directions.North, 0, ElementTypes.Land, land.id);
        // Rows of the top piece count from 0 at its own foot: with height 5 and step 2, tile row 5
        // is row 0 and tile row 6 is row 1.
        for (var row = 0; row < step; row++)
            AttachTileShapeWithLand(bottom + TilePoint.up * (land.height + row), type, step, direction, row, ElementTypes.Land, land.id);
        return true;
    }

    /// <summary>Updates the bounds of the lands' points, for the camera and for the height below which a ball is lost.</summary>
    void UpdateLandAABB()
    {
        // Leaves the old bounds alone for the editor's workspace and while there is no gameplay
        // parameter.
        if (!writes_bounds || gameplay_parameter is not { } game)
            return;
        var bounds = new TileBounds();
        foreach (var land in lands_!.used)
            bounds.Add(land.point);
        bounds.ToWorld(game.level.tile_scale, out game.level.center, out game.level.min, out game.level.max);
    }
}
