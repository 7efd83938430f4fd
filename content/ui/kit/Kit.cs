using com.hud;
using com.table;
using kx.frontend.gui;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The pieces of every screen, to be put together in one expression. The first argument of a piece is the name by which code finds it;
/// what code never looks for may be called "". Sizes are canvas units.
/// </summary>
public static partial class Kit
{
    /// <summary>The root of a screen or cut-in: a canvas that is hidden until "ui_in" and plays its children in one after the other.</summary>
    public static RectNode ScreenRoot(params Node[] children)
    {
        var root = CanvasRoot(children);
        return root.WithAnimator(Motions.InOut(root)).With(new RootCanvasBase());
    }

    /// <summary>A canvas of 640 × 1136 and nothing else, for roots with motions of their own.</summary>
    public static RectNode CanvasRoot(params Node[] children) =>
        new RectNode("", 640, 1136) { Layer = Layers.Find(gpu.Layers.kLayerNameUI) }
            .With(new Zarvo.Engine.Canvas { Scaling = CanvasScale.Expand }).WithChildren(children);

    /// <summary>Fills its parent as far as the screen's safe area reaches.</summary>
    public static RectNode SafeArea(string name, params Node[] children) =>
        Stretch(name).With(new SafeAreaCoordinateTransformer()).WithChildren(children);

    /// <summary>An empty rectangle; x and y lead from the parent's middle to the right and up.</summary>
    public static RectNode Area(string name, float width = 100, float height = 100, float x = 0, float y = 0) =>
        new(name, width, height) { Anchored = new(x, y) };

    /// <summary>Over the whole of its parent, or all but a margin.</summary>
    public static RectNode Stretch(string name, float margin = 0) => Area(name).Inset(margin);

    /// <summary>Its active children from top to bottom; it is as high as they need.</summary>
    public static RectNode Stack(string name, float width, float gap, params Node[] children) =>
        Area(name, width, 0).With(new Column { Spacing = gap }, new FitHeight()).WithChildren(children);

    /// <summary>Adds room above and below the children of a <see cref="Stack"/>.</summary>
    public static RectNode Padded(this RectNode stack, float top, float bottom)
    {
        stack.Get<Column>().Padding = new(0, bottom, 0, top);
        return stack;
    }

    /// <summary>Its active children side by side, centred.</summary>
    public static RectNode Row(string name, float gap, params RectNode[] children) =>
        Area(name, children.Sum(child => child.Size.X + gap) - gap, children.Max(child => child.Size.Y))
            .With(new CentredRow { Gap = gap }).WithChildren(children);

    /// <summary>A window on a content "NAME_content" that scrolls up and down, with a bar "NAME_bar". The children are stacked.</summary>
    public static RectNode ScrollArea(string name, float width, float height, float gap, params Node[] children) =>
        ScrollWindow(name, width, height, Stack($"{name}_content", width, gap, children));

    /// <summary>A window that scrolls up and down over copies of a cell, which carries its TableViewCell.</summary>
    public static RectNode TableList<TTable>(string name, float width, float height, RectNode cell, float gap = 12)
        where TTable : TableLayout, new() =>
        ScrollWindow(name, width, height, Area($"{name}_content", width, 0).WithChildren(cell.AtTop(0).Hidden()))
            .With(new TTable { cellBase = cell, cellSpacing = gap });

    /// <summary>A window on a long text, which code gives to its <see cref="TextTableViewController"/>.</summary>
    public static RectNode TextTable(string name, float width, float height)
    {
        var block = Paragraph("", "", Regular(28).Left, width - 64).Hidden();
        return ScrollArea(name, width, height, 0, block).With(new TextTableViewController { cellBase = block });
    }

    /// <summary>A window on any content, which starts at its top.</summary>
    public static RectNode ScrollWindow(string name, float width, float height, RectNode content)
    {
        content.Pivot = new(0.5f, 1);
        var handle = Plate("", 0, 0, 4, Palette.WallShade).Inset();
        var bar = Plate($"{name}_bar", 8, -8, 4, Palette.WallBand.WithAlpha(0.6f)).AtRight(12)
            .With(new ScrollBar { Handle = handle, Value = 1 }, new ScrollBarHider()).WithChildren(handle);
        // As high as the window, also when that is stretched.
        (bar.AnchorMin, bar.AnchorMax, bar.Anchored) = (new(1, 0), Vec2.One, new(-16, 0));
        bar.Get<Image>().TakesTouches = true;
        return Area(name, width, height)
            .With(TouchArea(), new CustomScrollRect { Content = content, VerticalBar = bar.Get<ScrollBar>() })
            .WithChildren(content.AtTop(0), bar);
    }

    /// <summary>Adds an animator, with the behaviours through which code hears of its states and clip events.</summary>
    public static RectNode WithAnimator(this RectNode node, AnimatorController controller) =>
        node.With(new Animator { Controller = controller }, new StateMachineBase(), new AnimationEventBase());

    /// <summary>Adds states to the first layer of the node's animator, or makes an animator that starts in the first of them.</summary>
    public static RectNode WithStates(this RectNode node, params AnimatorState[] states)
    {
        var layer = node.TryGet<Animator>(out var animator) ? animator.Controller!.Layers[0] : [];
        foreach (var state in states) layer.Add(state);
        return animator != null ? node : node.WithAnimator(new() { Layers = { layer } });
    }

    public static Image Sliced(Sprite sprite, Colour colour) => new() { Sprite = sprite, Kind = ImageKind.Sliced, Colour = colour };

    /// <summary>An invisible image that takes touches.</summary>
    public static Image TouchArea() => new() { Colour = Colour.Clear };

    /// <summary>Only to be looked at.</summary>
    public static T IgnoreTouches<T>(T widget) where T : Widget
    {
        widget.TakesTouches = false;
        return widget;
    }
}
