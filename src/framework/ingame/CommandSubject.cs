using com.tessarunvald.command;

namespace com.tessarunvald;

public delegate void OnCommand(Command command);

/// <summary>
/// The command bus of one game. A pushed command reaches all its callbacks at once, in the order of registration; a command
/// pushed by a callback finishes first. A callback added meanwhile waits for the next command.
/// </summary>
public class Subject : COM
{
    List<Registration>[]? on_commands_;
    command.Stream.OnPushCommand? dispatch_;
    int dispatching_;
    bool gaps_;

    readonly record struct Registration(OnCommand? callback, Observer? observer);

    /// <summary>The same callback may be registered twice, and is then called twice.</summary>
    public bool PushObserverCommand(IDs id, OnCommand? callback) => PushObserverCommand(id, callback, null);

    /// <summary>Connects an observer or a stream that has joined the game to the bus.</summary>
    public bool NotifyAddObserver(Set? coms, COM? com)
    {
        if (coms == null || com == null) return false;
        if (com is Observer observer) observer.Setup(coms, this);
        if (com is command.Stream stream) stream.Setup(coms, dispatch_ ??= OnDispatchCommand);
        return true;
    }

    public void OnDispatchCommand(Command? command)
    {
        if (command == null || on_commands_ == null || !IsValid(command.id)) return;
        var callbacks = on_commands_[(int)command.id];
        var count = callbacks.Count;
        dispatching_++;
        try
        {
            for (var i = 0; i < count && i < callbacks.Count; i++) callbacks[i].callback?.Invoke(command);
        }
        finally
        {
            dispatching_--;
        }
        if (gaps_) CloseGaps();
    }

    internal bool PushObserverCommand(IDs id, OnCommand? callback, Observer? observer)
    {
        if (on_commands_ == null || callback == null || !IsValid(id)) return false;
        on_commands_[(int)id].Add(new(callback, observer));
        return true;
    }

    /// <summary>Removes the callbacks of an observer that has ended.</summary>
    internal void Drop(Observer observer)
    {
        foreach (var callbacks in on_commands_ ?? [])
        {
            foreach (ref var entry in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(callbacks))
            {
                if (entry.observer == observer)
                {
                    entry = default;
                    gaps_ = true;
                }
            }
        }
        CloseGaps();
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        foreach (var callbacks in on_commands_ ?? []) callbacks.Clear();
        on_commands_ = null;
    }

    static bool IsValid(IDs id) => id is >= 0 and < IDs.Max;

    bool InitializePhase(double time_step, out bool completed)
    {
        completed = on_commands_ == null;
        on_commands_ ??= [.. Enumerable.Range(0, (int)IDs.Max).Select(_ => new List<Registration>())];
        return completed;
    }

    // Removes the entries of dropped callbacks, unless a list is being walked.
    void CloseGaps()
    {
        if (dispatching_ > 0 || !gaps_) return;
        gaps_ = false;
        foreach (var callbacks in on_commands_ ?? []) callbacks.RemoveAll(static entry => entry.callback == null);
    }
}
