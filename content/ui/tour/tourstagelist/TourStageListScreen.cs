/*
 * Builds the screen on which a stage of the tour day is picked: totals and side buttons above, and
 * a row of stage cells below. Make lays out the screen and Stages fills the row with cells that
 * look alike at first. The look of a cell comes from its animator: three resting states show the
 * right parts for locked, open and cleared, and two transitions play once and then pass on to a
 * resting state.
 */
using com.outgame.tour.stagelist;
using view;
using Zarvo.Engine;
using static com.outgame.tour.stagelist.StageScrollView;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeTour;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The stages for one day of a tour, below the place where the selected stage is shown as a model.</summary>
static class TourStageListScreen
{
    /// <summary>
    /// Cells are built up front, numbered 0 to 8, so a tenth stage would have no cell.
    /// </summary>
    const int MostStages = 9;
    const float Pitch = 148, CellWidth = 128, CellHeight = 142;
    /// <summary>
    /// Paths from the cell's root, where the animator sits. They must match the node names in Cell,
    /// or the clips won't find their parts.
    /// </summary>
    const string Next = "stage_btn/next", Played = "stage_btn/played", Stamp = "stage_btn/stamp", Closed = "stage_btn/closed";
    const string Lock = "stage_btn/lock", Padlock = Lock + "/padlock";

    /// <summary>
    /// The parts that a resting state switches. A new part that depends on the state belongs here
    /// too, or it keeps the alpha that the last state left it.
    /// </summary>
    static readonly string[] parts = [Next, Played, Stamp, Closed, Padlock];

    [Template(UI.PrefabName)]
    public static Node Make() => ScreenRoot(
        Pennant("", e_Tour_Top_Screen_Title, 180, Tone.Purple),
        Card("", 200, 84).AtTopRight(24, 104).WithChildren(
            Label("", e_Tour_Stage_Play_Screen_Date_Progress, Heavy(32), 104).AtLeft(14).Shifted(down: -2),
            Plate("", 64, 60, 18, Tone.Purple.Face).AtTopRight(10, 10).WithChildren(Label("CourseNum", "", Heavy(36).On(Tone.Purple), 60))),
        Card("", 592, 80).AtTop(208).WithChildren(
            Label("", TypeTour.e_TourStageSelectScore, Heavy(22).Muted, 196).AtLeft(8).Shifted(down: -2),
            TourTopScreen.Total("ShotNumber", TypeCommon.e_Common_Shot_Count, 160).AtTopRight(224, 10),
            TourTopScreen.Total("ScoreNumber", TypeCommon.e_Common_Tech_Point, 204).AtTopRight(12, 10)),
        Tile("ScoreboardBtn", Sticker("", "list-numbers", Palette.Shallows), TypeTour.e_TourStageSelectScoreboardBtn, width: 104)
            .AtTopRight(24, 308).Enters(Entrance.FromRight),
        Area("TourButtomRoot", 104, 116).AtTopRight(24, 432).Enters(Entrance.None).WithAnimator(Motions.InOut())
            .WithChildren(Tile("SingleStageBtn", Sticker("", "golf", Palette.Turf), TypeTour.e_TourStageSelectPractiseBtn, width: 104)),
        Pill("StageRoot", 200, 52, Palette.Ink).AtBottom(352).Enters(Entrance.None).WithAnimator(Motions.InOut()).WithChildren(
            Area("").With(new Sentence { Alignment = 0.5f })
                .WithChildren(Label("", TypeCommon.e_CommonStage, Heavy(28).White, 130), Label("StageNumber", "", Heavy(28).White, 40))),
        Stages().AtBottom(140))
        .WithView<OutGameTourStageListView>();

    /// <summary>The row of stages. There is room for four; if there are more, the row can be dragged.</summary>
    static RectNode Stages()
    {
        // Nine pitches of 148 make 1332, while the window of the scroll view shows four, or 592.
        var cells = Area("StageBtnContainer", MostStages * Pitch, CellHeight);
        // Keeps the left edge, and so the first stage, in place if the width changes.
        cells.Pivot = new(0, 0.5f);
        return Area("scroll_base", 4 * Pitch, 200).With(TouchArea(), new ScrollView { Content = cells, Horizontal = true, Vertical = false })
            .WithChildren(cells.AtLeft(0).WithChildren([.. Enumerable.Range(0, MostStages).Select(Cell)]));
    }

    /// <summary>
    /// Cell 3 starts at 444 and ends at 592, the edge of the window. The pill and the figure share
    /// one place and rely on the states to show one of them. The grey cover follows them in order
    /// so that it hides them, but the number, ring and padlock come later and stay above it. The
    /// cover ignores touches, so the card beneath still gets the press.
    /// </summary>
    static RectNode Cell(int index) => Area(BtnCellName + index, Pitch, CellHeight).AtLeft(index * Pitch).WithChildren(
        Card("stage_btn", CellWidth, CellHeight).AsButton().WithoutLock().WithChildren(
            StageListScreen.Turf("", CellWidth - 12, 60).AtTop(6),
            Pill("next", 108, 38, Palette.Stop).AtBottom(21).WithChildren(Label("next_txt", "", Heavy(22).White, 104)),
            Area("played", CellWidth, 40).AtBottom(20).WithChildren(Figure("shot_number", 32, TypeCommon.e_Common_Shot_Count)),
            Stretch("closed").With(IgnoreTouches(Sliced(Shapes.Slab(Tone.Locked), Colour.White)))
                .WithChildren(Plate("", CellWidth - 12, 60, 16, Tone.Locked.Edge).AtTop(6)),
            Label("stage_number", "", Heavy(40).Outlined, 100).AtTop(6),
            SelectionRing("focus_ef_circle").WithAnimator(Motions.InOut()),
            PadlockBurst.Make("lock", 48).AtBottom(16),
            Sticker("stamp", "seal-check", Palette.Go, 44).AtTopRight(-6, -14).Tilted(-8)))
        .WithStates(
            State(AnimTriggerLock, Closed, Padlock), State(AnimTriggerNormal, Next), State(AnimTriggerClear, Played, Stamp), Stamping(), Release())
        .WithView<OutGameTourStageCellView>();

    /// <summary>
    /// Goes through all the parts and holds each at 1 or 0, so a state doesn't depend on the one
    /// before. The cleared state, for example, shows Played and Stamp and hides the other three.
    /// </summary>
    static AnimatorState State(string name, params string[] shown) =>
        new(name, parts.Aggregate(new Clip(), (clip, part) => clip.Hold(part, Animated.GroupAlpha, shown.Contains(part) ? 1 : 0)));

    /// <summary>
    /// The pill is gone at 0.1, when the figure begins to appear; the stamp shrinks from 2.4 to
    /// 0.86 at 0.15 and settles at 1. Closed and Padlock aren't touched, so this has to start from
    /// the normal state. It ends on the alphas that the cleared state holds, so nothing jumps.
    /// </summary>
    static AnimatorState Stamping() => new(AnimTriggerNormalToClear, new Clip(0.4f)
        .Move(Next, Animated.GroupAlpha, (0, 1), (0.1f, 0)).Move(Played, Animated.GroupAlpha, (0.1f, 0), (0.3f, 1))
        .Move(Stamp, Animated.GroupAlpha, (0, 0), (0.1f, 1)).Move(Stamp, Animated.Scale, (0, 2.4f), (0.15f, 0.86f, Ease.In), (0.4f, 1, Ease.Back)))
    { Next = AnimTriggerClear };

    /// <summary>
    /// The cover fades only once the padlock has burst. Ends has to lie at least 0.25 after Bursts,
    /// or the normal state cuts that fade short.
    /// </summary>
    static AnimatorState Release() => new(AnimTriggerRelease, new Clip(PadlockBurst.Ends).BurstPadlock(Lock)
        .Move(Closed, Animated.GroupAlpha, (PadlockBurst.Bursts, 1), (PadlockBurst.Bursts + 0.25f, 0))
        .Move(Next, Animated.GroupAlpha, (PadlockBurst.Bursts, 0), (PadlockBurst.Ends, 1)))
    { Next = AnimTriggerNormal };
}
