/*
 * Builds the popup that asks for a review, with one button to agree and one to close. The view is
 * attached last, when the whole tree exists.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>Asks the player for a review of the game.</summary>
static class ReviewInvitation
{
    /// <summary>
    /// The five stars are pictures without names and not buttons: the player gives no rating here,
    /// and "List0" is the only way to agree.
    /// </summary>
    [Template(com.review.ReviewPopup.PrefabName)]
    public static Node Make() => ScreenRoot(
        Dimmer(""),
        Panel("", CuteWidth, 560).Enters(Entrance.Grow, 0).WithChildren(
            Drawing("", "mayo", 170).AtTop(-90).Idles(Idle.Bob),
            Label("ThankyouTxt", TypeEtc.e_ReviewTitle, Heavy(36), 456).AtTop(104),
            Row("", 8, [.. Enumerable.Range(0, 5).Select(_ => Treasure("", "star", 72))]).AtTop(172),
            Label("StartTxt", TypeEtc.e_ReviewText, Regular(28), 456, lines: 3).AtTop(268),
            PushButton("List0", TypeEtc.e_ReviewBtn, Tone.Green, 400).TextNamed("BtnTxt").AtBottom(44),
            CloseButton("CloseBtn")))
        .WithView<ReviewRewardView>();
}
