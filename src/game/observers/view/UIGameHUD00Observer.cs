/*
 * Connects the widgets of the HUD with the state machine, the sounds and the tutorial. StartGauge,
 * CancelGauge and DecideGauge each serve two commands, one from the piece HUD and one from the
 * ball, so that both lead to the same steps. Opening and closing the pause passes through the
 * state machine before and after the popup moves. Widgets that a composition lacks are skipped by
 * the null checks, which is why one request can be sent to several of them.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Serves both versions of the HUD: the phases of a shot, the pause, hints, and what a tutorial asks of the widgets.</summary>
public sealed class UIGameHUD00 : TableObserver
{
    protected override void Subscribe()
    {
        On<UIGameHUD00PieceStartShoot>(_ => StartGauge());
        On<SimulationBallRequestStartShoot>(_ => StartGauge());
        On<UIGameHUD00PieceCancelShoot>(_ => CancelGauge());
        On<SimulationBallCancelShoot>(_ => CancelGauge());
        On<UIGameHUD00PieceDecisionShoot>(_ => DecideGauge());
        On<SimulationBallRequestShoot>(_ => DecideGauge());
        On<UIGameHUD00GaugeBeganUp>(_ => sounds?.NotifyBeganGaugeUp());
        On<UIGameHUD00GaugeBeganDown>(_ => sounds?.NotifyBeganGaugeDown());
        On<UIGameHUD00StaminaBeganOut>(_ => sounds?.NotifyStaminaBeganOut());
        On<SimulationBallUpdateSpinPower>(_ => sounds?.NotifyUpdateSpinPower());
        On<UIGameHUDPullBrandish>(swing => sounds?.NotifyPullBrandish(swing.size));

        On<GameRetry>(_ => fsm?.NotifyRequestTryRetry());
        // Opening takes three steps: the request goes to the state machine, GameOpenPause opens
        // the popup, and GameCompletedOpenPause reports back that it is open. Closing follows the
        // same three.
        On<GameRequestOpenPause>(_ => fsm?.NotifyRequestOpenPause());
        On<GameRequestClosePause>(_ => fsm?.NotifyRequestClosePause());
        On<GameOpenPause>(_ => hud_pause?.NotifyOpen());
        // Comes twice for one press; the second finds the popup closing already.
        On<GameClosePause>(_ => hud_pause?.NotifyClose());
        On<GameCompletedOpenPause>(_ => fsm?.NotifyOpenPause());
        On<GameCompletedClosePause>(_ => fsm?.NotifyClosePause());
        On<RequestCancelHID>(_ =>
        {
            hud_pull?.NotifyRequestCancelHID();
            hud_camera_area?.NotifyRequestCancelHID();
        });

        // The pointer is told only of the opening. The closing goes to hud_pull, and the tutorial
        // learns from two commands of their own whether an obstacle or a target hint was closed.
        On<RequestUIGameHintOpened>(_ =>
        {
            hud_pull?.NotifyHintOpened();
            pointer?.NotifyOpenedGimmickHint();
        });
        On<RequestUIGameHintClosed>(_ => hud_pull?.NotifyHintClosed());
        On<UIGameHintClosedObstacle>(_ => tutorial?.NotifyClosedObstacleHint());
        On<UIGameHintClosedTarget>(_ => tutorial?.NotifyClosedTargetHint());

        On<UIGameHUDLockGauge>(_ =>
        {
            hud_shot_menu?.NotifyLockGauge();
            tutorial?.NotifyLockGauge();
        });
        // The same power goes to every widget that can choose one, so that whichever is present
        // asks for it.
        On<GameTutorialRequestSelectPowerGauge>(wanted =>
        {
            hud?.NotifyRequestSelectPowerGauge(wanted.power);
            hud_shot_menu?.NotifyRequestSelectPowerGauge(wanted.power);
            hud_gauge?.NotifyRequestSelectPowerGauge(wanted.power);
        });
        On<GameTutorialRequestSelectAngle>(wanted => hud_dial?.NotifyRequestSelectAngle(wanted.angle));
        // The finger shows only the direction of the pull, so it gets the angle without the power.
        On<GameTutorialRequestSelectPull>(wanted =>
        {
            hud_pull?.NotifyRequestSelectPull(wanted.angle, wanted.power);
            finger?.NotifyRequestSelectPull(wanted.angle);
        });
        On<GameTutorialRequestLockUi>(widget => hud?.LockComponent(widget.component));
        On<GameTutorialRequestUnlockUi>(widget => hud?.UnlockComponent(widget.component));
        On<GameTutorialRequestLockPizzaUi>(button => hud_shot_menu?.NotifyRequestLockPizza(button.pizza));
        On<GameTutorialRequestUnlockPizzaUi>(button => hud_shot_menu?.NotifyRequestUnlockPizza(button.pizza));
        // In spite of their names these two are reports: they tell the tutorial that the angle or
        // the pull has been selected.
        On<GameTutorialRequestSelectedAngle>(_ => tutorial?.NotifySelectedAngle());
        On<GameTutorialRequestSelectedPull>(_ => tutorial?.NotifySelectedPull());
        // The window is told of the kind of hint, while the pointer also gets the id, to lead the
        // player to that one obstacle.
        On<GameTutorialRequestLookAtObstacleHint>(wanted =>
        {
            hint_window?.NotifyRequestLockAtObstacleHint();
            pointer?.NotifyInductionObstacle(wanted.ObstacleId);
        });
        On<GameTutorialRequestLookAtTargetHint>(wanted =>
        {
            hint_window?.NotifyRequestLockAtTargetHint();
            pointer?.NotifyInductionTarget(wanted.TargetId);
        });
        On<GameTutorialRequestStartSimulateForStopped>(_ =>
        {
            hud_shot_menu?.NotifyRequestStartSimulateForStopped();
            hud_dial?.NotifyRequestStartSimulateForStopped();
            hud_pull?.NotifyRequestStartSimulateForStopped();
        });
        // SimulationCup handles this command too and passes it to the cup renderer; here only the
        // input widgets are told.
        On<GameTutorialRequestStartSimulateForAppearCup>(_ =>
        {
            hud_shot_menu?.NotifyRequestStartSimulateForAppearCup();
            hud_dial?.NotifyRequestStartSimulateForAppearCup();
            hud_pull?.NotifyRequestStartSimulateForAppearCup();
        });
        On<UIGameSupportGadgetsPullFingerLock>(_ => finger?.NotifyPullFingerLock());
        On<UIGameSupportGadgetsPullFingerUnlock>(_ => finger?.NotifyPullFingerUnlock());
    }

    /// <summary>
    /// The HUD can get NotifyReadyShoot twice for one UIGameHUD00PieceStartShoot, here and from
    /// BeginPull in StartAiming, so that call has to bear repeating.
    /// </summary>
    void StartGauge()
    {
        hud_gauge?.PlayStart();
        hud_dial?.PlayStartShoot();
        hud?.NotifyReadyShoot();
    }

    /// <summary>
    /// Undoes StartGauge widget by widget. CancelPull in StartAiming sends the HUD the same
    /// NotifyCancelShoot for a cancelled piece.
    /// </summary>
    void CancelGauge()
    {
        hud_gauge?.PlayCancel();
        hud_dial?.PlayCancelShoot();
        hud?.NotifyCancelShoot();
    }

    /// <summary>
    /// The HUD switches to simulating at the decision, ahead of the dispatched shot. StartSimulate
    /// sends it the same call on GameStartSimulate, so a repeat must do no harm.
    /// </summary>
    void DecideGauge()
    {
        hud_gauge?.PlayDecision();
        hud_dial?.PlayDecisionShoot();
        hud?.NotifyStartSimulate();
        sounds?.NotifyDecisionShoot();
    }
}
