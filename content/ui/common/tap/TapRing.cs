/*
 * Builds a burst that is invisible in "rest"; "play" lets it grow and fade once and then returns
 * to "rest".
 */
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The ring and sparkles that show where a finger has landed.</summary>
static class TapRing
{
    /// <summary>
    /// Clip, growth and fade share this length, so the burst has just reached an alpha of 0 when
    /// "rest" takes over.
    /// </summary>
    const float Seconds = 0.35f;

    [Template(com.hud.TapEffect.kPrefabPath)]
    public static Node Make() => Area("").WithChildren(Area("burst").WithChildren(
            Picture("", Shapes.Ring(46, 6), 88, 88),
            Drawing("", "sparkle", 26).Shifted(0, -62), Drawing("", "sparkle", 18).Shifted(54, 32), Drawing("", "sparkle", 22).Shifted(-54, 32)))
        .WithStates(
            new("rest", new Clip().Hold("burst", Animated.GroupAlpha, 0)),
            new("play", new Clip(Seconds)
                .Move("burst", Animated.Scale, (0, 0.4f), (Seconds, 1, Ease.Out))
                .Move("burst", Animated.GroupAlpha, (0, 0.9f), (Seconds, 0, Ease.In)))
            { Next = "rest" });
}
