namespace Zarvo.Engine;

/// <summary>30 steps a second of the clock, whatever the display does.</summary>
public static class Time
{
    public const int Rate = 30;
    public const float Step = 0.033333335f;

    /// <summary>Steps since the start.</summary>
    public static long Steps => throw new NotImplementedException();

    /// <summary>Steps × <see cref="Step"/>.</summary>
    public static double Now => Steps * (double)Step;

    /// <summary>The clock itself, in seconds. Without a window it is moved by hand.</summary>
    public static double SinceStart => throw new NotImplementedException();
}
