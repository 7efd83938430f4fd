/*
 * Describes edits to the obstacles and targets of the editor's workspace: add, remove, clear,
 * filter and transform. A tile point index says which item is meant, and the two clearing messages
 * take none because they address no single item. Position, front and up share one type, so their
 * order in a call matters and the compiler will not catch a swap.
 */
using com.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.command.level;

// Changes in the editor's workspace. Nothing raises them now.

public record WorkspaceForLevelSystemAddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front,
    Vector3 up, double stage_scale) : Command(IDs.WorkspaceForLevelSystemAddObstacle);
public record WorkspaceForLevelSystemClearObstacle() : Command(IDs.WorkspaceForLevelSystemClearObstacle);
public record WorkspaceForLevelSystemRemoveObstacle(int tile_point_index) : Command(IDs.WorkspaceForLevelSystemRemoveObstacle);
public record WorkspaceForLevelSystemSetFilterObstacle(int tile_point_index, Filters filter)
    : Command(IDs.WorkspaceForLevelSystemSetFilterObstacle);
/// <summary>
/// Changes the scale alone; the transform message below needs position, front and up along with it.
/// </summary>
public record WorkspaceForLevelSystemSetStageScaleObstacle(int tile_point_index, double stage_scale)
    : Command(IDs.WorkspaceForLevelSystemSetStageScaleObstacle);
public record WorkspaceForLevelSystemSetTransformObstacle(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up,
    double stage_scale) : Command(IDs.WorkspaceForLevelSystemSetTransformObstacle);
/// <summary>
/// Unlike the obstacle's message, adding a target carries no stage scale; for targets that value
/// travels only with WorkspaceForLevelSystemSetTransformTarget.
/// </summary>
public record WorkspaceForLevelSystemAddTarget(int tile_point_index, uint target_id, Vector3 world_position, Vector3 front,
    Vector3 up) : Command(IDs.WorkspaceForLevelSystemAddTarget);
public record WorkspaceForLevelSystemClearTarget() : Command(IDs.WorkspaceForLevelSystemClearTarget);
public record WorkspaceForLevelSystemRemoveTarget(int tile_point_index) : Command(IDs.WorkspaceForLevelSystemRemoveTarget);
public record WorkspaceForLevelSystemSetFilterTarget(int tile_point_index, Filters filter)
    : Command(IDs.WorkspaceForLevelSystemSetFilterTarget);
public record WorkspaceForLevelSystemSetTransformTarget(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up,
    double stage_scale) : Command(IDs.WorkspaceForLevelSystemSetTransformTarget);
