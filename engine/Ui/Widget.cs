namespace Zarvo.Engine;

/// <summary>The base of all that a canvas draws.</summary>
public abstract class Widget : Behaviour
{
    public Colour Colour { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Multiplied while drawing, without a new mesh.</summary>
    public Colour Tint { get; set; } = Colour.White;
    public Material? Material { get; set; }
    /// <summary>A copy for this widget alone, made on first access.</summary>
    [NotCopied] public Material OwnMaterial => throw new NotImplementedException();

    /// <summary>Also when it is fully transparent.</summary>
    public bool TakesTouches { get; set; } = true;

    public RectNode Rect => (RectNode)Node;

    /// <summary>A point within the rectangle, seen from the pivot: does it hit?</summary>
    public virtual bool Hits(Vec2 local) => true;

    /// <summary>Builds its triangles anew before the next drawing.</summary>
    public void MarkDirty() => throw new NotImplementedException();

    /// <summary>Three vertices for each triangle. Quads of images start bottom left and run clockwise, those of text top left.</summary>
    protected internal abstract void Build(List<UiVertex> triangles);
}

public record struct UiVertex(Vec3 Position, Colour Colour, Vec2 Uv);

/// <summary>Changes the triangles of the widgets on its node, one effect after the other.</summary>
public abstract class MeshEffect : Behaviour
{
    protected internal abstract void Change(List<UiVertex> triangles);
}
