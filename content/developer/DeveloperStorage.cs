using System.Text;
using downloader;
using sample.debugstagedownload;

namespace Zarvo.Content;

/// <summary>The files of a new developer storage: three stage files with their list, empty lists of bundles, and a web page.</summary>
public static class DeveloperStorage
{
    const string Page = """<!doctype html><meta charset="utf-8"><title>Zarvo</title><h1>A page from the development storage</h1>""";

    static readonly string[] stages = ["first", "bend", "hill"];

    /// <summary>Creates the folder with its files. An existing folder stays as it is.</summary>
    public static void Fill(string folder)
    {
        if (Directory.Exists(folder)) return;
        Write(sample.SampleWebviewMain.kPagePath, Encoding.UTF8.GetBytes(Page));
        Write(DebugStageDownloadCreator.kFileListPath, Encoding.UTF8.GetBytes(string.Join(',', stages.Select(name => name + ".bytes"))));
        foreach (var name in stages) Write($"{DebugStageDownloadCreator.kFilePathBase}{name}.bytes", CourseFiles.Read(name));
        var noBundles = kx.core.SerializeIF<Dictionary<string, AssetBundleInfo>>.Serialize([])!;
        foreach (var (group, info) in sampleAB.AssetBundleTest.GetListNameDictionary())
            Write($"{AssetBundlePath.GetGroupListPath()}{group}list_{info.version}.bytes", noBundles);

        void Write(string path, byte[] bytes) => sample.FileUtility.SaveFile(bytes, Path.Combine(folder, path));
    }
}
