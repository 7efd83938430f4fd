/*
 * Pairs the master row of a timed reward that is active now with the player's status row for the
 * same type. The constructor loads both, and a successful receive writes the server's rows to the
 * tables and loads again, so that info_ follows them. The waiting time is worked out from the
 * session's clock at each question, so no timer has to run.
 */
using apinetwork;
using apinetwork.enums;
using database.table;
using dna.database;

namespace com.data;

/// <summary>One kind of reward that can be received again after a waiting time.</summary>
public sealed class IntervalRewardStore : advertisement.LimitReward
{
    public const long EmptyTime = 0;

    readonly IntervalRewardType _getRewardType;

    /// <summary>The reward that is on offer, and when the player may have it next.</summary>
    public sealed class IntervalRewardInfo
    {
        public MIntervalReward? mIntervalReward;
        public IUserIntervalRewardStatus? iUserIntervalRewardStatus;
    }

    public IntervalRewardStore(IntervalRewardType type)
    {
        _getRewardType = type;
        Load(type);
    }

    /// <summary>
    /// Created before the body of the constructor runs, which matters because Load fills it from
    /// there.
    /// </summary>
    public IntervalRewardInfo info_ { get; } = new();

    public void Reload() => Load(_getRewardType);

    public void Load(IntervalRewardType type)
    {
        info_.mIntervalReward = FindActive(type);
        if (info_.mIntervalReward == null)
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "mIntervalReward is null");
            return;
        }
        info_.iUserIntervalRewardStatus =
            IUserIntervalRewardStatusData.GetIUserIntervalRewardStatusData().GetDNAInfo(new(state.User.GetUserId(), (int)type));
        LimitWait();
    }

    /// <summary>Shortens a wait that is longer than usual because the clock was set back, as the server does.</summary>
    public void LimitWait()
    {
        // Times are in seconds, and the interval is in minutes. With an interval of 30 and the
        // clock at 1000, the latest allowed time is 1000 + 1800 = 2800: a stored 5000 becomes
        // 2800, while 2000 stays. The 60L makes the product a long, so that a large interval
        // cannot overflow.
        if (info_ is { mIntervalReward: { } reward, iUserIntervalRewardStatus: { } status })
            status.nextAvailableTime = Math.Min(status.nextAvailableTime, ActiveSession.Now + reward.intervalTimeMin * 60L);
    }

    public override bool IsAvailable() => GetAvailableTime() <= 0;
    /// <summary>
    /// The subtraction comes before the ??, so a missing status row gives 0 and the reward counts
    /// as available. A result of 0 or less means that the wait is over.
    /// </summary>
    public override long GetAvailableTime() => info_.iUserIntervalRewardStatus?.nextAvailableTime - ActiveSession.Now ?? EmptyTime;
    public override long GetResetTime() => info_.iUserIntervalRewardStatus?.nextAvailableTime ?? EmptyTime;

    public override void RequestRewardReceive(Action<int>? onSuccess, Action? onFail)
    {
        if (info_.mIntervalReward is not { } reward) onFail?.Invoke();
        else new APIBonusIntervalRewardReceive().Send(new() { intervalRewardType = reward.intervalRewardType }, response =>
        {
            // The rows have to be written before Reload, which reads the status back from the
            // table. The callback gets 0 when the answer names no reward.
            CheckResponse(response);
            Reload();
            onSuccess?.Invoke(response.receivedRewardResultInfo?.commonRewardId ?? 0);
        }, _ => onFail?.Invoke());
    }

    /// <summary>What the reward on offer is drawn from; null when none is on offer.</summary>
    public List<MIntervalRewardProbability>? GetMIntervalRewardProbabilityData(IntervalRewardType type)
    {
        // Searches again for the given type instead of using info_, so the period is checked at
        // the time of the call.
        if (FindActive(type) is { intervalRewardId: var id })
            return [.. MIntervalRewardProbabilityData.GetMIntervalRewardProbabilityData()
                .GetDNAInfoDict().Values.Where(row => row.intervalRewardId == id)];
        kx.Log.Error(dna.LogChannel.kCOM, "MRewardData not found.");
        return null;
    }

    public void CheckResponse(APIBonusIntervalRewardReceiveResponse response)
    {
        UserRows.Write(response.iUserIntervalRewardStatus);
        UserRows.WriteReward(response.receivedRewardResultInfo);
    }

    /// <summary>
    /// When several rows of the type are active, the first one in the table's order is taken.
    /// </summary>
    static MIntervalReward? FindActive(IntervalRewardType type) =>
        MIntervalRewardData.GetMIntervalRewardData().GetDNAInfoDict().Values.FirstOrDefault(
        row => row.intervalRewardType == (int)type
            && kx.gameplay.unixtime.Manager.GetInstance().IsBetweenNowTime(row.startDatetime, row.endDatetime));
}
