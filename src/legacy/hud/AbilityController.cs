/*
 * Shows a panel with an ability's picture and two buttons, and reports in each frame which of the
 * buttons is held. Init finds the widgets and attaches their events; SetAbilityAndAppear then
 * looks up the ability and plays the panel in or out. The button callbacks only set the two
 * pressing flags through Hold, and Process turns these into ClickButtonEvent. Showing, hiding and
 * detaching all clear the flags, so that no press outlives the panel.
 */
using com.hud.component;
using static com.ingame.hud.WidgetLookup;
using Tables = rna.ingame.database;

namespace com.ingame.hud;

/// <summary>The panel with which the player steers an ability to the left and right.</summary>
public sealed class AbilityController : Component
{
    const string kAbilityImageName = "abi_controller_icon", kLeftButtonName = "abi_controller_L_btn", kRightButtonName = "abi_controller_R_btn";
    const string kPlayAppearTriggerName = "ability_control_ui_in", kPlayLeaveTriggerName = "ability_control_ui_out";

    /// <summary>
    /// Hold sets the two pressing flags together, and at most one of them is true.
    /// </summary>
    bool is_enabled_, is_appearing_, is_left_pressing_, is_right_pressing_;
    ImageButton? ability_button_, left_button_, right_button_;
    Tables.Ability? database_ability_;
    Canvas? com_hud_;

    /// <summary>Raised in every frame in which a button is held: true for left, false for right.</summary>
    public event Action<bool>? ClickButtonEvent;

    [MemberNotNullWhen(true, nameof(ability_button_), nameof(database_ability_))]
    bool IsSetUp => ability_button_ != null && database_ability_ != null;

    public bool Init(Tables.Ability? database_ability, Canvas? com_hud)
    {
        // A second Init is refused and leaves the first setup as it is.
        if (database_ability == null || com_hud == null || IsSetUp) return false;
        database_ability_ = database_ability;
        com_hud_ = com_hud;
        // The database must be stored by now, because SetEnabled refuses to work until IsSetUp is
        // true.
        if (SetupComponents(com_hud.canvas)) return SetEnabled(true);
        Term();
        return Error("Failed to setup components");
    }

    /// <summary>Shows the panel for an ability that can be steered and has a picture. Any other hides it, and gives false.</summary>
    public bool SetAbilityAndAppear(uint ability_id)
    {
        // An unknown id, an ability that cannot be steered and a missing picture all end in
        // PlayLeave below.
        if (IsSetUp && database_ability_.parameters?.table?.GetValueOrDefault(ability_id) is { } ability && ability.IsOperationMotion() &&
            TryGetThumbnail(ability.thumbnail_id, out var sprite))
        {
            ability_button_.image!.image!.Sprite = sprite;
            ability_button_.SetEnabled(true);
            return PlayAppear();
        }
        PlayLeave();
        return false;
    }

    public bool PlayAppear()
    {
        if (com_hud_ == null) return false;
        // A panel already on screen keeps its held button and does not play its entrance again,
        // even when the ability changes.
        if (is_appearing_) return true;
        Hold(false, false);
        com_hud_.Play(kPlayAppearTriggerName);
        is_appearing_ = true;
        return true;
    }

    public bool PlayLeave()
    {
        if (com_hud_ == null) return false;
        Hold(false, false);
        // The flag keeps a hidden panel from playing its exit, as when two abilities in a row
        // cannot be steered.
        if (is_appearing_) com_hud_.Play(kPlayLeaveTriggerName);
        is_appearing_ = false;
        return true;
    }

    public bool SetEnabled(bool is_enabled)
    {
        if (!IsSetUp) return false;
        // Remembered, so that a later AttachEvent does nothing while the panel is disabled.
        is_enabled_ = is_enabled;
        if (is_enabled) AttachEvent();
        else DetachEvent();
        return true;
    }

    public bool AttachEvent()
    {
        if (IsSetUp && is_enabled_) AttachAll(ability_button_, left_button_, right_button_);
        // True tells only that the panel is set up; a disabled one gives true with nothing
        // attached.
        return IsSetUp;
    }

    /// <summary>A button that is held counts as released, because its release will not be heard.</summary>
    public void DetachEvent()
    {
        DetachAll(ability_button_, left_button_, right_button_);
        Hold(false, false);
    }

    protected override void Process()
    {
        // Since one flag at most is set, false can only mean the right button here.
        if (is_left_pressing_ || is_right_pressing_) ClickButtonEvent?.Invoke(is_left_pressing_);
    }

    protected override void Term()
    {
        // Must come first, while the button fields still refer to the buttons to detach.
        DetachEvent();
        ClickButtonEvent = null;
        ability_button_ = null;
        left_button_ = null;
        right_button_ = null;
        database_ability_ = null;
        com_hud_ = null;
    }

    bool SetupComponents(com.hud.Canvas? canvas)
    {
        if (canvas == null) return Error("canvas not initialized");
        ability_button_ = canvas.FindButton(kAbilityImageName, null);
        left_button_ = canvas.FindButton(kLeftButtonName, () => Hold(true, false), () => Hold(false, false));
        right_button_ = canvas.FindButton(kRightButtonName, () => Hold(false, true), () => Hold(false, false));
        // The errors of all the lookups are checked here at once. The picture stays disabled until
        // an ability is chosen.
        return !canvas.HasSetupError() && ability_button_!.SetEnabled(false);
    }

    bool TryGetThumbnail(uint thumbnail_id, [NotNullWhen(true)] out Sprite? sprite) =>
        (sprite = database_ability_?.thumbnails?.table?.GetValueOrDefault(thumbnail_id)?.sprite?.GetAsset()) != null;

    void Hold(bool left, bool right)
    {
        is_left_pressing_ = left;
        is_right_pressing_ = right;
    }
}
