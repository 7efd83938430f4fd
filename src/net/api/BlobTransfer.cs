using System.Collections;
using Zarvo.Engine;

namespace apinetwork;

/// <summary>Fetches a stored file, such as a replay.</summary>
public static class Downloader
{
    /// <summary>Reports the bytes, or null after five failed attempts or half a minute, and at once without a trusted address.</summary>
    public static void RequestDownload(string? url, Action<byte[]?> onDone) => BlobTransfer.Start(url, WebRequest.Get, onDone);
}

/// <summary>Stores a file at an address that the server has handed out.</summary>
public static class Uploader
{
    /// <summary>Reports false after five failed attempts or half a minute, and at once without data or a trusted address.</summary>
    public static void RequestUpload(string? url, byte[]? data, Action<bool> onDone)
    {
        if (data == null) onDone(false);
        else BlobTransfer.Start(url, address => WebRequest.Put(address, data).Header("Content-Type", ""), answer => onDone(answer != null));
    }
}

/// <summary>A plain transfer outside the request manager, repeated until it is answered with 200.</summary>
static class BlobTransfer
{
    /// <summary>How many attempts may follow the second one.</summary>
    const int kRetryMax = 3;
    const int kSuccessCode = 200, kSizeLimit = 16 << 20;
    /// <summary>How long all attempts together may take, in seconds. The player often waits behind a cover.</summary>
    const double kTimeOut = 30;

    public static void Start(string? url, Func<string, WebRequest> send, Action<byte[]?> onDone)
    {
        if (Define.IsTrustedAddress(url)) EngineContext.instance.GetBehaviour().Run(Transfer(url, send, onDone));
        else onDone(null);
    }

    static IEnumerator Transfer(string url, Func<string, WebRequest> send, Action<byte[]?> onDone)
    {
        byte[]? answer = null;
        var end = Time.Now + kTimeOut;
        for (var attempt = 0; answer == null && attempt <= kRetryMax + 1 && Time.Now < end; attempt++)
        {
            var request = send(url);
            request.SizeLimit = kSizeLimit;
            while (!request.Done && Time.Now < end) yield return null;
            if (!request.Done) request.Abort();
            else if (!request.Failed && request.Status == kSuccessCode) answer = request.Bytes;
        }
        onDone(answer);
    }
}
