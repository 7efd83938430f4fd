using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The look of a text. It begins with <see cref="Kit.Heavy"/> or <see cref="Kit.Regular"/>, as in <c>Heavy(36).On(Tone.Coral).Left</c>.
/// </summary>
public sealed record TextStyle(float Size, bool Bold)
{
    /// <summary>A text that is too long is shown smaller, but never below this size.</summary>
    public const float SmallestSize = 22;

    public Colour Colour { get; init; } = Palette.Ink;
    /// <summary>The colour at the bottom of the letters, for a gradient.</summary>
    public Colour? Foot { get; init; }
    public Colour? Outline { get; init; }
    public TextAlign Align { get; init; } = TextAlign.Middle;

    public TextStyle Left => this with { Align = TextAlign.Left };
    public TextStyle Right => this with { Align = TextAlign.Right };
    public TextStyle Muted => In(Palette.Muted);
    public TextStyle White => In(Colour.White);
    /// <summary>White with an ink outline, for text on sea or on a picture.</summary>
    public TextStyle Outlined => White with { Outline = Palette.Ink };
    /// <summary>From white to pale gold with an ink outline, for words that celebrate.</summary>
    public TextStyle Shining => Outlined with { Foot = "#FFDF7A" };

    public TextStyle In(Colour colour) => this with { Colour = colour };

    /// <summary>For text on a surface in this tone: white with the tone's outline, or dark on a light tone.</summary>
    public TextStyle On(Tone tone) => tone.Outline is { } outline ? White with { Outline = outline } : this;

    /// <summary>Text in the tone's own colour, with its outline, for large numbers.</summary>
    public TextStyle Like(Tone tone) =>
        this with { Colour = tone == Tone.Gold ? "#FFD23F" : Colour.Lerp(tone.Face, Colour.White, 0.4f), Outline = tone.Outline };
}
