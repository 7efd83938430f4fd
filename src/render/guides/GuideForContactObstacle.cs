/*
 * Puts marker models on up to 16 obstacles, one AddPoint call at a time, until Clear hides them.
 * Clear keeps the models, and later points take them again in order, so entry i of
 * contact_obstacles_ belongs to entry i of models_. The obstacle's place comes from
 * GetObstacleTransform, and AddPoint fails while that has none to give.
 */
using com.tessarunvald.renderer.level;
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>Marks the obstacles that the predicted path of the ball touches.</summary>
public sealed class GuideForContactObstacle : AssetRender<GuideForContactObstacle.Resources>
{
    public const int kCapacityModel = 16;

    public enum Resources { MaterialContactObstacle, ModelContactObstacle, Max }

    /// <summary>Markers are made when they are first needed. The first ones are in use, one for each marked obstacle.</summary>
    readonly List<kx.lowlevelrender.Model> models_ = [];
    readonly List<int> contact_obstacles_ = new(kCapacityModel);

    /// <param name="contact_obstacle">The number of an obstacle in the simulation; negative for none.</param>
    public bool AddPoint(int contact_obstacle)
    {
        if (contact_obstacle < 0) return true;
        if (!GetObstacleTransform(contact_obstacle, out var position, out var orientation, out var scale)) return false;
        // A repeated obstacle or a full list also gives true, so true does not prove that a marker
        // was added.
        if (contact_obstacles_.Count == kCapacityModel || contact_obstacles_.Contains(contact_obstacle)) return true;
        // Equal counts mean that no spare model is left. After a Clear with three models made, the
        // next three obstacles create nothing and the fourth makes a new one.
        if (models_.Count == contact_obstacles_.Count)
        {
            if (CreateModel(Resources.ModelContactObstacle, root) is not { } model) return false;
            model.SetMaterial(GetAsset<EngineMaterial>(Resources.MaterialContactObstacle)!);
            models_.Add(model);
        }
        // The count is the index of the next free marker only until the obstacle is added below,
        // so that step has to come last.
        var marker = models_[contact_obstacles_.Count].model!;
        marker.Position = position + Vec3.Up * (float)HeightOffset.kGuideObstacle;
        marker.WorldRotation = orientation;
        marker.Scale = scale;
        marker.Active = true;
        contact_obstacles_.Add(contact_obstacle);
        return true;
    }

    public bool Clear()
    {
        foreach (var marker in models_) marker.model!.Active = false;
        contact_obstacles_.Clear();
        return IsInitialized();
    }

    public bool GetObstacleTransform(int obstacle_index, out Vec3 position, out Quaternion orientation, out Vec3 scale)
    {
        // The chain below can stop before GetTransform sets these, so they need values first.
        position = Vec3.Zero;
        orientation = Quaternion.Identity;
        scale = Vec3.Zero;
        return IsInitialized() && coms != null && coms.TryGet<ObstacleRender>(COMs.RendererLevelObstacle, out var obstacles)
            && obstacles.GetTransform(obstacle_index, out position, out orientation, out scale);
    }

    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreateMaterialPhase);

    protected override bool RequestResources() =>
        Load<EngineMaterial>(Resources.MaterialContactObstacle, "Material/gimmick/gimmick")
        && Load<Node>(Resources.ModelContactObstacle, "model/tessarunvald/contact_obstacle");

    protected override void Shutdown()
    {
        foreach (var marker in models_) marker.DisposeModel();
        models_.Clear();
        contact_obstacles_.Clear();
        base.Shutdown();
    }

    bool CreateMaterialPhase(double time_step, out bool completed) => completed = GetAsset<EngineMaterial>(Resources.MaterialContactObstacle) != null;
}
