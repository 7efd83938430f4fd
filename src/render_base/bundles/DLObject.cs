using System.Collections;
using Zarvo.Engine;

namespace downloader;

/// <summary>Loads one asset: from the bundle that has it, else from what came with the game.</summary>
public sealed class DLObject
{
    readonly List<(string Name, AssetBundleLoadControl.LoadInfo Info)> assetBundles_ = [];
    object? asset_;
    LoadState state_;
    bool cancel_;

    public enum LoadState { eNone, eDownloading, eLoading, eLoadCancel, eLoadSuccess, eLoadFailed, eTerm }

    public static DLObject LoadResource<T>(string path) where T : class
    {
        var loader = new DLObject();
        loader.Load<T>(path);
        return loader;
    }

    public bool isDone => state_ is LoadState.eLoadSuccess or LoadState.eLoadFailed or LoadState.eLoadCancel;
    public bool isLoadFailed => state_ == LoadState.eLoadFailed;
    public bool isDownloading => state_ == LoadState.eDownloading;
    public object? asset => asset_;

    /// <summary>Forgets all bundles on this device.</summary>
    public static void CleanCacheAll() => BundleCache.Clear();

    public void Load<T>(string path) where T : class
    {
        if (DLList.GetHash(path) == 0)
        {
            LoadFromAppBundle<T>(path);
            return;
        }
        state_ = LoadState.eDownloading;
        EngineContext.instance.GetBehaviour().Run(LoadFromAssetBundle<T>(path));
    }

    /// <summary>The load under way goes on, but if it fails, the asset is no longer looked for among those that came with the game.</summary>
    public void Cancel() => cancel_ = true;

    public void Term()
    {
        cancel_ = true;
        EngineContext.instance.GetBehaviour().Run(TermAsync());
    }

    IEnumerator LoadFromAssetBundle<T>(string path) where T : class
    {
        T? asset = null;
        try
        {
            foreach (var name in InOrder(DLList.GetAssetBundleName(path)!))
            {
                var info = AssetBundleLoadControl.Open(name);
                assetBundles_.Add((name, info));
                while (info.state == AssetBundleLoadControl.LoadState.eLoading) yield return null;
            }
            if (assetBundles_[^1].Info.assetBundle is { } bundle)
            {
                var request = bundle.Load<T>(path[(path.LastIndexOf('/') + 1)..]);
                yield return request;
                asset = request.Value;
            }
        }
        finally
        {
            // This also runs after an exception, because whoever waits must hear of the end. An asset that did not come with the game
            // ends as missing, without a stand-in: the player can try the download again.
            if (asset != null || cancel_ || !Assets.Has<T>(path)) Finish(path, asset);
            else LoadFromAppBundle<T>(path);
        }
    }

    void LoadFromAppBundle<T>(string path) where T : class
    {
        state_ = LoadState.eLoading;
        var request = Assets.Load<T>(path);
        request.Finished += () => Finish(path, request.Value);
    }

    void Finish(string path, object? asset)
    {
        asset_ = asset;
        state_ = asset != null ? LoadState.eLoadSuccess : cancel_ ? LoadState.eLoadCancel : LoadState.eLoadFailed;
        if (state_ == LoadState.eLoadFailed) kx.Log.Error(kx.Log.kInternChannel, "リソースがありません: " + path);
    }

    IEnumerator TermAsync()
    {
        while (!isDone) yield return null;
        foreach (var (name, info) in assetBundles_) AssetBundleLoadControl.Close(name, info);
        assetBundles_.Clear();
        asset_ = null;
        state_ = LoadState.eTerm;
    }

    /// <summary>The bundle and all that it depends on, in the order in which to open them. A cycle is cut where it closes.</summary>
    static List<string> InOrder(string abName)
    {
        List<string> order = [];
        HashSet<string> seen = [];
        Visit(abName);
        return order;

        void Visit(string name)
        {
            if (DLList.GetBundleHash(name) == 0 || !seen.Add(name)) return;
            foreach (var dependency in DLList.GetAssetBundleInfo(name)!.dependencies) Visit(dependency);
            order.Add(name);
        }
    }
}
