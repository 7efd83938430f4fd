namespace com.tessarunvald.game.target;

/// <summary>Confirms a target that the ball has just taken. The tutorial derives from it to explain the target first.</summary>
public class AcquiredTargetChecker : COM
{
    int _tilePointIndex, _catcingTargetCount;

    /// <summary>The target, and how many have been caught with it.</summary>
    public Action<int, int>? AcquiredTargetEvent { get; set; }

    public void NotifyPreAcquiredTarget(int tilePointIndex, int catcingTargetCount)
    {
        _tilePointIndex = tilePointIndex;
        _catcingTargetCount = catcingTargetCount;
        PlayAcquiredTarget();
    }

    protected int GetTilePointIndex() => _tilePointIndex;
    protected int GetCatcingTargetCount() => _catcingTargetCount;
    protected virtual void ResetFiled() { }
    protected virtual void PlayAcquiredTarget() => DoAcquiredTargetEvent();
    protected void DoAcquiredTargetEvent() => DoAcquiredTarget(_tilePointIndex, _catcingTargetCount);
    protected void DoAcquiredTarget(int tilePointIndex, int catcingTargetCount) => AcquiredTargetEvent?.Invoke(tilePointIndex, catcingTargetCount);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupFSMPhase);
    protected virtual bool SetupFSMPhase(double time_step, out bool completed) => completed = true;
    protected override void Shutdown() => AcquiredTargetEvent = null;
}
