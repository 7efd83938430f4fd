/*
 * Builds two banners on one canvas, each with its own animator, so that either can show without
 * the other. Sliding wraps a finished card in two areas: the outer one keeps the place on the
 * screen and fades, the inner one moves. The root has a further animator with the single state
 * "shown", and the view is attached to the root after it.
 */
using com.popup.notification;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>Two cards that slide in: achieved missions over the header, and the offer to share below it.</summary>
static class NotificationBanners
{
    /// <summary>
    /// The first card ends at 8 + 96 = 104, and the second starts at 124, which leaves 20 between
    /// them.
    /// </summary>
    [Template(PopupNotification.PrefabName)]
    public static Node Make() => CanvasRoot(SafeArea("",
        Sliding("CompletionAnimator", Card("ButtonRoot", 592, 96, Tone.Complete).AsButton().WithChildren(
            StickerPlate("", "target", Palette.Attention, 72).At(12, 10),
            Label("TitleText", "", Heavy(26).Left, 440).At(98, 10), Label("AchievementText", "", Regular(22).Left, 440).At(98, 48),
            Icon("", "caret-right", Tone.Gold.Edge, 26).AtRight(18).Shifted(down: -2))).AtTop(8),
        Sliding("ShareAnimator", Card("", 592, 124).WithChildren(
            Label("ShareText", "", Heavy(24).Left, 290, lines: 2).AtLeft(24),
            PushButton("ButtonShare", TypeHome.e_HomeShareBtn, Tone.Blue, 190, 88, 28, "share-network").AtRight(78).Shifted(down: -2),
            CloseButton("ButtonShareClose"))).AtTop(124)))
        .WithAnimator(new() { Layers = { new AnimatorLayer { new("shown") } } })
        .WithView<PopupNotificationUIComponent>();

    /// <summary>
    /// The outer area takes the size of the card, so the card needs its size before the call.
    /// </summary>
    static RectNode Sliding(string name, RectNode card)
    {
        // The fade is over after OutSeconds while the slide runs on to InSeconds. The path "slide"
        // must match the name of the inner area below.
        var comes = Motions.Fade(0, 1, Motions.OutSeconds, Motions.InSeconds)
            .Move("slide", Animated.AnchoredY, (0, 100), (Motions.InSeconds, 0, Ease.Back));
        // Going out is a fade without a move, so the card vanishes where it stands.
        return Area(name, card.Size.X, card.Size.Y).WithChildren(Area("slide").WithChildren(card))
            .WithAnimator(Motions.InOut(comes, Motions.Fade(1, 0, Motions.OutSeconds)));
    }
}
