using scene;
using Zarvo.Content;
using Zarvo.Engine;
using RunningPlay = state.Config.RunningPlay;

namespace Zarvo;

/// <summary>
/// Opens one stage without the screens before it, for developers. After the play it takes the place of the stage list: it shows the result,
/// sends nothing to the server, and offers the stage again.
/// </summary>
public sealed class StageLauncher : scene.Scene
{
    static Action? openAgain;

    Node? canvas;

    /// <summary>Starts a stage as the play button of the stage list does.</summary>
    public static void Open(int soloStageId, params int[] items)
    {
        var session = kernel.Global.statesystem!;
        if (!session.single.InitSingleStage(soloStageId) || !session.ingame_gameplay.InitSingle(soloStageId, items))
        {
            Log.Error($"There is no stage {soloStageId}.");
            App.Quit(2);
            return;
        }
        session.ingame_gameplay.is_trial = true;
        session.single.PlayStart(session.single.SelectStageInfo);
        RunningPlay.Prepare(soloStageId, items);

        openAgain = () => Open(soloStageId, items);
        kernel.Global.scenemanager!.AddSceneCreator<StageLauncher>(IDs.kSingleStageSelect);
        kernel.SceneManager.RequestReplaceScene(IDs.kTessarunvald);
    }

    protected override bool SceneBaseAfterLoad()
    {
        var session = kernel.Global.statesystem!;
        session.single.ResultEnd();
        RunningPlay.Forget();

        var outcome = !kernel.Tessarunvald.GetDNAResult(out var result) ? "No result"
            : result.clearFlg ? $"Cup in! Strokes: {result.shotCount}, points: {result.technicalPoint.GetComposite()}" : "Not cleared";
        var again = Kit.PushButton("again", "Play again", Tone.Green).Shifted(down: 100);
        again.Get<Button>().Clicked += openAgain;
        canvas = World.Add(Kit.Stretch("launcher").With(new Canvas(), new Image { Colour = Palette.SkyLow })
            .WithChildren(Kit.Label("outcome", outcome, Kit.Heavy(28), 600), again));
        return true;
    }

    protected override void SceneBaseTerm() => canvas?.Destroy();
}
