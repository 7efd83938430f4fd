using rna;
using rna.ingame.database.ability;
using Zarvo.Engine;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The abilities that the ball can still use: a small row while aiming, which spreads into buttons during the shot.</summary>
public sealed class Ability : Component
{
    const int kCharacterSlot = 3;

    readonly Slot[] _slots =
    [
        new("ability_01", "abilitylist_01_root", "ability_1_color"),
        new("ability_02", "abilitylist_02_root", "ability_2_color"),
        new("ability_03", "abilitylist_03_root", "ability_3_color"),
        new("ability_character", "abilitylist_chara_root", "ability_character_color"),
    ];

    /// <summary>While aiming every slot is lit, whether its ability can be used or not.</summary>
    bool _force_active;

    /// <summary>Raised by a tap on a slot, with the ability's id and the order in which the ball took it.</summary>
    public event Action<uint, int>? RequestPlayAbilityEvent;

    public void NotifyStartAiming()
    {
        if (!IsInitialized()) return;
        // A replay, and a battle that is caught up on, plays abilities without a tap on their slots.
        foreach (var (index, slot) in _slots.Index())
            if (slot.filled && !IsHeld(index, slot.ability_id)) Empty(slot);
        ForceActive(true);
    }

    public void NotifyStartSimulate()
    {
        if (!IsInitialized()) return;
        ForceActive(false);
        _main_animator.Trigger("ability_spread");
        AttachButtons();
    }

    public void NotifyCompletedSimulate()
    {
        if (!IsInitialized()) return;
        _main_animator.Trigger("ability_spread_out");
        foreach (var slot in _slots) slot.button.SetDeactive();
    }

    public void NotifyAddAbility(int ability_index, uint ability_id, int ability_order)
    {
        if (ability_index is >= 0 and < kCharacterSlot) SetSlot(ability_id, ability_order, _slots[ability_index]);
    }

    public void NotifyAddCharacterAbility(uint ability_id) => SetSlot(ability_id, -1, _slots[kCharacterSlot]);

    /// <summary>
    /// The game has accepted an ability, and a slot becomes empty. The ball hears only which ability it plays, so of equal ones it gives up
    /// the first, whichever was tapped. An ability that repeats another one is played as that.
    /// </summary>
    public void NotifyPlayAbility(uint ability_id, int ability_order)
    {
        var played = ability_id;
        var row = gameplay_parameter.database.ability?.parameters?.table?.GetValueOrDefault(ability_id);
        if (row?.physical_motion.HasFlag(Motions.LatestHasAbility) == true)
            ball?.GetLatestAbilityId(gameplay_parameter.user.mine_user_index, out played);
        var slot = Array.Find(_slots, slot => slot.ability_id == played) ?? Array.Find(_slots, slot => slot.Holds(ability_id, ability_order));
        if (slot is { filled: true }) Empty(slot);
    }

    public void NotifyUpdateActiveAbility(int ball_index, uint ability_id, int ability_order, bool active)
    {
        if (!IsInitialized() || gameplay_parameter.database.ability?.parameters?.table?.GetValueOrDefault(ability_id) is not { } row) return;
        var slot = row.type == rna.ingame.database.ability.Types.Character
            ? _slots[kCharacterSlot]
            : Array.Find(_slots, slot => slot.Holds(ability_id, ability_order));
        if (slot == null) return;
        slot.active = active;
        UpdateActiveSlot(slot);
    }

    public override bool InitialState()
    {
        if (IsInitialized()) Array.ForEach(_slots, Empty);
        NotifyCompletedSimulate();
        return true;
    }

    protected override void SetInteractable(bool interactable)
    {
        foreach (var slot in _slots) slot.SetInteractable(interactable && slot.filled);
    }

    protected override bool InternalSetupPhase() =>
        AddSetup(() => SetAnimationInfo("ability_list", Triggers.AbilityUiIn, Triggers.AbilityUiOut) && Array.TrueForAll(_slots, FindNodes));

    bool FindNodes(Slot slot)
    {
        if (!Find("ability_button_root/ability_button/" + slot.node, out Node node) || !Find(node, "button", out slot.button) ||
            !Find(node, "button", out slot.button_image) || !Find(node, "thumbnail", out slot.thumbnail)) return false;
        slot.button_image.TakesTouches = false;
        slot.thumbnail.Enabled = false;
        slot.button.SetId(Array.IndexOf(_slots, slot));
        slot.button.ClickEvent += OnClick;
        return true;
    }

    void OnClick(int index)
    {
        if (_slots[index] is { filled: true } slot) RequestPlayAbilityEvent?.Invoke(slot.ability_id, slot.ability_order);
        AttachButtons();
    }

    void SetSlot(uint ability_id, int ability_order, Slot slot)
    {
        if (!IsInitialized() || ability_id == UniqueObject.kInvalidID) return;
        slot.thumbnail.Sprite = Ready<renderer.thumbnail.Ability>(COMs.RendererThumbnailAbility) is { } pictures
            && pictures.GetTexture(ability_id, out var picture) ? new(picture) : null;
        slot.thumbnail.Enabled = slot.thumbnail.Sprite != null;
        slot.ability_id = ability_id;
        slot.ability_order = ability_order;
        _main_animator.Trigger(slot.trigger + "_in");
        AttachButtons();
    }

    bool IsHeld(int index, uint ability_id)
    {
        var own = gameplay_parameter.user.mine_user_index;
        if (ball is not { } balls) return false;
        return index == kCharacterSlot ? balls.HasCharacterAbility(own, out var has) && has
            : balls.GetAbilities(own, out var ids, out _) && ids![index] == ability_id;
    }

    void Empty(Slot slot)
    {
        slot.ability_id = UniqueObject.kInvalidID;
        slot.thumbnail.Enabled = false;
        slot.SetInteractable(false);
        _main_animator.Trigger(slot.trigger + "_out");
    }

    void ForceActive(bool force)
    {
        _force_active = force;
        Array.ForEach(_slots, UpdateActiveSlot);
    }

    void UpdateActiveSlot(Slot slot)
    {
        if (!slot.filled) return;
        // The layer is the grey over the slot: out means lit.
        _animator_controller.BlendPlayWithState(
            _main_animator.LayerOf(slot.color_layer), _force_active || slot.active ? AnimatorController.States.Out : AnimatorController.States.In);
        slot.SetInteractable(slot.active);
    }

    void AttachButtons()
    {
        foreach (var slot in _slots)
        {
            if (slot.filled) slot.button.SetActive();
            else slot.button.SetDeactive();
        }
    }

    sealed record Slot(string trigger, string node, string color_layer)
    {
        public ImageButton button = null!;
        public Image button_image = null!, thumbnail = null!;
        public uint ability_id = UniqueObject.kInvalidID;
        public int ability_order;
        /// <summary>The game would accept the ability now.</summary>
        public bool active;

        public bool filled => ability_id != UniqueObject.kInvalidID;

        public bool Holds(uint id, int order) => ability_id == id && ability_order == order;

        public void SetInteractable(bool interactable)
        {
            button.SetInteractable(interactable);
            button_image.TakesTouches = interactable;
        }
    }
}
