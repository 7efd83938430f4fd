/*
 * Starts the real program at its home screen and measures a step in which nothing is asked of it.
 * A fixed wait is followed by a check of the scene, so a failed start can't pass for a fast one.
 */
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class HomeCases
{
    public static IEnumerable<Case> All =>
    [
        new("outgame", "an idle step at home, with header and footer", 0.2, "ms", IdleAtHome),
    ];

    static double IdleAtHome()
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-").FullName;
        try
        {
            using var app = App.WithoutWindow(
                () => Game.Start(() => kernel.SceneManager.RequestReplaceScene(IDs.kHome, (int)Home.HomeState.eGameStart)),
                new() { Data = folder, Fast = true });
            app.Step(10 * Time.Rate);
            if (kernel.Global.scenemanager is not { IsIdle: true, active_scene: Home }) throw new InvalidOperationException("Home did not load.");
            // Pop-ups would add work of their own, so they are sent away and get a second to
            // leave.
            kernel.Popup.RequestPlayOutAll(null);
            app.Step(Time.Rate);
            return Measure.Milliseconds(() => app.Step());
        }
        finally { Directory.Delete(folder, recursive: true); }
    }
}
