/*
 * Tests the tools that move files: the stage download, the bundle screen, the grouped upload and
 * the version records of bundle groups. The first two run as pages of a developer journey and are
 * judged by log lines, files on disk and images in the world. The last two call the classes
 * directly. The download test plays the server by editing the files in its storage folder between
 * taps.
 */
using sample;
using sample.debugstagedownload;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static ExportAsseBundleDefines;

namespace Zarvo.Tests.tools;

public class FileToolTests
{
    /// <summary>
    /// Paths are cut to their last part and trimmed, so "../../a.bytes" gives "a.bytes" and "
    /// c:\x\b" with its line break gives "b". Empty parts, "..", "/" and "x?y=1" yield no name.
    /// </summary>
    [Theory]
    [InlineData("a,,b,", "a b")]
    [InlineData("../../a.bytes, c:\\x\\b\n,..,x?y=1,/", "a.bytes b")]
    public void A_stage_list_gives_only_plain_names(string text, string names) =>
        Assert.Equal(names.Split(' '), DebugStageDownloadCreator.ParseFileList(text));

    [Fact]
    public void Stages_are_fetched_and_a_failure_neither_hangs_nor_overwrites()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Stage download");
        var storage = Path.Combine(Folders.Persistent, "server", "developer");
        var saved = Path.Combine(Folders.Persistent, DebugStageDownloadCreator.kWorkStagePath, "bend.bytes");
        developer.Tap("AllDownLoad");
        developer.Logs("All File Save Comp");
        var stage = Content.CourseFiles.Read("bend");
        Assert.Equal(stage, File.ReadAllBytes(saved));

        developer.Expect("Status 404");
        // Removing the file on the server side makes the next fetch of it fail, while the copy
        // saved earlier must stay as it was.
        File.Delete(Path.Combine(storage, DebugStageDownloadCreator.kFilePathBase, "bend.bytes"));
        developer.Tap("OneFileDownLoad");
        developer.Tap("first.bytes");
        // The full download has already logged this line once, so the single download is done at
        // the second.
        developer.Until(() => developer.Lines.Count(line => line.Contains("Save Comp :first")) == 2);
        developer.Tap("bend.bytes");
        developer.Logs("Download:False");
        Assert.Equal(stage, File.ReadAllBytes(saved));
        developer.Tap("CloseButton");

        var list = Path.Combine(storage, DebugStageDownloadCreator.kFileListPath);
        // A lone comma is a list that can be fetched but holds no name. Deleting the file below
        // tests the other case, a failed fetch.
        File.WriteAllText(list, ",");
        developer.Tap("AllDownLoad");
        developer.Logs("The list names no file.");
        File.Delete(list);
        developer.Tap("AllDownLoad");
        developer.Logs("The list could not be fetched.");
        developer.SeesNo("DebugMessageText");
    }

    [Fact]
    public void The_bundle_screen_shows_its_objects_and_ends_an_upload_at_once()
    {
        using var developer = Journey.StartAsDeveloper();
        developer.OpensTool("Bundles");
        // The page has images of its own, so the expected numbers are counted on top of these.
        var before = World.All<Image>().Count;
        foreach (var (button, shown) in new[] { ("Prefab1Test", 1), ("Prefab2Test", 2), ("Prefab2Unload", 2), ("Prefab1Test", 1) })
        {
            developer.Tap(button);
            developer.Until(() => World.All<Image>().Count == before + shown);
        }
        developer.Expect("not available");
        developer.Tap("Upload all");
        developer.Logs("not available");
        foreach (var button in (string[])["Upload", "LoadAllAssetBundle", "CacheClear", "CheckGroupList", "CheckGroupList"]) developer.Tap(button);
        Assert.Equal(2, developer.Lines.Count(line => line.Contains("Checked")));
    }

    [Fact]
    public void The_upload_machine_goes_from_group_to_group()
    {
        using var log = new LogLines();
        var upload = new sampleAB.AssetBundleUpload();
        var ends = 0;
        var paths = Enumerable.Range(0, 18).Select(i => $"file{i}").ToList();
        upload.UploadFilePathGroups(paths, () => ends++);
        // Of the 18 paths the first 10 start at once. The other 8 form the second group and follow
        // when the first is complete.
        Assert.Equal(10, log.Count(line => line.Contains("uploadPath")));
        foreach (var path in paths) upload.OnCompleteFile(path, true);
        Assert.Equal(1, ends);
        // One of the 8 files in group two is 12.5 percent, shown as 12.
        Assert.Contains(log, line => line.Contains("グループ2/2個目: 12% 完了"));
    }

    [Fact]
    public void Versions_of_groups_are_kept_as_JSON_and_as_CSV()
    {
        using var log = new LogLines();
        using var folder = new TemporaryFolder();
        var before = Environment.CurrentDirectory;
        // The version files and import folders use relative paths, so the working directory moves
        // into the temporary folder. The finally block moves it back before that folder is
        // disposed.
        Environment.CurrentDirectory = Directory.CreateDirectory(folder.Path).FullName;
        try
        {
            ExportAssetBundleVersion.Reset();
            Assert.Empty(File.ReadAllText(kVersionCSVFilePath));

            foreach (var group in (string[])["level", "ui"]) Directory.CreateDirectory(kImportPath + group);
            ExportAssetBundleVersion.UpdateAllVersion();
            for (var i = 0; i < 2; i++) ExportAssetBundleVersion.UpdateVersion("ui");
            Assert.Equal((0, 2), (ExportAssetBundleVersion.GetNowVersion("level"), ExportAssetBundleVersion.GetNowVersion("ui")));
            // The CSV holds 1 for "level" although its current version is 0, while "ui" has 2 in
            // both after two updates.
            Assert.Equal([("level", 1), ("ui", 2)], Rows());

            Directory.Delete(kImportPath + "ui");
            ExportAssetBundleVersion.Reset();
            // With its folder gone, "ui" loses its CSV row at the reset but keeps its recorded
            // version.
            Assert.Equal(2, ExportAssetBundleVersion.GetNowVersion("ui"));
            Assert.Equal([("level", 1)], Rows());
        }
        finally { Environment.CurrentDirectory = before; }

        static IEnumerable<(string, int)> Rows() =>
            FileUtility.LoadCsvToData<MResourceBaseForCSV>(kVersionCSVFilePath)!.Select(row => (row.resource_group_path, row.version));
    }
}
