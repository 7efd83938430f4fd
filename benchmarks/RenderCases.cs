/*
 * Measures the vacuum cup's answers to a ball and the building of a character model. WithCup
 * assembles a small simulation inside a running game, steps it until its parts are ready, and
 * passes a batch of 1,000 questions to the chosen measurement. The character case registers the
 * content anew in each run, because a loaded model would otherwise be reused.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using com.tessarunvald.simulation;
using kx.core.math;
using kx.resource;
using rna.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class RenderCases
{
    public static IEnumerable<Case> All =>
    [
        new("render", "what a ball asks the cup in each step", 0.1, "µs", () => WithCup(ask => Measure.Milliseconds(ask) * 1000 / 1000)),
        new("render", "garbage of 1000 such questions", 0, "bytes", () => WithCup(ask => Measure.Garbage(ask))),
        new("render", "making one of the characters", 30, "ms", Character),
    ];

    /// <summary>Measures with a vacuum cup on a course and a ball that it pulls.</summary>
    static double WithCup(Func<Action, double> measure) => Measure.InGame(() =>
    {
        var game = new GameplayParameter { capacity_ball = 1, cup = new() { radius = 0.65f } };
        game.database = new() { physical = new(), gameplay = new() };
        game.database.physical.Init();
        game.database.gameplay.Init();
        // The largest float, so that no number of repeated questions uses up the absorption time.
        game.database.gameplay.cup_absorption_time = float.MaxValue;
        Set set = new();
        set.Initialize(game, null, null, null, null);
        set.Add<PhysicsWorld>(COMs.SimulationPhysicsWorld);
        var cup = set.Add<RenderCup>(COMs.RenderCup)!;
        // Initialization needs resources, the set and the app to advance together, so the loop
        // drives all three.
        while (!set.IsAllInitialized())
        {
            Manager.GetInstance()!.Process();
            set.Process(Time.Step);
            App.Current.Step();
        }
        cup.AppearCup(new(11, 0, 11), Vector3.up);
        cup.ReplaceVacuumCup();
        var figure = measure(() =>
        {
            for (var i = 0; i < 1000; i++)
            {
                // The point is 0.2 beside the cup's centre and 0.5 above it, about 0.54 away and
                // so inside the radius of 0.65.
                cup.TestCirclePass(new(11.2, 0.5, 11), new(0.1, 0, 0), out _);
                cup.CalcAbsorption(0, 1e-9, new(11.2, 0.5, 11), default, out _);
            }
        });
        set.Terminate();
        return figure;
    });

    static double Character()
    {
        using var app = App.WithoutWindow(GameContent.Add);
        return Measure.Milliseconds(() =>
        {
            // A model is only built again after it has been registered again.
            GameContent.Add();
            GC.KeepAlive(Assets.LoadNow<Template>("model/character/0001004"));
            // Collecting and the two steps are part of the timed work, so the figure covers more
            // than the load.
            Assets.Collect();
            app.Step(2);
        });
    }
}
