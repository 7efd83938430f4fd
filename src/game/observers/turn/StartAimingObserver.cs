/*
 * Leads the game from the start of aiming up to the release of the shot. Start runs once for a new
 * or a resumed aim and tells the components in a fixed order. After that BeginPull and CancelPull
 * switch the camera, HUD and sounds into and out of a pull, while ShowGuideline sets what the line
 * promises: a chosen or a full power, certain or not. The remaining handlers relay hints, spin and
 * item choices.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Brings every component into aiming, and passes on what the player does until the shot.</summary>
public sealed class StartAiming() : TableObserver(COMs.SimulationShootSimulator, COMs.SimulationBall, COMs.SimulationWind, COMs.GameCameraWorkAim)
{
    protected override void Subscribe()
    {
        On<GameStartAiming>(_ => Start(draws_wind: true));
        // A resumed game keeps the wind that was saved.
        On<GameRejoinStartAiming>(_ => Start(draws_wind: false));
        On<UIGameHUD00PieceStartShoot>(_ => BeginPull());
        // Starts like a piece pull, but marks the line as uncertain until a later ShowGuideline
        // call sets it again.
        On<UIGameHUD00PreStartShoot>(_ =>
        {
            BeginPull();
            guideline?.SetCertain(false);
        });
        On<UIGameHUD00PieceCancelShoot>(_ => CancelPull());
        On<UIGameHUD00PreCancelShoot>(_ =>
        {
            CancelPull();
            ShowGuideline(has_power: false, certain: true);
            // A missing hud_pull yields null, which is not true, so the tutorial then hears of no
            // short pull.
            if (hud_pull?.has_ended_short == true) tutorial?.NotifyShortPull();
        });
        Always<UIGameHUD00ReadyShoot>(_ =>
        {
            sounds?.NotifyReadyShoot();
            // Only a forced pull shows the full shot here. Without a hud_pull the comparison is
            // null != true, which holds, so the line follows the power.
            ShowGuideline(has_power: hud_pull?.is_forced != true, certain: true);
            tutorial?.NotifyReadyShoot();
        });
        Always<UIGameHUD00CancelShoot>(_ =>
        {
            sounds?.NotifyCancelShoot();
            // Like the pre-cancel this goes back to a full shot, but the line stays uncertain.
            ShowGuideline(has_power: false, certain: false);
            edit_camera?.NotifyCancelShoot();
        });
        On<SimulationItemRequestPlaySelectedItem>(chosen =>
        {
            hud?.NotifyRequestPlaySelectedItem();
            turnbase?.NotifyRequestPlaySelectedItem(chosen.item_count, chosen.item_ids);
        });
        On<GameHintTeachShoot>(shot =>
        {
            // The shot is taken apart by position, so these names must keep the order of the
            // command's values. Two swapped values of the same type would still compile and teach
            // a wrong shot.
            var (user, ability, angle, power, horizontal, vertical) = shot;
            hud_dial?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
            hud_shot_menu?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
            hud_sliders?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
            hud_spin?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
            hud_pull?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
            hud_shot_type?.NotifyTeachHint(user, ability, angle, power, horizontal, vertical);
        });
        Always<SimulationBallRequestUpdateSpinPower>(spin =>
            fsm?.NotifySimulationBallRequestUpdateSpinPower(spin.horizontal_spin, spin.vertical_spin));
        Always<RequestOpenItemPopup>(_ => fsm?.NotifyRequestOpenItemPopup());
        Always<OpenItemPopup>(_ => hud_items?.NotifyOpenItemPopup());
        Always<CompletedOpenItemPopup>(_ => fsm?.NotifyCompletedOpenItemPopup());
    }

    /// <summary>
    /// Everything but the wind step is the same for a new and a resumed aim, so a component added
    /// here serves both.
    /// </summary>
    void Start(bool draws_wind)
    {
        player?.NotifyStartAiming();
        if (draws_wind) wind?.NotifyStartAiming();
        ball?.PlayStartAiming();
        // The ball has begun its aiming by now, and the simulator is set to aiming before it is
        // forced to step, so that the step already runs in that state.
        simulator?.NotifyAiming();
        simulator?.PlayForceStep();
        camera?.PlayStartAiming();
        guideline?.PlayMonitoringForActiveBall();
        hint_window?.NotifyStartAiming();
        hud?.NotifyStartAiming();
        hud_dial?.NotifyStartAiming();
        hud_pull?.NotifyStartAiming();
        hud_target?.NotifyStartAiming();
        hud_sliders?.NotifyStartAiming();
        hud_spin?.NotifyStartAiming();
        hud_items?.NotifyStartAiming();
        hud_camera_area?.NotifyStartAiming();
        hud_pause?.NotifyStartAiming();
        hud_stroke?.NotifyStartAiming();
        slide_pad?.NotifyStartAiming();
        cup_appearance?.NotifyStartAiming();
        guideline?.NotifyAiming();
        camera_changer?.NotifyStartAiming();
        hud_abilities?.NotifyStartAiming();
        render_cup?.NotifyStartAiming();
        hud_shot_menu?.NotifyStartAiming();
        replay_controls?.NotifyStartAiming();
        finger?.NotifyStartAiming();
        free_play?.NotifyStartAiming();
        tutorial?.NotifyStartAiming();
        // The test covers both a missing and an uninitialized gimmick_points, which is why the
        // call after it needs no null check. PlayOutAll in StartSimulate is the counterpart.
        if (gimmick_points?.IsInitialized() == true) gimmick_points.PlayInAll();
    }

    /// <param name="has_power">Whether the pull has chosen a power. Otherwise the line shows a full shot.</param>
    /// <param name="certain">Whether letting go leaves the aim as it is shown.</param>
    void ShowGuideline(bool has_power, bool certain)
    {
        // The power goes through ChangeAim because it alters the aim itself, while the certainty
        // concerns only the guideline.
        ChangeAim(() => ball?.SetPowerChosen(has_power));
        guideline?.SetCertain(certain);
    }

    /// <summary>
    /// CancelPull takes these steps back, so a step added here usually needs a partner there. The
    /// exception is edit_camera, which hears of a cancel from the UIGameHUD00CancelShoot handler.
    /// </summary>
    void BeginPull()
    {
        camera?.PlayShootAiming();
        hud?.NotifyReadyShoot();
        hud_camera_area?.NotifyReadyShoot();
        sounds?.NotifyPreShoot();
        edit_camera?.NotifyReadyShoot();
        finger?.NotifyReadyShoot();
        render_ball?.NotifyPreStartShoot();
    }

    void CancelPull()
    {
        camera?.CancelShootAiming();
        hud?.NotifyCancelShoot();
        hud_camera_area?.NotifyCancelShoot();
        sounds?.NotifyPreCancelShoot();
        finger?.NotifyCancelShoot();
        render_ball?.NotifyCancelPreStartShoot();
    }
}
