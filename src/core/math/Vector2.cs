/*
 * Does planar arithmetic in double. The operators hold the formulas, and the static methods with
 * an out parameter mostly forward to them or convert to and from the engine's Vec2, narrowing to
 * float on the way out. Lengths take their root through Scalar.Sqrt, so they have float precision
 * even though the components are double. Division checks nothing: a zero divisor gives infinity or
 * NaN.
 */
using Zarvo.Engine;

namespace kx.core.math;

public struct Vector2(double x, double y)
{
    public double x = x, y = y;

    public static readonly Vector2 zero = new(0, 0);

    public static explicit operator Vector2(Vec2 v) => new(v.X, v.Y);

    public static Vector2 operator +(Vector2 u, Vector2 v) => new(u.x + v.x, u.y + v.y);
    public static Vector2 operator +(Vector2 v, double s) => new(v.x + s, v.y + s);
    public static Vector2 operator +(double s, Vector2 v) => v + s;
    public static Vector2 operator -(Vector2 u, Vector2 v) => new(u.x - v.x, u.y - v.y);
    public static Vector2 operator -(Vector2 v, double s) => new(v.x - s, v.y - s);
    public static Vector2 operator -(double s, Vector2 v) => new(s - v.x, s - v.y);
    public static Vector2 operator -(Vector2 v) => new(-v.x, -v.y);
    /// <summary>
    /// Multiplies component by component; Dot gives the scalar product.
    /// </summary>
    public static Vector2 operator *(Vector2 u, Vector2 v) => new(u.x * v.x, u.y * v.y);
    public static Vector2 operator *(Vector2 v, double s) => new(v.x * s, v.y * s);
    public static Vector2 operator *(double s, Vector2 v) => v * s;
    public static Vector2 operator /(Vector2 u, Vector2 v) => new(u.x / v.x, u.y / v.y);
    public static Vector2 operator /(Vector2 v, double s) => new(v.x / s, v.y / s);
    public static Vector2 operator /(double s, Vector2 v) => new(s / v.x, s / v.y);

    public static void Unit(out Vector2 dst) => dst = default;
    public static void Set(double x, double y, out Vector2 dst) => dst = new(x, y);
    public static void Set(double x, double y, out Vec2 dst) => dst = new((float)x, (float)y);
    public static void Set(Vec2 src, out Vector2 dst) => dst = (Vector2)src;
    public static void Set(Vector2 src, out Vec2 dst) => Copy(src, out dst);
    public static void Copy(Vector2 src, out Vector2 dst) => dst = src;
    public static void Copy(Vec2 src, out Vector2 dst) => dst = (Vector2)src;
    public static void Copy(Vector2 src, out Vec2 dst) => dst = new((float)src.x, (float)src.y);

    public static void Add(Vector2 a, Vector2 b, out Vector2 dst) => dst = a + b;
    public static void Sub(Vector2 a, Vector2 b, out Vector2 dst) => dst = a - b;
    public static void Mul(Vector2 a, Vector2 b, out Vector2 dst) => dst = a * b;
    public static void Div(Vector2 a, Vector2 b, out Vector2 dst) => dst = a / b;
    public static void Scale(Vector2 a, double s, out Vector2 dst) => dst = a * s;

    /// <summary>
    /// The squared length is narrowed to float before the root, so (1e-23, 0) has length 0 and
    /// (1e20, 0) has infinite length. Compare Length2 where only the order matters.
    /// </summary>
    public static double Length(Vector2 a) => Scalar.Sqrt(Length2(a));
    public static double Length2(Vector2 a) => Dot(a, a);
    public static double Distance(Vector2 start, Vector2 end) => Length(end - start);
    public static double Dot(Vector2 a, Vector2 b) => a.x * b.x + a.y * b.y;
    /// <summary>
    /// The z component of the 3D cross product: (1, 0) with (0, 1) gives 1, and swapping the
    /// arguments flips the sign.
    /// </summary>
    public static double Cross(Vector2 a, Vector2 b) => a.x * b.y - a.y * b.x;

    /// <summary>The zero vector has no direction and gives NaN.</summary>
    public static void Normalize(Vector2 a, out Vector2 dst) => dst = 1 / Length(a) * a;

    /// <summary>
    /// Leaves t unclamped, so values outside 0 to 1 extrapolate.
    /// </summary>
    public static void Lerp(Vector2 a, Vector2 b, double t, out Vector2 dst) => dst = a + (b - a) * t;

    /// <summary>Mirrors a vector at the surface with this normal. True when the vector pointed along the normal.</summary>
    public static bool Reflection(Vector2 vec, Vector2 normal, out Vector2 dst)
    {
        var c = Dot(vec, normal);
        // Needs a normal of unit length. With (1, -1) and normal (0, 1), c is -1 and the result is
        // (1, 1). The mirrored vector is written whatever the return value.
        dst = vec - normal * 2 * c;
        return c > 0;
    }

    /// <summary>
    /// Picks per component, so the result may equal neither input: (1, 5) and (3, 2) give (3, 5).
    /// </summary>
    public static void MaxPerElement(Vector2 a, Vector2 b, out Vector2 max) =>
        max = new(Scalar.Max(a.x, b.x), Scalar.Max(a.y, b.y));

    public static void MinPerElement(Vector2 a, Vector2 b, out Vector2 min) =>
        min = new(Scalar.Min(a.x, b.x), Scalar.Min(a.y, b.y));

    public readonly void Print() => Print("");
    public readonly void Print(string name) => Morsk.DebugLog($"{name}x = {x} / y = {y}");
}
