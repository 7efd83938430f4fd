/*
 * Builds the item models in code from discs, lathes, slabs and rods, and registers them as
 * templates. The dictionary ties an item's folder name to the method that shapes it; Add walks it
 * and hands Assets a factory for each entry. ItemSequences takes its item names from the same keys
 * and finds the models through PathOf, so a new entry also joins the sequences made for all items.
 * Flat shapes are drawn lying down and tilted by -90, which turns their top towards −z and their z
 * upwards.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The models of the nine items. Each is one mesh, about 1 unit high and centred on zero, with its front towards −z.</summary>
static class ItemModels
{
    static readonly Colour White = Colour.White, Gold = Palette.Attention, Blue = "#2AA9EA", Glass = "#CFEFFF", Dark = "#2E3A55";

    /// <summary>What makes each model, by the folder of the item's sequences.</summary>
    public static readonly IReadOnlyDictionary<string, Func<Shaper>> All = new Dictionary<string, Func<Shaper>>
    {
        ["radar"] = Radar, ["bigcup"] = BigCup, ["long_guide"] = Telescope, ["power_up"] = Bolt, ["recovery"] = Potion,
        ["timer"] = Hourglass, ["find_cup"] = Magnifier, ["compass"] = Compass, ["vacuumcup"] = Magnet,
    };

    public static void Add()
    {
        // The path is worked out at once, but the mesh and material are made inside the factory.
        // Each pass has its own folder and shape, so each factory keeps the right pair.
        foreach (var (folder, shape) in All)
            Assets.Add(PathOf(folder), () => new Template(new Node().With(new MeshDrawer
            {
                Mesh = shape().Build(), Material = Assets.LoadNow<Material>("Material/item/item_vc"),
            })));
    }

    /// <summary>
    /// Only the cup's model path differs from its folder: "bigcup" gives "model/item/big_cup",
    /// while "radar" gives "model/item/radar". Go through here rather than joining the path by
    /// hand.
    /// </summary>
    public static string PathOf(string folder) => "model/item/" + (folder == "bigcup" ? "big_cup" : folder);

    /// <summary>A round case that faces the viewer.</summary>
    static Shaper Dial(Colour rim, Colour face) => new Shaper().At(0, 0, 0, tilt: -90).Disc(0.44f, -0.1f, 0.04f, face).Ring(0.44f, 0.08f, rim);

    /// <summary>
    /// With keeps the dial's tilt for all that follows, although At sets a new place each time. The
    /// sweep is the centre and five of 24 circle points, four steps of 15 degrees, so a wedge of
    /// 60. It lies at 0.045, just clear of the face at 0.04.
    /// </summary>
    static Shaper Radar() => Dial("#5B6B88", "#12734F").With(screen => screen
        .Face([default, .. Contour.Circle(0.37f, 24)[..5]], 0.045f, "#5FF0B0").At(0, 0.04f, 0).Ring(0.24f, 0.012f, "#5FF0B0")
        .At(-0.17f, 0.05f, 0.12f).Ball(0.06f, Gold, 8).At(0.1f, 0.05f, -0.2f).Ball(0.05f, Palette.Stop, 8)
        .At(0, 0, 0).Rod(new(0.25f, 0, 0.4f), new(0.38f, 0, 0.6f), 0.02f, "#AFBCD2").At(0.38f, 0, 0.6f).Ball(0.06f, Palette.Stop, 8));

    /// <summary>
    /// A lathe point given twice with two colours makes a hard colour edge instead of a blend, as
    /// at the turf's rim.
    /// </summary>
    static Shaper BigCup() => new Shaper().At(0, -0.12f, 0, tilt: -28).With(cup => cup
        .Lathe(28, (0, -0.2f, "#3F9A45"), (0.42f, -0.2f, "#3F9A45"), (0.5f, 0, Palette.Turf), (0.5f, 0, White), (0.48f, 0.05f, White),
            (0.38f, 0.05f, White), (0.38f, 0.05f, "#4A5A78"), (0, -0.1f, "#0E1828"))
        .Around(4, (shape, _) => shape.At(0.42f, 0.1f, 0.42f, turn: 45).Slab(Contour.Arrow(0.28f, 0.28f), 0, 0.07f, Gold))
        .With(flag => Flag(flag, 0.68f)));

    /// <summary>
    /// The pole starts at the zero of the placement it is given, so callers pass it in through
    /// With. The pennant scales with the pole: a height of 0.68 gives a triangle 0.34 long and
    /// 0.272 deep.
    /// </summary>
    static void Flag(Shaper shape, float height) => shape.Rod(default, new(0, height, 0), 0.022f, White)
        .At(0, height, 0, tilt: -90)
            .Slab(Contour.Of(0, 0, height * 0.5f, -height * 0.2f, 0, -height * 0.4f), -0.02f, 0.02f, Palette.Stop, bevel: 0.008f);

    /// <summary>
    /// The tubes share one axis and overlap by 0.04 or 0.05, so no gap shows between them. The lens
    /// ends at 0.6, 0.02 beyond its gold rim.
    /// </summary>
    static Shaper Telescope() => new Shaper().At(0, 0, 0, turn: 25, roll: -52)
        .Disc(0.11f, -0.58f, -0.2f, Gold, 16).Disc(0.14f, -0.62f, -0.54f, Dark, 16).Disc(0.17f, -0.25f, 0.15f, White, 16)
        .Disc(0.23f, 0.1f, 0.5f, Blue, 16).Disc(0.27f, 0.46f, 0.58f, Gold, 16).Disc(0.2f, 0.5f, 0.6f, Glass, 16);

    static Shaper Bolt() => new Shaper().At(0, 0, 0, tilt: -90).Slab(
        Contour.Of(-0.1f, 0.56f, 0.3f, 0.56f, 0.1f, 0.14f, 0.4f, 0.14f, -0.2f, -0.6f, -0.06f, -0.1f, -0.36f, -0.1f),
            -0.11f, 0.11f, "#FFD93B", "#FF8A2E", 0.04f);

    /// <summary>
    /// The star reaches from z -0.38 to -0.44, so its front clears the bottle's widest radius of
    /// 0.41.
    /// </summary>
    static Shaper Potion() => new Shaper()
        .Lathe(20, (0, -0.5f, "#1C9A6C"), (0.26f, -0.46f, Palette.Go), (0.41f, -0.22f, Palette.Go), (0.39f, 0, "#5FF0B0"), (0.39f, 0, Glass),
            (0.26f, 0.17f, Glass), (0.13f, 0.25f, Glass), (0.13f, 0.36f, White), (0.19f, 0.4f, White), (0, 0.42f, White))
        .Disc(0.11f, 0.4f, 0.55f, "#D9A05B", 12).At(0, -0.17f, -0.38f, tilt: -90).Slab(Contour.Star(0.22f), 0, 0.06f, White);

    /// <summary>
    /// The glass is open at both ends, with a radius of 0.27; the wooden discs of 0.36 cover the
    /// openings.
    /// </summary>
    static Shaper Hourglass() => new Shaper().Disc(0.36f, -0.52f, -0.42f, "#D9A05B").Disc(0.36f, 0.42f, 0.52f, "#D9A05B")
        .Lathe(16, (0.27f, -0.42f, Gold), (0.25f, -0.24f, Gold), (0.25f, -0.24f, Glass), (0.05f, 0, Glass), (0.05f, 0, Gold), (0.19f, 0.16f, Gold),
            (0.19f, 0.16f, Glass), (0.27f, 0.3f, Glass), (0.27f, 0.42f, Glass));

    /// <summary>
    /// The second At drops the tilt, so the handle is given in plain x and y. It starts near the
    /// lower right of the ring, whose centre is (-0.1, 0.14).
    /// </summary>
    static Shaper Magnifier() => new Shaper().At(-0.1f, 0.14f, 0, tilt: -90).Disc(0.34f, -0.03f, 0.02f, Glass).Ring(0.36f, 0.065f, Gold)
        .At(0, 0, 0).Rod(new(0.15f, -0.14f, 0), new(0.46f, -0.52f, 0), 0.075f, Palette.Stop, 10)
        .At(-0.18f, -0.08f, -0.05f).With(flag => Flag(flag, 0.48f));

    static Shaper Compass() => Dial(Gold, Palette.WallLip).With(face => face
        .Face(Contour.Star(0.36f, 4, 0.2f), 0.045f, "#C3D2E6").At(0, 0, 0.57f).Ring(0.08f, 0.03f, Gold, 12, 6).At(0, 0, 0, turn: 35)
        .Slab(Contour.Of(0, 0.35f, 0.11f, 0, -0.11f, 0), 0.04f, 0.09f, Palette.Stop, bevel: 0.01f)
        .Slab(Contour.Of(0, -0.35f, 0.11f, 0, -0.11f, 0), 0.04f, 0.09f, Blue, bevel: 0.01f).Disc(0.05f, 0.05f, 0.12f, Gold, 10));

    /// <summary>
    /// The legs stand at x -0.3 and 0.3, where the half circle of radius 0.3 ends, and are as wide
    /// as its band. The white tips are 0.01 larger than the legs, so their faces do not coincide.
    /// </summary>
    static Shaper Magnet() => new Shaper().At(0, 0.08f, 0, tilt: -90).With(magnet => magnet
        .Slab(Contour.Band(t => new Vec2(MathF.Cos(t * MathF.PI), MathF.Sin(t * MathF.PI)) * 0.3f, _ => 0.26f),
            -0.11f, 0.11f, Palette.Gem, bevel: 0.03f)
        .Repeat(2, (leg, side) => leg.At(side * 0.6f - 0.3f, -0.11f, -0.12f).Box(0.26f, 0.22f, 0.36f, Palette.Gem, 0.04f)
            .At(side * 0.6f - 0.3f, -0.115f, -0.4f).Box(0.27f, 0.23f, 0.22f, White, 0.04f)));
}
