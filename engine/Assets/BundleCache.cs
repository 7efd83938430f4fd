using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Zarvo.Engine;

public sealed class BundleRequest : Request
{
    internal BundleRequest() { }

    public Bundle? Value { get; internal set; }
    /// <summary>The HTTP status of the download; 0 when the bundle came from the cache.</summary>
    public int Status { get; internal set; }
    public string? Error { get; internal set; }
    public float Progress { get; internal set; }
}

/// <summary>Fetches bundles by address and 128-bit hash and keeps them on disk.</summary>
public static class BundleCache
{
    const string Extension = ".zip";
    /// <summary>The time limit of a download in seconds: bundles are large, and connections may be slow.</summary>
    const float LongestDownload = 600;

    static string Folder => Path.Combine(Folders.Cache, "bundles");

    /// <summary>Whether the cache can be used. It always can, since it needs no index besides the files themselves.</summary>
    public static bool Ready => true;

    /// <summary>The most that the cache may hold, in bytes. The oldest bundles are deleted to make room.</summary>
    public static long Limit { get; set; } = 4L << 30;

    public static long Free
    {
        get
        {
            Directory.CreateDirectory(Folder);
            return Math.Max(0, Math.Min(Limit - Files().Sum(file => file.Length), new DriveInfo(Path.GetFullPath(Folder)).AvailableFreeSpace));
        }
    }

    public static bool Holds(string address, UInt128 hash) => File.Exists(PathOf(address, hash));

    /// <summary>Takes a bundle from the cache, or downloads it when the cache lacks it.</summary>
    public static BundleRequest Fetch(string address, UInt128 hash)
    {
        var request = new BundleRequest();
        var path = PathOf(address, hash);
        if (File.Exists(path)) Worker.Run(() => Open(request, path));
        else
        {
            var download = WebRequest.Get(address);
            download.TimeOut = LongestDownload;
            Await(request, path, download);
        }
        return request;
    }

    /// <summary>Deletes all bundles. False when some could not be deleted.</summary>
    public static bool Clear() => Files().ToArray().All(Delete);

    static void Await(BundleRequest request, string path, WebRequest download)
    {
        request.Progress = download.Progress;
        if (!download.Done)
        {
            App.Post(() => Await(request, path, download));
            return;
        }
        request.Status = download.Status;
        if (download.Failed || download.Status != 200)
        {
            Finish(request, null, download.Error ?? $"answer {download.Status}");
            return;
        }
        Worker.Run(() =>
        {
            try
            {
                SafeFile.Write(path, download.Bytes);
                MakeRoom(path);
                Open(request, path);
            }
            catch (Exception e) when (SafeFile.IsDiskError(e)) { App.Post(() => Finish(request, null, e.Message)); }
        });
    }

    static void Open(BundleRequest request, string path)
    {
        try
        {
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            var bundle = new Bundle(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
            App.Post(() => Finish(request, bundle, null));
        }
        catch (Exception e) when (e is InvalidDataException || SafeFile.IsDiskError(e))
        {
            // The bundle is damaged: without the file, the next request downloads it again.
            Delete(new(path));
            App.Post(() => Finish(request, null, e.Message));
        }
    }

    static void Finish(BundleRequest request, Bundle? bundle, string? error)
    {
        request.Value = bundle;
        request.Error = error;
        request.Failed = bundle is null;
        request.Progress = 1;
        request.Done = true;
    }

    static void MakeRoom(string path)
    {
        var used = 0L;
        foreach (var file in Files().OrderByDescending(file => file.LastWriteTimeUtc))
        {
            used += file.Length;
            if (used > Limit && file.FullName != Path.GetFullPath(path)) Delete(file);
        }
    }

    static bool Delete(FileInfo file)
    {
        try
        {
            file.Delete();
            return true;
        }
        catch (Exception e) when (SafeFile.IsDiskError(e))
        {
            Log.Warning($"{file.FullName} could not be deleted: {e.Message}");
            return false;
        }
    }

    static IEnumerable<FileInfo> Files() => Directory.Exists(Folder) ? new DirectoryInfo(Folder).EnumerateFiles("*" + Extension) : [];

    static string PathOf(string address, UInt128 hash)
    {
        var name = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(address)).AsSpan(0, 8));
        return Path.Combine(Folder, hash.ToString("x32", CultureInfo.InvariantCulture) + "-" + name + Extension);
    }
}
