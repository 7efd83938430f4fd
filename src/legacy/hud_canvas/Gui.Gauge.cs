using static com.ingame.hud.legacy.Gui.TransitionType;

namespace com.ingame.hud.legacy;

// The power gauge. A passage into shot mode arms it, shot mode starts it, and the confirm or the back button freezes it.
public sealed partial class Gui
{
    public const int GaugeNum = 55;
    /// <summary>Frames for each step.</summary>
    public const int GaugeUnitFrame = 1;
    /// <summary>Canvas units from one step to the next.</summary>
    public const float GaugeInterval = 7;
    public const string GaugeBG = "gauge_bg", Gauge = "gauge", ShootButton = "shoot", OnShootButton = "on_shoot", BackButton = "back";

    Image? gauge_bg_;
    SegmentBar? gauge_list_;
    int gauge_pos_, gauge_frame_counter_;
    bool check_gauge_, gauge_start_, gauge_stop_, gauge_reverse_, last_state_spin_;

    /// <summary>The filled share of the gauge, from 0 to 1.</summary>
    public float GetGaugePowwe() => (float)gauge_pos_ / GaugeNum;

    public void StopGauge() => gauge_stop_ = true;

    bool SetupGauge()
    {
        if (!Find(GaugeBG, out gauge_bg_) || !Find(Gauge, out Image? first)) return false;
        gauge_list_ = new(first, gauge_bg_.Node, GaugeNum, GaugeInterval, starts_with_pattern: true);
        gauge_bg_.Enabled = false;
        return true;
    }

    void OnShoot()
    {
        if (!IsIn(GuideOpV) && !IsIn(SpinOpV)) return;
        last_state_spin_ = IsIn(SpinOpV);
        Pass(last_state_spin_ ? InSpinToShotOpV : InGuideToShotOpV);
        update_touch_disable_event_?.Invoke(true);
        start_shot_operation_?.Invoke();
    }

    void OnConfirm()
    {
        if (!IsIn(ShotOpV)) return;
        StopGauge();
        Pass(InOnShotOpV);
        selected_power_event_?.Invoke(GetGaugePowwe());
    }

    void OnBack()
    {
        if (!IsIn(ShotOpV)) return;
        StopGauge();
        Pass(last_state_spin_ ? InShotToSpinOpV : InShotToGuideOpV);
        update_touch_disable_event_?.Invoke(false);
        cancel_shot_operation_?.Invoke();
    }

    /// <summary>Arms the gauge.</summary>
    void CheckGauge()
    {
        check_gauge_ = true;
        gauge_start_ = false;
        gauge_stop_ = false;
        gauge_reverse_ = false;
        ResetGauge(true);
    }

    void UpdateGauge()
    {
        if (gauge_stop_) return;
        if (gauge_start_) InternalUpdateGauge();
        if (check_gauge_ && IsIn(ShotOpV))
        {
            check_gauge_ = false;
            gauge_start_ = true;
        }
    }

    // It stays empty for one frame more than it stays full, so a cycle takes 111 frames.
    void InternalUpdateGauge()
    {
        if (++gauge_frame_counter_ < GaugeUnitFrame) return;
        gauge_frame_counter_ = 0;
        var next = gauge_pos_ + (gauge_reverse_ ? -1 : 1);
        if (next is < 0 or >= GaugeNum) gauge_reverse_ = next > 0;
        gauge_pos_ = Math.Clamp(next, 0, GaugeNum);
        gauge_list_?.Show(gauge_pos_);
    }

    void ResetGauge(bool visible)
    {
        gauge_pos_ = gauge_frame_counter_ = 0;
        SetGaugeVisible(visible);
    }

    /// <summary>The steps are hidden in either case, until the gauge runs.</summary>
    void SetGaugeVisible(bool visible)
    {
        Show(visible, gauge_bg_);
        gauge_list_?.Show(0);
    }

    void SetOnShootButtonVisible(bool visible) => Show(visible, back_button_, on_shoot_button_);

    void TermGauge()
    {
        gauge_list_?.DestroyCopies();
        gauge_list_ = null;
        gauge_bg_ = null;
    }
}
