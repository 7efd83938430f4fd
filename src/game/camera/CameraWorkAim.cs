using hid.touch;
using kx.core.math;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.game;

/// <summary>
/// The camera of a play: it looks at the ball while the player aims, comes closer for the pull, trails the shot, and obeys the
/// player's gestures. It moves in every frame, even while the turns stand still.
/// </summary>
public class CameraWorkAim : CameraWork
{
    /// <summary>The times of a move that eases and of one that jumps.</summary>
    const double kEase = 1, kJump = 0;
    const double kSimulateWeightScale = 0.25, kTranslateScale = 0.33333, kDistancePerPinch = 20, kSwipeRadians = 1.57;
    /// <summary>The tangent of 28°, at which the opening leaves the camera looking down.</summary>
    const double kResumedSlope = 0.5317;

    simulation.Ball? simulation_ball_;
    States state_;
    FSMStates pull_;
    double save_aiming_distance_, save_aproached_cup_distance_;
    Vector3 hint_return_target_;
    /// <summary>The player's own direction of view, while the overview after a lost ball has replaced it.</summary>
    Vector3? direction_before_ob_;

    [Flags]
    public enum States { Unknown = 0, Aiming = 1, Follow = 2 }

    /// <summary>The phases of a pull. The distance for the camera to return to is saved only in Wait, so before the first of several.</summary>
    public enum FSMStates { Wait, ShootAiming, WaitCompletedCancelShootAiming }

    // The pull control reports these itself; this camera never raises them.
    public Action<Vector3, float>? UpdateDirectionEvent { get; set; }
    public Action? RequestStartShootEvent { get; set; }
    public Action? CancelShootEvent { get; set; }
    public Action? RequestShootEvent { get; set; }

    public bool GetActiveUserPosition(out Vector3 position)
    {
        position = Vector3.zero;
        return IsInitialized() && simulation_ball_!.GetPositionForActive(out position);
    }

    public bool GetActiveUserAimingPosition(out Vector3 position)
    {
        position = Vector3.zero;
        return IsInitialized() && simulation_ball_!.GetAimingPositionForActive(out position);
    }

    /// <summary>Takes the camera over from the opening, and keeps the direction in which that left it.</summary>
    public bool PlayFirstStartATurn()
    {
        if (!GetActiveUserAimingPosition(out _)) return false;
        ActivateGameCameraAndActiveBall();
        var position = new Vector3(game_camera.Node.WorldPosition);
        var forward = new Vector3(game_camera.Node.Forward);
        if (forward.y < 0 && IntersectGround(position, forward, out var center))
            PlayTargetAndDirection(center, forward, table.first_start_a_turn_camera_distance, kJump);
        else PlayDistance(table.first_start_a_turn_camera_distance, kJump);
        state_ = States.Unknown;
        direction_before_ob_ = null;
        return true;
    }

    public bool PlayStartATurn()
    {
        if (!GetActiveUserPosition(out var position)) return false;
        LookBackAt(position);
        if (state_.HasFlag(States.Aiming)) PlayDistance(save_aiming_distance_, kEase);
        ResetWeightScale();
        // The next pull returns to the distance that the player has chosen by then.
        state_ = States.Unknown;
        pull_ = FSMStates.Wait;
        return true;
    }

    public bool PlayStartAiming() => PlayStartATurn();

    /// <summary>The player has begun to pull.</summary>
    public bool PlayShootAiming()
    {
        if (!IsInitialized()) return false;
        if (pull_ == FSMStates.Wait) save_aiming_distance_ = target_.target_to_camera_distance;
        if (!simulation_ball_!.GetStartPositionForActive(out _)) return false;
        state_ |= States.Aiming;
        pull_ = FSMStates.ShootAiming;
        PlayDistance(Math.Min(save_aiming_distance_, table.aiming_camera_distance), kEase);
        return true;
    }

    public bool CancelShootAiming()
    {
        if (!IsInitialized()) return false;
        state_ &= ~States.Aiming;
        PlayDistance(save_aiming_distance_, kEase);
        var arrived = Scalar.FuzzyEqual(active_.target_to_camera_distance, save_aiming_distance_, Scalar.kEpsilon);
        pull_ = arrived ? FSMStates.Wait : FSMStates.WaitCompletedCancelShootAiming;
        return true;
    }

    public bool PlayShootSimulate()
    {
        if (!IsInitialized()) return false;
        PlayDistance(Math.Min(save_aiming_distance_, table.shooting_camera_distance), kEase);
        state_ |= States.Follow;
        SetWeightScale(kSimulateWeightScale);
        return true;
    }

    public void StopShootSimulate() => state_ &= ~States.Follow;

    public void NotifyChangeApproachedCup(bool enabled)
    {
        if (!IsInitialized()) return;
        if (enabled) save_aproached_cup_distance_ = active_.target_to_camera_distance;
        PlayDistance(enabled ? table.approached_cup_distance : save_aproached_cup_distance_, kEase);
    }

    /// <summary>Stays on the place where the ball was lost.</summary>
    public void PlayOB()
    {
        direction_before_ob_ ??= active_.direction;
        Freeze();
    }

    /// <summary>Leaves the camera to the celebration.</summary>
    public void PlayCupin() => Freeze();

    /// <summary>Looks at the place to which the active ball returns.</summary>
    public void PlayOBReturn(int ball_index)
    {
        if (GetActiveUserAimingPosition(out var position)) LookBackAt(position);
    }

    public void NotifyTranslateCamera(Vector3 direction)
    {
        if (IsInitialized()) PlayLevelClampTranslationTarget(direction * kTranslateScale, kJump);
    }

    /// <summary>Looks at the target that will become the cup.</summary>
    public void NotifyCheatGoalTarget()
    {
        hint_return_target_ = active_.target;
        if (coms.TryGet(COMs.SimulationTarget, out simulation.Target? targets) && targets.GetGoalTilePointIndex(out var goal) &&
            targets.GetPosition(goal, out Vector3 position))
            PlayTarget(position, kEase);
    }

    public void NotifyCompletedCheatGoalTarget() => PlayTarget(hint_return_target_, kEase);

    /// <summary>A hard hit would shake the camera here; this game keeps it steady.</summary>
    public void NotifyOccurredStrongVelocityBall(int ball_id) { }

    /// <summary>A drag, in pixels.</summary>
    public void PlayUIUpdateTranslationCamera(double start_x, double start_y, double delta_x, double delta_y, bool began)
    {
        if (IsInitialized()) DragGround(new Vec2((float)start_x, (float)start_y), new((float)delta_x, (float)delta_y), kEase);
    }

    public void PlayUIUpdatePinchCamera(double pinch_scale)
    {
        if (!IsInitialized()) return;
        var distance = active_.target_to_camera_distance - kDistancePerPinch * pinch_scale;
        Scalar.Clamp(table.portrait_display_of_camera_min_distance, table.portrait_display_of_camera_max_distance, ref distance);
        PlayDistance(distance, kEase);
    }

    /// <param name="rotate">Radians about the up axis.</param>
    public void PlayUIUpdateRotateCamera(double rotate)
    {
        if (IsInitialized()) PlayRotation(0, rotate, kEase);
    }

    /// <summary>A swipe to the side turns the view by a quarter.</summary>
    public void PlayUIUpdateRotationCamera(GestureSwipe.Directions direction) => PlayUIUpdateRotateCamera(direction switch
    {
        GestureSwipe.Directions.Left => -kSwipeRadians,
        GestureSwipe.Directions.Right => kSwipeRadians,
        _ => 0,
    });

    /// <summary>A resumed game has no first turn, so the camera is put behind the ball here.</summary>
    public override bool ResetLatestTurnState()
    {
        if (GetActiveUserPosition(out var position) && simulation_ball_!.GetHorizontalDirectionForActiveBall(out var ahead))
        {
            var direction = ahead with { y = 0 } - Vector3.up * kResumedSlope;
            if (direction.SafeNormalize()) PlayTargetAndDirection(position, direction, table.first_start_a_turn_camera_distance, kJump);
        }
        PlayStartATurn();
        return true;
    }

    public override bool UpdateScreenRotate(Zarvo.Engine.ScreenOrientation prev_orientation, Zarvo.Engine.ScreenOrientation now_orientation)
    {
        PlayUIUpdatePinchCamera(0);
        return true;
    }

    protected override void OnEndUpdateDistance()
    {
        if (pull_ == FSMStates.WaitCompletedCancelShootAiming) pull_ = FSMStates.Wait;
    }

    protected override PhaseCategories GetTransformUpdatePhaseCategory() => PhaseCategories.TurnbaseIndependentUpdate;
    protected override void PlayCameraWork(Vector3 position, Vector3 target) { }

    protected override bool SetupCameraWorkPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.LateUpdate, FollowActiveBallPhase);

    protected override void ShutdownCameraWork()
    {
        UpdateDirectionEvent = null;
        RequestStartShootEvent = null;
        CancelShootEvent = null;
        RequestShootEvent = null;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        save_aiming_distance_ = save_aproached_cup_distance_ = table.shooting_camera_distance;
        return completed = coms.TryGet(COMs.SimulationBall, out simulation_ball_);
    }

    bool FollowActiveBallPhase(double time_step, out bool completed)
    {
        if (state_.HasFlag(States.Follow) && GetActiveUserPosition(out var position)) PlayTarget(position, kEase);
        return completed = true;
    }

    /// <summary>Looks at a place; after a lost ball, in the direction in which the player looked before.</summary>
    void LookBackAt(Vector3 position)
    {
        if (direction_before_ob_ is { } direction) PlayTargetAndDirection(position, direction, save_aiming_distance_, kEase);
        else PlayTarget(position, kEase);
        direction_before_ob_ = null;
    }

    void Freeze()
    {
        StopShootSimulate();
        Stop();
    }
}
