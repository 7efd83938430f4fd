using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The cups. They open towards +z and are 1 unit wide; the game changes their width, but not their depth. The turf continues below them, so
/// the visible hole is painted. The ball collides with "col_wall02" and with the floor "col_goal". It falls while its centre is inside a
/// sphere as wide as the cup. For a ball on the ground that is a narrower circle, which is the size of the painted hole.
/// </summary>
static class Cups
{
    const int Sides = 32;
    const float Depth = 1, FlagHeight = 2.5f;

    /// <summary>
    /// How far the wall rises above the turf; only a ball over the opening meets it. With 0, balls that come straight at 4 units a second hop out
    /// again; with 0.3 even a full shot drops in. With this value all balls at up to 4 units a second drop in, and fewer the faster they are.
    /// </summary>
    const float Lip = 0.15f;

    /// <summary>The width of the opening for a ball on the ground, as a fraction of the cup's width.</summary>
    const float Open = 0.81f;

    /// <summary>Of the dark opening over the turf: above a bunker or a whirl that reaches under the cup.</summary>
    const float Height = 0.065f;

    public static void Add()
    {
        Assets.Add("model/gimmick/cup/cup", () => Make(rim: Palette.WallLip, edge: "#4A5A78", flag: Palette.Stop));
        Assets.Add("model/gimmick/cup/vacuumcup", () => Make(rim: "#CDBBFF", edge: "#6B4FD8", flag: Palette.Gem));
    }

    static Template Make(Colour rim, Colour edge, Colour flag) => new(new Node().WithChildren(
        Part("hole", new Shaper().Round(48,
            (Open * 0.55f, -0.02f, Dim(rim, 0.75f)), (Open * 0.545f, Height + 0.02f, rim), (Open * 0.52f, Height + 0.035f, rim),
            (Open * 0.49f, Height + 0.03f, rim), (Open * 0.47f, Height, Dim(rim, 0.8f)),
            (Open * 0.47f, Height, edge), (Open * 0.4f, Height, Colour.Lerp(edge, "#16233A", 0.6f)),
            (Open * 0.28f, Height, "#16233A"), (0, Height, "#0E1828"))),
        Part("pole", new Shaper().Round(12,
            (0.02f, 0, "#C9D3E2"), (0.018f, 0.5f, Colour.White), (0.018f, FlagHeight, Colour.White), (0.03f, FlagHeight + 0.03f, "#D98B1F"),
            (0.055f, FlagHeight + 0.09f, Palette.Attention), (0.03f, FlagHeight + 0.15f, "#FFE08A"), (0, FlagHeight + 0.16f, "#FFE08A")),
            isSlight: true),
        Part("flag", Pennant(flag), isSlight: true),
        Part("col_wall02", new Shaper().Round(Sides, (0.5f, Lip, Colour.White), (0.5f, -Depth, Colour.White))),
        // A single triangle, because the ball could catch on an edge between two.
        Part("col_goal", new Shaper().Rows(2, 2, (row, i) =>
            (row == 0 ? new(i * 2.08f - 1.04f, -0.6f, -Depth) : new(0, 1.2f, -Depth), Colour.White))),
        Part("bb_pass", new Shaper().Rows(2, 2, (row, i) => (new(i - 0.5f, row - 0.5f, row), Colour.White)))));

    static Node Part(string name, Shaper shape, bool isSlight = false) =>
        new Node(name).With(new MeshDrawer { Mesh = shape.Build(), Material = new(Shader.Lit), IsSlight = isSlight });

    /// <summary>A flag with a slight wave that is visible from both sides.</summary>
    static Shaper Pennant(Colour colour)
    {
        const int steps = 10;
        var shape = new Shaper();
        foreach (var side in (ReadOnlySpan<int>)[1, -1])
            shape.Rows(5, steps + 1, (row, i) =>
            {
                var along = (side > 0 ? i : steps - i) / (float)steps;
                var height = (row / 4f - 0.5f) * 0.72f * (1 - along * 0.86f);
                var wave = MathF.Sin(along * 5.2f) * 0.09f * along;
                return (new(0.02f + along * 0.7f, wave + side * 0.004f, FlagHeight - 0.42f + height),
                    Colour.Lerp(Dim(colour, 0.86f), colour, 0.5f + wave * 6));
            });
        return shape;
    }

    static Colour Dim(Colour colour, float part) => new(colour.R * part, colour.G * part, colour.B * part);
}
