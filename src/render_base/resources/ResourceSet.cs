using kx.resource;

namespace resource;

/// <summary>
/// The assets of one owner, by key. Add them, call <see cref="Process"/> once a frame until <see cref="IsLoading"/> is false, use
/// them, and give all back with <see cref="Term"/>.
/// </summary>
public sealed class Set<TKey> where TKey : notnull
{
    static readonly Dictionary<TKey, IResource> kNone = [];

    Dictionary<TKey, IResource>? resources_;
    // Keys of the assets that were still loading at the latest Process.
    readonly List<TKey> init_resources_ = [];

    public IReadOnlyDictionary<TKey, IResource> resources => resources_ ?? kNone;

    public bool Init() => Init(0);

    /// <param name="resource_capacity">The initial capacity; the set grows beyond it.</param>
    public bool Init(int resource_capacity)
    {
        if (resources_ != null) return false;
        resources_ = new(Math.Max(resource_capacity, 0));
        return true;
    }

    public void Term()
    {
        AllDelete();
        resources_ = null;
    }

    public Resource<U>? Add<U>(TKey key, string filename, ResourceErrorAction errorAction) where U : class
    {
        Morsk.Assert(resources_ != null, "not initialized");
        Morsk.Assert(filename != null);
        Morsk.Assert(!resources_.ContainsKey(key), "invalid variables");
        var resource = new Resource<U>();
        if (!resource.LoadRequest(filename, errorAction)) return null;
        resources_.Add(key, resource);
        init_resources_.Add(key);
        return resource;
    }

    public void Process()
    {
        for (var i = init_resources_.Count - 1; i >= 0; i--)
            if (!resources_![init_resources_[i]].IsLoading()) init_resources_.RemoveAt(i);
    }

    /// <summary>True until <see cref="Process"/> has found every load ended, successful or not; also for assets that were there already.</summary>
    public bool IsLoading() => resources_ == null || init_resources_.Count > 0;

    public bool IsInitialized() => resources_ != null;

    public bool Exist(TKey key, out bool exist)
    {
        Morsk.Assert(resources_ != null, "not initialized");
        return ContainsKey(key, out exist);
    }

    public bool ContainsKey(TKey key, out bool contains)
    {
        contains = resources.ContainsKey(key);
        return resources_ != null;
    }

    /// <summary>True with null when the entry is of another type.</summary>
    public bool GetInstance<U>(TKey key, out Instance<U>? instance) where U : class
    {
        instance = resources.GetValueOrDefault(key)?.GetResource() as Instance<U>;
        return resources.ContainsKey(key);
    }

    public bool TryGet<U>(TKey key, [NotNullWhen(true)] out Resource<U>? resource) where U : class =>
        (resource = resources.GetValueOrDefault(key) as Resource<U>) != null;

    /// <summary>Removes an entry, and leaves the asset loaded for the caller.</summary>
    public bool Rem(TKey key, [NotNullWhen(true)] out IResource? iresource)
    {
        iresource = null;
        if (resources_ == null || !resources_.Remove(key, out iresource)) return false;
        init_resources_.Remove(key);
        return true;
    }

    public bool Delete(TKey key)
    {
        if (!Rem(key, out var iresource)) return false;
        iresource.Term();
        return true;
    }

    public bool AllDelete()
    {
        if (resources_ == null) return false;
        foreach (var resource in resources_.Values) resource.Term();
        resources_.Clear();
        init_resources_.Clear();
        return true;
    }

    public bool AllCancelProcess()
    {
        foreach (var resource in resources.Values) resource.CancelProcess();
        return resources_ != null;
    }
}
