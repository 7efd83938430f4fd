using kx.core.math;
using rna.ingame.database.ability;
using rna.tessarunvald.level;
using Flags = com.tessarunvald.simulation.ShootSimulator.SimulateFlags;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// What a ball does when it touches the course. The world has already answered the contact; here the game adds its own part: the
// bounce that keeps the ball going, the speed that a wall takes, spin, and the cup.

public partial class Ball
{
    /// <summary>A ball that drops in after at most this many steps with contact makes the cup directly.</summary>
    const int kSuccessCupDuration = 10;

    const double kGroundSpinSpeed = 20;

    /// <summary>Below the first height gravity brings a ball down within one step; above the second it has really bounced.</summary>
    const double kLeastSkipHeight = 0.01, kMostSkipHeight = 0.05;

    /// <summary>A rebound up to this speed is a small hop; two that differ by less than the tolerance are alike. Units a second.</summary>
    const double kMostHopSpeed = 1.6, kHopTolerance = 0.03;

    /// <param name="obstacle">What the ball touches in this step.</param>
    public bool DoStepUserContactMap(Flags flags, ref Record ball, rna.ingame.database.gimmick.Obstacle? obstacle)
    {
        if (!IsInitialized()) return false;
        ref var now = ref ball.now_physical;
        now.Clear(States.ContactWall | States.CancelSpinWithWall);

        if (ball.contact.count < 1)
        {
            if (now.Has(States.HasGroundSpin) && now.duration == Record.kFlyingDuration) SetSpinCancel(flags, ref ball, Motions.HasBoundSpin);
            if (!now.Has(States.SleepMotion) && ball.ability.time_step > 0)
            {
                now.duration = Record.kFlyingDuration;
                return true;
            }
        }

        var in_warp = obstacle != null && (obstacle.type & rna.ingame.database.gimmick.ObstacleTypes.Warp) != 0;
        if (in_warp) now.climbing_height_as_reference = now.position.y;

        Attributes touched = 0;
        for (var k = 0; k < ball.contact.count; k++) touched |= ball.contact.attribute[k];

        // A preview has no cup to fall into: the real shot would not start any more.
        if ((touched & Attributes.Goal) != 0 && !sampling_) CupIn(ref ball);
        if ((touched & Attributes.Ground) != 0 && !in_warp) TouchGround(flags, ref ball);
        if ((touched & Attributes.Wall00) != 0)
        {
            SetBallLinearVelocity(now.linear_velocity * (now.restitution_ratio * gameplay_parameter.database.physical!.restitution_of_wall00),
                ref ball);
            ball.yale.expiration = 0;
            ActivateUpdateDirectionForAbility(ref ball);
            now.Set(States.ContactWall);
        }
        else if ((touched & Attributes.Bumper) != 0) now.duration = Record.kBoundDuration;

        if ((touched & Attributes.CancelSpin) != 0)
        {
            now.Set(States.CancelSpinWithWall);
            if (!SetSpinCancel(flags, ref ball, Motions.Unknown)) return false;
        }

        now.contact.attribute = touched;
        if ((flags & Flags.SampleContactMap) == 0 && touched != ball.prev_physical.contact.attribute)
            ContactAttributeCallback?.Invoke(BallId(ball), touched);
        if (ball.contact.count > 0) now.duration++;
        return true;
    }

    void CupIn(ref Record ball)
    {
        ref var now = ref ball.now_physical;
        now.Set(States.CupIn);
        if (now.duration <= kSuccessCupDuration) ball.success_cup = true;
        SetBallLinearVelocity(Vector3.zero, ref ball);
        now.orientation = Quat.identity;
        SetTransform(ref ball, now.position, now.orientation, ball.radius);
        if (!check_everyone_stopped_) return;
        check_everyone_stopped_ = false;
        PlayStopAbility(ref ball);
        ball.game.cupin_ability_id = ball.game.latest_ability_id;
        CupInEvent?.Invoke(ball.index);
    }

    void TouchGround(Flags flags, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        if (now.duration == Record.kFlyingDuration)
        {
            // Compared with its sign: a weak rebound is taken away, a fall is turned round.
            var falling = now.linear_velocity.y;
            if (falling <= gameplay_parameter.database.physical!.denied_bound_threshold || RepeatsHop(ball, falling))
            {
                now.external_linear_velocity.y += -falling * now.restitution_ratio;
                SetDown(ref ball);
            }
            ball.game.last_rebound = falling;

            if (now.Has(States.HasBoundSpin) && ball.ability.active != null)
            {
                ref readonly var prev = ref ball.prev_physical;
                now.external_linear_velocity += Flat(prev.front) * ball.ability.bound_straight_power
                    + Flat(prev.right) * ball.ability.bound_side_power;
                now.Clear(States.HasBoundSpin);
            }

            if (ball.ability.Has(Motions.CancelWithContactGround) && !PlaysCancelAbility(ball))
            {
                now.Set(States.CancelAbility);
                if ((flags & Flags.SampleContactMap) == 0) CancelAbility(ref ball);
            }
            ball.game.contact_bound_count++;
        }
        ActivateUpdateDirectionForAbility(ref ball);
        ball.game.contact_ground_count++;
    }

    /// <summary>
    /// Tells whether a small hop on level ground is as strong as the one before. Whole steps of gravity can give back just what the
    /// landing takes, and the ball would hop on for ever without being braked.
    /// </summary>
    static bool RepeatsHop(in Record ball, double rebound) =>
        rebound <= kMostHopSpeed && Scalar.Abs(rebound - ball.game.last_rebound) < kHopTolerance && ball.contact.normal[0].y > 1 - kTiny;

    /// <summary>
    /// Takes back the little height that a denied rebound has gained within its step. From there the ball would miss the ground in
    /// the next step, land in the one after, and so skip for ever without being braked.
    /// </summary>
    void SetDown(ref Record ball)
    {
        ref var now = ref ball.now_physical;
        var normal = ball.contact.normal[0];
        var gap = Vector3.Dot(now.position - ball.contact.point[0], normal) - ball.radius;
        if (ball.contact.count > 1 || gap is < kLeastSkipHeight or > kMostSkipHeight) return;
        now.position -= normal * (gap - kTiny);
        physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, now.position);
    }

    static Vector3 Flat(Vector3 v) => new(v.x, 0, v.z);

    /// <summary>Turns the way of a rolling ball with spin, so that it runs in a curve.</summary>
    public bool DoStepUserSpin(double time_step, ref Record ball)
    {
        ref var now = ref ball.now_physical;
        if (!IsInitialized() || !now.Has(States.HasGroundSpin) || ball.ability.active == null) return false;
        var part = now.horizontal_velocity_length / kGroundSpinSpeed;
        Scalar.Clamp(0, 1, ref part);
        Math.Turn(now.linear_velocity, Scalar.Radians(ball.ability.ground_spin_power * part * time_step), out var turned);
        SetBallLinearVelocity(turned, ref ball);
        return ActivateUpdateDirection(ref ball);
    }

    /// <param name="keep">The spins that stay.</param>
    public bool SetSpinCancel(Flags flags, ref Record ball, Motions keep)
    {
        if (!IsInitialized()) return false;
        var ends = States.Unknown;
        if ((keep & Motions.HasGroundSpin) == 0) ends |= States.HasGroundSpin;
        if ((keep & Motions.HasBoundSpin) == 0) ends |= States.HasBoundSpin;
        var had = ball.now_physical.Has(ends);
        ball.now_physical.Clear(ends);
        if (had && (flags & Flags.SampleBumper) == 0) CancelSpinEvent?.Invoke(BallId(ball));
        return true;
    }

    public bool CalcUserOrientation(double time_step)
    {
        if (!IsInitialized()) return false;
        for (var i = 0; i < user_count; i++)
        {
            ref var ball = ref balls_[i];
            if (ball.now_physical.Has(States.CupIn)) continue;
            var kind = ball.ability.active == null ? Orientations.LinearRoll
                : ball.obstacle.force_character_orientation ? ball.obstacle.obstacle_character_orientation
                : ball.now_physical.Has(States.HasGroundSpin) ? Orientations.Spin : ball.ability.active.physical_orientation;
            if (!CalcOrientation(ref ball, time_step, kind)) return false;
        }
        return true;
    }

    /// <summary>Turns the character that is shown. The sphere of the physics turns by itself.</summary>
    public bool CalcOrientation(ref Record ball, double time_step, Orientations kind)
    {
        if (!IsInitialized()) return false;
        ref var now = ref ball.now_physical;
        switch (kind)
        {
            case Orientations.LinearRoll:
                physics_world_!.GetRigidBodyOrientation(ball.rigidbody_id, out now.orientation);
                return true;
            case Orientations.LinearDirection:
                var direction = now.horizontal_direction;
                if (now.linear_velocity_length > Scalar.kEpsilon) Vector3.Normalize(now.linear_velocity, out direction);
                Math.DirectionToOrientation(direction, out now.orientation);
                return true;
            case Orientations.HorizontalDirection:
                Math.DirectionToOrientation(now.horizontal_direction, out now.orientation);
                return true;
            case Orientations.HorizontalRotation or Orientations.VerticalRotation:
                return true;
            case Orientations.Spin:
                var side = ball.ability.horizontal_spin_power;
                var strength = Scalar.Abs(side / kMaxSpinPower);
                Scalar.Clamp(0.5, 1, ref strength);
                var speed = 10 * Scalar.Sin(now.linear_velocity_length / 9.5 * Scalar.kHalfPI);
                Quat.MakeRotational(speed * Scalar.kPI * ((side < 0 ? -strength : strength) * time_step), Vector3.up, out var turn);
                now.orientation = turn * now.orientation;
                return true;
            case Orientations.AbilityDirection:
                Math.DirectionToOrientation(ball.ability.direction_to_activate, out now.orientation);
                return true;
            default:
                return false;
        }
    }

    /// <summary>How hard the ball came down, when that holds it for a moment.</summary>
    public bool GetBoundImpact(int user_id, out bool enable_impact, out Vector3 normal, out double depth)
    {
        enable_impact = false;
        normal = default;
        depth = 0;
        return TryGetBall(user_id, out var index) && GetBoundImpact(ref balls_[index], out enable_impact, out normal, out depth);
    }

    public bool GetBoundImpact(ref Record ball, out bool enable_impact, out Vector3 normal, out double depth)
    {
        ref readonly var contact = ref ball.contact;
        enable_impact = contact.enable_depth;
        normal = enable_impact ? contact.normal[contact.active_depth_index] : default;
        depth = enable_impact ? contact.depth[contact.active_depth_index] : 0;
        return true;
    }

    public bool IsImpact(int ball_index, out bool impact) =>
        Answer(Existing(ball_index, out var found).now_physical.Is(PhysicalStates.Impact), out impact, found);
    public bool IsImpact(ref Record ball, out bool impact) => Answer(ball.now_physical.Is(PhysicalStates.Impact), out impact, true);
    public bool IsContactWall(int ball_index, out bool wall) =>
        Answer(Existing(ball_index, out var found).now_physical.Has(States.ContactWall), out wall, found);
    public bool IsContactWall(ref Record ball, out bool wall) => Answer(ball.now_physical.Has(States.ContactWall), out wall, true);
}
