/*
 * Holds the player's shot type and spin, shows them on the buttons and bars what the
 * OperationLimit flags forbid. Init finds the buttons, ties each to its click method and attaches
 * the listeners. A click on a shot type ends in Select, which settles whether spin may stay on
 * before it raises the event. Reset restores the first choice without telling listeners. The item
 * button appears and leaves through its own two methods.
 */
using com.hud.component;
using static com.ingame.hud.Defines.AnimationTrigger;
using static com.ingame.hud.WidgetLookup;
using Motions = dna.ingame.Avatar.Motions;
using OperationLimit = state.ingame.GamePlay.OperationLimit;

namespace com.ingame.hud;

/// <summary>The buttons for shot, spin, shot type and items. They keep the player's choices within the limits of the game.</summary>
public sealed class Button : Component
{
    const string kRootName = "footer_buttom_root";

    Node? root_;
    /// <summary>
    /// item_button_appeared_ makes the item button's two animations take turns, so neither is
    /// played twice in a row.
    /// </summary>
    bool enabled_, item_button_appeared_, is_spin_;
    Motions shot_type_;
    OperationLimit operation_limit_;
    com.hud.component.Text? num_item_text_;
    ImageButton? shot_button_, spin_button_, golo_button_, fly_button_, item_button_;
    Canvas? com_hud_;

    public event Action? ClickShotButtonEvent, ClickItemButtonEvent;
    /// <summary>Whether spin is on now. Not raised when a change of the shot type switches it off.</summary>
    public event Action<bool>? ClickSpinButtonEvent;
    public event Action<Motions>? ClickShotTypeButtonEvent;

    [MemberNotNullWhen(true, nameof(spin_button_), nameof(golo_button_), nameof(fly_button_), nameof(com_hud_))]
    bool IsSetUp => spin_button_ != null && golo_button_ != null && fly_button_ != null && com_hud_ != null;

    bool IsFlyLimited => operation_limit_.HasFlag(OperationLimit.FlyShoot);
    /// <summary>
    /// The answer depends on the type chosen at the moment: with FlySpin as the only limit, spin is
    /// barred for Fly and free for Golo.
    /// </summary>
    bool IsSpinLimited => operation_limit_.HasFlag(shot_type_ == Motions.Fly ? OperationLimit.FlySpin : OperationLimit.GoloSpin);

    public bool Init(Canvas? com_hud, OperationLimit operation_limit)
    {
        if (com_hud == null || IsSetUp) return false;
        com_hud_ = com_hud;
        operation_limit_ = operation_limit;
        if (SetupComponents(com_hud.canvas)) return SetEnabled(true);
        // Drops the buttons that were found, so IsSetUp is false and Init may be tried again.
        Term();
        return Error("Failed to setup components");
    }

    public override bool InitialState() => Reset();

    /// <summary>Goes back to the rolling shot without spin.</summary>
    public bool Reset()
    {
        is_spin_ = false;
        // Set before the animations below, because IsSpinLimited looks at it.
        shot_type_ = Motions.Golo;
        golo_button_?.PlayAnimation(kPressed);
        fly_button_?.PlayAnimation(IsFlyLimited ? kDisabled : kNormal);
        spin_button_?.PlayAnimation(IsSpinLimited ? kDisabled : kNormal);
        return true;
    }

    public bool SetEnabled(bool enabled)
    {
        if (!IsSetUp) return false;
        // Stored first, because AttachEvent looks at it.
        enabled_ = enabled;
        return enabled ? AttachEvent() : DetachEvent();
    }

    public bool AttachEvent()
    {
        // While the buttons are switched off this attaches nothing, yet the result is still true
        // once they are set up.
        if (IsSetUp && enabled_) AttachAll(shot_button_, spin_button_, golo_button_, fly_button_, item_button_);
        return IsSetUp;
    }

    public bool DetachEvent()
    {
        DetachAll(shot_button_, spin_button_, golo_button_, fly_button_, item_button_);
        return IsSetUp;
    }

    public bool SetVisible(bool visible)
    {
        if (!IsInitialized() || root_ == null) return false;
        root_.Active = visible;
        return true;
    }

    /// <summary>Shows the item button, unless there are no items or it is shown already.</summary>
    public bool PlayAppearItemButton(int num_item)
    {
        if (!IsSetUp) return false;
        // The number is written only as the button comes in, so showing a new count takes a
        // PlayLeaveItemButton first.
        if (num_item < 1 || item_button_appeared_) return true;
        num_item_text_?.SetContent($"{num_item}");
        com_hud_.Play("side_item_ui_in");
        item_button_appeared_ = true;
        return true;
    }

    public bool PlayLeaveItemButton()
    {
        if (!IsSetUp) return false;
        if (item_button_appeared_) com_hud_.Play("side_item_ui_out");
        item_button_appeared_ = false;
        return true;
    }

    public Motions GetShootType() => shot_type_;

    /// <summary>
    /// Like the other public click methods, it works when called directly even while the buttons
    /// are switched off, since enabled_ governs only the listeners.
    /// </summary>
    public void ClickShotButton()
    {
        if (IsSetUp) ClickShotButtonEvent?.Invoke();
    }

    public void ClickSpinButton()
    {
        if (!IsSetUp || IsSpinLimited) return;
        // Flipped first, so the animations and the event below give the new state.
        is_spin_ = !is_spin_;
        spin_button_.PlayAnimation(is_spin_ ? kPressed : kPointerUp);
        com_hud_.Play(is_spin_ ? "button_in" : "button_out");
        ClickSpinButtonEvent?.Invoke(is_spin_);
    }

    public void ClickGoloButton()
    {
        // A click on the type already chosen does nothing, so the event marks real changes only.
        if (!IsSetUp || shot_type_ == Motions.Golo) return;
        golo_button_.PlayAnimation(kPressed);
        // A barred fly button keeps its disabled look instead of seeming free.
        if (!IsFlyLimited) fly_button_.PlayAnimation(kPointerUp);
        Select(Motions.Golo);
    }

    public void ClickFlyButton()
    {
        if (!IsSetUp || shot_type_ == Motions.Fly || IsFlyLimited) return;
        golo_button_.PlayAnimation(kPointerUp);
        fly_button_.PlayAnimation(kPressed);
        Select(Motions.Fly);
    }

    protected override void Term()
    {
        // Needs the button fields, so it comes before they are cleared.
        DetachEvent();
        ClickShotButtonEvent = null;
        ClickSpinButtonEvent = null;
        ClickShotTypeButtonEvent = null;
        shot_button_ = null;
        spin_button_ = null;
        golo_button_ = null;
        fly_button_ = null;
        item_button_ = null;
        com_hud_ = null;
    }

    bool SetupComponents(com.hud.Canvas? canvas)
    {
        if (canvas == null) return false;
        root_ = canvas.GetEngineComponent<Node>(kRootName);
        canvas.FindText("side_btn_item_txt", "アイテム");
        num_item_text_ = canvas.FindText("side_btn_item_number", "0");
        shot_button_ = canvas.FindButton(PathOf("left", "shot"), ClickShotButton);
        spin_button_ = canvas.FindButton(PathOf("left", "spin"), ClickSpinButton);
        golo_button_ = canvas.FindButton(PathOf("right", "golo"), ClickGoloButton);
        fly_button_ = canvas.FindButton(PathOf("right", "fly"), ClickFlyButton);
        item_button_ = canvas.FindButton("side_btn_item", ClickItemButton);
        return !canvas.HasSetupError();

        // PathOf("left", "shot") gives
        // footer_buttom_root/footer_root_left/controller_btn_shot_root/controller_btn_shot.
        static string PathOf(string side, string name) => $"{kRootName}/footer_root_{side}/controller_btn_{name}_root/controller_btn_{name}";
    }

    void Select(Motions shot_type)
    {
        // Changed first, so that IsSpinLimited answers for the new type. With FlySpin as the only
        // limit, going to Fly with spin on turns spin off and disables its button; going back to
        // Golo frees the button, but spin stays off.
        shot_type_ = shot_type;
        if (IsSpinLimited) is_spin_ = false;
        spin_button_!.PlayAnimation(IsSpinLimited ? kDisabled : is_spin_ ? kPressed : kNormal);
        // Raised last, so a listener that calls GetShootType gets the new type.
        ClickShotTypeButtonEvent?.Invoke(shot_type);
    }

    void ClickItemButton()
    {
        item_button_?.PlayAnimation(kPointerUp);
        // The button stays and its number is unchanged; what a click uses up is left to the
        // listeners.
        ClickItemButtonEvent?.Invoke();
    }
}
