using System.Runtime.InteropServices;
using System.Text;

namespace Zarvo.Engine;

public enum TextAlign { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

/// <param name="Width">The width at which lines wrap; 0 does not wrap.</param>
public sealed record TextSettings(
    Font? Font = null, float Size = 28, bool Bold = false, bool Italic = false, float LineSpacing = 1, float Width = 0);

/// <summary>
/// Shows plain text. There is no markup, because names of other players are shown. Each character is one quad, which is six vertices.
/// Blanks have an empty quad, line feeds none.
/// </summary>
public sealed class Text : Widget
{
    // Shared by all texts, which are laid out one after the other on the main thread.
    static readonly List<TextLine> lines = [];

    string content = "";
    Font font = Font.Default;
    float size = 28, minSize, lineSpacing = 1;
    bool bold, italic, wrap, shortens;
    TextAlign align = TextAlign.Middle;
    Sharpness sharpness;
    Texture? page;

    public string Content { get => content; set => Set(ref content, value ?? ""); }
    public Font Font { get => font; set => Set(ref font, value); }
    public float Size { get => size; set => Set(ref size, value); }
    /// <summary>A text that does not fit its rectangle is shown smaller, but not below this size; 0 never shrinks.</summary>
    public float MinSize { get => minSize; set => Set(ref minSize, value); }
    /// <summary>Whether a single line that is too long even at the smallest size ends in "…", instead of running out of its rectangle.</summary>
    public bool Shortens { get => shortens; set => Set(ref shortens, value); }
    public bool Bold { get => bold; set => Set(ref bold, value); }
    public bool Italic { get => italic; set => Set(ref italic, value); }
    public TextAlign Align { get => align; set => Set(ref align, value); }
    public bool Wrap { get => wrap; set => Set(ref wrap, value); }
    public float LineSpacing { get => lineSpacing; set => Set(ref lineSpacing, value); }

    /// <summary>The size that the text needs. When it wraps, it does so at the width of its rectangle.</summary>
    public Vec2 Needed => Measure(content, font, size, bold, lineSpacing, wrap ? Rect.Area.Width : 0);

    public static Vec2 Measure(string text, TextSettings settings) => Measure(
        text, settings.Font ?? Font.Default, settings.Size, settings.Bold, settings.LineSpacing, settings.Width);

    static Vec2 Measure(string text, Font font, float size, bool bold, float lineSpacing, float width)
    {
        TextLine.Break(text, font, size, bold, width, lines);
        var widest = 0f;
        foreach (var line in lines) widest = MathF.Max(widest, line.Width);
        return new(widest, HeightOf(lines.Count, font, size, lineSpacing));
    }

    static float HeightOf(int lines, Font font, float size, float lineSpacing) =>
        (font.Ascent + font.Descent) * size * (1 + (lines - 1) * lineSpacing);

    float FittingSize()
    {
        if (minSize <= 0 || minSize >= size) return size;
        var room = Rect.Area.Size;
        if (!wrap) return Needed.X > room.X ? MathF.Max(minSize, MathF.Floor(size * room.X / Needed.X)) : size;
        var fitting = size;
        while (fitting > minSize
            && (Measure(content, font, fitting, bold, lineSpacing, room.X).Y > room.Y || TextLine.CutsWord(content, lines))) fitting--;
        return fitting;
    }

    string Shortened(float size)
    {
        var shown = content;
        for (var length = content.Length; length > 0 && Measure(shown, font, size, bold, lineSpacing, 0).X > Rect.Area.Width;)
        {
            length -= length > 1 && char.IsSurrogatePair(content, length - 2) ? 2 : 1;
            shown = content[..length].TrimEnd() + "…";
        }
        return shown;
    }

    /// <summary>
    /// For centred text: the smallest width that needs no more lines and no worse breaks than the given one, so that the lines get equally
    /// long.
    /// </summary>
    float EvenWidth(float width, float size)
    {
        if ((int)align % 3 != 1) return width;
        var poorBreaks = TextLine.Break(content, font, size, bold, width, lines);
        var count = lines.Count;
        var tooNarrow = width / 2;
        while (count > 1 && width - tooNarrow > size / 4)
        {
            var middle = (width + tooNarrow) / 2;
            if (TextLine.Break(content, font, size, bold, middle, lines) > poorBreaks || lines.Count > count) tooNarrow = middle;
            else width = middle;
        }
        return width;
    }

    internal override Texture? Source => page;

    internal override void Show(float density)
    {
        if (content.Length > 0 && sharpness.Needs(density)) MarkDirty();
    }

    protected internal override void Build(List<UiVertex> triangles)
    {
        page = null;
        if (content.Length == 0) return;
        var size = FittingSize();
        var shown = shortens && !wrap ? Shortened(size) : content;
        var atlas = App.Current.Layout.Atlas;
        // Letters are drawn at a whole number of pixels. Small ones may start between two pixels.
        var density = sharpness.Density;
        var pixels = Math.Clamp((int)MathF.Round(size * density), 1, 512);
        var pixel = 1 / density;
        var shifts = pixels < 40 ? Glyph.Shifts : 1;

        var rect = Rect.Area;
        TextLine.Break(shown, font, size, bold, wrap ? EvenWidth(rect.Width, size) : 0, lines);
        var across = (int)align % 3 * 0.5f;
        var down = (int)align / 3 * 0.5f;
        var top = rect.Y + rect.Height - (rect.Height - HeightOf(lines.Count, font, size, lineSpacing)) * down;
        var baseline = top - font.Ascent * size;
        foreach (var line in CollectionsMarshal.AsSpan(lines))
        {
            var x = rect.X + (rect.Width - line.Width) * across;
            var y = MathF.Round(baseline / pixel) * pixel;
            foreach (var letter in shown.AsSpan(line.Start, line.Length).EnumerateRunes())
            {
                if (letter.Value == '\r') continue;
                var glyph = font.Find(letter, bold);
                var advance = glyph.Advance * size;
                if (Rune.IsWhiteSpace(letter))
                {
                    Vec2 from = new(x, y), to = new(x + advance, y);
                    AddQuad(triangles, Colour, from, to, to, from, default, default, default, default);
                }
                else
                {
                    var place = (int)MathF.Round(x / pixel * shifts);
                    var whole = (int)MathF.Floor(place / (float)shifts);
                    var drawn = glyph.Draw(atlas, pixels, italic, place - whole * shifts);
                    page ??= drawn.Spot.Page;
                    var min = new Vec2(whole * pixel, y) + drawn.Corner * pixel;
                    var max = min + drawn.Size * pixel;
                    var uv = drawn.Spot.Uv;
                    AddQuad(triangles, Colour,
                        new(min.X, max.Y), max, new(max.X, min.Y), min,
                        new(uv.X, uv.Y + uv.Height), uv.Max, new(uv.X + uv.Width, uv.Y), uv.Min);
                }
                x += advance;
            }
            baseline -= (font.Ascent + font.Descent) * size * lineSpacing;
        }
    }
}
