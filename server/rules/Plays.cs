using static apinetwork.enums.MissionConditionType;

namespace Zarvo.Server;

// A refusal makes the client restart and lose its play, except when lives are missing. So only impossible plays are refused, and never one
// for its date: the client's clock may be wrong.

/// <summary>Single-player games: saves their results, and takes payment for continues and for unlocking stages.</summary>
static class Plays
{
    const int RememberedPlays = 200;

    public static APISoloPlayDataSaveResponse Save(Call call, APISoloPlayDataSaveRequest request)
    {
        var player = call.Player;
        var play = request.savePlayDataInfo ?? throw new Refusal(SOLO_SAVE_INVALID_PLAY_DATA);
        var earned = NothingEarned();
        var status = TrySave(call, play, earned, player.LatestSave);
        Refusal.Unless(status == SUCCESS, status);
        player.LatestSave = call.Now;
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
        var earned = NothingEarned();
        var previousSave = player.LatestSave;
        List<SoloPlayDataInfo> impossible = [], lackingLives = [];
        foreach (var play in request.syncPlayDataInfoList ?? [])
        {
            // Later plays may depend on one that lacks lives, so they wait with it.
            var status = lackingLives.Count > 0 ? SOLO_SAVE_LIFE_SHORTAGE : TrySave(call, play, earned, previousSave);
            if (status == SOLO_SAVE_LIFE_SHORTAGE) lackingLives.Add(play);
            else if (status != SUCCESS) impossible.Add(play);
        }
        player.LatestSave = call.Now;
        // An answer has room for one reason. Clients keep the plays that lack lives, and drop all others.
        var refusal = lackingLives.Count > 0 ? Refuse(SoloSyncNgType.eLifeShortage, lackingLives)
            : impossible.Count > 0 ? Refuse(SoloSyncNgType.eInvalidPlayData, impossible) : null;
        return new()
        {
            syncResultType = (int)(refusal == null ? SoloSyncResultType.eSuccess : SoloSyncResultType.ePartiallySuccessful),
            iUserStatus = player.Status, syncNgInfo = refusal,
            syncResultInfo = new()
            {
                iUserSoloAreaResultList = player.Areas, iUserSoloCourseResultList = player.Courses, iUserSoloStageResultList = player.Stages,
                areaRewardInfoList = earned.areaRewardInfoList, courseRewardInfoList = earned.courseRewardInfoList,
                stageCoinReward = earned.stageCoinReward, excessPossessionLimitFlag = earned.excessPossessionLimitFlag,
                iUserMoney = player.Money, iUserMoneyOsSpecific = player.PaidMoney,
                iUserCharacterList = player.Characters, iUserItemList = player.Items,
            },
        };

        static SoloSyncNgInfo Refuse(SoloSyncNgType reason, List<SoloPlayDataInfo> plays) =>
            new() { syncNgType = (int)reason, syncNgPlayDataList = plays };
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
    /// Saves a play, and adds what it earns to <paramref name="earned"/>. When the play is impossible or the player has too few lives, it
    /// changes nothing and returns the reason.
    /// </summary>
    /// <param name="previousSave">
    /// When the player last saved plays, by this server's clock. A play costs lives as if it was made after that, whatever its date: otherwise
    /// plays with an old date would cost nothing.
    /// </param>
    static Status TrySave(Call call, SoloPlayDataInfo play, SoloRewardResultInfo earned, long previousSave)
    {
        var player = call.Player;
        var stage = FindStage(call, play.soloStageId);
        if (player.RecentPlays.Exists(saved => saved.StageId == play.soloStageId && saved.Time == play.playDateTime)) return SUCCESS;
        if (stage == null || !IsPossible(player, call.Book, stage, play)) return SOLO_SAVE_INVALID_PLAY_DATA;
        var timeForLives = Math.Min(Math.Max(play.playDateTime, previousSave), call.Now);
        if (!Lives.TrySpend(player, call.Book, stage.useLife, timeForLives, call.Now)) return SOLO_SAVE_LIFE_SHORTAGE;

        player.RecentPlays.AddKeepingLast(new() { StageId = play.soloStageId, Time = play.playDateTime }, RememberedPlays);
        player.Status.latestPlayDataSyncDatetime = Math.Max(player.Status.latestPlayDataSyncDatetime, Math.Min(play.playDateTime, call.Now));
        foreach (var item in (play.usedItemIdList ?? []).Select(player.Item)) item.count = Math.Max(0, item.count - 1);
        Missions.Count(call, eSoloPlayTotal);
        Missions.Count(call, eItemUsageTotal, play.usedItemIdList?.Count ?? 0);
        if (call.Book.Characters.First(row => row.charaId == play.charaId).charaGroupId == player.FriendOfTheDay)
            Missions.Count(call, eCharaUsageByGroup);
        if (IsCleared(play)) SaveClear(call, stage, play, earned);
        return SUCCESS;
    }

    static bool IsCleared(SoloPlayDataInfo play) => play.playResultType == (int)PlayResultType.eSuccess;

    static bool IsPossible(Player player, Rulebook book, MSoloStage stage, SoloPlayDataInfo play) =>
        Progress.IsOpen(player, book, stage) && player.Owns(play.charaId)
        && Replays.IsVersion(play.inGameVersion)
        && (play.usedItemIdList ?? []).CountBy(id => id).All(used => player.Items.Exists(item => item.itemId == used.Key && item.count >= used.Value))
        && (play.gemContinueIdList ?? []).TrueForAll(id => player.Continues.Exists(paid => paid.Id == id))
        && (!IsCleared(play) || Scores.IsPossible(play.shotCount, play.technicalPoint, play.technicalPointDetailList));

    static void SaveClear(Call call, MSoloStage stage, SoloPlayDataInfo play, SoloRewardResultInfo earned)
    {
        var points = Scores.Unmask(play.technicalPoint);
        if (Replays.IsNewBest(call, play)) Replays.KeepBest(call, play, points);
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
