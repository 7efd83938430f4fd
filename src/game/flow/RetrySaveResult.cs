using apinetwork.enums;
using Sender = com.result.Result;

namespace com.tessarunvald.game.retry;

/// <summary>Sends the result of the play that is abandoned for a retry, and then notes the start of the new one.</summary>
public abstract class SaveResult : COM
{
    Sender? _result;
    Action? _process;
    SendStates _retryState;

    public enum SendStates { Unknown, Success, Failure }

    /// <summary>The result has not reached the server, so there is no retry. A result that was queued stays queued.</summary>
    public Action? FatalErrorEvent { get; set; }
    public Action? SuccessToSaveResultEvent { get; set; }

    public void NotifyGamePlayRetry()
    {
        if (IsInitialized()) _process ??= StartSaveResult;
    }

    protected abstract bool CreateResult([NotNullWhen(true)] out Sender? sender);
    protected abstract bool SetDNAResult(Sender sender, dna.ingame.Result record);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, SaveResultProcessPhase);

    protected override void Shutdown()
    {
        FatalErrorEvent = null;
        SuccessToSaveResultEvent = null;
        TerminateSaveResult();
    }

    bool SaveResultProcessPhase(double time_step, out bool completed)
    {
        _process?.Invoke();
        var outcome = _retryState;
        if (outcome != SendStates.Unknown) TerminateSaveResult();
        if (outcome == SendStates.Failure) FatalErrorEvent?.Invoke();
        if (outcome == SendStates.Success)
        {
            PlayNextTessarunvald();
            SuccessToSaveResultEvent?.Invoke();
        }
        return completed = true;
    }

    void StartSaveResult()
    {
        if (kernel.Global.statesystem is { ingame_gameplay.is_trial: true, single: var single })
        {
            single.ResultEnd();
            _retryState = SendStates.Success;
            return;
        }
        if (!CreateResult(out _result))
        {
            _retryState = SendStates.Failure;
            return;
        }
        _result.CompletedSendingResultEvent = () => _retryState = SendStates.Success;
        _result.FailedSendingResultEvent = _ => _retryState = SendStates.Failure;
        _process = SendResult;
    }

    void SendResult()
    {
        _result!.UpdateCOM();
        if (!_result.IsInitialized()) return;
        if (kernel.Tessarunvald.GetDNAResult(out var record))
        {
            record.resultType = PlayResultType.eRetry;
            // Should the program end now, the play must not be resumed: it has the same time as this result, so only one of them would count.
            RunningPlay.End(record);
        }
        if (record == null || !SetDNAResult(_result, record) || !_result.Send())
        {
            _retryState = SendStates.Failure;
            return;
        }
        _process = _result.UpdateCOM;
    }

    void PlayNextTessarunvald()
    {
        ref var user = ref gameplay_parameter.user;
        var items = user.taken_item_ids![0] = user.retry_taken_item_ids ?? [];
        Array.Clear(user.ads_continue_count ?? []);
        if (kernel.Global.statesystem is not { single.SelectStageInfo: { } stage } session) return;
        session.single.PlayStart(stage);
        RunningPlay.Prepare(stage.mSoloStage.soloStageId, items);
    }

    void TerminateSaveResult()
    {
        _result?.Shutdown();
        _result = null;
        _process = null;
        _retryState = SendStates.Unknown;
    }
}

/// <summary>Sends the abandoned play of a single-player stage.</summary>
public class SaveResultForSingle : SaveResult
{
    protected override bool CreateResult([NotNullWhen(true)] out Sender? sender) => (sender = new com.result.SingleResult()).InitializeComponent();

    protected override bool SetDNAResult(Sender sender, dna.ingame.Result record) =>
        sender is com.result.SingleResult single && single.SetDataWithDelegationMaintenance(record);
}
