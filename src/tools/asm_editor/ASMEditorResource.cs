using kx.resource;
using resource;

namespace com.asmeditor;

/// <summary>Holds what the animation editor and its components load.</summary>
public sealed class Resource : Component
{
    // What was asked for, by its path.
    resource.Set<string>? resourceset_;

    public bool CreateResourceSet()
    {
        Morsk.Assert(resourceset_ == null, "do already initialized");
        return (resourceset_ = new()).Init();
    }

    /// <summary>A path that is asked for again gives the same handle. Null without a set.</summary>
    public Resource<T>? AddResource<T>(string filename) where T : class =>
        resourceset_ == null ? null
        : resourceset_.TryGet<T>(filename, out var held) ? held
        : resourceset_.Add<T>(filename, filename, ResourceErrorAction.Title);

    /// <summary>False without a set.</summary>
    public bool IsResourceLoading(out bool loading)
    {
        loading = resourceset_?.IsLoading() ?? false;
        return resourceset_ != null;
    }

    public bool IsLoaded() => IsResourceLoading(out var loading) && !loading;

    protected override void Process() => resourceset_?.Process();

    protected override void Term()
    {
        resourceset_?.Term();
        resourceset_ = null;
    }
}
