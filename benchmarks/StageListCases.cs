/*
 * Times two waits of a player in the stage list. The start of play runs in a hidden window,
 * because its figure includes a drawn picture: it goes from home to the list, clicks play and
 * steps until the hole is open. The preview runs without a window in an empty scene, where one
 * viewer shows the stages of a course in turn and the slowest counts.
 */
using System.Diagnostics;
using com.outgame.stagepreview;
using scene;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class StageListCases
{
    public static IEnumerable<Case> All =>
    [
        new("outgame", "a stage's model, from the tap until it is shown; slowest of a course", 0.1, "s", Preview),
        new("outgame", "work from the tap on play to the first picture of the hole", 0.5, "s", StartOfPlay),
    ];

    // The fades are not measured: their steps run without a pause, and are only drawn, on a tiny screen, when a thumbnail waits for that.
    static double StartOfPlay()
    {
        var folder = Directory.CreateTempSubdirectory("zarvo-bench-");
        try
        {
            using var app = App.InWindow(
                () => Game.Start(() => kernel.SceneManager.RequestReplaceScene(IDs.kHome, (int)Home.HomeState.eGameStart)),
                new() { Data = folder.FullName, Fast = true, Hidden = true, Samples = 1 });
            Reach(IDs.kHome);
            com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(1);
            Reach(IDs.kSingleStageSelect);
            // Finishes a picture of the list before the clock starts, so that its drawing is not
            // counted as part of the start of play.
            Draw();
            var width = Screen.RealWidth;
            var height = Screen.RealHeight;
            var start = Stopwatch.GetTimestamp();
            // A sixteenth of each side leaves 1/256 of the pixels for what must be drawn on the
            // way. The full size returns before the last Draw, so the first picture of the hole is
            // measured at its real size.
            Screen.Resize(width / 16, height / 16);
            app.Tree.Roots.SelectMany(root => root.All<Button>()).Single(button => button.Node.Name == "ButtonCenter").Click();
            Reach(IDs.kTessarunvald);
            Screen.Resize(width, height);
            Draw();
            return Stopwatch.GetElapsedTime(start).TotalSeconds;

            // Steps until the scene is active and the manager is idle, since a scene can be active
            // while its change is still going on. It takes no step if both hold already, and gives
            // up after 30 * Time.Rate steps.
            void Reach(IDs id)
            {
                for (var step = 0; kernel.Global.scenemanager is not { IsIdle: true } scenes || scenes.active_scene_id != id; step++)
                {
                    if (step == 30 * Time.Rate) throw new InvalidOperationException($"{id} did not open. {kernel.Global.scenemanager?.Describe()}");
                    app.DoStep(isDrawn: World.Cameras.Any(camera => camera is { IsRunning: true, Target: not null }));
                }
            }

            void Draw()
            {
                app.DoStep(isDrawn: true);
                Graphics.Read(new(0, 0, 1, 1));
            }
        }
        finally { folder.Delete(recursive: true); }
    }

    // The preview of the first stage loads together with the screen, behind its fade, so it does not count.
    static double Preview()
    {
        using var app = App.WithoutWindow(() => Game.Start(() =>
        {
            kernel.Global.scenemanager!.AddSceneCreator<EmptyScene>(IDs.kReserve0);
            kernel.SceneManager.RequestReplaceScene(IDs.kReserve0);
        }));
        app.Step(5 * Time.Rate);
        var stages = kernel.Global.statesystem!.single.GetStageInfo(soloStageId: 1)!.infoList!;
        var viewer = kernel.COM.Add<StageViewer>(rna.GlobalCOM.Type.PopupSmall, true)!;
        viewer.SetupStageViewer(
            kernel.Global.scenemanager!.active_scene!.camera, stages.Select(stage => stage.mStage!.resourcePath),
            stages.Select(stage => stage.mSoloStage.soloStageId));
        // ToList makes sure that the first stage is shown too, and before the others. Without it,
        // Skip may pass over that call altogether. A course needs at least two stages, or Max has
        // nothing to compare and throws.
        return stages.Select((_, index) => SecondsToShow(index)).ToList().Skip(1).Max();

        // Each step takes a thirtieth of a second, as in a real game, or longer.
        double SecondsToShow(int index)
        {
            var isShown = false;
            var seconds = 0.0;
            viewer.ShowSingleStage(index, () => isShown = true);
            while (!isShown)
            {
                var start = Stopwatch.GetTimestamp();
                app.Step();
                // A step that took 5 ms counts as 33 ms, one that took 50 ms counts as 50 ms. A
                // model that appears after three quick steps therefore costs 0.1 seconds.
                seconds += Math.Max(Time.Step, Stopwatch.GetElapsedTime(start).TotalSeconds);
            }
            return seconds;
        }
    }

    sealed class EmptyScene : scene.outgame.Base;
}
