namespace com.tessarunvald.ui.game.hud;

/// <summary>Lets a player who lacks the lives for a retry recover them.</summary>
public class ConfirmRecoverEnergy : RetryStep
{
    public Action? RecoveredEnergyEvent { get; set; }

    public void NotifyEnergyIsNotEnough() => Start();

    protected override void Begin()
    {
        com.popup.life.LifeRecovery recovery = new() { CompletedClosedWithRecoveringEvent = Decide };
        Borrow(recovery, () =>
        {
            if (!recovery.RequestOpen()) Decide();
        });
    }

    protected override void ReportGo() => RecoveredEnergyEvent?.Invoke();

    protected override void Shutdown()
    {
        RecoveredEnergyEvent = null;
        base.Shutdown();
    }

    /// <summary>Looks at the lives to see whether the player has recovered any: the popup reports every closing alike.</summary>
    void Decide()
    {
        kernel.Tessarunvald.CheckEnergyToRetry(out var enough);
        SetRetryState(enough ? RetryStates.Go : RetryStates.Canceled);
    }
}
