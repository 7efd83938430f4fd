using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Hides a scroll bar while there is nothing to scroll.</summary>
public sealed class ScrollBarHider : Behaviour
{
    protected override void LateStep()
    {
        var bar = Get<ScrollBar>();
        Get<Image>().Enabled = bar.Handle!.Active = bar.HandleSize < 1;
    }
}
