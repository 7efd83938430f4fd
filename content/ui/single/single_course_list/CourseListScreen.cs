/*
 * Builds the course list of one area: the title, the button that changes the mode, the summary
 * card and four empty containers. A single hidden cell from CourseCell is the template for the
 * courses. Make sets the order of the canvas and adds a group to the root before it attaches the
 * view, which receives that group and the animator.
 */
using view.common;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The course list of an area: its title, a card with its stars and trophies, and places for four courses.</summary>
static class CourseListScreen
{
    /// <summary>
    /// The containers are named from CellContainer1 to CellContainer4, and CourseCell.Figure has
    /// digits for the same range.
    /// </summary>
    const int Courses = 4;

    [Template(scene.SingleCourseSelect.PrefabName)]
    public static Node Make()
    {
        // Containers start every 158 units, which leaves 18 between cells of 140: at 356, 514, 672
        // and 830. The fourth reaches down to 970 and so covers the boat and the rocks. The
        // scenery must come before the containers in this list to be drawn behind them.
        var root = ScreenRoot([
            Pennant("title", "", 356).TextNamed("TextTitle"),
            Area("ChangeModeObject", 248, 88).AtTopRight(24, 104).WithChildren(
                BlankButton("ButtonChangeMode", Tone.White, 248, 88, 24,
                    Picture("AreaTypeImage", null, 48, 48).AtLeft(14), Label("AreaTypeName", "", Heavy(22), 176).AtRight(8)),
                Badge("NewAreaNotification")),
            Summary().AtTop(208),
            // The sea below a short list. A fourth course covers it.
            Drawing("", "sailboat", 110).At(90, 850).Idles(Idle.Bob), Drawing("", "rocks", 90).At(250, 930),
            Island("", 230).At(370, 886).WithChildren(
                Drawing("", "palm", 86).AtTop(-62).Shifted(-40), Drawing("", "flag", 40).AtTop(-34).Shifted(50)),
            .. Enumerable.Range(0, Courses).Select(i => Area($"CellContainer{i + 1}", CourseCell.Width, CourseCell.Height).AtTop(356 + i * 158)),
            CourseCell.Make("CellTemplate").Enters(Entrance.None).Hidden()]);
        root.Get<Canvas>().Order = (int)rna.OutGame.Priority.StartContents;
        // The view needs this same group as its CanvasGroupRoot, so it is made here and kept in a
        // variable.
        var group = root.Add(new WidgetGroup());
        return root.WithView(new OutGameSingleCourseSelectView { CanvasGroupRoot = group, AnimatorRoot = root.Get<Animator>() });
    }

    [Template("texture/solo/common_icon_normal")]
    public static Sprite NormalAreaIcon() => Art.Sticker("island", Palette.Turf);

    /// <summary>
    /// The same drawing and colour as "ExAreaIconImage" in the summary; change them together.
    /// </summary>
    [Template("texture/solo/common_icon_extra")]
    public static Sprite ExtraAreaIcon() => Art.Sticker("moon-stars", Palette.Attention);

    /// <summary>
    /// As wide as a course cell, so their edges line up. The trophies are 72 wide and shifted by 36
    /// to either side, so they touch in the middle. "EventOverframe" is hidden at first and
    /// occupies the right end of the card, where the reward button also lies.
    /// </summary>
    static RectNode Summary() => Card("", 592, 126).WithChildren(
        Area("TrophyPositionRoot", 156, 98).At(12, 12).WithChildren(
            Plate("AnimatorTrophyModeChange", 156, 98, 18, Colour.Clear)
                .WithStates(Backing("trophy_normal", Colour.Clear), Backing("trophy_ex", "#41457F")),
            Picture("TrophyViewL", null, 72, 72).Shifted(-36).With(new TrophyView()),
            Picture("TrophyViewR", null, 72, 72).Shifted(36).With(new TrophyView())),
        Well("EventOverframe", 168, 98).At(10, 12).Hidden().WithChildren(
            Label("TextEventDuration", "", Heavy(22).Muted, 160).AtTop(10),
            Label("TextEventRemainTime", "", Heavy(22), 160, lines: 2).AtBottom(2),
            Label("TextEventStartDate", "", Heavy(22).Right, 76).At(0, 49), Label("TextEventEndDate", "", Heavy(22).Left, 76).AtTopRight(0, 49)),
        Sticker("ExAreaIconImage", "moon-stars", Palette.Attention, 44).At(-8, -12),
        Treasure("", "star", 46).At(186, 14),
        Area("", 140, 56).At(242, 8).With(new Sentence()).WithChildren(
            Label("TextStarUserValue", "", Heavy(40), 60), Label("", "/", Heavy(26).Muted, 20).Shifted(down: 4),
            Label("TextStarTargetValue", "", Heavy(26).Muted, 50).Shifted(down: 4)),
        Sticker("ImageBadgeClearAllCourse", "flag-pennant", Palette.Stop, 34).At(372, 22),
        Sticker("ImageBadgeCollectAllStar", "crown", Palette.Attention, 34).At(406, 22),
        Progress("SliderCollectStarProgress", 252, Tone.Gold).At(188, 70),
        Tile("ButtonReward", Treasure("", "gift", 50), TypeSingle.e_CourseRewardBtn, Tone.Gold, 124, 102).AtTopRight(16, 12));

    /// <summary>
    /// The empty path means the plate itself. A single key at 0 sets the colour at once, without a
    /// fade.
    /// </summary>
    static AnimatorState Backing(string name, Colour colour) => new(name, new Clip().Move("", Animated.Colour, (0, colour)));
}
