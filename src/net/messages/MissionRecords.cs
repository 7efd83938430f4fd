namespace apinetwork;

/// <summary>The missions of one mission type and period.</summary>
public class MissionInfo
{
    public long missionStartDateTime, missionEndDateTime;
    public List<MissionConditionInfo>? missionConditionInfoList;
    public List<MissionDetailInfo>? missionDetailInfoList;
    public MissionDetailInfo? pickupMissionDetailInfo;
}

/// <summary>One mission condition (what is counted) with the user's progress.</summary>
public class MissionConditionInfo
{
    public int missionConditionId, missionConditionType, missionTitleTextId, missionDescriptionTextId, userCurrentValue;
}

/// <summary>One mission (a target of a condition) with its reward and the user's state.</summary>
public class MissionDetailInfo
{
    public int missionId, missionConditionId, targetValue, rewardId, userMissionStatus;
}

/// <summary>The badge of one mission type: when its missions last changed and how many rewards wait.</summary>
public class MissionBadgeInfo
{
    public int missionType;
    public long missionUpdateDatetime;
    public int missionRewardCount;
}
