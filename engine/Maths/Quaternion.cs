namespace Zarvo.Engine;

/// <summary>A rotation. <c>a * b</c> rotates by b first, then by a.</summary>
public readonly record struct Quaternion(float X, float Y, float Z, float W)
{
    /// <summary>One degree in radians.</summary>
    internal const float Degree = 0.017453292f;

    public static readonly Quaternion Identity = new(0, 0, 0, 1);

    public Quaternion Inverse => new(-X, -Y, -Z, W);

    /// <summary>The rotation as degrees about x, y and z, each from 0 to below 360. <see cref="Euler(Vec3)"/> converts them back.</summary>
    public Vec3 Angles
    {
        get
        {
            var right = this * Vec3.Right;
            var up = this * Vec3.Up;
            var forward = this * Vec3.Forward;
            // Looking straight up or down, rotations about y and z are the same, so all of it counts as y.
            return MathF.Abs(forward.Y) > 0.999999f
                ? Positive(new(forward.Y < 0 ? 90 : 270, Elementary.Atan2(-right.Z, right.X) / Degree, 0))
                : Positive(new(
                    Elementary.Asin(-forward.Y) / Degree,
                    Elementary.Atan2(forward.X, forward.Z) / Degree,
                    Elementary.Atan2(right.Y, up.Y) / Degree));
        }
    }

    /// <summary>A rotation about z, then x, then y, the axes being those of the parent. A positive x turns the view downwards.</summary>
    public static Quaternion Euler(Vec3 degrees) =>
        About(Vec3.Up, degrees.Y) * About(Vec3.Right, degrees.X) * About(Vec3.Forward, degrees.Z);

    public static Quaternion Euler(float x, float y, float z) => Euler(new(x, y, z));

    public static Quaternion About(Vec3 axis, float degrees)
    {
        var half = degrees * Degree * 0.5f;
        var sine = Elementary.Sin(half);
        return new(axis.X * sine, axis.Y * sine, axis.Z * sine, Elementary.Cos(half));
    }

    /// <summary>
    /// The rotation that looks along <paramref name="forward"/>. When that runs along <paramref name="up"/>, the world's up is used; when
    /// it runs along that too, right stays +x.
    /// </summary>
    public static Quaternion Look(Vec3 forward, Vec3 up)
    {
        forward = forward.Normalized;
        if (forward == Vec3.Zero) return Identity;
        var right = Vec3.Cross(up, forward);
        if (right.Length < 1e-5f) right = Vec3.Cross(Vec3.Up, forward);
        right = right.Length < 1e-5f ? Vec3.Right : right.Normalized;
        return FromAxes(right, Vec3.Cross(forward, right), forward);
    }

    public static Quaternion Look(Vec3 forward) => Look(forward, Vec3.Up);

    /// <summary>The rotation with these axes, which have length 1 and are at right angles.</summary>
    public static Quaternion FromAxes(Vec3 right, Vec3 up, Vec3 forward)
    {
        var trace = right.X + up.Y + forward.Z;
        if (trace > 0)
        {
            var s = MathF.Sqrt(trace + 1) * 2;
            return new((up.Z - forward.Y) / s, (forward.X - right.Z) / s, (right.Y - up.X) / s, s * 0.25f);
        }
        if (right.X > up.Y && right.X > forward.Z)
        {
            var s = MathF.Sqrt(1 + right.X - up.Y - forward.Z) * 2;
            return new(s * 0.25f, (up.X + right.Y) / s, (forward.X + right.Z) / s, (up.Z - forward.Y) / s);
        }
        if (up.Y > forward.Z)
        {
            var s = MathF.Sqrt(1 + up.Y - right.X - forward.Z) * 2;
            return new((up.X + right.Y) / s, s * 0.25f, (forward.Y + up.Z) / s, (forward.X - right.Z) / s);
        }
        else
        {
            var s = MathF.Sqrt(1 + forward.Z - right.X - up.Y) * 2;
            return new((forward.X + right.Z) / s, (forward.Y + up.Z) / s, s * 0.25f, (right.Y - up.X) / s);
        }
    }

    /// <summary>Blends from a (t = 0) to b (t = 1) by the shortest rotation.</summary>
    public static Quaternion Slerp(Quaternion a, Quaternion b, float t)
    {
        var dot = a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
        if (dot < 0)
        {
            b = new(-b.X, -b.Y, -b.Z, -b.W);
            dot = -dot;
        }
        float u = 1 - t, v = t;
        if (dot < 0.9995f)
        {
            var angle = Elementary.Acos(dot);
            var sine = Elementary.Sin(angle);
            u = Elementary.Sin(angle * u) / sine;
            v = Elementary.Sin(angle * v) / sine;
        }
        return new Quaternion(a.X * u + b.X * v, a.Y * u + b.Y * v, a.Z * u + b.Z * v, a.W * u + b.W * v).Normalized;
    }

    public Quaternion Normalized
    {
        get
        {
            var length = MathF.Sqrt(X * X + Y * Y + Z * Z + W * W);
            return length > 0 ? new(X / length, Y / length, Z / length, W / length) : Identity;
        }
    }

    public override string ToString() => $"({X}, {Y}, {Z}, {W})";

    public static Quaternion operator *(Quaternion a, Quaternion b) => new(
        a.W * b.X + a.X * b.W + a.Y * b.Z - a.Z * b.Y,
        a.W * b.Y + a.Y * b.W + a.Z * b.X - a.X * b.Z,
        a.W * b.Z + a.Z * b.W + a.X * b.Y - a.Y * b.X,
        a.W * b.W - a.X * b.X - a.Y * b.Y - a.Z * b.Z);

    public static Vec3 operator *(Quaternion q, Vec3 v)
    {
        Vec3 axis = new(q.X, q.Y, q.Z);
        var twice = Vec3.Cross(axis, v) * 2;
        return v + twice * q.W + Vec3.Cross(axis, twice);
    }

    static Vec3 Positive(Vec3 degrees)
    {
        return new(Turn(degrees.X), Turn(degrees.Y), Turn(degrees.Z));
        static float Turn(float d) => d < 0 ? d + 360 : d;
    }
}
