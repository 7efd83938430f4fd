using kx.core.math;
using kx.lowlevelrender;
using Zarvo.Engine;

namespace com.bg;

/// <summary>A model that stands as a backdrop around a course.</summary>
public class Render : Component
{
    /// <summary>Added to the diameter of what the backdrop surrounds.</summary>
    const float kMargin = 100;

    Model? model_;

    /// <summary>Shows the model around a sphere, in its idle motion.</summary>
    public bool CreateRender(
        resource.Resource<Node>? model_resource, resource.Resource<AnimatorController>? motion_resource, Material bg_material, Vector3 position,
        double radius, Node? parent)
    {
        if (!CreateRender(model_resource, motion_resource, [bg_material], parent)) return false;
        SetVisible(true);
        model_!.model!.Position = position.ToEngine();
        model_.model.Scale = Vec3.One * (2 * (float)radius + kMargin);
        model_.animator?.Trigger("idle_loop");
        return true;
    }

    /// <summary>The model stays hidden until <see cref="SetVisible"/>.</summary>
    public bool CreateRender(
        resource.Resource<Node>? model_resource, resource.Resource<AnimatorController>? motion_resource, Material[] bg_materials, Node? parent)
    {
        Morsk.Assert(model_resource != null && model_ == null, "invalid variables");
        var model = new Model();
        if (!model.CreateModel(model_resource.GetGenericResource(), motion_resource?.GetGenericResource(), gpu.Layers.game)) return false;
        model_ = model;
        model.CreateNodes();
        model.SetMaterials(bg_materials);
        if (parent != null) model.model!.SetParent(parent, keepWorld: false);
        return true;
    }

    public void SetVisible(bool visible) => model_?.model?.Active = visible;

    protected override void Term()
    {
        model_?.DisposeModel();
        model_ = null;
    }
}
