/*
 * Starts one Downloader for each address and gathers the results in two lists, in the order of
 * arrival. Each result is first announced singly; the last one, or CancelDownload, leads to
 * Complete, which hands both lists over. Complete also resets the object through Term, so the
 * notification delegate has to be set again before another run.
 */
using Zarvo.Engine;

namespace sample.downloader;

/// <summary>Fetches a list of addresses side by side and collects the results.</summary>
/// <param name="behaviour">The host of the transfers.</param>
public sealed class ListDownloader(Behaviour? behaviour)
{
    readonly Behaviour behaviour_ = behaviour ?? EngineContext.instance.GetBehaviour();
    readonly List<Downloader> downloaderList_ = [];
    List<FileInfo> successList_ = [], failList_ = [];
    OneFieDownloadNotification? onOneFileNoti_;
    OnDownloadComp? onDownloadComp_;

    public delegate void OneFieDownloadNotification(bool success, FileInfo fileInfo);
    public delegate void OnDownloadComp(List<FileInfo> successList, List<FileInfo> failList);

    /// <param name="data">Null after a failure.</param>
    public sealed record FileInfo(string url, byte[]? data);

    public void SetOneFileNotificationDelegate(OneFieDownloadNotification onDone) => onOneFileNoti_ = onDone;

    /// <summary>An empty list completes at once.</summary>
    public void RequestDownload(IReadOnlyList<string> urlList, OnDownloadComp onDone)
    {
        onDownloadComp_ = onDone;
        if (urlList.Count == 0) Complete();
        foreach (var address in urlList)
        {
            var downloader = new Downloader();
            downloader.SetBehaviour(behaviour_);
            downloaderList_.Add(downloader);
            downloader.RequestByteFile(address, (success, url, bytes) =>
            {
                FileInfo file = new(url, success ? bytes : null);
                (success ? successList_ : failList_).Add(file);
                onOneFileNoti_?.Invoke(success, file);
                // Each transfer that ends adds to exactly one list: of three addresses, two
                // successes and one failure make 3 and complete the run. The count is read at each
                // arrival, so the caller mustn't change urlList before then.
                if (successList_.Count + failList_.Count == urlList.Count) Complete();
            });
        }
    }

    /// <summary>Completes at once, with what has arrived.</summary>
    public void CancelDownload()
    {
        // Has to come before Complete, which empties downloaderList_.
        foreach (var downloader in downloaderList_) downloader.CancelDownload();
        Complete();
    }

    public void Term()
    {
        downloaderList_.Clear();
        onOneFileNoti_ = null;
        onDownloadComp_ = null;
        // New lists instead of Clear, because the receiver of the old ones still holds them.
        successList_ = [];
        failList_ = [];
    }

    void Complete()
    {
        // Everything is taken out before Term and the call, so the receiver may start another run
        // from inside its delegate. A second Complete finds no delegate and reports nothing.
        var onDone = onDownloadComp_;
        var successes = successList_;
        var failures = failList_;
        Term();
        onDone?.Invoke(successes, failures);
    }
}
