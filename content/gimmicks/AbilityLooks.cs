/*
 * Keeps one row per ability and builds from it the small models and pictures that stand for that
 * ability. Each row stores its icon as a method, so the shape is made only when Icon is called.
 * Thumbnails does this for each row, tilts the result and sets it before a disc in the row's
 * colour. Its camera is fixed, so it relies on icons of similar size around zero.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The look of an ability: in its ring, on the ball that uses it, and as a picture.</summary>
/// <param name="Icon">Makes the icon, about 1 unit high and centred on zero.</param>
/// <param name="Trail">The effect behind the ball.</param>
/// <param name="WornAt">Where the icon sits on the ball.</param>
sealed record AbilityLook(string Name, Colour Colour, Func<Shaper> Icon, string Trail, Vec3 WornAt, float WornSize, Vec3 WornAngles = default);

/// <summary>The looks of the abilities: those of the four rings and of the six characters.</summary>
static class AbilityLooks
{
    static readonly Colour White = Colour.White, Steel = "#5B6B88";

    /// <summary>
    /// The name is more than a label: it is part of the path of the thumbnail, and Thumbnails
    /// compares it with "swim". Names must therefore differ from row to row, and a renamed lifebuoy
    /// would lose its own tilt.
    /// </summary>
    public static readonly AbilityLook[] All =
    [
        new("rocket", Palette.Stop, Rocket, "trail_air", new(0, 0.55f, -0.15f), 1.5f, new(90, 0, 0)),
        new("parasol", "#2AA9EA", Parasol, "trail_air", new(0, 1.15f, 0), 2.2f),
        new("hammer", "#FF8A2E", Hammer, "trail_dust", new(0, 0.6f, 0.55f), 1.7f, new(50, 90, 0)),
        new("twist", Palette.Gem, Twister, "trail_spin", new(0, 0.1f, 0), 2.1f),
        new("hop", "#F47B32", Spring, "trail_spin", new(0, -0.85f, 0), 1.1f),
        new("charge", "#7D5BE8", Ram, "trail_dust", new(0, 0.05f, 0.55f), 1.6f, new(0, 180, 0)),
        new("flutter", "#FFB01F", Wings, "trail_air", new(0, 0.05f, 0.1f), 2.8f),
        new("plop", "#FF6C92", Weight, "trail_top_spin", new(0, 0.95f, 0), 1.3f),
        new("swim", "#2FA9F0", Lifebuoy, "trail_back_spin", new(0, -0.15f, 0), 1.75f),
        new("echo", "#12B5A0", Waves, "trail_spin", new(0, 0.95f, 0), 1.3f),
    ];

    /// <summary>A picture with the icon on a pale disc, whose rim has the ability's colour.</summary>
    [Sequence]
    public static Family Thumbnails() => Family.Of(All, look => $"asm/ability/{look.Name}/asm_thumbnail", look =>
    {
        var icon = Toy.Piece("icon", look.Icon());
        // The lifebuoy lies flat around the y axis, so a level camera would see it from its edge.
        // 55 degrees show its hole; 14 are enough for the others.
        icon.Angles = look.Name == "swim" ? new(-55, 0, -12) : new(-14, 0, -12);
        // The inner circle lies 0.01 in front of the outer one, so that the two do not flicker,
        // and leaves a rim 0.09 wide.
        var disc = new Shaper().At(0, 0, 0.6f, tilt: -90)
            .Face(Contour.Circle(0.77f, 48), 0, look.Colour).Face(Contour.Circle(0.68f, 48), 0.01f, Colour.Lerp(look.Colour, White, 0.55f));
        var unlit = Assets.LoadNow<Material>("Material/tessarunvald/fix/gimmick_nonlight");
        return new Recipe(0.1f)
            .Add(new Node("item").WithChildren(icon, new Node("disc").With(new MeshDrawer { Mesh = disc.Build(), Material = unlit })))
            .Camera(new CameraKey(0, Vec3.Zero, Yaw: 0, Pitch: 0, Distance: 4.3f));
    });

    /// <summary>
    /// A profile point given twice with two colours makes a hard edge, as at radius 0.19, where
    /// White meets Palette.Stop.
    /// </summary>
    static Shaper Rocket() => new Shaper()
        .Lathe(14, (0, -0.3f, "#5B6B88"), (0.13f, -0.3f, "#5B6B88"), (0.13f, -0.3f, White), (0.21f, -0.05f, White), (0.19f, 0.2f, White),
            (0.19f, 0.2f, Palette.Stop), (0.11f, 0.38f, Palette.Stop), (0, 0.5f, Palette.Stop))
        .Around(3, (shape, _) => shape.At(0, 0, 0, tilt: -90)
            .Slab(Contour.Of(0.14f, 0, 0.36f, -0.22f, 0.36f, -0.38f, 0.1f, -0.25f), -0.03f, 0.03f, Palette.Stop)
            .At(0, 0.05f, 0.18f).Ball(0.07f, "#2AA9EA", 8))
        .At(0, -0.3f, 0, tilt: 180).Cone(0.11f, 0, 0.26f, Palette.Attention, "#FF7A2B");

    static Shaper Parasol() => new Shaper()
        .Repeat(8, (shape, piece) => shape.Repeat(2, (face, side) => face.Rows(5, 3, (row, i) =>
        {
            // Side 1 runs through the columns backwards, which turns the panel's face over, so the
            // canopy shows from above and below. Row 0 is the hem, 1.3 radians from the top, and
            // row 4 the top itself. Panel 1, column 1 gives 1.5 eighths of a turn, or 67.5
            // degrees.
            float turn = (piece + (side == 0 ? i : 2 - i) / 2f) * MathF.Tau / 8, down = (4 - row) / 4f * 1.3f;
            return (new(MathF.Sin(turn) * MathF.Sin(down) * 0.5f, 0.38f * MathF.Cos(down) + 0.02f, MathF.Cos(turn) * MathF.Sin(down) * 0.5f),
                piece % 2 == 0 ? "#2AA9EA" : White);
        })))
        .Rod(new(0, -0.4f, 0), new(0, 0.48f, 0), 0.025f, "#9A6A3C").At(0, -0.4f, 0).Ball(0.06f, Palette.Attention, 8);

    static Shaper Hammer() => new Shaper().At(0, 0, 0, roll: -20).With(shape => shape
        .Rod(new(0, -0.45f, 0), new(0, 0.2f, 0), 0.055f, "#D9A05B").At(0, 0.22f, 0, roll: 90).Disc(0.19f, -0.24f, 0.24f, "#FF8A2E", 14)
        .Disc(0.22f, 0.22f, 0.34f, "#FFE08A", 14).Disc(0.22f, -0.34f, -0.22f, "#FFE08A", 14));

    /// <summary>
    /// 21 radians make about 3.3 turns while the radius grows from 0.08 to 0.4. The power moves the
    /// thickest place up to t = 0.61. It needs the clamp, because a negative base with the exponent
    /// 1.4 gives NaN.
    /// </summary>
    static Shaper Twister() => new Shaper().Tube(
        t => new Vec3(MathF.Sin(t * 21) * (0.08f + 0.32f * t), t * 0.75f - 0.38f, MathF.Cos(t * 21) * (0.08f + 0.32f * t)),
        t => 0.01f + 0.05f * MathF.Sin(MathF.PI * MathF.Pow(Math.Clamp(t, 0, 1), 1.4f)), t => Colour.Lerp(Palette.Gem, "#E6DCFF", t), 64, 6);

    static Shaper Spring() => new Shaper()
        .Tube(t => new Vec3(MathF.Sin(t * 22) * 0.24f, t * 0.68f - 0.34f, MathF.Cos(t * 22) * 0.24f), _ => 0.05f, _ => Steel, 72, 6)
        .Disc(0.36f, 0.32f, 0.45f, Palette.Stop, 18).Disc(0.36f, -0.45f, -0.32f, Palette.Stop, 18);

    /// <summary>A round shield with two horns.</summary>
    static Shaper Ram() => new Shaper().At(0, -0.08f, 0, tilt: -90).Disc(0.32f, -0.04f, 0.06f, "#4C34A8").Ring(0.33f, 0.055f, Palette.Attention)
        .Slab(Contour.Star(0.22f), 0.05f, 0.12f, Palette.Attention).At(0, 0, 0).Repeat(2, (shape, side) => shape.Tube(
            t => new Vec3((side * 2 - 1) * (0.26f + 0.22f * MathF.Sin(t * 2.2f)), 0.04f + 0.4f * t * t, -0.2f * t),
            t => 0.12f * (1.02f - t), _ => "#FFF0CF", 12));

    /// <summary>
    /// Each feather turns about its root, then moves outwards along its own axis. The rolls are 38,
    /// 62, 86 and 110 degrees, so the last one hangs a little.
    /// </summary>
    static Shaper Wings() => new Shaper().Ball(0.09f, Palette.Stop, 10).Repeat(2, (shape, side) => shape.Repeat(4, (wing, feather) => wing
        .At(0, -0.06f, feather * 0.015f, roll: (side * 2 - 1) * (38 + feather * 24))
        .With(turned => turned.At(0, 0.32f - feather * 0.03f, 0).Ball(new Vec3(0.085f, 0.28f - feather * 0.04f, 0.035f), White, 12))));

    /// <summary>
    /// The tilt of -75 degrees lets the arrow lean with the wall, which slopes by about 16 degrees,
    /// and the turn of 180 inside With points it down.
    /// </summary>
    static Shaper Weight() => new Shaper()
        .Lathe(18, (0, -0.4f, Steel), (0.4f, -0.4f, Steel), (0.42f, -0.33f, Steel), (0.28f, 0.16f, "#7B8AA3"), (0.22f, 0.2f, "#7B8AA3"),
            (0, 0.2f, "#7B8AA3"))
        .At(0, 0.3f, 0, tilt: -90).Ring(0.13f, 0.045f, Palette.Attention, 16, 6)
        .At(0, -0.1f, -0.36f, tilt: -75).With(face => face.At(0, 0, 0, turn: 180).Slab(Contour.Arrow(0.3f, 0.34f), -0.03f, 0.03f, White));

    /// <summary>
    /// Eight stripes, since t * 8 is cut to a whole number: t = 0.3 gives 2, which is even and so
    /// white.
    /// </summary>
    static Shaper Lifebuoy() => new Shaper().Tube(
        t => new Vec3(MathF.Sin(t * MathF.Tau), 0, MathF.Cos(t * MathF.Tau)) * 0.38f, _ => 0.13f,
        t => (int)(t * 8) % 2 == 0 ? White : Palette.Stop, 64, 10);

    /// <summary>A dot that sends out arcs to both sides.</summary>
    static Shaper Waves() => new Shaper().Ball(0.14f, Palette.Attention).Repeat(4, (shape, arc) => shape.Tube(
        t => new Vec3((arc % 2 * 2 - 1) * MathF.Cos(t * 1.9f - 0.95f), MathF.Sin(t * 1.9f - 0.95f), 0) * (0.28f + arc / 2 * 0.19f),
        t => 0.055f * MathF.Min(1, 0.2f + MathF.Min(t, 1 - t) * 12), _ => "#0B7F78", 16));
}
