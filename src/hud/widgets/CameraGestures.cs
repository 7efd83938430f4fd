using hid.touch;
using kx.core.math;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>While the player aims, one finger turns the camera, two move it, and a pinch zooms.</summary>
public sealed class Camera : Component
{
    HID? _hid;
    bool _enabled, _interactable = true, _lock_rotate;
    /// <summary>The finger landed while the HUD was locked, or was called off. What it does later is not meant for the camera.</summary>
    bool _ignores_pan;

    /// <summary>Gets the start x and y and the movement x and y in pixels, then 0 for the first report of a drag and 1 for later ones.</summary>
    public event Action<double, double, double, double, int>? UpdateTranslationEvent;
    public event Action<double>? UpdatePinchEvent;
    public event Action<GestureSwipe.Directions>? RecognizedSwipeEvent;
    /// <summary>Gets the angle in radians. It may jump by a full turn: apply it, never smooth it.</summary>
    public event Action<double>? RecognizedRotateEvent;
    public event Action? EndedTranslationEvent, EndedPinchEvent, EndedRotateEvent;

    bool MayMove => _interactable && _enabled;
    bool MayTurn => MayMove && !_lock_rotate;

    public void NotifyStartAiming()
    {
        _enabled = IsInitialized() && !IsOthersTurn;
        _lock_rotate = false;
    }

    public void NotifyStartSimulate() => _enabled = false;
    public void NotifyReadyShoot() => _lock_rotate = true;
    public void NotifyCancelShoot() => _lock_rotate = false;

    public void NotifyRequestCancelHID() => _ignores_pan = true;

    /// <summary>Turns the camera by a swipe. The game does not connect it: every quick pan would count twice.</summary>
    public void OnRecognizedSwipe(GestureSwipe swipe)
    {
        if (MayTurn && swipe.recognized_direction is GestureSwipe.Directions.Left or GestureSwipe.Directions.Right)
            RecognizedSwipeEvent?.Invoke(swipe.recognized_direction);
    }

    /// <summary>Turns the camera by two fingers. The game does not connect it.</summary>
    public void OnRecognizedRotate(GestureRotate rotate)
    {
        if (MayTurn) RecognizedRotateEvent?.Invoke(rotate.delta_rotate);
    }

    protected override void SetInteractable(bool interactable) => _interactable = interactable;

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("zoom", Triggers.ZoomUiIn, Triggers.ZoomUiOut)) && AddWait(Subscribe);

    protected override void InternalShutdown()
    {
        if (_hid == null) return;
        _hid.BeganPanEvent -= OnBeganPan;
        _hid.RecognizingPanEvent -= OnPan;
        _hid.EndedPanEvent -= OnEndedPan;
        _hid.BeganDoublePanEvent -= OnDoublePan;
        _hid.RecognizingDoublePanEvent -= OnDoublePan;
        _hid.EndedDoublePanEvent -= OnEndedDoublePan;
        _hid.RecognizingPinchEvent -= OnPinch;
        _hid.EndedPinchEvent -= OnEndedPinch;
    }

    bool Subscribe()
    {
        // The viewer of a replay moves a camera of their own, and gets this one back as the game has it.
        if (gameplay_parameter.IsReplay()) return true;
        _hid = Ready<HID>(COMs.UIHID);
        if (_hid == null) return false;
        _hid.BeganPanEvent += OnBeganPan;
        _hid.RecognizingPanEvent += OnPan;
        _hid.EndedPanEvent += OnEndedPan;
        _hid.BeganDoublePanEvent += OnDoublePan;
        _hid.RecognizingDoublePanEvent += OnDoublePan;
        _hid.EndedDoublePanEvent += OnEndedDoublePan;
        _hid.RecognizingPinchEvent += OnPinch;
        _hid.EndedPinchEvent += OnEndedPinch;
        return true;
    }

    void OnBeganPan(GesturePan pan)
    {
        _ignores_pan = IsLock();
        OnPan(pan);
    }

    /// <summary>Turns by the angle that the finger sweeps around what keeps its place.</summary>
    void OnPan(GesturePan pan)
    {
        if (!MayTurn || _ignores_pan || !GetCenterOnScreen(out var center)) return;
        Vec2 from = pan.start_position - center, to = from + pan.delta_translation;
        if (from.Length >= Scalar.kEpsilon && to.Length >= Scalar.kEpsilon)
            RecognizedRotateEvent?.Invoke(ScreenAngles.Of(from.Normalized) - ScreenAngles.Of(to.Normalized));
    }

    bool GetCenterOnScreen(out Vec2 center)
    {
        center = default;
        if (Ready<tessarunvald.game.CameraWorkAim>(COMs.GameCameraWorkAim) is not { } work) return false;
        return work.WorldToScreen(work.FindTurnCenter().ToEngine(), out center);
    }

    void OnEndedPan(GesturePan pan)
    {
        if (MayTurn && !_ignores_pan) EndedRotateEvent?.Invoke();
    }

    void OnDoublePan(GesturePan pan)
    {
        if (!MayMove) return;
        var start = pan.start_position;
        var delta = pan.delta_translation;
        UpdateTranslationEvent?.Invoke(start.X, start.Y, delta.X, delta.Y, pan.state == Gesture.States.Began ? 0 : 1);
    }

    void OnEndedDoublePan(GesturePan pan)
    {
        if (MayMove) EndedTranslationEvent?.Invoke();
    }

    void OnPinch(GesturePinch pinch)
    {
        if (MayMove) UpdatePinchEvent?.Invoke(pinch.delta_scale);
    }

    void OnEndedPinch(GesturePinch pinch)
    {
        if (MayMove) EndedPinchEvent?.Invoke();
    }
}
