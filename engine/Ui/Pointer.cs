namespace Zarvo.Engine;

public enum PointerButton { Left, Right, Middle }

/// <param name="Delta">How far the finger has moved since the last event.</param>
/// <param name="Dragging">Whether a drag has begun.</param>
/// <param name="Target">The node of the widget below the finger.</param>
/// <param name="Camera">The camera through which the widget is seen; null for an overlay.</param>
public readonly record struct PointerEvent(
    int Finger, PointerButton Button, Vec2 Position, Vec2 PressPosition, Vec2 Delta, bool Dragging, Node? Target, Camera? Camera);

// A behaviour receives an event by implementing its interface. The search starts at the widget that was hit and goes up to the first node
// with such a behaviour. All enabled ones on that node get the event.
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

/// <summary>Turns fingers into events for widgets.</summary>
public static class Pointer
{
    /// <summary>How far a finger may move, in pixels of the virtual screen, before it drags and is no longer a click.</summary>
    public const float DragDistance = 10;

    /// <summary>Whether fingers reach widgets. Setting it to false also ends all presses, without a click.</summary>
    public static bool Enabled { get => App.Current.Pointer.IsEnabled; set => App.Current.Pointer.IsEnabled = value; }

    /// <summary>Whether a finger lands on a widget. It can only be asked in the step in which the touch begins.</summary>
    public static bool IsOver(int finger) => App.Current.Pointer.IsOver(finger);

    /// <summary>All widgets at a point of the screen, the top one first.</summary>
    public static List<Widget> HitAll(Vec2 point)
    {
        List<Widget> hits = [];
        App.Current.Layout.Hit(point, hits);
        return hits;
    }

    /// <summary>Sends an event from code: <c>Pointer.Send&lt;IPointerClick&gt;(node, e, (taker, e) => taker.OnPointerClick(e))</c>.</summary>
    /// <returns>Whether a behaviour on this node has received it.</returns>
    public static bool Send<T>(Node node, PointerEvent e, Action<T, PointerEvent> deliver) where T : class =>
        PointerInput.Deliver(node, e, deliver);

    /// <summary>The list or map that the mouse wheel scrolls at this point.</summary>
    internal static ScrollView? ScrollViewAt(Vec2 point)
    {
        for (var node = App.Current.Layout.Top(point)?.Node; node is not null; node = node.Parent)
            if (node.TryGet<ScrollView>(out var view) && view.IsRunning) return view;
        return null;
    }

    /// <summary>The middle of a widget on the screen; null when there is no such active rectangle.</summary>
    /// <param name="path">Its name, or the end of its path.</param>
    internal static Vec2? MiddleOf(string path)
    {
        App.Current.Layout.Arrange();
        foreach (var root in World.Roots)
        {
            if (Find(root) is not { } found) continue;
            var middle = found.PointToWorld(found.Area.Centre);
            return Canvas.Over(found)?.Viewer is { } viewer ? viewer.WorldToScreen(middle).Xy : middle.Xy;
        }
        return null;

        RectNode? Find(Node node)
        {
            if (!node.ActiveInTree) return null;
            if (node is RectNode rect && (node.Name == path || path.Contains('/') && ("/" + node.Path).EndsWith("/" + path))) return rect;
            foreach (var child in node.Children)
                if (Find(child) is { } found) return found;
            return null;
        }
    }
}
