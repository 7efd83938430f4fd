using System.Globalization;
using System.Text;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The drawings of which cards, buttons and bars are made. White ones take the colour of their image.</summary>
public static class Shapes
{
    /// <summary>How far a button stands out, and sinks when it is pressed.</summary>
    public const float Rise = 8;

    public static Sprite Card { get; } = Slab(24, 4, "#FFFFFF", "#DCE6F2");
    public static Sprite Button { get; } = Slab(24, Rise, "#FFFFFF", "#BAC8DA");
    public static Sprite PressedButton { get; } = Slab(24, 2, "#EFF1F4", "#BAC8DA", above: Rise - 2);
    /// <summary>Pressed into the card: fields and tracks.</summary>
    public static Sprite Hollow { get; } = Sliced(20, """
        <rect width="48" height="48" rx="20" fill="#D3DEEC"/><rect y="3" width="48" height="45" rx="19" fill="#EDF3FA"/>
        """, 48, 48);
    /// <summary>Lies on a picture and rounds its corners.</summary>
    public static Sprite Frame { get; } = Sliced(20, """
        <path fill="#FFFFFF" fill-rule="evenodd"
              d="M0 0 H48 V48 H0 Z M0 18 A18 18 0 0 1 18 0 H30 A18 18 0 0 1 48 18 V30 A18 18 0 0 1 30 48 H18 A18 18 0 0 1 0 30 Z"/>
        """, 48, 48);
    /// <summary>Round ends, up to a height of 128.</summary>
    public static Sprite Pill { get; } = Sliced(63, """<circle cx="64" cy="64" r="64" fill="#FFFFFF"/>""", 128, 128);
    public static Sprite Knob { get; } = Draw("""
        <circle cx="26" cy="29" r="23" fill="#22304A" fill-opacity="0.18"/>
        <circle cx="26" cy="25" r="23" fill="#DCE6F2"/><circle cx="26" cy="23" r="21" fill="#FFFFFF"/>
        """, 52, 52);
    public static Sprite Ticked { get; } = Draw("""
        <circle cx="24" cy="24" r="24" fill="#2FC58B"/>
        <path d="M13 25 L21 33 L35 16" fill="none" stroke="#FFFFFF" stroke-width="6" stroke-linecap="round" stroke-linejoin="round"/>
        """, 48, 48);
    public static Sprite Down { get; } = Line("M12 19 L24 31 L36 19");

    /// <summary>A thick slab: a face, and below it a darker edge.</summary>
    static Sprite Slab(float corner, float edge, string face, string side, float above = 0)
    {
        float width = corner * 2 + 8, height = width + edge + above;
        return Sliced(corner, Invariant($"""
            <rect y="{above}" width="{width}" height="{height - above}" rx="{corner}" fill="{side}"/>
            <rect y="{above}" width="{width}" height="{height - above - edge}" rx="{corner}" fill="{face}"/>
            """), width, height, corner + edge, corner + above);
    }

    static Sprite Line(string path) => Draw(
        $"""<path d="{path}" fill="none" stroke="#FFFFFF" stroke-width="7" stroke-linecap="round" stroke-linejoin="round"/>""", 48, 48);

    static Sprite Sliced(float border, string drawing, float width, float height, float? below = null, float? above = null)
    {
        var sprite = Draw(drawing, width, height);
        sprite.Border = new(border, below ?? border, border, above ?? border);
        return sprite;
    }

    public static Sprite Draw(string drawing, float width, float height) => Sprite.FromSvg(Encoding.UTF8.GetBytes(
        Invariant($"""<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{drawing}</svg>""")))!;

    static string Invariant(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
