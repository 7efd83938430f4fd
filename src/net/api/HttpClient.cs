using System.Collections;
using Korvexal.Library.Cryptography;
using Zarvo.Engine;

namespace kx.gameplay.apinetwork;

/// <summary>One attempt of a request: packs it, posts it, waits for the answer and unpacks that.</summary>
/// <param name="host">Runs the routine that waits for the time-out.</param>
public sealed class HttpClient(Behaviour host) : IDisposable
{
    public const int kSuccessCode = 200, kTimeoutCode = 408, kTooManyRequestsCode = 429, kFullDiskCode = 507;

    IHttpRequest? mRequest;
    HttpParam? mHttpParam;
    PackInterface? mPackHandle;
    IEncript? mEncript;
    bool mDisposed;

    public delegate void FinishedDelegate(HttpParam param);

    /// <summary>How long to wait for the answer, in seconds. There is no limit when it is not above 0.</summary>
    public float Timeout { get; set; } = -1;
    /// <summary>Called once, in a later step; not after <see cref="Dispose"/>.</summary>
    public FinishedDelegate? OnDone { get; set; }
    public Dictionary<string, string> Headers { get; } = [];

    public void AddHeader(string name, string value) => Headers[name] = value;

    public void SetParam(HttpParam param, PackInterface packHandle, IEncript? encript)
    {
        mHttpParam = param;
        mPackHandle = packHandle;
        mEncript = encript;
    }

    public void Request()
    {
        Morsk.Assert(mHttpParam != null && mPackHandle != null, "not initialized");
        var body = mHttpParam.requestParam is { } record ? mPackHandle.PackRequest(record) : null;
        if (body != null && mEncript != null && mHttpParam.tokenControlType == TokenControlType.Validate) body = mEncript.Encrypt(body);
        mRequest = EngineRequest.Send(mHttpParam.url, Headers, body);
        mRequest.Ended = () => Finish(mRequest);
        host.Run(WaitForTimeout(mRequest));
    }

    public void Dispose()
    {
        mDisposed = true;
        mRequest?.Dispose();
    }

    IEnumerator WaitForTimeout(IHttpRequest transfer)
    {
        var sentAt = Time.Now;
        while (!mDisposed && (Timeout <= 0 || Time.Now - sentAt < Timeout)) yield return null;
        Finish(transfer);
    }

    void Finish(IHttpRequest transfer)
    {
        if (mDisposed) return;
        var param = mHttpParam!;
        var endpoint = mPackHandle!;
        (param.httpStatusCode, param.error) = transfer.IsDone()
            ? (transfer.GetResponseCode(), transfer.GetError()) : (kTimeoutCode, "Time Out Request");
        var isAnswered = param.httpStatusCode == kSuccessCode && !transfer.IsError();
        param.responseParam = isAnswered ? endpoint.UnPackResponse(transfer.GetReceivedData()) : null;
        Dispose();
        OnDone?.Invoke(param);
    }
}
