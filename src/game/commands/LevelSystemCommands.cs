/*
 * Reports each change to the course so that listeners can keep their own picture of it in step.
 * Bumpers, conveyors and ways are attached and detached by an id of their own, obstacles and
 * targets added and removed by tile_point_index. The Add and Attach records bring the data, while
 * later ones mostly give just the key and the new value. A listener must therefore have handled
 * the first kind to make sense of the second. A Clear record covers a whole kind and has no key.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.command.level;

// What the level system reports while a course is built or changed. Arrays inside the chains stay shared with it.

public record LevelSystemAddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up,
    double stage_scale) : Command(IDs.LevelSystemAddObstacle);
public record LevelSystemAddTarget(int tile_point_index, uint target_id, TargetAttributes attribute, Vector3 world_position,
    Vector3 front, Vector3 up) : Command(IDs.LevelSystemAddTarget);
/// <summary>
/// Passes the Bumper along with its id, but LevelSystemDetachBumper brings the id alone, so keep
/// the link between the two.
/// </summary>
public record LevelSystemAttachBumper(int bumper_id, Bumper bumper) : Command(IDs.LevelSystemAttachBumper);
public record LevelSystemAttachConveyor(int conveyor_id, Conveyor conveyor) : Command(IDs.LevelSystemAttachConveyor);
public record LevelSystemAttachWay(int way_id, Way way) : Command(IDs.LevelSystemAttachWay);
public record LevelSystemClearBumper() : Command(IDs.LevelSystemClearBumper);
public record LevelSystemClearConveyor() : Command(IDs.LevelSystemClearConveyor);
public record LevelSystemClearObstacle() : Command(IDs.LevelSystemClearObstacle);
public record LevelSystemClearTarget() : Command(IDs.LevelSystemClearTarget);
public record LevelSystemClearWay() : Command(IDs.LevelSystemClearWay);
public record LevelSystemDetachBumper(int bumper_id) : Command(IDs.LevelSystemDetachBumper);
public record LevelSystemDetachConveyor(int conveyor_id) : Command(IDs.LevelSystemDetachConveyor);
public record LevelSystemDetachWay(int way_id) : Command(IDs.LevelSystemDetachWay);
public record LevelSystemRemoveObstacle(int tile_point_index) : Command(IDs.LevelSystemRemoveObstacle);
public record LevelSystemRemoveTarget(int tile_point_index) : Command(IDs.LevelSystemRemoveTarget);
public record LevelSystemSetFilterBumper(int bumper_id, Filters filter) : Command(IDs.LevelSystemSetFilterBumper);
public record LevelSystemSetFilterConveyor(int conveyor_id, Filters filter) : Command(IDs.LevelSystemSetFilterConveyor);
public record LevelSystemSetFilterObstacle(int tile_point_index, Filters filter) : Command(IDs.LevelSystemSetFilterObstacle);
public record LevelSystemSetFilterTarget(int tile_point_index, Filters filter) : Command(IDs.LevelSystemSetFilterTarget);
public record LevelSystemSetFilterWay(int way_id, Filters filter) : Command(IDs.LevelSystemSetFilterWay);
/// <summary>
/// Changes the scale and nothing else, so a sender needn't know the position or the axes, which
/// LevelSystemSetTransformObstacle requires.
/// </summary>
public record LevelSystemSetStageScaleObstacle(int tile_point_index, double stage_scale)
    : Command(IDs.LevelSystemSetStageScaleObstacle);
/// <summary>
/// Includes stage_scale, so a sender that only moves the obstacle must pass its current scale as
/// well.
/// </summary>
public record LevelSystemSetTransformObstacle(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up,
    double stage_scale) : Command(IDs.LevelSystemSetTransformObstacle);
/// <summary>
/// Has a stage_scale although LevelSystemAddTarget has none, so a listener first learns a target's
/// scale from this command.
/// </summary>
public record LevelSystemSetTransformTarget(int tile_point_index, Vector3 world_position, Vector3 front, Vector3 up,
    double stage_scale) : Command(IDs.LevelSystemSetTransformTarget);
/// <summary>
/// An array of lists, so reading every triangle takes two nested loops. Changing a list while a
/// foreach runs over it throws InvalidOperationException, so a handler must not edit the lists as
/// it reads them.
/// </summary>
public record LevelSystemUpdateCollision(int triangles_count, List<Triangle>[] triangles)
    : Command(IDs.LevelSystemUpdateCollision);
public record LevelSystemUpdateLevel() : Command(IDs.LevelSystemUpdateLevel);
