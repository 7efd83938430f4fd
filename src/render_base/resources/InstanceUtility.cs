namespace kx.resource;

/// <summary>Several assets of one type, loaded together.</summary>
public sealed class InstanceUtility<T> where T : class
{
    readonly List<Instance<T>> instances_ = [];

    public int instances_count => instances_.Count;

    public Instance<T>? this[int num] => num >= 0 && num < instances_count ? instances_[num] : null;

    /// <summary>Requests these assets. True when they are all that this object holds.</summary>
    public bool LoadRequest(IReadOnlyCollection<string>? paths)
    {
        if (paths is not { Count: > 0 }) return false;
        foreach (var path in paths)
            if (Api.LoadRequest<T>(path, ResourceErrorAction.Title, null) is { } instance) instances_.Add(instance);
        return instances_.Count == paths.Count;
    }

    public bool IsLoadFinish() => instances_count > 0 && instances_.TrueForAll(instance => instance.load_finish);

    public T? GetInstance(int num) => IsLoadFinish() ? this[num]?.GetInstance() : null;

    /// <summary>All assets, or null until every one is loaded.</summary>
    public List<T>? GetInstancesList() => IsLoadFinish() ? instances_.ConvertAll(instance => instance.GetInstance()) : null;
    public T[]? GetInstancesArray() => GetInstancesList()?.ToArray();

    public void Term()
    {
        foreach (var instance in instances_) Api.DisposeInstance(instance);
        instances_.Clear();
    }
}
