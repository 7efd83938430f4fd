using kx.resource;
using resource;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.reward.renderer;

/// <summary>Loads the model of a life, a coin or a gem. Its start waits for <see cref="SetRewardId"/>.</summary>
public sealed class CommonReward : kx.gameplay.com.Component
{
    public const int kNoneId = -1;
    public const string kCoinModelPath = "model/reward/coin", kRubyModelPath = "model/reward/ruby", kLifeModelPath = "model/reward/life";

    int _rewardId = kNoneId;
    Set<int>? _resources;
    Material? _material;

    public enum ResourceType { Model, Material, Count }

    /// <summary>Inactive and without a parent at first; null until the component has started.</summary>
    public Model? model { get; private set; }

    /// <param name="rewardId">The type of a gift: 1 life, 2 coin, 3 gem.</param>
    public void SetRewardId(int rewardId) => _rewardId = rewardId;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, RequestLoadingResourcePhase) && AddPhase(PhaseCategories.Initialize, WaitLoadingResourcePhase) &&
        AddPhase(PhaseCategories.Initialize, AfterLoadingResourcePhase);

    protected override void Term()
    {
        model?.DisposeModel();
        _material?.Destroy();
        _resources?.Term();
        (model, _material, _resources, _rewardId) = (null, null, null, kNoneId);
    }

    bool RequestLoadingResourcePhase(float time_step, out bool completed)
    {
        completed = _rewardId != kNoneId;
        if (!completed) return true;
        if (!(_resources = new()).Init((int)ResourceType.Count)) return Fail("failed to init resource set");
        if (_rewardId is < 1 or > 3) kx.Log.Error(dna.LogChannel.kCOM, "invalid reward_id. coin resource set");
        var path = _rewardId switch { 1 => kLifeModelPath, 3 => kRubyModelPath, _ => kCoinModelPath };
        return _resources.Add<Material>((int)ResourceType.Material, "Material/gimmick/gimmick", ResourceErrorAction.Title) != null
            && _resources.Add<Node>((int)ResourceType.Model, path, ResourceErrorAction.Title) != null;
    }

    bool WaitLoadingResourcePhase(float time_step, out bool completed)
    {
        _resources!.Process();
        completed = !_resources.IsLoading();
        return true;
    }

    bool AfterLoadingResourcePhase(float time_step, out bool completed)
    {
        completed = true;
        if (!_resources!.TryGet<Material>((int)ResourceType.Material, out var shared) || (_material = shared.CreateGenericInstance()) == null)
            return Fail("failed to load material");
        Model created = new();
        if (!_resources.GetInstance<Node>((int)ResourceType.Model, out var template) || !created.CreateModel(template, null, gpu.Layers.defaultlayer))
            return Fail("failed to create model");
        created.CreateNodes();
        created.SetMaterial(_material);
        (model, created.model!.Active) = (created, false);
        return true;
    }

    static bool Fail(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }
}
