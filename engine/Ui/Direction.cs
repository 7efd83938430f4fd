namespace Zarvo.Engine;

public enum Direction { Right, Left, Up, Down }

static class DirectionExtensions
{
    /// <summary>Where a finger is along a bar, from 0 to 1; null when the point cannot be seen on the bar's plane.</summary>
    public static float? Along(this Direction direction, RectNode bar, PointerEvent e)
    {
        if (!bar.ScreenToLocal(e.Position, e.Camera, out var local)) return null;
        var part = (local - bar.Area.Min) / bar.Area.Size;
        var along = direction switch { Direction.Right => part.X, Direction.Left => 1 - part.X, Direction.Up => part.Y, _ => 1 - part.Y };
        return Math.Clamp(along, 0, 1);
    }

    /// <summary>Sets the anchors of a node so that it covers this part of the bar.</summary>
    public static void Span(this Direction direction, RectNode? node, float from, float to)
    {
        if (node is null) return;
        if (direction is Direction.Left or Direction.Down)
        {
            var end = 1 - from;
            from = 1 - to;
            to = end;
        }
        var isFlat = direction is Direction.Right or Direction.Left;
        node.AnchorMin = isFlat ? node.AnchorMin with { X = from } : node.AnchorMin with { Y = from };
        node.AnchorMax = isFlat ? node.AnchorMax with { X = to } : node.AnchorMax with { Y = to };
    }
}
