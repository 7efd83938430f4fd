/*
 * Sets up and resets the users' records, moves their balls and drives their timed behaviour.
 * InitUser must come first, then InitialState. Methods such as LookDirection,
 * PlayActingToMovingPoint and PlayAbility store a phase, a delegate, in the record; Process calls
 * the stored phases on every run, and a phase replaces or clears itself when its time is up.
 * SetTransform changes the record and shows the result, while SetForceRenderTransform only shows
 * it; both end in UpdateTransformEvent.
 */
using rna.ingame.database.rule;
using Record = state.ingame.User;
using Tables = rna.ingame.database;

namespace com.ingame;

/// <summary>
/// Looks after the balls of a game. All state lies in the records that its owner hands over and advances between the calls; what can
/// be seen leaves as events.
/// </summary>
public sealed partial class User : Component
{
    /// <summary>
    /// Marks a free ability slot, and also stands for no territory and no obstacle.
    /// </summary>
    const uint kEmpty = rna.UniqueObject.kInvalidID;

    Tables.Ability? database_ability_;
    Tables.GamePlay? database_gameplay_;
    rna.map.Set? rna_map_;
    Record[]? state_user_;
    state.ingame.GamePlay? state_gameplay_;

    /// <summary>
    /// The values are those to show and can differ from the record's present ones: TurningPhase
    /// passes the position of start_physical.
    /// </summary>
    public delegate void OnUpdateTransform(int user_index, Vector3 position, Quat orientation, double diameter);

    public event OnUpdateTransform? UpdateTransformEvent;
    /// <summary>The user's index and life.</summary>
    public event Action<int, int>? UpdateLife;

    /// <param name="database_gameplay">May be null; power-ups then change nothing.</param>
    public bool InitUser(
        Tables.Ability? database_ability, Tables.GamePlay? database_gameplay, rna.map.Set? rna_map, Record[]? state_user,
        state.ingame.GamePlay? state_gameplay)
    {
        // Unlike the records, the gameplay table is not checked, since GetShootPower copes without
        // it.
        Morsk.Assert(database_ability != null && rna_map != null && state_user != null && state_gameplay != null, "invalid variables");
        database_ability_ = database_ability;
        database_gameplay_ = database_gameplay;
        rna_map_ = rna_map;
        state_user_ = state_user;
        state_gameplay_ = state_gameplay;
        return true;
    }

    /// <summary>Resets every record and puts its ball on its start point.</summary>
    public override bool InitialState()
    {
        if (state_gameplay_ == null || state_user_ == null) return false;
        foreach (var (index, user) in state_user_.Index())
        {
            // Phases receive only the record, so they take the index for their events from here.
            user.index = index;
            user.life = state_gameplay_.user_life_capacity;
            user.stroke_count = 0;
            ref var start = ref user.start_physical;
            start.state = 0;
            // The position is the ball's centre. Raised by the radius, the ball rests on the
            // point: a point at height 0 and a radius of 0.5 give 0.5.
            start.position = GetStartPoint(index) + Vector3.up * user.radius;
            start.orientation = Quat.identity;
            start.front = Vector3.front;
            start.right = Vector3.right;
            start.up = Vector3.up;
            start.linear_velocity = start.external_linear_velocity = start.horizontal_velocity = start.horizontal_direction = Vector3.zero;
            start.horizontal_velocity_length = 0;
            start.duration = 0;
            start.brake_power = 0;
            // Comes after all of start is filled in. With equal durations of 0 before and now,
            // DispatchEvent sees neither a landing nor a departure from the ground.
            user.now_physical = user.prev_physical = start;
            user.aim.horizontal_spin = user.aim.vertical_spin = 0;

            // AddAbility finds a free slot by this id. Old order numbers may stay, because it
            // overwrites the one belonging to the slot it fills. A null array gives an empty span
            // and is passed over.
            user.ability.has_ability_id.AsSpan().Fill(kEmpty);
            user.ability.latest_ability_id = user.item.ability_id = user.last_occupied_territory = kEmpty;
            user.obstacle.last_contact_obstacle_index = kEmpty;
            user.obstacle.last_contact_obstacle_type = default;
            user.occupied_territory.AsSpan().Clear();
            user.acquired_target.AsSpan().Clear();
            ResetOffsets(ref user.character);
            // Drops a turn, hop or ability under way without raising CancelAbilityEvent.
            user.phase = user.ability.phase = null;
            user.item.used = user.ability.use_phase = user.ability.use_character_ability = false;
        }
        return true;
    }

    /// <summary>The life stays between zero and the game's capacity.</summary>
    public bool AddLife(int user_index, int amount)
    {
        var user = Get(user_index);
        // With a capacity of 3, a life of 2 and an amount of 5 give 3. The event follows even when
        // the life has not changed. The capacity must not be negative, or Clamp throws.
        user.life = Math.Clamp(user.life + amount, 0, state_gameplay_!.user_life_capacity);
        UpdateLife?.Invoke(user_index, user.life);
        ScoreBoard.Write(global::debug.MultiplayScoreBoard.user_life, user_index, user.life);
        return true;
    }

    public bool SetPosition(int user_index, Vector3 position) => SetTransform(user_index, position, Get(user_index).now_physical.orientation);

    public bool SetTransform(int user_index, Vector3 position, Quat orientation)
    {
        // Only now_physical moves; prev_physical keeps the state of the step before.
        ref var now = ref Get(user_index).now_physical;
        now.position = position;
        now.orientation = orientation;
        return SetForceRenderTransform(user_index, position, orientation);
    }

    /// <summary>Shows the ball there without changing its record.</summary>
    public bool SetForceRenderTransform(int user_index, Vector3 position, Quat orientation)
    {
        var user = Get(user_index);
        UpdateTransformEvent?.Invoke(user_index, position, orientation, user.diameter);
        return true;
    }

    /// <summary>Shows the ball upright.</summary>
    public void ResetOrientation(Record? user)
    {
        // The record keeps its own orientation, so the next SetTransform or phase can show the
        // ball turned again.
        if (user != null) SetForceRenderTransform(user.index, user.now_physical.position, Quat.identity);
    }

    public bool SetAcquiredTarget(int user_index, uint target_index, bool acquired) => Mark(Get(user_index).acquired_target, target_index, acquired);

    public bool SetOccupiedTerritory(int user_index, uint territory_index, bool occupied) =>
        Mark(Get(user_index).occupied_territory, territory_index, occupied);

    public bool SetPowerUp(int user_index, bool power_up)
    {
        var user = Find(user_index);
        // An unknown index changes nothing and gives false, where methods that use Get assert.
        user?.power_up = power_up;
        return user != null;
    }

    /// <summary>The power with the user's power-up, if any; 0 for an unknown user.</summary>
    public double GetShootPower(int user_index, double power) =>
        Find(user_index) is not { } user ? 0 : user.power_up && database_gameplay_ != null ? power * database_gameplay_.power_up_ratio : power;

    protected override void Process()
    {
        foreach (var user in state_user_ ?? [])
        {
            // The motion goes first: when a hop ends, HopPhase sets use_phase again, and the
            // ability then resumes in this same pass. While use_phase is false, the ability's
            // phase is kept but rests.
            user.phase?.Invoke(user);
            if (user.ability.use_phase) user.ability.phase?.Invoke(user);
        }
    }

    protected override void Term()
    {
        // Covers the events of the whole class, so that no listener stays attached; a new event
        // must be cleared here too.
        UpdateTransformEvent = null;
        UpdateLife = null;
        StartActingToMovingPointEvent = null;
        UpdateTargetTransformEvent = null;
        StartAbilityEvent = null;
        StopAbilityEvent = null;
        EndAbilityEvent = null;
        CancelAbilityEvent = null;
        StartBoundEvent = null;
        StartGroundDurationEvent = null;
        StopGroundDurationEvent = null;
        database_ability_ = null;
        database_gameplay_ = null;
        rna_map_ = null;
        state_user_ = null;
        state_gameplay_ = null;
    }

    /// <summary>
    /// A negative index turns into a huge uint, and a comparison with a null length is false, so
    /// both give null.
    /// </summary>
    Record? Find(int user_index) => (uint)user_index < state_user_?.Length ? state_user_[user_index] : null;

    Record Get(int user_index)
    {
        var user = Find(user_index);
        Morsk.Assert(user != null, "invalid variables");
        return user;
    }

    Vector3 GetStartPoint(int user_index)
    {
        var points = rna_map_!.character_start_point;
        Morsk.Assert(points is { Count: > 0 }, "invalid variables");
        var key = user_index;
        // A game without a rule counts as one without random start points, and the user's own
        // index is then the key.
        if (state_gameplay_!.rna_rule?.user.HasFlag(UserRules.RandomStartPoint) == true)
        {
            var drawn = state_gameplay_.user_random_start_point![user_index];
            // The remainder brings any drawn number into the range of the points: 7 with 4 points
            // gives key 3.
            key = drawn % points.Count;
            Morsk.NoticeLog($"USER[{user_index}] StartPoint: Value = {drawn} / ID = {key}");
        }
        // A key without a point falls back to entry 0, so the map needs one there. With points 0
        // to 3, user 5 starts at point 0.
        return points.TryGetValue(key, out var point) ? point : points[0];
    }

    static bool Mark(bool[]? marks, uint index, bool value)
    {
        Morsk.Assert(marks != null && index < marks.Length, "invalid variables");
        marks[index] = value;
        return true;
    }

    static void ResetOffsets(ref Record.Character character)
    {
        character.offset_position = character.target_position = character.target_offset_position = Vector3.zero;
        // The neutral values are the identity and a scale of 1, not zero. CancelAbility relies on
        // this before it publishes target_scale to listeners.
        character.offset_orientation = character.target_offset_orientation = Quat.identity;
        character.character_scale = character.target_scale = 1;
    }
}
