using Korvexal.Library.Advertisement;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>A desktop shows this card instead of a reward video. It is square, so that it fits in portrait and in landscape.</summary>
static class RewardCard
{
    [Template(VideoCard.kTemplate)]
    public static Node Make() => ScreenRoot(
        Spotlight(0),
        Panel("", 560, 560).Enters(Entrance.Grow, 0).WithChildren(
            Label("", TypeEtc.e_VideoRewardTitle, Heavy(36), 440).AtTop(32),
            Island("", 480).AtTop(220).WithChildren(
                Drawing("", "palm", 150).At(50, -100), Drawing("", "flag", 80).AtTopRight(110, -60), Drawing("", "mayo", 130).AtTop(-50)),
            Label("", TypeEtc.e_VideoRewardText, Regular(26), 500).AtBottom(104),
            Progress("Progress", 440).AtBottom(52),
            CloseButton("CloseBtn").WithoutLock()))
        .WithView<VideoCardView>();
}
