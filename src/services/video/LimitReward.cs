namespace com.advertisement;

public enum LimitType { Interval, NumberLimit, PlayCount, Roulette }

/// <summary>Says whether a reward video may be watched now, and how its reward is received.</summary>
public abstract class LimitReward
{
    public const long InvalidTime = -1;

    public abstract bool IsAvailable();

    /// <summary>Seconds from now until it is available again.</summary>
    public virtual long GetAvailableTime() => InvalidTime;

    /// <summary>The same moment in seconds since 1970.</summary>
    public virtual long GetResetTime() => InvalidTime;

    /// <param name="onSuccess">Takes the id of the reward.</param>
    public virtual void RequestRewardReceive(Action<int>? onSuccess, Action? onFail) { }
}

/// <summary>A limit as a screen registers it with its <c>Movie</c>.</summary>
public sealed class LimitRewardData(LimitReward adsLimit, LimitType limitType)
{
    public LimitReward AdsLimit => adsLimit;
    public LimitType LimitType => limitType;
    /// <summary>Such a limit is the one that receives the reward from the server.</summary>
    public bool IsUseLimitTime => limitType is LimitType.Interval or LimitType.NumberLimit;
}
