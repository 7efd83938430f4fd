/*
 * Shows one player's results on one course, filled by a single server request. Open passes the
 * base class a callback that runs Setup, which resets the board, hides the tabs and gives Load a
 * function that sends the request. Convert joins each play with the master data of its stage. A
 * failed request and an unusable answer both reach Load's callback as null.
 */
using apinetwork;
using apinetwork.enums;
using com.character;
using com.gui;
using database.table;
using dna.outgame;

namespace com.outgame.single.scoreboard;

/// <summary>A player's best results on the stages of one course.</summary>
public sealed class PopupScoreboard : outgame.scoreboard.PopupScoreboard
{
    /// <param name="returnSceneId">Where a replay that is started from it ends.</param>
    public static void Open(int userId, int courseId, ThumbnailRender thumbnails, scene.IDs returnSceneId, Action<scene.IDs> replaceScene) =>
        Open<PopupScoreboard>(thumbnails, returnSceneId, replaceScene, board => board.Setup(userId, courseId));

    public void Setup(int userId, int singleCourseId)
    {
        ResetUI();
        SetVisibleTab(false);
        Load(done => new APISoloScoreBoardGet().Send(
            new() { targetUserId = userId, soloCourseId = singleCourseId }, response => done(Convert(response)), _ => done(null)));
    }

    static ScoreboardInfo? Convert(APISoloScoreBoardGetResponse response)
    {
        // A missing list is an error, while an empty one gives a valid board without rows.
        if (response.soloStageScoreBoardList is not { } plays)
        {
            UiLog.Error("response or response.soloStageScoreBoardList is null.");
            return null;
        }
        List<ScoreboardCellInfo> rows = [];
        foreach (var play in plays)
        {
            // A play whose stage is not in the master data is logged and left out, and the other
            // rows are still shown.
            if (MSoloStageData.GetMSoloStageData().GetDNAInfo(new(play.soloStageId)) is not { } stage)
                UiLog.Error($"StageInfo not found. soloStageId : {play.soloStageId}");
            else rows.Add(new(
                stage.soloStageId, stage.stageId, play.useCharaId, stage.orderNo,
                new(ReplayType.eSoloReplay, play.replayDataPath, response.userId, stage.soloStageId, stage.stageOptionId, play.replayVersion),
                new(play.stageShotCount, play.stageTechnicalPoint), FunctionType.eSolo));
        }
        UserBasicInfo user = new()
        {
            userId = response.userId, userName = response.userName, charaId = response.userCharaId, countryId = response.countryId,
            teamId = response.teamId, teamName = response.teamName,
        };
        // A course has no separate days here, so the same total serves as the latest and as the
        // best result.
        dna.outgame.Result total = new(response.courseShotCount, response.courseTechnicalPoint);
        return new(user, response.ranking, response.soloCourseId, new(Enable: true, total), total, [.. rows.OrderBy(row => row.OrderNo)]);
    }
}
