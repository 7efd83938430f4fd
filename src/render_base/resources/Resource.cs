/*
 * Lets an owner request a pooled asset, poll it and give it back, through an interface that does
 * not name its type. A request stores the handle that the manager returns, the queries read from
 * that handle, and Term gives it back. The order is LoadRequest, polling until IsLoading is false,
 * use, then Term.
 */
using kx.resource;

namespace resource;

public interface IResource
{
    void Term();
    bool LoadRequest(string filename, ResourceErrorAction errorAction);
    bool CancelProcess();
    bool IsLoading();
    bool IsLoadFailed();
    bool IsDownloading();
    object? GetResource();
    object? CreateInstance();
}

public interface IResource<T>
{
    void TermGeneric();
    bool LoadRequestGeneric(string filename, ResourceErrorAction errorAction);
}

/// <summary>A handle on an asset, with the request that loads it.</summary>
public sealed class Resource<T> : IResource, IResource<T> where T : class
{
    Instance<T>? resource_;

    public void Term() => TermGeneric();

    public void TermGeneric()
    {
        if (resource_ != null) Api.DisposeInstance(resource_);
        // Clearing the field allows a new request and makes a second Term do nothing.
        resource_ = null;
    }

    public bool LoadRequest(string filename, ResourceErrorAction errorAction) => LoadRequestGeneric(filename, errorAction);

    public bool LoadRequestGeneric(string filename, ResourceErrorAction errorAction)
    {
        Morsk.Assert(filename != null, "Invalid initialized");
        Morsk.Assert(resource_ == null, "Do already initialized");
        // Null comes back only without a resource manager; a failed load shows later, through
        // IsLoadFailed.
        resource_ = Api.LoadRequest<T>(filename, errorAction, null);
        Morsk.Assert(resource_ != null, "Failed to load request");
        return true;
    }

    /// <summary>
    /// Also false before a request, when IsLoadFailed is true.
    /// </summary>
    public bool IsLoading() => resource_ is { load_finish: false };
    public bool IsLoadFailed() => resource_?.load_failed ?? true;
    public bool IsDownloading() => resource_?.load_downloading ?? false;

    public bool CancelProcess()
    {
        if (!IsDownloading()) return false;
        resource_!.CancelDownload();
        return true;
    }

    public Instance<T>? GetGenericResource() => resource_;
    /// <summary>
    /// The handle, not the asset: Set.GetInstance casts it to Instance&lt;U&gt;.
    /// </summary>
    public object? GetResource() => resource_;

    /// <summary>The asset that all handles share: a change shows everywhere.</summary>
    public T? GetAsset() => GetAsset<T>();
    public U? GetAsset<U>() where U : class => resource_?.resource_object?.asset as U;

    /// <summary>A new copy each time, which belongs to the caller.</summary>
    public T? CreateGenericInstance() => resource_?.CreateInstance();
    /// <summary>
    /// Null without a request, but an assertion fails while the load still runs.
    /// </summary>
    public object? CreateInstance() => CreateGenericInstance();
}
