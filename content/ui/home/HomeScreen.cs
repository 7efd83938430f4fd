/*
 * Builds the node tree of the home screen and its animation states, and attaches OutgameHomeView
 * to it. Make lays out the whole screen and calls the other methods for its parts. The two pages
 * lie on top of each other in "ContentXx", whose states show one and hide the other, so the names
 * given to Page must match those given to Turning.
 */
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeHome;
using static view.OutgameHomeView;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The home screen: one island for each page between two arrows, a ribbon above, and the five menu tiles below.</summary>
static class HomeScreen
{
    [Template(com.outgame.home.UI.PrefabName)]
    public static Node Make() => ScreenRoot(Area("page", 640, 1136).Enters(Entrance.None).WithChildren(
        Rays("", 760).AtTop(220),
        Area("ContentXx", 640, 460).AtTop(360).Enters(Entrance.Rise).WithChildren(SinglePage(), TourPage()).WithStates(
            new("empty"), Turning(kContentAnimSingleIn, "single", "tour"), Turning(kContentAnimTourIn, "tour", "single"),
            new(kUiOut, new Clip(Time.Step)) { Next = "empty" }),
        TitleRow(
            Ribbon("title", "", 252, height: 84, size: 46).TextNamed("TitleTxt").AtTop(116),
            RoundButton("RouletteBtn", Treasure("", "wheel", 80), 96).At(24, 116).Enters(Entrance.Pop),
            RoundButton("PresentBtn", Treasure("", "gift", 68), 96).AtTopRight(24, 116).Enters(Entrance.Pop).WithChildren(
                Pill("", 122, 34, Palette.Ink).AtBottom(-16).Floating().Hidden().WithChildren(Label("PresentBtnTxt", "", Heavy(22).White, 118)))),
        Label("ContentTxt", "", Regular(28), 440, lines: 2).AtTop(252).Enters(Entrance.Rise),
        Bubble().AtTop(366),
        Arrow("HomeArrowL", false).At(24, 576).Enters(Entrance.Pop), Arrow("HomeArrowR", true).AtTopRight(24, 576).Enters(Entrance.Pop),
        Dots().AtTop(800),
        Row("menu", 4,
            Menu("Info", "megaphone", Palette.Stop, e_Home_Sub_NewsBtn), Menu("Mission", "target", Palette.Attention, e_Home_Sub_MissionBtn),
            Menu("Profile", "user-circle", Palette.Shallows, e_Home_Sub_ProfileBtn), Menu("Remuneration", "gift", "#FF5A7F", e_Home_Sub_GiftBtn),
            Menu("Option", "gear-six", "#B7A2FF", e_Home_Sub_OptionBtn)).AtTop(856).Enters(Entrance.Rise)))
        .WithView<OutgameHomeView>();

    /// <summary>
    /// The character is 220 wide and stands at 210, so its middle is at 210 + 110 = 320, half of
    /// the page's 640. It gets no hop delay and therefore does not hop.
    /// </summary>
    static RectNode SinglePage() => Page("single",
        Drawing("", "palm", 250).Mirrored().At(8, 4), Drawing("", "flag", 150).At(420, 60), Character(1001, 220).At(210, 138));

    /// <summary>
    /// The characters' middles are at 126 + 64 = 190 and 386 + 64 = 450, each 130 from the centre,
    /// and their turns of 20 and -20 make them face each other. A delay of 0 still means hopping;
    /// 0.45 puts the second out of step.
    /// </summary>
    static RectNode TourPage() => Page("tour",
        Treasure("", "trophy_gold", 190).At(225, 122),
        Character(1004, 128, 20, 0).At(126, 216), Character(1005, 128, -20, 0.45f).At(386, 216));

    /// <summary>
    /// Turning fades and scales the outer area, which it finds by name, while the inner one bobs
    /// and carries the island and the things along together. The island comes first so that the
    /// things stand in front of it.
    /// </summary>
    static RectNode Page(string name, params RectNode[] things) => Area(name, 640, 460).WithChildren(
        Area("", 640, 460).Idles(Idle.Bob).WithChildren([Drawing("", "island", 572).AtTop(212), .. things]));

    /// <summary>
    /// The hidden page is held at alpha 0 while the other fades in within 0.1 seconds and grows
    /// from 0.85 to full size, slightly overshooting.
    /// </summary>
    static AnimatorState Turning(string state, string shown, string hidden) => new(state, new Clip(Motions.InSeconds)
        .Hold(hidden, Animated.GroupAlpha, 0).Move(shown, Animated.GroupAlpha, (0, 0), (0.1f, 1))
        .Move(shown, Animated.Scale, (0, 0.85f), (Motions.InSeconds, 1, Ease.Back)));

    /// <summary>A gold speech bubble, with a tag for a second text above it.</summary>
    static RectNode Bubble()
    {
        var shape = Shapes.Draw("""
            <path d="M32 3H228a27 27 0 0 1 0 54H146L130 77L114 57H32a27 27 0 0 1 0-54Z" fill="#FFC233" stroke="#FFFFFF" stroke-width="5"
                  stroke-linejoin="round"/>
            """, 260, 82);
        // The scale waits at 0.01 until 0.15 seconds and reaches 1 at 0.45. Both badge states
        // share this clip.
        var comes = Motions.Fade(0, 1, 0.1f, 0.45f).Move("", Animated.Scale, (0, 0.01f), (0.15f, 0.01f), (0.45f, 1, Ease.Back));
        return Area("BadgeBase", 260, 82).WithChildren(
            Picture("", shape, 260, 82).Tilted(3).WithChildren(Label("Badge1Txt", "", Heavy(26), 236).AtTop(11)),
            Tag("second", "", 236, Tone.Purple).TextNamed("Badge2Txt").AtTop(-32).Shifted(right: 40).Tilted(-2).Hidden())
            .WithStates(
                new("hidden", Motions.Hidden) { Triggers = [kBadgeAlertOut, kBadgeCalendarOut] },
                    new(kBadgeAlertIn, comes), new(kBadgeCalendarIn, comes));
    }

    static RectNode Dots()
    {
        // Both dots and the row need the same group, so it is made before them.
        var group = new ToggleGroup();
        return Row("", 0, Dot("HomeSelectBtn01", true), Dot("HomeSelectBtn02", false)).With(group);

        RectNode Dot(string name, bool isOn)
        {
            // The white mark is wider than the dark dot and comes after it, so it covers the dot
            // of the current page.
            var mark = Pill("", 48, 20, Colour.White);
            return Area(name, 52, 56).With(TouchArea(), new Toggle { Mark = mark.Get<Image>(), IsOn = isOn, Group = group })
                .WithChildren(Pill("", 20, 20, Palette.Ink.WithAlpha(0.3f)), mark);
        }
    }

    /// <summary>
    /// The kind becomes part of three names: "Info" gives "CommonSubMenuInfoBtn",
    /// "SubMenuInfoBtnTxt" and "CommonSubMenuNotificationInfoImage". Five tiles of 116 with four
    /// gaps of 4 take 596 of the screen's 640 units.
    /// </summary>
    static RectNode Menu(string kind, string icon, Colour tint, Words caption) =>
        Tile($"CommonSubMenu{kind}Btn", Sticker("", icon, tint), caption, width: 116).TextNamed($"SubMenu{kind}BtnTxt")
            .WithChildren(Badge($"CommonSubMenuNotification{kind}Image").Floating().Hidden());
}
