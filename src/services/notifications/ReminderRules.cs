using apinetwork;
using apinetwork.enums;
using com.data;
using dna.database;

namespace com.notification.rule;

/// <summary>A reminder whose texts and interval come from a row of the master table.</summary>
public abstract class MasterDataBasedRule(MLocalNotificationSchedules _data) : Rule
{
    /// <summary>Seconds from now to the first reminder; null when the rule does not apply.</summary>
    protected abstract long? GetDelay(long interval);

    public sealed override bool CreateSchedule([NotNullWhen(true)] out Schedule? schedule)
    {
        schedule = GetDelay(_data.intervalSecond) is not { } delay ? null : new()
        {
            IsRepeatable = _data.repeatFlg,
            Interval = _data.intervalSecond,
            Offset = GetCurrentTime() + delay,
            TitleMessageId = _data.titleTextId,
            BodyMessageId = _data.bodyTextId,
        };
        return schedule != null;
    }
}

/// <summary>Reminds of the daily bonus when it returns, or after the interval when it waits already.</summary>
public sealed class NotOpenedDailyBonus(MLocalNotificationSchedules data) : MasterDataBasedRule(data)
{
    protected override long? GetDelay(long interval)
    {
        var bonus = new IntervalRewardStore(IntervalRewardType.eRandomReward);
        return bonus.IsAvailable() ? interval : bonus.GetAvailableTime();
    }
}

/// <summary>Reminds of gifts that wait in the box.</summary>
public sealed class NotReceivedGift(MLocalNotificationSchedules data) : MasterDataBasedRule(data)
{
    protected override long? GetDelay(long interval) => ActiveSession.User.HavingNotReceivedGiftCount > 0 ? interval : null;
}

/// <summary>Reminds of the roulette when the player has coins for it.</summary>
public sealed class RecommendationForRoulatte(MLocalNotificationSchedules data) : MasterDataBasedRule(data)
{
    protected override long? GetDelay(long interval) =>
        ActiveSession.User.GetCoin() >= RouletteAppeal.GetRouletteMinimumPossessionOfCoin() ? interval : null;
}
