namespace Zarvo.Engine;

/// <summary>Actions that other threads and earlier calls have posted to the main thread. They run in order of arrival.</summary>
sealed class Inbox
{
    readonly Lock gate = new();
    readonly AutoResetEvent arrival = new(false);
    List<Action> arrived = [], delivering = [];

    public bool IsEmpty
    {
        get
        {
            lock (gate) return arrived.Count == 0;
        }
    }

    public void Post(Action action)
    {
        lock (gate) arrived.Add(action);
        arrival.Set();
    }

    /// <summary>Waits until an action arrives, unless one has arrived since the last call. Returns false when none comes within this time.</summary>
    public bool Await(int milliseconds) => arrival.WaitOne(milliseconds);

    public void Deliver()
    {
        lock (gate) (arrived, delivering) = (delivering, arrived);
        foreach (var action in delivering)
        {
            try { action(); }
            catch (Exception e) { Guard.Report(e, call: "Posted work"); }
        }
        delivering.Clear();
    }
}
