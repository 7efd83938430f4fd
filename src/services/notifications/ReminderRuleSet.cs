/*
 * Turns master table rows into rules and asks each rule for its schedule. The rules are kept
 * between calls, so changed rows take effect only after RequestRebuildRules.
 */
using com.notification.rule;
using database.table;
using dna.database;

namespace com.notification;

/// <summary>One rule for each row of the master table. Without rows it has none, until a rebuild finds some.</summary>
public sealed class RuleSet
{
    List<Rule> _rules = BuildRules();

    public void RequestRebuildRules() => _rules = BuildRules();

    /// <summary>
    /// Rules that do not apply now yield null, which OfType drops.
    /// </summary>
    public List<Schedule> CreateAllSchedule() =>
        [.. _rules.Select(rule => rule.CreateSchedule(out var schedule) ? schedule : null).OfType<Schedule>()];

    static List<Rule> BuildRules() =>
        [.. MLocalNotificationSchedulesData.GetMLocalNotificationSchedulesData().GetDNAInfoDict().Values.Select(CreateRule).OfType<Rule>()];

    static Rule? CreateRule(MLocalNotificationSchedules row)
    {
        Rule? rule = (ScheduleType)row.scheduleType switch
        {
            ScheduleType.NotOpenedDailyBonus => new NotOpenedDailyBonus(row),
            ScheduleType.NotReceivedGift => new NotReceivedGift(row),
            ScheduleType.RecommendationForRoulatte => new RecommendationForRoulatte(row),
            _ => null,
        };
        // A row of unknown type is logged and left out, so the other rows still work. A new
        // ScheduleType needs its own case above.
        if (rule == null) kx.Log.Fatal(dna.LogChannel.kCOM, $"Not impl: {row.notificationId}");
        return rule;
    }
}
