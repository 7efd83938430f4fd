using Zarvo.Engine;

namespace com.hud;

/// <summary>Makes the toggle on its node take part in the tap lock. A tap reports true and leaves switching to the listener.</summary>
public class ToggleTrigger : ControlTrigger<Toggle>
{
    protected override bool Invoke(Toggle control) => control.RaiseChanged(true);
}
