namespace kx.notification;

/// <summary>Sets and cancels the reminders that the device shows while the game is in the background.</summary>
public abstract class LocalPush
{
    /// <summary>The ids that were set since the last <see cref="CancelAll"/>.</summary>
    readonly List<int> _notificationIds = [];

    public static LocalPush Instance { get; set; } = new LocalPushDesktop();

    /// <summary>Whether the player gets to see the reminders.</summary>
    public virtual bool IsVisible => true;

    public void Initialize()
    {
        Setup();
        CancelAll();
    }

    /// <summary>Replaces a reminder of the same id.</summary>
    public void Set(int id, string? text, int atSeconds, string? title)
    {
        if (atSeconds < 1 || string.IsNullOrEmpty(text) || string.IsNullOrEmpty(title))
        {
            Log.Error(dna.LogChannel.kKernel, "[localpush] text, またはtitleが空です。また、秒数指定は0より多くする必要があります。");
            return;
        }
        CancelById(id);
        _notificationIds.Add(id);
        DoNotification(id, atSeconds, text, title);
    }

    public void CancelById(int id)
    {
        DoCancelNotificationWithId(id);
        _notificationIds.Remove(id);
    }

    public void CancelAll()
    {
        DoCancelNotificationWithIds([.. _notificationIds]);
        _notificationIds.Clear();
    }

    /// <summary>Prepares the device, and cancels what an earlier run has left on it, whose ids this run does not know.</summary>
    protected virtual void Setup() { }
    protected abstract bool DoNotification(int id, int seconds, string body, string title);
    protected abstract void DoCancelNotificationWithId(int id);
    protected virtual void DoCancelNotificationWithIds(int[] ids) => Array.ForEach(ids, DoCancelNotificationWithId);
}

/// <summary>For platforms that show no reminders.</summary>
public sealed class LocalPushUnknown : LocalPush
{
    public override bool IsVisible => false;

    protected override bool DoNotification(int id, int seconds, string body, string title) => true;
    protected override void DoCancelNotificationWithId(int id) { }
}
