using kx.resource;
using Zarvo.Engine;

namespace kx.lowlevelrender;

/// <summary>A tree that shows a model. Lookups by name and visibility need <see cref="CreateNodes"/> first.</summary>
public sealed class Model
{
    Node? model_;
    Animator? animator_;
    Node[]? nodes_;

    public Node? model => model_;
    public Animator? animator => animator_;
    public int node_count => nodes_?.Length ?? 0;
    /// <summary>The root and all below it, depth first.</summary>
    public IReadOnlyList<Node>? nodes => nodes_;

    /// <summary>Creates a model, which is switched off at first.</summary>
    public bool CreateModel(Instance<Node>? model_resource, Instance<AnimatorController>? animation_resource, int layer)
    {
        if (model_resource == null)
        {
            Log.Error("Invalid variables");
            return false;
        }
        if (!Create(model_resource, animation_resource, layer))
        {
            Log.Error("Failed to create model instance");
            return false;
        }
        model_.Active = false;
        return true;
    }

    /// <summary>Creates a model and shows it at once.</summary>
    public bool CreateModelWithResource(Instance<Node>? model_resource, Instance<AnimatorController>? animation_resource, int layer)
    {
        if (model_resource == null) return false;
        if (Create(model_resource, animation_resource, layer)) return true;
        Log.Error(Log.kLowLevelRendererChannel, "failed to create model");
        return false;
    }

    /// <summary>Copies the given tree, with its animator when it has one.</summary>
    public bool CreateModelWithGameObject(Node? source_gameobject, int layer)
    {
        if (!source_gameobject.Exists()) return false;
        model_ = source_gameobject.Copy();
        model_.TryGet(out animator_);
        SetLayer(layer);
        return true;
    }

    /// <summary>Uses the given tree itself as the model, and switches it off.</summary>
    public bool CreateModel(Node? root_object, string layername)
    {
        if (!root_object.Exists())
        {
            Log.Error("Invalid variables");
            return false;
        }
        model_ = root_object;
        animator_ = GetOrAddAnimator(model_);
        model_.Active = false;
        SetLayer(layername);
        return true;
    }

    public void DisposeModel()
    {
        Api.BehaviourDestroy(model_);
        ReleaseModel();
    }

    /// <summary>Lets go of the model without destroying it.</summary>
    public void ReleaseModel()
    {
        nodes_ = null;
        model_ = null;
        animator_ = null;
    }

    public bool CreateNodes()
    {
        Morsk.Assert(model_ != null);
        nodes_ = [.. model_.All<Node>()];
        return true;
    }

    public void DisposeNodes() => nodes_ = null;

    public Node? GetNode(string nodename) => Array.Find(nodes_ ?? [], node => node.Name == nodename);
    public Node? GetNodeContainName(string nodename) => Array.Find(nodes_ ?? [], node => node.Name.Contains(nodename, StringComparison.Ordinal));

    /// <summary>Shows or hides all meshes. False before <see cref="CreateNodes"/>.</summary>
    public bool SetVisible(bool visible)
    {
        foreach (var node in nodes_ ?? [])
            if (node.TryGet<MeshDrawer>(out var renderer)) renderer.Enabled = visible;
        return nodes_ != null;
    }

    public void SetLayer(int layer)
    {
        Morsk.Assert(model_ != null, "Not initialized");
        Layer.SetLayer(model_, layer);
    }

    public void SetLayer(string layername) => SetLayer(Layers.Find(layername));

    /// <summary>Gives every part this material, without a copy.</summary>
    public void SetMaterial(Material material) => SetMaterials([material]);

    /// <summary>Gives the material only to parts of exactly this name. An empty name matches none.</summary>
    public void SetMaterial(Material material, string? contains)
    {
        foreach (var renderer in Renderers())
            if (contains != "" && renderer.Node.Name == contains) renderer.Material = material;
    }

    /// <summary>Gives the material to all parts of this name. False before <see cref="CreateNodes"/>; true even when no part has the name.</summary>
    public bool SetMaterial(string? nodename, Material material)
    {
        if (string.IsNullOrEmpty(nodename) || model_ == null || nodes_ == null) return false;
        foreach (var node in nodes_)
            if (node.Name == nodename && node.TryGet<MeshDrawer>(out var renderer)) renderer.Material = material;
        return true;
    }

    public void SetMaterials(Material[] materials)
    {
        foreach (var renderer in Renderers()) renderer.Materials = materials;
    }

    // These change copies of the materials that only this model has.

    public void SetMaterialColor(Colour color)
    {
        foreach (var renderer in Renderers())
            if (renderer.OwnMaterial is { } material) material.Colour = color;
    }

    public void SetMaterialShader(Shader shader)
    {
        foreach (var renderer in Renderers())
            if (renderer.OwnMaterial is { } material) material.Shader = shader;
    }

    [MemberNotNullWhen(true, nameof(model_))]
    bool Create(Instance<Node> model_resource, Instance<AnimatorController>? animation_resource, int layer)
    {
        model_ = model_resource.CreateInstance();
        if (model_ == null) return false;
        if (animation_resource != null)
        {
            animator_ = GetOrAddAnimator(model_);
            animator_.Controller = animation_resource.CreateInstance();
        }
        SetLayer(layer);
        return true;
    }

    List<MeshDrawer> Renderers()
    {
        Morsk.Assert(model_ != null, "Not initialized");
        return model_.All<MeshDrawer>();
    }

    static Animator GetOrAddAnimator(Node node) => node.TryGet<Animator>(out var animator) ? animator : node.Add<Animator>();
}
