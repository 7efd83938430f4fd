using rna.ingame.database.ability;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// A ball holds up to three abilities from targets, and that of its character. Each can be played only while it is active, which
// depends on where the ball is and is asked anew in every step.
//
// The player who asks for an ability only has its slot blocked. All players, he too, empty the slot when the command comes back:
// what is left over at the end counts for the score and must be the same everywhere.

public partial class Ball
{
    /// <summary>The order numbers of the abilities that the player of the active ball has asked for.</summary>
    readonly HashSet<int> requested_ = [];

    public bool AddAbility(int user_index, uint ability_id, out int ability_order, out int add_ability_index)
    {
        ability_order = 0;
        add_ability_index = -1;
        return IsInitialized() && ValidBallIndex(user_index)
            && AddAbility(ref balls_[user_index], ability_id, out ability_order, out add_ability_index);
    }

    public bool AddAbility(ref Record ball, uint ability_id, out int ability_order, out int add_ability_index)
    {
        ability_order = 0;
        add_ability_index = -1;
        if (ability_id == kNoAbility) return false;
        ref var ability = ref ball.ability;
        var slot = Array.IndexOf(ability.has_ability_id, kNoAbility);
        if (slot < 0)
        {
            // The oldest ability makes room.
            slot = 0;
            for (var i = 1; i < ability.has_ability_order.Length; i++)
                if (ability.has_ability_order[i] <= ability.has_ability_order[slot]) slot = i;
        }
        ability_order = ability.ability_order++;
        ability.has_ability_id[slot] = ability_id;
        ability.has_ability_order[slot] = ability_order;
        ability.active_ability[slot] = true;
        add_ability_index = slot;
        SetLatestAbility(ref ball, ability_id);
        DoAddAbilityEvent(ref ball, ball.index, ability_id, ability_order, slot);
        return true;
    }

    public bool SetLatestAbility(ref Record ball, uint ability_id)
    {
        if (!TryGetAbility(ability_id, out var row) || row.type == Types.Character) return false;
        ball.ability.latest_ability_id = ability_id;
        return true;
    }

    public bool DoAddAbilityEvent(ref Record ball, int ball_index, uint ability_id, int ability_order, int slot)
    {
        AddAbilityEvent?.Invoke(ball_index, ability_id, ability_order, slot);
        return ForceActivateAbility(ref ball, ability_id, ability_order, ball.ability.active_ability[slot], out ball.ability.active_ability[slot]);
    }

    public bool RemAbility(int user_index, int ability_order) =>
        IsInitialized() && ValidBallIndex(user_index) && RemAbility(ref balls_[user_index], ability_order);

    public bool RemAbility(ref Record ball, int ability_order)
    {
        if (ability_order == Record.kCharacterAbilityOrder)
        {
            ball.ability.character_ability_id = kNoAbility;
            return false;
        }
        var slot = FindSlot(ball, ability_order);
        if (slot >= 0) ball.ability.has_ability_id[slot] = kNoAbility;
        return slot >= 0;
    }

    static int FindSlot(in Record ball, int ability_order)
    {
        for (var i = 0; i < ball.ability.has_ability_id.Length; i++)
            if (ball.ability.has_ability_id[i] != kNoAbility && ball.ability.has_ability_order[i] == ability_order) return i;
        return -1;
    }

    /// <summary>
    /// Empties the slot of an ability that is played. The command names the ability only, and that of a character who repeats the
    /// latest one comes under the repeated name. False when the ball has no such ability.
    /// </summary>
    bool TakeAbility(ref Record ball, uint ability_id)
    {
        requested_.Clear();
        ref var ability = ref ball.ability;
        var slot = Array.IndexOf(ability.has_ability_id, ability_id);
        if (slot >= 0) ability.has_ability_id[slot] = kNoAbility;
        else if (ability.character_ability_id == kNoAbility || ability.character_ability_id != ability_id &&
            !(ability_id == ability.latest_ability_id && TryGetAbility(ability.character_ability_id, out var row) &&
                (row.physical_motion & Motions.LatestHasAbility) != 0)) return false;
        else ability.character_ability_id = kNoAbility;
        return true;
    }

    public bool AddCharacterAbility(ref Record ball)
    {
        var id = ball.character.database.ability;
        if (id == kNoAbility) return false;
        ball.ability.character_ability_id = id;
        ball.ability.active_character_ability = true;
        requested_.Remove(Record.kCharacterAbilityOrder);
        AddCharacterAbilityEvent?.Invoke(ball.index, id);
        return ForceActivateAbility(ref ball, id, 0, true, out ball.ability.active_character_ability);
    }

    public bool RecoveryCharacterAbility(int ball_index) => CheckBall(ball_index) && AddCharacterAbility(ref balls_[ball_index]);

    public bool IsAvaiableRecoveryCharacterAbility(int ball_index, out bool is_avaiable)
    {
        is_avaiable = CheckBall(ball_index) && balls_[ball_index].ability.character_ability_id == kNoAbility;
        return CheckBall(ball_index);
    }

    public bool IsAvaiableRecoveryCharacterAbilityForActive(out bool is_avaiable) =>
        IsAvaiableRecoveryCharacterAbility(active_ball_index_, out is_avaiable);

    public bool ActivateAbilities(ref Record ball)
    {
        ref var ability = ref ball.ability;
        for (var i = 0; i < ability.has_ability_id.Length; i++)
            if (!ActivateAbility(
                ref ball, ability.has_ability_id[i], ability.has_ability_order[i], ability.active_ability[i], false, out ability.active_ability[i]))
                return false;
        return ActivateAbility(ref ball, ability.character_ability_id, 0, ability.active_character_ability,
            false, out ability.active_character_ability);
    }

    public bool CheckActivateAbility(ref Record ball, uint ability_id, int ability_order, bool now_active, out bool new_active) =>
        ActivateAbility(ref ball, ability_id, ability_order, now_active, false, out new_active);

    public bool ForceActivateAbility(ref Record ball, uint ability_id, int ability_order, bool now_active, out bool new_active) =>
        ActivateAbility(ref ball, ability_id, ability_order, now_active, true, out new_active);

    /// <param name="force">Reports the result even when it has not changed.</param>
    public bool ActivateAbility(ref Record ball, uint ability_id, int ability_order, bool now_active, bool force, out bool new_active)
    {
        new_active = now_active;
        if (ability_id == kNoAbility) return true;
        if (!TryGetAbility(ability_id, out var row)) return false;
        var when = row.physical_activation;
        if ((when & Activation.HasLatestAbility) != 0 && ball.ability.latest_ability_id != kNoAbility)
        {
            if (!TryGetAbility(ball.ability.latest_ability_id, out row)) return false;
            when = row.physical_activation;
        }

        ref readonly var now = ref ball.now_physical;
        var active =
            (when & Activation.Ground) != 0 && now.Is(PhysicalStates.Ground) ||
            (when & Activation.Impact) != 0 && now.Is(PhysicalStates.Impact) ||
            (when & Activation.Air) != 0 && now.Is(PhysicalStates.Air) ||
            (when & Activation.HasSpin) != 0 && (ball.aim.horizontal_spin != 0
                ? now.Is(PhysicalStates.Ground | PhysicalStates.Air)
                : ball.aim.vertical_spin != 0 && now.Is(PhysicalStates.Air));
        if (active) active = !now.Has(States.CupIn) && InOBSafeArea(ref ball, out var falls) && !falls;
        if (active == now_active && !force) return true;
        new_active = active;
        UpdateActiveAbilityEvent?.Invoke(ball.index, ability_id, ability_order, active);
        return true;
    }

    public bool IsActiveAbility(ref Record ball, uint ability_id, int ability_order, out bool active)
    {
        active = false;
        if (requested_.Contains(ability_order)) return false;
        var slot = FindSlot(ball, ability_order);
        // A ball may hold the same ability twice. If the one that was pressed has gone, the other one counts.
        if (slot < 0 && ability_id != kNoAbility) slot = Array.IndexOf(ball.ability.has_ability_id, ability_id);
        if (slot >= 0) active = ball.ability.active_ability[slot];
        else if (ability_id != kNoAbility && ability_id == ball.ability.character_ability_id) active = ball.ability.active_character_ability;
        else return false;
        return true;
    }

    /// <summary>Raises the events that show the abilities of the ball, up to the first empty slot.</summary>
    public bool SetupAimingAbility(ref Record ball)
    {
        ref var ability = ref ball.ability;
        for (var i = 0; i < ability.has_ability_id.Length && ability.has_ability_id[i] != kNoAbility; i++)
            DoAddAbilityEvent(ref ball, ball.index, ability.has_ability_id[i], ability.has_ability_order[i], i);
        if (ability.character_ability_id != kNoAbility) AddCharacterAbility(ref ball);
        return true;
    }

    // Questions of the display, the score and the flow of the game.

    public bool HasCharacterAbility(int ball_index, out bool has_ability)
    {
        has_ability = false;
        return CheckBall(ball_index) && HasCharacterAbility(ref balls_[ball_index], out has_ability);
    }

    public bool HasCharacterAbility(ref Record ball, out bool has_ability)
    {
        has_ability = ball.ability.character_ability_id != kNoAbility;
        return true;
    }

    public bool IsAbilitFull(int ball_index, out bool is_ability_full)
    {
        is_ability_full = false;
        return CheckBall(ball_index) && IsAbilitFull(ref balls_[ball_index], out is_ability_full);
    }

    public bool IsAbilitFull(ref Record ball, out bool is_ability_full)
    {
        is_ability_full = Array.IndexOf(ball.ability.has_ability_id, kNoAbility) < 0;
        return true;
    }

    public bool HasTypeAbility(int ball_index, Types ability_type, out bool has)
    {
        has = false;
        return CheckBall(ball_index) && HasTypeAbility(ref balls_[ball_index], ability_type, out has);
    }

    public bool HasTypeAbility(ref Record ball, Types ability_type, out bool has)
    {
        has = Array.Exists(ball.ability.has_ability_id, id => TryGetAbility(id, out var row) && row.type == ability_type);
        return true;
    }

    public bool GetBallHasAbilityCount(int ball_index, out int count)
    {
        count = CheckBall(ball_index) ? balls_[ball_index].ability.has_ability_id.Count(id => id != kNoAbility) : 0;
        return CheckBall(ball_index);
    }

    /// <summary>Hands out the slots themselves, not copies.</summary>
    public bool GetAbilities(int user_index, out uint[]? has_ability_ids, out int[]? has_ability_orders)
    {
        (has_ability_ids, has_ability_orders) = CheckBall(user_index)
            ? (balls_[user_index].ability.has_ability_id, balls_[user_index].ability.has_ability_order) : (null, null);
        return has_ability_ids != null;
    }

    public bool GetAbilitiesForActiveUser(out uint[]? ids, out int[]? orders) => GetAbilities(active_ball_index_, out ids, out orders);

    /// <summary>Whether an ability earns technical points. Base abilities do not.</summary>
    public bool IsTechnicalPointAbility(ref Record ball, uint ability_id, out bool technical_point)
    {
        technical_point = Array.IndexOf(ball.ability.base_ability, ability_id) < 0;
        return true;
    }

    public bool IsTechnicalPointAbilityWithUserId(int user_id, uint ability_id, out bool technical_point)
    {
        technical_point = false;
        return TryGetBall(user_id, out var index) && IsTechnicalPointAbility(ref balls_[index], ability_id, out technical_point);
    }

    public bool IsCancelAbility(ref Record ball, uint ability_id, out bool cancel)
    {
        cancel = ability_id == ball.ability.base_ability[(int)Record.BaseAbility.Cancel];
        return true;
    }

    public bool IsCancelAbilityWithUserId(int user_id, uint ability_id, out bool cancel)
    {
        cancel = false;
        return TryGetBall(user_id, out var index) && IsCancelAbility(ref balls_[index], ability_id, out cancel);
    }

    public bool IsBaseAbility(ref Record ball, uint ability_id, out bool base_ability)
    {
        base_ability = Array.IndexOf(ball.ability.base_ability, ability_id, (int)Record.BaseAbility.Ability1) >= 0;
        return true;
    }

    /// <summary>Whether the ability is one of the ball's two shot types, and which.</summary>
    public bool IsBaseAbility(int ball_index, uint ability_id, out bool base_ability, out Record.BaseAbility base_abilities)
    {
        var type = CheckBall(ball_index)
            ? Array.IndexOf(balls_[ball_index].ability.base_ability, ability_id, (int)Record.BaseAbility.Ability1) : -1;
        base_ability = type > 0;
        base_abilities = base_ability ? (Record.BaseAbility)type : Record.BaseAbility.Cancel;
        return CheckBall(ball_index);
    }

    public bool IsCharacterAbilityWithUserId(int user_id, uint ability_id, out bool character)
    {
        character = TryGetBall(user_id, out _) && TryGetAbility(ability_id, out var row) && row.type == Types.Character;
        return character || TryGetBall(user_id, out _) && TryGetAbility(ability_id, out _);
    }

    public bool GetLatestAbilityId(int ball_index, out uint ability_id)
    {
        ability_id = CheckBall(ball_index) ? balls_[ball_index].ability.latest_ability_id : kNoAbility;
        return CheckBall(ball_index);
    }

    public bool GetBallCurrentAbilityTime(int ball_index, out double time)
    {
        time = CheckBall(ball_index) ? balls_[ball_index].ability.current_ability_time : 0;
        return CheckBall(ball_index);
    }

    public bool IsBallCurrentPlayingFlyAbility(int ball_index, out bool playing)
    {
        playing = CheckBall(ball_index) &&
            balls_[ball_index].ability.first_ability_id == balls_[ball_index].ability.base_ability[(int)Record.BaseAbility.Ability2];
        return CheckBall(ball_index);
    }

    public bool GetBallCurrentPlayAbilityCount(int ball_index, out int count)
    {
        count = CheckBall(ball_index) ? balls_[ball_index].game.current_play_ability_count : 0;
        return CheckBall(ball_index);
    }

    public bool GetBallTotalPlayAbilityCount(int ball_index, out int count)
    {
        count = CheckBall(ball_index) ? balls_[ball_index].game.total_play_ability_count : 0;
        return CheckBall(ball_index);
    }

    public bool GetBallOnlyAbility(int ball_index, out bool only_ability, out uint only_ability_id)
    {
        (only_ability, only_ability_id) = CheckBall(ball_index)
            ? (balls_[ball_index].game.only_ability, balls_[ball_index].game.only_ability_id) : (false, kNoAbility);
        return CheckBall(ball_index);
    }

    public bool BaseAbilityToAbilityId(int ball_index, Record.BaseAbility base_ability, out uint ability_id)
    {
        ability_id = CheckBall(ball_index) ? balls_[ball_index].ability.base_ability[(int)base_ability] : kNoAbility;
        return CheckBall(ball_index);
    }

    public bool AbilityIdToBaseAbility(int ball_index, uint ability_id, out Record.BaseAbility base_ability)
    {
        var slot = CheckBall(ball_index) ? Array.IndexOf(balls_[ball_index].ability.base_ability, ability_id) : -1;
        base_ability = slot < 0 ? Record.BaseAbility.Cancel : (Record.BaseAbility)slot;
        return slot >= 0;
    }

    public bool AbilityIdToBaseAbilityForActiveBall(uint ability_id, out Record.BaseAbility base_ability) =>
        AbilityIdToBaseAbility(active_ball_index_, ability_id, out base_ability);

    static bool PlaysCancelAbility(in Record ball) => ball.ability.active?.id == ball.ability.base_ability[(int)Record.BaseAbility.Cancel];

    bool TryGetAbility(uint ability_id, [NotNullWhen(true)] out Parameter? row)
    {
        row = null;
        return gameplay_parameter.database.ability?.parameters?.table?.TryGetValue(ability_id, out row) == true;
    }
}
