using Zarvo.Engine;

namespace com.table;

/// <summary>A table that scrolls up and down and says when it has almost come to rest.</summary>
public abstract class SettlingTableViewController<TData, TContext> : TableViewController<TData, TContext>
{
    /// <summary>The speed below which the table has almost come to rest, in canvas units a second.</summary>
    public const float SlowDownVelocityThreshold = 10;

    const float MoveSeconds = 0.4f;

    readonly Tween _tween = new();
    Action? _on_slow_down;
    float _prev_content_position_y;
    bool _is_slow_scroll;

    /// <summary>The speed in the last step, in canvas units a second.</summary>
    public float Velocity { get; private set; }

    public void OnSlowDown(Action? callback) => _on_slow_down = callback;
    public List<TData> GetData() => tableData;
    public void SetData(List<TData> data) => tableData = data;

    /// <summary>Fills the visible cells again, without moving them.</summary>
    public void UpdateContents() => UpdateContents(reset: false);

    /// <summary>Shows other items. The first cell goes back to the first item when the table stands at its top.</summary>
    public void UpdateData(List<TData> data)
    {
        SetData(data);
        UpdateContents(reset: CachedScrollRect.Content!.Anchored.Y == 0);
    }

    /// <summary>Glides until a row stands at the top, or as far as the list goes. When there is no such row, the action runs at once.</summary>
    public void MoveTo(int index, Action? on_completed)
    {
        if (index < 0 || index >= tableData.Count)
        {
            on_completed?.Invoke();
            return;
        }
        var content = CachedScrollRect.Content!;
        var end = MathF.Max(0, content.Size.Y - CachedRectTransform.Area.Height);
        var row = Enumerable.Range(0, index).Sum(before => CellSizeAtIndex(before) + cellSpacing);
        // The list before this one may have been longer.
        var from = Math.Clamp(content.Anchored.Y, 0, end);
        var to = MathF.Min(row, end);
        StopMovement();
        _tween.Start01(MoveSeconds, part => InitializeScrollPosition(new(0, (float)kx.core.math.Scalar.EaseOutQuartic(from, to, part))),
            on_completed);
    }

    protected override void LateStep()
    {
        _tween.UpdateCOM();
        var y = CachedScrollRect.Content!.Anchored.Y;
        Velocity = (y - _prev_content_position_y) / Time.Step;
        _prev_content_position_y = y;
        var wasSlow = _is_slow_scroll;
        _is_slow_scroll = MathF.Abs(Velocity) < SlowDownVelocityThreshold;
        if (_is_slow_scroll && !wasSlow) _on_slow_down?.Invoke();
    }
}
