/*
 * Builds the two overlays that follow the ball: the pull display, and the pointer of the tutorial.
 * Both are trees of named nodes with animator layers on the canvas root, and the clips reach their
 * nodes only through path strings such as "pull/pivot". A node's name and the paths that mention
 * it therefore have to change together. Make calls Band twice, once for the hint and once for the
 * real pull, and the suffix keeps the two sets of names apart. Pull.Ranges gives the size of the
 * circle and also the length of the finger's slide.
 */
using com.tessarunvald.ui.game.hud01;
using kx.core;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.HudKit;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>
/// What is drawn around the ball for the pull: the circle, the band, and the finger that shows how to pull. None of it takes touches.
/// </summary>
static class HudPull
{
    /// <summary>
    /// Paths from the canvas root to nodes that Make names. ForHint is no path but the ending that
    /// tells the hint's band from the real one.
    /// </summary>
    const string Circle = "pull/circle", Finger = "pull/way/finger", Arrow = "pull/way/arrow", ForHint = "_for_hint";
    const string Short = "pull/short", Yell = "pull/yell", Unheard = "pull/unheard";

    /// <summary>
    /// Makes the nodes first and then the layers that move them. The area "pull" has no size of its
    /// own, so its children are placed by their distance from the point it follows. "finger" is an
    /// empty area around the hand: the clips scale and slide the area, and the hand keeps its own
    /// tilt.
    /// </summary>
    [Template("ui/tessarunvald/hud/hud_pull")]
    public static Node Make()
    {
        var root = HudCanvas(Area("pull", 0, 0).With(new FollowBall()).WithChildren(
        [
            PullCircle(), .. Band(ForHint, Palette.Attention, Picture("", HudKit.Circle(76, Colour.Clear, Palette.Attention, 9), 76, 76)),
            .. Band("", Colour.White, Pivot()),
            Area("way", 0, 0).WithChildren(
                Picture("arrow", DownArrow(), 56, 92).Shifted(-76, 130), Area("finger", 0, 0).WithChildren(Hand("hand"))),
            InkPill("short", 330, 60).Shifted(down: 190).WithChildren(Label("", TypeIngame.e_InGamePullFurther, Heavy(28).White, 300)),
            Area("yell", 0, 0).WithChildren(
                Picture("ring", HudKit.Circle(150, Colour.Clear, Palette.Attention, 10), 150, 150),
                Label("word", TypeIngame.e_InGameYell, Heavy(52).Outlined, 300)),
            InkPill("unheard", 76, 44).Shifted(down: -96).WithChildren(Icon("", "dots-three-outline-fill", Colour.White, 40)),
        ]));
        root.Get<Canvas>().TakesTouches = false;
        root.Get<Canvas>().Order = 1;
        // Each layer has its own state, so a yell can play while the band is out. The state "idle"
        // has no clip, and pull_deform goes back to it after one pop of the pivot.
        return root.WithLayers(
            CircleLayer(), HintLayer(), FingerLayer(), ShortLayer(), YellLayer(),
            new("pull_deform") { new("idle"), new("pull_deform", Pop("pull/pivot")) { Next = "idle" } });
    }

    /// <summary>The tutorial's pointer: a finger that presses and holds a thing on the course.</summary>
    [Template("ui/tessarunvald/hud/induction")]
    public static Node Induction()
    {
        // Loops without a jump: the finger ends at 1.25, the scale it starts with, and the ripple
        // is at alpha 0 from 1.2 s on, so its return from 1.3 to 0.3 is not seen. The alpha of 1
        // for "pull" brings back what ui_out has faded to 0.
        var presses = new Clip(1.4f).Alphas(1, "pull").Move("pull/finger", Animated.Scale, (0, 1.25f), (0.25f, 1), (1.1f, 1), (1.4f, 1.25f))
            .Move("pull/ripple", Animated.Scale, (0.25f, 0.3f), (1.1f, 1.3f, Ease.Out))
            .Move("pull/ripple", Animated.GroupAlpha, (0.2f, 0), (0.3f, 1), (1.2f, 0));
        var root = HudCanvas(Area("pull", 0, 0).With(new FollowBall()).WithChildren(
            Picture("ripple", HudKit.Circle(110, Colour.Clear, Palette.Attention, 9), 110, 110), Hand("finger")));
        root.Get<Canvas>().TakesTouches = false;
        root.Get<Canvas>().Order = 1;
        return root.WithLayers(new AnimatorLayer("induction")
        {
            new("initialize", Alphas(0, "pull")), new("ui_in", presses) { Loop = true }, new("ui_out", Fades(1, 0, "pull")),
        });
    }

    /// <summary>
    /// The disc with the rings of the pull, drawn by one material instead of a picture for each
    /// ring.
    /// </summary>
    static RectNode PullCircle()
    {
        var ranges = Pull.Ranges;
        // Six pixels more than the outermost ring, so that its edge is not cut off by the node.
        // With a full range of 200, half is 206 and the node 412 wide.
        var half = ranges.full + 6;
        var material = SeeThrough("pull_circle");
        // The order of the four radii is what the material reads: half the node, the ball's range
        // turned from centimetres into pixels, the end of the cancel and pre-power ranges
        // together, and the full range.
        material.Set("_Radii", new Vec4(
            half, Display.GetCentimetersToPixels(com.tessarunvald.simulation.Ball.kHUDBallRange), ranges.cancel + ranges.pre_power, ranges.full));
        return Area("circle", 2 * half, 2 * half)
            .With(new Image { Material = material, TakesTouches = false }, new com.tessarunvald.ui.game.hud00.ImagePull());
    }

    /// <summary>The band between ball and finger: beads that get larger towards the pivot. The first one is on the ball, and left out.</summary>
    static IEnumerable<Node> Band(string suffix, Colour colour, RectNode pivot)
    {
        // Names the node that was passed in, so each call needs a pivot of its own.
        pivot.Name = "pivot" + suffix;
        var bead = HudKit.Circle(24, colour, Palette.Ink, 1.5f);
        // Bead i is 9 + 4i wide: bead 1 is 13 and bead 5 is 29. Bead 0 gets no sprite but stays as
        // a node, so that the numbering has no gap and the paths of BandPaths all lead somewhere.
        return [.. Enumerable.Range(0, Pull.kCapacityLine).Select(i => Picture($"line{i:00}{suffix}", i == 0 ? null : bead, 9 + 4 * i, 9 + 4 * i)),
            pivot];
    }

    /// <summary>The end of the band: a cross while letting go does nothing, and else a disc in the colour of the shot.</summary>
    static RectNode Pivot() => Disc("", 52, Palette.Ink, 5).WithShadow(3).WithChildren(
        Icon("cross", "x", Colour.White, 26), Picture("power", HudKit.Circle(43, Colour.White, Colour.Clear, 0), 43, 43));

    /// <summary>
    /// The paths of what Band makes, with the same two-digit numbers. The pivot has to stay last,
    /// because HintLayer takes it as band[^1].
    /// </summary>
    static string[] BandPaths(string suffix) =>
        [.. Enumerable.Range(0, Pull.kCapacityLine).Select(i => $"pull/line{i:00}{suffix}"), "pull/pivot" + suffix];

    /// <summary>A hand. The position of its node is the tip of the finger.</summary>
    public static RectNode Hand(string name)
    {
        var hand = Sticker(name, "hand-pointing", Colour.White, 150).Tilted(35);
        // The clip in Induction scales this node itself, so with the pivot at the fingertip the
        // tip stays on its spot while the hand grows and shrinks.
        hand.Pivot = new(0.45f, 0.9f);
        return hand;
    }

    public static Sprite DownArrow() => Shapes.Draw(
        """<path d="M17 3H39V54H53L28 89L3 54H17Z" fill="#FFFFFF" stroke="#22304A" stroke-width="4" stroke-linejoin="round"/>""", 56, 92);

    /// <summary>
    /// The circle and the real band. ui_in shows the circle alone, ui_spread brings in the band,
    /// ui_return takes it away again, and ui_decision fades both while the circle grows to 1.2.
    /// </summary>
    static AnimatorLayer CircleLayer()
    {
        var band = BandPaths("");
        return new("pull")
        {
            new("hidden", Alphas(0, [Circle, .. band])),
            new("ui_in", Fades(0, 1, Circle).Scales(0.6f, 1, Circle).Alphas(0, band).MoveMaterial(Circle, "_Spread", (0, 0))),
            new("ui_out", Fades(1, 0, Circle).Alphas(0, band)),
            new("ui_spread", Spreads(0, 1)), new("ui_return", Spreads(1, 0)),
            new("ui_decision", Fades(1, 0, [Circle, .. band]).Scales(1, 1.2f, Circle)),
        };

        // Sets the circle to full alpha and scale as well, so that it is whole even when ui_in was
        // cut short. The band's alpha and the material's _Spread run together over 0.12 s.
        Clip Spreads(float from, float to) => new Clip(0.12f).Alphas(1, Circle).Hold(Circle, Animated.Scale, 1).Fades(from, to, band)
            .MoveMaterial(Circle, "_Spread", (0, from), (0.12f, to));
    }

    /// <summary>
    /// The hint's band appears as a whole, unlike the real one. Spreading only enlarges its pivot
    /// to 1.3, and ui_return starts from that same 1.3, so the two states belong together.
    /// </summary>
    static AnimatorLayer HintLayer()
    {
        var band = BandPaths(ForHint);
        var layer = InOut("pull_for_hint", Fades(0, 1, band).Scales(0.6f, 1, band[^1]), Fades(1, 0, band), band);
        layer.Add(new("ui_spread", new Clip(0.15f).Alphas(1, band).Scales(1, 1.3f, band[^1])));
        layer.Add(new("ui_return", new Clip(0.15f).Alphas(1, band).Scales(1.3f, 1, band[^1])));
        layer.Add(new("ui_decision", Fades(1, 0, band)));
        return layer;
    }

    /// <summary>Says for a while that the pull was too short to be a shot.</summary>
    static AnimatorLayer ShortLayer() => new("pull_short")
    {
        new("hidden", Alphas(0, Short)),
        new("ui_in", new Clip(2).Move(Short, Animated.GroupAlpha, (0, 0), (0.15f, 1), (1.7f, 1), (2, 0))
            .Move(Short, Animated.Scale, (0, 0.7f), (0.25f, 1, Ease.Back))) { Next = "hidden" },
    };

    /// <summary>A yell that counts bursts from the ball. One that comes too soon after another is only three dots.</summary>
    static AnimatorLayer YellLayer() => new("yell")
    {
        new("hidden", Alphas(0, Yell, Unheard)),
        new("heard", new Clip(0.9f).Alphas(0, Unheard).Move(Yell, Animated.GroupAlpha, (0, 1), (0.65f, 1), (0.9f, 0))
            .Move(Yell + "/ring", Animated.Scale, (0, 0.3f), (0.5f, 1.7f, Ease.Out)).Move(Yell + "/ring", Animated.Alpha, (0, 1), (0.5f, 0))
            .Move(Yell + "/word", Animated.Scale, (0, 0.4f), (0.15f, 1.2f, Ease.Out), (0.3f, 1))
            .Move(Yell + "/word", Animated.AnchoredY, (0, 40), (0.3f, 100, Ease.Out), (0.9f, 120))) { Next = "hidden" },
        new("unheard", new Clip(0.6f).Alphas(0, Yell).Move(Unheard, Animated.GroupAlpha, (0, 0), (0.1f, 1), (0.4f, 1), (0.6f, 0)))
            { Next = "hidden" },
    };

    /// <summary>The animation of the finger: it presses, slides back, rests and lifts.</summary>
    static AnimatorLayer FingerLayer()
    {
        // The finger is down at 0.3 s, slides from 0.4 to 1 s, rests until 1.4 s and is gone at
        // 1.8 s. The slide is nine tenths of the full range, so 180 pixels for a range of 200. The
        // arrow shows only once the finger is down.
        var shows = new Clip(1.8f).Move(Finger, Animated.Scale, (0, 1.25f), (0.3f, 1), (1.4f, 1), (1.7f, 1.25f))
            .Move(Finger, Animated.AnchoredY, (0.4f, 0), (1, -0.9f * Pull.Ranges.full))
            .Move(Finger, Animated.GroupAlpha, (0, 0), (0.2f, 1), (1.5f, 1), (1.8f, 0))
            .Move(Arrow, Animated.GroupAlpha, (0.3f, 0), (0.5f, 1), (1.5f, 1), (1.8f, 0));
        return new("pull_finger")
        {
            new("hidden", Alphas(0, Finger, Arrow)), new("ui_in", shows) { Next = "hidden" }, new("ui_out", Fades(1, 0, Finger, Arrow)),
        };
    }
}
