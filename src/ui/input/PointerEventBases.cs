using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Forwards the drags of a widget to actions.</summary>
public class EventDragBase : Behaviour, IDragPrepared, IDragBegin, IDrag, IDragEnd, IDrop
{
    public Action<PointerEvent>? on_init_, on_begin_, on_drag_, on_end_, on_drop_;

    public virtual void OnDragPrepared(PointerEvent e) => on_init_?.Invoke(e);
    public virtual void OnDragBegin(PointerEvent e) => on_begin_?.Invoke(e);
    public virtual void OnDrag(PointerEvent e) => on_drag_?.Invoke(e);
    public virtual void OnDragEnd(PointerEvent e) => on_end_?.Invoke(e);
    public virtual void OnDrop(PointerEvent e) => on_drop_?.Invoke(e);

    protected override void OnDestroyed() => on_init_ = on_begin_ = on_drag_ = on_end_ = on_drop_ = null;
}

/// <summary>Forwards the clicks on a widget to an action.</summary>
public class EventPointerClickBase : Behaviour, IPointerClick
{
    public Action<PointerEvent>? on_pointer_click_;

    public virtual void OnPointerClick(PointerEvent e) => on_pointer_click_?.Invoke(e);

    protected override void OnDestroyed() => on_pointer_click_ = null;
}

/// <summary>Forwards the presses on a widget to an action.</summary>
public class EventPointerDownBase : Behaviour, IPointerDown
{
    public Action<PointerEvent>? on_pointer_down_;

    public virtual void OnPointerDown(PointerEvent e) => on_pointer_down_?.Invoke(e);

    protected override void OnDestroyed() => on_pointer_down_ = null;
}

/// <summary>Forwards the releases of a widget to an action.</summary>
public class EventPointerUpBase : Behaviour, IPointerUp
{
    public Action<PointerEvent>? on_pointer_up_;

    public virtual void OnPointerUp(PointerEvent e) => on_pointer_up_?.Invoke(e);

    protected override void OnDestroyed() => on_pointer_up_ = null;
}

/// <summary>Forwards the presses and releases of a widget to actions.</summary>
public class EventPointerUpDownBase : Behaviour, IPointerUp, IPointerDown
{
    public Action<PointerEvent>? on_pointer_up_, on_pointer_down_;

    public virtual void OnPointerUp(PointerEvent e) => on_pointer_up_?.Invoke(e);
    public virtual void OnPointerDown(PointerEvent e) => on_pointer_down_?.Invoke(e);

    protected override void OnDestroyed() => on_pointer_up_ = on_pointer_down_ = null;
}
