namespace Zarvo.Engine;

/// <summary>
/// Everything that has a path. Paths have no extension, and path and kind together are the key: one path may name a model
/// and a material. Kinds are the classes derived from <see cref="Asset"/>, and any behaviour, which means the template
/// whose root carries it.
/// </summary>
public static class Assets
{
    /// <summary>Done in the next step at the earliest. What can be seen or heard never fails: a stand-in takes its place.</summary>
    public static AssetRequest<T> Load<T>(string path) where T : class => throw new NotImplementedException();

    /// <summary>The bytes at once, or null; for tables that cannot wait.</summary>
    public static byte[]? ReadNow(string path) => throw new NotImplementedException();

    /// <summary>Registers something that code makes; it is made when it is first asked for.</summary>
    public static void Add<T>(string path, Func<T> make) where T : Asset => throw new NotImplementedException();

    /// <summary>Registers all files of a folder: SVG and PNG pictures, glTF models, GLSL shaders, Ogg sounds, anything else as bytes.</summary>
    public static void AddFolder(string folder) => throw new NotImplementedException();

    /// <summary>What takes the place of a missing asset of this kind.</summary>
    public static void AddStandIn<T>(Func<string, T> make) where T : Asset => throw new NotImplementedException();

    /// <summary>At the end of the next step: drops what nobody holds.</summary>
    public static void Collect() => throw new NotImplementedException();
}
