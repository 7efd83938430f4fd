namespace Zarvo.Engine;

public enum PointerButton { Left, Right, Middle }

/// <param name="Delta">Movement since the last event.</param>
/// <param name="Dragging">A drag has begun, by whoever took it.</param>
/// <param name="Target">The node of the widget below the finger.</param>
/// <param name="Camera">Through which the widget is seen; null for an overlay.</param>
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
    /// <summary>False takes the finger from whatever is pressed, without a click.</summary>
    public static bool Enabled { get => App.Current.Pointer.IsEnabled; set => App.Current.Pointer.IsEnabled = value; }

    /// <summary>In the step in which its touch begins: does this finger land on a widget?</summary>
    public static bool IsOver(int finger) => App.Current.Pointer.IsOver(finger);

    /// <summary>All widgets below a point, the top one first.</summary>
    public static List<Widget> HitAll(Vec2 point)
    {
        List<Widget> hits = [];
        App.Current.Layout.Hit(point, hits);
        return hits;
    }

    /// <summary>Delivers one event by hand: <c>Pointer.Send&lt;IPointerClick&gt;(node, e, (taker, e) => taker.OnPointerClick(e))</c>.</summary>
    /// <returns>Whether somebody on this very node took it.</returns>
    public static bool Send<T>(Node node, PointerEvent e, Action<T, PointerEvent> deliver) where T : class =>
        PointerInput.Deliver(node, e, deliver);

    /// <summary>The list or map that a turn of the wheel moves.</summary>
    internal static ScrollView? ScrollViewAt(Vec2 point)
    {
        for (var node = App.Current.Layout.Top(point)?.Node; node is not null; node = node.Parent)
            if (node.TryGet<ScrollView>(out var view) && view.IsRunning) return view;
        return null;
    }

    /// <summary>On the screen; null when no such rectangle is active.</summary>
    /// <param name="path">A name, or the last names on the way to it.</param>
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
