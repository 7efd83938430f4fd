using Zarvo.Engine;

namespace kx.resource;

public abstract class InstanceBase
{
    public virtual void Term() { }

    public virtual bool GetObject([NotNullWhen(true)] out Object? resource_object)
    {
        resource_object = null;
        return false;
    }
}

/// <summary>
/// One reference on a shared asset; give it back with <see cref="Api.DisposeInstance"/>. T is a kind of asset, <see cref="Node"/>
/// for the tree of a template, or the behaviour on its root.
/// </summary>
public sealed class Instance<T> : InstanceBase where T : class
{
    Object? object_;
    T? instance_;

    public Object? resource_object => object_;

    /// <summary>Whether the load has ended, successfully or not.</summary>
    public bool load_finish => object_?.IsObjectDone() ?? true;
    public bool load_failed => object_?.IsFailed() ?? true;
    public bool load_downloading => object_?.IsDownloading() ?? false;

    public bool Init(Object? obj)
    {
        if (obj == null) return false;
        obj.AddReference();
        object_ = obj;
        return true;
    }

    public override bool GetObject([NotNullWhen(true)] out Object? resource_object) => (resource_object = object_) != null;

    public override void Term()
    {
        Api.BehaviourDestroy(instance_ is Behaviour behaviour ? behaviour.Node : instance_);
        instance_ = null;
        object_?.RemoveReference();
        object_ = null;
    }

    public void CancelDownload() => object_?.CancelDownload();

    /// <summary>This handle's own copy of the asset, always the same one. It is destroyed with the handle.</summary>
    public T GetInstance()
    {
        instance_ ??= CreateInstance();
        Morsk.Assert(instance_ != null, $"GetInstance fail. instance is null. T: {typeof(T).Name}");
        return instance_;
    }

    /// <summary>A new copy of the asset, which belongs to the caller. Null when there is no asset.</summary>
    public T? CreateInstance()
    {
        Morsk.Assert(object_ != null && object_.IsObjectDone(), "Not initialized");
        return object_.asset switch
        {
            Node node => node.Copy(),
            Behaviour behaviour => behaviour.Copy(),
            Material material => material.Copy(),
            Mesh mesh => mesh.Copy(),
            Texture texture => texture.Copy(),
            AnimatorController controller => controller.Copy(),
            // Assets of other types never change, so they need no copy.
            var asset => asset,
        } as T;
    }

    public bool AddDelegate(Action? callback)
    {
        object_?.AddDelegate(callback);
        return object_ != null;
    }

    public bool RemoveDelegate(Action? callback)
    {
        object_?.RemoveDelegate(callback);
        return object_ != null;
    }
}
