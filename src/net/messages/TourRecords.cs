namespace apinetwork;

/// <summary>A tour.</summary>
public class TourInfo
{
    public int tourId;
    public long tourStartDateTime, tourEndDateTime;
    public int totalTourStageCount;
    public long todaysTourEndDateTime;
    public int todaysTourDates, maxTourDates;
    public string resourcePath = "";
    public int pickupTitleTextId, pickupMessageTextId, pickupGiftType, pickupGiftId, pickupGiftCount;
    public string rulePageUrl = "";
    public int prevTourId;
}

/// <summary>The user's standing in a tour.</summary>
public class UserTourInfo
{
    public int totalBestShotCount, totalBestTechnicalPoint, bestTourDates, ranking, todaysTourStageClearCount, userTourStatus,
        nextTourStageId;
    public bool allStageCompleteFlag;
}

/// <summary>The latest tour in short form for the home screen.</summary>
public class TourBasicInfo
{
    public int tourId;
    public long startDateTime, endDateTime;
    public List<int>? soloStageIdList;
}

/// <summary>The mission badge of a tour.</summary>
public class TourMissionBadgeInfo
{
    public int tourId;
    public long missionUpdateDatetime;
    public int missionRewardCount;
}

/// <summary>One stage of a tour.</summary>
public class TourStageInfo
{
    public int tourStageId, stageId, stageOptionId, orderNo, soloStageId;
    public bool soloStageLockFlag, notPlayingFlag;
}

/// <summary>A user's tour ranking entry.</summary>
public class TourRankingInfo
{
    public UserBasicInfo? userBasicInfo;
    public int totalBestShotCount, totalBestTechnicalPoint, bestTourDates, ranking;
}

/// <summary>One reward band of a tour ranking.</summary>
public class TourRankingRewardInfo
{
    public int startRanking, endRanking, commonRewardId;
}

/// <summary>A user's results of one tour day.</summary>
public class UserTourDatesResultInfo
{
    public int tourDates, totalShotCount, totalTechnicalPoint;
    public List<UserTourDatesStageResultInfo>? userTourDatesStageResultInfoList;
}

/// <summary>A user's result on one stage of that day.</summary>
public class UserTourDatesStageResultInfo
{
    public int tourStageId, shotCount, technicalPoint, charaId;
    public string replayDataPath = "", inGameVersion = "";
}

/// <summary>One finished play of a tour stage as the client reports it.</summary>
public class UserTourStagePlayDataInfo
{
    public int tourStageId, shotCount, technicalPoint;
    public List<TechnicalPointDetail>? technicalPointDetailList;
    public int charaId;
    public bool replayUploadFlag;
    public int playResultType;
    public List<InGameDetail>? inGameDetailList;
    public string inGameVersion = "";
}

/// <summary>How often a user ended tours within one rank band.</summary>
public class UserTourRankingRangeInfo
{
    public int rangeStartRank, rangeEndRank, userRankedCount;
}
