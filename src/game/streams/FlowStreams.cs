using com.tessarunvald.game;
using rna.tessarunvald;

namespace com.tessarunvald.command.stream;

// The course of a game: its state machine, turns, score, continues, retries and cameras.

/// <summary>Reports the transitions of the state machine. What follows from one happens inside it.</summary>
public sealed class GameFSM() : TableStream<FSM>(COMs.GameFSM)
{
    protected override void Subscribe(FSM fsm)
    {
        fsm.CompletedSimulateEvent += Push<GameCompletedSimulate>;
        fsm.ContinueRecoveryLifeEvent += paid =>
            Push(new ContinueRecoveryLife(paid.ball_index, paid.recovery_life, paid.continue_id, paid.continue_token));
        fsm.AdvertisementContinueRecoveryLifeEvent += video => Push(new AdvertisementContinueRecoveryLife(video.ball_index, video.recovery_life));
        fsm.FailedGameEvent += index => Push(new GameRequestContinue(index));
        fsm.PlayCupinEvent += Push<GameRequestPlayCupin>;
        fsm.PlayGameOverEvent += Push<GamePlayGameOver>;
        fsm.PlayOBEvent += Push<GamePlayOB>;
        fsm.PlayRetireEvent += Push<GamePlayRetire>;
        fsm.PlayRetryEvent += Push<GamePlayRetry>;
        fsm.ReallyStartGameEvent += Push<GameReallyStart>;
        fsm.RequestSaveGameEvent += success => Push(new GameRequestSaveGame(success));
        fsm.StartAimingEvent += Push<GameStartAiming>;
        fsm.StartATurnEvent += user => Push(new GameStartATurn(user));
        fsm.StartGameEvent += Push<GameStart>;
        fsm.StartSimulateEvent += Push<GameStartSimulate>;
        fsm.RequestSelectedAbilityEvent += (id, order) => Push(new SimulationBallRequestSelectedAbility(id, order));
        fsm.RequestOpenPauseEvent += Push<GameOpenPause>;
        fsm.RequestClosePauseEvent += Push<GameClosePause>;
        fsm.SimulationBallUpdateSpinPowerEvent += (horizontal, vertical) => Push(new SimulationBallUpdateSpinPower(vertical, horizontal));
        fsm.OpenItemPopupEvent += Push<OpenItemPopup>;
        fsm.RequestConfirmRetryEvent += Push<RequestConfirmRetry>;
        fsm.RequestTryRetryEvent += Push<RequestTryRetry>;
        fsm.RequestOpenSetupGameplayEvent += Push<RequestOpenSetupGameplay>;
        fsm.RequestReallyPlayRetryEvent += Push<GameReallyPlayRetry>;
    }
}

/// <summary>Reports whose turn starts, and how many steps a posted turn command needs to come back.</summary>
public sealed class GameTurnbase() : TableStream<Turnbase>(COMs.GameTurnbase)
{
    protected override void Subscribe(Turnbase turnbase)
    {
        turnbase.StartATurnEvent += user => Push(new GameRequestStartATurn(user));
        turnbase.RequestAdvaceGameStepEvent += steps => Push(new RequestAdvanceGameStep(steps));
    }
}

/// <summary>Reports a new play rate.</summary>
public sealed class GamePlayer() : TableStream<Player>(COMs.GamePlayer)
{
    protected override void Subscribe(Player player) => player.ChangedPlayRateCallback += rate => Push(new GameChangedPlayRate(rate));
}

/// <summary>Reports the end of saving the result. The game ends whether that worked or not.</summary>
public sealed class GameResult() : TableStream<Result>(COMs.GameResult)
{
    protected override void Subscribe(Result result)
    {
        result.CompletedSaveGameEvent += Push<CompletedGame>;
        result.FailedToSaveGameEvent += () =>
        {
            kx.Log.Error(dna.LogChannel.kCOM, "The result of the game could not be saved");
            Push<CompletedGame>();
        };
    }
}

/// <summary>Reports technical points as they are earned.</summary>
public sealed class GameScore() : TableStream<Score>(COMs.GameScore)
{
    protected override void Subscribe(Score score) => score.UpdateScoreEvent += (user, total, added) => Push(new GameUpdateScore(user, total, added));
}

/// <summary>Reports the end of the out-of-bounds banner.</summary>
public sealed class GameOB() : TableStream<OB>(COMs.GameOB)
{
    protected override void Subscribe(OB ob) => ob.CompletedOBEvent += Push<CompletedOB>;
}

/// <summary>Reports whether the player can afford a retry, and when it begins.</summary>
public sealed class GameRetry() : TableStream<Retry>(COMs.GameRetry)
{
    protected override void Subscribe(Retry retry)
    {
        retry.EnergyIsNotEnoughCallback = Push<GameEnergyIsNotEnough>;
        retry.RequestRetryCallback = Push<GameRequestRetry>;
        retry.PlayRetryCallback = () => Push(new ModeSelection(GameplayParameter.Modes.Game));
    }
}

/// <summary>Reports that the play before a retry has been stored.</summary>
public sealed class GameRetrySaveResult() : TableStream<tessarunvald.game.retry.SaveResult>(COMs.GameRetrySaveResult)
{
    protected override void Subscribe(tessarunvald.game.retry.SaveResult saver) => saver.SuccessToSaveResultEvent = Push<SuccessToSaveResult>;
}

/// <summary>Reports the player's answer to the offer of a continue.</summary>
public sealed class GameContinue() : TableStream<Continue>(COMs.GameContinue)
{
    protected override void Subscribe(Continue offer)
    {
        offer.ChooseContinueGameEvent += full => Push(new GameContinueChooseContinue(full));
        offer.ChooseCancelGameEvent += Push<GameContinueChooseCancel>;
        offer.SuccessContinueEvent += (index, life, id, token) => Push(new GameContinueSuccessContinue(index, life, id, token));
        offer.SuccessAdvertisementContinueEvent += (index, life) => Push(new GameContinueSuccessAdvertisementContinue(index, life));
        offer.RequestRetryEvent += Push<command.GameRetry>;
    }
}

/// <summary>Reports the recorded shot that an item shows to the player.</summary>
public sealed class GameHint() : TableStream<Hint>(COMs.GameHint)
{
    protected override void Subscribe(Hint hint) => hint.TeachHintEvent += (user, ability, angle, power, horizontal, vertical) =>
        Push(new GameHintTeachShoot(user, ability, angle, power, horizontal, vertical));
}

/// <summary>Reports that the camera is back from the appearance of the cup.</summary>
public sealed class GameAppearCup() : TableStream<AppearCup>(COMs.GameAppearCup)
{
    protected override void Subscribe(AppearCup appearance) => appearance.CompletedAppearCupEvent += Push<SimulationCompletedAppearCup>;
}

/// <summary>Reports every move of the camera, and a mode for which there is no camera work.</summary>
public sealed class CameraChanger() : TableStream<tessarunvald.game.CameraChanger>(COMs.GameCameraChanger)
{
    protected override void Subscribe(tessarunvald.game.CameraChanger changer)
    {
        changer.FailedToPlayModeEvent += mode => Push(new FailureModeSelection(mode));
        changer.UpdateTransformEvent += (position, direction) => Push(new CameraUpdateTransform(position, direction));
    }
}

/// <summary>Reports aiming that is done through the camera.</summary>
public sealed class CameraWorkAim() : TableStream<tessarunvald.game.CameraWorkAim>(COMs.GameCameraWorkAim)
{
    protected override void Subscribe(tessarunvald.game.CameraWorkAim camera)
    {
        camera.UpdateDirectionEvent = (direction, power) => Push(new SimulationBallRequestUpdateAimingDirection(direction, power));
        camera.RequestStartShootEvent = Push<SimulationBallRequestStartShoot>;
        camera.CancelShootEvent = Push<SimulationBallCancelShoot>;
        camera.RequestShootEvent = Push<SimulationBallRequestShoot>;
    }
}

/// <summary>Reports that the viewer of a replay takes the camera.</summary>
public sealed class CameraWorkReplay() : TableStream<tessarunvald.game.CameraWorkReplay>(COMs.GameCameraWorkReplay)
{
    protected override void Subscribe(tessarunvald.game.CameraWorkReplay camera) => camera.RequestPlayCallback = Push<GameRequestPlayReplayCamera>;
}
