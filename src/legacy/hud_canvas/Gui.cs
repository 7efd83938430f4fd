using Motions = dna.ingame.Avatar.Motions;

namespace com.ingame.hud.legacy;

/// <summary>
/// The older HUD that is one canvas. It decides nothing about the game: it reports what the player does and shows what it is told.
/// Its owner loads it, calls <see cref="InitialState"/> and <see cref="SetVisible"/>, and brings it in with <see cref="SetTransition"/>.
/// </summary>
public sealed partial class Gui : gui.CanvasBase
{
    public const string PrefabPath = "gui_prefab/ingame/ingame_ui";

    bool has_begun_setup_;

    public event Action? complete_first_in_event_, complete_exit_event_;
    /// <summary>The power of the shot, from 0 to 1.</summary>
    public event Action<float>? selected_power_event_;
    public event Action<bool>? update_camera_mode_event_;
    /// <summary>One fine step of the direction: true to the left, false to the right.</summary>
    public event Action<bool>? adjust_guide_event_;
    /// <summary>The wheel's angle in radians. It is never wrapped, and jumps by a full turn when a drag passes straight below the middle.</summary>
    public event Action<float>? update_guide_event_;
    /// <summary>The horizontal and the vertical spin, from −6 to 6; positive is right and up.</summary>
    public event Action<sbyte, sbyte>? update_spin_event_;
    public event Action<Motions>? update_shoot_type_event_;
    /// <summary>The key and the order number of the ability that was pressed.</summary>
    public event Action<uint, int>? selected_slot_event_;
    public event Action? selected_yale_event_;
    public event Action<bool>? update_pause_event_;
    /// <summary>True when the gauge opens, false when the player backs out of it.</summary>
    public event Action<bool>? update_touch_disable_event_;
    public event Action? start_shot_operation_, cancel_shot_operation_;

    public bool IsLoaded() => condition is Conditions.AfterLoad or Conditions.Process;

    /// <summary>Shows or hides the canvas; its animator rests while it is hidden.</summary>
    public void SetVisible(bool visible)
    {
        if (canvas_base_animator_ == null || canvas_base_canvas_ == null) return;
        canvas_base_animator_.Enabled = visible;
        canvas_base_canvas_.SetVisible(visible);
    }

    /// <summary>Switches the wheel, the buttons for shot type and spin, and the first three slots.</summary>
    public bool SetShotUIActive(bool is_active) =>
        SetActive(is_active, handle_handle_, handle_shoot_) &&
        SetActive(is_active, shoot_type_fly_, shoot_type_goro_, shoot_type_left_, shoot_type_right_, spin_button_, spin_off_) &&
        SetSlotShotUIActive(is_active);

    public override bool InitialState()
    {
        set_screen_orientation_ = false;
        screen_orientation_vertical_ = true;
        check_first_in_ = false;
        check_exit_ = false;
        SetYaleVisible(false);
        SetScore(0);
        SetGuideVisible(false);
        ResetGuideRepeat();
        ResetSpin(false);
        ResetGauge(false);
        ResetButton(false);
        if (!AllClearSlot()) return false;
        pause_mode_ = false;
        handle_angle_ = handle_camera_angle_ = 0;
        SetCameraZoomSlider(kDefaultSliderZoomRatio, false);
        return SetWindVisible(false) && SetWindPower(0);
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabPath;
        return true;
    }

    protected override bool LoadRequest() => base.LoadRequest() && LoadRequestWind();

    protected override bool WaitLoading()
    {
        if (!base.WaitLoading() || !WaitLoadingWind()) return false;
        // The set-up makes copies and adds handlers, so it runs once, even when an assertion has ended it.
        if (has_begun_setup_) return FailLoading();
        has_begun_setup_ = true;
        return SetupCanvas() && SetupWind() || FailLoading();
    }

    // The checks use the mode that was read at the start of the frame.
    protected override void Process()
    {
        CheckTransitionType();
        if (set_screen_orientation_) set_screen_orientation_ = CheckScreenOrientation();
        CheckCompletion();
        UpdateShootTypeButton();
        UpdateGuideRepeat();
        UpdateSlot();
        UpdateGauge();
        UpdateScore();
        UpdateWind();
        UpdateCameraZoomSlider();
        CheckClickGuardCameraModeButton();
    }

    protected override void Term()
    {
        TermEvent();
        TermHeader();
        TermSpin();
        TermGauge();
        TermButton();
        TermSlot();
        TermPause();
        TermWind();
        repeat_ui_ = null;
        guide_left_.image = null;
        guide_right_.image = null;
        handle_handle_ = null;
        handle_shoot_ = null;
        camera_zoom_slider_ = null;
        base.Term();
    }

    bool SetupCanvas() =>
        SetupHeader() && SetupGuide() && SetupSpin() && SetupGauge() && SetupButton() && SetupSlot() && SetupPause() &&
        SetupCustomComponent() && SetupAnimationEvent() && SetupHandle() && SetupCameraZoomSlider();

    void TermEvent()
    {
        complete_first_in_event_ = complete_exit_event_ = selected_yale_event_ = start_shot_operation_ = cancel_shot_operation_ = null;
        update_camera_mode_event_ = adjust_guide_event_ = update_pause_event_ = update_touch_disable_event_ = null;
        selected_power_event_ = update_guide_event_ = null;
        update_spin_event_ = null;
        update_shoot_type_event_ = null;
        selected_slot_event_ = null;
    }

    bool Find(string name, [NotNullWhen(true)] out Image? image) => (image = canvas_base_canvas_!.GetImage(name)) != null;
    bool Find(string name, [NotNullWhen(true)] out Text? text) => (text = canvas_base_canvas_!.GetText(name)) != null;

    /// <summary>Finds the images with these names, or none of them.</summary>
    bool FindAll(ReadOnlySpan<string> names, out Image[] images)
    {
        images = [];
        var found = new Image[names.Length];
        for (var i = 0; i < names.Length; i++)
            if (!Find(names[i], out found[i]!)) return false;
        images = found;
        return true;
    }

    bool OnButton(string name, Action click) => canvas_base_canvas_!.AddButtonClickEvent(name, click, GuiUtility.SelectSound);

    static void OnPress(Image image, Action press) => image.Node.Add<EventPointerDownBase>().on_pointer_down_ = _ => press();
    static void OnClick(Image image, Action click) => image.Node.Add<EventPointerClickBase>().on_pointer_click_ = _ => click();

    /// <summary>Switches these widgets, but not their nodes.</summary>
    static void Show(bool visible, params ReadOnlySpan<Widget?> widgets)
    {
        foreach (var widget in widgets) widget?.Enabled = visible;
    }

    /// <summary>Switches the nodes of these widgets, or none when one is missing.</summary>
    static bool SetActive(bool is_active, params Widget?[] widgets)
    {
        if (widgets.Contains(null)) return false;
        foreach (var widget in widgets) widget!.Node.Active = is_active;
        return true;
    }
}
