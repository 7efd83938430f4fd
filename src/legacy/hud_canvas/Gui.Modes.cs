/*
 * Steers the HUD through its modes by way of an animator. Buttons and outside calls end in
 * SetTransition, which prepares what the passage needs and sets a trigger. The mode itself changes
 * later, when CheckTransitionType reads the animator's state into now_state_. The other Check
 * methods work from that value, so they see a new mode in the same frame only if they run after
 * it. Pass and Oriented pick the portrait or the landscape state, and events from the animations
 * show or hide the spin display and clear the gauge.
 */
using static com.ingame.hud.legacy.Gui.TransitionType;

namespace com.ingame.hud.legacy;

// The modes live in the template's animator. Each mode and each passage is a state, entered by the trigger of the same name; this code
// only sets triggers and reads the state back once a frame.
public sealed partial class Gui
{
    /// <summary>The frames that the camera button counts before it takes another tap.</summary>
    public const int ClickGuardCount = 3;
    public const string CameraModeButton = "camera_mode", CameraModeOff = "camera_mode_off";
    public const string AnimationEventStringSpinStart = "SpinStart", AnimationEventStringSpinEnd = "SpinEnd";
    public const string AnimationEventStringSpinType = "SpinType", AnimationEventGaugeEnd = "GaugeEnd";

    public const string TransitionInGuideOp = "in_guide_op", TransitionExit = "exit";
    public const string TransitionInExitToGuideOpV = "in_exit_to_guide_op_v", TransitionInExitToGuideOpH = "in_exit_to_guide_op_h";
    public const string TransitionGuideOpV = "guide_op_v", TransitionGuideOpH = "guide_op_h";
    public const string TransitionInGuideToSpinOpV = "in_guide_to_spin_op_v", TransitionInGuideToSpinOpH = "in_guide_to_spin_op_h";
    public const string TransitionSpinOpV = "spin_op_v", TransitionSpinOpH = "spin_op_h";
    public const string TransitionInSpinToGuideOpV = "in_spin_to_guide_op_v", TransitionInSpinToGuideOpH = "in_spin_to_guide_op_h";
    public const string TransitionInGuideToCameraOpV = "in_guide_to_camera_op_v", TransitionInGuideToCameraOpH = "in_guide_to_camera_op_h";
    public const string TransitionInSpinToCameraOpV = "in_spin_to_camera_op_v", TransitionInSpinToCameraOpH = "in_spin_to_camera_op_h";
    public const string TransitionCameraOpV = "camera_op_v", TransitionCameraOpH = "camera_op_h";
    public const string TransitionInCameraToGuideOpV = "in_camera_to_guide_op_v", TransitionInCameraToGuideOpH = "in_camera_to_guide_op_h";
    public const string TransitionInCameraToSpinOpV = "in_camera_to_spin_op_v", TransitionInCameraToSpinOpH = "in_camera_to_spin_op_h";
    public const string TransitionInGuideToShotOpV = "in_guide_to_shot_op_v", TransitionInGuideToShotOpH = "in_guide_to_shot_op_h";
    public const string TransitionInSpinToShotOpV = "in_spin_to_shot_op_v", TransitionInSpinToShotOpH = "in_spin_to_shot_op_h";
    public const string TransitionShotOpV = "shot_op_v", TransitionShotOpH = "shot_op_h";
    public const string TransitionInShotToGuideOpV = "in_shot_to_guide_op_v", TransitionInShotToGuideOpH = "in_shot_to_guide_op_h";
    public const string TransitionInShotToSpinOpV = "in_shot_to_spin_op_v", TransitionInShotToSpinOpH = "in_shot_to_spin_op_h";
    public const string TransitionInOnShotOpV = "in_on_shot_op_v", TransitionInOnShotOpH = "in_on_shot_op_h";
    public const string TransitionOnShotOpV = "on_shot_op_v", TransitionOnShotOpH = "on_shot_op_h";
    public const string TransitionInExitV = "in_exit_v", TransitionInExitH = "in_exit_h";

    /// <summary>The names of the states, by <see cref="TransitionType"/>.</summary>
    static readonly string[] transition_list_ =
    [
        TransitionInGuideOp, TransitionInExitToGuideOpV, TransitionInExitToGuideOpH, TransitionGuideOpV, TransitionGuideOpH,
        TransitionInGuideToSpinOpV, TransitionInGuideToSpinOpH, TransitionSpinOpV, TransitionSpinOpH, TransitionInSpinToGuideOpV,
        TransitionInSpinToGuideOpH, TransitionInGuideToCameraOpV, TransitionInGuideToCameraOpH, TransitionInSpinToCameraOpV,
        TransitionInSpinToCameraOpH, TransitionCameraOpV, TransitionCameraOpH, TransitionInCameraToGuideOpV, TransitionInCameraToGuideOpH,
        TransitionInCameraToSpinOpV, TransitionInCameraToSpinOpH, TransitionInGuideToShotOpV, TransitionInGuideToShotOpH,
        TransitionInSpinToShotOpV, TransitionInSpinToShotOpH, TransitionShotOpV, TransitionShotOpH, TransitionInShotToGuideOpV,
        TransitionInShotToGuideOpH, TransitionInShotToSpinOpV, TransitionInShotToSpinOpH, TransitionInOnShotOpV, TransitionInOnShotOpH,
        TransitionOnShotOpV, TransitionOnShotOpH, TransitionInExitV, TransitionInExitH, TransitionExit,
    ];

    /// <summary>
    /// Turns the hash reported by the animator into a mode. The position in transition_list_ is
    /// cast to the enum, so both must keep the same order: index 3 is guide_op_v and also GuideOpV.
    /// The list has to stand above this field, because static fields are initialised in the order
    /// of the text. Two equal names would make ToDictionary throw.
    /// </summary>
    static readonly Dictionary<int, TransitionType> kTypeOfState =
        transition_list_.Index().ToDictionary(state => Animator.Hash(RootCanvasBase.BaseLayer + state.Item), state => (TransitionType)state.Index);

    /// <summary>
    /// The last mode read from the animator. SetTransition does not change it, so IsIn still
    /// answers for the old mode until the next CheckTransitionType. Max stands for no state read
    /// yet.
    /// </summary>
    TransitionType now_state_ = Max;
    /// <summary>
    /// check_first_in_ and check_exit_ each mark a completion event that is still owed.
    /// </summary>
    bool set_screen_orientation_, screen_orientation_vertical_ = true, check_first_in_, check_exit_;
    /// <summary>
    /// 0 lets the camera button take a tap; from 1 on it counts frames.
    /// </summary>
    int click_guard_camera_mode_button_;
    RepeatUI? repeat_ui_;

    /// <summary>The modes, and the passages ("In…") between them. V is portrait; its landscape twin H always follows it.</summary>
    public enum TransitionType
    {
        /// <summary>
        /// InGuideOp, Exit and Max have no landscape twin. A new pair needs its landscape value
        /// directly after the portrait one, and both names at the same places in transition_list_.
        /// </summary>
        InGuideOp,
        InExitToGuideOpV, InExitToGuideOpH,
        GuideOpV, GuideOpH,
        InGuideToSpinOpV, InGuideToSpinOpH,
        SpinOpV, SpinOpH,
        InSpinToGuideOpV, InSpinToGuideOpH,
        InGuideToCameraOpV, InGuideToCameraOpH,
        InSpinToCameraOpV, InSpinToCameraOpH,
        CameraOpV, CameraOpH,
        InCameraToGuideOpV, InCameraToGuideOpH,
        InCameraToSpinOpV, InCameraToSpinOpH,
        InGuideToShotOpV, InGuideToShotOpH,
        InSpinToShotOpV, InSpinToShotOpH,
        ShotOpV, ShotOpH,
        InShotToGuideOpV, InShotToGuideOpH,
        InShotToSpinOpV, InShotToSpinOpH,
        InOnShotOpV, InOnShotOpH,
        OnShotOpV, OnShotOpH,
        InExitV, InExitH,
        Exit,
        Max,
    }

    /// <summary>Setting it plays no passage.</summary>
    public bool camera_mode { get; set; }

    /// <summary>Sets the trigger of a mode or passage, whatever the present mode is.</summary>
    public bool SetTransition(TransitionType type)
    {
        // Max is refused as well, since it has no name in the list.
        if (type is < 0 or >= Max || canvas_base_animator_ == null) return false;
        switch (type)
        {
            case InGuideOp:
                Reset();
                // CheckCompletion reports the arrival once guide mode is read back.
                check_first_in_ = true;
                break;
            case InExitToGuideOpV or InExitToGuideOpH: Reset(); break;
            case InCameraToGuideOpH: SetSlotBGVisible(false); break;
            // The gauge is only armed here. UpdateGauge starts it when shot mode is read back, so
            // the passage itself costs no gauge steps.
            case InGuideToShotOpV or InGuideToShotOpH or InSpinToShotOpV or InSpinToShotOpH: CheckGauge(); break;
            case InOnShotOpV or InOnShotOpH:
                SetSlotBGVisible(true);
                SetYaleVisible(true);
                break;
            case InExitV or InExitH: check_exit_ = true; break;
        }
        // A guide button held in the old mode must not go on making steps in the next one.
        ResetGuideRepeat();
        canvas_base_animator_?.Trigger(transition_list_[(int)type]);
        return true;
    }

    /// <summary>Asks for an orientation. During a passage the change waits for the next mode.</summary>
    public void SetScreenOrientation(bool vertical)
    {
        // This counts at once for Oriented, so a passage asked for from now on already leads to
        // the new orientation.
        screen_orientation_vertical_ = vertical;
        set_screen_orientation_ = true;
    }

    /// <summary>Enters or leaves camera mode. It works in every mode, even while the ball is under way.</summary>
    public void OnCameraMode()
    {
        if (click_guard_camera_mode_button_ != 0) return;
        // Closes the guard until CheckClickGuardCameraModeButton opens it, so a quick second tap
        // is ignored.
        click_guard_camera_mode_button_ = 1;
        camera_mode = !camera_mode;
        // spin_mode_ tells where camera mode was entered from, and on leaving it picks the way
        // back.
        if (camera_mode) Pass(spin_mode_ ? InSpinToCameraOpV : InGuideToCameraOpV);
        else Pass(spin_mode_ ? InCameraToSpinOpV : InCameraToGuideOpV);
        update_camera_mode_event_?.Invoke(camera_mode);
    }

    /// <summary>Has no effect; see <see cref="OnCameraMode"/>.</summary>
    public bool SetCameraMode(bool camera_mode) => true;

    /// <summary>Whether the HUD is in this mode or its landscape twin.</summary>
    bool IsIn(TransitionType portrait) => now_state_ == portrait || now_state_ == portrait + 1;

    /// <summary>
    /// Adding one is right just for a value with a twin: GuideOpV, 3, becomes GuideOpH, 4, but
    /// InGuideOp would become InExitToGuideOpV.
    /// </summary>
    TransitionType Oriented(TransitionType portrait) => screen_orientation_vertical_ ? portrait : portrait + 1;

    void Pass(TransitionType portrait) => SetTransition(Oriented(portrait));

    /// <summary>Prepares a new turn.</summary>
    void Reset()
    {
        // Leaves the aiming buttons and guides visible and hides the gauge, the pause, the yell
        // area and the back and confirm buttons. Camera mode and pause end here without their
        // events, so listeners are not told.
        ResetButton(true);
        ResetSpin(false);
        ResetGauge(false);
        SetPause(false);
        SetYaleVisible(false);
        SetOnShootButtonVisible(false);
        SetSlotBGVisible(false);
        SetGuideVisible(true);
    }

    /// <summary>
    /// The template must contain a RepeatUI; without one the setup fails, and of several the first
    /// is taken.
    /// </summary>
    bool SetupCustomComponent() => (repeat_ui_ = canvas_base_instance_!.All<RepeatUI>().FirstOrDefault()) != null;
    bool SetupAnimationEvent() => canvas_base_canvas_!.SetAnimationEventString(OnAnimationEvent);

    void CheckTransitionType()
    {
        // A state that is not in the table leaves now_state_ at the last known mode.
        if (canvas_base_animator_ != null && kTypeOfState.TryGetValue(canvas_base_animator_.State().FullHash, out var type)) now_state_ = type;
    }

    /// <summary>Carries out a change of orientation. True while it has to wait.</summary>
    bool CheckScreenOrientation()
    {
        // These are the modes in which the HUD rests. In a passage, or before a state has been
        // read, none of them matches and the change has to wait.
        foreach (var mode in (ReadOnlySpan<TransitionType>)[GuideOpV, SpinOpV, CameraOpV, ShotOpV, OnShotOpV])
        {
            if (!IsIn(mode)) continue;
            // The HUD already stands the right way, so there is nothing to lay out.
            if (now_state_ == Oriented(mode)) return false;
            repeat_ui_?.UpdateTargetList(screen_orientation_vertical_);
            UpdateYaleArea();
            UpdatePause();
            // Sets the trigger of the twin mode directly, such as shot_op_h from ShotOpV.
            // SetTransition has no case for these modes, so a running gauge is not armed again and
            // goes on.
            Pass(mode);
            return false;
        }
        return true;
    }

    void CheckCompletion()
    {
        if (check_first_in_ && now_state_ == GuideOpV)
        {
            // Cleared before the event, so that a listener which starts another turn from it does
            // not have its new flag wiped out.
            check_first_in_ = false;
            complete_first_in_event_?.Invoke();
        }
        if (check_exit_ && now_state_ == Exit)
        {
            // Cleared first for the same reason: the listener may ask for the next exit itself.
            check_exit_ = false;
            complete_exit_event_?.Invoke();
        }
    }

    void CheckClickGuardCameraModeButton()
    {
        if (click_guard_camera_mode_button_ == 0) return;
        // A tap sets 1, and two calls bring it to 3, so the button opens on the second call at the
        // earliest. During a passage the count runs on, and the guard opens when guide, spin or
        // camera mode is reached.
        if (++click_guard_camera_mode_button_ >= ClickGuardCount && (IsIn(GuideOpV) || IsIn(SpinOpV) || IsIn(CameraOpV)))
            click_guard_camera_mode_button_ = 0;
    }

    void OnAnimationEvent(string name)
    {
        switch (name)
        {
            case AnimationEventStringSpinStart:
                SetSpinVisible(true);
                UpdateSpinUI();
                break;
            case AnimationEventStringSpinEnd: SetSpinVisible(false); break;
            // ResetButton clears fly_mode_ without changing the picture; this brings the two in
            // line.
            case AnimationEventStringSpinType: SetSpinTypeButton(fly_mode_); break;
            // This sets the gauge back to 0, so the power has to be read earlier, as OnConfirm
            // does when it sends it at the press.
            case AnimationEventGaugeEnd: ResetGauge(false); break;
        }
    }
}
