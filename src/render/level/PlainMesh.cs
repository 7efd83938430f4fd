using kx.resource;
using resource;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>One mesh in the plain material of gimmicks, for editor and developers. The material is loaded before the mesh is made.</summary>
public abstract class PlainMesh : COM
{
    protected Mesh? mesh_;
    Resource<Material>? material_resource_;

    protected Material? material => material_resource_?.GetAsset();

    /// <summary>To be called in SetupPhase, before the phase that makes the mesh.</summary>
    protected bool AddMaterialPhases() =>
        AddPhase(PhaseCategories.Initialize, LoadResourcePhase) && AddPhase(PhaseCategories.Initialize, WaitLoadingPhase);

    protected override void Shutdown()
    {
        mesh_?.Dispose();
        material_resource_?.Term();
        mesh_ = null;
        material_resource_ = null;
    }

    bool LoadResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        material_resource_ = new();
        return material_resource_.LoadRequest("Material/gimmick/gimmick", ResourceErrorAction.Title);
    }

    bool WaitLoadingPhase(double time_step, out bool completed)
    {
        completed = !material_resource_!.IsLoading();
        return !completed || !material_resource_.IsLoadFailed();
    }
}
