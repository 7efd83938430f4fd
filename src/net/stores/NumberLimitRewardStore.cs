/*
 * Pairs the master row of a counted reward with the player's status row. The constructor loads
 * both, and a successful receive writes the server's rows and loads again before it reports, so
 * the count is current when onSuccess runs. The master row is chosen by type alone, without a
 * check of any period.
 */
using apinetwork;
using apinetwork.enums;
using database.table;
using dna.database;

namespace com.data;

/// <summary>One kind of reward that can be received a number of times until its count is reset.</summary>
public sealed class NumberLimitRewardStore : advertisement.LimitReward
{
    public const long EmptyTime = 0;

    /// <summary>The reward that is on offer, and how often the player has had it.</summary>
    public sealed class NumberLimitRewardInfo
    {
        public MNumberLimitReward? mNumberLimitReward;
        public IUserNumberLimitRewardStatus? iUserNumberLimitRewardStatus;
    }

    public NumberLimitRewardStore(NumberLimitRewardType type) => Load(type);

    public NumberLimitRewardInfo _info { get; } = new();

    public void Load(NumberLimitRewardType type)
    {
        _info.mNumberLimitReward =
            MNumberLimitRewardData.GetMNumberLimitRewardData().GetDNAInfoDict().Values.FirstOrDefault(row => row.numberLimitRewardType == (int)type);
        if (_info.mNumberLimitReward == null) kx.Log.Fatal(dna.LogChannel.kCOM, "mNumberLimitReward is null");
        else _info.iUserNumberLimitRewardStatus =
            IUserNumberLimitRewardStatusData.GetIUserNumberLimitRewardStatusData().GetDNAInfo(new(state.User.GetUserId(), (int)type));
    }

    /// <summary>
    /// Available once the reset time has come, or before it while the count is below the limit:
    /// with a limit of 3, a count of 2 passes and 3 does not. A missing status row gives a time of
    /// 0, so the right side runs only when the row exists. Without a master row that comparison is
    /// false.
    /// </summary>
    public override bool IsAvailable() => GetAvailableTime() <= 0 || _info.iUserNumberLimitRewardStatus!.count < _info.mNumberLimitReward?.limitCount;
    public override long GetAvailableTime() => _info.iUserNumberLimitRewardStatus?.resetDatetime - ActiveSession.Now ?? EmptyTime;
    public override long GetResetTime() => _info.iUserNumberLimitRewardStatus?.resetDatetime ?? EmptyTime;

    public override void RequestRewardReceive(Action<int>? onSuccess, Action? onFail)
    {
        if (_info.mNumberLimitReward is not { numberLimitRewardType: var type }) onFail?.Invoke();
        else new APIBonusNumberLimitRewardReceive().Send(new() { numberLimitRewardType = type }, response =>
        {
            // Written first, because Load takes the new count from the table.
            CheckResponse(response);
            Load((NumberLimitRewardType)type);
            onSuccess?.Invoke(response.receivedRewardResultInfo?.commonRewardId ?? 0);
        }, _ => onFail?.Invoke());
    }

    public void CheckResponse(APIBonusNumberLimitRewardReceiveResponse response)
    {
        UserRows.Write(response.iUserNumberLimitRewardStatus);
        UserRows.WriteReward(response.receivedRewardResultInfo);
    }
}
