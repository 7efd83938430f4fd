/*
 * Lets a component react to commands: Setup supplies the set and the bus, the initialize phase
 * waits for the named component before registering callbacks, and Shutdown takes them off the bus
 * again.
 */
using com.tessarunvald.command;

namespace com.tessarunvald;

/// <summary>Applies commands to other components of the game.</summary>
public abstract class Observer : COM
{
    Set? coms_;
    Subject? subject_;
    COM? com_;

    /// <summary>The component that <c>GetCOMKey</c> names.</summary>
    public COM? com => com_;

    public bool Setup(Set? coms, Subject? subject)
    {
        if (coms == null || subject == null) return false;
        coms_ = coms;
        subject_ = subject;
        return true;
    }

    /// <summary>
    /// Passes this observer along, so that Drop can find its callbacks at shutdown.
    /// </summary>
    public bool PushObserverCommand(IDs id, OnCommand? callback) => subject_?.PushObserverCommand(id, callback, this) ?? false;

    /// <summary>Registers the callbacks.</summary>
    protected abstract bool SetupObserverCommands();
    /// <summary>Adds further phases; they run after the callbacks have been registered.</summary>
    protected virtual bool SetupObserverPhase() => true;
    protected virtual void ObserverShutdown() { }

    protected override bool SetupPhase()
    {
        AddPhase(PhaseCategories.Initialize, InitializePhase);
        return SetupObserverPhase();
    }

    protected override void Shutdown()
    {
        // Comes first, while the bus, the set and com can still be used by the subclass.
        ObserverShutdown();
        subject_?.Drop(this);
        coms_ = null;
        subject_ = null;
        com_ = null;
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        var key = GetCOMKey();
        // While the component is absent, completed is false and the result true, so only a failed
        // registration gives false.
        completed = subject_ != null && coms_ != null && (key == COMs.Unknown || coms_.TryGet(key, out com_));
        return !completed || SetupObserverCommands();
    }
}
