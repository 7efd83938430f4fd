using System.Diagnostics;

namespace Zarvo.Engine;

/// <summary>Lets a routine spend a few milliseconds of each step on long work. Usage: <c>while (slice.IsOver) yield return null;</c>.</summary>
/// <remarks>With a clock that is moved by hand all the work is done in one step, so that every run is the same.</remarks>
public sealed class TimeSlice(double milliseconds)
{
    long step, start;

    public bool IsOver
    {
        get
        {
            if (Worker.IsImmediate) return false;
            if (step != Time.Steps)
            {
                step = Time.Steps;
                start = Stopwatch.GetTimestamp();
            }
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds >= milliseconds;
        }
    }
}
