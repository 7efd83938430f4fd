namespace state;

/// <summary>The version of the master data on this device, and the newest versions that the server has announced.</summary>
public class ServerVersion
{
    /// <summary>Saved as the master version, it makes the next update bring every table.</summary>
    public const int kAllDownloadVer = 0;
    public const int kDefaultVer = 1;

    readonly rna.ServerVersion data_ = new();

    public dna.ServerVersion? NewServerVersion { get; set; }
    /// <summary>The newest versions of the groups of bundles, by the group's name.</summary>
    public Dictionary<string, downloader.AssetBundleGroupInfo>? NewResourceVersionDict { get; set; }

    public dna.ServerVersion GetData() => data_.LoadData();
    public void SetData(dna.ServerVersion info) => data_.SaveData(info);
    public bool IsNeedVersionUpMaster(int newVersion) => GetData().masterVersion < newVersion;
}

/// <summary>The version of the texts on this device, for each language.</summary>
public class LanguageVersion
{
    readonly rna.LanguageVersion data_ = new();

    public dna.LanguageVersion GetData() => data_.LoadData();
    public void SetData(dna.LanguageVersion info) => data_.SaveData(info);

    /// <summary>A new version of 0 always asks for an update.</summary>
    public bool IsNeedVersionUpMaster(int languageId, int newVersion) =>
        newVersion == 0 || !GetData().languageVersionDict.TryGetValue(languageId, out var version) || version < newVersion;

    /// <summary>The version of a language's texts on this device; 0 when they were never fetched.</summary>
    public int GetVersion(int languageId) => GetData().languageVersionDict.GetValueOrDefault(languageId);
}
