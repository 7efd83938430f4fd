using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Fades its node out while Mayo speaks, because his box would cover only a part of it.</summary>
public sealed class HiddenByTalk : Behaviour
{
    WidgetGroup? group;

    protected override void LateStep()
    {
        group ??= Get<WidgetGroup>();
        var change = Time.Step / Motions.OutSeconds;
        group.Alpha = Math.Clamp(group.Alpha + (TalkBox.IsOpen ? -change : change), 0, 1);
    }
}
