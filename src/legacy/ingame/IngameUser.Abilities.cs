using rna.ingame.database.ability;
using BaseAbility = state.ingame.User.BaseAbility;
using Record = state.ingame.User;
using ShootType = dna.ingame.Avatar.Motions;

namespace com.ingame;

// The slots in which a user holds abilities, and the phases of the one in use: start, action, end.
public sealed partial class User
{
    const float kAbilityStartSeconds = 0.2f, kAbilityEndSeconds = 0.1f;

    public delegate void OnUpdateTargetTransform(int user_index, Vector3 character_position, Quat character_orientation, double target_scale);

    /// <summary>The user's index, the ability's id, and the centre of the character.</summary>
    public event Action<int, uint, Node?>? StartAbilityEvent;
    /// <summary>The user's index and the ability's id: when its life time is over, and 0.1 s later.</summary>
    public event Action<int, uint>? StopAbilityEvent, EndAbilityEvent;
    public event Action<int>? CancelAbilityEvent;
    public event OnUpdateTargetTransform? UpdateTargetTransformEvent;

    /// <summary>Takes the first empty slot, or else that of the oldest ability; among equally old ones the last.</summary>
    public bool AddAbility(int user_index, uint ability_id, out int ability_order, out int slot_index)
    {
        ability_order = 0;
        slot_index = -1;
        ref var ability = ref Get(user_index).ability;
        if (ability_id == kEmpty || ability is not { has_ability_id: [_, ..] ids, has_ability_order: { } orders }) return false;
        slot_index = Array.IndexOf(ids, kEmpty);
        if (slot_index < 0) slot_index = Array.LastIndexOf(orders, orders.Min());
        ids[slot_index] = ability_id;
        orders[slot_index] = ability_order = ability.ability_order++;
        if (TypeOf(ability_id) is not (null or Types.Character)) ability.latest_ability_id = ability_id;
        return true;
    }

    public bool RemAbility(int user_index, int ability_order)
    {
        var user = Get(user_index);
        var ids = SlotsOf(user);
        for (var i = 0; i < ids.Length; i++)
        {
            if (ids[i] == kEmpty || user.ability.has_ability_order![i] != ability_order) continue;
            ids[i] = kEmpty;
            return true;
        }
        return false;
    }

    /// <summary>Packs the abilities to the front, those of the character first, and drops unknown ones. The order numbers stay in place.</summary>
    public bool TidyAbility(int user_index)
    {
        var ids = SlotsOf(Get(user_index));
        uint[] held = [.. ids.Where(id => TypeOf(id) != null).OrderBy(id => TypeOf(id) != Types.Character)];
        Array.Fill(ids, kEmpty);
        held.CopyTo(ids, 0);
        return true;
    }

    public bool HasTypeAbility(int user_index, Types type, out bool has)
    {
        has = SlotsOf(Get(user_index)).Any(id => TypeOf(id) == type);
        return true;
    }

    public bool IsAbilitFull(int user_index, out bool full)
    {
        full = !SlotsOf(Get(user_index)).Contains(kEmpty);
        return true;
    }

    /// <summary>Gives the user the ability of its character.</summary>
    public bool RecoveryCharacterAbility(int user_index, out uint ability_id, out int ability_order, out int slot_index)
    {
        ability_id = Get(user_index).character.database?.ability ?? kEmpty;
        return AddAbility(user_index, ability_id, out ability_order, out slot_index);
    }

    public bool IsAvaiableRecoveryCharacterAbility(int user_index, out bool available)
    {
        available = IsAbilitFull(user_index, out var full) && !full && HasTypeAbility(user_index, Types.Character, out var has) && !has;
        return true;
    }

    /// <summary>Starts the phases of the ability that the owner has made the record's active one.</summary>
    public bool PlayAbility(int user_index, uint ability_id)
    {
        var user = Get(user_index);
        if (user.ability.active == null) return false;
        if (!IsBase(user, ability_id, BaseAbility.Cancel))
        {
            user.ability.phase = AbilityStartPhase;
            user.ability.use_phase = true;
        }
        StartAbilityEvent?.Invoke(user_index, ability_id, user.character.center);
        return true;
    }

    /// <summary>Answers a request to cancel that stands in the record's state. False when there is none.</summary>
    public bool CancelAbility(int user_index)
    {
        var user = Get(user_index);
        if (user.ability.active == null || !user.now_physical.state.HasFlag(Record.States.CancelAbility)) return false;
        user.now_physical.state &= ~Record.States.CancelAbility;
        CancelAbilityEvent?.Invoke(user_index);
        return true;
    }

    /// <summary>Ends the phases and takes back what the ability did to the character.</summary>
    public void CancelAbility(Record user)
    {
        ResetOffsets(ref user.character);
        user.ability.phase = null;
        PublishTransforms(user);
        CancelAbilityEvent?.Invoke(user.index);
    }

    /// <summary>Whether the active ability is the character's own, and not one of its two shots.</summary>
    public bool IsCharacterAbility(Record? user, out bool character_ability)
    {
        character_ability = false;
        if (user?.ability is not { active: { } active, base_ability: not null }) return false;
        character_ability = active.type == Types.Character && ShootTypeOf(user, active.id) == ShootType.Unknown;
        return true;
    }

    /// <summary>Whether the ability is one of the user's two shots, and which.</summary>
    public bool IsBaseAbility(int user_index, uint ability_id, out ShootType shoot_type) =>
        (shoot_type = Find(user_index) is { } user ? ShootTypeOf(user, ability_id) : ShootType.Unknown) != ShootType.Unknown;

    /// <summary>When the record asks for it, takes the direction of activation from the ball's horizontal motion.</summary>
    public bool CheckDirectionToActivate(Record? user)
    {
        if (user == null) return false;
        if (!user.ability.state.HasFlag(Record.AbilityStates.UpdateDirectionToActivate)) return true;
        user.ability.state &= ~Record.AbilityStates.UpdateDirectionToActivate;
        var direction = user.now_physical.linear_velocity with { y = 0 };
        return !direction.SafeNormalize() || SetDirectionToActivate(user, direction);
    }

    public bool SetDirectionToActivate(Record? user, Vector3 direction)
    {
        if (user != null) user.ability.direction_to_activate = direction;
        return user != null;
    }

    static uint[] SlotsOf(Record user) => user.ability.has_ability_id ?? [];

    static bool IsBase(Record user, uint ability_id, BaseAbility which) => user.ability.base_ability?[(int)which] == ability_id;

    static ShootType ShootTypeOf(Record user, uint ability_id) =>
        IsBase(user, ability_id, BaseAbility.Ability1) ? ShootType.Golo
        : IsBase(user, ability_id, BaseAbility.Ability2) ? ShootType.Fly : ShootType.Unknown;

    /// <summary>Null for an id without a row.</summary>
    Types? TypeOf(uint ability_id) => database_ability_?.parameters?.table?.GetValueOrDefault(ability_id)?.type;

    void AbilityStartPhase(Record user)
    {
        if (!KeepsAbility(user, out _)) return;
        if (user.ability.step_time >= kAbilityStartSeconds) user.ability.phase = AbilityActionPhase;
        PublishTransforms(user);
    }

    void AbilityActionPhase(Record user)
    {
        if (!KeepsAbility(user, out var active)) return;
        if (active.physical_ability_life_time < user.ability.step_time && !active.physical_motion.HasFlag(Motions.NoneEndAbility))
        {
            StopAbilityEvent?.Invoke(user.index, active.id);
            user.ability.phase = AbilityEndPhase;
        }
        PublishTransforms(user);
    }

    void AbilityEndPhase(Record user)
    {
        if (!KeepsAbility(user, out var active)) return;
        if (user.ability.step_time - active.physical_ability_life_time >= kAbilityEndSeconds)
        {
            user.ability.phase = null;
            if (!active.physical_motion.HasFlag(Motions.NoneEndAbility)) EndAbilityEvent?.Invoke(user.index, active.id);
        }
        PublishTransforms(user);
    }

    /// <summary>Cancels when the record has lost its active ability.</summary>
    bool KeepsAbility(Record user, [NotNullWhen(true)] out Parameter? active)
    {
        active = user.ability.active;
        if (active == null) CancelAbility(user);
        return active != null;
    }

    void PublishTransforms(Record user)
    {
        var position = user.now_physical.position;
        var orientation = user.now_physical.orientation;
        SetForceRenderTransform(user.index, position, orientation);
        if (UpdateTargetTransformEvent == null) return;
        user.character.target_position = position;
        UpdateTargetTransformEvent(user.index, position, orientation, user.character.target_scale);
    }
}
