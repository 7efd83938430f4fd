using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>The two buttons that appear after an undo or redo, so that a further step is one tap away, and fade by themselves.</summary>
public sealed class RedoUndo() : TemplatePanel("redo_undo")
{
    readonly Fading fading_ = new(rest_time: 1, recovers: false);
    Image redo_ = null!, undo_ = null!;

    public event Action? UndoEvent, RedoEvent;

    public override bool In()
    {
        if (!base.In()) return false;
        fading_.Appear();
        SetOpacity(fading_.opacity, redo_, undo_);
        return true;
    }

    public override bool Out()
    {
        fading_.Stop();
        return base.Out();
    }

    /// <summary>Hides the buttons when a play begins.</summary>
    public override bool InitialState() => Out();

    protected override bool SetupPhase() => base.SetupPhase() && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, Fade);

    protected override bool Connect() => GetWidget("undo", out undo_) && GetWidget("redo", out redo_)
        && OnClick("undo", () => Press(UndoEvent)) && OnClick("redo", () => Press(RedoEvent));

    void Press(Action? pressed)
    {
        fading_.Appear();
        pressed?.Invoke();
    }

    void Fade(double time_step)
    {
        if (!is_open) return;
        fading_.Step(time_step);
        SetOpacity(fading_.opacity, redo_, undo_);
        if (!fading_.is_running) Out();
    }
}
