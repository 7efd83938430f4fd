using Zarvo.Engine;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>The visible air: the three strengths of wind over a course, and the swirl above a vacuum cup.</summary>
static class Breezes
{
    const string Swirl = "model/gimmick/cup/swirl";
    /// <summary>The area that a wind crosses, in world units. It starts half a course upwind of the middle, at the height of the sea.</summary>
    const float Length = 76, Width = 48;

    static readonly (string Name, int Streaks, float Speed)[] winds = [("low", 36, 8), ("mid", 60, 14), ("high", 96, 22)];

    public static void Add()
    {
        foreach (var (name, streaks, speed) in winds) Toy.Add("model/wind/breeze_" + name, () => Wind(streaks, speed));
        Toy.Add(Swirl, () => Airy(new Toy(1.2f).Parts("spin/ring", 3, new Shaper().Around(3, (shape, _) => shape.Tube(
            t => new(MathF.Sin(t * 1.5f) * 0.5f, 0, MathF.Cos(t * 1.5f) * 0.5f), t => 0.02f * MathF.Sin(t * MathF.PI), _ => "#E6DCFF", 8, 4)),
            _ => default,
            (toy, path, phase) => toy.Flow(path, Y, phase, t => 0.05f + 0.9f * (1 - t) * (1 - t))
                .Flow(path, Scale, phase, t => 0.4f + 1.7f * (1 - t))).Spin("spin", -720)));
    }

    [Sequence]
    public static Family Winds() => Family.Of(
        winds, wind => "asm/wind/breeze_" + wind.Name, wind => new Recipe(1).Model(0, "air", "model/wind/breeze_" + wind.Name, "idle_loop"));

    /// <summary>The swirl above the vacuum cup. The game turns it like the cup, whose axis is z.</summary>
    [Sequence("asm/ingame/asm_vacuumcup")]
    public static Recipe Vacuum() => new Recipe(1).Add(new Node("upright") { Angles = new(90, 0, 0) }).Model(0, "air", Swirl, "idle_loop", "upright");

    /// <summary>Streaks with a curl at their end. They are longer in a stronger wind.</summary>
    static Toy Wind(int streaks, float speed)
    {
        var reach = 1.5f + speed * 0.13f;
        var streak = new Shaper().Tube(
            t => t < 0.6f ? new(0, 0, (t / 0.6f - 1) * reach) : new Vec3(1 - MathF.Cos((t - 0.6f) * 13), 0, MathF.Sin((t - 0.6f) * 13)) * 0.28f,
            t => 0.045f * MathF.Sin(Math.Clamp(t, 0, 1) * MathF.PI), _ => Colour.White, 20, 4);
        return Airy(new Toy(Length / speed).Parts("streak", streaks, streak,
            i => new((i * 0.618f % 1 - 0.5f) * Width, 4.5f + 4 * Noise.Luck(i, 0, 5), 0), (toy, path, phase) =>
                toy.Stream(path, Z, -14, Length - 14, phase)));
    }

    static Toy Airy(Toy toy)
    {
        var air = new Material(Shader.Flat)
        {
            Colour = Colour.White.WithAlpha(0.8f), Blend = Blend.Alpha, DepthWrite = false, Group = MaterialGroup.SeeThrough,
        };
        foreach (var drawer in toy.Root.All<MeshDrawer>()) drawer.Material = air;
        return toy;
    }
}
