namespace com.tessarunvald.ui.game.hud;

/// <summary>
/// A step on the way to a retry that may borrow a popup of the menus. It loads and drives that popup itself, and reports the
/// decision late in the frame in which it was made.
/// </summary>
public abstract class RetryStep : COM
{
    kx.gameplay.com.Component? _popup;
    Action? _open;
    RetryStates _retryState;
    bool _isRunning;

    public enum RetryStates { Unknown, Go, Canceled }

    public Action? CanceledEvent { get; set; }

    public void SetRetryState(RetryStates state) => _retryState = state;

    /// <summary>Borrows a popup, or decides at once.</summary>
    protected abstract void Begin();
    protected abstract void ReportGo();

    /// <summary>Starts the step; does nothing while it is running.</summary>
    protected void Start()
    {
        if (!IsInitialized() || _isRunning) return;
        _isRunning = true;
        _retryState = RetryStates.Unknown;
        Begin();
    }

    /// <param name="open">Called when the popup has loaded.</param>
    protected void Borrow(kx.gameplay.com.Component popup, Action open)
    {
        _popup = popup;
        _open = open;
        popup.InitializeComponent();
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, ProcessPhase);

    protected override void Shutdown()
    {
        CanceledEvent = null;
        Release();
    }

    bool ProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        _popup?.UpdateCOM();
        if (_popup?.IsFailed() == true) _retryState = RetryStates.Canceled;
        else if (_popup?.IsInitialized() == true && _open is { } open)
        {
            _open = null;
            open();
        }

        if (!_isRunning || _retryState == RetryStates.Unknown) return true;
        Release();
        if (_retryState == RetryStates.Go) ReportGo();
        else CanceledEvent?.Invoke();
        return true;
    }

    void Release()
    {
        _popup?.Shutdown();
        _popup = null;
        _open = null;
        _isRunning = false;
    }
}
