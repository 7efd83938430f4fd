using kx.core.math;
using Client = multiplay.turnmanager.fix.turnbased.Client;

namespace com.tessarunvald.game;

/// <summary>
/// Decides how many turns run in each frame: the play rate in whole steps, none in a pause, and while a player aims or thinks about
/// a continue only those that were asked for. So thinking costs no game time.
/// </summary>
public class Player : COM
{
    public const double kDefaultRate = 1;
    const double kMaxRate = 3;
    /// <summary>Turns in a frame while a battle is caught up on: the other player waits, and the relay counts the time.</summary>
    const int kCatchUpRate = 16;

    double play_rate_, calc_update_interval_;
    int simulate_count_, step_count_;
    States state_;
    Modes mode_;
    bool request_step_;

    [Flags]
    public enum States { Unknown = 0, Pause = 1 }
    public enum Modes { Auto, Step }

    public Action<double>? ChangedPlayRateCallback { get; set; }

    /// <summary>Null outside a battle.</summary>
    Client? BattleClient => coms.TryGet(COMs.GameTurnbase, out Turnbase? turnbase) ? turnbase.manager as Client : null;

    /// <summary>The first call of a frame: works out how many turns it may run, and keeps the fraction for the next frame.</summary>
    public bool DoProcess()
    {
        simulate_count_ = 0;
        if (!IsInitialized() || IsPause()) return IsInitialized();
        calc_update_interval_ += play_rate_;
        simulate_count_ = (int)calc_update_interval_;
        calc_update_interval_ -= simulate_count_;
        simulate_count_ = Math.Max(simulate_count_, (int)Math.Min(BattleClient?.turns_behind ?? 0, kCatchUpRate));
        return true;
    }

    /// <summary>Second call of a frame: uses up one of the requested steps, if the frame runs any.</summary>
    public void StepSimulateCount()
    {
        if (mode_ != Modes.Step || IsPause()) return;
        if (step_count_ < 1) request_step_ = false;
        else step_count_--;
    }

    /// <summary>The number of turns in this frame.</summary>
    public bool GetSimulateCount(out int count)
    {
        count = mode_ == Modes.Auto || request_step_ ? simulate_count_ : 0;
        return IsInitialized();
    }

    public void AdvanceStep(int step_count)
    {
        request_step_ = true;
        step_count_ += step_count;
    }

    /// <param name="play_rate">Turns in a frame; kept between 0 and 3.</param>
    public bool SetSpeedRate(double play_rate)
    {
        var before = play_rate_;
        play_rate_ = Math.Clamp(play_rate, 0, kMaxRate);
        if (!Scalar.FuzzyEqual(before, play_rate_, Scalar.kEpsilon)) ChangedPlayRateCallback?.Invoke(play_rate_);
        return true;
    }

    public bool GetSpeedRate(out double play_rate)
    {
        play_rate = play_rate_;
        return true;
    }

    /// <summary>Runs only requested steps from now on. In a replay or another player's turn the game runs on as before.</summary>
    public bool PlayStepMode() => IsInitialized() && (IsWatching() || SetMode(Modes.Step));
    public bool StopStepMode() => SetMode(Modes.Auto);
    public bool PauseGame() => SetState(States.Pause);
    public bool ResumeGame() => SetState(States.Unknown);
    public bool PlayGame() => SetState(States.Unknown);
    public bool IsPause() => state_ == States.Pause;

    public bool NotifyStartGame() => StopStepMode();
    public bool NotifyStartAiming() => PlayStepMode();
    public bool NotifySimulationBallStartShoot() => StopStepMode();
    public bool NotifyRetire() => StopStepMode();
    public bool NotifyRequestContinue() => PlayStepMode();
    public bool NotifyCancelContinue() => StopStepMode();
    public bool NotifySuccessContinue() => StopStepMode();
    public bool NotifyOpenPause() => PauseGame();
    public bool NotifyClosePause() => ResumeGame();
    public bool NotifyAimingHelperPlayed() => PauseGame();
    public bool NotifyAimingHelperCompleted() => ResumeGame();

    public override bool InitialState()
    {
        mode_ = Modes.Auto;
        state_ = States.Unknown;
        request_step_ = false;
        step_count_ = 0;
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupParameterPhase);

    protected override void Shutdown()
    {
        ChangedPlayRateCallback = null;
        play_rate_ = 0;
        calc_update_interval_ = 0;
        simulate_count_ = 0;
    }

    bool SetupParameterPhase(double time_step, out bool completed) => completed = SetSpeedRate(kDefaultRate);

    /// <summary>True in a replay, in another player's turn, and while catching up on a battle.</summary>
    bool IsWatching() => gameplay_parameter.IsReplay() || BattleClient is { active: false };

    bool SetMode(Modes mode)
    {
        if (IsInitialized()) mode_ = mode;
        return IsInitialized();
    }

    bool SetState(States state)
    {
        if (IsInitialized()) state_ = state;
        return IsInitialized();
    }
}
