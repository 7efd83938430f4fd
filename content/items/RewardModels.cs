/*
 * Shapes the rewards and offers each in two ways: as a registered template and as a still
 * thumbnail sequence. Both Add and Thumbnails run over one table of names and shapes, and both get
 * their node from Model, so a new row there is enough for either use.
 */
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Coin, gem and heart, with their thumbnails. Each is about 1 unit high and centred on zero, with its front towards −z.</summary>
static class RewardModels
{
    static readonly (string Name, Func<Shaper> Shape)[] all = [("coin", Coin), ("ruby", Gem), ("life", Heart)];

    public static void Add()
    {
        foreach (var (name, shape) in all) Assets.Add("model/reward/" + name, () => new Template(Model(shape)));
    }

    [Sequence]
    public static Family Thumbnails() => Family.Of(all, reward => $"asm/reward/{reward.Name}/asm_thumbnail", reward => new Recipe(0.1f)
        .Add(Model(reward.Shape)).Camera(new CameraKey(0, Vec3.Zero, Yaw: -18, Pitch: 10, Distance: 3.8f)));

    static Node Model(Func<Shaper> shape) =>
        new Node("reward").With(new MeshDrawer { Mesh = shape().Build(), Material = Assets.LoadNow<Material>("Material/item/item_vc") });

    /// <summary>
    /// The emblem is 0.22 thick and the disc 0.12, so it stands out on both faces.
    /// </summary>
    static Shaper Coin() => new Shaper().At(0, 0, 0, tilt: -90).Disc(0.46f, -0.06f, 0.06f, Palette.Coin, 32).Ring(0.44f, 0.085f, "#FFD45A", 32)
        .Slab(Contour.Of(-0.12f, 0.27f, 0.23f, 0.11f, -0.03f, -0.03f, -0.03f, -0.27f, -0.12f, -0.27f), -0.11f, 0.11f, "#FFF0A8", "#E0921A", 0.02f);

    /// <summary>A gem. Each facet is a surface of its own, so that the edges look sharp.</summary>
    static Shaper Gem()
    {
        (float Radius, float Height, Colour Colour)[] line =
            [(0, -0.48f, "#6544D0"), (0.54f, 0.12f, Palette.Gem), (0.32f, 0.4f, "#C9B6FF"), (0, 0.4f, "#E6DCFF")];
        // Eight sides of three bands, each band joining two neighbouring entries of the profile.
        // The band count must stay one less than the number of entries, since band 2 with row 1
        // reads the last, entry 3.
        return new Shaper().Around(8, (shape, side) => shape.Repeat(3, (facet, band) => facet.Rows(2, 2, (row, i) =>
        {
            var (radius, height, colour) = line[band + row];
            // The two columns lie at -22.5 and 22.5 degrees, so a facet fills its eighth of the
            // circle and meets its neighbours.
            var turn = (i - 0.5f) * MathF.Tau / 8;
            return (new(MathF.Sin(turn) * radius, height, MathF.Cos(turn) * radius), Colour.Lerp(colour, Colour.White, side % 2 * 0.2f));
        })));
    }

    /// <summary>
    /// The shine is a flattened ball centred on the front face, at z -0.16, so half of it stands
    /// out.
    /// </summary>
    static Shaper Heart() => new Shaper().At(0, 0.03f, 0, tilt: -90).Slab(Contour.Heart(0.5f), -0.16f, 0.16f, Palette.Heart, bevel: 0.08f)
        .At(-0.25f, 0.24f, -0.16f, roll: 35).Ball(new Vec3(0.09f, 0.05f, 0.02f), "#FFE3EA", 10);
}
