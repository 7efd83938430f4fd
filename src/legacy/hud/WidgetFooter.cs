/*
 * Plays the bottom bar in and out through triggers on the shared canvas, and runs a callback when
 * the animator leaves the matching state. Init registers one listener per state, and these stay
 * until Term; PlayAppear and PlayLeave only swap the callback that the listener will run.
 */
namespace com.ingame.hud;

/// <summary>The bottom bar. It plays in and out, and says when it has done so.</summary>
public sealed class Footer : Component
{
    const string kPlayAppearTriggerName = "footer_ui_in", kPlayLeaveTriggerName = "footer_ui_out";
    const string kAppearStateName = "ui_in", kLeaveStateName = "ui_out";
    const int kLayerIndex = 3;

    Action? FinishedPlayAppearEvent, FinishedPlayLeaveEvent;
    Canvas? com_canvas_;

    public bool Init(Canvas? com_canvas)
    {
        if (com_canvas == null || com_canvas_ != null) return false;
        com_canvas_ = com_canvas;
        var animator = com_canvas.canvas?.animator;
        // The lambda reads the field when the state ends, so it finds the callback of the latest
        // PlayAppear.
        animator?.AddExitStateEventListener(kAppearStateName, kLayerIndex, () => OneShot.Run(ref FinishedPlayAppearEvent));
        animator?.AddExitStateEventListener(kLeaveStateName, kLayerIndex, () => OneShot.Run(ref FinishedPlayLeaveEvent));
        return true;
    }

    /// <param name="finished_appear">Replaces one that is still waiting.</param>
    public bool PlayAppear(Action? finished_appear)
    {
        if (com_canvas_ == null) return false;
        // Stored before the trigger, so that it is in place whenever the state ends.
        FinishedPlayAppearEvent = finished_appear;
        com_canvas_.Play(kPlayAppearTriggerName);
        return true;
    }

    /// <param name="finished_leave">Replaces one that is still waiting.</param>
    public bool PlayLeave(Action? finished_leave)
    {
        if (com_canvas_ == null) return Error("failed to setup components");
        FinishedPlayLeaveEvent = finished_leave;
        com_canvas_.Play(kPlayLeaveTriggerName);
        return true;
    }

    protected override void Term()
    {
        // The animator is reached through com_canvas_, so the listeners go before that field is
        // cleared.
        var animator = com_canvas_?.canvas?.animator;
        animator?.RemoveExitStateEventListener(kAppearStateName, kLayerIndex);
        animator?.RemoveExitStateEventListener(kLeaveStateName, kLayerIndex);
        com_canvas_ = null;
    }
}
