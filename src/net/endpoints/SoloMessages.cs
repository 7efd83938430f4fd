/*
 * Holds the data of the solo calls: saving and syncing plays, paying for continues and stages,
 * replays and rankings. Each request class is paired with its response class by an endpoint in
 * SoloEndpoints, which packs the one and unpacks the other. The continue and its check also depend
 * on each other, because the token of the first is the key of the second. Rows and lists are null
 * until set, while strings start empty.
 */
using dna.database;
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APISoloPlayDataSaveRequest : RequestBase
{
    public SoloPlayDataInfo? savePlayDataInfo;
}

public class APISoloPlayDataSaveResponse : ResponseBase
{
    public IUserStatus? iUserStatus;
    public SoloRewardResultInfo? rewardResultInfo;
    public SoloIUserResultInfo? iUserResultInfo;
}

public class APISoloPlayDataSyncRequest : RequestBase
{
    /// <summary>
    /// Takes the same SoloPlayDataInfo that a single save sends, so a play kept after a failed save
    /// can go into this list in its own form.
    /// </summary>
    public List<SoloPlayDataInfo>? syncPlayDataInfoList;
}

public class APISoloPlayDataSyncResponse : ResponseBase
{
    public int syncResultType;
    public IUserStatus? iUserStatus;
    public SoloSyncResultInfo? syncResultInfo;
    /// <summary>
    /// The server may refuse some of the plays, so read this beside syncResultInfo before dropping
    /// kept plays.
    /// </summary>
    public SoloSyncNgInfo? syncNgInfo;
}

public class APISoloIngameContinueRequest : RequestBase
{
    /// <summary>
    /// The endpoint treats GEM_COUNT_MISMATCH as fatal, so this count has to be the price the
    /// server expects, not just one the player can afford.
    /// </summary>
    public int soloStageId, useGemCount;
}

public class APISoloIngameContinueResponse : ResponseBase
{
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public string gemContinueId = "";
}

public class APISoloIngameContinueCheckRequest : RequestBase
{
    /// <summary>
    /// The token of the continue attempt in question, not of this request. APISoloIngameContinue
    /// passes it to OnSending before each attempt, so the caller must keep it from there.
    /// </summary>
    public string token = "";
}

public class APISoloIngameContinueCheckResponse : ResponseBase
{
    public bool continuedFlag;
    /// <summary>
    /// The continue endpoint writes its money rows in Apply, but the check endpoint does not
    /// override Apply, so its caller has to deal with these.
    /// </summary>
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public string gemContinueId = "";
}

public class APISoloStageUnlockRequest : RequestBase
{
    public int soloStageId, useGemCount;
}

public class APISoloStageUnlockResponse : ResponseBase
{
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public IUserSoloStageResult? iUserSoloStageResult;
}

public class APISoloReplayUploadUrlGetRequest : RequestBase
{
    /// <summary>
    /// Takes the whole play, where the tour counterpart sends only four ids.
    /// </summary>
    public SoloPlayDataInfo? playDataInfo;
}

public class APISoloReplayUploadUrlGetResponse : ResponseBase
{
    public int soloStageId;
    public string replayUploadURL = "";
}

public class APISoloScoreBoardGetRequest : RequestBase
{
    public int targetUserId, soloCourseId;
}

public class APISoloScoreBoardGetResponse : ResponseBase
{
    public int userId;
    public string userName = "";
    public int userCharaId, countryId, teamId;
    public string teamName = "";
    public int soloCourseId, ranking, courseShotCount, courseTechnicalPoint;
    public List<SoloStageScoreBoardInfo>? soloStageScoreBoardList;
}

public class APISoloCourseRankingListGetRequest : RequestBase
{
    public int soloAreaId;
}

public class APISoloCourseRankingListGetResponse : ResponseBase
{
    public List<SoloCourseRankingInfo>? SoloCourseRankingList;
}

public class APISoloSuperPlayListGetRequest : RequestBase
{
    public int soloStageId;
}

public class APISoloSuperPlayListGetResponse : ResponseBase
{
    public int soloStageId;
    public List<SoloStageSuperPlayInfo>? superPlayInfoList;
}

public class APIReplayViewCountIncrementRequest : RequestBase
{
    public int replayType, replayUserId, replayStageId, replayVersion;
}

public class APIReplayViewCountIncrementResponse : ResponseBase;

public class APIReplayErrorLogSaveRequest : RequestBase
{
    public int replayErrorType;
    public string replayPath = "";
}

/// <summary>
/// Adds no fields, but the type matters: FinishAPI casts the answer to it and passes null to OnDone
/// when the cast fails.
/// </summary>
public class APIReplayErrorLogSaveResponse : ResponseBase;
