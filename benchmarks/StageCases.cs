using System.Diagnostics;
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using Zarvo.Gallery;

namespace Zarvo.Benchmarks;

/// <summary>Drawing a course: its picture, and the guide line.</summary>
static class StageCases
{
    const int GuidePoints = 360;

    public static IEnumerable<Case> All =>
    [
        new("render", "a picture of a full course, 640 by 1136 with one sample", 16, "ms", () => Picture().Milliseconds),
        new("render", "draw calls of that picture", 150, "calls", () => Picture().Calls),
        new("render", "refilling the longest guide line", 0.2, "ms", () => WithGuide(Measure.Milliseconds)),
        new("render", "garbage of that", 0, "bytes", () => WithGuide(Measure.Garbage)),
    ];

    /// <summary>The median of whole steps, each waited for until its picture is done.</summary>
    static (double Milliseconds, int Calls) Picture()
    {
        const int warmUp = 90, pictures = 90;
        List<double> times = [];
        var (calls, last) = (0, 0L);
        App.Run(new() { Hidden = true, Fast = true, Samples = 1 }, () =>
        {
            GameContent.Add();
            gpu.Layers.Init();
            Showground.Open(GimmickScenes.Fair).Look(new(48, 2.5f, 44), 40).Play = step =>
            {
                Graphics.Read(new(0, 0, 1, 1));
                if (step > warmUp) times.Add(Stopwatch.GetElapsedTime(last).TotalMilliseconds);
                (calls, last) = (Graphics.Calls, Stopwatch.GetTimestamp());
                if (times.Count == pictures) App.Quit();
            };
        });
        return (times.Order().ElementAt(pictures / 2), calls);
    }

    static double WithGuide(Func<Action, double> measure) => Measure.InGame(() =>
    {
        DrivingRange range = new("first");
        while (!range.IsReady)
        {
            App.Current.Step();
            range.Process();
        }
        var guide = range.Set.Add<RenderGuidelineForSimulateBall>(COMs.RendererGameGuidelineForSimulateBall)!;
        while (!guide.IsInitialized())
        {
            App.Current.Step();
            kx.resource.Manager.GetInstance()!.Process();
            guide.Process(Time.Step);
        }
        range.Simulator.NotifyPlayLongSimulate();
        var figure = measure(() =>
        {
            guide.NotifyAiming();
            for (var i = 0; i < GuidePoints; i++)
                if (!guide.AddPoint(new(i * 0.1, 3, i * 0.2), Vector3.zero, false, false, 0))
                    throw new InvalidOperationException("The line is full.");
            guide.TurnbaseIndependentLateUpdate(Time.Step);
        });
        range.Close();
        return figure;
    });
}
