using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The texture for the pieces of a path. Top row: bend, single tile, end. Middle row: crossing, straight, fork. The lowest row stays empty.
/// </summary>
static class WayPicture
{
    const int Cell = 128;
    const float HalfWidth = 0.27f, Border = 0.05f;

    // The sides on which each piece continues: left, right, up, down. Row by row from the top.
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

    /// <summary>The distance from a point to the middle line of the path.</summary>
    static float Distance(string sides, float x, float y)
    {
        if (sides == "ld")
        {
            // The middle line of a bend is a quarter of a circle around the corner.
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
