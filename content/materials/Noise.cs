namespace Zarvo.Content;

/// <summary>Random patterns for painted textures. They repeat at all sides, and are the same on every machine.</summary>
static class Noise
{
    /// <summary>A random value from 0 to 1, blended smoothly between the points of a grid.</summary>
    /// <param name="x">The position across the texture, from 0 to 1.</param>
    public static float Soft(float x, float y, int columns, int rows, int seed)
    {
        float u = x * columns, v = y * rows;
        int i = (int)u, j = (int)v;
        float s = Ease(u - i), t = Ease(v - j);
        return float.Lerp(float.Lerp(At(i, j), At(i + 1, j), s), float.Lerp(At(i, j + 1), At(i + 1, j + 1), s), t);

        float At(int column, int row) => Luck(column % columns, row % rows, seed);
    }

    /// <summary>A random value from 0 to 1 for one point of a grid.</summary>
    public static float Luck(int column, int row, int seed)
    {
        var n = (uint)(column * 73856093 ^ row * 19349663 ^ seed * 83492791);
        n = (n ^ n >> 16) * 0x7FEB352D;
        n = (n ^ n >> 15) * 0x846CA68B;
        return (n >> 8) / (float)(1 << 24);
    }

    static float Ease(float t) => t * t * (3 - 2 * t);
}
