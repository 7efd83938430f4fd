using System.Diagnostics;

namespace Zarvo.Engine;

/// <summary>Lets a routine do long work a few milliseconds in each step: <c>while (slice.IsOver) yield return null;</c> before each piece.</summary>
public sealed class TimeSlice(double milliseconds)
{
    long step, start;

    public bool IsOver
    {
        get
        {
            if (step != Time.Steps) (step, start) = (Time.Steps, Stopwatch.GetTimestamp());
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds >= milliseconds;
        }
    }
}
