using Zarvo.Engine;

namespace kx.core.math;

/// <summary>A rotation of unit length; u × v applies v first, then u.</summary>
public struct Quat(double x, double y, double z, double w)
{
    public double x = x, y = y, z = z, w = w;

    public static readonly Quat identity = new(0, 0, 0, 1);

    public Quat(Vector3 vector, double w) : this(vector.x, vector.y, vector.z, w) { }

    public static explicit operator Quat(Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    public static void Unit(out Quat dst) => dst = identity;
    public static void Copy(Quat quat, out Quaternion dst) => dst = new((float)quat.x, (float)quat.y, (float)quat.z, (float)quat.w);
    public static void Copy(Quaternion src, out Quat dst) => dst = (Quat)src;

    public static Quat operator *(Quat q, double s) => new(q.x * s, q.y * s, q.z * s, q.w * s);
    public static Quat operator +(Quat u, Quat v) => new(u.x + v.x, u.y + v.y, u.z + v.z, u.w + v.w);

    public static Quat operator *(Quat u, Quat v) => new(
        u.y * v.z + (u.w * v.x + u.x * v.w) - u.z * v.y,
        u.z * v.x + (u.w * v.y + u.y * v.w) - u.x * v.z,
        u.x * v.y + (u.w * v.z + u.z * v.w) - u.y * v.x,
        u.w * v.w - u.x * v.x - u.y * v.y - u.z * v.z);

    public static Vector3 operator *(Quat q, Vector3 vec)
    {
        Rotate(q, vec, out var turned);
        return turned;
    }

    public static void Rotate(Quat quat, Vector3 vec, out Vector3 vector)
    {
        double x = quat.x, y = quat.y, z = quat.z, w = quat.w;
        var a = w * vec.x + y * vec.z - z * vec.y;
        var b = z * vec.x + w * vec.y - x * vec.z;
        var c = w * vec.z + x * vec.y - y * vec.x;
        var d = z * vec.z + (y * vec.y + x * vec.x);
        vector = new(
            y * c + (w * a + x * d - z * b),
            z * a + (w * b + y * d - x * c),
            x * b + (z * d + w * c - y * a));
    }

    public static void Normalize(Quat quat, out Quat dst) => dst = quat * (1 / Scalar.Sqrt(Norm(quat)));

    /// <summary>The squared length of the four components.</summary>
    public static double Norm(Quat quat) => quat.x * quat.x + quat.y * quat.y + quat.z * quat.z + quat.w * quat.w;

    public static void Conjugate(Quat src, out Quat dst) => dst = new(-src.x, -src.y, -src.z, src.w);

    /// <summary>The rotation about an axis of unit length.</summary>
    public static void MakeRotational(double radians, Vector3 axis, out Quat q)
    {
        var half = radians * 0.5;
        q = new(Scalar.Sin(half) * axis, Scalar.Cos(half));
    }

    /// <summary>The rotation about an axis of any length, which is normalised in place. The zero vector gives the identity.</summary>
    public static Quat MakeRotational(double radian, ref Vector3 axis)
    {
        var n = axis.Length2();
        if (n <= 0) return identity;
        axis *= 1 / Scalar.Sqrt(n);
        MakeRotational(radian, axis, out var q);
        return q;
    }

    /// <summary>The rotation with this front and up, two unit vectors at right angles.</summary>
    public static void VectorToQuat(Vector3 front, Vector3 up, out Quat quat)
    {
        Matrix44.Rotate(front, up, out var frame);
        frame.ToQuat(out quat);
    }

    public readonly void ToMatrix(out Matrix44 matrix)
    {
        double x2 = 2 * x, y2 = 2 * y, z2 = 2 * z, w2 = 2 * w;
        matrix = new(
            1 - y * y2 - z * z2, x2 * y + w2 * z, x2 * z - w2 * y, 0,
            x2 * y - w2 * z, 1 - x * x2 - z * z2, y2 * z + w2 * x, 0,
            x2 * z + w2 * y, y2 * z - w2 * x, 1 - x * x2 - y * y2, 0,
            0, 0, 0, 1);
    }

    /// <summary>Takes the long way round when the dot product is negative.</summary>
    public static void Slerp(Quat q, Quat r, double t, out Quat p) =>
        p = Between(q, r, t, q.x * r.x + q.y * r.y + q.z * r.z + q.w * r.w);

    /// <summary>Like <see cref="Slerp"/>, but adds up the dot product in another order, so the last bits of the result may differ.</summary>
    public static Quat SphereLinearInterpolation(Quat q1, Quat q2, double t) =>
        Between(q1, q2, t, q1.z * q2.z + (q1.y * q2.y + (q1.w * q2.w + q1.x * q2.x)));

    static Quat Between(Quat q, Quat r, double t, double dot)
    {
        var rest = 1 - dot * dot;
        if (rest <= 0) return q;
        var root = Scalar.Sqrt(rest);
        var angle = Scalar.Acos(dot);
        // Two rotations so close that their angle vanishes in single precision would cancel each other out.
        if (root == 0 || angle == 0) return q;
        var part = angle * t;
        return q * (Scalar.Sin(angle - part) / root) + r * (Scalar.Sin(part) / root);
    }

    public readonly void Print() => Print("");
    public readonly void Print(string name) => Morsk.DebugLog($"{name}x = {x} / y = {y} / z = {z} / w = {w}");
}
