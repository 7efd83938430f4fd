namespace Zarvo.Engine;

public enum ScreenOrientation { Portrait, Landscape }

/// <summary>
/// The virtual screen: 640 × 1136 pixels, turned 1136 × 640, letterboxed in the window. All positions are its pixels, origin
/// bottom left.
/// </summary>
public static class Screen
{
    const int Short = 640, Long = 1136;

    public static int Width => Orientation == ScreenOrientation.Portrait ? Short : Long;
    public static int Height => Orientation == ScreenOrientation.Portrait ? Long : Short;
    /// <summary>180 pixels to the centimetre: more than on a phone, so that a mouse has room to dose a gesture.</summary>
    public const float Dpi = 180 * 2.54f;
    public static Rectangle SafeArea => new(0, 0, Width, Height);

    public static ScreenOrientation Orientation =>
        !AutoRotates ? FixedOrientation : WindowSize.X > WindowSize.Y ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;
    /// <summary>A window wider than high turns the screen; otherwise it keeps <see cref="FixedOrientation"/>.</summary>
    public static bool AutoRotates { get; set; }
    public static ScreenOrientation FixedOrientation { get; set; }

    /// <summary>True pixels, for buffers.</summary>
    public static int RealWidth => (int)Frame.Width;
    public static int RealHeight => (int)Frame.Height;
    public static int Samples => Graphics.Device.Samples;

    /// <summary>The window's size in real pixels. Without a window one as large as the virtual screen.</summary>
    internal static Vec2 WindowSize { get; private set; } = new(Short, Long);

    /// <summary>The virtual screen in the window, in real pixels, from the bottom left.</summary>
    internal static Rectangle Frame
    {
        get
        {
            var scale = MathF.Min(WindowSize.X / Width, WindowSize.Y / Height);
            var width = MathF.Max(1, MathF.Round(Width * scale));
            var height = MathF.Max(1, MathF.Round(Height * scale));
            return new(MathF.Floor((WindowSize.X - width) / 2), MathF.Floor((WindowSize.Y - height) / 2), width, height);
        }
    }

    internal static void Resize(int width, int height) => WindowSize = new(width, height);

    internal static void Reset() =>
        (WindowSize, AutoRotates, FixedOrientation) = (new(Short, Long), false, ScreenOrientation.Portrait);

    /// <summary>From real pixels of the window, counted from its upper left corner.</summary>
    internal static Vec2 FromWindow(Vec2 point)
    {
        var frame = Frame;
        return new(
            (point.X - frame.X) * Width / frame.Width,
            (WindowSize.Y - point.Y - frame.Y) * Height / frame.Height);
    }
}
