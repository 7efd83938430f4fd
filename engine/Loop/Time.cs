namespace Zarvo.Engine;

/// <summary>Counts the steps of the program: 30 a second, whatever the display does.</summary>
public static class Time
{
    public const int Rate = 30;
    public const float Step = 0.033333335f;

    /// <summary>Steps since the start, including the present one.</summary>
    public static long Steps => App.Current.Steps;

    /// <summary>Seconds since the start, as counted in steps.</summary>
    public static double Now => Steps * (double)Step;

    /// <summary>Seconds since the start by the clock. Without a window the clock is moved by hand.</summary>
    public static double SinceStart => App.Current.Clock;

    /// <summary>How many steps a time in seconds takes, at least one. 1/30 is not exact, hence the tolerance.</summary>
    internal static long StepsIn(float seconds) => Math.Max(1, (long)Math.Ceiling((seconds - 0.0001) * Rate));
}
