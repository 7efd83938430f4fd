/*
 * Turns presses and drags into a value between two limits. Follow sets Normalized, which sets
 * Value; there the number is rounded, clamped and, if it differs, stored, shown and then reported.
 * New limits go through Value too.
 */
namespace Zarvo.Engine;

public sealed class Slider : Control, IPointerDown, IDrag
{
    float min, max = 1, value;

    /// <summary>Raised at every change, including those by code.</summary>
    public event Action<float>? Changed;

    public float Min { get => min; set => Limit(value, max); }
    public float Max { get => max; set => Limit(min, value); }
    public bool WholeNumbers { get; set; }

    public float Value
    {
        get => value;
        set
        {
            // Math.Clamp throws when its limits are reversed, so a Max below Min counts as Min.
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, min, MathF.Max(min, max));
            if (value == this.value) return;
            this.value = value;
            Show();
            Guard.Raise(Changed, value, this);
        }
    }

    [NotCopied]
    public float Normalized
    {
        get => max > min ? (value - min) / (max - min) : 0;
        set => Value = min + (max - min) * value;
    }

    public Direction Direction { get; set { field = value; Show(); } }
    public RectNode? Fill { get; set { field = value; Show(); } }
    public RectNode? Handle { get; set { field = value; Show(); } }

    public override void RemoveListeners() => Changed = null;

    public void OnPointerDown(PointerEvent e) => Follow(e);
    public void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (CanBeUsed && Direction.Along((RectNode)Node, e) is { } part) Normalized = part;
    }

    /// <summary>
    /// Value clamps to the stored limits, so they come first. An unchanged value still needs Show:
    /// 5 is half of 0 to 10 but a quarter of 0 to 20.
    /// </summary>
    void Limit(float min, float max)
    {
        this.min = min;
        this.max = max;
        Value = value;
        Show();
    }

    void Show()
    {
        Direction.Span(Fill, 0, Normalized);
        Direction.Span(Handle, Normalized, Normalized);
    }
}
