using System.Globalization;
using sample;
using Zarvo.Engine;
using static ExportAsseBundleDefines;
using Versions = System.Collections.Generic.Dictionary<string, downloader.AssetBundleGroupInfo>;

/// <summary>Keeps the version of each group of bundles in a JSON file, and in a CSV file for the server.</summary>
public static class ExportAssetBundleVersion
{
    public const string kCsvTimeFormat = "yyyy-MM-dd HH:mm:ss";
    public const int kDefaultVersion = 0, kCsvMinVersion = 1;

    /// <summary>The folders in the import folder; none when that is missing.</summary>
    public static List<string> GetGroupList()
    {
        var import = new DirectoryInfo(kImportPath);
        List<string> names = import.Exists ? [.. import.GetDirectories().Select(folder => folder.Name).Order(StringComparer.Ordinal)] : [];
        foreach (var name in names) Log.Info($"directoryInfo.Name : {name}");
        return names;
    }

    /// <summary>Null without the file.</summary>
    public static Versions? GetVersionInfo() => FileUtility.LoadJson<Versions>(kVersionFilePath);

    public static int GetNowVersion(string groupPath) => GetVersionInfo()?.GetValueOrDefault(groupPath)?.version ?? kDefaultVersion;

    /// <summary>Counts a known group up, and adds a new one.</summary>
    public static void UpdateVersion(string groupPath)
    {
        var versions = GetVersionInfo() ?? [];
        if (!versions.TryAdd(groupPath, new() { version = kDefaultVersion })) versions[groupPath].version++;
        Save(versions);
        Log.Info($"End UpdateVersion {groupPath}");
    }

    public static void UpdateAllVersion() => GetGroupList().ForEach(UpdateVersion);

    /// <summary>Starts the groups on disk anew, and deletes the exported lists.</summary>
    public static void Reset()
    {
        var versions = GetVersionInfo() ?? [];
        foreach (var group in GetGroupList()) versions[group] = new() { version = kDefaultVersion };
        Save(versions);
        FileUtility.DeleteDirectoryFiles(Path.Combine(kOutputDirectoryName, "grouplist"));
        FileUtility.DeleteDirectoryFiles(kExportListDataPath);
        Log.Info("End Reset");
    }

    /// <summary>Writes a row for each group that is on disk.</summary>
    public static void InfoToCSV(Versions dict)
    {
        var now = DateTime.Now.ToString(kCsvTimeFormat, CultureInfo.InvariantCulture);
        FileUtility.SaveCsvString([.. GetGroupList().Where(dict.ContainsKey).Select(group => new MResourceBaseForCSV
        {
            resource_group_path = group, version = Math.Max(dict[group].version, kCsvMinVersion), update_datetime = now, insert_datetime = now,
        })]);
    }

    static void Save(Versions versions)
    {
        FileUtility.SaveJson(versions, kVersionFilePath);
        InfoToCSV(versions);
    }
}
