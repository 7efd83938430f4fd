namespace com.tessarunvald.ui.game.hud;

/// <summary>The caption of the free play: it tells how many targets are to be taken before the cup appears.</summary>
public class Telop : COM
{
    TelopView? _view;

    public Action? CompletedPlayOutCallback { get; set; }

    public bool In() => IsInitialized() && coms.TryGet<simulation.Target>(COMs.SimulationTarget, out var targets) &&
        targets.GetTerritoryCountOfUpToCup(out var count) && _view?.In(count) == true;

    protected override int GetCapacityChild() => 1;

    protected override bool AddChildPhase()
    {
        _view = AddChild<TelopView>(0);
        _view?.CompletedPlayOutCallback = () => CompletedPlayOutCallback?.Invoke();
        return _view != null;
    }

    // Without a starting phase of its own the view would never start.
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, (double _, out bool completed) => completed = true);

    protected override void Shutdown()
    {
        _view = null;
        CompletedPlayOutCallback = null;
    }
}
