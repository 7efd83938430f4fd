using System.Globalization;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The pictures of the three built-in tips, and the window's icon.</summary>
static class TipPictures
{
    public const float Width = 504, Height = 340;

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

    [Template("texture/tips/internal_tips_03")]
    public static Sprite Rings() => OnTurf(
        Dots("M130 250Q300 230 420 134"), Ring(226, 222), Ring(334, 182), Flag(440, 126), Ball(90, 246, 140));

    [Template("texture/icon")]
    public static Texture Icon() => Shapes.Draw(Ball(64, 64, 128), 128, 128).Texture;

    static Sprite OnTurf(params string[] things) => Shapes.Draw($"""
        <clipPath id="card"><rect width="504" height="340" rx="22"/></clipPath>
        <g clip-path="url(#card)"><rect width="504" height="340" fill="#72C94E"/>
        <path d="M20 -20l-150 380m290 -380l-150 380m290 -380l-150 380m290 -380l-150 380m290 -380l-150 380" stroke="#63BA42" stroke-width="64"/></g>
        {string.Concat(things)}
        """, Width, Height);

    static string Dots(string path) =>
        $"""<path d="{path}" fill="none" stroke="#FFFFFF" stroke-width="12" stroke-linecap="round" stroke-dasharray="0.1 25"/>""";

    static string Ring(int x, int y) => $"""
        <ellipse cx="{x}" cy="{y + 44}" rx="26" ry="7" fill="#22304A" fill-opacity="0.18"/>
        <g fill="none" stroke-width="11"><ellipse cx="{x + 3}" cy="{y}" rx="24" ry="34" stroke="#E0921A"/>
        <ellipse cx="{x}" cy="{y}" rx="24" ry="34" stroke="#FFC233"/></g>
        """;

    static string Flag(int x, int y) => Place("flag", x, y, 0.48f);
    static string Ball(int x, int y, int width) => Place("monkey", x - width / 2f, y - width * 0.46f, width / 240f);

    /// <summary>The elements of a drawing of ui/art, with its origin at this point.</summary>
    static string Place(string file, float x, float y, float scale)
    {
        var svg = Source.Read($"ui/art/{file}.svg");
        var elements = svg[(svg.IndexOf('>') + 1)..svg.LastIndexOf('<')];
        return string.Create(CultureInfo.InvariantCulture, $"""<g transform="translate({x} {y}) scale({scale})">{elements}</g>""");
    }
}
