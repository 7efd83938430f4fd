using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The sequences of obstacles, targets, hoops and the cup when a ball meets them.</summary>
static class GimmickSequences
{
    /// <summary>The height of "cup/trans" that leaves the flag as it is: the game multiplies all three axes by the cup's diameter.</summary>
    public static readonly Vec3 CupAtRest = new(1, 0.62f, 1);

    /// <summary>
    /// The obstacles that react to a ball, with the particles and the sound of their reaction. The game plays its own sound for warps.
    /// </summary>
    static readonly (string Name, string Effect, string? Sound)[] acting =
    [
        ("dash", "bound_pole", "obstacle_dash"), ("jump", "bound_ground", "obstacle_jump"), ("curve", "bound_pole", "obstacle_turn"),
        ("air_curtain", "bound_ground", "obstacle_air"), ("bunker", "dust", "obstacle_sand"), ("warp_red", "get_hoop", null),
        ("warp_blue", "get_hoop", null), ("ice", "bound_pole", null), ("crate", "dust", null), ("thorns", "bound_bumper", "obstacle_thorns"),
        ("whirl", "bound_pole", "obstacle_turn"), ("jet", "bound_ground", "obstacle_air"), ("cannon", "bound_bumper", "obstacle_cannon"),
        ("gate", "bound_pole", "obstacle_turn"), ("puddle", "splash", "ob_splash"), ("drum", "bound_ground", "obstacle_drum"),
        ("mushroom", "bound_bumper", "bound_bumper"),
    ];

    [Sequence]
    public static Family ObstacleActions() => Family.Of(acting, obstacle => $"asm/gimmick/obstacle/{obstacle.Name}/asm_obstacle_action", obstacle =>
    {
        var recipe = new Recipe(0.8f).Trigger(0, "obstacle", "action")
            .Effect(0, "effect/ingame/" + obstacle.Effect, new(0, 0.3f, 0), "obstacle/trans");
        return obstacle.Sound == null ? recipe : recipe.Sound(0, "sound/se/ingame/" + obstacle.Sound);
    });

    /// <summary>Empty sequences, since the models play their idle animations by themselves.</summary>
    [Sequence]
    public static Family ObstacleIdles() => Family.Of(
        acting, obstacle => $"asm/gimmick/obstacle/{obstacle.Name}/asm_obstacle_idle_loop", _ => Recipe.Loop(4).Placeholder("obstacle"));

    [Sequence("asm/ingame/effect/burn")]
    public static Recipe Burn() => new Recipe(1.5f)
        .Effect(0, "effect/ingame/burn", new(0, 0.8f, 0), until: 0.7f, scale: 2).Effect(0, Splinters()).Sound(0, "sound/se/ingame/obstacle_break");

    [Sequence("asm/gimmick/target/asm_target_idle_loop"), Sequence("asm/gimmick/hoop/idle_loop"), Sequence("asm/gimmick/hoop/pre_contact_loop")]
    public static Recipe Resting() => Recipe.Loop(4).Group("hoop/trans");

    [Sequence("asm/gimmick/target/asm_target_pre_contact_loop")]
    public static Recipe Glitter() => Recipe.Loop(0.6f).Effect(0, "effect/ingame/bound_pole", new(0, 0.5f, 0), scale: 0.6f);

    [Sequence("asm/gimmick/target/asm_target_disappear")]
    public static Recipe Taken() => new Recipe(1).Effect(0, "effect/ingame/get_hoop", new(0, 0.5f, 0));

    /// <summary>A taken hoop swells, spins and disappears. The game hides the hoop itself, so this shows a copy.</summary>
    [Sequence("asm/gimmick/hoop/get_hoop")]
    public static Recipe HoopBurst() => new Recipe(0.5f).Add(Toy.Piece("twin", Targets.Hoop(), isSlight: true), "hoop/trans")
        .Move("hoop/trans", Scale, (0, 1), (0.16f, 1.7f, Ease.Out), (0.45f, 0, Ease.In))
        .Move("hoop/trans", AngleY, (0, 0), (0.45f, 540, Ease.Out)).Move("hoop/trans", Y, (0, 0), (0.45f, 1.2f, Ease.In));

    /// <summary>The small ring that flies to the counter.</summary>
    [Sequence("asm/ingame/effect/get_hoop")]
    public static Recipe HoopSpark() => new Recipe(1.05f).Add(Toy.Piece("spark", Targets.Hoop(), isSlight: true))
        .Move("spark", Scale, (0, 0), (0.2f, 0, Ease.Step), (0.4f, 0.55f, Ease.Back), (0.9f, 0.4f), (1.02f, 0, Ease.In))
        .Move("spark", AngleY, (0, 0), (1.05f, 900, Ease.Linear)).Effect(0, "effect/ingame/trail_spin", until: 1);

    [Sequence]
    public static Family AbilityStarts() => Ability("appearance", _ => new Recipe(0.25f)
        .Motion(0, "target", "ability_action").Effect(0, "effect/ingame/bound_bumper"));

    [Sequence]
    public static Family AbilityLoops() => Ability("idle_loop", trail => Recipe.Loop(1).Effect(0, "effect/ingame/" + trail));

    [Sequence]
    public static Family AbilityEnds() => Ability("disappear", _ => new Recipe(0.3f)
        .Motion(0, "target", "ability_disappear").Effect(0, "effect/ingame/dust"));

    [Sequence("asm/ingame/asm_cup_appearance")]
    public static Recipe CupAppears() => new Recipe(0.5f).Group("cup/trans").Move("cup/trans", Scale, (0, 0), (0.5f, CupAtRest, Ease.Back));

    [Sequence("asm/ingame/asm_cup_leave")]
    public static Recipe CupLeaves() => new Recipe(0.45f).Add(new Node("trans") { Scale = CupAtRest }, "cup")
        .Move("cup/trans", Scale, (0, CupAtRest), (0.14f, CupAtRest * 1.25f, Ease.Out), (0.4f, 0, Ease.In));

    [Sequence("asm/ingame/asm_fade_out")]
    public static Recipe FadeOut() => Fade(Veil.Cover().With(new Veil()), 0, 1);

    [Sequence("asm/ingame/asm_fade_in")]
    public static Recipe FadeIn() => Fade(Veil.Cover(), 1, 0).Group(Veil.Lifting);

    static Recipe Fade(Node cover, float from, float to) =>
        new Recipe(0.35f).Overlay(1, cover).Move("canvas/cover", Alpha, (0, from), (0.33f, to));

    /// <summary>
    /// The sequences for one moment of using each ability. Any of the six characters may use it, so each sequence has a placeholder for
    /// every character and one for the target.
    /// </summary>
    static Family Ability(string moment, Func<string, Recipe> recipe) => Family.Of(
        AbilityLooks.All, ability => $"asm/gimmick/target/{ability.Name}/asm_ability_{moment}",
        ability => Enumerable.Range(0, 6).Select(asm.Defines.GetCharacterNodeName).Append("target")
            .Aggregate(recipe(ability.Trail), (made, name) => made.Placeholder(name)));

    static Node Splinters() => new Node { Position = new(0, 1.2f, 0), Angles = new(-90, 0, 0) }.With(new ParticleSystem
    {
        Start = ParticleStart.Cone, ConeAngle = 60, StartExtent = new(0.6f, 0, 0), Bursts = [new(0, 22)], Duration = 0.1f, Loop = false,
        PlayOnStart = false, LifeTime = (0.7f, 1.2f), StartSpeed = (4, 9), Gravity = 1.6f, StartSize = (0.4f, 0.9f), StartRotation = (0, 360),
        Spin = (-600, 600), SizeOverLife = [1, 1, 1, 0], Material = Toy.Paint, Mesh = new Shaper().Box(1, 0.22f, 0.12f, "#D9A05B", 0.02f).Build(),
    });
}
