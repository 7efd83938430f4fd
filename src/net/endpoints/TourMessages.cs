/*
 * Holds the data of the tour and ranking calls, paired by the endpoints in TourEndpoints. A tour
 * play uses two of them: one asks for an upload address for the replay, the other saves the
 * result. The ranking answers repeat the selection fields of their requests, so a page can be
 * identified without the request at hand. Objects and lists are null until set.
 */
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APITourTopGetRequest : RequestBase
{
    public int tourId;
}

public class APITourTopGetResponse : ResponseBase
{
    public TourInfo? tourInfo;
    public UserTourInfo? userTourInfo;
    public List<TourMissionBadgeInfo>? tourMissionBadgeInfoList;
}

public class APITourStageDetailGetRequest : RequestBase
{
    public int tourId;
}

public class APITourStageDetailGetResponse : ResponseBase
{
    public TourInfo? tourInfo;
    public List<TourStageInfo>? tourStageInfoList;
    public UserTourInfo? userTourInfo;
    public UserTourDatesResultInfo? userTourDatesResultInfo;
}

public class APITourScoreBoardGetRequest : RequestBase
{
    /// <summary>
    /// Any player can be asked for, not only the one logged in. An unknown userId or tourId is
    /// fatal to the endpoint.
    /// </summary>
    public int userId, tourId, tourDates;
}

public class APITourScoreBoardGetResponse : ResponseBase
{
    public TourInfo? tourInfo;
    public List<TourStageInfo>? tourStageInfoList;
    public TourRankingInfo? userTourRankingInfo;
    public UserTourDatesResultInfo? userTourDatesResultInfo;
    public int todaysTotalShotCount, todaysTotalTechnicalPoint;
}

public class APITourReplayUploadUrlGetRequest : RequestBase
{
    public int tourId, tourStageId, tourDates, charaId;
}

public class APITourReplayUploadUrlGetResponse : ResponseBase
{
    public int tourStageId, tourDates;
    /// <summary>
    /// Starts empty, not null, so a null check does not show that an address is missing.
    /// </summary>
    public string replayUploadURL = "";
}

public class APITourStageResultSaveRequest : RequestBase
{
    /// <summary>
    /// The endpoint reports a bad tourDates with a popup but passes over an unknown tour quietly,
    /// so the player may see no message for a wrong tourId.
    /// </summary>
    public int tourId, tourDates;
    public UserTourStagePlayDataInfo? playData;
}

/// <summary>
/// Brings back no results, so the new standing has to be read by another call, such as
/// APITourStageDetailGet.
/// </summary>
public class APITourStageResultSaveResponse : ResponseBase;

public class APITourRankingRewardInfoListGetRequest : RequestBase
{
    public int tourId;
}

public class APITourRankingRewardInfoListGetResponse : ResponseBase
{
    public int tourId, userRanking;
    public List<TourRankingRewardInfo>? tourRankingRewardInfoList;
}

public class APIRankingScoreRankingListGetRequest : RequestBase
{
    /// <summary>
    /// An unsupported rankingFunctionType is fatal to the endpoint, while a ranking that does not
    /// exist is an ordinary error.
    /// </summary>
    public int functionId, rankingFunctionType, offset, limit;
}

public class APIRankingScoreRankingListGetResponse : ResponseBase
{
    public int functionId, rankingFunctionType, offset, limit;
    public List<ScoreRankingInfo>? scoreRankingInfoList;
}

public class APIRankingAroundUserScoreRankingListGetRequest : RequestBase
{
    /// <summary>
    /// Selects rows around the player by upper and lower, so the offset and limit of the paged
    /// request do not carry over.
    /// </summary>
    public int functionId, rankingFunctionType, upper, lower;
}

public class APIRankingAroundUserScoreRankingListGetResponse : ResponseBase
{
    public int functionId, rankingFunctionType, upper, lower;
    public List<ScoreRankingInfo>? scoreRankingInfoList;
}

public class APIRankingTeamScoreRankingListGetRequest : RequestBase
{
    /// <summary>
    /// Has no paging fields, so a caller cannot ask for a part of the team ranking.
    /// </summary>
    public int functionId, rankingFunctionType;
}

public class APIRankingTeamScoreRankingListGetResponse : ResponseBase
{
    public int functionId, rankingFunctionType;
    public List<ScoreRankingInfo>? scoreRankingInfoList;
}
