using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>How screens and panels come and go.</summary>
public static class Motions
{
    /// <summary>Unseen, and touches pass.</summary>
    public static Clip Hidden => new Clip().Hold("", Animated.GroupAlpha, 0).Hold("", Animated.GroupTouches, 0);

    /// <summary>
    /// "ui_in" and "ui_out" pass by themselves into a state that rests. Hidden lets touches through, and the fade takes them again.
    /// </summary>
    /// <param name="panel">What grows a little while it comes. The node of an outermost canvas cannot, so name one below it.</param>
    public static AnimatorController InOut(float seconds = 0.3f, float outSeconds = 0.2f, string? panel = null)
    {
        var comes = Fade(0, 1, seconds);
        var goes = Fade(1, 0, outSeconds);
        if (panel is not null)
        {
            comes.Move(panel, Animated.Scale, (0, 0.9f), (seconds, 1, Ease.Back));
            goes.Move(panel, Animated.Scale, (0, 1), (outSeconds, 0.94f, Ease.In));
        }
        return new()
        {
            Layers =
            {
                new("Base Layer", start: "hidden")
                {
                    new AnimatorState("hidden", Hidden), new AnimatorState("shown"),
                    new AnimatorState("ui_in", comes) { Next = "shown" },
                    new AnimatorState("ui_out", goes) { Next = "hidden" },
                },
            },
        };
    }

    public static Clip Fade(float from, float to, float seconds) => new Clip(seconds)
        .Move("", Animated.GroupAlpha, (0, from), (seconds, to))
        .Hold("", Animated.GroupTouches, 1);
}
