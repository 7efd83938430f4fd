/*
 * Measures the whole program in two ways. Idle starts it inside this process without a window,
 * replaces its first scene with an empty one, and measures single steps. FirstPicture launches it
 * as a separate process and waits until a picture file appears, which covers the start of the
 * runtime as well.
 */
using System.Diagnostics;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class ShellCases
{
    public static IEnumerable<Case> All =>
    [
        new("shell", "an idle step of the whole program", 0.2, "ms", () => Idle(Measure.Milliseconds)),
        new("shell", "an idle step of the whole program, garbage", 0, "bytes", () => Idle(Measure.Garbage)),
        new("shell", "from the start of the process to the first picture (needs a display)", 1, "s",
            () => FirstPicture("dotnet", typeof(Game).Assembly.Location)),
    ];

    static double Idle(Func<Action, double> measure)
    {
        using var app = App.WithoutWindow(() => Game.Start(() =>
        {
            kernel.Global.scenemanager!.AddSceneCreator<EmptyScene>(scene.IDs.kReserve0);
            kernel.SceneManager.RequestReplaceScene(scene.IDs.kReserve0);
        }));
        // Five seconds' worth of steps let the start-up and the change of scene finish. The check
        // below then makes sure that the empty scene is the one measured.
        app.Step(5 * Time.Rate);
        if (kernel.Global.scenemanager is not { IsIdle: true, active_scene: EmptyScene })
            throw new InvalidOperationException("The program did not start.");
        return measure(() => app.Step());
    }

    // The touch script saves the first picture, so the measured time includes compressing that.
    public static double FirstPicture(string command, params string[] words)
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-").FullName;
        try
        {
            var touches = Path.Combine(folder, "touches");
            File.WriteAllText(touches, "1 png first\n2 quit");
            var watch = Stopwatch.StartNew();
            using var program = Process.Start(command, [.. words, "--hidden", "--data", folder, "--touches", touches, "--png", folder]);
            while (!File.Exists(Path.Combine(folder, "first.png")) && !program.HasExited) Thread.Sleep(2);
            // Read before waiting for the exit, so shutting down is not counted. The loop also
            // ends when the program exits without a picture.
            var seconds = watch.Elapsed.TotalSeconds;
            program.WaitForExit();
            // A failed run yields infinity, which is above any limit and so cannot pass as a fast
            // start.
            return program.ExitCode == 0 ? seconds : double.PositiveInfinity;
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    sealed class EmptyScene : scene.outgame.Base;
}
