namespace com.fade;

/// <summary>A fade that is a plain canvas with the states "in" and "out". Its owner runs it; the fade manager doesn't know it.</summary>
public class Fade : gui.CanvasBase, ITransition
{
    const string kPrefabPath = "work/sample/Fade/wipe", in_animation_trigger_name = "in", out_animation_trigger_name = "out";

    bool is_playing_;
    Action? on_finish_;

    public bool PlayIn(Action? on_finish) => Play(out_animation_trigger_name, on_finish);
    public bool PlayOut(Action? on_finish) => Play(in_animation_trigger_name, on_finish);

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = kPrefabPath;
        return true;
    }

    protected override bool AfterLoad() =>
        canvas_base_canvas_ is { } canvas
        && canvas.AddStateExitEvent(in_animation_trigger_name, FinishPlay) && canvas.AddStateExitEvent(out_animation_trigger_name, FinishPlay);

    protected override void CanvasTerm() => on_finish_ = null;

    bool Play(string trigger, Action? on_finish)
    {
        if (is_playing_ || canvas_base_canvas_ == null || canvas_base_animator_ is not { IsReady: true }) return false;
        is_playing_ = true;
        on_finish_ = on_finish;
        canvas_base_canvas_.SetVisible(true);
        canvas_base_animator_.Trigger(trigger);
        return true;
    }

    void FinishPlay()
    {
        var on_finish = on_finish_;
        is_playing_ = false;
        on_finish_ = null;
        on_finish?.Invoke();
    }
}

/// <summary>The same fade under a second name.</summary>
public class Wipe : Fade;
