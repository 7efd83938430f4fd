/*
 * Draws its pictures as strings of SVG elements, which are joined in paint order, so that a later
 * piece covers an earlier one. OnTurf sets them on a striped card and Page on a square scene,
 * while the icon goes to Shapes.Draw without a background. Figures and props come from drawings in
 * ui/art through Place, and the rest is written inline.
 */
using System.Globalization;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The pictures of the tips and of a lesson's pages, and the window's icon.</summary>
static class TipPictures
{
    /// <summary>
    /// OnTurf, Page and Hill repeat 504 or 340 in their markup, so a new size must be entered there
    /// too.
    /// </summary>
    public const float Width = 504, Height = 340;

    /// <summary>
    /// The faint line comes first, so that the ball covers its upper end; the circles come last and
    /// cover the lower one.
    /// </summary>
    [Template("texture/tips/internal_tips_01")]
    public static Sprite Pull() => OnTurf(
        """<path d="M212 190L104 268" stroke="#FFFFFF" stroke-opacity="0.4" stroke-width="30"/>""",
        Dots("M280 148Q350 108 420 114"), Flag(440, 122), Ball(214, 176, 150),
        """<circle cx="104" cy="268" r="36" fill="none" stroke="#FFFFFF" stroke-width="4"/><circle cx="104" cy="268" r="23" fill="#FFFFFF"/>""");

    [Template("texture/tips/internal_tips_02")]
    public static Sprite Fly() => OnTurf(
        """
        <rect x="222" y="196" width="60" height="112" rx="12" fill="#D9A866"/><rect x="222" y="176" width="60" height="108" rx="12" fill="#FFF6E3"/>
        """,
        Dots("M70 262Q250 -90 430 240"), Flag(436, 268), Ball(226, 88, 130));

    /// <summary>
    /// The rings are fitted to the curve by hand: at x 227 the dots are at y 231, within the first
    /// ring, which reaches from 188 to 256. Move both together.
    /// </summary>
    [Template("texture/tips/internal_tips_03")]
    public static Sprite Rings() => OnTurf(
        Dots("M130 250Q300 230 420 134"), Ring(226, 222), Ring(334, 182), Flag(440, 126), Ball(90, 246, 140));

    [Template("texture/tips/yell")]
    public static Sprite Yell() => OnTurf(Yelling);

    [Template("texture/tips/spin")]
    public static Sprite Spin() => OnTurf(Dots("M150 250Q420 290 420 140"), Place("palm", 270, 210, 0.7f), Flag(420, 126), Ball(100, 240, 140));

    [Template("texture/tips/hints")]
    public static Sprite Hints() => OnTurf(
        """
        <rect x="250" y="150" width="170" height="110" rx="20" fill="#FF5E5B" stroke="#FFF6E3" stroke-width="8"/>
        <path d="M295 180l26 25l-26 25m52 -50l26 25l-26 25" fill="none" stroke="#FFFFFF" stroke-width="14" stroke-linecap="round"/>
        """, Mouse(392, 96), Ball(110, 210, 150));

    [Template("texture/tips/abilities")]
    public static Sprite Abilities() => OnTurf(
        Dots("M50 280H170Q250 -40 420 250"), Ball(270, 110, 140), Place("sparkle", 150, 50, 0.7f), Place("sparkle", 360, 70, 0.5f), Mouse(130, 200));

    [Template("texture/tips/stars")]
    public static Sprite Stars() => OnTurf(Place("star", 120, 30, 1.2f), Place("star", 264, 30, 1.2f), Flag(340, 290), Ball(200, 250, 130));

    [Template("texture/tips/camera")]
    public static Sprite Camera() => OnTurf(Dots("M70 200Q252 380 434 200"), Ball(252, 150, 160), Mouse(420, 130));

    [Template("texture/tips/guides")]
    public static Sprite Guides() => OnTurf(Dots("M130 260L470 190L250 96"), Ring(340, 200), Flag(236, 126), Ball(90, 256, 130));

    [Template("texture/tips/cups")]
    public static Sprite Cups() => OnTurf(
        """<ellipse cx="360" cy="230" rx="104" ry="52" fill="#22304A" stroke="#FFF6E3" stroke-width="10"/>""",
        Dots("M140 200Q200 190 250 212"), Place("flag", 360, 230, 0.7f), Ball(90, 180, 140));

    [Template("texture/tips/power")]
    public static Sprite Power() => OnTurf(Streaks(250, 180), Ball(330, 170, 180), Place("sparkle", 410, 50, 0.7f));

    public static Sprite HillPage() => Page(Hill + Dots("M60 290Q140 286 190 240") + Flag(400, 136) + Ball(216, 170, 120));
    public static Sprite YellPage() => Page(Yelling);

    [Template("texture/icon")]
    public static Texture Icon() => Shapes.Draw(Ball(64, 64, 128), 128, 128).Texture;

    /// <summary>
    /// The slope goes down to 420, below a card's 340, because Page shifts it by 90: at 510 it
    /// still covers the lower edge at 504.
    /// </summary>
    static string Hill =>
        """<path d="M0 310C220 330 230 120 380 120C450 120 504 150 504 150V420H0Z" fill="#8ED65C"/>""";
    /// <summary>
    /// The ball is 120 wide around x 304, so it begins at 244, and the streaks end 8 units behind
    /// it.
    /// </summary>
    static string Yelling => Hill + Streaks(236, 140) + Flag(430, 146) + Ball(304, 92, 120) + Mouse(100, 200);

    /// <summary>A square picture for a cut-in, with these SVG elements in its middle.</summary>
    static Sprite Page(string things) => Shapes.Draw($"""
        <clipPath id="page"><rect width="504" height="504" rx="22"/></clipPath>
        <g clip-path="url(#page)"><rect width="504" height="504" fill="#8FD8FF"/><rect y="380" width="504" height="124" fill="#72C94E"/>
        <g transform="translate(0 90)">{things}</g></g>
        """, Width, Width);

    /// <summary>Lines behind a fast ball. They end at this point.</summary>
    static string Streaks(int x, int y) =>
        $"""<path d="M{x} {y}h-110m96 -36h-70m70 72h-70" stroke="#FFFFFF" stroke-width="11" stroke-linecap="round"/>""";

    /// <summary>A mouse whose left button is pressed.</summary>
    static string Mouse(int x, int y) => $"""
        <g transform="translate({x} {y})" stroke="#22304A" stroke-width="6" stroke-linejoin="round" stroke-linecap="round">
        <rect x="-34" y="-50" width="68" height="100" rx="32" fill="#FFFFFF"/><path d="M0 -50V-8H-34V-18A32 32 0 0 1 0 -50Z" fill="#FFC233"/>
        <path d="M0 -8H34M-44 -52l-14 -12M-24 -64l-6 -16"/></g>
        """;

    /// <summary>
    /// Only the turf and its stripes are clipped to the round corners. Each stripe starts 140 units
    /// right of the last, as the pen goes back 150 and then on 290.
    /// </summary>
    static Sprite OnTurf(params string[] things) => Shapes.Draw($"""
        <clipPath id="card"><rect width="504" height="340" rx="22"/></clipPath>
        <g clip-path="url(#card)"><rect width="504" height="340" fill="#72C94E"/>
        <path d="M20 -20l-150 380m290 -380l-150 380m290 -380l-150 380m290 -380l-150 380m290 -380l-150 380" stroke="#63BA42" stroke-width="64"/></g>
        {string.Concat(things)}
        """, Width, Height);

    /// <summary>
    /// The dashes are only 0.1 long, so their round caps make them dots as wide as the stroke, 12,
    /// about 25 apart.
    /// </summary>
    static string Dots(string path) =>
        $"""<path d="{path}" fill="none" stroke="#FFFFFF" stroke-width="12" stroke-linecap="round" stroke-dasharray="0.1 25"/>""";

    static string Ring(int x, int y) => $"""
        <ellipse cx="{x}" cy="{y + 44}" rx="26" ry="7" fill="#22304A" fill-opacity="0.18"/>
        <g fill="none" stroke-width="11"><ellipse cx="{x + 3}" cy="{y}" rx="24" ry="34" stroke="#E0921A"/>
        <ellipse cx="{x}" cy="{y}" rx="24" ry="34" stroke="#FFC233"/></g>
        """;

    static string Flag(int x, int y) => Place("flag", x, y, 0.48f);
    /// <summary>
    /// The drawing counts as 240 units wide, x is its middle, and y is 46 % of the width below its
    /// origin. Ball(214, 176, 150) puts the origin at (139, 107) with a scale of 0.625.
    /// </summary>
    static string Ball(int x, int y, int width) => Place("monkey", x - width / 2f, y - width * 0.46f, width / 240f);

    /// <summary>The SVG elements of a drawing in ui/art, with its origin at this point.</summary>
    static string Place(string file, float x, float y, float scale)
    {
        var svg = Source.Read($"ui/art/{file}.svg");
        // Keeps what is between the first tag and the last one. The file must therefore begin with
        // its svg tag, without an XML declaration, and end with the closing one.
        var elements = svg[(svg.IndexOf('>') + 1)..svg.LastIndexOf('<')];
        // With a decimal comma from the player's culture, scale(0.48) would become scale(0,48),
        // which SVG reads as two factors.
        return string.Create(CultureInfo.InvariantCulture, $"""<g transform="translate({x} {y}) scale({scale})">{elements}</g>""");
    }
}
