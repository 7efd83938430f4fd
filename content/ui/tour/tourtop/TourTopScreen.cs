/*
 * Builds the frame of the tour's top screen, with an empty area into which the pages go. The
 * animator of the root slides that area out to one side and sets it back to the middle, while the
 * title, arrows, best day and menu stay where they are. Make hands the same animator to the view,
 * which can then fire the slide triggers. The bunting is computed as vector text.
 */
using com.outgame.tour.top;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeTour;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The frame around the pages of the tours: bunting, arrows, the player's best day and the four menu tiles.</summary>
static class TourTopScreen
{
    /// <summary>
    /// Taken from the view's member, so that the node, the clips' path and the member keep one
    /// name.
    /// </summary>
    const string Pages = nameof(OutGameTourTopView.BaseRoot);
    const float SlideSeconds = 0.2f;

    [Template(UI.PrefabName)]
    public static Node Make()
    {
        // The pages come early in the list, so that the title, the arrows and the card lie above a
        // page that slides. The badge and the rank tag start hidden.
        var root = ScreenRoot(
            Rays("", 760).AtTop(40).Enters(Entrance.None),
            Picture("", Bunting(), 640, 80).AtTop(194).Enters(Entrance.FromTop),
            Area(Pages, 640, 1136).Enters(Entrance.None),
            Pennant("", e_Tour_Top_Screen_Title, 180, Tone.Purple),
            Pager("PagerLeft", Arrow("LeftBtn", pointsRight: false)).At(24, 384),
            Pager("PagerRight", Arrow("RightBtn", pointsRight: true)).AtTopRight(24, 384),
            BestDay().AtTop(700),
            Row("", 12,
                MenuTile("RuleBtn", "book-open", Palette.Shallows, e_Tour_Top_Screen_Menu_Rule),
                MenuTile("MissionBtn", "target", Palette.Attention, e_Tour_Top_Screen_Menu_Mission)
                    .WithChildren(Badge("MissionNotiIconRTF").Floating().Hidden()),
                MenuTile("RewardBtn", "gift", Palette.Heart, e_Tour_Top_Screen_Menu_Reward),
                MenuTile("RankingBtn", "ranking", Palette.Attention, TypeTour.e_TourTopRankingBtn)
                    .WithChildren(Tag("RankingTag", "", 72, Tone.Purple).TextNamed("RankingNumber").AtTopRight(-4, -14).Floating().Hidden()))
                .AtTop(862))
            .WithStates(
                SlideOut(Menu.TriggerSlideOutR, -640), SlideOut(Menu.TriggerSlideOutL, 640),
                new(Menu.TriggerSlideBack, new Clip(Time.Step).Hold(Pages, Animated.AnchoredX, 0)) { Next = "shown" });
        return root.WithView(new OutGameTourTopView { Tourtop = root.Get<Animator>() });
    }

    /// <summary>A number with its unit, in a hollow.</summary>
    public static RectNode Total(string name, Words unit, float width) => Well("", width, 56).WithChildren(Figure(name, 32, unit));

    static RectNode MenuTile(string name, string icon, Colour tint, Words caption) =>
        Tile(name, Sticker("", icon, tint), caption, width: 139, height: 112);

    /// <summary>
    /// A page is 640 wide, so a shift of 640 either way takes it fully off the screen; the R
    /// trigger moves it to the left. The last key sits at the clip's end, so both follow
    /// SlideSeconds. TriggerSlideBack is the counterpart and sets x to 0 in a single step, without
    /// a visible motion.
    /// </summary>
    static AnimatorState SlideOut(string name, float to) =>
        new(name, new Clip(SlideSeconds).Move(Pages, Animated.AnchoredX, (0, 0), (SlideSeconds, to, Ease.In))) { Next = "shown" };

    /// <summary>An arrow that turns the page. It takes touches only once it has fully appeared.</summary>
    static RectNode Pager(string name, RectNode arrow) => Area(name, 72, 80).Enters(Entrance.None).WithChildren(arrow).WithAnimator(Motions.InOut(
        new Clip(Motions.InSeconds).Hold("", Animated.GroupAlpha, 1).Move("", Animated.GroupTouches, (0.28f, 0), (0.29f, 1))
            .Move("", Animated.Scale, (0, 0.1f), (Motions.InSeconds, 1, Ease.Back)),
        Motions.Fade(1, 0, Motions.OutSeconds).Move("", Animated.Scale, (0, 0.99f), (Motions.OutSeconds, 0.6f))));

    /// <summary>
    /// The two totals cover 132 to 280 and 288 to 492, and the button begins at 512, so longer
    /// numbers have little room to grow.
    /// </summary>
    static RectNode BestDay() => Card("", 592, 144).WithChildren(
        Pill("", 100, 100, Palette.Edge).At(18, 20).WithChildren(
            Pill("", 94, 94, "#FFE3C4"), TextureSlot("UserIcon", 96, 96), OptionContents.Flag("CountryIcon", 34).AtBottomRight(-4, -4)),
        NameLabel("UserNameTxt", Heavy(28).Left, 220).At(136, 18),
        Area("", 140, 40).AtTopRight(88, 18).With(new Sentence { Alignment = 1 })
            .WithChildren(Label("", TypeTour.e_TourTopPlace, Heavy(22).Muted, 70).Shifted(down: 2), Label("RankNumber", "", Heavy(28), 90)),
        Total("ShotNumber", TypeCommon.e_Common_Shot_Count, 148).At(132, 68), Total("ScoreNumber", TypeCommon.e_Common_Tech_Point, 204).At(288, 68),
        BlankButton("ScoreboardBtn", Tone.OnCard, 68, 96, 22, Sticker("", "list-numbers", Palette.Shallows, 44)).AtTopRight(12, 26));

    /// <summary>Two lines of pennants that meet in the middle.</summary>
    static Sprite Bunting()
    {
        // Seven pennants take the four colours in turn and end on white. The second half starts
        // again with the first colour, so no equal colours meet in the middle.
        Colour[] colours = [Palette.Attention, Palette.Heart, Colour.White, Palette.Gem];
        var pennants = string.Concat(Enumerable.Range(0, 7).Select(i =>
        {
            var x = 22 + i * 46;
            // Runs from 3 to -3 and is 0 at the middle pennant, x = 160. The height follows the
            // string: 40 in the middle, then 38, 30 and 18, where the last division drops the
            // fraction (9 / 2 = 4). Six degrees per step tilt each pennant along the string.
            var slope = 3 - i;
            return $"""<path d="M-16 0H16L0 34Z" transform="translate({x} {40 - slope * slope * 2 - slope * slope / 2}) rotate({slope * 6})" """
                + $"""fill="{Shapes.Hex(colours[i % colours.Length])}"/>""";
        }));
        // The string's lowest point is y = 40 at x = 160, which the pennants' heights must match.
        // It runs from -10 to 330, so the outer ends are cut off by the picture and the two halves
        // cross at 320.
        var half = $"""<path d="M-10 6Q160 74 330 6" fill="none" stroke="#FFFFFF" stroke-width="3"/>{pennants}""";
        return Shapes.Draw($"""{half}<g transform="translate(320 0)">{half}</g>""", 640, 80);
    }
}
