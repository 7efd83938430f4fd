using Zarvo.Engine;

namespace gif;

/// <summary>A picture of RGBA pixels. Read back from the screen it has its bottom row first.</summary>
public sealed class Frame
{
    int _width, _height;
    byte[]? _pixels;

    public int GetWidth() => _width;
    public int GetHeight() => _height;
    /// <summary>Four bytes for each pixel, row by row.</summary>
    public byte[]? GetPixels() => _pixels;

    public bool Initialize(Texture? texture)
    {
        if (texture == null) return false;
        _width = texture.Width;
        _height = texture.Height;
        _pixels = texture.Pixels.ToArray();
        return true;
    }

    public void Shutdown()
    {
        _width = 0;
        _height = 0;
        _pixels = null;
    }

    public void VerticalFlip()
    {
        if (_pixels == null) return;
        var length = _width * 4;
        var kept = new byte[length];
        for (var i = 0; i < _height / 2; i++)
        {
            var upper = _pixels.AsSpan(i * length, length);
            var lower = _pixels.AsSpan((_height - 1 - i) * length, length);
            upper.CopyTo(kept);
            lower.CopyTo(upper);
            kept.CopyTo(lower);
        }
    }
}
