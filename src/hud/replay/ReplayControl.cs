/*
 * Draws the bar, the time and the buttons over a replay, and turns clicks into events. Initialize
 * finds the nodes and connects the buttons, and sets canvas_ last, which is what the other methods
 * test before they touch a node. The owner then gives the end time and the marks, calls
 * PlayAppear, and feeds SetCurrentTime, which also hides the controls near the end. A click on a
 * mark, or on the next or back button, ends in PressMark, which tells the owner first and then
 * moves the focus.
 */
using com.ingame.command;
using com.tessarunvald.ui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.ingame.replay.hud;

/// <summary>One mark on the bar of a replay.</summary>
/// <param name="MarkIndex">The place of its command in the replay's list.</param>
public sealed record CommandInfo(int MarkIndex, Commands CommandType);

/// <summary>The bar and the buttons over a replay. It reports what the player does; it does not control the playback itself.</summary>
public sealed class Control : Component
{
    public const int kMinPlaySpeed = 1, kMaxPlaySpeed = 3, kDefaultSpeed = 1;
    /// <summary>A replay is another player's data: it gets no more marks than this.</summary>
    public const int kMaxMarks = 128;
    /// <summary>How many seconds before the end of the replay the controls hide.</summary>
    const float kHideUITime = 2;
    /// <summary>The share of the bar in which the ball on it rolls round once.</summary>
    const float kProgressPerTurn = 0.05f;

    static readonly Dictionary<Commands, Colour> kMarkColors = new()
    {
        [Commands.StartUserShot] = "#215EF3", [Commands.PlayUserShot] = "#D4FD3F",
        [Commands.PlayItem] = "#E74B74", [Commands.PlayContinue] = "#3D4B5A", [Commands.PlayAdvertisementContinue] = "#3D4B5A",
    };

    /// <summary>
    /// The key is the command's place in the replay's list, the same number as
    /// CommandInfo.MarkIndex, so one command has at most one mark.
    /// </summary>
    readonly Dictionary<int, (Node mark, Animator focus)> animator_dic_ = [];
    readonly Dictionary<string, Button> buttons_ = [];
    /// <summary>
    /// Doubles as the sign that Initialize has succeeded: it is null before that and after Term.
    /// </summary>
    com.hud.Canvas? canvas_;
    Text speed_text_ = null!, remaining_text_ = null!;
    Slider progress_bar_ = null!;
    RectNode mark_image_root_ = null!, progress_bar_character_rect_ = null!, share_root_ = null!;
    Animator reset_button_animator_ = null!;
    /// <summary>
    /// is_shown_ turns true as soon as the entrance starts, is_attached_ only when it has ended.
    /// Clicks on the buttons count only while is_attached_ is true.
    /// </summary>
    bool is_pausing_, lock_play_speed_ = true, is_shown_, is_attached_, shows_reset_;
    int play_speed_ = kDefaultSpeed, shown_seconds_;
    float end_time_;

    public event Action? PauseEvent, ResumeEvent, CloseEvent, CloseShotInfoEvent, ShareScreenEvent, ResetCameraEvent;
    public event Action<int>? ChangeSpeedEvent;
    public event Action<CommandInfo>? ClickMarkDownEvent;
    /// <summary>Asks the owner for the mark after or before the one that is shown.</summary>
    public event Func<CommandInfo?>? ClickNextButtonEvent, ClickBackButtoneEvent;

    public bool Initialize(com.hud.Canvas? canvas)
    {
        // A second call is refused while a canvas is held; Term lets go of it.
        if (canvas_ != null || canvas?.root is not { } root) return false;
        if (!FindNodes(root) || !ConnectButtons(root) ||
            !canvas.SetFinishedPlayingAnimationEvent("ui_in", () => is_attached_ = is_shown_) ||
            !canvas.SetFinishedPlayingAnimationEvent("ui_out", () => canvas.SetEnabled(is_shown_)))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to init component");
            return false;
        }
        speed_text_.Content = $"×{play_speed_}";
        remaining_text_.Content = "0:00";
        // This node is only the template that AddMark copies, so it stays hidden itself.
        mark_image_root_.Active = false;
        canvas_ = canvas;
        return true;
    }

    [MemberNotNullWhen(true, nameof(canvas_))]
    public bool IsCompletedInitialization() => canvas_ != null;

    /// <summary>Shows the controls. Their buttons work once the animation has ended.</summary>
    public bool PlayAppear()
    {
        if (!IsCompletedInitialization()) return false;
        is_shown_ = canvas_.SetEnabled(true) && canvas_.PlayAnimation("ui_in");
        return is_shown_;
    }

    public bool PlayLeave()
    {
        // Cleared before the animation starts, so that the buttons stop at once; the canvas is
        // disabled later, by the "ui_out" callback.
        is_shown_ = is_attached_ = false;
        return IsCompletedInitialization() && canvas_.PlayAnimation("ui_out");
    }

    public bool SetEndTime(float seconds)
    {
        end_time_ = seconds;
        return true;
    }

    public bool SetCurrentTime(float seconds)
    {
        if (!IsCompletedInitialization()) return false;
        var remaining = MathF.Max(end_time_ - seconds, 0);
        // With an end time of 30, the controls still stand at 28.0 and leave at 28.1. PlayLeave
        // clears is_shown_, so the exit is not started again on the next update.
        if (remaining < kHideUITime && is_shown_) PlayLeave();
        // The text is built anew only when the whole second changes: 75.4 seconds left become 75
        // and read "1:15". The field starts at 0, which agrees with the "0:00" set by Initialize.
        if ((int)remaining != shown_seconds_)
        {
            shown_seconds_ = (int)remaining;
            remaining_text_.Content = $"{shown_seconds_ / 60}:{shown_seconds_ % 60:00}";
        }
        // Without an end time there is no fraction to show, and the division below would give no
        // usable number.
        if (end_time_ <= 0) return true;
        progress_bar_.Value = seconds / end_time_;
        // At a Value of 0.025 the ball has made half a turn, -180 degrees, and at 0.05 a whole
        // one. The minus sign sets the direction of the roll.
        progress_bar_character_rect_.Angles = new(0, 0, -progress_bar_.Value / kProgressPerTurn * 360);
        return true;
    }

    /// <param name="position">The fraction of the bar, from 0 to 1.</param>
    public bool AddMark(int mark_index, Commands command_type, float position)
    {
        // The pattern also refuses NaN, because NaN fails both comparisons. A refused mark returns
        // false, and the caller then leaves it out of its own list.
        if (!IsCompletedInitialization() || position is not (>= 0 and <= 1) || mark_index < 0 || animator_dic_.Count == kMaxMarks ||
            animator_dic_.ContainsKey(mark_index)) return false;
        var mark = mark_image_root_.Copy();
        var image = mark.Find("mark_img")!.Get<Image>();
        // The template is inactive, so its copy has to be switched on.
        mark.Active = true;
        // Both horizontal anchors get the same fraction: 0.25 for a command a quarter of the way
        // through the replay.
        mark.AnchorMin = mark.AnchorMin with { X = position };
        mark.AnchorMax = mark.AnchorMax with { X = position };
        // A command type without an entry in kMarkColors keeps the colour of the template.
        image.Colour = kMarkColors.GetValueOrDefault(command_type, image.Colour);
        // A new CommandInfo is enough here: records compare by value, so the owner finds its own
        // equal entry with IndexOf.
        image.Node.Add<EventPointerUpDownBase>().on_pointer_down_ = _ => PressMark(new(mark_index, command_type));
        animator_dic_[mark_index] = (mark, image.Node.Find("focus_ef")!.Get<Animator>());
        return true;
    }

    /// <summary>
    /// Before ConnectButtons has stored the button, this call and the next one do nothing.
    /// </summary>
    public void SetActiveNextInfoButton(bool active) => buttons_.GetValueOrDefault("next_btn")?.Node.Active = active;
    public void SetActiveBackInfoButton(bool active) => buttons_.GetValueOrDefault("back_btn")?.Node.Active = active;

    public void SetEnableShareButton(bool enabled)
    {
        // share_root_ is null until FindNodes has run; a call before that loops over nothing.
        foreach (var widget in share_root_?.All<Widget>() ?? []) widget.Enabled = enabled;
    }

    /// <summary>Shows or hides the button that resets the camera.</summary>
    public void DisplayCameraEvent(bool active)
    {
        // A repeated request must not start the animation again. The flag starts false, so a first
        // call with false does nothing either.
        if (!IsCompletedInitialization() || active == shows_reset_) return;
        shows_reset_ = active;
        reset_button_animator_.Play(active ? "ui_in" : "ui_out");
    }

    public void LockPlaySpeed() => SetSpeedLock(true);
    public void UnlockPlaySpeed() => SetSpeedLock(false);

    public bool Pause() => SetPausing(true, "pause_to_play", PauseEvent);
    public bool Resume() => SetPausing(false, "play_to_pause", ResumeEvent);

    /// <summary>
    /// Steps through the speeds and wraps round: 1 % 3 + 1 = 2, 2 % 3 + 1 = 3, 3 % 3 + 1 = 1. This
    /// stays within the limits because kMinPlaySpeed is 1; with 2, the speed 2 would lead to 4.
    /// </summary>
    public int GetNextSpeed() => play_speed_ % kMaxPlaySpeed + kMinPlaySpeed;

    public bool ChangeSpeed()
    {
        if (!IsCompletedInitialization() || lock_play_speed_) return false;
        play_speed_ = GetNextSpeed();
        speed_text_.Content = $"×{play_speed_}";
        PlayButton("speed_btn", "PointerUp");
        ChangeSpeedEvent?.Invoke(play_speed_);
        return true;
    }

    protected override void Term()
    {
        canvas_ = null;
        is_attached_ = false;
        buttons_.Clear();
        animator_dic_.Clear();
    }

    /// <summary>Finds a behaviour on the node of a name, anywhere below the root.</summary>
    internal static bool FindAny<T>(Node root, string name, out T found) where T : class
    {
        // The log names the behaviour and the node that are missing, which the plain false of the
        // callers would not tell.
        if (!root.TryFindAny(name, out found!)) kx.Log.Error(dna.LogChannel.kCOM, $"{root.Name} has no {typeof(T).Name} named \"{name}\"");
        return found != null;
    }

    bool FindNodes(Node root)
    {
        foreach (var name in (ReadOnlySpan<string>)["ss_root", "back_scale", "next_scale"])
        {
            if (!FindAny(root, name, out Animator animator)) return false;
            animator.Play("ui_in");
        }
        // The last two lookups discard what they find. They prove that the template has its image
        // and its focus animator, which AddMark takes from each copy without a check.
        return FindAny(root, "speed_number", out speed_text_) && FindAny(root, "dl_percent_txt", out remaining_text_) &&
            FindAny(root, "reset_root", out reset_button_animator_) && FindAny(root, "ss_root", out share_root_) &&
            HudCOM.Find(root, "footer_root/gauge", out progress_bar_) &&
            HudCOM.Find(root, "footer_root/gauge/handle_slide_area", out progress_bar_character_rect_) &&
            HudCOM.Find(root, "footer_root/gauge/shot_mark_root/mark_position", out mark_image_root_) &&
            HudCOM.Find(mark_image_root_, "mark_img", out Image _) && HudCOM.Find(mark_image_root_, "mark_img/focus_ef", out Animator _);
    }

    /// <summary>
    /// The lambdas read the events at the moment of the click, so listeners added after Initialize
    /// are heard too.
    /// </summary>
    bool ConnectButtons(Node root)
    {
        (string name, Action click)[] buttons =
        [
            ("replay_close_btn", () => CloseEvent?.Invoke()), ("info_close_btn", () => CloseShotInfoEvent?.Invoke()),
            ("ss_btn", () => ShareScreenEvent?.Invoke()), ("reset_btn", () => ResetCameraEvent?.Invoke()),
            ("next_btn", () => PressMark(ClickNextButtonEvent?.Invoke())), ("back_btn", () => PressMark(ClickBackButtoneEvent?.Invoke())),
            ("pause_btn", () => _ = is_pausing_ ? Resume() : Pause()), ("speed_btn", () => ChangeSpeed()),
        ];
        foreach (var (name, click) in buttons)
        {
            if (!FindAny(root, name, out Button button)) return false;
            buttons_[name] = button;
            button.Clicked += () =>
            {
                if (is_attached_) click();
            };
        }
        // Applies a lock that was set before the button was known, when SetSpeedLock could only
        // store the flag.
        SetSpeedLock(lock_play_speed_);
        return true;
    }

    // A button that can do nothing yet is not shown.
    void SetSpeedLock(bool locked)
    {
        lock_play_speed_ = locked;
        buttons_.GetValueOrDefault("speed_btn")?.Node.Active = !locked;
    }

    void PlayButton(string name, string state)
    {
        // The name must be one that ConnectButtons has stored, or the index throws; the callers
        // therefore check IsCompletedInitialization first.
        if (buttons_[name].TryGet<Animator>(out var animator)) animator.Trigger(state);
    }

    bool SetPausing(bool pausing, string state, Action? notice)
    {
        if (!IsCompletedInitialization()) return false;
        PlayButton("pause_btn", state);
        // Decides what the next click on the pause button does: Resume when true, Pause when
        // false.
        is_pausing_ = pausing;
        notice?.Invoke();
        return true;
    }

    void PressMark(CommandInfo? info)
    {
        // info is null when the owner has no mark to page to.
        if (info == null || ClickMarkDownEvent == null) return;
        ClickMarkDownEvent(info);
        foreach (var (index, (mark, focus)) in animator_dic_)
        {
            // Runs over the whole dictionary, so that the mark that had the focus before goes back
            // to standby.
            focus.Play(index == info.MarkIndex ? "ui_in" : "ui_standby");
            if (index == info.MarkIndex) mark.Index = int.MaxValue;
        }
    }
}
