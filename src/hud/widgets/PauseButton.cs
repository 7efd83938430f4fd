using Zarvo.Engine;
using Popups = com.ingame.hud.popup;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>
/// The pause button with its popup and the dialog that confirms giving up or starting over. It only asks for a pause: the game decides,
/// and the widget reports when the popup has come or gone.
/// </summary>
public sealed class Pause : Component
{
    readonly Popups.Dialog _com_popup_dialog = new();
    Popups.Pause _com_popup_pause = null!;
    ImageButton _button = null!;
    Image _image = null!;
    /// <summary>What follows a "yes" in the dialog.</summary>
    Action? _on_confirmed;
    bool _request_retire, _request_open;
    PauseStates _state;

    public enum PauseStates { Unknown, WaitOpen, Opened, WaitClose }

    public Action? ClosePauseEvent { get; set; }
    public Action? RequestOpenPauseEvent { get; set; }
    public Action? RequestClosePauseEvent { get; set; }
    /// <summary>The player has confirmed giving up, and the popup has gone.</summary>
    public Action? RequestRetireEvent { get; set; }
    public Action? RequestRetryEvent { get; set; }
    public Action? CompletedOpenEvent { get; set; }
    public Action? CompletedCloseEvent { get; set; }
    public Action? RequestCancelHIDEvent { get; set; }

    public void NotifyStartAiming() => _button?.SetActive();

    public void NotifyOpen()
    {
        if (!IsInitialized() || _state != PauseStates.Unknown) return;
        kernel.Tessarunvald.CheckEnergyToRetry(out var has_energy);
        _com_popup_pause.ShowRetry(has_energy && gameplay_parameter.ShouldRetry());
        _request_retire = false;
        _state = PauseStates.WaitOpen;
        // In the editor the course gets another name when it is saved or loaded.
        _com_popup_pause.SetPlacement(gameplay_parameter.level.placement);
        kernel.Popup.RequestPlayIn(
            com.hud.popup.FrameType.Tessarunvald, com.hud.popup.HeaderType.Pause, _com_popup_pause, null, null, OnCompletedClosePauseEvent, out _);
    }

    public void NotifyClose()
    {
        if (_state != PauseStates.Opened) return;
        _state = PauseStates.WaitClose;
        kernel.Popup.RequestPlayOut(_com_popup_pause);
    }

    public void NotifyRequestPlayRetry() => NotifyClose();

    public void NotifyPlayBackKey()
    {
        if (!IsInState() && !IsIdleState()) return;
        if (_state != PauseStates.Unknown) OnClickContinue();
        // The HUD is locked while items play. Starting over from there would drop them, and nothing would unlock it.
        else if (!IsLock()) DoRequestOpenPause();
    }

    public void DoRequestOpenPause() => _request_open = true;
    public void DoRequestCancelHID() => RequestCancelHIDEvent?.Invoke();
    public void DoRequestClosePause() => RequestClosePauseEvent?.Invoke();
    public void DoClosePauseEvent() => ClosePauseEvent?.Invoke();

    public override bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation) =>
        prev_orientation == now_orientation || (_com_popup_pause?.SetOrientation(now_orientation) ?? true);

    protected override void AfterIn() => _image.TakesTouches = true;
    protected override void AfterOut() => _image.TakesTouches = false;
    protected override void SetInteractable(bool interactable) => _button.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddSetup(() => kernel.Popup.AddContent(out _com_popup_pause!)) && AddWait(LoadPopups) &&
        AddSetup(ConnectPopups, () => SetAnimationInfo("pause", Triggers.PauseIn, Triggers.PauseOut), FindButton) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, _ => Dispatch());

    protected override void InternalShutdown()
    {
        // A popup that is still playing out must not reach the next game.
        _request_retire = false;
        _state = PauseStates.Unknown;
        if (_com_popup_pause != null)
        {
            _com_popup_pause.DetachEvent();
            kernel.Popup.DeleteContent(_com_popup_pause);
        }
        _com_popup_dialog.DetachEvent();
        _com_popup_dialog.Shutdown();
    }

    bool LoadPopups()
    {
        _com_popup_dialog.UpdateCOM();
        return _com_popup_pause.IsFailed() ||
            _com_popup_dialog.condition == com.Component.Conditions.Process && _com_popup_pause.condition == com.Component.Conditions.Process;
    }

    bool ConnectPopups()
    {
        var dialog = _com_popup_dialog;
        var popup = _com_popup_pause;
        if (popup.IsFailed()) return false;
        dialog.ClickPositiveButtonEvent += () => _on_confirmed?.Invoke();
        dialog.ClickNegativeButtonEvent += () => dialog.Close(null);

        popup.ClickPositiveButtonEvent += OnClickRetire;
        popup.ClickNegativeButtonEvent += OnClickContinue;
        popup.ClickRetryButtonEvent += OnClickRetry;
        popup.CompletedOpenEvent += OnCompletedOpen;
        popup.CompletedCloseEvent += OnCompletedClose;
        return dialog.AttachEvent() && popup.AttachEvent();
    }

    bool FindButton()
    {
        const string path = "pause_button/button_root/button";
        if (!Find(path, out _button) || !Find(path, out _image)) return false;
        _button.ClickEvent += _ => DoRequestOpenPause();
        return true;
    }

    /// <summary>However many taps and keys asked for it in this frame, the game hears one request.</summary>
    void Dispatch()
    {
        if (!_request_open) return;
        _request_open = false;
        if (_state != PauseStates.Unknown) return;
        DoRequestCancelHID();
        RequestOpenPauseEvent?.Invoke();
    }

    void OnCompletedOpen()
    {
        if (_state != PauseStates.WaitOpen) return;
        CompletedOpenEvent?.Invoke();
        _state = PauseStates.Opened;
    }

    void OnCompletedClose()
    {
        if (_state != PauseStates.WaitClose) return;
        _state = PauseStates.Unknown;
        CompletedCloseEvent?.Invoke();
    }

    void OnCompletedClosePauseEvent()
    {
        if (_request_retire) RequestRetireEvent?.Invoke();
    }

    // Commands act at once: the game answers one of these two with NotifyClose, which must still find the popup open.
    void OnClickContinue()
    {
        if (_state != PauseStates.Opened) return;
        DoRequestClosePause();
        DoClosePauseEvent();
        _state = PauseStates.WaitClose;
    }

    void OnClickRetire()
    {
        _com_popup_dialog.SetGiveUpTexts(gameplay_parameter.rule);
        _on_confirmed = OnConfirmRetire;
        _com_popup_dialog.Open();
    }

    void OnClickRetry()
    {
        if (ball?.HasExtras() != true)
        {
            RequestRetryEvent?.Invoke();
            return;
        }
        _com_popup_dialog.SetStartOverTexts();
        _on_confirmed = () => _com_popup_dialog.Close(RequestRetryEvent);
        _com_popup_dialog.Open();
    }

    void OnConfirmRetire()
    {
        if (_request_retire) return;
        _request_retire = true;
        _com_popup_dialog.Close(DoRequestClosePause);
    }
}
