/*
 * Keeps the aim of the ball at active_ball_index_: direction, power, spin and the chosen ability,
 * all held in its aim record. PlayStartAiming must come first, as it resets the aims and sets
 * States.Aim, the flag that lets a shot be released. After that, direction changes run through
 * PlayUpdateAimingDirectionForActiveUser, while spin and ability changes run through
 * ReplayAimingAbilityForActiveUser. RequestPlayStartShootForActiveUser takes the flag away and
 * NotifyRefusedStartShoot gives it back. Most calls return false when the simulation or the ball
 * is not ready.
 */
using kx.core.math;
using rna.tessarunvald;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// The aim of the active ball. Each change computes the preview anew. A released shot only raises an event: it starts when it comes back
// as a command, on all machines in the same turn.

public partial class Ball
{
    /// <summary>When the aim turns by more than this angle, in radians, the character jumps round.</summary>
    const double kJumpAngle = 2.355f;

    /// <summary>
    /// Opens a turn. Every ball is reset, not just the active one, but only the active one gets a
    /// preview and the Aim flag.
    /// </summary>
    public bool PlayStartAiming()
    {
        if (!IsInitialized() || !CheckBall(active_ball_index_)) return false;
        EndPreview();
        // With check_everyone_stopped_ off, CupIn returns early and raises no CupInEvent while the
        // player aims.
        update_transform_ = check_everyone_stopped_ = has_chosen_power_ = false;
        everyone_stopped_event_ = EveryoneStoppedAimingEvent;
        ref var active = ref balls_[active_ball_index_];
        // A ball that stopped on the very edge may have tipped over it since, when nothing watches for a lost ball.
        if (stop_place_ is { } stop && stop.y - active.now_physical.position.y > active.radius * 2) Place(ref active, stop, Quat.identity);
        // Used up here, so that a later start of aiming does not put the ball back to an old
        // place.
        stop_place_ = null;
        for (var i = 0; i < user_count; i++)
        {
            ref var ball = ref balls_[i];
            ResetPhysical(ref ball);
            ball.aim.selected_base_ability = Record.BaseAbility.Ability1;
            // Each ball first aims along the heading in which it came to rest, so this must follow
            // ResetPhysical and any move made above.
            SetAimTransform(ref ball, ball.now_physical.position, ball.now_physical.horizontal_direction);
            ball.aim.horizontal_spin = ball.aim.vertical_spin = 0;
        }
        // The loop stored the raw heading. This passes it through the same rounding as every later
        // change of direction.
        SetDirectionAiming(active.aim.direction, ref active);
        SetupAimingAbility(ref active);
        if (!PlayAimingAbility(ref active)) return false;
        for (var i = 0; i < user_count; i++)
        {
            // A lost ball keeps its start: it returns there in its own turn.
            if (!balls_[i].now_physical.Has(States.OB)) balls_[i].start_physical = balls_[i].now_physical;
            balls_[i].game.current_acquired_target_count = 0;
        }
        // Set only once the preview has played; a failure above returns before start_physical is
        // renewed.
        active.state |= States.Aim;
        simulation_target_.NotifyStartAiming();
        return true;
    }

    /// <summary>
    /// Expects a direction of unit length, since the dot product below is read as a cosine.
    /// </summary>
    public bool PlayUpdateAimingDirectionForActiveUser(Vector3 direction, double power)
    {
        if (!IsInitialized() || !CheckBall(active_ball_index_)) return false;
        ref var ball = ref balls_[active_ball_index_];
        var cosine = Vector3.Dot(direction, ball.aim.direction);
        // Rounding can push the dot product of two unit vectors just past 1, for which an arc
        // cosine has no value.
        Scalar.Clamp(-1, 1, ref cosine);
        Vector3.Cross(Vector3.up, ball.aim.direction, out var side);
        var jump = Scalar.Acos(cosine) > kJumpAngle;
        // A jump is never left. Otherwise the sign against the side vector decides, and a dot
        // product of exactly 0 counts as left. A turn of 90 degrees, 1.571 radians, stays under
        // kJumpAngle; a half turn, 3.142, exceeds it and jumps.
        var left = !jump && !(Vector3.Dot(direction, side) > 0);

        // Must follow the comparison above, because it overwrites the old direction. The event
        // below still carries the direction as it was given, not the rounded one, and goes out
        // before the preview is known to succeed.
        SetDirectionAiming(direction, ref ball);
        ball.aim.power = (float)power;
        UpdateAimingDirectionEvent?.Invoke(active_ball_index_, direction, power, jump, left, ball.life);
        return PlayAimingAbility(ref ball);
    }

    /// <summary>
    /// The rotation is in radians and counts from the present aim, so repeated calls add up.
    /// </summary>
    public bool SetAimingLookRotationForActive(double rotation)
    {
        if (!IsInitialized() || !CheckBall(active_ball_index_)) return false;
        Math.Turn(balls_[active_ball_index_].aim.direction, rotation, out var turned);
        return AimAlong(turned);
    }

    public bool SetAimingLookAtForActive(Vector3 look_point)
    {
        if (!IsInitialized() || !CheckBall(active_ball_index_)) return false;
        // Height is dropped so that the aim stays level. A point straight above or below leaves no
        // direction, and then the aim is left as it was.
        var way = Flat(look_point - balls_[active_ball_index_].aim.position);
        return way.SafeNormalize() && AimAlong(way);
    }

    /// <summary>
    /// Hands the stored power back in, so that only the direction changes.
    /// </summary>
    bool AimAlong(Vector3 direction)
    {
        if (!PlayUpdateAimingDirectionForActiveUser(direction, balls_[active_ball_index_].aim.power)) return false;
        UpdateAimingPointEvent?.Invoke(active_ball_index_);
        return true;
    }

    public bool SetAimingPointForActive(Vector3 contact_point, Vector3 contact_normal)
    {
        if (!IsInitialized() || !CheckBall(active_ball_index_)) return false;
        EndPreview();
        ref var ball = ref balls_[active_ball_index_];
        // Puts the centre one radius off the surface, given a unit normal: on level ground at
        // height 2, a ball of radius 0.5 sits at 2.5.
        ball.now_physical.position = contact_point + contact_normal * ball.radius;
        // The body moves first, because PlayStartAiming takes the aim from the new position. It
        // also resets spin and ability.
        if (!SetRigidbodyTransform(ref ball) || !PlayStartAiming()) return false;
        UpdateAimingPointEvent?.Invoke(active_ball_index_);
        return true;
    }

    public bool UpdateSpinPowerForActiveUser(sbyte vertical_spin, sbyte horizontal_spin)
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        ref var ball = ref balls_[active_ball_index_];
        ball.aim.vertical_spin = vertical_spin;
        ball.aim.horizontal_spin = horizontal_spin;
        // The spins are already stored and stay so even if the preview fails; only the event is
        // held back.
        if (!ReplayAimingAbilityForActiveUser()) return false;
        UpdateSpinPowerEvent?.Invoke(active_ball_index_);
        return true;
    }

    public bool SelectedAimingAbilityForActiveUser(Record.BaseAbility base_ability)
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        balls_[active_ball_index_].aim.selected_base_ability = base_ability;
        return ReplayAimingAbilityForActiveUser();
    }

    public bool GetSelectedAimingAbilityForActiveUser(out Record.BaseAbility ability)
    {
        var ready = IsInitialized() && ValidBallIndex(active_ball_index_);
        // Ability1 is also the answer when nothing is ready, so callers must look at the returned
        // value.
        ability = ready ? balls_[active_ball_index_].aim.selected_base_ability : Record.BaseAbility.Ability1;
        return ready;
    }

    /// <summary>Releases the shot, with the power of the last aim.</summary>
    public bool RequestPlayStartShootForActiveUser(double power_ratio)
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        ref var ball = ref balls_[active_ball_index_];
        // A second release within one aim ends here and counts as done, without a second event.
        if ((ball.state & States.Aim) == 0) return true;
        ball.state &= ~States.Aim;
        if (StartShootEvent == null) return true;
        var aim = ball.aim;
        if (!BaseAbilityToAbilityId(active_ball_index_, aim.selected_base_ability, out var ability)) return false;
        StartShootEvent(active_ball_index_, ability, aim.position, aim.direction, aim.horizontal_spin, aim.vertical_spin, aim.power);
        return true;
    }

    /// <summary>Lets the player shoot again, because nobody took the released shot.</summary>
    public bool NotifyRefusedStartShoot()
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        balls_[active_ball_index_].state |= States.Aim;
        return true;
    }

    /// <summary>Asks for an ability that the moving ball holds.</summary>
    public bool RequestPlayShootForActiveUser(uint ability_id, int ability_order)
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        ref var ball = ref balls_[active_ball_index_];
        if (!IsActiveAbility(ref ball, ability_id, ability_order, out var active)) return false;
        // An ability that is not active now is no error: nothing is noted or raised.
        if (!active) return true;
        requested_.Add(ability_order);
        ShootEvent?.Invoke(
            active_ball_index_, ability_id, ball.now_physical.position, ball.ability.direction_to_activate,
            ball.aim.horizontal_spin, ball.aim.vertical_spin, 1);
        return true;
    }

    /// <summary>Computes the preview again. False for a ball that has not come onto the course yet, and so has no aim.</summary>
    public bool ReplayAimingAbilityForActiveUser() => IsInitialized() && ValidBallIndex(active_ball_index_)
        && balls_[active_ball_index_].aim.direction.Length2() > 0 && ReplayAimingAbilityForActive();
    /// <summary>
    /// Does not test the index; the caller must make sure that active_ball_index_ is valid.
    /// </summary>
    public bool ReplayAimingAbilityForActive() => IsInitialized() && PlayAimingAbility(ref balls_[active_ball_index_]);

    /// <summary>Lets the ball aim from its start while the course is edited; the change of mode has just taken it off the course.</summary>
    public bool NotifyPlayMode(GameplayParameter.Modes mode)
    {
        if (!IsInitialized()) return false;
        if ((mode & GameplayParameter.Modes.Edit) == 0) return true;
        // Editing works with the first ball, and the methods above then act on it.
        active_ball_index_ = 0;
        ref var ball = ref balls_[active_ball_index_];
        // Without start points the origin serves. The radius is added below so that the ball rests
        // on the point instead of sinking into it.
        var place = gameplay_parameter.level.start_points is [var start, ..] ? start : Vector3.zero;
        return Place(ref ball, place + Vector3.up * ball.radius, Quat.identity) && PlayStartAiming();
    }

    /// <summary>Makes this turn's shot stronger.</summary>
    public bool NotifyPlayPowerUp()
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        balls_[active_ball_index_].item.cheat_power = true;
        // The result is dropped on purpose: a ball without an aim keeps the extra power, and the
        // call still succeeds.
        ReplayAimingAbilityForActiveUser();
        return true;
    }

    public bool NotifyRequestSaveFirstDefaultBallTransformForActiveBall()
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        SaveFirstDefaultBallTransformEvent?.Invoke(balls_[active_ball_index_].aim.direction);
        return true;
    }

    public bool NotifyRequestSaveFirstShootBallTransformForActiveBall()
    {
        if (!IsInitialized() || !ValidBallIndex(active_ball_index_)) return false;
        var aim = balls_[active_ball_index_].aim;
        // The aim holds only a base choice, which must first be turned into the ability id of this
        // ball.
        if (!BaseAbilityToAbilityId(active_ball_index_, aim.selected_base_ability, out var ability)) return false;
        SaveFirstShootBallTransformEvent?.Invoke(aim.direction, ability, aim.horizontal_spin, aim.vertical_spin);
        return true;
    }

    public bool SetDirectionAiming(Vector3 direction, ref Record ball) => IsInitialized() && Math.RoundDirection(direction, out ball.aim.direction);

    public void SetAimTransform(ref Record ball, Vector3 position, Vector3 direction)
    {
        // Lifted by kAimHeight above the ball's centre, so aim.position is not the position of the
        // body.
        ball.aim.position = new(position.x, position.y + kAimHeight, position.z);
        ball.aim.direction = direction;
    }
}
