/*
 * Spreads target commands over the game's table, the picture and the simulation. LevelAddTarget
 * fills all three at once and adds a gimmick point. The LevelSystem edits go to the picture, an
 * added target also to the game's table, and the simulation catches up as a whole in Rebuild when
 * LevelSystemUpdateLevel arrives.
 */
using com.tessarunvald.command;
using com.tessarunvald.command.level;
using kx.core.math;

namespace com.tessarunvald.observer;

/// <summary>Keeps the targets of simulation and picture in step with the level.</summary>
public sealed class LevelAddTarget() : TableObserver(COMs.GameTarget, COMs.SimulationTarget)
{
    protected override void Subscribe()
    {
        On<command.LevelAddTarget>(at =>
        {
            Add(at.tile_point_index, at.target_id, at.world_position, at.front, at.up);
            targets?.AddTarget(at.tile_point_index, at.target_id, at.attribute, at.world_position);
            gimmick_points?.AddPoint(at.tile_point_index, at.world_position);
        });
        // Leaves the simulation alone: it gets this target from Rebuild, at the next
        // LevelSystemUpdateLevel.
        On<LevelSystemAddTarget>(at => Add(at.tile_point_index, at.target_id, at.world_position, at.front, at.up));
        On<LevelSystemClearTarget>(_ => render_targets?.Clear());
        On<LevelSystemRemoveTarget>(at => render_targets?.RemoveTarget(at.tile_point_index));
        On<LevelSystemSetFilterTarget>(at => render_targets?.SetFilter(at.tile_point_index, at.filter));
        On<LevelSystemSetTransformTarget>(at =>
            render_targets?.SetTransformTarget(at.tile_point_index, at.world_position, at.front, at.up, at.stage_scale));
        On<LevelSystemUpdateLevel>(_ => Rebuild());
    }

    /// <summary>Gives the simulation the targets in the order of the course's file: a game begins at the first start.</summary>
    void Rebuild()
    {
        if (level_system == null) return;
        targets!.ClearPreOccupiedTargets();
        targets.Clear();
        foreach (var at in level_system.GetPieces().targets) targets.AddTarget(at.id, at.target_id, at.attribute, at.world_position);
    }

    /// <summary>
    /// Holds what both add commands share. The position and axes go to the picture only; the game's
    /// table needs just the tile point and the row.
    /// </summary>
    void Add(int tile_point, uint row, Vector3 position, Vector3 front, Vector3 up)
    {
        game_targets?.AddTarget(tile_point, row);
        render_targets?.AddTarget(tile_point, row, position, front, up);
    }
}
