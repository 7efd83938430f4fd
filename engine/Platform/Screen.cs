namespace Zarvo.Engine;

public enum ScreenOrientation { Portrait, Landscape }

/// <summary>
/// The virtual screen: 640 × 1136 pixels, turned 1136 × 640, letterboxed in the window. All positions are its pixels, origin
/// bottom left.
/// </summary>
public static class Screen
{
    public static int Width => throw new NotImplementedException();
    public static int Height => throw new NotImplementedException();
    public const float Dpi = 326;
    public static Rectangle SafeArea => new(0, 0, Width, Height);

    public static ScreenOrientation Orientation => throw new NotImplementedException();
    /// <summary>A window wider than high turns the screen; otherwise it stays portrait.</summary>
    public static bool TurnsFreely { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>True pixels, for buffers.</summary>
    public static int RealWidth => throw new NotImplementedException();
    public static int RealHeight => throw new NotImplementedException();
    public static int Samples => throw new NotImplementedException();
}
