/*
 * Measures the controls of a shot while a finger pulls and swings. A driving range supplies the
 * level, and HudRig joins it to the app and sends the touches. The controls are first told that
 * aiming has begun, then the pull starts, and each measured call moves the finger.
 */
using com.tessarunvald;
using com.tessarunvald.ui.game.hud00;
using com.tessarunvald.ui.game.hud01;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;

namespace Zarvo.Benchmarks;

static class HudCases
{
    const string Name = "touches, gestures, widgets and their canvases during a pull that swings";

    public static IEnumerable<Case> All =>
    [
        new("hud", Name, 0.3, "ms", () => Pulling(Measure.Milliseconds)),
        new("hud", Name + ", garbage", 0, "bytes", () => Pulling(Measure.Garbage)),
    ];

    static double Pulling(Func<Action, double> measure)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        gpu.Layers.Init();
        Manager.CreateResourceManager(64);
        DrivingRange range = new("first");
        try
        {
            while (!range.IsReady)
            {
                app.Step();
                range.Process();
            }
            HudRig hud = new(app, range, version: 1);
            hud.Get<Controller>(COMs.UIGameHUD00Controller).NotifyStartAiming();
            var pull = hud.Get<Pull>(COMs.UIGameHUD01Pull);
            var reports = 0;
            var step = 0;
            pull.NotifyPlayMode(rna.tessarunvald.GameplayParameter.Modes.Game);
            pull.NotifyStartAiming();
            // Counts the reports of a direction, as proof that the pull reacts to the touches.
            pull.UpdateDirectionEvent = (_, _) => reports++;
            hud.BeginPull(HudRig.Middle);
            // The finger stays 0.9 cm away along one axis and swings up to 0.6 cm to either side,
            // once in about 63 calls, so its position keeps changing.
            var figure = measure(() => hud.Touch(TouchPhase.Moved, HudRig.Middle + HudRig.Centimetres(0.6f * MathF.Sin(step++ * 0.1f), -0.9f)));
            return reports > 0 ? figure : throw new InvalidOperationException("The pull has not aimed.");
        }
        finally
        {
            // The range ends while the resource manager still exists. The app is disposed after
            // both.
            range.Set.Terminate();
            Manager.DisposeResourceManager();
        }
    }
}
