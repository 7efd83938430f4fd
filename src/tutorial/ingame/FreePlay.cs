/*
 * Keeps the progress of a hole in a state machine that runs from Telop over TargetIsZero and
 * HaveTargets to AppearedCup. The Notify methods turn reports into events; a start of aiming
 * raises the request that belongs to the current state and stays there, while a target or the cup
 * moves the state on without a request. No transition leads backwards, so only InitialState
 * returns to Telop.
 */
namespace com.tessarunvald.game.tutorial;

/// <summary>Follows how far the hole of a free play has come, and at each start of aiming asks for the caption or the aid that fits.</summary>
public class FreePlay : COM
{
    public enum States { Telop, TargetIsZero, HaveTargets, AppearedCup }
    public enum Events { StartAiming, AcquiredTargetsForShootSimulates, AppearCupForShootSimulates, ClosedTelop }

    public Action? RequestStartAimingForTargetIsZeroEvent { get; set; }
    public Action? RequestStartAimingForHaveTargetsEvent { get; set; }
    public Action? RequestStartAimingForAppearedCupEvent { get; set; }
    public Action? RequestInTelopEvent { get; set; }

    public void NotifyStartAiming() => Notify(Events.StartAiming);
    public void NotifyAcquiredTarget() => Notify(Events.AcquiredTargetsForShootSimulates);
    /// <summary>
    /// The cup may come without a target before it, straight from TargetIsZero. Once it is there, a
    /// later target changes nothing.
    /// </summary>
    public void NotifyCompletedAppearCup() => Notify(Events.AppearCupForShootSimulates);
    /// <summary>
    /// Closing the caption raises the request for zero targets itself, because the start of aiming
    /// that opened the caption asked for nothing else.
    /// </summary>
    public void NotifyClosedTelop() => Notify(Events.ClosedTelop);

    public override bool InitialState() => SetupFirstFSMState((int)States.Telop);

    protected override bool WithFSM() => true;
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupProcedurePhase);

    protected override void Shutdown() =>
        RequestStartAimingForTargetIsZeroEvent = RequestStartAimingForHaveTargetsEvent =
            RequestStartAimingForAppearedCupEvent = RequestInTelopEvent = null;

    bool SetupProcedurePhase(double time_step, out bool completed)
    {
        // Every other pair, such as a second target, changes nothing.
        (States from, Events on, States to, Action? request)[] transitions =
        [
            (States.Telop, Events.StartAiming, States.Telop, () => RequestInTelopEvent?.Invoke()),
            (States.Telop, Events.ClosedTelop, States.TargetIsZero, () => RequestStartAimingForTargetIsZeroEvent?.Invoke()),
            (States.TargetIsZero, Events.StartAiming, States.TargetIsZero, () => RequestStartAimingForTargetIsZeroEvent?.Invoke()),
            (States.TargetIsZero, Events.AcquiredTargetsForShootSimulates, States.HaveTargets, null),
            (States.TargetIsZero, Events.AppearCupForShootSimulates, States.AppearedCup, null),
            (States.HaveTargets, Events.StartAiming, States.HaveTargets, () => RequestStartAimingForHaveTargetsEvent?.Invoke()),
            (States.HaveTargets, Events.AppearCupForShootSimulates, States.AppearedCup, null),
            (States.AppearedCup, Events.StartAiming, States.AppearedCup, () => RequestStartAimingForAppearedCupEvent?.Invoke()),
        ];
        // A null request marks a pure change of state, which shows nothing until the next start of
        // aiming.
        foreach (var (from, on, to, request) in transitions) AddFSMStep((int)from, (int)on, (int)to, request);
        return completed = InitialState();
    }

    void Notify(Events happened)
    {
        // Reports that come before the setup is done are dropped and not made up for later.
        if (IsInitialized()) UpdateFSM((int)happened);
    }
}
