/*
 * Passes the changes of an engine slider to one action and reads or sets its value. Initialize
 * stores both without listening; AttachEvent then subscribes the action. Term removes the
 * listeners before it forgets the slider.
 */
using Engine = Zarvo.Engine;

namespace com.hud.component;

/// <summary>A slider with one action for its changes.</summary>
public class Slider() : Component(ComponentType.Slider)
{
    Engine.Slider? slider_;
    Action<float>? on_value_changed_;

    public bool Initialize(Engine.Slider? slider, Action<float>? on_value_changed)
    {
        if (slider_ != null || slider == null) return false;
        slider_ = slider;
        on_value_changed_ = on_value_changed;
        return true;
    }

    public bool AttachEvent()
    {
        // Each call adds the action once more, so a second call needs a DetachEvent before it.
        slider_?.Changed += on_value_changed_;
        return slider_ != null;
    }

    /// <summary>Removes all listeners of the slider, also those of others.</summary>
    public void DetachEvent() => slider_?.RemoveListeners();

    public bool SetValue(float value)
    {
        slider_?.Value = value;
        return slider_ != null;
    }

    public bool TryGetValue(out float value)
    {
        // Without a slider the value is 0, so only the result tells this from a real 0.
        value = slider_?.Value ?? 0;
        return slider_ != null;
    }

    public bool TryGetNormalizedValue(out float value)
    {
        value = slider_?.Normalized ?? 0;
        return slider_ != null;
    }

    public override void Term()
    {
        DetachEvent();
        slider_ = null;
        on_value_changed_ = null;
    }
}
