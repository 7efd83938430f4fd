/*
 * Turns a kind of thumbnail and a file name into a relative path and passes the request to one
 * CacheFile, which does the disk work. An initialize phase creates that object, and until then
 * each request returns false. Existence checks and writes for kNoCache are answered at once, while
 * reads refuse it, because it has no folder.
 */
using kx.core;
using PathType = kx.core.Path.PathType;

namespace com.cache;

/// <summary>
/// Keeps thumbnails as files, with one folder for each kind. It does one read or write at a time, which ends with <see cref="Close"/>.
/// </summary>
public sealed class File : Component
{
    /// <summary>
    /// Indexed by the number of a CacheType, so both must keep the same order; the null at 0 leaves
    /// kNoCache without a path.
    /// </summary>
    static readonly string?[] kFolders = [null, "ability_thumbnail", "character_thumbnail", "item_thumbnail", "common_reward_thumbnail"];

    CacheFile? _cacheFile;

    public enum CacheType { kNoCache, kThumbnailAbility, kThumbnailCharacter, kThumbnailItem, kThumbnailCommonReward }

    public bool Initialize()
    {
        if (!InitializeComponent()) return false;
        UpdateCOM();
        return true;
    }

    /// <summary>Calls finishEvent before it returns.</summary>
    public bool ExistsAsync(PathType pathType, CacheType cacheType, string fileName, Action<bool>? finishEvent)
    {
        if (!IsReady) return false;
        if (cacheType == CacheType.kNoCache)
        {
            finishEvent?.Invoke(false);
            return true;
        }
        // Unlike kNoCache above, a real kind needs a callback, since the answer goes nowhere else.
        if (finishEvent == null || string.IsNullOrEmpty(fileName) || FileOf(cacheType, fileName) is not { } file) return false;
        if (!_cacheFile!.Exists(pathType, file, out var exists)) return false;
        finishEvent(exists);
        return true;
    }

    public bool ReadAsync(PathType pathType, CacheType cacheType, string fileName, Action<byte[]?> finishEvent) =>
        IsReady && FileOf(cacheType, fileName) is { } file && _cacheFile!.ReadAsync(pathType, file, finishEvent);

    /// <summary>For kNoCache nothing is written, and finishEvent is called at once.</summary>
    public bool WriteAsync(PathType pathType, CacheType cacheType, string fileName, byte[] content, Action? finishEvent)
    {
        if (!IsReady) return false;
        if (cacheType != CacheType.kNoCache)
            return FileOf(cacheType, fileName) is { } file && _cacheFile!.WriteAsync(pathType, file, content, finishEvent);
        finishEvent?.Invoke();
        return true;
    }

    /// <summary>Whether the last write has reached the disk.</summary>
    public bool IsWritten => _cacheFile?.IsWritten ?? false;

    public bool Close()
    {
        if (!IsReady) return false;
        // The object is kept, so more requests can follow; Term also drops it.
        _cacheFile!.Close();
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, CreateCacheFilePhase);

    protected override void Term()
    {
        _cacheFile?.Close();
        _cacheFile = null;
    }

    bool IsReady => CheckInitialized() && _cacheFile != null;

    bool CreateCacheFilePhase(float time_step, out bool completed)
    {
        _cacheFile = new();
        return completed = true;
    }

    /// <summary>
    /// The cast turns a negative number into a huge one, so one comparison rejects both ends of the
    /// range. kThumbnailItem is 3, so "a.png" becomes "item_thumbnail/a.png"; 0 or 5 gives null.
    /// </summary>
    static string? FileOf(CacheType cacheType, string fileName) =>
        (uint)cacheType < kFolders.Length && kFolders[(int)cacheType] is { } folder ? $"{folder}/{fileName}" : null;
}
