namespace Zarvo.Engine;

/// <summary>
/// Sine, cosine and their kin with the same bits on every machine. The platform's own functions differ in the last bit
/// from system to system, and a recorded game or a battle between two machines would drift apart.
/// </summary>
/// <remarks>
/// Each function is one fixed sequence of double operations, rounded once to float at the end. That holds only as long as
/// nothing here calls the platform's library (Sqrt, Floor and CopySign are exact everywhere), fuses a multiply with an add
/// or sums in another order. Any change to a constant or a grouping changes recorded games.
/// </remarks>
public static class Elementary
{
    const double Pi = 3.141592653589793, HalfPi = 1.5707963267948966;

    public static float Sin(float x)
    {
        var r = Reduce(x, out var quadrant);
        var value = (quadrant & 1) == 0 ? SinNear0(r) : CosNear0(r);
        return (float)((quadrant & 2) == 0 ? value : -value);
    }

    public static float Cos(float x)
    {
        var r = Reduce(x, out var quadrant);
        var value = (quadrant & 1) == 0 ? CosNear0(r) : SinNear0(r);
        return (float)(((quadrant + 1) & 2) == 0 ? value : -value);
    }

    public static float Tan(float x)
    {
        var r = Reduce(x, out var quadrant);
        return (float)((quadrant & 1) == 0 ? SinNear0(r) / CosNear0(r) : -CosNear0(r) / SinNear0(r));
    }

    public static float Asin(float x)
    {
        double a = Math.Abs(x);
        return (float)Math.CopySign(Angle(a, Math.Sqrt((1 - a) * (1 + a))), x);
    }

    public static float Acos(float x)
    {
        double a = Math.Abs(x);
        var angle = Angle(Math.Sqrt((1 - a) * (1 + a)), a);
        return (float)(x < 0 ? Pi - angle : angle);
    }

    public static float Atan(float x) => (float)Math.CopySign(Angle(Math.Abs(x), 1), x);

    public static float Atan2(float y, float x)
    {
        double up = Math.Abs(y), along = Math.Abs(x);
        var angle = up == 0 && along == 0 ? 0 : up == along ? HalfPi / 2 : Angle(up, along);
        return (float)Math.CopySign(float.IsNegative(x) ? Pi - angle : angle, y);
    }

    public static float Exp(float x) => (float)Power(x);

    public static float Log(float x)
    {
        if (x > 0 && x < float.PositiveInfinity) return (float)Logarithm(x);
        return x == 0 ? float.NegativeInfinity : x > 0 ? x : float.NaN;
    }

    public static float Pow(float x, float y)
    {
        if (x == 1 || y == 0) return 1;
        if (float.IsNaN(x) || float.IsNaN(y)) return float.NaN;
        var whole = Math.Floor((double)y) == y;
        if (x < 0 && !whole && float.IsFinite(x) && float.IsFinite(y)) return float.NaN;

        double a = Math.Abs(x);
        double value;
        if (a == 0 || float.IsInfinity(x)) value = a == 0 == y < 0 ? double.PositiveInfinity : 0;
        else if (float.IsInfinity(y)) value = a == 1 ? 1 : a > 1 == y > 0 ? double.PositiveInfinity : 0;
        else value = Power(y * Logarithm(a));

        var odd = whole && Math.Floor(y * 0.5) != y * 0.5;
        return (float)(odd && float.IsNegative(x) ? -value : value);
    }

    /// <summary>Takes whole quarter turns off an angle. Returns the rest, between −π/4 and π/4, and the number of quarters modulo 4.</summary>
    static double Reduce(float x, out int quadrant)
    {
        // π/2 as the sum of two numbers. The first has only 25 bits, so its product with a count below 2^25 is exact.
        const double first = 1.5707963109016418, second = 1.5893254773528196e-08, quartersInOne = 0.6366197723675814;
        if (x is > -33554432 and < 33554432)
        {
            var quarters = Math.Floor(x * quartersInOne + 0.5);
            quadrant = (int)quarters & 3;
            return x - quarters * first - quarters * second;
        }
        return ReduceLarge(x, out quadrant);
    }

    // 2/π: the first 256 bits after the binary point.
    static ReadOnlySpan<ulong> TwoOverPi => [0xa2f9836e4e441529, 0xfc2757d1f534ddc0, 0xdb6295993c439041, 0xfe5163abdebbc561];

    static double ReduceLarge(float x, out int quadrant)
    {
        quadrant = 0;
        if (!float.IsFinite(x)) return double.NaN;

        // |x| = whole × 2^shift. Of 2/π × 2^shift only the bits that are worth less than four quarters matter.
        var bits = BitConverter.SingleToInt32Bits(Math.Abs(x));
        var whole = (UInt128)(uint)((bits & 0x7fffff) | 0x800000);
        var start = (bits >> 23) - 150 - 2;
        var word = start >> 6;
        var offset = start & 63;
        var high = new UInt128(TwoOverPi[word], TwoOverPi[word + 1]) << offset;
        var low = offset == 0 ? 0 : TwoOverPi[word + 2] >> (64 - offset);
        var quarters = whole * (high | low);

        var nearest = (quarters + (UInt128.One << 125)) >> 126;
        var rest = (Int128)(quarters - (nearest << 126));
        var fraction = (long)(rest >> 64) * (1.0 / (1L << 62)) + (long)((ulong)rest >> 1) * (1.0 / (1L << 62)) * (1.0 / (1L << 62)) * 0.5;
        quadrant = (x < 0 ? -(int)nearest : (int)nearest) & 3;
        return x < 0 ? -fraction * HalfPi : fraction * HalfPi;
    }

    // The sums below are Taylor series, taken in pairs so that the processor can work on several terms at once.

    static double SinNear0(double x)
    {
        const double s3 = -1.0 / 6, s5 = 1.0 / 120, s7 = -1.0 / 5040, s9 = 1.0 / 362880, s11 = -1.0 / 39916800,
            s13 = 1.0 / 6227020800, s15 = -1.0 / 1307674368000;
        double z = x * x, w = z * z;
        return x * (1 + z * (s3 + z * s5 + w * (s7 + z * s9 + w * (s11 + z * s13 + w * s15))));
    }

    static double CosNear0(double x)
    {
        const double c2 = -1.0 / 2, c4 = 1.0 / 24, c6 = -1.0 / 720, c8 = 1.0 / 40320, c10 = -1.0 / 3628800,
            c12 = 1.0 / 479001600, c14 = -1.0 / 87178291200;
        double z = x * x, w = z * z;
        return 1 + z * (c2 + z * c4 + w * (c6 + z * c8 + w * (c10 + z * c12 + w * c14)));
    }

    /// <summary>The angle of the point (x, y) in the first quadrant.</summary>
    static double Angle(double y, double x) => y > x ? HalfPi - AngleUpTo45(x / y) : AngleUpTo45(y / x);

    // The arctangents of 0/8, 1/8 and so on up to 8/8.
    static ReadOnlySpan<double> Eighths =>
    [
        0, 0.12435499454676144, 0.24497866312686414, 0.35877067027057225, 0.4636476090008061, 0.5585993153435624,
        0.6435011087932844, 0.7188299996216245, 0.7853981633974483,
    ];

    static double AngleUpTo45(double slope)
    {
        if (double.IsNaN(slope)) return slope;
        // The arctangent of the nearest eighth comes from the table. What is left to compute is at most 1/16.
        var eighth = (int)(slope * 8 + 0.5);
        var near = eighth * 0.125;
        var x = (slope - near) / (1 + slope * near);
        double z = x * x, w = z * z;
        return Eighths[eighth] + x * (1 + z * (-1.0 / 3 + z * (1.0 / 5) + w * (-1.0 / 7 + z * (1.0 / 9) + w * (-1.0 / 11))));
    }

    /// <summary>e to the power x. Beyond the range of a float the result is infinity or 0.</summary>
    static double Power(double x)
    {
        // ln 2 as the sum of two numbers. The first is short enough for exact products.
        const double first = 0.6931471803691238, second = 1.9082149292705877e-10, doublingsInOne = 1.4426950408889634;
        if (double.IsNaN(x)) return x;
        if (x > 89) return double.PositiveInfinity;
        if (x < -104) return 0;

        var doublings = Math.Floor(x * doublingsInOne + 0.5);
        var r = x - doublings * first - doublings * second;
        double z = r * r, w = z * z;
        var sum = 1 + r + z * (1.0 / 2 + r * (1.0 / 6))
            + w * (1.0 / 24 + r * (1.0 / 120) + z * (1.0 / 720 + r * (1.0 / 5040))
            + w * (1.0 / 40320 + r * (1.0 / 362880) + z * (1.0 / 3628800 + r * (1.0 / 39916800)) + w * (1.0 / 479001600)));
        return sum * BitConverter.Int64BitsToDouble(((long)doublings + 1023) << 52);
    }

    /// <summary>The natural logarithm of a positive number that a float can hold.</summary>
    static double Logarithm(double x)
    {
        const double ln2 = 0.6931471805599453;
        var bits = BitConverter.DoubleToInt64Bits(x);
        var doublings = (int)(bits >> 52) - 1023;
        var m = BitConverter.Int64BitsToDouble((bits & 0xfffffffffffff) | 0x3ff0000000000000);
        if (m > 1.4142135623730951)
        {
            m *= 0.5;
            doublings++;
        }
        var s = (m - 1) / (m + 1);
        double z = s * s, w = z * z;
        var sum = 1 + z * (1.0 / 3 + z * (1.0 / 5) + w * (1.0 / 7 + z * (1.0 / 9) + w * (1.0 / 11 + z * (1.0 / 13)
            + w * (1.0 / 15 + z * (1.0 / 17) + w * (1.0 / 19 + z * (1.0 / 21))))));
        return doublings * ln2 + (s + s) * sum;
    }
}
