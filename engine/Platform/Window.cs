using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zarvo.Engine;

enum WindowEventKind
{
    FingerDown, FingerMove, FingerUp, FingerCanceled, MouseDown, MouseMove, MouseUp, Wheel, KeyDown, KeyUp, Text,
    Minimized, Restored, LowMemory,
    /// <summary>Ends each poll while a mouse button has no MouseUp yet: it really is down.</summary>
    MouseHeld,
    /// <summary>Comes instead when the button is up: its MouseUp is still on its way, or lost.</summary>
    MouseFree,
}

/// <param name="Position">A point of the virtual screen.</param>
/// <param name="Finger">Identifies a finger on glass.</param>
/// <param name="Turns">How far the wheel was turned; away from the user is positive.</param>
readonly record struct WindowEvent(
    WindowEventKind Kind, Vec2 Position = default, long Finger = 0, PointerButton Button = default, KeyCode Key = default,
    float Turns = 0, string Text = "");

/// <summary>The window, its events and its OpenGL context.</summary>
sealed unsafe class Window : IDisposable
{
    /// <summary>The smallest size of the window, half of the virtual screen: in a smaller one small texts could not be read.</summary>
    const int LeastWidth = 320, LeastHeight = 568;

    static readonly Dictionary<SDL_Scancode, KeyCode> keys = MakeKeys();

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    bool takesText, isPolling;

    public Window(StartOptions options)
    {
        SDL_SetAppMetadata(options.Title, Platform.Version, options.Title.ToLowerInvariant());
        // Some window managers raise the window at each click, which looks as if the click had only given it the focus.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // Without these two variables there is no Wayland; its library would print an error when it is tried.
        if (OperatingSystem.IsLinux() && IsUnset("XDG_RUNTIME_DIR") && IsUnset("WAYLAND_DISPLAY") && !IsUnset("DISPLAY"))
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11"u8);
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO), "start the video system");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 4);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        // macOS needs this flag. Elsewhere it would only forbid wide lines.
        if (OperatingSystem.IsMacOS())
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_FLAGS, (int)SDL_GLContextFlag.SDL_GL_CONTEXT_FORWARD_COMPATIBLE_FLAG);

        var flags = SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE;
        // Pictures of a hidden window always have the size of the virtual screen, whatever the display.
        flags |= options.Hidden ? SDL_WindowFlags.SDL_WINDOW_HIDDEN : SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        var scale = options.Hidden ? 1 : FittingScale();
        int width = (int)(Screen.Width * scale), height = (int)(Screen.Height * scale);
        window = SDL_CreateWindow(options.Title, width, height, flags);
        Check(window != null, "open a window");
        // On a small screen the least size would not fit.
        SDL_SetWindowMinimumSize(window, Math.Min(width, LeastWidth), Math.Min(height, LeastHeight));
        context = SDL_GL_CreateContext(window);
        Check(context != null, "get OpenGL 4.1");
        SDL_GL_SetSwapInterval(0);
        IsHidden = options.Hidden;
        SDL_AddEventWatch(&Watch, 0);
        Measure();
        Current = this;
    }

    /// <summary>The open window; null when there is none.</summary>
    public static Window? Current { get; private set; }

    /// <summary>
    /// Called again and again while the user moves or resizes the window. Windows and macOS do not return from <see cref="Poll"/> before
    /// the user lets go.
    /// </summary>
    public Action? WhileHeld { get; set; }

    /// <summary>The events that the last <see cref="Poll"/> found, in order.</summary>
    public List<WindowEvent> Events { get; } = [];

    /// <summary>Whether the window is minimised. The program then steps on without drawing.</summary>
    public bool IsMinimized { get; private set; }

    /// <summary>Whether the window draws but is never shown.</summary>
    public bool IsHidden { get; }

    /// <summary>Whether keys also arrive as typed text.</summary>
    public bool TakesText
    {
        get => takesText;
        set
        {
            if (takesText == value) return;
            takesText = value;
            if (value) SDL_StartTextInput(window);
            else SDL_StopTextInput(window);
        }
    }

    /// <summary>Collects the events of the system. False when the user closes the window.</summary>
    public bool Poll()
    {
        Events.Clear();
        var goesOn = true;
        SDL_Event e;
        isPolling = true;
        while (SDL_PollEvent(&e))
        {
            if (e.Type is SDL_EventType.SDL_EVENT_QUIT) goesOn = false;
            else if (Read(e) is { } read) Events.Add(read);
        }
        isPolling = false;
        CheckButtons();
        return goesOn;
    }

    public void SetIcon(Texture icon)
    {
        fixed (byte* pixels = icon.Pixels.ToArray())
        {
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PIXELFORMAT_RGBA32, (nint)pixels, icon.Width * 4);
            SDL_FlipSurface(surface, SDL_FlipMode.SDL_FLIP_VERTICAL);
            SDL_SetWindowIcon(window, surface);
            SDL_DestroySurface(surface);
        }
    }

    /// <summary>The address of an OpenGL function; 0 when there is none.</summary>
    public static nint FindFunction(string name) => SDL_GL_GetProcAddress(name);

    /// <summary>Tells the user why there is no window, and waits until that was read.</summary>
    public static void ShowError(string title, string text) =>
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, text, null);

    /// <summary>Shows the picture that was drawn.</summary>
    public void Present()
    {
        if (!IsHidden) SDL_GL_SwapWindow(window);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, 0);
        SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(window);
        // SDL's video system stays open: a virtual display restarts when its last program leaves, and the next window would find none.
        Current = null;
    }

    // Gets each event when it happens, before the loop polls it.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool Watch(nint data, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && Current is { isPolling: true } window)
        {
            window.Measure();
            // A message that a step shows has events of its own, which must not begin another step inside of that one.
            window.isPolling = false;
            window.WhileHeld?.Invoke();
            window.isPolling = true;
        }
        return true;
    }

    // A window manager that has just moved or resized the window may still hold the mouse, and then keeps the next release to itself.
    void CheckButtons()
    {
        float x, y;
        var reported = SDL_GetMouseState(&x, &y);
        if (reported == 0) return;
        var position = Place(x, y);
        var held = SDL_GetGlobalMouseState(null, null);
        Check(SDL_MouseButtonFlags.SDL_BUTTON_LMASK, PointerButton.Left);
        Check(SDL_MouseButtonFlags.SDL_BUTTON_RMASK, PointerButton.Right);

        void Check(SDL_MouseButtonFlags flag, PointerButton button)
        {
            if ((reported & flag) != 0)
                Events.Add(new((held & flag) != 0 ? WindowEventKind.MouseHeld : WindowEventKind.MouseFree, position, Button: button));
        }
    }

    WindowEvent? Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                Measure();
                return null;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                IsMinimized = true;
                return new(WindowEventKind.Minimized);
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED when IsMinimized:
                IsMinimized = false;
                return new(WindowEventKind.Restored);
            case SDL_EventType.SDL_EVENT_LOW_MEMORY:
                return new(WindowEventKind.LowMemory);

            // The system also makes mouse events out of fingers. They are left out, because the fingers arrive themselves.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.which != SDL_TOUCH_MOUSEID:
                return new(WindowEventKind.MouseDown, Place(e.button.x, e.button.y), Button: ButtonOf(e.button.button));
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.which != SDL_TOUCH_MOUSEID:
                return new(WindowEventKind.MouseUp, Place(e.button.x, e.button.y), Button: ButtonOf(e.button.button));
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION when e.motion.which != SDL_TOUCH_MOUSEID:
                return new(WindowEventKind.MouseMove, Place(e.motion.x, e.motion.y));
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                return new(WindowEventKind.Wheel, Place(e.wheel.mouse_x, e.wheel.mouse_y), Turns: e.wheel.y);

            case SDL_EventType.SDL_EVENT_FINGER_DOWN: return Finger(WindowEventKind.FingerDown, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: return Finger(WindowEventKind.FingerMove, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_UP: return Finger(WindowEventKind.FingerUp, e.tfinger);
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: return Finger(WindowEventKind.FingerCanceled, e.tfinger);

            case SDL_EventType.SDL_EVENT_KEY_DOWN when keys.TryGetValue(e.key.scancode, out var key):
                return new(WindowEventKind.KeyDown, Key: key);
            case SDL_EventType.SDL_EVENT_KEY_UP when keys.TryGetValue(e.key.scancode, out var key):
                return new(WindowEventKind.KeyUp, Key: key);
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                return new(WindowEventKind.Text, Text: PtrToStringUTF8(e.text.text) ?? "");
            default:
                return null;
        }
    }

    WindowEvent Finger(WindowEventKind kind, in SDL_TouchFingerEvent e)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        return new(kind, Place(e.x * width, e.y * height), (long)e.fingerID);
    }

    // Converts a point from the system's units, which may be larger than pixels.
    Vec2 Place(float x, float y)
    {
        var density = SDL_GetWindowPixelDensity(window);
        return Screen.FromWindow(new(x * density, y * density));
    }

    void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (width > 0 && height > 0) Screen.Resize(width, height);
    }

    static float FittingScale()
    {
        SDL_Rect free;
        var display = SDL_GetPrimaryDisplay();
        if (!SDL_GetDisplayUsableBounds(display, &free)) return 1;
        // Where the system measures windows in pixels, a sharp screen needs a larger one. Elsewhere this scale is 1.
        var wanted = MathF.Max(1, SDL_GetDisplayContentScale(display));
        return MathF.Min(wanted, MathF.Min(free.w / (float)Screen.Width, free.h * 0.95f / Screen.Height));
    }

    static bool IsUnset(string variable) => string.IsNullOrEmpty(Environment.GetEnvironmentVariable(variable));

    static PointerButton ButtonOf(byte button) => button switch { 1 => PointerButton.Left, 2 => PointerButton.Middle, _ => PointerButton.Right };

    static string? PtrToStringUTF8(byte* text) => Marshal.PtrToStringUTF8((nint)text);

    static void Check(bool done, string what)
    {
        if (!done) throw new PlatformNotSupportedException($"Could not {what}: {SDL_GetError()}");
    }

    static Dictionary<SDL_Scancode, KeyCode> MakeKeys()
    {
        Dictionary<SDL_Scancode, KeyCode> keys = new()
        {
            [SDL_Scancode.SDL_SCANCODE_ESCAPE] = KeyCode.Escape, [SDL_Scancode.SDL_SCANCODE_AC_BACK] = KeyCode.Escape,
            [SDL_Scancode.SDL_SCANCODE_RETURN] = KeyCode.Enter, [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = KeyCode.Enter,
            [SDL_Scancode.SDL_SCANCODE_SPACE] = KeyCode.Space, [SDL_Scancode.SDL_SCANCODE_BACKSPACE] = KeyCode.Backspace,
            [SDL_Scancode.SDL_SCANCODE_TAB] = KeyCode.Tab,
            [SDL_Scancode.SDL_SCANCODE_LEFT] = KeyCode.Left, [SDL_Scancode.SDL_SCANCODE_RIGHT] = KeyCode.Right,
            [SDL_Scancode.SDL_SCANCODE_UP] = KeyCode.Up, [SDL_Scancode.SDL_SCANCODE_DOWN] = KeyCode.Down,
            [SDL_Scancode.SDL_SCANCODE_LSHIFT] = KeyCode.Shift, [SDL_Scancode.SDL_SCANCODE_RSHIFT] = KeyCode.Shift,
            [SDL_Scancode.SDL_SCANCODE_LCTRL] = KeyCode.Control, [SDL_Scancode.SDL_SCANCODE_RCTRL] = KeyCode.Control,
            [SDL_Scancode.SDL_SCANCODE_LALT] = KeyCode.Alt, [SDL_Scancode.SDL_SCANCODE_RALT] = KeyCode.Alt,
            [SDL_Scancode.SDL_SCANCODE_0] = KeyCode.Digit0,
        };
        // On a Mac, Command does what Control does elsewhere.
        if (OperatingSystem.IsMacOS()) keys[SDL_Scancode.SDL_SCANCODE_LGUI] = keys[SDL_Scancode.SDL_SCANCODE_RGUI] = KeyCode.Control;
        for (var i = 0; i < 26; i++) keys[SDL_Scancode.SDL_SCANCODE_A + i] = KeyCode.A + i;
        for (var i = 0; i < 9; i++) keys[SDL_Scancode.SDL_SCANCODE_1 + i] = KeyCode.Digit1 + i;
        for (var i = 0; i < 12; i++) keys[SDL_Scancode.SDL_SCANCODE_F1 + i] = KeyCode.F1 + i;
        return keys;
    }
}
