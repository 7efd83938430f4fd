/*
 * Builds the popup for the daily present and the clip that plays when it is opened. The clip finds
 * its targets by the node names given in the tree, so "box" and "PlayBtn" must be the same in
 * both.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using Bonus = com.outgame.dailybonus.Content;

namespace Zarvo.Content;

/// <summary>The daily present in front of turning rays. When it is opened, it shakes, swells and vanishes.</summary>
static class DailyGiftBox
{
    [Template(Bonus.PrefabName)]
    public static Node Make()
    {
        var root = ScreenRoot(
            Dimmer(""),
            Rays("", 800).Enters(Entrance.Pop),
            Ribbon("title", TypeEtc.e_DailyRewardsTitle, 400, Tone.Gold).Shifted(down: -300),
            Area("box", 300, 300).Enters(Entrance.Drop).WithChildren(Treasure("gift", "gift", 300).Idles(Idle.Bob)),
            PushButton("PlayBtn", TypeHome.e_DailyGiftOpenBtn, Tone.Green, 320, 104, 40).Shifted(down: 300).Enters(Entrance.Last));
        // The shaking ends at 0.7 s, the box squashes at 0.8 s to 1.3 wide and 0.8 high, then
        // swells to 2.2 by 1.1 s. The whole root fades from 0.85 s on, so the box is gone just as
        // it reaches its full size.
        var opens = new Clip(1.1f)
            .Move("box", Animated.AngleZ, (0, 0), (0.1f, 9), (0.2f, -9), (0.3f, 12), (0.4f, -12), (0.5f, 14), (0.6f, -14), (0.7f, 0))
            .Move("box", Animated.Scale, (0, 1), (0.7f, 1.1f), (0.8f, new Vec3(1.3f, 0.8f, 1)), (1.1f, 2.2f, Ease.Out))
            .Move("PlayBtn", Animated.GroupAlpha, (0, 1), (Motions.OutSeconds, 0))
            .Move("", Animated.GroupAlpha, (0.85f, 1), (1.1f, 0));
        return root.WithStates(new AnimatorState(Bonus.kStartAnimTrigger, opens) { Next = "hidden" })
            .WithView(new PopupDailyAnimationView { Animator = root.Get<Animator>() });
    }
}
