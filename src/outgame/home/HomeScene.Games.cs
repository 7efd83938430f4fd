/*
 * Takes the player from home back into a game, either one whose start was stored or one that is
 * resumed from saved bytes. StartStoredGame and RejoinGame are the entries, called by the play
 * result manager; each lets the gameplay session initialise itself and goes on only when that
 * succeeds. EnterTourGame and EnterSingleGame then fill the matching session with the stage and
 * play date, and both end in EnterGame. A refusal is logged through Fail and requests no scene.
 */
using dna.ingame;
using dna.tessarunvald.game;
using Rules = state.ingame.GamePlay.Rules;

namespace scene;

// Interrupted games, which start again from home.
public partial class Home
{
    const string kRejoinFailure = "リジョインに失敗しました";

    void StartStoredGame(GameplayParameter parameter)
    {
        var game = Session.ingame_gameplay;
        var tour = Session.tour;
        // When either half of this test fails, the parameter still gets a second chance as a
        // single game, provided its rule says so.
        if (parameter.GetAsAPIResponse(out var detail) && game.InitTour(detail))
        {
            var info = detail.tourInfo!;
            com.data.tour.Entry.WriteLastPlayDays(info.tourId, info.todaysTourDates);
            // Must precede EnterTourGame, which reads this detail back to fill LastTourInfo.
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
        var rule = (Rules)rejoin.gameplay.rule;
        var stageId = rejoin.level_placement.placement_stage_id;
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

    /// <summary>
    /// LastFetchTourStageDetail must hold a detail with its tourInfo by now. LatestTourId, taken
    /// from it, is also the state with which home opens the tour top.
    /// </summary>
    void EnterTourGame(int tourStageId, int tourDates)
    {
        var tour = Session.tour;
        tour.HasGameResult = true;
        tour.PlayingTourStageId = tourStageId;
        tour.PlayingTourDates = tourDates;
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
