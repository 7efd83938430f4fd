namespace kx.gameplay.com;

public delegate void OnCommand(Command command);

/// <summary>
/// A small command bus for the components of one set. A pushed command reaches all its callbacks at once, in the order of
/// registration; callbacks added meanwhile wait for the next one.
/// </summary>
public class Subject : Component
{
    const int kCapacityCommandID = 128;
    List<OnCommand>[]? on_commands_;

    public bool PushObserverCommand(ID id, OnCommand? callback)
    {
        if (callback == null || Callbacks(id) is not { } callbacks) return false;
        callbacks.Add(callback);
        return true;
    }

    public void OnDispatchCommand(Command? command)
    {
        if (command == null || Callbacks(command.id) is not { } callbacks) return;
        var count = callbacks.Count;
        for (var i = 0; i < count && i < callbacks.Count; i++) callbacks[i](command);
    }

    /// <summary>Connects an observer or a stream to the bus.</summary>
    public bool NotifyAddObserver(Set<ID>? coms, Component? com)
    {
        if (coms == null || com == null) return false;
        if (com is Observer observer) observer.Setup(coms, this);
        if (com is Stream stream) stream.Setup(coms, OnDispatchCommand);
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Finish()
    {
        foreach (var callbacks in on_commands_ ?? []) callbacks.Clear();
        on_commands_ = null;
    }

    List<OnCommand>? Callbacks(ID id) => id.value is >= 0 and < kCapacityCommandID ? on_commands_?[id.value] : null;

    bool InitializePhase(float time_step, out bool completed)
    {
        completed = on_commands_ == null;
        on_commands_ ??= [.. Enumerable.Range(0, kCapacityCommandID).Select(_ => new List<OnCommand>())];
        return completed;
    }
}
