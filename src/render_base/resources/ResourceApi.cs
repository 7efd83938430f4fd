using Zarvo.Engine;

namespace kx.resource;

public static class Api
{
    /// <summary>Null when there is no resource manager.</summary>
    public static Instance<T>? LoadRequest<T>(string filename, ResourceErrorAction errorAction, Action? doneCallback) where T : class =>
        Manager.GetInstance()?.LoadRequest<T>(filename, errorAction, doneCallback);

    public static bool DisposeInstance<T>(Instance<T>? resourceinstance) where T : class =>
        Manager.GetInstance()?.DisposeInstance(resourceinstance) ?? false;

    public static bool IsLoading() => Manager.GetInstance()?.IsLoading() ?? false;

    /// <summary>Destroys a node, behaviour or asset. A tree is switched on first, so that every part of it hears of its end.</summary>
    public static void BehaviourDestroy(object? obj)
    {
        switch (obj)
        {
            case Node node when node.Exists():
                SwitchOn(node);
                node.Destroy();
                break;
            case Behaviour behaviour:
                behaviour.Destroy();
                break;
            case Asset asset:
                asset.Destroy();
                break;
        }
    }

    static void SwitchOn(Node node)
    {
        foreach (var part in node.All<Node>()) part.Active = true;
        foreach (var behaviour in node.All<Behaviour>()) behaviour.Enabled = true;
    }
}
