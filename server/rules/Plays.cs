using static apinetwork.enums.MissionConditionType;

namespace Zarvo.Server;

// A refusal makes the client restart and lose its play, except when lives are missing. So only impossible plays are refused.

/// <summary>Single-player games: saves their results, and takes payment for continues and for unlocking stages.</summary>
static class Plays
{
    const int RememberedPlays = 200;

    public static APISoloPlayDataSaveResponse Save(Call call, APISoloPlayDataSaveRequest request)
    {
        var player = call.Player;
        var play = request.savePlayDataInfo ?? throw new Refusal(SOLO_SAVE_INVALID_PLAY_DATA);
        var earned = NothingEarned();
        Refusal.Unless(TrySave(call, play, earned), SOLO_SAVE_LIFE_SHORTAGE);
        var (course, area) = Progress.Locate(call.Book, FindStage(call, play.soloStageId)!);
        return new()
        {
            iUserStatus = player.Status, rewardResultInfo = earned,
            iUserResultInfo = new()
            {
                iUserSoloAreaResult = player.Area(area.soloAreaId), iUserSoloCourseResult = player.Course(course.soloCourseId),
                iUserSoloStageResult = player.Stage(play.soloStageId), iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
                iUserCharacterList = player.Characters, iUserItemList = player.Items,
            },
        };
    }

    public static APISoloPlayDataSyncResponse SaveSeveral(Call call, APISoloPlayDataSyncRequest request)
    {
        var player = call.Player;
        var plays = request.syncPlayDataInfoList ?? [];
        var earned = NothingEarned();
        // Later plays may depend on the one that could not be saved, so they are sent back with it.
        List<SoloPlayDataInfo> refused = [.. plays.SkipWhile(play => TrySave(call, play, earned))];
        return new()
        {
            syncResultType = (int)(refused.Count == 0 ? SoloSyncResultType.eSuccess : SoloSyncResultType.ePartiallySuccessful),
            iUserStatus = player.Status,
            syncNgInfo = refused.Count == 0 ? null : new() { syncNgType = (int)SoloSyncNgType.eLifeShortage, syncNgPlayDataList = refused },
            syncResultInfo = new()
            {
                iUserSoloAreaResultList = player.Areas, iUserSoloCourseResultList = player.Courses, iUserSoloStageResultList = player.Stages,
                areaRewardInfoList = earned.areaRewardInfoList, courseRewardInfoList = earned.courseRewardInfoList,
                stageCoinReward = earned.stageCoinReward, excessPossessionLimitFlag = earned.excessPossessionLimitFlag,
                iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
                iUserCharacterList = player.Characters, iUserItemList = player.Items,
            },
        };
    }

    public static APISoloIngameContinueResponse PayContinue(Call call, APISoloIngameContinueRequest request)
    {
        var player = call.Player;
        Purse.PayGems(player, call.Book.Number(ConfigKey.kAmountOfGemForIngameContinue), request.useGemCount);
        PaidContinue paid = new() { Id = Secret.New(), Token = player.Login.Token };
        player.Continues.AddKeepingLast(paid, RememberedPlays);
        return new() { iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, gemContinueId = paid.Id };
    }

    public static APISoloIngameContinueCheckResponse FindContinue(Call call, APISoloIngameContinueCheckRequest request)
    {
        var paid = call.Player.Continues.Find(one => one.Token == request.token);
        return new()
        {
            continuedFlag = paid != null, iUserMoney = call.Player.Money,
            iUserMoneyOsSpecific = call.Player.PaidMoney, gemContinueId = paid?.Id ?? ""
        };
    }

    public static APISoloStageUnlockResponse UnlockStage(Call call, APISoloStageUnlockRequest request)
    {
        var player = call.Player;
        var stage = FindStage(call, request.soloStageId) ?? throw new Refusal(SOLO_STAGE_DOES_NOT_EXIST);
        Refusal.Unless(!Progress.IsOpen(player, call.Book, stage), SOLO_STAGE_UNLOCK_ALREADY);
        Refusal.Unless(stage.unlockGemCount > 0 && Progress.IsOpen(player, call.Book, stage, ignoresStars: true), SOLO_STAGE_CAN_NOT_UNLOCK);
        Purse.PayGems(player, stage.unlockGemCount, request.useGemCount);
        var result = Progress.ResultOf(player, stage);
        result.userStageStatus = (int)SoloUserStageStatus.ePlayable;
        return new() { iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney, iUserSoloStageResult = result };
    }

    public static MSoloStage? FindStage(Call call, int id) => call.Book.Stages.FirstOrDefault(stage => stage.soloStageId == id);

    static SoloRewardResultInfo NothingEarned() => new() { areaRewardInfoList = [], courseRewardInfoList = [] };

    /// <summary>
    /// Saves a play, and adds what it earns to <paramref name="earned"/>. Returns false and changes nothing when the player has too few lives.
    /// </summary>
    static bool TrySave(Call call, SoloPlayDataInfo play, SoloRewardResultInfo earned)
    {
        var player = call.Player;
        var stage = FindStage(call, play.soloStageId);
        if (player.RecentPlays.Exists(saved => saved.StageId == play.soloStageId && saved.Time == play.playDateTime)) return true;
        Refusal.Unless(stage != null && IsPossible(player, call.Book, stage, play), SOLO_SAVE_INVALID_PLAY_DATA);
        var time = Math.Min(play.playDateTime, call.Now);
        if (!Lives.TrySpend(player, call.Book, stage.useLife, time, call.Now)) return false;

        player.RecentPlays.AddKeepingLast(new() { StageId = play.soloStageId, Time = play.playDateTime }, RememberedPlays);
        player.Status.latestPlayDataSyncDatetime = Math.Max(player.Status.latestPlayDataSyncDatetime, time);
        foreach (var item in (play.usedItemIdList ?? []).Select(player.Item)) item.count = Math.Max(0, item.count - 1);
        Missions.Count(call, eSoloPlayTotal);
        Missions.Count(call, eItemUsageTotal, play.usedItemIdList?.Count ?? 0);
        if (call.Book.Characters.First(row => row.charaId == play.charaId).charaGroupId == player.FriendOfTheDay)
            Missions.Count(call, eCharaUsageByGroup);
        if (IsCleared(play)) SaveClear(call, stage, play, earned);
        return true;
    }

    static bool IsCleared(SoloPlayDataInfo play) => play.playResultType == (int)PlayResultType.eSuccess;

    static bool IsPossible(Player player, Rulebook book, MSoloStage stage, SoloPlayDataInfo play) =>
        Progress.IsOpen(player, book, stage) && player.Owns(play.charaId)
        && (play.usedItemIdList ?? []).TrueForAll(id => player.Items.Exists(item => item.itemId == id))
        && (play.gemContinueIdList ?? []).TrueForAll(id => player.Continues.Exists(paid => paid.Id == id))
        && (!IsCleared(play) || Scores.IsPossible(play.shotCount, play.technicalPoint, play.technicalPointDetailList));

    static void SaveClear(Call call, MSoloStage stage, SoloPlayDataInfo play, SoloRewardResultInfo earned)
    {
        var points = Scores.Unmask(play.technicalPoint);
        if (Replays.IsNewBest(call.Player, play)) Replays.KeepBest(call, play, points);
        earned.stageCoinReward = earned.baseStageCoinReward += stage.coinRewardBaseValue;
        earned.excessPossessionLimitFlag |= Rewards.Pay(call, GiftType.kCoin, 0, stage.coinRewardBaseValue);

        // The result screen only shows rewards that carry the time of its own play.
        foreach (var reward in Progress.RecordClear(call, stage, play.shotCount, points, play.charaId).Where(reward => reward.RewardId != 0))
        {
            earned.excessPossessionLimitFlag |= Rewards.Pay(call, reward.RewardId);
            if (reward.CourseId == 0)
                earned.areaRewardInfoList!.Add(new()
                {
                    soloAreaId = reward.AreaId, soloRewardType = (int)reward.Type, conditionParam = reward.Stars,
                    acquiredPlayDataTime = play.playDateTime, commonRewardId = reward.RewardId,
                });
            else
                earned.courseRewardInfoList!.Add(new()
                {
                    soloCourseId = reward.CourseId, soloAreaId = reward.AreaId, soloRewardType = (int)reward.Type,
                    acquiredPlayDataTime = play.playDateTime, commonRewardId = reward.RewardId,
                });
        }

        Missions.Count(call, eSoloStageClearTotal, once: stage.soloStageId);
        if (play.shotCount == 1) Missions.Count(call, eSoloHioTotal);
        if (Progress.Locate(call.Book, stage).Area.areaType == (int)SoloAreaType.eEventArea)
            Missions.Count(call, eSoloLimitedTimeStageClearTotal, once: stage.soloStageId);
    }
}
