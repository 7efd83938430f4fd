/*
 * Keeps the registered buttons in a table by id and lets one action run at a time. The Initialize
 * phase creates the table; before that and after Finish the public methods return false. A tap
 * reaches OnClick, which locks the buttons and invokes the action. ResetControl only leaves a
 * request, and ButtonUpdate then restores the buttons in the realtime update.
 */
using com.gui;

namespace com.hud;

/// <summary>
/// The tap lock. The first tap disables every registered button and then runs its action; whoever finishes that action calls
/// <see cref="ResetControl"/>. There is no time-out, and the back key is dead while the lock holds.
/// </summary>
public class ButtonManager : Component
{
    public const int kNoneId = 0;

    Dictionary<int, IButtonTrigger>? _buttons;
    bool _controlling, _requestReset;
    int _lastId;

    public bool Add(IButtonTrigger? button)
    {
        if (button == null || _buttons == null) return false;
        // An unregistered button carries kNoneId, which is 0, while ids are handed out from 2
        // upwards, so a match means it is registered already.
        if (_buttons.ContainsKey(button.Id)) return UiLog.Fail("Do already registered");
        button.ButtonClickEvent += OnClick;
        button.Id = ++_lastId;
        // This has to precede Lock, because SetEnabled refuses a button that is not initialized.
        button.IsInitialized = true;
        button.Controlling = false;
        _buttons.Add(button.Id, button);
        // A button that joins during a lock is disabled at once and restored with the others.
        // False here means that disabling failed; the button stays registered.
        return !_controlling || Lock(button);
    }

    public bool Remove(IButtonTrigger? button)
    {
        if (button == null || _buttons == null) return false;
        if (!_buttons.Remove(button.Id)) return UiLog.Fail("Not registered");
        Forget(button);
        return true;
    }

    /// <summary>Releases the lock in the next update.</summary>
    public bool ResetControl()
    {
        // Without a lock there is nothing to request. The result tells whether the manager is
        // ready, not whether a lock was held.
        _requestReset = _controlling;
        return _buttons != null;
    }

    public bool IsControlling(out bool isControlling)
    {
        isControlling = _controlling;
        return _buttons != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeButtons) && AddPhase(PhaseCategories.RealtimeUpdate, ButtonUpdate);

    protected override void Finish()
    {
        foreach (var button in _buttons?.Values.ToArray() ?? []) Forget(button);
        _buttons = null;
        _controlling = false;
        _requestReset = false;
    }

    bool InitializeButtons(float time_step, out bool completed)
    {
        _buttons = [];
        _lastId = 1;
        return completed = true;
    }

    bool ButtonUpdate(float time_step, out bool completed)
    {
        completed = true;
        if (!_requestReset) return true;
        foreach (var button in _buttons!.Values)
        {
            // SetEnabled overwrites PreviousEnabled, but the argument is read before the call. A
            // button that was already disabled before the tap therefore stays disabled.
            if (button.Controlling && !button.SetEnabled(button.PreviousEnabled)) UiLog.Error("failed to reset");
            button.Controlling = false;
        }
        _controlling = _requestReset = false;
        return true;
    }

    void OnClick(IButtonTrigger tapped)
    {
        if (_controlling) return;
        // A failed query also yields enabled = false, so the tap is logged and then dropped.
        if (!tapped.IsEnabled(out var enabled)) UiLog.Error("failed to get enabled");
        if (!enabled) return;
        _controlling = true;
        // The tapped button is locked too. Locking a button twice would store false as its
        // previous state, and the reset would then leave it disabled.
        foreach (var button in _buttons!.Values)
            if (!button.Controlling) Lock(button);

        // An action that broke off never reports its end, so the lock is released here.
        var succeeded = false;
        try
        {
            succeeded = tapped.InvokeClickEvent() || UiLog.Fail("failed to invoke");
        }
        finally
        {
            // This also runs when the action throws; the exception still travels on to the caller.
            if (!succeeded) ResetControl();
        }
    }

    static bool Lock(IButtonTrigger button)
    {
        button.Controlling = true;
        return button.SetEnabled(false) || UiLog.Fail("failed to set enabled");
    }

    void Forget(IButtonTrigger button)
    {
        button.ButtonClickEvent -= OnClick;
        // Clearing the id marks the button as unregistered, so it can be added again.
        button.Id = kNoneId;
    }
}
