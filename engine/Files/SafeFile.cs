using System.Collections.Concurrent;

namespace Zarvo.Engine;

// A write goes to a new file beside the old one, is flushed to the disk and then renamed. So whenever the program dies, a reader finds
// either the old contents or the new ones, never a mixture. The replaced file is kept as the last good copy, which takes over when the file
// turns out to be damaged. The names of all these extra files end in "~".
//
// Windows replaces a file in two steps, and a program that dies between them leaves only the copy. While another program reads one of these
// files, as a virus scanner or a backup does, Windows refuses to replace it.

/// <summary>Reads and writes whole files so that they survive a crash. It may be used from any thread.</summary>
public static class SafeFile
{
    const string New = ".new~", Last = ".last~", Damaged = ".damaged~";

    /// <summary>Held while a file is read or replaced.</summary>
    static readonly Lock gate = new();
    /// <summary>Held while a file is written beside the old one. That takes long, because it waits for the disk.</summary>
    static readonly Lock writing = new();
    /// <summary>The newest contents of files, by path, as long as the disk lacks them: they wait for their turn, or it has refused them.</summary>
    static readonly ConcurrentDictionary<string, byte[]> held = new();

    /// <summary>Whether all contents are on the disk.</summary>
    internal static bool HoldsNothing => held.IsEmpty;

    /// <summary>Writes a file and creates missing folders. When the disk reports an error, that is thrown and the old file stays untouched.</summary>
    public static void Write(string path, ReadOnlySpan<byte> data)
    {
        Put(path, data);
        held.TryRemove(path, out _);
    }

    /// <summary>
    /// Writes a file as <see cref="Write"/> does, for a program that goes on when the disk refuses: that is logged, and until the program ends
    /// <see cref="Read"/> finds the new contents all the same. Returns whether they are on the disk.
    /// </summary>
    public static bool TryWrite(string path, byte[] data)
    {
        held[path] = data;
        return WriteHeld(path, data);
    }

    /// <summary>
    /// Does the same on another thread, since a slow disk would be seen as a halt of the picture. A file that is saved in this way should always
    /// be: contents that still wait here can replace newer ones of <see cref="TryWrite"/> for a moment.
    /// </summary>
    public static void WriteLater(string path, byte[] data)
    {
        held[path] = data;
        // Contents are written even when newer ones wait already. Otherwise a file that was saved in between would reach the disk before them, and
        // a program that is killed then would leave it without what it relies on.
        Worker.Run(() => WriteHeld(path, data));
    }

    /// <summary>Tries once more to write what the disk has refused. Called at the end of the program.</summary>
    /// <param name="triesAgain">Asked as long as the disk refuses anything. When it returns false, that is lost.</param>
    internal static void WriteHeld(Func<bool> triesAgain)
    {
        while (held.Count(file => !WriteHeld(file.Key, file.Value)) > 0 && triesAgain()) { }
        held.Clear();
    }

    /// <summary>Whether <see cref="Read"/> would find a file.</summary>
    public static bool Exists(string path)
    {
        if (held.ContainsKey(path)) return true;
        lock (gate) return File.Exists(path) || File.Exists(path + Last);
    }

    /// <summary>
    /// Reads a file; null when there is none. When it cannot be read, the last good copy is read instead. When <paramref name="isGood"/>
    /// refuses the contents, the file is set aside, and the last good copy takes its place.
    /// </summary>
    public static byte[]? Read(string path, Func<byte[], bool>? isGood = null)
    {
        if (held.TryGetValue(path, out var newest) && isGood?.Invoke(newest) != false) return newest;
        lock (gate)
        {
            if (!Exists(path)) return null;
            if (!File.Exists(path)) SetAside(path, hasCopy: true);
            var data = ReadAll(path);
            if (data != null && (isGood == null || isGood(data))) return data;

            var copy = ReadAll(path + Last);
            if (copy != null && isGood != null && !isGood(copy)) copy = null;
            Log.Warning($"{path} is damaged, {(copy != null ? "so its last good copy is used" : "and there is no good copy")}");
            if (data != null) SetAside(path, copy != null);
            return copy;
        }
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

    static bool WriteHeld(string path, byte[] data)
    {
        lock (writing)
        {
            // The newest contents may be on the disk already.
            if (!held.ContainsKey(path)) return true;
            try
            {
                Put(path, data);
                held.TryRemove(KeyValuePair.Create(path, data));
                return true;
            }
            catch (Exception e) when (IsDiskError(e))
            {
                Log.Error($"{path} could not be written: {e.Message}");
                return false;
            }
        }
    }

    static void Put(string path, ReadOnlySpan<byte> data)
    {
        lock (writing)
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            try
            {
                using var file = new FileStream(path + New, FileMode.Create, FileAccess.Write, FileShare.None, 0);
                file.Write(data);
                file.Flush(flushToDisk: true);
            }
            catch (IOException)
            {
                // On a full disk, half a file would take the room that a smaller one needs.
                File.Delete(path + New);
                throw;
            }
            lock (gate) Replace(path, path + New, path + Last);
        }
    }

    static void Replace(string path, string by, string kept)
    {
        // The program in the way is done soon, so this tries again for up to a second.
        for (var pause = 1; ; pause *= 2)
        {
            try
            {
                if (File.Exists(path)) File.Replace(by, path, kept, ignoreMetadataErrors: true);
                else File.Move(by, path);
                return;
            }
            catch (Exception e) when (IsDiskError(e) && pause < 1000) { Thread.Sleep(pause); }
        }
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
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
            var data = new byte[file.Length];
            file.ReadExactly(data);
            return data;
        }
        catch (Exception e) when (IsDiskError(e))
        {
            return null;
        }
    }
}
