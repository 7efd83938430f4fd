namespace Zarvo.Engine;

/// <summary>The machine and its user.</summary>
public static class Platform
{
    /// <summary>Minimised or suspended, not lost focus.</summary>
    public static event Action? Paused;
    public static event Action? Resumed;
    /// <summary>Once, before the program ends.</summary>
    public static event Action? Quit;
    /// <summary>A desktop never raises it by itself.</summary>
    public static event Action? LowMemory;

    /// <summary>Two letters, as in "ja".</summary>
    public static string Language => throw new NotImplementedException();
    public static string Country => throw new NotImplementedException();
    public static string System => throw new NotImplementedException();
    public static string Device => throw new NotImplementedException();
    public static string Processor => throw new NotImplementedException();
    public static string GraphicsDevice => throw new NotImplementedException();
    public static string Version => throw new NotImplementedException();

    public static string Clipboard { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static void ShowMessage(string title, string text) => throw new NotImplementedException();

    /// <summary>https and mailto only; false for anything else.</summary>
    public static bool OpenAddress(string address) => throw new NotImplementedException();
}
