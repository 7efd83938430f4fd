using Zarvo.Engine;
using static com.Finger;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The tutorial's hand, with an animation for each of its four gestures. Each repeats until its "out" trigger is set.</summary>
static class GuideFinger
{
    const string Tip = "finger_position/finger_range/vector_slide/finger_slide", Ripple = Tip + "/ripple";
    const float Seconds = 1.8f, Pressed = 0.3f, Lifted = 1.4f;

    [Template(FingerResourcePath)]
    public static Node Make() => CanvasRoot(
        Point("finger_position", Point("finger_range", Point("vector_slide", Point("finger_slide",
            Picture("ripple", HudKit.Circle(76, Colour.Clear, Palette.Attention, 9), 76, 76), Point("finger_icon", HudPull.Hand("hand")))))))
        .WithStates(
            new("hidden", Motions.Hidden),
            new(TapInMotion, Taps()) { Loop = true },
            // Here the hand slides to the left. Code rotates "finger_position" for any other direction.
            new(SlideInMotion, Drags((0.4f, Vec2.Zero), (1, new Vec2(-200, 0)))) { Loop = true },
            new(RotationInMotion, Drags((0.4f, new Vec2(-110, 0)), (0.85f, new Vec2(0, -40), Ease.In), (1.3f, new Vec2(110, 0), Ease.Out)))
            { Loop = true },
            new(SpinInMotion, Drags((0.4f, Vec2.Zero), (0.8f, new Vec2(44, 0)), (1.3f, new Vec2(-44, 0)))) { Loop = true },
            new("out", Motions.Fade(1, 0, Motions.OutSeconds))
            { Next = "hidden", Triggers = [TapOutMotion, SlideOutMotion, RotationOutMotion, SpinOutMotion] });

    static RectNode Point(string name, params Node[] children) => Area(name, 0, 0).WithChildren(children);

    static Clip Taps() => new Clip(1).Hold("", Animated.GroupAlpha, 1).Hold(Tip, Animated.Anchored, 0)
        .Move(FingerIconPath, Animated.Scale, (0, 1.2f), (0.25f, 1), (0.45f, 1), (1, 1.2f))
        .Move(Ripple, Animated.Scale, (0.25f, 0.4f), (0.8f, 1.5f, Ease.Out)).Move(Ripple, Animated.GroupAlpha, (0.2f, 0), (0.3f, 1), (0.9f, 0));

    /// <summary>A clip in which the hand presses, moves along a path, rests and lifts.</summary>
    static Clip Drags(params Key[] way) => new Clip(Seconds).Move(Tip, Animated.Anchored, way)
        .Move("", Animated.GroupAlpha, (0, 0), (0.2f, 1), (Lifted + 0.1f, 1), (Seconds, 0))
        .Move(FingerIconPath, Animated.Scale, (0, 1.25f), (Pressed, 1), (Lifted, 1), (Lifted + 0.3f, 1.25f))
        .Hold(Ripple, Animated.Scale, 1).Move(Ripple, Animated.GroupAlpha, (Pressed - 0.1f, 0), (Pressed, 1), (Lifted, 1), (Lifted + 0.1f, 0));
}
