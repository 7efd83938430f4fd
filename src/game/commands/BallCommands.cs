/*
 * Reports the life of the balls, from creation and appearance through shots, contacts and
 * abilities to loss or removal, and passes their render models on. The records only hold data, so
 * a handler finds its ball by the number in the payload. That number is called ball_index in some
 * records and ball_id in others; both are plain int, as is user_index, so the compiler won't
 * notice a mix-up. Some records name no ball, and a handler can't learn from them which one is
 * meant.
 */
using Zarvo.Engine;
using kx.core.math;
using rna.tessarunvald.simulation;

namespace com.tessarunvald.command;

// What happens to the balls: in the simulation, and to their models.

public record SimulationAddBall(int ball_index) : Command(IDs.SimulationAddBall);
public record SimulationAppearBall(int ball_index) : Command(IDs.SimulationAppearBall);
public record SimulationBallAcquiredTarget(int ball_id, int target_index) : Command(IDs.SimulationBallAcquiredTarget);
public record SimulationBallActivateObstacle(int ball_id, uint obstacle_id) : Command(IDs.SimulationBallActivateObstacle);
/// <summary>
/// ability_order comes before ability_index, the reverse of AddAbility. The arguments (0, 7, 2, 3)
/// mean order 2 and index 3 here, but index 2 and order 3 there. Use named arguments when one
/// command is turned into the other.
/// </summary>
public record SimulationBallAddAbility(int user_index, uint ability_id, int ability_order, int ability_index)
    : Command(IDs.SimulationBallAddAbility);
public record SimulationBallAddCharacterAbility(int user_index, uint ability_id) : Command(IDs.SimulationBallAddCharacterAbility);
public record SimulationBallAfterSimulate(int ball_id) : Command(IDs.SimulationBallAfterSimulate);
public record SimulationBallBeganImpact(int ball_id) : Command(IDs.SimulationBallBeganImpact);
public record SimulationBallBeganInConveyor(int ball_id) : Command(IDs.SimulationBallBeganInConveyor);
public record SimulationBallBeganInWarp(int ball_id) : Command(IDs.SimulationBallBeganInWarp);
public record SimulationBallBeganOutConveyor(int ball_id) : Command(IDs.SimulationBallBeganOutConveyor);
/// <summary>
/// Record equality compares the two arrays by reference, so two bounces with the same contents in
/// separate arrays are unequal. obstacle_index is a uint here but an int in
/// SimulationBallContactObstacle: an int of -1 becomes 4294967295 in an unchecked cast, so take
/// care when matching the two.
/// </summary>
public record SimulationBallBound(int ball_index, int contact_count, Node[] contact, int[] attribute, uint ability_id,
    uint obstacle_index, Vector3 linear_velocity) : Command(IDs.SimulationBallBound);
public record SimulationBallCancelAbility(int ball_index, uint ability_id) : Command(IDs.SimulationBallCancelAbility);
public record SimulationBallCancelSpin(int ball_id) : Command(IDs.SimulationBallCancelSpin);
public record SimulationBallCompletedAppear() : Command(IDs.SimulationBallCompletedAppear);
public record SimulationBallCompletedFirstAppear() : Command(IDs.SimulationBallCompletedFirstAppear);
public record SimulationBallCompletedLose(int ball_index) : Command(IDs.SimulationBallCompletedLose);
public record SimulationBallCompletedRetire(int ball_index) : Command(IDs.SimulationBallCompletedRetire);
public record SimulationBallCompletedWakeup() : Command(IDs.SimulationBallCompletedWakeup);
public record SimulationBallContactAttribute(int ball_id, int attribute) : Command(IDs.SimulationBallContactAttribute);
public record SimulationBallContactBumper(int ball_id) : Command(IDs.SimulationBallContactBumper);
/// <summary>
/// Names no ball, just the place and direction of the impact and the obstacle. The last two numbers
/// are both int but index different things, so keep their order.
/// </summary>
public record SimulationBallContactEffectObstacle(Vector3 impact_point, Vector3 impact_direction, int obstacle_index,
    int obstacle_tile_point_index) : Command(IDs.SimulationBallContactEffectObstacle);
public record SimulationBallContactObstacle(int ball_index, int obstacle_index) : Command(IDs.SimulationBallContactObstacle);
public record SimulationBallDamage(int ball_index) : Command(IDs.SimulationBallDamage);
public record SimulationBallDestroyObstacle(int ball_id, uint obstacle_id) : Command(IDs.SimulationBallDestroyObstacle);
public record SimulationBallEndAbility(int ball_index, uint ability_id) : Command(IDs.SimulationBallEndAbility);
public record SimulationBallEndShootSimulate(int ball_id) : Command(IDs.SimulationBallEndShootSimulate);
public record SimulationBallEveryoneStopped(bool completed_game) : Command(IDs.SimulationBallEveryoneStopped);
public record SimulationBallEveryoneStoppedAiming() : Command(IDs.SimulationBallEveryoneStoppedAiming);
public record SimulationBallOBReturn(int ball_index) : Command(IDs.SimulationBallOBReturn);
public record SimulationBallOccurredStrongVelocity(int ball_id) : Command(IDs.SimulationBallOccurredStrongVelocity);
public record SimulationBallPlayAbility(int ball_index, uint ability_id, sbyte horizontal_spin, sbyte vertical_spin)
    : Command(IDs.SimulationBallPlayAbility);
public record SimulationBallPlayedYale(int ball_id, Ball.PhysicalStates physical_state) : Command(IDs.SimulationBallPlayedYale);
public record SimulationBallPlayLose(int ball_index) : Command(IDs.SimulationBallPlayLose);
public record SimulationBallRequestFirstAppear(int ball_index) : Command(IDs.SimulationBallRequestFirstAppear);
public record SimulationBallResetVelocity(int ball_id) : Command(IDs.SimulationBallResetVelocity);
public record SimulationBallSampleContactObstacle(int obstacle_index) : Command(IDs.SimulationBallSampleContactObstacle);
/// <summary>
/// Carries a direction only, though the name speaks of a transform. A handler that needs the
/// position has to take it from its own state.
/// </summary>
public record SimulationBallSaveFirstDefaultBallTransform(Vector3 direction)
    : Command(IDs.SimulationBallSaveFirstDefaultBallTransform);
/// <summary>
/// Adds the ability and the spin to the direction, but has neither the position nor the power_ratio
/// of SimulationBallShoot. The full shot can't be rebuilt from this record alone.
/// </summary>
public record SimulationBallSaveFirstShootBallTransform(Vector3 direction, uint ability_id, sbyte horizontal_spin,
    sbyte vertical_spin) : Command(IDs.SimulationBallSaveFirstShootBallTransform);
/// <summary>
/// Brings position, direction, spin and power ratio together, so a handler needn't piece them
/// together from earlier aiming commands. position and direction share a type and stand side by
/// side, as do the two spins, so a swapped pair still compiles.
/// </summary>
public record SimulationBallShoot(int ball_index, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin,
    sbyte vertical_spin, double power_ratio) : Command(IDs.SimulationBallShoot);
/// <summary>
/// Same payload in the same order as SimulationBallShoot, yet neither type derives from the other.
/// A type test or a callback for one doesn't catch the other.
/// </summary>
public record SimulationBallStartShoot(int ball_index, uint ability_id, Vector3 position, Vector3 direction,
    sbyte horizontal_spin, sbyte vertical_spin, double power_ratio) : Command(IDs.SimulationBallStartShoot);
public record SimulationBallStopAbility(int ball_index, uint ability_id) : Command(IDs.SimulationBallStopAbility);
public record SimulationBallUpdateActiveAbility(int ball_index, uint ability_id, int ability_order, bool active)
    : Command(IDs.SimulationBallUpdateActiveAbility);
/// <summary>
/// The same jump, left and life values travel in SimulationGuideTurnBall, which has a Quat where
/// this record has Direction and Power. The names are capitalised here, so read BallIndex, not
/// ball_index.
/// </summary>
public record SimulationBallUpdateAimingDirection(int BallIndex, Vector3 Direction, double Power, bool Jump, bool Left, int Life)
    : Command(IDs.SimulationBallUpdateAimingDirection);
public record SimulationBallUpdateAimingPoint(int ball_index) : Command(IDs.SimulationBallUpdateAimingPoint);
public record SimulationBallUpdateLife(int ball_index, int life) : Command(IDs.SimulationBallUpdateLife);
public record SimulationBallUpdateStrokeCount(int ball_index, int stroke_count) : Command(IDs.SimulationBallUpdateStrokeCount);
public record SimulationDeleteBall(int ball_index) : Command(IDs.SimulationDeleteBall);
public record SimulationGuideTurnBall(int ball_index, Quat orientation, bool jump, bool left, int life)
    : Command(IDs.SimulationGuideTurnBall);
/// <summary>
/// Sends the whole transform, so a sender that only moves the ball must still fill in both
/// rotations and the scale. The two Quat values share a type: orientation goes first,
/// horizontal_orientation second.
/// </summary>
public record SimulationUpdateTransformBall(int ball_index, Vector3 position, Quat orientation, Quat horizontal_orientation,
    Vector3 scale) : Command(IDs.SimulationUpdateTransformBall);
public record SimulationWakeupBall(int ball_index) : Command(IDs.SimulationWakeupBall);
public record GameRequestPlayOB(int ball_index) : Command(IDs.GameRequestPlayOB);
/// <summary>
/// Hands over the model itself, while RenderVisibleBall and RenderDisposedBall give only the index.
/// A listener that wants to act on the model later must file it under ball_index now.
/// </summary>
public record RenderCreatedBall(int ball_index, character.Render render_ball) : Command(IDs.RenderCreatedBall);
public record RenderDisposedBall(int ball_index) : Command(IDs.RenderDisposedBall);
public record RenderVisibleBall(int ball_index, bool visible) : Command(IDs.RenderVisibleBall);
