/*
 * Shows the zoom on a slider and plays the animations that bring it in and out.
 * SetZoomRatioAndAppear plays the appear animation only when the indicator is not up yet, and each
 * successful call moves the deadline on. Process starts the leave animation once that deadline has
 * passed. Init has to find the slider first, or ratios are refused.
 */
namespace com.ingame.hud;

/// <summary>A slider that shows the camera's zoom, until two seconds after its last change.</summary>
public sealed class CameraZoom : Component
{
    const double kAppearDurationSecond = 2;

    bool is_working_;
    double leave_time_;
    Slider? camera_zoom_slider_;
    Animator? animator_;

    public bool Init(RootCanvasBase? canvas, Animator? animator)
    {
        if (canvas == null || animator == null) return Error("Invalid variables");
        camera_zoom_slider_ = canvas.GetSlider("camera_zoom_slider");
        animator_ = animator;
        camera_zoom_slider_?.Value = 1;
        return camera_zoom_slider_ != null || Error("Failed to setup components");
    }

    /// <param name="ratio">From 0, zoomed out, to 1, zoomed in.</param>
    public bool SetZoomRatioAndAppear(double ratio)
    {
        if (camera_zoom_slider_ == null) return false;
        camera_zoom_slider_.Value = (float)Math.Clamp(ratio, 0, 1);
        if (!is_working_ && !PlayAppear()) return false;
        leave_time_ = Time.Now + kAppearDurationSecond;
        is_working_ = true;
        return true;
    }

    /// <summary>
    /// Called directly, it starts no countdown, so Process will not hide the slider afterwards.
    /// </summary>
    public bool PlayAppear() => Play("zoom_ui_in");

    public bool PlayLeave()
    {
        // Cleared whether or not the trigger can be played, so Process asks for the leave once.
        is_working_ = false;
        return Play("zoom_ui_out");
    }

    /// <summary>Has no effect: the indicator shows and hides itself.</summary>
    public bool SetActive(bool is_active) => true;

    protected override void Process()
    {
        if (is_working_ && leave_time_ < Time.Now) PlayLeave();
    }

    protected override void Term()
    {
        animator_ = null;
        camera_zoom_slider_ = null;
    }

    bool Play(string trigger)
    {
        animator_?.Trigger(trigger);
        return animator_ != null;
    }
}
