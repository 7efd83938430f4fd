namespace Zarvo.Engine;

public sealed class ScrollBar : Behaviour, IPointerDown, IDrag
{
    float value;

    public event Action<float>? Changed;

    /// <summary>Called with the new value when the bar is moved; the scroll view sets this.</summary>
    internal Action<float>? Moved { get; set; }

    /// <summary>The position of the handle, from 0 to 1.</summary>
    public float Value
    {
        get => value;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == this.value) return;
            this.value = value;
            Show();
            Moved?.Invoke(value);
            Guard.Raise(Changed, value, this);
        }
    }

    /// <summary>The length of the handle, as a fraction of the bar.</summary>
    public float HandleSize { get; set { field = Math.Clamp(value, 0, 1); Show(); } } = 0.2f;
    public Direction Direction { get; set { field = value; Show(); } } = Direction.Up;
    public RectNode? Handle { get; set { field = value; Show(); } }

    public void OnPointerDown(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (HandleSize < 1 && Direction.Along((RectNode)Node, e) is { } part) Value = (part - HandleSize / 2) / (1 - HandleSize);
    }

    void Show()
    {
        var from = value * (1 - HandleSize);
        Direction.Span(Handle, from, from + HandleSize);
    }
}
