namespace apinetwork.serverping;

/// <summary>Tells the server that the player is active.</summary>
public sealed class Ping : com.Component
{
    EventListener? _listener;

    public delegate void EventListener(bool success);

    /// <summary>False when there is a listener already.</summary>
    public bool SetEventListener(EventListener? listener)
    {
        if (listener == null || _listener != null) return false;
        _listener = listener;
        return true;
    }

    public void TermEventListener() => _listener = null;
    public void BroadcastEventToListener(bool success) => _listener?.Invoke(success);

    /// <summary>The listener hears of the end of each ping, and so does <paramref name="onEnd"/> of this one.</summary>
    public bool Send(Action? onEnd = null)
    {
        if (!IsInitialized()) return false;
        new APIUserRegularly { OnSuccess = _ => End(true), OnError = _ => End(false), OnFatalError = _ => End(false) }.RequestAPI(new());
        return true;

        void End(bool success)
        {
            BroadcastEventToListener(success);
            onEnd?.Invoke();
        }
    }

    protected override void Finish() => TermEventListener();
}
