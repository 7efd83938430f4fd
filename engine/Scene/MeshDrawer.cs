namespace Zarvo.Engine;

/// <summary>Draws part i of a mesh with material i. Materials beyond the last part draw that one again.</summary>
public class MeshDrawer : Behaviour
{
    // Which of the materials are copies for this node alone.
    Material[]? own;

    public Mesh? Mesh { get; set; }

    /// <summary>The assets themselves: a change shows everywhere. Without any, nothing is drawn.</summary>
    public Material[] Materials { get; set; } = [];
    [NotCopied]
    public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value];
    }

    /// <summary>Copies for this node alone, made on first access.</summary>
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

    /// <summary>Above 0: drawn after the world, in this order with the canvases.</summary>
    public int Order
    {
        get;
        set => (field, Turn) = (value, Renderer.NextTurn());
    }

    /// <summary>Of equal orders the one set last is on top.</summary>
    internal long Turn { get; private set; } = Renderer.NextTurn();

    /// <summary>Moves a skinned mesh.</summary>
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
                (low, high) = (Vec3.Min(low, p), Vec3.Max(high, p));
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
