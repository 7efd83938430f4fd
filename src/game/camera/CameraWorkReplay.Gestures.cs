/*
 * Routes slide, pinch and rotate gestures from a child HID to the free camera; each passes
 * CheckEnabled, so while that camera is off a gesture moves nothing and can only ask for it.
 */
using hid.touch;

namespace com.tessarunvald.game;

public partial class CameraWorkReplay
{
    const double kPinchScale = 0.5;

    ui.HID? _hid;

    public enum Childs { HID, Max }

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (_hid = AddChild<ui.HID>((int)Childs.HID)) != null;
    protected override bool SetupCameraWorkPhase() => AddPhase(PhaseCategories.Initialize, SetupHIDPhase);

    bool SetupHIDPhase(double time_step, out bool completed)
    {
        _hid!.SetGUIOver(false);
        _hid.RecognizingSlidePanEvent += OnTranslationCamera;
        _hid.RecognizingPinchEvent += OnPinchCamera;
        _hid.RecognizedRotateEvent += OnRotateCamera;
        return completed = true;
    }

    void OnTranslationCamera(GesturePan pan)
    {
        if (CheckEnabled()) PlayScreenDeltaTranslationToTarget(pan.start_position, pan.delta_translation);
    }

    /// <summary>
    /// Takes the present distance as a share of kNear to kFar, less half the scale change: at 105,
    /// a delta_scale of 0.2 gives 0.5 - 0.1 = 0.4, which is nearer. OnChangedPinch itself calls
    /// CheckEnabled.
    /// </summary>
    void OnPinchCamera(GesturePinch pinch) =>
        OnChangedPinch(Math.Clamp((active_.target_to_camera_distance - kNear) / (kFar - kNear) - kPinchScale * pinch.delta_scale, 0, 1));

    void OnRotateCamera(GestureRotate rotate)
    {
        if (CheckEnabled()) PlayRotation(0, rotate.delta_rotate, kJump);
    }
}
