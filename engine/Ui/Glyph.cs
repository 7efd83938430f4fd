using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>One letter of a typeface.</summary>
sealed class Glyph
{
    public const int Shifts = 4;

    readonly SKTypeface face;
    readonly ushort id;
    readonly bool thickened;

    public Glyph(SKTypeface face, ushort id, bool thickened)
    {
        this.face = face;
        this.id = id;
        this.thickened = thickened;
        using var font = Font.MakeFont(face, 1000);
        font.Embolden = thickened;
        Advance = font.GetGlyphWidths([id])[0] / 1000;
    }

    /// <summary>The distance to the next letter, for a font size of 1.</summary>
    public float Advance { get; }

    /// <summary>The outline of the letter at this font size.</summary>
    public SKPath? Trace(float size, bool slanted = false)
    {
        using var font = Font.MakeFont(face, size);
        font.Embolden = thickened;
        if (slanted) font.SkewX = -0.2f;
        return font.GetGlyphPath(id);
    }

    /// <summary>Draws the letter into the atlas, with a transparent rim of one pixel, unless it is there already.</summary>
    /// <param name="shift">Moves it to the right by this many parts of a pixel. Small letters look unevenly spaced when all are on whole
    /// pixels.</param>
    public GlyphSpot Draw(Atlas atlas, int pixels, bool slanted, int shift)
    {
        if (atlas.Letters.TryGetValue((this, pixels, slanted, shift), out var spot)) return spot;
        using var path = Trace(pixels, slanted);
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

/// <param name="Corner">The lower left corner of the picture in pixels, relative to the start of the letter on the baseline.</param>
readonly record struct GlyphSpot(AtlasSpot Spot, Vec2 Corner, Vec2 Size);
