using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>Triangles with one texture and one material.</summary>
/// <param name="Texture">Takes the place of the material's "_MainTex".</param>
/// <param name="Material">Null is the plain one: texture × vertex colour, blended.</param>
/// <param name="Clip">In units of the canvas; what lies outside is not drawn.</param>
readonly record struct UiBatch(int First, int Count, Texture Texture, Material? Material, Rectangle? Clip);

/// <summary>
/// What the draw list gets from a canvas: triangles in the canvas's own space (<see cref="Node.ToWorld"/> leads on), batches
/// from back to front. Settled with the layout, in phase 10 and by <see cref="Canvas.LayoutNow"/>.
/// </summary>
sealed class CanvasPicture
{
    // Every step looks at each node and widget of a canvas and compares it with the step before. That costs little, since they
    // stand in two lists, and it cannot miss a change. The lists are made anew when the tree has changed, the vertices when
    // something looks different.
    struct Spot
    {
        public Node Node;
        public RectNode? Rect;
        public int Parent;
        public WidgetGroup? Group;
        public Canvas? Inner;

        public Matrix Place;
        public float Stretch;
        public float Alpha;
        public bool TakesTouches;
        /// <summary>Told of a move, here or above. Within the canvas it may still stand where it was, or have another size.</summary>
        public bool IsTold;
        public bool HasMoved;
        /// <summary>For what stands below.</summary>
        public Rectangle? Clip;
    }

    struct Item
    {
        public Widget Widget;
        public int Spot;
        public Colour Tint;
        public Rectangle? Clip;
        public Texture? Texture;
        public Material? Material;
        public int Builds;
    }

    readonly List<Spot> spots = [];
    readonly List<Item> items = [];
    readonly List<UiBatch> batches = [];
    UiVertex[] vertices = [];
    int spotCount, itemCount, used;
    int treeVersion = -1, atlasVersion;
    bool changed;

    public ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, used);
    public ReadOnlySpan<UiBatch> Batches => CollectionsMarshal.AsSpan(batches);

    /// <summary>Another number after each change, so that a device knows when to take the vertices again.</summary>
    public int Version { get; private set; }

    /// <summary>What the device keeps of it.</summary>
    public GpuTriangles? Gpu { get; set; }

    public void Settle(Canvas canvas, Atlas atlas)
    {
        Look(canvas);
        var density = canvas.Density;
        var isNewAtlas = atlasVersion != atlas.Version;
        atlasVersion = atlas.Version;
        var spots = CollectionsMarshal.AsSpan(this.spots);
        foreach (ref var item in CollectionsMarshal.AsSpan(items))
        {
            var widget = item.Widget;
            ref readonly var spot = ref spots[item.Spot];
            var tint = widget.Tint;
            tint = tint with { A = tint.A * spot.Alpha };
            if (tint.A > 0) widget.Show(density * spot.Stretch);
            if (spot.IsTold || widget.IsDirty || isNewAtlas) widget.Refresh(isNewAtlas);

            ref readonly var clip = ref spots[Math.Max(0, spot.Parent)].Clip;
            if (item.Builds == widget.Builds && !spot.HasMoved && item.Tint == tint && item.Material == widget.Material
                && item.Texture == widget.Source && item.Clip == clip) continue;
            (item.Builds, item.Tint, item.Material, item.Texture, item.Clip) = (widget.Builds, tint, widget.Material, widget.Source, clip);
            changed = true;
        }
        foreach (ref var spot in spots) spot.IsTold = spot.HasMoved = false;
        if (changed) Write(canvas, atlas);
        changed = false;
    }

    /// <summary>The widgets that a point of the screen hits, the top one first.</summary>
    public void Hit(Canvas canvas, Vec2 point, Camera? viewer, List<Widget> hits)
    {
        Look(canvas);
        if (canvas.Node is not RectNode root || !root.ScreenToLocal(point, viewer, out var onCanvas)) return;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var widget = items[i].Widget;
            var spot = spots[items[i].Spot];
            if (!widget.TakesTouches || !spot.TakesTouches || spots[Math.Max(0, spot.Parent)].Clip is { } clip && !clip.Contains(onCanvas)) continue;
            if (widget.Rect.Contains(point, viewer) && Passes(widget.Node, point, viewer)) hits.Add(widget);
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

    /// <summary>Brings places, groups and clips up to date.</summary>
    void Look(Canvas canvas)
    {
        if (treeVersion != Tree.Version)
        {
            treeVersion = Tree.Version;
            (spotCount, itemCount) = (0, 0);
            Visit(canvas, canvas.Node, -1);
            changed |= itemCount != items.Count;
            spots.RemoveRange(spotCount, spots.Count - spotCount);
            items.RemoveRange(itemCount, items.Count - itemCount);
        }
        var all = CollectionsMarshal.AsSpan(spots);
        for (var i = 0; i < all.Length; i++)
        {
            ref var spot = ref all[i];
            if (i == 0) Begin(canvas, ref spot);
            else
            {
                ref readonly var parent = ref all[spot.Parent];
                (spot.Alpha, spot.TakesTouches, spot.Clip) = (parent.Alpha, parent.TakesTouches, parent.Clip);
                if (!spot.Node.IsShown) Put(ref spot, Below(parent.Place, spot.Node));
            }
            if (spot.Group is { } group) (spot.Alpha, spot.TakesTouches) = (spot.Alpha * group.Alpha, spot.TakesTouches && group.TakesTouches);
            if (spot.Inner is { } inner) spot.TakesTouches &= inner.TakesTouches;
            if (spot.Rect is { Clips: true } window) spot.Clip = Cut(spot.Clip, Box(spot.Place, window.Area));
        }
    }

    static void Put(ref Spot spot, in Matrix place)
    {
        spot.IsTold = spot.Node.IsShown = true;
        if (place == spot.Place) return;
        (spot.Place, spot.Stretch, spot.HasMoved) = (place, place.Column(1).Xyz.Length, true);
    }

    /// <summary>The canvas's own node; what stands above holds for it too.</summary>
    static void Begin(Canvas canvas, ref Spot spot)
    {
        if (!spot.Node.IsShown) Put(ref spot, Matrix.Identity);
        (spot.Alpha, spot.TakesTouches, spot.Clip) = (1, true, null);
        for (var above = canvas.Node.Parent; above is not null; above = above.Parent)
        {
            foreach (var behaviour in above.Behaviours)
            {
                if (behaviour is WidgetGroup { IsRunning: true } group)
                    (spot.Alpha, spot.TakesTouches) = (spot.Alpha * group.Alpha, spot.TakesTouches && group.TakesTouches);
                else if (behaviour is Canvas { TakesTouches: false }) spot.TakesTouches = false;
            }
            if (above is RectNode { Clips: true } window) spot.Clip = Cut(spot.Clip, Box(canvas.Node.FromWorld * window.ToWorld, window.Area));
        }
    }

    void Visit(Canvas canvas, Node node, int parent)
    {
        WidgetGroup? group = null;
        Canvas? inner = null;
        var number = spotCount;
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
                    Note(widget, number);
                    break;
            }
        }
        if (spotCount == spots.Count) spots.Add(default);
        ref var spot = ref CollectionsMarshal.AsSpan(spots)[spotCount++];
        if (spot.Node != node || spot.Parent != parent) node.IsShown = false;
        (spot.Node, spot.Rect, spot.Parent, spot.Group, spot.Inner) = (node, rect, parent, group, inner);

        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
            if (children[i].ActiveInTree) Visit(canvas, children[i], number);
    }

    void Note(Widget widget, int spot)
    {
        if (itemCount == items.Count) items.Add(default);
        ref var item = ref CollectionsMarshal.AsSpan(items)[itemCount++];
        if (item.Widget != widget) (item.Widget, item.Builds, changed) = (widget, -1, true);
        item.Spot = spot;
    }

    void Write(Canvas canvas, Atlas atlas)
    {
        var density = canvas.Density;
        var corner = canvas.PlacesNode ? canvas.Extent * 0.5f : (Vec2?)null;
        Version++;
        batches.Clear();
        used = 0;
        UiBatch current = default;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            var triangles = item.Widget.Triangles;
            if (item.Tint.A <= 0 || triangles.Length == 0) continue;
            if (used + triangles.Length > vertices.Length) Array.Resize(ref vertices, Math.Max(256, (used + triangles.Length) * 3 / 2));
            var place = spots[item.Spot].Place;
            if (item.Widget is Text && corner is { } origin && place.M01 == 0 && place.M10 == 0) place = OnPixels(place, origin, density);
            var (min, max) = Write(triangles, place, item.Tint, vertices.AsSpan(used));
            var clip = item.Clip;
            if (clip is { } c)
            {
                if (max.X <= c.X || max.Y <= c.Y || min.X >= c.X + c.Width || min.Y >= c.Y + c.Height) continue;
                if (min.X >= c.X && min.Y >= c.Y && max.X <= c.X + c.Width && max.Y <= c.Y + c.Height) clip = null;
            }
            var texture = item.Texture ?? atlas.Page;
            if (texture != current.Texture || item.Material != current.Material || clip != current.Clip)
            {
                if (current.Count > 0) batches.Add(current);
                current = new(used, 0, texture, item.Material, clip);
            }
            used += triangles.Length;
            current = current with { Count = used - current.First };
        }
        if (current.Count > 0) batches.Add(current);
    }

    static (Vec2 Min, Vec2 Max) Write(ReadOnlySpan<UiVertex> from, in Matrix place, Colour tint, Span<UiVertex> to)
    {
        Vec2 min = new(float.MaxValue, float.MaxValue), max = new(float.MinValue, float.MinValue);
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var vertex = ref from[i];
            var p = place.Point(vertex.Position);
            to[i] = new(p, vertex.Colour * tint, vertex.Uv);
            min = new(MathF.Min(min.X, p.X), MathF.Min(min.Y, p.Y));
            max = new(MathF.Max(max.X, p.X), MathF.Max(max.Y, p.Y));
        }
        return (min, max);
    }

    /// <summary>Letters are sharp only where their pixels are those of the screen.</summary>
    static Matrix OnPixels(in Matrix place, Vec2 origin, float density) => place with
    {
        M03 = MathF.Round((place.M03 + origin.X) * density) / density - origin.X,
        M13 = MathF.Round((place.M13 + origin.Y) * density) / density - origin.Y,
    };

    /// <summary>Like <c>place * child's own place</c>; nearly all widgets stand upright.</summary>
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
            (min, max) = (Vec2.Min(min, p), Vec2.Max(max, p));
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
