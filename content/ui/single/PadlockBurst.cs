using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>A padlock that shakes and bursts into sparkles when an area, a course or a stage opens.</summary>
static class PadlockBurst
{
    /// <summary>The seconds of the clip at which the padlock bursts, and at which the last sparkle has disappeared.</summary>
    public const float Bursts = 0.55f, Ends = 1.05f;

    const int Sparkles = 8;

    /// <summary>Makes the node for the animation. Its child "padlock" is invisible until a clip shows it.</summary>
    public static RectNode Make(string name, float size) => Kit.Area(name, size, size).WithChildren(
        Kit.Treasure("padlock", "padlock", size).Unseen(),
        Kit.Area("burst").Unseen().WithChildren([.. Enumerable.Range(0, Sparkles).Select(i => Kit.Area("").Tilted(i * 360f / Sparkles)
            .WithChildren(Kit.Picture("", Art.Drawing("sparkle"), 30, 30, i % 2 == 0 ? Palette.Attention : Colour.White).Shifted(size)))]));

    /// <param name="path">The path of the node that <see cref="Make"/> returned.</param>
    public static Clip BurstPadlock(this Clip clip, string path) => clip
        .Move($"{path}/padlock", Animated.AngleZ, (0, 0), (0.1f, 12), (0.2f, -14), (0.3f, 16), (0.4f, -16), (Bursts, 0))
        .Move($"{path}/padlock", Animated.Scale, (0, 1), (Bursts, 1.2f), (Bursts + 0.15f, 1.7f, Ease.Out))
        .Move($"{path}/padlock", Animated.GroupAlpha, (Bursts, 1), (Bursts + 0.15f, 0))
        .Move($"{path}/burst", Animated.Scale, (Bursts, 0.8f), (Ends, 1.8f, Ease.Out))
        .Move($"{path}/burst", Animated.GroupAlpha, (Bursts - 0.05f, 0), (Bursts, 1), (Ends, 0, Ease.In));
}
