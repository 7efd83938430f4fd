/*
 * Builds the screen as a chain of animator states: the end of one state starts a count or fills a
 * page, and the tap after a count triggers the next state. The first page counts the stage score,
 * then either leaves or turns to the best page, which counts the course total and then reveals the
 * grade. The counting, the taps and the closing come from SingleResult.
 */
using com.gui;
using Zarvo.Engine;

namespace com.outgame.result;

/// <summary>The count-up screen of a cleared stage. When the course has a total, a second page shows its best strokes and a grade.</summary>
public class SingleResultSuccess : SingleResult
{
    public const string PREFABNAME = "ui/bundle/out_game_result_success/out_game_result_success";
    public const string RANK_TEXT = "rank_text", RANKUP_TEXT = "rankup_text";
    public const string SUCCESS_TO_BEST = "ui_success_to_best", BEST_IN = "ui_best_in", BEST_OUT = "ui_best_out", BEST_RANK = "ui_best_rank";
    public const int STAGE_MAX = 6, STROKE_MAX = 99;
    /// <summary>The most strokes that are shown as a medal.</summary>
    public const int MEDAL_MAX = 3;

    public SingleResultSuccess() => canvas_base_prefab_path_ = PREFABNAME;

    // Set these before it loads.
    public int stroke_ { get; set; }
    public int[] best_stroke_ { get; } = new int[STAGE_MAX];
    public int total_best_score_ { get; set; }
    /// <summary>With 0 there is no second page.</summary>
    public int total_best_stroke_ { get; set; }
    public apinetwork.BattleGreadType best_rank_ { get; set; } = apinetwork.BattleGreadType.eEGrade;
    public bool best_rank_update_ { get; set; }

    protected override void Setup()
    {
        Canvas.SetText(STROKE_TEXT, $"{Math.Min(stroke_, STROKE_MAX)}");
        languagestring.Manager.SetLanguageString(languagestring.Category.OutGameSingleResult,
            [Canvas.GetText(RANK_TEXT), Canvas.GetText(RANKUP_TEXT)]);
        Canvas.AddStateExitEvent(
            CutInBase.TriggerNameIn, () => Count(score_, () => Trigger(total_best_stroke_ != 0 ? SUCCESS_TO_BEST : CutInBase.TriggerNameOut)));
        Canvas.AddStateExitEvent(SUCCESS_TO_BEST, OpenBestPage);
        // ShowGrade runs when the count ends, by itself or by a tap; the tap after that leaves the
        // page.
        Canvas.AddStateExitEvent(BEST_IN, () => Count(total_best_score_, () => Trigger(BEST_OUT), ShowGrade));
        // The base class closes only after the ordinary out state, so this page's own exit has to
        // be connected too.
        Canvas.AddStateExitEvent(BEST_OUT, OnClosed);
    }

    static void Enable(Widget? widget) => widget?.Enabled = true;

    void OpenBestPage()
    {
        ShowScore(0);
        Canvas.SetText(STROKE_TEXT, $"{Math.Min(total_best_stroke_, STROKE_MAX)}");
        foreach (var (index, strokes) in best_stroke_.Index())
        {
            var name = $"stage{index + 1}_stroke";
            Canvas.SetText($"{name}_text", $"{strokes}");
            // With 2 strokes on the first stage the image "stage1_stroke2" is enabled; with 5, or
            // with 0, the text "stage1_stroke_text" is.
            Enable(strokes is >= 1 and <= MEDAL_MAX ? Canvas.GetImage($"{name}{strokes}") : Canvas.GetText($"{name}_text"));
        }
    }

    void ShowGrade()
    {
        Trigger(BEST_RANK);
        Enable(Canvas.GetImage("rankbg"));
        Enable(Canvas.GetText(RANK_TEXT));
        var grade = Canvas.GetImage("rank_0");
        // Sprites are indexed from 0, so a grade of value 1 takes sprite 0.
        grade?.Get<CustomMultiImage>().ChangeSprite((int)best_rank_ - 1);
        Enable(grade);
        if (!best_rank_update_) return;
        Enable(Canvas.GetImage("rankup"));
        Enable(Canvas.GetText(RANKUP_TEXT));
    }
}
