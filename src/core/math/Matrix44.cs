/*
 * Builds, combines, inverts and takes apart transformations held as four columns of doubles.
 * Results go into out or ref parameters, and the methods that need their input to the end work on
 * local copies, so source and target may be one variable. Mul rests on Apply, and the Translate
 * and Rotate methods that take a matrix first build a plain move or turn and multiply it on the
 * right, so it acts on a point before the given matrix does. Elements shows the same memory as
 * sixteen numbers for indexed access and for Inverse.
 */
using System.Runtime.InteropServices;
using Zarvo.Engine;

namespace kx.core.math;

/// <summary>
/// Four columns: the images of the x, y and z axes and the translation. Points are column vectors, M × (p, 1).
/// Element (i, j) is component j of column i.
/// </summary>
public struct Matrix44
{
    public Vector4 col0, col1, col2, col3;

    public static readonly Matrix44 identity = new(1);

    public Matrix44(
        double col0_x, double col0_y, double col0_z, double col0_w,
        double col1_x, double col1_y, double col1_z, double col1_w,
        double col2_x, double col2_y, double col2_z, double col2_w,
        double col3_x, double col3_y, double col3_z, double col3_w)
    {
        col0 = new(col0_x, col0_y, col0_z, col0_w);
        col1 = new(col1_x, col1_y, col1_z, col1_w);
        col2 = new(col2_x, col2_y, col2_z, col2_w);
        col3 = new(col3_x, col3_y, col3_z, col3_w);
    }

    /// <summary>
    /// The scalar fills three places of the diagonal and the last stays 1, so new(1) is the
    /// identity and new(2) doubles points about the origin.
    /// </summary>
    public Matrix44(double scalar) : this(scalar, 0, 0, 0, 0, scalar, 0, 0, 0, 0, scalar, 0, 0, 0, 0, 1) { }

    /// <summary>
    /// The w components are 0 for the axes and 1 for the translation, which keeps directions free
    /// of the translation when matrices are multiplied.
    /// </summary>
    Matrix44(Vector3 x, Vector3 y, Vector3 z, Vector3 translation)
    {
        col0 = new(x, 0);
        col1 = new(y, 0);
        col2 = new(z, 0);
        col3 = new(translation, 1);
    }

    public static void Unit(out Matrix44 m) => m = identity;
    public static void Copy(in Matrix44 m2, out Matrix44 m1) => m1 = m2;

    /// <summary>Column k becomes row k of the engine's matrix, so its translation ends up in the w components.</summary>
    public static void Copy(in Matrix m2, out Matrix44 m1)
    {
        m1.col0 = (Vector4)m2.Row(0);
        m1.col1 = (Vector4)m2.Row(1);
        m1.col2 = (Vector4)m2.Row(2);
        m1.col3 = (Vector4)m2.Row(3);
    }

    /// <summary>Leaves the translation of <paramref name="m1"/> as it is.</summary>
    public static void CopyWithRot(in Matrix44 m2, ref Matrix44 m1)
    {
        m1.col0 = m2.col0;
        m1.col1 = m2.col1;
        m1.col2 = m2.col2;
    }

    /// <summary>
    /// All sixteen values are read before the target is written, so a matrix can be transposed onto
    /// itself.
    /// </summary>
    public static void Transpose(out Matrix44 m1, in Matrix44 m2) => m1 = new(
        m2.col0.x, m2.col1.x, m2.col2.x, m2.col3.x,
        m2.col0.y, m2.col1.y, m2.col2.y, m2.col3.y,
        m2.col0.z, m2.col1.z, m2.col2.z, m2.col3.z,
        m2.col0.w, m2.col1.w, m2.col2.w, m2.col3.w);

    /// <summary>
    /// A view, not a copy: writing to the span changes the matrix. It relies on the columns being
    /// the only instance fields, in this order, each of four doubles. Number i * 4 + j is component
    /// j of column i.
    /// </summary>
    static Span<double> Elements(ref Matrix44 m) => MemoryMarshal.Cast<Matrix44, double>(MemoryMarshal.CreateSpan(ref m, 1));

    public double GetIndexer(int i, int j)
    {
        // An index out of range throws. (3, 1) reads number 13, the y of the translation.
        Morsk.Assert(i is >= 0 and <= 3 && j is >= 0 and <= 3);
        return Elements(ref this)[i * 4 + j];
    }

    /// <summary>Sets one element. A <paramref name="j"/> out of range is ignored.</summary>
    public void SetIndexer(int i, int j, double f)
    {
        // Unlike j, a wrong column throws.
        Morsk.Assert(i is >= 0 and <= 3);
        if (j is >= 0 and <= 3) Elements(ref this)[i * 4 + j] = f;
    }

    /// <summary>
    /// The w of the vector weighs the translation: 1 moves a point in full and 0 leaves a direction
    /// unmoved.
    /// </summary>
    public static void Apply(in Matrix44 m, Vector4 v, out Vector4 r) =>
        r = v.x * m.col0 + v.y * m.col1 + v.z * m.col2 + m.col3 * v.w;

    /// <summary>Transforms a point, with the translation.</summary>
    public static void Apply(in Matrix44 m, Vector3 v, out Vector3 r)
    {
        // Only the x, y and z of the columns take part, so there is no division by w.
        ApplyRotation(m, v, out var turned);
        r = m.col3.Xyz + turned;
    }

    public static void ApplyRotation(in Matrix44 m, Vector4 v, out Vector3 r) => ApplyRotation(m, v.Xyz, out r);

    /// <summary>Transforms a direction, without the translation.</summary>
    public static void ApplyRotation(in Matrix44 m, Vector3 v, out Vector3 r) =>
        r = v.x * m.col0.Xyz + v.y * m.col1.Xyz + v.z * m.col2.Xyz;

    /// <summary>
    /// Each column of the product is a applied to the same column of b. Applied to a point, the
    /// result therefore does b first and a second; swapping the arguments changes the outcome.
    /// </summary>
    public static void Mul(in Matrix44 a, in Matrix44 b, out Matrix44 dst)
    {
        // Collected in a local because dst may be a or b, whose columns are still needed for the
        // next Apply.
        Matrix44 product;
        Apply(a, b.col0, out product.col0);
        Apply(a, b.col1, out product.col1);
        Apply(a, b.col2, out product.col2);
        Apply(a, b.col3, out product.col3);
        dst = product;
    }

    /// <summary>
    /// Takes over the w of t as well; for an ordinary translation it must be 1, as the Vector3
    /// overload sets it.
    /// </summary>
    public static void TranslateUnit(Vector4 t, out Matrix44 m)
    {
        m = identity;
        m.col3 = t;
    }

    public static void TranslateUnit(Vector3 t, out Matrix44 m) => TranslateUnit(new Vector4(t, 1), out m);

    /// <summary>Replaces the translation only.</summary>
    public static void Translate(Vector4 t, ref Matrix44 m) => m.col3 = t;
    public static void Translate(Vector3 t, ref Matrix44 m) => m.col3 = new(t, 1);

    /// <summary>
    /// The step is measured in the axes of m2, not added to its translation as it stands. If m2
    /// scales by 2, a step of (1, 0, 0) moves the result by (2, 0, 0).
    /// </summary>
    public static void Translate(in Matrix44 m2, Vector4 t, out Matrix44 m1)
    {
        TranslateUnit(t, out var move);
        Mul(m2, move, out m1);
    }

    public static void Translate(in Matrix44 m2, Vector3 t, out Matrix44 m1) => Translate(m2, new Vector4(t, 1), out m1);

    /// <summary>
    /// The w of s is dropped, and the last element of the diagonal is 1.
    /// </summary>
    public static void Scale(Vector4 s, out Matrix44 m) => Scale(s.Xyz, out m);
    public static void Scale(Vector3 s, out Matrix44 m) => m = new(s.x, 0, 0, 0, 0, s.y, 0, 0, 0, 0, s.z, 0, 0, 0, 0, 1);
    public static void Scale(double s, out Matrix44 m) => m = new(s);

    // Positive angles turn y towards z, z towards x and x towards y. Products with 0 stay in the sums, because they decide the sign of a
    // zero, and with it the bits of the result.

    public static void RotateX(double radian, out Matrix44 m)
    {
        m = identity;
        Turn(radian, ref m.col1, ref m.col2);
    }

    public static void RotateY(double radian, out Matrix44 m)
    {
        m = identity;
        // z comes before x here, since a positive angle turns z towards x. The other order would
        // turn backwards.
        Turn(radian, ref m.col2, ref m.col0);
    }

    public static void RotateZ(double radian, out Matrix44 m)
    {
        m = identity;
        Turn(radian, ref m.col0, ref m.col1);
    }

    /// <summary>
    /// Turns two perpendicular axes in their common plane, a towards b. At a quarter turn, a takes
    /// the place of b, and b that of the negative a, apart from rounding.
    /// </summary>
    static void Turn(double radian, ref Vector4 a, ref Vector4 b)
    {
        double c = Scalar.Cos(radian), s = Scalar.Sin(radian);
        // Kept aside because the next line still needs the old a.
        var turned = c * a + s * b;
        b = c * b - s * a;
        a = turned;
    }

    /// <summary>
    /// Turns about the x axis of m2 itself, and the translation of m2 stays as it is. RotateY and
    /// RotateZ do the same for their axes.
    /// </summary>
    public static void RotateX(in Matrix44 m2, double radian, out Matrix44 m1)
    {
        RotateX(radian, out var turn);
        Mul(m2, turn, out m1);
    }

    public static void RotateY(in Matrix44 m2, double radian, out Matrix44 m1)
    {
        RotateY(radian, out var turn);
        Mul(m2, turn, out m1);
    }

    public static void RotateZ(in Matrix44 m2, double radian, out Matrix44 m1)
    {
        RotateZ(radian, out var turn);
        Mul(m2, turn, out m1);
    }

    public static void RotateAxis(Vector3 axis, double radian, out Matrix44 m)
    {
        Vector3.Normalize(axis, out var unit);
        RotateUnitAxis(unit, radian, out m);
    }

    /// <summary>Turns about an axis of any length but 0, which is not checked.</summary>
    public static void RotateAxis(Vector4 axis, double radian, out Matrix44 m) =>
        RotateUnitAxis(axis.Xyz * (1 / Vector4.Length(axis)), radian, out m);

    /// <summary>
    /// The axis must have length 1, or the columns come out stretched and skewed. For the axis (0,
    /// 0, 1) and a quarter turn, c is 0 and s and g are 1, so x goes to y and y to the negative x,
    /// as in RotateZ.
    /// </summary>
    static void RotateUnitAxis(Vector3 axis, double radian, out Matrix44 m)
    {
        double x = axis.x, y = axis.y, z = axis.z;
        double c = Scalar.Cos(radian), s = Scalar.Sin(radian), g = 1 - c;
        m = new(
            c + x * x * g, x * y * g + z * s, x * z * g - y * s, 0,
            x * y * g - z * s, c + y * y * g, y * z * g + x * s, 0,
            x * z * g + y * s, y * z * g - x * s, c + z * z * g, 0,
            0, 0, 0, 1);
    }

    /// <summary>The rotation with this front and up, two unit vectors at right angles. They are not normalised.</summary>
    public static bool Rotate(Vector3 front, Vector3 up, out Matrix44 m)
    {
        // The order of the factors sets the handedness: up (0, 1, 0) and front (0, 0, 1) give
        // right (1, 0, 0), and so the identity.
        Vector3.Cross(up, front, out var right);
        m = new(right, up, front, Vector3.zero);
        return true;
    }

    public void CreateCamera(Vector3 position, Vector3 direction, Vector3 up)
    {
        // The direction goes into the third column unchanged, so it must already have length 1.
        // The up vector need not be at right angles to it, because the true one is computed from
        // direction and right, but it must not be parallel, or the cross product is zero.
        Vector3.Cross(up, direction, out var right);
        right.Normalize();
        Vector3.Cross(direction, right, out var above);
        above.Normalize();
        this = new(right, above, direction, position);
    }

    /// <summary>Applied to u it gives u + (v × u).</summary>
    public static void CrossMatrix(Vector3 v, out Matrix44 m) => m = new(
        1, v.z, -v.y, 0,
        -v.z, 1, v.x, 0,
        v.y, -v.x, 1, 0,
        0, 0, 0, 1);

    public static void Normalize(in Matrix44 m2, out Matrix44 m1)
    {
        // Each column is scaled by itself as four numbers, so the angles between the axes are not
        // corrected. The local lets m1 and m2 be the same matrix.
        Matrix44 unit;
        Vector4.Normalize(m2.col0, out unit.col0);
        Vector4.Normalize(m2.col1, out unit.col1);
        Vector4.Normalize(m2.col2, out unit.col2);
        Vector4.Normalize(m2.col3, out unit.col3);
        m1 = unit;
    }

    /// <summary>A matrix without an inverse gives infinities and NaN.</summary>
    public static void Inverse(in Matrix44 m2, out Matrix44 m1)
    {
        // Gauss-Jordan elimination: the steps that turn the copy into the identity turn the
        // identity into the inverse. It works on columns where textbooks use rows, which leads to
        // the same inverse.
        Matrix44 left = m2, right = identity;
        Span<double> work = Elements(ref left), inverse = Elements(ref right);
        for (var p = 0; p < 4; p++)
        {
            // Looks for the column from p onwards with the largest component p. Without this, a
            // zero on the diagonal would be divided by even though an inverse exists, and small
            // pivots would magnify rounding errors.
            var best = p;
            var size = Scalar.Abs(work[p * 4 + p]);
            for (var i = p + 1; i < 4; i++)
            {
                if (size < Scalar.Abs(work[i * 4 + p]))
                {
                    best = i;
                    size = Scalar.Abs(work[i * 4 + p]);
                }
            }

            if (best != p)
                for (var j = 0; j < 4; j++)
                {
                    // Both matrices must go through the same exchange, or the inverse would belong
                    // to another matrix.
                    Scalar.Swap(ref work[p * 4 + j], ref work[best * 4 + j]);
                    Scalar.Swap(ref inverse[p * 4 + j], ref inverse[best * 4 + j]);
                }

            // Saved first, because the loop sets this very element to 1 at j = p and would divide
            // the rest by that.
            var pivot = work[p * 4 + p];
            for (var j = 0; j < 4; j++)
            {
                work[p * 4 + j] /= pivot;
                inverse[p * 4 + j] /= pivot;
            }
            for (var i = 0; i < 4; i++)
            {
                // Column p is finished; subtracting it from itself would wipe it out.
                if (i == p) continue;
                // Saved for the same reason as the pivot: at j = p the loop turns this element
                // into 0.
                var factor = work[i * 4 + p];
                for (var j = 0; j < 4; j++)
                {
                    work[i * 4 + j] -= factor * work[p * 4 + j];
                    inverse[i * 4 + j] -= factor * inverse[p * 4 + j];
                }
            }
        }
        m1 = right;
    }

    /// <summary>
    /// The angles that rebuild the rotation when the turn about x is done first, then y, then z.
    /// The columns must have length 1 and be at right angles. The middle angle stays between a
    /// quarter turn back and one forward, as Asin gives it.
    /// </summary>
    public static void GetRotationRadianXYZ(in Matrix44 m, out Vector3 r)
    {
        r = default;
        r.y = Scalar.Asin(-m.col0.z);
        // At a quarter turn about y, the x and z turns share one line and only their sum or
        // difference can be known. It goes into x as a whole, and z stays 0.
        if (r.y <= -Scalar.kHalfPI)
        {
            r.x = -Scalar.Atan2(m.col1.x, m.col1.y);
        }
        else if (r.y >= Scalar.kHalfPI)
        {
            r.x = Scalar.Atan2(m.col1.x, m.col1.y);
        }
        else
        {
            r.x = Scalar.Atan2(m.col1.z, m.col2.z);
            r.z = Scalar.Atan2(m.col0.y, m.col0.x);
        }
    }

    public static void GetRotationRadianZYX(in Matrix44 m, out Vector3 r)
    {
        r = default;
        // The order here is z first, then y, then x, which puts the sine of the y angle into
        // col2.x.
        r.y = Scalar.Asin(m.col2.x);
        if (r.y <= -Scalar.kHalfPI)
        {
            r.z = -Scalar.Atan2(-m.col0.y, m.col2.x);
        }
        else if (r.y >= Scalar.kHalfPI)
        {
            // Again the two outer turns share one line; their sum goes into z, and x stays 0.
            r.z = Scalar.Atan2(m.col0.y, -m.col0.z);
        }
        else
        {
            // The cosine of y is a common factor of both arguments and positive here, so it does
            // not affect the angles.
            r.z = Scalar.Atan2(-m.col1.x, m.col0.x);
            r.x = Scalar.Atan2(-m.col2.y, m.col2.z);
        }
    }

    /// <summary>False, with the identity, when the matrix holds no rotation.</summary>
    public readonly bool ToQuat(out Quat q)
    {
        q = Quat.identity;
        double m00 = col0.x, m11 = col1.y, m22 = col2.z;
        // In a rotation, each of these is four times the square of one component, in the order x,
        // y, z, w. They add up to 4, so the largest is at least 1.
        double t0 = m00 - m11 - m22 + 1, t1 = m11 - m00 - m22 + 1, t2 = -m00 - m11 + m22 + 1, t3 = m00 + m11 + m22 + 1;
        var largest = 0;
        var t = t0;
        // The largest is chosen so that the division by s below stays far from zero. Between equal
        // ones the earlier stays.
        if (t1 > t)
        {
            largest = 1;
            t = t1;
        }
        if (t2 > t)
        {
            largest = 2;
            t = t2;
        }
        if (t3 > t)
        {
            largest = 3;
            t = t3;
        }
        if (t < 0) return false;

        // The size of the chosen component. The identity has t3 = 4, so s is 1, k is 0.25 and the
        // result is (0, 0, 0, 1).
        var s = Scalar.Sqrt(t) * 0.5;
        var k = 0.25 / s;
        // The chosen component is s itself; the others come from sums or differences of mirrored
        // elements, which are four times a product with it. That product also gives them their
        // signs.
        q = largest switch
        {
            0 => new(s, k * (col0.y + col1.x), k * (col2.x + col0.z), k * (col1.z - col2.y)),
            1 => new(k * (col0.y + col1.x), s, k * (col1.z + col2.y), k * (col2.x - col0.z)),
            2 => new(k * (col2.x + col0.z), k * (col1.z + col2.y), s, k * (col0.y - col1.x)),
            _ => new(k * (col1.z - col2.y), k * (col2.x - col0.z), k * (col0.y - col1.x), s),
        };
        return true;
    }
}
