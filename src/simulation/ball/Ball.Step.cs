using System.Runtime.CompilerServices;
using kx.core.math;
using rna.tessarunvald.level;
using Flags = com.tessarunvald.simulation.ShootSimulator.SimulateFlags;
using Motions = rna.ingame.database.ability.Motions;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// The step of the balls, after that of the world:
//
//   BeginShootSimulate            read place and velocity back, choose what the ball can touch in the next step
//   CalcUserOrientation           how the ball is turned
//   DispatchContactPhysicsWorld   what it touched
//   BeginPhysicalState            does it fly, land or roll; which abilities can be played
//   DoStepUserSimulate            the rules, then out of bounds, rest and the clocks
//
// Most rules add a change of velocity to one sum, which the world gets at the end, once. Some set the velocity itself, at once
// (SetBallLinearVelocity): the last of them counts, and the sum comes on top. The brake still takes the velocity that the step
// began with. The order of the rules is part of every recorded game.
//
// Two times run side by side: steps are longer in a faster game, but abilities and yells last as long as ever.

public partial class Ball
{
    const double kBoundTime = 0.333334;
    const double kStrongVelocity = 13;

    // The land has no hole under the cup. Over the cup a ball passes through the land and touches the cup, elsewhere the reverse.
    const Attributes kOverCup = Attributes.Ground | Attributes.Wall00, kOverLand = Attributes.Goal | Attributes.Wall02;

    /// <summary>A ball that stays in one place for this many steps is put to rest: in a dip it would roll to and fro for ever.</summary>
    const int kRestlessSteps = 90;

    /// <summary>58 seconds, so that every shot has ended after a minute, even one that is inside a warp just then.</summary>
    const int kLongestShotSteps = 58 * 30;

    int shot_steps_;
    /// <summary>Where the running shot began.</summary>
    Vector3 shot_origin_;
    /// <summary>Where the active ball lay when its turn began; null once it is aimed.</summary>
    Vector3? stop_place_;

    /// <summary>For each ball, the place that it was last seen to leave, and the steps since then.</summary>
    (Vector3 position, int steps)[] places_ = [];

    /// <summary>Whether this step belongs to a preview, in which nothing may be reported or destroyed.</summary>
    bool sampling_;

    public bool StartShootSimulate(Flags flags, double time_step)
    {
        EndPreview();
        shot_steps_ = 0;
        if (!BeginShootSimulate(flags, time_step)) return false;
        for (var i = 0; i < user_count; i++)
        {
            ref var ball = ref balls_[i];
            ref var now = ref ball.now_physical;
            places_[i] = (now.position, 0);
            ball.game.last_rebound = 0;
            now.Clear(States.TouchedCup | States.HasGroundSpin | States.HasBoundSpin);
            if (now.Has(States.OB)) continue;
            if (now.state != 0)
            {
                now.Set(States.PlayMotion);
                now.Clear(States.SleepMotion);
            }
            now.duration = Record.kBoundDuration;
            ball.ability.time_step = 0;
        }
        return true;
    }

    public bool BeginShootSimulate(Flags flags, double time_step)
    {
        if (!IsInitialized()) return false;
        sampling_ = (flags & Flags.SampleObstacle) != 0;
        for (var i = 0; i < user_count; i++)
            if (!BeginShootSimulate(flags, time_step, ref balls_[i])) return false;
        return true;
    }

    bool BeginShootSimulate(Flags flags, double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        ref readonly var prev = ref ball.prev_physical;
        now.contact.user_count = 0;
        ball.prev_physical = now;
        ball.contact.count = 0;
        now.external_linear_velocity = Vector3.zero;

        physics_world_!.GetRigidBodyPosition(ball.rigidbody_id, out now.position);
        physics_world_.GetRigidBodyLinearVelocity(ball.rigidbody_id, out now.linear_velocity);
        now.linear_velocity_length = now.linear_velocity.Length();
        now.horizontal_velocity = new(now.linear_velocity.x, 0, now.linear_velocity.z);
        now.horizontal_velocity_length = now.horizontal_velocity.Length();
        if (now.horizontal_velocity_length > Scalar.kEpsilon) SetHeading(ref ball, now.horizontal_velocity);
        now.physical_state = PhysicalStates.Unknown;
        now.restitution_ratio = 1;
        CalculateMask(time_step, flags, ref ball);

        var distance = Vector3.Distance(prev.position, now.position);
        if (now.Has(States.HasGroundSpin) || ball.ability.active != null) ball.game.current_ground_spin_distance += distance;
        now.climbing_height = now.position.y - now.climbing_height_as_reference;
        if (!simulation_level_.CheckOverGround(now.position, out now.over_ground)) return false;
        if ((flags & Flags.SampleBeginSimulate) == 0)
        {
            ball.game.current_moving_distance += distance;
            ball.game.total_moving_distance += distance;
            if (now.over_ground != prev.over_ground && ++ball.game.jump_ob_count >= 2) ball.game.jump_ob = true;
        }

        ball.ability.current_ability_time += time_step;
        if (!CheckDirectionToActivate(ref ball)) return false;
        BeginShootSimulateEvent?.Invoke();
        return true;
    }

    public bool DispatchContactPhysicsWorld()
    {
        if (!IsInitialized()) return false;
        for (var i = 0; i < user_count; i++)
        {
            ref var contact = ref balls_[i].contact;
            contact.count = 0;
            contact.check_occurred = false;
            if (!physics_world_!.GetRigidBodyContactCount(balls_[i].rigidbody_id, out var count)) return false;
            if (!physics_world_.GetRigidBodyContacts(balls_[i].rigidbody_id, out var found)) continue;
            for (var k = 0; k < count; k++)
            {
                ref readonly var one = ref found[k];
                var attribute = (Attributes)one.attribute;
                contact.id_a[k] = one.id_a;
                contact.id_b[k] = one.id_b;
                contact.attribute[k] = attribute;
                contact.point[k] = one.point;
                contact.normal[k] = one.normal;
                contact.depth[k] = one.depth;
                if ((attribute & Attributes.Wall00) != 0) contact.check_occurred = true;
            }
            contact.count = count;
        }
        return true;
    }

    public bool BeginPhysicalState(Flags flags)
    {
        if (!IsInitialized()) return false;
        for (var i = 0; i < user_count; i++)
            if (!BeginPhysicalState(flags, ref balls_[i])) return false;
        return true;
    }

    bool BeginPhysicalState(Flags flags, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        ball.contact.enable_depth = false;
        if (ball.contact.count == 0) now.physical_state |= PhysicalStates.Air;
        else if (now.duration != Record.kFlyingDuration) now.physical_state |= PhysicalStates.Ground;
        else
        {
            now.physical_state |= PhysicalStates.Impact;
            if ((flags & Flags.SampleBeginSimulate) == 0 && BeganImpactCallback != null)
            {
                FindHardLanding(ref ball);
                BeganImpactCallback(BallId(ball));
                if (ball.contact.enable_depth) ball.contact.request_bound = true;
            }
        }

        if (now.physical_state != ball.game.now_physical_state)
        {
            ball.game.prev_physical_state = ball.game.now_physical_state;
            ball.game.now_physical_state = now.physical_state;
        }
        if (now.Is(PhysicalStates.Impact | PhysicalStates.Ground)) ball.game.air_activate_obstacle_combo_count = 0;
        return ActivateAbilities(ref ball);
    }

    /// <summary>Finds the deepest contact with the ground, if the ball came down on it fast and steep enough.</summary>
    static void FindHardLanding(ref Record ball)
    {
        ref readonly var now = ref ball.now_physical;
        ref var contact = ref ball.contact;
        if (!(Scalar.Abs(now.linear_velocity.y) >= 5) || !(now.linear_velocity_length > Scalar.kEpsilon)) return;
        Vector3.Normalize(now.linear_velocity, out var direction);
        double deepest = 0;
        for (var k = 0; k < contact.count; k++)
        {
            if ((contact.attribute[k] & Attributes.Ground) == 0 || !(Vector3.Dot(direction, contact.normal[k]) >= 0.6)) continue;
            if (!(contact.depth[k] > deepest)) continue;
            deepest = contact.depth[k];
            contact.active_depth_index = k;
            contact.enable_depth = true;
        }
    }

    /// <summary>Applies the rules to every ball. False also when all of them rest.</summary>
    public bool DoStepUserSimulate(Flags flags, double time_step)
    {
        if (!IsInitialized()) return false;
        int stepped = 0, stopped = 0;
        if (!sampling_) shot_steps_++;
        for (var i = 0; i < user_count; i++)
            if (!DoStepUserSimulate(flags, time_step, ref balls_[i], ref stepped, ref stopped)) return false;

        if (CheckCompleteShotSimulate(stepped, stopped))
        {
            // A handler may already prepare the next end.
            var ended = everyone_stopped_event_;
            everyone_stopped_event_ = null;
            ended?.Invoke();
            return false;
        }
        if ((flags & Flags.UpdateTransform) != 0) UpdateTransformPhase(time_step, out _);
        return true;
    }

    public bool CheckCompleteShotSimulate(int calc_user_count, int sleep_user_count) =>
        calc_user_count != 0 && calc_user_count == sleep_user_count;

    bool DoStepUserSimulate(Flags flags, double time_step, ref Record ball, ref int stepped, ref int stopped)
    {
        ball.phase?.Invoke(time_step, ref ball);
        ref var now = ref ball.now_physical;
        if (now.state == 0) return true;
        if (now.Has(Record.kExcludedFromProcessing))
        {
            // A held ball counts as moving, or the resting ball of the other player would end the turn.
            stepped++;
            return true;
        }
        if (!sampling_ && shot_steps_ >= kLongestShotSteps && !now.Has(States.SleepMotion | States.OB)) EndEndlessShot(ref ball);

        if (sampling_ && !SampleBallObstacle(time_step, ref ball)) return false;
        var touches = false;
        var obstacle = -1;
        var is_new = false;
        rna.ingame.database.gimmick.Obstacle? row = null;
        if ((flags & Flags.SimulateObstacle) != 0 && TestUserObstacle(flags, time_step, ref ball, out touches, out obstacle, out is_new) &&
            !simulation_obstacle_.GetObstacleDNA(obstacle, out row)) return false;

        if (!now.Has(States.SleepMotion))
        {
            TestBallYale(time_step, ref ball);
            CheckImpactCancelAbility(ref ball);
            DoStepUserContactMap(flags, ref ball, row);
            DoStepUserSpin(time_step, ref ball);
            DoStepAbilityVelocity(time_step, ref ball);
            DoStepUserOperate(ref ball);
            if ((flags & Flags.SimulateObstacle) != 0) DoStepConveyor(time_step, ref ball);
            DoStepUserObstacle(flags, obstacle, row, is_new, touches, ref ball);
            DoStepUserBrake(time_step, ref ball);
            DoStepUserWind(time_step, ref ball);
            DoStepUserYale(time_step, ref ball);
            IntersectDetectBumper(flags, ref ball);
            if ((flags & Flags.SimulateCup) != 0 &&
                render_cup_.CalcAbsorption(ball.index, time_step, now.position, now.linear_velocity, out var pull))
                now.external_linear_velocity += pull;
            DoStepUserGravity(time_step, ref ball);
            ApplyUserExternalForce(ref ball);
            CheckImpactCancelAbility(ref ball);
        }
        DoAfterStepUserProcess(flags, time_step, ref ball);

        stepped++;
        if (!now.Has(Record.kExcludedFromProcessing) && now.Has(States.SleepMotion | States.OB)) stopped++;
        return true;
    }

    void DoAfterStepUserProcess(Flags flags, double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        var bottom = gameplay_parameter.level.min.y;
        if ((flags & Flags.SampleAfterSimulate) == 0 && !now.Has(States.OB) && now.position.y < bottom)
        {
            ball.game.ob_point = now.position;
            SetSpinCancel(flags, ref ball, Motions.Unknown);
            PlayStopAbility(ref ball);
            now.Set(States.OB);
            OBBallEvent?.Invoke(ball.index);
        }

        if (!sampling_) RestInPlace(ref ball);
        physics_world_!.IsRigidBodySleeping(ball.rigidbody_id, out var sleeping);
        if (!sleeping) now.Clear(States.SleepMotion);
        else if (now.state != 0)
        {
            now.Clear(States.PlayMotion);
            now.Set(States.SleepMotion);
            SetSpinCancel(flags, ref ball, Motions.Unknown);
        }

        var unscaled = time_step / gameplay_parameter.simulation.speed;
        ball.ability.time_step += unscaled;
        ball.yale.interval -= unscaled;
        ball.yale.expiration = ball.yale.invoked_trigger != PhysicalStates.Unknown ? 0 : ball.yale.expiration - unscaled;
        CheckOccurredStrongVelocity(ref ball);

        if (ball.contact.request_bound)
        {
            ball.contact.request_bound = false;
            now.Set(States.WaitCompletedBound);
            Hold(ball, true);
            ball.game.total_bound_time = kBoundTime;
            ball.game.calculate_bound_time = 0;
        }
        EndShootSimulateEvent?.Invoke(BallId(ball));
        if ((flags & Flags.SampleAfterSimulate) == 0) AfterSimulateEvent?.Invoke(BallId(ball));
    }

    /// <summary>
    /// Ends a shot in which a belt or a pad that faces a wall would move the ball for ever. The ball goes back to where it could be shot.
    /// </summary>
    void EndEndlessShot(ref Record ball)
    {
        ball.now_physical.Clear(States.TouchConveyor);
        ball.contact.request_bound = false;
        if (ball.index == active_ball_index_) Place(ref ball, shot_origin_, Quat.identity);
        PutToSleep(ref ball);
    }

    /// <summary>Puts the ball to rest: until the next aim or shot, neither wind nor gravity moves it.</summary>
    void PutToSleep(ref Record ball)
    {
        ResetPhysical(ref ball);
        ball.now_physical.Clear(States.PlayMotion);
        ball.now_physical.Set(States.SleepMotion);
    }

    void RestInPlace(ref Record ball)
    {
        ref var place = ref places_[ball.index];
        if (Vector3.Distance(place.position, ball.now_physical.position) > ball.radius * 0.5) place = (ball.now_physical.position, 0);
        else if (++place.steps == kRestlessSteps)
        {
            physics_world_!.SetRigidBodyLinearVelocity(ball.rigidbody_id, Vector3.zero);
            physics_world_.SetRigidBodySleeping(ball.rigidbody_id, true);
        }
    }

    /// <summary>Counts the pause after a hard landing, and then lets the ball go on.</summary>
    public void CalculateBound(double time_step)
    {
        for (var i = 0; i < user_count && i < balls_.Length; i++)
        {
            ref var ball = ref balls_[i];
            if (!ball.now_physical.Has(States.WaitCompletedBound)) continue;
            ball.game.calculate_bound_time += time_step;
            if (!(ball.game.calculate_bound_time >= ball.game.total_bound_time)) continue;
            ball.game.calculate_bound_time = ball.game.total_bound_time;
            ball.now_physical.Clear(States.WaitCompletedBound);
            Hold(ball, false);
        }
    }

    public bool CalculateMask(double time_step, Flags flags, ref Record ball)
    {
        // A preview has no cup to fall into, and must not bounce off its wall either.
        var mask = kOverLand;
        if ((flags & Flags.SimulateCup) != 0)
        {
            ref var now = ref ball.now_physical;
            mask = render_cup_.TestCirclePass(now.position, now.horizontal_velocity * time_step, out var pass) && pass ? kOverCup : kOverLand;
            if (pass) now.Set(States.TouchedCup);
        }
        return SetBallRigidStateMask(mask, ref ball);
    }

    public bool SetBallRigidStateMask(Attributes attribute, ref Record ball) =>
        ball.Valid() && physics_world_!.SetRigidStateMask(ball.rigidbody_id, (int)(attribute | ball.ability.mask));

    public bool CheckDirectionToActivate(ref Record ball)
    {
        if (!IsInitialized()) return false;
        if ((ball.ability.state & Record.AbilityStates.UpdateDirectionToActivate) == 0) return true;
        DeactivateUpdateDirection(ref ball);
        var direction = ball.now_physical.horizontal_velocity;
        return !direction.SafeNormalize() || SetDirectionToActivate(ref ball, direction);
    }

    public bool DeactivateUpdateDirection(ref Record ball)
    {
        ball.ability.state &= ~Record.AbilityStates.UpdateDirectionToActivate;
        return true;
    }

    public bool ActivateUpdateDirection(ref Record ball)
    {
        ball.ability.state |= Record.AbilityStates.UpdateDirectionToActivate;
        return true;
    }

    public bool ActivateUpdateDirectionForAbility(ref Record ball) =>
        ball.ability.Has(Motions.WithoutUpdateDirection) || ActivateUpdateDirection(ref ball);

    public bool SetDirectionToActivate(ref Record ball, Vector3 direction)
    {
        if (!IsInitialized()) return false;
        ball.ability.direction_to_activate = direction;
        return true;
    }

    /// <summary>Whether the ball is so low that it is about to be lost.</summary>
    public bool InOBSafeArea(ref Record ball, out bool test)
    {
        var height = gameplay_parameter.level.min.y + 0.25;
        test = ball.prev_physical.position.y < height || ball.now_physical.position.y < height;
        return true;
    }

    public void CheckOccurredStrongVelocity(ref Record ball)
    {
        if (!ball.now_physical.Is(PhysicalStates.Impact) && !ball.contact.check_occurred && ball.obstacle.last_contact_obstacle_index == -1) return;
        if (ball.prev_physical.linear_velocity_length < kStrongVelocity && ball.now_physical.linear_velocity_length >= kStrongVelocity)
            OccurredStrongVelocityCallback?.Invoke(BallId(ball));
    }

    public void SetBallDuration(ref Record ball, int duration) => ball.now_physical.duration = duration;
    public void ClearBallDuration(ref Record ball) => ball.now_physical.duration = Record.kFlyingDuration;
    public void AddBallDuration(ref Record ball, int add_duration) => ball.now_physical.duration += add_duration;

    /// <summary>Replaces the velocity of the ball at once.</summary>
    public bool SetBallLinearVelocity(Vector3 velocity, ref Record ball)
    {
        if (!IsInitialized()) return false;
        SetLinearVelocity(velocity, out ball.now_physical.linear_velocity);
        return physics_world_!.SetRigidBodyLinearVelocity(ball.rigidbody_id, ball.now_physical.linear_velocity);
    }

    public void SetLinearVelocity(Vector3 linear_velocity, out Vector3 dst)
    {
        var physical = gameplay_parameter.database.physical!;
        dst = default;
        kx.physics.baselevel.collision.ConstraintSolverSingle.ClampLinearVelocity(
            linear_velocity, new(physical.max_horizontal_velocity, physical.max_up_velocity, physical.max_down_velocity), ref dst);
    }

    public bool ApplyUserExternalForce(ref Record ball) =>
        physics_world_ != null && physics_world_.ApplyRigidBodyExternalForce(ball.rigidbody_id, ball.now_physical.external_linear_velocity);

    /// <summary>One number for the state of all balls after a step. It shows in which step two games begin to differ.</summary>
    public ulong CalcHash()
    {
        kx.physics.StateHash hash = new();
        hash.Mix(physics_world_?.world?.CalcHash() ?? 0);
        for (var i = 0; i < user_count; i++)
        {
            ref readonly var ball = ref balls_[i];
            hash.Mix((uint)ball.now_physical.state);
            hash.Mix(ball.now_physical.duration);
            hash.Mix(ball.now_physical.position);
            hash.Mix(ball.life);
            hash.Mix(ball.ability.current_ability_id);
            hash.Mix(ball.ability.time_step);
        }
        return hash.value;
    }

    /// <summary>The world neither moves a held ball nor lets it touch anything.</summary>
    void Hold(in Record ball, bool hold)
    {
        physics_world_!.SetRigidBodySleepCalc(ball.rigidbody_id, !hold);
        physics_world_.SetRigidStateOmit(ball.rigidbody_id, hold);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    int BallId(in Record ball) => gameplay_parameter.user.user_ids![ball.index];
}
