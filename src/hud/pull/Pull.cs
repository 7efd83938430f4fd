using hid.touch;
using kx.core;
using kx.core.math;
using rna.tessarunvald;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>
/// The slingshot: a finger lands on the ball, drags back and lets go. Each sample sets a target direction and power; what is published
/// follows them smoothly, frame by frame.
///
/// Letting go shoots or not, depending on where the finger is. From the start of the pull outwards:
///
///   void    _drag.cancel       no shot, and the direction stays
///   aiming                     no shot, but the direction follows
///   power   _drag.really       a shot
///   edge    _cancel_operate    no shot; the edge of the screen, which lies above the others
/// </summary>
public sealed partial class Pull : hud00.Component
{
    // Distances on the screen, in centimetres.
    const float kCancelRange = 0.25f, kPrePowerRange = 0.5f, kPowerRange = 0.5f, kHintHitRange = 0.25f, kCancelEdge = 0.2f;
    const double kDoubleTouchSeconds = 0.3, kPowerWeight = 0.9;

    readonly PullDrag _drag = new();
    HID? _hid;
    CalculatePullStates _pull_state;
    bool _interactable, _enabled_double_touch, _enabled_polling;
    /// <summary>The finger is at an edge of the screen, where letting go cancels.</summary>
    bool _cancel_operate;
    /// <summary>What _drag.cancel was when the finger was last away from the edge.</summary>
    bool _pull_cancel;
    bool _announced_ready;
    /// <summary>The finger has been in the zone of power during this pull.</summary>
    bool _was_ready;
    /// <summary>When and where the latest touch has landed. The time is forgotten once the finger drags: then it was no first click.</summary>
    double _began_time = double.NegativeInfinity;
    Vec2 _began_position;
    /// <summary>Where a finger has landed on the ball while the HUD was locked. It pulls as soon as that ends.</summary>
    Vec2? _waiting_touch;
    Vec2 _start_touch_position;
    Vector3 _active_direction, _target_direction;
    double _active_power, _target_power;
    /// <summary>The power published last.</summary>
    double _pull_power;
    Hint _hint;

    public enum CalculatePullStates { Unknown, TouchBall, TouchFree }

    [Flags]
    public enum HintStates { Unknown, Enabled, ForceSelect }

    /// <summary>A horizontal unit vector, and the power from 0 to 1.</summary>
    public Action<Vector3, double>? UpdateDirectionEvent { get; set; }
    public Action<double>? DecisionEvent { get; set; }
    /// <summary>A pull starts.</summary>
    public Action? PreStartShootEvent { get; set; }
    /// <summary>A pull ends without a shot.</summary>
    public Action? PreCancelShootEvent { get; set; }
    /// <summary>The finger enters the zone of power.</summary>
    public Action? ReadyShootEvent { get; set; }
    /// <summary>The finger leaves the zone of power.</summary>
    public Action? CancelShootEvent { get; set; }
    /// <summary>Never raised.</summary>
    public Action<Vector3>? RequestTranslateCameraEvent { get; set; }
    /// <summary>The pull that the tutorial asked for was made.</summary>
    public Action? SelectedPullEvent { get; set; }
    /// <summary>The direction has turned; how sharply, from 0 to 1.</summary>
    public Action<double>? BrandishEvent { get; set; }

    /// <summary>The latest pull was let go before it had any power.</summary>
    public bool has_ended_short { get; private set; }

    /// <summary>The next shot has the power that a tutorial asks for, whatever the pull.</summary>
    public bool is_forced => _hint.state.HasFlag(HintStates.ForceSelect);

    public static PullRanges Ranges => new(Pixels(kCancelRange), Pixels(kPrePowerRange), Pixels(kPowerRange));

    public bool IsPulling => _pull_state != CalculatePullStates.Unknown;

    public void NotifyStartAiming()
    {
        if (!IsInitialized()) return;
        _hint.state = HintStates.Unknown;
        if (IsOthersTurn || ball?.GetHorizontalDirectionForActiveBall(out _) != true) return;
        AfterIn();
        PlayCircle(CircleAnimations.In);
        _enabled_polling = true;
    }

    /// <param name="angle">In degrees.</param>
    public void NotifyTeachHint(int ball_index, uint ability_id, double angle, double power_ratio, int horizontal_spin_power, int vertical_spin_power)
    {
        RequestSelectPull(angle, (int)gameplay.power_gauge_count, HintStates.Enabled);
        _target_direction = _active_direction = ScreenAngles.Direction(_hint.target_radians);
        _pull_power = power_ratio;
        UpdateDirectionEvent?.Invoke(_active_direction, power_ratio);
    }

    /// <summary>Makes the next pull shoot in this direction and with this power, wherever the finger lets go.</summary>
    /// <param name="angle">In degrees.</param>
    /// <param name="power">In tiles of the power gauge.</param>
    public void NotifyRequestSelectPull(int angle, int power) => RequestSelectPull(angle, power, HintStates.Enabled | HintStates.ForceSelect);

    public void NotifyRequestStartSimulateForStopped()
    {
        if (IsInitialized()) DecisionEvent?.Invoke(_pull_power);
    }

    public void NotifyRequestStartSimulateForAppearCup() => NotifyRequestStartSimulateForStopped();

    public void NotifyPlayMode(GameplayParameter.Modes game_mode)
    {
        if (game_mode != GameplayParameter.Modes.Unknown)
            _enabled_double_touch = (game_mode & (GameplayParameter.Modes.Game | GameplayParameter.Modes.Replay)) != 0;
    }

    public void NotifyRequestCancelHID()
    {
        if (IsPulling) EndPull(force_cancel: true);
    }

    public void NotifyHintOpened() => PlayCircle(CircleAnimations.Out);
    public void NotifyHintClosed() => PlayCircle(CircleAnimations.In);

    /// <summary>Does nothing: the direction of the camera is read at every movement of the finger.</summary>
    public void NotifyUpdateCameraTransform(Vector3 position, Vector3 direction) { }

    protected override void AfterIn()
    {
        EnableInteractable();
        SetPullEnable(true);
    }

    protected override void AfterOut()
    {
        SetPullEnable(false);
        DisableInteractable();
        ForgetPull();
    }

    protected override void SetInteractable(bool interactable)
    {
        _image_pull.SetInteractable(interactable);
        _interactable = interactable;
    }

    protected override bool InternalSetupPhase() =>
        AddLoad(_resources, RequestModels) && AddSetup(() => SetAnimationInfo("pull", Triggers.ItemIn, Triggers.ItemOut), FindNodes, CreateArrow) &&
        AddWait(FollowOwnBall) && AddWait(Subscribe) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => RotateProcessPhase()) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => PollingActiveUserPhase()) &&
        AddUpdate(PhaseCategories.TurnbaseIndependentLateUpdate, ArrowModelProcess);

    protected override void InternalShutdown()
    {
        if (_hid != null)
        {
            _hid.BeganPanEvent -= OnBeganPan;
            _hid.RecognizingPanEvent -= OnRecognizingPan;
            _hid.EndedPanEvent -= OnEndedPan;
        }
        _arrow?.Destroy();
        _arrow_head?.Destroy();
        _resources.Term();
    }

    static float Pixels(float centimeters) => Display.GetCentimetersToPixels(centimeters);

    bool Subscribe()
    {
        _hid = Ready<HID>(COMs.UIHID);
        if (_hid == null) return false;
        _hid.BeganPanEvent += OnBeganPan;
        _hid.RecognizingPanEvent += OnRecognizingPan;
        _hid.EndedPanEvent += OnEndedPan;
        return true;
    }

    void OnBeganPan(GesturePan pan)
    {
        _waiting_touch = null;
        // The viewer of a replay does not aim. Two fingers that land together move the camera; so do the mouse's wheel and its right button.
        if (gameplay_parameter.IsReplay() || Zarvo.Engine.Touches.All.Count > 1) return;
        if (!_interactable)
        {
            if (IsLock() && IsOnBall(pan.start_position)) _waiting_touch = pan.start_position;
            return;
        }
        var is_double = _enabled_double_touch && Time.Now - _began_time < kDoubleTouchSeconds;
        _began_time = Time.Now;
        _began_position = pan.start_position;
        if (is_double || IsOnBall(pan.start_position)) BeginPull(pan.start_position, is_double);
    }

    bool IsOnBall(Vec2 touch) => ball is { } balls && balls.TestTouchBallForActiveUser(touch, out var hit) && hit;

    void BeginPull(Vec2 touch, bool is_double)
    {
        ForgetPull();
        _was_ready = false;
        PlayCircle(CircleAnimations.ShortOut);
        _pull_state = is_double ? CalculatePullStates.TouchFree : CalculatePullStates.TouchBall;
        _start_touch_position = touch;
        _follow_ball.Enabled = !is_double;
        ShowPull(_start_touch_position);
        PlayCircle(CircleAnimations.Spread);
        PlayHint(CircleAnimations.InForHint);
        PreStartShootEvent?.Invoke();
    }

    void OnRecognizingPan(GesturePan pan)
    {
        ForgetClickAfterDrag(pan.start_position + pan.delta_translation);
        if (_interactable && _waiting_touch is { } touch)
        {
            _waiting_touch = null;
            BeginPull(touch, is_double: false);
        }
        if (IsPulling && _interactable) CalculateRotatePull(pan.start_position);
    }

    void OnEndedPan(GesturePan pan)
    {
        _waiting_touch = null;
        // The gesture lags behind by one movement. For a quick pull that is most of its way.
        if (Zarvo.Engine.Touches.All is [{ Phase: TouchPhase.Ended, Position: var touch }])
        {
            ForgetClickAfterDrag(touch);
            if (IsPulling && _interactable) FinishPull(touch);
        }
        if (!IsPulling) return;
        // A pull that was locked under the finger ends too, without a shot. So does one whose finger was lost.
        EndPull(force_cancel: !_interactable || Zarvo.Engine.Touches.All.Any(finger => finger.Phase == TouchPhase.Canceled));
    }

    void ForgetClickAfterDrag(Vec2 touch)
    {
        if (Vec2.Distance(touch, _began_position) > Pointer.DragDistance) _began_time = double.NegativeInfinity;
    }

    /// <summary>The shot is that of the place where the finger has left the screen.</summary>
    void FinishPull(Vec2 touch)
    {
        CalculateRotatePull(touch);
        if (_drag.first_update || _pull_cancel || _cancel_operate) return;
        _active_direction = _target_direction;
        _active_power = _target_power;
    }

    void CalculateRotatePull(Vec2 touch)
    {
        var changed = _drag.Sample(touch - _start_touch_position, Ranges);
        if (_drag.first_update) return;
        var was_at_edge = _cancel_operate;
        _image_cancel.Active = _cancel_operate = ScreenAngles.IsNearEdge(touch, Pixels(kCancelEdge));
        if (_cancel_operate) return;
        ShowPull(touch);
        if (changed || was_at_edge) UpdateDirection();
    }

    void UpdateDirection()
    {
        ShowArrow(_drag.really);
        if (_drag.really != _announced_ready)
        {
            PlayCircle(CircleAnimations.Deform);
            (_drag.really ? ReadyShootEvent : CancelShootEvent)?.Invoke();
        }
        _announced_ready = _drag.really;
        _was_ready |= _drag.really;

        _target_direction = ScreenAngles.Direction(ScreenAngles.Wrap(_drag.rotation + ScreenAngles.Heading(game_camera)));
        _pull_cancel = _drag.cancel;
        if (!_pull_cancel) _target_power = _drag.power;
        if (_drag.first_update_direction)
        {
            _active_direction = _target_direction;
            _active_power = _target_power;
        }
    }

    void EndPull(bool force_cancel)
    {
        var shoots = !force_cancel && _drag.really && !_pull_cancel && !_cancel_operate;
        has_ended_short = !force_cancel && !_was_ready && !_cancel_operate;
        ForgetPull(shoots);
        if (has_ended_short) PlayCircle(CircleAnimations.Short);
        if (!shoots) PreCancelShootEvent?.Invoke();
        else if (is_forced)
        {
            Publish(ScreenAngles.Direction(_hint.target_radians), _hint.target_power);
            SelectedPullEvent?.Invoke();
        }
        else
        {
            // The shot must be the one that the arrow shows, even when no step has published it.
            simulation.Math.RoundDirection(_active_direction, out var direction);
            Publish(direction, _active_power);
            DecisionEvent?.Invoke(_pull_power);
        }
    }

    void ForgetPull(bool shoots = false)
    {
        if (!IsPulling) return;
        PlayCircle(CircleAnimations.Return);
        PlayHint(CircleAnimations.OutForHint);
        _drag.Reset();
        _pull_state = CalculatePullStates.Unknown;
        _cancel_operate = false;
        _announced_ready = false;
        _follow_ball.Enabled = true;
        _image_cancel.Active = false;
        if (shoots) HideArrow();
        else ShowArrow(false);
    }

    void Publish(Vector3 direction, double power)
    {
        _pull_power = power;
        UpdateDirectionEvent?.Invoke(direction, power);
    }

    /// <summary>Lets direction and power follow their targets, and publishes them while the direction turns.</summary>
    void RotateProcessPhase()
    {
        if (!IsPulling || _drag.first_update) return;
        _active_power += (_target_power - _active_power) * kPowerWeight;

        var before = _active_direction;
        var cosine = Math.Clamp(Vector3.Dot(before, _target_direction), -1, 1);
        double angle = Scalar.Acos(cosine), weight = gameplay.WITH_GUI_PULL_ROTATION_WEIGHT;
        var turned = (before * Scalar.Sin((1 - weight) * angle) + _target_direction * Scalar.Sin(weight * angle)) * Scalar.Sin(angle);
        // No arc leads to the same direction, nor to its exact opposite. The guide must follow a dead straight pull too.
        if (!turned.SafeNormalize()) turned = _target_direction;
        simulation.Math.RoundDirection(turned, out _active_direction);
        if (_pull_cancel) return;

        var has_turned = !Vector3.FuzzyEqual(before, _active_direction, Scalar.kEpsilon);
        if (has_turned) BrandishEvent?.Invoke(Math.Clamp((1 - Math.Abs(Vector3.Dot(before, _active_direction))) / 0.4, 0, 1));
        if (has_turned || !Scalar.FuzzyZero(_active_power - _pull_power)) Publish(_active_direction, _active_power);
    }

    void RequestSelectPull(double angle, int power, HintStates state) =>
        _hint = new() { state = state, target_radians = Scalar.Radians(angle), target_power = power / gameplay.power_gauge_count };

    struct Hint
    {
        public HintStates state;
        public double target_radians;
        public float target_power;
        /// <summary>The finger is on the end of the hint's band.</summary>
        public bool hit;
    }
}
