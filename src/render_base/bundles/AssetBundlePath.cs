namespace downloader;

/// <summary>Addresses of bundles and lists on the resource server.</summary>
public static class AssetBundlePath
{
    public const string RootPath = "assetbundle/";
    public const string GroupListPath = "grouplist/";
    const string kBundlePath = "android/", kAssetFileType = ".asset", kFileType = ".bytes";

    public static string GetRootPath() => RootPath;
    public static string GetGroupListPath() => RootPath + GroupListPath;

    internal static string AddressOfList(string group, int version) =>
        $"{kx.core.Path.ResourcePath}{GetGroupListPath()}{group}list_{version}{kFileType}";

    internal static string AddressOfBundle(string name) => $"{kx.core.Path.ResourcePath}{RootPath}{kBundlePath}{name}{kAssetFileType}";

    /// <summary>Whether a name, which comes from outside, stays within the folder that it is appended to.</summary>
    internal static bool IsInside(string? name) =>
        !string.IsNullOrEmpty(name) && name.AsSpan().IndexOfAny(@"\:?#%") < 0 && !Array.Exists(name.Split('/'), part => part is "" or "." or "..");
}
