namespace Zarvo.Engine;

/// <summary>
/// Loads everything that has a path. Paths have no extension. An asset is found by its path and its kind, so a model and a material may
/// have the same path. A kind is a class derived from <see cref="Asset"/>. <see cref="Node"/> loads the root of a template, and the class
/// of a behaviour loads the one on that root.
/// </summary>
public static class Assets
{
    static AssetStore Store => App.Current.Assets;

    /// <summary>
    /// Starts to load an asset; done in the next step at the earliest. For what can be seen or heard this never fails: a stand-in takes the
    /// place of what is missing.
    /// </summary>
    public static AssetRequest<T> Load<T>(string path) where T : class => Store.Load<T>(path);

    /// <summary>Loads within the call, for code that makes templates out of other assets.</summary>
    public static T LoadNow<T>(string path) where T : class =>
        Store.LoadNow<T>(path) ?? throw new FileNotFoundException($"There is no {typeof(T).Name} \"{path}\".");

    /// <summary>Whether there is such an asset; a stand-in does not count.</summary>
    public static bool Has<T>(string path) where T : class => Store.Has<T>(path);

    /// <summary>Kind and path of everything that is still loading, so that the program can say what it waits for.</summary>
    public static IEnumerable<string> Pending => App.IsRunning ? Store.Pending : [];

    /// <summary>Reads the bytes of a file within the call, for tables that cannot wait; null when there is no such file.</summary>
    public static byte[]? ReadNow(string path) => Store.Has<Bytes>(path) ? Store.LoadNow<Bytes>(path)?.Data : null;

    /// <summary>Registers an asset that code makes. It is made when somebody first loads it.</summary>
    public static void Add<T>(string path, Func<T> make) where T : Asset => Store.Add(path, typeof(T), make);

    /// <summary>Registers an asset whose kind is known only at run time.</summary>
    public static void Add(string path, Type kind, Func<Asset> make) => Store.Add(path, kind, make);

    /// <summary>
    /// Registers all files of a folder: SVG, PNG and JPEG pictures, glTF models, GLSL shaders, Ogg sounds, fonts, and anything else as
    /// bytes. Of two files with the same path the later one counts.
    /// </summary>
    public static void AddFolder(string folder) => Store.AddFolder(folder);

    /// <summary>Sets what takes the place of a missing asset of this kind. The function gets the path.</summary>
    public static void AddStandIn<T>(Func<string, T> make) where T : Asset => Store.AddStandIn(typeof(T), make);

    /// <summary>Drops the assets that nobody uses, at the end of the next step.</summary>
    public static void Collect() => Store.Collect();
}
