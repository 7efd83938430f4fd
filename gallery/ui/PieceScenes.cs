/*
 * Lays out the shared pieces of Kit on three still screens, so that their looks can be compared: a
 * sheet of single pieces, a home screen and a list of rows. All pairs a name with an action for
 * each screen, and the screen is built when that action runs. Show then adds it to the world and
 * starts its entrance. The figures and texts are samples, and nothing here handles a click.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>Scenes with the pieces that all screens share.</summary>
static class PieceScenes
{
    /// <summary>
    /// Sheet draws these in one row at size 64. Eight of them with seven gaps of 12 take 596, about
    /// as wide as the rows above, so a longer list needs smaller stickers or a second row.
    /// </summary>
    static readonly (string Icon, Colour Tint)[] stickers =
    [
        ("eye", Palette.Shallows), ("flag-pennant", Palette.Stop), ("path", Palette.Turf), ("lightning", Palette.Attention),
        ("first-aid", Palette.Heart), ("timer", "#B7A2FF"), ("binoculars", Palette.Shallows), ("compass", Palette.Turf),
    ];

    /// <summary>
    /// Names handed to Treasure, which Sheet shows in this order in a single row.
    /// </summary>
    static readonly string[] treasures = ["heart", "coin", "gem", "star", "trophy_gold", "trophy_silver", "gift", "wheel"];

    /// <summary>
    /// Makes new scenes at each reading. The lambdas put off the building, so listing the scenes
    /// creates no nodes.
    /// </summary>
    public static IEnumerable<Scene> All =>
        [new("pieces", () => Show(Sheet())), new("pieces home", () => Show(Home())), new("pieces rows", () => Show(Rows()))];

    /// <summary>
    /// The screen must carry an Animator, which the trigger needs; the three callers get theirs
    /// from ScreenRoot.
    /// </summary>
    static void Show(RectNode screen) => World.Add(screen).Get<Animator>().Trigger("ui_in");

    /// <summary>
    /// Rows are sized to one common width: the buttons take 128 + 128 + 108 + 104 + 92 and four
    /// gaps of 8, the cards four times 136 and three gaps of 16, and both make 592, like the tabs.
    /// The figure on the progress bar is separate text, so it has to be kept in step with the value
    /// by hand: 32 of 50 is 0.64.
    /// </summary>
    static RectNode Sheet() => ScreenRoot(
        Stretch("").With(new Image { Colour = "#DDF0FC" }),
        Row("", 8,
            PushButton("play", TypeCommon.e_CommonPlay, Tone.Green, 128, 88, 28), PushButton("", "Collect", Tone.Gold, 128, 88, 28),
            PushButton("", "Share", Tone.Blue, 108, 88, 28), PushButton("", "Later", Tone.White, 104, 88, 28),
            Disabled(PushButton("", "Off", Tone.Green, 92, 88, 28))).AtTop(44),
        Tile("missions", Sticker("", "target", Palette.Attention), "Missions").WithChildren(Badge("")).At(24, 192),
        RoundButton("", "arrow-left", 96).At(152, 198), Arrow("", pointsRight: true).At(264, 210), CloseButton("").At(352, 210),
        Tag("", "NEW", 84).At(446, 204), Tag("", "Tour", 80, Tone.Purple).At(536, 204), Tag("", "Top prize", 140, Tone.Gold).At(462, 254),
        Pennant("", "Islands", 232).At(0, 368), Ribbon("", "Clear!", 240, Tone.Blue, size: 36).At(282, 356),
        Tabs("", 592, onCream: true, ("always", "Always"), ("daily", "Daily"), ("limited", "Limited")).AtTop(506),
        Progress("", 240, value: 0.64f, figure: "32 / 50").At(24, 604), Counter("", "coin", 154, "2450").At(286, 594),
        TimerPill("", time: "02:41:09").At(462, 602),
        Row("", 16,
            Card("", 136, 88).WithChildren(Well("", 108, 54)), Card("", 136, 88).WithChildren(SelectionRing("")),
            Card("", 136, 88, Tone.Complete).WithChildren(Treasure("", "trophy_gold", 56)),
            Card("", 136, 88, Tone.Locked).WithChildren(Treasure("", "padlock", 52))).AtTop(702),
        Row("", 12, [.. treasures.Select(file => Treasure("", file))]).AtTop(842),
        Row("", 12, [.. stickers.Select(each => Sticker("", each.Icon, each.Tint, 64))]).AtTop(916),
        Row("", 8,
            Label("", "72", Heavy(72).Like(Tone.Gold), 104), Label("", "48", Heavy(48).On(Tone.Green), 72),
            Label("", "36", Heavy(36).On(Tone.Blue), 56), Label("", "32", Heavy(32), 56), Label("", "28 body", Regular(28), 120),
            Label("", "22 caption", Heavy(22).Muted, 132)).AtTop(1020));

    /// <summary>
    /// Background and shore are told to enter without movement, and the row of counters comes from
    /// the top, so the pieces arrive over a scene that is already there. That row takes 64 + 188 +
    /// 154 + 160 and three gaps of 8, which is 590 in all; a wider counter has to be paid for by
    /// another.
    /// </summary>
    static RectNode Home() => ScreenRoot(
        Drawing("", "background", 640).Enters(Entrance.None), Rays("").AtTop(290), Drawing("", "shore", 640).AtBottom(0).Enters(Entrance.None),
        Row("", 8, RoundButton("", "house-fill", 64), Counter("", "heart", 188, "12"),
            Counter("", "coin", 154, "2450"), Counter("", "gem", 160, "85"))
            .AtTop(14).Enters(Entrance.FromTop),
        RoundButton("", Treasure("", "wheel", 76), 96).At(24, 116), RoundButton("", Treasure("", "gift", 68), 96).AtTopRight(24, 116),
        Ribbon("", "Courses", 252, height: 84, size: 48).AtTop(110),
        Label("", "Stroll from island to island, one hole after the other.", Regular(28), 400, lines: 2).AtTop(252),
        Island("", 590).AtTop(590).WithChildren(Drawing("", "palm", 250).At(0, -230), Drawing("", "flag", 150).At(380, -170)),
        Arrow("", pointsRight: false).At(24, 576), Arrow("", pointsRight: true).AtTopRight(24, 576),
        Row("", 8,
            Tile("", Sticker("", "megaphone", Palette.Stop), "News"), Tile("", Sticker("", "target", Palette.Attention), "Missions"),
            Tile("", Sticker("", "user-circle", Palette.Shallows), "Profile"), Tile("", Sticker("", "gift", Palette.Heart), "Gifts"),
            Tile("", Sticker("", "gear", "#B7A2FF"), "Options")).AtTop(856),
        MainButton("play", TypeCommon.e_CommonPlay).AtBottom(16));

    /// <summary>
    /// The list holds more than plain rows, so that differing heights and controls are seen
    /// together while scrolling. Its pieces share the width 532: the last two buttons reach it with
    /// 228 + 288 and a gap of 16. One of them carries a text meant to be too long, which shows how
    /// a button copes, so it should not be shortened.
    /// </summary>
    static RectNode Rows() => ScreenRoot(
        Dimmer(""),
        Panel("", 592, 1040).WithChildren(ScrollArea("list", 592, 976, 12,
            MenuRow("", "speaker-high", Palette.Shallows, "Sound and language"), MenuRow("", "question", Palette.Attention, "Help"),
            ListRow("", 532, 138, Tone.OnCream, StickerPlate("", "magnet", Palette.Stop, 96), PushButton("", "Open", Tone.Gold, 128, 88, 28),
                Label("", "Vacuum cup × 3", Heavy(28).Left, 250), Label("", "Daily present", Regular(22).Left, 250),
                Progress("", 240, value: 1, figure: "5 / 5")),
            Card("", 532, 204, Tone.OnCream).WithChildren(
                SliderBar("", value: 0.55f).At(200, 8), Switch("", isOn: true).At(24, 22), Switch("").At(24, 116),
                Choice("", "Hints", isOn: true).At(160, 116), Choice("", "Easy").At(340, 116)),
            Card("", 532, 120, Tone.OnCream).WithChildren(Row("", 12, Field("", "Your name", 240), DropdownList("", 240, "Japan", "Norway"))),
            PushButton("", "Continue", Tone.Green, 472, 112, 40, "play-fill"),
            Row("", 16, PushButton("", "Start over", Tone.OnCream, 228, 88, 28, "arrow-counter-clockwise"),
                PushButton("", "A text that is too long", Tone.Blue, 288, 88)),
            Label("", "Click to tee off!", Heavy(48).Shining, 500)).AtTop(24)));

    /// <summary>
    /// Returns the button it was given, changed in place, so that the call fits inside the nested
    /// layout of Sheet. The node must have a Button.
    /// </summary>
    static RectNode Disabled(RectNode button)
    {
        button.Get<Button>().Interactable = false;
        return button;
    }
}
