/*
 * Takes a target from its asset paths to a placed model in small steps. Its process delegate holds
 * the next step: request the assets, wait for them, create the model. TargetProcessPhase runs
 * whatever step is set, and null means that none is left, also after a failure. Place sets the
 * model, hoop, shadow and guide dots from the position and directions stored in the target, so
 * these must be up to date before it is called. Dispose releases what the steps have made.
 */
using kx.core.math;
using rna.ingame.database.gimmick;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;
using RenderModel = kx.lowlevelrender.Model;

// How one target is loaded, built and placed.
public sealed partial class TargetRender
{
    /// <summary>
    /// The lowest possible dot hangs 0.5 + 23 * 0.4 = 9.7 below the target; a longer drop gets no
    /// dots beyond that.
    /// </summary>
    const int kCapacityGuide = 24;
    const float kGuideScale = 0.3f, kFirstGuide = 0.5f, kGuideSpacing = 0.4f, kShadowLift = 0.1f;

    Material[] material_shadow_pass_ = [];

    bool CreateShadowMaterialPhase(double time_step, out bool completed)
    {
        // OfType drops materials that were not found, so a length below that of kPassMaterials
        // shows that one is missing.
        material_shadow_pass_ = [.. ShadowVolume.kPassMaterials.Select(GetAsset<Material>).OfType<Material>()];
        return completed = material_shadow_pass_.Length == ShadowVolume.kPassMaterials.Length || Error("failed to create material");
    }

    bool TargetProcessPhase(double time_step, out bool completed)
    {
        for (var i = 0; i < targets_.Count; i++)
        {
            var target = targets_.GetAt(i).Value;
            target.process?.Invoke(target);
        }
        return completed = true;
    }

    /// <summary>Makes new targets within one frame: the editor adds a target anew with each move, and it must not blink.</summary>
    bool ShowAtOncePhase(double time_step, out bool completed)
    {
        // One pass takes a target one step further at most, hence the repeated passes to get
        // through the steps in a single frame.
        for (var step = 0; step < kBuildSteps; step++) TargetProcessPhase(time_step, out _);
        return completed = true;
    }

    void TargetLoadRequestProcess(Target target)
    {
        // Set before the path is checked, so a target without a path still reaches
        // TargetCreateModelProcess, which reports the error.
        target.process = TargetWaitLoadingProcess;
        if (target.path == null) return;
        Load<Node>(target.path, target.path);
        Load<AnimatorController>(AssetPath.Controller(target.path), AssetPath.Controller(target.path));
        foreach (var path in target.asm_paths.OfType<string>()) LoadASM(path, path);
    }

    void TargetWaitLoadingProcess(Target target)
    {
        // Asks only whether loading is still under way; a missing model shows up in the next step.
        if (target.path != null && target.asm_paths.OfType<string>().Append(target.path).Append(AssetPath.Controller(target.path)).Any(IsLoading))
            return;
        target.process = TargetCreateModelProcess;
    }

    void TargetCreateModelProcess(Target target)
    {
        // Cleared first, so a target that fails below is not tried again and IsInitializeTargets
        // does not wait for it.
        target.process = null;
        if (target.path != null) target.model = CreateTargetModel(target.path, AssetPath.Controller(target.path), target);
        if (target.path == null || target.model == null)
        {
            Error("not found target model");
            return;
        }
        // Null paths keep their place, because Play picks a sequence by the number of its motion.
        target.motions = Array.ConvertAll(target.asm_paths, path => path == null ? null : CreateASM(path));
        PlayModelIdle(target);
        if (IsInPlay(target.rna_target))
        {
            target.shadow = new();
            target.shadow.CreateMesh("target_shadow", gpu.Layers.game, ShadowVolume.positions, ShadowVolume.triangles, material_shadow_pass_);
            target.shadow.shadow_mesh!.gameobject!.SetParent(level_root, keepWorld: false);
            // The hoop has to exist before Place below, which gives it its position and rotation.
            if ((target.rna_target.type & TargetTypes.NotHaveTerritory) == 0) CreateTerritory(target);
        }
        Place(target, 1);
    }

    RenderModel? CreateTargetModel(string path, string controller, Target target)
    {
        if (CreateModel(path, level_root, GetResource<AnimatorController>(controller)) is not { } model) return null;
        Model.CalcHideDevelopmentNodes(model.model);
        // SetFilter may have been called before there was a model; the filter it stored takes
        // effect here.
        model.SetMaterial(material_!.Get(target.filter));
        return model;
    }

    static void PlayModelIdle(Target target)
    {
        if (target.model?.animator is { } animator && animator.Has("target_idle_loop")) animator.Trigger("target_idle_loop");
    }

    void PlaceOnce(Target target, float scale)
    {
        // In edit mode several SetTransformTarget calls before an update merely replace the
        // delegate, so the ground is sought once, with the last transform.
        target.process = null;
        Place(target, scale);
    }

    void Place(Target target, float scale)
    {
        var node = target.model!.model!;
        var position = target.world_position.ToEngine();
        node.Position = position;
        node.Scale = Vec3.One * scale;
        node.Rotation = Quaternion.Look(target.front.ToEngine(), target.up.ToEngine());
        target.territory?.model!.Rotation = node.Rotation;
        // Must follow the changes to the node, since the hoop's position is read from the model or
        // its child.
        FollowTarget(target);
        if (target.shadow == null) return;
        var ground = FindGround(target.world_position).ToEngine();
        target.shadow.shadow_mesh!.gameobject!.Position = ground + Vec3.Up * kShadowLift;
        PlaceGuides(target, position, ground.Y);
    }

    Vector3 FindGround(Vector3 position)
    {
        if (coms == null || !coms.TryGet<simulation.Level>(COMs.SimulationLevel, out var land)) return position;
        // The ray starts one unit above the target, so a target lying right on the ground still
        // finds it. A miss counts as ground at height 0. Without a simulation the target's own
        // position is returned, which leaves no room for dots.
        return land.IntersectRayToLand(position + Vector3.up, -Vector3.up, out _, out var contact, out _) ? contact : position with { y = 0 };
    }

    /// <summary>A dotted line from the target down to the ground. Only dots that are needed are made.</summary>
    void PlaceGuides(Target target, Vec3 position, float ground)
    {
        for (var k = 0; k < kCapacityGuide; k++)
        {
            var height = position.Y - kFirstGuide - kGuideSpacing * k;
            if (k == target.guides.Count)
            {
                // For a target at height 2 over ground at 0, the dots come at 1.5, 1.1, 0.7 and
                // 0.3; the fifth would be at -0.1, so the loop ends with four.
                if (height < ground || CreateModel(kGuide, level_root) is not { } guide) return;
                guide.SetMaterial(material_!.unknown);
                guide.SetVisible(target.guides_visible);
                guide.model!.Scale = Vec3.One * kGuideScale;
                target.guides.Add(guide);
            }
            var node = target.guides[k].model!;
            node.Position = position with { Y = height };
            // Dots already made are switched off below the ground but kept for later. If that
            // target sinks to height 1, those at 0.5 and 0.1 stay on.
            node.Active = height >= ground;
        }
    }

    static void SetVisible(Target target, bool visible)
    {
        target.model?.SetVisible(visible);
        target.territory?.SetVisible(visible);
        target.shadow?.SetVisible(visible);
        // Remembered for dots that PlaceGuides makes later, so they don't appear beside a hidden
        // target.
        target.guides_visible = visible;
        foreach (var guide in target.guides) guide.SetVisible(visible);
    }

    void Dispose(Target target)
    {
        // The player is stopped before the sequences it plays are destroyed. Targets removed while
        // loading pass through here too, with no models and an empty motions array.
        StopASM(ref target.player);
        foreach (var motion in target.motions) DestroyASM(motion);
        foreach (var guide in target.guides) guide.DisposeModel();
        target.shadow?.DisposeMesh();
        target.territory_motion?.Term();
        target.territory?.DisposeModel();
        target.model?.DisposeModel();
    }
}
