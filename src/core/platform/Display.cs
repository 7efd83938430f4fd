using Zarvo.Engine;

namespace kx.core;

/// <summary>Units of length, and the orientation of the screen. Only a game lets the screen turn; everything else is upright.</summary>
public static class Display
{
    /// <summary>Centimetres in one inch.</summary>
    public const float inches = 2.54f;

    static ScreenOrientation device_orientation_;

    /// <summary>Called with the old and the new orientation when the screen turns freely.</summary>
    public static event Action<ScreenOrientation, ScreenOrientation>? UpdateScreenOrientationEvent;

    public static float GetDpi() => Screen.Dpi;
    public static float GetCentimetersToPixels(float centimeters) => GetDpi() / inches * centimeters;

    public static void InitScreenOrientation() => SetScreenOrientationPortrait();

    public static void SetScreenOrientationPortrait() => FixOrientation(ScreenOrientation.Portrait);
    public static void SetScreenOrientationLandscape() => FixOrientation(ScreenOrientation.Landscape);
    public static void SetScreenOrientationAutoRotation() => Screen.AutoRotates = true;

    /// <summary>The orientation that was set last; null while the screen turns freely.</summary>
    public static ScreenOrientation? GetScreenOrientation() => Screen.AutoRotates ? null : Screen.FixedOrientation;

    /// <summary>To be called once a frame by the part that lets the screen turn.</summary>
    public static void ProcessScreenOrientationEvent()
    {
        var before = device_orientation_;
        if (UpdateScreenOrientationEvent == null || before == Screen.Orientation) return;
        device_orientation_ = Screen.Orientation;
        UpdateScreenOrientationEvent(before, device_orientation_);
    }

    public static bool GetScreenSafeArea(out Rectangle safe_area)
    {
        safe_area = Screen.SafeArea;
        return true;
    }

    static void FixOrientation(ScreenOrientation orientation)
    {
        Screen.AutoRotates = false;
        Screen.FixedOrientation = orientation;
        device_orientation_ = orientation;
    }
}
