using System.Globalization;
using dna.ingame;
using dna.tessarunvald.game;
using scene.transition;
using Rules = state.ingame.GamePlay.Rules;

namespace scene;

// Games that start from home: interrupted ones, and those of the tutorial.
public partial class Home
{
    const string kRejoinFailure = "リジョインに失敗しました";

    /// <summary>Starts a game of the tutorial.</summary>
    /// <param name="arguments">Stage id, stage option id, whether it is a free play, and the scene to return to.</param>
    public void PlayTutorialPlay(string[] arguments)
    {
        var game = Session.ingame_gameplay;
        if (arguments is not [var stageText, var optionText, var freePlayText, var backScene]
            || !int.TryParse(stageText, CultureInfo.InvariantCulture, out var stageId)
            || !int.TryParse(optionText, CultureInfo.InvariantCulture, out var optionId)
            || !bool.TryParse(freePlayText, out var isFreePlay)) Refuse("Invalid argument passed");
        else if (!new StringParameterParser().Parse(backScene, out var map)) Refuse("Failed to parse parameter");
        else if (!new ParameterBuilder().Build(map, out var back)) Refuse("Failed to parse backscene");
        else if (!game.InitTutorial(stageId, optionId, back.SceneId)) Refuse($"Failed to prepare stage {stageId}");
        else
        {
            if (back is ParameterForSingleStageSelect stageSelect) Session.single.InitSingleStage(stageSelect.SingleStageId);
            if (isFreePlay) game.ActivateTutorialFreePlay();
            EventRequestChangeScene(IDs.kTessarunvald);
        }

        static void Refuse(string reason) => kx.Log.Fatal(dna.LogChannel.kScene, $"[Tutorial] TutorialPlay: {reason}");
    }

    void StartStoredGame(GameplayParameter parameter)
    {
        var (game, tour) = (Session.ingame_gameplay, Session.tour);
        if (parameter.GetAsAPIResponse(out var detail) && game.InitTour(detail))
        {
            var info = detail.tourInfo!;
            com.data.tour.Entry.WriteLastPlayDays(info.tourId, info.todaysTourDates);
            tour.LastFetchTourStageDetail = detail;
            EnterTourGame(detail.userTourInfo!.nextTourStageId, detail.userTourDatesResultInfo?.tourDates ?? info.todaysTourDates);
        }
        else if ((Rules)parameter.Rule == Rules.SingleTour && game.InitSingle(parameter.SingleStageId, parameter.TakenItemId ?? []))
            EnterSingleGame(parameter.SingleStageId, Clock.GetNowTime());
        else Fail(kRejoinFailure);
    }

    // The file is handed over last: left behind by a refusal, it would replace the next game.
    void RejoinGame(Rejoin rejoin, byte[] binary)
    {
        var (rule, stageId) = ((Rules)rejoin.gameplay.rule, rejoin.level_placement.placement_stage_id);
        if (rule == Rules.EventTour && !Session.tour.LoadTourStageDetail())
        {
            resultManager_.OnFatalErrorTourRejoin();
            Fail("ステージ詳細がストレージから取得できませんでした");
        }
        else if (rule is not (Rules.SingleTour or Rules.EventTour) || !Session.ingame_gameplay.InitRejoin(binary)) Fail(kRejoinFailure);
        else if (rule == Rules.EventTour) EnterTourGame(stageId, rejoin.gameplay.date);
        else EnterSingleGame(stageId, rejoin.result.play_date_time);
    }

    void EnterSingleGame(int soloStageId, long playDateTime)
    {
        com.outgame.single.JumpToStage.SetupInfo(soloStageId);
        Session.single.SetPlayData(soloStageId, playDateTime);
        EnterGame(IDs.kSingleStageSelect);
    }

    void EnterTourGame(int tourStageId, int tourDates)
    {
        var tour = Session.tour;
        (tour.HasGameResult, tour.PlayingTourStageId, tour.PlayingTourDates) = (true, tourStageId, tourDates);
        tour.LastTourInfo = tour.LastFetchTourStageDetail!.tourInfo!;
        tour.LatestTourId = tour.LastTourInfo.tourId;
        EnterGame(IDs.kTourList);
    }

    void EnterGame(IDs resultScene)
    {
        Session.ingame_gameplay.InitResultSceneId(resultScene);
        RequestReplaceScene(IDs.kTessarunvald);
    }
}
