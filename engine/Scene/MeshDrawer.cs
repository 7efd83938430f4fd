namespace Zarvo.Engine;

/// <summary>Draws each part of a mesh with the material of the same number. Any further materials draw the last part again.</summary>
public class MeshDrawer : Behaviour
{
    // The materials that were copied for this node alone.
    Material[]? own;

    public Mesh? Mesh { get; set; }

    /// <summary>The materials. They may be shared, so a change to one shows wherever it is used. Without any, nothing is drawn.</summary>
    public Material[] Materials { get; set; } = [];

    [NotCopied]
    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value];
    }

    /// <summary>Like <see cref="Material"/>, but copied for this node alone on first access.</summary>
    [NotCopied] public Material? OwnMaterial => OwnMaterials is [var first, ..] ? first : null;

    [NotCopied]
    public Material[] OwnMaterials
    {
        get
        {
            if (own is null || !own.AsSpan().SequenceEqual(Materials))
                Materials = own = [.. Materials.Select(m => own is not null && own.Contains(m) ? m : m.Copy())];
            return own;
        }
    }

    /// <summary>Whether it is too slight to hide a character: it covers the silhouette of one that is behind it.</summary>
    public bool IsSlight { get; set; }

    /// <summary>Above 0 the mesh is drawn after the world, sorted by this order among the canvases.</summary>
    public int Order
    {
        get;
        set
        {
            field = value;
            Turn = Renderer.NextTurn();
        }
    }

    /// <summary>Rises each time that an order is set: of equal orders the one set last is on top.</summary>
    internal long Turn { get; private set; } = Renderer.NextTurn();

    /// <summary>The nodes that move a skinned mesh.</summary>
    public Node[] Bones { get; set; } = [];

    public (Vec3 Min, Vec3 Max) WorldBounds
    {
        get
        {
            if (Mesh is null) return (Node.WorldPosition, Node.WorldPosition);
            var (min, max) = Mesh.Bounds;
            var toWorld = Node.ToWorld;
            Vec3 low = new(float.MaxValue, float.MaxValue, float.MaxValue), high = -low;
            for (var corner = 0; corner < 8; corner++)
            {
                var p = toWorld.Point(new(
                    (corner & 1) == 0 ? min.X : max.X, (corner & 2) == 0 ? min.Y : max.Y, (corner & 4) == 0 ? min.Z : max.Z));
                low = Vec3.Min(low, p);
                high = Vec3.Max(high, p);
            }
            return (low, high);
        }
    }

    internal override void CopyOwn(Behaviour original)
    {
        if (((MeshDrawer)original).own is not { } theirs) return;
        Materials = [.. Materials.Select(m => theirs.Contains(m) ? m.Copy() : m)];
        own = [.. Materials.Except(((MeshDrawer)original).Materials)];
    }

    private protected override void OnSwitched()
    {
        if (IsRunning) App.Current.Renderer.Drawers.Add(this);
        else App.Current.Renderer.Drawers.Remove(this);
    }
}
