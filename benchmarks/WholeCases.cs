using System.Diagnostics;
using System.Globalization;
using com.tessarunvald;
using com.tessarunvald.game;
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

/// <summary>The whole game as a player sees it. Values after a cold start are measured in a new process.</summary>
public static class WholeCases
{
    const string HoleWord = "--first-hole", VisitWord = "--visit", StayWord = "--stay";

    public static IEnumerable<Case> All =>
    [
        new("whole", "./play, built, to the first picture", 1.5, "s", () => ShellCases.FirstPicture("./play")),
        new("whole", "from the tap on the title to a usable home, a returning player", 2, "s", ReturnHome),
        new("whole", "a step of a first hole without drawing, median", 0.3, "ms", () => InNewFolder(data => Ask(HoleWord, data))[0]),
        new("whole", "a step of a first hole without drawing, the longest", 33, "ms", () => InNewFolder(data => Ask(HoleWord, data))[1]),
        new("whole", "garbage of a step while the ball rolls", 1024, "bytes", () => InNewFolder(data => Ask(HoleWord, data))[2]),
        new("whole", "memory in play, with the built-in server and the software renderer", 450, "MB",
            () => InNewFolder(data => Ask(StayWord, data))[1]),
    ];

    static bool IsIn(IDs id) => kernel.Global.scenemanager is { IsIdle: true } scenes && scenes.active_scene_id == id;

    static FSM.States? State => (kernel.Global.scenemanager?.active_scene as HostScene)?.game.root?.Find<FSM>(COMs.GameFSM)?.state;

    /// <summary>If this process was started to measure something, does so and prints the result. Otherwise returns false.</summary>
    public static bool Answer(string[] args)
    {
        if (args is not [(HoleWord or VisitWord or StayWord) and var word, var data]) return false;
        var figures = word == HoleWord ? PlayFirstHole(data) : PayVisit(data, plays: word == StayWord);
        Console.WriteLine(string.Join(' ', figures.Select(figure => figure.ToString(CultureInfo.InvariantCulture))));
        return true;
    }

    // The first start registers the player, so that the second one, which is measured, finds them.
    static double ReturnHome() => InNewFolder(data =>
    {
        Ask(VisitWord, data);
        return Ask(VisitWord, data);
    })[0];

    static double[] InNewFolder(Func<string, double[]> measure)
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-");
        try { return measure(folder.FullName); }
        finally { folder.Delete(recursive: true); }
    }

    static double[] Ask(string word, string data)
    {
        ProcessStartInfo start = new("dotnet", [typeof(WholeCases).Assembly.Location, word, data]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var lines = process.StandardOutput.ReadToEnd().Trim().Split('\n');
        process.WaitForExit();
        if (process.ExitCode != 0) throw new InvalidOperationException($"{word} ended with code {process.ExitCode}.");
        return [.. lines[^1].Split(' ').Select(figure => double.Parse(figure, CultureInfo.InvariantCulture))];
    }

    /// <summary>
    /// Plays the first hole from the opening to the cup, with a pause in between. Returns the median and the longest time of a step, and
    /// the bytes allocated while the ball rolls.
    /// </summary>
    static double[] PlayFirstHole(string data)
    {
        using var app = App.WithoutWindow(() => Game.Start(() => StageLauncher.Open(1)), new() { Data = data, Fast = true });
        while (!IsIn(IDs.kTessarunvald)) app.Step();
        // Files are written on another thread, as in a window.
        Worker.IsImmediate = false;
        List<double> times = new(10_000), garbage = new(10_000);
        for (var script = WinFirstHole(app); script.MoveNext();)
        {
            var start = Stopwatch.GetTimestamp();
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            app.DoStep(isDrawn: false);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (State == FSM.States.Simulate) garbage.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
            if (times.Count == times.Capacity) throw new TimeoutException("The hole is not won.");
            // A real game pauses between its steps, and in that time the runtime optimises the code that runs often.
            Thread.Sleep(5);
        }
        return [times.Order().ElementAt(times.Count / 2), times.Max(), garbage.Average()];
    }

    /// <summary>Runs the game in a window and in real time. Returns the seconds from the title to home, and the megabytes after a won hole.</summary>
    static double[] PayVisit(string data, bool plays)
    {
        var figures = new double[2];
        // A visible window has one sample for each pixel when there is no graphics card. A hidden one would have four.
        var code = Game.Run(new() { Data = data, Hidden = true, Samples = 1 }, () =>
        {
            apinetwork.ActiveSession.User.AddUserTermsProgress((int)(Title.TermsProgress.TermsOfServcice | Title.TermsProgress.PrivacyPolicy));
            kernel.SceneManager.RequestReplaceScene(IDs.kTitle);
            World.Add(new Node("visitor")).Add<Visitor>().Run(Visit());
        });
        return code == 0 ? figures : throw new InvalidOperationException($"The game ended with code {code}.");

        System.Collections.IEnumerator Visit()
        {
            var app = App.Current;
            while (!IsIn(IDs.kTitle)) yield return null;
            for (var step = 0; step < Time.Rate; step++) yield return null;
            var tapped = Stopwatch.GetTimestamp();
            app.Touch(0, TouchPhase.Began, new(320, 500));
            app.Touch(0, TouchPhase.Ended, new(320, 500));
            while (!IsIn(IDs.kHome)) yield return null;
            figures[0] = Stopwatch.GetElapsedTime(tapped).TotalSeconds;
            if (!plays) App.Quit();

            kernel.Popup.RequestPlayOutAll(null);
            for (var step = 0; step < Time.Rate; step++) yield return null;
            StageLauncher.Open(1);
            for (var script = WinFirstHole(app); script.MoveNext();) yield return null;
            figures[1] = Environment.WorkingSet / (1024.0 * 1024);
            App.Quit();
        }
    }

    /// <summary>Plays the first hole by touch. Each part of the iterator is one step.</summary>
    static IEnumerator<object?> WinFirstHole(App app)
    {
        Vec2 ball = new(320, 312), back = new(0, -189);
        for (var shot = 0; shot < 2; shot++)
        {
            while (State != FSM.States.Aiming) yield return null;
            for (var step = 0; step < 150; step++)
            {
                if (shot == 0 && step is 90 or 120)
                {
                    app.Touches.Keys.Put(KeyCode.Escape, true);
                    app.Touches.Keys.Put(KeyCode.Escape, false);
                }
                yield return null;
            }
            for (var step = 0; step <= 36; step++)
            {
                app.Touch(0, step == 0 ? TouchPhase.Began : step < 36 ? TouchPhase.Moved : TouchPhase.Ended, ball + back * Math.Min(1, step / 6f));
                yield return null;
            }
            while (State == FSM.States.Aiming) yield return null;
        }
        while (State != FSM.States.Cupin) yield return null;
        for (var step = 0; step < 2 * Time.Rate; step++) yield return null;
    }

    sealed class Visitor : Behaviour;
}
