/*
 * Holds reminders in memory by id, and polls them with a single routine that starts with the first
 * reminder and ends once none are left.
 */
using System.Collections;
using Zarvo.Engine;

namespace kx.notification;

/// <summary>Keeps the reminders while the program runs, and writes each to the log when it is due.</summary>
public sealed class LocalPushDesktop : LocalPush
{
    readonly Dictionary<int, (double DueAt, string Line)> reminders = [];
    Routine? watch;

    public override bool IsVisible => false;

    protected override void Setup()
    {
        reminders.Clear();
        watch = null;
    }

    protected override bool DoNotification(int id, int seconds, string body, string title)
    {
        reminders[id] = (Time.SinceStart + seconds, $"Reminder: {title}: {body}");
        // True when no routine was started or the last one has finished, so at most one is started
        // per batch of reminders.
        if (watch is not { Done: false }) watch = EngineContext.instance.GetBehaviour().Run(Watch());
        return true;
    }

    protected override void DoCancelNotificationWithId(int id) => reminders.Remove(id);

    IEnumerator Watch()
    {
        while (reminders.Count > 0)
        {
            yield return Wait.Seconds(1);
            // Removing entries during the loop is allowed: Dictionary.Remove does not invalidate
            // its enumerator on modern .NET.
            foreach (var (id, (dueAt, line)) in reminders)
                if (dueAt <= Time.SinceStart && reminders.Remove(id)) Log.LogFile(dna.LogChannel.kKernel, line);
        }
    }
}
