using apinetwork;
using apinetwork.enums;

namespace com.outgame.ranking;

/// <summary>Asks the server for rankings. A request that fails reports null.</summary>
public class Store : Component
{
    public const int DefaultUpperNum = 49, DefaultLowerNum = 50, DefaultOffset = 0, DefaultLimit = 100;

    RankingFunctionType _ranking_type;

    /// <summary>Decides whether the ids of the score rankings are those of courses or of tours.</summary>
    public void SetRankingType(RankingFunctionType ranking_type) => _ranking_type = ranking_type;

    public void FetchRankingInfo(int tour_id, Action<List<ScoreRankingInfo>?> on_complete, int offset = DefaultOffset, int limit = DefaultLimit) =>
        new APIRankingScoreRankingListGet().Send(
            new() { functionId = tour_id, rankingFunctionType = (int)_ranking_type, offset = offset, limit = limit },
            response => on_complete(response.scoreRankingInfoList), _ => on_complete(null));

    /// <summary>The player's row, with so many rows above and below it.</summary>
    public void FetchAroundUserRankingInfo(
        int tour_id, Action<List<ScoreRankingInfo>?> on_complete, int upper = DefaultUpperNum, int lower = DefaultLowerNum) =>
        new APIRankingAroundUserScoreRankingListGet().Send(
            new() { functionId = tour_id, rankingFunctionType = (int)_ranking_type, upper = upper, lower = lower },
            response => on_complete(response.scoreRankingInfoList), _ => on_complete(null));

    public void FetchTeamRankingInfo(int tour_id, Action<List<ScoreRankingInfo>?> on_complete) =>
        new APIRankingTeamScoreRankingListGet().Send(
            new() { functionId = tour_id, rankingFunctionType = (int)_ranking_type },
            response => on_complete(response.scoreRankingInfoList), _ => on_complete(null));

    /// <summary>The player's ranks on the courses of an area.</summary>
    public void FetchSoloCourseRankingList(int solo_area_id, Action<List<SoloCourseRankingInfo>?> on_complete) =>
        new APISoloCourseRankingListGet().Send(
            new() { soloAreaId = solo_area_id }, response => on_complete(response.SoloCourseRankingList), _ => on_complete(null));
}
