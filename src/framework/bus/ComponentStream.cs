namespace kx.gameplay.com;

/// <summary>Turns the events of one component into commands.</summary>
public abstract class Stream : Component
{
    Set<ID>? coms_;
    OnPushCommand? push_command_callback_;

    public delegate void OnPushCommand(Command command);

    public bool Setup(Set<ID>? coms, OnPushCommand? on_push_command)
    {
        if (coms == null || on_push_command == null) return false;
        coms_ = coms;
        push_command_callback_ = on_push_command;
        return true;
    }

    /// <summary>Sends a command to the bus. All its callbacks have run when this returns.</summary>
    protected bool PushCommand(Command? command)
    {
        if (command == null || push_command_callback_ == null) return false;
        push_command_callback_(command);
        return true;
    }

    protected bool PushCommand<T>() where T : Command, new() => PushCommand(new T());

    /// <summary>The component whose events these are; the stream waits for it.</summary>
    protected abstract ID GetCOMKey();
    protected abstract bool SetupCommandStream(Component com);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Finish()
    {
        coms_ = null;
        push_command_callback_ = null;
    }

    bool InitializePhase(float time_step, out bool completed)
    {
        Component? source = null;
        completed = coms_ != null && coms_.coms.TryGetValue(GetCOMKey(), out source);
        return source == null || SetupCommandStream(source);
    }
}
