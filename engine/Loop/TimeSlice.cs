using System.Diagnostics;

namespace Zarvo.Engine;

/// <summary>Lets a routine do long work a few milliseconds in each step: <c>while (slice.IsOver) yield return null;</c> before each piece.</summary>
/// <remarks>With a clock moved by hand all of it is done in one step, like everything else that takes time, so that runs are equal.</remarks>
public sealed class TimeSlice(double milliseconds)
{
    long step, start;

    public bool IsOver
    {
        get
        {
            if (Worker.IsImmediate) return false;
            if (step != Time.Steps) (step, start) = (Time.Steps, Stopwatch.GetTimestamp());
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds >= milliseconds;
        }
    }
}
