using dna.database;

namespace kx.gameplay.apinetwork;

// Messages and the records in them travel as arrays: the fields in the order in which they stand here, those of the base
// class first. Append new fields, never move any.

/// <summary>The base of every request.</summary>
public class RequestBase
{
    public CommonRequest? common;
}

/// <summary>The base of every answer.</summary>
public class ResponseBase
{
    public CommonResponse? common;
}

/// <summary>Who asks, and with which versions.</summary>
public class CommonRequest
{
    public int userId;
    public string? sessionId, token, appVersion;
    public int deviceId, languageId, languageVersion, masterVersion;
    /// <summary>Whether the server compares the versions.</summary>
    public bool versionCheckFlg;
    public int tutorialStatus, osType;
}

public class CommonResponse
{
    /// <summary>The status code; 0 is success.</summary>
    public int status;
    public int titleTextId, messageTextId;
    public string? token;
    public int appVersionStatus;
    /// <summary>The server's time in Unix seconds, to which the game sets its clock.</summary>
    public long responseDatetime;
    public int latestLanguageVersion, latestMasterVersion, latestBattleMasterVersion;
    public List<ResourceInfo>? resourceBaseInfoList;
    public long latestPlayDataSyncDatetime;
    public List<AchievedMissionInfo>? achievedMissionInfoList;
    public MaintenanceInfo? maintenanceInfo;
    public TutorialResultInfo? tutorialResultInfo;
    public string? debugMessage, debugStackTrace;
}

/// <summary>The newest version of a group of downloads.</summary>
public class ResourceInfo
{
    public string resourceGroupPath = "";
    public int resourceVersion;
}

public class AchievedMissionInfo
{
    public int missionType, targetValue, missionTitleTextId, tourId;
}

public class MaintenanceInfo
{
    public int outlineTextId, descriptionTextId;
    public long endDatetime;
}

/// <summary>What a step of the tutorial changed.</summary>
public class TutorialResultInfo
{
    public IUserStatus? iUserStatus;
    public IUserMoney? iUserMoney;
    public IUserMoneyOsSpecific? iUserMoneyOsSpecific;
    public List<IUserCharacter>? iUserCharacterList;
    public List<IUserItem>? iUserItemList;
    public bool excessPossessionLimitFlag;
}
