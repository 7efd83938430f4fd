using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>The base of all that a canvas draws.</summary>
public abstract class Widget : Behaviour
{
    readonly List<UiVertex> triangles = [];
    Colour colour = Colour.White;
    Material? material, own;
    bool isDirty = true;
    Rectangle builtIn;

    public Colour Colour { get => colour; set => Set(ref colour, value); }
    /// <summary>Multiplied while drawing, without a new mesh.</summary>
    public Colour Tint { get; set; } = Colour.White;
    /// <summary>With one, the widget's picture fills the texture coordinates from 0 to 1.</summary>
    public Material? Material
    {
        get => material;
        set
        {
            own = null;
            Set(ref material, value);
        }
    }

    /// <summary>A copy for this widget alone, made on first access.</summary>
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

    /// <summary>Also when it is fully transparent.</summary>
    public bool TakesTouches { get; set; } = true;

    /// <summary>It takes touches over at least this width and height, however small it is drawn.</summary>
    public float MinTouchSize { get; set; }

    internal bool Contains(Vec2 screenPoint, Camera? camera)
    {
        var area = Rect.Area;
        var extra = Vec2.Max(Vec2.One * MinTouchSize - area.Size, Vec2.Zero);
        return Rect.ScreenToLocal(screenPoint, camera, out var local) && new Rectangle(area.Min - extra / 2, area.Size + extra).Contains(local);
    }

    public RectNode Rect => (RectNode)Node;

    /// <summary>Builds its triangles anew before the next drawing.</summary>
    public void MarkDirty() => isDirty = true;

    /// <summary>Three vertices for each triangle. Quads of images start bottom left and run clockwise, those of text top left.</summary>
    protected internal abstract void Build(List<UiVertex> triangles);

    /// <summary>What the last <see cref="Build"/> takes its colours from; null is the white corner of the atlas.</summary>
    internal virtual Texture? Source => material is null ? null : material.Texture ?? Texture.White;

    /// <summary>The upper right corner of what <see cref="Source"/> shows when there is no picture.</summary>
    private protected Vec2 PlainUv => material is null ? Vec2.Zero : Vec2.One;

    /// <summary>Another number after each change.</summary>
    internal int Builds { get; private set; }

    /// <summary>Real pixels for each of its units. A widget with a picture of its own size looks whether that still fits.</summary>
    internal virtual void Show(float density) { }

    internal bool IsDirty => isDirty;

    /// <summary>As <see cref="Refresh"/> left them, in its own space.</summary>
    internal ReadOnlySpan<UiVertex> Triangles => CollectionsMarshal.AsSpan(triangles);

    internal void Refresh(bool always)
    {
        var rect = Rect.Area;
        if (!isDirty && !always && rect == builtIn) return;
        (isDirty, builtIn) = (false, rect);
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

    /// <summary>A quad in two triangles, clockwise from the first corner.</summary>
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

/// <summary>Changes the triangles of the widgets on its node, one effect after the other.</summary>
public abstract class MeshEffect : Behaviour
{
    protected internal abstract void Change(List<UiVertex> triangles);

    private protected override void OnSwitched()
    {
        for (var i = 0; i < Node.Behaviours.Count; i++)
            if (Node.Behaviours[i] is Widget widget) widget.MarkDirty();
    }
}

/// <summary>A say in what a touch hits, for the widgets on its node: a circle, a hole.</summary>
public interface IHitFilter
{
    /// <param name="camera">Null for an overlay.</param>
    bool Hits(Vec2 screenPoint, Camera? camera);
}
