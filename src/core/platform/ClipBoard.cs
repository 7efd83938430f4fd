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
