using apinetwork;

namespace dna;

// What this device remembers by itself. The order of the fields is the form of the files: append new ones, never move any.

/// <summary>How the game logs in. Without a signature the player has to register.</summary>
public class UserAuth
{
    public int deviceId;
    /// <summary>0 means no session.</summary>
    public long sessionExpireDateTime;
    public string sessionId = "", signature = "", token = "";
    public int userId;
    public string userUuId = "";
    /// <summary>The token that a continue was to be paid with, until its hearts are saved; empty when there is none.</summary>
    public string continueToken = "";
}

/// <summary>The player of the login, and of the login before it.</summary>
public class UserIdInfo
{
    public int userId;
    public string userUuId = "";
    public int oldUserId;
    public string oldUserUuId = "";
}

public class UserState
{
    /// <summary>Coins counted toward the next recommendation.</summary>
    public int rouletteRecommendCheckCoins;
    public int rouletteRecommendCount = 1;
    /// <summary>Accepted legal texts: 1 terms of service, 2 privacy policy.</summary>
    public int termProgress;
    public int watchPopupModelPlayCount;
    /// <summary>A battle has begun since home last asked the server for a running one.</summary>
    public bool mayBeInBattle;
}

public class UserStateInfo
{
    public int watchSingleResultCount;
    public bool isShowSubscriptionRecommendFirst, hasBecomeLifeInfiniteForNewUser, isShowSubscriptionRecommendAfterLifeInfinite,
        isItemSelectSkip = true;
    /// <summary>Achieved missions that the player has not seen yet, in the order in which they came.</summary>
    public List<UserAchievedMissionInfo>? userAchievedMissionInfos;
}

public class UserAchievedMissionInfo
{
    public int missionType, targetValue, missionTitleTextId, tourId;
}

public class ServerVersion
{
    /// <summary>When the newest notice that the player has opened was written.</summary>
    public long latestTapInfomationDatetime;
    public int masterVersion = 1;
}

public class LanguageVersion
{
    /// <summary>Decides which texts are loaded.</summary>
    public int currentLanguageId = 1;
    public Dictionary<int, int> languageVersionDict = [];
}

/// <summary>Plays that could not be sent yet, and what they changed.</summary>
public class SoloPlayData
{
    public List<int> clearAreaIdList = [], clearCourseIdList = [];
    /// <summary>The newest result of each stage.</summary>
    public List<LatestStageData> latestStageList = [];
    /// <summary>When positive, it counts instead of the server's value.</summary>
    public long maxLifeRecoveryTime;
    public List<SoloPlayDataInfo> playdataList = [];
    /// <summary>The replay of the first play.</summary>
    public byte[]? replayData;
    public int usedAdditionalLife;
    /// <summary>The replays of the plays after the first; empty for one that has none.</summary>
    public List<byte[]> laterReplayList = [];
}

public class LatestStageData
{
    public int areaId, courseId;
    public bool defaultBestShotClear, firstClear;
    public int shotCount, stageId, technicalPoint;
}
