using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Zarvo.Engine;

/// <param name="Left">Like the others in pixels: the edges of a sliced picture, which are not stretched.</param>
public readonly record struct Border(float Left, float Bottom, float Right, float Top);

/// <summary>A picture for widgets: a rectangle of a texture, or a vector drawing that is rasterised at the size in which it is shown.</summary>
public sealed class Sprite : Asset
{
    readonly SKPicture? drawing;
    readonly SKRect drawn;
    readonly bool isUnhurried;
    Texture? texture;
    /// <summary>The latest picture of this sprite that was too large for the atlas.</summary>
    ((object?, Rectangle, int, int, int) Key, AtlasSpot Spot) large;
    Atlas? latestAtlas;

    /// <param name="area">The rectangle in pixels, from the lower left corner; the whole texture unless given.</param>
    public Sprite(Texture texture, Rectangle? area = null)
    {
        this.texture = texture;
        Area = area ?? new(0, 0, texture.Width, texture.Height);
    }

    Sprite(SKPicture drawing, SKRect drawn, bool isUnhurried = false)
    {
        this.drawing = drawing;
        this.drawn = drawn;
        this.isUnhurried = isUnhurried;
        Area = new(0, 0, drawn.Width, drawn.Height);
    }

    public Vec2 Size => Area.Size;
    /// <summary>The texture. For a drawing it is a picture of it in its own size.</summary>
    public Texture Texture => texture ??= Rasterise();
    public Rectangle Area { get; }
    public Vec2 Pivot { get; set; } = new(0.5f, 0.5f);
    public Border Border { get; set; }
    /// <summary>The longest side of a drawing's picture in pixels. A soft drawing that is shown large can do with fewer than it covers.</summary>
    public int MostPixels { get; set; } = 4096;

    /// <summary>Whether it goes through the atlas. Textures that change all the time, are very large or are not smoothed do not.</summary>
    internal bool IsPacked => drawing is not null
        || texture is { Filter: TextureFilter.Smooth } and not RenderTarget && MathF.Max(Area.Width, Area.Height) <= Atlas.LargestPicture;

    /// <summary>Changes with the picture.</summary>
    internal int Version => drawing is null ? Texture.Version : 0;

    /// <summary>Null when the file is no SVG.</summary>
    public static Sprite? FromSvg(ReadOnlySpan<byte> svg)
    {
        using var file = new SKSvg();
        SKPicture? picture;
        try { picture = file.FromSvg(Encoding.UTF8.GetString(svg)); }
        catch (System.Xml.XmlException) { return null; }
        if (picture is not { CullRect: { IsEmpty: false } area }) return null;
        // The picture is freed together with the file, so a recording of it is kept.
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(area).DrawPicture(picture);
        return new(recorder.EndRecording(), area);
    }

    /// <summary>
    /// The same drawing, for images that fade in. Its large pictures are drawn on another thread, so that no step waits for them, and
    /// appear when they are ready.
    /// </summary>
    public Sprite Unhurried()
    {
        if (drawing is null) throw new InvalidOperationException("Only drawings are drawn.");
        return new(drawing, drawn, isUnhurried: true) { Name = Name, MostPixels = MostPixels };
    }

    /// <summary>The picture at this size in pixels. It is drawn into the atlas when it is first asked for.</summary>
    internal AtlasSpot In(Atlas atlas, Vec2 size)
    {
        // When the program starts again in the same process, the texture of the large picture no longer exists.
        if (latestAtlas != atlas)
        {
            latestAtlas = atlas;
            large = default;
        }
        int width = Pixels(size.X, Area.Width), height = Pixels(size.Y, Area.Height);
        var key = (drawing ?? (object)Texture, Area, Version, width, height);
        if (atlas.Sprites.TryGetValue(key, out var spot)) return spot;
        if (large.Key == key) return large.Spot;
        var isLarge = !Atlas.Takes(width, height);
        if (isLarge && isUnhurried) spot = DrawBesideGame(width, height);
        else
        {
            using var picture = drawing is null ? Resample(width, height) : Draw(width, height);
            spot = atlas.Add(picture);
        }
        if (isLarge) large = (key, spot);
        else atlas.Sprites[key] = spot;
        return spot;

        // A texture is never enlarged, since that would not make it sharper.
        int Pixels(float length, float own) =>
            Math.Clamp((int)MathF.Ceiling(MathF.Abs(length) - 0.01f), 1, drawing is null ? (int)own : MostPixels);
    }

    AtlasSpot DrawBesideGame(int width, int height)
    {
        AtlasPage page = new(width, height);
        SKBitmap pixels = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        pixels.Erase(SKColors.Transparent);
        page.Put(0, 0, pixels);
        SKBitmap? drawn = null;
        App.RunInBackground(() =>
        {
            using var picture = Draw(width, height);
            drawn = Atlas.ToPixels(picture);
        }, () =>
        {
            if (drawn is not null) page.Put(0, 0, drawn);
        });
        return new(page, Rectangle.Unit);
    }

    SKBitmap Resample(int width, int height)
    {
        int left = (int)Area.X, bottom = (int)Area.Y;
        using var area = new SKBitmap(new SKImageInfo((int)Area.Width, (int)Area.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (var row = 0; row < area.Height; row++)
        {
            var first = (bottom + area.Height - 1 - row) * Texture.Width + left;
            Texture.Pixels.Slice(first * 4, area.Width * 4).CopyTo(area.GetPixelSpan()[(row * area.RowBytes)..]);
        }
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(picture);
        using var image = SKImage.FromBitmap(area);
        canvas.Clear(SKColors.Transparent);
        var smoothing = width == area.Width && height == area.Height
            ? new SKSamplingOptions(SKFilterMode.Nearest) : new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        canvas.DrawImage(image, new SKRect(0, 0, width, height), smoothing);
        return picture;
    }

    SKBitmap Draw(int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(width / drawn.Width, height / drawn.Height);
        canvas.Translate(-drawn.Left, -drawn.Top);
        canvas.DrawPicture(drawing!);
        return bitmap;
    }

    Texture Rasterise()
    {
        int width = Math.Max(1, (int)MathF.Ceiling(drawn.Width)), height = Math.Max(1, (int)MathF.Ceiling(drawn.Height));
        using var picture = Draw(width, height);
        using var pixels = Atlas.ToPixels(picture);
        var made = new Texture(width, height) { Name = Name };
        made.SetPixels(pixels.GetPixelSpan());
        return made;
    }
}
