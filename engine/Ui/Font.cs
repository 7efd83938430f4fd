using System.Reflection;
using System.Text;
using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>A typeface with others for the letters that it lacks.</summary>
public sealed class Font : Asset
{
    static readonly Lazy<Font> standard = new(() => new(Carried("Regular"))
    {
        Heavy = new(Carried("Heavy")), Name = "default", IsShared = true,
    });

    readonly SKTypeface face;
    readonly SKFont measure;
    readonly Font[] fallbacks;
    readonly Dictionary<int, Glyph> glyphs = [];

    public Font(byte[] file, params Font[] fallbacks)
    {
        using var data = SKData.CreateCopy(file);
        face = SKTypeface.FromData(data) ?? throw new ArgumentException("These bytes are no font.", nameof(file));
        this.fallbacks = fallbacks;
        measure = MakeFont(face, 1);
        measure.GetFontMetrics(out var metrics);
        (Ascent, Descent) = (-metrics.Ascent, metrics.Descent);
    }

    /// <summary>With the letters of another one.</summary>
    internal Font(Font other)
    {
        (face, measure, fallbacks, Heavy) = (other.face, other.measure, other.fallbacks, other.Heavy);
        (Ascent, Descent) = (other.Ascent, other.Descent);
    }

    /// <summary>Carried by the engine: Latin and Japanese.</summary>
    public static Font Default => standard.Value;

    /// <summary>For bold text; without one the letters are thickened.</summary>
    public Font? Heavy { get; init; }

    /// <summary>For a size of 1: from the upper edge of a line to where the letters stand, and from there to the lower edge.</summary>
    internal float Ascent { get; }
    internal float Descent { get; }

    internal Glyph Find(Rune letter, bool bold)
    {
        var key = bold ? -letter.Value : letter.Value;
        if (glyphs.TryGetValue(key, out var glyph)) return glyph;
        if (bold && Heavy?.Search(letter) is { } heavy) glyph = new(heavy.Face, heavy.Id, thickened: false);
        // What no face has is a box: the first glyph of this one.
        else glyph = Search(letter) is { } found ? new(found.Face, found.Id, bold) : new(face, 0, bold);
        return glyphs[key] = glyph;
    }

    internal static SKFont MakeFont(SKTypeface face, float size) => new(face, size)
    {
        Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias,
    };

    (SKTypeface Face, ushort Id)? Search(Rune letter)
    {
        if (measure.GetGlyph(letter.Value) is not 0 and var id) return (face, id);
        foreach (var fallback in fallbacks)
            if (fallback.Search(letter) is { } found) return found;
        return null;
    }

    static byte[] Carried(string weight)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"Font.{weight}.ttf")!;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        return file;
    }
}

/// <summary>One letter of one face.</summary>
sealed class Glyph
{
    public const int Shifts = 4;

    readonly SKTypeface face;
    readonly ushort id;
    readonly bool thickened;

    public Glyph(SKTypeface face, ushort id, bool thickened)
    {
        (this.face, this.id, this.thickened) = (face, id, thickened);
        using var font = Font.MakeFont(face, 1000);
        font.Embolden = thickened;
        Advance = font.GetGlyphWidths([id])[0] / 1000;
    }

    /// <summary>The way to the next letter, for a size of 1.</summary>
    public float Advance { get; }

    /// <summary>The letter in this size, with a clear rim of one pixel.</summary>
    /// <param name="shift">To the right, in parts of a pixel: small letters look uneven when each stands on a whole one.</param>
    public GlyphSpot Draw(Atlas atlas, int pixels, bool slanted, int shift)
    {
        if (atlas.Letters.TryGetValue((this, pixels, slanted, shift), out var spot)) return spot;
        using var font = Font.MakeFont(face, pixels);
        font.Embolden = thickened;
        if (slanted) font.SkewX = -0.2f;
        using var path = font.GetGlyphPath(id);
        var bounds = path?.TightBounds ?? SKRect.Empty;
        var along = shift / (float)Shifts;
        int left = (int)MathF.Floor(bounds.Left + along) - 1, top = (int)MathF.Floor(bounds.Top) - 1;
        int right = (int)MathF.Ceiling(bounds.Right + along) + 1, bottom = (int)MathF.Ceiling(bounds.Bottom) + 1;

        using var picture = new SKBitmap(new SKImageInfo(right - left, bottom - top, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(along - left, -top);
        if (path is not null) canvas.DrawPath(path, paint);
        spot = new(atlas.Add(picture), new(left, -bottom), new(right - left, bottom - top));
        return atlas.Letters[(this, pixels, slanted, shift)] = spot;
    }
}

/// <param name="Corner">The lower left corner in pixels, seen from where the letter stands.</param>
readonly record struct GlyphSpot(AtlasSpot Spot, Vec2 Corner, Vec2 Size);
