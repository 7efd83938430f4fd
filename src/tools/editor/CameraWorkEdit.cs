using hid.touch;
using kx.core.math;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.game;

/// <summary>The free camera of the editor: one finger drags the view, two turn it, and a pinch or the slider sets its distance.</summary>
public sealed class CameraWorkEdit : CameraWork
{
    public const double kNear = 10, kFar = 200;
    const double kRadiansPerPixel = 0.005, kPinchRate = 0.5, kFirstDistance = 50, kActivateTime = 0.5, kMoveTime = 0.3;

    /// <summary>
    /// How far a drag as long as the screen is high may move the view, in distances of the camera. Near the horizon a pixel covers
    /// hundreds of units of ground.
    /// </summary>
    const double kLongestDrag = 4;

    /// <summary>The way from the first preview to the camera that shows the row.</summary>
    static readonly Vector3 kViewerOffset = new(0, 100, -100);

    Transform? saved_edit_;
    ui.CameraPinch? slider_;

    /// <summary>Gestures move the camera.</summary>
    public bool enabled { get; private set; } = true;

    public void SetEnable(bool enabled) => this.enabled = enabled;
    public void NotifyReadyShoot() => enabled &= !IsInitialized();
    public void NotifyCancelShoot() => enabled |= IsInitialized();

    /// <summary>Remembers the view and looks at the row of previews.</summary>
    public bool PlayLevelViewer()
    {
        if (!IsInitialized()) return false;
        saved_edit_ = active_;
        Look(kViewerOffset, Vector3.zero, kMoveTime);
        return true;
    }

    /// <summary>Returns to the view from before the previews.</summary>
    public bool PlayLevelEdit()
    {
        if (saved_edit_ is { } saved) PlayTargetAndDirection(saved.target, saved.direction, saved.target_to_camera_distance, kMoveTime);
        saved_edit_ = null;
        return IsInitialized();
    }

    public void NotifyRequestCameraTarget(Vector3 target) => PlayTarget(target, 0);

    /// <summary>Glides to the ground under a point of the screen.</summary>
    public bool SetEditBumperPoint(Vec2 screen)
    {
        if (!ScreenToWorldPoint(screen, out Vector3 point)) return false;
        PlayTarget(point, kMoveTime);
        return true;
    }

    public bool GetLevelWorldCenter(out Vector3 center)
    {
        var grid = gameplay_parameter?.level ?? default;
        center = new(grid.tile_size.x * grid.tile_scale.x / 2, 0, grid.tile_size.z * grid.tile_scale.z / 2);
        return gameplay_parameter != null;
    }

    protected override bool SetupCameraWorkPhase() => AddPhase(PhaseCategories.Initialize, SubscribePhase);

    protected override void PlayCameraWork(Vector3 position, Vector3 target)
    {
        // The pull of the last shot has switched it off.
        enabled = true;
        // Before the first turn there is no ball to have looked at, and a lost one may lie far off.
        if (IsOverCourse(target) && Vector3.Distance(position, target) >= kNear) Look(position, target, kActivateTime);
        else if (GetLevelWorldCenter(out var center))
        {
            // A course may lie beside the middle of the grid. The bounds of an empty one are the wrong way round.
            var level = gameplay_parameter.level;
            if (level.min.x <= level.max.x) Vector3.Clamp(level.min with { y = 0 }, level.max with { y = 0 }, ref center);
            Vector3.Normalize(new(0, -1, -1), out var direction);
            PlayTargetAndDirection(center, direction, kFirstDistance, kActivateTime);
        }
    }

    /// <summary>Whether a place lies between the outermost lands.</summary>
    bool IsOverCourse(Vector3 place)
    {
        var level = gameplay_parameter.level;
        var nearest = place;
        Vector3.Clamp(level.min - level.half_tile_scale, level.max + level.half_tile_scale, ref nearest);
        return nearest.x == place.x && nearest.z == place.z;
    }

    bool SubscribePhase(double time_step, out bool completed)
    {
        completed = coms.TryGet<ui.HID>(COMs.UIHID, out var hid) & coms.TryGet(COMs.UICameraPinch, out slider_);
        if (!completed) return true;
        hid!.RecognizingPanEvent += Drag;
        hid.RecognizingDoublePanEvent += Turn;
        hid.RecognizingPinchEvent += Zoom;
        return slider_!.SetChangedPinchCallback(SetDistanceRatio);
    }

    void Look(Vector3 position, Vector3 target, double time)
    {
        Vector3.Normalize(target - position, out var direction);
        PlayTargetAndDirection(target, direction, Vector3.Distance(position, target), time);
    }

    void Drag(GesturePan pan)
    {
        if (!enabled || pan.delta_translation == Vec2.Zero || !ScreenToWorldPoint(pan.start_position, out Vector3 from)
            || !ScreenToWorldPoint(pan.start_position + pan.delta_translation, out Vector3 to)) return;
        var way = from - to;
        var longest = kLongestDrag * active_.target_to_camera_distance * pan.delta_translation.Length / Zarvo.Engine.Screen.Height;
        var target = active_.target + way * Math.Min(1, longest / way.Length());
        GetLevelWorldCenter(out var center);
        var is_browsing = coms.TryGet(COMs.UILevelViewer, out ui.LevelViewer? viewer) && viewer.is_open;
        Vector3.Clamp(Vector3.zero, is_browsing ? viewer!.end : center * 2, ref target);
        PlayTarget(target with { y = active_.target.y }, 0);
    }

    void Turn(GesturePan pan)
    {
        if (enabled) PlayRotation(-pan.delta_translation.Y * kRadiansPerPixel, pan.delta_translation.X * kRadiansPerPixel, 0);
    }

    void Zoom(GesturePinch pinch)
    {
        if (!enabled) return;
        var ratio = Math.Clamp((active_.target_to_camera_distance - kNear) / (kFar - kNear) - kPinchRate * pinch.delta_scale, 0, 1);
        SetDistanceRatio(ratio);
        slider_!.NotifyPinch(ratio);
    }

    void SetDistanceRatio(double ratio) => PlayDistance(double.Lerp(kNear, kFar, ratio), 0);
}
