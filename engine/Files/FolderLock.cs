namespace Zarvo.Engine;

/// <summary>Keeps a second program out of a data folder, where the two would overwrite each other's files. The lock ends with its process.</summary>
public sealed class FolderLock : IDisposable
{
    readonly FileStream file;

    /// <summary>Locks a folder. Throws <see cref="FolderInUseException"/> when another program has done so, and what the disk reports.</summary>
    public FolderLock(string folder)
    {
        var path = Path.Combine(folder, "lock");
        try
        {
            Directory.CreateDirectory(folder);
            file = new(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            throw new FolderInUseException(folder);
        }
    }

    public void Dispose() => file.Dispose();
}

public sealed class FolderInUseException(string folder)
    : IOException($"Another copy of the program uses {folder}. Close it, or give this one a folder of its own with --data.");
