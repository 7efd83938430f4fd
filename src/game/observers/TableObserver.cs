using System.Diagnostics;
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>
/// An observer that is a table of "this command calls those components". Rows reach components through the properties beside this
/// file, which are null for whatever a game lacks.
/// </summary>
/// <param name="required">The components without which the observer does not start.</param>
public abstract partial class TableObserver(params COMs[] required) : Observer
{
    /// <summary>Adds the rows.</summary>
    protected abstract void Subscribe();

    /// <summary>Adds a row that acts once the observer has started.</summary>
    protected void On<T>(Action<T> apply) where T : Command => Always<T>(command =>
    {
        if (IsReadyFor(command)) apply(command);
    });

    /// <summary>Adds a row that acts from the moment it is added.</summary>
    protected void Always<T>(Action<T> apply) where T : Command => PushObserverCommand(IdOf<T>.id, command =>
    {
        if (command is T typed) apply(typed);
    });

    /// <summary>Whether the observer has started. Builds for developers log what comes too early.</summary>
    protected bool IsReadyFor(object command)
    {
        if (!IsInitialized()) LogLost(command);
        return IsInitialized();
    }

    protected T? Find<T>(COMs key) where T : COM => coms != null && coms.TryGet<T>(key, out var found) ? found : null;

    /// <summary>The index of a user, which is also that of the user's ball; -1 for a stranger.</summary>
    protected int IndexOfUser(int user_id) => Array.IndexOf(gameplay_parameter.user.user_ids ?? [], user_id);

    /// <summary>Removes every mark that the path of the last aim has left.</summary>
    protected void ClearPreview()
    {
        targets?.ClearPreOccupiedTargets();
        guideline?.PlayMonitoringForActiveBall();
        render_obstacles?.NotifyClearSampleContactBall();
    }

    /// <summary>Makes the change, and has the path ahead found and drawn anew.</summary>
    protected void ChangeAim(Action change)
    {
        simulator?.ClearCalcSimulate();
        change();
        ClearPreview();
        simulator?.PlayForceStep();
    }

    protected sealed override bool SetupObserverCommands()
    {
        Subscribe();
        return true;
    }

    protected sealed override bool SetupObserverPhase() => AddPhase(PhaseCategories.Initialize, GettingCOMPhase);

    internal override COMs GetMissingCOM() => IsInitialized() || coms == null ? COMs.Unknown : Array.Find(required, key => !coms.TryGet(key, out _));

    bool GettingCOMPhase(double time_step, out bool completed)
    {
        completed = GetMissingCOM() == COMs.Unknown;
        return true;
    }

    [Conditional("DEBUG")]
    void LogLost(object command) => kx.Log.LogFile(dna.LogChannel.kCOM, $"{GetType().Name} has not started and drops {command}");

    /// <summary>The id of a class of commands. Only an instance knows it, so one is made with default arguments.</summary>
    static class IdOf<T> where T : Command
    {
        static readonly System.Reflection.ConstructorInfo kConstructor = typeof(T).GetConstructors()[0];

        public static readonly IDs id = ((T)kConstructor.Invoke(new object?[kConstructor.GetParameters().Length])).id;
    }
}
