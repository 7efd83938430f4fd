using System.IO.Compression;

namespace Zarvo.Engine;

/// <summary>A zip file of assets. Asking for one that it lacks logs nothing, since callers then look elsewhere.</summary>
public sealed class Bundle
{
    const long LargestFile = 256 << 20;
    /// <summary>How many times smaller Deflate can make a file at best. An entry that claims more is damaged.</summary>
    const long BestCompression = 1032;

    readonly AssetStore store = new(isWhole: false);
    readonly ZipArchive zip;
    readonly long packedSize;
    bool isOpen = true;

    /// <summary>Throws <see cref="InvalidDataException"/> when the file is no zip file.</summary>
    public Bundle(Stream file)
    {
        zip = new(file);
        packedSize = file.CanSeek ? file.Length : LargestFile;
        foreach (var entry in zip.Entries)
            if (entry.Name != "") store.AddFile(AssetStore.WithoutExtension(entry.FullName), new(Path.GetExtension(entry.Name), () => Read(entry)));
    }

    /// <summary>The paths of the files, without their extensions.</summary>
    public IReadOnlyList<string> Names => store.Paths;

    public AssetRequest<T> Load<T>(string name) where T : class => store.Load<T>(name);

    /// <summary>Closes the file. Assets that were loaded from it stay usable.</summary>
    public void Close()
    {
        lock (zip)
        {
            isOpen = false;
            zip.Dispose();
        }
    }

    // Loads run beside the main thread, and an archive reads one entry at a time.
    byte[]? Read(ZipArchiveEntry entry)
    {
        lock (zip)
        {
            if (!isOpen) return null;
            if (entry.Length > Math.Min(LargestFile, packedSize * BestCompression)) throw new InvalidDataException($"{entry.FullName} is too large.");
            var data = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(data);
            return data;
        }
    }
}
