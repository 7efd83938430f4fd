using com.hud;
using com.table;
using kx.frontend.gui;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The pieces from which every screen is built, in one expression. The first argument of a piece is the name by which code finds it; pieces
/// that code never looks for may be called "". Sizes are in canvas units.
/// </summary>
public static partial class Kit
{
    /// <summary>The root of a screen or cut-in: a canvas that is hidden until "ui_in", when its children appear one after the other.</summary>
    public static RectNode ScreenRoot(params Node[] children)
    {
        var root = CanvasRoot(children);
        return root.WithAnimator(Motions.InOut(root)).With(new RootCanvasBase());
    }

    /// <summary>A canvas of 640 × 1136 units without animations, for roots that have their own.</summary>
    public static RectNode CanvasRoot(params Node[] children) =>
        new RectNode("", 640, 1136) { Layer = Layers.Find(gpu.Layers.kLayerNameUI) }
            .With(new Zarvo.Engine.Canvas { Scaling = CanvasScale.Expand }).WithChildren(children);

    /// <summary>Fills the part of its parent that lies in the screen's safe area.</summary>
    public static RectNode SafeArea(string name, params Node[] children) =>
        Stretch(name).With(new SafeAreaCoordinateTransformer()).WithChildren(children);

    /// <summary>An empty rectangle. Its position is relative to the middle of the parent, to the right and up.</summary>
    public static RectNode Area(string name, float width = 100, float height = 100, float x = 0, float y = 0) =>
        new(name, width, height) { Anchored = new(x, y) };

    /// <summary>A rectangle that fills its parent, except for a margin.</summary>
    public static RectNode Stretch(string name, float margin = 0) => Area(name).Inset(margin);

    /// <summary>A layer for pieces in the row of titles, which hide while Mayo speaks there.</summary>
    public static RectNode TitleRow(params Node[] pieces) => Stretch("").With(new WidgetGroup(), new HiddenByTalk()).WithChildren(pieces);

    /// <summary>Stacks its active children from top to bottom, and is as high as they are together.</summary>
    public static RectNode Stack(string name, float width, float gap, params Node[] children) =>
        Area(name, width, 0).With(new Column { Spacing = gap }, new FitHeight()).WithChildren(children);

    /// <summary>Adds space above and below the children of a <see cref="Stack"/>.</summary>
    public static RectNode Padded(this RectNode stack, float top, float bottom)
    {
        stack.Get<Column>().Padding = new(0, bottom, 0, top);
        return stack;
    }

    /// <summary>Sets its active children side by side, and centres them.</summary>
    public static RectNode Row(string name, float gap, params RectNode[] children) =>
        Area(name, children.Sum(child => child.Size.X + gap) - gap, children.Max(child => child.Size.Y))
            .With(new CentredRow { Gap = gap }).WithChildren(children);

    /// <summary>Scrolls up and down over stacked children. They are in "NAME_content", and the scroll bar is called "NAME_bar".</summary>
    public static RectNode ScrollArea(string name, float width, float height, float gap, params Node[] children) =>
        ScrollWindow(name, width, height, Stack($"{name}_content", width, gap, children));

    /// <summary>Scrolls up and down over a list, whose rows are copies of a cell with a TableViewCell.</summary>
    public static RectNode TableList<TTable>(string name, float width, float height, RectNode cell, float gap = 12)
        where TTable : TableLayout, new() =>
        ScrollWindow(name, width, height, Area($"{name}_content", width, 0).WithChildren(cell.AtTop(0).Hidden()))
            .With(new TTable { cellBase = cell, cellSpacing = gap });

    /// <summary>Scrolls over a long text, which code gives to the <see cref="TextTableViewController"/>.</summary>
    public static RectNode TextTable(string name, float width, float height)
    {
        var block = Paragraph("", "", Regular(28).Left, width - 64).Hidden();
        return ScrollArea(name, width, height, 0, block).With(new TextTableViewController { cellBase = block });
    }

    /// <summary>Scrolls up and down over any content, beginning at its top.</summary>
    public static RectNode ScrollWindow(string name, float width, float height, RectNode content)
    {
        content.Pivot = new(0.5f, 1);
        var handle = Plate("", 0, 0, 4, Palette.WallShade).Inset();
        var bar = Plate($"{name}_bar", 8, -8, 4, Palette.WallBand.WithAlpha(0.6f)).AtRight(12)
            .With(new ScrollBar { Handle = handle, Value = 1 }, new ScrollBarHider()).WithChildren(handle);
        // The bar is anchored so that it stays as high as the window, even when that is stretched.
        bar.AnchorMin = new(1, 0);
        bar.AnchorMax = Vec2.One;
        bar.Anchored = new(-16, 0);
        bar.Get<Image>().TakesTouches = true;
        return Area(name, width, height)
            .With(TouchArea(), new CustomScrollRect { Content = content, VerticalBar = bar.Get<ScrollBar>() })
            .WithChildren(content.AtTop(0), bar);
    }

    /// <summary>Adds an animator, and the behaviours that report its states and clip events to code.</summary>
    public static RectNode WithAnimator(this RectNode node, AnimatorController controller) =>
        node.With(new Animator { Controller = controller }, new StateMachineBase(), new AnimationEventBase());

    /// <summary>Adds states to the first layer of the node's animator. Without one it adds an animator, which starts in the first of them.</summary>
    public static RectNode WithStates(this RectNode node, params AnimatorState[] states)
    {
        var layer = node.TryGet<Animator>(out var animator) ? animator.Controller!.Layers[0] : [];
        foreach (var state in states) layer.Add(state);
        return animator != null ? node : node.WithAnimator(new() { Layers = { layer } });
    }

    public static Image Sliced(Sprite sprite, Colour colour) => new() { Sprite = sprite, Kind = ImageKind.Sliced, Colour = colour };

    /// <summary>An invisible image that takes touches.</summary>
    public static Image TouchArea() => new() { Colour = Colour.Clear };

    /// <summary>Makes a widget let touches pass through.</summary>
    public static T IgnoreTouches<T>(T widget) where T : Widget
    {
        widget.TakesTouches = false;
        return widget;
    }
}
