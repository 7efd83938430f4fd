/*
 * Stacks nodes vertically and sizes them to their content. Column.Needed and Column.Arrange both
 * go through Takes and HeightOf, so the height that is measured matches the one that is filled.
 * HeightOf asks a child's FitHeight, which may in turn ask a Column on that child, so nested
 * columns are measured from the inside out.
 */
namespace Zarvo.Engine;

/// <summary>Stacks the children of its node from top to bottom.</summary>
public sealed class Column : Behaviour, ILayout
{
    public Border Padding { get; set; }
    public float Spacing { get; set; }

    /// <summary>The height that all children need together.</summary>
    internal float Needed
    {
        get
        {
            var height = Padding.Top + Padding.Bottom;
            var count = 0;
            for (var i = 0; i < Node.Children.Count; i++)
            {
                if (Takes(Node.Children[i], out var rect))
                {
                    height += HeightOf(rect);
                    count++;
                }
            }
            // Spacing stands only between children, and Max keeps an empty column from subtracting
            // one. Paddings of 8, three children of 40 and Spacing 4 give 16 + 120 + 8 = 144.
            return height + Math.Max(0, count - 1) * Spacing;
        }
    }

    void ILayout.Arrange()
    {
        var y = -Padding.Top;
        for (var i = 0; i < Node.Children.Count; i++)
        {
            if (!Takes(Node.Children[i], out var rect)) continue;
            var height = HeightOf(rect);
            var spans = rect.AnchorMin.X != rect.AnchorMax.X;
            rect.AnchorMin = rect.AnchorMin with { Y = 1 };
            rect.AnchorMax = rect.AnchorMax with { Y = 1 };
            rect.Size = new(spans ? -Padding.Left - Padding.Right : rect.Size.X, height);
            // With separate anchors, Size.X is relative to the distance between them. Paddings 10
            // and 20 with pivot 0.5 give Size.X −30 and x = 10 − 15 = −5, which leaves exactly
            // those margins.
            var x = spans ? Padding.Left + rect.Size.X * rect.Pivot.X : rect.Anchored.X;
            rect.Anchored = new(x, y - height * (1 - rect.Pivot.Y));
            y -= height + Spacing;
        }
    }

    static bool Takes(Node child, [NotNullWhen(true)] out RectNode? rect)
    {
        rect = child as RectNode;
        return rect is { Active: true } && !(child.TryGet<LayoutItem>(out var item) && item is { Enabled: true, Ignored: true });
    }

    static float HeightOf(RectNode rect)
    {
        var height = rect.TryGet<FitHeight>(out var fit) && fit.Needed is { } needed ? needed : rect.Area.Height;
        if (!rect.TryGet<LayoutItem>(out var item) || !item.Enabled) return height;
        // Without a FitHeight a positive MinHeight replaces the height, even a larger one. With
        // one it is a lower bound: 40 against a needed 52 gives 52.
        return item.MinHeight <= 0 ? height : fit is null ? item.MinHeight : MathF.Max(item.MinHeight, height);
    }

    private protected override void OnSwitched() => UiLayout.Switch(this, IsRunning);
}

/// <summary>Tells the <see cref="Column"/> above how to treat this node.</summary>
public sealed class LayoutItem : Behaviour
{
    /// <summary>The height of the node. With a <see cref="FitHeight"/> it may grow beyond that.</summary>
    public float MinHeight { get; set; }
    public bool Ignored { get; set; }
}

/// <summary>Makes its node as high as its text or column needs.</summary>
public sealed class FitHeight : Behaviour, ILayout
{
    internal float? Needed =>
        TryGet<Column>(out var column) ? column.Needed : TryGet<Text>(out var text) ? MathF.Ceiling(text.Needed.Y) : null;

    void ILayout.Arrange()
    {
        if (Node is not RectNode rect || Needed is not { } height) return;
        if (TryGet<LayoutItem>(out var item)) height = MathF.Max(height, item.MinHeight);
        var own = rect.Area.Height;
        // Adds the difference, since with stretched anchors Size.Y is not the height: area 50,
        // Size.Y −10 and a needed 70 give Size.Y 10.
        if (own != height) rect.Size = rect.Size with { Y = rect.Size.Y + height - own };
    }

    private protected override void OnSwitched() => UiLayout.Switch(this, IsRunning);
}
