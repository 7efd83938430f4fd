/*
 * Takes one template from a path to a callback. LoadInstance only notes both, so it must come
 * before LoadRequest, which returns false for an empty path; WaitLoading then delivers the result.
 */
using kx.resource;
using Zarvo.Engine;

namespace com.gui;

/// <summary>Loads one template and hands its copy to a callback.</summary>
public class PrefabLoader : Component
{
    Instance<Node>? prefab_;
    string prefabPath_ = "";
    Action<Node?>? onDone_;

    public Node? instance { get; private set; }

    /// <param name="onDone">Gets null when the template could not be loaded.</param>
    public void LoadInstance(string prefabPath, Action<Node?>? onDone)
    {
        prefabPath_ = prefabPath;
        onDone_ = onDone;
    }

    protected override bool LoadRequest()
    {
        if (string.IsNullOrEmpty(prefabPath_)) return false;
        prefab_ = Api.LoadRequest<Node>(prefabPath_, ResourceErrorAction.Title, null);
        return prefab_ != null;
    }

    protected override bool WaitLoading()
    {
        // A failed load also ends the wait, with null for the callback. The property is set first,
        // so the callback can already read it.
        if (prefab_ is not { load_finish: true }) return false;
        instance = prefab_.load_failed ? null : prefab_.GetInstance();
        onDone_?.Invoke(instance);
        return true;
    }

    protected override void Term()
    {
        Api.DisposeInstance(prefab_);
        prefab_ = null;
        instance = null;
        // A callback that has not been called by now is dropped.
        onDone_ = null;
    }
}
