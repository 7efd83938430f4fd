using kx.core.math;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.game;

/// <summary>The free camera of a replay. The viewer's first gesture asks for it; until then the camera of the play shows the game.</summary>
public partial class CameraWorkReplay : CameraWork
{
    /// <summary>The range of distances over which a pinch is measured.</summary>
    public const double kNear = 10, kFar = 200;
    const double kOverviewDistance = 50, kRadiansPerPixel = 0.005, kEase = 0.5, kJump = 0;

    bool _active, _enabled;

    /// <summary>Asks for the free camera.</summary>
    public Action? RequestPlayCallback { get; set; }

    /// <summary>Gestures may ask for the free camera.</summary>
    public bool IsActive() => _active;
    /// <summary>The free camera is on.</summary>
    public bool IsEnabled() => _enabled;
    public void SetActive(bool active) => _active = active;
    public void SetEnabled(bool enabled) => _enabled = enabled;

    /// <summary>Whether a gesture moves the free camera now. If that is off but available, this asks for it.</summary>
    public bool CheckEnabled()
    {
        if (_enabled) return true;
        if (_active) RequestPlayCallback?.Invoke();
        return false;
    }

    /// <summary>Turns the free camera on, exactly where the camera of the play is.</summary>
    public void NotifyPlay()
    {
        if (!IsInitialized() || !coms.TryGet(COMs.GameCameraWorkAim, out CameraWorkAim? aim)) return;
        aim.GetActiveTransform(out var position, out var target, out var direction, out var distance);
        SetActiveTransform(position, target, direction, distance);
        target_ = active_;
        _enabled = true;
    }

    public void GetLevelWorldCenter(out Vector3 center)
    {
        ref readonly var level = ref gameplay_parameter.level;
        center = new Vector3(level.tile_size.x * level.tile_scale.x, 0, level.tile_size.z * level.tile_scale.z) / 2;
    }

    public void PlayScreenDeltaTranslationToTarget(Vec2 start_position, Vec2 delta_translation) =>
        DragGround(start_position, delta_translation, kJump);

    public void PlayScreenDeltaTranslationToRotation(Vec2 delta_translation) =>
        PlayRotation(-delta_translation.Y * kRadiansPerPixel, delta_translation.X * kRadiansPerPixel, kJump);

    /// <param name="pinch">0 is near and 1 far; the camera goes no further than it must to show the whole course.</param>
    public void OnChangedPinch(double pinch)
    {
        if (!CheckEnabled()) return;
        var distance = Scalar.Linear(kNear, kFar, pinch);
        var max = GetMaxDistance(out var fit) ? fit : table.portrait_display_of_camera_max_distance;
        Scalar.Clamp(table.portrait_display_of_camera_min_distance, max, ref distance);
        PlayDistance(distance, kJump);
    }

    protected override void PlayCameraWork(Vector3 position, Vector3 target)
    {
        var direction = target - position;
        var distance = Vector3.Distance(position, target);
        if (Vector3.FuzzyEqual(position, target, Scalar.kEpsilon))
        {
            GetLevelWorldCenter(out target);
            direction = new(0, -1, -1);
            distance = kOverviewDistance;
        }
        direction.Normalize();
        PlayTargetAndDirection(target, direction, distance, kEase);
    }

    protected override PhaseCategories GetTransformUpdatePhaseCategory() => PhaseCategories.TurnbaseIndependentUpdate;

    protected override void ShutdownCameraWork()
    {
        _active = false;
        _enabled = false;
        RequestPlayCallback = null;
    }
}
