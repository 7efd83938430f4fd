/*
 * Sends one API call per request method and answers through a success or a failure callback.
 * Resident and daily answers hold a single period and go through APIResponseToModel; limited-time
 * and tour answers hold a list of periods and go through MergePeriods, which converts them one by
 * one and joins them. The two receipt methods also write the changed user rows and return the
 * refreshed list together with the gifts just paid.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;

namespace com.outgame.popup.mission;

/// <summary>Asks the server for missions and their rewards, and turns its answers into sorted lists. It keeps nothing between requests.</summary>
public class Store : Component
{
    public void FetchResidentMissionInfo(Action<MissionListData>? onSuccess, Action? onFailed) => new APIMissionResidentListGet().Send(new(),
        answer => onSuccess?.Invoke(APIResponseToModel(answer.missionInfo, answer.missionBadgeInfoList, answer.missionType)),
        _ => onFailed?.Invoke());

    public void FetchDailyMissionInfo(Action<MissionListData>? onSuccess, Action? onFailed) => new APIMissionDailyListGet().Send(new(),
        answer => onSuccess?.Invoke(APIResponseToModel(answer.missionInfo, answer.missionBadgeInfoList, answer.missionType)),
        _ => onFailed?.Invoke());

    public void FetchLimitedTimeMissionInfo(Action<MissionListData>? onSuccess, Action? onFailed) => new APIMissionLimitedTimeListGet().Send(new(),
        answer => onSuccess?.Invoke(MergePeriods(answer.missionInfoList, answer.missionType)), _ => onFailed?.Invoke());

    public void FetchTourMissionInfo(int tourId, Action<MissionListData>? onSuccess, Action? onFailed) => new APIMissionTourListGet().Send(
        new() { tourId = tourId }, answer => onSuccess?.Invoke(MergePeriods(answer.missionInfoList, answer.missionType)), _ => onFailed?.Invoke());

    public void RequestRewardReceive(int missionId, MissionType missionType, Action<MissionListData>? onSuccess, Action? onFailed) =>
        new APIMissionRewardReceive().Send(new() { missionType = (int)missionType, missionId = missionId }, answer =>
        {
            // An answer without a reward result counts as a failure: no rows are written and no
            // list is passed on.
            if (answer.receivedRewardResultInfo is not { } result)
            {
                onFailed?.Invoke();
                return;
            }
            // The owned characters are read before the rows are written, so the gifts are worked
            // out against what the player had before this receipt.
            var gifts = data.Reward.GetPaidGifts([result.commonRewardId], data.Reward.GetOwnedCharacters());
            UserRows.WriteReward(result);
            var list = APIResponseToModel(answer.missionInfo, answer.missionBadgeInfoList, answer.missionType);
            onSuccess?.Invoke(list with { PaidGifts = gifts });
        }, _ => onFailed?.Invoke());

    public void RequestRewardBulkReceive(MissionType missionType, int tourId, Action<MissionListData>? onSuccess, Action? onFailed) =>
        new APIMissionRewardBulkReceive().Send(new() { missionType = (int)missionType, tourId = tourId }, answer =>
        {
            if (answer.receivedRewardResultInfo is not { } result)
            {
                onFailed?.Invoke();
                return;
            }
            // Taken before the rows are written, as for a single receipt. A missing id list is
            // passed on as an empty one.
            var gifts = data.Reward.GetPaidGifts(result.commonRewardIdList ?? [], data.Reward.GetOwnedCharacters());
            UserRows.Write(result.iUserStatus, result.iUserMoney, result.iUserMoneyOsSpecific, result.iUserItemList, result.iUserCharacterList);
            var list = APIResponseToModel(answer.missionInfo, answer.missionBadgeInfoList, answer.missionType);
            onSuccess?.Invoke(list with { PaidGifts = gifts });
        }, _ => onFailed?.Invoke());

    /// <summary>The missions of one period: ready rewards first, then those in progress, then the received ones.</summary>
    public static MissionListData APIResponseToModel(MissionInfo? info, List<MissionBadgeInfo>? badgeInfos, int missionType)
    {
        // The caller still gets its success callback, with a list whose members are null; a
        // receipt adds its gifts to that.
        if (info == null)
        {
            UiLog.Error("info is null.");
            return default;
        }
        // Equal priorities are ordered by mission id: 3 in progress, 5 received, 8 ready and 9
        // ready come out as 8, 9, 3, 5.
        return new()
        {
            BadgeInfoList = badgeInfos,
            PickupMissionDetail = info.pickupMissionDetailInfo is { } pickup ? Describe(pickup, isRecommended: true) : null,
            MissionList = info.missionDetailInfoList?.OrderBy(detail => (GetSortingPriorityFromStatus(detail.userMissionStatus), detail.missionId))
                .Select(detail => Describe(detail, isRecommended: false)).ToList(),
        };

        // The row carries the dates of its own period, so they survive a merge. A mission without
        // a matching condition keeps a null ConditionInfo and fails MissionData.IsValid.
        MissionData Describe(MissionDetailInfo detail, bool isRecommended) => new()
        {
            MissionType = (MissionType)missionType, DetailInfo = detail, ConditionInfo = FindConditionInfo(info.missionConditionInfoList, detail),
            RewardDetailList = data.Reward.GetRewards(detail.rewardId), IsRecommended = isRecommended,
            StartDateTime = info.missionStartDateTime, EndDateTime = info.missionEndDateTime,
        };
    }

    /// <summary>Joins events or tours. The one that ends first comes first, and gives the recommended mission if it has one.</summary>
    public static MissionListData MergePeriods(List<MissionInfo>? infoList, int missionType)
    {
        // Status sorts only within a period: with periods ending at 100 and 200, a received
        // mission of the first stands before a ready one of the second. The first row therefore
        // has the earliest end among the rows, which the view's end text and the popup's check for
        // ended missions rely on.
        var periods = (infoList ?? []).OrderBy(info => info.missionEndDateTime).Select(info => APIResponseToModel(info, null, missionType)).ToList();
        // Find gives a default struct when no period has a recommended mission, and so null here.
        // The badge list stays null, which leaves the badges as they are.
        return new()
        {
            PickupMissionDetail = periods.Find(period => period.PickupMissionDetail != null).PickupMissionDetail,
            MissionList = [.. periods.SelectMany(period => period.MissionList ?? [])],
        };
    }

    /// <summary>
    /// Null for a missing list and for an id without a match; only the former is logged.
    /// </summary>
    static MissionConditionInfo? FindConditionInfo(List<MissionConditionInfo>? conditionList, MissionDetailInfo detailInfo)
    {
        if (conditionList == null) UiLog.Error("conditionList == null");
        return conditionList?.Find(condition => condition.missionConditionId == detailInfo.missionConditionId);
    }

    static int GetSortingPriorityFromStatus(int status)
    {
        switch ((UserMissionStatus)status)
        {
            case UserMissionStatus.eAchieved: return 1;
            case UserMissionStatus.eUnachieved: return 2;
            case UserMissionStatus.eCompleted: return 3;
            // An unknown status sorts behind the received missions instead of failing the whole
            // list.
            default:
                UiLog.Error("Missionのユーザステータスの異常 : " + status);
                return int.MaxValue;
        }
    }
}
