using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// Arranges the active children of its node in rows, from the top, and makes the node as high as they need. Children must be anchored at the top.
/// </summary>
public sealed class CellGrid : Behaviour
{
    public int Columns { get; set; } = 3;
    /// <summary>The distance between the middles of neighbouring cells, in canvas units.</summary>
    public Vec2 Pitch { get; set; }

    protected override void LateStep()
    {
        var node = (RectNode)Node;
        var count = 0;
        for (var i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i] is not RectNode { Active: true } cell) continue;
            var (row, column) = Math.DivRem(count++, Columns);
            cell.Anchored = new((column - (Columns - 1) / 2f) * Pitch.X, -(row + 0.5f) * Pitch.Y);
        }
        node.Size = node.Size with { Y = (count + Columns - 1) / Columns * Pitch.Y };
    }
}
