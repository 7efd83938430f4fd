/*
 * Forwards searching, marking, backing up and moving to bumpers_, conveyors_ and ways_, with the
 * same set of methods for the three kinds. A method that translates a given chain calls that
 * object directly, while those for all chains or for an id go through the slots. Translations in
 * tiles are turned into world vectors by ToWorld first. None of these methods checks IsSetuped,
 * and the bool they return is the one that the slots or the chain gave.
 */
using kx.core.math;

namespace com.tessarunvald.level;

// Finding, marking and moving whole bumpers, conveyors and ways. Centres and ground segments follow with the next update.
public sealed partial class System
{
    public bool TryExistBumper(Bumper bumper, out bool exist, out int exist_bumper_id) => bumpers_.TryFind(bumper, out exist, out exist_bumper_id);
    /// <summary>
    /// Selected (2) and Another (1) are separate bits of Filters, so a chain can carry both as 3.
    /// </summary>
    public bool SetSelectBumper(bool select) => bumpers_.SetFilters(Filters.Selected, select);
    public bool SetAnotherBumper(bool another) => bumpers_.SetFilters(Filters.Another, another);
    public bool ExistBackupAndRemoveBumpers(out int backup_bumper_count, out Bumper[]? backup_bumpers) =>
        bumpers_.BackupAndRemoveAll(out backup_bumper_count, out backup_bumpers);
    /// <summary>
    /// The centre is passed on in tiles, unlike the tile translations below, which are converted
    /// here.
    /// </summary>
    public bool AddBumperWithRotation(Bumper bumper, TilePoint center, double rotation) => bumpers_.AddWithRotation(bumper, center, rotation);
    /// <summary>
    /// Moves the object it is given without a look in bumpers_, so it makes no difference here
    /// whether the bumper has a slot.
    /// </summary>
    public bool TranslationBumperWithWorldPoint(Bumper bumper, Vector3 translation) => bumper.Translate(translation);
    public bool TranslationBumperWithTilePoint(Bumper bumper, TilePoint translation) => bumper.Translate(ToWorld(translation));
    public bool TranslationAllBumpersWithWorldPoint(Vector3 translation) => bumpers_.Translate(translation);
    public bool TranslationAllBumpersWithTilePoint(TilePoint translation) => bumpers_.Translate(ToWorld(translation));
    /// <summary>
    /// Reaches TranslatePointBy, whereas TranslateBumperPoint, with the same parameter types,
    /// reaches TranslatePoint; keep the two apart when changing a caller.
    /// </summary>
    public bool TranslationBumperPoint(int bumper_id, Chain.Points point, Vector3 translation) =>
        bumpers_.TranslatePointBy(bumper_id, point, translation);

    public bool TryExistConveyor(Conveyor conveyor, out bool exist, out int exist_conveyor_id) =>
        conveyors_.TryFind(conveyor, out exist, out exist_conveyor_id);
    public bool SetSelectConveyor(bool select) => conveyors_.SetFilters(Filters.Selected, select);
    public bool SetAnotherConveyor(bool another) => conveyors_.SetFilters(Filters.Another, another);
    public bool ExistBackupAndRemoveConveyors(out int backup_conveyor_count, out Conveyor[]? backup_conveyors) =>
        conveyors_.BackupAndRemoveAll(out backup_conveyor_count, out backup_conveyors);
    public bool AddConveyorWithRotation(Conveyor conveyor, TilePoint center, double rotation) =>
        conveyors_.AddWithRotation(conveyor, center, rotation);
    public bool TranslationConveyorWithWorldPoint(Conveyor conveyor, Vector3 translation) => conveyor.Translate(translation);
    /// <summary>
    /// ToWorld uses the tile_scale of the level this is called on, so the distance depends on that
    /// grid and not on the conveyor.
    /// </summary>
    public bool TranslationConveyorWithTilePoint(Conveyor conveyor, TilePoint translation) => conveyor.Translate(ToWorld(translation));
    public bool TranslationAllConveyorsWithWorldPoint(Vector3 translation) => conveyors_.Translate(translation);
    public bool TranslationAllConveyorsWithTilePoint(TilePoint translation) => conveyors_.Translate(ToWorld(translation));
    /// <summary>
    /// The id picks the conveyor from the slots, in contrast to the two methods above that take the
    /// object itself.
    /// </summary>
    public bool TranslationConveyorPoint(int conveyor_id, Chain.Points point, Vector3 translation) =>
        conveyors_.TranslatePointBy(conveyor_id, point, translation);

    public bool TryExistWay(Way way, out bool exist, out int exist_way_id) => ways_.TryFind(way, out exist, out exist_way_id);
    public bool SetSelectWay(bool select) => ways_.SetFilters(Filters.Selected, select);
    public bool SetAnotherWay(bool another) => ways_.SetFilters(Filters.Another, another);
    public bool ExistBackupAndRemoveWays(out int backup_way_count, out Way[]? backup_ways) =>
        ways_.BackupAndRemoveAll(out backup_way_count, out backup_ways);
    public bool AddWayWithRotation(Way way, TilePoint center, double rotation) => ways_.AddWithRotation(way, center, rotation);
    public bool TranslationWayWithWorldPoint(Way way, Vector3 translation) => way.Translate(translation);
    public bool TranslationWayWithTilePoint(Way way, TilePoint translation) => way.Translate(ToWorld(translation));
    public bool TranslationAllWaysWithWorldPoint(Vector3 translation) => ways_.Translate(translation);
    public bool TranslationAllWaysWithTilePoint(TilePoint translation) => ways_.Translate(ToWorld(translation));
    /// <summary>
    /// Uses TranslatePointBy as the other two kinds do, not the TranslatePoint behind
    /// TranslateWayPoint.
    /// </summary>
    public bool TranslationWayPoint(int way_id, Chain.Points point, Vector3 translation) => ways_.TranslatePointBy(way_id, point, translation);
}
