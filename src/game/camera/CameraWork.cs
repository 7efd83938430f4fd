using kx.core.math;
using Camera = Zarvo.Engine.Camera;
using Table = rna.ingame.database.GamePlay;

namespace com.tessarunvald.game;

/// <summary>
/// Decides where the game's camera looks. It eases the pose shown towards a goal, by a fixed share in every update, and reports each
/// new pose; the camera changer applies it. The time of a move only chooses between a jump (0) and that ease.
/// </summary>
public abstract partial class CameraWork : COM
{
    public const double kMinProcessTime = 0, kMaxProcessTime = 100, kMinTargetToCameraDistance = 2, kDefaultWeightScale = 1;
    /// <summary>The camera always looks down by at least this sine.</summary>
    const double kMinDownward = 0.1;
    /// <summary>How far down a rotation tilts the view, in radians: almost to the vertical, beyond which it would face the other way.</summary>
    const double kMaxTilt = 1.55;

    static readonly Vector3 kFirstDirection = new(0.538177059141688, -0.648637923496597, -0.538176845999439);

    protected Transform active_, target_;
    Camera? camera_;
    UpdateTransformCallback? update_transform_callback_;
    double active_to_target_time_, weight_scale_ = kDefaultWeightScale;
    Transform latest_;
    bool active_process_, has_goal_, first_process_ = true;

    /// <summary>One pose of the camera.</summary>
    public struct Transform
    {
        public Vector3 target, position;
        /// <summary>The direction from the camera to the target, of length 1.</summary>
        public Vector3 direction;
        public double target_to_camera_distance;
    }

    public delegate void UpdateTransformCallback(Vector3 position, Vector3 target, Vector3 direction);

    protected Table table => gameplay_parameter.database.gameplay!;

    public bool GetCamera([NotNullWhen(true)] out Camera? camera) => (camera = camera_) != null;

    public bool SetCamera(Camera? camera)
    {
        camera_ = camera ?? camera_;
        return camera != null;
    }

    public void GetActiveTransform(out Vector3 position, out Vector3 target, out Vector3 direction, out double target_to_camera_distance)
    {
        position = active_.position;
        target = active_.target;
        direction = active_.direction;
        target_to_camera_distance = active_.target_to_camera_distance;
    }

    public void SetActiveTransform(Vector3 position, Vector3 target, Vector3 direction, double target_to_camera_distance) =>
        active_ = new() { position = position, target = target, direction = direction, target_to_camera_distance = target_to_camera_distance };

    public void SetTargetTransform(Vector3 position, Vector3 target, Vector3 direction, double target_to_camera_distance) =>
        target_ = new() { position = position, target = target, direction = direction, target_to_camera_distance = target_to_camera_distance };

    public void GetActiveTarget(out Vector3 target) => target = active_.target;
    public void GetActiveDirection(out Vector3 direction) => direction = active_.direction;
    public void GetActiveDistance(out double distance) => distance = active_.target_to_camera_distance;

    public void PlayTarget(Vector3 target, double time)
    {
        target_.target = target;
        Move(time);
    }

    public void PlayPosition(Vector3 position, double time) => PlayTargetAndDirection(
        position + active_.direction * active_.target_to_camera_distance, active_.direction, active_.target_to_camera_distance, time);

    public void PlayDistance(double distance, double time)
    {
        target_.target_to_camera_distance = Math.Max(distance, kMinTargetToCameraDistance);
        Move(time);
    }

    public void PlayTargetAndDirection(Vector3 target, Vector3 direction, double distance, double time)
    {
        target_.target = target;
        target_.direction = direction;
        target_.target_to_camera_distance = distance;
        Move(time);
    }

    /// <param name="horizontal_rotation">Radians about the level axis across the view: it tilts the camera.</param>
    /// <param name="vertical_rotation">Radians about the world's up axis.</param>
    public void PlayRotation(double horizontal_rotation, double vertical_rotation, double time)
    {
        var direction = Rotate(target_.direction, Vector3.up, vertical_rotation);
        Vector3.Cross(Vector3.up, direction, out var across);
        if (across.SafeNormalize())
        {
            var tilt = Scalar.Asin(-direction.y);
            direction = Rotate(direction, across, Math.Clamp(horizontal_rotation, -tilt, kMaxTilt - tilt));
        }
        direction.y = Math.Min(direction.y, -kMinDownward);
        Vector3.Normalize(direction, out target_.direction);
        Move(time);
    }

    public void PlayTranslationTarget(Vector3 translation, double time) => PlayTarget(active_.target + translation, time);

    /// <summary>Moves the look-at point, but not beyond the sides of the course.</summary>
    public void PlayLevelClampTranslationTarget(Vector3 translation, double time)
    {
        var target = active_.target + translation;
        // The view of an aim may begin beyond a side: it must not be pulled back by the first move.
        Vector3.MinPerElement(gameplay_parameter.level.min, active_.target, out var min);
        Vector3.MaxPerElement(gameplay_parameter.level.max, active_.target, out var max);
        Vector3.Clamp(min, max, ref target);
        // The height is not clamped: the bounds lie at the feet of the lands, so the view would drop at the first move.
        PlayTarget(target with { y = active_.target.y + translation.y }, time);
    }

    /// <summary>Starts this work from the pose on the screen.</summary>
    public void Play(Vector3 position, Vector3 target)
    {
        active_process_ = true;
        PlayCameraWork(position, target);
    }

    /// <summary>Freezes the pose until the next move.</summary>
    public void Stop() => active_process_ = false;

    public void SetActiveToTargetTime(double time) => active_to_target_time_ = Math.Clamp(time, kMinProcessTime, kMaxProcessTime);
    public void SetWeightScale(double scale) => weight_scale_ = scale;
    public void ResetWeightScale() => weight_scale_ = kDefaultWeightScale;
    public void SetCallbackUpdateTransform(UpdateTransformCallback? callback) => update_transform_callback_ = callback;
    public void DoUpdateTransformCallback() => update_transform_callback_?.Invoke(latest_.position, latest_.target, latest_.direction);

    /// <summary>Takes over the place of the real camera, looking at the active ball from there.</summary>
    public void ActivateGameCameraAndActiveBall()
    {
        if (game_camera == null || !coms.TryGet(COMs.SimulationBall, out simulation.Ball? ball) || !ball.GetPositionForActive(out Vector3 target))
            return;
        var position = new Vector3(game_camera.Node.WorldPosition);
        var direction = target - position;
        var distance = direction.Length();
        if (!direction.SafeNormalize()) return;
        SetActiveTransform(position, target, direction, distance);
        target_ = active_;
    }

    public override bool InitialState()
    {
        first_process_ = false;
        ResetWeightScale();
        return true;
    }

    /// <summary>Called when an eased change of distance has reached its goal.</summary>
    protected virtual void OnEndUpdateDistance() { }
    /// <summary>Lets a subclass change a pose before it is reported.</summary>
    protected virtual void OnPostProcess(ref Vector3 position, ref Vector3 target, ref Vector3 direction) { }
    protected virtual PhaseCategories GetTransformUpdatePhaseCategory() => PhaseCategories.TurnbaseIndependentLateUpdate;
    protected virtual bool SetupCameraWorkPhase() => true;
    protected virtual void ShutdownCameraWork() { }
    protected abstract void PlayCameraWork(Vector3 position, Vector3 target);

    protected sealed override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeCameraPhase) && AddPhase(GetTransformUpdatePhaseCategory(), LateTransformUpdatePhase) &&
        SetupCameraWorkPhase();

    protected sealed override void Shutdown()
    {
        ShutdownCameraWork();
        active_process_ = false;
        first_process_ = true;
        camera_ = null;
    }

    bool InitializeCameraPhase(double time_step, out bool completed)
    {
        completed = camera_ != null;
        if (completed)
            active_ = target_ = new() { direction = kFirstDirection, target_to_camera_distance = table.first_start_a_turn_camera_distance };
        return true;
    }

    bool LateTransformUpdatePhase(double time_step, out bool completed)
    {
        completed = true;
        if (!active_process_ || !has_goal_) return true;
        if (active_to_target_time_ <= 0 || first_process_)
        {
            active_ = target_;
            first_process_ = false;
            // Or the next move would go on with the swing that the jump has cut short.
            swing_time_ = 0;
        }
        else if (IsSwinging)
        {
            Swing(time_step);
        }
        else
        {
            Ease(table.WITH_CAMERA_WEIGHT * weight_scale_);
        }
        Report();
        return true;
    }

    /// <summary>Tells the camera changer of the shown pose.</summary>
    protected void Report()
    {
        active_.position = active_.target - active_.direction * active_.target_to_camera_distance;
        latest_ = active_;
        OnPostProcess(ref latest_.position, ref latest_.target, ref latest_.direction);
        DoUpdateTransformCallback();
    }

    void Move(double time)
    {
        target_.position = target_.target - target_.direction * target_.target_to_camera_distance;
        SetActiveToTargetTime(time);
        active_process_ = has_goal_ = true;
    }

    void Ease(double ratio)
    {
        var gap = target_.target_to_camera_distance - active_.target_to_camera_distance;
        active_.target_to_camera_distance += gap * ratio;
        if (Math.Abs(gap) > Scalar.kEpsilon && Math.Abs(gap * (1 - ratio)) <= Scalar.kEpsilon) OnEndUpdateDistance();
        if (SphereLinear(active_.direction, target_.direction, ratio, out var direction)) active_.direction = direction;
        Vector3.Lerp(active_.target, target_.target, ratio, out active_.target);
    }

    /// <summary>Finds a direction between two others, along the arc that joins them. False when they are equal or opposite.</summary>
    static bool SphereLinear(Vector3 start, Vector3 end, double t, out Vector3 dst)
    {
        dst = Vector3.zero;
        var dot = Vector3.Dot(start, end);
        if (Math.Abs(dot) > 1 || Scalar.Sin(Scalar.Acos(dot)) <= Scalar.kEpsilon) return false;
        var angle = Scalar.Acos(dot);
        dst = (start * Scalar.Sin((1 - t) * angle) + end * Scalar.Sin(t * angle)) / Scalar.Sin(angle);
        return dst.SafeNormalize();
    }

    internal static Vector3 Rotate(Vector3 direction, Vector3 axis, double radians)
    {
        Matrix44.RotateAxis(axis, radians, out var rotation);
        Matrix44.ApplyRotation(rotation, direction, out var rotated);
        return rotated;
    }
}
