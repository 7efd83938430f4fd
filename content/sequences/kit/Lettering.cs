using Zarvo.Engine;
using static System.FormattableString;

namespace Zarvo.Content;

/// <summary>Fixed words drawn as pictures: heavy letters that go from white to gold, in a thick outline.</summary>
public static class Lettering
{
    /// <param name="size">The height of the font, in canvas units.</param>
    /// <param name="foot">The colour at the foot of the letters.</param>
    /// <param name="rim">Adds a white rim around the outline.</param>
    public static RectNode Word(string name, string text, float size, float x = 0, float y = 0, string foot = "#FFD24A", bool rim = true)
    {
        var picture = Draw(text, size, foot, rim);
        return Kit.Area(name, picture.Size.X, picture.Size.Y, x, y).With(new Image { Sprite = picture, TakesTouches = false });
    }

    /// <summary>The picture of a <see cref="Word"/> alone.</summary>
    public static Sprite Draw(string text, float size, string foot, bool rim)
    {
        var (path, box) = Font.Default.Trace(text, size, bold: true, spacing: size * 0.01f);
        float ink = size * 0.17f, white = rim ? size * 0.29f : ink, drop = size * 0.05f, margin = white / 2 + drop + 2;
        float width = MathF.Ceiling(box.Width + 2 * margin), height = MathF.Ceiling(box.Height + 2 * margin);
        return Shapes.Draw(Invariant($"""
            <linearGradient id="face" x1="0" y1="0" x2="0" y2="1">
              <stop offset="0.15" stop-color="#FFFFFF"/><stop offset="0.85" stop-color="{foot}"/>
            </linearGradient>
            <g transform="translate({margin - box.X} {margin - box.Y})" stroke-linejoin="round">
              {Stroke("#FFFFFF", rim ? white : 0, 0)}{Stroke("#FFFFFF", rim ? white : 0, drop)}
              {Stroke("#22304A", ink, drop)}{Stroke("#22304A", ink, 0)}
              <path d="{path}" fill="url(#face)"/>
            </g>
            """), width, height);

        string Stroke(string colour, float thickness, float down) =>
            Invariant($"""<path d="{path}" transform="translate(0 {down})" fill="{colour}" stroke="{colour}" stroke-width="{thickness}"/>""");
    }
}
