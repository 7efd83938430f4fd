using System.Diagnostics;
using System.Runtime;

namespace Zarvo.Benchmarks;

/// <summary>One figure that must stay below its limit.</summary>
/// <param name="Part">The room it belongs to, as in "./bench engine".</param>
/// <param name="Measure">Sets the scene, measures and returns the figure in <paramref name="Unit"/>.</param>
public sealed record Case(string Part, string Name, double Limit, string Unit, Func<double> Measure);

public static class Measure
{
    /// <summary>Median milliseconds of one call.</summary>
    public static double Milliseconds(Action call)
    {
        WarmUp(call);
        List<double> times = [];
        for (var begin = Stopwatch.GetTimestamp(); times.Count < 5 || times.Count < 300 && Seconds(begin) < 1;)
        {
            var start = Stopwatch.GetTimestamp();
            call();
            times.Add(Seconds(start) * 1000);
        }
        times.Sort();
        return times[times.Count / 2];
    }

    /// <summary>Bytes of garbage that one call leaves.</summary>
    public static double Garbage(Action call) => Garbage(static () => { }, call);

    /// <summary>The same for a call that needs a preparation each time.</summary>
    public static double Garbage(Action prepare, Action call)
    {
        const int calls = 200;
        WarmUp(prepare + call);
        var bytes = 0L;
        for (var i = 0; i < calls; i++)
        {
            prepare();
            var before = GC.GetAllocatedBytesForCurrentThread();
            call();
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return bytes / (double)calls;
    }

    /// <summary>
    /// The runtime compiles hot code again and again, each time with what it has seen. A game that has run for a while is past
    /// that, so this waits until nothing has been compiled for a moment.
    /// </summary>
    static void WarmUp(Action call)
    {
        const double quiet = 0.3, longest = 5;
        var begin = Stopwatch.GetTimestamp();
        var (compiled, since) = (0L, begin);
        for (var calls = 0; (calls < 100 || Seconds(since) < quiet) && Seconds(begin) < longest; calls++)
        {
            call();
            if (JitInfo.GetCompiledMethodCount() is var now && now == compiled) continue;
            (compiled, since) = (now, Stopwatch.GetTimestamp());
        }
    }

    static double Seconds(long since) => Stopwatch.GetElapsedTime(since).TotalSeconds;
}
