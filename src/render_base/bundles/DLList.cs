using System.Globalization;
using kx.core;

namespace downloader;

// The fields of both records are the form of files: never move any.

/// <summary>The version of one group's list of bundles.</summary>
public class AssetBundleGroupInfo
{
    public string path = "";
    public int version;
}

public class AssetBundleInfo : ICheckedRecord
{
    public List<string> assets = [];
    /// <summary>Bundles to be opened before this one.</summary>
    public List<string> dependencies = [];
    /// <summary>A hash of the bundle's content, 128 bits as text. It also serves as the bundle's version.</summary>
    public string hash = "";

    public bool IsSound() => Soundness.IsSound(assets) && Soundness.IsSound(dependencies);
}

/// <summary>
/// The catalogue of what the resource server has: bundles by name, and the bundle of each asset. An invalid hash is 0.
/// </summary>
public static class DLList
{
    static Dictionary<string, AssetBundleInfo> dlListDictionary_ = [];
    static readonly Dictionary<string, string> assetsDict_ = [];

    public static Dictionary<string, AssetBundleInfo> GetDict() => dlListDictionary_;

    public static void AddDict(Dictionary<string, AssetBundleInfo>? addDict)
    {
        foreach (var (path, info) in addDict ?? []) AddDict(path, info);
    }

    public static void AddDict(string path, AssetBundleInfo info)
    {
        dlListDictionary_[path] = info;
        AddAssetList(info.assets, path);
    }

    public static void SetDict(Dictionary<string, AssetBundleInfo>? setDict)
    {
        if (setDict == null) return;
        dlListDictionary_ = setDict;
        assetsDict_.Clear();
        foreach (var (path, info) in setDict) AddAssetList(info.assets, path);
    }

    /// <summary>The hash of the bundle that holds an asset.</summary>
    public static UInt128 GetHash(string path) => GetBundleHash(GetAssetBundleName(path));

    public static UInt128 GetBundleHash(string? abPath) =>
        UInt128.TryParse(GetAssetBundleInfo(abPath)?.hash, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var hash) ? hash : 0;

    public static string? GetAssetBundleName(string assetName) => assetsDict_.GetValueOrDefault(assetName);

    public static AssetBundleInfo? GetAssetBundleInfo(string? abPath) => abPath == null ? null : dlListDictionary_.GetValueOrDefault(abPath);

    public static void AddAssetList(List<string> assets, string assetBundleName)
    {
        foreach (var asset in assets) assetsDict_[asset] = assetBundleName;
    }
}
