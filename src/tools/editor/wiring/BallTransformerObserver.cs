using com.tessarunvald.command;
using Slot = com.tessarunvald.ui.game.hud00.Controller.Components;

namespace com.tessarunvald.observer;

/// <summary>Changes between the dial of the ball tools and their panels.</summary>
public sealed class BallTransformer() : EditorObserver(
    COMs.UIDialBallTransformer, COMs.UIBallRotation, COMs.UIBallTranslation, COMs.UIDialLevelEdit, COMs.GameCameraWorkEdit)
{
    ui.Dial? ball_dial => Find<ui.Dial>(COMs.UIDialBallTransformer);

    protected override void Subscribe()
    {
        On<RequestOpenDialBallTransformer>(_ =>
        {
            EnableBallDial(true);
            SetToolOpen(true);
        });
        On<InDialBallTransformer>(_ => edit_camera?.SetEnable(false));
        On<ClosedDialBallTransformer>(_ => edit_camera?.SetEnable(true));
        // The mode observer has a later key, and so the last word on the edit dial.
        On<ModeSelection>(_ =>
        {
            EnableBallDial(false);
            edit_dial?.SetEnable(true);
        });
        On<RequestOpenBallRotation>(_ => Show(COMs.UIBallRotation, true));
        On<ClosedBallRotation>(_ => Show(COMs.UIBallRotation, false));
        On<RequestOpenBallTranslation>(_ => Show(COMs.UIBallTranslation, true));
        On<ClosedBallTranslation>(_ => Show(COMs.UIBallTranslation, false));
    }

    void Show(COMs tool, bool open)
    {
        if (open) Find<ui.BallTool>(tool)?.In();
        else Find<ui.BallTool>(tool)?.Out();
        EnableBallDial(!open);
        edit_camera?.SetEnable(!open);
    }

    /// <summary>The HUD's controls for spin and kind of shot come with it: the first shot that it saves has both.</summary>
    void EnableBallDial(bool enabled)
    {
        if (ball_dial!.IsEnabled() == enabled) return;
        ball_dial.SetEnable(enabled);
        if (enabled) hud?.ForceIn(Slot.Spin, Slot.SelectAbilities);
        else hud?.Out(Slot.Spin, Slot.SelectAbilities);
    }
}
