using System.Collections;
using Zarvo.Engine;
using LoadState = downloader.AssetBundleLoadControl.LoadState;

namespace downloader;

/// <summary>Finds out whether bundles are missing on this device, and downloads them ahead of play.</summary>
public sealed class AssetBundleAllLoad
{
    /// <summary>Time in each step for looking into the cache, in milliseconds.</summary>
    const double kScanTime = 4;

    readonly string[] names_ = [.. DLList.GetDict().Keys];
    readonly Queue<string> _downloadQueue = [];
    Routine? routine_;

    public int asset_bundle_total_num_ { get; private set; }
    public int downloaded_num_ { get; private set; }
    public bool is_load_ { get; private set; }
    public bool is_check_ { get; private set; }

    /// <summary>Looks for missing bundles. The answer is true when there are any.</summary>
    public void Check(Action<bool> CheckEnd)
    {
        if (is_check_) return;
        is_check_ = true;
        routine_ = EngineContext.instance.GetBehaviour().Run(CheckDownloadAssetExists(CheckEnd));
    }

    /// <summary>Downloads the missing bundles. The answer is true when an error has stopped it; what was fetched before that stays.</summary>
    public void Load(Action<bool> DownloadEnd)
    {
        if (is_load_) return;
        is_load_ = true;
        routine_ = EngineContext.instance.GetBehaviour().Run(LoadAllAssetBundle(DownloadEnd));
    }

    /// <summary>Stops the check or download for good: another attempt needs another object.</summary>
    public void Stop() => routine_?.Stop();

    IEnumerator CheckDownloadAssetExists(Action<bool> CheckEnd)
    {
        var missing = false;
        var slice = new TimeSlice(kScanTime);
        for (var i = names_.Length - 1; i >= 0 && !missing; i--)
        {
            while (slice.IsOver) yield return null;
            missing = IsMissing(names_[i]);
        }
        is_check_ = false;
        CheckEnd(missing);
    }

    IEnumerator LoadAllAssetBundle(Action<bool> DownloadEnd)
    {
        var slice = new TimeSlice(kScanTime);
        foreach (var name in names_)
        {
            while (slice.IsOver) yield return null;
            if (IsMissing(name)) _downloadQueue.Enqueue(name);
        }
        asset_bundle_total_num_ = _downloadQueue.Count;
        downloaded_num_ = 0;
        var error = false;
        while (!error && _downloadQueue.TryDequeue(out var name))
        {
            BundleRequest? request = null;
            yield return EngineContext.instance.GetBehaviour().Run(AssetBundleLoadControl.Fetch(name, answer => request = answer));
            error = request?.Value == null;
            if (error) Report(name, request);
            else downloaded_num_++;
            request?.Value?.Close();
        }
        _downloadQueue.Clear();
        is_load_ = false;
        DownloadEnd(error);
    }

    static bool IsMissing(string name) =>
        (AssetBundleLoadControl.GetAssetBundleInfo(name)?.state ?? LoadState.eNone) == LoadState.eNone &&
        !BundleCache.Holds(AssetBundlePath.AddressOfBundle(name), DLList.GetBundleHash(name));

    static void Report(string name, BundleRequest? request) => kx.Log.Error(kx.Log.kInternChannel,
        $"load error. error: {request?.Error}, code: {request?.Status}, url: {AssetBundlePath.AddressOfBundle(name)}, " +
        $"hash: {DLList.GetBundleHash(name):x32}, maximumAvailableDiskSpace: {BundleCache.Limit}, spaceFree: {BundleCache.Free}");
}
