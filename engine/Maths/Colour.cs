/*
 * Holds a colour as four floats, read from hex text and passed on as a Vec4; blending and tinting
 * work channel by channel, alpha included, and clamp nothing.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, used as authored: nothing is converted to linear light.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0);

    /// <summary>Reads "#22304A" or, with alpha, "#22304A80".</summary>
    public static implicit operator Colour(string hex)
    {
        var digits = hex.AsSpan(1);
        // Two hex digits make one channel: "80" is 128, and 128 / 255 is about 0.502. With fewer
        // than six digits Slice throws.
        return new(Part(digits, 0), Part(digits, 2), Part(digits, 4), digits.Length > 6 ? Part(digits, 6) : 1);
        static float Part(ReadOnlySpan<char> digits, int at) => byte.Parse(digits.Slice(at, 2), NumberStyles.HexNumber) / 255f;
    }

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>
    /// A t outside 0 to 1 runs on past a or b.
    /// </summary>
    public static Colour Lerp(Colour a, Colour b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Colour operator *(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static implicit operator Vec4(Colour c) => new(c.R, c.G, c.B, c.A);
}
