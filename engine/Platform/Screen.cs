namespace Zarvo.Engine;

public enum ScreenOrientation { Portrait, Landscape }

/// <summary>
/// The virtual screen: 640 × 1136 pixels, or 1136 × 640 when it is turned, as large as fits into the window. While it turns freely it is
/// wider or higher than that, so that it fills the window. All positions are in its pixels, from the bottom left.
/// </summary>
public static class Screen
{
    const int Short = 640, Long = 1136;
    /// <summary>The greatest length of a side. In a longer screen one could not see both ends at a glance.</summary>
    const int Longest = 1600;

    public static int Width => IsUpright ? SideOf(Short, Long, WindowSize.X / WindowSize.Y) : SideOf(Long, Short, WindowSize.X / WindowSize.Y);
    public static int Height => IsUpright ? SideOf(Long, Short, WindowSize.Y / WindowSize.X) : SideOf(Short, Long, WindowSize.Y / WindowSize.X);
    /// <summary>Pixels for each inch. This is more than on a phone, so that gestures with a mouse are long enough to be precise.</summary>
    public const float Dpi = 180 * 2.54f;
    public static Rectangle SafeArea => new(0, 0, Width, Height);

    public static ScreenOrientation Orientation =>
        !AutoRotates ? FixedOrientation : WindowSize.X > WindowSize.Y ? ScreenOrientation.Landscape : ScreenOrientation.Portrait;
    /// <summary>Whether the shape of the window decides: a wide one turns the screen. Otherwise <see cref="FixedOrientation"/> counts.</summary>
    public static bool AutoRotates { get; set; }
    public static ScreenOrientation FixedOrientation { get; set; }

    /// <summary>The size in real pixels, for render targets.</summary>
    public static int RealWidth => (int)Frame.Width;
    public static int RealHeight => (int)Frame.Height;
    public static int Samples => Graphics.Device.Samples;

    /// <summary>The window's size in real pixels. Without a window it is that of the virtual screen.</summary>
    internal static Vec2 WindowSize { get; private set; } = new(Short, Long);

    /// <summary>The part of the window that the virtual screen fills, in real pixels from the bottom left.</summary>
    internal static Rectangle Frame
    {
        get
        {
            var scale = MathF.Min(WindowSize.X / Width, WindowSize.Y / Height);
            var width = LengthOf(Width, WindowSize.X);
            var height = LengthOf(Height, WindowSize.Y);
            return new(MathF.Floor((WindowSize.X - width) / 2), MathF.Floor((WindowSize.Y - height) / 2), width, height);

            // Less than a pixel of the virtual screen is left over only because its size is rounded.
            float LengthOf(int side, float room) => room - side * scale < scale ? room : MathF.Max(1, MathF.Round(side * scale));
        }
    }

    static bool IsUpright => Orientation == ScreenOrientation.Portrait;

    internal static void Resize(int width, int height) => WindowSize = new(width, height);

    internal static void Reset()
    {
        WindowSize = new(Short, Long);
        AutoRotates = false;
        FixedOrientation = ScreenOrientation.Portrait;
    }

    /// <summary>Converts a point of the window, in real pixels from its upper left corner, to a point of the virtual screen.</summary>
    internal static Vec2 FromWindow(Vec2 point)
    {
        var frame = Frame;
        return new(
            (point.X - frame.X) * Width / frame.Width,
            (WindowSize.Y - point.Y - frame.Y) * Height / frame.Height);
    }

    /// <param name="usual">The length of the side in a screen that does not turn.</param>
    /// <param name="other">The length of the other side there.</param>
    /// <param name="ratio">How long the side of the window is, compared with its other side.</param>
    static int SideOf(int usual, int other, float ratio) =>
        AutoRotates ? Math.Clamp((int)MathF.Round(other * ratio), usual, Longest) : usual;
}
