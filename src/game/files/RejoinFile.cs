using Zarvo.Engine;
using Path = kx.core.Path;

namespace com.tessarunvald.game;

/// <summary>
/// The one file from which an interrupted game is resumed. Writes go to the disk one after the other, each as a whole, so the file
/// always holds the newest complete image.
/// </summary>
public sealed class RejoinFile
{
    kx.platform.io.File? file_;
    int saving_count_;

    /// <summary>What the last load has read; null when it failed.</summary>
    public byte[]? load_binary { get; private set; }

    static string DirectoryName => Path.GetRootPath(Path.PathType.eTemporaryCache) + "rejoin";
    static string Filename => DirectoryName + "/sample.bytes";

    /// <summary>Prepares for reading and writing; false when that was done already.</summary>
    public bool Initialize()
    {
        if (file_ != null) return false;
        file_ = new();
        load_binary = null;
        return true;
    }

    public void Shutdown()
    {
        file_ = null;
        load_binary = null;
    }

    public bool IsExistFile(out bool exist)
    {
        Files.Finish();
        exist = SafeFile.Exists(Filename);
        return true;
    }

    /// <summary>Begins to read the file; false when there is none.</summary>
    public bool Load() => file_ != null && IsExistFile(out _) && file_.ReadAsync(Filename, binary => load_binary = binary);

    public bool IsLoading(out bool loading)
    {
        loading = file_?.IsReading() ?? false;
        return file_ != null;
    }

    public bool Save(byte[]? binary)
    {
        if (binary == null) return false;
        saving_count_++;
        Files.Write(Filename, binary, _ => saving_count_--);
        return true;
    }

    public bool IsSaving(out bool saving)
    {
        saving = saving_count_ > 0;
        return true;
    }

    /// <summary>Deletes the file with its folder. False when there was none, or the disk refuses.</summary>
    public bool DeleteCache()
    {
        // A write that is still on its way would bring the file back.
        Files.Finish();
        if (!Directory.Exists(DirectoryName)) return false;
        try
        {
            Directory.Delete(DirectoryName, recursive: true);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            kx.Log.Error(dna.LogChannel.kCOM, $"{DirectoryName} could not be deleted: {error.Message}");
            return false;
        }
    }
}
