namespace Zarvo.Engine;

/// <summary>A picture that cameras draw into, in real pixels. A new one is transparent and its depth far.</summary>
public sealed class RenderTarget : Texture
{
    /// <param name="depthBits">24 bring 8 bits of stencil.</param>
    public RenderTarget(int width, int height, int depthBits = 0, PixelFormat format = PixelFormat.Colour, int samples = 1)
        : base(width, height) => throw new NotImplementedException();

    public int DepthBits => throw new NotImplementedException();
    public int Samples => throw new NotImplementedException();

    /// <summary>Reads back at any time, bottom row first.</summary>
    public Texture Read(Rectangle? area = null) => throw new NotImplementedException();
}
