using com.hud.popup;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>
/// The frames of popups. A frame has either the two buttons for yes and no or the close button, never all three, because their options in
/// <see cref="Frame"/> share bits.
/// </summary>
static class PopupFrames
{
    [Template("ui/popup/frame/popup_frame_cute")]
    public static Node Cute() =>
        ScreenRoot(PanelStack("frame", CuteWidth, Place("HeaderLocale"), Place("ContentLocale"), Answers("NegativeButton", "PositiveButton")))
            .WithView<PopupFrame>("CancelButton", "FooterLocale", "FilterLocale");

    [Template("ui/popup/frame/popup_frame_simple", -14)]
    [Template("ui/popup/frame/popup_frame_separate", -70)]
    public static Node WithCloseButton(int closeButtonTop) =>
        ScreenRoot(PanelStack("frame", SimpleWidth,
            Place("HeaderLocale"), Place("ContentLocale"), Place("FooterLocale"),
            CloseButton("CancelButton").AtTopRight(-4, closeButtonTop).Floating()))
            .WithView<PopupFrame>("PositiveButton", "NegativeButton", "FilterLocale");

    [Template("ui/popup/frame/popup_frame_inpop")]
    public static Node InGame() =>
        ScreenRoot(PanelStack("frame", InGameWidth, Place("HeaderLocale"), Place("ContentLocale")))
            .WithView<PopupFrame>("PositiveButton", "NegativeButton", "CancelButton", "FooterLocale", "FilterLocale");

    [Template(Filter.ResourcePath)]
    public static Node Dimming() =>
        CanvasRoot(Dimmer("")).WithAnimator(Motions.InOut(Motions.Fade(0, 1, 0.1f), Motions.Fade(1, 0, 0.1f)));

    /// <summary>The answers: no on the left, and a wider yes on the right. If there is only one, it is centred.</summary>
    public static RectNode Answers(string no, string yes) => Area("", CuteWidth, 120).WithChildren(Row("", 16,
        PushButton(no, TypeCommon.e_NoBtn, Tone.White, 200).Sounds(Role.Negative), PushButton(yes, TypeCommon.e_YesBtn, Tone.Green, 256)).AtTop(0));

    /// <summary>A place in the frame, as wide as the frame and as high as its content.</summary>
    static RectNode Place(string name) => Stack(name, 0, 0).Inset();
}
