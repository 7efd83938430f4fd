using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Places a piece by its distances from the sides of its parent, as they are measured in a picture. Unplaced pieces are centred.</summary>
public static class Placement
{
    public static RectNode At(this RectNode node, float left, float top) => node.Anchor(0, 1, left, -top);
    public static RectNode AtTopRight(this RectNode node, float right, float top) => node.Anchor(1, 1, -right, -top);
    public static RectNode AtBottomLeft(this RectNode node, float left, float bottom) => node.Anchor(0, 0, left, bottom);
    public static RectNode AtBottomRight(this RectNode node, float right, float bottom) => node.Anchor(1, 0, -right, bottom);

    // Centred along the other axis.
    public static RectNode AtTop(this RectNode node, float top) => node.Anchor(0.5f, 1, 0, -top);
    public static RectNode AtBottom(this RectNode node, float bottom) => node.Anchor(0.5f, 0, 0, bottom);
    public static RectNode AtLeft(this RectNode node, float left) => node.Anchor(0, 0.5f, left, 0);
    public static RectNode AtRight(this RectNode node, float right) => node.Anchor(1, 0.5f, -right, 0);

    public static RectNode Shifted(this RectNode node, float right = 0, float down = 0)
    {
        node.Anchored += new Vec2(right, -down);
        return node;
    }

    /// <summary>Fills the parent up to these margins.</summary>
    public static RectNode Inset(this RectNode node, float left, float top, float right, float bottom)
    {
        (node.AnchorMin, node.AnchorMax) = (Vec2.Zero, Vec2.One);
        (node.OffsetMin, node.OffsetMax) = (new(left, bottom), new(-right, -top));
        return node;
    }

    public static RectNode Inset(this RectNode node, float margin = 0) => node.Inset(margin, margin, margin, margin);

    /// <param name="degrees">Anticlockwise.</param>
    public static RectNode Tilted(this RectNode node, float degrees)
    {
        node.Angles = new(0, 0, degrees);
        return node;
    }

    /// <summary>Swaps left and right.</summary>
    public static RectNode Mirrored(this RectNode node)
    {
        node.Scale = new(-1, 1, 1);
        return node;
    }

    /// <summary>Inactive until code shows it.</summary>
    public static RectNode Hidden(this RectNode node)
    {
        node.Active = false;
        return node;
    }

    /// <summary>Active, but its widget is disabled until code enables it.</summary>
    public static RectNode SwitchedOff(this RectNode node)
    {
        node.Get<Widget>().Enabled = false;
        return node;
    }

    /// <summary>Active, but without alpha until a clip gives it some.</summary>
    public static RectNode Unseen(this RectNode node) => node.With(new WidgetGroup { Alpha = 0 });

    /// <summary>Keeps its own place within a <see cref="Kit.Stack"/>, and on a button that sinks.</summary>
    public static RectNode Floating(this RectNode node) => node.With(new LayoutItem { Ignored = true });

    /// <summary>Renames the first text of a piece, which is called "NAME_text" otherwise.</summary>
    public static RectNode TextNamed(this RectNode node, string name)
    {
        node.All<Text>()[0].Node.Name = name;
        return node;
    }

    /// <summary>Renames nodes below, for code that expects other names than the pieces give.</summary>
    public static RectNode Renamed(this RectNode root, params (string From, string To)[] names)
    {
        foreach (var (from, to) in names) root.FindAny<Node>(from).Name = to;
        return root;
    }

    static RectNode Anchor(this RectNode node, float x, float y, float right, float up)
    {
        node.AnchorMin = node.AnchorMax = new(x, y);
        node.Anchored = new Vec2(right, up) + (node.Pivot - node.AnchorMin) * node.Size;
        return node;
    }
}
