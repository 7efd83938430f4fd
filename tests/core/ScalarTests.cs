/*
 * Pins the numeric behaviour of Scalar, whose doubles carry results of single precision. One table
 * compares exact values, another samples every listed easing curve at four points, and the
 * remaining tests cover tolerances and the range of the arccosine. Replacing a calculation by a
 * more precise one would break these expectations.
 */
using kx.core.math;

namespace Zarvo.Tests.core;

public class ScalarTests
{
    /// <summary>
    /// Each row holds a label for the failure message, the expected value and the actual one. The
    /// calls run while the table is built, so one that throws spoils the whole set. Exact halves go
    /// to the even neighbour, yet 0.49999999999999994 gives 1: adding 0.5 to it already yields 1 in
    /// double arithmetic. Clerp takes the short way round and does not wrap its result: 350 to 10
    /// passes 360, and 10 to 350 passes 0.
    /// </summary>
    public static TheoryData<string, double, double> Exact => new()
    {
        { "Abs(-0.1)", 0.10000000149011612, Scalar.Abs(-0.1) },
        { "Sqrt(2)", 1.4142135381698608, Scalar.Sqrt(2) },
        { "Cos(Scalar.kHalfPI)", -4.371138828673793e-08, Scalar.Cos(Scalar.kHalfPI) },
        { "Atan2(1, 0)", 1.5707963705062866, Scalar.Atan2(1, 0) },
        { "Round(0.49999999999999994)", 1, Scalar.Round(0.49999999999999994) },
        { "Round(0.5)", 0, Scalar.Round(0.5) },
        { "Round(1.5)", 2, Scalar.Round(1.5) },
        { "Round(2.5)", 2, Scalar.Round(2.5) },
        { "Round(2.4999999999999996)", 2, Scalar.Round(2.4999999999999996) },
        { "Round(-2.5)", -2, Scalar.Round(-2.5) },
        { "Round(-3.5)", -4, Scalar.Round(-3.5) },
        { "ToRoundDown(1.23456789)", 1.234567, Scalar.ToRoundDown(1.23456789) },
        { "ToRoundDown(-1.23456789)", -1.234567, Scalar.ToRoundDown(-1.23456789) },
        { "Clerp(350, 10, 0.5)", 360, Scalar.Clerp(350, 10, 0.5) },
        { "Clerp(10, 350, 0.5)", 0, Scalar.Clerp(10, 350, 0.5) },
        { "EaseOutBounce(0, 1, 1)", 1, Scalar.EaseOutBounce(0, 1, 1) },
        { "Punch(3, 1)", 0, Scalar.Punch(3, 1) },
    };

    [Theory, MemberData(nameof(Exact))]
    public void Gives_the_last_bit(string call, double expected, double actual) =>
        Assert.True(expected.Equals(actual), $"{call} is {actual:r}, not {expected:r}");

    [Fact]
    public void Tolerances_are_measured_in_single_precision()
    {
        // In single precision 0.0001 is about 0.0000999999975, just below the double limit, so it
        // passes. The difference of 0.5 is exact and equals its limit, which the scalar comparison
        // excludes.
        Assert.True(Scalar.FuzzyZero(0.0001));
        Assert.True(Scalar.FuzzyEqual(0.0001, 0, 0.0001));
        Assert.False(Scalar.FuzzyEqual(1, 0.5, 0.5));
        Assert.True(Scalar.FuzzyEqual(0.5, 0.5));
        // The vector comparison includes its limit, so 0.5 passes. 0.1 does not, because it
        // becomes 0.10000000149 in single precision.
        Assert.True(Vector3.FuzzyEqual(new(0.5), Vector3.zero, 0.5));
        Assert.False(Vector3.FuzzyEqual(new(0.1), Vector3.zero, 0.1));
    }

    /// <summary>
    /// This is the next double above 1. Narrowed to single precision it would be 1, so a range
    /// check after narrowing would let it through.
    /// </summary>
    [Fact]
    public void An_arccosine_beyond_one_is_refused() => Assert.ThrowsAny<Exception>(() => Scalar.Acos(1.0000000000000002));

    /// <summary>
    /// The numbers are shares of the distance, not results. EaseIn at a quarter is 0.25 * 0.25 =
    /// 0.0625.
    /// </summary>
    public static TheoryData<string, double, double> Curves => new()
    {
        // The values at a quarter and at three quarters of the way.
        { "EaseIn", 0.0625, 0.5625 },
        { "EaseOutQuadratic", 0.4375, 0.9375 },
        { "EaseInOutQuadratic", 0.125, 0.875 },
        { "EaseInCubic", 0.015625, 0.421875 },
        { "EaseOutCubic", 0.578125, 0.984375 },
        { "EaseInOutCubic", 0.0625, 0.9375 },
        { "EaseInQuartic", 0.00390625, 0.31640625 },
        { "EaseOutQuartic", 0.68359375, 0.99609375 },
        { "EaseInOutQuartic", 0.03125, 0.96875 },
        { "EaseInQuintic", 0.0009765625, 0.2373046875 },
        { "EaseOutQuintic", 0.7626953125, 0.9990234375 },
        { "EaseInOutQuintic", 0.015625, 0.984375 },
        { "EaseInSine", 0.0761205, 0.6173166 },
        { "EaseOutSine", 0.3826834, 0.9238795 },
        { "EaseInOutSine", 0.1464466, 0.8535534 },
        { "EaseInExponential", 0.0055243, 0.1767767 },
        { "EaseOutExponential", 0.8232233, 0.9944757 },
        { "EaseInOutExponential", 0.015625, 0.984375 },
        { "EaseInCircular", 0.0317542, 0.3385622 },
        { "EaseOutCircular", 0.6614378, 0.9682458 },
        { "EaseInOutCircular", 0.0669873, 0.9330127 },
        { "EaseInBounce", 0.02734375, 0.52734375 },
        { "EaseOutBounce", 0.47265625, 0.97265625 },
        { "EaseInOutBounce", 0.1171875, 0.8828125 },
        { "EaseInBack", -0.0641366, 0.1825903 },
        { "EaseOutBack", 0.8174097, 1.0641366 },
        { "EaseInOutBack", -0.0996818, 1.0996818 },
        { "EaseInElastic", -0.0055243, 0.0883883 },
        { "EaseOutElastic", 0.9116117, 1.0055243 },
        { "EaseInOutElastic", -0.0078125, 1.0078125 },
    };

    [Theory, MemberData(nameof(Curves))]
    public void Curves_run_from_start_to_end(string name, double quarter, double threeQuarters)
    {
        // Found by name, so each listed curve must stay a public static method with three doubles
        // and a double result, and without overloads.
        var curve = typeof(Scalar).GetMethod(name)!.CreateDelegate<Func<double, double, double, double>>();
        // A share is scaled to the span from 10 to 14: EaseIn at a quarter has to give 10.25. The
        // exponential curves get a wider tolerance: the formula behind 0.0055243, which is 2 to
        // the power of -7.5, gives 2 to the power of -10 at the start instead of 0, about 0.0039
        // over a span of 4.
        foreach (var (value, way) in new[] { (0, 0), (0.25, quarter), (0.75, threeQuarters), (1, 1) })
            Assert.Equal(10 + 4 * way, curve(10, 14, value), name.EndsWith("Exponential") ? 0.005 : 3e-6);
    }
}
