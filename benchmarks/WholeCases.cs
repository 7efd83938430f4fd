using System.Diagnostics;
using System.Globalization;
using com.tessarunvald;
using com.tessarunvald.game;
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

/// <summary>The whole game as a player meets it. What is measured after a cold start runs in a process of its own.</summary>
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

    /// <summary>Measures and prints, if this process was started for that.</summary>
    public static bool Answer(string[] args)
    {
        if (args is not [(HoleWord or VisitWord or StayWord) and var word, var data]) return false;
        var figures = word == HoleWord ? PlayFirstHole(data) : PayVisit(data, plays: word == StayWord);
        Console.WriteLine(string.Join(' ', figures.Select(figure => figure.ToString(CultureInfo.InvariantCulture))));
        return true;
    }

    // The first visit registers the player.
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

    /// <summary>From the opening to the cup, with a pause in between: median and longest step, and the garbage while the ball rolls.</summary>
    static double[] PlayFirstHole(string data)
    {
        using var app = App.WithoutWindow(() => Game.Start(() => StageLauncher.Open(1)), new() { Data = data, Fast = true });
        while (!IsIn(IDs.kTessarunvald)) app.Step();
        // As in a window, files are written beside the game.
        Worker.IsImmediate = false;
        List<double> times = new(10_000), garbage = new(10_000);
        for (var script = WinFirstHole(app); script.MoveNext();)
        {
            var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            app.DoStep(isDrawn: false);
            times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            if (State == FSM.States.Simulate) garbage.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
            if (times.Count == times.Capacity) throw new TimeoutException("The hole is not won.");
            // The runtime optimises hot code in the time that a game leaves between its steps.
            Thread.Sleep(5);
        }
        return [times.Order().ElementAt(times.Count / 2), times.Max(), garbage.Average()];
    }

    /// <summary>In a window and by the real clock: seconds from the title to home, and megabytes after a won hole.</summary>
    static double[] PayVisit(string data, bool plays)
    {
        var figures = new double[2];
        // A window that is shown has one sample with the software renderer; a hidden one would have four.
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

    /// <summary>Touches for one step at a time.</summary>
    static IEnumerator<object?> WinFirstHole(App app)
    {
        Vec2 ball = new(320, 568), back = new(0, -189);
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
