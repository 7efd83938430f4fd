/*
 * Turns a progress value into a number on the way from start to end. A curve computes a share of
 * the way, scales it by end - start and adds start; Punch is the exception and swings around 0.
 * Several InOut curves double value into w and change formula at w = 1, where both sides give the
 * midpoint. Spring alone clamps value; the others carry on outside 0 to 1, so callers that may
 * overshoot must clamp first. Sin, Cos, Pow and Sqrt are Scalar's own and work in float.
 */
namespace kx.core.math;

// Curves from start to end while value runs from 0 to 1. Their formulas keep the grouping written here, like all others.
public static partial class Scalar
{
    /// <summary>
    /// The second is a quarter of the first, which puts the sine at -π/2, its lowest point, where
    /// an elastic swing is at full strength. Both are float values widened to double; a plain 0.3
    /// would change result bits.
    /// </summary>
    const double kElasticPeriod = 0.30000001192092896, kElasticQuarter = 0.07500000298023224;

    public static double Spring(double start, double end, double value)
    {
        // The clamp keeps 1 - a from going negative, where the fractional power below would give
        // NaN. A NaN value fails both tests and counts as 1.
        var a = value < 0 ? 0 : value <= 1 ? value : 1;
        var s = Sin(a * kPI * (a * (a * (a * 2.5)) + 0.20000000298023224));
        // Fades the sine out: at a = 1 this is 0, so the result is end although the sine itself is
        // not 0 there.
        var p = Pow(1 - a, 2.200000047683716);
        return (end - start) * (((1 - a) * 1.2000000476837158 + 1) * (a + s * p)) + start;
    }

    public static double EaseIn(double start, double end, double value) => (end - start) * value * value + start;

    public static double EaseOutQuadratic(double start, double end, double value) => start - (end - start) * value * (value - 2);

    public static double EaseInOutQuadratic(double start, double end, double value)
    {
        // At value 0.75, w is 1.5 and the second formula gives -0.5 * (0.5 * -1.5 - 1) = 0.875 of
        // the way.
        double d = end - start, w = value + value;
        return w < 1 ? w * (d * 0.5 * w) + start : d * -0.5 * ((w - 1) * (w - 1 - 2) - 1) + start;
    }

    public static double EaseInCubic(double start, double end, double value) => (end - start) * value * value * value + start;

    public static double EaseOutCubic(double start, double end, double value)
    {
        var u = value - 1;
        return (end - start) * (u * (u * u) + 1) + start;
    }

    public static double EaseInOutCubic(double start, double end, double value)
    {
        // In the second half a runs from -1 to 0, so a³ + 2 climbs from 1 to 2 and h times that
        // goes from the midpoint to the end.
        double w = value + value, h = (end - start) * 0.5, a = w - 2;
        return w < 1 ? w * (w * (h * w)) + start : h * (a * (a * a) + 2) + start;
    }

    public static double EaseInQuartic(double start, double end, double value) =>
        (end - start) * value * value * value * value + start;

    public static double EaseOutQuartic(double start, double end, double value)
    {
        var u = value - 1;
        // An even power loses the sign of u, so the bracket runs from 0 down to -1 and has to be
        // subtracted, unlike in the cubic and quintic forms.
        return start - (end - start) * (u * (u * (u * u)) - 1);
    }

    public static double EaseInOutQuartic(double start, double end, double value)
    {
        double d = end - start, w = value + value, a = w - 2;
        return w < 1 ? w * (w * (w * (d * 0.5 * w))) + start : d * -0.5 * (a * (a * (a * a)) - 2) + start;
    }

    public static double EaseInQuintic(double start, double end, double value) =>
        (end - start) * value * value * value * value * value + start;

    public static double EaseOutQuintic(double start, double end, double value)
    {
        var u = value - 1;
        return (end - start) * (u * (u * (u * (u * u))) + 1) + start;
    }

    public static double EaseInOutQuintic(double start, double end, double value)
    {
        double w = value + value, h = (end - start) * 0.5, a = w - 2;
        return w < 1 ? w * (w * (w * (w * (h * w)))) + start : h * (a * (a * (a * (a * a))) + 2) + start;
    }

    public static double EaseInSine(double start, double end, double value)
    {
        var d = end - start;
        return d - d * Cos(value * kHalfPI) + start;
    }

    public static double EaseOutSine(double start, double end, double value) => (end - start) * Sin(value * kHalfPI) + start;

    public static double EaseInOutSine(double start, double end, double value) =>
        (end - start) * -0.5 * (Cos(value * kPI) - 1) + start;

    /// <summary>
    /// Value 0 gives 2^-10, about 0.001 of the way, and not start itself; value 1 gives end.
    /// </summary>
    public static double EaseInExponential(double start, double end, double value) =>
        (end - start) * Pow(2, (value - 1) * 10) + start;

    public static double EaseOutExponential(double start, double end, double value) =>
        (end - start) * (1 - Pow(2, value * -10)) + start;

    public static double EaseInOutExponential(double start, double end, double value)
    {
        double w = value + value, a = w - 1;
        // Both formulas give 1 at w = 1, half the way. The ends are missed by 1/2048 of the
        // distance.
        var p = w < 1 ? Pow(2, a * 10) : 2 - Pow(2, a * -10);
        return (end - start) * 0.5 * p + start;
    }

    /// <summary>
    /// A value beyond -1 or 1 makes the root's argument negative and the result NaN.
    /// </summary>
    public static double EaseInCircular(double start, double end, double value) =>
        start - (end - start) * (Sqrt(1 - value * value) - 1);

    public static double EaseOutCircular(double start, double end, double value) =>
        (end - start) * Sqrt(1 - (value - 1) * (value - 1)) + start;

    public static double EaseInOutCircular(double start, double end, double value)
    {
        // At value 0.3, w is 0.6, the root is 0.8 and the share is -0.5 * (0.8 - 1) = 0.1.
        double d = end - start, w = value + value;
        return w < 1
            ? d * -0.5 * (Sqrt(1 - w * w) - 1) + start
            : d * 0.5 * (Sqrt(1 - (w - 2) * (w - 2)) + 1) + start;
    }

    public static double EaseOutBounce(double start, double end, double value)
    {
        // Four parabolas of equal steepness, split at 4/11, 8/11 and 10/11. The added constants
        // are their lowest points, chosen so that neighbours meet at 1: at 4/11 the second one
        // gives 0.25 + 0.75.
        double r, u;
        if (value < 0.36363636363636365) r = value * 7.5625 * value;
        else if (value < 0.7272727272727273) r = (u = value - 0.5454545454545454) * (u * 7.5625) + 0.75;
        else if (value < 0.9090909090909091) r = (u = value - 0.8181818181818182) * (u * 7.5625) + 0.9375;
        else r = (u = value - 0.9545454545454546) * (u * 7.5625) + 0.984375;
        return (end - start) * r + start;
    }

    public static double EaseInBounce(double start, double end, double value)
    {
        var d = end - start;
        // Plays the bounce backwards from 0 to d, so that the inner call returns a bare distance
        // and start is added once.
        return d - EaseOutBounce(0, d, 1 - value) + start;
    }

    public static double EaseInOutBounce(double start, double end, double value)
    {
        var d = end - start;
        // The first half is EaseInBounce from 0 to d written out, at double speed and half height;
        // the second is the out form, lifted by half of d.
        return value < 0.5
            ? (d - EaseOutBounce(0, d, 1 - (value + value)) + 0) * 0.5 + start
            : d * 0.5 + EaseOutBounce(0, d, value + value - 1) * 0.5 + start;
    }

    /// <summary>
    /// The bracket is negative up to a value of about 0.63, so the curve first backs away behind
    /// start: at 0.5 it stands at about -0.088.
    /// </summary>
    public static double EaseInBack(double start, double end, double value) =>
        (end - start) * value * value * (value * 2.701580047607422 - 1.7015800476074219) + start;

    public static double EaseOutBack(double start, double end, double value)
    {
        var u = value - 1;
        return (end - start) * (u * u * (u * 2.701580047607422 + 1.7015800476074219) + 1) + start;
    }

    public static double EaseInOutBack(double start, double end, double value)
    {
        double w = value + value, a = w - 2;
        // The two factors differ by 1, which makes both formulas give 1 at w = 1.
        var k = w < 1 ? w * w * (w * 3.5949095320324886 - 2.5949095320324886)
            : a * a * (a * 3.5949095320324886 + 2.5949095320324886) + 2;
        return (end - start) * 0.5 * k + start;
    }

    public static double EaseInElastic(double start, double end, double value)
    {
        var d = end - start;
        // The formula would miss start by about 0.0005 of the distance here, so the ends are
        // returned directly.
        if (value == 0) return start;
        if (value == 1) return d + start;
        return start - d * Pow(2, (value - 1) * 10) * Sin((value - 1 - kElasticQuarter) * k2PI / kElasticPeriod);
    }

    public static double EaseOutElastic(double start, double end, double value)
    {
        var d = end - start;
        if (value == 0) return start;
        if (value == 1) return d + start;
        return d + d * Pow(2, value * -10) * Sin((value - kElasticQuarter) * k2PI / kElasticPeriod) + start;
    }

    public static double EaseInOutElastic(double start, double end, double value)
    {
        double d = end - start, w = value + value;
        // These tests catch the exact ends only; near them the small remaining swing still shows.
        if (value == 0) return start;
        if (w == 2) return d + start;
        var a = w - 1;
        var b = (a - kElasticQuarter) * k2PI / kElasticPeriod;
        return w < 1
            ? start + d * Pow(2, a * 10) * Sin(b) * -0.5
            : d + d * Pow(2, a * -10) * Sin(b) * 0.5 + start;
    }

    /// <summary>A damped swing that starts and ends at 0.</summary>
    public static double Punch(double amplitude, double value) =>
        value == 0 || value == 1 ? 0 : Pow(2, value * -10) * amplitude * Sin(value * k2PI / kElasticPeriod);
}
