using com.tessarunvald.command;
using com.tessarunvald.command.level;
using kx.core.math;

namespace com.tessarunvald.observer;

/// <summary>Keeps the obstacles of simulation and picture in step with the level.</summary>
public sealed class LevelAddObstacle() : TableObserver(COMs.GameObstacle, COMs.SimulationObstacle)
{
    protected override void Subscribe()
    {
        On<command.LevelAddObstacle>(at =>
        {
            Add(at.tile_point_index, at.obstacle_id, at.world_position, at.front, at.up, at.stage_scale);
            obstacles?.AddObstacle(at.tile_point_index, at.obstacle_id, at.world_position, at.front, at.up, at.stage_scale);
        });
        On<LevelSystemAddObstacle>(at => Add(at.tile_point_index, at.obstacle_id, at.world_position, at.front, at.up, at.stage_scale));
        On<LevelSystemClearObstacle>(_ => render_obstacles?.Clear());
        On<LevelSystemRemoveObstacle>(at => render_obstacles?.RemoveObstacle(at.tile_point_index));
        On<LevelSystemSetStageScaleObstacle>(at => render_obstacles?.SetStageScale(at.tile_point_index, at.stage_scale));
        On<LevelSystemSetFilterObstacle>(at => render_obstacles?.SetFilter(at.tile_point_index, at.filter));
        On<LevelSystemSetTransformObstacle>(at =>
            render_obstacles?.SetTransformObstacle(at.tile_point_index, at.world_position, at.front, at.up, at.stage_scale));
        On<LevelSystemUpdateLevel>(_ => Rebuild());
    }

    /// <summary>
    /// Gives the simulation the obstacles as they stand on the ground now, in the order of the course's file: of two that a ball touches,
    /// the first one acts.
    /// </summary>
    void Rebuild()
    {
        if (level_system == null) return;
        obstacles!.Clear();
        foreach (var at in level_system.GetPieces().obstacles)
            obstacles.AddObstacle(at.id, at.obstacle_id, at.world_position, at.front, at.up, at.stage_scale);
    }

    void Add(int tile_point, uint row, Vector3 position, Vector3 front, Vector3 up, double stage_scale)
    {
        game_obstacles?.AddObstacle(tile_point, row);
        render_obstacles?.AddObstacle(tile_point, row, position, front, up, stage_scale);
    }
}
