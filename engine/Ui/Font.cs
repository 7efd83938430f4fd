using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>A typeface, with other ones for the letters that it lacks.</summary>
public sealed class Font : Asset
{
    static readonly Lazy<Font> standard = new(() =>
    {
        Font emoji = new(Carried("Emoji"));
        return new(Carried("Regular"), emoji) { Heavy = new(Carried("Heavy"), emoji), Name = "default", IsShared = true };
    });

    readonly SKTypeface face;
    readonly SKFont measure;
    readonly Font[] fallbacks;
    readonly Dictionary<int, Glyph> glyphs = [];

    public Font(byte[] file, params Font[] fallbacks) : this(SKData.CreateCopy(file), fallbacks) { }

    Font(SKData file, params Font[] fallbacks)
    {
        using (file) face = SKTypeface.FromData(file) ?? throw new ArgumentException("These bytes are no font.", nameof(file));
        this.fallbacks = fallbacks;
        measure = MakeFont(face, 1);
        measure.GetFontMetrics(out var metrics);
        Ascent = -metrics.Ascent;
        Descent = metrics.Descent;
    }

    /// <summary>Shares the typeface and settings of another font.</summary>
    internal Font(Font other)
    {
        face = other.face;
        measure = other.measure;
        fallbacks = other.fallbacks;
        Heavy = other.Heavy;
        Ascent = other.Ascent;
        Descent = other.Descent;
    }

    /// <summary>The font that comes with the engine, for Latin, Japanese and emoji.</summary>
    public static Font Default => standard.Value;

    /// <summary>The font for bold text. Without one, the letters are thickened.</summary>
    public Font? Heavy { get; init; }

    /// <summary>The height above the baseline, and that below it, for a font size of 1.</summary>
    internal float Ascent { get; }
    internal float Descent { get; }

    /// <summary>The outlines of one line of text as SVG path data, and the box around them. The baseline is at 0 and y points down.</summary>
    /// <param name="spacing">Extra distance between the letters.</param>
    public (string Path, Rectangle Box) Trace(string text, float size, bool bold = false, float spacing = 0)
    {
        using var letters = new SKPathBuilder();
        var x = 0f;
        foreach (var letter in text.EnumerateRunes())
        {
            var glyph = Find(letter, bold);
            using var outline = glyph.Trace(size);
            if (outline is not null) letters.AddPath(outline, x, 0);
            x += glyph.Advance * size + spacing;
        }
        using var line = letters.Detach();
        var box = line.TightBounds;
        return (line.ToSvgPathData(), new(box.Left, box.Top, box.Width, box.Height));
    }

    internal Glyph Find(Rune letter, bool bold)
    {
        var key = bold ? -letter.Value : letter.Value;
        if (glyphs.TryGetValue(key, out var glyph)) return glyph;
        if (bold && Heavy?.Search(letter) is { } heavy) glyph = new(heavy.Face, heavy.Id, thickened: false);
        // A letter that no typeface has is shown as a box, the first glyph of this one.
        else glyph = Search(letter) is { } found ? new(found.Face, found.Id, bold) : new(face, 0, bold);
        return glyphs[key] = glyph;
    }

    internal static SKFont MakeFont(SKTypeface face, float size) => new(face, size)
    {
        Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
    };

    /// <summary>Finds the typeface that has a letter: this one or a fallback. Null when none has it.</summary>
    internal (SKTypeface Face, ushort Id)? Search(Rune letter)
    {
        if (measure.GetGlyph(letter.Value) is not 0 and var id) return (face, id);
        foreach (var fallback in fallbacks)
            if (fallback.Search(letter) is { } found) return found;
        return null;
    }

    /// <summary>Reads a font file inside the program where it lies in memory, without a copy.</summary>
    static unsafe SKData Carried(string weight)
    {
        var stream = (UnmanagedMemoryStream)Assembly.GetExecutingAssembly().GetManifestResourceStream($"Font.{weight}.ttf")!;
        return SKData.Create((nint)stream.PositionPointer, (int)stream.Length);
    }
}
