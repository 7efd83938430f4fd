namespace Zarvo.Engine;

public enum TextureFilter { Smooth, Sharp }
public enum TextureWrap { Clamp, Repeat, Mirror }

/// <summary>RGBA pixels, bottom row first.</summary>
public class Texture : Asset
{
    public Texture(int width, int height) => throw new NotImplementedException();

    public int Width => throw new NotImplementedException();
    public int Height => throw new NotImplementedException();
    public TextureFilter Filter { get; set; }
    public TextureWrap Wrap { get; set; }
    public bool HasMipMaps { get; init; }

    /// <summary>Four bytes for each pixel.</summary>
    public virtual ReadOnlySpan<byte> Pixels => throw new NotImplementedException();
    public void SetPixels(ReadOnlySpan<byte> rgba) => throw new NotImplementedException();

    /// <summary>Counted from the lower left, row by row.</summary>
    public Colour this[int pixel] { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public Texture Copy() => throw new NotImplementedException();

    /// <summary>PNG has its top row first; both ways turn the rows.</summary>
    public byte[] ToPng() => throw new NotImplementedException();
    /// <summary>Null for bytes that are no picture.</summary>
    public static Texture? FromPng(ReadOnlySpan<byte> png) => throw new NotImplementedException();
}
