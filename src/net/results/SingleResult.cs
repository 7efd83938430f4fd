using apinetwork;
using com.data;
using kx.gameplay.apinetwork;

namespace com.result;

/// <summary>Sends a single-player result through the outbox. After a failure the play stays there for the next flush.</summary>
public sealed class SingleResult : Result
{
    dna.ingame.Result? _result;
    bool _withDelegationMaintenance;
    /// <summary>The status that the flush ended with; null while it runs.</summary>
    int? _status;

    public bool SetData(dna.ingame.Result? result) => InternalSetData(result, false);

    /// <summary>Sets the result to send. If single play is closed for maintenance, the player is then sent home.</summary>
    public bool SetDataWithDelegationMaintenance(dna.ingame.Result? result) => InternalSetData(result, true);

    protected override bool RequestSending()
    {
        var single = ActiveSession.System.single;
        if (_result == null || !single.PlayEnd(_result))
        {
            kx.Log.Error(dna.LogChannel.kCOM, _result == null ? "The single result not set" : "Failed to play end");
            return false;
        }
        SoloResultStore.SavePlayData(new() { playData = single.GetPlayInfo()!, replayData = _result.replayData }, false);
        SyncSingleResultData();
        return true;
    }

    protected override bool WaitForSending(out bool completed, out int errorCode)
    {
        completed = _status != null;
        errorCode = _status ?? kNoneErrorCode;
        if (completed) ActiveSession.System.single.ResultEnd();
        return true;
    }

    protected override void TermForResult() => _result = null;

    bool InternalSetData(dna.ingame.Result? result, bool withDelegationMaintenance)
    {
        if (!IsInitialized() || result == null) return false;
        _result = result;
        _withDelegationMaintenance = withDelegationMaintenance;
        return true;
    }

    void SyncSingleResultData()
    {
        _status = null;
        new SoloResultStore { OnDone = OnFlushed }.Flush(_withDelegationMaintenance);
    }

    void OnFlushed(SoloResultStore.ResultInfo result)
    {
        if (result.resultType == SoloResultStore.ResultType.Error) kx.Log.Error(dna.LogChannel.kCOM, "Failed to send the single result");
        _status = result.resultType == SoloResultStore.ResultType.Maintenance ? HttpParam.MAINTENANCE_FUNCTION_ERROR : result.status;
    }
}
