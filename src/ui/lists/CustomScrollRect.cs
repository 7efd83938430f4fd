using Zarvo.Engine;

/// <summary>A scroll view that reports when a finger takes hold of it and when the drag ends.</summary>
public class CustomScrollRect : ScrollView
{
    public Action<PointerEvent>? on_initialize_drag_, on_end_drag_;

    public override void OnDragPrepared(PointerEvent e)
    {
        base.OnDragPrepared(e);
        on_initialize_drag_?.Invoke(e);
    }

    public override void OnDragEnd(PointerEvent e)
    {
        base.OnDragEnd(e);
        on_end_drag_?.Invoke(e);
    }

    public virtual void Term() => on_initialize_drag_ = on_end_drag_ = null;
}
