using Zarvo.Engine;

namespace com.hud;

/// <summary>Makes the button on its node take part in the tap lock.</summary>
public class ButtonTrigger : ControlTrigger<Button>
{
    protected override bool Invoke(Button control) => control.Click();
}
