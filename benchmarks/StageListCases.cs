using System.Diagnostics;
using com.outgame.stagepreview;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

public static class StageListCases
{
    public static IEnumerable<Case> All =>
        [new("outgame", "a stage's model, from the tap until it is shown; slowest of a course", 0.1, "s", Preview)];

    // The first stage loads with the screen, behind its fade.
    static double Preview()
    {
        using var app = App.WithoutWindow(() => Game.Start(() =>
        {
            kernel.Global.scenemanager!.AddSceneCreator<EmptyScene>(scene.IDs.kReserve0);
            kernel.SceneManager.RequestReplaceScene(scene.IDs.kReserve0);
        }));
        app.Step(5 * Time.Rate);
        var stages = kernel.Global.statesystem!.single.GetStageInfo(soloStageId: 1)!.infoList!;
        var viewer = kernel.COM.Add<StageViewer>(rna.GlobalCOM.Type.PopupSmall, true)!;
        viewer.SetupStageViewer(
            kernel.Global.scenemanager!.active_scene!.camera, stages.Select(stage => stage.mStage!.resourcePath),
            stages.Select(stage => stage.mSoloStage.soloStageId));
        return stages.Select((_, index) => SecondsToShow(index)).ToList().Skip(1).Max();

        // Each step takes its thirtieth of a second, or longer.
        double SecondsToShow(int index)
        {
            var (isShown, seconds) = (false, 0.0);
            viewer.ShowSingleStage(index, () => isShown = true);
            while (!isShown)
            {
                var start = Stopwatch.GetTimestamp();
                app.Step();
                seconds += Math.Max(Time.Step, Stopwatch.GetElapsedTime(start).TotalSeconds);
            }
            return seconds;
        }
    }

    sealed class EmptyScene : scene.outgame.Base;
}
