namespace Zarvo.Engine;

public enum PointerButton { Left, Right, Middle }

/// <param name="Delta">Movement since the last event.</param>
/// <param name="Dragging">A drag has begun, by whoever took it.</param>
public readonly record struct PointerEvent(
    int Finger, PointerButton Button, Vec2 Position, Vec2 PressPosition, Vec2 Delta, bool Dragging, Node? Target, Camera? Camera);

// A behaviour takes an event by implementing its interface. An event goes to the nearest node, from the hit widget upwards,
// that has a taker; there every enabled taker gets it.
public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }
public interface IPointerExit { void OnPointerExit(PointerEvent e); }
public interface IPointerDown { void OnPointerDown(PointerEvent e); }
public interface IPointerUp { void OnPointerUp(PointerEvent e); }
public interface IPointerClick { void OnPointerClick(PointerEvent e); }
public interface IDragPrepared { void OnDragPrepared(PointerEvent e); }
public interface IDragBegin { void OnDragBegin(PointerEvent e); }
public interface IDrag { void OnDrag(PointerEvent e); }
public interface IDragEnd { void OnDragEnd(PointerEvent e); }
public interface IDrop { void OnDrop(PointerEvent e); }

/// <summary>Fingers on widgets.</summary>
public static class Pointer
{
    public static bool Enabled { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>In the step in which its touch begins: does this finger land on a widget?</summary>
    public static bool IsOver(int finger) => throw new NotImplementedException();

    /// <summary>All widgets below a point, the top one first.</summary>
    public static List<Widget> HitAll(Vec2 point) => throw new NotImplementedException();

    /// <summary>Delivers one event by hand: <c>Pointer.Send&lt;IPointerClick&gt;(node, e, (taker, e) => taker.OnPointerClick(e))</c>.</summary>
    public static bool Send<T>(Node node, PointerEvent e, Action<T, PointerEvent> deliver) where T : class => throw new NotImplementedException();
}
