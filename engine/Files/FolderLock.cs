namespace Zarvo.Engine;

/// <summary>Keeps a second program out of a data folder, where both would overwrite each other's files. It ends with its process.</summary>
public sealed class FolderLock : IDisposable
{
    readonly FileStream? file;

    /// <summary>Throws <see cref="FolderInUseException"/> while another program has the folder.</summary>
    public FolderLock(string folder)
    {
        var path = Path.Combine(folder, "lock");
        try
        {
            Directory.CreateDirectory(folder);
            file = new(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (Exception e) when (SafeFile.IsDiskError(e))
        {
            if (e is IOException && File.Exists(path)) throw new FolderInUseException(folder);
            // Nobody can write there, so nothing can be overwritten; whoever saves first reports the disk.
        }
    }

    public void Dispose() => file?.Dispose();
}

public sealed class FolderInUseException(string folder)
    : IOException($"Another copy of the program uses {folder}. Close it, or give this one a folder of its own with --data.");
