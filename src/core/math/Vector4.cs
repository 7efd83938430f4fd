/*
 * Holds four doubles and does arithmetic on them without changing the operands. The operators
 * build a new value component by component. Methods such as Add, Scale and Cross take Xyz from
 * their arguments, let Vector3 do the work and put the result back together with w = 1. Lerp goes
 * through the operators instead, so it blends w too. Arguments are passed by value, so dst may be
 * the same variable as an input.
 */
using Zarvo.Engine;

namespace kx.core.math;

/// <summary>
/// A matrix column or a point with its w. The operators work on all four components; the named operations work on x, y
/// and z and set w to 1.
/// </summary>
public struct Vector4(double x, double y, double z, double w)
{
    public double x = x, y = y, z = z, w = w;

    public Vector4(Vector3 vec, double w) : this(vec.x, vec.y, vec.z, w) { }

    public static explicit operator Vector4(Vec4 v) => new(v.X, v.Y, v.Z, v.W);

    public static Vector4 operator +(Vector4 u, Vector4 v) => new(u.x + v.x, u.y + v.y, u.z + v.z, u.w + v.w);
    /// <summary>
    /// The number goes to w as well: (1, 2, 3, 1) + 2 gives (3, 4, 5, 3).
    /// </summary>
    public static Vector4 operator +(Vector4 v, double s) => new(v.x + s, v.y + s, v.z + s, v.w + s);
    public static Vector4 operator +(double s, Vector4 v) => v + s;
    public static Vector4 operator -(Vector4 u, Vector4 v) => new(u.x - v.x, u.y - v.y, u.z - v.z, u.w - v.w);
    public static Vector4 operator -(Vector4 v, double s) => new(v.x - s, v.y - s, v.z - s, v.w - s);
    /// <summary>
    /// Order matters here, so this cannot forward to the operator above as + does: 10 - (1, 2, 3,
    /// 4) gives (9, 8, 7, 6).
    /// </summary>
    public static Vector4 operator -(double s, Vector4 v) => new(s - v.x, s - v.y, s - v.z, s - v.w);
    public static Vector4 operator -(Vector4 v) => new(-v.x, -v.y, -v.z, -v.w);
    public static Vector4 operator *(Vector4 u, Vector4 v) => new(u.x * v.x, u.y * v.y, u.z * v.z, u.w * v.w);
    public static Vector4 operator *(Vector4 v, double s) => new(v.x * s, v.y * s, v.z * s, v.w * s);
    public static Vector4 operator *(double s, Vector4 v) => v * s;
    /// <summary>
    /// These are double divisions, so a zero in the divisor throws nothing: 1 / 0 gives infinity
    /// and 0 / 0 gives NaN, in w too.
    /// </summary>
    public static Vector4 operator /(Vector4 u, Vector4 v) => new(u.x / v.x, u.y / v.y, u.z / v.z, u.w / v.w);
    public static Vector4 operator /(Vector4 v, double s) => new(v.x / s, v.y / s, v.z / s, v.w / s);
    public static Vector4 operator /(double s, Vector4 v) => new(s / v.x, s / v.y, s / v.z, s / v.w);

    /// <summary>
    /// Not the same as default(Vector4), whose w is 0.
    /// </summary>
    public static void Unit(out Vector4 dst) => dst = new(0, 0, 0, 1);
    public static void Set(double x, double y, double z, double w, out Vector4 dst) => dst = new(x, y, z, w);
    public static void Set(Vector3 vec, double w, out Vector4 dst) => dst = new(vec, w);
    public static void Copy(Vector4 src, out Vector4 dst) => dst = src;
    public static void Copy(Vec4 src, out Vector4 dst) => dst = (Vector4)src;
    /// <summary>
    /// Here w becomes 0, not the 1 that Unit and Add write.
    /// </summary>
    public static void Copy(Vec3 src, out Vector4 dst) => dst = new(src.X, src.Y, src.Z, 0);

    public static void Add(Vector4 a, Vector4 b, out Vector4 dst) => dst = new(a.Xyz + b.Xyz, 1);
    public static void Sub(Vector4 a, Vector4 b, out Vector4 dst) => dst = new(a.Xyz - b.Xyz, 1);
    public static void Mul(Vector4 a, Vector4 b, out Vector4 dst) => dst = new(a.Xyz * b.Xyz, 1);
    public static void Div(Vector4 a, Vector4 b, out Vector4 dst) => dst = new(a.Xyz / b.Xyz, 1);
    public static void Scale(Vector4 a, double s, out Vector4 dst) => dst = new(a.Xyz * s, 1);

    /// <summary>
    /// Xyz leaves w out, so vectors that differ only in w have the same length.
    /// </summary>
    public static double Length(Vector4 a) => Vector3.Length(a.Xyz);
    public static double Length2(Vector4 a) => Vector3.Length2(a.Xyz);
    public static double Distance(Vector4 start, Vector4 end) => Vector3.Distance(start.Xyz, end.Xyz);
    public static double Dot(Vector4 a, Vector4 b) => Vector3.Dot(a.Xyz, b.Xyz);

    public static void Cross(Vector4 a, Vector4 b, out Vector4 dst)
    {
        Vector3.Cross(a.Xyz, b.Xyz, out var cross);
        dst = new(cross, 1);
    }

    /// <summary>The zero vector has no direction and gives NaN.</summary>
    public static void Normalize(Vector4 a, out Vector4 dst) => dst = new(a.Xyz * (1 / Length(a)), 1);

    /// <summary>
    /// t is not clamped, so values outside 0 to 1 run past the ends. With w going from 1 to 3, t =
    /// 0.5 gives 2.
    /// </summary>
    public static void Lerp(Vector4 a, Vector4 b, double t, out Vector4 dst) => dst = a + (b - a) * t;

    /// <summary>Mirrors a vector at the surface with this normal. True when the vector pointed along the normal.</summary>
    public static bool Reflection(Vector4 vec, Vector4 normal, out Vector4 dst)
    {
        Vector3.Reflection(vec.Xyz, normal.Xyz, out var reflected);
        dst = new(reflected, 1);
        // Tests the incoming vector, not the reflected one. A vector at right angles to the normal
        // gives false, and dst is set either way.
        return Dot(vec, normal) > 0;
    }

    public readonly double GetIndexer(int i)
    {
        Morsk.Assert(i is >= 0 and <= 3);
        return i switch { 0 => x, 1 => y, 2 => z, _ => w };
    }

    /// <summary>
    /// Changes this very value, so a call on a copy, such as one returned by a property, leaves the
    /// source as it was.
    /// </summary>
    public void SetIndexer(int i, double f)
    {
        Morsk.Assert(i is >= 0 and <= 3);
        if (i == 0) x = f;
        else if (i == 1) y = f;
        else if (i == 2) z = f;
        else w = f;
    }

    public readonly void Print() => Print("");
    public readonly void Print(string name) => Morsk.DebugLog($"{name}x = {x} / y = {y} / z = {z} / w = {w}");

    internal readonly Vector3 Xyz => new(x, y, z);
}
