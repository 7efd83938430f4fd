/*
 * Offers the rows of the target table as samples and posts a dropped one as a target that faces
 * north, with its attribute still Unknown.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using Row = rna.ingame.database.gimmick.Target;

namespace com.tessarunvald.ui;

/// <summary>The palette of targets.</summary>
public sealed class TargetSelector : GimmickSelector<Row>
{
    /// <summary>The tile, the direction, the id of the row and the attribute.</summary>
    public event Action<TilePoint, Directions, uint, TargetAttributes>? PostedTargetEvent;

    /// <summary>
    /// Holds for samples up to 3.6 / 4 = 0.9 units; MeasureSamples shows one of 1.2 units at 3.
    /// </summary>
    protected override float GetObjectScale() => 4;
    protected override IEnumerable<Row> GetRows() => gameplay_parameter.database.target!.table!.Values;

    protected override string? GetModelPath(Row row) =>
        renderer.AssetPath.OfTargetModel(gameplay_parameter, row.model) ?? Missing("not found target model: " + row.model);

    protected override void NotifySelectedObject(int selected_object_index, TilePoint tile_point) =>
        PostedTargetEvent?.Invoke(tile_point, Directions.North, rows[selected_object_index].id, TargetAttributes.Unknown);
}
