using System.Runtime;

namespace Zarvo.Engine;

/// <summary>
/// Finds, makes and remembers the assets of one source: of the program, or of a bundle. It holds them weakly: as long as somebody uses an
/// asset, everybody who loads it gets the same object.
/// </summary>
/// <param name="isWhole">Whether there is no other source to ask: then a missing asset is logged once, and replaced by a stand-in if it can
/// be seen or heard.</param>
sealed class AssetStore(bool isWhole)
{
    readonly record struct Key(string Path, Type Kind);

    sealed class Entry
    {
        public WeakReference<Asset>? Made;
        public List<Action<Asset?>>? Waiting;
        public bool IsBeingMade, IsReportedMissing;
    }

    readonly Dictionary<Key, Entry> entries = [];
    readonly Dictionary<Key, Func<Asset>> makers = [];
    readonly Dictionary<string, List<AssetFile>> files = [];
    readonly Dictionary<Type, Func<string, Asset>> standIns = isWhole ? StandIns.All : [];
    readonly HashSet<Key> misfits = [];
    long collectAt = -1;

    public IReadOnlyList<string> Paths => [.. files.Keys];

    public IEnumerable<string> Pending =>
        entries.Where(entry => entry.Value.Waiting is not null).Select(entry => $"{entry.Key.Kind.Name} \"{entry.Key.Path}\"");

    public void Add(string path, Type kind, Func<Asset> make) => makers[new(path, kind)] = make;

    public void AddStandIn(Type kind, Func<string, Asset> make) => standIns[kind] = make;

    public void AddFile(string path, AssetFile file)
    {
        if (!files.TryGetValue(path, out var sameName)) files[path] = sameName = [];
        sameName.Insert(0, file);
    }

    public void AddFolder(string folder)
    {
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = Path.GetRelativePath(folder, file).Replace('\\', '/');
            AddFile(WithoutExtension(name), new(Path.GetExtension(name), () => File.ReadAllBytes(file)));
        }
    }

    public static string WithoutExtension(string name) => Path.ChangeExtension(name, null);

    public AssetRequest<T> Load<T>(string path) where T : class
    {
        var request = new AssetRequest<T>(path);
        var key = new Key(path, KindOf<T>());
        var entry = EntryOf(key);
        if (entry.Waiting is not null) entry.Waiting.Add(Finish);
        else if (Made(entry) is { } made) App.Post(() => Finish(made));
        else
        {
            entry.Waiting = [Finish];
            if (makers.ContainsKey(key) || FileFor(key) is not var (file, reader)) App.Post(() => Deliver(key, entry, () => Make(key)));
            else Worker.Run(() =>
            {
                // Pictures and sounds are also decoded here, beside the main thread.
                var make = Prepare(key, file, reader);
                App.Post(() => Deliver(key, entry, make));
            });
        }
        return request;

        void Finish(Asset? asset) => request.Finish(As<T>(path, asset));
    }

    public bool Has<T>(string path) where T : class => new Key(path, KindOf<T>()) is var key && (makers.ContainsKey(key) || FileFor(key) is not null);

    public T? LoadNow<T>(string path) where T : class
    {
        var key = new Key(path, KindOf<T>());
        var entry = EntryOf(key);
        return As<T>(path, Made(entry) ?? Keep(key, entry, () => Make(key)));
    }

    public void Collect() => collectAt = Time.Steps + 1;

    /// <summary>Called at the end of a step, when the nodes and handles of an old scene have gone.</summary>
    public void EndStep()
    {
        if (Time.Steps != collectAt) return;
        // Without this, the gaps between large arrays would never be closed.
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
        GC.Collect();
        GC.WaitForPendingFinalizers();
        foreach (var (key, entry) in entries)
            if (entry is { Waiting: null, IsBeingMade: false, IsReportedMissing: false } && Made(entry) is null) entries.Remove(key);
    }

    /// <summary>Turns an asset into what a request for T returns: the asset itself, the root of a template, or a behaviour on that root.</summary>
    T? As<T>(string path, Asset? asset) where T : class
    {
        if (asset is T wanted) return wanted;
        if (asset is not Template template) return null;
        if (template.Root.TryGet<T>(out var behaviour)) return behaviour;
        if (template.IsStandIn && !typeof(T).IsAbstract)
            return (T)(object)template.Root.Add((Behaviour)Activator.CreateInstance(typeof(T), nonPublic: true)!);
        if (misfits.Add(new(path, typeof(T)))) Log.Warning($"The template \"{path}\" has no {typeof(T).Name}.");
        return null;
    }

    static Type KindOf<T>() =>
        typeof(T).IsAssignableTo(typeof(Asset)) ? typeof(T)
        : typeof(T).IsAssignableTo(typeof(Behaviour)) || typeof(T).IsAssignableTo(typeof(Node)) ? typeof(Template)
        : throw new ArgumentException($"{typeof(T)} is no kind of asset.");

    Entry EntryOf(Key key) => entries.TryGetValue(key, out var entry) ? entry : entries[key] = new();

    static Asset? Made(Entry entry) => entry.Made is not null && entry.Made.TryGetTarget(out var made) ? made : null;

    void Deliver(Key key, Entry entry, Func<Asset?> make)
    {
        // LoadNow may have made it in the meantime.
        var asset = Made(entry) ?? Keep(key, entry, make);
        var waiting = entry.Waiting!;
        entry.Waiting = null;
        foreach (var finish in waiting) finish(asset);
    }

    Asset? Keep(Key key, Entry entry, Func<Asset?> make)
    {
        if (entry.IsBeingMade) throw new InvalidOperationException($"The {key.Kind.Name} \"{key.Path}\" needs itself.");
        entry.IsBeingMade = true;
        Asset? asset = null;
        try { asset = make(); }
        catch (Exception e) { Guard.Report(e, key.Path, $"Making the {key.Kind.Name}"); }
        asset ??= StandInFor(key, entry);
        entry.IsBeingMade = false;
        if (asset is null) return null;

        var name = key.Path[(key.Path.LastIndexOf('/') + 1)..];
        if (asset.Name == "") asset.Name = name;
        if (asset is Template { Root.Name: "" } template) template.Root.Name = name;
        asset.IsShared = true;
        entry.Made = new(asset);
        return asset;
    }

    Asset? Make(Key key)
    {
        if (makers.TryGetValue(key, out var make)) return make();
        return FileFor(key) is var (file, reader) ? Prepare(key, file, reader)() : null;
    }

    static Func<Asset?> Prepare(Key key, AssetFile file, AssetReader reader)
    {
        try
        {
            if (file.Read() is not { } data) return () => null;
            if (!reader.IsPure) return () => reader.Read(data);
            var asset = reader.Read(data);
            return () => asset;
        }
        catch (Exception e)
        {
            Guard.Report(e, key.Path, "Reading a file");
            return () => null;
        }
    }

    (AssetFile, AssetReader)? FileFor(Key key)
    {
        if (!files.TryGetValue(key.Path, out var sameName)) return null;
        foreach (var file in sameName)
            if (AssetReader.Find(file.Extension, key.Kind) is { } reader) return (file, reader);
        // Any file can be loaded as plain bytes.
        return key.Kind == typeof(Bytes) ? (sameName[0], AssetReader.Plain) : null;
    }

    Asset? StandInFor(Key key, Entry entry)
    {
        if (!isWhole) return null;
        if (!entry.IsReportedMissing) Log.Warning($"There is no {key.Kind.Name} \"{key.Path}\".");
        entry.IsReportedMissing = true;
        // A path with ".." tries to leave the folder, so it gets no stand-in.
        if (key.Path.Split('/', '\\').Contains("..") || !standIns.TryGetValue(key.Kind, out var make)) return null;
        var standIn = make(key.Path);
        standIn.IsStandIn = true;
        return standIn;
    }
}

/// <summary>A file of a folder or bundle. Its extension is in lower case and includes the dot.</summary>
readonly record struct AssetFile
{
    public AssetFile(string extension, Func<byte[]?> read)
    {
        Extension = extension.ToLowerInvariant();
        Read = read;
    }

    public string Extension { get; }
    public Func<byte[]?> Read { get; }
}
