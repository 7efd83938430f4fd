using kx.core;

namespace kx.gameplay.apinetwork;

/// <summary>What the request manager needs of an endpoint: its format, and whom to tell the outcome.</summary>
public class PackInterface
{
    public const string kPackFormatMsgPack = "application/x-msgpack", kPackFormatJson = "application/json", kPackFormatCommon = kPackFormatMsgPack;

    public Action<HttpParam>? OnSuccess { get; set; }
    /// <summary>Called with the status code, after the error handler has dealt with it.</summary>
    public Action<int>? OnError { get; set; }
    /// <summary>Called with the status code, just before the program restarts.</summary>
    public Action<int>? OnFatalError { get; set; }

    public virtual string GetPackFormat() => kPackFormatCommon;
    public virtual byte[]? PackRequest(RequestBase request) => PackRequest<RequestBase>(request);
    /// <summary>Reads an answer; null when that is not possible.</summary>
    public virtual ResponseBase? UnPackResponse(byte[] bytes) => UnPackResponse<ResponseBase>(bytes);

    public static byte[]? PackRequest<T>(T request) => SerializeIF<T>.Serialize(request, SerializeType.EMsgPackCLI);
    public static T? UnPackResponse<T>(byte[] bytes) => SerializeIF<T>.Deserialize(bytes, SerializeType.EMsgPackCLI);

    public void NotifySuccess(HttpParam param)
    {
        OnSuccessRequestAPI(param);
        OnSuccess?.Invoke(param);
    }

    public void NotifyError(HttpParam param)
    {
        OnErrorRequestAPI(param);
        OnError?.Invoke(param.Status);
    }

    public void NotifyFatalError(HttpParam param)
    {
        OnFatalErrorRequestAPI(param);
        OnFatalError?.Invoke(param.Status);
    }

    protected virtual void OnSuccessRequestAPI(HttpParam param) { }
    protected virtual void OnErrorRequestAPI(HttpParam param) { }
    protected virtual void OnFatalErrorRequestAPI(HttpParam param) { }
}
