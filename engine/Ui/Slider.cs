namespace Zarvo.Engine;

public enum Direction { Right, Left, Up, Down }

public sealed class Slider : Behaviour, IPointerDown, IDrag
{
    /// <summary>At every change, also by code.</summary>
    public event Action<float>? Changed;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool WholeNumbers { get; set; }
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotCopied] public float Normalized { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Direction Direction { get; set; }
    public bool Interactable { get; set; } = true;
    public RectNode? Fill { get; set; }
    public RectNode? Handle { get; set; }

    public void OnPointerDown(PointerEvent e) => throw new NotImplementedException();
    public void OnDrag(PointerEvent e) => throw new NotImplementedException();
}

public sealed class ScrollBar : Behaviour, IPointerDown, IDrag
{
    public event Action<float>? Changed;

    /// <summary>0 to 1.</summary>
    public float Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>The handle's part of the bar.</summary>
    public float HandleSize { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Direction Direction { get; set; } = Direction.Up;
    public RectNode? Handle { get; set; }

    public void OnPointerDown(PointerEvent e) => throw new NotImplementedException();
    public void OnDrag(PointerEvent e) => throw new NotImplementedException();
}
