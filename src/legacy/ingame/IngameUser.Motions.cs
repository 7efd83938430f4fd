using Record = state.ingame.User;

namespace com.ingame;

// The two motions that take time: turning while aiming, and the hop onto a moving point. A user has one at a time.
public sealed partial class User
{
    /// <summary>The widest angle that a character turns, in radians; for a wider one it jumps.</summary>
    const float kJumpAngle = 2.355f;
    const float kShortestLook = 0.001f, kHopSeconds = 0.5f, kHopGravity = 9.8f;

    public event Action<int>? StartActingToMovingPointEvent;

    /// <summary>How a character turns.</summary>
    public enum GuideMotions { Unknown, Left, Right, Jump }

    /// <summary>Turns towards a point; to the world's front when it lies straight above or below.</summary>
    public bool LookAt(int user_index, Vector3 target_position, double calc_time, out GuideMotions motion)
    {
        motion = GuideMotions.Unknown;
        if (Find(user_index) is not { } user) return false;
        var way = (target_position - user.now_physical.position) with { y = 0 };
        return LookDirection(user_index, way.Length() > kShortestLook ? way / way.Length() : Vector3.front, calc_time, out motion);
    }

    /// <summary>Turns towards a horizontal direction, taken to the nearest whole degree.</summary>
    /// <param name="calc_time">Seconds.</param>
    public bool LookDirection(int user_index, Vector3 direction, double calc_time, out GuideMotions motion)
    {
        motion = GuideMotions.Unknown;
        if (Find(user_index) is not { } user) return false;
        ref var aim = ref user.aim;
        motion = Scalar.Acos(Math.Clamp(Vector3.Dot(direction, aim.direction), -1, 1)) > kJumpAngle ? GuideMotions.Jump
            : Vector3.Dot(direction, aim.right) > 0 ? GuideMotions.Right : GuideMotions.Left;

        var yaw = Scalar.Radians(Scalar.Round(Scalar.Degrees(Vector3.DotRadians(direction, Vector3.front, Vector3.right))));
        aim.direction = new(Scalar.Sin(yaw), 0, Scalar.Cos(yaw));
        aim.start_orientation = aim.orientation;
        Quat.VectorToQuat(aim.direction, Vector3.up, out aim.target_orientation);
        user.tot_time = (float)calc_time;
        user.calc_time = 0;
        user.phase = TurningPhase;
        return true;
    }

    /// <param name="rotate">Degrees about the vertical axis.</param>
    public bool LookRotation(int user_index, double rotate, double calc_time, out GuideMotions motion)
    {
        Quat.MakeRotational(Scalar.Radians(rotate), Vector3.up, out var turn);
        return LookDirection(user_index, turn * Get(user_index).aim.direction, calc_time, out motion);
    }

    /// <summary>Starts a hop of half a second, during which the phases of an ability rest.</summary>
    public bool PlayActingToMovingPoint(int user_index, Vector3 target_point, Quat target_orientation)
    {
        if (Find(user_index) is not { } user) return false;
        if (user.ability.active is { } active && !IsBase(user, active.id, Record.BaseAbility.Cancel))
        {
            CancelAbility(user_index);
            user.ability.use_phase = false;
        }
        ref var now = ref user.now_physical;
        user.tot_time = kHopSeconds;
        user.calc_time = 0;
        user.acting = new()
        {
            start_point = now.position, start_orientation = now.orientation, target_point = target_point, target_orientation = target_orientation,
        };
        now.state |= Record.States.ActingToMovingPoint;
        now.position = target_point;
        now.orientation = target_orientation;
        StartActingToMovingPointEvent?.Invoke(user_index);
        user.phase = HopPhase;
        return true;
    }

    /// <summary>Advances the time of the user's motion by one frame. False once it is up.</summary>
    public bool UpdateUserTime(Record? user)
    {
        if (user == null) return false;
        user.calc_time = MathF.Min(user.calc_time + kernel.SceneManager.GetDeltaTime(), user.tot_time);
        return user.calc_time < user.tot_time;
    }

    /// <summary>How far the motion has come, from 0 to 1. One without a duration is over at once.</summary>
    static double GetProgress(Record user) => user.tot_time > 0 ? (double)user.calc_time / user.tot_time : 1;

    void TurningPhase(Record user)
    {
        if (!UpdateUserTime(user)) user.phase = null;
        ref var aim = ref user.aim;
        Quat.Slerp(aim.start_orientation, aim.target_orientation, GetProgress(user), out aim.orientation);
        aim.right = aim.orientation * Vector3.right;
        aim.up = aim.orientation * Vector3.up;
        aim.front = aim.orientation * Vector3.front;
        SetForceRenderTransform(user.index, user.start_physical.position, aim.orientation);
    }

    void HopPhase(Record user)
    {
        if (!UpdateUserTime(user))
        {
            user.phase = null;
            user.now_physical.state &= ~Record.States.ActingToMovingPoint;
            if (user.ability is { active: not null, phase: not null }) user.ability.use_phase = true;
        }
        var acting = user.acting;
        Vector3.Lerp(acting.start_point, acting.target_point, GetProgress(user), out var position);
        Quat.Slerp(acting.start_orientation, acting.target_orientation, GetProgress(user), out var orientation);
        // It ends halfway between the two heights, like the hop of the simulation.
        double t = user.calc_time, g = kHopGravity;
        position.y = acting.start_point.y + (g * user.tot_time - (acting.start_point.y - acting.target_point.y)) * t - g * t * t;
        SetTransform(user.index, position, orientation);
    }
}
