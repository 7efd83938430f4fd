using com.outgame.tour.common;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.tour.ranking;

/// <summary>The ranking of a tour.</summary>
public sealed class Gui : outgame.ranking.Gui
{
    protected override void SetContentsText() => _rankingView!.noDataText.SetTextId(TypeTour.e_TourNoScoreYet);

    protected override void OpenPopupScoreboard(int userId) => PopupScoreboard.Open(
        userId, _courseId, apinetwork.ActiveSession.System.tour.LastTourInfo?.todaysTourDates ?? 0, _thumbnailRender, scene.IDs.kTourRanking,
        OnRequestReplaceScene);
}
