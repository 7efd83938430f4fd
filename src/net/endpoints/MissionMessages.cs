/*
 * Carries the mission lists and the results of receiving rewards. Permanent and daily missions
 * come as one MissionInfo, those of events and tours as a list. The endpoints have no Apply, so
 * whatever an answer changes reaches the program through its callbacks.
 */
using kx.gameplay.apinetwork;

namespace apinetwork;

// Shared with the server. The order of the fields is the form on the wire: append new ones, never move any.

public class APIMissionResidentListGetRequest : RequestBase;

public class APIMissionResidentListGetResponse : ResponseBase
{
    public int missionType;
    public MissionInfo? missionInfo;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
}

public class APIMissionDailyListGetRequest : RequestBase;

public class APIMissionDailyListGetResponse : ResponseBase
{
    public int missionType;
    public MissionInfo? missionInfo;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
}

public class APIMissionLimitedTimeListGetRequest : RequestBase;

public class APIMissionLimitedTimeListGetResponse : ResponseBase
{
    public int missionType;
    public List<MissionInfo>? missionInfoList;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
}

public class APIMissionTourListGetRequest : RequestBase
{
    public int tourId;
}

public class APIMissionTourListGetResponse : ResponseBase
{
    public int tourId, missionType;
    /// <summary>
    /// Unlike the other three lists, a tour's answer brings no badge list, so badges cannot be
    /// refreshed from it.
    /// </summary>
    public List<MissionInfo>? missionInfoList;
}

public class APIMissionRewardReceiveRequest : RequestBase
{
    public int missionType, missionId;
}

public class APIMissionRewardReceiveResponse : ResponseBase
{
    public int missionType;
    public ReceivedMissionRewardResultInfo? receivedRewardResultInfo;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
    /// <summary>
    /// Comes with the badges beside the reward, so a caller can update its mission display from
    /// this answer without asking for the list again.
    /// </summary>
    public MissionInfo? missionInfo;
}

public class APIMissionRewardBulkReceiveRequest : RequestBase
{
    /// <summary>
    /// Names a kind of mission instead of a single one. An int cannot be null, so tourId goes out
    /// as 0 when the caller does not set it.
    /// </summary>
    public int missionType, tourId;
}

public class APIMissionRewardBulkReceiveResponse : ResponseBase
{
    public int missionType;
    public BulkReceivedMissionRewardResultInfo? receivedRewardResultInfo;
    public List<MissionBadgeInfo>? missionBadgeInfoList;
    public MissionInfo? missionInfo;
}
