using apinetwork;
using apinetwork.enums;
using dna.database;

namespace com.outgame.popup.mission;

/// <summary>One mission with the player's progress and its reward.</summary>
public class MissionData
{
    public MissionType MissionType;
    public MissionDetailInfo? DetailInfo;
    public MissionConditionInfo? ConditionInfo;
    public List<MCommonRewardDetail>? RewardDetailList;
    public bool IsRecommended;
    /// <summary>When the period of the mission starts and ends, in Unix seconds.</summary>
    public long StartDateTime, EndDateTime;

    public UserMissionStatus? Status => (UserMissionStatus?)DetailInfo?.userMissionStatus;

    [MemberNotNullWhen(true, nameof(DetailInfo), nameof(ConditionInfo), nameof(RewardDetailList))]
    public bool IsValid() => DetailInfo != null && ConditionInfo != null && RewardDetailList != null && EndDateTime > 0;
}

/// <summary>The missions of one tab or tour.</summary>
public struct MissionListData
{
    /// <summary>Limited-time and tour lists have none.</summary>
    public List<MissionBadgeInfo>? BadgeInfoList;
    /// <summary>The recommended mission, which may stand in the list too.</summary>
    public MissionData? PickupMissionDetail;
    public List<MissionData>? MissionList;
    /// <summary>What a receipt has just paid.</summary>
    public List<MCommonRewardDetail>? PaidGifts;

    public readonly bool IsValid() => PickupMissionDetail?.IsValid() == true && MissionList?.TrueForAll(mission => mission.IsValid()) == true;

    public readonly bool IsExistsDataCanBeReceived() =>
        (MissionList ?? []).Append(PickupMissionDetail).Any(mission => mission?.Status == UserMissionStatus.eAchieved);

    public void Term()
    {
        BadgeInfoList?.Clear();
        MissionList?.Clear();
        this = default;
    }
}
