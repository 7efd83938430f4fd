/*
 * Measures a step of the running game while a finger drags the map up and down. The map's content
 * is watched during the measurement, so a figure counts only if the map really moved.
 */
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class MapCases
{
    public static IEnumerable<Case> All =>
    [
        new("outgame", "a step of the whole program while the map is dragged", 1, "ms", () => Dragged(Measure.Milliseconds)),
        new("outgame", "a step of the whole program while the map is dragged, garbage", 0, "bytes", () => Dragged(Measure.Garbage)),
    ];

    static double Dragged(Func<Action, double> measure)
    {
        using var app = App.WithoutWindow(() => Game.Start(() => kernel.SceneManager.RequestReplaceScene(IDs.kSingleAreaSelect)));
        app.Step(8 * Time.Rate);
        // Single throws unless exactly one map view is there, so it also checks that the scene has
        // loaded.
        var map = app.Tree.Roots.SelectMany(root => root.All<view.outgame.single.areaselect.OutGameSingleAreaSelectView>()).Single();
        var content = map._rect_transform_map_content!;
        var steps = 0;
        var moves = 0;
        app.Touch(0, TouchPhase.Began, new(60, 700));
        var figure = measure(() =>
        {
            var before = content.Anchored;
            // The finger moves between 300 and 700 and starts near 700, where the touch began, so
            // the drag has no jump. One swing takes about 63 steps.
            app.Touch(0, TouchPhase.Moved, new(60, 500 + 200 * MathF.Cos(++steps / 10f)));
            app.Step();
            if (content.Anchored != before) moves++;
        });
        // Half of the steps are enough, because the map may rest for a step where the finger
        // turns.
        return moves > steps / 2 ? figure : throw new InvalidOperationException("The map did not follow the finger.");
    }
}
