using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The slider for the edit camera's distance. It always takes touches, but is seen only while its value changes.</summary>
public sealed class CameraPinch() : EditPanel("camera_pinch")
{
    readonly Fading fading_ = new(rest_time: 0.3f, recovers: true);
    Slider slider_ = null!;
    Image bg_ = null!, fill_ = null!, handle_ = null!;
    Action<double>? pinch_event_;

    /// <summary>Sets the one listener, which gets values from 0 to 1; false when there is one already.</summary>
    public bool SetChangedPinchCallback(Action<double> callback) => (pinch_event_ ??= callback) == callback;

    /// <summary>Follows a zoom that was made with two fingers.</summary>
    public void NotifyPinch(double pinch) => slider_?.Value = (float)pinch;

    protected override bool SetupPhase() => base.SetupPhase() && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, Fade);

    protected override bool Connect()
    {
        if (!GetWidget("slider", out slider_) || !GetWidget("slider/Background", out bg_) || !GetWidget("slider/Fill Area/Fill", out fill_)
            || !GetWidget("slider/Handle Slide Area/Handle", out handle_)) return false;
        slider_.Changed += value =>
        {
            fading_.Appear();
            pinch_event_?.Invoke(value);
        };
        SetOpacity(0, bg_, fill_, handle_);
        return In();
    }

    void Fade(double time_step)
    {
        if (!fading_.is_running) return;
        fading_.Step(time_step);
        SetOpacity(fading_.opacity, bg_, fill_, handle_);
    }
}
