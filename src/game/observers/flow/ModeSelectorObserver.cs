/*
 * Serves two commands: a mode selection, which resets the tables and then leads them into the new
 * mode one by one, and a retry, which resets them and restarts the HUD parts. A selection ends
 * early if camera_changer or fsm answers false. Edit finishes in ShowEditing, other modes in the
 * HUD's retry call.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Starts a game afresh, or changes between playing and editing.</summary>
public sealed class ModeSelector : TableObserver
{
    protected override void Subscribe()
    {
        Always<ModeSelection>(selection =>
        {
            var mode = selection.mode;
            coms.InitialState();
            // Only a real false stops the change: without a camera_changer the result is null,
            // which is not equal to false, and the selection goes on.
            if (camera_changer?.PlayMode(mode) == false) return;
            game_dial?.PlayMode(mode);
            edit_dial?.PlayMode(mode);
            if (fsm?.PlayMode(mode) == false) return;
            ball?.NotifyPlayMode(mode);
            render_grid?.PlayMode(mode);
            music?.PlayMode(mode);
            hud_pull?.NotifyPlayMode(mode);
            simulator?.NotifyPlayMode(mode);
            if (mode == rna.tessarunvald.GameplayParameter.Modes.Edit) ShowEditing();
            else hud?.NotifyRequestPlayRetry();
        });
        Always<GameReallyPlayRetry>(_ =>
        {
            coms.Retry();
            hud_pause?.NotifyRequestPlayRetry();
            retry?.NotifyRequestPlayRetry();
            hud?.NotifyRequestPlayRetry();
            continue_offer?.NotifyRequestPlayRetry();
        });
    }

    /// <summary>The editor's panels take the place of the HUD, and the ball shows the way of its aim.</summary>
    void ShowEditing()
    {
        hud?.NotifyStartEditing();
        hud_camera_area?.NotifyStartSimulate();
        finger?.StopFollow();
        hint_window?.NotifyStartShootSimulate();
        render_ball?.SetVisible(0, true);
        guideline?.PlayMonitoringForActiveBall();
        guideline?.NotifyAiming();
        simulator?.PlayForceStep();
    }
}
