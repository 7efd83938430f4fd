using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The pieces of painted ways: bend, single tile and end; crossing, straight and fork. The lowest row stays empty.</summary>
static class WayPicture
{
    const int Cell = 128;
    const float HalfWidth = 0.27f, Border = 0.05f;

    // The sides to which a piece goes on, row by row from the top: left, right, up, down.
    static readonly string[] Pieces = ["ld", "", "d", "lrud", "lr", "lru", "", "", ""];

    public static Texture Paint()
    {
        Texture picture = new(Cell * 3, Cell * 3) { Name = "way", HasMipMaps = true };
        for (var y = 0; y < picture.Height; y++)
            for (var x = 0; x < picture.Width; x++)
            {
                var cell = x / Cell + (2 - y / Cell) * 3;
                if (cell >= 6) continue;
                var away = Distance(Pieces[cell], (x % Cell + 0.5f) / Cell - 0.5f, (y % Cell + 0.5f) / Cell - 0.5f);
                picture[x + y * picture.Width] = Colour.Lerp(Palette.WallLip, Palette.Sand, Math.Clamp((HalfWidth - Border - away) * Cell, 0, 1))
                    .WithAlpha(Math.Clamp((HalfWidth - away) * Cell + 0.5f, 0, 1) * 0.92f);
            }
        return picture;
    }

    /// <summary>To the middle of the way.</summary>
    static float Distance(string sides, float x, float y)
    {
        if (sides == "ld")
        {
            // A quarter of a ring around the corner.
            return MathF.Abs(MathF.Sqrt((x + 0.5f) * (x + 0.5f) + (y + 0.5f) * (y + 0.5f)) - 0.5f);
        }
        var away = MathF.Sqrt(x * x + y * y);
        foreach (var side in sides)
            away = MathF.Min(away, side switch
            {
                'l' when x < 0 => MathF.Abs(y),
                'r' when x > 0 => MathF.Abs(y),
                'u' when y > 0 => MathF.Abs(x),
                'd' when y < 0 => MathF.Abs(x),
                _ => away,
            });
        return away;
    }
}
