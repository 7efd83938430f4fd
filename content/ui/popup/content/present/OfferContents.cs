using com.popup;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The three offers: a present for a video, a model play, and a spin of the roulette.</summary>
static class OfferContents
{
    [Template(DailyBonus.PrefabName)]
    public static Node Daily() => Offer(Treasure("", "gift", 168), 202,
        TimerPill("CountDownObj", 180).TextNamed("CountDownTxt"),
        Row("", 16, PushButton("RewardListBtn", (e_Etc, 204), Tone.OnCream, 200, size: 28),
            PushButton("PlayAdVideoBtn", (e_Etc, 203), Tone.Green, 328, icon: "play-fill")))
        .WithView<PopupDailyBonusView>();

    [Template(ModelPlay.PrefabName)]
    public static Node Model() =>
        Offer(Sticker("", "film-slate", Palette.Attention, 168), 211, PushButton("PlayBtn", (e_Etc, 212), Tone.Green, 360, icon: "play-fill"))
        .WithView<PopupModelPlayView>();

    [Template(RouletteRecommend.PrefabName)]
    public static Node Roulette() => Offer(Treasure("", "wheel", 180), 221,
        Counter("", "coin", 200).TextNamed("CoinTxt"), PushButton("RouletteTransitionBtn", (e_Etc, 222), Tone.Green, 360))
        .WithView<PopupRouletteRecommendView>();

    static RectNode Offer(RectNode hero, int text, params Node[] below) => PopupStack(SimpleWidth, 20,
    [
        Plate("", 544, 220, 24, "#CDEEFF").WithChildren(Rays("", 216), hero.Idles(Idle.Bob)),
        Paragraph("", (e_Etc, text), Regular(28), 512), .. below,
    ]);
}
