/*
 * Measures a step of the game while a tutorial script is kept from ending. Open builds a screen,
 * registers the script, enters it in the tutorial table for a reserved scene and requests that
 * scene; Running then steps the app until the script should be active, and measures.
 */
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class TutorialCases
{
    const string Name = "a step of the whole program while a script runs, a finger follows and an arrow searches";

    public static IEnumerable<Case> All =>
    [
        new("tutorial", Name, 0.2, "ms", () => Running(Measure.Milliseconds)),
        new("tutorial", Name + ", garbage", 0, "bytes", () => Running(Measure.Garbage)),
    ];

    static double Running(Func<Action, double> measure)
    {
        using var app = App.WithoutWindow(() => Game.Start(Open, hasTutorials: true));
        app.Step(5 * Time.Rate);
        if (Canvas.Find("finger(Clone)") == null) throw new InvalidOperationException("The script did not start.");
        return measure(() => app.Step());
    }

    static void Open()
    {
        World.Add(Kit.CanvasRoot(Kit.Area("target"))).Name = "screen(Clone)";
        // The screen has an area "target" but none called "missing", so the arrow goes on
        // searching, and the huge wait keeps the script alive during the measurement.
        Assets.Add("lesson/endless", () => new Template(Lesson.Script(
            Lesson.InFinger("Tap", new("screen", "target")), Lesson.InArrow(new("screen", "missing")).ThenWait(1e6f), Lesson.UnlockFilter)));
        database.table.MTutorialData.GetMTutorialData()
            .WriteAllData([new() { tutorialId = 1, sceneId = (int)scene.IDs.kReserve0, resourcePath = "lesson/endless" }]);
        kernel.SceneManager.NotifyUpdateMasterData();
        kernel.Global.scenemanager!.AddSceneCreator<EmptyScene>(scene.IDs.kReserve0);
        kernel.SceneManager.RequestReplaceScene(scene.IDs.kReserve0);
    }

    sealed class EmptyScene : scene.outgame.Base;
}
