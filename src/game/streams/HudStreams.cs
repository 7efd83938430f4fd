namespace com.tessarunvald.command.stream;

// What the player does with the widgets. Spin events pass (horizontal, vertical); their commands take (vertical, horizontal).

/// <summary>Reports the pull that aims and shoots.</summary>
public sealed class UIGameHUD01Pull() : TableStream<ui.game.hud01.Pull>(COMs.UIGameHUD01Pull)
{
    protected override void Subscribe(ui.game.hud01.Pull pull)
    {
        pull.UpdateDirectionEvent += (direction, power) => Push(new SimulationBallRequestUpdateAimingDirection(direction, power));
        pull.DecisionEvent += power => Push(new SimulationBallShootPowerRatio(power));
        pull.PreStartShootEvent += Push<UIGameHUD00PreStartShoot>;
        pull.PreCancelShootEvent += Push<UIGameHUD00PreCancelShoot>;
        pull.ReadyShootEvent += Push<UIGameHUD00ReadyShoot>;
        pull.CancelShootEvent += Push<UIGameHUD00CancelShoot>;
        pull.RequestTranslateCameraEvent += direction => Push(new RequestTranslateCamera(direction));
        pull.SelectedPullEvent += Push<GameTutorialRequestSelectedPull>;
        pull.BrandishEvent += size => Push(new UIGameHUDPullBrandish(size));
    }
}

/// <summary>Reports the choice between ground shot and fly shot.</summary>
public sealed class UIGameHUD01SelectAbilities() : TableStream<ui.game.hud01.SelectAbilities>(COMs.UIGameHUD01SelectAbilities)
{
    protected override void Subscribe(ui.game.hud01.SelectAbilities button) =>
        button.SelectedAbilityEvent += ability => Push(new SimulationBallSelectedAimingAbility(ability));
}

/// <summary>Reports the spin pad.</summary>
public sealed class UIGameHUD01Spin() : TableStream<ui.game.hud01.Spin>(COMs.UIGameHUD01Spin)
{
    protected override void Subscribe(ui.game.hud01.Spin pad) =>
        pad.RequestUpdateSpinPowerEvent += (horizontal, vertical) => Push(new SimulationBallRequestUpdateSpinPower(vertical, horizontal));
}

/// <summary>Reports a tap on the slot of an ability.</summary>
public sealed class UIGameHUD00Ability() : TableStream<ui.game.hud00.Ability>(COMs.UIGameHUD00Ability)
{
    protected override void Subscribe(ui.game.hud00.Ability slots) =>
        slots.RequestPlayAbilityEvent += (id, order) => Push(new SimulationBallSelectedAbility(id, order));
}

/// <summary>Reports steering and yelling while the ball moves.</summary>
public sealed class UIGameSlidePad() : TableStream<ui.game.SlidePad>(COMs.UIGameSlidePad)
{
    protected override void Subscribe(ui.game.SlidePad pad)
    {
        pad.AbilityOperationEvent = (direction, touched) => Push(new SimulationAbilityOperation(direction, touched));
        pad.RequestYaleEvent = Push<SimulationBallPlayYale>;
    }
}

/// <summary>Reports the gestures that move the camera.</summary>
public sealed class UIGameHUD00Camera() : TableStream<ui.game.hud00.Camera>(COMs.UIGameHUD00Camera)
{
    const int kEndOfPan = 2;

    protected override void Subscribe(ui.game.hud00.Camera area)
    {
        area.UpdateTranslationEvent += (x, y, delta_x, delta_y, began) => Push(new UIUpdateTranslationCamera(x, y, delta_x, delta_y, began));
        area.EndedTranslationEvent += () => Push(new UIEndedTranslationCamera(0, 0, 0, 0, kEndOfPan));
        area.UpdatePinchEvent += scale => Push(new UIUpdatePinchCamera(scale));
        area.EndedPinchEvent += Push<UIEndedPinchCamera>;
        area.RecognizedSwipeEvent += direction => Push(new UIUpdateRotationCamera(direction));
        area.RecognizedRotateEvent += radians => Push(new UIUpdateRotateCamera(radians));
        area.EndedRotateEvent += Push<UIEndedRotateCamera>;
    }
}

/// <summary>Reports the pause button and its popup.</summary>
public sealed class UIGameHUD00Pause() : TableStream<ui.game.hud00.Pause>(COMs.UIGameHUD00Pause)
{
    protected override void Subscribe(ui.game.hud00.Pause pause)
    {
        pause.ClosePauseEvent += Push<GameClosePause>;
        pause.RequestOpenPauseEvent += Push<GameRequestOpenPause>;
        pause.RequestClosePauseEvent += Push<GameRequestClosePause>;
        pause.RequestRetireEvent += Push<GameRetire>;
        pause.RequestRetryEvent += Push<command.GameRetry>;
        pause.CompletedOpenEvent += Push<GameCompletedOpenPause>;
        pause.CompletedCloseEvent += Push<GameCompletedClosePause>;
        pause.RequestCancelHIDEvent += Push<RequestCancelHID>;
    }
}

/// <summary>Reports hearts that come and go, in either version of the HUD.</summary>
public sealed class UIGameHUDStamina() : TableStream<ui.game.hud.Stamina>(COMs.UIGameHUDStamina)
{
    protected override void Subscribe(ui.game.hud.Stamina hearts)
    {
        hearts.BeganInCallback = Push<UIGameHUD00StaminaBeganIn>;
        hearts.BeganOutCallback = Push<UIGameHUD00StaminaBeganOut>;
    }
}

/// <summary>Reports the hint window as it opens and closes.</summary>
public sealed class UIGameHint() : TableStream<ui.game.Hint>(COMs.UIGameHint)
{
    protected override void Subscribe(ui.game.Hint hint)
    {
        hint.OpendEvent = Push<RequestUIGameHintOpened>;
        hint.ClosedEvent = Push<RequestUIGameHintClosed>;
        hint.ClosedObstacleHintEvent = Push<UIGameHintClosedObstacle>;
        hint.ClosedTargetHintEvent = Push<UIGameHintClosedTarget>;
    }
}

/// <summary>Reports the answer to the question whether to try again.</summary>
public sealed class UIGameHUDConfirmRetry() : TableStream<ui.game.hud.ConfirmRetry>(COMs.UIGameHUDConfirmRetry)
{
    protected override void Subscribe(ui.game.hud.ConfirmRetry question)
    {
        question.NotRetryEvent = Push<RequestNotRetry>;
        question.RequestRetryEvent = Push<command.GameRetry>;
    }
}

/// <summary>Reports whether the player has recovered the lives for a retry.</summary>
public sealed class UIGameHUDConfirmRecoverEnergy() : TableStream<ui.game.hud.ConfirmRecoverEnergy>(COMs.UIGameHUDConfirmRecoverEnergy)
{
    protected override void Subscribe(ui.game.hud.ConfirmRecoverEnergy question)
    {
        question.CanceledEvent = Push<CanceledRecoverEnergy>;
        question.RecoveredEnergyEvent = Push<RecoveredEnergy>;
    }
}

/// <summary>Reports the items that the player takes into a retry.</summary>
public sealed class UIGameHUDSetupGameplay() : TableStream<ui.game.hud.SetupGameplay>(COMs.UIGameHUDSetupGameplay)
{
    protected override void Subscribe(ui.game.hud.SetupGameplay setup)
    {
        setup.CanceledEvent = Push<CanceledSetupGameplay>;
        setup.PlayRetryEvent = items => Push(new RequestPlayRetry(items ?? []));
    }
}
