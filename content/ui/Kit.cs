/*
 * Builds ready-made interface widgets as trees of nodes, which the caller places and adds to a
 * parent. Area gives a fixed size around an offset, Stretch follows the parent, and the other
 * pieces are built on these two or on anchors of their own. A composite makes its inner parts
 * first, because the behaviour on its root, such as Toggle or Slider, needs references to them.
 * Inner parts don't take touches, so that these reach the root, whose image covers the whole
 * widget.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The pieces of every screen, to be put together in one expression.</summary>
public static class Kit
{
    /// <summary>For buttons that don't ask for attention.</summary>
    static readonly Colour Calm = "#EAF1FA";

    /// <summary>An empty rectangle.</summary>
    public static RectNode Area(string name, float width = 100, float height = 100, float x = 0, float y = 0) =>
        new(name, width, height) { Anchored = new(x, y) };

    /// <summary>Over the whole of its parent, or all but a margin.</summary>
    public static RectNode Stretch(string name, float margin = 0) =>
        new(name) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, Size = new(-2 * margin, -2 * margin) };

    /// <summary>
    /// Sliced keeps the sprite's corners undistorted at whatever width and height are asked for.
    /// </summary>
    public static RectNode Card(string name, float width, float height, float x = 0, float y = 0) =>
        Area(name, width, height, x, y).With(Sliced(Shapes.Card, Colour.White));

    /// <summary>
    /// The height follows from the text size, 28 giving 42, and x and y move the whole rectangle,
    /// not the start of the text. Touches pass through, so a label can lie on a button.
    /// </summary>
    public static RectNode Label(
        string name, string text = "", float x = 0, float y = 0, float size = 28, Colour? colour = null, float width = 400,
        TextAlign align = TextAlign.Middle, bool bold = false) =>
        Area(name, width, size * 1.5f, x, y).With(new Text
        {
            Content = text, Size = size, Colour = colour ?? Palette.Ink, Align = align, Bold = bold, TakesTouches = false,
        });

    /// <summary>Large enough for a thumb. The one main action of a screen is green.</summary>
    public static RectNode PushButton(
        string name, string text, float x = 0, float y = 0, float width = 260, float height = 96, Colour? colour = null, Colour? ink = null)
    {
        var label = Label("label", text, size: 32, colour: ink ?? Colour.White, width: width - 24, bold: true);
        // Raised by half of Shapes.Rise, which centres the text on the part of the button above
        // its lowest strip. Dropdown keeps the same strip free.
        label.Anchored = new(0, Shapes.Rise / 2);
        return Area(name, width, height, x, y).With(Sliced(Shapes.Button, colour ?? Palette.Go), new Button(), new Sinking()).WithChildren(label);
    }

    /// <summary>A button that is not the main one.</summary>
    public static RectNode QuietButton(string name, string text, float x = 0, float y = 0, float width = 260, float height = 96) =>
        PushButton(name, text, x, y, width, height, Calm, Palette.Ink);

    /// <summary>On and off, as a switch.</summary>
    public static RectNode Switch(string name, float x = 0, float y = 0, bool isOn = false)
    {
        var on = Stretch("on").With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Go)));
        // The knob gets no offset here; SlidingKnob holds the reference to it. It comes after "on"
        // among the children, so the coloured pill doesn't hide it.
        var knob = Area("knob", 52, 52).With(IgnoreTouches(new Image { Sprite = Shapes.Knob }));
        return Area(name, 104, 60, x, y)
            .With(Sliced(Shapes.Pill, "#C9D5E5"), new Toggle { Mark = on.Get<Image>(), IsOn = isOn }, new SlidingKnob { Knob = knob })
            .WithChildren(on, knob);
    }

    /// <summary>One of several, or a box to tick.</summary>
    public static RectNode Choice(string name, string text, float x = 0, float y = 0, float width = 180, bool isOn = false, ToggleGroup? group = null)
    {
        var on = Stretch("on").With(IgnoreTouches(new Image { Sprite = Shapes.Ticked }));
        // Flush with the left edge: at a width of 180 the centre is at -66, so the box covers -90
        // to -42. The hole's margin of 6 leaves a ring of that thickness around 36 units of white.
        var box = Area("box", 48, 48, -width / 2 + 24).With(IgnoreTouches(Sliced(Shapes.Pill, "#C9D5E5")))
            .WithChildren(Stretch("hole", 6).With(IgnoreTouches(Sliced(Shapes.Pill, Colour.White))), on);
        // The clear image makes the text as touchable as the box. At a width of 180 the label is
        // 116 wide around 32, from -26 to the right edge at 90, which leaves a gap of 16 after the
        // box. Without a group the choice stands alone, as a box to tick.
        return Area(name, width, 60, x, y)
            .With(new Image { Colour = Colour.Clear }, new Toggle { Mark = on.Get<Image>(), IsOn = isOn, Group = group })
            .WithChildren(box, Label("label", text, x: 32, width: width - 64, align: TextAlign.Left));
    }

    public static RectNode Slider(string name, float x = 0, float y = 0, float width = 400, float value = 0.5f)
    {
        var fill = new RectNode("fill") { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, Size = Vec2.Zero };
        var handle = new RectNode("handle", 56, 56) { AnchorMin = new(0, 0.5f), AnchorMax = new(0, 0.5f) };
        // As wide as the root, so a fraction of the width means the same place for the fill, whose
        // parent is the track, and for the handle, whose parent is the root: 0.25 of 400 is 100
        // from the left in both. The track is only 22 high, but the root's clear image takes
        // touches over all 72.
        var track = new RectNode("track") { AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f), Size = new(0, 22) };
        return Area(name, width, 72, x, y)
            .With(new Image { Colour = Colour.Clear }, new Slider { Fill = fill, Handle = handle, Value = value })
            .WithChildren(
                track.With(IgnoreTouches(Sliced(Shapes.Pill, "#D3DEEC"))).WithChildren(fill.With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Go)))),
                handle.With(IgnoreTouches(new Image { Sprite = Shapes.Knob })));
    }

    public static RectNode Field(string name, string hint, float x = 0, float y = 0, float width = 400, string text = "")
    {
        // Text and hint have the same insets, so the hint stands just where typed text will
        // appear. In a field 400 wide both get 400 - 26 - 26 = 348.
        var label = Words("label", "", Palette.Ink, below: 4, right: 26, above: 4);
        var empty = Words("hint", hint, Palette.Muted, below: 4, right: 26, above: 4);
        return Area(name, width, 84, x, y)
            .With(Sliced(Shapes.Hollow, Colour.White), new TextField { Label = label.Get<Text>(), Hint = empty.Get<Text>(), Content = text })
            .WithChildren(label, empty);
    }

    public static RectNode Dropdown(string name, float x = 0, float y = 0, float width = 400, params string[] options)
    {
        // The 70 on the right keep long options off the arrow, which is 40 wide around a point 42
        // from the right edge and so reaches 62 inwards, leaving 8 between them.
        var label = Words("label", "", Palette.Ink, below: Shapes.Rise, right: 70, above: 0);
        var arrow = new RectNode("arrow", 40, 40) { AnchorMin = new(1, 0.5f), AnchorMax = new(1, 0.5f), Anchored = new(-42, 2) };
        return Area(name, width, 84, x, y)
            .With(Sliced(Shapes.Button, Calm), new Dropdown { Options = [.. options], Label = label.Get<Text>() })
            .WithChildren(label, arrow.With(IgnoreTouches(new Image { Sprite = Shapes.Down, Colour = Palette.Muted })));
    }

    /// <summary>From the left side of a field on.</summary>
    static RectNode Words(string name, string text, Colour colour, float below, float right, float above) =>
        new RectNode(name) { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, OffsetMin = new(26, below), OffsetMax = new(-right, -above) }
            .With(new Text { Content = text, Size = 30, Colour = colour, Align = TextAlign.Left, TakesTouches = false });

    /// <summary>
    /// Makes a new image on each call, so a caller may change the result, as IgnoreTouches does,
    /// without affecting other widgets.
    /// </summary>
    public static Image Sliced(Sprite sprite, Colour colour) => new() { Sprite = sprite, Kind = ImageKind.Sliced, Colour = colour };

    /// <summary>Only to be looked at.</summary>
    public static T IgnoreTouches<T>(T widget) where T : Widget
    {
        // Changes the widget it was given and returns that same one, so that the call fits inside
        // With.
        widget.TakesTouches = false;
        return widget;
    }
}
