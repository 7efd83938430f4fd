/*
 * Builds the node tree of the screen on which a stage of a course is chosen. Make puts the tree
 * together and adds the view that drives it; the private methods each return one piece, and Make
 * decides where it goes and how it enters. Animation clips find their nodes by name or path below
 * the animated node, so a node and the clips that mention it have to be renamed together. What
 * depends on the player's progress starts empty or in a neutral state here.
 */
using com.outgame.single.stageselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>The stages of a course, around the place where the selected stage is shown as a model.</summary>
static class StageListScreen
{
    /// <summary>
    /// Number sprites are drawn for 1 to 9 and stored from index 0, so the sprite of course n is at
    /// n - 1. A higher course number needs a higher limit here.
    /// </summary>
    const int MostCourses = 9;
    const float CellWidth = 112, CellHeight = 142;

    [Template(scene.SingleStageSelect.PrefabName)]
    public static Node Make()
    {
        // The tiles on the right follow each other in steps of 124: 308, 432 and 556, which is the
        // tour area's height of 116 and a gap of 8. That area has an in and out animator of its
        // own instead of an entrance. The cells begin 168 above the bottom and are 142 high, so
        // they end at 310, below the records and the item switch at 344.
        var root = ScreenRoot(Stretch("CanvasGroupRoot").With(new WidgetGroup()).WithChildren(
            TitleRow(
                Pennant("", "", 290).TextNamed("TextSceneTitle"),
                Sticker("ImageExtraAreaIcon", "island", Palette.Turf, 64).SwitchedOff().At(300, 110).Enters(Entrance.Pop),
                BlankButton("ButtonRanking", Tone.White, 200, 88, 24,
                    Sticker("", "ranking", Palette.Attention, 52).AtLeft(14), Label("", TypeSingle.e_StageRank, Heavy(22).Muted, 60).AtLeft(68),
                    Label("TextButtonRanking", "", Heavy(28), 66).AtRight(6)).AtTopRight(24, 104).Enters(Entrance.Rise)),
            CoursePanel().AtTop(208).Enters(Entrance.Rise),
            Tile("ButtonScoreboard", Sticker("", "list-numbers", Palette.Shallows), TypeSingle.e_StageScoreboardBtn, width: 104)
                .AtTopRight(24, 308).Enters(Entrance.FromRight),
            Tile("ButtonSuperPlayList", Sticker("", "monitor-play", Palette.Stop), TypeSingle.e_StageReplaysBtn, width: 104)
                .WithChildren(Badge("ImageBadgeSuperPlay").Hidden()).AtTopRight(24, 432).Enters(Entrance.FromRight),
            Area("AnimatorBadgeTour", 104, 116).AtTopRight(24, 556).WithAnimator(Motions.InOut())
                .WithChildren(Tile("ButtonTour", Sticker("", "medal", Palette.Gem), TypeSingle.e_StageTourBtn, width: 104)),
            Records().AtBottomLeft(24, 344).Enters(Entrance.Rise),
            ItemSwitch().AtBottomRight(24, 344).Enters(Entrance.Rise),
            Row("cells", 12, [.. Enumerable.Range(1, dna.SingleConfig.defaultStageCount).Select(Cell)]).AtBottom(168).Enters(Entrance.Rise)));
        // The view comes last because it takes its scene animator from the finished root, which
        // has to carry one by then.
        return root.WithView(new OutGameSingleStageSelectView
        {
            AnimatorScene = root.Get<Animator>(),
            SpriteCourseNumbers = [.. Enumerable.Range(1, MostCourses).Select(number => Lettering.Draw($"{number}", 36, "#FFFFFF", rim: false))],
        });
    }

    /// <summary>A patch of mown turf.</summary>
    public static RectNode Turf(string name, float width, float height) => Picture(name, Shapes.Draw($"""
        {Shapes.Box(0, 0, width, height, 16, Palette.Turf)}
        <path d="M24 0h16l-14 {height}h-10Z M{(int)width - 32} 0h16l-14 {height}h-16Z" fill="{Shapes.Hex(Palette.TurfStripe)}"/>
        """, width, height), width, height);

    /// <summary>
    /// The three emblems overlap, so the panel is readable only while a state of CourseMode shows
    /// one of them. The course number is 44 wide and starts at 142, which centres it on the emblem
    /// of 56 at 136; no state touches it. The two scores are 168 wide, so 12 and 192 from the right
    /// leave a gap of 12.
    /// </summary>
    static RectNode CoursePanel() => Card("", 592, 76).WithChildren(
        Area("AnimatorStarCourseMode", 216, 72).AtLeft(12).Shifted(down: -2).WithChildren(
            Label("TextCourse", "", Heavy(32), 128).AtLeft(4),
            Turf("normal", 56, 56).AtLeft(136), Plate("extra", 56, 56, 16, Palette.Gem).AtLeft(136),
            Picture("ImageCourseNumber", null, 44, 44).AtLeft(142), Treasure("star", "star", 52).AtLeft(160))
            .WithStates(CourseMode(View.kCourseModeNormal, "normal"), CourseMode(View.kCourseModeExtra, "extra"),
                CourseMode(View.kCourseModeStar, "star")),
        Score(TypeSingle.e_StageYourScore, "TextYourScore").AtRight(192),
        Score(TypeSingle.e_StageCourseRecord, "TextWorldRecordCourseScore").AtRight(12));

    /// <summary>
    /// A still pose for one mode. It writes the text's place and the activity of all three emblems,
    /// so the result does not depend on the mode before. The second argument has to be one of the
    /// three names below, or every emblem is hidden.
    /// </summary>
    static AnimatorState CourseMode(string state, string shown)
    {
        var isStar = shown == "star";
        // The star starts further right than the other emblems, so the text may be wider. Its
        // position is that of its middle: 4 + 128 / 2 = 68 and 4 + 148 / 2 = 78 both keep the left
        // edge at 4. Change width and position together.
        var clip = new Clip(Time.Step).Hold("TextCourse", Width, isStar ? 148 : 128).Hold("TextCourse", AnchoredX, isStar ? 78 : 68);
        foreach (var piece in (string[])["normal", "extra", "star"]) clip.Hold(piece, Active, piece == shown ? 1 : 0);
        return new(state, clip);
    }

    /// <summary>
    /// The words and the number fill 8 + 84 + 64 + 8 = 164 of the 168 units, so a wider number has
    /// to take its room from the words.
    /// </summary>
    static RectNode Score(Words whose, string name) => Well("", 168, 52).Shifted(down: -2)
        .WithChildren(Label("", whose, Heavy(22).Muted.Right, 84).AtLeft(8), Label(name, "", Heavy(32), 64).AtRight(8));

    /// <summary>
    /// Each of the two rows is 36 high and is moved 18 from the middle, so they touch without
    /// overlapping. The "target" area is beside the animated node, not in it, so the rows' animator
    /// does not affect it.
    /// </summary>
    static RectNode Records() => Plate("records", 384, 88, 24, Palette.Ink).WithChildren(
        Stretch("AnimatorWorldRecordStage").WithAnimator(Motions.InOut()).WithChildren(
            Record("crown-fill", Palette.Attention, TypeSingle.e_StageRecord, "TextWorldRecordStage").Shifted(down: -18),
            Record("flag-pennant-fill", Palette.Stop, TypeSingle.e_StageTarget, "TextTargetRecordStage").Shifted(down: 18)),
        // Where a lesson points at the target: between the words and the numbers, so that the arrow covers neither.
        Area("target", 24, 8).Shifted(88, 32));

    /// <summary>
    /// Two nodes get their names from the last argument: "TextTargetRecordStage" gives
    /// "TextTargetRecordStageNumber" for the stage and "TextTargetRecordStageScore" for the shots.
    /// </summary>
    static RectNode Record(string icon, Colour colour, Words what, string name) => Area("", 384, 36).WithChildren(
        Icon("", icon, colour, 28).AtLeft(18),
        Area("", 260, 36).AtLeft(58).With(new Sentence()).WithChildren(
            Label("", TypeCommon.e_CommonStage, Regular(22).White, 90), Label($"{name}Number", "", Regular(22).White, 28),
            Label("", what, Regular(22).White, 148)),
        Label($"{name}Score", "", Heavy(28).White.Right, 48).AtRight(24));

    /// <summary>
    /// Both slides lead to "rest", which has no clip because it has to serve the switched-on and
    /// the switched-off position alike. "off" is a slide from 0 to 0, which sets the switched-off
    /// pose without movement.
    /// </summary>
    static RectNode ItemSwitch()
    {
        return BlankButton("ButtonItemSelectOnOff", Tone.White, 192, 88, 24,
            Sticker("", "backpack", Palette.Attention, 56).AtLeft(14),
            Pill("AnimatorItemSelectOnOff", 104, 60, "#C9D5E5").AtRight(10)
                .WithChildren(Pill("on", 104, 60, Palette.Go), Picture("knob", Shapes.Knob, 52, 52))
                .WithStates(new("off", Slide(0, 0)), new("rest"), new("ui_in", Slide(0, 1)) { Next = "rest" },
                    new("ui_out", Slide(1, 0)) { Next = "rest" }));

        // Here 0 is off and 1 is on. The knob goes from 0 * 44 - 22 = -22 to 1 * 44 - 22 = 22;
        // with half its width, 26, it reaches 48 and stays 4 inside the pill's end at 52.
        static Clip Slide(float from, float to) => new Clip(0.15f)
            .Move("on", Alpha, (0, from), (0.15f, to)).Move("knob", AnchoredX, (0, from * 44 - 22), (0.15f, to * 44 - 22));
    }

    /// <summary>
    /// The shot count and the "next" marker share the strip 7 above the bottom, so whoever drives
    /// the cell has to choose between them. Later children lie on top: the lock covers the card's
    /// content, while the stage number and the focus ring stay above the lock.
    /// </summary>
    static RectNode Cell(int number)
    {
        // The ring is 9 thick and is inset by -9, so it lies just outside the card. Its white
        // stroke covers 0 to 9 and the yellow one 3 to 9, which leaves a white edge of 3. Borders
        // of 34 in a drawing of 70 leave 2 units in the middle to stretch.
        var focus = Area("ImageFocusEffect").Inset(-9).With(IgnoreTouches(Sliced(Shapes.Sliced("""
            <rect x="4.5" y="4.5" width="61" height="61" rx="28.5" fill="none" stroke="#FFFFFF" stroke-width="9"/>
            <rect x="6" y="6" width="58" height="58" rx="27" fill="none" stroke="#FFC233" stroke-width="6"/>
            """, 70, 70, new(34, 34, 34, 34)), Colour.White)));
        // Made ahead because it is needed twice: as a child of the shot count, and by the unit
        // that follows it.
        var score = Label("TextScore", "", Heavy(22), 30);
        return Area($"CellViews{number}", CellWidth, CellHeight).With(new LiftedByFocus { Mark = focus.Get<Image>() }).WithChildren(
            Card("ButtonRoot", CellWidth, CellHeight).AsButton().WithChildren(
                Turf("", 100, 60).AtTop(6),
                Area("stars", 80, 40).AtTop(67).WithChildren(Star("AnimatorStarLeft", -20), Star("AnimatorStarRight", 20)),
                Area("ShotCountGroup", CellWidth, 30).AtBottom(7).With(new Sentence { Alignment = 0.5f })
                    .WithChildren(score, Unit("", TypeCommon.e_Common_Shot_Count, score, Heavy(22), 70)),
                Pill("NextMarker", 84, 30, Palette.Stop).AtBottom(7).WithChildren(Label("", TypeSingle.e_StageNextMark, Heavy(22).White, 80)),
                Lock(), Label("TextStageNumber", "", Heavy(40).Outlined, 100).AtTop(6), focus))
            .WithView<OutGameSingleStageSelectCellView>();
    }

    /// <summary>
    /// The pale star stays as an empty place; only the star on top of it has the name and the
    /// animator. The fade takes 0.1 seconds, but the clip lasts 0.3 so that shrinking from double
    /// size can finish.
    /// </summary>
    static RectNode Star(string name, float right) => Picture("", Art.Icon("star-fill"), 38, 38, "#D3DEEC").Shifted(right)
        .WithChildren(Treasure(name, "star", 40).WithAnimator(Motions.InOut(
            Motions.Fade(0, 1, 0.1f, length: 0.3f).Move("", Scale, (0, 2), (0.3f, 1, Ease.Back)), Motions.Fade(1, 0, Motions.OutSeconds))));

    /// <summary>The cover of a locked stage. When the stage is unlocked, its padlock shakes and bursts.</summary>
    static RectNode Lock()
    {
        // The count and the piece around it are made first because ShownByText below refers to
        // both.
        var count = Label("TextStarCount", "", Heavy(22).Muted.Left, 40).AtRight(0);
        var starsNeeded = Area("", 72, 30).AtBottom(7).WithChildren(Treasure("", "star", 28).AtLeft(2), count);
        // The cover stays opaque until 0.15 seconds after the burst and is gone when the clip
        // ends, so PadlockBurst.Ends has to be later than PadlockBurst.Bursts + 0.15.
        var opens = new Clip(PadlockBurst.Ends).BurstPadlock("lock").Move("", GroupAlpha, (PadlockBurst.Bursts + 0.15f, 1), (PadlockBurst.Ends, 0));
        // Coming in is a pose of one step, without a fade. It also sets the padlock's alpha to 1,
        // so a cover that is shown again does not depend on what the opening clip left there.
        return Area("AnimatorLock", CellWidth, CellHeight)
            .With(IgnoreTouches(Sliced(Shapes.Slab(Tone.Locked), Colour.White)))
            .With(new ShownByText { Source = count.Get<Text>(), Content = "0", Piece = starsNeeded })
            .WithChildren(Plate("", 100, 60, 16, "#C3D2E6").AtTop(6), starsNeeded, PadlockBurst.Make("lock", 40).AtTop(69))
            .WithAnimator(Motions.InOut(Motions.Fade(1, 1, Time.Step).Hold("lock/padlock", GroupAlpha, 1), opens));
    }
}
