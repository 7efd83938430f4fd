namespace Zarvo.Engine;

// A write goes to a new file beside the old one, is flushed to the disk and then renamed. So whenever the program dies, a reader finds
// either the old contents or the new ones, never a mixture. The replaced file is kept as the last good copy, which takes over when the file
// turns out to be damaged. The names of all these extra files end in "~".

/// <summary>Reads and writes whole files so that they survive a crash. It may be used from any thread.</summary>
public static class SafeFile
{
    const string New = ".new~", Last = ".last~", Damaged = ".damaged~";

    static readonly Lock gate = new();

    /// <summary>Writes a file and creates missing folders. When the disk reports an error, that is thrown and the old file stays untouched.</summary>
    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        lock (gate)
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            using (var file = new FileStream(path + New, FileMode.Create, FileAccess.Write, FileShare.None, 0))
            {
                file.Write(data);
                file.Flush(flushToDisk: true);
            }
            Replace(path, path + New, path + Last);
        }
    }

    /// <summary>
    /// Reads a file; null when there is none. When it cannot be read, the last good copy is read instead. When <paramref name="isGood"/>
    /// refuses the contents, the file is set aside, and the last good copy takes its place.
    /// </summary>
    public static byte[]? Read(string path, Func<byte[], bool>? isGood = null)
    {
        lock (gate)
        {
            if (!File.Exists(path)) return null;
            var data = ReadAll(path);
            if (data != null && (isGood == null || isGood(data))) return data;

            var copy = ReadAll(path + Last);
            if (copy != null && isGood != null && !isGood(copy)) copy = null;
            Log.Warning($"{path} is damaged, {(copy != null ? "so its last good copy is used" : "and there is no good copy")}");
            if (data != null) SetAside(path, copy != null);
            return copy;
        }
    }

    /// <summary>Deletes a file with all its copies.</summary>
    public static void Delete(string path)
    {
        lock (gate)
            foreach (var kind in (string[])[Last, New, Damaged, ""]) File.Delete(path + kind);
    }

    /// <summary>Finds the full path of a file below a folder. False for a name that leads out of the folder.</summary>
    public static bool TryResolve(string folder, string name, out string path)
    {
        path = "";
        if (name.Length == 0 || name.Contains('\0')) return false;
        var root = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar;
        var full = Path.GetFullPath(root + name);
        if (full.Length <= root.Length || !full.StartsWith(root, StringComparison.Ordinal)) return false;
        path = full;
        return true;
    }

    internal static bool IsDiskError(Exception e) => e is IOException or UnauthorizedAccessException;

    static void Replace(string path, string by, string kept)
    {
        if (File.Exists(path)) File.Replace(by, path, kept, ignoreMetadataErrors: true);
        else File.Move(by, path);
    }

    static void SetAside(string path, bool hasCopy)
    {
        try
        {
            if (hasCopy) Replace(path, path + Last, path + Damaged);
            else File.Move(path, path + Damaged, overwrite: true);
        }
        catch (Exception e) when (IsDiskError(e))
        {
            Log.Warning($"{path} could not be set aside: {e.Message}");
        }
    }

    static byte[]? ReadAll(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception e) when (IsDiskError(e))
        {
            return null;
        }
    }
}
