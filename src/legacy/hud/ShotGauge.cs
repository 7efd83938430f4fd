/*
 * Runs a bar that sweeps up and down until a button press fixes its height as the power of a shot.
 * Init finds the buttons, the bar and the effect node, and IsSetUp turns true only when the bar is
 * built. PlayAppear brings the panel in, StartGauge sets the count moving, and FixedProcess moves
 * and draws it. A press then goes through ClickDecideButton to DecideShotPower and out as
 * DecideShotGaugeEvent, or through ClickCancelButton. gauge_ and gauge_delta_ carry the sweep, and
 * is_decided_ shuts out presses after a shot.
 */
using com.hud.component;
using static com.ingame.hud.Defines.AnimationTrigger;
using static com.ingame.hud.WidgetLookup;
using Image = Zarvo.Engine.Image;

namespace com.ingame.hud;

/// <summary>The power gauge: a bar that fills and empties in 110 fixed steps, until the player stops it or backs out.</summary>
public sealed class Shot : Component
{
    /// <summary>
    /// Segments in the bar, highest value of gauge_ and divisor that turns it into a power, so all
    /// three change together.
    /// </summary>
    public const int kNumGauge = 55;
    const string kDecideButtonName = "controller_btn_go", kCancelButtonName = "controller_btn_back";
    const string kEffectName = "shot_effect", kGaugeImageName = "Fill", kGaugeHintImageName = "Fill_Hint";
    const string kAppearStateName = "ui_in", kLeaveStateName = "ui_out", kLandscapeLeaveStateName = "ui_out_h";
    const string kPlayAppearTriggerName = "shot_ui_in", kPlayEffectTrigger = "shot_effect_in";
    /// <summary>
    /// Footer waits for states of the same names on layer 3, so the layer keeps the listeners of
    /// the two widgets apart.
    /// </summary>
    const int kGaugeDelta = 1, kLayerIndex = 8;

    bool enabled_, with_hint_;
    /// <summary>The shot has its power. Neither button counts until the gauge comes or starts again.</summary>
    bool is_decided_;
    float hint_power_ratio_;
    int gauge_, gauge_delta_;
    ImageButton? decide_button_, cancel_button_;
    Node? effect_, effect_parent_;
    Vec3 effect_local_position_;
    Image? gauge_image_, gauge_hint_image_;
    SegmentBar? gauge_images_;
    Canvas? com_canvas_;

    /// <summary>Raised once and then cleared; PlayAppear and PlayLeave replace the listeners.</summary>
    public event Action? FinishedPlayAppearEvent, FinishedPlayLeaveEvent;
    /// <summary>The power, from 0 to 1.</summary>
    public event Action<float>? DecideShotGaugeEvent;
    public event Action? CancelShotOperationEvent;

    [MemberNotNullWhen(true, nameof(effect_), nameof(gauge_images_), nameof(com_canvas_))]
    bool IsSetUp => effect_ != null && gauge_images_ != null && com_canvas_ != null;

    public bool Init(Canvas? com_canvas)
    {
        if (com_canvas == null || IsSetUp) return false;
        com_canvas_ = com_canvas;
        if (com_canvas.canvas is { } canvas && SetupButtons(canvas) && SetupBar(canvas)) return SetEnabled(true);
        Term();
        return Error("Failed to setup components");
    }

    public override bool InitialState()
    {
        with_hint_ = false;
        return ResetGauge();
    }

    public bool SetEnabled(bool enabled)
    {
        if (!IsSetUp) return false;
        // Stored first, because AttachEvent reads it.
        enabled_ = enabled;
        return enabled ? AttachEvent() : DetachEvent();
    }

    public bool AttachEvent()
    {
        if (IsSetUp && enabled_) AttachAll(decide_button_, cancel_button_);
        return IsSetUp;
    }

    public bool DetachEvent()
    {
        if (IsSetUp) DetachAll(decide_button_, cancel_button_);
        return IsSetUp;
    }

    public bool PlayAppear(Action? finished_play_appear = null)
    {
        if (!IsSetUp) return false;
        FinishedPlayAppearEvent = finished_play_appear;
        is_decided_ = false;
        // Hidden while the panel plays in; OnFinishedAppear shows it again. SetupBar finds this
        // image before it fills gauge_images_, so it is set whenever IsSetUp holds.
        gauge_hint_image_!.Enabled = false;
        com_canvas_.Play(kPlayAppearTriggerName);
        return true;
    }

    public bool PlayLeave(Action? finished_play_leave = null)
    {
        if (!IsSetUp) return false;
        FinishedPlayLeaveEvent = finished_play_leave;
        // SetupButtons listens to the leave states of both orientations, so the callback does not
        // depend on which trigger is played.
        com_canvas_.Play(com_canvas_.is_vertical ? "shot_ui_out" : "shot_ui_out_h");
        return true;
    }

    public bool StartGauge()
    {
        gauge_ = 0;
        gauge_delta_ = kGaugeDelta;
        is_decided_ = false;
        return true;
    }

    public bool StopGauge(out float power)
    {
        gauge_delta_ = 0;
        return GetPower(out power);
    }

    public bool GetPower(out float power)
    {
        // A count of 22 gives 22 / 55 = 0.4. Without the cast the division would be done in whole
        // numbers.
        power = (float)gauge_ / kNumGauge;
        return true;
    }

    public bool ResetGauge()
    {
        gauge_ = gauge_delta_ = 0;
        return true;
    }

    /// <summary>Stops the bar and plays the effect at its end. The power is reported even when the result is false.</summary>
    public bool DecideShotPower(out float power)
    {
        StopGauge(out power);
        if (!IsSetUp) return false;
        // A count of 22 puts the effect on index 21, the last lit segment. An empty bar has no
        // such segment, so the effect is neither moved nor played.
        if (gauge_ > 0)
        {
            MoveEffect(gauge_images_[gauge_ - 1].Node);
            com_canvas_.Play(kPlayEffectTrigger);
        }
        with_hint_ = false;
        is_decided_ = true;
        return true;
    }

    /// <summary>Marks this power each time the gauge has played in, until a shot is decided.</summary>
    public bool RequestShowGaugeHint(float power_ratio)
    {
        // Nothing is drawn here. OnFinishedAppear reads both fields, so a request made after the
        // panel has come in waits for the next PlayAppear.
        hint_power_ratio_ = power_ratio;
        with_hint_ = true;
        return true;
    }

    public void ClickCancelButton()
    {
        if (is_decided_) return;
        // Freezes the count where it stands. is_decided_ is left alone, because only a decided
        // shot sets it.
        gauge_delta_ = 0;
        CancelShotOperationEvent?.Invoke();
    }

    protected override void FixedProcess()
    {
        // The turn is tested after the move, so the 0 from StartGauge becomes 1 before it could
        // flip the direction. Step 55 reaches 55 and flips to -1, step 110 is back at 0 and flips
        // to 1. A stopped gauge has a delta of 0, which the negation leaves at 0.
        gauge_ = Math.Clamp(gauge_ + gauge_delta_, 0, kNumGauge);
        if (gauge_ is 0 or kNumGauge) gauge_delta_ = -gauge_delta_;
        gauge_images_?.Show(gauge_);
    }

    protected override void Term()
    {
        // Does nothing once IsSetUp is false, so it has to come before the fields are cleared.
        // Clearing them is what lets Init run again.
        DetachEvent();
        // After a shot the effect hangs on a segment, and would be destroyed with it.
        if (effect_.Exists() && effect_parent_.Exists()) MoveEffect(effect_parent_);
        gauge_images_?.DestroyCopies();
        DecideShotGaugeEvent = null;
        CancelShotOperationEvent = null;
        effect_ = null;
        effect_parent_ = null;
        gauge_image_ = null;
        gauge_images_ = null;
        com_canvas_ = null;
    }

    bool SetupButtons(com.hud.Canvas canvas)
    {
        decide_button_ = canvas.FindButton(kDecideButtonName, ClickDecideButton);
        cancel_button_ = canvas.FindButton(kCancelButtonName, ClickCancelButton);
        if (canvas.HasSetupError()) return false;
        Listen(kAppearStateName, OnFinishedAppear);
        Listen(kLeaveStateName, OnFinishedLeave);
        Listen(kLandscapeLeaveStateName, OnFinishedLeave);
        return true;

        // A state has one listener, and that of an earlier gauge may still be there.
        void Listen(string state, Action listener)
        {
            canvas.animator?.RemoveExitStateEventListener(state, kLayerIndex);
            canvas.animator?.AddExitStateEventListener(state, kLayerIndex, listener);
        }
    }

    bool SetupBar(com.hud.Canvas canvas)
    {
        gauge_image_ = canvas.FindImage(kGaugeImageName)?.image;
        gauge_hint_image_ = canvas.FindImage(kGaugeHintImageName)?.image;
        if (gauge_image_ == null || gauge_hint_image_ == null) return false;
        if (World.Find(kEffectName) is not { } effect) return Error("failed to find position");
        if (effect.Parent?.Parent is not { } grandparent) return Error("shot_effect shoud has parent");
        effect_ = effect;
        // Both are read before the move below. Term hangs the effect back on this parent, and
        // MoveEffect sets the same position again under each new parent.
        effect_parent_ = effect.Parent;
        effect_local_position_ = effect.Position;
        // The segment is copied below, and the effect must not be copied with it.
        effect.SetParent(grandparent);

        gauge_images_ = new(gauge_image_, gauge_image_.Node.Parent!, kNumGauge, gauge_image_.Rect.Area.Width, starts_with_pattern: false);
        gauge_hint_image_.Enabled = false;
        gauge_hint_image_.Node.Scale = Vec3.One;
        return true;
    }

    void MoveEffect(Node parent)
    {
        effect_!.SetParent(parent);
        effect_.Position = effect_local_position_;
    }

    void ClickDecideButton()
    {
        // DecideShotPower sets is_decided_, so a second press ends here. The event comes last,
        // when the state is settled, and only a press raises it: a direct caller of
        // DecideShotPower has just the out value.
        if (is_decided_ || !DecideShotPower(out var power)) return;
        decide_button_!.animator?.PlayAnimation(kPointerUp);
        gauge_hint_image_!.Enabled = false;
        DecideShotGaugeEvent?.Invoke(power);
    }

    void OnFinishedLeave() => OneShot.Run(ref FinishedPlayLeaveEvent);

    void OnFinishedAppear()
    {
        OneShot.Run(ref FinishedPlayAppearEvent);
        if (!with_hint_ || !IsSetUp) return;
        // Takes the first step whose power is not below the hint. For 0.5, step 27 (0.491) is
        // passed over and step 28 (0.509) gets the mark, at 28 segment widths. A ratio that came
        // from GetPower finds its own step, since both do the same division.
        for (var i = 0; i < kNumGauge; i++)
        {
            if (hint_power_ratio_ > (float)i / kNumGauge) continue;
            gauge_hint_image_!.Rect.Anchored = new(i * gauge_image_!.Rect.Area.Width, 0);
            gauge_hint_image_.Enabled = true;
            return;
        }
    }
}
