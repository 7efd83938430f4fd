using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>The place of a thing in the order of drawing. The values are compared in the order in which they stand here.</summary>
/// <param name="Section">Puts canvases before the rest; with order 0 it is always 0.</param>
/// <param name="Pass">Puts opaque things before blended ones. For shadows it is the number of their part.</param>
/// <param name="Distance">The distance from the camera, negative for what is drawn from back to front.</param>
/// <param name="Turn">Rises each time that an order is set: of equal orders the one set last is on top.</param>
readonly record struct Rank(int Order, int Section, int Group, int Pass, float Distance, long Turn, int Part)
{
    public int CompareTo(in Rank other)
    {
        if (Order != other.Order) return Order.CompareTo(other.Order);
        if (Section != other.Section) return Section.CompareTo(other.Section);
        if (Group != other.Group) return Group.CompareTo(other.Group);
        if (Pass != other.Pass) return Pass.CompareTo(other.Pass);
        if (Distance != other.Distance) return Distance.CompareTo(other.Distance);
        if (Turn != other.Turn) return Turn.CompareTo(other.Turn);
        return Part.CompareTo(other.Part);
    }
}

/// <summary>One thing to draw: a part of a mesh with one material, the particles of a system, or a canvas.</summary>
/// <param name="Place">The place in the list. A model below a canvas has that of the canvas.</param>
/// <param name="Within">The place among what stands below the same canvas. The canvas itself comes first.</param>
/// <param name="Layer">The layer of the node, which decides on its light.</param>
readonly record struct DrawItem(
    Behaviour Source, in Rank Place, in Rank Within, DepthUse Depth, int Layer = 0,
    Mesh? Mesh = null, int Part = 0, Material? Material = null);

/// <summary>
/// All that one camera draws, in order. Nothing is sorted anywhere else.
/// <para>First comes the world, which is everything with order 0. It is sorted by the group of its materials; within a group come opaque
/// things from front to back, then blended ones from back to front. A canvas with order 0 counts as one blended thing.</para>
/// <para>Then comes everything with a higher order, ascending: at each order first the canvases, then meshes and particles. What stands
/// below a canvas follows right after it. Negative orders come before the world.</para>
/// </summary>
sealed class DrawList
{
    static readonly Comparison<DrawItem> compare = static (a, b) =>
        a.Place.CompareTo(b.Place) is not 0 and var order ? order : a.Within.CompareTo(b.Within);

    readonly List<DrawItem> items = [];

    // The row of the view matrix that gives the distance along the view.
    Vec4 away;

    public ReadOnlySpan<DrawItem> Items => CollectionsMarshal.AsSpan(items);

    /// <param name="camera">Null collects the overlay canvases and what stands below them.</param>
    public void Collect(Renderer renderer, Camera? camera)
    {
        items.Clear();
        away = camera is null ? new(0, 0, 1, 0) : camera.View.Row(2) * -1;
        // A loop by index, since the enumerator of an interface would be allocated.
        var canvases = Canvas.Drawn;
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (!IsSeen(canvas, camera)) continue;
            // A behaviour's BeforeRender may have changed what the camera sees.
            canvas.Fit();
            items.Add(new(canvas, RankOf(canvas), default, DepthOf(canvas)));
        }
        foreach (var drawer in renderer.Drawers)
            if (drawer.Mesh is { Parts: > 0 } mesh && drawer.Materials.Length > 0) Add(drawer, mesh, camera);
        foreach (var particles in App.Current.Particles.Systems)
            if (particles is { Count: > 0, Material: { } material }) Add(particles, material, camera);
        items.Sort(compare);
    }

    void Add(MeshDrawer drawer, Mesh mesh, Camera? camera)
    {
        if (!FindPlace(drawer.Node, camera, out var canvas)) return;
        var (min, max) = mesh.Bounds;
        var distance = DistanceTo(drawer.Node.ToWorld.Point((min + max) * 0.5f));
        for (var i = 0; i < drawer.Materials.Length; i++)
        {
            var material = drawer.Materials[i];
            if (material is null) continue;
            var group = drawer.IsSlight && material.Group == MaterialGroup.Solid ? MaterialGroup.Character : material.Group;
            var rank = RankOf(drawer.Order, group, IsBlended(drawer.Materials, material.Group), distance, drawer.Turn, i);
            Add(drawer, rank, canvas, material, mesh, Math.Min(i, mesh.Parts - 1));
        }
    }

    void Add(ParticleSystem particles, Material material, Camera? camera)
    {
        if (!FindPlace(particles.Node, camera, out var canvas)) return;
        var distance = DistanceTo(particles.Node.WorldPosition);
        Add(particles, RankOf(particles.Order, material.Group, material.Blend != Blend.None, distance, particles.Turn, 0),
            canvas, material, particles.Mesh, 0);
    }

    void Add(Behaviour source, in Rank rank, Canvas? canvas, Material material, Mesh? mesh, int part)
    {
        var layer = source.Node.Layer;
        if (canvas is not null && rank.Order == 0)
            items.Add(new(source, RankOf(canvas), rank with { Order = 1 }, DepthUse.Own, layer, mesh, part, material));
        else items.Add(new(source, rank, default, rank.Order == 0 ? DepthUse.Shared : DepthUse.Own, layer, mesh, part, material));
    }

    static Rank RankOf(int order, MaterialGroup group, bool isBlended, float distance, long turn, int number)
    {
        var section = order == 0 ? 0 : 1;
        // Shadows have three passes. Each is drawn for all shadows before the next one, so that overlapping ones darken the ground once.
        if (group == MaterialGroup.Shadow) return new(order, section, (int)group, number, 0, turn, number);
        return new(order, section, (int)group, isBlended ? 1 : 0, isBlended ? -distance : distance, turn, number);
    }

    /// <summary>Whether a node is drawn by this camera, and below which canvas.</summary>
    static bool FindPlace(Node node, Camera? camera, out Canvas? canvas)
    {
        canvas = Canvas.Over(node);
        // A hidden canvas also hides the models below it.
        if (canvas is { IsVisible: false }) return false;
        canvas = canvas?.Drawing;
        var isOverlay = canvas?.Root.Mode == CanvasMode.Overlay;
        if (camera is null) return isOverlay;
        if (isOverlay || (camera.LayerMask & 1 << node.Layer) == 0) return false;
        // When another camera shows the canvas, it does not count for the order here.
        if (canvas is not null && !IsSeen(canvas, camera)) canvas = null;
        return true;
    }

    static bool IsSeen(Canvas canvas, Camera? camera)
    {
        var root = canvas.Root;
        if (camera is null || root.Mode == CanvasMode.Overlay) return camera is null && root.Mode == CanvasMode.Overlay;
        return (root.Mode == CanvasMode.World || root.Camera == camera) && (camera.LayerMask & 1 << canvas.Node.Layer) != 0;
    }

    Rank RankOf(Canvas canvas)
    {
        var order = canvas.Order ?? 0;
        return order == 0 && canvas.Root.Mode != CanvasMode.Overlay
            ? new(0, 0, (int)MaterialGroup.SeeThrough, 1, -DistanceTo(canvas.Node.WorldPosition), canvas.OrderSet, 0)
            : new(order, 0, 0, 0, 0, canvas.OrderSet, 0);
    }

    static DepthUse DepthOf(Canvas canvas) =>
        canvas.Order < 0 || canvas.Root.Mode == CanvasMode.Overlay ? DepthUse.None : DepthUse.TestOnly;

    float DistanceTo(Vec3 point) => Vec4.Dot(away, new(point, 1));

    // The parts of a mesh stay together within a group, so one blended part makes all of them count as blended.
    static bool IsBlended(Material[] materials, MaterialGroup group)
    {
        foreach (var material in materials)
            if (material is not null && material.Group == group && material.Blend != Blend.None) return true;
        return false;
    }
}
