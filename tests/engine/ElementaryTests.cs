/*
 * Tests the engine's single-precision functions in two ways: against recorded bit patterns, and
 * against the platform's double-precision Math over a sweep of all floats. Call and Platform map
 * the same name to the two sides, so one method can serve all ten functions. The recorded table
 * demands equal bits, while the sweep tolerates a few results that are one unit off.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class ElementaryTests
{
    /// <summary>
    /// A name without an arm of its own is taken as Pow, here and in Platform, so a new function
    /// needs an arm in both. Functions of one argument ignore y. For Atan2 the first argument is
    /// the ordinate, as in Math.Atan2.
    /// </summary>
    static float Call(string function, float x, float y) => function switch
    {
        "Sin" => Elementary.Sin(x),
        "Cos" => Elementary.Cos(x),
        "Tan" => Elementary.Tan(x),
        "Asin" => Elementary.Asin(x),
        "Acos" => Elementary.Acos(x),
        "Atan" => Elementary.Atan(x),
        "Atan2" => Elementary.Atan2(x, y),
        "Exp" => Elementary.Exp(x),
        "Log" => Elementary.Log(x),
        _ => Elementary.Pow(x, y),
    };

    static double Platform(string function, double x, double y) => function switch
    {
        "Sin" => Math.Sin(x),
        "Cos" => Math.Cos(x),
        "Tan" => Math.Tan(x),
        "Asin" => Math.Asin(x),
        "Acos" => Math.Acos(x),
        "Atan" => Math.Atan(x),
        "Atan2" => Math.Atan2(x, y),
        "Exp" => Math.Exp(x),
        "Log" => Math.Log(x),
        _ => Math.Pow(x, y),
    };

    /// <summary>
    /// Each row holds the function, its two arguments and the bits of the result; y is 0 where it
    /// is not used. For example, 0x3f800000 is 1, the sine of 1.5707964. The cosine of that number
    /// is slightly negative, because the nearest float lies just above half of pi.
    /// </summary>
    public static TheoryData<string, float, float, uint> Recorded => new()
    {
        { "Sin", 0.1f, 0, 0x3dcc7577 },
        { "Sin", 1.5707964f, 0, 0x3f800000 },
        { "Sin", 3.1415927f, 0, 0xb3bbbd2e },
        { "Sin", -22f, 0, 0x3c110515 },
        { "Sin", 1e+06f, 0, 0xbeb33259 },
        { "Sin", 3e+38f, 0, 0x3f5ff9c4 },
        { "Sin", 1e-20f, 0, 0x1e3ce508 },
        { "Cos", 0.1f, 0, 0x3f7eb898 },
        { "Cos", 1.5707964f, 0, 0xb33bbd2e },
        { "Cos", 3.1415927f, 0, 0xbf800000 },
        { "Cos", -22f, 0, 0xbf7ffd6f },
        { "Cos", 1e+06f, 0, 0x3f6fcefd },
        { "Cos", 3e+38f, 0, 0xbef7f57c },
        { "Cos", 0.7853982f, 0, 0x3f3504f3 },
        { "Tan", 0.1f, 0, 0x3dcd7c44 },
        { "Tan", 1.5707964f, 0, 0xcbae8a4a },
        { "Tan", -2.3561945f, 0, 0x3f800000 },
        { "Tan", 11f, 0, 0xc361f36b },
        { "Tan", 1e+10f, 0, 0xbf0ef000 },
        { "Asin", 0.5f, 0, 0x3f060a92 },
        { "Asin", -0.99999994f, 0, 0xbfc9048a },
        { "Asin", 1f, 0, 0x3fc90fdb },
        { "Asin", 0.0001f, 0, 0x38d1b717 },
        { "Acos", 0.5f, 0, 0x3f860a92 },
        { "Acos", -0.99999994f, 0, 0x40490a32 },
        { "Acos", -1f, 0, 0x40490fdb },
        { "Acos", 0.99999994f, 0, 0x39b504f3 },
        { "Acos", 0.0001f, 0, 0x3fc90c94 },
        { "Atan", 0.06f, 0, 0x3d757739 },
        { "Atan", -1f, 0, 0xbf490fdb },
        { "Atan", 2.4142134f, 0, 0x3f96cbe4 },
        { "Atan", 1e+06f, 0, 0x3fc90fd2 },
        { "Exp", 1f, 0, 0x402df854 },
        { "Exp", -0.033333335f, 0, 0x3f779b79 },
        { "Exp", 88.7f, 0, 0x7f7a37fc },
        { "Exp", -86.5f, 0, 0x0113bc74 },
        { "Exp", 10.5f, 0, 0x470ddb81 },
        { "Log", 2f, 0, 0x3f317218 },
        { "Log", 0.99999994f, 0, 0xb3800000 },
        { "Log", 1e-38f, 0, 0xc2aeff18 },
        { "Log", 3e+38f, 0, 0x42b13196 },
        { "Log", 14.7f, 0, 0x402c05b1 },
        { "Atan2", 1f, 2f, 0x3eed6338 },
        { "Atan2", -3f, -0.1f, 0xbfcd53b7 },
        { "Atan2", 1e-05f, -7f, 0x40490fd5 },
        { "Atan2", 0.3f, 0.1f, 0x3f9fe0bb },
        { "Pow", 2f, -1e+01f, 0x3a800000 },
        { "Pow", 0.3f, 2.2f, 0x3d90e048 },
        { "Pow", 1e+01f, 38f, 0x7e967699 },
        { "Pow", 1.0000001f, 1e+07f, 0x4052d05e },
        { "Pow", 0.7f, 0.033333335f, 0x3f7cf972 },
    };

    /// <summary>
    /// Comparing bits instead of numbers tells −0 from 0 and permits no tolerance. Written as
    /// hexadecimal text, a failure shows both patterns in the form used by the table.
    /// </summary>
    [Theory, MemberData(nameof(Recorded))]
    public void Gives_the_same_bits_on_every_machine(string function, float x, float y, uint bits) =>
        Assert.Equal(bits.ToString("x8"), BitConverter.SingleToUInt32Bits(Call(function, x, y)).ToString("x8"));

    [Theory]
    [InlineData("Sin"), InlineData("Cos"), InlineData("Tan"), InlineData("Asin"), InlineData("Acos"), InlineData("Atan")]
    [InlineData("Atan2"), InlineData("Exp"), InlineData("Log"), InlineData("Pow")]
    public void Is_the_rounded_true_value_over_all_floats(string function)
    {
        // Two-argument functions are tried with thirteen second values, including zeros of both
        // signs, infinities and NaN. The others need a single dummy value.
        float[] seconds = function is "Atan2" or "Pow"
            ? [-0f, 0, 1, -1, 2, -3, 0.033333335f, 2.2f, -17.25f, 1e9f, float.PositiveInfinity, float.NegativeInfinity, float.NaN]
            : [0];
        // Widening the step by the number of second values keeps the work about equal for each
        // function: roughly 1.08 million tries.
        var step = (uint)(3989 * seconds.Length);
        int off = 0, tried = 0;
        foreach (var y in seconds)
            for (ulong bits = 0; bits <= uint.MaxValue; bits += step)
            {
                // The first and last values and the round numbers are tested too, because special cases are likely there.
                var x = bits < 8 * step ? ((float[])[0, -0f, 1, -1, float.PositiveInfinity, float.NegativeInfinity, float.NaN, -2])[bits / step]
                    : BitConverter.UInt32BitsToSingle((uint)bits);
                var ours = Call(function, x, y);
                // The double result rounded to a float serves as the true value.
                var exact = (float)Platform(function, x, y);
                tried++;
                // Equals takes NaN as equal to NaN, but also 0 as equal to −0, so the signs are
                // compared as well. The last clause accepts two NaNs whose signs differ.
                if (ours.Equals(exact) && float.IsNegative(ours) == float.IsNegative(exact) || float.IsNaN(ours) && float.IsNaN(exact)) continue;
                off++;
                // Neighbouring floats of one sign have neighbouring bit patterns, so the
                // difference counts the steps between them: 0x3f800000 and 0x3f800001 are 1 apart.
                // Subtracting as long avoids overflow when the signs differ. A zero of the wrong
                // sign is 2^31 apart and fails.
                var apart = Math.Abs(BitConverter.SingleToInt32Bits(ours) - (long)BitConverter.SingleToInt32Bits(exact));
                Assert.True(apart <= 1, $"{function}({x:r}, {y:r}) is {ours:r}, not {exact:r}");
            }
        // For about 1.08 million tries at most ten may be off. The long factor keeps the product
        // from overflowing an int.
        Assert.True(off * 100_000L <= tried, $"{off} of {tried} values are one unit off");
    }
}
