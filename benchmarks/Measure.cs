using System.Diagnostics;
using System.Runtime;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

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

    /// <summary>Two cases of the engine: the time of a step, and its garbage, of which there must be none.</summary>
    /// <param name="start">Sets the scene, and gives what changes it before each step.</param>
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

    /// <summary>In a scene that nothing changes.</summary>
    public static IEnumerable<Case> Steps(string name, double limit, Action start) => Steps(name, limit, () =>
    {
        start();
        return null;
    });

    /// <summary>In a program without a window that loads what the game brings along.</summary>
    public static double InGame(Func<double> measure)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        gpu.Layers.Init();
        Manager.CreateResourceManager(64);
        try { return measure(); }
        finally { Manager.DisposeResourceManager(); }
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
