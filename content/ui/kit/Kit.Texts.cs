using kx.frontend.gui;
using Zarvo.Engine;

namespace Zarvo.Content;

public static partial class Kit
{
    const float LineHeight = 1.4f;

    /// <param name="size">56 to 88 for celebrations, 48 for the main button, 40 for numbers, 36 for titles, 32 for buttons, 28 for titles
    /// of rows, 22 for captions.</param>
    public static TextStyle Heavy(float size) => new(size, Bold: true);

    /// <param name="size">28 for sentences, 22 in rows.</param>
    public static TextStyle Regular(float size) => new(size, Bold: false);

    /// <summary>A text in a box with room for this many lines. A longer text is shown smaller.</summary>
    public static RectNode Label(string name, Words words, TextStyle style, float width, int lines = 1)
    {
        var label = Area(name, width, style.Size * LineHeight * lines).With(words.Binding(), new Text
        {
            Content = words.Literal ?? "", Size = style.Size, Bold = style.Bold, Colour = style.Colour, Align = style.Align,
            MinSize = TextStyle.SmallestSize, Wrap = lines > 1, LineSpacing = 0.88f, TakesTouches = false,
        });
        if (style.Outline is not { } outline) return label;
        var thickness = style.Size / 11;
        var effect = label.Add(new CustomOutline
        {
            outlineCount = style.Size < 40 ? 12 : 20, effectColor = outline,
            effectDistance = new(thickness, thickness * 1.25f), effectOffset = new(0, -thickness * 0.3f),
        });
        if (style.Foot is not { } foot) return label;
        effect.leftTopProperty = effect.rightTopProperty = style.Colour;
        effect.leftBottomProperty = effect.rightBottomProperty = foot;
        return label;
    }

    /// <summary>A name on one line, such as a player's. One that is too long ends in "…".</summary>
    public static RectNode NameLabel(string name, TextStyle style, float width)
    {
        var label = Label(name, "", style, width);
        label.Get<Text>().Shortens = true;
        return label;
    }

    /// <summary>A text that is as high as its lines, for use in a <see cref="Stack"/>.</summary>
    public static RectNode Paragraph(string name, Words words, TextStyle style, float width)
    {
        var label = Label(name, words, style, width, lines: 2);
        label.Get<Text>().MinSize = 0;
        return label.With(new FitHeight());
    }

    /// <summary>The title of a screen, at the left edge of the row of titles.</summary>
    public static RectNode Pennant(string name, Words words, float width = 280, Tone? tone = null)
    {
        tone ??= Tone.Coral;
        return Picture(name, Shapes.Pennant(tone, width), width, 74).WithShadow().At(0, 108).Enters(Entrance.FromLeft)
            .WithChildren(Label(TextOf(name), words, Heavy(36).On(tone).Left, width - 68).At(26, 7));
    }

    /// <summary>A centred title on a ribbon. The ribbon's ends add 44 units to each side and 28 to the height.</summary>
    public static RectNode Ribbon(string name, Words words, float width = 320, Tone? tone = null, float height = 80, float size = 40)
    {
        tone ??= Tone.Coral;
        return Picture(name, Shapes.Ribbon(tone, width, height), width + 88, height + 28).Enters(Entrance.Unroll)
            .WithChildren(Label(TextOf(name), words, Heavy(size).On(tone), width - 32).Shifted(down: -12));
    }

    /// <summary>A small rounded label with a white rim, such as "NEW".</summary>
    public static RectNode Tag(string name, Words words, float width, Tone? tone = null)
    {
        tone ??= Tone.Coral;
        var style = tone == Tone.Gold ? Heavy(22) : Heavy(22).White;
        return Pill(name, width, 38, Colour.White).WithShadow(2)
            .WithChildren(Pill("", 0, 0, tone.Face).Inset(3), Label(TextOf(name), words, style, width - 16));
    }

    /// <summary>A coral dot on the upper right corner of its parent.</summary>
    public static RectNode Badge(string name, string sign = "!") =>
        Pill(name, 34, 34, Colour.White).AtTopRight(-7, -10)
            .WithChildren(Pill("", 28, 28, Tone.Coral.Face), Label(TextOf(name), sign, Heavy(22).White, 34));

    /// <summary>A dark counter with a treasure over its left end and a number called "NAME_text".</summary>
    public static RectNode Counter(string name, string treasure, float width = 144, string figure = "") =>
        Area(name, width, 52).WithChildren(
            Pill("", width - 16, 48, Palette.Ink).AtRight(0), Treasure("", treasure, 52).AtLeft(0),
            Label(TextOf(name), figure, Heavy(28).White.Right, width - 68).AtRight(16));

    /// <summary>A dark label with an icon and a time or date called "NAME_text".</summary>
    public static RectNode TimerPill(string name, float width = 156, string icon = "timer", string time = "") =>
        Pill(name, width, 36, Palette.Ink).WithChildren(
            Picture("", Art.Icon($"{icon}-fill"), 24, 24).AtLeft(10), Label(TextOf(name), time, Heavy(22).White, width - 44).AtRight(8));

    static string TextOf(string name) => name == "" ? "" : $"{name}_text";

    /// <summary>The balloon that explains what the mouse button is held on. It belongs last into its popup, so that it covers the rest.</summary>
    public static RectNode HeldBalloon(float width)
    {
        RectNode title = Label("", "", Heavy(28).White, width - 32), description = Label("", "", Regular(24).White, width - 32, lines: 2);
        return Plate("held_caption", width, 124, 24, Palette.Ink)
            .With(new WidgetGroup { Alpha = 0 }, new HeldCaption { Title = title.Get<Text>(), Description = description.Get<Text>() })
            .WithChildren(title.AtTop(12), description.AtTop(52));
    }
}
