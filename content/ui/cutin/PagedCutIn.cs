/*
 * Builds the frame with two stacked pictures, two arrows and an OK button, and an animator with
 * five layers. One layer shows the popup, one slides the pictures, and three show the buttons, so
 * each can be played independently of the others. Clips find their targets by path, which ties
 * them to the node names in Make.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The frame in which a tutorial shows its pictures page by page. Each button has its own layer in the animator.</summary>
static class PagedCutIn
{
    const float Side = 520, SlideSeconds = 0.3f;
    /// <summary>
    /// These paths must match the nesting in Make. They lead to the areas around the buttons, so
    /// showing a button scales and fades its parent.
    /// </summary>
    const string Left = "pic_root/arrow_root/arrow_L_root", Right = "pic_root/arrow_root/arrow_R_root", Ok = "pic_root/pic_position";

    [Template("ui/cutin/cutin")]
    public static Node Make() => CanvasRoot(
        Dimmer("dimmer"),
        Area("pic_root", Side, Side, y: 60).WithChildren(
            Panel("", Side + 48, Side + 64).Shifted(down: 8),
            Picture("pic_a", null, Side, Side),
            Picture("pic_b", null, Side, Side, Colour.Clear),
            Stretch("arrow_root").WithChildren(
                Area("arrow_L_root").AtLeft(-60).WithChildren(Arrow("arrow_L", pointsRight: false).WithoutLock()),
                Area("arrow_R_root").AtRight(-60).WithChildren(Arrow("arrow_R", pointsRight: true).WithoutLock())),
            Area("pic_position").AtBottom(-170).WithChildren(PushButton("btn", TypeCommon.e_Common_Screen_Ok, Tone.Green).WithoutLock())))
        .WithAnimator(new() { Layers = { Popup(), Slides(), Button("arrow_l", Left), Button("arrow_r", Right), Button("btn", Ok) } });

    static AnimatorLayer Popup() =>
    [
        new("hidden", Motions.Hidden),
        new("popup_in", Motions.Fade(0, 1, 0.15f, Motions.InSeconds).Move("pic_root", Animated.Scale, (0, 0.9f), (Motions.InSeconds, 1, Ease.Back))),
        new("popup_out", Motions.Fade(1, 0, Motions.OutSeconds)) { Next = "hidden" },
    ];

    /// <summary>
    /// Both slides end in "ui_normal", whose clip returns pic_a to the middle at full alpha after a
    /// slide has moved and faded it.
    /// </summary>
    static AnimatorLayer Slides()
    {
        var rest = new Clip(Time.Step).Hold("pic_root/pic_a", Animated.AnchoredX, 0).Hold("pic_root/pic_a", Animated.GroupAlpha, 1);
        return new("cutin_slide")
        {
            new("ui_wait", rest), new("ui_normal", rest),
            new("slide_l", Slide(-60)) { Next = "ui_normal" }, new("slide_r", Slide(60)) { Next = "ui_normal" },
        };
    }

    /// <summary>
    /// The sign of way sets the direction. With -60, pic_a drifts to -20 and is gone after 0.15
    /// seconds, while pic_b comes from 60 and reaches 0 after 0.3. As pic_b begins to appear at 0.1
    /// seconds, the two overlap briefly.
    /// </summary>
    static Clip Slide(float way) => new Clip(SlideSeconds)
        .Move("pic_root/pic_a", Animated.AnchoredX, (0, 0), (SlideSeconds / 2, way / 3, Ease.In))
        .Move("pic_root/pic_a", Animated.GroupAlpha, (0, 1), (SlideSeconds / 2, 0))
        .Move("pic_root/pic_b", Animated.AnchoredX, (0, -way), (SlideSeconds, 0, Ease.Out))
        .Move("pic_root/pic_b", Animated.GroupAlpha, (SlideSeconds / 3, 0), (SlideSeconds, 1));

    /// <summary>
    /// The name is also the prefix of the states, as in "arrow_l_in". The entrance holds alpha at 1
    /// from its start, because "hidden" and "_out" leave it at 0 and the growth would not be seen.
    /// </summary>
    static AnimatorLayer Button(string name, string path) => new(name)
    {
        new("hidden", new Clip(Time.Step).Hold(path, Animated.GroupAlpha, 0)),
        new(name + "_in", new Clip(0.25f).Hold(path, Animated.GroupAlpha, 1).Move(path, Animated.Scale, (0, 0.3f), (0.25f, 1, Ease.Back))),
        new(name + "_out", new Clip(Motions.OutSeconds).Move(path, Animated.GroupAlpha, (0, 1), (Motions.OutSeconds, 0))),
    };
}
