using Zarvo.Engine;

namespace kx.clipboard;

public interface IClipBoard
{
    void SetString(string message);
}

public static class Factory
{
    public static IClipBoard Instantiate() => new Desktop();
}

sealed class Desktop : IClipBoard
{
    public void SetString(string message) => Platform.Clipboard = message;
}

/// <summary>Drops the text, for a platform without a clipboard.</summary>
public sealed class Unknown : IClipBoard
{
    public void SetString(string message) { }
}
