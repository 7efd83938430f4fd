using kx.core.math;

namespace com.tessarunvald.simulation;

/// <summary>Directions on the course. An angle turns the front axis towards the right one, about the vertical.</summary>
public static class Math
{
    public static double DirectionToRadians(Vector3 direction) => Vector3.DotRadians(direction, Vector3.front, Vector3.right);
    public static double DirectionToRadians(Zarvo.Engine.Vec3 direction) => DirectionToRadians(new Vector3(direction));

    public static void RadiansToDirection(double angle, out Vector3 direction) => Turn(Vector3.front, angle, out direction);

    public static void RadiansToDirection(double angle, out Zarvo.Engine.Vec3 direction)
    {
        RadiansToDirection(angle, out Vector3 wide);
        Vector3.Copy(wide, out direction);
    }

    /// <summary>Rounds an angle to whole degrees.</summary>
    public static double RoundRadians(double radians) => Scalar.Radians(Scalar.Round(Scalar.Degrees(radians)));

    /// <summary>Rounds a direction to whole degrees: the players aim in these steps.</summary>
    public static bool RoundDirection(Vector3 direction, out Vector3 round_direction)
    {
        RadiansToDirection(RoundRadians(DirectionToRadians(direction)), out round_direction);
        return true;
    }

    public static void RoundDirectionAxisUp(Vector3 direction, out Vector3 round_direction) => RoundDirection(direction, out round_direction);

    public static void DirectionToOrientation(Vector3 direction, out Quat orientation) =>
        Quat.VectorToQuat(direction, Vector3.up, out orientation);

    /// <summary>A push along a direction of unit length, cut so that the ball does not get faster in it than the limit.</summary>
    public static void AddLimitVelocity(
        Vector3 add_velocity_direction, double add_velocity_power, double limit_velocity_power, Vector3 now_velocity, out Vector3 velocity)
    {
        velocity = default;
        var along = Vector3.Dot(add_velocity_direction, now_velocity);
        if (along > 0 && along >= limit_velocity_power) return;
        velocity = add_velocity_direction * add_velocity_power;
        var added = Vector3.Dot(velocity, add_velocity_direction);
        if (added > limit_velocity_power) velocity -= add_velocity_direction * (added - limit_velocity_power);
    }

    /// <summary>Turns a vector about the vertical.</summary>
    internal static void Turn(Vector3 vector, double angle, out Vector3 turned)
    {
        Matrix44.RotateY(angle, out var turn);
        Matrix44.ApplyRotation(turn, vector, out turned);
    }

    /// <summary>Rounds a vector to single precision, in which files and messages store it.</summary>
    internal static Vector3 ToSingle(Vector3 v) => new((float)v.x, (float)v.y, (float)v.z);
}
