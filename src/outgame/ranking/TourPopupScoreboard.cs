/*
 * Shows one player's tour results for a chosen day or for the best day, with one server request
 * per view. Setup stores the player, tour and day, and decides which tab comes first;
 * OnSwitchedTab exchanges the day and loads again. Both ways lead to UpdateScoreboard, which picks
 * the text for an empty board, sends the request and has Convert build the rows. Setup must run
 * before a tab is switched, since the switch reuses its parameters.
 */
using apinetwork;
using apinetwork.enums;
using com.character;
using com.gui;
using dna.outgame;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.common;

/// <summary>A player's results on the stages of one tour: those of one day on the left tab, those of the best day on the right.</summary>
public sealed class PopupScoreboard : scoreboard.PopupScoreboard
{
    /// <summary>
    /// Sent in place of a day's number to ask for the best day.
    /// </summary>
    const int kBestDay = 0;

    readonly record struct TourScoreboardParameters(int UserId, int TourId, int TourDates);

    TourScoreboardParameters _scoreboard_parameters;
    /// <summary>
    /// The left tab's day is kept apart, because the parameters hold 0 while the right tab is
    /// shown.
    /// </summary>
    int _tour_dates = -1;
    bool _is_today;

    /// <param name="returnSceneId">Where a replay that is started from it ends.</param>
    /// <param name="showsBestDay">Whether it opens on the best day; that of a tour which is over always does.</param>
    public static void Open(
        int userId, int tourId, int tourDates, ThumbnailRender thumbnails, scene.IDs returnSceneId, Action<scene.IDs> replaceScene,
        bool showsBestDay = false) => Open<PopupScoreboard>(
            thumbnails, returnSceneId, replaceScene, board => board.Setup(userId, tourId, tourDates, showsBestDay));

    public void Setup(int user_id, int tour_id, int tour_dates, bool shows_best_day = false)
    {
        _scoreboard_parameters = new(user_id, tour_id, tour_dates);
        _tour_dates = tour_dates;
        ResetUI();
        var tour = ActiveSession.System.tour.LastTourInfo;
        // Without tour info the day counts as still running.
        _is_today = tour == null || ActiveSession.Now < tour.todaysTourEndDateTime;
        if (!_is_today) SetLeftTabText(new(TypeTour.e_TourTopTimeNow, tour_dates));
        // Only the left tab is loaded directly from here; the best day is left to the tab switch,
        // which puts kBestDay into the parameters.
        if (shows_best_day || TourTexts.IsOver(tour)) ShowRightTab();
        else UpdateScoreboard(_scoreboard_parameters);
    }

    public override void NotifyClickCancelButton()
    {
        EnableInteraction(false);
        // With no tab selected, the next switch to either tab counts as a change and loads.
        _currentSelected = Tab.None;
    }

    protected override void OnSwitchedTab(Tab tab)
    {
        // The tab that is already shown needs no new request, only the button control back.
        if (tab == _currentSelected)
        {
            kernel.SceneManager.ResetButtonControl();
            return;
        }
        _currentSelected = tab;
        // With day 3, the right tab asks for 0 and a return to the left one for 3 again.
        _scoreboard_parameters = _scoreboard_parameters with { TourDates = tab == Tab.Right ? kBestDay : _tour_dates };
        UpdateScoreboard(_scoreboard_parameters);
    }

    /// <summary>
    /// For a tour the requested day serves as the version, which is 0 on the best day's tab.
    /// </summary>
    protected override int GetReplayVersion(Replay replay) => _scoreboard_parameters.TourDates;

    static ScoreboardInfo? Convert(APITourScoreBoardGetResponse response, int tourDates)
    {
        // All these parts are required, or the whole board is refused. The list of stage results
        // is not among them: null there means a day without plays.
        if (response is not
            {
                tourInfo: { } tour, tourStageInfoList: { } stages, userTourDatesResultInfo: { } day,
                userTourRankingInfo: { userBasicInfo: { } user } standing,
            })
        {
            UiLog.Error("The tour's scoreboard is incomplete.");
            return null;
        }
        List<ScoreboardCellInfo> rows = [];
        foreach (var play in day.userTourDatesStageResultInfoList ?? [])
        {
            if (stages.Find(each => each.tourStageId == play.tourStageId) is not { } stage)
                UiLog.Error($"StageInfo not found. tourStageId : {play.tourStageId}");
            else rows.Add(new(
                stage.tourStageId, stage.stageId, play.charaId, stage.orderNo,
                new(ReplayType.eTourReplay, play.replayDataPath, user.userId, stage.tourStageId, stage.stageOptionId, tourDates),
                new(play.shotCount, play.technicalPoint), FunctionType.eTour));
        }
        // The first total belongs to the requested day and the second to the player's best, so
        // they can differ.
        return new(
            user, standing.ranking, tour.tourId, new(Enable: true, new(day.totalShotCount, day.totalTechnicalPoint)),
            new(standing.totalBestShotCount, standing.totalBestTechnicalPoint), [.. rows.OrderBy(row => row.OrderNo)]);
    }

    void UpdateScoreboard(TourScoreboardParameters parameters)
    {
        EnableInteraction(false);
        // The first match wins: once the day has ended, even the player's own board gets
        // e_TourNoScores. Before that, other players get e_ScoreboardEmpty, and only the player's
        // own text depends on the tab.
        _scoreNoshingTxt.SetText(
            !_is_today ? TypeTour.e_TourNoScores
            : parameters.UserId != state.User.GetUserId() ? TypeCommon.e_ScoreboardEmpty
            : parameters.TourDates == kBestDay ? TypeTour.e_TourRewardYourOrderErrorText
            : TypeTour.e_TourNoScoreYet);
        // The day comes from the parameter and not from the field, so a late answer is converted
        // with the day it was asked for.
        Load(done => new APITourScoreBoardGet().Send(
            new() { userId = parameters.UserId, tourId = parameters.TourId, tourDates = parameters.TourDates },
            response => done(Convert(response, parameters.TourDates)), _ => done(null)));
    }
}
