using System.Collections;
using Zarvo.Engine;

namespace apinetwork;

/// <summary>Fetches a stored file, such as a replay.</summary>
public static class Downloader
{
    /// <summary>Reports the bytes, or null after five failed attempts. An address that is empty or not trusted fails at once.</summary>
    public static void RequestDownload(string? url, Action<byte[]?> onDone) => BlobTransfer.Start(url, WebRequest.Get, onDone);
}

/// <summary>Stores a file at an address that the server has handed out.</summary>
public static class Uploader
{
    /// <summary>Reports false after five failed attempts, and at once without data or a trusted address.</summary>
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

    public static void Start(string? url, Func<string, WebRequest> send, Action<byte[]?> onDone)
    {
        if (Define.IsTrustedAddress(url)) EngineContext.instance.GetBehaviour().Run(Transfer(url, send, onDone));
        else onDone(null);
    }

    static IEnumerator Transfer(string url, Func<string, WebRequest> send, Action<byte[]?> onDone)
    {
        byte[]? answer = null;
        for (var attempt = 0; answer == null && attempt <= kRetryMax + 1; attempt++)
        {
            var request = send(url);
            request.SizeLimit = kSizeLimit;
            yield return request;
            if (!request.Failed && request.Status == kSuccessCode) answer = request.Bytes;
        }
        onDone(answer);
    }
}
