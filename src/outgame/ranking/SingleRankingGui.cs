/*
 * Opens a player's scoreboard for the ranked course, with this ranking as the place replays return
 * to.
 */
namespace com.outgame.single.ranking;

/// <summary>The ranking of a course.</summary>
public sealed class Gui : outgame.ranking.Gui
{
    protected override void OpenPopupScoreboard(int userId) =>
        scoreboard.PopupScoreboard.Open(userId, _courseId, _thumbnailRender, scene.IDs.kSingleRanking, OnRequestReplaceScene);
}
