using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>An animated WebP, decoded frame by frame into one texture.</summary>
public sealed class Movie : IDisposable
{
    readonly SKCodec codec;
    readonly SKBitmap picture;
    readonly byte[] pixels;
    /// <summary>When each frame ends, in seconds.</summary>
    readonly double[] ends;
    int shown = -1;

    Movie(SKCodec codec)
    {
        this.codec = codec;
        picture = new(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        pixels = new byte[picture.ByteCount];
        Texture = new(picture.Width, picture.Height);
        var seconds = 0.0;
        ends = Array.ConvertAll(codec.FrameInfo, frame => seconds += frame.Duration / 1000.0);
    }

    public Texture Texture { get; }

    /// <summary>How long the animation is, in seconds.</summary>
    public double Length => ends[^1];

    /// <summary>Null when the file is no animated WebP, or too large.</summary>
    public static Movie? FromWebP(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        var codec = SKCodec.Create(data);
        if (codec is { FrameCount: > 0 } && (long)codec.Info.Width * codec.Info.Height <= Texture.MostDecodedPixels) return new(codec);
        codec?.Dispose();
        return null;
    }

    /// <summary>Puts the frame that is shown at this second into the texture. False when the file is damaged there.</summary>
    public bool Show(double seconds)
    {
        var wanted = Math.Min(~Array.BinarySearch(ends, seconds + 1e-6) is >= 0 and var next ? next : shown + 1, ends.Length - 1);
        if (wanted == shown) return true;
        if (wanted < shown) shown = -1;
        // A frame holds only what has changed since the one before, so all frames up to it are decoded in order.
        for (; shown < wanted; shown++)
            if (codec.GetPixels(picture.Info, picture.GetPixels(), new SKCodecOptions(shown + 1, shown)) != SKCodecResult.Success) return false;
        Texture.TurnRows(picture.GetPixelSpan(), pixels, picture.RowBytes);
        Texture.SetPixels(pixels);
        return true;
    }

    public void Dispose()
    {
        codec.Dispose();
        picture.Dispose();
        Texture.Destroy();
    }
}
