/*
 * Registers the models of a straight and a corner stand, each with a separate crowd model for two
 * poses. Each factory starts a shape with Facing, lets Stand or Crowd fill it, and builds one mesh
 * with a fixed material. Stand goes on to the island, the steps, the landmark or bunting, and the
 * plants. Crowd and stand share no mesh, only Facing, Seats and the row constants, so a change to
 * the steps in one must be matched in the other or the fans float or sink.
 */
using com.tessarunvald.renderer.game;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The stands around a course, and their crowd. Each fills a tile of 20 by 20 units: a straight one faces +z, a corner the diagonal between
/// +x and +z. They keep clear of the tile's inner edge, where the course may be, and are low, because the camera looks over them. Their
/// material has no light, so the light is painted on.
/// </summary>
static class Stands
{
    const int Rows = 2;
    const float Deck = 0.7f, RowRise = 0.6f, RowDepth = 1.5f, SeatWidth = 1.45f;

    static readonly Colour Plank = "#D9A05B", Glow = "#FFE9A800";
    /// <summary>
    /// The pennants use only the first five colours, the crowd all eight, so the order matters.
    /// </summary>
    static readonly Colour[] Bright = [Palette.Stop, Palette.Attention, "#2AA9EA", Palette.Go, Palette.Gem, "#FF8FB8", "#FF8A2E", "#F4F7FF"];

    public static void Add()
    {
        foreach (var (name, isCorner) in new[] { ("straight", false), ("corner", true) })
        {
            // There is one child for each motif, named by its id, and only Sunny Isle starts
            // active. A new entry in Motif.All gets its own stand here without further work.
            Assets.Add("model/tessarunvald/audience/" + name, () => new Template(new Node().WithChildren([.. Motif.All.Select(motif =>
                new Node(MotifLook.NodeName(motif.Id)) { Active = motif == Motif.SunnyIsle }.With(new MeshDrawer
                {
                    Mesh = Facing(isCorner).With(shape => Stand(shape, motif, isCorner)).Sunlit(motif.Air).Build(),
                    Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/gimmick_nonlight"),
                }))])));
            // The crowd looks the same in all motifs, so it has no children to switch. The names
            // end in the pose, as in "straight00" and "straight01".
            foreach (var pose in new[] { 0, 1 })
                Assets.Add($"model/audience/{name}{pose:D2}", () => new Template(new Node().With(new MeshDrawer
                {
                    Mesh = Facing(isCorner).With(shape => Crowd(shape, Seats(isCorner), pose)).Build(),
                    Material = Assets.LoadNow<Material>("Material/audience/character"),
                })));
        }
    }

    static int Seats(bool isCorner) => isCorner ? 2 : 5;

    static Shaper Facing(bool isCorner) => isCorner ? new Shaper().At(2.5f, 0, 2.5f, turn: 45) : new Shaper().At(0, 0, 2);

    static void Stand(Shaper shape, Motif motif, bool isCorner)
    {
        // Five seats give 5 * 1.45 + 0.6 = 7.85, two give 3.5; the 0.6 leaves a margin beside the
        // outer fans.
        var width = Seats(isCorner) * SeatWidth + 0.6f;
        Island(shape, motif, isCorner ? 4.6f : 7.4f, isCorner ? 4 : 3.1f);
        // Rows go backwards from z 1.4 to -0.1, and the boxes grow from 0.2 to 0.8 high. Crowd
        // repeats the same 1.4 and RowRise.
        for (var row = 0; row < Rows; row++)
            shape.At(0, Deck, 1.4f - row * RowDepth).Box(width, 0.2f + row * RowRise, RowDepth, row % 2 == 0 ? motif.WallLip : motif.WallBand, 0.08f);
        if (isCorner)
        {
            shape.At(0, Deck, -2.2f).With(landmark => Landmark(landmark, motif))
                .At(-3, Deck, -0.2f, turn: 30, size: 0.85f).With(hut => Scenery.Hut(hut, motif))
                .At(3, Deck, 0).With(tree => Plant(tree, motif, 1));
            return;
        }
        // Only straight stands get here. The plants at 5.5 stand beside the steps but on the
        // island, while the boat at 8.6 lies beyond its half width of 7.4 and therefore at height
        // 0 instead of Deck.
        Bunting(shape, width, motif);
        shape.At(-5.5f, Deck, 0.2f).With(tree => Plant(tree, motif, 0))
            .At(5.5f, Deck, -0.2f, turn: 140, size: 0.85f).With(tree => Plant(tree, motif, 1))
            .At(8.6f, 0, 2.2f, turn: 70).With(afloat => Afloat(afloat, motif));
    }

    /// <summary>A beach, a quay or an ice floe, with foam around it.</summary>
    static void Island(Shaper shape, Motif motif, float halfWidth, float halfDepth)
    {
        var isQuay = motif == Motif.ClockworkHarbour;
        Colour side = isQuay ? motif.WallShade : motif == Motif.AuroraPeaks ? "#8FD0F2" : Palette.Sand;
        // The outlines shrink as the layers rise: shallows at 0.03, foam at 0.06, the body up to
        // 0.66 and the ground at 0.7. No two flat faces share a height, which would make them
        // flicker.
        shape.Face(Shore(1.3f), 0.03f, Colour.Lerp(motif.Shallows, motif.Sea, 0.35f).WithAlpha(0)).Face(Shore(0.4f), 0.06f, motif.Foam.WithAlpha(0))
            .Slab(Shore(0), -0.3f, Deck - 0.04f, isQuay ? motif.WallLip : side, side, isQuay ? 0.1f : 0.35f)
            .Face(Shore(-0.6f), Deck, isQuay ? Plank : motif.Turf);

        // Adds the margin to both half sizes instead of scaling, so 7.4 by 3.1 with 1.3 more
        // becomes 8.7 by 4.4. For a quay, Max keeps the rounding at 1 when the margin is negative.
        Vec2[] Shore(float more) => isQuay ? Contour.Rounded(2 * (halfWidth + more) - 1, 2 * (halfDepth + more) - 1, 1 + MathF.Max(more, 0), 2)
            : [.. Contour.Blob(1, 0.035f)
                .Select(point => new Vec2(point.X * (halfWidth + more), point.Y * (halfDepth + more)))];
    }

    /// <summary>A line of pennants behind the crowd. In the evening and at night they are lanterns.</summary>
    static void Bunting(Shaper shape, float width, Motif motif)
    {
        const int count = 9;
        shape.Repeat(2, (pole, side) => pole.At((side - 0.5f) * width, Deck, -1.1f).Disc(0.08f, 0, 3.3f, Colour.White, 5));
        for (var i = 0; i < count; i++)
        {
            // Runs from -0.44 to 0.44, the middles of nine equal parts. Its square makes the line
            // sag: the outer pennants hang about 0.4 higher than the middle one.
            var along = (i + 0.5f) / count - 0.5f;
            var colour = Bright[i % 5];
            shape.At(along * width, Deck + 2.7f + 2 * along * along, -1.1f, tilt: -90);
            // Blossom Isle inherits the white Air and so has pennants too. Each flag needs two
            // faces, one for each side.
            if (motif.Air != Colour.White) shape.Ball(0.24f, Colour.Lerp(colour, Glow, 0.5f).WithAlpha(0), 6);
            else shape.Repeat(2, (flag, side) => flag.Face(Contour.Of(-0.42f, 0, 0.42f, 0, 0, -0.75f), 0, colour.WithAlpha(0), up: side == 0));
        }
    }

    static void Plant(Shaper shape, Motif motif, int kind)
    {
        // The kind only matters in Clockwork Harbour: 0 is a lamp with a barrel, anything else a
        // pair of crates.
        if (motif == Motif.SunnyIsle) Palm(shape);
        else if (motif != Motif.ClockworkHarbour) Scenery.Tree(shape, motif, 10);
        else if (kind == 0)
            shape.Disc(0.09f, 0, 2.8f, "#2E3A55", 5).At(0, 3, 0).Ball(0.38f, Glow, 8).Cone(0.45f, 0.25f, 0.6f, "#2E3A55", around: 6)
                .At(0.2f, 0, 1.2f).Disc(0.45f, 0, 0.9f, "#9A5A2C", 8);
        else shape.Box(1.3f, 1.1f, 1.3f, Plank).At(0.2f, 1.1f, 0.1f, turn: 25).Box(0.9f, 0.8f, 0.9f, "#2AA9EA");
    }

    /// <summary>
    /// The trunk bends with the square of t and ends at (0.7, 3.4), where the crown is placed;
    /// change both together.
    /// </summary>
    static void Palm(Shaper shape) => shape
        .Tube(t => new(0.7f * t * t, 3.4f * t, 0), t => 0.22f - 0.08f * t, t => (int)(t * 4) % 2 == 0 ? "#B9854A" : "#9A6A3C", 4, 5)
        .At(0.7f, 3.4f, 0).Ball(0.28f, "#6B4020", 6).Around(6, (leaf, i) => leaf.Repeat(2, (face, side) => face.Rows(5, 3, (row, j) =>
        {
            // The second side runs through the columns in reverse, which turns the face over. The
            // sine widens the leaf from 0.12 to 0.42 and closes it to 0.02 at the tip, while the
            // height first rises and then droops to -0.4.
            float along = row / 4f, across = (side == 0 ? 1 - j : j - 1) * MathF.Sin(0.3f + along * 2.8f) * 0.42f;
            return (new(across, 0.2f + along * 1.1f - along * along * 1.7f - MathF.Abs(across) * 0.4f, along * 1.9f), i % 2 == 0
                ? "#3FA845" : "#62C653");
        })));

    /// <summary>A sailing boat, or a small iceberg.</summary>
    static void Afloat(Shaper shape, Motif motif)
    {
        shape.Face([.. Contour.Circle(1, 10).Select(point => new Vec2(point.X * 0.85f, point.Y * 1.45f))], 0.09f, motif.Foam.WithAlpha(0));
        if (motif == Motif.AuroraPeaks)
        {
            shape.Cone(0.75f, 0, 1.5f, "#9ADCFA", Colour.White, 5).At(0, 0, 0.7f).Cone(0.5f, 0, 0.8f, "#9ADCFA", Colour.White, 4);
            return;
        }
        shape.Slab(Contour.Of(0, 1.25f, 0.55f, 0.4f, 0.5f, -1, -0.5f, -1, -0.55f, 0.4f), -0.1f, 0.45f, Palette.WallLip, Palette.Stop, 0.08f)
            .Disc(0.04f, 0, 2.4f, Plank, 4).At(0, 0.65f, 0, tilt: -90, turn: 70)
            .Slab(Contour.Of(0.08f, 0, 1.1f, 0, 0.08f, 1.7f), -0.02f, 0.02f, Colour.White, bevel: 0.01f);
    }

    /// <summary>A lighthouse, a clock tower or a peak.</summary>
    static void Landmark(Shaper shape, Motif motif)
    {
        if (motif == Motif.ClockworkHarbour) shape.At(0, 0, 0, size: 1.4f).With(tower => Scenery.Tree(tower, motif, 10));
        else if (motif == Motif.AuroraPeaks)
            shape.Cone(2, 0, 5.5f, motif.WallBand, around: 6).Cone(0.98f, 3.1f, 5.6f, Colour.White, around: 6)
                .At(1.6f, 0, 0.4f).Cone(0.5f, 0, 2.2f, "#7FF0E000", "#E4FFFA00", 5);
        else
            shape.Repeat(4, (tower, i) => tower.Disc(1.15f - i * 0.12f, i * 1.05f, i * 1.05f + 1.1f, i % 2 == 0 ? Colour.White : Palette.Stop, 10))
                .Disc(1.05f, 4.2f, 4.4f, "#2E3A55", 10).Disc(0.55f, 4.4f, 5.1f, Glow, 8).Cone(0.85f, 5.1f, 5.9f, Palette.Stop, around: 10);
    }

    /// <summary>Little balls with faces. In each pose every other one leaps with its hands up.</summary>
    static void Crowd(Shaper shape, int seats, int pose)
    {
        for (var row = 0; row < Rows; row++)
            for (var seat = 0; seat < seats; seat++)
            {
                // Changing the pose flips the parity, so whoever sits in one pose leaps in the
                // other.
                var leaps = (row + seat + pose) % 2 == 0;
                // Leaves out the pose, so that a fan keeps its colour when the poses alternate.
                // Steps of 3 and 5 among eight colours keep neighbours different.
                var colour = Bright[(seat * 3 + row * 5 + seats) % Bright.Length];
                var lean = (Noise.Luck(seat, row, pose) - 0.5f) * 26;
                // The float division centres an even number of seats as well: two sit at -0.725
                // and 0.725. A leaping ball's underside is 0.85 - 0.53 = 0.32 above the row's
                // base, clear of the 0.2 step, while a sitting one sinks in.
                shape.At((seat - (seats - 1) / 2f) * SeatWidth, Deck + row * RowRise + (leaps ? 0.85f : 0.44f),
                    1.4f - row * RowDepth, -12, lean, lean / 2)
                    .With(fan => fan.Ball(leaps ? new Vec3(0.47f, 0.53f, 0.47f) : new(0.53f, 0.45f, 0.53f), colour, 16).Repeat(2, (half, side) => half
                        .At(side * 0.34f - 0.17f, 0.12f, 0.48f, tilt: 80).Face(Contour.Circle(0.075f, 8), 0, Palette.Ink)
                        .At(side * 1.16f - 0.58f, leaps ? 0.42f : -0.1f, 0.1f).Ball(0.14f, colour, 6))
                        .At(0, -0.1f, 0.52f, tilt: 95).Face(Contour.Circle(leaps ? 0.12f : 0.06f, 8), 0, "#9C2433"));
            }
    }
}
