namespace Zarvo.Engine;

/// <summary>
/// Everything that has a path. Paths have no extension, and path and kind together are the key: one path may name a model
/// and a material. Kinds are the classes derived from <see cref="Asset"/>, and <see cref="Node"/> and any behaviour, which
/// mean the root of the template and the one on it.
/// </summary>
public static class Assets
{
    static AssetStore Store => App.Current.Assets;

    /// <summary>Done in the next step at the earliest. What can be seen or heard never fails: a stand-in takes its place.</summary>
    public static AssetRequest<T> Load<T>(string path) where T : class => Store.Load<T>(path);

    /// <summary>At once, for those who make templates out of it.</summary>
    public static T LoadNow<T>(string path) where T : class =>
        Store.LoadNow<T>(path) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} \"{path}\".");

    /// <summary>False for what only a stand-in could replace.</summary>
    public static bool Has<T>(string path) where T : class => Store.Has<T>(path);

    /// <summary>Kind and path of everything that is still loading, for whoever wants to say what it waits for.</summary>
    public static IEnumerable<string> Pending => App.IsRunning ? Store.Pending : [];

    /// <summary>The bytes at once, or null; for tables that cannot wait.</summary>
    public static byte[]? ReadNow(string path) => Store.Has<Bytes>(path) ? Store.LoadNow<Bytes>(path)?.Data : null;

    /// <summary>Registers something that code makes; it is made when it is first asked for.</summary>
    public static void Add<T>(string path, Func<T> make) where T : Asset => Store.Add(path, typeof(T), make);

    /// <summary>The same for a kind that is known only at run time.</summary>
    public static void Add(string path, Type kind, Func<Asset> make) => Store.Add(path, kind, make);

    /// <summary>
    /// Registers all files of a folder: SVG, PNG and JPEG pictures, glTF models, GLSL shaders, Ogg sounds, fonts, anything else as
    /// bytes. Of two with the same path the later one counts.
    /// </summary>
    public static void AddFolder(string folder) => Store.AddFolder(folder);

    /// <summary>What takes the place of a missing asset of this kind. It gets the path.</summary>
    public static void AddStandIn<T>(Func<string, T> make) where T : Asset => Store.AddStandIn(typeof(T), make);

    /// <summary>At the end of the next step: drops what nobody holds.</summary>
    public static void Collect() => Store.Collect();
}
