using System.Globalization;
using System.Text;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The drawings for cards, buttons and bars. White ones take the colour of their image.</summary>
public static class Shapes
{
    /// <summary>The height of a button's lower edge in canvas units: normally, and while the button is pressed.</summary>
    public const float ButtonEdge = 8, PressedEdge = 2;

    const string Stitches =
        """stroke="#FFFFFF" stroke-opacity="0.35" stroke-width="4" stroke-dasharray="12 10" stroke-linecap="round" fill="none" """;

    static readonly Dictionary<string, Sprite> drawn = [];

    public static Sprite Card => Slab(Tone.Plain);
    public static Sprite Hollow => Well("#EDF3FA", "#D3DEEC");
    /// <summary>A bar with round ends, for heights up to 128.</summary>
    public static Sprite Pill => Sliced("""<circle cx="64" cy="64" r="64" fill="#FFFFFF"/>""", 128, 128, new(63, 63, 63, 63));
    public static Sprite Down => Art.Icon("caret-down");

    /// <summary>A frame that lies over a picture and rounds its corners.</summary>
    public static Sprite Frame => Sliced("""
        <path fill="#FFFFFF" fill-rule="evenodd"
              d="M0 0 H48 V48 H0 Z M0 18 A18 18 0 0 1 18 0 H30 A18 18 0 0 1 48 18 V30 A18 18 0 0 1 30 48 H18 A18 18 0 0 1 0 30 Z"/>
        """, 48, 48, new(20, 20, 20, 20));

    public static Sprite Knob => Draw("""
        <circle cx="26" cy="28" r="24" fill="#22304A" fill-opacity="0.16"/>
        <circle cx="26" cy="25" r="24.5" fill="#C3D2E6"/><circle cx="26" cy="24.5" r="23" fill="#FFFFFF"/>
        """, 52, 52);

    public static Sprite Ticked => Draw("""
        <circle cx="24" cy="24" r="24" fill="#2FC58B"/>
        <path d="M13 25 L21 33 L35 16" fill="none" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
        """, 48, 48);

    /// <summary>The cream body of a popup, with its two lower edges.</summary>
    public static Sprite Panel => Sliced(PanelFrom(0), 80, 96, new(37, 53, 37, 37));

    /// <summary>One end of a <see cref="Panel"/>: its upper 40 or its lower 56 units.</summary>
    public static Sprite PanelEnd(bool isTop) => Sliced(PanelFrom(isTop ? 0 : -40), 80, isTop ? 40 : 56, new(37, 0, 37, 0));

    /// <summary>The sand-coloured bottom of a popup, for its buttons.</summary>
    public static Sprite FooterBand =>
        Sliced(Box(0, -40, 80, 88, 36, "#F6E6C3") + Box(0, 0, 80, 3, 0, "#EBD3A0"), 80, 48, new(37, 37, 37, 6));

    public static Sprite Rounded(float corner) => Square(corner, side => Box(0, 0, side, side, corner, Colour.White));

    /// <summary>The outline of a rounded rectangle.</summary>
    public static Sprite Ring(float corner, float width) => Square(corner, side => Invariant($"""
        <rect x="{width / 2}" y="{width / 2}" width="{side - width}" height="{side - width}" rx="{corner - width / 2}"
              fill="none" stroke="#FFFFFF" stroke-width="{width}"/>
        """));

    /// <summary>A hollow with a shadow along its upper side.</summary>
    public static Sprite Well(Colour floor, Colour shade, float corner = 18) =>
        Square(corner + 3, side => Box(0, 0, side, side - 1, corner, shade) + Box(0, 3, side, side - 3, corner, floor));

    /// <summary>A surface with a darker edge below it. It can be stretched to any size.</summary>
    public static Sprite Slab(Tone tone, float corner = 24, float edge = 4) =>
        Square(corner + edge, side => Box(0, 0, side, side, corner, tone.Edge) + Box(0, 0, side, side - edge, corner, tone.Face));

    /// <summary>A button of one height that can be stretched to any width. Coloured ones shine in their upper half.</summary>
    public static Sprite Button(Tone tone, float height, float corner, float edge = ButtonEdge, bool isPressed = false)
    {
        float width = 2 * corner + 2, top = isPressed ? edge - PressedEdge : 0, face = height - edge, inset = MathF.Min(6, face / 6);
        var drawing = Box(0, top, width, height - top, corner, tone.Edge) + Box(0, top, width, face, corner, tone.Face);
        if (tone.Outline != null)
        {
            var shine = face / 2 - inset;
            var sides = corner >= face / 2 ? inset + face / 12 : inset;
            drawing += Box(sides, top + inset, width - 2 * sides, shine, MathF.Min(corner - sides, shine / 2), Colour.White.WithAlpha(0.2f));
        }
        return Sliced(drawing, width, height, new(corner, 0, corner, 0));
    }

    /// <summary>A pennant, 68 units high with an edge of 6, straight on the left and forked on the right.</summary>
    public static Sprite Pennant(Tone tone, float width)
    {
        var cloth = Invariant($"M-10 5H{width - 6}L{width - 32} 34L{width - 6} 63H-10Z");
        return Draw(Invariant($"""
            <g transform="translate(0 6)">{Cloth(cloth, tone.Edge, 10)}</g>{Cloth(cloth, tone.Face, 10)}
            <path d="M0 8H{width - 30}M0 60H{width - 30}" {Stitches}/>
            """), width, 74);
    }

    /// <summary>A ribbon, whose arched band has this size. Its ends add 44 units on each side and 28 below.</summary>
    public static Sprite Ribbon(Tone tone, float width, float height)
    {
        float middle = width / 2, foot = height - 7, tail = height + 16;
        var tails = Cloth(Invariant($"M30 24H-38L-18 {(24 + tail) / 2 + 2}L-38 {tail}H30Z"), tone.Edge, 8)
            + Invariant($"""<path d="M2 {height - 2}L34 {tail + 4}V{height - 6}Z" fill="{Hex(tone.Outline ?? tone.Edge)}"/>""");
        var band = Invariant($"M6 8Q{middle} -10 {width - 6} 8V{foot}Q{middle} {foot - 18} 6 {foot}Z");
        return Draw(Invariant($"""
            <g transform="translate(44 8)">
              {tails}<g transform="translate({width} 0) scale(-1 1)">{tails}</g>
              <g transform="translate(0 7)">{Cloth(band, tone.Edge, 12)}</g>{Cloth(band, tone.Face, 12)}
              <path d="M16 11Q{middle} -7 {width - 16} 11" {Stitches}/>
            </g>
            """), width + 88, height + 28);
    }

    /// <summary>Makes a sprite from SVG elements. The same drawing is only parsed once.</summary>
    public static Sprite Draw(string drawing, float width, float height) => Sliced(drawing, width, height, default);

    /// <summary>A drawing whose borders keep their size when it is stretched.</summary>
    public static Sprite Sliced(string drawing, float width, float height, Border border)
    {
        var svg = Invariant(
            $"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{drawing}</svg>""");
        if (drawn.TryGetValue(svg, out var sprite)) return sprite;
        sprite = drawn[svg] = Sprite.FromSvg(Encoding.UTF8.GetBytes(svg))!;
        sprite.Border = border;
        return sprite;
    }

    /// <summary>An SVG rectangle with round corners.</summary>
    public static string Box(float x, float y, float width, float height, float corner, Colour colour) => Invariant($"""
        <rect x="{x}" y="{y}" width="{width}" height="{height}" rx="{MathF.Min(corner, height / 2)}" fill="{Hex(colour)}" fill-opacity="{colour.A}"/>
        """);

    /// <summary>Writes a colour as "#RRGGBB", for drawings.</summary>
    public static string Hex(Colour colour) => $"#{Byte(colour.R):X2}{Byte(colour.G):X2}{Byte(colour.B):X2}";

    static string PanelFrom(float top) =>
        Box(0, top, 80, 96, 36, Palette.WallShade) + Box(0, top, 80, 88, 36, Palette.WallBand) + Box(0, top, 80, 80, 36, Palette.WallLip);

    static int Byte(float part) => (int)MathF.Round(part * 255);

    static Sprite Square(float border, Func<float, string> drawing) =>
        Sliced(drawing(2 * border + 4), 2 * border + 4, 2 * border + 4, new(border + 1, border + 1, border + 1, border + 1));

    static string Cloth(string path, Colour colour, int hem) =>
        $"""<path d="{path}" fill="{Hex(colour)}" stroke="{Hex(colour)}" stroke-width="{hem}" stroke-linejoin="round"/>""";

    static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
