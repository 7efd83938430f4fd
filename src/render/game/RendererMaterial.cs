/*
 * Loads in three phases: the first queues a request for each path, the second polls until nothing
 * is loading, the third makes an instance of each loaded material. The instances belong to this
 * object, and Shutdown destroys them before it ends the resource set. A path's place in the table
 * is also its enum value, so both must keep the same order.
 */
using kx.resource;
using resource;
using EngineMaterial = Zarvo.Engine.Material;

namespace com.tessarunvald.renderer;

/// <summary>Loads the materials of what surrounds a course. Each game has its own.</summary>
public sealed class Material : COM
{
    static readonly string[] kPaths = ["Material/audience/character", "Material/tessarunvald/fix/background"];

    Set<Materials>? _resources;
    EngineMaterial?[]? _materials;

    public bool GetMaterial(Materials index, [NotNullWhen(true)] out EngineMaterial? material) =>
        (material = IsInitialized() && index is >= 0 and < Materials.Max ? _materials?[(int)index] : null) != null;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadResourcePhase) &&
        AddPhase(PhaseCategories.Initialize, WaitLoadResourcePhase) &&
        AddPhase(PhaseCategories.Initialize, CreateMaterialsPhase);

    protected override void Shutdown()
    {
        foreach (var material in _materials ?? []) Api.BehaviourDestroy(material);
        _materials = null;
        _resources?.Term();
        _resources = null;
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        completed = false;
        // A set that is still held makes the phase fail; Shutdown clears it, after which the
        // phases can run again.
        if (_resources != null) return false;
        _resources = new();
        if (!_resources.Init(kPaths.Length)) return false;
        for (var i = 0; i < kPaths.Length; i++) _resources.Add<EngineMaterial>((Materials)i, kPaths[i], ResourceErrorAction.Title);
        return completed = true;
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        _resources!.Process();
        completed = !_resources.IsLoading();
        return true;
    }

    bool CreateMaterialsPhase(double time_step, out bool completed)
    {
        _materials = new EngineMaterial?[kPaths.Length];
        // A material that can't be fetched leaves its slot null and the phase still completes;
        // GetMaterial then returns false for that index.
        for (var i = 0; i < kPaths.Length; i++)
            if (_resources!.TryGet<EngineMaterial>((Materials)i, out var resource)) _materials[i] = resource.CreateGenericInstance();
        return completed = true;
    }
}

public enum Materials { Audience, Background, Max }
