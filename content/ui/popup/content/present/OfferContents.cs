/*
 * Lays out three offers that share one shape, built by Offer: a large drawing in front of rays, a
 * text, and then whatever the caller adds. The callers differ in the drawing, the message and the
 * controls, and attach their own view to the finished stack.
 */
using com.popup;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The three offers: a present for a video, a model play, and a spin of the roulette.</summary>
static class OfferContents
{
    /// <summary>
    /// The two buttons, 200 and 328 wide with a gap of 16, fill the same 544 as the plate above
    /// them.
    /// </summary>
    [Template(DailyBonus.PrefabName)]
    public static Node Daily() => Offer(Treasure("", "gift", 168), TypeEtc.e_DailyRewardsText,
        TimerPill("CountDownObj", 180).TextNamed("CountDownTxt"),
        Row("", 16, PushButton("RewardListBtn", TypeEtc.e_DailyRewardsPrizesBtn, Tone.OnCream, 200, size: 28),
            PushButton("PlayAdVideoBtn", TypeEtc.e_DailyRewardsWatchBtn, Tone.Green, 328, icon: "play-fill")))
        .WithView<PopupDailyBonusView>();

    [Template(ModelPlay.PrefabName)]
    public static Node Model() =>
        Offer(Sticker("", "film-slate", Palette.Attention, 168), TypeEtc.e_ModelPlayText,
            PushButton("PlayBtn", TypeEtc.e_ModelPlayBtn, Tone.Green, 360, icon: "play-fill"))
        .WithView<PopupModelPlayView>();

    [Template(RouletteRecommend.PrefabName)]
    public static Node Roulette() => Offer(Treasure("", "wheel", 180), TypeEtc.e_RouletteRecommendText,
        Counter("", "coin", 200).TextNamed("CoinTxt"), PushButton("RouletteTransitionBtn", TypeEtc.e_RouletteRecommendBtn, Tone.Green, 360))
        .WithView<PopupRouletteRecommendView>();

    /// <summary>
    /// The nodes in below keep their order under the text. Idles is applied to the hero node
    /// itself, so callers pass it without a motion; the rays come first in the plate and therefore
    /// lie behind it.
    /// </summary>
    static RectNode Offer(RectNode hero, TypeEtc text, params Node[] below) => PopupStack(SimpleWidth, 20,
    [
        Plate("", 544, 220, 24, "#CDEEFF").WithChildren(Rays("", 216), hero.Idles(Idle.Bob)),
        Paragraph("", text, Regular(28), 512), .. below,
    ]);
}
