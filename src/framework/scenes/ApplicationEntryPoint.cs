namespace kx.platform;

/// <summary>
/// Connects the engine's loop with the application: the loop calls the public methods, the application implements the others.
/// </summary>
public abstract class ApplicationEntryPoint
{
    // Raised at once for every request; the listener decides when to act.
    public event Action? RequestRestartEvent;
    public event Action? RequestShutdownEvent;

    public bool Setup() => DoSetup();
    public void Shutdown() => DoShutdown();
    public void DidEnterBackground() => DoDidEnterBackground();
    public void WillEnterForeground() => DoWillEnterForeground();
    public void Update(float delta_time) => Process(delta_time);
    public void FixedUpdate(float delta_time) => FixedProcess(delta_time);
    public void LateUpdate() => LateProcess();
    public void NotifyPushBackKey() => DoNotifyPushBackKey();

    public void RequestRestart() => RequestRestartEvent?.Invoke();
    public void RequestShutdown() => RequestShutdownEvent?.Invoke();

    /// <summary>Starts the managers in their order; false when one fails.</summary>
    protected abstract bool DoSetup();
    protected abstract void DoShutdown();
    protected abstract void DoDidEnterBackground();
    protected abstract void DoWillEnterForeground();
    protected abstract void Process(float delta_time);
    protected abstract void FixedProcess(float delta_time);
    protected abstract void LateProcess();
    protected abstract void DoNotifyPushBackKey();
}
