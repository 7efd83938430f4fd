/// <summary>Where bundles and their versions are exported, from the current folder.</summary>
public static class ExportAsseBundleDefines
{
    public const string kOutputDirectoryName = "AssetBundleExport";
    public const string kExportListFileName = "build_assets_{0}.json", kExportListHistoryFileName = "build_assets_{0}_{1}.json";

    public static readonly string kImportPath = Path.Combine("assets", "assetbundleimport") + Path.DirectorySeparatorChar;
    public static readonly string kExportListDataPath = Path.Combine(kOutputDirectoryName, "exportlistdata");
    public static readonly string kUploadHistoryDataPath = Path.Combine(kExportListDataPath, "upload_history");
    public static readonly string kVersionDirectoryPath = Path.Combine(kOutputDirectoryName, "version");
    public static readonly string kVersionFilePath = Path.Combine(kVersionDirectoryPath, "GroupVersion.json");
    public static readonly string kVersionCSVFilePath = Path.Combine(kVersionDirectoryPath, "m_resource_base.csv");
}
