using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// A texture with patterns for turf and sea, which would take too long to compute for every pixel without a graphics card. Red and alpha
/// are random for each pixel, green is random in softer patches of 4 pixels, and blue is the net of light that waves throw on sand.
/// </summary>
static class Patterns
{
    const int Size = 256, Patches = 64, Cells = 8;

    public static Texture Paint()
    {
        Texture texture = new(Size, Size) { Wrap = TextureWrap.Repeat, HasMipMaps = true };
        var pixels = new byte[Size * Size * 4];
        for (var y = 0; y < Size; y++)
            for (var x = 0; x < Size; x++)
            {
                var pixel = pixels.AsSpan((x + y * Size) * 4, 4);
                pixel[0] = ToByte(Noise.Luck(x, y, seed: 3));
                pixel[1] = ToByte(Noise.Soft((x + 0.5f) / Size, (y + 0.5f) / Size, Patches, Patches, seed: 0));
                pixel[2] = ToByte(Net((x + 0.5f) * Cells / Size, (y + 0.5f) * Cells / Size));
                pixel[3] = ToByte(Noise.Luck(x, y, seed: 4));
            }
        texture.SetPixels(pixels);
        return texture;
    }

    /// <summary>The net of light: bright where two cells meet. Squaring rounds the corners.</summary>
    static float Net(float x, float y)
    {
        int column = (int)x, row = (int)y;
        float first = 8, second = 8;
        for (var j = row - 1; j <= row + 1; j++)
            for (var i = column - 1; i <= column + 1; i++)
            {
                Vec2 to = new(i + Middle(i, j, seed: 1) - x, j + Middle(i, j, seed: 2) - y);
                var away = to.X * to.X + to.Y * to.Y;
                second = MathF.Min(second, MathF.Max(first, away));
                first = MathF.Min(first, away);
            }
        return MathF.Pow(Math.Clamp(1 - (MathF.Sqrt(second) - MathF.Sqrt(first)) * 2.2f, 0, 1), 5);

        static float Middle(int i, int j, int seed) =>
            0.5f + 0.38f * MathF.Sin(MathF.Tau * Noise.Luck((i + Cells) % Cells, (j + Cells) % Cells, seed));
    }

    static byte ToByte(float part) => (byte)(part * 255 + 0.5f);
}
