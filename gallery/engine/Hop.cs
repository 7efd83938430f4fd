/*
 * Plays one looping clip that moves a ball, its shadow and a flag, and lists the clip's events on
 * a card. Show builds the stage with the Animator and this behaviour on the same node, and the
 * moving parts as its children. Clip computes the keys from a short table of hops, and OnClipEvent
 * writes each event into the label. The names "ball", "shadow", "flag" and "events" link these
 * steps, so a node and its uses must be renamed together.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>A ball, its shadow and a flag, all moved by one clip, which also raises an event whenever the ball touches something.</summary>
sealed class Hop : Behaviour
{
    const float Ground = -236;

    readonly List<string> told = [];

    public static void Show()
    {
        var ball = Area("ball", 130, 130, -220, Ground).With(IgnoreTouches(new Image { Sprite = ballPicture }));
        // The pivot at the bottom edge keeps the ball on the ground while it is squashed.
        ball.Pivot = new(0.5f, 0);
        var shadow = Area("shadow", 120, 26, -220, Ground).With(IgnoreTouches(Sliced(Shapes.Pill, "#1F6B3A")));
        var flag = Area("flag", 140, 340, 176, Ground - 2).With(IgnoreTouches(new Image { Sprite = flagPicture }));
        flag.Pivot = new(20 / 140f, 0);
        var layer = new AnimatorLayer("Base Layer") { new AnimatorState("hop", Clip()) { Loop = true } };
        var stage = Area("stage", 640, 700, 0, 60).With(new Animator { Controller = new() { Layers = { layer } } }, new Hop())
            .WithChildren(
                Area("turf", 592, 90, 0, Ground - 26).With(IgnoreTouches(Sliced(Shapes.Card, Palette.Turf))),
                shadow, Area("cup", 110, 28, 170, Ground).With(IgnoreTouches(Sliced(Shapes.Pill, Palette.Ink))), flag, ball);
        var events = Label("events", size: 28);
        events.Size = new(540, 210);
        UiScenes.Screenful(stage, Card("told", 592, 250, y: -400).WithChildren(events));
    }

    static Clip Clip()
    {
        // Three hops into the cup, each lower than the last and followed by a squash.
        var clip = new Clip(2.4f);
        (float From, float To, float Height, float X)[] hops = [(0.2f, 0.8f, 480, -50), (0.9f, 1.3f, 250, 80), (1.38f, 1.7f, 130, 170)];
        List<Key> x = [(0, -220)], y = [(0, Ground)], size = [(0, Vec3.One)], dark = [(0, 0.45f)];
        foreach (var (from, to, height, at) in hops)
        {
            // Repeating the last x at take-off holds the ball still until then. The first hop
            // stays at -220 until 0.2 s and reaches -50 at 0.8 s.
            x.AddRange([new(from, x[^1].Value), (to, at, Ease.Linear)]);
            // The peak lies halfway in time: the first hop is at -236 + 480 = 244 after 0.5 s.
            // Easing out on the way up and in on the way down looks like gravity.
            y.AddRange([(from, Ground), ((from + to) / 2, Ground + height, Ease.Out), (to, Ground, Ease.In)]);
            size.AddRange([
                (from, new Vec3(1.16f, 0.8f, 1)), (from + 0.12f, new Vec3(0.9f, 1.12f, 1)),
                (to, new Vec3(0.94f, 1.08f, 1)), (to + 0.05f, new Vec3(1.2f, 0.76f, 1)),
            ]);
            dark.AddRange([(from, 0.45f), ((from + to) / 2, 0.15f), (to, 0.45f)]);
            // Raised at the landing with the height as argument, so the first hop is told as
            // "bounce, from 480".
            clip.AddEvent(to, at == 170 ? "in the cup" : "bounce", (int)height);
        }
        size.AddRange([(1.85f, Vec3.One), (2.05f, new Vec3(0.2f, 0.2f, 1), Ease.In)]);
        y.AddRange([(1.85f, Ground), (2.05f, Ground - 6)]);
        return clip.AddEvent(0.2f, "jump")
            .Move("ball", Animated.AnchoredX, [.. x]).Move("ball", Animated.AnchoredY, [.. y]).Move("ball", Animated.Scale, [.. size])
            .Move("ball", Animated.Alpha, (1.95f, 1), (2.05f, 0))
            .Move("shadow", Animated.AnchoredX, [.. x]).Move("shadow", Animated.Alpha, [.. dark, (1.85f, 0.45f), (2, 0)])
            .Move("flag", Animated.AngleZ, (1.7f, 0), (1.8f, -12, Ease.Out), (2.4f, 0, Ease.Spring));
    }

    protected override void OnClipEvent(ClipEvent e)
    {
        // The jump opens each round of the loop, so clearing here keeps the list to one round.
        if (e.Name == "jump") told.Clear();
        told.Add(e.Argument is int height ? $"{e.Time:0.0} s: {e.Name}, from {height}" : $"{e.Time:0.0} s: {e.Name}");
        World.Find("events")!.Get<Text>().Content = string.Join("\n", told);
    }

    static readonly Sprite ballPicture = Shapes.Draw("""
        <circle cx="60" cy="60" r="60" fill="#E0475E"/><circle cx="60" cy="56" r="56" fill="#FF5E5B"/>
        <ellipse cx="42" cy="54" rx="9" ry="14" fill="#22304A"/><ellipse cx="78" cy="54" rx="9" ry="14" fill="#22304A"/>
        <circle cx="45" cy="49" r="4" fill="#FFFFFF"/><circle cx="81" cy="49" r="4" fill="#FFFFFF"/>
        <path d="M50 74 Q60 84 70 74" fill="none" stroke="#22304A" stroke-width="5" stroke-linecap="round"/>
        <ellipse cx="26" cy="70" rx="9" ry="6" fill="#FF9A8A"/><ellipse cx="94" cy="70" rx="9" ry="6" fill="#FF9A8A"/>
        """, 120, 120);

    /// <summary>
    /// The pole stands at x = 20 of 140, and the flag's pivot in Show uses the same ratio, so that
    /// it swings about its foot.
    /// </summary>
    static readonly Sprite flagPicture = Shapes.Draw("""
        <path d="M20 334 V8" stroke="#FFF6E3" stroke-width="12" stroke-linecap="round"/>
        <path d="M25 12 C60 0 84 38 126 20 V92 C84 110 60 72 25 86 Z" fill="#FFC233"/>
        """, 140, 340);
}
