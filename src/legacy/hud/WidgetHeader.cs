/*
 * Drives the top bar: score, remaining targets, stamina and pause button. Init looks up the parts
 * and InitialState then zeroes them. SetScore and AddScore only change numbers and raise
 * is_score_dirty_; Process writes the text frame by frame until the shown score has caught up.
 * Targets and stamina are drawn at once by their setters, which compare old and new state so that
 * an animation is triggered only on a change. The pause button reports nothing until AttachEvent
 * has been called.
 */
using static com.ingame.hud.Defines.AnimationTrigger;

namespace com.ingame.hud;

/// <summary>The top bar: a rolling score, the targets that are left, the stamina and the pause button.</summary>
public sealed class Header : Component
{
    /// <summary>The most by which the shown score changes in one frame.</summary>
    public const int kDeltaScore = 20;
    /// <summary>
    /// Also the number of stamina images that must exist, with names ending in 01 to 04.
    /// </summary>
    public const int kMaxStamina = 4;

    public Action? ClickPauseButtonEvent;

    Node? root_;
    int score_, max_target_, pickup_target_, display_score_, stamina_;
    bool is_score_dirty_, is_goal_;
    Text? score_text_, rest_target_text_;
    Image? goal_image_, pause_image_;
    EventPointerDownBase? click_pause_event_;
    Animator? target_animator_;
    List<Animator>? stamina_animators_;
    Canvas? com_canvas_;

    public bool Init(Canvas? com_canvas)
    {
        if (com_canvas == null) return Error("invalid variables");
        if (com_canvas_ != null) return Error("do already initialized");
        com_canvas_ = com_canvas;
        if (!SetupComponents(com_canvas)) return Error("Failed to setup components");
        is_score_dirty_ = is_goal_ = false;
        return true;
    }

    /// <summary>Hides the bar and sets all its values to zero.</summary>
    public override bool InitialState() =>
        (SetActive(false) || Error("failed to set in-active")) && SetScore(0) &&
        (SetMaxTarget(0) || Error("failed to init max target")) &&
        (SetPickUpTarget(0) || Error("failed to init pickup target")) &&
        (SetStamina(0) || Error("failed to init stamina"));

    public bool SetActive(bool is_active)
    {
        root_?.Active = is_active;
        return root_ != null || Error("do not u");
    }

    public bool PlayAppear()
    {
        if (com_canvas_ == null) return Error("do not initialized");
        if (!SetActive(true)) return false;
        com_canvas_.Play("header_ui_in");
        return true;
    }

    public bool PlayLeave()
    {
        com_canvas_?.Play("header_ui_out");
        return com_canvas_ != null || Error("do not initialized");
    }

    /// <summary>Shows a score without rolling to it.</summary>
    public bool SetScore(int score)
    {
        // Setting both values ends a roll that is under way. The flag still has to be raised,
        // because only Process writes the text.
        score_ = display_score_ = score;
        is_score_dirty_ = true;
        return true;
    }

    public bool AddScore(int score)
    {
        // Added to the target score, not to the shown one, so points that arrive during a roll are
        // not lost. A negative value rolls down.
        score_ += score;
        is_score_dirty_ = true;
        return true;
    }

    public bool SetMaxTarget(int max_target)
    {
        // The pickup count is not compared here. InitialState depends on that, as it sets the
        // maximum to 0 while an old count may still stand.
        if (max_target < 0) return false;
        max_target_ = max_target;
        return RefreshTarget();
    }

    public bool SetPickUpTarget(int pickup_target)
    {
        // Measured against the current maximum, so a new maximum has to be set before a higher
        // count.
        if (pickup_target < 0 || pickup_target > max_target_) return false;
        pickup_target_ = pickup_target;
        return RefreshTarget();
    }

    public bool SetStamina(int stamina)
    {
        if (stamina is < 0 or > kMaxStamina || stamina_animators_ == null) return false;
        foreach (var (i, pip) in stamina_animators_.Index())
        {
            if (!pip.Exists()) return false;
            // Triggers only the pips that change: from 4 to 2, those at index 2 and 3 go out.
            // stamina_ is the old value here, so it is updated after the loop.
            if ((i < stamina) != (i < stamina_)) pip.Trigger(i < stamina ? kIn : kOut);
        }
        stamina_ = stamina;
        return true;
    }

    /// <summary>Adds the pause handler beside any others, also beside itself.</summary>
    public bool AttachEvent()
    {
        // Each call adds the handler once more and DetachEvent takes one off, so the calls have to
        // be paired.
        click_pause_event_?.on_pointer_down_ += OnPressPause;
        return click_pause_event_ != null;
    }

    public bool DetachEvent()
    {
        click_pause_event_?.on_pointer_down_ -= OnPressPause;
        return click_pause_event_ != null;
    }

    // The text shows the value from before the step.
    protected override void Process()
    {
        if (!is_score_dirty_) return;
        score_text_?.Content = $"{display_score_:D8}";
        // Tested before the step, so that the final value is still written. From 100 to 150 the
        // frames show 100, 120, 140 and 150, and the flag falls in the fourth.
        is_score_dirty_ = display_score_ != score_;
        display_score_ += Math.Clamp(score_ - display_score_, -kDeltaScore, kDeltaScore);
    }

    protected override void Term()
    {
        // Setup adds this component to the pause image's node each time, so it is removed here.
        click_pause_event_?.Destroy();
        ClickPauseButtonEvent = null;
        click_pause_event_ = null;
        // Setup refuses to run while this is set.
        pause_image_ = null;
        goal_image_ = null;
        rest_target_text_ = null;
        score_text_ = null;
        root_ = null;
        com_canvas_ = null;
    }

    bool SetupComponents(Canvas com_canvas)
    {
        if (com_canvas.canvas?.root_canvas is not { } canvas) return Error("do not initialized");
        // Guards against adding a second pointer component to the same node.
        if (pause_image_ != null) return Error("do already initialized");
        root_ = com_canvas.FindGameObject("header_root");
        if (root_ == null) return Error("root not found");
        score_text_ = canvas.GetText("header_pt_base_number");
        rest_target_text_ = canvas.GetText("header_target_base_number");
        goal_image_ = canvas.GetImage("header_target_base_goal");
        pause_image_ = canvas.GetImage("header_btn_stop");
        if (score_text_ == null || rest_target_text_ == null || goal_image_ == null || pause_image_ == null) return Error("UI component not found");
        click_pause_event_ = pause_image_.Node.Add<EventPointerDownBase>();
        if (!goal_image_.TryGet(out target_animator_)) return Error("animator not found");

        stamina_animators_ = [];
        for (var i = 0; i < kMaxStamina; i++)
        {
            if (canvas.GetImage($"sutamina_on_{i + 1:D2}") is not { } pip) return Error("stamina image not found");
            if (!pip.TryGet<Animator>(out var animator)) return Error("animator not attached");
            stamina_animators_.Add(animator);
        }
        return true;
    }

    // The last target becomes the cup, so the goal mark shows while one is left.
    bool RefreshTarget()
    {
        if (rest_target_text_ == null || goal_image_ == null) return false;
        var rest = max_target_ - pickup_target_;
        var is_goal = rest <= 1;
        // With a maximum of 5, a count of 3 writes 02. A count of 4 leaves one, so the goal mark
        // is triggered in and the number is no longer written. Comparing with is_goal_ keeps later
        // calls from triggering it again.
        if (is_goal != is_goal_) target_animator_?.Trigger(is_goal ? kIn : kOut);
        goal_image_.Enabled = is_goal_ = is_goal;
        if (!is_goal) rest_target_text_.Content = $"{rest:D2}";
        return true;
    }

    void OnPressPause(PointerEvent e) => ClickPauseButtonEvent?.Invoke();
}
