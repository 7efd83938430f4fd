using System.Collections;
using Zarvo.Engine;

namespace downloader;

/// <summary>The open bundles. Each is fetched once, and closed when the last of its users has gone.</summary>
public static class AssetBundleLoadControl
{
    const int kMaxTries = 3;

    static readonly Dictionary<string, LoadInfo> loadAssetBundle_ = [];

    public enum LoadState { eNone, eLoading, eLoaded }

    public sealed class LoadInfo
    {
        public Bundle? assetBundle;
        public LoadState state;
        internal int users;
    }

    public static LoadInfo? GetAssetBundleInfo(string abName) => loadAssetBundle_.GetValueOrDefault(abName);

    /// <summary>Changes the entry that those who wait for the bundle watch. With eNone it leaves the table.</summary>
    public static void SetAssetBundleState(string abName, Bundle? assetBundle, LoadState state)
    {
        if (!loadAssetBundle_.TryGetValue(abName, out var info))
        {
            if (state == LoadState.eNone) return;
            loadAssetBundle_[abName] = info = new();
        }
        info.assetBundle = assetBundle;
        info.state = state;
        if (state == LoadState.eNone) loadAssetBundle_.Remove(abName);
    }

    /// <summary>Opens a bundle, or adds a user to an open one. Wait while its state is eLoading, and close it once.</summary>
    internal static LoadInfo Open(string abName)
    {
        if (!loadAssetBundle_.TryGetValue(abName, out var info))
        {
            SetAssetBundleState(abName, null, LoadState.eLoading);
            info = loadAssetBundle_[abName];
            EngineContext.instance.GetBehaviour().Run(Load(abName));
        }
        info.users++;
        return info;
    }

    /// <summary>Ends one use of a bundle, and closes it after the last one. Assets that were loaded from it stay.</summary>
    internal static void Close(string abName, LoadInfo info)
    {
        if (--info.users > 0 || info.assetBundle == null) return;
        info.assetBundle.Close();
        SetAssetBundleState(abName, null, LoadState.eNone);
    }

    /// <summary>Fetches a bundle from the cache or the resource server, and tries again when the connection has failed.</summary>
    internal static IEnumerator Fetch(string abName, Action<BundleRequest> done)
    {
        for (var tries = 1; ; tries++)
        {
            var request = BundleCache.Fetch(AssetBundlePath.AddressOfBundle(abName), DLList.GetBundleHash(abName));
            yield return request;
            // Until the session knows the server's address, another try is useless.
            var isFinal = request.Status is >= 300 and < 500 || kx.core.Path.ResourcePath == null;
            if (request.Value != null || tries == kMaxTries || isFinal)
            {
                done(request);
                yield break;
            }
            yield return Wait.Seconds(tries);
        }
    }

    static IEnumerator Load(string abName)
    {
        Bundle? bundle = null;
        try
        {
            yield return EngineContext.instance.GetBehaviour().Run(Fetch(abName, request => bundle = request.Value));
        }
        finally
        {
            SetAssetBundleState(abName, bundle, bundle == null ? LoadState.eNone : LoadState.eLoaded);
        }
    }
}
