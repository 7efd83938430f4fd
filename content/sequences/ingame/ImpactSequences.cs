using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>What is seen and heard where a ball starts, hits something or is lost. Each is played at the ball's centre.</summary>
static class ImpactSequences
{
    static readonly Vec3 ground = new(0, -0.4f, 0);

    [Sequence("asm/ingame/effect/dust_ground")]
    public static Recipe Dust() => new Recipe(0.6f).Effect(0, "effect/ingame/dust", ground);

    [Sequence("asm/ingame/effect/bound_landing")]
    public static Recipe Landing() => new Recipe(0.6f).Effect(0, "effect/ingame/dust", ground).Sound(0, "sound/se/ingame/bound_landing");

    [Sequence]
    public static Family Bounds() => Family.Of(
        ["bound_ground", "bound_bumper", "bound_pole"],
        name => "asm/ingame/effect/" + name,
        name => new Recipe(0.5f).Effect(0, "effect/ingame/" + name).Sound(0, "sound/se/ingame/" + name));

    [Sequence("asm/ingame/asm_water_hazard")]
    public static Recipe Splash() =>
        new Recipe(1.2f).Effect(0, "effect/ingame/splash", new(0, 0.5f, 0), scale: 1.3f).Sound(0, "sound/se/ingame/ob_splash");

    /// <summary>The splash into the cup that ends the game: a second, higher one follows the first.</summary>
    [Sequence("asm/ingame/asm_hole_diving")]
    public static Recipe Dive() => Splash().Effect(0.18f, "effect/ingame/splash", new(0, 0.5f, 0), scale: 1.9f);
}
