using kx.resource;
using resource;
using Zarvo.Engine;
using Model = kx.lowlevelrender.Model;

namespace com.tessarunvald.renderer;

/// <summary>
/// A renderer that loads its assets before it starts. They are given back at its shutdown, with the sequences and players made here.
/// </summary>
public abstract partial class AssetRender<TKey> : COM where TKey : notnull
{
    Set<TKey>? resources_;

    /// <summary>Calls <see cref="Load"/> for each asset. False ends the start.</summary>
    protected abstract bool RequestResources();

    /// <summary>Adds the two starting phases that request the assets and wait for them.</summary>
    protected bool AddLoadPhases() => AddInitializePhases(RequestLoadResourcePhase, WaitLoadResourcePhase);

    protected bool AddInitializePhases(params Phase[] phases) => phases.All(phase => AddPhase(PhaseCategories.Initialize, phase));

    protected override void Shutdown()
    {
        ShutdownSequences();
        resources_?.Term();
        resources_ = null;
    }

    /// <summary>Requests an asset, unless the key has one already.</summary>
    protected bool Load<T>(TKey key, string path) where T : class =>
        resources_ != null && (resources_.resources.ContainsKey(key) || resources_.Add<T>(key, path, ResourceErrorAction.Title) != null);

    protected Resource<T>? GetResource<T>(TKey key) where T : class => resources_?.resources.GetValueOrDefault(key) as Resource<T>;

    /// <summary>The shared asset; null while it loads and after a failed load.</summary>
    protected T? GetAsset<T>(TKey key) where T : class => GetResource<T>(key)?.GetAsset();

    protected bool IsLoading(TKey key) => resources_?.resources.GetValueOrDefault(key)?.IsLoading() ?? false;

    /// <summary>Makes an active copy of a loaded model on the game layer, with its list of nodes.</summary>
    protected Model? CreateModel(TKey key, Node? parent, Resource<AnimatorController>? controller = null)
    {
        var model = new Model();
        if (GetResource<Node>(key) is not { } template || template.IsLoadFailed() || controller?.IsLoadFailed() == true
            || !model.CreateModelWithResource(template.GetGenericResource(), controller?.GetGenericResource(), gpu.Layers.game)) return null;
        model.CreateNodes();
        if (parent.Exists()) model.model!.SetParent(parent, keepWorld: false);
        return model;
    }

    /// <summary>A starting phase that waits until the level file has told which targets the course uses.</summary>
    protected bool WaitForTargetIdsPhase(double time_step, out bool completed)
    {
        completed = gameplay_parameter.level.target.initialized;
        return true;
    }

    /// <summary>Logs an error and answers false.</summary>
    protected static bool Error(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }

    bool RequestLoadResourcePhase(double time_step, out bool completed)
    {
        resources_ = new();
        return completed = resources_.Init() && RequestResources();
    }

    bool WaitLoadResourcePhase(double time_step, out bool completed)
    {
        resources_!.Process();
        completed = !resources_.IsLoading();
        return true;
    }
}
