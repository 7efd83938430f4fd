/*
 * Puts the period of an event area on its label. While loading, BeforeLoad creates a timer for
 * each area due for a countdown, and WaitLoading processes them until they are initialised.
 * StartTimers then connects them and needs _areaViews to be set, since the callbacks find the
 * label there. Afterwards Process drives the timers.
 */
using dna.database;
using kx.gameplay.com;
using Zarvo.Engine;

namespace com.outgame.single.areaselect;

// An event area shows its dates, a countdown near its end, and afterwards that it is over.
public partial class Controller
{
    static readonly Colour _timerColor = "#E5F20F", _defaultColor = Colour.White;

    readonly Set<int> _eventTimerComSet = new();
    /// <summary>The end time of each area that is counted down.</summary>
    readonly Dictionary<int, long> _timerSetAeraIdDic = [];
    readonly Dictionary<int, DateTime> _shownRemainingTimes = [];

    public void OnUpdateCountdownTimer(int areaId, DateTime remainingTime)
    {
        // A time is recorded only once a view is found, and the same time arriving again does not
        // rebuild the text.
        if (_shownRemainingTimes.GetValueOrDefault(areaId) == remainingTime || !_areaViews.TryGetValue(areaId, out var view)) return;
        _shownRemainingTimes[areaId] = remainingTime;
        view.TextCountdownTimer.Content = kx.gameplay.unixtime.Manager.GetInstance().GetHHmmss(remainingTime);
    }

    public void OnFinishedCountdownTimer(int areaId)
    {
        if (_areaViews.GetValueOrDefault(areaId)?.TextCountdownTimer is { } label)
        {
            label.Colour = _defaultColor;
            label.Content = EventPeriod.FinishedText;
        }
    }

    protected override bool BeforeLoad()
    {
        if (!_isEvent) return true;
        _eventTimerComSet.Init(_eventAreaInfos.Count);
        foreach (var area in _eventAreaInfos.Select(info => info.mSoloArea).Where(EventPeriod.IsCountdownDue))
        {
            _timerSetAeraIdDic[area.soloAreaId] = area.areaEndDatetime;
            _eventTimerComSet.Add<EventAreaTimer>(area.soloAreaId, true);
        }
        return true;
    }

    protected override bool WaitLoading()
    {
        _eventTimerComSet.Process();
        return _eventTimerComSet.IsAllComponentsInitialized();
    }

    protected override void Process() => _eventTimerComSet.Process();

    void ShowEventPeriod(MSoloArea area, Text label)
    {
        // The end is tested first, so an area that closed while loading reads as finished although
        // it has a timer. A counted area gets only its colour here; its text comes with the
        // timer's updates.
        if (!EventPeriod.IsOpen(area)) OnFinishedCountdownTimer(area.soloAreaId);
        else if (_timerSetAeraIdDic.ContainsKey(area.soloAreaId)) label.Colour = _timerColor;
        else
        {
            label.Colour = _defaultColor;
            label.Content = $"{EventPeriod.FirstDayOf(area)}-{EventPeriod.LastDayOf(area)}";
        }
    }

    void StartTimers()
    {
        foreach (var (areaId, endTime) in _timerSetAeraIdDic)
        {
            // BeforeLoad added a timer for each key of this dictionary, so the lookup finds one.
            var timer = _eventTimerComSet.Get<EventAreaTimer>(areaId)!;
            timer.Initialize(areaId, endTime);
            timer.OnUpdateEventAreaTimer = OnUpdateCountdownTimer;
            timer.OnFinishedEventAreaTimer = OnFinishedCountdownTimer;
            timer.Start();
        }
    }
}
