namespace Zarvo.Engine;

/// <summary>A node with a rectangle that hangs on that of its parent. Changing one value keeps the others consistent.</summary>
public class RectNode : Node
{
    public RectNode(string name = "", float width = 100, float height = 100) : base(name) => throw new NotImplementedException();

    /// <summary>Fractions of the parent's rectangle. New ones keep the offsets, so the rectangle moves with them.</summary>
    public Vec2 AnchorMin { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vec2 AnchorMax { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Vec2 Pivot { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>The pivot, seen from the anchors.</summary>
    public Vec2 Anchored { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Added to what the anchors span.</summary>
    public Vec2 Size { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotCopied] public Vec2 OffsetMin { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotCopied] public Vec2 OffsetMax { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Seen from its own pivot.</summary>
    public Rectangle Rect => throw new NotImplementedException();

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void Corners(Span<Vec3> local) => throw new NotImplementedException();
    public void WorldCorners(Span<Vec3> world) => throw new NotImplementedException();

    // With a camera, or none for an overlay.
    public bool Contains(Vec2 screenPoint, Camera? camera) => throw new NotImplementedException();
    public bool ScreenToLocal(Vec2 screenPoint, Camera? camera, out Vec2 local) => throw new NotImplementedException();
    public bool ScreenToWorld(Vec2 screenPoint, Camera? camera, out Vec3 world) => throw new NotImplementedException();
}
