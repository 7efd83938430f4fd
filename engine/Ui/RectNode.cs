namespace Zarvo.Engine;

/// <summary>
/// A node with a rectangle that is anchored to that of its parent. Position, anchors, offsets and size describe the same rectangle, so
/// changing one changes the others.
/// </summary>
public class RectNode : Node
{
    static readonly Vec2 middle = new(0.5f, 0.5f);

    Vec2 anchorMin = middle, anchorMax = middle, pivot = middle, anchored, size;
    float z;
    Rectangle rect;

    public RectNode(string name = "", float width = 100, float height = 100) : base(name) => size = new(width, height);

    /// <summary>The lower left anchor, in fractions of the parent's rectangle. Changing it keeps the offsets, so the rectangle moves along.</summary>
    public Vec2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vec2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vec2 Pivot { get => pivot; set => Set(ref pivot, value); }
    /// <summary>The position of the pivot, relative to the anchors.</summary>
    public Vec2 Anchored { get => anchored; set => Set(ref anchored, value); }
    /// <summary>The size of the rectangle, minus that of the area between the anchors.</summary>
    public Vec2 Size { get => size; set => Set(ref size, value); }

    public Vec2 OffsetMin
    {
        get => anchored - size * pivot;
        set => Stretch(value, OffsetMax);
    }

    public Vec2 OffsetMax
    {
        get => anchored + size * (Vec2.One - pivot);
        set => Stretch(OffsetMin, value);
    }

    public override Vec3 Position
    {
        get
        {
            var p = Anchor(ParentRect) + anchored;
            return new(p.X, p.Y, z);
        }
        set
        {
            anchored = value.Xy - Anchor(ParentRect);
            z = value.Z;
            Moved();
        }
    }

    /// <summary>The rectangle, relative to its own pivot.</summary>
    public Rectangle Area
    {
        get
        {
            if ((known & Known.Rect) == 0)
            {
                rect = TryGet<Canvas>(out var canvas) && canvas.PlacesNode ? RectOf(canvas.Extent) : RectIn(ParentRect);
                known |= Known.Rect;
            }
            return rect;
        }
    }

    /// <summary>Whether everything below this node is clipped to the rectangle.</summary>
    public bool Clips { get; set; }

    /// <summary>Writes the corners: bottom left, top left, top right, bottom right.</summary>
    public void Corners(Span<Vec3> local) => Corners(Area, local);

    public void WorldCorners(Span<Vec3> world)
    {
        Corners(world);
        var toWorld = ToWorld;
        for (var i = 0; i < 4; i++) world[i] = toWorld.Point(world[i]);
    }

    // These take the camera through which the rectangle is seen; null for an overlay.

    public bool Contains(Vec2 screenPoint, Camera? camera) =>
        ScreenToLocal(screenPoint, camera, out var local) && Area.Contains(local);

    public bool ScreenToLocal(Vec2 screenPoint, Camera? camera, out Vec2 local)
    {
        var hits = ScreenToWorld(screenPoint, camera, out var world);
        local = hits ? PointFromWorld(world).Xy : Vec2.Zero;
        return hits;
    }

    /// <summary>Finds the point of the rectangle's plane that is seen at a point of the screen.</summary>
    public bool ScreenToWorld(Vec2 screenPoint, Camera? camera, out Vec3 world)
    {
        // An overlay is seen along +z, and its distance does not matter.
        var ray = camera?.RayThrough(screenPoint) ?? new Ray(screenPoint, Vec3.Forward);
        var normal = Forward;
        var approach = Vec3.Dot(ray.Direction, normal);
        var distance = approach == 0 ? 0 : Vec3.Dot(WorldPosition - ray.Origin, normal) / approach;
        world = ray.At(distance);
        return approach != 0 && (camera is null || distance >= 0);
    }

    internal static void Corners(Rectangle rect, Span<Vec3> local)
    {
        local[0] = rect.Min;
        local[1] = new(rect.X, rect.Y + rect.Height, 0);
        local[2] = rect.Max;
        local[3] = new(rect.X + rect.Width, rect.Y, 0);
    }

    /// <summary>Called when the canvas on this node has got another size.</summary>
    internal void Refit() => Moved();

    /// <summary>The rectangle inside its parent's. Anchors that have changed sides still span the same area.</summary>
    Rectangle RectIn(Rectangle parent) => RectOf(new(
        parent.Width * MathF.Abs(anchorMax.X - anchorMin.X) + size.X,
        parent.Height * MathF.Abs(anchorMax.Y - anchorMin.Y) + size.Y));

    Rectangle RectOf(Vec2 extent) => new(-extent * pivot, extent);

    Vec2 Anchor(Rectangle parent)
    {
        var from = Vec2.Min(anchorMin, anchorMax);
        var to = Vec2.Max(anchorMin, anchorMax);
        return parent.Min + parent.Size * (from + (to - from) * pivot);
    }

    Rectangle ParentRect => Parent is RectNode parent ? parent.Area : default;

    void Stretch(Vec2 min, Vec2 max)
    {
        size = max - min;
        anchored = min + size * pivot;
        Moved();
    }

    void Set(ref Vec2 field, Vec2 value)
    {
        if (field == value) return;
        field = value;
        Moved();
    }

    private protected override void TakePlace(Node other)
    {
        if (other is RectNode rect)
        {
            anchorMin = rect.anchorMin;
            anchorMax = rect.anchorMax;
            pivot = rect.pivot;
            anchored = rect.anchored;
            size = rect.size;
            z = rect.z;
            Clips = rect.Clips;
        }
        base.TakePlace(other);
    }
}
