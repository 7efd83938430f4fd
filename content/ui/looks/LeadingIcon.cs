using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Keeps an icon directly before the centred text of its parent, whatever its length.</summary>
public sealed class LeadingIcon : Behaviour
{
    const float Gap = 10;

    string? measured;

    protected override void LateStep()
    {
        var icon = (RectNode)Node;
        var text = Node.Parent!.Get<Text>();
        if (text.Content == measured) return;
        measured = text.Content;
        icon.Anchored = new(-(MathF.Min(text.Needed.X, text.Rect.Area.Width) + icon.Size.X) / 2 - Gap, 0);
    }
}
