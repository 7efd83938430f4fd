/*
 * Keeps a table of widgets by slot, which the start fills once each registered widget is ready.
 * Game events arrive as Notify calls; each turns into In, Out, ForceIn or lock requests for groups
 * of slots, and the widget itself may still refuse through its own EnabledIn or EnabledOut. An
 * absent widget is passed over, so one set of rules serves every version of the HUD. Before the
 * start has finished, requests change nothing and the group calls answer false.
 */
using kx.core.math;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Slot = com.tessarunvald.ui.game.hud00.Controller.Components;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>Shows, hides and locks the widgets in groups as the game goes on. It skips those that the running version lacks.</summary>
public sealed class Controller : HudCOM
{
    // In the order of Components.
    static readonly COMs[] kComponentIds =
    [
        COMs.UIGameHUD00Ability, COMs.UIGameHUD00Camera, COMs.UIGameHUD00FrontSpin, COMs.UIGameHUD00Handle, COMs.UIGameHUD00Item,
        COMs.UIGameHUD00Pause, COMs.UIGameHUDScore, COMs.UIGameHUD00SideSpin, COMs.UIGameHUDStamina, COMs.UIGameHUD00Target, COMs.UIGameHUD00Piece,
        COMs.UIGameHUD00Wind, COMs.UIGameHUD01Pull, COMs.UIGameHUD01SelectAbilities, COMs.UIGameHUD01Spin, COMs.UIGameHUDStroke,
    ];

    /// <summary>
    /// The spin sliders are left out because InSpin has to choose between them when they return.
    /// OutAll uses this list too, so a change here also alters what the end of a turn hides.
    /// </summary>
    static readonly Slot[] kHiddenByCamera =
    [
        Slot.Ability, Slot.Camera, Slot.Handle, Slot.Pull, Slot.SelectAbilities, Slot.Spin, Slot.Item, Slot.Pause, Slot.Score, Slot.Stamina,
        Slot.Target, Slot.Stroke,
    ];

    /// <summary>
    /// Indexed by slot; an entry stays null when no component is registered under its key.
    /// </summary>
    readonly Component?[] _components = new Component?[(int)Slot.Max];

    /// <summary>The widgets of the in-game HUD.</summary>
    public enum Components
    {
        /// <summary>
        /// The number of a slot is its index in kComponentIds, so both lists must change together:
        /// Pull is 12, and entry 12 there is UIGameHUD01Pull.
        /// </summary>
        Ability, Camera, FrontSpin, Handle, Item, Pause, Score, SideSpin, Stamina, Target, Piece, Wind, Pull, SelectAbilities, Spin,
        Stroke, Max,
    }

    /// <summary>
    /// True means that the controller is running, not that a widget moved; InSpin relies on this to
    /// go on after an absent slider.
    /// </summary>
    public bool In(params ReadOnlySpan<Slot> slots) => Each(slots, static widget => widget.In());
    public bool Out(params ReadOnlySpan<Slot> slots) => Each(slots, static widget => widget.Out());
    public bool ForceIn(params ReadOnlySpan<Slot> slots) => Each(slots, static widget => widget.ForceIn());

    /// <summary>
    /// Touches are switched off before the lock, since a locked widget refuses DisableInteractable
    /// as well. Unlocking goes the other way round for the same reason.
    /// </summary>
    public bool LockComponent(Slot slot)
    {
        if (Widget(slot) is not { } widget) return false;
        widget.DisableInteractable();
        widget.Lock();
        return true;
    }

    public bool UnlockComponent(Slot slot)
    {
        if (Widget(slot) is not { } widget) return false;
        widget.Unlock();
        widget.EnableInteractable();
        return true;
    }

    /// <summary>Shows the spin sliders that the chosen kind of shot has.</summary>
    public bool InSpin() => ball is { } balls && balls.GetSelectedAimingAbilityForActiveUser(out var ability) &&
        (ability == BaseAbility.Ability1 ? Out(Slot.FrontSpin) : In(Slot.FrontSpin)) && In(Slot.SideSpin);

    public bool OutSpin() => Out(Slot.FrontSpin, Slot.SideSpin);

    /// <summary>Finds the item button again, because a retry replaces it.</summary>
    public void RetachController() => coms.TryGet(COMs.UIGameHUD00Item, out _components[(int)Slot.Item]);

    /// <summary>
    /// Score, stamina, target and wind come up for whoever is aiming; in another player's turn it
    /// stops there. ForceIn replays the entrance of the controls even if they are still shown.
    /// </summary>
    public void NotifyStartAiming()
    {
        In(Slot.Score, Slot.Stamina, Slot.Target, Slot.Wind);
        if (IsOthersTurn) return;
        ForceIn(Slot.Ability, Slot.Camera, Slot.Handle, Slot.SelectAbilities, Slot.Spin, Slot.Pull, Slot.Item);
        In(Slot.Pause);
        InSpin();
    }

    public void NotifyReadyShoot()
    {
        Out(Slot.Item);
        In(Slot.Stroke);
    }

    public void NotifyCancelShoot()
    {
        In(Slot.Item);
        Out(Slot.Stroke);
    }

    /// <summary>
    /// Pause, Score, Target and Wind are not in the list and stay as they are while the ball moves.
    /// </summary>
    public void NotifyStartSimulate() =>
        Out(Slot.Camera, Slot.Handle, Slot.Pull, Slot.SelectAbilities, Slot.Spin, Slot.Item,
            Slot.Stamina, Slot.Stroke, Slot.FrontSpin, Slot.SideSpin);

    public void NotifyEveryoneStoppedSimulate() => OutAll();
    public void NotifyRequestPlayCupin() => Out(Slot.Pause, Slot.Score, Slot.Stamina, Slot.Target);
    public void NotifyRequestOB() => Out(Slot.Pause);
    public void NotifyGameOver() => OutAll();
    public void NotifyRequestPlayRetry() => OutAll();
    public void NotifyStartEditing() => OutAll();

    public void NotifyPlayWind(Vector3 direction, short power, bool visible)
    {
        if (visible) In(Slot.Wind);
        else Out(Slot.Wind);
    }

    /// <summary>
    /// A lock stops touches alone: In and Out do not look at it, so locked widgets still come and
    /// go.
    /// </summary>
    public void NotifyRequestPlaySelectedItem()
    {
        for (Slot slot = 0; slot < Slot.Max; slot++) LockComponent(slot);
    }

    /// <summary>Unlocks every widget, also those that the tutorial had locked.</summary>
    public void NotifyFinishedUseAllItem()
    {
        for (Slot slot = 0; slot < Slot.Max; slot++) UnlockComponent(slot);
    }

    /// <summary>
    /// The sliders follow the ability that the ball reports, so the ball must hold the new choice
    /// by now.
    /// </summary>
    public void NotifyChangeShootMode(Shoot.Modes shoot_mode) => InSpin();

    public void NotifyStartOperateCamera()
    {
        Out(kHiddenByCamera);
        OutSpin();
    }

    public void NotifyCancelOperateCamera()
    {
        // Asks for the whole list, not just for what was visible before the camera moved; a widget
        // that should stay away has to refuse in EnabledIn.
        In(kHiddenByCamera);
        InSpin();
    }

    // Neither changes what is shown.
    public void NotifyRequestSelectPowerGauge(int power) { }
    public void NotifyCompletedSimulate() { }

    public override bool InitialLatestTurnState()
    {
        OutAll();
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        NotifyStartAiming();
        return true;
    }

    protected override bool SetupPhase() => AddWait(FindWidgets);

    protected override void Shutdown() => Array.Clear(_components);

    bool FindWidgets()
    {
        // One widget that is still starting makes the next try begin again from the first slot,
        // while an absent one does not hold up the start.
        for (var i = 0; i < _components.Length; i++)
            if (coms.TryGet(kComponentIds[i], out _components[i]) && !_components[i]!.IsInitialized()) return false;
        return true;
    }

    /// <summary>
    /// The three calls together name all 16 slots; a new slot has to join one of them, or it stays
    /// on the screen.
    /// </summary>
    void OutAll()
    {
        Out(kHiddenByCamera);
        Out(Slot.Piece, Slot.Wind);
        OutSpin();
    }

    Component? Widget(Slot slot) => IsInitialized() && slot is >= 0 and < Slot.Max ? _components[(int)slot] : null;

    bool Each(ReadOnlySpan<Slot> slots, Action<Component> action)
    {
        foreach (var slot in slots)
            if (Widget(slot) is { } widget) action(widget);
        return IsInitialized();
    }
}
