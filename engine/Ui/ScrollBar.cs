namespace Zarvo.Engine;

public sealed class ScrollBar : Behaviour, IPointerDown, IDrag
{
    float value, handleSize = 0.2f;
    RectNode? handle;
    Direction direction = Direction.Up;

    public event Action<float>? Changed;

    /// <summary>The view that the bar belongs to.</summary>
    internal Action<float>? Moved { get; set; }

    /// <summary>0 to 1.</summary>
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

    /// <summary>The handle's part of the bar.</summary>
    public float HandleSize { get => handleSize; set => Show(handleSize = Math.Clamp(value, 0, 1)); }
    public Direction Direction { get => direction; set => Show(direction = value); }
    public RectNode? Handle { get => handle; set => Show(handle = value); }

    public void OnPointerDown(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (handleSize < 1 && direction.Along((RectNode)Node, e) is { } part) Value = (part - handleSize / 2) / (1 - handleSize);
    }

    void Show(object? _ = null)
    {
        var from = value * (1 - handleSize);
        direction.Span(handle, from, from + handleSize);
    }
}
