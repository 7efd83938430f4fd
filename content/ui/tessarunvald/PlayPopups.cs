/*
 * Builds the popups that interrupt play. Four templates return only a body for a popup, while
 * Question builds a whole screen with its own dimmer, panel and title. StartOver and GiveUp supply
 * the same pair of buttons to the pause, continue and retry popups, and each caller places them.
 * Labels without words are filled in later through their node names.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popups that open during play: pause, continue, retry, items, and the question before giving up.</summary>
static class PlayPopups
{
    const string Folder = "ui/popup/content/tessarunvald/";
    /// <summary>
    /// Half is the width of one of two buttons with a gap of 16 between them. If InGameWidth were
    /// 600, Inner would be 536 and Half 260, as 260 + 16 + 260 = 536.
    /// </summary>
    const float Margin = 32, Inner = InGameWidth - 2 * Margin, Half = (Inner - 16) / 2;

    /// <summary>
    /// The large button ends at 168 + 116 = 284, 18 above the lower row. That row ends at 302 + 92
    /// = 394, which leaves the margin of 32 in a body of 426.
    /// </summary>
    [Template(Folder + "content_pause")]
    public static Node Pause() => PopupBody(InGameWidth, 426,
        Label("txt", "", Heavy(30).In(Palette.WallFoot), Inner).AtTop(18),
        Pill("", 170, 54, Palette.WallBand).At(48, 78),
        Label("course_txt", "", Heavy(28), 150).At(58, 85),
        Label("stage_txt", "", Heavy(60).Left, 272).At(234, 62),
        Stretch("footer").WithChildren(
            Area("01_root", Inner, 116).AtTop(168)
                .WithChildren(PushButton("continue_btn", TypeIngame.e_InGameContinueBtn, Tone.Green, Inner, 116, 42, "play-fill")),
            Area("04_root", Half, 92).At(Margin, 302).WithChildren(StartOver()),
            Area("03_root", Half, 92).AtTopRight(Margin, 302).WithChildren(GiveUp("retire_btn"))));

    /// <summary>
    /// Both offers are 306 high and end at 28 + 306 = 334, which is 24 above the lower buttons. The
    /// inner hearts come after the outer ones, so that they overlap them.
    /// </summary>
    [Template(Folder + "content_continue")]
    public static Node Continue() => PopupBody(InGameWidth, 468,
        BlankButton("recovery_one", Tone.OnCream, 196, 306, 24,
            Treasure("", "heart", 112).AtTop(26),
            Label("", TypeIngame.e_InGameContinueOneShot, Heavy(30), 172).AtTop(142),
            Plate("", 164, 80, 20, Tone.OnCard.Face).AtTop(206).WithChildren(
                Icon("", "film-strip-fill", Palette.Ink, 38).AtLeft(14), Label("", TypeIngame.e_InGameContinueVideo, Heavy(28), 100).AtRight(10)))
            .At(Margin, 28),
        BlankButton("recovery_all", Tone.Green, 260, 306, 24,
            Heart(-76, 62, 16), Heart(76, 62, -16), Heart(-29, 36, 6), Heart(29, 36, -6),
            Label("", TypeIngame.e_InGameContinueAllShots, Heavy(32).On(Tone.Green), 236).AtTop(141),
            Plate("ruby_root", 228, 80, 20, Colour.White).AtTop(206).WithChildren(
                Treasure("", "gem", 62).AtLeft(54), Label("number", "", Heavy(48).Left, 92).AtRight(8)))
            .AtTopRight(Margin, 28),
        StartOver().At(Margin, 358),
        GiveUp("negative_btn").AtTopRight(Margin, 358));

    /// <summary>
    /// The height is that of one button between two margins: 32 + 92 + 32 = 156.
    /// </summary>
    [Template(Folder + "content_retry")]
    public static Node Retry() => PopupBody(InGameWidth, 156, StartOver().At(Margin, 32), GiveUp("negative_btn").AtTopRight(Margin, 32));

    [Template(Folder + "content_ingame_item")]
    public static Node Items() => PopupBody(CuteWidth, 290,
        [
            Label("", TypeIngame.e_InGameChooseItems, Regular(28), 456, lines: 2).AtTop(12), .. Enumerable.Range(1, 3).Select(ItemSlot),
            HeldBalloon(480),
        ]);

    [Template("ui/popup/tessarunvald/item/ingame_popup_dialog")]
    public static Node Question()
    {
        // The ribbon has no entrance of its own because it is inside the panel and grows along
        // with it. Title, text and both button labels start empty and are found by name.
        var root = ScreenRoot(
            Dimmer("", 0.7f),
            Panel("panel", InGameWidth, 380).Enters(Entrance.Grow, 0).WithChildren(
                Ribbon("title", "").TextNamed("popup_common_title_txt").Enters(Entrance.None).AtTop(-44),
                Label("content_root_txt", "", Regular(28), Inner, lines: 3).AtTop(84),
                PushButton("popup_common_btn_no", "", Tone.OnCream, Half).TextNamed("popup_common_btn_no_txt").AtBottomLeft(Margin, 44),
                PushButton("popup_common_btn_yes", "", Tone.Coral, Half).TextNamed("popup_common_btn_yes_txt").AtBottomRight(Margin, 44)));
        // It fits on a screen in landscape without being scaled down.
        root.Get<Canvas>().Scaling = CanvasScale.Constant;
        return root;
    }

    static RectNode Heart(float right, float top, float tilt) => Treasure("", "heart", 76).AtTop(top).Shifted(right).Tilted(tilt);

    static RectNode StartOver() => PushButton("retry_btn", TypeIngame.e_InGameRetryBtn, Tone.OnCream, Half, 92, 28, "arrow-counter-clockwise");

    /// <summary>
    /// The name is a parameter because the pause popup calls this button "retire_btn" and the
    /// others "negative_btn".
    /// </summary>
    static RectNode GiveUp(string name)
    {
        var button = PushButton(name, TypeIngame.e_InGameRetireBtn, Tone.OnCream, Half, 92, 28, "sign-out");
        // Colours every widget on or below the node of the button's first text. The button must
        // therefore contain a text, or the index fails.
        foreach (var widget in button.All<Text>()[0].Node.All<Widget>()) widget.Colour = "#E2403D";
        // Way is the distance from the right half to the middle. The centres of the two buttons
        // are Half + 16 apart, so half of that, to the left, centres this one: with a Half of 260
        // it is -138.
        return button.With(new CentredAlone { Partner = "retry_btn", Way = -(Half + 16) / 2 });
    }

    /// <summary>
    /// Numbers run from 1 to 3 and give "content_01" to "content_03" at -162, 0 and 162. With a
    /// width of 144, that leaves gaps of 18.
    /// </summary>
    static RectNode ItemSlot(int number) => Area($"content_{number:00}", 144, 148).AtTop(112).Shifted(right: (number - 2) * 162).WithChildren(
        Card("btn", 144, 148, Tone.OnCream)
            .WithChildren(SelectionRing("focus_ef"), Area("thumb_img", 120, 120).With(IgnoreTouches(new TextureImage())))
            .WithStates(SlotState("PointerUp", 1, 1), SlotState("Pressed", 1.05f, 1), SlotState("Disabled", 1, 0.4f)));

    /// <summary>
    /// Every state springs from 0.95 to its own scale and also sets the alpha, so that a slot that
    /// leaves "Disabled" becomes opaque again.
    /// </summary>
    static AnimatorState SlotState(string name, float scale, float alpha) =>
        new(name, new Clip(0.15f).Move("", Animated.Scale, (0, 0.95f), (0.15f, scale, Ease.Back)).Hold("", Animated.GroupAlpha, alpha));
}
