using com.outgame.gui;

namespace com.outgame.single;

/// <summary>Counts down to the end of an event area, and says in its reports which area it is.</summary>
public class EventAreaTimer : CountdownTimer
{
    int _areaId;

    public Action<int, DateTime>? OnUpdateEventAreaTimer { get; set; }
    public Action<int>? OnFinishedEventAreaTimer { get; set; }

    /// <summary>Stops the countdown and gives it a new area and end. The two callbacks with an area id stay.</summary>
    public void Initialize(int areaId, long finishUnixTime)
    {
        Initialize(finishUnixTime);
        _areaId = areaId;
    }

    public override void Reset() => Initialize(0, 0);

    protected override void ReportUpdate(DateTime remaining)
    {
        OnUpdateEventAreaTimer?.Invoke(_areaId, remaining);
        base.ReportUpdate(remaining);
    }

    protected override void ReportFinished()
    {
        OnFinishedEventAreaTimer?.Invoke(_areaId);
        base.ReportFinished();
    }
}
