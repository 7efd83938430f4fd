/*
 * Builds the node tree of the footer in one expression, with the shore first and the buttons after
 * it inside the safe area. Make wraps the back button, the character button and the two pieces of
 * Centre in Popping, which gives each an animator of its own, so they can come and go apart from
 * one another. Popping copies the size of its piece when it is called, so a piece must have its
 * final size before it is wrapped. The views are attached last, once the parts below them exist.
 */
using com.outgame.basic;
using Zarvo.Engine;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>The footer: a beach with the back button, the large green button and the player's character.</summary>
static class FooterBar
{
    /// <summary>How many pieces of shore stand side by side, enough for a screen in landscape.</summary>
    const int ShorePieces = 5;

    /// <summary>
    /// The corner positions are set on the result of Popping, not on the button inside it, so the
    /// scale motion and the placing act on the same wrapper.
    /// </summary>
    [Template(Footer.PrefabName)]
    public static Node Make() => CanvasRoot(
        Shore(),
        SafeArea("safe", Area("bar", 640, 148).AtBottom(0).WithChildren(
            Popping("AnimatorbuttonBackRoot", RoundButton("ButtonBack", "arrow-left", 96).Sounds(Role.Cancel)).AtBottomLeft(24, 24),
            Popping("AnimatorbuttonCharacter", CharacterButton("ButtonCharacter", "RawImageCharaIcon")).AtBottomRight(24, 24),
            Centre().AtBottom(16))))
        .WithView<COMOutGameBasicFooterView>();

    /// <summary>
    /// The range is -2 to 2, which puts the centres at -1280, -640, 0, 640 and 1280. A piece is 641
    /// wide but the step is 640, so neighbours overlap by one unit and show no seam. An even count
    /// would sit off centre: 4 gives -2 to 1.
    /// </summary>
    public static RectNode Shore() => Area("shore", 640, 141).AtBottom(0).WithChildren(
        [.. Enumerable.Range(-ShorePieces / 2, ShorePieces).Select(place => Drawing("", "shore", 641).Shifted(right: place * 640, down: 0.5f))]);

    /// <summary>
    /// The sticker and the texture slot share the pill, and the sticker starts hidden. The given
    /// name goes to the button and the icon name to the slot.
    /// </summary>
    public static RectNode CharacterButton(string name, string iconName) => RoundButton(name,
        Pill("", 82, 82, "#FFE9CF").WithChildren(
            Sticker("CharaIconStandIn", "smiley", Palette.Attention, 60).Hidden(), TextureSlot(iconName, 88, 88)), 96);

    /// <summary>
    /// This part carries its own view besides that of the footer. The button and the countdown are
    /// wrapped separately, so one can leave while the other stays.
    /// </summary>
    static RectNode Centre() => Area("FooterCenterButton", 336, 132).WithChildren(
        Popping("AnimatorButtonCenter", MainButton("ButtonCenter", "").TextNamed("ApplicationTextButtonCenter").WithChildren(
            Treasure("EnergyInfiniteIcon", "heart", 64).At(-12, -18).Tilted(8).Hidden()
                .WithChildren(Icon("", "infinity", Colour.White, 34).Shifted(down: -3)))),
        Popping("AnimatorCountDown", TimerPill("", 168).TextNamed("TextTimeNumber")).AtBottom(-2))
        .WithView<COMOutGameBasicFooterCenterButtonView>();

    /// <summary>A piece that stays hidden until its own "ui_in", when it pops up.</summary>
    static RectNode Popping(string name, RectNode piece) => Area(name, piece.Size.X, piece.Size.Y).WithChildren(piece).WithAnimator(Motions.InOut(
        Motions.Fade(0, 1, Motions.OutSeconds, Motions.InSeconds).Move("", Animated.Scale, (0, 0.6f), (Motions.InSeconds, 1, Ease.Back)),
        Motions.Fade(1, 0, Motions.OutSeconds).Move("", Animated.Scale, (0, 1), (Motions.OutSeconds, 0.8f, Ease.In))));
}
