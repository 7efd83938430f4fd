/*
 * Hands the game's reminders to LocalPush each time the game enters the background. The reminders
 * of the Scheduler come first, then up to two about lives, with times computed at that moment. The
 * return to the foreground cancels them all, so the next departure starts from an empty set.
 */
using apinetwork;
using kx.gameplay.language;
using kx.notification;
using static kx.gameplay.language.MessageDefine;

namespace com.notification;

/// <summary>Sets the reminders when the game goes to the background, and cancels them when it returns.</summary>
public sealed class LocalPushManager : Component
{
    Scheduler? _scheduler;

    /// <summary>
    /// The values serve as reminder ids. Max is 2, the first id that the Scheduler gives out, so a
    /// new entry belongs before it to keep the two ranges apart.
    /// </summary>
    public enum LocalPushId { RecoverLife, RecoverLifeAll, Max }

    /// <summary>Reads the master table again. False before the component has started.</summary>
    public bool RequestRebuildSchedule()
    {
        _scheduler?.RequestRebuildRuleSet();
        return _scheduler != null;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, (_, out completed) =>
    {
        LocalPush.Instance.Initialize();
        // Creating the scheduler already builds the rules from the master table, so the table has
        // to be loaded by this phase.
        _scheduler = new();
        return completed = true;
    });

    protected override void Finish() => _scheduler = null;

    protected override void OnApplicationDidEnterBackground()
    {
        if (_scheduler == null || !ActiveSession.System.systemSettings.Load().isActiveLocalPush) return;
        foreach (var reminder in _scheduler.CreateAllReservedNotification())
        {
            LocalPush.Instance.Set(
                reminder.Id, AppText.GetText(reminder.BodyMessageType, reminder.BodyMessageId), reminder.PublishingAfterSecond,
                AppText.GetText(reminder.TitleMessageType, reminder.TitleMessageId));
        }

        var user = ActiveSession.User;
        var secondsToFull = (int)user.GetMaxLifeRecoverySeconds();
        // Nothing to recover, so neither reminder about lives is set.
        if (secondsToFull <= 0) return;
        SetLifeReminder(LocalPushId.RecoverLifeAll, TypeEtc.e_AllLivesBackText, secondsToFull, TypeEtc.e_AllLivesBackTitle);
        user.RequestLifeUpdate();
        user.GetLifeInfo(out var life, out var secondsToNext);
        // When one life is missing, the next life is also the last, and the reminder for all lives
        // covers it. With a maximum of 5, 3 lives set both reminders, and 4 only the one for all.
        if (life < ActiveSession.Config.GetUserMaxLife() - 1)
            SetLifeReminder(LocalPushId.RecoverLife, TypeEtc.e_OneLifeBackText, secondsToNext, TypeEtc.e_OneLifeBackTitle);
    }

    protected override void OnApplicationWillEnterForeground() => LocalPush.Instance.CancelAll();

    static void SetLifeReminder(LocalPushId id, TypeEtc text, int seconds, TypeEtc title) =>
        LocalPush.Instance.Set((int)id, AppText.GetText(text), seconds, AppText.GetText(title));
}
