/*
 * Brings a stored level's parts to the listeners: bumpers and conveyors as whole arrays, obstacles
 * and targets one per command, and the land collision as bytes.
 */
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.command;

// What the preview of a stored level brings onto the course.

public record LevelAddBumper(int bumper_count, DocumentBumper[] bumpers) : Command(IDs.LevelAddBumper);
public record LevelAddConveyor(int conveyor_count, DocumentConveyor[] conveyors) : Command(IDs.LevelAddConveyor);
/// <summary>
/// stage_scale is an int here and a double in LevelSystemAddObstacle. Going back needs a cast that
/// drops the fraction: 1.5 becomes 1.
/// </summary>
public record LevelAddObstacle(int tile_point_index, uint obstacle_id, Vector3 world_position, Vector3 front, Vector3 up,
    int stage_scale) : Command(IDs.LevelAddObstacle);
public record LevelAddTarget(int tile_point_index, uint target_id, TargetAttributes attribute, Vector3 world_position,
    Vector3 front, Vector3 up) : Command(IDs.LevelAddTarget);
public record LevelUpdateLandCollisionWithBinary(byte[] binary) : Command(IDs.LevelUpdateLandCollisionWithBinary);
