using com.gui;

namespace com.outgame.result;

/// <summary>A result screen that counts a score up. A tap ends the count, and the next one goes on.</summary>
public abstract class SingleResult : CanvasBase
{
    public const string SCORE_TEXT = "score_text", STROKE_TEXT = "stroke_text", BACKGROUND = "bg";
    public const int SCORE_MAX = 999999;

    const float kCountSeconds = 3;

    readonly CountUP countup_ = new() { time_ = kCountSeconds };
    /// <summary>Seconds since the count began; null while none runs.</summary>
    float? time_;
    Action? on_counted_, on_tap_;
    bool is_requested_;

    // Set these before it loads.
    public int score_ { get; set; }
    public Action? onclose_ { get; set; }

    protected kx.frontend.gui.RootCanvasBase Canvas => canvas_base_canvas_!;

    /// <summary>Plays in as soon as it has loaded.</summary>
    public void Start() => is_requested_ = true;

    protected abstract void Setup();

    /// <summary>Counts the score text up; when that has ended, the next tap runs <paramref name="then"/>.</summary>
    protected void Count(int target, Action then, Action? on_counted = null)
    {
        countup_.target_cnt_ = Math.Min(target, SCORE_MAX);
        time_ = 0;
        on_counted_ = on_counted;
        on_tap_ = then;
    }

    protected void ShowScore(int score) => Canvas.SetText(SCORE_TEXT, $"{score:D6}");
    protected void Trigger(string state) => canvas_base_animator_?.Trigger(state);

    protected void OnClosed()
    {
        Canvas.SetVisible(false);
        onclose_?.Invoke();
    }

    protected override bool CanvasWaitLoading()
    {
        ShowScore(0);
        Canvas.AddStateExitEvent(CutInBase.TriggerNameOut, OnClosed);
        Canvas.AddButtonClickEvent(BACKGROUND, Close);
        Setup();
        return true;
    }

    protected override void CanvasProcess()
    {
        if (is_requested_)
        {
            is_requested_ = false;
            Canvas.SetVisible(true);
            Trigger(CutInBase.TriggerNameIn);
        }
        time_ += kFPS;
        if (time_ is not { } time) return;
        if (countup_.GetCount(time, out var count)) EndCount();
        else ShowScore(count);
    }

    protected override void CanvasTerm()
    {
        onclose_ = null;
        on_counted_ = null;
        on_tap_ = null;
        time_ = null;
    }

    void Close()
    {
        if (time_ != null) EndCount();
        else RunOnce(ref on_tap_);
    }

    void EndCount()
    {
        time_ = null;
        ShowScore(countup_.target_cnt_);
        RunOnce(ref on_counted_);
    }
}

/// <summary>The count-up screen of a stage that was not cleared.</summary>
public class SingleResultFailed : SingleResult
{
    public const string PREFABNAME = "ui/bundle/out_game_result_failed/out_game_result_failed";

    public SingleResultFailed() => canvas_base_prefab_path_ = PREFABNAME;

    protected override void Setup()
    {
        Canvas.SetText(STROKE_TEXT, "-");
        Canvas.AddStateExitEvent(CutInBase.TriggerNameIn, () => Count(score_, () => Trigger(CutInBase.TriggerNameOut)));
    }
}
