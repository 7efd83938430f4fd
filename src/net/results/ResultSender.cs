namespace com.result;

/// <summary>Sends a game's result with one call, and raises one of two events in a later step. It can be the child of another component.</summary>
public abstract class Result : Component
{
    public const int kNoneErrorCode = 0;

    bool _isWaiting;

    public delegate void CompletedSendingResultEventHandler();
    public delegate void FailedSendingResultEventHandler(int errorCode);

    public CompletedSendingResultEventHandler? CompletedSendingResultEvent { get; set; }
    /// <summary>Raised with the status code of the failure.</summary>
    public FailedSendingResultEventHandler? FailedSendingResultEvent { get; set; }

    /// <summary>False before the component has started, and when there is nothing to send.</summary>
    public bool Send()
    {
        if (!IsInitialized() || !RequestSending()) return false;
        _isWaiting = true;
        return true;
    }

    protected abstract bool RequestSending();
    protected abstract bool WaitForSending(out bool completed, out int errorCode);
    protected virtual int GetCapacityChildForResult() => 0;
    protected virtual bool AddChildPhaseForResult() => true;
    protected virtual bool SetupPhaseForResult() => true;
    protected virtual void TermForResult() { }

    protected sealed override int GetCapacityChild() => GetCapacityChildForResult();
    protected sealed override bool AddChildPhase() => AddChildPhaseForResult();

    protected sealed override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, (_, out completed) => completed = true) &&
        AddPhase(PhaseCategories.RealtimeUpdate, (_, out completed) =>
        {
            Process();
            return completed = true;
        }) && SetupPhaseForResult();

    protected sealed override void Process()
    {
        if (!_isWaiting || !WaitForSending(out var completed, out var errorCode) || !completed) return;
        _isWaiting = false;
        if (errorCode == kNoneErrorCode) CompletedSendingResultEvent?.Invoke();
        else FailedSendingResultEvent?.Invoke(errorCode);
    }

    protected sealed override void Finish()
    {
        TermForResult();
        CompletedSendingResultEvent = null;
        FailedSendingResultEvent = null;
        _isWaiting = false;
    }
}
