using scene;
using scene.eventhandler;

namespace apinetwork.serverping;

/// <summary>Pings after a log-in and before some changes of scene. Each caller waits for the end of its own ping, successful or not.</summary>
public sealed class Sender : com.Component, IPreLoadSceneEventHandler
{
    Ping? _ping;
    Scheduler? _scheduler;

    public enum COMType { Ping, Scheduler, Max }

    public bool NotifyPreLoadScene(IDs previous, IDs next, Action onCompleted)
    {
        if (!SendPingIfNeed(previous, next, out var sent, onCompleted)) return false;
        if (!sent) onCompleted();
        return true;
    }

    public bool NotifyLogin(Action onCompleted) => SendPing(onCompleted);

    public bool SendPingIfNeed(IDs from, IDs to, out bool sent, Action? onEnd = null) => CheckRule(from, to, out sent) && (!sent || SendPing(onEnd));

    public bool SendPing(Action? onEnd = null) => IsInitialized() && _ping != null && _ping.Send(onEnd);

    public bool CheckRule(IDs from, IDs to, out bool needSending)
    {
        needSending = false;
        if (!IsInitialized() || _scheduler == null) return false;
        // Nobody is logged in before the title has been left, and the log-in that follows pings by itself.
        if (from is IDs.kStartup or IDs.kStartingLogo or IDs.kTitle || to is IDs.kStartingLogo or IDs.kMaintenance) return true;
        if (to == IDs.kHome) return needSending = true;
        if (_scheduler.CheckNeedSending(out needSending)) return true;
        kx.Log.Error(dna.LogChannel.kAPINetwork, "Failed to check the schedule");
        return false;
    }

    protected override int GetCapacityChild() => (int)COMType.Max;

    protected override bool AddChildPhase()
    {
        _ping = AddChild<Ping>((int)COMType.Ping);
        if (_ping == null) return false;
        _scheduler = AddChild<Scheduler>((int)COMType.Scheduler);
        return _scheduler != null;
    }

    protected override void Finish()
    {
        _ping = null;
        _scheduler = null;
    }
}
