/*
 * Offers the rows of the obstacle table as samples and turns a drop into one of four events. A row
 * flagged as bumper, conveyor or way reports only its tile; the others add a direction and their
 * id.
 */
using com.tessarunvald.level;
using rna.ingame.database.gimmick;
using Row = rna.ingame.database.gimmick.Obstacle;

namespace com.tessarunvald.ui;

/// <summary>The palette of obstacles, which also has the bumper, the conveyor and the way.</summary>
public sealed class ObstacleSelector : GimmickSelector<Row>
{
    const uint kMotif = 1;

    /// <summary>The tile, the direction and the id of the row.</summary>
    public event Action<TilePoint, Directions, uint>? PostedObstacleEvent;
    public event Action<TilePoint>? PostedBumperEvent, PostedConveyorEvent, PostedWayEvent;

    /// <summary>
    /// An upper limit: MeasureSamples goes below it for a sample larger than 3.6 / 2 = 1.8 units,
    /// so one 3 units wide gets 1.2.
    /// </summary>
    protected override float GetObjectScale() => 2;
    protected override IEnumerable<Row> GetRows() => gameplay_parameter.database.obstacle!.table!.Values;

    protected override string? GetModelPath(Row row) => !row.SafeGetModelId(kMotif, out var id) ? null
        : renderer.AssetPath.OfObstacleModel(gameplay_parameter, id) ?? Missing("not found obstacle model: " + id);

    protected override void NotifySelectedObject(int selected_object_index, TilePoint tile_point)
    {
        var row = rows[selected_object_index];
        // The first matching flag wins: a row with both Bumper and Way posts only the bumper.
        if (row.type.HasFlag(ObstacleTypes.Bumper)) PostedBumperEvent?.Invoke(tile_point);
        else if (row.type.HasFlag(ObstacleTypes.Conveyor)) PostedConveyorEvent?.Invoke(tile_point);
        else if (row.type.HasFlag(ObstacleTypes.Way)) PostedWayEvent?.Invoke(tile_point);
        else PostedObstacleEvent?.Invoke(tile_point, Directions.North, row.id);
    }
}
