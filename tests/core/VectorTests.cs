/*
 * Pins the geometry of the vector, matrix and quaternion types: which inputs are refused, which
 * way rotations turn, and in which order products apply. Several tests compute the same rotation
 * by two routes and compare the results through Near, so a changed sign or order in one type shows
 * up against the other. Exact comparisons are used where the rounding to single precision is
 * itself part of the expectation.
 */
using kx.core.math;
using Zarvo.Engine;

namespace Zarvo.Tests.core;

public class VectorTests
{
    /// <summary>
    /// The message shows only the actual vector; the expected one has to be looked up in the test.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.FuzzyEqual(expected, actual, 1e-6), $"({actual.x}, {actual.y}, {actual.z})");

    [Fact]
    public void Lengths_are_float_roots()
    {
        Assert.Equal(5, Vector3.Length(new(3, 4, 0)));
        // This is the root of 3 rounded to single precision and widened again.
        Assert.Equal(1.7320507764816284, Vector3.one.Length());
    }

    [Fact]
    public void A_vector_without_a_direction_is_not_normalised()
    {
        // Shorter than the tolerance of 0.0001. SafeNormalize reports that and leaves the vector
        // as it was, and Vector3.Normalize throws. Vector2.Normalize makes no such check and
        // yields NaN, so its callers have to rule out zero themselves.
        Vector3 tiny = new(0.00005, 0, 0);
        Assert.False(tiny.SafeNormalize());
        Assert.Equal(0.00005, tiny.x);
        Assert.ThrowsAny<Exception>(() => Vector3.Normalize(tiny, out _));
        Vector2.Normalize(Vector2.zero, out var flat);
        Assert.True(double.IsNaN(flat.x));
    }

    [Fact]
    public void Scalars_may_stand_in_front()
    {
        // Subtraction and division do not commute, so these results would expose swapped operands:
        // 10 - 1 = 9, not -9.
        Assert.Equal((9.0, 8.0, 7.0), Parts(10 - new Vector3(1, 2, 3)));
        Assert.Equal((6.0, 3.0, 2.0), Parts(6 / new Vector3(1, 2, 3)));
        static (double, double, double) Parts(Vector3 v) => (v.x, v.y, v.z);
    }

    [Fact]
    public void Only_the_named_operations_of_four_components_reset_w()
    {
        Vector4 a = new(1, 2, 3, 4);
        // The operator adds w like the other components, 4 + 4 = 8, whereas Add sets it to 1.
        Assert.Equal(8, (a + a).w);
        Vector4.Add(a, a, out var sum);
        Assert.Equal(1, sum.w);
    }

    [Fact]
    public void A_reflection_tells_whether_the_vector_ran_along_the_normal()
    {
        // The result tells the side: (1, -1, 0) runs against the normal and gives false, its
        // mirror image (1, 1, 0) runs along it and gives true.
        Assert.False(Vector3.Reflection(new(1, -1, 0), Vector3.up, out var back));
        Near(new(1, 1, 0), back);
        Assert.True(Vector3.Reflection(back, Vector3.up, out _));
    }

    [Fact]
    public void Angles_between_directions_have_a_side()
    {
        Assert.Equal(3.1415927410125732, Vector3.DotRadians(-Vector3.front, Vector3.front, Vector3.right));
        // The dot product is slightly below -1 here. Scalar.Acos refuses values outside its range,
        // so the excess must be removed before the call.
        Assert.Equal(3.1415927410125732, Vector3.DotRadians(new(0, 0, -1.0000000000000002), Vector3.front, Vector3.right));
        // The third argument decides the sign. The first vector points away from it, so the
        // quarter turn is negative.
        Assert.Equal(-1.5707963705062866, Vector3.DotRadians(-Vector3.right, Vector3.front, Vector3.right));
    }

    [Fact]
    public void A_direction_becomes_the_rotation_of_a_basis_axis()
    {
        Vector3 direction = new(0, 0, 2);
        // The first number selects the axis that ends up along the direction: 5 is front, 2 its
        // opposite, 4 up. That is why front itself lands on the opposite side in the second case.
        // The direction need not have unit length.
        Assert.True(direction.ToQuat(5, 2, out var same));
        Near(Vector3.front, same * Vector3.front);
        Assert.True(direction.ToQuat(2, 2, out var opposite));
        Near(-Vector3.front, opposite * Vector3.front);
        Assert.True(new Vector3(1, 2, 3).ToQuat(4, 1, out var slanted));
        Vector3.Normalize(new(1, 2, 3), out var expected);
        Near(expected, slanted * Vector3.up);
        // For this direction the second argument decides: 2 worked above with the same axis, 1 is
        // refused.
        Assert.ThrowsAny<Exception>(() => direction.ToQuat(5, 1, out _));
    }

    [Fact]
    public void Directions_are_interpolated_along_the_sphere()
    {
        // The length of 3 must not count. A third of the quarter turn is 30 degrees, with a sine
        // of 0.5 and a cosine of 0.8660254.
        Vector3.SphereInterporation(Vector3.front * 3, Vector3.right, 1.0 / 3, out var third);
        Near(new(0.5, 0, 0.8660254), third);
    }

    [Fact]
    public void Matrices_turn_about_the_axes()
    {
        Matrix44.RotateY(Scalar.kHalfPI, out var turn);
        Matrix44.Apply(turn, Vector3.right, out var turned);
        // A positive quarter turn about y takes right to the negative z axis. The tiny x is the
        // cosine left over in single precision.
        Assert.Equal((-4.371138828673793e-08, 0.0, -1.0), (turned.x, turned.y, turned.z));

        foreach (var angle in new[] { -2.5, 0.3, 1.9 })
        {
            Matrix44.RotateX(angle, out var x);
            Matrix44.RotateY(angle, out var y);
            Matrix44.RotateZ(angle, out var z);
            foreach (var (matrix, axis) in new[] { (x, Vector3.right), (y, Vector3.up), (z, Vector3.front) })
            {
                // RotateAxis has to normalise the axis itself, hence the factor 7. The quaternion
                // gets the unit axis, and all three routes must agree.
                Matrix44.RotateAxis(axis * 7, angle, out var about);
                Quat.MakeRotational(angle, axis, out var q);
                Vector3 point = new(0.2, -0.7, 1.3);
                Matrix44.ApplyRotation(matrix, point, out var expected);
                Matrix44.ApplyRotation(about, point, out var actual);
                Near(expected, actual);
                Near(expected, q * point);
            }
        }
    }

    [Fact]
    public void A_matrix_times_its_inverse_is_the_identity()
    {
        Matrix44 m = new(0, 2, 0, 0, 0, 0, 3, 0, 4, 0, 1, 0, 5, 6, 7, 1);
        Matrix44.Inverse(m, out var inverse);
        // The result goes into the variable that also holds an operand, so Mul must not overwrite
        // what it still has to read.
        Matrix44.Mul(m, inverse, out inverse);
        for (var i = 0; i < 4; i++)
            for (var j = 0; j < 4; j++)
                Assert.Equal(i == j ? 1 : 0, inverse.GetIndexer(i, j), 1e-15);
    }

    [Fact]
    public void Euler_angles_come_back()
    {
        Matrix44.RotateX(0.4, out var x);
        Matrix44.RotateY(-0.9, out var y);
        Matrix44.RotateZ(2.1, out var z);
        // The XYZ reading belongs to the product z * y * x, the ZYX reading to x * y * z. The
        // middle angle, -0.9, lies within a quarter turn either way; outside that range other
        // angles would describe the same rotation.
        Matrix44.Mul(z, y, out var m);
        Matrix44.Mul(m, x, out m);
        Matrix44.GetRotationRadianXYZ(m, out var angles);
        Near(new(0.4, -0.9, 2.1), angles);
        Matrix44.Mul(x, y, out m);
        Matrix44.Mul(m, z, out m);
        Matrix44.GetRotationRadianZYX(m, out angles);
        Near(new(0.4, -0.9, 2.1), angles);
    }

    [Fact]
    public void Rotations_survive_the_way_through_a_matrix()
    {
        // The axes make x, y and z the largest part in turn, and then none. At 3.1 radians w is
        // only about 0.02, so the way back cannot rely on dividing by w. All angles stay below
        // half a turn, which keeps w positive and rules out the equivalent quaternion of opposite
        // sign.
        foreach (var axis in new Vector3[] { new(1, 0.1, 0.2), new(0.1, 1, -0.3), new(-0.2, 0.1, 1), new(1, 1, 1) })
            foreach (var angle in new[] { 0.1, 1.5, 3.1 })
            {
                var a = axis;
                var q = Quat.MakeRotational(angle, ref a);
                q.ToMatrix(out var m);
                Assert.True(m.ToQuat(out var back));
                Near(new(q.x, q.y, q.z), new(back.x, back.y, back.z));
                Assert.Equal(q.w, back.w, 1e-6);
            }
    }

    [Fact]
    public void A_slerp_takes_the_long_way_for_opposite_signs()
    {
        Quat.MakeRotational(1, Vector3.up, out var q);
        Quat.Slerp(Quat.identity, q, 0.5, out var half);
        Quat.MakeRotational(0.5, Vector3.up, out var expected);
        Assert.Equal(expected.w, half.w, 1e-6);
        // The negated quaternion is the same rotation, but the signs are not aligned first. The
        // path then spans pi - 0.5 instead of 0.5, and w at its middle is the sine of 0.25, which
        // is expected.y.
        Quat.Slerp(Quat.identity, q * -1, 0.5, out half);
        Assert.Equal(expected.y, half.w, 1e-6);
        // Equal ends have an angle of zero, whose sine cannot serve as a divisor. The input must
        // come back unchanged.
        Quat.Slerp(q, q, 0.5, out half);
        Assert.Equal(q.y, half.y);
    }

    [Fact]
    public void The_engine_matrix_arrives_transposed()
    {
        // The translation has to end up in the w components of the first three columns, and not in
        // the last column.
        Matrix44.Copy(Matrix.Place(new(1, 2, 3), Quaternion.Identity, Vec3.One), out var m);
        Assert.Equal((1.0, 2.0, 3.0, 0.0), (m.col0.w, m.col1.w, m.col2.w, m.col3.x));
    }
}
