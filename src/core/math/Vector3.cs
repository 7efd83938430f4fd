/*
 * Does the spatial arithmetic in double and converts to and from the engine's float vectors. The
 * operators build new values and the static methods mostly forward to them, while the instance
 * methods Normalize, SafeNormalize, Scale and RoundDown change the vector in place. Lengths and
 * angles pass through Scalar, whose roots and arc functions work in float; this is why cosines are
 * clamped before Acos in DotRadians and ToQuat. ToQuat hands an axis and angle to Quat to build
 * the rotation.
 */
using System.Runtime.CompilerServices;
using Zarvo.Engine;

namespace kx.core.math;

/// <summary>Positions, velocities, directions. Right is up × front.</summary>
public struct Vector3
{
    public const int kFieldCount = 3;

    public double x, y, z;

    public static readonly Vector3 zero = new(0, 0, 0), one = new(1, 1, 1);
    public static readonly Vector3 right = new(1, 0, 0), up = new(0, 1, 0), front = new(0, 0, 1);

    public static Vector3 Zero => zero;
    public static Vector3 Right => right;
    public static Vector3 Up => up;
    public static Vector3 Front => front;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vector3(double x, double y, double z)
    {
        this.x = x;
        this.y = y;
        this.z = z;
    }

    public Vector3(double f) : this(f, f, f) { }
    /// <summary>
    /// Reads the first three entries and ignores further ones; a shorter array throws.
    /// </summary>
    public Vector3(double[] f) : this(f[0], f[1], f[2]) { }
    public Vector3(Vector3 vec) : this(vec.x, vec.y, vec.z) { }
    /// <summary>
    /// Drops w without dividing by it.
    /// </summary>
    public Vector3(Vector4 vec) : this(vec.x, vec.y, vec.z) { }
    public Vector3(Vec3 vec) : this(vec.X, vec.Y, vec.Z) { }

    public static explicit operator Vector3(Vector4 vec) => new(vec);
    public static explicit operator Vector3(Vec3 vec) => new(vec);

    public static Vector3 operator +(Vector3 u, Vector3 v) => new(u.x + v.x, u.y + v.y, u.z + v.z);
    public static Vector3 operator +(Vector3 v, double s) => new(v.x + s, v.y + s, v.z + s);
    public static Vector3 operator +(double s, Vector3 v) => v + s;
    public static Vector3 operator -(Vector3 u, Vector3 v) => new(u.x - v.x, u.y - v.y, u.z - v.z);
    public static Vector3 operator -(Vector3 v, double s) => new(v.x - s, v.y - s, v.z - s);
    public static Vector3 operator -(double s, Vector3 v) => new(s - v.x, s - v.y, s - v.z);
    public static Vector3 operator -(Vector3 v) => new(-v.x, -v.y, -v.z);
    /// <summary>
    /// Multiplies component by component; use Dot or Cross for the vector products.
    /// </summary>
    public static Vector3 operator *(Vector3 u, Vector3 v) => new(u.x * v.x, u.y * v.y, u.z * v.z);
    public static Vector3 operator *(Vector3 v, double s) => new(v.x * s, v.y * s, v.z * s);
    public static Vector3 operator *(double s, Vector3 v) => v * s;
    public static Vector3 operator /(Vector3 u, Vector3 v) => new(u.x / v.x, u.y / v.y, u.z / v.z);
    public static Vector3 operator /(Vector3 v, double s) => new(v.x / s, v.y / s, v.z / s);
    public static Vector3 operator /(double s, Vector3 v) => new(s / v.x, s / v.y, s / v.z);

    public static void Unit(out Vector3 dst) => dst = default;
    public static void Set(double x, double y, double z, out Vector3 dst) => dst = new(x, y, z);
    public static void Set(double[] f, out Vector3 dst) => dst = new(f);
    public static void Set(double x, double y, double z, out Vec3 dst) => dst = new((float)x, (float)y, (float)z);
    public static void Set(Vec4 src, out Vector3 dst) => dst = new(src.Xyz);
    public static void Set(Vec3 src, out Vector3 dst) => dst = new(src);
    public static void Copy(Vector4 src, out Vector3 dst) => dst = new(src);
    public static void Copy(Vector3 src, out Vector3 dst) => dst = src;
    /// <summary>
    /// Narrows to float, so copying out and back can lose the low bits of a component.
    /// </summary>
    public static void Copy(Vector3 src, out Vec3 dst) => dst = new((float)src.x, (float)src.y, (float)src.z);
    public static void Copy(Vec3 src, out Vector3 dst) => dst = new(src);
    public static void Copy(Vec4 src, out Vector3 dst) => dst = new(src.Xyz);

    public static void Add(Vector3 a, Vector3 b, out Vector3 dst) => dst = a + b;
    public static void Sub(Vector3 a, Vector3 b, out Vector3 dst) => dst = a - b;
    public static void Mul(Vector3 a, Vector3 b, out Vector3 dst) => dst = a * b;
    public static void Div(Vector3 a, Vector3 b, out Vector3 dst) => dst = a / b;
    public static void Scale(Vector3 a, double s, out Vector3 dst) => dst = a * s;

    /// <summary>
    /// The sum is narrowed to float before the root. Length2 stays in double and is the better
    /// choice for comparing distances.
    /// </summary>
    public static double Length(Vector3 a) => Scalar.Sqrt(Dot(a, a));
    public static double Length2(Vector3 a) => Dot(a, a);
    public static double Distance(Vector3 start, Vector3 end) => Length(end - start);
    public readonly double Length() => Length(this);
    public readonly double Length2() => Dot(this, this);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Dot(Vector3 a, Vector3 b) => a.x * b.x + a.y * b.y + a.z * b.z;

    /// <summary>
    /// The order matters: right × up is front, and up × right is -front.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Cross(Vector3 a, Vector3 b, out Vector3 dst) =>
        dst = new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    /// <summary>A vector shorter than 0.0001 has no direction and fails the assertion.</summary>
    public static void Normalize(Vector3 a, out Vector3 dst)
    {
        var length = Length(a);
        // Written as a negation, so a NaN length passes here, whereas SafeNormalize asserts
        // against it.
        Morsk.Assert(!(length < Scalar.kEpsilon));
        // Takes the reciprocal first and then multiplies. Dividing the components by length
        // directly could change the last bits.
        dst = 1 / length * a;
    }

    /// <summary>A vector shorter than 0.0001 has no direction and fails the assertion.</summary>
    public void Normalize() => Morsk.Assert(SafeNormalize());

    /// <summary>Does nothing and returns false when the vector is shorter than 0.0001.</summary>
    public bool SafeNormalize()
    {
        var length = Length();
        // Leaves the vector untouched, so a caller has to look at the result before relying on
        // unit length.
        if (length < Scalar.kEpsilon) return false;
        // Only a NaN length can get past the test above and still fail here.
        Morsk.Assert(length > 0);
        this *= 1 / length;
        return true;
    }

    public void Scale(double s) => this *= s;

    public readonly double MinElement()
    {
        var m = x < y ? x : y;
        return z < m ? z : m;
    }

    public readonly double MaxElement()
    {
        var m = x > y ? x : y;
        return z > m ? z : m;
    }

    public static void MaxPerElement(Vector3 a, Vector3 b, out Vector3 max) =>
        max = new(Scalar.Max(a.x, b.x), Scalar.Max(a.y, b.y), Scalar.Max(a.z, b.z));

    public static void MinPerElement(Vector3 a, Vector3 b, out Vector3 min) =>
        min = new(Scalar.Min(a.x, b.x), Scalar.Min(a.y, b.y), Scalar.Min(a.z, b.z));

    /// <summary>
    /// Compares and returns the engine's floats without widening them.
    /// </summary>
    public static void MaxPerElement(Vec3 a, Vec3 b, out Vec3 max) =>
        max = new(b.X < a.X ? a.X : b.X, b.Y < a.Y ? a.Y : b.Y, b.Z < a.Z ? a.Z : b.Z);

    public static void MinPerElement(Vec3 a, Vec3 b, out Vec3 min) =>
        min = new(a.X < b.X ? a.X : b.X, a.Y < b.Y ? a.Y : b.Y, a.Z < b.Z ? a.Z : b.Z);

    /// <summary>
    /// Cuts towards zero, so a negative component goes up: -1.2345678 becomes -1.234567.
    /// </summary>
    public void RoundDown() => this = ToRoundDown();
    public readonly Vector3 ToRoundDown() => new(Scalar.ToRoundDown(x), Scalar.ToRoundDown(y), Scalar.ToRoundDown(z));

    /// <summary>Whether no component differs by more than eps.</summary>
    public static bool FuzzyEqual(Vector3 a, Vector3 b, double eps) => Within(a - b, eps);
    /// <summary>
    /// Subtracts as Vec3 and widens afterwards, so the answer may differ from that of two widened
    /// vectors.
    /// </summary>
    public static bool FuzzyEqual(Vec3 a, Vec3 b, double eps) => Within(new(a - b), eps);

    /// <summary>
    /// Scalar.Abs rounds the difference to float first, so one right at eps can fall on either
    /// side. A NaN component or a negative eps gives false.
    /// </summary>
    static bool Within(Vector3 difference, double eps) =>
        Scalar.FuzzyEqual(Scalar.Abs(difference.x), eps) && Scalar.FuzzyEqual(Scalar.Abs(difference.y), eps)
        && Scalar.FuzzyEqual(Scalar.Abs(difference.z), eps);

    public static void Swap(ref Vector3 a, ref Vector3 b) => (a, b) = (b, a);
    public static void Swap(ref Vec3 a, ref Vec3 b) => (a, b) = (b, a);

    /// <summary>
    /// Changes dst in place. The lower bound is tested first and wins for a component below it,
    /// even when min exceeds max; a NaN component stays NaN.
    /// </summary>
    public static void Clamp(Vector3 min, Vector3 max, ref Vector3 dst)
    {
        Scalar.Clamp(min.x, max.x, ref dst.x);
        Scalar.Clamp(min.y, max.y, ref dst.y);
        Scalar.Clamp(min.z, max.z, ref dst.z);
    }

    public static void Lerp(Vector3 a, Vector3 b, double t, out Vector3 dst) => dst = a + (b - a) * t;

    /// <summary>Mirrors a vector at the surface with this normal. True when the vector pointed along the normal.</summary>
    public static bool Reflection(Vector3 vec, Vector3 normal, out Vector3 dst)
    {
        var c = Dot(vec, normal);
        // Needs a normal of unit length, since 2 * c * normal is then twice the part of vec along
        // it. (1, -1, 0) at the normal (0, 1, 0) becomes (1, 1, 0).
        dst = vec - normal * 2 * c;
        // A vector that nearly grazes the surface, with c up to about 0.001, still counts as not
        // leaving; dst is mirrored either way.
        return c > 0.0010000000474974513;
    }

    /// <summary>The angle from <paramref name="front"/> to <paramref name="dir"/>, negative on the side away from <paramref name="right"/>.</summary>
    public static double DotRadians(Vector3 dir, Vector3 front, Vector3 right)
    {
        var cosine = Dot(dir, front);
        // Expects unit vectors. Rounding can carry their dot product just past 1, which Acos would
        // reject with its assertion.
        Scalar.Clamp(-1, 1, ref cosine);
        var angle = Scalar.Acos(cosine);
        // The arc cosine has no sign, so the side comes from right: dir equal to right gives π/2,
        // and its opposite gives -π/2. Straight behind, the dot product is 0 and the angle is +π.
        return Dot(dir, right) < 0 ? -angle : angle;
    }

    /// <summary>Interpolates along the arc between two directions that are neither parallel nor opposite.</summary>
    public static void SphereInterporation(Vector3 start, Vector3 end, double t, out Vector3 dst)
    {
        // The dot product below is a cosine only for unit vectors, so the lengths of start and end
        // do not reach the result.
        Normalize(start, out var a);
        Normalize(end, out var b);
        var angle = Scalar.Acos(Dot(a, b));
        // The weights sum to a unit vector: at 90 degrees and t = 0.5 both are about 0.707. The
        // division by the sine is why parallel and opposite directions are excluded.
        dst = (a * Scalar.Sin((1 - t) * angle) + b * Scalar.Sin(angle * t)) / Scalar.Sin(angle);
        // Takes out the error left by the float sines.
        dst.Normalize();
    }

    /// <summary>
    /// Turns a basis axis onto this direction: <paramref name="axis"/> 3, 4 or 5 turns x, y or z, and 0, 1 or 2 turns it the
    /// other way round. <paramref name="upflag"/> names the same basis axis again.
    /// </summary>
    public readonly bool ToQuat(short axis, short upflag, out Quat q)
    {
        // Set before the early return, so a vector too short to have a direction yields the
        // identity along with false.
        q = Quat.identity;
        var length = Length();
        if (length < Scalar.kEpsilon) return false;

        // Folds both ranges onto 0, 1, 2 for x, y, z: axis 4 and axis 1 both give 1, and only the
        // sign of v below tells them apart.
        var k = (short)(axis >= 3 ? axis - 3 : axis);
        var v = axis >= 3 ? this : -this;
        // The cross product of the basis axis with v; any other axis will do when the two lie on one line.
        Vector3 turn;
        double along;
        if (k == 0)
        {
            turn = new(0, -v.z, v.y);
            // On one line the cross product vanishes and MakeRotational would return the identity,
            // which is wrong for opposite directions. A half turn about any perpendicular axis
            // serves there, and at angle 0 the axis does not matter.
            if (Scalar.Abs(v.y) + Scalar.Abs(v.z) < Scalar.kEpsilon) turn.y = 1;
            // The dot product of the basis axis with v, that is, length times the cosine of the
            // angle between them.
            along = v.x;
        }
        else if (k == 1)
        {
            turn = new(v.z, 0, -v.x);
            if (Scalar.Abs(v.x) + Scalar.Abs(v.z) < Scalar.kEpsilon) turn.z = 1;
            along = v.y;
        }
        else
        {
            turn = new(-v.y, v.x, 0);
            // For (0, 0, -2) and axis 5, turn becomes (1, 0, 0) and the cosine -1: a half turn
            // about x, which takes z to -z.
            if (Scalar.Abs(v.x) + Scalar.Abs(v.y) < Scalar.kEpsilon) turn.x = 1;
            along = v.z;
        }
        // The root was rounded to float, so the quotient may lie a little outside −1 to 1.
        var cosine = along / length;
        Scalar.Clamp(-1, 1, ref cosine);
        // MakeRotational scales turn to unit length itself, so the cross product can be passed as
        // it is.
        q = Quat.MakeRotational(Scalar.Acos(cosine), ref turn);
        // Compares with the folded number, so axis 4 needs upflag 1 and not 4. Short vectors
        // return before this check.
        Morsk.Assert(upflag == k, "not support");
        return true;
    }

    /// <summary>Prints nothing, unlike the method of the other vectors.</summary>
    public readonly void Print(string name = "") { }
}
