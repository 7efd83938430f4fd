using System.Diagnostics;
using System.Runtime;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class Measure
{
    /// <summary>The median time of one call, in milliseconds.</summary>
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

    /// <summary>How many bytes one call allocates.</summary>
    public static double Garbage(Action call) => Garbage(static () => { }, call);

    /// <summary>How many bytes one call allocates, for a call that needs a preparation each time.</summary>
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

    /// <summary>Two cases for a scene of the engine: how long a step takes, and how much it allocates, which must be nothing.</summary>
    /// <param name="start">Builds the scene, and returns what changes it before each step, if anything.</param>
    public static IEnumerable<Case> Steps(string name, double limit, Func<Action?> start)
    {
        return [new("engine", name, limit, "ms", () => Run(Milliseconds)), new("engine", name + ", garbage", 0, "bytes", () => Run(Garbage))];

        double Run(Func<Action, double> measure)
        {
            using var app = App.WithoutWindow();
            var change = start();
            return measure(() =>
            {
                change?.Invoke();
                app.Step();
            });
        }
    }

    /// <summary>The same two cases, for a scene that nothing changes.</summary>
    public static IEnumerable<Case> Steps(string name, double limit, Action start) => Steps(name, limit, () =>
    {
        start();
        return null;
    });

    /// <summary>Measures in a program without a window that has loaded the game's content.</summary>
    public static double InGame(Func<double> measure)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        gpu.Layers.Init();
        Manager.CreateResourceManager(64);
        try { return measure(); }
        finally { Manager.DisposeResourceManager(); }
    }

    /// <summary>
    /// Waits until the runtime has not compiled anything for a moment. It recompiles code that runs often, each time with what it has
    /// learnt. In a game that has run for a while, this is over.
    /// </summary>
    static void WarmUp(Action call)
    {
        const double quiet = 0.3, longest = 5;
        var begin = Stopwatch.GetTimestamp();
        var compiled = 0L;
        var since = begin;
        for (var calls = 0; (calls < 100 || Seconds(since) < quiet) && Seconds(begin) < longest; calls++)
        {
            call();
            if (JitInfo.GetCompiledMethodCount() is var now && now == compiled) continue;
            compiled = now;
            since = Stopwatch.GetTimestamp();
        }
    }

    static double Seconds(long since) => Stopwatch.GetElapsedTime(since).TotalSeconds;
}
