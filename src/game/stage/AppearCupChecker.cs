namespace com.tessarunvald.game.cup;

/// <summary>Lets the shot go on once the cup has come up. The tutorial derives from it to show a message first.</summary>
public class AppearCupChecker : COM
{
    public Action? CompletedAppearedCupEvent { get; set; }

    public void NotifyAppearedCup() => PlayResumeSimulate();

    protected virtual void PlayResumeSimulate() => DoCompletedAppearedCup();
    protected void DoCompletedAppearedCup() => CompletedAppearedCupEvent?.Invoke();

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupFSMPhase);
    protected virtual bool SetupFSMPhase(double time_step, out bool completed) => completed = true;
    protected override void Shutdown() => CompletedAppearedCupEvent = null;
}
