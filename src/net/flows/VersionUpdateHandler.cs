using apinetwork.logic;
using static com.data.update.MasterVersionUpdateHandler;

namespace com.data.update;

/// <summary>Tells the services that keep master data when it has changed, and reports when all have rebuilt themselves.</summary>
public sealed class VersionUpdateHandler : Component
{
    List<MasterVersionUpdateHandler>? _masterVersionUpdateHandlers;
    /// <summary>Each caller that waits, with whether all handlers took its notification.</summary>
    readonly List<(MasterUpdate.FinishedDelegate Finish, bool Success)> _afterFinishMasterVersionUpdate = [];

    /// <summary>Makes the handlers; false when that was done already.</summary>
    public bool Initialize()
    {
        if (_masterVersionUpdateHandlers != null) return false;
        _masterVersionUpdateHandlers = [];
        return true;
    }

    public bool AddMasterVersionUpdateHandler<T>([NotNullWhen(true)] out T? handler) where T : MasterVersionUpdateHandler, new()
    {
        handler = null;
        if (_masterVersionUpdateHandlers == null) return false;
        handler = new();
        if (!handler.Initialize())
        {
            kx.Log.Error(dna.LogChannel.kCOM, "faile to init handler");
            return false;
        }
        _masterVersionUpdateHandlers.Add(handler);
        return true;
    }

    /// <summary>
    /// Notifies every handler, even after one that refuses. When this returns true, the action runs in a later step with the result.
    /// </summary>
    public bool NotifyUpdateMasterVersion(MasterUpdate.FinishedDelegate? afterFinish)
    {
        if (afterFinish == null) kx.Log.Error(dna.LogChannel.kCOM, "invalid variables");
        if (afterFinish == null || _masterVersionUpdateHandlers == null) return false;
        var success = true;
        foreach (var handler in _masterVersionUpdateHandlers)
        {
            handler.Status = handler.Notify() ? StatusType.Notified : StatusType.Waiting;
            if (handler.Status == StatusType.Notified) continue;
            kx.Log.Error(dna.LogChannel.kCOM, $"failed to notify {handler.GetType().Name}");
            success = false;
        }
        _afterFinishMasterVersionUpdate.Add((afterFinish, success));
        return true;
    }

    protected override void Process()
    {
        if (_afterFinishMasterVersionUpdate.Count == 0) return;
        foreach (var handler in _masterVersionUpdateHandlers!)
            if (handler.Status == StatusType.Notified) handler.ProcessWaitPhase();
        if (_masterVersionUpdateHandlers.Exists(handler => handler.Status == StatusType.Notified)) return;

        var callers = _afterFinishMasterVersionUpdate.ToArray();
        _afterFinishMasterVersionUpdate.Clear();
        foreach (var (finish, success) in callers) finish(success);
    }

    protected override void Term()
    {
        _afterFinishMasterVersionUpdate.Clear();
        _masterVersionUpdateHandlers?.ForEach(handler => handler.Shutdown());
        _masterVersionUpdateHandlers = null;
    }
}
