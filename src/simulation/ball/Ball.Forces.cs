using kx.core.math;
using rna.ingame.database.ability;
using rna.tessarunvald;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// What acts on a moving ball from outside: gravity, the brake of the turf, the wind, and the yell with which the player urges it on.
// A yell waits for its moment, which is a landing or the end of its time.

public partial class Ball
{
    public bool DoStepUserGravity(double time_step, ref Record ball)
    {
        if (ball.obstacle.exclusion_gravity) return true;
        var physical = gameplay_parameter.database.physical!;
        ref readonly var ability = ref ball.ability;
        double gravity = physical.gravity * ball.character.database.weight;
        double ratio = 1;
        var has_ratio = ability.active != null && ability.time_step < ability.active.physical_mul_gravity_time;
        if (has_ratio) ratio = ability.active!.physical_mul_gravity_power_ratio;

        double increment;
        if (!physical.fix_gravity && !ability.Has(Motions.FixedGravity))
        {
            increment = -(gravity * time_step);
            if (has_ratio) increment *= ratio;
        }
        else
        {
            double limit = physical.max_gravity;
            if (has_ratio)
            {
                gravity *= ratio;
                limit *= ratio;
            }
            var v = ball.now_physical.linear_velocity.y;
            var faster = Scalar.Abs(v - gravity);
            increment = v > 0 ? -gravity : Scalar.Abs(v) >= limit ? 0 : faster <= limit ? -gravity : -(faster - limit);
        }
        ball.now_physical.external_linear_velocity.y += increment;
        return true;
    }

    /// <summary>A shot begins with one step of gravity.</summary>
    public bool ApplyForceGravityStep(ref Record ball)
    {
        DoStepUserGravity(gameplay_parameter.process.time_step, ref ball);
        ApplyUserExternalForce(ref ball);
        return true;
    }

    /// <summary>Brakes the ball by the velocity that it had at the beginning of the step, whatever a wall or a spin has made of it since.</summary>
    public bool DoStepUserBrake(double time_step, ref Record ball)
    {
        if (!IsInitialized() || !BallBrake.CalcUserTotalBrakeVelocity(ball, gameplay_parameter, time_step, time_step, out var brake)) return false;
        ball.now_physical.brake_velocity = brake;
        ball.now_physical.external_linear_velocity += brake;
        return true;
    }

    public bool DoStepUserWind(double time_step, ref Record ball)
    {
        if (!IsInitialized()) return false;
        ref var now = ref ball.now_physical;
        now.Clear(States.RecvWind);
        if (ball.ability.Has(Motions.WithoutWind)) return true;
        if (!simulation_wind_.GetWindVelocity(time_step, now.duration, now.linear_velocity, out var velocity, out var blows)) return false;
        if (!blows) return true;
        now.external_linear_velocity += velocity;
        now.Set(States.RecvWind);
        return true;
    }

    /// <summary>Starts a yell. False while the last one still echoes, and for an ability that listens to none.</summary>
    public bool PlayYale(int user_id)
    {
        if (!IsInitialized()) return false;
        ref var ball = ref balls_[TryGetBall(user_id, out var index) ? index : 0];
        if (!AbilityPossessingYell(ref ball, out var hears) || !hears || ball.yale.interval > 0) return false;
        var character = ball.character.database;
        ball.yale.interval = character.yale_interval_time;
        ball.yale.expiration = character.yale_expiration_time;
        ball.yale.trigger = (PhysicalStates)character.yale_trigger;
        return true;
    }

    public bool IsFlying(int user_id) => IsInitialized() && TryGetBall(user_id, out var index) && balls_[index].now_physical.Is(PhysicalStates.Air);

    public bool AbilityPossessingYell(int ball_index, out bool possessing) =>
        Answer(InRange(ball_index, out var found).ability.Has(Motions.WithYell), out possessing, found);
    public bool AbilityPossessingYell(ref Record ball, out bool possessing) => Answer(ball.ability.Has(Motions.WithYell), out possessing, true);

    /// <summary>Decides whether a yell acts in this step.</summary>
    public bool TestBallYale(double time_step, ref Record ball)
    {
        if (!IsInitialized()) return false;
        ref var yale = ref ball.yale;
        yale.invoked_trigger = PhysicalStates.Unknown;
        if (yale.parameter == null || !(yale.expiration > 0)) return true;

        var fits = ball.now_physical.physical_state & yale.trigger;
        if ((fits & PhysicalStates.Impact) != 0) yale.invoked_trigger = PhysicalStates.Impact;
        else if (yale.expiration - time_step < Scalar.kEpsilon)
            yale.invoked_trigger = (fits & PhysicalStates.Air) != 0 ? PhysicalStates.Air : fits & PhysicalStates.Ground;
        if (yale.invoked_trigger != PhysicalStates.Unknown) ball.now_physical.restitution_ratio = yale.parameter.restitution_ratio;
        return true;
    }

    public bool DoStepUserYale(double time_step, ref Record ball)
    {
        if (!IsInitialized() || ball.yale.invoked_trigger == PhysicalStates.Unknown) return false;
        var velocity = Vector3.zero;
        // In the air it is heard, but the ball has nothing to push off from.
        if (ball.yale.invoked_trigger == PhysicalStates.Air) ball.game.current_air_yale_count++;
        else if (!BallYale.CalcUserYaleVelocity(time_step, ball, gameplay_parameter, out velocity)) return false;
        else if (ball.yale.invoked_trigger == PhysicalStates.Ground) ball.game.current_ground_yale_count++;
        else ball.game.current_bound_yale_count++;
        if (!sampling_) PlayYaleEvent?.Invoke(BallId(ball), ball.yale.invoked_trigger);
        return physics_world_!.ApplyRigidBodyExternalForce(ball.rigidbody_id, velocity);
    }
}

public static class BallYale
{
    /// <summary>A push along the way of the ball that grows with the square of its speed.</summary>
    public static bool CalcUserYaleVelocity(double time_step, in Record ball, GameplayParameter gameplay_parameter, out Vector3 yale_velocity)
    {
        yale_velocity = default;
        if (ball.yale.parameter is not { } yale) return false;
        ref readonly var now = ref ball.now_physical;
        double threshold = yale.threshold_velocity, min = yale.reference_min_velocity, max = yale.reference_max_velocity;
        var ratio = min + (max - min) * Scalar.Min(threshold, now.horizontal_velocity_length) / threshold;
        yale_velocity = now.horizontal_velocity * (now.horizontal_velocity_length * ratio);
        return true;
    }
}

public static class BallBrake
{
    /// <summary>The velocity that the brake adds against the movement. False for a ball that does not roll.</summary>
    public static bool CalcUserTotalBrakeVelocity(
        in Record ball, GameplayParameter gameplay_parameter, double time_step, double duration, out Vector3 brake_velocity)
    {
        ref readonly var now = ref ball.now_physical;
        var rolls = duration > 0 && now.Is(PhysicalStates.Ground);
        brake_velocity = rolls
            ? -now.horizontal_velocity * Scalar.Min(now.horizontal_velocity_length, now.brake_power) * time_step
            : Vector3.zero;
        return rolls;
    }

    /// <summary>Rises from <paramref name="start"/> by <paramref name="end"/> along a quarter sine wave that lasts <paramref name="d"/>.</summary>
    public static double EaseOutSin(double t, double start, double end, double d) =>
        d > 0 ? Scalar.Sin(Scalar.Min(t, d) / d * Scalar.kHalfPI) * end + start : end;
}
