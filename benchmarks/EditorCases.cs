/*
 * Measures edits, loading and the framing of a selection in the running editor. Editing is the
 * base of all cases: it opens the course in a temporary folder, checks that the editor's scene is
 * there, switches to edit mode and passes on the root of the components. Swapping and Framing find
 * what they need in that root and measure with it.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.level;
using com.tessarunvald.message;
using com.tessarunvald.ui;
using Zarvo.Content;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Benchmarks;

/// <summary>Changes in the running editor, with simulation and renderers, on a large course with conveyors.</summary>
static class EditorCases
{
    const string CourseName = "sorting_office";

    public static IEnumerable<Case> All =>
    [
        new("editor", "one gimmick moved in the course", 2, "ms", () => Swapping(course =>
        {
            // An edit is a set of pieces to remove and a set to add. A move therefore takes the
            // old target out and puts in a copy whose point is one tile further right.
            var target = course.GetPieces().targets[^1];
            return (new() { targets = [target] }, new() { targets = [target with { point = target.point + TilePoint.right }] });
        })),
        new("editor", "one land raised in the course", 8, "ms", () => Swapping(RaiseLand)),
        new("editor", "the same with its frame: new collision, the ball's way ahead", 33, "ms", () => Swapping(RaiseLand, steps: 1)),
        new("editor", "a full course loaded", 300, "ms", () => Editing(root =>
        {
            // Read before the measurement, so that access to the disk doesn't count as loading.
            var file = CourseFiles.Read(CourseName);
            return Measure.Milliseconds(() => root.Find<LevelFiler>(COMs.UILevelFiler)!.LoadBinary(file));
        })),
        new("editor", "a move of the selection's frame", 1, "ms", () => Framing(Measure.Milliseconds)),
        new("editor", "a move of the selection's frame, garbage", 0, "bytes", () => Framing(Measure.Garbage)),
    ];

    static (PieceSet, PieceSet) RaiseLand(Level course)
    {
        // The first land is replaced by a copy that differs in height alone: one of height 5 would
        // return with 6.
        var land = course.GetPieces().lands[0];
        return (new() { lands = [land] }, new() { lands = [land with { height = land.height + 1 }] });
    }

    /// <summary>Makes one edit, and then measures its undo and its redo in turn.</summary>
    static double Swapping(Func<Level, (PieceSet Remove, PieceSet Add)> edit, int steps = 0) => Editing(root =>
    {
        var messages = root.Find<com.tessarunvald.message.Buffer>(COMs.MessageBuffer)!;
        var (remove, add) = edit(root.Find<Level>(COMs.Level)!);
        // Applied once before measuring, because otherwise there would be nothing to undo. A
        // refused edit ends the case, as its figure would mean nothing.
        if (!messages.PushMessage(new EditLevel(remove, add))) throw new InvalidOperationException("The edit was refused.");
        return Measure.Milliseconds(() =>
        {
            // When Undo has nothing left it returns false, and Redo brings the edit back. The
            // course so swings between two states, however often this is called.
            if (!messages.Undo()) messages.Redo();
            // With the default of 0 the figure is the edit alone. With 1 it includes the frame
            // that follows.
            App.Current.Step(steps);
        });
    });

    static double Framing(Func<Action, double> measure) => Editing(root =>
    {
        SelectionDrag drag = new(root.Find<Level>(COMs.Level)!, root.Find<com.tessarunvald.game.CameraWork>(COMs.GameCameraWorkEdit)!);
        return measure(() => drag.Cover(new(100, 300), new(500, 900)));
    });

    static double Editing(Func<cinematic.Tessarunvald, double> measure)
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-").FullName;
        try
        {
            using var app = App.WithoutWindow(() => Game.Start(() => EditorLauncher.Open(CourseName)), new() { Data = folder, Fast = true });
            app.Step(15 * Time.Rate);
            // The fifteen seconds before are a fixed wait, so this check tells whether they were
            // enough. It also takes the root out of the scene.
            if (kernel.Global.scenemanager is not { IsIdle: true, active_scene: scene.TessarunvaldForEdit { game.root: { } root } })
                throw new InvalidOperationException("The editor did not load.");
            // The mode changes through a command, and gets a second of game time to settle before
            // anything is measured.
            root.subject!.OnDispatchCommand(new ModeSelection(rna.tessarunvald.GameplayParameter.Modes.Edit));
            app.Step(Time.Rate);
            return measure(root);
        }
        finally { Directory.Delete(folder, recursive: true); }
    }
}
