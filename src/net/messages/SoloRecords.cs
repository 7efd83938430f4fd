using dna.database;

namespace apinetwork;

/// <summary>One finished play of a solo stage as the client reports it.</summary>
public class SoloPlayDataInfo
{
    public long playDateTime;
    public int soloStageId, shotCount, technicalPoint;
    public List<TechnicalPointDetail>? technicalPointDetailList;
    public int charaId;
    public bool replayUploadFlag;
    public int playResultType;
    public List<int>? usedItemIdList;
    public List<string>? gemContinueIdList;
    public List<InGameDetail>? inGameDetaillList;
    public string inGameVersion = "";
}

/// <summary>Technical points of one kind within a play.</summary>
public class TechnicalPointDetail
{
    public int technicalPointId, achieveNum, totalTechnicalPoint;
}

/// <summary>One in-game counter of a play.</summary>
public class InGameDetail
{
    public int inGameDetailId, achieveNum;
}

/// <summary>What a saved solo play earned.</summary>
public class SoloRewardResultInfo
{
    public List<SoloAreaRewardInfo>? areaRewardInfoList;
    public List<SoloCourseRewardInfo>? courseRewardInfoList;
    public int stageCoinReward, baseStageCoinReward;
    public bool excessPossessionLimitFlag;
}

/// <summary>One area reward earned.</summary>
public class SoloAreaRewardInfo
{
    public int soloAreaId, soloRewardType, conditionParam;
    public long acquiredPlayDataTime;
    public int commonRewardId;
}

/// <summary>One course reward earned.</summary>
public class SoloCourseRewardInfo
{
    public int soloCourseId, soloAreaId, soloRewardType;
    public long acquiredPlayDataTime;
    public int commonRewardId;
}

/// <summary>The user rows that a saved solo play changed.</summary>
public class SoloIUserResultInfo
{
    public IUserSoloAreaResult? iUserSoloAreaResult;
    public IUserSoloCourseResult? iUserSoloCourseResult;
    public IUserSoloStageResult? iUserSoloStageResult;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public List<IUserItem>? iUserItemList;
}

/// <summary>What a synchronisation of offline plays changed and earned.</summary>
public class SoloSyncResultInfo
{
    public List<IUserSoloAreaResult>? iUserSoloAreaResultList;
    public List<IUserSoloCourseResult>? iUserSoloCourseResultList;
    public List<IUserSoloStageResult>? iUserSoloStageResultList;
    public List<SoloAreaRewardInfo>? areaRewardInfoList;
    public List<SoloCourseRewardInfo>? courseRewardInfoList;
    public int stageCoinReward;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public List<IUserItem>? iUserItemList;
    public bool excessPossessionLimitFlag;
}

/// <summary>The plays of a synchronisation that the server refused and why.</summary>
public class SoloSyncNgInfo
{
    public int syncNgType;
    public List<SoloPlayDataInfo>? syncNgPlayDataList;
}

/// <summary>One stage of a user's course scoreboard.</summary>
public class SoloStageScoreBoardInfo
{
    public int soloStageId, useCharaId, stageShotCount, stageTechnicalPoint;
    public string replayDataPath = "";
    public int replayVersion;
    public string inGameVersion = "";
}

/// <summary>One super play (a showcase replay) of a stage.</summary>
public class SoloStageSuperPlayInfo
{
    public int userId, shotCount, technicalPoint, charaId;
    public string replayDataPath = "", managementComment = "";
    public int replayVersion, replayType;
    public long superPlayDatetime;
    public int viewCount;
    public long insertDatetime;
    public string inGameVersion = "";
}

/// <summary>The user's standing on one course of an area.</summary>
public class SoloCourseRankingInfo
{
    public int soloCourseId;
    public bool clearFlg;
    public int ranking, courseShotCount, courseTechnicalPoint;
}

/// <summary>The world record of one stage (the fewest strokes of all players).</summary>
public class SoloStageInfo
{
    public int stageId, stageBestShot;
    public long spMovieUploadDatetime;
}

/// <summary>Another user's state of one solo area.</summary>
public class UserSoloAreaResultInfo
{
    public int soloAreaId, soloUserAreaStatus;
}
