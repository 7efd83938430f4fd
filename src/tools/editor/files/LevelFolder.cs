using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>
/// The folder of the editor's level files. A file is named by its key: its path below the folder, with slashes and its extension.
/// Keys are typed or come from the cloud, so one that could lead elsewhere names no file.
/// </summary>
public static class LevelFolder
{
    public const string kName = "level/";
    const string kExtension = level.file.Document.kExtension;

    public static string path => kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + kName;

    /// <summary>The key for a typed name; null unless that consists of letters, digits, "-" and "_".</summary>
    public static string? KeyOf(string name) => IsName(name) ? name + kExtension : null;

    public static bool IsKey(string key) => key.EndsWith(kExtension, StringComparison.Ordinal) && key[..^kExtension.Length].Split('/').All(IsName);

    /// <summary>The keys of all files, sorted.</summary>
    public static string[] List() => !Directory.Exists(path) ? [] : [..
        Directory.EnumerateFiles(path, "*" + kExtension, new EnumerationOptions { RecurseSubdirectories = true })
            .Select(file => Path.GetRelativePath(path, file).Replace(Path.DirectorySeparatorChar, '/')).Where(IsKey).Order(StringComparer.Ordinal)];

    /// <summary>Null when there is no such file.</summary>
    public static byte[]? Read(string key) => TryResolve(key, out var file) ? SafeFile.Read(file) : null;

    /// <summary>False when the file could not be written; an older one is untouched then.</summary>
    public static bool Write(string key, byte[] binary)
    {
        if (!TryResolve(key, out var file)) return false;
        try
        {
            SafeFile.Write(file, binary);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"the level \"{key}\" was not saved: {e.Message}");
            return false;
        }
    }

    static bool IsName(string name) => name.Length > 0 && name.All(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_');
    static bool TryResolve(string key, out string file) => SafeFile.TryResolve(path, key, out file) && IsKey(key);
}
