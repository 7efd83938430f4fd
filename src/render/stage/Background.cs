/*
 * Loads the scenery model and the motif's ground material, and creates the model once the shared
 * materials are ready. CreateModelPhase carries the ground's values over to the sky material,
 * assigns it, shows the motif's child and sets a fixed place and size.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer.game;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>The sky and the far scenery around a course.</summary>
public sealed class Background : AssetRender<Background.Resources>
{
    public enum Resources { Background, GroundMaterial, Max }

    kx.lowlevelrender.Model? _model;

    protected override bool IsDecoration() => true;
    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreateModelPhase);

    protected override bool RequestResources() =>
        Load<Node>(Resources.Background, "model/tessarunvald/background")
        && Load<EngineMaterial>(Resources.GroundMaterial, MotifLook.GroundMaterialPath(gameplay_parameter));

    protected override void Shutdown()
    {
        _model?.DisposeModel();
        _model = null;
        base.Shutdown();
    }

    bool CreateModelPhase(double time_step, out bool completed)
    {
        // Waits only for a materials component that exists. Without one the phase goes on at once,
        // and the model is not given the sky material.
        completed = !coms.TryGet<Material>(COMs.RenderMaterial, out var materials) || materials.IsInitialized();
        if (!completed) return true;
        _model = CreateModel(Resources.Background, root);
        if (_model == null) return false;
        if (materials != null && materials.GetMaterial(Materials.Background, out var sky))
        {
            // Values are carried over before the material is assigned; without a ground asset the
            // sky keeps its own.
            if (GetAsset<EngineMaterial>(Resources.GroundMaterial) is { } ground) sky.SetValuesOf(ground);
            _model.SetMaterial(sky);
        }
        MotifLook.Select(_model.model!, gameplay_parameter.level.motif.GetValue());
        _model.model!.Position = new(25, 0, 25);
        _model.model.Scale = new(200, 200, 200);
        return true;
    }
}
