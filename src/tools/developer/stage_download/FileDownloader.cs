/*
 * Runs one web request as a coroutine on a host behaviour and reports its result through a
 * delegate. Text requests go through the byte request and decode its result as UTF-8. SetBehaviour
 * has to come before the request, which starts on the host known at that moment.
 */
using System.Collections;
using System.Text;
using Zarvo.Engine;

namespace sample.downloader;

/// <summary>Fetches one address, once.</summary>
public sealed class Downloader
{
    Behaviour behaviour_ = EngineContext.instance.GetBehaviour();
    WebRequest? www_;
    bool dispose_;

    public delegate void OnDownloadByte(bool success, string requestUrl, byte[] fileData);
    public delegate void OnDownloadString(bool success, string requestUrl, string fileDataString);

    /// <summary>Chooses the host of the transfer, with which it ends.</summary>
    public void SetBehaviour(Behaviour behaviour) => behaviour_ = behaviour;

    public void RequestByteFile(string url, OnDownloadByte onDone) => behaviour_.Run(DownloadData(url, onDone));

    public void RequestTextFile(string url, OnDownloadString onDone) =>
        RequestByteFile(url, (success, _, bytes) => onDone(success, url, Encoding.UTF8.GetString(bytes)));

    /// <summary>A transfer that is under way then reports nothing.</summary>
    public void CancelDownload() => dispose_ |= www_ is { Done: false };

    IEnumerator DownloadData(string url, OnDownloadByte onDone)
    {
        var request = www_ = WebRequest.Get(url);
        Log.Info($"Start DownLoad : {url}");
        while (!dispose_ && !request.Done) yield return null;
        www_ = null;
        // Checked before the result, so a cancelled transfer calls no delegate even if it finished
        // in the meantime.
        if (dispose_)
        {
            request.Abort();
            Log.Warning($"Cancel DownLoad:{url}");
            yield break;
        }
        // Any status but 200 is a failure, even without a transport error: a 404 gives "Status
        // 404: " and the address.
        var error = request.Error ?? (request.Status == 200 ? null : $"Status {request.Status}: {url}");
        if (error != null) Log.Error(error);
        Log.Info($"End DownLoad : {url}");
        onDone(error == null, url, request.Bytes);
    }
}
