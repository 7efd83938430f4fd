using NetworkErrorResponse = apinetwork.NetworkErrorResponse;

namespace kx.gameplay.apinetwork;

/// <summary>One request with its budget of attempts. Time-outs, bad answers and the server's retry codes all draw on that budget.</summary>
/// <param name="timeOut_">Seconds for each attempt.</param>
/// <param name="retryCount_">Attempts that are allowed after the current one.</param>
public sealed class RequestJob(HttpParam param, PackInterface packInterface_, CommonBase? commonInterface_, float timeOut_, int retryCount_)
{
    public const string kHttpHeaderContetType = "Content-Type", kHttpHeaderAccept = "Accept";

    /// <summary>New sessions and version updates that one request may ask for. A server that wants more will never be content.</summary>
    const int kRecoveryLimit = 3;

    HttpClient? httpClient_;
    int recoveryCount_;

    public HttpParam HttpParam => param;
    public uint RequestId { get; } = param.requestId;
    public TokenControlType TokenControlType => param.tokenControlType;

    /// <summary>Sends until there is an outcome other than Retry. Every attempt carries the token, session and versions of its moment.</summary>
    public void Run(Action<ErrorRecoveryType, RequestJob> onDone)
    {
        if (retryCount_ < 0)
        {
            GiveUp(onDone);
            return;
        }
        if (commonInterface_ == null) Log.Error(dna.LogChannel.kAPINetwork, "commonInterface_ is NULL");
        if (param.requestParam is { } request)
        {
            request.common = new();
            commonInterface_?.SetCommonRequest(param.url, request, param.versionCheckFlg);
        }

        Cancel();
        httpClient_ = new(EngineContext.instance.GetBehaviour()) { Timeout = timeOut_, OnDone = _ => ReadAttempt(onDone) };
        httpClient_.AddHeader(kHttpHeaderContetType, packInterface_.GetPackFormat());
        httpClient_.AddHeader(kHttpHeaderAccept, packInterface_.GetPackFormat());
        httpClient_.SetParam(param, packInterface_, commonInterface_?.GetEncript());
        httpClient_.Request();
    }

    /// <summary>Ends the job with the status of a network error.</summary>
    public void GiveUp(Action<ErrorRecoveryType, RequestJob> onDone)
    {
        param.responseParam = new NetworkErrorResponse(param.httpStatusCode);
        onDone(commonInterface_?.ReadCommonResponse(param) ?? ErrorRecoveryType.Unrecoverable, this);
    }

    public void OnFinishAPI() => packInterface_.NotifySuccess(param);
    public void OnError() => packInterface_.NotifyError(param);
    public void OnFatalError() => packInterface_.NotifyFatalError(param);

    /// <summary>Aborts the attempt under way, after which the job sends nothing more. False when there is none.</summary>
    public bool Cancel()
    {
        var client = httpClient_;
        httpClient_ = null;
        client?.Dispose();
        return client != null;
    }

    void ReadAttempt(Action<ErrorRecoveryType, RequestJob> onDone)
    {
        if (param.responseParam?.common == null)
        {
            Retry(param.httpStatusCode == HttpClient.kTimeoutCode
                ? Describe("Network Error(retry) : ")
                : $"responseParam is null : {param.url} ({param.error ?? $"HTTP {param.httpStatusCode}"})");
            return;
        }
        if (commonInterface_ == null)
        {
            Log.Fatal("commonInterface_ is null : " + param.url);
            onDone(ErrorRecoveryType.Unrecoverable, this);
            return;
        }

        var type = commonInterface_.ReadCommonResponse(param);
        var needsRecovery = type is ErrorRecoveryType.RetryAfterReauthentication or ErrorRecoveryType.RetryAfterVersionUpdate;
        if (type == ErrorRecoveryType.Retry) Retry(Describe("API Error(retry) : "));
        else if (needsRecovery && ++recoveryCount_ > kRecoveryLimit) GiveUp(onDone);
        else commonInterface_.UpdateResourceVersions(() => onDone(type, this));

        void Retry(string reason)
        {
            Log.Error(dna.LogChannel.kAPINetwork, reason);
            retryCount_--;
            Run(onDone);
        }
    }

    string Describe(string what) => $"{what}{param.error ?? $"status {param.Status}"}\n url : {param.url}\n requestId : {RequestId}\n";
}
