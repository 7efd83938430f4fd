/*
 * Keeps six stage models, loads each when it is first asked for and shows only the chosen one.
 * ChangeStage sets preview_pos_ and resets last_preview_pos_; Process advances the requested loads
 * and, once the chosen stage is no longer loading and may be seen, frames the camera and sets
 * last_preview_pos_ to match. Turning and zooming go by last_preview_pos_, so they rest until
 * then. ChangeStage fails until the path list is set.
 */
using act.map;
using hid.touch;
using Zarvo.Engine;

namespace com.outgame.stagepreview;

/// <summary>Shows one of six stages as a model that turns slowly by itself; dragging turns it and pinching zooms.</summary>
public class Base : Component
{
    public const int InvalidId = -1, MaxPreview = 6;
    public const float CameraAngleX = 40, StageFirstAngleY = -45, FrustumWidthRate = 0.9f, StageOffsetHeightRate = 0.2f;
    public const float AutoRotateUnit = 2, PanRotateCoefficient = 10;

    readonly Preview[] preview_ = [.. Enumerable.Range(0, MaxPreview).Select(_ => new Preview())];
    /// <summary>The camera's position for each stage that has been shown.</summary>
    readonly Vec3?[] camera_info_list_ = new Vec3?[MaxPreview];
    readonly hid.touch.Manager manager_ = new();
    string[]? path_list_;
    int preview_pos_ = InvalidId, last_preview_pos_ = InvalidId;
    bool is_dragged_;

    public float camera_angle_x { private get; set; } = CameraAngleX;
    public float frustum_width_rate { private get; set; } = FrustumWidthRate;
    public float stage_offset_height_rate { private get; set; } = StageOffsetHeightRate;
    public float stage_first_angle_y { private get; set; } = StageFirstAngleY;
    /// <summary>How fast the stage turns by itself, in degrees a second.</summary>
    public float auto_rotate_angle { private get; set; } = AutoRotateUnit;
    public float pan_rotate_coefficient { private get; set; } = PanRotateCoefficient;
    public bool valid_auto_rotate { get; set; } = true;
    public bool stage_visible { get; set; }
    public Camera? camera { private get; set; }
    /// <summary>Told when a stage begins and ends loading.</summary>
    public Action<bool>? load_indicator_event_ { get; set; }

    /// <summary>False unless there are exactly six.</summary>
    public bool SetStagePathList(IReadOnlyList<string>? path_list)
    {
        if (path_list is not { Count: MaxPreview }) return false;
        path_list_ = [.. path_list];
        return true;
    }

    /// <summary>False when the stage cannot be requested; the one before stays.</summary>
    public bool ChangeStage(int pos)
    {
        if (path_list_ == null || pos is < 0 or >= MaxPreview) return false;
        // Only a stage in state Unknown is requested, so a loaded or failed one is not loaded
        // again. Returning false here leaves preview_pos_ as it was.
        if (preview_[pos].preview_state == Preview.States.Unknown)
        {
            if (string.IsNullOrEmpty(path_list_[pos]) || !preview_[pos].RequestLoadMap(path_list_[pos])) return false;
            load_indicator_event_?.Invoke(true);
        }
        // Resetting this makes Process settle the stage even if pos is the current one, which puts
        // a zoomed camera back to its framed position.
        last_preview_pos_ = InvalidId;
        preview_pos_ = pos;
        return true;
    }

    protected override bool BeforeLoad()
    {
        GesturePan pan = new();
        pan.BeganEvent += _ => is_dragged_ = true;
        // A drag of 3 with the coefficient 10 gives Turn -30. Meanwhile is_dragged_ holds back the
        // automatic turn, which would otherwise be added to it.
        pan.RecognizingEvent += gesture => Turn(-pan_rotate_coefficient * gesture.delta_translation.X);
        pan.EndedEvent += _ => is_dragged_ = false;
        GesturePinch pinch = new();
        pinch.RecognizingEvent += Zoom;
        pinch.EndedEvent += Zoom;
        return manager_.Init(2) && manager_.AddGesture(pan) && manager_.AddGesture(pinch);
    }

    protected override void Process()
    {
        manager_.Process();
        for (var i = 0; i < MaxPreview; i++)
        {
            // Stages left before they finished go on loading unseen.
            if (preview_[i].preview_state == Preview.States.Unknown) continue;
            preview_[i].UpdateCOM();
            preview_[i].SetVisible(i == preview_pos_ && stage_visible && preview_[i].created_map);
        }
        // The first comparison also guards the index: before the first ChangeStage both positions
        // are -1 and the array is not touched. A failed load passes too, so the indicator is told
        // false although nothing is framed.
        if (last_preview_pos_ != preview_pos_ && stage_visible && preview_[preview_pos_].preview_state != Preview.States.Loading)
        {
            last_preview_pos_ = preview_pos_;
            if (preview_[preview_pos_].created_map && camera != null) Frame(preview_[preview_pos_], camera);
            load_indicator_event_?.Invoke(false);
        }
        if (valid_auto_rotate && !is_dragged_) Turn(auto_rotate_angle);
    }

    protected override void Term()
    {
        manager_.RemAllGesture();
        manager_.Term();
        foreach (var preview in preview_) preview.Shutdown();
        camera = null;
        load_indicator_event_ = null;
    }

    void Frame(Preview preview, Camera eye)
    {
        // Only the first framing sets the angle; after that the model keeps the turn it had when
        // it was left.
        if (camera_info_list_[preview_pos_] == null) preview.root!.Angles = new(0, stage_first_angle_y, 0);
        preview.GetMapRadius(out var radius);
        // With a radius of 10 and the rate 0.9, 18 units fill the screen's width, a little less
        // than twice the radius. The result is kept as the limit for Zoom.
        eye.Node.Position = camera_info_list_[preview_pos_] ??=
            PreviewCamera.CalculateCameraTransform(eye, 2 * (float)radius * frustum_width_rate, camera_angle_x, stage_offset_height_rate);
        eye.Node.Rotation = PreviewCamera.LookingDown(camera_angle_x);
    }

    void Turn(float degrees_a_second)
    {
        // The model turns and not the camera, so the framed position stays valid. Normalizing
        // keeps rounding errors from piling up over many small turns.
        if (last_preview_pos_ != InvalidId && preview_[last_preview_pos_].root is { Active: true } root)
            root.Rotation = (Quaternion.About(Vec3.Up, degrees_a_second * kFPS) * root.Rotation).Normalized;
    }

    void Zoom(GesturePinch pinch)
    {
        if (last_preview_pos_ != InvalidId && camera != null && camera_info_list_[last_preview_pos_] is { } framed)
            PreviewCamera.Zoom(camera, framed, pinch.delta_scale);
    }
}
