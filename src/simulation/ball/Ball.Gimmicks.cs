/*
 * Applies to a ball what obstacles, warps, conveyors and bumpers do to it in a simulation step.
 * TestUserObstacle finds the touched obstacle and keeps the memory of contacts in ball.obstacle;
 * its results feed DoStepUserObstacle, which first moves the ball and then changes its velocity.
 * Movements longer than a step run as phases: Play stores a delegate and its time in the ball,
 * UpdateUserTime advances that time, and the last phase sets ball.phase to null and ends the Hold.
 * A warp chains three phases, a hop onto a conveyor or an obstacle's place has one.
 */
using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using Flags = com.tessarunvald.simulation.ShootSimulator.SimulateFlags;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using Row = rna.ingame.database.gimmick.Obstacle;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// Obstacles, warps, conveyors and bumpers, from the side of the ball. Where they stand and what they push is their own business.
//
// An obstacle acts in every step in which the ball touches it; some of its effects only in the first one.
//
// While the player aims, obstacles may act on the preview too. Then they move the ball, but nothing breaks, nobody is hurt and nobody
// hears of it, apart from SampleContactObstacleEvent.

public partial class Ball
{
    /// <summary>
    /// A warp uses kWarpTime twice, to draw the ball in and to let it out, with kWarpWaitTime
    /// between. It lasts about 0.2 + 0.5 + 0.2 = 0.9 in the unit of time_step, each part rounded up
    /// to whole steps. The f literal widens a rounded float, 0.2f being 0.20000000298 as a double,
    /// so dropping the f changes results slightly.
    /// </summary>
    const double kWarpTime = 0.2f, kWarpWaitTime = 0.5, kActingTime = 0.5;
    const double kFall = 9.8f;
    /// <summary>
    /// Serves as the length up to which LimitPush ignores a push, and as the gap by which a warped
    /// ball is set above the exit.
    /// </summary>
    const double kTiny = 0.001f;

    // These delegates are made once, so that a shot allocates nothing.
    Record.Phase? in_warp_, wait_warp_, end_warp_, acting_conveyor_;

    /// <summary>What a ball touches. Each index is −1 where there is nothing.</summary>
    /// <param name="index">The obstacle that can act on the ball.</param>
    /// <param name="effect_index">The obstacle that the ball can only break or stir.</param>
    readonly record struct ObstacleTouch(int index, int tile_point, int effect_index, int effect_tile_point, Vector3 after_contact_point);

    /// <summary>
    /// Asks the obstacles what the ball meets on the way it makes in this step, its velocity times
    /// time_step. The first contact stands for the others; without one, an attribute of 0 and a
    /// zero point go in. The ball is not changed here, so the real step and the sample each keep
    /// their own memory of contacts.
    /// </summary>
    ObstacleTouch FindObstacle(int previous, double time_step, in Record ball)
    {
        ref readonly var now = ref ball.now_physical;
        var on_something = ball.contact.count > 0;
        simulation_obstacle_.Test(
            previous, now.position, ball.radius, on_something ? ball.contact.attribute[0] : 0, now.physical_state,
            on_something ? ball.contact.point[0] : Vector3.zero, now.linear_velocity * time_step,
            out var index, out var tile_point, out var effect_index, out var effect_tile_point, out var after_contact_point);
        return new(index, tile_point, effect_index, effect_tile_point, after_contact_point);
    }

    /// <summary>
    /// Reports an obstacle when the ball comes onto it, not while it stays. If the touched indices
    /// are 3, 3, −1, 3 after nothing, the event comes twice, for the first and the last 3, because
    /// −1 is remembered too. True means that the test ran, not that something was touched.
    /// </summary>
    public bool SampleBallObstacle(double time_step, ref Record ball)
    {
        if (!IsInitialized()) return false;
        var before = ball.obstacle.sample_contact_obstacle;
        var touched = FindObstacle(before, time_step, ball).index;
        ball.obstacle.sample_contact_obstacle = touched;
        if (touched != -1 && touched != before) SampleContactObstacleEvent?.Invoke(touched);
        return true;
    }

    /// <summary>
    /// Finds the obstacle that the ball touches and, when it acts in this step, begins with what it does to the ball's heart, spin and
    /// ability. <see cref="DoStepUserObstacle"/> does the rest.
    /// </summary>
    /// <param name="test">The same as the result: whether an obstacle acts.</param>
    /// <param name="change_obstacle">Whether it is another one than in the step before.</param>
    public bool TestUserObstacle(Flags flags, double time_step, ref Record ball, out bool test, out int obstacle_index, out bool change_obstacle)
    {
        test = false;
        obstacle_index = -1;
        change_obstacle = false;
        if (!IsInitialized()) return false;
        ref var obstacle = ref ball.obstacle;
        ref readonly var now = ref ball.now_physical;
        // Cleared at the start of the step and set again by TouchObstacle, so the forced
        // orientation lasts no longer than the obstacle acts.
        obstacle.force_character_orientation = false;
        var last = obstacle.last_contact_obstacle_index;
        var touch = FindObstacle(last, time_step, ball);
        // Set before the filters below, so a valid index can go out together with false. Whether
        // the obstacle acts is told by test alone.
        obstacle_index = touch.index;
        // The effect obstacle is independent of the acting one: it is reported even when
        // touch.index is −1 or a filter below refuses the step.
        if (touch.effect_index != -1 && !sampling_)
            ContactEffectObstacleEvent?.Invoke(now.position, now.linear_velocity, touch.effect_index, touch.effect_tile_point);

        if (touch.index == -1)
        {
            if (last != -1) LeaveObstacle(ref obstacle);
            return false;
        }
        if (!simulation_obstacle_.GetObstacleDNA(touch.index, out var row)) return false;
        change_obstacle = touch.index != last;
        if (Has(row, ObstacleTypes.OnceOnly) && !change_obstacle) return false;
        // A OnceType row leaves a mask of type bits behind. While the ball goes on to obstacles
        // that share a bit with it, they do not act, even if they are other ones, so a row of
        // neighbours acts once. Touching nothing, or an obstacle without these bits, lifts the
        // mask.
        if ((obstacle.last_contact_obstacle_type & row.type) != 0) return false;
        obstacle.last_contact_obstacle_type = 0;
        if (Has(row, ObstacleTypes.RejectGroundDuration) && now.duration > 0) return false;

        // When the spin could not be ended the contact is not stored, so the next step sees the
        // same obstacle as a new one and tries again.
        if (!TouchObstacle(flags, row, ref ball)) return false;
        if (change_obstacle)
        {
            if (!sampling_)
            {
                // The new contact is announced before the end of the old one. On the first contact
                // after nothing the old index is −1, which listeners must accept.
                ContactObstacleEvent?.Invoke(ball.index, touch.tile_point);
                EndContactObstacleEvent?.Invoke(last);
            }
            // The sample's memory is set along with the real one, so that a later
            // SampleBallObstacle does not announce the obstacle on which the ball already lies.
            obstacle.last_contact_obstacle_index = obstacle.sample_contact_obstacle = touch.index;
        }
        obstacle.after_contact_point = touch.after_contact_point;
        return test = true;
    }

    /// <summary>
    /// Forgets the contact, so that touching the same obstacle again counts as new. The body's
    /// restitution and friction are not given back here but in DoStepUserObstacle, which takes the
    /// ability's values when no obstacle acts.
    /// </summary>
    static void LeaveObstacle(ref Record.Obstacle obstacle)
    {
        obstacle.force_character_orientation = obstacle.force_physical = false;
        obstacle.last_contact_obstacle_index = -1;
        obstacle.last_contact_obstacle_type = 0;
    }

    /// <summary>Takes a heart and ends spin and ability, as the obstacle's row asks. False when the spin could not be ended.</summary>
    bool TouchObstacle(Flags flags, Row row, ref Record ball)
    {
        ref var obstacle = ref ball.obstacle;
        ref readonly var now = ref ball.now_physical;
        if (Has(row, ObstacleTypes.ForceCharacterOrientation))
        {
            obstacle.force_character_orientation = true;
            obstacle.obstacle_character_orientation = row.character_orientation;
        }
        // The event tells of the hit in any case, while a life goes only if there is a rule and it
        // says so. This runs in each step in which the obstacle acts; a hit that should count once
        // needs one of the once filters of TestUserObstacle.
        if (Has(row, ObstacleTypes.Damage) && !sampling_)
        {
            WasDamagedEvent?.Invoke(ball.index);
            if (gameplay_parameter.rna_rule?.IsDecreaseLifeWhenShoot() == true) AddLife(ball.index, -1);
        }
        // Two flags for two moments: CancelSpinGround works from kGroundDuration on,
        // CancelSpinBound at exactly kFlyingDuration. Durations between them leave the spin alone.
        var cancels_spin = now.duration >= Record.kGroundDuration && Has(row, ObstacleTypes.CancelSpinGround) ||
            now.duration == Record.kFlyingDuration && Has(row, ObstacleTypes.CancelSpinBound);
        if (cancels_spin && !SetSpinCancel(flags, ref ball, Motions.Unknown)) return false;
        // The ability is not ended here, the ball is just marked for it. A cancel ability that
        // already plays, and abilities with NotObstacleCanceled, go on.
        if (Has(row, ObstacleTypes.CancelAbility) && ball.ability.active != null && !PlaysCancelAbility(ball) &&
            !ball.ability.Has(Motions.NotObstacleCanceled))
            ball.now_physical.Set(States.CancelAbility);
        if (Has(row, ObstacleTypes.OnceType)) obstacle.last_contact_obstacle_type = Row.kOnceTypeDefine;
        return true;
    }

    /// <summary>
    /// True if at least one of the given bits is set, not all of them. PushByObstacle relies on
    /// this when it asks for two kinds of velocity at once.
    /// </summary>
    static bool Has(Row row, ObstacleTypes any) => (row.type & any) != 0;

    /// <summary>
    /// Takes the results of TestUserObstacle. True means that the step was completed, with or
    /// without an obstacle; false comes when a lookup fails, when the row is missing, or when the
    /// ball breaks the obstacle instead of being moved by it.
    /// </summary>
    public bool DoStepUserObstacle(
        Flags flags, int obstacle_index, Row? obstacle, bool change_obstacle, bool test_user_obstacle, ref Record ball)
    {
        if (!IsInitialized()) return false;
        if (!test_user_obstacle)
        {
            // With no acting obstacle the ball gets back the bounce, friction and brake of its
            // ability, and gravity. This is the counterpart of ForcePhysical and ExclusionGravity,
            // which otherwise stay in force from step to step.
            TakeAbilityPhysical(ref ball);
            ball.obstacle.exclusion_gravity = false;
            return true;
        }
        if (obstacle is not { } row) return false;
        if (Has(row, ObstacleTypes.BreakDown) && ball.now_physical.Has(States.ObstacleDestroyer))
        {
            // The preview takes the same way out as a real break, without a move or a push, but
            // leaves the obstacle standing.
            if (sampling_) return false;
            simulation_obstacle_.NotifyDestroy(obstacle_index);
            ball.game.current_destroy_obstacle_count++;
            DestroyObstacleEvent?.Invoke(BallId(ball), row.id);
            return false;
        }
        if (Has(row, ObstacleTypes.ExclusionGravity)) ball.obstacle.exclusion_gravity = true;
        // The order matters: a warp replaces both obstacle_index and row with those of the exit,
        // and the push then has to come from there. After a warp the combo and the event below
        // also speak of the exit.
        if (!MoveByObstacle(ref obstacle_index, ref row, change_obstacle, ref ball) ||
            !PushByObstacle(obstacle_index, row, change_obstacle, ref ball)) return false;
        if (sampling_) return true;

        if (change_obstacle)
        {
            ref var game = ref ball.game;
            // Counts obstacles with the same row id that follow each other. Ids 7, 7, 9, after
            // some other id, give 1, 2, 1. Staying on one obstacle does not count, because
            // change_obstacle is false then.
            game.air_activate_obstacle_combo_count = row.id == game.latest_activate_obstacle_id ? game.air_activate_obstacle_combo_count + 1 : 1;
            game.latest_activate_obstacle_id = row.id;
        }
        ActivateObstacleEvent?.Invoke(BallId(ball), row.id);
        return true;
    }

    /// <summary>Moves the ball to another place. A warp leaves the rest to the obstacle at the exit.</summary>
    bool MoveByObstacle(ref int obstacle_index, ref Row row, bool change_obstacle, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        // ActingToMovingPoint is set while a warp or hop runs and keeps the warp from starting
        // again in each step. Storing the exit as the last contact makes the ball's arrival there
        // no new contact. If the warp has no usable exit, the entrance's row stays in use.
        if (Has(row, ObstacleTypes.Warp) && !now.Has(States.ActingToMovingPoint) && CalcUserWarp(obstacle_index, ref ball, out var exit, ref row))
            ball.obstacle.last_contact_obstacle_index = obstacle_index = exit;
        if (!change_obstacle) return true;
        if (Has(row, ObstacleTypes.PassingOfLine))
        {
            now.position = ball.obstacle.after_contact_point;
            // Record and body are set together, or the physics would go on from the old place.
            physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, now.position);
        }
        if (!Has(row, ObstacleTypes.ActingToMovingPoint)) return true;
        if (!simulation_obstacle_.GetPosition(obstacle_index, out var target) ||
            !simulation_obstacle_.GetOrientation(obstacle_index, out var turned)) return false;
        // The centre is lifted by a radius, so that the ball lies on the place instead of being
        // sunk into it.
        target.y += ball.radius;
        return PlayActingToMovingPoint(ref ball, target, turned);
    }

    /// <summary>Changes the velocity and what slows the ball down.</summary>
    bool PushByObstacle(int obstacle_index, Row row, bool change_obstacle, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        double speed = gameplay_parameter.simulation.speed;
        if (Has(row, ObstacleTypes.ExternalVelocity | ObstacleTypes.ForceVelocity))
        {
            if (!simulation_obstacle_.GetVelocity(
                obstacle_index, now.position, now.horizontal_direction, now.horizontal_velocity, out var push)) return false;
            // ForceVelocity replaces the ball's own velocity, ExternalVelocity adds to a separate
            // one and wins if both are set. With MaxVelocity the push is limited first and scaled
            // by the simulation speed afterwards, so max_velocity is meant before scaling.
            if (!Has(row, ObstacleTypes.ExternalVelocity)) SetBallLinearVelocity(push * speed, ref ball);
            else if (!Has(row, ObstacleTypes.MaxVelocity)) now.external_linear_velocity += push * speed;
            else now.external_linear_velocity += LimitPush(push, row.max_velocity, now) * speed;
        }
        if (Has(row, ObstacleTypes.ForcePhysical))
        {
            ball.obstacle.force_physical = true;
            TakePhysical(ref ball, row.restitution, row.friction, row.brake_power);
        }
        else if (change_obstacle && ball.ability.active != null && ball.obstacle.force_physical)
        {
            // Reached when the ball goes straight from an obstacle with ForcePhysical to one
            // without. No step without contact lies between them, so the ability's values must be
            // restored here.
            ball.obstacle.force_physical = false;
            TakeAbilityPhysical(ref ball);
        }
        if (Has(row, ObstacleTypes.ChangeOfDirection))
        {
            if (!simulation_obstacle_.GetChangeOfDirection(
                obstacle_index, now.position, now.horizontal_direction, now.linear_velocity, now.horizontal_velocity, out var turned)) return false;
            SetBallLinearVelocity(turned, ref ball);
        }
        // Own and external velocity count together, but the own one is replaced. With a minimum of
        // 2, an own 1 and an external 0.5 the same way make 1.5, so the own one becomes 2 along
        // the horizontal direction. A minimum of 0 turns this off.
        if (row.min_horizontal_velocity > 0 && Flat(now.linear_velocity + now.external_linear_velocity).Length() < row.min_horizontal_velocity)
            SetBallLinearVelocity(Flat(now.horizontal_direction) * row.min_horizontal_velocity, ref ball);
        if (!Has(row, ObstacleTypes.WithoutCharacterDirectionToActivate)) ActivateUpdateDirectionForAbility(ref ball);
        return true;
    }

    /// <summary>A push that does not make the ball faster than the limit, unless it slows the ball down.</summary>
    static Vector3 LimitPush(Vector3 push, double limit, in Record.Physical now)
    {
        var length = push.Length();
        // Keeps the division by length below away from zero. Written with a negation, it also
        // catches a length that is not a number.
        if (!(length > kTiny)) return Vector3.zero;
        // The speed is that of the step's begin, like everywhere: a wall may have changed the velocity since.
        var faster = (now.linear_velocity + push).Length() - now.linear_velocity_length;
        // What is limited is the gain in speed, not the length of the push. At a speed of 3 along
        // x, a push of 4 along z gives a speed of 5, so 2 is passed on. A push of −1 along x gives
        // 2, a loss, and goes through whole.
        if (faster < 0) return push;
        Math.AddLimitVelocity(push / length, faster, limit, now.linear_velocity, out var limited);
        return limited;
    }

    /// <summary>
    /// Restitution and friction live in the body, the brake in the record, so the three are set in
    /// one place to stay in step.
    /// </summary>
    void TakePhysical(ref Record ball, double restitution, double friction, double brake_power)
    {
        physics_world_!.SetRigidBodyRestitution(ball.rigidbody_id, restitution);
        physics_world_.SetRigidBodyFriction(ball.rigidbody_id, friction);
        ball.now_physical.brake_power = brake_power;
    }

    /// <summary>
    /// Without an active ability nothing happens, and the body keeps the values it has.
    /// </summary>
    void TakeAbilityPhysical(ref Record ball)
    {
        if (ball.ability.active is { } ability)
            TakePhysical(ref ball, ability.physical_restitution, ability.physical_friction, ability.physical_brake_power);
    }

    // Warps: the ball is drawn in, waits at the exit and comes out with the velocity that it had, but upwards.

    public bool CalcUserWarp(int obstacle_index, ref Record ball, out int change_obstacle_index, ref Row obstacle)
    {
        // The three lookups come before the first change, so a failed warp leaves the ball and the
        // caller's row untouched and gives −1.
        change_obstacle_index = -1;
        if (!simulation_obstacle_.GetPosition(obstacle_index, out var entrance) ||
            !simulation_obstacle_.GetWarpPosition(obstacle_index, out var exit, out var exit_position) ||
            !simulation_obstacle_.GetObstacleDNA(exit, out var exit_row)) return false;
        obstacle = exit_row;
        exit_position.y += ball.radius + kTiny;
        ref var warp = ref ball.obstacle;
        warp.contact_warp_index = obstacle_index;
        warp.contact_warp_position = entrance;
        warp.next_warp_index = exit;
        warp.next_warp_position = exit_position;
        var velocity = ball.now_physical.linear_velocity;
        // The height part comes from the step before, without its sign, since the contact may
        // already have changed the present one. A ball that fell at −4 while moving 3 along x
        // comes out with 3 along x and 4 upwards.
        warp.warp_velocity = new(velocity.x, Scalar.Abs(ball.prev_physical.linear_velocity.y), velocity.z);

        // ContactWarp makes IntersectDetectBumper skip the ball; ActingToMovingPoint keeps warps
        // and conveyors from taking hold of it. EndWarpBallPhase clears both.
        ball.now_physical.Set(States.ContactWarp | States.ActingToMovingPoint);
        Hold(ball, true);
        Play(ref ball, in_warp_ ??= InWarpBallPhase, kWarpTime);
        ball.contact.request_bound = false;
        if (!sampling_) BeganInWarpCallback?.Invoke(BallId(ball));
        change_obstacle_index = exit;
        return true;
    }

    /// <summary>
    /// The pull works on the distance that is left, so it speeds up: at ratios 0.25, 0.5 and 0.75
    /// there remain 75, 37.5 and about 9 percent of the way. When the time is over the ratio is 1,
    /// so the ball jumps to the exit with size zero.
    /// </summary>
    public bool InWarpBallPhase(double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        var inside = UpdateUserTime(time_step, ref ball, out var ratio);
        if (inside) now.position += (ball.obstacle.contact_warp_position - now.position) * ratio;
        else
        {
            Play(ref ball, wait_warp_ ??= WaitWarpBallPhase, kWarpWaitTime);
            now.position = ball.obstacle.next_warp_position;
            physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, now.position);
        }
        ShowSize(ref ball, ball.radius * (1 - ratio));
        return true;
    }

    /// <summary>
    /// Keeps the ball at the exit until the time is over. Play merely exchanges the phase;
    /// EndWarpBallPhase does its first work when the phase is called the next time.
    /// </summary>
    public bool WaitWarpBallPhase(double time_step, ref Record ball)
    {
        if (!UpdateUserTime(time_step, ref ball, out _)) Play(ref ball, end_warp_ ??= EndWarpBallPhase, kWarpTime);
        ball.now_physical.position = ball.obstacle.next_warp_position;
        ShowSize(ref ball, ball.diameter * 0.5);
        return true;
    }

    /// <summary>
    /// Lets the ball grow at the exit and then sets it free. The states are cleared in the same
    /// step as the phase, and IsCompletedWarpForActive recognises the end of a warp by that change.
    /// </summary>
    public bool EndWarpBallPhase(double time_step, ref Record ball)
    {
        if (UpdateUserTime(time_step, ref ball, out var ratio))
        {
            ShowSize(ref ball, ball.diameter / 2 * ratio);
            return true;
        }
        ref var now = ref ball.now_physical;
        ball.phase = null;
        now.Clear(States.ContactWarp | States.ActingToMovingPoint);
        Hold(ball, false);
        SetBallLinearVelocity(ball.obstacle.warp_velocity, ref ball);

        // The exit's change of direction is applied here, because setting warp_velocity just above
        // overwrites whatever its row did to the velocity when the warp began.
        var exit = ball.obstacle.next_warp_index;
        if (simulation_obstacle_.GetObstacleDNA(exit, out var row) && Has(row, ObstacleTypes.ChangeOfDirection) &&
            simulation_obstacle_.GetChangeOfDirection(
                exit, now.position, now.horizontal_direction, now.linear_velocity, now.horizontal_velocity, out var turned))
            SetBallLinearVelocity(turned, ref ball);
        if (!sampling_)
        {
            // The exit was stored as the last contact when the warp began, so TestUserObstacle
            // will not announce it as a new one. This does.
            if (simulation_obstacle_.GetTilePointIndex(exit, out var tile_point)) ContactObstacleEvent?.Invoke(ball.index, tile_point);
            ResetVelocityCallback?.Invoke(BallId(ball));
        }
        ShowSize(ref ball, ball.diameter * 0.5);
        return true;
    }

    /// <summary>Shows the ball in another size. Its body keeps its own.</summary>
    void ShowSize(ref Record ball, double radius)
    {
        // SetTransform writes the shown radius into the record. Without putting the own one back,
        // InWarpBallPhase would shrink an already shrunken radius in each step.
        var own = ball.radius;
        RequestUpdateTransform(ref ball, ball.now_physical.position, ball.now_physical.orientation, radius);
        ball.radius = own;
    }

    /// <summary>
    /// Starts a phase from time zero, whatever ran before. Hold and the states are left to the
    /// callers, since the phases of a warp share them.
    /// </summary>
    static void Play(ref Record ball, Record.Phase phase, double time)
    {
        ball.phase = phase;
        ball.calc_time = 0;
        ball.tot_time = time;
    }

    /// <summary>Advances the time of a movement that the game plays. False when it is over.</summary>
    public bool UpdateUserTime(double time_step, ref Record ball, out double time_ratio)
    {
        // The ratio is 1 when the time is over, and also before initialization. With a total of
        // 0.5 and steps of 0.2 the ratios are 0.4 and 0.8; the third step would reach 0.6, is cut
        // to 0.5 and returns false, so that a movement ends exactly on its last point.
        time_ratio = 1;
        if (!IsInitialized()) return false;
        ball.calc_time += time_step;
        if (ball.calc_time < ball.tot_time)
        {
            time_ratio = ball.calc_time / ball.tot_time;
            return true;
        }
        ball.calc_time = ball.tot_time;
        return false;
    }

    /// <summary>Starts a hop onto a conveyor or onto the place of an obstacle. It ends halfway between the two heights.</summary>
    public bool PlayActingToMovingPoint(ref Record ball, Vector3 target_point, Quat target_orientation)
    {
        if (!IsInitialized()) return false;
        if (ball.ability.active != null && !PlaysCancelAbility(ball))
        {
            CancelAbility(ref ball);
            ball.ability.use_phase = false;
        }
        Hold(ball, true);
        if (!simulation_conveyor_.GetFriction(out var friction)) return false;
        physics_world_!.SetRigidBodyFriction(ball.rigidbody_id, friction);

        ref var now = ref ball.now_physical;
        ball.acting = new()
        {
            start_point = now.position, start_orientation = now.orientation, target_point = target_point, target_orientation = target_orientation,
        };
        now.Set(States.ActingToMovingPoint);
        // The record stands at the target until the first ActingConveyorPhase, which computes the
        // way from start_point and puts the ball back onto it. The body is not moved here.
        now.position = target_point;
        now.orientation = target_orientation;
        if (!sampling_) StartActingToMovingPointEvent?.Invoke(ball.index);
        Play(ref ball, acting_conveyor_ ??= ActingConveyorPhase, kActingTime);
        return true;
    }

    /// <summary>
    /// When the time is over, the ball is released first and still gets its last place below, with
    /// ratio 1.
    /// </summary>
    public bool ActingConveyorPhase(double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        ref readonly var acting = ref ball.acting;
        if (!UpdateUserTime(time_step, ref ball, out var ratio))
        {
            ball.phase = null;
            now.Clear(States.ActingToMovingPoint);
            Hold(ball, false);
            if (ball.ability.active is { } ability) physics_world_!.SetRigidBodyFriction(ball.rigidbody_id, ability.physical_friction);
        }
        var time = ball.calc_time;
        var start = acting.start_point.y;
        var end = acting.target_point.y;
        Vector3.Lerp(acting.start_point, acting.target_point, ratio, out now.position);
        // Replaces the height from Lerp, so that only x and z run straight. Between equal heights
        // the arc peaks about 0.61 higher, at time 0.25. From 2 down to 1 it passes about 2.36
        // there and ends at 2 + 0.5 * (4.9 − 1) − 2.45 = 1.5.
        now.position.y = start + time * (ball.tot_time * kFall - (start - end)) - kFall * (time * time);
        now.orientation = ratio < 1
            ? Quat.SphereLinearInterpolation(acting.start_orientation, acting.target_orientation, ratio) : acting.target_orientation;
        physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, now.position);
        return physics_world_.SetRigidBodyOrientation(ball.rigidbody_id, now.orientation);
    }

    /// <summary>
    /// Works for a ball in the Impact or Ground state; one in the air returns early and keeps its
    /// TouchConveyor state until a step on the ground finds no conveyor.
    /// </summary>
    public bool DoStepConveyor(double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        if (!IsInitialized() || !now.Is(PhysicalStates.Impact | PhysicalStates.Ground)) return false;
        if (!simulation_conveyor_.TestConveyors(now.position, out var on, out var move_point, out var velocity)) return false;
        if (on)
        {
            // During the hop the phase moves the ball, so the conveyor's velocity has to wait
            // until it is over.
            if (!now.Has(States.ActingToMovingPoint))
            {
                SetBallLinearVelocity(velocity, ref ball);
                ActivateUpdateDirectionForAbility(ref ball);
                now.climbing_height_as_reference = now.position.y;
            }
            if (!now.Has(States.TouchConveyor))
            {
                var direction = velocity;
                var orientation = now.orientation;
                // A conveyor without velocity gives no direction, and the ball then keeps its
                // orientation.
                if (direction.SafeNormalize()) Math.DirectionToOrientation(direction, out orientation);
                if (!PlayActingToMovingPoint(ref ball, move_point, orientation)) return false;
                if (!sampling_) BeganInConveyorCallback?.Invoke(BallId(ball));
            }
            // Set after the hop has begun. If the hop fails, the state is still missing and the
            // next step tries again.
            now.Set(States.TouchConveyor);
        }
        else if (now.Has(States.TouchConveyor))
        {
            if (!sampling_) BeganOutConveyorCallback?.Invoke(BallId(ball));
            now.Clear(States.TouchConveyor);
        }
        return true;
    }

    /// <summary>
    /// Throws the ball back where it crosses a rail, as fast as it came. Only a yell changes that, through the restitution ratio.
    /// </summary>
    public bool IntersectDetectBumper(Flags flags, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        if (!IsInitialized() || now.Has(States.ContactWarp) || ball.prev_physical.Has(States.ContactWarp)) return false;
        // The ray covers the way since the step before, so a fast ball cannot slip through a rail
        // between two steps.
        if (!simulation_bumper_.DetectIntersectRay(
            ball.prev_physical.position, now.position - ball.prev_physical.position, ball.ability.direction_to_activate,
            out _, out var point, out _, out var impact)) return false;

        if (impact.Length() > (double)0.0001f)
        {
            Vector3.Normalize(impact, out impact);
            // The speed is that of the step's begin. At 6, a restitution ratio of 1 sends the ball
            // back at 6, one of 0.5 at 3.
            SetBallLinearVelocity(impact * now.linear_velocity_length * now.restitution_ratio, ref ball);
            // A rocket never looks where it goes: it would fly into the rail again in every step.
            if (ball.ability.Has(Motions.WithoutUpdateDirection)) SetDirectionToActivate(ref ball, impact);
        }
        // The ball is set onto the rail even when the impact is too short to turn it, so the way
        // beyond the rail is dropped.
        now.position = point;
        physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, point);
        now.duration = Record.kBoundDuration;
        // Here the flag decides, not sampling_: a caller that just samples must pass SampleBumper,
        // or the contact is counted and announced.
        if ((flags & Flags.SampleBumper) == 0)
        {
            ball.game.contact_bumper_count++;
            ContactBumperEvent?.Invoke(BallId(ball));
        }
        ActivateUpdateDirectionForAbility(ref ball);
        return true;
    }
}
