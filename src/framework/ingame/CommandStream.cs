namespace com.tessarunvald.command;

/// <summary>Turns the events of one component into commands.</summary>
public abstract class Stream : COM
{
    Set? coms_;
    OnPushCommand? push_command_callback_;

    public delegate void OnPushCommand(Command command);

    public bool Setup(Set? coms, OnPushCommand? on_push_command)
    {
        if (coms == null || on_push_command == null) return false;
        coms_ = coms;
        push_command_callback_ = on_push_command;
        return true;
    }

    /// <summary>Sends a command to the bus. All its callbacks have run when this returns. Each event needs a new command object.</summary>
    public bool PushCommand(Command? command)
    {
        if (command == null || push_command_callback_ == null) return false;
        push_command_callback_(command);
        return true;
    }

    public bool PushCommand<T>() where T : Command, new() => PushCommand(new T());

    /// <summary>Adds phases that must run before the stream looks for its source.</summary>
    protected virtual void EarlierAddPhase() { }
    /// <summary>The source, without which the stream does not start; Unknown for none.</summary>
    protected abstract override COMs GetCOMKey();
    /// <summary>Subscribes to the events of the source.</summary>
    protected abstract bool SetupCommandStream(COM? com);

    protected override bool SetupPhase()
    {
        EarlierAddPhase();
        AddPhase(PhaseCategories.Initialize, InitializePhase);
        return true;
    }

    protected override void Shutdown()
    {
        coms_ = null;
        push_command_callback_ = null;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        COM? source = null;
        var key = GetCOMKey();
        completed = key == COMs.Unknown || coms_ != null && coms_.TryGet(key, out source);
        return !completed || SetupCommandStream(source);
    }
}
