using kx.core.math;
using rna.ingame.database.ability;
using rna.tessarunvald.level;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// Every movement starts with an ability: the shot with one of the two shot types of the character, a flight with a held ability
// that takes over, and both end in the character's cancel ability, which lets the ball roll out.
//
// A shot comes as a command that all players get, and that a recorded game holds. It has single precision there, so the values are
// rounded here once more: the player who aimed must not have a path of his own. Whoever sent it may be no friend; what no player
// of this game can do is refused.

public partial class Ball
{
    /// <summary>How far a ball at rest may be from where its player sees it.</summary>
    const double kRestTolerance = 0.01;

    /// <summary>Seconds between an ability that a player asks for and the turn in which it acts.</summary>
    const double kCommandTime = 2;

    const double kEndAbilityTime = 0.1f;

    /// <summary>States that the last shot may have left, and that a new one clears.</summary>
    const States kEndedByShot = States.OB | States.ActingToMovingPoint | States.TouchConveyor | States.WaitCompletedBound;

    Record.Phase? calc_ability_, end_ability_;

    /// <summary>
    /// Whether the end of a battle's shot has been reported. A ball that something starts again now would roll on into the next turn. Recorded
    /// games rely on that, but none of them is a battle.
    /// </summary>
    bool has_battle_shot_ended => everyone_stopped_event_ == null && gameplay_parameter.IsBattle();

    public bool PlayStartAbility(
        int user_id, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power)
    {
        if (!IsInitialized() || !TryGetBall(user_id, out var index)) return false;
        ref var ball = ref balls_[index];
        ref var now = ref ball.now_physical;
        ref var game = ref ball.game;
        if (!Receive(ref position, ref direction, horizontal_spin, vertical_spin, ref power) ||
            Array.IndexOf(ball.ability.base_ability, ability_id) < 0 || Vector3.Distance(position, now.position) > kRestTolerance)
            return Refuse(user_id);

        active_ball_index_ = index;
        shot_origin_ = position;
        ball.state |= States.PlayMotion;
        now.Clear(kEndedByShot);
        ball.phase = null;
        now.over_ground = true;

        ClearCounters(ref game);
        if (horizontal_spin is <= -5 or >= 5) game.strongest_side_spin_stroke_count++;
        if (Scalar.Abs(power) <= 0.5) game.weak_shoot_stroke_count++;
        now.linear_velocity = now.external_linear_velocity = Vector3.zero;
        physics_world_!.SetRigidBodyLinearVelocity(ball.rigidbody_id, Vector3.zero);

        now.Set(States.StartAbility);
        if (!DoPlayAbility(ref ball, ability_id, position, direction, horizontal_spin, vertical_spin, power)) return false;
        now.Clear(States.StartAbility);

        ref var ability = ref ball.ability;
        ability.first_horizontal_spin = horizontal_spin;
        ability.first_vertical_spin = vertical_spin;
        ability.first_ground_spin_power = ability.ground_spin_power;
        ability.first_bound_straight_power = ability.bound_straight_power;
        ability.first_bound_side_power = ability.bound_side_power;
        now.climbing_height_as_reference = now.climbing_height = now.position.y;
        game.stroke_count++;
        UpdateStrokeCountEvent?.Invoke(index, game.stroke_count);
        if (gameplay_parameter.rna_rule?.IsDecreaseLifeWhenShoot() == true) AddLife(index, -1);

        ability.first_ability_id = ability_id;
        if (!PlaysCancelAbility(ball))
        {
            if (game.only_ability_id == kNoAbility)
            {
                game.only_ability = true;
                game.only_ability_id = ability_id;
            }
            else if (game.only_ability_id != ability_id)
            {
                game.only_ability = false;
            }
        }
        ApplyForceGravityStep(ref ball);

        AbilityIdToBaseAbility(index, ability_id, out var type);
        if (type == Record.BaseAbility.Ability1) game.played_grounder_count++;
        else if (type == Record.BaseAbility.Ability2)
        {
            if (horizontal_spin != 0) game.played_side_spin_count++;
            if (vertical_spin != 0) game.played_top_or_back_spin_count++;
        }
        return true;
    }

    /// <summary>Resets the counters that belong to one shot.</summary>
    static void ClearCounters(ref Record.Game game)
    {
        game.contact_ground_count = game.contact_bumper_count = game.contact_bound_count = 0;
        game.current_play_ability_count = 0;
        game.current_ground_yale_count = game.current_air_yale_count = game.current_bound_yale_count = 0;
        game.current_destroy_obstacle_count = game.air_activate_obstacle_combo_count = 0;
        game.latest_activate_obstacle_id = rna.UniqueObject.kInvalidID;
        game.current_ground_spin_distance = game.current_moving_distance = 0;
        game.jump_ob_count = 0;
    }

    /// <summary>Plays an ability of a moving ball.</summary>
    public bool PlayAbility(
        int user_id, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power)
    {
        if (!IsInitialized() || !TryGetBall(user_id, out var index)) return false;
        ref var ball = ref balls_[index];
        if (has_battle_shot_ended)
        {
            // Asked for just before the end. The player keeps it, and gets its button back.
            AnnounceAbilities(ball);
            return false;
        }
        var physical = gameplay_parameter.database.physical!;
        var reach = (physical.max_horizontal_velocity + System.Math.Max(physical.max_up_velocity, physical.max_down_velocity)) *
            kCommandTime * gameplay_parameter.simulation.speed;
        if (!Receive(ref position, ref direction, horizontal_spin, vertical_spin, ref power) ||
            Vector3.Distance(position, ball.now_physical.position) > reach || !TakeAbility(ref ball, ability_id))
            return Refuse(user_id);
        return DoPlayAbility(ref ball, ability_id, position, direction, horizontal_spin, vertical_spin, power);
    }

    static bool Receive(ref Vector3 position, ref Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, ref double power)
    {
        position = Math.ToSingle(position);
        direction = Math.ToSingle(direction);
        power = (float)power;
        return double.IsFinite(position.x + position.y + position.z) && direction.y == 0 && Scalar.Abs(direction.Length() - 1) <= kTiny &&
            horizontal_spin is >= -(int)kMaxSpinPower and <= (int)kMaxSpinPower &&
            vertical_spin is >= -(int)kMaxSpinPower and <= (int)kMaxSpinPower && power is >= 0 and <= 1;
    }

    static bool Refuse(int user_id)
    {
        kx.Log.Error(dna.LogChannel.kCOM, $"A shot of user {user_id} is not possible and was refused");
        return false;
    }

    public bool DoPlayAbility(
        ref Record ball, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power)
    {
        if (ball.now_physical.Has(States.CupIn) ||
            !PlayAbility(ref ball, ability_id, position, direction, horizontal_spin, vertical_spin, power)) return false;
        ball.ability.phase = calc_ability_ ??= CalcAbilityPhase;
        PlayAbilityEvent?.Invoke(ball.index, ability_id, horizontal_spin, vertical_spin);
        return true;
    }

    /// <summary>Starts the ball with an ability. Every shot, ability and preview comes here.</summary>
    public bool PlayAbility(
        ref Record ball, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power)
    {
        ref var now = ref ball.now_physical;
        ref var ability = ref ball.ability;
        if (!TryGetAbility(ability_id, out ability.active)) return false;

        now.position = position;
        ability.touched = ability.has_operation = false;
        SetHeading(ref ball, direction);
        GiveSpin(ref ball, ability.active, horizontal_spin, vertical_spin);
        now.Set(States.PlayMotion);
        now.Clear(States.ObstacleDestroyer);
        ability.mask = 0;
        if (ability.Has(Motions.ObstacleDestroyer))
        {
            now.Set(States.ObstacleDestroyer);
            ability.mask = Attributes.BrittleWall;
        }
        now.duration = Record.kBoundDuration;
        ability.time_step = 0;
        CalcPower(ball, power, out var strength);
        Launch(ref ball, ability.active, direction, strength);

        ability.direction_to_activate = now.horizontal_direction;
        if (Array.IndexOf(ability.base_ability, ability_id) < 0)
        {
            ball.game.current_play_ability_count++;
            ball.game.total_play_ability_count++;
        }
        ability.current_ability_id = ability_id;
        ability.current_ability_time = 0;
        if (!PlaysCancelAbility(ball)) ball.game.latest_ability_id = ability_id;
        return true;
    }

    /// <summary>Gives a shot its spin. An ability in flight takes the spin away, keeps it, or gives that of the shot once more.</summary>
    static void GiveSpin(ref Record ball, Parameter row, sbyte horizontal_spin, sbyte vertical_spin)
    {
        ref var now = ref ball.now_physical;
        ref var ability = ref ball.ability;
        ability.horizontal_spin_power = horizontal_spin;
        ability.vertical_spin_power = vertical_spin;
        ability.real_horizontal_spin_power = horizontal_spin / kMaxSpinPower;
        ability.real_vertical_spin_power = vertical_spin / kMaxSpinPower;

        var is_shot = now.Has(States.StartAbility);
        var again = ability.Has(Motions.OnceAgainSpin);
        var keep = ability.Has(Motions.NoneCancelSpin) && now.Has(States.HasGroundSpin | States.HasBoundSpin);
        now.Clear(keep ? States.CupIn : States.CupIn | States.HasGroundSpin | States.HasBoundSpin);
        if (horizontal_spin != 0 && (again || is_shot && ability.Has(Motions.HasGroundSpin))) now.Set(States.HasGroundSpin);
        if (again || is_shot && ability.Has(Motions.HasBoundSpin)) now.Set(States.HasBoundSpin);
        if (keep || again)
        {
            ability.ground_spin_power = ability.first_ground_spin_power;
            ability.bound_straight_power = ability.first_bound_straight_power;
            ability.bound_side_power = ability.first_bound_side_power;
            return;
        }
        double h = ability.real_horizontal_spin_power, v = ability.real_vertical_spin_power;
        ability.ground_spin_power = h * row.physical_ground_spin_angular_power;
        ability.bound_straight_power = v * (vertical_spin < 0 ? row.physical_bound_back_spin_distance : row.physical_bound_top_spin_distance);
        ability.bound_side_power = h * row.physical_bound_side_spin_distance;
    }

    /// <summary>Puts the body where the ball is, awake, and sends it off.</summary>
    void Launch(ref Record ball, Parameter row, Vector3 direction, double strength)
    {
        ref var now = ref ball.now_physical;
        ref var ability = ref ball.ability;
        var id = ball.rigidbody_id;
        Math.DirectionToOrientation(direction, out now.orientation);
        physics_world_!.SetRigidBodyPosition(id, now.position);
        physics_world_.SetRigidBodyOrientation(id, now.orientation);
        TakeAbilityPhysical(ref ball);
        physics_world_.SetRigidBodySleeping(id, false);
        Hold(ball, false);

        ability.horizontal_power = row.physical_horizontal_power * strength;
        ability.vertical_power = row.physical_vertical_power * strength;
        SetLinearVelocity(
            new(ability.horizontal_power * direction.x, ability.vertical_power, ability.horizontal_power * direction.z), out var launch);
        if (ability.Has(Motions.ShootDirectionHorizontalVelocity) || !row.physical_external_power)
            physics_world_.SetRigidBodyLinearVelocity(id, launch);
        else physics_world_.ApplyRigidBodyExternalForce(id, launch);
    }

    public bool CalcPower(in Record ball, double power, out double calc_power)
    {
        double least = gameplay_parameter.database.physical!.min_shot_power_ratio;
        calc_power = power * (2 - power);
        calc_power = least + calc_power * (1 - least);
        if (ball.item.cheat_power) calc_power *= gameplay_parameter.database.gameplay!.power_up_ratio;
        return true;
    }

    public bool CheckImpactCancelAbility(ref Record ball)
    {
        if (!ball.ability.Has(Motions.ImpactCancelRenderAbilty) || !ball.now_physical.Is(PhysicalStates.Impact)) return true;
        ball.now_physical.Set(States.CancelAbility);
        CancelAbility(ref ball);
        return true;
    }

    /// <summary>Ends an ability that was marked for it. The mark of an obstacle waits for the next landing.</summary>
    public bool CancelAbility(ref Record ball)
    {
        if (ball.ability.active == null || !ball.now_physical.Has(States.CancelAbility)) return false;
        PlayCancelAbility(ref ball);
        ball.now_physical.Clear(States.CancelAbility);
        if (!sampling_ && ball.ability.active != null) CancelAbilityEvent?.Invoke(ball.index, ball.ability.active.id);
        return true;
    }

    public bool PlayCancelAbility(ref Record ball)
    {
        ref var now = ref ball.now_physical;
        var keep = ball.ability.Has(Motions.NoneCancelSpin);
        var horizontal_spin = keep && now.Has(States.HasGroundSpin) ? ball.ability.first_horizontal_spin : (sbyte)0;
        var vertical_spin = keep && now.Has(States.HasBoundSpin) ? ball.ability.first_vertical_spin : (sbyte)0;
        var duration = now.duration;
        var played = PlayAbility(
            ref ball, ball.ability.base_ability[(int)Record.BaseAbility.Cancel], now.position,
                now.horizontal_direction, horizontal_spin, vertical_spin, 0);
        now.duration = duration;
        return played;
    }

    public bool PlayStopAbility(ref Record ball)
    {
        if (ball.ability.active != null && !sampling_) StopAbilityEvent?.Invoke(ball.index, ball.ability.active.id);
        return true;
    }

    public bool ValidActiveAbility(ref Record ball) => ball.ability.active != null;

    // The end of an ability. These run once a turn, after the steps, and not in a preview.

    public bool AbilityProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        if (previewing_) return true;
        for (var i = 0; i < user_count; i++)
        {
            ref var ball = ref balls_[i];
            if (ball.ability.phase != null && !ball.ability.phase(time_step, ref ball)) ball.ability.phase = null;
        }
        return true;
    }

    public bool CalcAbilityPhase(double time_step, ref Record ball)
    {
        if (ball.ability.active is not { } ability) return false;
        if (ball.ability.time_step <= ability.physical_ability_life_time || ball.ability.Has(Motions.NoneEndAbility)) return true;
        if (has_battle_shot_ended) return true;
        StopAbilityEvent?.Invoke(ball.index, ability.id);
        if (PlayCancelAbility(ref ball)) CancelAbilityEvent?.Invoke(ball.index, ball.ability.active!.id);
        ball.ability.phase = end_ability_ ??= EndAbilityPhase;
        return true;
    }

    public bool EndAbilityPhase(double time_step, ref Record ball)
    {
        if (ball.ability.active is not { } ability) return false;
        if (ball.ability.time_step - ability.physical_ability_life_time < kEndAbilityTime) return true;
        if (!ball.ability.Has(Motions.NoneEndAbility)) EndAbilityEvent?.Invoke(ball.index, ability.id);
        ball.ability.phase = null;
        return true;
    }

    /// <summary>Ends what the balls still play when a turn starts. Left alone, the end of its time would launch a resting ball.</summary>
    void EndAbilities()
    {
        for (var i = 0; i < user_count; i++)
        {
            ref var ability = ref balls_[i].ability;
            if (ability.phase == null) continue;
            ability.phase = null;
            if (ability.active is { } played && !ability.Has(Motions.NoneEndAbility)) CancelAbilityEvent?.Invoke(i, played.id);
        }
    }

    // What an ability does in each step.

    /// <summary>Keeps the ball going straight on, whatever pulls at it.</summary>
    public bool DoStepAbilityVelocity(double time_step, ref Record ball)
    {
        if (!IsInitialized() || !ball.ability.Has(Motions.ShootDirectionHorizontalVelocity) ||
            !(ball.ability.time_step < ball.ability.active!.physical_ability_life_time)) return false;
        var direction = ball.ability.direction_to_activate;
        var power = ball.ability.horizontal_power;
        return SetBallLinearVelocity(new(direction.x * power, 0, direction.z * power), ref ball);
    }

    /// <summary>Turns the ball towards the finger of the player who steers it.</summary>
    public bool DoStepUserOperate(ref Record ball)
    {
        if (!IsInitialized() || !ball.ability.Has(Motions.Operation) || !ball.ability.touched && !ball.ability.has_operation) return false;
        var row = ball.ability.active!;
        var target = ball.ability.touched_world_position;
        if (CalcLienarVelocityToTargetDirection(
            ball.now_physical.linear_velocity, target, row.physical_operation_rotate_speed, row.physical_operation_fan_degrees, out var turned))
            SetBallLinearVelocity(turned, ref ball);
        if (CalcLienarVelocityToTargetDirection(
            ball.ability.direction_to_activate, target, row.physical_operation_rotate_speed, row.physical_operation_fan_degrees, out turned))
            SetDirectionToActivate(ref ball, turned);
        return true;
    }

    /// <param name="direction">Where the finger points, seen from the ball.</param>
    public bool PlayOperation(int user_id, Vector3 direction, bool touched)
    {
        direction = Math.ToSingle(direction);
        if (!IsInitialized() || !TryGetBall(user_id, out var index) || !double.IsFinite(direction.x + direction.y + direction.z)) return false;
        balls_[index].ability.touched_world_position = direction;
        balls_[index].ability.touched = touched;
        return true;
    }

    /// <summary>Turns a velocity towards a direction, always by the same angle, even when that is too far.</summary>
    public bool CalcLienarVelocityToTargetDirection(
        Vector3 velocity, Vector3 target_direction, double rotation_speed, double fan_degrees, out Vector3 calc_direction)
    {
        calc_direction = default;
        var side = Flat(velocity);
        if (!(side.Length() > Scalar.kEpsilon)) return false;
        Vector3.Cross(Vector3.up, side / side.Length(), out side);
        var angle = Scalar.Radians(rotation_speed);
        Math.Turn(velocity, Vector3.Dot(target_direction, side) < 0 ? -angle : angle, out calc_direction);
        return true;
    }

    /// <summary>Turns a velocity about the vertical by so many degrees, from +z towards +x for <paramref name="is_left"/>.</summary>
    public bool TurnLienarVelocityLeftOrRight(Vector3 velocity, double rotation_speed, bool is_left, out Vector3 calc_direction)
    {
        Math.Turn(velocity, Scalar.Radians(is_left ? rotation_speed : -rotation_speed), out calc_direction);
        return true;
    }

    /// <summary>Eases out from b to b + c along a parabola while t runs from 0 to d.</summary>
    public static double CalcInterpolationPower(double t, double b, double c, double d) => b - c * (t / d) * (t / d - 2);
}
