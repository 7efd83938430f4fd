/*
 * Loads a fixed table of materials and keeps one shared instance of each, indexed by the Materials
 * enum. Three phases do the setup in order: the first requests all paths, the second waits until
 * loading is over, and the third creates the instances. GetMaterial then hands out the shared
 * instance, while CloneMaterial creates a further one from the same loaded resource. Finish
 * destroys the shared instances and ends the resource set, but clones are not tracked here and
 * stay with their callers.
 */
using kx.resource;
using resource;
using EngineMaterial = Zarvo.Engine.Material;

namespace com.render;

/// <summary>The materials that many renderers share, for the whole run.</summary>
public sealed class Material : kx.gameplay.com.Component
{
    /// <summary>
    /// The position in this table is the value of the Materials key, so both must change together.
    /// For example, index 5 is GimmickHighForTile and index 7 is GimmickNonHighForTile, which share
    /// a path but get separate instances.
    /// </summary>
    static readonly string[] kPaths =
    [
        "Material/character/fix/ball_iron",
        "Material/character/fix/ball_metal",
        "Material/character/silhouette",
        "Material/character/fix/ball_skin",
        "Material/tessarunvald/fix/gimmick_high",
        "Material/tessarunvald/gimmick_tile",
        "Material/tessarunvald/fix/gimmick_nonhigh",
        "Material/tessarunvald/gimmick_tile",
        "Material/tessarunvald/fix/gimmick_nonlight",
        "Material/tessarunvald/gimmick_tile",
        "Material/tessarunvald/fix/gimmick_transparent",
        "Material/tessarunvald/gimmick_tile",
        "Material/tessarunvald/stencil_shadow_pass0",
        "Material/tessarunvald/stencil_shadow_pass1",
        "Material/tessarunvald/stencil_shadow_pass2",
        "Material/tessarunvald/fix/waterfall",
        "Material/tessarunvald/fix/waterhazard",
        "Material/tessarunvald/fix/watersplash",
    ];

    Set<Materials>? _resources;
    EngineMaterial?[]? _materials;

    /// <summary>The material that all renderers share. Two keys with the same path have one each.</summary>
    public bool GetMaterial(Materials materialIndex, [NotNullWhen(true)] out EngineMaterial? material)
    {
        // The cast to uint turns a negative index into a huge one, so a single comparison rejects
        // both ends: −1 becomes 4294967295, which is not below 18. An array not yet created or an
        // empty slot also gives null, and so false.
        material = CheckInitialized() && (uint)materialIndex < (uint)Materials.Max ? _materials?[(int)materialIndex] : null;
        return material != null;
    }

    /// <summary>A copy for the caller; give it to <see cref="DisposeCloneMaterial"/> in the end.</summary>
    public bool CloneMaterial(Materials materialIndex, [NotNullWhen(true)] out EngineMaterial? material)
    {
        material = null;
        // The copy comes from the loaded resource, not from the shared instance, so changes made
        // to the shared one are not carried over.
        return CheckInitialized() && Create(materialIndex, out material);
    }

    public static void DisposeCloneMaterial(EngineMaterial? material) => Api.BehaviourDestroy(material);

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestPhase) && AddPhase(PhaseCategories.Initialize, WaitPhase) &&
        AddPhase(PhaseCategories.Initialize, CreateMaterialsPhase);

    protected override void Finish()
    {
        foreach (var material in _materials ?? []) Api.BehaviourDestroy(material);
        _materials = null;
        _resources?.Term();
        _resources = null;
    }

    bool RequestPhase(float time_step, out bool completed)
    {
        // Set first, so that the early failures below also leave the phase completed.
        completed = true;
        if (_resources != null) return false;
        _resources = new();
        if (!_resources.Init(kPaths.Length)) return false;
        for (var i = 0; i < kPaths.Length; i++) _resources.Add<EngineMaterial>((Materials)i, kPaths[i], ResourceErrorAction.Title);
        return true;
    }

    bool WaitPhase(float time_step, out bool completed)
    {
        // Runs on each call before the loading state is read.
        _resources!.Process();
        completed = !_resources.IsLoading();
        return true;
    }

    bool CreateMaterialsPhase(float time_step, out bool completed)
    {
        _materials = new EngineMaterial?[kPaths.Length];
        // A failed creation leaves null in its slot and doesn't stop the phase; GetMaterial
        // returns false for that key.
        for (var i = 0; i < kPaths.Length; i++) Create((Materials)i, out _materials[i]);
        return completed = true;
    }

    bool Create(Materials materialIndex, [NotNullWhen(true)] out EngineMaterial? material)
    {
        material = null;
        if (_resources == null || !_resources.TryGet<EngineMaterial>(materialIndex, out var resource)) return false;
        material = resource.CreateGenericInstance();
        // Logged only when the resource was found but gave no instance; a missing resource returns
        // false above without a message.
        if (material == null) kx.Log.Error(dna.LogChannel.kCOM, $"failed to create material: {materialIndex}");
        return material != null;
    }
}

public enum Materials
{
    BallIron, BallMetal, BallSilhouette, BallSkin,
    GimmickHigh, GimmickHighForTile, GimmickNonHigh, GimmickNonHighForTile,
    GimmickNonLight, GimmickNonLightForTile, GimmickTransparent, GimmickTransparentForTile,
    StencilShadowPass0, StencilShadowPass1, StencilShadowPass2,
    /// <summary>
    /// Max follows the last key and so equals the number of keys, 18; GetMaterial uses it as its
    /// upper bound.
    /// </summary>
    WaterFall, WaterHazard, WaterSplash, Max,
}
