namespace kx.gameplay.com;

/// <summary>Applies commands to a component.</summary>
public abstract class Observer : Component
{
    Set<ID>? coms_;
    Subject? subject_;
    Component? com_;

    /// <summary>The component that <see cref="GetCOMKey"/> names.</summary>
    public Component? com => com_;

    public bool Setup(Set<ID>? coms, Subject? subject)
    {
        if (coms == null || subject == null) return false;
        coms_ = coms;
        subject_ = subject;
        return true;
    }

    protected bool PushObserverCommand(ID id, OnCommand? callback) => subject_?.PushObserverCommand(id, callback) ?? false;

    /// <summary>The component to wait for; kInvalidId for none.</summary>
    protected virtual ID GetCOMKey() => ID.kInvalidId;
    protected abstract bool SetupObserverCommands();
    /// <summary>Adds further phases; they run after the callbacks have been registered.</summary>
    protected virtual bool SetupObserverPhase() => true;
    protected virtual void ObserverFinish() { }

    protected override bool SetupPhase()
    {
        AddPhase(PhaseCategories.Initialize, InitializePhase);
        return SetupObserverPhase();
    }

    protected override void Finish()
    {
        ObserverFinish();
        coms_ = null;
        subject_ = null;
        com_ = null;
    }

    bool InitializePhase(float time_step, out bool completed)
    {
        var key = GetCOMKey();
        completed = subject_ != null && coms_ != null && (key == ID.kInvalidId || coms_.coms.TryGetValue(key, out com_));
        return !completed || SetupObserverCommands();
    }
}
