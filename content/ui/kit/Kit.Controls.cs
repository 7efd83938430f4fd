/*
 * Builds the controls that hold a value or a choice: tabs, progress bar, switch, option, slider,
 * text field and dropdown. Each method makes the moving or changing parts first, hands their
 * images, texts or nodes to the component on the outer area, and then adds the same parts as
 * children. A part left out of either step would be controlled but not shown, or shown but never
 * updated.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    static readonly Colour Track = "#D3DEEC";

    /// <summary>Tabs in one row, of which exactly one is on. It starts with the first.</summary>
    public static RectNode Tabs(string name, float width, bool onCream, params (string Name, Words Words)[] tabs)
    {
        var group = new ToggleGroup();
        var track = onCream ? Shapes.Well(Palette.WallBand, "#E6C88F", 33) : Shapes.Well(Colour.White, Palette.Edge, 33);
        // Leaves 6 units free at both ends of the track: a width of 532 with 4 tabs gives 130
        // each, from 6 to 526.
        var pitch = (width - 12) / tabs.Length;
        return Surface(name, width, 72, track, Colour.White).With(group).WithChildren([.. tabs.Select(Tab)]);

        RectNode Tab((string Name, Words Words) tab, int index)
        {
            var pill = Surface("", pitch, 60, Shapes.Slab(Tone.Blue, 27, 5), Colour.White);
            var label = Label(TextOf(tab.Name), tab.Words, Heavy(26).On(Tone.Blue), pitch - 24).Shifted(down: -1);
            // The label is made in the colour that suits the blue pill, so the look needs only the
            // colour for a tab that is off.
            var look = new TabLook { Label = label.Get<Text>(), OffColour = onCream ? "#8A5A2C" : "#5B6B88" };
            // The touch area has the track's full height of 72, although the pill is only 60 high.
            return Area(tab.Name, pitch, 72).AtLeft(6 + index * pitch)
                .With(TouchArea(), new Toggle { Mark = pill.Get<Image>(), IsOn = index == 0, Group = group }, look).WithChildren(pill, label);
        }
    }

    /// <summary>A progress bar that code sets through its slider, with a text called "NAME_text". It turns gold when it is full.</summary>
    public static RectNode Progress(string name, float width, Tone? tone = null, float value = 0, string figure = "")
    {
        var fill = Surface("", 0, 0, Bar(tone ?? Tone.Blue), Colour.White).Inset();
        return Pill(name, width, 32, Track)
            .With(new Slider { Fill = fill, Value = value, Interactable = false }, new ProgressLook { Full = Bar(Tone.Gold) })
            .WithChildren(fill, Label(TextOf(name), figure, Heavy(22).Outlined, width));

        // The corner of 16 is half the height of 32, which makes the ends round.
        static Sprite Bar(Tone tone) => Shapes.Button(tone, 32, 16, edge: 4);
    }

    /// <summary>A toggle that looks like a switch.</summary>
    public static RectNode Switch(string name, bool isOn = false)
    {
        // Has the same size as the grey base, so it covers it fully when the switch is on. The
        // knob is added after it to stay in front.
        var on = Pill("", 104, 60, Palette.Go);
        var knob = Picture("", Shapes.Knob, 52, 52);
        return Area(name, 104, 60)
            .With(Sliced(Shapes.Pill, "#C9D5E5"), new Toggle { Mark = on.Get<Image>(), IsOn = isOn }, new SlidingKnob { Knob = knob })
            .WithChildren(on, knob);
    }

    /// <summary>An option to choose: one of a group, or a checkbox when no group is given.</summary>
    public static RectNode Choice(string name, Words words, float width = 180, bool isOn = false, ToggleGroup? group = null)
    {
        // Without a group the toggle is independent. For a choice of one, the caller makes the
        // group and passes the same one to each option; unlike Tabs, this method does not attach
        // it to a node. The label's width leaves 64 units for the box of 48 and a gap of 16.
        var on = Picture("", Shapes.Ticked, 48, 48);
        return Area(name, width, 60).With(TouchArea(), new Toggle { Mark = on.Get<Image>(), IsOn = isOn, Group = group }).WithChildren(
            Pill("", 48, 48, "#C9D5E5").AtLeft(0).WithChildren(Pill("", 36, 36, Colour.White), on),
            Label(TextOf(name), words, Heavy(28).Left, width - 64).AtRight(0));
    }

    /// <summary>
    /// The visible bar is only 22 high, but the area around it has the smallest height for touches,
    /// 88, so that a finger need not hit the bar or the handle exactly. The fill lies inside the
    /// bar, the handle beside it in the area, so that it can stand out above and below.
    /// </summary>
    public static RectNode SliderBar(string name, float width = 296, float value = 0.5f)
    {
        var fill = Pill("", 0, 0, Palette.Go).Inset();
        var handle = Picture("", Shapes.Knob, 56, 56);
        return Area(name, width, SmallestTouch).With(TouchArea(), new Slider { Fill = fill, Handle = handle, Value = value })
            .WithChildren(Pill("", width, 22, Track).WithChildren(fill), handle);
    }

    /// <summary>A text field.</summary>
    public static RectNode Field(string name, Words hint, float width = 400, string text = "")
    {
        // This label and the hint share size, alignment and width, so typed text appears just
        // where the hint stood. The label starts empty because the text is handed to the field as
        // its content.
        var label = Label(TextOf(name), "", Regular(30).Left, width - 52);
        var empty = Label("", hint, Regular(30).Muted.Left, width - 52);
        return Area(name, width, 84)
            .With(Sliced(Shapes.Hollow, Colour.White), new TextField { Label = label.Get<Text>(), Hint = empty.Get<Text>(), Content = text })
            .WithChildren(label, empty);
    }

    public static RectNode DropdownList(string name, float width = 400, params string[] options)
    {
        // The inset of 70 keeps a long option clear of the arrow, which takes 24 + 36 = 60 units
        // at the right edge.
        var label = Label(TextOf(name), "", Regular(30).Left, 0).Inset(26, 0, 70, 4);
        return Area(name, width, 84)
            .With(Sliced(Shapes.Slab(Tone.OnCard), Colour.White), new Dropdown { Options = [.. options], Label = label.Get<Text>() })
            .WithChildren(label, Icon("", "caret-down", Palette.Muted).AtRight(24));
    }
}
