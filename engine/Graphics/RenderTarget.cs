namespace Zarvo.Engine;

/// <summary>A picture that cameras draw into, with its size in real pixels. It starts transparent, and with the farthest depth.</summary>
public sealed class RenderTarget : Texture
{
    /// <param name="depthBits">0 is no depth buffer; 24 include 8 bits of stencil.</param>
    public RenderTarget(int width, int height, int depthBits = 0, PixelFormat format = PixelFormat.Colour, int samples = 1)
        : base(width, height, [])
    {
        DepthBits = depthBits;
        Format = format;
        Samples = Math.Max(1, samples);
    }

    public int DepthBits { get; }
    public PixelFormat Format { get; }
    public int Samples { get; }

    public override ReadOnlySpan<byte> Pixels => Read().Pixels;

    /// <summary>Reads pixels at any time; the bottom row comes first.</summary>
    public Texture Read(Rectangle? area = null) => Graphics.Device.Read(this, area ?? new(0, 0, Width, Height));
}
