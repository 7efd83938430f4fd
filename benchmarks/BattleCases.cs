using act.outgame.battle;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class BattleCases
{
    public static IEnumerable<Case> All =>
    [
        new("battle", "a step of the split stadium, without drawing", 0.1, "ms", () => InStadium(Measure.Milliseconds)),
        new("battle", "a step of the split stadium, garbage", 0, "bytes", () => InStadium(Measure.Garbage)),
    ];

    static double InStadium(Func<Action, double> measure) => Measure.InGame(() =>
    {
        Common3D view = new() { win = 0 };
        while (!view.is_loaded) Step();
        view.PlayFlash(true);
        var figure = measure(Step);
        view.Shutdown();
        return figure;

        void Step()
        {
            kx.resource.Manager.GetInstance()!.Process();
            view.UpdateCOM();
            App.Current.Step();
        }
    });
}
