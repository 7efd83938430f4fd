namespace Zarvo.Engine;

public enum ScrollEdge { Elastic, Clamped, Open }

/// <summary>A window on a larger content, moved by drags, the wheel and code.</summary>
public class ScrollView : Behaviour, IDragPrepared, IDragBegin, IDrag, IDragEnd
{
    /// <summary>In LateStep, when the content has moved, whoever moved it.</summary>
    public event Action<Vec2>? Scrolled;

    public RectNode? Content { get; set; }
    /// <summary>Clips the content, for touches too; its own node unless set.</summary>
    public RectNode? Window { get; set; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    public ScrollEdge Edge { get; set; }
    public bool Inertia { get; set; } = true;
    public ScrollBar? HorizontalBar { get; set; }
    public ScrollBar? VerticalBar { get; set; }

    [NotCopied] public Vec2 Velocity { get; set; }
    /// <summary>Vertical 1 is the top, horizontal 0 the left.</summary>
    [NotCopied] public Vec2 Normalized { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public void Stop() => Velocity = Vec2.Zero;

    public virtual void OnDragPrepared(PointerEvent e) => throw new NotImplementedException();
    public virtual void OnDragBegin(PointerEvent e) => throw new NotImplementedException();
    public virtual void OnDrag(PointerEvent e) => throw new NotImplementedException();
    public virtual void OnDragEnd(PointerEvent e) => throw new NotImplementedException();
}
