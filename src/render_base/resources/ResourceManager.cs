using downloader;

namespace kx.resource;

// Who needs an asset asks for it by path and type and gets a handle. All handles on one path and type share one object, which is
// loaded once. Handles come and go at any time, but objects are only freed at the start of the manager's step, the first work of
// each frame: what one screen gives back and the next one asks for in the same frame stays loaded.

public sealed class Manager
{
    static Manager? instance_;

    readonly Dictionary<(string, Type), Object> held_ = [];
    readonly HashSet<InstanceBase> instances_ = [];
    // Objects that are loading, in the order of the requests.
    readonly List<Object> process_objects_ = [];
    readonly List<Object> remove_objects_ = [];
    // Finished objects that were given another callback.
    readonly List<Object> late_objects_ = [];
    // Objects that failed at the start, before the error handler was there.
    readonly List<Object> unheard_objects_ = [];
    Object[] objects_ = [];
    VersionChecker? verChecker_;

    /// <summary>Raised before the callbacks of the load. The first listener also hears of the loads that failed before it came.</summary>
    public event Action<Object>? OnResourceLoadError;

    public static Manager? GetInstance() => instance_;

    public static bool CreateResourceManager(int object_count)
    {
        Morsk.Assert(instance_ == null, "Do already initialized");
        var manager = instance_ = new();
        return manager.Init(object_count);
    }

    public static bool DisposeResourceManager()
    {
        Morsk.Assert(instance_ != null, "not initialized");
        instance_.Term();
        instance_ = null;
        return true;
    }

    public bool Init(int object_count)
    {
        Morsk.Assert(object_count > 0, "invalid variables");
        verChecker_ = new();
        objects_ = new Object[object_count];
        for (var i = 0; i < object_count; i++) objects_[i] = new();
        return true;
    }

    public bool Term()
    {
        foreach (var instance in instances_) instance.Term();
        foreach (var obj in objects_)
            if (!obj.IsFree()) obj.Term();
        instances_.Clear();
        held_.Clear();
        process_objects_.Clear();
        remove_objects_.Clear();
        late_objects_.Clear();
        unheard_objects_.Clear();
        objects_ = [];
        return true;
    }

    /// <summary>Frees unused objects, and reports the loads that have ended. It must be the first work of each frame.</summary>
    public void Process()
    {
        DisposeObjects();
        TellOfEarlierErrors();
        // Callbacks may request assets, give them back or end the manager.
        for (var i = 0; i < process_objects_.Count;)
        {
            var obj = process_objects_[i];
            if (!obj.IsObjectDone())
            {
                i++;
                continue;
            }
            process_objects_.RemoveAt(i);
            if (obj.IsFailed()) Report(obj);
            obj.DispatchEvents();
        }
        if (late_objects_.Count == 0) return;
        Object[] late = [.. late_objects_];
        late_objects_.Clear();
        foreach (var obj in late) obj.DispatchEvents();
    }

    /// <summary>Asks for an asset. When every object of the pool is in use, an assertion fails.</summary>
    public Instance<T> LoadRequest<T>(string filename, ResourceErrorAction errorAction, Action? doneCallback) where T : class
    {
        var obj = InternalGetObject<T>(filename, errorAction);
        var instance = new Instance<T>();
        instance.Init(obj);
        obj.AddDelegate(doneCallback);
        instances_.Add(instance);
        return instance;
    }

    public bool DisposeInstance(InstanceBase? instance)
    {
        if (instance == null) return false;
        if (instance.GetObject(out var obj)) remove_objects_.Add(obj);
        instances_.Remove(instance);
        instance.Term();
        return true;
    }

    /// <summary>Loads it before it is needed. It stays until <see cref="ReleaseObject"/>, and after that as long as there is room.</summary>
    public void PrefetchObject<T>(string filename) where T : class =>
        InternalGetObject<T>(filename, ResourceErrorAction.Title).AddReference();

    public bool ReleaseObject<T>(string filename) where T : class
    {
        if (held_.TryGetValue((filename, typeof(T)), out var obj)) obj.RemoveReference();
        return true;
    }

    public bool IsLoading() => process_objects_.Count > 0;

    /// <summary>Fetches the lists of new bundles. The answer is false when one of them could not be had.</summary>
    public void CheckAndDLResourceVersion(Dictionary<string, AssetBundleGroupInfo>? groupVerDictServer, Action<bool>? onDone)
    {
        if (verChecker_ == null)
        {
            Log.Error(dna.LogChannel.kResource, "verChecker_ is null");
            onDone?.Invoke(false);
        }
        else if (verChecker_.SetNewGroupVersion(groupVerDictServer)) verChecker_.DownloadVersionList(success => onDone?.Invoke(success));
        else onDone?.Invoke(true);
    }

    /// <summary>Reports data that was loaded but is damaged, in the same way as data that could not be loaded.</summary>
    public void ReportUnusable(string filename, ResourceErrorAction errorAction) => Report(Object.Unusable(filename, errorAction));

    public void ResetResourceVersion() => verChecker_?.ResetLoacalVersion();

    /// <summary>The assets whose bundles are still on their way, described for the log.</summary>
    internal static IEnumerable<string> Pending =>
        instance_?.process_objects_.Where(obj => obj.IsFetchingBundle).Select(obj => $"the bundle of \"{obj.filename}\"") ?? [];

    internal void NotifyLateCallback(Object obj)
    {
        if (!process_objects_.Contains(obj)) late_objects_.Add(obj);
    }

    Object InternalGetObject<T>(string filename, ResourceErrorAction errorAction) where T : class
    {
        if (held_.TryGetValue((filename, typeof(T)), out var obj)) return obj;
        obj = NewResourceObject();
        obj.RequestLoadAsync<T>(filename, errorAction);
        held_.Add((filename, typeof(T)), obj);
        process_objects_.Add(obj);
        return obj;
    }

    Object NewResourceObject()
    {
        if (Array.Find(objects_, static obj => obj.IsFree()) is { } free) return free;
        var unused = Array.Find(objects_, static obj => obj.reference_count < 1);
        Morsk.Assert(unused != null, "Out of resource");
        Free(unused);
        return unused;
    }

    void DisposeObjects()
    {
        foreach (var obj in remove_objects_)
            if (obj.reference_count < 1 && !obj.IsFree()) Free(obj);
        remove_objects_.Clear();
    }

    void Free(Object obj)
    {
        held_.Remove((obj.filename, obj.type));
        process_objects_.Remove(obj);
        late_objects_.Remove(obj);
        unheard_objects_.Remove(obj);
        obj.Term();
    }

    void Report(Object obj)
    {
        if (OnResourceLoadError == null) unheard_objects_.Add(obj);
        else OnResourceLoadError(obj);
    }

    void TellOfEarlierErrors()
    {
        while (OnResourceLoadError != null && unheard_objects_.Count > 0)
        {
            var obj = unheard_objects_[0];
            unheard_objects_.RemoveAt(0);
            OnResourceLoadError(obj);
        }
    }
}
