using Zarvo.Engine;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>
/// The targets, with their hoop and the marks that help to aim. A target's zero is half a unit above the ground. Its hoop turns around a
/// point 0.3 units above its node "trans".
/// </summary>
static class Targets
{
    public const string Folder = "model/gimmick/target/";

    static readonly Colour White = Colour.White;

    public static void Add()
    {
        Target("start_point", () => Point(Palette.WallLip, Contour.Star(0.4f)));
        Target("return_point", () => Point("#9ADCFA", Contour.Arrow(0.6f, 0.8f)));
        Target("free_target_large", () => Prize(new Shaper().Ball(0.36f, "#5CD0F5").At(0, 0, 0, tilt: 20).Ring(0.38f, 0.05f, White)));
        Target("free_target_middle", () => Prize(Upright().Slab(Contour.Star(0.42f), -0.1f, 0.1f, "#FFF3B0", "#FFD24A", 0.06f)));
        Target("free_target_small", () => Prize(new Shaper()
            .Lathe(6, (0, -0.26f, "#D84FD0"), (0.24f, 0.05f, "#FF7AD8"), (0.24f, 0.05f, "#FFC2F0"), (0.14f, 0.19f, "#FFC2F0"), (0, 0.19f, White))));
        Target("spare_target", () => Badge(Palette.Heart, Upright().Slab(Contour.Heart(0.4f), -0.1f, 0.1f, Palette.Heart, bevel: 0.05f), default));
        foreach (var look in AbilityLooks.All)
            Target("ability_" + look.Name, () => Badge(look.Colour, look.Icon(), look.WornAt, look.WornAngles, look.WornSize));

        Assets.Add("model/gimmick/hoop/hoop", () => new Template(new Toy().Part("ring", Hoop()).Slight().Root));
        Assets.Add("model/gimmick/hoop/controller", () => new AnimatorController
        {
            Layers = { new() { Pulse("idle_loop", 1.8f, 1, 1.04f), Pulse("pre_contact_loop", 0.4f, 1.12f, 1.28f) } },
        });
        Assets.Add("model/ingame/guide", () => new Template(new Toy().Part("dot", new Shaper().Ball(0.25f, Palette.WallLip, 8)).Root));
        Assets.Add("model/tessarunvald/contact_obstacle",
            () => new Template(new Toy().Part("corners", new Shaper().Around(4, (shape, _) => shape.Slab(
                Contour.Of(0.4f, 1.18f, 1.18f, 1.18f, 1.18f, 0.4f, 1.02f, 0.4f, 1.02f, 1.02f, 0.4f, 1.02f), 0, 0.05f, "#FFE433", "#E0921A")))
                .Slight().Root));
        AddPointer();

        static AnimatorState Pulse(string name, float period, float from, float to) =>
            new(name, new Clip(period).Move("ring", Scale, (0, from), (period / 2, to), (period, from))) { Loop = true };
    }

    /// <summary>The golden ring, upright.</summary>
    public static Shaper Hoop() => Upright().Ring(0.75f, 0.16f, "#FFC93A", 36, 10);

    static Shaper Upright() => new Shaper().At(0, 0, 0, tilt: -90);

    /// <summary>The tutorial's arrow above a target. It starts hidden.</summary>
    static void AddPointer()
    {
        Assets.Add("model/tessarunvald/gimmick_point", () => new Template(new Toy().Part("show/arrow", new Shaper()
            .Lathe(16, (0, 0, "#E03C48"), (0.45f, 0.55f, Palette.Stop), (0.45f, 0.55f, White), (0.2f, 0.6f, White), (0.2f, 0.6f, "#E03C48"),
                (0.2f, 1.05f, Palette.Stop), (0.2f, 1.05f, White), (0, 1.05f, White))).Slight().Root));
        Assets.Add("motion/tessarunvald/gimmick_point/controller", () => new AnimatorController
        {
            Layers =
            {
                new()
                {
                    new("hidden", new Clip().Hold("show", Scale, 0)),
                    new("in", new Clip(0.3f).Move("show", Scale, (0, 0), (0.3f, 1, Ease.Back))),
                    new("out", new Clip(0.15f).Move("show", Scale, (0, 1), (0.15f, 0, Ease.In))),
                },
                new("Bob") { new("bob", new Clip(0.8f).Move("show/arrow", Y, (0, 0), (0.4f, 0.3f, Ease.Out), (0.8f, 0, Ease.In))) { Loop = true } },
            },
        });
    }

    static void Target(string name, Func<Toy> make) => Toy.Add(Folder + name, make, Controller);

    /// <summary>
    /// Makes the animations of a target. Layer 0 keeps the icon moving; layer 1 shows either the target in its ring or the icon on the ball.
    /// </summary>
    static AnimatorController Controller(Toy toy)
    {
        var controller = new AnimatorController { Layers = { new() { new("target_idle_loop", toy.Idle) { Loop = true } } } };
        if (toy.Root.Find("worn") is not { } worn) return controller;
        controller.Layers.Add(new("Ability")
        {
            new("target_idle_loop", new Clip().Hold("trans", Scale, 1).Hold("worn", Scale, 0)),
            new("ability_action", Wear((0, 0), (0.25f, 1, Ease.Back))) { Triggers = ["ability_idle_loop"] },
            new("ability_disappear", Wear((0, 1), (0.25f, 0, Ease.In))),
        });
        return controller;

        Clip Wear(params Key[] size) => new Clip(0.25f).Hold("trans", Scale, 0).Move(worn.Name, Scale, size);
    }

    /// <summary>A flat target: a mat on the ground.</summary>
    static Toy Point(Colour colour, Vec2[] sign) => new Toy().Part("trans", new Shaper().At(0, -0.5f, 0)
        .Lathe(28, (0.8f, 0, Shaper.Dim(colour)), (0.76f, 0.025f, colour), (0.68f, 0.025f, colour), (0.64f, 0, Shaper.Dim(colour)))
            .Face(sign, 0.012f, colour));

    /// <summary>The icon that turns inside a hoop.</summary>
    static Toy Prize(Shaper icon) => new Toy(2.4f).Part("trans/icon", icon, new(0, 0.3f, 0)).Slight()
        .Wave("trans", Y, 0.18f, 0.3f).Spin("trans/icon", -360);

    /// <summary>A target without a hoop, in a thin ring of its own. While a ball uses its ability, the icon sits on the ball.</summary>
    static Toy Badge(Colour colour, Shaper icon, Vec3 wornAt, Vec3 wornAngles = default, float size = 1.5f)
    {
        var toy = Prize(icon)
            .Part("trans/ring", Upright().Tube(t => new Vec3(MathF.Sin(t * MathF.Tau), 0, MathF.Cos(t * MathF.Tau)) * 0.72f, _ => 0.075f,
            t => (int)(t * 12) % 3 == 0 ? White : colour, 48), new(0, 0.3f, 0)).Slight().Spin("trans/ring", 360);
        if (wornAt == default) return toy;
        toy.Part("worn/place", mesh: null, wornAt, wornAngles).Part("worn/place/icon", icon).Slight()
            .Wave("worn/place/icon", AngleY, -25, 25, waves: 4);
        toy.Root.Find("worn/place")!.Scale = Vec3.One * size;
        toy.Root.Find("worn")!.Scale = Vec3.Zero;
        return toy;
    }
}
