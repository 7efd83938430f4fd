/*
 * Loads the model of each distinct path among the taken items, then creates one hidden instance of
 * each under the root and disposes of them at shutdown.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer;

/// <summary>Keeps a hidden model of every taken item ready.</summary>
public sealed class ItemModel : TakenItemRender
{
    readonly List<kx.lowlevelrender.Model> _models = [];

    /// <summary>
    /// Evaluated anew on each use, for loading and again for creating. Kinds without a model drop
    /// out, and two users with the same item share one model.
    /// </summary>
    IEnumerable<string> paths => taken_items.SelectMany(items => items).Select(item => item.GetModelPath()).OfType<string>().Distinct();

    protected override bool SetupPhase() => AddInitializePhases(GettingCOMPhase) && AddLoadPhases() && AddInitializePhases(CreateModelPhase);
    protected override bool RequestResources() => paths.All(path => Load<Node>(path, path));

    protected override void Shutdown()
    {
        // Disposed before the list is cleared, which holds the references.
        foreach (var model in _models) model.DisposeModel();
        _models.Clear();
        base.Shutdown();
    }

    bool CreateModelPhase(double time_step, out bool completed)
    {
        completed = true;
        foreach (var path in paths)
        {
            if (CreateModel(path, root) is not { } model) return false;
            model.SetVisible(false);
            _models.Add(model);
        }
        return true;
    }
}
