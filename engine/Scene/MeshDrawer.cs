namespace Zarvo.Engine;

/// <summary>Draws part i of a mesh with material i. Materials beyond the last part draw that one again.</summary>
public class MeshDrawer : Behaviour
{
    public Mesh? Mesh { get; set; }

    /// <summary>The assets themselves: a change shows everywhere. Without any, nothing is drawn.</summary>
    public Material[] Materials { get; set; } = [];
    [NotCopied] public Material? Material
    {
        get => Materials.Length > 0 ? Materials[0] : null;
        set => Materials = value is null ? [] : [value];
    }

    /// <summary>Copies for this node alone, made on first access.</summary>
    [NotCopied] public Material? OwnMaterial => throw new NotImplementedException();
    [NotCopied] public Material[] OwnMaterials => throw new NotImplementedException();

    /// <summary>Above 0: drawn after the world, in this order with the canvases.</summary>
    public int Order { get; set; }

    /// <summary>Moves a skinned mesh.</summary>
    public Node[] Bones { get; set; } = [];

    public (Vec3 Min, Vec3 Max) WorldBounds => throw new NotImplementedException();
}
