using database.table;
using kx.resource;
using resource;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.tessarunvald.renderer;

using EngineMaterial = Zarvo.Engine.Material;

/// <summary>Loads the model of one item for a screen outside the game. Its start waits for <see cref="SetItemId"/>.</summary>
public sealed class Item : kx.gameplay.com.Component
{
    public const int kNoneId = -1;

    public enum ResourceType { Model, Material, Count }

    int item_id_ = kNoneId;
    Set<ResourceType>? resources_;
    EngineMaterial? material_;

    /// <summary>Inactive and without a parent at first; null until the component has started.</summary>
    public Model? model { get; private set; }

    public bool SetItemId(int item_id)
    {
        item_id_ = item_id;
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadingResourcePhase) && AddPhase(PhaseCategories.Initialize, WaitLoadingResourcePhase)
        && AddPhase(PhaseCategories.Initialize, AfterLoadingResourcePhase);

    protected override void Term()
    {
        model?.DisposeModel();
        material_?.Destroy();
        resources_?.Term();
        (model, material_, resources_, item_id_) = (null, null, null, kNoneId);
    }

    bool RequestLoadingResourcePhase(float time_step, out bool completed)
    {
        completed = item_id_ != kNoneId;
        if (!completed) return true;
        if (AssetPath.FromFilename(MItemData.GetMItemData().GetDNAInfo(new(item_id_))?.resourcePath) is not { } path) return false;
        resources_ = new();
        return resources_.Init((int)ResourceType.Count)
            && resources_.Add<EngineMaterial>(ResourceType.Material, "Material/item/item_vc", ResourceErrorAction.Title) != null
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
        material_ = resources_!.TryGet<EngineMaterial>(ResourceType.Material, out var material) ? material.CreateGenericInstance() : null;
        completed = material_ != null && resources_.GetInstance<Node>(ResourceType.Model, out var template)
            && made.CreateModel(template, null, gpu.Layers.game);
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
