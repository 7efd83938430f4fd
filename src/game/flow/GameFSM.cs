using rna.tessarunvald;
using rna.tessarunvald.game;

namespace com.tessarunvald.game;

/// <summary>
/// The flow of a game from its opening to its end. Other components tell it what has happened and follow its events. It has no
/// timing of its own, and ignores whatever has no transition in its current state.
/// </summary>
public partial class FSM : COM
{
    Turnbase? game_turnbase_;
    simulation.Ball? simulation_ball_;
    bool _request_backkey, request_retry_game_, is_playing_game_over_;
    int update_depth_;

    public enum States
    {
        Aiming, Continue, Cupin, Gameover, ItemAiming, OB, PauseAiming, PauseSimulate, Retry, Simulate, StartATurn, StartGame, WaitPauseAiming,
    }

    public enum Events
    {
        BackKey, CancelContinue, CanceledRetry, CompletedContinue, CompletedGame, CompletedGameOver, CompletedOB, CompletedOpenItemPopup,
        CompletedSimulate, CompletedStartGame, Cupin, EveryoneStoppedBalls, FailedGame, FinishedAdvertisement, GameOverBalls, OBBalls, Pause,
        QuitGame, RecoverBall, RequestNotRetry, RequestOpenItemPopup, RequestPause, RequestPlayRetry, RequestRetry, RequestTryRetry, Retire,
        SelectedAbility, SimulationBallRequestUpdateSpinPower, StartAiming, StartATurn, StartGame, StartShoot, SuccessAdvertisementContinue,
        SuccessContinue, SuccessToSaveResult, EndOfLog,
    }

    public event Action? StartGameEvent, ReallyStartGameEvent, StartAimingEvent, StartSimulateEvent, CompletedSimulateEvent;
    public event Action<Turnbase.StartATurnUser>? StartATurnEvent;
    public event Action<uint, int>? RequestSelectedAbilityEvent;
    /// <summary>The horizontal spin, then the vertical one.</summary>
    public event Action<sbyte, sbyte>? SimulationBallUpdateSpinPowerEvent;
    public event Action? RequestOpenPauseEvent, RequestClosePauseEvent, OpenItemPopupEvent;
    public event Action? PlayOBEvent, PlayGameOverEvent, PlayRetireEvent, PlayCupinEvent;
    /// <summary>The ball with this index has no life left.</summary>
    public event Action<int>? FailedGameEvent;
    public event Action<rna.tessarunvald.game.Continue>? ContinueRecoveryLifeEvent;
    public event Action<AdvertisementContinue>? AdvertisementContinueRecoveryLifeEvent;
    public event Action? RequestConfirmRetryEvent, RequestTryRetryEvent, PlayRetryEvent, RequestReallyPlayRetryEvent;
    /// <summary>The game has ended; true when it was won.</summary>
    public event Action<bool>? RequestSaveGameEvent;
    public event Action? QuitGameEvent;
    /// <summary>Takes the place of <see cref="QuitGameEvent"/> in the editor, where a game starts again.</summary>
    public event Action? RetryGameEvent;

    /// <summary>No transition leads to the set-up of a retry, so nothing raises this.</summary>
    public Action? RequestOpenSetupGameplayEvent { get; set; }

    /// <summary>Null before the first event of a game.</summary>
    public States? state => IsInitialized() && GetFSMCurrentState() is >= 0 and var current ? (States)current : null;

    public bool IsAimingState(out bool aiming)
    {
        aiming = state == States.Aiming;
        return IsInitialized();
    }

    /// <summary>Starts a game from its opening, if the mode is one of play. While the course is edited, the ball only aims.</summary>
    public bool PlayMode(GameplayParameter.Modes mode) => IsInitialized() && (mode.HasFlag(GameplayParameter.Modes.Game)
        ? SetupFirstFSMState((int)States.StartGame) && PlayStartGame()
        : !mode.HasFlag(GameplayParameter.Modes.Edit) || SetupFirstFSMState((int)States.Aiming));

    // Each of these sends one event, and is false only before the component has started.

    public bool PlayStartGame() => Update(Events.StartGame);
    public bool NotifyCompletedStartGame() => Update(Events.CompletedStartGame);
    public bool NotifyCompletedStartATurn() => Update(Events.StartAiming);
    public bool NotifyUserShoot() => Update(Events.StartShoot);
    public bool NotifyCompletedOB() => Update(Events.CompletedOB);
    public bool NotifyRetire() => Update(Events.Retire);
    public bool NotifyRequestNotRetry() => Update(Events.RequestNotRetry);
    public bool NotifyRequestTryRetry() => Update(Events.RequestTryRetry);
    public bool NotifyCanceledSetupGameplay() => Update(Events.CanceledRetry);
    public bool NotifySuccessToSaveResult() => Update(Events.SuccessToSaveResult);
    public bool NotifyGameOverBall() => Update(Events.GameOverBalls);
    public bool NotifyCompletedGameOver() => Update(Events.CompletedGameOver);
    public bool NotifyCompletedSimulate() => Update(Events.CompletedSimulate);
    public bool NotifyCupin() => Update(Events.Cupin);
    public bool NotifyCompletedGame() => Update(Events.CompletedGame);
    public bool NotifyCancelContinue() => Update(Events.CancelContinue);
    public bool NotifyCompletedContinue() => Update(Events.CompletedContinue);
    public bool NotifyQuitGame() => Update(Events.QuitGame);
    public bool NotifyRequestOpenItemPopup() => Update(Events.RequestOpenItemPopup);
    public bool NotifyCompletedOpenItemPopup() => Update(Events.CompletedOpenItemPopup);
    public bool NotifyRequestStartATurn(Turnbase.StartATurnUser user) => Update(Events.StartATurn, user);
    public bool NotifySelectedAbility(uint ability_id, int ability_order) =>
        Update(Events.SelectedAbility, new SelectAbility(ability_id, ability_order));
    public bool NotifyEveryoneStoppedBall(bool completed_game) => Update(Events.EveryoneStoppedBalls, completed_game);
    public bool NotifyCompletedLoseBall(int ball_index) => Update(Events.FailedGame, ball_index);
    public bool NotifyRecoverBall(int ball_index) => Update(Events.RecoverBall, ball_index);
    public bool NotifyRequestPlayRetry(int[]? bring_item_ids) => Update(Events.RequestPlayRetry, new RequestPlayRetry(bring_item_ids));

    /// <summary>False for a ball that was not shot: the shot of the other one goes on, and it comes back in its own turn.</summary>
    public bool NotifyOBBall(int ball_index) =>
        IsInitialized() && simulation_ball_!.IsActiveBall(ball_index, out var active) && active && Update(Events.OBBalls);

    public bool NotifySimulationBallRequestUpdateSpinPower(sbyte horizontal_spin, sbyte vertical_spin) =>
        Update(Events.SimulationBallRequestUpdateSpinPower, new SimulationBallRequestUpdateSpinPower(horizontal_spin, vertical_spin));

    public bool NotifySuccessContinue(int ball_index, int life, string continue_id, string continue_token) =>
        Update(Events.SuccessContinue, new rna.tessarunvald.game.Continue(ball_index, life, continue_id, continue_token));

    public bool NotifySuccessAdvertisementContinue(int ball_index, int life) =>
        Update(Events.SuccessAdvertisementContinue, new AdvertisementContinue(ball_index, life));

    // Opening and closing the pause send the same two events; the state tells them apart.
    public bool NotifyRequestOpenPause() => Update(Events.RequestPause);
    public bool NotifyRequestClosePause() => Update(Events.RequestPause);
    public bool NotifyRequestPause() => Update(Events.RequestPause);
    public bool NotifyOpenPause() => Update(Events.Pause);
    public bool NotifyPause() => Update(Events.Pause);

    /// <summary>The turns run while the popup closes. If they have led out of the paused state, the event would lead back into it.</summary>
    public bool NotifyClosePause() => state is States.PauseAiming or States.PauseSimulate ? Update(Events.Pause) : IsInitialized();

    /// <summary>The event follows in the next late update.</summary>
    public bool NotifyBackKey() => _request_backkey = IsInitialized();

    public bool Update(Events ev, object? param = null)
    {
        if (!IsInitialized()) return false;
        update_depth_++;
        try
        {
            UpdateFSM((int)ev, param);
        }
        finally
        {
            update_depth_--;
        }

        // A restart resets the machine, which the end of a running transition would undo.
        if (update_depth_ > 0 || !request_retry_game_) return true;
        request_retry_game_ = false;
        RetryGameEvent?.Invoke();
        return true;
    }

    /// <summary>A resumed game goes on with aiming.</summary>
    public override bool ResetLatestTurnState() => SetupFirstFSMState((int)States.Aiming);

    protected override bool WithFSM() => true;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, CreateFSMPhase) && AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) &&
        AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, DispatchRequestPhase) &&
        AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, EndOfLogPhase);

    protected override void Shutdown()
    {
        game_turnbase_ = null;
        simulation_ball_ = null;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameTurnbase, out game_turnbase_) && coms.TryGet(COMs.SimulationBall, out simulation_ball_) &&
            simulation_ball_.IsInitialized();
        return true;
    }

    bool DispatchRequestPhase(double time_step, out bool completed)
    {
        completed = _request_backkey;
        _request_backkey = false;
        return !completed || Update(Events.BackKey);
    }

    /// <summary>Declining a continue and giving up leave no command, so the replay of such a game is lost where its log ends.</summary>
    bool EndOfLogPhase(double time_step, out bool completed)
    {
        completed = game_turnbase_!.manager is multiplay.turnmanager.fix.turnbased.Replay { is_over: true };
        return !completed || state is not (States.Aiming or States.Simulate or States.OB) || Update(Events.EndOfLog);
    }
}
