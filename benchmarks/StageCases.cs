/*
 * Measures drawing in two settings. For a picture, the real game runs in a hidden window with a
 * PictureWatch in its world, which times the pictures, quits the game and leaves its figures to be
 * read. For the guide line, a driving range is stepped until it is ready, and the caller's measure
 * function then gets the refill as an action, so that time and garbage come from the same setup.
 */
using System.Diagnostics;
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Fixtures;

namespace Zarvo.Benchmarks;

/// <summary>The time to draw a course and its guide line.</summary>
static class StageCases
{
    const int GuidePoints = 360;
    /// <summary>The stage "sorting office", which has the most models and vertices of all stages.</summary>
    const int FullestStage = 19;

    public static IEnumerable<Case> All =>
    [
        new("render", "the fullest stage with its HUD, 640 by 1136, one sample", 16, "ms", () => Picture().Milliseconds),
        new("render", "draw calls of that picture", 150, "calls", () => Picture().Calls),
        new("render", "refilling the longest guide line", 0.2, "ms", () => WithGuide(Measure.Milliseconds)),
        new("render", "garbage of that", 0, "bytes", () => WithGuide(Measure.Garbage)),
    ];

    /// <summary>The real game while the player aims: the median time of a whole step, until its picture is finished, and the draw calls.</summary>
    static (double Milliseconds, int Calls) Picture()
    {
        var data = Directory.CreateTempSubdirectory();
        var watch = new PictureWatch();
        Game.Run(new() { Hidden = true, Fast = true, Samples = 1, Data = data.FullName }, () =>
        {
            StageLauncher.Open(FullestStage);
            World.Add(new Node("watch")).Add(watch);
        });
        data.Delete(recursive: true);
        // The watch quits at 90 times, so this takes element 45 of the sorted list, the upper of
        // the two middle ones. The calls are those of the last picture watched.
        return (watch.Times.Order().ElementAt(PictureWatch.Pictures / 2), watch.Calls);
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
        // Each turn advances the app, the resource manager and the guide itself. Points are added
        // only once the guide has initialized.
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
            // The points lie on a straight line from (0, 3, 0) to (35.9, 3, 71.8).
            for (var i = 0; i < GuidePoints; i++)
                if (!guide.AddPoint(new(i * 0.1, 3, i * 0.2), Vector3.zero, false, false, 0))
                    throw new InvalidOperationException("The line is full.");
            guide.TurnbaseIndependentLateUpdate(Time.Step);
        });
        range.Close();
        return figure;
    });

    sealed class PictureWatch : Behaviour
    {
        public const int Pictures = 90;
        /// <summary>
        /// Pictures that are counted but not timed. The first time is kept at picture 151 and the
        /// 90th at picture 240, where the game quits.
        /// </summary>
        const int WarmUp = 150;

        /// <summary>
        /// Stays 0 until the guide line is found. After that the search is skipped, and counting
        /// goes on even if the line disappears.
        /// </summary>
        int steps;
        long last;

        public List<double> Times { get; } = [];
        public int Calls { get; private set; }

        protected override void Update()
        {
            // The opening is over when the guide line is shown.
            if (steps == 0 && World.Find("guide_draw_mesh") == null) return;
            // Reading back one pixel makes the program wait until the picture is finished, so the
            // time includes the drawing and not only the issuing of its calls.
            Graphics.Read(new(0, 0, 1, 1));
            if (++steps > WarmUp) Times.Add(Stopwatch.GetElapsedTime(last).TotalMilliseconds);
            Calls = Graphics.Calls;
            last = Stopwatch.GetTimestamp();
            if (Times.Count == Pictures) App.Quit();
        }
    }
}
