using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zarvo.Engine;

/// <summary>Tells about the machine and its user, and reaches what the system offers.</summary>
public static unsafe class Platform
{
    /// <summary>Raised when the window is minimised or the program suspended, but not when it only loses the focus.</summary>
    public static event Action? Paused;
    public static event Action? Resumed;
    /// <summary>Raised once, before the program ends.</summary>
    public static event Action? Quit;
    /// <summary>Raised when the system runs out of memory. A desktop never does so by itself.</summary>
    public static event Action? LowMemory;

    /// <summary>
    /// Asked when the user closes the window. When it returns false the program goes on, and has to call <see cref="App.Quit"/> itself.
    /// </summary>
    public static Func<bool>? MayClose { get; set; }

    /// <summary>
    /// Called when the user closes the program while a full disk refuses what was saved: shows a screen that asks what to do, and calls the
    /// first function to try again, or the second to end without it. Unless this is set, it is lost.
    /// </summary>
    public static Action<Action, Action>? AskWhenUnsaved { get; set; }

    static readonly (string Language, string Country) locale = ReadLocale();
    static string clipboard = "";

    /// <summary>The user's language in two letters, as in "ja".</summary>
    public static string Language => locale.Language;
    public static string Country => locale.Country;
    public static string System => RuntimeInformation.OSDescription;
    public static string Device => Environment.MachineName;
    public static string Processor { get; } = $"{ReadProcessor()} × {Environment.ProcessorCount}";
    public static string GraphicsDevice => Graphics.Device.Name;
    public static string Version { get; } = typeof(Platform).Assembly.GetName().Version!.ToString(3);

    // Without a visible window the clipboard is the program's own, messages go to the log, and no other program is opened.
    static bool HasWindow => Window.Current is { IsHidden: false };

    public static string Clipboard
    {
        get => HasWindow ? SDL_GetClipboardText() ?? "" : clipboard;
        set
        {
            clipboard = value;
            if (HasWindow) SDL_SetClipboardText(value);
        }
    }

    /// <summary>Sets the icon that the system shows for the window.</summary>
    public static void SetIcon(Texture icon) => Window.Current?.SetIcon(icon);

    public static void ShowMessage(string title, string text)
    {
        if (!HasWindow || !SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text, null))
            Log.Info($"{title}: {text}");
    }

    /// <summary>Opens an address in the browser or the mail program. Only https and mailto are allowed; anything else returns false.</summary>
    /// <param name="allowsThisMachine">Whether plain http to this machine is allowed too.</param>
    public static bool OpenAddress(string address, bool allowsThisMachine = false)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)) return false;
        if (uri.Scheme is not ("https" or "mailto") && !(allowsThisMachine && uri is { Scheme: "http", IsLoopback: true })) return false;
        Log.Debug($"Opens {uri.AbsoluteUri}");
        return !HasWindow || SDL_OpenURL(uri.AbsoluteUri);
    }

    /// <summary>Shows one of the program's own folders in the system's file manager. Any other folder returns false.</summary>
    public static bool OpenFolder(string folder)
    {
        if (!Folders.IsOwn(folder) || !Directory.Exists(folder)) return false;
        var address = new Uri(Path.GetFullPath(folder)).AbsoluteUri;
        Log.Info($"Opens {address}");
        return !HasWindow || SDL_OpenURL(address);
    }

    /// <summary>Raises <see cref="LowMemory"/>. It is public for tests.</summary>
    public static void RaiseLowMemory() => Guard.Raise(LowMemory);

    internal static void NotifyPaused(bool isPaused) => Guard.Raise(isPaused ? Paused : Resumed);
    internal static void NotifyQuit() => Guard.Raise(Quit);

    /// <summary>Removes all listeners at the end of the program.</summary>
    internal static void Forget()
    {
        Paused = null;
        Resumed = null;
        Quit = null;
        LowMemory = null;
        MayClose = null;
        AskWhenUnsaved = null;
    }

    static (string, string) ReadLocale()
    {
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null) return ("en", "US");
        var result = count == 0 ? ("en", "US")
            : (Marshal.PtrToStringUTF8((nint)locales[0]->language) ?? "en", Marshal.PtrToStringUTF8((nint)locales[0]->country) ?? "");
        SDL_free(locales);
        return result;
    }

    static string ReadProcessor()
    {
        const string file = "/proc/cpuinfo", name = "model name";
        var line = File.Exists(file) ? File.ReadLines(file).FirstOrDefault(line => line.StartsWith(name, StringComparison.Ordinal)) : null;
        return line?[(line.IndexOf(':') + 1)..].Trim() ?? RuntimeInformation.ProcessArchitecture.ToString();
    }
}
