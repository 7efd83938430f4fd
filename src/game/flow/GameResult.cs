using apinetwork.enums;
using com.tessarunvald.game.result;
using Record = dna.ingame.Result;

namespace com.tessarunvald.game;

/// <summary>Builds the result of a game and leaves it in the session, where the screens after the game find it.</summary>
public class Result : COM
{
    Turnbase? game_turnbase_;
    Score? game_score_;
    simulation.Ball? simulation_ball_;
    bool retire_;
    /// <summary>Unix seconds by the server's clock.</summary>
    long first_play_time_;
    SetupStates setup_state_;

    public enum SetupStates { Unknown, Wait, End }

    /// <summary>The result is stored; raised in the second late update after <see cref="PlaySaveGame"/>.</summary>
    public event Action? CompletedSaveGameEvent;
    /// <summary>There is no result; raised inside <see cref="PlaySaveGame"/>.</summary>
    public event Action? FailedToSaveGameEvent;

    static state.ingame.Result? holder => kernel.Global.statesystem?.ingame_result;

    public bool PlaySaveGame(bool success)
    {
        if (SetupResult(success))
        {
            setup_state_ = SetupStates.Wait;
            return true;
        }
        FailedToSaveGameEvent?.Invoke();
        return false;
    }

    public bool NotifyRetire() => retire_ = IsInitialized();

    /// <summary>Stores the game so far as lost, to be sent if the player does start again.</summary>
    public void NotifyTryRetry() => SetupResult(false);

    /// <param name="capture">Whether the result takes the recorded pictures along.</param>
    public bool CreateDNAResult(bool success, bool capture, out Record result)
    {
        result = new();
        if (!IsInitialized()) return false;
        var ball = simulation_ball_!;
        var mine = gameplay_parameter.user.mine_user_index;
        if (kernel.Global.statesystem?.ingame_database.GetVersion(out result.gameVersion) != true ||
            success && !(CreateTechnicalPoint(mine, result) && ball.GetStrokeCount(mine, out result.shotCount)) ||
            !coms.TryGet(COMs.GameResultPlayCollection, out PlayCollection? counters) || !counters.CreateResult(out result.inGamePlayInfos) ||
            !ball.GetContinue(mine, out result.continueCount, out var continue_ids, out _, out result.continueWithAdCount) ||
            !ball.GetUsedItemIds(mine, out result.usedItemIds) || !game_turnbase_!.CreatePlayData(out result.replayData)) return false;

        result.placementStageId = gameplay_parameter.level.placement.placement_stage_id;
        result.playDateTime = first_play_time_;
        result.charaId = (int)gameplay_parameter.user.character_ids![mine];
        result.clearFlg = success;
        result.resultType = success ? PlayResultType.eSuccess : retire_ ? PlayResultType.eGiveUp : PlayResultType.eFailure;
        result.continueIdList = [.. continue_ids ?? []];
        if (capture && coms.TryGet(COMs.GameCapture, out Capture? recorder)
            && recorder.GetCapture(out var support, out var screenshot, out var frames))
        {
            result.capture = new() { support = support, screenshot = screenshot, frames = frames };
            recorder.NotifyTakenByResult();
        }
        return true;
    }

    public override bool InitialState()
    {
        retire_ = false;
        setup_state_ = SetupStates.Unknown;
        first_play_time_ = kx.gameplay.unixtime.Manager.GetInstance().GetNowTime();
        // Should this game end without a result, the one before must not pass for it.
        holder?.SetData(null);
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        first_play_time_ = gameplay_parameter.dna_rajoin?.result.play_date_time ?? first_play_time_;
        return gameplay_parameter.dna_rajoin != null;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, SetupResultPhase);

    protected override void Shutdown()
    {
        game_turnbase_ = null;
        game_score_ = null;
        simulation_ball_ = null;
        CompletedSaveGameEvent = null;
        FailedToSaveGameEvent = null;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed) => completed =
        coms.TryGet(COMs.GameTurnbase, out game_turnbase_) && coms.TryGet(COMs.GameScore, out game_score_) &&
        coms.TryGet(COMs.SimulationBall, out simulation_ball_);

    bool SetupResultPhase(double time_step, out bool completed)
    {
        completed = setup_state_ == SetupStates.End;
        setup_state_ = setup_state_ == SetupStates.Wait ? SetupStates.End : SetupStates.Unknown;
        if (completed) CompletedSaveGameEvent?.Invoke();
        return true;
    }

    bool SetupResult(bool success)
    {
        var created = CreateDNAResult(success, true, out var record);
        holder?.SetData(created ? record : null);
        return created && holder != null;
    }

    /// <summary>A ball that ends out of bounds gets no points.</summary>
    bool CreateTechnicalPoint(int user_index, Record record)
    {
        if (!simulation_ball_!.IsOB(user_index, out var ob) || !ob && !game_score_!.CreateTechnicalPoints(user_index, out record.technicalPointInfos))
            return false;
        record.technicalPoint = Score.Sum(record.technicalPointInfos);
        return true;
    }
}
