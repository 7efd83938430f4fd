/*
 * Builds, combines and applies the 4 × 4 transforms that place objects and project them for a
 * view. Place, Perspective and Parallel create matrices; the product chains them, with the
 * right-hand one acting first, so a view matrix stands to the right of its projection. Point and
 * Direction skip the bottom row and suit matrices whose last row is 0, 0, 0, 1, while Project and
 * the product with a Vec4 take it into account. Values are immutable, so each operation returns a
 * new one.
 */
using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

/// <summary>A 4 × 4 matrix that multiplies column vectors. M12 is row 1, column 2; column 3 holds the translation.</summary>
public readonly record struct Matrix(
    float M00, float M01, float M02, float M03,
    float M10, float M11, float M12, float M13,
    float M20, float M21, float M22, float M23,
    float M30, float M31, float M32, float M33)
{
    public static readonly Matrix Identity = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1);

    public Vec4 Row(int row) => row switch
    {
        0 => new(M00, M01, M02, M03),
        1 => new(M10, M11, M12, M13),
        2 => new(M20, M21, M22, M23),
        3 => new(M30, M31, M32, M33),
        _ => throw new ArgumentOutOfRangeException(nameof(row)),
    };

    public Vec4 Column(int column) => column switch
    {
        0 => new(M00, M10, M20, M30),
        1 => new(M01, M11, M21, M31),
        2 => new(M02, M12, M22, M32),
        3 => new(M03, M13, M23, M33),
        _ => throw new ArgumentOutOfRangeException(nameof(column)),
    };

    public override string ToString() => $"{Row(0)} {Row(1)} {Row(2)} {Row(3)}";

    /// <summary>The matrix that first scales, then rotates, then moves.</summary>
    public static Matrix Place(Vec3 position, Quaternion rotation, Vec3 scale)
    {
        // The formula takes the quaternion to have length 1 and does not normalize it; another
        // length would distort the axes.
        var (x, y, z, w) = rotation;
        float xx = x * x, yy = y * y, zz = z * z, xy = x * y, xz = x * z, yz = y * z, wx = w * x, wy = w * y, wz = w * z;
        // Each of the first three columns is a rotated axis times its scale. A quarter turn about
        // y has y = w = 0.7071, so yy and wy are 0.5, and with scale.X = 2 the first column
        // becomes (0, 0, -2).
        return new(
            (1 - 2 * (yy + zz)) * scale.X, 2 * (xy - wz) * scale.Y, 2 * (xz + wy) * scale.Z, position.X,
            2 * (xy + wz) * scale.X, (1 - 2 * (xx + zz)) * scale.Y, 2 * (yz - wx) * scale.Z, position.Y,
            2 * (xz - wy) * scale.X, 2 * (yz + wx) * scale.Y, (1 - 2 * (xx + yy)) * scale.Z, position.Z,
            0, 0, 0, 1);
    }

    /// <summary>A projection for a view that looks along −z. Clip depth runs from −w to w.</summary>
    public static Matrix Perspective(float verticalDegrees, float aspect, float near, float far)
    {
        var half = verticalDegrees * Quaternion.Degree * 0.5f;
        // The cotangent of half the angle: 1 for 90 degrees, about 1.73 for 60. Elementary gives
        // the same bits on every machine.
        var height = Elementary.Cos(half) / Elementary.Sin(half);
        // The last row makes w = -z, the distance ahead. At z = -near the third row gives -near,
        // and at z = -far it gives far, so after the division by w depth is -1 and 1. Near and far
        // must differ.
        return new(
            height / aspect, 0, 0, 0,
            0, height, 0, 0,
            0, 0, -(far + near) / (far - near), -2 * far * near / (far - near),
            0, 0, -1, 0);
    }

    /// <summary>
    /// Maps the box to -1 to 1 on each axis: x = left gives -1, x = right gives 1, and z = -near
    /// gives -1. As w stays 1, distance does not change size.
    /// </summary>
    public static Matrix Parallel(float left, float right, float bottom, float top, float near, float far) => new(
        2 / (right - left), 0, 0, -(right + left) / (right - left),
        0, 2 / (top - bottom), 0, -(top + bottom) / (top - bottom),
        0, 0, -2 / (far - near), -(far + near) / (far - near),
        0, 0, 0, 1);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Vec3 Point(Vec3 p) => new(
        M00 * p.X + M01 * p.Y + M02 * p.Z + M03,
        M10 * p.X + M11 * p.Y + M12 * p.Z + M13,
        M20 * p.X + M21 * p.Y + M22 * p.Z + M23);

    /// <summary>
    /// Leaves out column 3, since moving an object does not turn its directions. Scale still
    /// applies, so the result may not have length 1.
    /// </summary>
    public Vec3 Direction(Vec3 d) => new(
        M00 * d.X + M01 * d.Y + M02 * d.Z,
        M10 * d.X + M11 * d.Y + M12 * d.Z,
        M20 * d.X + M21 * d.Y + M22 * d.Z);

    /// <summary>Transforms a point like <see cref="Point"/>, and divides the result by w.</summary>
    public Vec3 Project(Vec3 p) => Point(p) / (M30 * p.X + M31 * p.Y + M32 * p.Z + M33);

    /// <summary>
    /// Keeps w undivided. A v with w = 1 is moved by the translation, one with w = 0 is not.
    /// </summary>
    public static Vec4 operator *(Matrix m, Vec4 v) =>
        new(Vec4.Dot(m.Row(0), v), Vec4.Dot(m.Row(1), v), Vec4.Dot(m.Row(2), v), Vec4.Dot(m.Row(3), v));

    // Written out for speed, because every node's world matrix is such a product.
    public static Matrix operator *(in Matrix a, in Matrix b) => new(
        a.M00 * b.M00 + a.M01 * b.M10 + a.M02 * b.M20 + a.M03 * b.M30,
        a.M00 * b.M01 + a.M01 * b.M11 + a.M02 * b.M21 + a.M03 * b.M31,
        a.M00 * b.M02 + a.M01 * b.M12 + a.M02 * b.M22 + a.M03 * b.M32,
        a.M00 * b.M03 + a.M01 * b.M13 + a.M02 * b.M23 + a.M03 * b.M33,
        a.M10 * b.M00 + a.M11 * b.M10 + a.M12 * b.M20 + a.M13 * b.M30,
        a.M10 * b.M01 + a.M11 * b.M11 + a.M12 * b.M21 + a.M13 * b.M31,
        a.M10 * b.M02 + a.M11 * b.M12 + a.M12 * b.M22 + a.M13 * b.M32,
        a.M10 * b.M03 + a.M11 * b.M13 + a.M12 * b.M23 + a.M13 * b.M33,
        a.M20 * b.M00 + a.M21 * b.M10 + a.M22 * b.M20 + a.M23 * b.M30,
        a.M20 * b.M01 + a.M21 * b.M11 + a.M22 * b.M21 + a.M23 * b.M31,
        a.M20 * b.M02 + a.M21 * b.M12 + a.M22 * b.M22 + a.M23 * b.M32,
        a.M20 * b.M03 + a.M21 * b.M13 + a.M22 * b.M23 + a.M23 * b.M33,
        a.M30 * b.M00 + a.M31 * b.M10 + a.M32 * b.M20 + a.M33 * b.M30,
        a.M30 * b.M01 + a.M31 * b.M11 + a.M32 * b.M21 + a.M33 * b.M31,
        a.M30 * b.M02 + a.M31 * b.M12 + a.M32 * b.M22 + a.M33 * b.M32,
        a.M30 * b.M03 + a.M31 * b.M13 + a.M32 * b.M23 + a.M33 * b.M33);

    /// <summary>The inverse matrix, or the identity when there is none.</summary>
    public Matrix Inverse
    {
        get
        {
            // The 2 × 2 determinants of the upper two rows (a) and of the lower two (b), for each pair of columns.
            float a0 = M00 * M11 - M01 * M10, a1 = M00 * M12 - M02 * M10, a2 = M00 * M13 - M03 * M10;
            float a3 = M01 * M12 - M02 * M11, a4 = M01 * M13 - M03 * M11, a5 = M02 * M13 - M03 * M12;
            float b0 = M20 * M31 - M21 * M30, b1 = M20 * M32 - M22 * M30, b2 = M20 * M33 - M23 * M30;
            float b3 = M21 * M32 - M22 * M31, b4 = M21 * M33 - M23 * M31, b5 = M22 * M33 - M23 * M32;
            // The determinant, put together from the pairs. When the last row is 0, 0, 0, 1, b0,
            // b1 and b3 vanish. A pure scale of 2, 3, 4 has a0 = 6 and b5 = 4, so d = 24.
            var d = a0 * b5 - a1 * b4 + a2 * b3 + a3 * b2 - a4 * b1 + a5 * b0;
            // A scale of 0 on one axis ends here, for instance. Only an exact 0 counts; a tiny d
            // still divides and gives very large entries.
            if (d == 0) return Identity;
            // The transposed cofactors over d. In each row the first two entries use the b pairs
            // and the last two the a pairs. For the scale above the first entry is 3 * 4 / 24 =
            // 0.5.
            return new(
                (M11 * b5 - M12 * b4 + M13 * b3) / d, (-M01 * b5 + M02 * b4 - M03 * b3) / d,
                (M31 * a5 - M32 * a4 + M33 * a3) / d, (-M21 * a5 + M22 * a4 - M23 * a3) / d,
                (-M10 * b5 + M12 * b2 - M13 * b1) / d, (M00 * b5 - M02 * b2 + M03 * b1) / d,
                (-M30 * a5 + M32 * a2 - M33 * a1) / d, (M20 * a5 - M22 * a2 + M23 * a1) / d,
                (M10 * b4 - M11 * b2 + M13 * b0) / d, (-M00 * b4 + M01 * b2 - M03 * b0) / d,
                (M30 * a4 - M31 * a2 + M33 * a0) / d, (-M20 * a4 + M21 * a2 - M23 * a0) / d,
                (-M10 * b3 + M11 * b1 - M12 * b0) / d, (M00 * b3 - M01 * b1 + M02 * b0) / d,
                (-M30 * a3 + M31 * a1 - M32 * a0) / d, (M20 * a3 - M21 * a1 + M22 * a0) / d);
        }
    }
}
