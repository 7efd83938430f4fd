namespace Zarvo.Engine;

/// <summary>30 steps a second of the clock, whatever the display does.</summary>
public static class Time
{
    public const int Rate = 30;
    public const float Step = 0.033333335f;

    /// <summary>Steps since the start, the present one included.</summary>
    public static long Steps => App.Current.Steps;

    /// <summary>Steps × <see cref="Step"/>.</summary>
    public static double Now => Steps * (double)Step;

    /// <summary>The clock itself, in seconds. Without a window it is moved by hand.</summary>
    public static double SinceStart => App.Current.Clock;

    /// <summary>How many steps a time takes, at least one. 1/30 is not exact, hence the tolerance.</summary>
    internal static long StepsIn(float seconds) => Math.Max(1, (long)Math.Ceiling((seconds - 0.0001) * Rate));
}
