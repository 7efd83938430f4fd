/*
 * Builds six kinds of scenery for each motif and registers them under the folder of Obstacles,
 * with the area of the motif in the path. The public Tree and Hut draw into a Shaper that the
 * caller hands over; the private methods of the same name wrap them in a Toy with a bed and
 * motion. Tree, hut and ramp hang below a "root" that is moved to Middle, while mound, flowers and
 * pinwheel are built around zero.
 */
using Zarvo.Engine;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>
/// The obstacles that look different in each motif: solid things and decoration. A solid one replaces the turf of its tiles, so it brings
/// its own. With its size it grows towards −x and −z, so its zero is at its corner, which its table row moves to the corner of the tile.
/// </summary>
static class Scenery
{
    static readonly Colour Bark = "#9A6A3C", Brass = "#E8B04A", Lamp = "#FFE9A8", Snow = "#F4FAFF";
    /// <summary>
    /// A tile is 2 units wide, so this is the centre of a tile that reaches from zero towards -x
    /// and -z. Parts below such a root are modelled around their own middle.
    /// </summary>
    static readonly Vec3 Middle = new(-1, 0, -1);

    public static void Add()
    {
        (string, Func<Motif, Toy>)[] all =
            [("tree", Tree), ("ramp", Ramp), ("mound", Mound), ("hut", Hut), ("flowers", Flowers), ("pinwheel", Pinwheel)];
        // The variables of a foreach are new in each round, so each lambda keeps its own motif and
        // make, even if it is called after the loops.
        foreach (var motif in Motif.All)
            foreach (var (name, make) in all) Toy.Add($"{Obstacles.Folder}{motif.Area}/obstacle_{name}", () => make(motif));
    }

    /// <summary>The tree of a motif, 4 units high and 2 wide. The harbour has clock towers instead.</summary>
    public static void Tree(Shaper shape, Motif motif, int detail)
    {
        // On the peaks, the snow of each tier must be a little wider than the green cone at the
        // same height, or it would be hidden. In the first tier the green radius at 1.28 is 0.66,
        // and the snow starts there with 0.72.
        if (motif == Motif.ClockworkHarbour) ClockTower(shape, motif, detail);
        else if (motif == Motif.AuroraPeaks)
            shape.Disc(0.22f, 0, 1, Bark, 6).Repeat(3, (tier, i) => tier
                .Cone(1.1f - i * 0.24f, 0.6f + i * 0.95f, 2.3f + i * 0.9f, "#2F8F86", "#3FB0A0", detail)
                .Cone(0.72f - i * 0.16f, 1.28f + i * 0.93f, 2.36f + i * 0.9f, Snow, around: detail));
        else
        {
            // Motifs other than the blossom isle get green leaves here. The detail also sets the
            // number of fruits: 14 gives 7, alternately at heights of 2.35 and 3.3.
            Colour leaves = motif == Motif.BlossomIsle ? "#FFDDEA" : "#3FA845", light = motif == Motif.BlossomIsle ? "#FFF3F8" : "#62C653";
            shape.Lathe(8, (0.42f, 0, Shaper.Dim(Bark)), (0.27f, 0.4f, Bark), (0.24f, 1.6f, Bark))
                .Around(4, (crown, _) => crown.At(0.36f, 2, 0.36f).Ball(new Vec3(0.72f, 0.8f, 0.72f), leaves, detail))
                .At(0, 3.1f, 0).Ball(new Vec3(0.92f, 0.95f, 0.92f), light, detail)
                .At(0, 0, 0).Around(detail / 2, (fruit, i) => fruit.At(0, 2.35f + i % 2 * 0.95f, 1.02f - i % 2 * 0.14f).Ball(0.13f, Palette.Stop, 6));
        }
    }

    /// <summary>A hut, 2 units wide, whose ridge runs along z at a height of 1.75.</summary>
    public static void Hut(Shaper shape, Motif motif)
    {
        (Colour wall, Colour roof) = motif.Id switch
        {
            2 => ("#FFE3BC", "#4A5FA8"),
            3 => ("#B0764A", Snow),
            20001 => (Palette.WallLip, Palette.Gem),
            _ => (Palette.WallLip, Palette.Stop),
        };
        // Tilted by -90 degrees, the outlines stand up and their slabs run along z. The underside
        // of the roof peaks at 1.66, below the gable's 1.68, so no gap shows. At(0, 0, 0) after
        // the chimney resets the place, or the four sides would turn around the chimney.
        shape.At(0, 0, 0, tilt: -90).Slab(Contour.Of(-0.95f, 0, -0.95f, 0.98f, 0, 1.68f, 0.95f, 0.98f, 0.95f, 0), -0.93f, 0.93f, wall)
            .Slab(Contour.Of(-1.1f, 0.84f, -1.1f, 0.99f, 0, 1.82f, 1.1f, 0.99f, 1.1f, 0.84f, 0, 1.66f), -1.04f, 1.04f, Shaper.Dim(roof), roof, 0.03f)
            .At(0.45f, 1.3f, 0.3f).Box(0.26f, 0.65f, 0.26f, motif.WallShade, 0.03f).At(0, 0, 0)
            .Around(4, (side, i) =>
            {
                // Even sides lie across z, where the wall ends at 0.93, odd ones across x, where
                // it ends at 0.95. Both values put doors and windows 0.01 in front of the wall.
                var away = i % 2 == 0 ? -0.94f : -0.96f;
                if (i % 2 == 0)
                    side.At(0, 0.38f, away, tilt: -90).Face(Contour.Rounded(0.5f, 0.76f, 0.18f, 2), 0, "#6B4020")
                        .At(0, 1.15f, away, tilt: -90).Face(Contour.Circle(0.16f, 10), 0, Lamp);
                else side.Repeat(2, (window, j) => window.At(j * 0.8f - 0.4f, 0.52f, away, tilt: -90)
                    .Face(Contour.Rounded(0.42f, 0.4f, 0.06f, 1), 0, Lamp));
            });
    }

    /// <summary>
    /// The roof is a cone with four sides, turned by 45 degrees to bring its corners over those of
    /// the tower. Each storey starts a little inside the one below, so no gap shows. Both clock
    /// hands are one L-shaped outline.
    /// </summary>
    static void ClockTower(Shaper shape, Motif motif, int detail) => shape
        .Box(1.5f, 2, 1.5f, motif.WallBand, 0.1f).At(0, 1.9f, 0).Box(1.8f, 1.35f, 1.8f, motif.WallLip, 0.1f)
        .At(0, 0, 0, turn: 45).Cone(1.45f, 3.2f, 4.2f, "#4A5FA8", "#6F86D0", 4).At(0, 4.22f, 0).Ball(0.13f, Brass, 6).At(0, 0, 0)
        .Around(4, (side, _) => side.At(0, 2.56f, -0.905f, tilt: -90).Face(Contour.Circle(0.56f, detail + 4), 0, Brass)
            .Face(Contour.Circle(0.46f, detail + 4), 0.01f, Colour.White)
            .Face(Contour.Of(-0.04f, -0.04f, -0.04f, 0.38f, 0.04f, 0.38f, 0.04f, 0.04f, 0.27f, 0.04f, 0.27f, -0.04f), 0.02f, Palette.Ink));

    /// <summary>A raised bed as wide as the tile, which shows where a ball will bounce.</summary>
    static Toy Bed(Motif motif, float height, float period) =>
        new Toy(period).Part("root", at: Middle, mesh: null).Part("root/bed__tile", new Shaper()
        .Slab(Contour.Rounded(2.04f, 2.04f, 0.12f, 2), -0.1f, height, motif.WallLip, motif.WallBand, 0.06f)
        .Face(Contour.Rounded(1.7f, 1.7f, 0.1f, 2), height + 0.005f, motif.TurfStripe));

    static Toy Tree(Motif motif)
    {
        var toy = Bed(motif, 0.55f, 3.4f).Part("root/tree", new Shaper().With(shape => Tree(shape, motif, 14)));
        // The two sways are on different axes and 0.3 of a loop apart, so the crown moves around
        // and not just to and fro.
        if (motif != Motif.ClockworkHarbour) return toy.Wave("root/tree", AngleZ, -1.5f, 1.5f).Wave("root/tree", AngleX, -1, 1, 0.3f);
        // The gear is 1.64 long and the lower tower 1.5 wide, so it sticks out by 0.07 at the
        // front and the back. With eight teeth it looks the same every 45 degrees, so a spin of
        // 180 closes the loop without a jump.
        var gear = new Shaper().At(0, 0, 0, tilt: -90).Slab(Contour.Gear(0.5f, 8), -0.82f, 0.82f, Brass).Disc(0.14f, -0.86f, 0.86f, Bark, 8);
        return toy.Part("root/gear", gear, new(0, 1.2f, 0)).Spin("root/gear", 180, AngleZ);
    }

    /// <summary>
    /// The smoke has the x and z of the chimney in the shared Hut and starts at 1.9, just below the
    /// chimney's top at 1.95. Move the two together.
    /// </summary>
    static Toy Hut(Motif motif) => Bed(motif, 0.08f, 3).Part("root/hut", new Shaper().With(shape => Hut(shape, motif)))
        .Parts("root/smoke", 3, new Shaper().Ball(0.14f, Colour.White, 8), _ => new(0.45f, 0, 0.3f),
            (toy, path, phase) => toy.Stream(path, Y, 1.9f, 2.9f, phase));

    /// <summary>A ramp that rises by 1 unit towards −z.</summary>
    static Toy Ramp(Motif motif) => new Toy().Part("root", at: Middle, mesh: null).Part("root/wedge__tile", new Shaper()
        .At(0, 0, 0, tilt: -90, turn: 90)
            .Slab(Contour.Of(-1.04f, -0.1f, -1.04f, 0, 1.02f, 1.03f, 1.02f, -0.1f), -1.02f, 1.02f, motif.WallBand, motif.WallLip)
        .At(0, 0.535f, 0, tilt: 26.57f).Face(Contour.Rounded(1.7f, 2.1f, 0.1f, 2), 0, "#E8B873")
        .With(top =>
            top.Repeat(2, (mark, i) => mark.At(0, 0.01f, i * 0.8f - 0.4f, turn: 180).Face(Contour.Chevron(1.1f, 0.28f), 0, Palette.WallLip))));

    /// <summary>A hill of 3 by 3 tiles around zero, 1.5 units high.</summary>
    static Toy Mound(Motif motif)
    {
        const int bands = 4;
        var hill = new Shaper().Face(Level(1), 1.5f, motif.Slope);
        for (var band = 0; band < bands; band++)
        {
            // A for loop has one variable for all its rounds, so the lambda gets a copy of its
            // own.
            var foot = band;
            var colour = band % 2 == 0 ? Colour.Lerp(motif.TurfStripe, motif.Shadow, 0.12f) : motif.Slope;
            // The extra column repeats the first point through the modulo and closes the ring.
            // Level(0) sets the count for both rows, so Level must give equally many points for
            // each fraction.
            hill.Rows(2, Level(0).Length + 1, (row, i) =>
            {
                // The cast prevents a whole-number division. Band 1, row 1 gives 0.5, a contour of
                // 4 by 4 units at a height of 0.75. Row 0 of band 2 gives the same, so the bands
                // meet without a crack.
                var part = (float)(foot + row) / bands;
                var level = Level(part);
                return (new(level[i % level.Length].X, part * 1.5f, level[i % level.Length].Y), colour);
            });
        }
        return new Toy().Part("root/hill__tile", hill);

        // The contour line at this fraction of the height.
        static Vec2[] Level(float part) => Contour.Rounded(6 - 4 * part, 6 - 4 * part, 0.9f - 0.6f * part);
    }

    /// <summary>Flowers. Each is a direct child of the root, so that a ball can scatter them.</summary>
    static Toy Flowers(Motif motif)
    {
        Colour[] colours = motif == Motif.AuroraPeaks ? ["#7FF0E0", "#B79BFF"] : [Palette.Heart, Colour.White, Palette.Attention];
        // One mesh per colour, shared by the flowers that the modulo below assigns to it.
        var meshes = Array.ConvertAll(colours, colour => new Shaper().Rod(default, new(0, 0.5f, 0), 0.025f, "#3F9A45", 5)
            .At(0.1f, 0.16f, 0, roll: 35).Ball(new Vec3(0.13f, 0.025f, 0.07f), "#4FB04A", 6)
            // The petals hang outwards, so that the blossom is seen from all sides.
            .At(0, 0.5f, 0).With(blossom => blossom.Around(5, (petal, _) =>
                petal.At(0, 0, 0.14f, tilt: 35).Ball(new Vec3(0.1f, 0.03f, 0.14f), colour, 6)))
            .At(0, 0.54f, 0).Ball(new Vec3(0.085f, 0.07f, 0.085f), "#FFB52E", 8).Build());
        var toy = new Toy(2.2f);
        // Steps of 2.4 radians and a radius that grows with the square root, from 0.21 to 0.70,
        // spread the flowers evenly. Sway and size act on the stem, which leaves the outer node
        // free to be moved.
        for (var i = 0; i < 6; i++)
            toy.Part($"flower{i}", mesh: null, new Vec3(MathF.Sin(i * 2.4f), 0, MathF.Cos(i * 2.4f)) * (0.3f * MathF.Sqrt(i + 0.5f)))
                .Part($"flower{i}/stem", meshes[i % meshes.Length]).Wave($"flower{i}/stem", AngleZ, -9, 9, i / 6f)
                .Move($"flower{i}/stem", Scale, (0, 0.8f + i % 3 * 0.2f));
        return toy.Slight();
    }

    static Toy Pinwheel(Motif motif)
    {
        // One colour for each of the four blades, which use their index to pick it.
        Colour[] colours = [Palette.Stop, Palette.Attention, "#2AA9EA", Palette.Go];
        // The spin sits on the wheel, not on its parent "rotate_head", so the head can be turned
        // without disturbing it. The wheel is 0.1 in front of the pole, and the roll of 14 degrees
        // slants each blade.
        return new Toy(3).Part("pole", new Shaper().Disc(0.22f, 0, 0.08f, motif.WallLip, 12).Disc(0.045f, 0, 1.7f, Colour.White, 8))
            .Part("rotate_head", mesh: null, new(0, 1.7f, 0))
            .Part("rotate_head/wheel", new Shaper().At(0, 0, -0.1f, tilt: -90).Ball(0.09f, Colour.White, 8).Around(4, (shape, i) => shape
                .At(0, 0, 0, roll: 14).Slab(Contour.Of(0, 0, 0, 0.62f, 0.36f, 0.3f), -0.015f, 0.015f, colours[i], bevel: 0.005f)))
            .Slight().Spin("rotate_head/wheel", 720, AngleZ);
    }
}
