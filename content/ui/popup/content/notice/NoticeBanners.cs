/*
 * Composes three banner sprites of 500 by 131 from SVG drawings. A template method lists file
 * names with left edge, top edge and height; Banner puts sky, sea and a rounded clip around them,
 * and Place turns one entry into a nested svg element. The list order is the painting order, so a
 * later drawing covers an earlier one.
 */
using System.Text;
using Zarvo.Engine;
using static com.popup.info.ResourceLoader;

namespace Zarvo.Content;

/// <summary>The banners of the notices: drawings from ui/art in front of sky and sea. They have no words, so they suit every language.</summary>
static class NoticeBanners
{
    [Template(PathPrefix + "welcome")]
    public static Sprite Welcome() => Banner(
        ("cloud", 30, 8, 44), ("cloud", 400, 14, 34), ("island", 85, 44, 143), ("palm", 150, 8, 88), ("flag", 300, 14, 84), ("mayo", 212, 34, 76),
        ("sailboat", 428, 62, 50));

    [Template(PathPrefix + "battle")]
    public static Sprite Battle() => Banner(
        ("cloud", 14, 10, 38), ("cloud", 410, 6, 42), ("island", 85, 44, 143), ("monkey", 140, 36, 76), ("flag", 232, 10, 88), ("mayo", 284, 34, 78));

    [Template(PathPrefix + "windy_week")]
    public static Sprite WindyWeek() => Banner(
        ("cloud", 20, 12, 40), ("cloud", 330, 4, 46), ("island", 40, 56, 143), ("windmill", 140, 2, 112), ("pine", 96, 56, 56),
        ("sailboat", 350, 56, 62), ("sailboat", 430, 64, 40));

    /// <summary>
    /// The sea starts at 66 and is 65 high, so it ends exactly at 131. Drawings may reach past the
    /// edges, because the clip cuts them off.
    /// </summary>
    static Sprite Banner(params (string File, int Left, int Top, int Height)[] drawings) => Shapes.Draw($"""
        <clipPath id="banner"><rect width="500" height="131" rx="18"/></clipPath>
        <g clip-path="url(#banner)">
          <rect width="500" height="131" fill="#BDE9FF"/><rect y="66" width="500" height="65" fill="{Shapes.Hex(Palette.Shallows)}"/>
          {string.Concat(drawings.Select(Place))}
        </g>
        """, 500, 131);

    /// <summary>
    /// Position and size are written into the drawing's own svg tag, so that tag must not already
    /// have x, y, width, height or preserveAspectRatio: XML forbids repeated attributes. With a
    /// viewBox the drawing scales to the given height and keeps to the left of its 500 wide box.
    /// The mayo of Welcome gets x 212, y 34 and height 76.
    /// </summary>
    static string Place((string File, int Left, int Top, int Height) drawing) =>
        Encoding.UTF8.GetString(Source.ReadBytes($"ui/art/{drawing.File}.svg"))
            .Replace("<svg ", $"""<svg x="{drawing.Left}" y="{drawing.Top}" width="500" height="{drawing.Height}" preserveAspectRatio="xMinYMin" """);
}
