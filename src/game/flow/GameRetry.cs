using com.fade;

namespace com.tessarunvald.game;

/// <summary>Starts the stage again behind a fade, without leaving the scene. Only the components of the items are made anew.</summary>
public class Retry : COM
{
    Action? _phase;

    public Action? EnergyIsNotEnoughCallback { get; set; }
    /// <summary>The player may start again, and is to choose items.</summary>
    public Action? RequestRetryCallback { get; set; }
    /// <summary>The game is to start.</summary>
    public Action? PlayRetryCallback { get; set; }

    public void NotifyTryRetry()
    {
        kernel.Tessarunvald.CheckEnergyToRetry(out var enough);
        (enough ? RequestRetryCallback : EnergyIsNotEnoughCallback)?.Invoke();
    }

    public void NotifyRequestPlayRetry() => kernel.Global.fademanager?.RequestPlayOut(FadeTypes.WipeToInGame, () => _phase = StartRecreateItems);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.TurnbaseIndependentUpdate, InternalProcessPhase);

    protected override void Shutdown()
    {
        EnergyIsNotEnoughCallback = null;
        RequestRetryCallback = null;
        PlayRetryCallback = null;
        _phase = null;
    }

    bool InternalProcessPhase(double time_step, out bool completed)
    {
        _phase?.Invoke();
        return completed = true;
    }

    void StartRecreateItems()
    {
        coms.RecreateItems();
        _phase = WaitCreateItems;
    }

    void WaitCreateItems()
    {
        // The turns may stand still behind the pause, and then nobody else starts the new components.
        coms.Process(Zarvo.Engine.Time.Step);
        if (!coms.IsAllInitialized()) return;
        if (coms.TryGet(COMs.UIGameHUD00Controller, out ui.game.hud00.Controller? controller)) controller.RetachController();
        _phase = RequestPlayRetryGame;
    }

    void RequestPlayRetryGame()
    {
        _phase = null;
        PlayRetryCallback?.Invoke();
        kernel.Global.fademanager?.RequestPlayIn(FadeTypes.WipeToInGame, null);
    }
}
