using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Keeps the upper edge of a stretched piece at the lower edge of a stack, which is at the top of the same parent.</summary>
public sealed class StartsBelow : Behaviour
{
    public RectNode? Stack { get; set; }

    protected override void LateStep()
    {
        var node = (RectNode)Node;
        var top = -Stack!.Area.Height;
        if (node.OffsetMax.Y != top) node.OffsetMax = node.OffsetMax with { Y = top };
    }
}
