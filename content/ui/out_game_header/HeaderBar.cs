/*
 * Builds the header tree and hands its view direct references to the parts it needs. Make keeps
 * the home button, the gem button and the root in locals, because the view is filled from their
 * components after the tree is complete. Lives builds the one counter that has two looks, a number
 * with a timer or an infinity sign.
 */
using view.outgame.basic;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The home button and the counters of lives, coins and gems.</summary>
static class HeaderBar
{
    /// <summary>
    /// The pieces follow each other with gaps of 8: home ends at 88, lives run from 96 to 284,
    /// coins start at 292 and gems at 452.
    /// </summary>
    [Template(com.outgame.basic.Header.PrefabName)]
    public static Node Make()
    {
        var home = RoundButton("HomeButton", "house-fill", 64);
        var gems = RoundButton("GemButton", Label("", "i", Heavy(28).White, 30), 46, Tone.Purple);
        var root = ScreenRoot(SafeArea("", Area("bar", 640, 96).AtTop(0).Enters(Entrance.FromTop).WithChildren(
            home.At(24, 14),
            Lives().At(96, 23),
            Counter("coins", "coin", 152).TextNamed("CoinNumber").At(292, 23),
            Area("gems", 160, 52).At(452, 23).WithChildren(
                Pill("", 144, 48, Palette.Ink).AtRight(0), Treasure("", "gem", 52).AtLeft(0),
                Label("GemNumber", "", Heavy(28).White.Right, 62).AtLeft(50), gems.AtRight(-4).Shifted(down: 2)))));
        // The Animator is read from the finished root, so this cannot move into the expression
        // that builds the root.
        return root.WithView(new OutGameHeaderView
        {
            HomeButtonImage = home.Get<Image>(), GemButtonImage = gems.Get<Image>(), AnimatorController = root.Get<Animator>(),
        });
    }

    /// <summary>
    /// The infinity pill spans 44 to 188 of the width and so covers both the number (52 to 96) and
    /// the timer (99 to 177). It starts hidden, and the heart comes after it so that it stays on
    /// top.
    /// </summary>
    static RectNode Lives() => Area("lives", 188, 52).WithChildren(
        Pill("", 172, 48, Palette.Ink).AtRight(0),
        Label("EnergyNumber", "", Heavy(28), 44).AtLeft(52),
        Label("EnergyTimer", "", Heavy(22).White, 78).AtRight(11),
        Pill("InfinityBase", 144, 48, Palette.Ink).AtRight(0).Hidden().WithChildren(Icon("", "infinity", Palette.Attention, 46)),
        Treasure("", "heart", 52).AtLeft(0));
}
