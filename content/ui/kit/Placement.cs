using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Places a piece by its distances from the sides of its parent, in canvas units. Pieces without a place are centred.</summary>
public static class Placement
{
    public static RectNode At(this RectNode node, float left, float top) => node.Anchor(0, 1, left, -top);
    public static RectNode AtTopRight(this RectNode node, float right, float top) => node.Anchor(1, 1, -right, -top);
    public static RectNode AtBottomLeft(this RectNode node, float left, float bottom) => node.Anchor(0, 0, left, bottom);
    public static RectNode AtBottomRight(this RectNode node, float right, float bottom) => node.Anchor(1, 0, -right, bottom);

    // These centre the piece along the other axis.
    public static RectNode AtTop(this RectNode node, float top) => node.Anchor(0.5f, 1, 0, -top);
    public static RectNode AtBottom(this RectNode node, float bottom) => node.Anchor(0.5f, 0, 0, bottom);
    public static RectNode AtLeft(this RectNode node, float left) => node.Anchor(0, 0.5f, left, 0);
    public static RectNode AtRight(this RectNode node, float right) => node.Anchor(1, 0.5f, -right, 0);

    public static RectNode Shifted(this RectNode node, float right = 0, float down = 0)
    {
        node.Anchored += new Vec2(right, -down);
        return node;
    }

    /// <summary>Fills the parent except for these margins.</summary>
    public static RectNode Inset(this RectNode node, float left, float top, float right, float bottom)
    {
        node.AnchorMin = Vec2.Zero;
        node.AnchorMax = Vec2.One;
        node.OffsetMin = new(left, bottom);
        node.OffsetMax = new(-right, -top);
        return node;
    }

    public static RectNode Inset(this RectNode node, float margin = 0) => node.Inset(margin, margin, margin, margin);

    /// <param name="degrees">The angle, anticlockwise.</param>
    public static RectNode Tilted(this RectNode node, float degrees)
    {
        node.Angles = new(0, 0, degrees);
        return node;
    }

    /// <summary>Flips a piece horizontally.</summary>
    public static RectNode Mirrored(this RectNode node)
    {
        node.Scale = new(-1, 1, 1);
        return node;
    }

    /// <summary>Makes a piece inactive until code shows it.</summary>
    public static RectNode Hidden(this RectNode node)
    {
        node.Active = false;
        return node;
    }

    /// <summary>Disables the widget of a piece until code enables it. The node stays active.</summary>
    public static RectNode SwitchedOff(this RectNode node)
    {
        node.Get<Widget>().Enabled = false;
        return node;
    }

    /// <summary>Makes a piece transparent until a clip changes its alpha. The node stays active.</summary>
    public static RectNode Unseen(this RectNode node) => node.With(new WidgetGroup { Alpha = 0 });

    /// <summary>Keeps a piece where it is, when it is in a <see cref="Kit.Stack"/> or on a button that sinks.</summary>
    public static RectNode Floating(this RectNode node) => node.With(new LayoutItem { Ignored = true });

    /// <summary>Renames the first text of a piece, which is otherwise called "NAME_text".</summary>
    public static RectNode TextNamed(this RectNode node, string name)
    {
        node.All<Text>()[0].Node.Name = name;
        return node;
    }

    /// <summary>Renames nodes below, for code that expects other names than those of the pieces.</summary>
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
