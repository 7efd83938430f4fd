using SkiaSharp;

namespace Zarvo.Engine;

public enum TextureFilter { Smooth, Sharp }
public enum TextureWrap { Clamp, Repeat, Mirror }

/// <summary>RGBA pixels. The bottom row comes first.</summary>
public class Texture : Asset
{
    byte[] pixels;

    public Texture(int width, int height) : this(width, height, new byte[width * height * 4]) { }

    private protected Texture(int width, int height, byte[] pixels)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFilter Filter { get; set; }
    public TextureWrap Wrap { get; set; }
    public bool HasMipMaps { get; init; }

    /// <summary>One white pixel, for materials without a texture.</summary>
    internal static Texture White { get; } = new(1, 1, [255, 255, 255, 255]) { Name = "white", IsShared = true };

    /// <summary>The copy on the graphics card.</summary>
    internal GpuTexture? Gpu { get; set; }
    internal int Version { get; private set; }

    /// <summary>Red, green, blue and alpha of each pixel, one byte each.</summary>
    public virtual ReadOnlySpan<byte> Pixels => pixels;

    public void SetPixels(ReadOnlySpan<byte> rgba)
    {
        if (rgba.Length != pixels.Length) throw new ArgumentException($"{Width} × {Height} pixels need {pixels.Length} bytes, not {rgba.Length}.");
        rgba.CopyTo(pixels);
        Change();
    }

    /// <summary>The colour of a pixel. Pixels are counted row by row from the lower left.</summary>
    public Colour this[int pixel]
    {
        get
        {
            var p = Pixels.Slice(pixel * 4, 4);
            return new(p[0] / 255f, p[1] / 255f, p[2] / 255f, p[3] / 255f);
        }
        set
        {
            var p = pixels.AsSpan(pixel * 4, 4);
            p[0] = Byte(value.R);
            p[1] = Byte(value.G);
            p[2] = Byte(value.B);
            p[3] = Byte(value.A);
            Change();
        }
    }

    public Texture Copy() => new(Width, Height, Pixels.ToArray()) { Name = Name, Filter = Filter, Wrap = Wrap, HasMipMaps = HasMipMaps };

    /// <summary>Encodes the picture. PNG files start with the top row, so the rows are reversed, as in <see cref="FromPng"/>.</summary>
    public byte[] ToPng()
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        TurnRows(Pixels, bitmap.GetPixelSpan(), Width * 4);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>The most pixels that are decoded. A small file may claim any size, so this is checked before the memory is allocated.</summary>
    internal const int MostDecodedPixels = 4096 * 4096;

    /// <summary>Null when the file is no picture, or too large.</summary>
    public static Texture? FromPng(ReadOnlySpan<byte> png)
    {
        using var data = SKData.CreateCopy(png);
        using var codec = SKCodec.Create(data);
        if (codec is null || (long)codec.Info.Width * codec.Info.Height > MostDecodedPixels) return null;
        SKImageInfo info = new(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var bitmap = new SKBitmap(info);
        if (codec.GetPixels(info, bitmap.GetPixels()) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return null;
        var pixels = new byte[info.Width * info.Height * 4];
        TurnRows(bitmap.GetPixelSpan(), pixels, info.Width * 4);
        return new(info.Width, info.Height, pixels) { HasMipMaps = true };
    }

    internal static Texture Of(int width, int height, byte[] pixels) => new(width, height, pixels);

    protected override void Free()
    {
        Gpu?.Delete();
        Gpu = null;
    }

    private protected void Change() => Version++;

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    internal static void TurnRows(ReadOnlySpan<byte> from, Span<byte> to, int row)
    {
        for (int source = from.Length - row, target = 0; source >= 0; source -= row, target += row)
            from.Slice(source, row).CopyTo(to[target..]);
    }
}
