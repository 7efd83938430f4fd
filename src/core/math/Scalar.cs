using System.Runtime.CompilerServices;
using Zarvo.Engine;

namespace kx.core.math;

// Recorded games hold what the players did and nothing else, so all of kx.core.math must give the same bits everywhere:
// every operation is rounded to double on its own, formulas keep the grouping written here, and absolute value, square
// root and the elementary functions round their argument to float, work in float and widen the result.

public static partial class Scalar
{
    public const double kEpsilon = 0.0001;
    public const double kInfinity = double.PositiveInfinity;
    public const double kPI = 3.141592653589793;
    public const double k2PI = 6.283185307179586;
    public const double kHalfPI = 1.5707963267948966;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Abs(double x) => MathF.Abs((float)x);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double Sqrt(double x) => MathF.Sqrt((float)x);

    public static double Cos(double x) => Elementary.Cos((float)x);
    public static double Sin(double x) => Elementary.Sin((float)x);
    public static double Tan(double x) => Elementary.Tan((float)x);
    public static double Cot(double x) => 1.0 / Tan(x);
    public static double Asin(double x) => Elementary.Asin((float)x);
    public static double Atan(double x) => Elementary.Atan((float)x);

    public static double Acos(double x)
    {
        Morsk.Assert(x >= -1 && x <= 1);
        return Elementary.Acos((float)x);
    }

    /// <summary>The angle of the point (<paramref name="y"/>, <paramref name="x"/>): the ordinate comes first.</summary>
    public static double Atan2(double x, double y) => Elementary.Atan2((float)x, (float)y);

    public static double Exp(double x) => Elementary.Exp((float)x);
    public static double Log(double x) => Elementary.Log((float)x);
    public static double Pow(double x, double y) => Elementary.Pow((float)x, (float)y);

    public static double Ceil(double x) => Math.Ceiling(x);
    public static double Floor(double x) => Math.Floor(x);
    public static double Truncate(double x) => Math.Truncate(x);
    public static double Radians(double x) => x * 0.017453292519943295;
    public static double Degrees(double x) => x * 57.29577951308232;

    /// <summary>Rounds to the nearest whole number, and halves to the even one.</summary>
    public static double Round(double x)
    {
        var whole = Math.Truncate(x);
        var fraction = x - whole;
        var even = ((long)whole & 1) == 0;
        // The sum is rounded too: the largest double below 0.5 gives 1.
        return x >= 0
            ? fraction != 0.5 ? Math.Floor(x + 0.5) : even ? whole : whole + 1
            : fraction != -0.5 ? Math.Ceiling(x - 0.5) : even ? whole : whole - 1;
    }

    /// <summary>Cuts off all digits after the sixth decimal. Contacts depend on exactly this form.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static double ToRoundDown(double value) =>
        value > 0 ? Math.Floor(value * 1000000) / 1000000 : Math.Ceiling(value * 1000000) / 1000000;

    public static bool FuzzyZero(double x) => Abs(x) < kEpsilon;
    public static bool FuzzyZero(double x, double eps) => Abs(x) < eps;
    public static bool FuzzyEqual(double a, double b, double eps) => Abs(a - b) < eps;

    /// <summary>Whether <paramref name="a"/>, a difference, lies between −eps and eps, both included.</summary>
    public static bool FuzzyEqual(double a, double eps) => -eps <= a && a <= eps;

    public static bool greaterFuzzyEqual(double a, double eps) => !(a <= eps);
    public static bool Range(double min, double max, double value) => !(value < min) && !(value > max);
    public static int IsNegative(double x) => x < 0 ? 1 : 0;
    public static double FSel(double a, double b, double c) => a >= 0 ? b : c;

    public static double Max(double a, double b) => b < a ? a : b;
    public static int Max(int a, int b) => b < a ? a : b;
    public static double Min(double a, double b) => a < b ? a : b;
    public static int Min(int a, int b) => a < b ? a : b;
    public static void Clamp(double min, double max, ref double f) => f = f < min ? min : max < f ? max : f;
    public static void Clamp(int min, int max, ref int f) => f = f < min ? min : max < f ? max : f;
    public static void Swap(ref double a, ref double b) => (a, b) = (b, a);
    public static void Swap(ref float a, ref float b) => (a, b) = (b, a);

    public static void Lerp(double a, double b, double t, out double dst) => dst = (b - a) * t + a;
    public static double Linear(double start, double end, double value) => (end - start) * value + start;

    /// <summary>Interpolates between two angles in degrees, the shorter way round.</summary>
    public static double Clerp(double start, double end, double value)
    {
        const double half = 180;
        var way = end - start;
        if (way < -half) return (360 - start + end) * value + start;
        if (way > half) return start - (360 - end + start) * value;
        return way * value + start;
    }
}
