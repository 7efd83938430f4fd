/*
 * Runs two chains of requests that both start by fetching the list of names through DownloadList.
 * AllDownLoad then fetches the named files together and saves them when the last has ended;
 * OneFileDownLoad shows the names in a DebugStageList, whose clicks lead to DownloadOne. An open
 * dialog_ marks a download as running, so Begin refuses a second one until EndDialog has cleared
 * it.
 */
using sample.downloader;
using Zarvo.Engine;

namespace sample.debugstagedownload;

/// <summary>Copies stage files from the development storage to this device: all of its list, or one that is picked.</summary>
public sealed class DebugStageDownloadCreator : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/DebugStageDownload/debug_stage_download", kWorkStagePath = "work/stage/";
    /// <summary>Paths in the development storage.</summary>
    public const string kFileListPath = "test/stage-debug/debug_stage_list.csv", kFilePathBase = "test/stage-debug/alldata/";

    DebugMessageDialog? dialog_;
    DebugStageList? stageList_;

    public override string GetPrefabName() => kPrefabName;

    /// <summary>The last segment of each entry between commas. Those that are no plain names are left out.</summary>
    public static List<string> ParseFileList(string text) =>
        [.. text.Split(',', StringSplitOptions.TrimEntries).Select(entry => entry.Split('/', '\\')[^1]).Where(ToolSupport.IsPlainName)];

    public void AllDownLoad() => DownloadList(names =>
    {
        var files = new ListDownloader(this);
        files.SetOneFileNotificationDelegate((success, file) => dialog_?.AddMessage($"Download:{success}:{file.url}"));
        files.RequestDownload(names.ConvertAll(UrlOf), (successes, _) => EndDialog(() =>
        {
            dialog_?.AddMessage("All File Download Comp");
            // Only successes are saved, so data isn't null here. Failures have already been
            // reported one by one.
            foreach (var file in successes) Save(file.url, file.data!);
            dialog_?.AddMessage("All File Save Comp");
        }));
    });

    public void OneFileDownLoad() => DownloadList(names =>
    {
        // The dialog has to go before a name can be clicked, or Begin would turn DownloadOne away.
        // An older list is closed as well, so that only one is open.
        EndDialog();
        CloseList();
        stageList_ = new();
        stageList_.SetCloseDelegate(CloseList);
        stageList_.SetClickDelegate(DownloadOne);
        stageList_.SetFileNameList(names);
    });

    protected override void OnAwake()
    {
        Create();
        AddListener("AllDownLoad", AllDownLoad);
        AddListener("OneFileDownLoad", OneFileDownLoad);
    }

    protected override void OnTerm()
    {
        CloseList();
        EndDialog();
    }

    static string UrlOf(string name) => ToolSupport.StorageAddress + kFilePathBase + name;

    /// <summary>Opens the dialog and gives the downloader of the first file; null while another download runs.</summary>
    Downloader? Begin()
    {
        if (dialog_ != null) return null;
        (dialog_ = new()).AddMessage("Start Download!!");
        var downloader = new Downloader();
        downloader.SetBehaviour(this);
        return downloader;
    }

    void DownloadList(Action<List<string>> onNames) => Begin()?.RequestTextFile(ToolSupport.StorageAddress + kFileListPath, (success, _, text) =>
    {
        // The pattern needs at least one name, so a list that was fetched but names nothing ends
        // in the else branch too.
        if (success && ParseFileList(text) is [_, ..] names)
        {
            dialog_?.AddMessage("File List Download Comp");
            onNames(names);
        }
        else EndDialog(() => dialog_?.AddMessage(success ? "The list names no file." : "The list could not be fetched."));
    });

    void DownloadOne(string name) => Begin()?.RequestByteFile(UrlOf(name), (success, url, bytes) => EndDialog(() =>
    {
        if (success) Save(url, bytes);
        else dialog_?.AddMessage($"Download:{success}:{url}");
    }));

    void Save(string url, byte[] bytes)
    {
        // UrlOf put the name at the end of the address, and here it is taken off again to name the
        // local file.
        var name = kx.core.StringOperation.GetFileName(url)!;
        FileUtility.SaveFile(bytes, Path.Combine(Folders.Persistent, kWorkStagePath, name));
        dialog_?.AddMessage($"Save Comp :{name}");
    }

    /// <summary>Closes the dialog, even when the last work fails.</summary>
    void EndDialog(Action? lastWork = null)
    {
        // An exception from the last work still reaches the caller, but only after dialog_ is null
        // again; otherwise Begin would refuse each later download.
        try { lastWork?.Invoke(); }
        finally
        {
            dialog_?.Destroy();
            dialog_ = null;
        }
    }

    void CloseList()
    {
        stageList_?.Destroy();
        stageList_ = null;
    }
}
