using static kx.gameplay.language.MessageDefine;

namespace com.notification;

public enum ScheduleType { NotOpenedDailyBonus = 1, NotReceivedGift, RecommendationForRoulatte, Max }

/// <summary>When a kind of reminder comes, and what it says.</summary>
public sealed class Schedule
{
    public bool IsRepeatable;
    /// <summary>The time from one reminder to the next, in seconds.</summary>
    public long Interval;
    /// <summary>The time of the first one, in seconds since 1970.</summary>
    public long Offset;
    public TypeDefine TitleMessageType = TypeDefine.e_Common, BodyMessageType = TypeDefine.e_Common;
    public int TitleMessageId, BodyMessageId;
}

/// <summary>One reminder, with its time in seconds since 1970 and the number of seconds until then.</summary>
public sealed record Notification(
    int Id, TypeDefine TitleMessageType, int TitleMessageId, TypeDefine BodyMessageType, int BodyMessageId, long PublishingTime,
    int PublishingAfterSecond);

/// <summary>Decides whether and when one kind of reminder comes.</summary>
public abstract class Rule
{
    /// <summary>False when the rule does not apply now.</summary>
    public abstract bool CreateSchedule([NotNullWhen(true)] out Schedule? schedule);

    protected static long GetCurrentTime() => apinetwork.ActiveSession.Now;
}

/// <summary>Expands the schedules of the rules into single reminders.</summary>
public sealed class Scheduler
{
    /// <summary>How many reminders a repeatable schedule sets.</summary>
    const int kRepeats = 20;

    readonly RuleSet _rules = new();

    public void RequestRebuildRuleSet() => _rules.RequestRebuildRules();

    /// <summary>Their ids follow those of the reminders about lives.</summary>
    public List<Notification> CreateAllReservedNotification()
    {
        var now = apinetwork.ActiveSession.Now;
        var notifications = new List<Notification>();
        foreach (var schedule in _rules.CreateAllSchedule())
        {
            for (var i = 0; i < (schedule.IsRepeatable ? kRepeats : 1); i++)
            {
                var time = schedule.Offset + i * schedule.Interval;
                notifications.Add(new(
                    (int)LocalPushManager.LocalPushId.Max + notifications.Count, schedule.TitleMessageType, schedule.TitleMessageId,
                    schedule.BodyMessageType, schedule.BodyMessageId, time, (int)(time - now)));
            }
        }
        return notifications;
    }
}
