using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Zarvo.Engine;

/// <param name="Left">In pixels, like the others: the parts of a sliced picture that keep their size.</param>
public readonly record struct Border(float Left, float Bottom, float Right, float Top);

/// <summary>A rectangle of a texture, or a drawing that is rasterised at the size in which it is shown.</summary>
public sealed class Sprite : Asset
{
    readonly SKPicture? drawing;
    readonly SKRect drawn;
    Texture? texture;

    /// <param name="area">Pixels, counted from the lower left corner.</param>
    public Sprite(Texture texture, Rectangle? area = null)
    {
        this.texture = texture;
        Area = area ?? new(0, 0, texture.Width, texture.Height);
    }

    Sprite(SKPicture drawing, SKRect drawn)
    {
        (this.drawing, this.drawn) = (drawing, drawn);
        Area = new(0, 0, drawn.Width, drawn.Height);
    }

    public Vec2 Size => Area.Size;
    /// <summary>Of a drawing: a picture of it in its own size.</summary>
    public Texture Texture => texture ??= Rasterise();
    public Rectangle Area { get; }
    public Vec2 Pivot { get; set; } = new(0.5f, 0.5f);
    public Border Border { get; set; }

    internal bool IsDrawing => drawing is not null;

    /// <summary>Null when it is no SVG.</summary>
    public static Sprite? FromSvg(ReadOnlySpan<byte> svg)
    {
        using var file = new SKSvg();
        try
        {
            if (file.FromSvg(Encoding.UTF8.GetString(svg)) is null) return null;
        }
        catch (System.Xml.XmlException) { return null; }
        // The file's picture goes with the file; a recording of it stays.
        var area = file.Picture!.CullRect;
        if (area.IsEmpty) return null;
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(area).DrawPicture(file.Picture);
        return new(recorder.EndRecording(), area);
    }

    /// <summary>The drawing in so many pixels, from the atlas when somebody has asked for it before.</summary>
    internal AtlasSpot In(Atlas atlas, int width, int height)
    {
        if (atlas.Drawings.TryGetValue((this, width, height), out var spot)) return spot;
        using var picture = Draw(width, height);
        spot = atlas.Add(picture);
        return atlas.Drawings[(this, width, height)] = spot;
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
        var made = new Texture(width, height) { Name = Name };
        made.Put(0, 0, width, height, Atlas.Pixels(picture));
        return made;
    }
}
