/*
 * Runs a cut-in object from the phases of this component. The initialize phase updates it until it
 * reports Process, and PlayAppear then starts it. Its end callback only raises a flag, which the
 * update phase turns into CompletedCutinEvent, so that listeners run inside a turn.
 */
using Conditions = kx.gameplay.com.Component.Conditions;

namespace com.tessarunvald.game;

/// <summary>Plays the out-of-bounds banner. The banner runs in real time; its end is reported in the next turn.</summary>
public class CutinOB : COM
{
    readonly ingame.hud.cutin.OB cutin_ = new();
    bool request_complete_;

    public event Action? CompletedCutinEvent;

    public bool PlayAppear()
    {
        if (IsInitialized()) cutin_.PlayAppear(() => request_complete_ = true);
        return IsInitialized();
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitCreateCutinPhase) && AddPhase(PhaseCategories.RealtimeUpdate, CutinProcessPhase);

    protected override void Shutdown()
    {
        CompletedCutinEvent = null;
        cutin_.Shutdown();
    }

    bool WaitCreateCutinPhase(double time_step, out bool completed)
    {
        cutin_.UpdateCOM();
        completed = cutin_.condition == Conditions.Process;
        return !cutin_.IsFailed();
    }

    bool CutinProcessPhase(double time_step, out bool completed)
    {
        cutin_.UpdateCOM();
        completed = request_complete_;
        // Cleared before the event is raised, so a request that a listener sets off is kept for
        // the next turn.
        request_complete_ = false;
        if (completed) CompletedCutinEvent?.Invoke();
        return true;
    }
}
