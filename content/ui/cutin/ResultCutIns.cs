/*
 * Builds the cut-ins from shared pieces. Course, Record, Entry and Day hand their words, tone and
 * main picture to Celebration, while Next and Failed compose plainer ones directly on CutInRoot.
 * Lasts sets how long each stays: 2.2 seconds for a celebration, 1.8 for a failure and 1.3 for the
 * next stage.
 */
using com.outgame.single.stageselect.cutin;
using com.outgame.tour.top.cutin;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The short cut-ins that follow a stage or a day of a tour. Each leaves by itself when its "ui_in" ends.</summary>
static class ResultCutIns
{
    [Template(CourseClear.PrefabName)]
    public static Node Course() => Celebration(TypeSingle.e_ResultCourseClear, Tone.Coral, Treasure("", "trophy_gold", 320));

    [Template(NewRecord.PrefabName)]
    public static Node Record() => Celebration(TypeSingle.e_ResultNewRecord, Tone.Blue, Sticker("", "crown", Palette.Attention, 320));

    [Template(TourEntry.PrefabName)]
    public static Node Entry() => Celebration(TypeSingle.e_ResultTourEntry, Tone.Purple, Sticker("", "ticket", Palette.Attention, 320).Tilted(8));

    /// <summary>
    /// Every day up to MostDays gets a disc and a number, stacked in one place and hidden, so the
    /// pair for the finished day has to be switched on by name. Replace puts the day into the "{0}"
    /// of each name. The inner disc is 28 units smaller, which leaves a white rim of 14.
    /// </summary>
    [Template(TourDayFinish.PrefabName)]
    public static Node Day() => Celebration(TypeSingle.e_ResultTourDayDone, Tone.Purple, Area("", 280, 280).WithChildren(
    [
        .. Enumerable.Range(1, TourDayFinish.MostDays).SelectMany(day => (RectNode[])
        [
            Plate(TourDayFinish.RectTransformRootDaysBackground.Replace("{0}", $"{day}"), 280, 280, 140, Colour.White).Hidden()
                .WithChildren(Plate("", 252, 252, 126, Tone.Purple.Face)),
            Label(TourDayFinish.RectTransformRootDays.Replace("{0}", $"{day}"), $"{day}", Heavy(150).Like(Tone.Gold), 240).Shifted(down: -6).Hidden(),
        ]),
    ]));

    /// <summary>The cut-in for the next stage. It lets touches pass, because the stage list below it can already be used.</summary>
    [Template(NextStage.PrefabName)]
    public static Node Next() => CutInRoot(
        Ribbon("", TypeSingle.e_ResultNextStage, 440, Tone.Blue, 96, 56).Shifted(down: -90),
        Sparkle(-230, 180, 44, 0.2f), Sparkle(240, 170, 32, 0.3f), Lasts(1.3f));

    [Template(StageFailed.PrefabName)]
    public static Node Failed() => CutInRoot(
        Dimmer(""), Sticker("", "cloud-rain", Palette.Shallows, 260).Shifted(down: -170).Enters(Entrance.FromTop, 0.1f),
        Ribbon("", TypeSingle.e_ResultFailed, 500, Tone.Blue, 96, 56).Shifted(down: 30), Lasts(1.8f));

    /// <summary>
    /// The hero is positioned here, so callers pass it without a place of its own. The ribbon
    /// unrolls first, the hero drops at 0.2 seconds and the sparkles follow from 0.45 to 0.65.
    /// </summary>
    static RectNode Celebration(Words words, Tone tone, RectNode hero) => CutInRoot(
        Spotlight(150), Confetti(), hero.Shifted(down: -150).Enters(Entrance.Drop, 0.2f),
        Ribbon("", words, 500, tone, 96, 56).Shifted(down: 80).Enters(Entrance.Unroll, 0),
        Sparkle(-200, 280, 56, 0.45f), Sparkle(210, 320, 44, 0.55f), Sparkle(190, 60, 32, 0.65f), Lasts(2.2f));
}
