using hid.touch;
using kx.core.math;
using Screen = Zarvo.Engine.Screen;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.game;

/// <summary>
/// The camera of a play: before each aim it swings to a view of the ball and the next target, it trails the shot, and it obeys the
/// player's gestures. It moves in every frame, even while the turns stand still.
/// </summary>
public class CameraWorkAim : CameraWork
{
    /// <summary>The times of a move that eases and of one that jumps.</summary>
    const double kEase = 1, kJump = 0;
    /// <summary>Seconds for which the view swings. The ball wakes for longer.</summary>
    const double kSwingTime = 1;
    /// <summary>A ball that has moved by less lies where it lay.</summary>
    const double kSamePlace = 0.1;
    /// <summary>How much nearer an aim is seen in a wide window, which is lower: ball and target would look small there.</summary>
    const double kWideShare = 0.7;
    /// <summary>How much more of a detour the first view may be, to look along the course.</summary>
    const int kFirstDetour = 4;
    const double kSimulateWeightScale = 0.25, kTranslateScale = 0.33333, kDistancePerPinch = 20, kSwipeRadians = 1.57;

    simulation.Ball? simulation_ball_;
    States state_;
    FSMStates pull_;
    double save_aiming_distance_, save_aproached_cup_distance_;
    Vector3 hint_return_target_;
    /// <summary>Where the ball lay when the view was found.</summary>
    Vector3 seen_ball_ = new(double.PositiveInfinity);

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

    /// <summary>Swings behind the ball, to show it and the next target. The swing is over before the player may pull.</summary>
    public bool PlayStartATurn()
    {
        state_ = States.Unknown;
        pull_ = FSMStates.Wait;
        ResetWeightScale();
        if (!LookAhead(kEase)) return false;
        SwingToGoal(seen_ball_, kSwingTime);
        return true;
    }

    /// <summary>Keeps the view of the turn, which the player may have changed, unless the ball has been moved since.</summary>
    public bool PlayStartAiming()
    {
        if (!FindBall(out var ball)) return false;
        if (Vector3.Distance(ball, seen_ball_) >= kSamePlace) return PlayStartATurn();
        // Who returns to a battle may pull at once, since the turns that are caught up on take no time. Nobody pulls in a replay, however fast.
        if (IsSwinging && !gameplay_parameter.IsReplay()) PlayDistance(target_.target_to_camera_distance, kJump);
        return true;
    }

    /// <summary>
    /// Swings on from where a scene leaves the camera. After the opening there is no ball yet, and the view stays until the first turn, which in a
    /// battle waits for the other player.
    /// </summary>
    public void TakeOver()
    {
        var has_ball = FindBall(out var ball);
        var position = new Vector3(game_camera.Node.WorldPosition);
        var forward = new Vector3(game_camera.Node.Forward);
        var distance = Math.Max(has_ball ? Vector3.Dot(ball - position, forward) : 0, kMinTargetToCameraDistance);
        SetActiveTransform(position, position + forward * distance, forward, distance);
        // At once, or the view before the scene would flash up.
        Report();
        if (has_ball) SwingToGoal(ball, kSwingTime);
        else target_ = active_;
    }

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

    /// <param name="recorded_direction">The direction to turn to, in a replay: nobody has turned the view while it was aimed.</param>
    public bool PlayShootSimulate(Vector3? recorded_direction = null)
    {
        if (!IsInitialized()) return false;
        if (recorded_direction is { } ahead && FindBall(out var ball))
        {
            target_.direction = FindView(ball, next: null, ahead).direction;
            SwingToGoal(ball, kSwingTime);
        }
        PlayDistance(Math.Min(save_aiming_distance_, table.shooting_camera_distance), kEase);
        state_ |= States.Follow;
        SetWeightScale(kSimulateWeightScale);
        return true;
    }

    public void StopShootSimulate() => state_ &= ~States.Follow;

    public void NotifyChangeApproachedCup(bool enabled)
    {
        if (!IsInitialized()) return;
        // A shot can begin near the cup, while the camera is still on its way to the distance for shots.
        if (enabled) save_aproached_cup_distance_ = target_.target_to_camera_distance;
        PlayDistance(enabled ? table.approached_cup_distance : save_aproached_cup_distance_, kEase);
    }

    /// <summary>Stays on the place where the ball was lost.</summary>
    public void PlayOB() => Freeze();

    /// <summary>Leaves the camera to the celebration.</summary>
    public void PlayCupin() => Freeze();

    /// <summary>Looks at the place to which the active ball returns.</summary>
    public void PlayOBReturn(int ball_index) => PlayStartATurn();

    public void NotifyTranslateCamera(Vector3 direction)
    {
        if (IsInitialized()) PlayLevelClampTranslationTarget(direction * kTranslateScale, kJump);
    }

    /// <summary>Looks at the target that should become the cup.</summary>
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
        var center = FindTurnCenter();
        PlayTarget(center + (target_.target - center) * (distance / target_.target_to_camera_distance), kEase);
        PlayDistance(distance, kEase);
    }

    /// <param name="rotate">Radians about the up axis.</param>
    public void PlayUIUpdateRotateCamera(double rotate)
    {
        if (!IsInitialized()) return;
        var center = FindTurnCenter();
        PlayTarget(center + Rotate(target_.target - center, Vector3.up, rotate), kEase);
        PlayRotation(0, rotate, kEase);
    }

    /// <summary>What keeps its place on the screen while the player turns the view or zooms: the ball, if it is there.</summary>
    public Vector3 FindTurnCenter() =>
        FindBall(out var ball) && WorldToScreen(ball.ToEngine(), out var point)
            && point.X > 0 && point.X < Screen.Width && point.Y > 0 && point.Y < Screen.Height ? ball : target_.target;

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
        LookAhead(kJump);
        return true;
    }

    public override bool UpdateScreenRotate(Zarvo.Engine.ScreenOrientation prev_orientation, Zarvo.Engine.ScreenOrientation now_orientation)
    {
        if (state_.HasFlag(States.Follow)) PlayUIUpdatePinchCamera(0);
        else LookAhead(kEase);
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

    /// <summary>
    /// Finds the view of the ball and the next target. The first one looks along the course, as the opening does, if the target is seen that way.
    /// </summary>
    bool LookAhead(double time)
    {
        if (!FindBall(out var ball)) return false;
        Vector3? next = null;
        if (coms.TryGet(COMs.SimulationTarget, out simulation.Target? targets) && targets.FindNearestTargetPosition(ball, out var place))
            next = place;
        var view = FindView(ball, next, next - ball ?? target_.direction);
        if (simulation_ball_!.GetStrokeCountForActiveUser(out var strokes) && strokes == 0 &&
            simulation_ball_.GetAimingDirectionForActiveUser(out Vector3 course))
        {
            var along = FindView(ball, next, course);
            if (along.detour <= view.detour + kFirstDetour) view = along;
        }
        seen_ball_ = ball;
        PlayTargetAndDirection(view.target, view.direction, view.distance, time);
        return true;
    }

    /// <summary>Where the ball is shown. Before a shot its own place is that of the preview, which runs ahead.</summary>
    bool FindBall(out Vector3 position) =>
        state_.HasFlag(States.Follow) ? GetActiveUserPosition(out position) : GetActiveUserAimingPosition(out position);

    AimView FindView(Vector3 ball, Vector3? next, Vector3 ahead)
    {
        ahead.y = 0;
        if (!ahead.SafeNormalize()) ahead = Vector3.front;
        var lens = Scalar.Tan(Scalar.Radians(game_camera.FieldOfView) / 2);
        var near = table.first_start_a_turn_camera_distance * (Screen.Width > Screen.Height ? kWideShare : 1);
        return AimView.Find(ball, next, ahead, lens, near, table.portrait_display_of_camera_max_distance,
            (eye, point) => Sight.IsLandBetween(coms, eye.ToEngine(), point.ToEngine())
                || Sight.IsObstacleBetween(coms, eye.ToEngine(), point.ToEngine()));
    }

    void Freeze()
    {
        StopShootSimulate();
        Stop();
    }
}
