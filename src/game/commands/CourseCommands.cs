/*
 * Reports changes on the course that aren't the balls' own: targets being taken, the cup
 * appearing, wind blowing and obstacles breaking. Most target records identify the target by
 * target_index, but SimulationTargetUpdateTransform uses tile_point_index, so a handler of both
 * needs a way to map one to the other.
 */
using kx.core.math;

namespace com.tessarunvald.command;

// What happens on the course around the balls: targets, the cup, wind and obstacles.

public record SimulationChangeApproachedCup(bool enabled) : Command(IDs.SimulationChangeApproachedCup);
public record SimulationCompletedAppearCup() : Command(IDs.SimulationCompletedAppearCup);
public record SimulationLevelUpdateCollision() : Command(IDs.SimulationLevelUpdateCollision);
public record SimulationObstacleDestroy(int obstacle_tile_point_index) : Command(IDs.SimulationObstacleDestroy);
public record SimulationPlayWind(Vector3 direction, short power, bool visible) : Command(IDs.SimulationPlayWind);
public record SimulationTargetAcquired(int target_index, int catcing_target_count) : Command(IDs.SimulationTargetAcquired);
public record SimulationTargetCancelPreOccupied(int target_index) : Command(IDs.SimulationTargetCancelPreOccupied);
public record SimulationTargetChangeCup(int target_index) : Command(IDs.SimulationTargetChangeCup);
/// <summary>
/// Same two values as SimulationTargetAcquired, but with capitalised names, so code can't move
/// between the two records without renaming its property reads.
/// </summary>
public record SimulationTargetPreAcquired(int TargetIndex, int CatcingTargetCount) : Command(IDs.SimulationTargetPreAcquired);
public record SimulationTargetPreOccupied(int target_index) : Command(IDs.SimulationTargetPreOccupied);
/// <summary>
/// position and normal are both Vector3, so only their order tells the place of the cup from the
/// direction of the surface.
/// </summary>
public record SimulationTargetRequestAppearCup(Vector3 position, Vector3 normal) : Command(IDs.SimulationTargetRequestAppearCup);
public record SimulationTargetUpdateTransform(int tile_point_index, Vector3 position, Vector3 front, Vector3 up, double scale)
    : Command(IDs.SimulationTargetUpdateTransform);
public record SimulationTargetUpdateVisible(int target_index, bool visible) : Command(IDs.SimulationTargetUpdateVisible);
public record GameCompletedTargetIntroduction() : Command(IDs.GameCompletedTargetIntroduction);
public record GameCupCompletedAppear() : Command(IDs.GameCupCompletedAppear);
public record GameCupWaitedAppear() : Command(IDs.GameCupWaitedAppear);
public record GameRequestGoalInCupScale() : Command(IDs.GameRequestGoalInCupScale);
/// <summary>
/// The direction is a short here and a Vector3 in SimulationPlayWind, so whoever turns one into the
/// other must convert it. max_power has no counterpart there.
/// </summary>
public record GameRequestWind(short direction, short power, double max_power) : Command(IDs.GameRequestWind);
