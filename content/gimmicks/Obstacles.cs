/*
 * Builds the animated models of the obstacles and registers them by name. Add walks the table and
 * hands each factory to Toy.Add. A factory chains calls on a Toy: Part and Parts hang meshes on
 * paths such as "root/pad", where a slash leads to a child, and other calls animate those paths.
 * Where the idle loop and a kick change the same channel, they act on different nodes of one
 * branch, so that both show at once. Flat layers are stacked in small steps of height, often
 * 0.005, so that their faces do not flicker.
 */
using Zarvo.Engine;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>
/// The obstacles that act on a ball. Each stands at zero, faces +z and fills the box given in its table row. Those that a ball rolls over
/// are flat. The idle animation moves in the direction in which the ball will be sent.
/// </summary>
static class Obstacles
{
    /// <summary>
    /// Scenery builds its paths from this too. The slash at the end is needed, since the rest of
    /// the path is appended directly.
    /// </summary>
    public const string Folder = "model/gimmick/obstacle/";

    /// <summary>
    /// Breeze colours the air of the curtain and the jet, the arms of the whirl and the ripples of
    /// the puddle, so a change to it shows in four models.
    /// </summary>
    static readonly Colour White = Colour.White, Steel = "#5B6B88", Dark = "#2E3A55", Wood = "#D9A05B", Breeze = "#C4F1FF";

    /// <summary>
    /// The names become parts of model paths, so a renamed row is a renamed model. The values are
    /// methods, not finished toys: filling the table builds nothing. Both warps come from one
    /// method with two pairs of colours, the first for the rim and the arch, the second for the
    /// inside of the well.
    /// </summary>
    static readonly (string Name, Func<Toy> Make)[] All =
    [
        ("conveyor", Conveyor), ("dash", Dash), ("jump", Jump), ("curve", Curve), ("air_curtain", AirCurtain), ("bunker", Bunker),
        ("warp_red", () => Warp(Palette.Stop, "#7A1730")), ("warp_blue", () => Warp("#2F8CFF", "#122C7A")),
        ("ice", Ice), ("crate", Crate), ("thorns", Thorns), ("whirl", Whirl), ("jet", Jet), ("cannon", Cannon), ("gate", Gate),
        ("puddle", Puddle), ("drum", Drum), ("mushroom", Mushroom), ("bumper", Bumper), ("way", Way),
    ];

    public static void Add()
    {
        // The row "dash" becomes model/gimmick/obstacle/obstacle_dash. Names must be unique in the
        // table, or two toys would be registered under one path.
        foreach (var (name, make) in All) Toy.Add($"{Folder}obstacle_{name}", make);
    }

    /// <summary>A plate of one tile with a light rim.</summary>
    static Shaper Pad(Colour colour) => new Shaper()
        .Slab(Contour.Rounded(1.94f, 1.94f, 0.4f), -0.05f, 0.05f, Palette.WallLip, Palette.WallBand)
        .Face(Contour.Rounded(1.72f, 1.72f, 0.3f), 0.06f, colour);

    /// <summary>
    /// A raised sign for a Pad. It begins at 0.05, the top of the plate, so it passes through the
    /// coloured face at 0.06 and stands 0.04 above it, with no gap below its edge.
    /// </summary>
    static Shaper Mark(Vec2[] outline, Colour colour) => new Shaper().Slab(outline, 0.05f, 0.1f, colour, bevel: 0.012f);

    /// <summary>A piece of a belt, at half its size: the game doubles it.</summary>
    static Toy Conveyor() => new Toy(0.3f)
        .Part("root/frame", new Shaper().Face(Contour.Rounded(0.86f, 1, 0.001f, 1), 0.012f, Dark).Repeat(2, (shape, side) => shape
            .At(side * 0.92f - 0.46f, -0.02f, 0).Box(0.08f, 0.06f, 1, "#AFBCD2", 0.015f)
            .Repeat(2, (bolts, i) => bolts.At(side * 0.92f - 0.46f, 0, i * 0.5f - 0.25f).Disc(0.028f, 0.03f, 0.05f, Palette.Attention, 8))))
        .Part("root/belt", new Shaper().Repeat(2, (shape, i) => shape
            .At(0, 0, i * 0.5f - 0.5f).Face(Contour.Chevron(0.56f, 0.13f), 0.02f, Palette.Attention)))
        .Move("root/belt", Z, (0, 0), (0.3f, 0.5f, Ease.Linear));

    /// <summary>
    /// Parts gives each copy a phase of its index divided by the count, here 0, 1/3 and 2/3, so the
    /// chevrons follow each other at equal times from -0.8 to 0.8. The kick pushes their parent
    /// "marks" instead, so it adds to the stream and does not break it off.
    /// </summary>
    static Toy Dash() => new Toy(0.8f)
        .Part("root/pad", Pad("#FF6A2B"))
        .Parts("root/marks/chevron", 3, Mark(Contour.Chevron(1.24f, 0.3f), "#FFF3B0"), _ => default,
            (toy, path, phase) => toy.Stream(path, Z, -0.8f, 0.8f, phase))
        .Kick("root/marks", Z, 0, 0.9f).Kick("root/pad", Scale, 1, 1.12f);

    /// <summary>
    /// The coil is modelled 1 unit high, so its ScaleY is also its height. That is why coil and
    /// plate can share Hop: at the peak both the scale and the plate's Y are 0.41, and the plate
    /// rides on the end of the coil. The kick stretches their parent, which keeps them together.
    /// Around(2) alone would set the second arrow half a turn away, in the plane of the first; the
    /// extra 90 degrees make the two cross, so the arrow can also be read from the side.
    /// </summary>
    static Toy Jump() => new Toy(0.9f)
        .Part("root/rim", new Shaper().Disc(0.95f, -0.05f, 0.03f, Dark).At(0, 0.07f, 0).Tube(
            t => new Vec3(MathF.Sin(t * MathF.Tau), 0, MathF.Cos(t * MathF.Tau)) * 0.87f, _ =>
                0.1f, t => (int)(t * 12) % 2 == 0 ? "#2AA9EA" : White, 48))
        .Part("root/spring/coil", new Shaper().Tube(
            t => new(MathF.Sin(t * 19) * 0.36f, t, MathF.Cos(t * 19) * 0.36f), _ => 0.07f, _ => "#DCE6F2", 42, 6))
        .Part("root/spring/top", new Shaper().Disc(0.7f, 0, 0.08f, Palette.Attention).Face(Contour.Circle(0.46f), 0.085f, White)
            .Face(Contour.Circle(0.26f), 0.09f, "#2AA9EA"))
        .Part("root/arrow", new Shaper().Around(2, (shape, i) => shape
            .At(0, 0, 0, tilt: -90, turn: i * 90).Slab(Contour.Arrow(0.62f, 0.7f), -0.05f, 0.05f, White, "#2AA9EA")))
        .Flow("root/spring/top", Y, 0, Hop).Flow("root/spring/coil", ScaleY, 0, Hop).Stream("root/arrow", Y, 0.5f, 1.9f, 0)
        .Slight("root/arrow").Kick("root/spring", ScaleY, 1, 4);

    /// <summary>
    /// Takes the place in the loop, from 0 to 1. The height rises from 0.05 to 0.41 at t = 0.25, is
    /// back at t = 0.5 and rests there for the second half, since Max cuts off the negative half of
    /// the sine. The 0.05 also keeps the coil from being scaled to nothing.
    /// </summary>
    static float Hop(float t) => 0.05f + 0.36f * MathF.Max(0, MathF.Sin(t * MathF.Tau));

    /// <summary>
    /// Two white bands run from the rear corners, at x = -0.72 and 0.72 and z = -0.58, into the
    /// middle at z = 0.2, where the arrow head takes over. The dots follow the same formula, so a
    /// change to one must be made in the other. The sign comes from the side for the bands and from
    /// the phase for the dots: phases 0 and 0.5 give -1 and 1.
    /// </summary>
    static Toy Curve() => new Toy(1.2f)
        .Part("root/pad", Pad(Palette.Gem).Repeat(2, (shape, side) => shape.Face(Contour.Band(
            t => new((side * 2 - 1) * 0.72f * (1 - MathF.Sin(t * MathF.PI / 2)), 0.2f - 0.78f * MathF.Cos(t * MathF.PI / 2)), _ =>
                0.24f), 0.07f, White)))
        .Part("root/head", Mark(Contour.Of(0, 0.5f, 0.45f, 0, -0.45f, 0), White))
        .Parts("root/turn", 2, Mark(Contour.Circle(0.09f, 10), Palette.Attention), _ => default, (toy, path, phase) => toy
            .Flow(path, X, phase, t => (phase * 4 - 1) * 0.72f * (1 - MathF.Sin(t * MathF.PI / 2)))
            .Flow(path, Z, phase, t => 0.2f - 0.78f * MathF.Cos(t * MathF.PI / 2)))
        .Wave("root/head", Z, 0.12f, 0.28f, waves: 2).Kick("root", Scale, 1, 1.08f);

    /// <summary>
    /// The five streaks stand 2.5 radians apart on a circle of 0.45, so those that rise one after
    /// the other are not neighbours. The kick widens the air in X and Z separately, because Scale
    /// would also make it taller. The fan's 1080 degrees are three whole turns, so the end of the
    /// loop meets its start.
    /// </summary>
    static Toy AirCurtain() => new Toy(1.6f)
        .Part("root/pad", Pad("#3CC3EA").Face(Contour.Circle(0.78f), 0.065f, Dark).At(0, 0.08f, 0).Ring(0.8f, 0.05f, White))
        .Part("root/fan", new Shaper().Disc(0.14f, 0.05f, 0.15f, Palette.Attention, 12)
            .Around(4, (shape, _) => shape.At(0, 0.1f, 0.42f, turn: 25).Ball(new Vec3(0.2f, 0.025f, 0.32f), White, 10)))
        .Parts("root/air/ring", 4, new Shaper().Ring(0.75f, 0.035f, Breeze, 20, 5), _ => default,
            (toy, path, phase) => toy.Stream(path, Y, 0, 6, phase))
        .Parts("root/air/streak", 5, new Shaper().Ball(new Vec3(0.045f, 0.5f, 0.045f), Breeze, 6),
            i => new Vec3(MathF.Sin(i * 2.5f), 0, MathF.Cos(i * 2.5f)) * 0.45f, (toy, path, phase) => toy.Stream(path, Y, 0.3f, 6, phase))
        .Slight("root/air").Spin("root/fan", 1080).Kick("root/air", ScaleX, 1, 1.3f).Kick("root/air", ScaleZ, 1, 1.3f);

    /// <summary>
    /// The ripples get shorter towards front and back, with lengths of 2.2, 2.6, 3, 2.6 and 2.2, so
    /// that they stay within the round sand. Adding i inside the sine bends each one differently,
    /// and their thickness falls to 0.01 at the ends. The spade stands about 2.1 from the middle,
    /// at the rim, where it leaves the sand clear. The lower end of its blade is below zero, so it
    /// looks stuck in the ground.
    /// </summary>
    static Toy Bunker() => new Toy(3)
        .Part("root/sand", new Shaper().Slab(Contour.Blob(2, 0.025f), -0.05f, 0.04f, "#DDB873", "#C79A55", 0.04f)
            .Face(Contour.Blob(1.84f, 0.03f), 0.045f, Palette.Sand)
            .Repeat(5, (shape, i) => shape.Face(Contour.Band(
                t => new((t - 0.5f) * (3 - MathF.Abs(i - 2) * 0.4f), i * 0.6f - 1.2f + 0.1f * MathF.Sin(t * 9 + i)),
                t => 0.01f + 0.09f * MathF.Sin(t * MathF.PI)), 0.05f, "#E3C283"))
            .At(-1.1f, 0.04f, -1.15f, turn: 20).Slab(Contour.Star(0.3f, inner: 0.42f), 0, 0.07f, "#FF8A6B"))
        .Part("root/spade", new Shaper().Rod(default, new(0, 0.85f, 0), 0.04f, Palette.Stop)
            .At(0, 0.95f, 0, tilt: 90).Ring(0.12f, 0.04f, Palette.Stop, 12, 6)
            .At(0, 0.12f, 0).Ball(new Vec3(0.2f, 0.28f, 0.04f), Palette.Stop), new(1.5f, 0, 1.45f))
        .Slight("root/spade").Wave("root/spade", AngleZ, -20, -12).Kick("root/spade", Scale, 1, 1.2f);

    /// <summary>
    /// The well is nearly flat; the dark colours towards its centre give it depth. The arch is half
    /// a sine wave raised to the power 0.6, which makes its legs steeper. Abs is needed there: at t
    /// = 1 the float sine of pi is a tiny negative number, whose power would be NaN. The sparks
    /// fall from 1.3 to 0 and turn as fast as the swirl, so they seem to be drawn in.
    /// </summary>
    static Toy Warp(Colour colour, Colour deep) => new Toy(1.6f)
        .Part("root/well",
            new Shaper().Lathe(28, (0.9f, -0.03f, Shaper.Dim(colour)), (0.88f, 0.08f, colour), (0.76f, 0.11f, White), (0.68f, 0.04f, colour),
            (0.4f, 0.03f, deep), (0, 0.03f, "#120E2A")))
        .Part("root/swirl",
            new Shaper().Around(3, (shape, _) => shape.Face(Contour.Spiral(0.62f, 0.55f, 0.12f), 0.05f, Colour.Lerp(colour, White, 0.6f))))
        .Part("root/door/arch",
            new Shaper().Tube(t => new(0.82f * MathF.Cos(t * MathF.PI), 1.55f * MathF.Pow(MathF.Abs(MathF.Sin(t * MathF.PI)), 0.6f), 0),
            _ => 0.085f, _ => colour, 24).At(0, 1.62f, 0, tilt: -90).Slab(Contour.Star(0.26f, 4, 0.45f), -0.11f, 0.11f, White))
        .Parts("root/sparks/spark", 4, new Shaper().Ball(0.075f, Colour.Lerp(colour, White, 0.55f), 8),
            i => new Vec3(MathF.Sin(i * 1.57f), 0, MathF.Cos(i * 1.57f)) * 0.45f, (toy, path, phase) => toy.Stream(path, Y, 1.3f, 0, phase))
        .Slight("root/door").Slight("root/sparks").Spin("root/swirl", -360).Spin("root/sparks", -360)
        .Kick("root/door", Scale, 1, 1.35f).Kick("root/swirl", Scale, 1, 1.6f);

    /// <summary>
    /// The sheet covers two by two tiles. i / 2 is a whole-number division, so it moves only the
    /// last two streaks by 0.5: x becomes -0.9, -0.4, 0.6 and 1.1, which makes two pairs. In each
    /// pair the first streak is 0.32 wide and 2.2 long, the second 0.12 and 1.5.
    /// </summary>
    static Toy Ice() => new Toy(2.4f)
        .Part("root/sheet", new Shaper().Slab(Contour.Rounded(4, 4, 0.35f), -0.05f, 0.04f, "#F4FDFF", "#8FD0F2")
            .Face(Contour.Rounded(3.8f, 3.8f, 0.28f), 0.045f, "#9ADCFA")
            .Repeat(4, (shape, i) => shape.At(i * 0.5f - 0.9f + i / 2 * 0.5f, 0, 0.75f - i * 0.5f, turn: 40)
                .Face(Contour.Rounded(i % 2 == 0 ? 0.32f : 0.12f, 2.2f - i % 2 * 0.7f, 0.05f), 0.05f, "#CFEFFF")))
        .Parts("root/glint", 4, new Shaper().Face(Contour.Star(0.36f, 4, 0.22f), 0.06f, White),
            i => new(MathF.Sin(i * 2.4f + 0.8f) * 1.35f, 0, MathF.Cos(i * 2.4f + 0.8f) * 1.35f),
            (toy, path, phase) => toy.Wave(path, ScaleX, 0.01f, 1, phase).Wave(path, ScaleZ, 0.01f, 1, phase))
        .Kick("root/sheet", Scale, 1, 1.02f);

    /// <summary>
    /// Two crates on top of each other, at a third of the size that they have on a course. They show the hammer that breaks them, in the
    /// colour of its ring.
    /// </summary>
    static Toy Crate()
    {
        // Built once and used for both crates. Around makes the four sides, each with a corner
        // post, two bars and a sign. The sign lies 0.003 in front of the body's wall at 0.225, and
        // the hammer another 0.003 in front of the sign, so that the layers stay apart.
        var crate = new Shaper().At(0, 0.02f, 0).Box(0.45f, 0.49f, 0.45f, "#E8B873", 0.01f).At(0, 0, 0).Around(4, (side, i) => side
            .At(0.215f, 0, 0.215f).Box(0.07f, 0.53f, 0.07f, "#B97A3C", 0.012f)
            .Repeat(2, (bar, level) => bar.At(0, level * 0.462f, 0.215f).Box(0.4f, 0.065f, 0.066f, Wood, 0.012f))
            .At(0, 0.265f, -0.228f, tilt: -90).Face(Contour.Circle(0.155f), 0, "#FF8A2E").With(sign => sign.At(0, 0.003f, 0, turn: 25)
                .Face(Contour.Of(-0.11f, 0.11f, 0.11f, 0.11f, 0.11f, 0, 0.025f, 0, 0.025f, -0.13f, -0.025f, -0.13f, -0.025f, 0, -0.11f, 0),
                0, White))).Build();
        // The upper crate stands at 0.533, just above the posts, which are 0.53 high. It is turned
        // by 7 degrees and shakes in the first quarter of the loop: t * 8 runs from 0 to 2 there,
        // which makes two full swings of 5 degrees. They end at zero, so the crate comes to rest
        // without a jump.
        return new Toy(2.6f).Part("root/lower", crate).Part("root/upper", crate, new(0, 0.533f, 0))
            .Flow("root/upper", AngleY, 0, t => 7 + (t < 0.25f ? 5 * MathF.Sin(t * 8 * MathF.Tau) : 0), 64).Kick("root", ScaleY, 1, 0.9f);
    }

    /// <summary>
    /// The two sets share a mesh of four cones. Their phases 0 and 0.5 turn them by 0 and 45
    /// degrees, so that they form a ring of eight, and let one set rise while the other sinks. The
    /// crack in the heart has the colour of the pad, so it looks like a gap. That colour is written
    /// out in both places; change the two together.
    /// </summary>
    static Toy Thorns() => new Toy(0.9f)
        .Part("root/pad", Pad("#472C5E"))
        .Parts("root/spikes/set", 2, new Shaper().Around(4, (shape, _) => shape.At(0, 0, 0.62f).Cone(0.2f, 0, 0.55f, "#C9D3E2", "#FF3B55", 8)),
            _ => new(0, 0.05f, 0), (toy, path, phase) => toy.Wave(path, ScaleY, 0.35f, 1.1f, phase).Move(path, AngleY, (0, phase * 90)))
        .Part("root/heart", new Shaper().Face(Contour.Heart(0.32f), 0.07f, Palette.Heart)
            .Face(Contour.Of(-0.03f, 0.2f, 0.05f, 0.2f, 0.09f, 0, 0, -0.3f, 0.01f, -0.02f), 0.075f, "#472C5E"))
        .Slight("root/spikes").Kick("root/spikes", ScaleY, 1, 2);

    /// <summary>
    /// The bowl is painted, not sunk: its water is level at 0.02, and only the colour darkens
    /// towards the middle. The arms lie at 0.03, above the water and below the rim at 0.035.
    /// </summary>
    static Toy Whirl() => new Toy(1.5f)
        .Part("root/bowl", new Shaper().Lathe(40,
            (2.1f, -0.03f, Palette.WallBand), (2.06f, 0.035f, Palette.WallLip), (1.92f, 0.035f, Palette.WallLip),
            (1.9f, 0.02f, "#4FD8D0"), (0.9f, 0.02f, "#1FA0C8"), (0, 0.02f, "#14508F")))
        .Part("root/arms", new Shaper().Around(4, (shape, _) => shape.Face(Contour.Spiral(1.7f, 0.5f, 0.24f), 0.03f, Breeze)))
        .Spin("root/arms", -360).Kick("root/arms", Scale, 1, 1.1f);

    /// <summary>
    /// A fan below a gap, whose air makes a road at the height of the shores. It has no hoops, since players look for rings.
    /// </summary>
    static Toy Jet() => new Toy(1.1f)
        .Part("root/fan", new Shaper().Box(1.1f, 0.3f, 1.1f, Steel).At(0, 0.85f, 0, tilt: 90).Lathe(24,
            (0, -0.7f, Dark), (0.75f, -0.7f, Dark), (0.75f, -0.7f, "#2AA9EA"), (0.84f, -0.6f, "#2AA9EA"), (0.84f, 0.4f, "#2AA9EA"),
            (0.84f, 0.4f, White), (0.84f, 0.7f, White), (0.7f, 0.7f, White), (0.7f, 0.5f, Dark), (0, 0.5f, Dark)))
        .Part("root/blades", new Shaper().Ball(0.14f, Palette.Attention, 10).Repeat(4, (shape, i) => shape
            .At(0, 0, 0, roll: i * 90).With(blade => blade.At(0.36f, 0, 0).Ball(new Vec3(0.3f, 0.16f, 0.03f), White, 10))), new(0, 0.85f, 0.62f))
        .Parts("root/air/chevron", 5, new Shaper().Slab(Contour.Chevron(1.6f, 0.55f), -0.05f, 0.05f, White, Breeze), _ => new(0, 1.9f, 0),
            (toy, path, phase) => toy.Stream(path, Z, -3, 5, phase))
        .Parts("root/air/streak", 4, new Shaper().Ball(new Vec3(0.035f, 0.035f, 0.9f), Breeze, 6),
            i => new(i % 2 * 1.3f - 0.65f, 2.5f + i * 0.5f, 0), (toy, path, phase) => toy.Stream(path, Z, -3, 4, phase))
        .Slight("root/air").Spin("root/blades", 1080, AngleZ).Kick("root/air", ScaleX, 1, 1.2f);

    /// <summary>A cannon. Its barrel points where the ball will fly.</summary>
    static Toy Cannon() => new Toy(1.8f)
        .Part("root/pad", Pad(Wood).At(0, 0, 0).Repeat(2, (shape, side) => shape.At(side * 1.64f - 0.82f, 0.5f, 0, roll: 90)
            .Ring(0.42f, 0.085f, "#9A5A2C", 18, 6).Disc(0.14f, -0.12f, 0.12f, Palette.Attention, 10)
            .Around(3, (spoke, _) => spoke.Rod(new(0, 0, -0.4f), new(0, 0, 0.4f), 0.04f, Wood, 6))))
        .Part("root/aim/kick/barrel", new Shaper().Lathe(20, (0, -0.62f, Dark), (0.42f, -0.5f, Dark), (0.64f, -0.1f, Steel), (0.62f, 0.3f, Steel),
            (0.62f, 0.3f, Palette.Stop), (0.6f, 0.55f, Palette.Stop), (0.6f, 0.55f, Steel), (0.55f, 1.05f, Steel), (0.55f, 1.05f, Palette.Attention),
            (0.68f, 1.1f, Palette.Attention), (0.68f, 1.28f, Palette.Attention),
                (0.52f, 1.3f, Palette.Attention), (0.52f, 1.3f, Dark), (0, 0.7f, "#0E1828")))
        .Part("root/aim", at: new(0, 0.62f, 0), angles: new(34, 0, 0), mesh: null)
        .Wave("root/aim/kick/barrel", ScaleY, 0.96f, 1.06f).Kick("root/aim/kick", ScaleY, 1, 0.6f).Kick("root/aim/kick", Y, 0, -0.25f);

    /// <summary>Two posts. A ball that crosses the line between them is turned to run along it.</summary>
    static Toy Gate() => new Toy(1)
        .Part("root/posts", new Shaper().Repeat(2, (shape, end) => shape.At(0, 0, end * 1.9f - 0.95f)
            .Repeat(4, (post, i) => post.Disc(0.085f, i * 0.45f, i * 0.45f + 0.47f, i % 2 == 0 ? Palette.Stop : White, 8))))
        .Part("root/sign/arrow", new Shaper().Slab(Contour.Arrow(0.85f, 2.5f), -0.07f, 0.07f, Palette.Attention, "#E0921A")
            .At(0, 0, 0, roll: 90).Slab(Contour.Arrow(0.85f, 2.5f), -0.07f, 0.07f, Palette.Attention, "#E0921A"), new(0, 1.9f, 0))
        .Slight().Part("root/pad", Pad("#1C9A6C"))
        .Parts("root/chevron", 3, Mark(Contour.Chevron(0.7f, 0.2f), White), _ => default,
            (toy, path, phase) => toy.Stream(path, Z, -0.8f, 0.8f, phase))
        .Wave("root/sign/arrow", Z, 0.05f, 0.3f).Kick("root/sign", Z, 0, 0.5f);

    /// <summary>
    /// Each ripple grows from 0.1 to 1.1 times its size, half a loop after the other. Because of
    /// the cube it sinks late: by 0.005 at t = 0.5, but by 0.04 at the end. The duck rocks on its
    /// own node while the kick lifts its parent "float", so a bump does not stop the rocking.
    /// </summary>
    static Toy Puddle() => new Toy(2.2f)
        .Part("root/water", new Shaper().Slab(Contour.Blob(1, 0.05f), -0.05f, 0.03f, Palette.Foam, "#9ADCFA")
            .Face(Contour.Blob(0.9f, 0.055f), 0.035f, "#2FA9E6"))
        .Parts("root/ripple", 2, new Shaper().Ring(0.72f, 0.022f, Breeze, 24, 4), _ => new(0, 0.035f, 0), (toy, path, phase) => toy
            .Flow(path, ScaleX, phase, t => 0.1f + t).Flow(path, ScaleZ, phase, t => 0.1f + t).Flow(path, Y, phase, t => 0.045f - 0.04f * t * t * t))
        .Part("root/float/duck", new Shaper().At(0, 0.12f, 0).Ball(new Vec3(0.2f, 0.15f, 0.26f), "#FFD93B")
            .At(0, 0.33f, 0.14f).Ball(0.135f, "#FFD93B")
            .At(0, 0.31f, 0.28f).Ball(new Vec3(0.08f, 0.03f, 0.08f), "#FF7A2B", 8)
            .Repeat(2, (eye, side) => eye.At(side * 0.15f - 0.075f, 0.38f, 0.235f).Ball(0.024f, Palette.Ink, 6)), new(0.5f, 0, 0.45f), new(0, 215, 0))
        .Slight("root/float").Wave("root/float/duck", AngleZ, -9, 9).Kick("root/float", Y, 0, 0.45f);

    /// <summary>
    /// The first Move has a single key, so it is a fixed scale: the sizes below are doubled in x
    /// and z, and a radius of 0.97 becomes 1.94. The sticks swing between 82 degrees, where the
    /// head lies over the skin, and 7 degrees, nearly upright. phase * 4 - 1 mirrors the second
    /// stick, which holds for two sticks only. They are half a loop apart, so a loop has two beats,
    /// which the skin matches with its two waves.
    /// </summary>
    static Toy Drum() => new Toy(0.8f).Move("root", Scale, (0, new Vec3(2, 1.2f, 2)))
        .Part("root/body", new Shaper().Lathe(28, (0.9f, -0.03f, "#B8323C"), (0.97f, 0.1f, Palette.Stop), (0.92f, 0.2f, Palette.Stop))
            .At(0, 0.2f, 0).Ring(0.9f, 0.055f, Palette.Attention)
                .Around(12, (shape, _) => shape.At(0, -0.1f, 0.96f).Ball(0.05f, Palette.Attention, 6)))
        .Part("root/beat/skin", new Shaper().Lathe(28, (0.88f, 0, "#F3D9A8"), (0.6f, 0.05f, Palette.WallLip), (0, 0.09f, Palette.WallLip))
            .Face(Contour.Star(0.4f), 0.095f, Palette.Stop), new(0, 0.17f, 0))
        .Parts("root/stick", 2, new Shaper().Rod(default, new(0, 0.85f, 0), 0.04f, Wood).At(0, 0.9f, 0).Ball(0.15f, White, 10),
            i => new(i * 2.1f - 1.05f, 0.3f, 0.3f), (toy, path, phase) =>
                toy.Flow(path, AngleZ, phase, t => (phase * 4 - 1) * (82 - 75 * MathF.Sin(t * MathF.PI))))
        .Wave("root/beat/skin", ScaleY, 0.3f, 1.5f, waves: 2).Kick("root/beat", ScaleY, 1, 2.4f);

    /// <summary>
    /// The cap begins at 0.42 while the stem reaches 0.5, so the join stays hidden while the cap
    /// swells and shrinks. The ripple spreads from 0.8 to 1.45 times its size and sinks from 0.03
    /// to -0.06. There even its top is below zero, which hides the moment when it starts again.
    /// </summary>
    static Toy Mushroom() => new Toy(1.1f)
        .Part("root/stem", new Shaper().Lathe(16, (0.5f, -0.02f, Palette.WallBand), (0.4f, 0.15f, Palette.WallLip), (0.36f, 0.5f, Palette.WallBand)))
        .Part("root/cap",
            new Shaper().Lathe(24, (0.3f, 0.04f, Palette.WallBand), (0.7f, 0, Palette.WallLip), (0.7f, 0, "#D8353F"), (0.78f, 0.1f, "#F0464B"),
            (0.72f, 0.32f, Palette.Stop), (0.52f, 0.53f, Palette.Stop), (0.26f, 0.65f, "#FF7A70"), (0, 0.68f, "#FF7A70"))
            .Around(5, (shape, _) => shape.At(0, 0.4f, 0.64f, tilt: 52).Ball(new Vec3(0.17f, 0.04f, 0.15f), White, 10))
            .At(0, 0.66f, 0).Ball(new Vec3(0.2f, 0.04f, 0.2f), White, 10), new(0, 0.42f, 0))
        .Part("root/ripple", new Shaper().Ring(0.7f, 0.03f, "#FFE08A", 24, 4))
        .Flow("root/ripple", Scale, 0, t => 0.8f + 0.65f * t).Flow("root/ripple", Y, 0, t => 0.03f - 0.09f * t * t)
        .Wave("root/cap", Scale, 1.05f, 0.96f).Kick("root", Scale, 1, 1.4f);

    // The editor shows these two models while a bumper or a path is dropped onto the course.

    static Toy Bumper() => new Toy().Part("root/rail", new Shaper()
        .Repeat(4, (shape, i) => shape.Rod(new(0, 0.48f, i - 2), new(0, 0.48f, i - 1), 0.15f, i % 2 == 0 ? "#F03A2E" : White))
        .Repeat(2, (post, i) => post.At(0, 0, i * 4 - 2).Disc(0.2f, 0, 0.9f, Palette.Attention, 8)));

    /// <summary>
    /// Nothing moves here or in the bumper, so the Toy gets no period. The sand is 0.2 smaller than
    /// the slab both ways, which leaves a rim of 0.1.
    /// </summary>
    static Toy Way() => new Toy().Part("root/path", new Shaper().Slab(Contour.Rounded(1.1f, 2, 0.5f), 0, 0.05f, Palette.WallLip)
        .Face(Contour.Rounded(0.9f, 1.8f, 0.42f), 0.055f, Palette.Sand));
}
