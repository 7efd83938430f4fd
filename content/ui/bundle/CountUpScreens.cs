using com.outgame.result;
using Zarvo.Engine;
using static com.outgame.result.SingleResultSuccess;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using static Zarvo.Engine.Animated;
using Colour = Zarvo.Engine.Colour;

namespace Zarvo.Content;

/// <summary>The result screens that count a score up.</summary>
static class CountUpScreens
{
    const string Title = "bg/title", Best = "bg/best";

    [Template(SingleResultFailed.PREFABNAME)]
    public static Node Failed() =>
        ScreenRoot(TapAnywhere(SingleResult.BACKGROUND, Dimmer(""), Figures(), Heading(TypeSingle.e_ResultFailed, Tone.Blue)));

    [Template(PREFABNAME)]
    public static Node Success() => ScreenRoot(TapAnywhere(SingleResult.BACKGROUND,
            Spotlight(300), Figures(), Stretch("title").WithChildren(Heading(TypeSingle.e_ResultStageClear, Tone.Coral)),
            Stretch("best").With(new WidgetGroup { Alpha = 0 }).WithChildren(
                Heading(TypeSingle.e_ResultYourBest, Tone.Purple),
                Row("", 8, [.. Enumerable.Range(1, STAGE_MAX).Select(Strokes)]).Shifted(down: 80), Grade().Shifted(down: 300))))
        .WithStates(
            new(SUCCESS_TO_BEST, new Clip(0.2f).Move(Title, GroupAlpha, (0, 1), (0.2f, 0))) { Next = BEST_IN },
            new(BEST_IN, new Clip(0.3f).Move(Best, GroupAlpha, (0, 0), (0.3f, 1))) { Next = "shown" },
            new(BEST_RANK, new Clip(0.3f).Move($"{Best}/grade", Scale, (0, 2), (0.3f, 1, Ease.Back))) { Next = "shown" },
            new(BEST_OUT, Motions.Fade(1, 0, Motions.OutSeconds)) { Next = "hidden" });

    static RectNode Heading(Words words, Tone tone) => Ribbon("", words, 500, tone, 96, 56).Shifted(down: -300);

    static RectNode Figures()
    {
        var strokes = Label(SingleResult.STROKE_TEXT, "", Heavy(56).Like(Tone.Blue).Right, 240).At(30, 160);
        return Panel("", 544, 280).Shifted(down: -140).Enters(Entrance.Grow).WithChildren(
            Label(SingleResult.SCORE_TEXT, "", Heavy(76).Like(Tone.Gold), 380).At(30, 50),
            Label("", TypeCommon.e_Common_Tech_Point, Heavy(28).Muted.Left, 100).At(410, 96),
            strokes, Unit("", TypeCommon.e_Common_Shot_Count, strokes, Heavy(28).Muted.Left, 120).At(290, 188));
    }

    static RectNode Strokes(int stage) => Card("", 84, 100).WithChildren(
    [
        Label($"stage{stage}_stroke_text", "", Heavy(40), 80).SwitchedOff(),
        .. Enumerable.Range(1, MEDAL_MAX)
            .Select(strokes => Lettering.Word($"stage{stage}_stroke{strokes}", $"{strokes}", 60, rim: false).SwitchedOff()),
    ]);

    static RectNode Grade() => Area("grade", 240, 240).WithChildren(
        Plate("rankbg", 240, 240, 120, Colour.White).SwitchedOff(), Label(RANK_TEXT, "", Heavy(28).Muted, 160).AtTop(16).SwitchedOff(),
        Picture("rank_0", null, 140, 140).Shifted(down: 14).With(new CustomMultiImage
        {
            SpriteList = [.. "EDCBAS".Select(grade => Lettering.Draw($"{grade}", 140, "#FFD24A", rim: false))],
        }).SwitchedOff(),
        Pill("rankup", 220, 48, Palette.Stop).AtBottom(-24).SwitchedOff(),
        Label(RANKUP_TEXT, "", Heavy(28).White, 200).AtBottom(-20).SwitchedOff());
}
