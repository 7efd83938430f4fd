using com.tessarunvald.game;
using kx.core.math;
using rna.ingame.database.rule;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// At the start of a turn the active ball plays one act: it appears, wakes, comes back from out of bounds, or loses. An act places
// the ball, turns it to the nearest target, and ends after a fixed time of the game. The flow of the game waits for that end.

public partial class Ball
{
    const double kFirstAppearTime = 3.5, kActTime = 1.5, kRecoveryTime = 0.1f;

    public bool PlayStartATurn(Turnbase.StartATurnUser start_a_turn)
    {
        if (!IsInitialized()) return false;
        EndPreview();
        update_transform_ = false;
        requested_.Clear();
        EndAbilities();
        return ActivateUser(start_a_turn.clientid) && PlayStartATurnBall(ref balls_[active_ball_index_], start_a_turn.skip);
    }

    public bool ActivateUser(long client_id)
    {
        if (!UserClientIdToUserIndex(client_id, out var index)) return false;
        active_ball_index_ = sort_user_order_indices_[index];
        return true;
    }

    public bool PlayStartATurnBall(ref Record ball, bool skip)
    {
        if (gameplay_parameter.rna_rule is not { } rule) return false;
        ball.item.cheat_power = false;
        ball.combo_territory = 0;
        ball.item.active_item_ids.Clear();
        ball.item.active_item_turns.Clear();
        PlayStopAbility(ref ball);
        if (skip) return true;
        if (ball.life == Record.kEmptyLife) return (rule.user & UserRules.RecoveryByZeroLife) != 0 || PlayLose();

        ref readonly var now = ref ball.now_physical;
        if (now.Has(States.OB)) return PlayOBReturn();
        if (now.state == 0) return PlayFirstAppear();
        if (now.Has(States.PlayMotion)) return PlayAppear();
        if (now.Has(States.Skipped)) return true;
        return !now.Has(States.FirstAppeared | States.Appearance | States.SleepMotion) || PlaySleepMotion();
    }

    public bool PlayFirstAppear()
    {
        if (!HasActiveBall() || gameplay_parameter.level.start_points is not { Length: > 0 } points) return false;
        ref var ball = ref balls_[active_ball_index_];
        // On a course with fewer starts than users, the last ones share one: balls pass through each other.
        var place = points[System.Math.Min(active_ball_index_, points.Length - 1)];
        place.y += ball.radius;
        if (!drama_timer_.PlayTimer(active_ball_index_, kFirstAppearTime, OnCompletedFirstAppear)) return false;
        if (!GetFirstDirectionForLevel(out var direction)) GetFirstDirectionForTarget(place, out direction);
        Quat.VectorToQuat(direction, Vector3.up, out var orientation);
        Aim(ref ball, place, direction);
        ball.state |= States.Appearance;
        if (!Place(ref ball, place, orientation)) return false;
        ball.now_physical.Set(States.FirstAppeared | States.Appearance);
        AddCharacterAbility(ref ball);
        RequestPlayFirstAppearEvent?.Invoke(active_ball_index_);
        return true;
    }

    /// <summary>Lets the ball appear after the turn of somebody else. It stays where it is.</summary>
    public bool PlayAppear()
    {
        if (!HasActiveBall() || !drama_timer_.PlayTimer(active_ball_index_, kActTime, OnCompletedAppear)) return false;
        ref var ball = ref balls_[active_ball_index_];
        var place = ball.now_physical.position;
        FaceTarget(place, out var direction);
        // This turns by twice the angle. The start of aiming takes the direction of the ball anyway.
        var orientation = new Quat(direction, 0) * new Quat(0, 0, 1, 0);
        Aim(ref ball, place, Front(orientation));
        stop_place_ = place;
        ball.state |= States.Appearance;
        PlayAppearEvent?.Invoke(active_ball_index_, place, orientation);
        return true;
    }

    public bool PlaySleepMotion()
    {
        if (!HasActiveBall() || !drama_timer_.PlayTimer(active_ball_index_, kActTime, OnCompletedWakeup)) return false;
        ref var ball = ref balls_[active_ball_index_];
        var place = ball.now_physical.position;
        FaceTarget(place, out var direction);
        Quat.VectorToQuat(direction, Vector3.up, out var orientation);
        Aim(ref ball, place, direction);
        return WakeupBall(active_ball_index_, place, orientation);
    }

    /// <summary>Brings a lost ball back to where its shot began.</summary>
    public bool PlayOBReturn()
    {
        if (!HasActiveBall() || !drama_timer_.PlayTimer(active_ball_index_, kActTime, OnCompletedWakeup)) return false;
        ref var ball = ref balls_[active_ball_index_];
        FaceTarget(ball.start_physical.position, out var direction);
        Quat.VectorToQuat(direction, Vector3.up, out var orientation);
        Aim(ref ball, ball.start_physical.position, direction);
        ball.now_physical.Clear(States.OB);
        PutToSleep(ref ball);
        OBReturnEvent?.Invoke(active_ball_index_);
        return WakeupBall(active_ball_index_, ball.aim.position, orientation);
    }

    public bool PlayLose()
    {
        if (!HasActiveBall()) return false;
        ref var ball = ref balls_[active_ball_index_];
        var place = ball.now_physical.Has(States.OB) ? ball.start_physical.position : ball.now_physical.position;
        FaceTarget(place, out var direction);
        Quat.VectorToQuat(direction, Vector3.up, out var orientation);
        Aim(ref ball, place, direction);
        ball.now_physical.Clear(States.OB);
        if (!Place(ref ball, place, orientation)) return false;
        PutToSleep(ref ball);
        if (!drama_timer_.PlayTimer(active_ball_index_, kActTime, OnCompletedLose)) return false;
        PlayLoseEvent?.Invoke(active_ball_index_);
        return true;
    }

    // These turns have no act.
    public bool PlaySkip() => IsInitialized();
    public bool PlayReturnPoint() => IsInitialized();
    public bool PlaySkipedWakeup() => IsInitialized();
    public bool PlayContinue() => IsInitialized();

    public bool AppearBall(int ball_index, Vector3 position, Quat orientation)
    {
        if (!IsInitialized() || !ValidBallIndex(ball_index) || !Place(ref balls_[ball_index], position, orientation)) return false;
        balls_[ball_index].now_physical.Set(States.Appearance);
        AppearBallEvent?.Invoke(ball_index);
        return true;
    }

    public bool AppearBallForActive(Vector3 position, Quat orientation) => AppearBall(active_ball_index_, position, orientation);

    public bool WakeupBall(int ball_index, Vector3 position, Quat orientation)
    {
        if (!IsInitialized() || !ValidBallIndex(ball_index) || !Place(ref balls_[ball_index], position, orientation)) return false;
        physics_world_!.SetRigidBodyLinearVelocity(balls_[ball_index].rigidbody_id, Vector3.zero);
        WakeupBallEvent?.Invoke(ball_index);
        return true;
    }

    public bool PlayGuideTurnBall(int ball_index, Vector3 direction, bool jump, bool left, int life)
    {
        if (!IsInitialized() || !ValidBallIndex(ball_index)) return false;
        ref var ball = ref balls_[ball_index];
        Math.RoundDirectionAxisUp(direction, out var rounded);
        Math.DirectionToOrientation(rounded, out var orientation);
        if (!SetTransform(ref ball, ball.now_physical.position, orientation, ball.radius)) return false;
        GuideTurnBallEvent?.Invoke(ball_index, orientation, jump, left, life);
        return true;
    }

    /// <summary>The direction that was saved with the course.</summary>
    public bool GetFirstDirectionForLevel(out Vector3 direction)
    {
        if (coms.TryGet<level.Preview>(COMs.LevelPreview, out var preview) && preview.GetFirstDefaultBallTransform(out direction))
            return direction.Length() >= Scalar.kEpsilon;
        direction = Vector3.front;
        return false;
    }

    public bool GetFirstDirectionForTarget(Vector3 start_point, out Vector3 direction) => FaceTarget(start_point, out direction);

    bool HasActiveBall() => IsInitialized() && ValidBallIndex(active_ball_index_);

    /// <summary>
    /// The direction to the nearest target, along the ground: its height must not turn the aim aside. False, and the front, without a target.
    /// </summary>
    bool FaceTarget(Vector3 from, out Vector3 direction)
    {
        var found = simulation_target_.FindNearestTargetPosition(from, out var target);
        direction = Flat(target - from);
        if (!found || !direction.SafeNormalize()) direction = Vector3.front;
        return found;
    }

    void Aim(ref Record ball, Vector3 place, Vector3 direction)
    {
        SetAimTransform(ref ball, place, direction);
        SetDirectionAiming(direction, ref ball);
    }

    /// <summary>Puts the ball at a place, from which the world moves it again.</summary>
    bool Place(ref Record ball, Vector3 position, Quat orientation)
    {
        if (!SetTransform(ref ball, position, orientation, ball.radius) || !SetRigidbodyTransform(ref ball)) return false;
        SetPhysicalHorizontalDirection(ref ball, Front(orientation));
        Hold(ball, false);
        return true;
    }

    static Vector3 Front(Quat orientation)
    {
        orientation.ToMatrix(out var frame);
        return frame.col2.Xyz;
    }

    void OnCompletedFirstAppear(int ball_index) => CompletedFirstAppearEvent?.Invoke();
    void OnCompletedAppear(int ball_index) => CompletedAppearEvent?.Invoke();
    void OnCompletedWakeup(int ball_index) => CompletedWakeupEvent?.Invoke();
    void OnCompletedRecoveryLife(int ball_index) => ContinueRecoverEvent?.Invoke(ball_index);

    void OnCompletedLose(int ball_index)
    {
        if (gameplay_parameter.rna_rule is not { } rule) return;
        if ((rule.user & UserRules.RecoveryByContinue) != 0) CompletedLoseEvent?.Invoke(ball_index);
        else CompletedRetireEvent?.Invoke(ball_index);
    }
}
