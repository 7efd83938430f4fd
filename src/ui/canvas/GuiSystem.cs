namespace kx.frontend.gui;

/// <summary>Holds the size of the screen for which canvases are designed, in canvas units.</summary>
public sealed class System
{
    public const int kDefaultScreenWidth = 640, kDefaultScreenHeight = 1136;

    static System? system_;

    public int screen_width { get; set; } = kDefaultScreenWidth;
    public int screen_height { get; set; } = kDefaultScreenHeight;

    public static bool CreateInstance()
    {
        Morsk.Assert(system_ == null, "Do already initialized");
        system_ = new();
        return true;
    }

    public static System GetInstance()
    {
        Morsk.Assert(system_ != null, "Not initialized");
        return system_;
    }

    public static void DisposeInstance() => system_ = null;
}
