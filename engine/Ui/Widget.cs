using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>The base of everything that a canvas draws.</summary>
public abstract class Widget : Behaviour
{
    readonly List<UiVertex> triangles = [];
    Colour colour = Colour.White;
    Material? material, own;
    bool isDirty = true;
    Rectangle builtIn;
    int atlasVersion;

    public Colour Colour { get => colour; set => Set(ref colour, value); }
    /// <summary>Multiplied with the colours while drawing, so that a change does not rebuild the triangles.</summary>
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>The material; null for the usual one. With a material, the texture coordinates of the widget run from 0 to 1.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            own = null;
            Set(ref material, value);
        }
    }

    /// <summary>A copy of the material for this widget alone, made on first access.</summary>
    [NotCopied]
    public Material OwnMaterial
    {
        get
        {
            if (own is not null) return own;
            var made = material?.Copy() ?? new(Shader.Flat)
            {
                Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha, Cull = Cull.None, DepthWrite = false,
            };
            Material = made;
            return own = made;
        }
    }

    internal override void CopyOwn(Behaviour original)
    {
        if (((Widget)original).own is not { } theirs) return;
        Material = theirs.Copy();
        own = material;
    }

    /// <summary>Whether it takes touches. It does so even when it is fully transparent.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>The least width and height over which it takes touches, however small it is drawn.</summary>
    public float MinTouchSize { get; set; }

    internal bool Contains(Vec2 screenPoint, Camera? camera)
    {
        var area = Rect.Area;
        var extra = Vec2.Max(Vec2.One * MinTouchSize - area.Size, Vec2.Zero);
        return Rect.ScreenToLocal(screenPoint, camera, out var local) && new Rectangle(area.Min - extra / 2, area.Size + extra).Contains(local);
    }

    public RectNode Rect => (RectNode)Node;

    /// <summary>Makes the widget rebuild its triangles before the next drawing.</summary>
    public void MarkDirty() => isDirty = true;

    /// <summary>Adds three vertices for each triangle. Quads of images start bottom left and run clockwise, those of text start top left.</summary>
    protected internal abstract void Build(List<UiVertex> triangles);

    /// <summary>The texture for the triangles of the last <see cref="Build"/>; null is the atlas.</summary>
    internal virtual Texture? Source => material is null ? null : material.Texture ?? Texture.White;

    /// <summary>
    /// The upper right corner of the texture coordinates for a plain rectangle. Without a material they all lie on the white corner.
    /// </summary>
    private protected Vec2 PlainUv => material is null ? Vec2.Zero : Vec2.One;

    /// <summary>Counts how often the triangles were built.</summary>
    internal int Builds { get; private set; }

    /// <summary>Tells the resolution, in real pixels per unit. A widget that is rasterised at its size then checks whether that still fits.</summary>
    internal virtual void Show(float density) { }

    /// <summary>Whether the triangles are to be built again: it has changed, or the atlas was emptied, perhaps while it was hidden.</summary>
    internal bool IsOutdated(Atlas atlas) => isDirty || atlasVersion != atlas.Version;

    /// <summary>The triangles that the last <see cref="Refresh"/> built, in the widget's own space.</summary>
    internal ReadOnlySpan<UiVertex> Triangles => CollectionsMarshal.AsSpan(triangles);

    internal void Refresh(Atlas atlas)
    {
        var rect = Rect.Area;
        if (!IsOutdated(atlas) && rect == builtIn) return;
        isDirty = false;
        builtIn = rect;
        // Building can itself fill and empty the atlas. Then the triangles are outdated at once.
        atlasVersion = atlas.Version;
        Builds++;
        triangles.Clear();
        try { Build(triangles); }
        catch (Exception e) { Guard.Report(e, this, nameof(Build)); }
        var behaviours = Node.Behaviours;
        for (var i = 0; i < behaviours.Count; i++)
        {
            if (behaviours[i] is not MeshEffect { IsRunning: true } effect) continue;
            try { effect.Change(triangles); }
            catch (Exception e) { Guard.Report(e, effect, nameof(MeshEffect.Change)); }
        }
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        isDirty = true;
    }

    private protected void AddRectangle(List<UiVertex> triangles, Vec2 min, Vec2 max, Vec2 uvMin, Vec2 uvMax) => AddQuad(triangles, Colour,
        min, new(min.X, max.Y), max, new(max.X, min.Y), uvMin, new(uvMin.X, uvMax.Y), uvMax, new(uvMax.X, uvMin.Y));

    /// <summary>Adds a quad as two triangles, clockwise from the first corner.</summary>
    private protected static void AddQuad(
        List<UiVertex> triangles, Colour colour, Vec2 a, Vec2 b, Vec2 c, Vec2 d, Vec2 uvA, Vec2 uvB, Vec2 uvC, Vec2 uvD)
    {
        var first = new UiVertex(a, colour, uvA);
        var third = new UiVertex(c, colour, uvC);
        triangles.Add(first);
        triangles.Add(new(b, colour, uvB));
        triangles.Add(third);
        triangles.Add(third);
        triangles.Add(new(d, colour, uvD));
        triangles.Add(first);
    }
}

public record struct UiVertex(Vec3 Position, Colour Colour, Vec2 Uv);

/// <summary>Changes the triangles of the widgets on its node. Several effects act one after the other.</summary>
public abstract class MeshEffect : Behaviour
{
    protected internal abstract void Change(List<UiVertex> triangles);

    private protected override void OnSwitched()
    {
        for (var i = 0; i < Node.Behaviours.Count; i++)
            if (Node.Behaviours[i] is Widget widget) widget.MarkDirty();
    }
}

/// <summary>Decides whether a touch hits the widgets on its node, for shapes such as a circle or a hole.</summary>
public interface IHitFilter
{
    /// <param name="camera">The camera through which the widget is seen; null for an overlay.</param>
    bool Hits(Vec2 screenPoint, Camera? camera);
}
