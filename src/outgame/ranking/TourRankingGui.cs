/*
 * Fits the ranking screen to a tour: it chooses the text for an empty list and opens scoreboards
 * on the best day.
 */
using com.outgame.tour.common;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.ranking;

/// <summary>The ranking of a tour, which compares the best days of its players.</summary>
public sealed class Gui : outgame.ranking.Gui
{
    static apinetwork.TourInfo? Tour => apinetwork.ActiveSession.System.tour.LastTourInfo;

    protected override void SetContentsText() => _rankingView!.noDataText.SetTextId(
        TourTexts.IsOver(Tour) ? TypeTour.e_TourNoScores : TypeTour.e_TourRewardYourOrderErrorText);

    /// <summary>
    /// Without tour info the left tab's day falls back to 0.
    /// </summary>
    protected override void OpenPopupScoreboard(int userId) => PopupScoreboard.Open(
        userId, _courseId, Tour?.todaysTourDates ?? 0, _thumbnailRender, scene.IDs.kTourRanking, OnRequestReplaceScene, showsBestDay: true);
}
