using scene;

namespace Zarvo;

/// <summary>Opens one stage without the screens before it, for those who work on the game. When the play is over, it opens it again.</summary>
public sealed class StageLauncher : Scene
{
    static (int Stage, int[] Items) opened = (0, []);

    /// <summary>Does what the play button of the stage list does.</summary>
    public static void Open(int soloStageId, params int[] items)
    {
        var session = kernel.Global.statesystem!;
        if (!session.single.InitSingleStage(soloStageId) || !session.ingame_gameplay.InitSingle(soloStageId, items))
            throw new ArgumentException($"There is no stage {soloStageId}.");
        session.single.PlayStart(session.single.SelectStageInfo);
        session.config.SetUserPlayStateAsPrePlayingForSingle(soloStageId, items);

        opened = (soloStageId, items);
        kernel.Global.scenemanager!.AddSceneCreator<StageLauncher>(IDs.kReserve0);
        session.ingame_gameplay.InitResultSceneId(IDs.kReserve0);
        kernel.SceneManager.RequestReplaceScene(IDs.kTessarunvald);
    }

    protected override void Process()
    {
        if (kernel.Global.scenemanager?.IsIdle != true || opened is not ( > 0 and var stage, var items)) return;
        if (kernel.Tessarunvald.GetDNAResult(out var result))
            kx.Log.Info(dna.LogChannel.kScene, $"Stage {stage}: {result.resultType} after {result.shotCount} strokes");
        // The result is not sent.
        kernel.Global.statesystem!.single.ResultEnd();
        new com.tessarunvald.game.RejoinFile().DeleteCache();
        Open(stage, items);
    }
}
