namespace Zarvo.Server;

/// <summary>Rewards for watching a video: some are available again after a wait, others a certain number of times a day.</summary>
static class Bonuses
{
    /// <summary>Keeps every wait within the longest possible one, in case the clock was set back.</summary>
    public static void KeepInRange(Call call)
    {
        foreach (var status in call.Player.IntervalRewards)
        {
            var row = call.Book.Rows<MIntervalReward>().FirstOrDefault(row => row.intervalRewardId == status.intervalRewardId);
            status.nextAvailableTime = Math.Min(status.nextAvailableTime, call.Now + (row?.intervalTimeMin ?? 0) * 60L);
        }
        foreach (var status in call.Player.CountedRewards)
            status.resetDatetime = Math.Min(status.resetDatetime, Calendar.Today(call.Now).End);
    }

    public static APIBonusIntervalRewardReceiveResponse PayAfterWait(Call call, APIBonusIntervalRewardReceiveRequest request)
    {
        var type = request.intervalRewardType;
        var row = call.Book.Rows<MIntervalReward>()
            .FirstOrDefault(row => row.intervalRewardType == type && call.Now >= row.startDatetime && call.Now < row.endDatetime);
        Refusal.Unless(row != null, INTERVAL_REWARD_ERROR);
        var status = call.Player.IntervalRewards.FindOrAdd(one => one.intervalRewardType == type,
            new() { userId = call.Player.Id, intervalRewardType = type });
        Refusal.Unless(call.Now >= status.nextAvailableTime, INTERVAL_REWARD_BEFORE_AVAILABLE_TIME);
        status.intervalRewardId = row.intervalRewardId;
        status.nextAvailableTime = call.Now + row.intervalTimeMin * 60L;

        var reward = Rewards.Draw(call.Random, call.Book.Rows<MIntervalRewardProbability>()
            .Where(choice => choice.intervalRewardId == row.intervalRewardId).Select(choice => (choice.commonRewardId, choice.probabilityWeight)));
        return new()
        {
            iUserIntervalRewardStatus = status,
            receivedRewardResultInfo = Rewards.PayAndReport<ReceivedIntervalRewardResultInfo>(call, reward)
        };
    }

    public static APIBonusNumberLimitRewardReceiveResponse PayCounted(Call call, APIBonusNumberLimitRewardReceiveRequest request)
    {
        var type = request.numberLimitRewardType;
        var row = call.Book.Rows<MNumberLimitReward>()
            .FirstOrDefault(row => row.numberLimitRewardType == type && call.Now >= row.startDatetime && call.Now < row.endDatetime);
        Refusal.Unless(row != null, NUMBER_LIMIT_REWARD_ERROR);
        var status = call.Player.CountedRewards
            .FindOrAdd(one => one.numberLimitRewardType == type, new() { userId = call.Player.Id, numberLimitRewardType = type });
        if (call.Now >= status.resetDatetime)
        {
            status.count = 0;
            status.resetDatetime = Calendar.Today(call.Now).End;
        }
        Refusal.Unless(++status.count <= row.limitCount, NUMBER_LIMIT_REWARD_RECEIVED_COUNT_ERROR);
        status.numberLimitRewardId = row.numberLimitRewardId;

        var reward = Rewards.Draw(call.Random, call.Book.Rows<MNumberLimitRewardProbability>()
            .Where(choice => choice.numberLimitRewardId == row.numberLimitRewardId)
                .Select(choice => (choice.commonRewardId, choice.probabilityWeight)));
        return new()
        {
            iUserNumberLimitRewardStatus = status, receivedRewardResultInfo = Rewards.PayAndReport<ReceivedNumberLimitRewardResultInfo>(call, reward),
        };
    }
}
