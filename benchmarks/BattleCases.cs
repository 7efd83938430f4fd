/*
 * Measures the battle in two settings: a split stadium view driven on its own, and the matching
 * screen of the running game. The list holds delegates, so nothing is built before a case is run.
 * InRoom starts the game in a folder of its own, goes by way of the top screen to the matching
 * screen and only then calls the measurement. InStadium loads one view and measures the same step
 * that loaded it.
 */
using act.outgame.battle;
using com.outgame.battle;
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class BattleCases
{
    public static IEnumerable<Case> All =>
    [
        new("battle", "a step of the split stadium, without drawing", 0.1, "ms", () => InStadium(Measure.Milliseconds)),
        new("battle", "a step of the split stadium, garbage", 0, "bytes", () => InStadium(Measure.Garbage)),
        new("battle", "the matching screen drawn, 640 by 1136, one sample", 8, "ms", () => InRoom(App.InWindow, Picture)),
        new("battle", "a frame of an idle connection", 0.1, "ms", () => InRoom(App.WithoutWindow, _ => Measure.Milliseconds(Service))),
        new("battle", "a frame of an idle connection, garbage", 0, "bytes", () => InRoom(App.WithoutWindow, _ => Measure.Garbage(Service))),
    ];

    static void Service()
    {
        // The app is not stepped while this is measured, so the figure holds the work of these two
        // calls alone.
        kernel.Global.multiplayer!.Process();
        Multiplay.Update();
    }

    /// <summary>The time of a whole step, until its picture is finished, in milliseconds.</summary>
    static double Picture(App app) => Measure.Milliseconds(() =>
    {
        app.Step();
        // Reading back a single pixel makes the processor wait for the graphics work. Without it,
        // only the time to hand that work over would count.
        Graphics.Read(new(0, 0, 1, 1));
    });

    /// <summary>Measures on the matching screen of the real game, with the player alone in a room of the built-in relay.</summary>
    static double InRoom(Func<Action, StartOptions, App> start, Func<App, double> measure)
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-").FullName;
        try
        {
            // Being declared inside the try block, the app is disposed before the finally block
            // deletes the folder it uses.
            using var app = start(
                () => Game.Start(() => kernel.SceneManager.RequestReplaceScene(IDs.kBattlePreLoad)),
                new() { Data = folder, Fast = true, Hidden = true, Samples = 1 });
            Reach(app, IDs.kBattleTop);
            app.Tap(com.outgame.basic.LegacyFooter.PlayButton);
            Reach(app, IDs.kBattleMatchingRank);
            return measure(app);
        }
        finally { Directory.Delete(folder, recursive: true); }
    }

    static void Reach(App app, IDs scene)
    {
        // A missing scene manager counts as not ready. With at least 1 ms of sleep in each round,
        // the loop gives up after ten seconds or more.
        for (var steps = 0; kernel.Global.scenemanager is not { IsIdle: true } scenes || scenes.active_scene_id != scene; steps++)
        {
            if (steps > 10_000) throw new InvalidOperationException($"{scene} did not load.");
            app.DoStep(isDrawn: false);
            // Steps run as fast as they can, so the relay needs this time to answer.
            Thread.Sleep(1);
        }
        // Two more seconds of game time, so that what the scene does on entering is over before
        // the next tap or measurement.
        for (var steps = 0; steps < 2 * Time.Rate; steps++) app.DoStep(isDrawn: false);
    }

    static double InStadium(Func<Action, double> measure) => Measure.InGame(() =>
    {
        Common3D view = new() { win = 0 };
        while (!view.is_loaded) Step();
        view.PlayFlash(true);
        var figure = measure(Step);
        view.Shutdown();
        return figure;

        // Advances resources, view and engine by one step each, so the figure is the cost of the
        // three together.
        void Step()
        {
            kx.resource.Manager.GetInstance()!.Process();
            view.UpdateCOM();
            App.Current.Step();
        }
    });
}
