using System.Collections;
using downloader;
using Zarvo.Engine;
using PathType = kx.core.Path.PathType;

namespace kx.resource;

/// <summary>
/// Keeps the catalogue of bundles up to date. Bundles come in groups; the game server tells the version of each group's list, and
/// this fetches the lists that are newer than those on the device.
/// </summary>
public sealed class VersionChecker
{
    const string kLocalGroupVerFileName = "rgvldta";
    const string kLocalVersionFileName = "rvldta";

    readonly Dictionary<string, AssetBundleGroupInfo> groupVerDictLocal_ = [];
    Dictionary<string, AssetBundleGroupInfo> groupVerDictServer_ = [];

    public delegate void DownloadComp(bool success);

    public VersionChecker()
    {
        var versions = file.MsgPack.LoadFileAndDeserialize<Dictionary<string,
            AssetBundleGroupInfo>>(kLocalGroupVerFileName, PathType.eTemporaryCache, true);
        var catalogue = file.MsgPack.LoadFileAndDeserialize<Dictionary<string,
            AssetBundleInfo>>(kLocalVersionFileName, PathType.eTemporaryCache, true);
        if (versions == null || catalogue == null) return;
        DLList.AddDict(catalogue);
        groupVerDictLocal_ = versions;
    }

    public IReadOnlyDictionary<string, AssetBundleGroupInfo> GroupVerDictLocal => groupVerDictLocal_;
    public IReadOnlyDictionary<string, AssetBundleGroupInfo> GroupVerDictServer => groupVerDictServer_;

    public bool CheckAllNewVersion() => groupVerDictServer_.Keys.Any(CheckNewVersion);
    public bool IsUpdateResrouce() => CheckAllNewVersion();

    public bool CheckNewVersion(string type)
    {
        if (!groupVerDictServer_.TryGetValue(type, out var server))
        {
            Log.Error(dna.LogChannel.kResource, "NO DATA:" + type);
            return false;
        }
        if (groupVerDictLocal_.TryGetValue(type, out var local)) return local.version < server.version;
        // At the first start no version is known, which is no error.
        if (groupVerDictLocal_.Count > 0) Log.Error(dna.LogChannel.kResource, "NO DATA(local):" + type);
        return true;
    }

    /// <summary>Takes the server's versions. The dictionary is not copied, because its owner goes on filling it. True when a list is new.</summary>
    public bool SetNewGroupVersion(Dictionary<string, AssetBundleGroupInfo>? versions)
    {
        groupVerDictServer_ = versions ?? groupVerDictServer_;
        return CheckAllNewVersion();
    }

    public void DownloadVersionList(DownloadComp? onDone) => EngineContext.instance.GetBehaviour().Run(DownloadAll(onDone));

    /// <summary>Makes every list count as new at the next check.</summary>
    public void ResetLoacalVersion()
    {
        foreach (var info in groupVerDictLocal_.Values) info.version = 0;
    }

    IEnumerator DownloadAll(DownloadComp? onDone)
    {
        // All lists are downloaded at the same time.
        var downloads = new List<(string Group, int Version, WebRequest Request)>();
        var success = true;
        foreach (var (group, server) in groupVerDictServer_)
        {
            if (groupVerDictLocal_.TryGetValue(group, out var local) && local.version >= server.version) continue;
            if (AssetBundlePath.IsInside(group))
                downloads.Add((group, server.version, WebRequest.Get(AssetBundlePath.AddressOfList(group, server.version))));
            else success = false;
        }
        var merged = 0;
        foreach (var (group, version, request) in downloads)
        {
            yield return request;
            if (Decode(group, version, request) is { } list)
            {
                DLList.AddDict(list);
                groupVerDictLocal_[group] = new() { path = group, version = version };
                merged++;
            }
            else success = false;
        }
        if (merged > 0) Save();
        onDone?.Invoke(success);
    }

    static Dictionary<string, AssetBundleInfo>? Decode(string group, int version, WebRequest request)
    {
        var isAnswered = !request.Failed && request.Status == 200;
        var list = isAnswered ? kx.core.SerializeIF<Dictionary<string, AssetBundleInfo>>.Deserialize(request.Bytes) : null;
        if (kx.core.Soundness.IsSound(list) && list.Keys.All(AssetBundlePath.IsInside)) return list;
        var error = isAnswered ? "no list of bundles" : request.Error ?? $"answer {request.Status}";
        Log.Error(dna.LogChannel.kResource, $"{error} {AssetBundlePath.AddressOfList(group, version)}");
        return null;
    }

    /// <summary>Saves the catalogue before the versions: versions without their bundles would never be fetched again.</summary>
    void Save()
    {
        if (file.MsgPack.TrySave(DLList.GetDict(), kLocalVersionFileName, PathType.eTemporaryCache, true))
            file.MsgPack.TrySave(groupVerDictLocal_, kLocalGroupVerFileName, PathType.eTemporaryCache, true);
    }
}
