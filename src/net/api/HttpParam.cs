using Options = com.error.Options;

namespace kx.gameplay.apinetwork;

/// <summary>How a request uses the token, which decides its queue.</summary>
public enum TokenControlType
{
    /// <summary>A plain read; three may run at a time.</summary>
    None,
    /// <summary>May bring a token. It goes to the head of the serial queue.</summary>
    Refresh,
    /// <summary>Spends the token. It goes to the tail of the serial queue, and its body is encrypted.</summary>
    Validate,
}

/// <summary>What has to follow an answer.</summary>
public enum ErrorRecoveryType { None, Error, Retry, RetryAfterReauthentication, RetryAfterVersionUpdate, Unrecoverable }

/// <summary>How one request treats one status code.</summary>
public sealed record ErrorStatus(bool isFatalError_, Options options_ = Options.None);

/// <summary>The parameters of one request, and the results of its latest attempt.</summary>
public sealed class HttpParam
{
    public const int NETWORK_ERROR = 999999, MAINTENANCE_ALL_ERROR = 10000, MAINTENANCE_FUNCTION_ERROR = 10001;

    public TokenControlType tokenControlType;
    public string url = "";
    /// <summary>The request neither starts a log-in nor waits for one.</summary>
    public bool skipOnlineCheck;
    /// <summary>The request belongs to the log-in, so it does not wait for the one that is running.</summary>
    public bool isPartOfLogin;
    /// <summary>The request is part of a recovery from another error, so any failure of its own is unrecoverable.</summary>
    public bool isErrorRecoveryRequest;
    public bool isErrorToFatal = true;
    /// <summary>A code that is neither listed here nor recovered by the common interface is fatal.</summary>
    public Dictionary<int, ErrorStatus>? statusCodeMapping = GetDefaultMapping();
    public bool versionCheckFlg = true;
    public RequestBase? requestParam;
    public uint requestId;
    /// <summary>How often the player has been told that this request got no answer.</summary>
    public int toldFailures;
    /// <summary>The HTTP status of the latest attempt; 408 after a time-out.</summary>
    public int httpStatusCode;
    public string? error;
    public bool isFatalError;
    /// <summary>Its caller has cancelled it: it is not sent again, and nothing is reported.</summary>
    public bool isCancelled;
    public ResponseBase? responseParam;
    public PackInterface? packInterFace;

    /// <summary>The status code of the answer, or <see cref="NETWORK_ERROR"/> without one.</summary>
    public int Status => responseParam?.common?.status ?? NETWORK_ERROR;

    public static Dictionary<int, ErrorStatus> GetDefaultMapping() => new()
    {
        [NETWORK_ERROR] = new(false, Options.RetryAfterErrorPop),
        [MAINTENANCE_ALL_ERROR] = new(false, Options.MaintenanceAll),
        [MAINTENANCE_FUNCTION_ERROR] = new(false, Options.MaintenanceFunction),
    };
}
