/*
 * Adds up the widths of the active children, then places them from left to right in their order,
 * again at each late step.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Keeps the active children of its node side by side around its middle.</summary>
public sealed class CentredRow : Behaviour
{
    public float Gap { get; set; }

    protected override void OnEnabled() => LateStep();

    protected override void LateStep()
    {
        var children = Node.Children;
        // Cancels the gap too many: widths 100 and 60 with Gap 10 make 170, and the middles are at
        // -35 and 55.
        var width = -Gap;
        for (var i = 0; i < children.Count; i++)
            if (children[i] is RectNode { Active: true } child) width += child.Size.X + Gap;
        var left = -width / 2;
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i] is not RectNode { Active: true } child) continue;
            child.Anchored = child.Anchored with { X = left + child.Size.X / 2 };
            left += child.Size.X + Gap;
        }
    }
}
