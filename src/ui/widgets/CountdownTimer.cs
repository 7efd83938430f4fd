namespace com.outgame.gui;

/// <summary>Counts down to a time of the server's clock. Its owner updates it once a frame.</summary>
public class CountdownTimer : Component
{
    /// <summary>Called in the first frame after the finish second. It may call <see cref="Initialize"/> and <see cref="Restart"/>.</summary>
    public Action? OnFinished { get; set; }
    /// <summary>Called in every frame with the remaining time, as a time since 1970.</summary>
    public Action<DateTime>? OnUpdate { get; set; }

    public kx.gameplay.unixtime.Manager TimeManager { get; } = kx.gameplay.unixtime.Manager.GetInstance();
    public long FinishUnixTime { get; private set; }
    public bool IsRunning { get; private set; }
    public bool IsRestart { get; private set; }

    /// <summary>Stops it and clears both callbacks.</summary>
    public void Initialize(long finish_unix_time)
    {
        OnFinished = null;
        OnUpdate = null;
        IsRunning = false;
        IsRestart = false;
        FinishUnixTime = finish_unix_time;
    }

    public void Start() => IsRunning = true;
    /// <summary>Starts the timer. Called from <see cref="OnFinished"/>, it also keeps the timer from stopping after that call.</summary>
    public void Restart() => IsRunning = IsRestart = true;
    public void Stop() => IsRunning = false;
    public virtual void Reset() => Initialize(0);

    protected virtual void ReportUpdate(DateTime remaining) => OnUpdate?.Invoke(remaining);
    protected virtual void ReportFinished() => OnFinished?.Invoke();

    protected override void Process()
    {
        if (!IsRunning) return;
        var remaining = FinishUnixTime - TimeManager.GetNowTime();
        if (remaining < 0)
        {
            ReportFinished();
            IsRunning &= IsRestart;
            return;
        }
        IsRestart = false;
        ReportUpdate(TimeManager.FromUnixTime(remaining));
    }

    protected override void Term()
    {
        OnFinished = null;
        OnUpdate = null;
    }
}
