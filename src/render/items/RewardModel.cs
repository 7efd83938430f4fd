using kx.resource;
using resource;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.reward.renderer;

/// <summary>Loads the model of one reward for a screen outside the game. Its start waits for the reward's id.</summary>
/// <param name="material_path">The path of the material; the whole model gets a copy of it.</param>
/// <param name="layer">The layer on which the model is drawn.</param>
public abstract class RewardModel(string material_path, int layer) : kx.gameplay.com.Component
{
    public const int kNoneId = -1;

    Set<ResourceType>? resources_;
    Material? material_;

    public enum ResourceType { Model, Material, Count }

    /// <summary>The model, at first inactive and without a parent. Null until the component has started.</summary>
    public Model? model { get; private set; }

    protected int id { get; set; } = kNoneId;

    /// <summary>The path of the model of <see cref="id"/>. Null ends the start.</summary>
    protected abstract string? GetModelPath();

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadingResourcePhase) && AddPhase(PhaseCategories.Initialize, WaitLoadingResourcePhase)
        && AddPhase(PhaseCategories.Initialize, AfterLoadingResourcePhase);

    protected override void Term()
    {
        model?.DisposeModel();
        material_?.Destroy();
        resources_?.Term();
        model = null;
        material_ = null;
        resources_ = null;
        id = kNoneId;
    }

    bool RequestLoadingResourcePhase(float time_step, out bool completed)
    {
        completed = id != kNoneId;
        if (!completed) return true;
        if (GetModelPath() is not { } path) return false;
        resources_ = new();
        return resources_.Init((int)ResourceType.Count)
            && resources_.Add<Material>(ResourceType.Material, material_path, ResourceErrorAction.Title) != null
            && resources_.Add<Node>(ResourceType.Model, path, ResourceErrorAction.Title) != null;
    }

    bool WaitLoadingResourcePhase(float time_step, out bool completed)
    {
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }

    bool AfterLoadingResourcePhase(float time_step, out bool completed)
    {
        var made = new Model();
        material_ = resources_!.TryGet<Material>(ResourceType.Material, out var material) ? material.CreateGenericInstance() : null;
        completed = material_ != null && resources_.GetInstance<Node>(ResourceType.Model, out var template)
            && made.CreateModel(template, null, layer);
        if (!completed)
        {
            kx.Log.Error(dna.LogChannel.kCOM, material_ == null ? "failed to load material" : "failed to create model");
            return false;
        }
        made.CreateNodes();
        made.SetMaterial(material_!);
        model = made;
        return true;
    }
}
