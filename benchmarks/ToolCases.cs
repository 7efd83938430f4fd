/*
 * Measures the developers' tools. The stage list and the animation editor run in a game that is
 * started without a window from the developer menu, while the block map is filled with no game at
 * all. The editor cases share InEditor, which opens the editor, sets it playing and lets a
 * callback choose between the opening time and a measurement of the editor's own Process.
 */
using System.Diagnostics;
using rna.map;
using sample;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class ToolCases
{
    public static IEnumerable<Case> All =>
    [
        new("tools", "1,024 blocks are added to a block map and boxed", 1, "ms", FillBlockMap),
        new("tools", "the animation editor opens", 2000, "ms", () => InEditor((_, opening) => opening)),
        new("tools", "a step of the animation editor during a play", 0.1, "ms", () => InEditor((editor, _) => Measure.Milliseconds(editor.Process))),
        new("tools", "a step of the animation editor, garbage", 0, "bytes", () => InEditor((editor, _) => Measure.Garbage(editor.Process))),
        new("tools", "a stage list of 1,000 names opens", 100, "ms", OpenStageList),
    ];

    static double OpenStageList()
    {
        using var app = App.WithoutWindow(() => Game.Start(DeveloperMenu.Start));
        app.Step(3 * Time.Rate);
        var names = Enumerable.Range(0, 1000).Select(i => $"stage_{i}.bytes").ToList();
        return Measure.Milliseconds(() =>
        {
            var list = new sample.debugstagedownload.DebugStageList();
            list.SetFileNameList(names);
            app.Step();
            // Destroying the list is part of the measured action, so a repeated run does not find
            // the lists of earlier runs still open.
            list.Destroy();
        });
    }

    static double FillBlockMap()
    {
        var tile = new Tile();
        tile.Init(2, 0.5f, 2);
        // The blocks fill a square of 32 by 32 without sharing a place: block 33 lies at (1, 0,
        // 1). They are initialized before the measurement, so the figure covers only the map's
        // work.
        var lands = Enumerable.Range(0, 1024).Select(i => new Land { id = (uint)i, tile_position = new(i % 32, 0, i / 32) }).ToList();
        lands.ForEach(land => land.Init(tile));
        return Measure.Milliseconds(() =>
        {
            var map = new Set();
            // The order matters: the map is initialized, then filled, then boxed. The first step
            // that returns false ends the chain, and TrueForAll stops at the first refused block.
            if (!map.Init(1024, 1024, 128, 128, 128, null) || !lands.TrueForAll(map.AddBlock) || !map.CreateAABB(tile))
                throw new InvalidOperationException("A block was refused.");
        });
    }

    /// <param name="measure">Measures. It gets the editor, which plays on a character and a target, and the milliseconds that
    /// opening it took.</param>
    static double InEditor(Func<cinematic.ASMEditor, double, double> measure)
    {
        using var app = App.WithoutWindow(() => Game.Start(DeveloperMenu.Start));
        app.Step(3 * Time.Rate);
        var start = Stopwatch.GetTimestamp();
        DeveloperMenu.RequestScene<scene.ASMEditor>(scene.IDs.kASMEditor);
        // Editor() is null until the requested scene is the active one, so this waits both for the
        // scene and for its editor to be ready.
        for (var steps = 0; Editor()?.IsReady != true; steps++)
        {
            if (steps > 60 * Time.Rate) throw new InvalidOperationException("The editor did not open.");
            app.Step();
        }
        // Taken before the controls are used, so that choosing and playing do not count as
        // opening.
        var opening = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        var controls = World.Find("operation")!;
        controls.All<Dropdown>().ForEach(selector => selector.Value = 1);
        controls.FindAny<Button>("change_camera").Click();
        controls.FindAny<Button>("play").Click();
        // Lets the play get under way, so that the callback measures steps in the middle of it.
        app.Step(Time.Rate);
        return measure(Editor()!, opening);

        static cinematic.ASMEditor? Editor() => (kernel.Global.scenemanager!.active_scene as scene.ASMEditor)?.editor;
    }
}
