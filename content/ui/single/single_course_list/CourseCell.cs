/*
 * Builds the template of one course cell, with all its possible looks stacked in one tree and
 * shown or hidden by alpha. The cell's animator chooses the state of the course, and State derives
 * each clip from the table of visible parts. A second animator on the emblem chooses between a
 * numbered, an extra and a star course, and a third moves the focus ring. The first two meet
 * inside the emblem, where the cell alone controls the locked island.
 */
using com.outgame.single.courseselect;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>One course in the list: a card for each state, an island with its number, and its scores or what unlocks it.</summary>
static class CourseCell
{
    /// <summary>
    /// CourseListScreen sizes the containers of its cells by these too.
    /// </summary>
    public const float Width = 592, Height = 140;

    /// <summary>
    /// This path reaches into the emblem from the cell's animator. Kind leaves this island alone,
    /// so the two animators do not compete for it.
    /// </summary>
    const string LockedIsland = "AnimatorCourseNumber/numbered/locked";

    // The lines of the digits 1 to 4, in a box of 64 by 80 units.
    static readonly string[] figures =
    [
        "M22 25L37 15V65", "M19 24Q22 14 33 15Q46 17 44 30Q42 40 20 64H46", "M19 16H44L30 35Q46 36 46 50Q44 70 18 62", "M40 65V15L15 51H50",
    ];

    /// <summary>The parts that are visible in each state. All others in <see cref="parts"/> are hidden.</summary>
    static readonly Dictionary<string, string[]> states = new()
    {
        [CellView.AnimationTriggerStateNormal] = ["open", "next"],
        [CellView.AnimationTriggerStateClear] = ["open", "silver"],
        [CellView.AnimationTriggerStateComplete] = ["open", "complete", "open/sand", "gold"],
        [CellView.AnimationTriggerStateLock] = ["closed", LockedIsland, "lock/padlock"],
    };

    /// <summary>
    /// Every part named in any state, once each. Static fields are initialised from top to bottom,
    /// so this must stay below the table of states.
    /// </summary>
    static readonly string[] parts = [.. states.Values.SelectMany(shown => shown).Distinct()];

    /// <summary>
    /// The outer node carries the view, the button lies inside it, and the animated card is inside
    /// the button. Paths in the states start at that card.
    /// </summary>
    public static RectNode Make(string name)
    {
        // The plain card is the face of an open course, and "complete" and "closed" are laid over
        // it. The emblem, the padlock, the trophies and the tags follow, so they are drawn above
        // the faces.
        var cell = Card("AnimatorCellState", Width, Height).WithStates([.. states.Select(state => State(state.Key, state.Value)), Release()])
            .WithChildren(
                Face("complete", Tone.Complete), Closed(), Scores(),
                SelectionRing("AnimatorFocusEffect").WithAnimator(Focus()),
                Emblem().At(8, 4), PadlockBurst.Make("lock", 64).AtRight(46).Shifted(down: -4),
                Treasure("silver", "trophy_silver", 52).At(-8, -16).Tilted(8), Treasure("gold", "trophy_gold", 52).At(-8, -16).Tilted(8),
                Tag("ImageBadgeTour", TypeSingle.e_TourBadge, 88, Tone.Purple).At(150, -22).Tilted(6),
                Tag("ImageBadgeSuperPlay", TypeSingle.e_ReplayBadge, 112, Tone.Blue).AtTopRight(120, -20).Tilted(-4),
                // Beside the tour badge of the course below.
                Tag("next", "", 212).AtBottom(-18).Shifted(52).WithChildren(Area("").With(new Sentence { Alignment = 0.5f }).WithChildren(
                    Label("", TypeSingle.e_CourseNextStage, Heavy(22).White, 170), Label("TextNextStageNumber", "", Heavy(22).White, 30))));
        // The view goes on the outermost node, which has the size of the containers in the list.
        return Area(name, Width, Height).WithChildren(Area("ButtonCell", Width, Height).AsButton().WithChildren(cell))
            .WithView<OutGameSingleCourseSelectCellView>();
    }

    /// <summary>
    /// Takes 1 to 4, as many as there are figures; any other number fails on the array index. The
    /// same line is drawn twice, dark at width 23 and then white at 13, which leaves an outline of
    /// 5 units. The dark one is 1.5 lower, so the outline is 3.5 thick above and 6.5 below.
    /// </summary>
    [Template("texture/solo/coursenum_1", 1), Template("texture/solo/coursenum_2", 2)]
    [Template("texture/solo/coursenum_3", 3), Template("texture/solo/coursenum_4", 4)]
    public static Sprite Figure(int number) => Shapes.Draw($"""
        <g fill="none" stroke-linecap="round" stroke-linejoin="round">
          <path d="{figures[number - 1]}" stroke="#22304A" stroke-width="23" transform="translate(0 1.5)"/>
          <path d="{figures[number - 1]}" stroke="#FFFFFF" stroke-width="13"/>
        </g>
        """, 64, 80);

    static RectNode Face(string name, Tone tone) => Stretch(name).With(IgnoreTouches(Sliced(Shapes.Slab(tone), Colour.White)));

    static RectNode Closed() => Face("closed", Tone.Locked).WithChildren(
        Label("TextCourseName", "", Heavy(30).In("#5B6B88").Left, 300).At(164, 24),
        Area("", 320, 32).At(164, 72).With(new Sentence()).WithChildren(
            Label("", TypeSingle.e_CourseLockedClear, Heavy(22).Muted, 80), Label("TextUnlockConditionFront", "", Heavy(22).Muted, 160),
            Label("TextUnlockConditionTargetValue", "", Heavy(22).Muted, 30), Label("", TypeSingle.e_CourseLockedFirst, Heavy(22).Muted, 100)));

    /// <summary>
    /// "sand" has the size and place of the well before it, and covers it when the course is
    /// complete. The three scores are 92 wide and start at 158, 250 and 344, which keeps them
    /// inside the well from 156 to 440.
    /// </summary>
    static RectNode Scores() => Stretch("open").WithChildren(
        Well("", 284, 108).At(156, 14), Well("sand", 284, 108, onCream: true).At(156, 14),
        Score("TextYourScore", Label("", TypeSingle.e_CourseYourScore, Heavy(22).Muted, 92)).At(158, 24),
        Score("TextWorldRecord", Label("", TypeSingle.e_CourseRecord, Heavy(22).Muted, 92)).At(250, 24),
        Score("TextStarCount", Treasure("", "star", 34)).At(344, 24),
        BlankButton("ButtonRanking", Tone.OnCard, 124, 108, 24,
            Sticker("", "ranking", Palette.Attention, 48).Shifted(down: -18), Label("TextRanking", "", Heavy(28), 116).Shifted(down: 26))
            .AtTopRight(16, 14));

    static RectNode Score(string name, RectNode heading) =>
        Area("", 92, 88).WithChildren(heading.Shifted(down: -28), Label(name, "", Heavy(40), 92).AtBottom(2));

    /// <summary>
    /// The night island is drawn over the sunny one and the locked island over both, so a locked
    /// course looks the same whether or not it is an extra one.
    /// </summary>
    static RectNode Emblem() => Area("AnimatorCourseNumber", 140, 132)
        .WithStates(
            Kind(CellView.AnimationTriggerStageNumberNormal, isStar: false, isExtra: false),
            Kind(CellView.AnimationTriggerStageNumberExtra, isStar: false, isExtra: true),
            Kind(CellView.AnimationTriggerStageNumberStar, isStar: true, isExtra: false))
        .WithChildren(
            Stretch("numbered").WithChildren(
                Isle("", IslandLook.Sunny), Isle("night", IslandLook.Night), Isle("locked", IslandLook.Locked),
                Drawing("", "flag", 50).Shifted(42, -18), Picture("ImageCourseNumber", null, 60, 75).Shifted(-12, -10)),
            Stretch("star").WithChildren(
                Isle("", IslandLook.Star), Treasure("", "star", 80).Shifted(down: -16),
                Label("TextStarModeCourse", "", Heavy(22).Outlined, 130).AtBottom(12)));

    static RectNode Isle(string name, IslandLook look) => Picture(name, look.Sprite, 160, 70).Shifted(down: 32);

    /// <summary>
    /// All three alphas are set in each state, so no look remains from the one before. For a star
    /// course the night island does not matter, because its parent is invisible.
    /// </summary>
    static AnimatorState Kind(string name, bool isStar, bool isExtra) => new(name, new Clip()
        .Hold("numbered", Animated.GroupAlpha, isStar ? 0 : 1).Hold("star", Animated.GroupAlpha, isStar ? 1 : 0)
        .Hold("numbered/night", Animated.GroupAlpha, isExtra ? 1 : 0));

    /// <summary>
    /// Sets every part to 1 or 0, so a state does not depend on the one before it. For a locked
    /// course only "closed", the locked island and the padlock get 1. Touches on "open" are
    /// switched separately, because an invisible group could still catch taps meant for the cell,
    /// through its ranking button.
    /// </summary>
    static AnimatorState State(string name, string[] shown) => new(name, parts
        .Aggregate(new Clip(), (clip, part) => clip.Hold(part, Animated.GroupAlpha, shown.Contains(part) ? 1 : 0))
        .Hold("open", Animated.GroupTouches, shown.Contains("open") ? 1 : 0));

    /// <summary>
    /// Plays the change from locked to normal, and ends with the parts that the normal state shows,
    /// so that the handover is not visible.
    /// </summary>
    static AnimatorState Release()
    {
        // The faces cross-fade from 0.55 to 0.80 seconds. The end must stay before
        // PadlockBurst.Ends, at 1.05, because "next" fades in between the two.
        const float from = PadlockBurst.Bursts, to = from + 0.25f;
        var clip = new Clip(PadlockBurst.Ends).BurstPadlock("lock")
            .Move("closed", Animated.GroupAlpha, (from, 1), (to, 0)).Move(LockedIsland, Animated.GroupAlpha, (from, 1), (to, 0))
            .Move("open", Animated.GroupAlpha, (from, 0), (to, 1)).Move("next", Animated.GroupAlpha, (to, 0), (PadlockBurst.Ends, 1));
        // The clip does not switch the touches of "open". The normal state does that when it
        // follows.
        return new(CellView.AnimationTriggerStateRelease, clip) { Next = CellView.AnimationTriggerStateNormal };
    }

    /// <summary>
    /// Adds a third motion to the usual coming and going: a short push for a ring that is already
    /// visible.
    /// </summary>
    static AnimatorController Focus()
    {
        var comes = Motions.Fade(0, 1, Motions.OutSeconds, Motions.InSeconds).Move("", Animated.Scale, (0, 1.04f), (Motions.InSeconds, 1, Ease.Back));
        var focus = Motions.InOut(comes, Motions.Fade(1, 0, Motions.OutSeconds));
        // The alpha stays at 1 while the ring swells to 1.04 and returns, so it does not blink.
        var push = Motions.Fade(1, 1, Motions.InSeconds).Move("", Animated.Scale, (0, 1), (0.1f, 1.04f), (Motions.InSeconds, 1));
        // Relies on a state called "shown" in the controller that InOut makes.
        focus.Layers[0].Add(new(CellView.AnimationTriggerFocusOn, push) { Next = "shown" });
        return focus;
    }
}
