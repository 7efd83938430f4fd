/*
 * Holds the rules of the game's flow as a table of rows, each giving a state, an event, an
 * optional next state and an optional handler. CreateFSMPhase registers the rows during
 * initialization; from then on FSM.Update feeds events in, and the matching handler runs. Most
 * handlers unpack the event's parameter and pass it on as a C# event, while a few report to the
 * turnbase, whose answer returns later as a new event. Two flags carry state between handlers:
 * is_playing_game_over_ keeps the end of a game from being played twice, and request_retry_game_
 * leaves a restart to FSM.Update.
 */
using rna.ingame.database.rule;
using rna.tessarunvald.game;

namespace com.tessarunvald.game;

public partial class FSM
{
    /// <param name="next">The next state; null stays in the present one.</param>
    /// <param name="action">Gets the parameter of the event, and runs before the state changes.</param>
    readonly record struct Transition(Events ev, States? next = null, Action<object?>? action = null);

    (States from, Transition[] transitions)[] CreateTransitions() =>
    [
        (States.StartGame,
        [
            new(Events.StartGame, action: OnStartGame),
            new(Events.CompletedStartGame, States.StartATurn, OnReallyStartGame),
        ]),
        (States.StartATurn,
        [
            new(Events.StartATurn, States.Aiming, OnStartATurn),
            new(Events.Retire, States.Gameover, OnRetire),
        ]),
        (States.Aiming,
        [
            new(Events.BackKey, action: OnOpenPause),
            new(Events.FailedGame, States.Continue, OnOfferContinue),
            new(Events.OBBalls),
            new(Events.Pause, States.PauseAiming),
            new(Events.RecoverBall, action: OnStartAiming),
            new(Events.RequestPause, States.WaitPauseAiming, OnOpenPause),
            new(Events.Retire, States.Gameover, OnRetire),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.CanceledRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
            new(Events.SimulationBallRequestUpdateSpinPower, action: OnUpdateSpin),
            new(Events.StartAiming, action: OnStartAiming),
            new(Events.StartShoot, States.Simulate, OnStartSimulate),
            new(Events.RequestOpenItemPopup, States.ItemAiming, OnOpenItemPopup),
            new(Events.EndOfLog, States.Gameover, OnEndOfLog),
        ]),
        (States.ItemAiming,
        [
            new(Events.CompletedOpenItemPopup, States.Aiming),
        ]),
        (States.WaitPauseAiming,
        [
            new(Events.Pause, States.PauseAiming),
        ]),
        (States.PauseAiming,
        [
            new(Events.BackKey, action: OnClosePause),
            new(Events.FailedGame, States.Continue, OnOfferContinue),
            new(Events.Pause, States.Aiming),
            new(Events.RequestPause, action: OnClosePause),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.CanceledRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
            new(Events.StartAiming, States.Aiming, OnStartAiming),
            new(Events.Retire, States.Gameover, OnRetire),
            // A shot released just before the pause comes back while the pause closes.
            new(Events.StartShoot, States.PauseSimulate, OnStartSimulate),
        ]),
        (States.Simulate,
        [
            new(Events.BackKey, action: OnOpenPause),
            new(Events.CompletedSimulate, States.StartATurn, OnCompleteSimulate),
            new(Events.Cupin, States.Cupin, OnPlayCupin),
            new(Events.EveryoneStoppedBalls, action: OnPostCompletedShot),
            new(Events.OBBalls, States.OB, OnPlayOB),
            new(Events.Pause, States.PauseSimulate),
            new(Events.RequestPause, action: OnOpenPause),
            new(Events.Retire, States.Gameover, OnRetire),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.CanceledRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
            new(Events.SelectedAbility, action: OnSelectAbility),
            new(Events.EndOfLog, States.Gameover, OnEndOfLog),
        ]),
        (States.PauseSimulate,
        [
            new(Events.BackKey, States.Simulate, OnClosePause),
            new(Events.CompletedSimulate, States.StartATurn, OnCompleteSimulate),
            new(Events.EveryoneStoppedBalls, action: OnPostCompletedShot),
            new(Events.OBBalls, States.OB, OnPlayOB),
            new(Events.Pause, States.Simulate),
            new(Events.RequestPause, action: OnClosePause),
            new(Events.Retire, States.Gameover, OnRetire),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.CanceledRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
            new(Events.Cupin, States.Cupin, OnPlayCupin),
        ]),
        (States.OB,
        [
            new(Events.CompletedGameOver, action: OnSaveFailedGame),
            new(Events.CompletedOB, action: OnCompleteOB),
            new(Events.CompletedSimulate, States.StartATurn, OnCompleteSimulate),
            new(Events.EveryoneStoppedBalls),
            new(Events.GameOverBalls),
            new(Events.QuitGame, action: OnQuitOrConfirmRetry),
            new(Events.CanceledRetry, action: OnQuitOrConfirmRetry),
            new(Events.RequestNotRetry, action: OnQuit),
            // The ball may leave the course while the pause closes in which the player has given up.
            new(Events.Retire, States.Gameover, OnRetire),
            new(Events.EndOfLog, States.Gameover, OnEndOfLog),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
        ]),
        (States.Cupin,
        [
            new(Events.CompletedGame, action: OnSaveSuccessGame),
            new(Events.QuitGame, action: OnQuit),
        ]),
        (States.Continue,
        [
            new(Events.CancelContinue, States.Gameover, OnPlayGameOver),
            new(Events.CompletedContinue, States.Aiming, OnStartAiming),
            new(Events.FinishedAdvertisement, action: OnRecoverLife),
            new(Events.SuccessAdvertisementContinue, action: OnRecoverLifeByAdvertisement),
            new(Events.SuccessContinue, action: OnRecoverLife),
            new(Events.RequestTryRetry, action: OnTryRetry),
            new(Events.CanceledRetry),
            new(Events.RequestPlayRetry, States.Retry, OnPlayRetry),
        ]),
        (States.Gameover,
        [
            new(Events.CompletedGameOver, action: OnSaveFailedGame),
            new(Events.QuitGame, action: OnQuit),
        ]),
        (States.Retry,
        [
            new(Events.SuccessToSaveResult, action: OnReallyPlayRetry),
        ]),
    ];

    bool CreateFSMPhase(double time_step, out bool completed)
    {
        // A row without a next state is registered as leading back to its own: BackKey in Aiming
        // becomes Aiming to Aiming. A row that has no action either, such as OBBalls in Aiming,
        // accepts the event and does nothing.
        foreach (var (from, transitions) in CreateTransitions())
            foreach (var (ev, next, action) in transitions)
                AddFSMTransition((int)from, (int)ev, (int)(next ?? from), (_, taken) =>
                {
                    // This runs inside UpdateFSM, so an event that a handler sends from here nests
                    // in FSM.Update and raises update_depth_ to 2 or more.
                    action?.Invoke(taken.param);
                    return true;
                });
        // Done after one call, so that the table is registered a single time.
        return completed = true;
    }

    void OnStartGame(object? _)
    {
        // Must be cleared for each game that starts from its opening. Left set by the game before,
        // it would silence OnRetire and OnEndOfLog.
        is_playing_game_over_ = false;
        StartGameEvent?.Invoke();
    }

    void OnReallyStartGame(object? _) => ReallyStartGameEvent?.Invoke();
    /// <summary>
    /// Shared by StartAiming, RecoverBall and CompletedContinue. The ball index that RecoverBall
    /// brings is dropped here.
    /// </summary>
    void OnStartAiming(object? _) => StartAimingEvent?.Invoke();
    void OnStartSimulate(object? _) => StartSimulateEvent?.Invoke();
    void OnCompleteSimulate(object? _) => CompletedSimulateEvent?.Invoke();
    void OnOpenPause(object? _) => RequestOpenPauseEvent?.Invoke();
    void OnClosePause(object? _) => RequestClosePauseEvent?.Invoke();
    void OnOpenItemPopup(object? _) => OpenItemPopupEvent?.Invoke();
    void OnPlayOB(object? _) => PlayOBEvent?.Invoke();
    void OnPlayCupin(object? _) => PlayCupinEvent?.Invoke();
    void OnTryRetry(object? _) => RequestTryRetryEvent?.Invoke();
    void OnReallyPlayRetry(object? _) => RequestReallyPlayRetryEvent?.Invoke();
    void OnStartATurn(object? user) => StartATurnEvent?.Invoke((Turnbase.StartATurnUser)user!);
    /// <summary>
    /// The parameter is a boxed int, as NotifyCompletedLoseBall sends it. Unboxing is exact, so
    /// null or another number type would throw.
    /// </summary>
    void OnOfferContinue(object? ball_index) => FailedGameEvent?.Invoke((int)ball_index!);
    /// <summary>
    /// The full name is needed: in this namespace, plain Continue means the popup component. The
    /// state stays at Continue after the lives are handed over, until CompletedContinue leads to
    /// Aiming.
    /// </summary>
    void OnRecoverLife(object? paid) => ContinueRecoveryLifeEvent?.Invoke((rna.tessarunvald.game.Continue)paid!);
    void OnRecoverLifeByAdvertisement(object? earned) => AdvertisementContinueRecoveryLifeEvent?.Invoke((AdvertisementContinue)earned!);
    void OnSaveSuccessGame(object? _) => RequestSaveGame(true);
    void OnSaveFailedGame(object? _) => RequestSaveGame(false);

    /// <summary>The state stays until the posted command comes back, as Cupin or as CompletedSimulate.</summary>
    void OnPostCompletedShot(object? completed_game) => game_turnbase_!.NotifyEveryoneStoppedBall((bool)completed_game!);

    void OnUpdateSpin(object? param)
    {
        // Deconstruction follows the order of the record's parameters, horizontal before vertical.
        // Both are sbyte, so swapping them would compile unnoticed.
        var (horizontal, vertical) = (SimulationBallRequestUpdateSpinPower)param!;
        SimulationBallUpdateSpinPowerEvent?.Invoke(horizontal, vertical);
    }

    /// <summary>
    /// Only Simulate has a row for this, so an ability selected while the simulation is paused is
    /// ignored.
    /// </summary>
    void OnSelectAbility(object? param)
    {
        var (id, order) = (SelectAbility)param!;
        RequestSelectedAbilityEvent?.Invoke(id, order);
    }

    void OnPlayGameOver(object? _)
    {
        // Set before the event is raised, so that a Retire or EndOfLog sent by one of its handlers
        // already finds the game over playing.
        is_playing_game_over_ = true;
        PlayGameOverEvent?.Invoke();
    }

    void OnRetire(object? _)
    {
        // The move to Gameover happens either way; only the event is held back. Example: an OB
        // ends the game, the game over plays while the state is still OB, and then Retire arrives.
        // Without the check, the retirement would play on top of it.
        if (!is_playing_game_over_) PlayRetireEvent?.Invoke();
    }

    void OnEndOfLog(object? _)
    {
        // EndOfLog can likewise arrive in OB when the game over is already playing. The state then
        // changes without starting it again.
        if (!is_playing_game_over_) OnPlayGameOver(null);
    }

    void OnCompleteOB(object? _)
    {
        // Without a rule the comparison is null == true, which is false, so play goes on. Neither
        // branch leaves OB by itself: after a game over, CompletedGameOver saves the lost game
        // from there, and otherwise CompletedSimulate leads to the next turn.
        if (gameplay_parameter.rna_rule?.game_rule.HasFlag(GameRules.GameoverByOB) == true) OnPlayGameOver(null);
        else game_turnbase_!.NotifyEveryoneStoppedBall(false);
    }

    void OnPlayRetry(object? _)
    {
        // Listeners are told while the state is still the one before Retry, since actions run
        // ahead of the change.
        PlayRetryEvent?.Invoke();
        // Only a sent result leads out of the next state.
        if (!coms.TryGet(COMs.GameRetrySaveResult, out var _)) game_turnbase_!.NotifyFatalError();
    }

    void OnQuitOrConfirmRetry(object? _)
    {
        // The energy is checked last, and only for a game that is neither edited nor replayed.
        // Declining the question must arrive as RequestNotRetry, which quits directly;
        // CanceledRetry leads back here and asks again.
        if (!gameplay_parameter.IsEditMode() && !gameplay_parameter.IsReplay() && IsValidRetry()) RequestConfirmRetryEvent?.Invoke();
        else OnQuit(null);
    }

    void OnQuit(object? _)
    {
        // Only marks the restart, because this handler runs within a transition. FSM.Update raises
        // RetryGameEvent once the outermost event is done: with QuitGame sent from another
        // handler, the depth falls from 2 to 1 and nothing happens, then to 0 and the game
        // restarts.
        if (gameplay_parameter.IsEditMode()) request_retry_game_ = true;
        else QuitGameEvent?.Invoke();
    }

    void RequestSaveGame(bool success)
    {
        // Listeners get the result before the turnbase learns that the game is complete. Keep this
        // order, so that saving is requested while the turnbase still counts the game as running.
        RequestSaveGameEvent?.Invoke(success);
        game_turnbase_?.NotifyCompletedGame();
    }

    bool IsValidRetry()
    {
        kernel.Tessarunvald.CheckEnergyToRetry(out var enough);
        // The continue popup shows its retry button under the same two conditions, in
        // Continue.Fill. Change both together, or the two places will offer a retry differently.
        return enough && gameplay_parameter.ShouldRetry();
    }
}
