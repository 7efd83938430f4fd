using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>The place of a node on its canvas, and what it hands on to its widgets.</summary>
struct CanvasSpot
{
    public Node Node;
    public RectNode? Rect;
    /// <summary>The index of the parent's entry; −1 for the canvas itself.</summary>
    public int Parent;
    public WidgetGroup? Group;
    public Canvas? Inner;

    public Matrix Place;
    /// <summary>How many units of the canvas one unit of the node is.</summary>
    public float Stretch;
    public float Alpha;
    public bool TakesTouches;
    /// <summary>The visible area for this node and for those below it, in units of the canvas. A window only clips what is below it.</summary>
    public Rectangle? Clip, ClipBelow;

    /// <summary>Whether the node or one above it was moved. Its place on the canvas may still be the same; then HasMoved stays false.</summary>
    public bool IsMarkedMoved;
    public bool HasMoved;
}

/// <summary>Finds the places of all nodes and widgets below a canvas, in its own space and in tree order.</summary>
sealed class CanvasPlaces(Canvas canvas)
{
    // Every step visits each node and compares it with the step before. That is cheap, since they stand in a list, and it misses no change.
    // The lists are rebuilt when the tree has changed.
    readonly List<CanvasSpot> spots = [];
    readonly List<(Widget Widget, int Spot)> widgets = [];
    int count;
    int treeVersion = -1;

    public Span<CanvasSpot> Spots => CollectionsMarshal.AsSpan(spots);

    /// <summary>The widgets from back to front, each with the index of its node in <see cref="Spots"/>.</summary>
    public ReadOnlySpan<(Widget Widget, int Spot)> Widgets => CollectionsMarshal.AsSpan(widgets);

    /// <summary>Updates places, opacity, touches and clipping.</summary>
    public void Settle()
    {
        if (treeVersion != Tree.Version)
        {
            treeVersion = Tree.Version;
            count = 0;
            widgets.Clear();
            Visit(canvas.Node, -1);
            spots.RemoveRange(count, spots.Count - count);
        }
        var all = Spots;
        for (var i = 0; i < all.Length; i++)
        {
            ref var spot = ref all[i];
            if (i == 0) Begin(ref spot);
            else
            {
                ref readonly var parent = ref all[spot.Parent];
                spot.Alpha = parent.Alpha;
                spot.TakesTouches = parent.TakesTouches;
                spot.Clip = parent.ClipBelow;
                if (!spot.Node.IsShown) Put(ref spot, Below(parent.Place, spot.Node));
            }
            if (spot.Group is { } group) Count(ref spot, group);
            if (spot.Inner is { } inner) spot.TakesTouches &= inner.TakesTouches;
            spot.ClipBelow = spot.Rect is { Clips: true } window ? Cut(spot.Clip, Box(spot.Place, window.Area)) : spot.Clip;
        }
    }

    /// <summary>Finds the widgets at a point of the screen, the top one first.</summary>
    public void Hit(Vec2 point, Camera? viewer, List<Widget> hits)
    {
        Settle();
        if (canvas.Node is not RectNode root || !root.ScreenToLocal(point, viewer, out var onCanvas)) return;
        for (var i = widgets.Count - 1; i >= 0; i--)
        {
            var (widget, number) = widgets[i];
            ref readonly var spot = ref Spots[number];
            if (!widget.TakesTouches || !spot.TakesTouches || spot.Clip is { } clip && !clip.Contains(onCanvas)) continue;
            if (widget.Contains(point, viewer) && Passes(widget.Node, point, viewer)) hits.Add(widget);
        }
    }

    static bool Passes(Node node, Vec2 point, Camera? viewer)
    {
        foreach (var behaviour in node.Behaviours)
        {
            if (behaviour is not IHitFilter filter || !behaviour.IsRunning) continue;
            try
            {
                if (!filter.Hits(point, viewer)) return false;
            }
            catch (Exception e) { Guard.Report(e, behaviour, nameof(filter.Hits)); }
        }
        return true;
    }

    /// <summary>Lists a node and all below it, except what another canvas draws.</summary>
    void Visit(Node node, int parent)
    {
        WidgetGroup? group = null;
        Canvas? inner = null;
        var number = count;
        var rect = node as RectNode;
        var behaviours = node.Behaviours;
        for (var i = 0; i < behaviours.Count; i++)
        {
            switch (behaviours[i])
            {
                case WidgetGroup { IsRunning: true } running:
                    group = running;
                    break;
                case Canvas other:
                    if (other != canvas && (!other.IsRunning || other.Order is not null)) return;
                    inner = other;
                    break;
                case Widget { IsRunning: true } widget when rect is not null:
                    widgets.Add((widget, number));
                    break;
            }
        }
        if (count == spots.Count) spots.Add(default);
        ref var spot = ref Spots[count++];
        if (spot.Node != node || spot.Parent != parent)
        {
            spot = new() { Node = node, Rect = rect, Parent = parent };
            node.IsShown = false;
        }
        spot.Group = group;
        spot.Inner = inner;

        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].ActiveInTree) Visit(children[i], number);
    }

    /// <summary>Sets up the canvas's own node. Groups and windows above it count for it too.</summary>
    void Begin(ref CanvasSpot spot)
    {
        if (!spot.Node.IsShown) Put(ref spot, Matrix.Identity);
        spot.Alpha = 1;
        spot.TakesTouches = true;
        spot.Clip = null;
        for (var above = canvas.Node.Parent; above is not null; above = above.Parent)
        {
            foreach (var behaviour in above.Behaviours)
            {
                if (behaviour is WidgetGroup { IsRunning: true } group) Count(ref spot, group);
                else if (behaviour is Canvas { TakesTouches: false }) spot.TakesTouches = false;
            }
            if (above is RectNode { Clips: true } window) spot.Clip = Cut(spot.Clip, Box(canvas.Node.FromWorld * window.ToWorld, window.Area));
        }
    }

    static void Count(ref CanvasSpot spot, WidgetGroup group)
    {
        spot.Alpha *= group.Alpha;
        spot.TakesTouches &= group.TakesTouches;
    }

    static void Put(ref CanvasSpot spot, in Matrix place)
    {
        spot.IsMarkedMoved = spot.Node.IsShown = true;
        if (place == spot.Place) return;
        spot.Place = place;
        spot.Stretch = place.Column(1).Xyz.Length;
        spot.HasMoved = true;
    }

    /// <summary>Multiplies the matrices of parent and child, with a short cut for nodes without rotation, as nearly all widgets are.</summary>
    static Matrix Below(in Matrix place, Node child)
    {
        var position = child.Position;
        var scale = child.Scale;
        if (child.Rotation != Quaternion.Identity) return place * Matrix.Place(position, child.Rotation, scale);
        var p = place.Point(position);
        return new(
            place.M00 * scale.X, place.M01 * scale.Y, place.M02 * scale.Z, p.X,
            place.M10 * scale.X, place.M11 * scale.Y, place.M12 * scale.Z, p.Y,
            place.M20 * scale.X, place.M21 * scale.Y, place.M22 * scale.Z, p.Z,
            0, 0, 0, 1);
    }

    static Rectangle Box(in Matrix place, Rectangle rect)
    {
        Span<Vec3> corners = stackalloc Vec3[4];
        RectNode.Corners(rect, corners);
        Vec2 min = place.Point(corners[0]).Xy, max = min;
        foreach (var corner in corners[1..])
        {
            var p = place.Point(corner).Xy;
            min = Vec2.Min(min, p);
            max = Vec2.Max(max, p);
        }
        return new(min, max - min);
    }

    static Rectangle Cut(Rectangle? a, Rectangle b)
    {
        if (a is not { } clip) return b;
        var min = Vec2.Max(clip.Min, b.Min);
        return new(min, Vec2.Max(Vec2.Min(clip.Max, b.Max) - min, Vec2.Zero));
    }
}
