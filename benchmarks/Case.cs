using System.Diagnostics;

namespace Zarvo.Benchmarks;

/// <summary>One figure that must stay below its limit.</summary>
/// <param name="Part">The room it belongs to, as in "./bench engine".</param>
/// <param name="Measure">Sets the scene, measures and returns the figure in <paramref name="Unit"/>.</param>
public sealed record Case(string Part, string Name, double Limit, string Unit, Func<double> Measure);

public static class Measure
{
    /// <summary>Median milliseconds of one call, after warming up.</summary>
    public static double Milliseconds(Action call, int calls = 200, int warmUp = 100)
    {
        for (var i = 0; i < warmUp; i++) call();
        var times = new double[calls];
        for (var i = 0; i < calls; i++)
        {
            var start = Stopwatch.GetTimestamp();
            call();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[calls / 2];
    }

    /// <summary>Bytes of garbage that one call leaves, after warming up.</summary>
    public static double Garbage(Action call, int calls = 200, int warmUp = 100)
    {
        for (var i = 0; i < warmUp; i++) call();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < calls; i++) call();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)calls;
    }
}
