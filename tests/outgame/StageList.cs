using System.Runtime.CompilerServices;
using apinetwork;
using apinetwork.enums;
using scene;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;

namespace Zarvo.Tests.outgame;

/// <summary>The real stage list with a player who is logged in. Empty screens replace the map and the course list.</summary>
sealed class StageList : IDisposable
{
    public StageList([CallerMemberName] string name = "", bool hasTutorials = false)
    {
        Online = new(name: name, hasTutorials: hasTutorials);
        // The real title screen would do this.
        com.outgame.basic.Utility.GetComponent<com.outgame.basic.BG>(rna.GlobalCOM.Type.OutGameBG)!.PlayIn();
        var scenes = kernel.Global.scenemanager!;
        scenes.AddSceneCreator<SingleStageSelect>(IDs.kSingleStageSelect);
        scenes.AddSceneCreator<SuperPlayList>(IDs.kSuperPlayList);
        scenes.AddSceneCreator<scene.Tessarunvald>(IDs.kTessarunvald);
        scenes.AddSceneCreator<TessarunvaldForReplay>(IDs.kTessarunvaldForReplay);
    }

    public static state.Single Single => Online.Single;
    public static state.User User => ActiveSession.User;

    public Online Online { get; }
    public Journey Player => Online.Player;
    public Zarvo.Engine.Canvas Canvas => Player.App.Layout.Drawn.First(canvas => canvas.TryGet<OutGameSingleStageSelectView>(out _));

    /// <summary>Connects directly to the server, and learns the addresses of its storage, as the title screen does.</summary>
    public void ConnectToStorage()
    {
        Online.ConnectDirectly();
        var check = kernel.COM.Add<apinetwork.serverstatus.v1.ServerStatus>(rna.GlobalCOM.Type.PopupSmall, true)!;
        Player.Until(check.IsInitialized);
        Online.Await<bool>(done =>
        {
            check.CompletedEvent += _ => done(true);
            check.RequestGetStatus();
        });
    }

    public void Open(int stageId = 1)
    {
        com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(stageId);
        Player.Reaches(IDs.kSingleStageSelect);
    }

    /// <summary>Clears stages by code, while the screen is open.</summary>
    public void HasCleared(params int[] stageIds)
    {
        foreach (var id in stageIds)
        {
            Online.Clear(id);
            Assert.True(Online.SendResult());
            Single.ResultEnd();
        }
    }

    /// <summary>Opens the list in the way in which the game does after a play.</summary>
    public void ComesBackFrom(int stageId, PlayResultType? outcome)
    {
        Leaves(stageId, outcome);
        Player.Reaches(IDs.kSingleStageSelect);
    }

    /// <param name="outcome">Null for a game that ended without a result.</param>
    public void Leaves(int stageId, PlayResultType? outcome, int shots = 1, int points = 4850)
    {
        Assert.True(Single.InitSingleStage(stageId));
        Single.PlayStart(Single.SelectStageInfo);
        ActiveSession.System.ingame_result.SetData(outcome == null ? null : new()
        {
            placementStageId = stageId, playDateTime = Single.GetPlayInfo()!.playDateTime, charaId = User.PlayCharacterId,
            resultType = outcome.Value, shotCount = shots, technicalPoint = new(points),
            technicalPointInfos = [new() { technicalPointId = 1, achieveNum = 1, score = new(points) }],
        });
        kernel.SceneManager.RequestReplaceScene(IDs.kSingleStageSelect);
    }

    public void Dispose() => Online.Dispose();
}
