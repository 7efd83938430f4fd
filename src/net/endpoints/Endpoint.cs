using com.error;
using kx.gameplay.apinetwork;
using static apinetwork.enums.StatusDefines;

namespace apinetwork;

/// <summary>
/// One path of the game server: how its requests are queued and how its status codes are treated. Creating one has no side effects, so the
/// server reads path and token type from the same classes.
/// </summary>
public abstract class Endpoint(string path, TokenControlType tokenControl) : PackInterface
{
    [Flags]
    protected enum Traits
    {
        /// <summary>The server does not compare the client's versions.</summary>
        SkipsVersionCheck = 1,
        /// <summary>See <see cref="HttpParam.isPartOfLogin"/>.</summary>
        PartOfLogin = 2,
        SkipsOnlineCheck = 4,
        NeedsNoSession = SkipsOnlineCheck | SkipsVersionCheck,
        UpdatesVersions = PartOfLogin | SkipsVersionCheck,
    }

    /// <summary>An entry that an endpoint adds to the default status mapping, or replaces in it.</summary>
    protected readonly record struct StatusEntry(StatusCodeType Code, ErrorStatus Status);

    public string kApiPath_ => path;
    public TokenControlType TokenControl => tokenControl;

    /// <summary>A maintenance of this function sends the player home, and the popup shows there.</summary>
    protected static StatusEntry MaintenanceLeadsHome =>
        new(StatusCodeType.MAINTENANCE_FUNCTION, new(false, Options.MaintenanceFunction | Options.MaintenanceFunctionAfterTransitionHandling));

    /// <summary>Answers the code with a popup, then restarts the program.</summary>
    protected static StatusEntry Fatal(StatusCodeType code) => new(code, new(true));
    /// <summary>Answers the code with a popup, then calls the error callback.</summary>
    protected static StatusEntry Error(StatusCodeType code) => new(code, new(false));
    /// <summary>Answers the code by calling the error callback, without a popup.</summary>
    protected static StatusEntry Quiet(StatusCodeType code) => new(code, new(false, Options.SuppressAPIErrorPopup));
    /// <summary>Answers the code with a popup, calls the error callback, then opens the gem popup.</summary>
    protected static StatusEntry NeedsGems(StatusCodeType code) => new(code, new(false, Options.OpenGemPopup));

    /// <summary>Lets the table of that name read an answer. Null when this program has no such table.</summary>
    protected static ResponseBase? UnPackTable(string? tableName, byte[] bytes, string messageWithoutName)
    {
        Morsk.Assert(tableName != null, messageWithoutName);
        return database.Manager.GetInstance().GetDBDataDynamic(tableName)?.DeserializeNetworkData(bytes);
    }
}

/// <summary>An endpoint with its two messages. Make one for each call; it may be dropped once it has sent.</summary>
public abstract class Endpoint<TRequest, TResponse> : Endpoint where TRequest : RequestBase where TResponse : ResponseBase
{
    readonly Traits traits;
    readonly StatusEntry[] entries;
    HttpParam? latest;

    protected Endpoint(string path, TokenControlType tokenControl, params StatusEntry[] entries) : this(path, tokenControl, 0, entries) { }

    protected Endpoint(string path, TokenControlType tokenControl, Traits traits, params StatusEntry[] entries) : base(path, tokenControl)
    {
        this.traits = traits;
        this.entries = entries;
    }

    /// <summary>The id of the latest request; 0 before the first.</summary>
    public uint requestId_ => latest?.requestId ?? 0;

    protected TRequest? LatestRequest => latest?.requestParam as TRequest;

    /// <summary>Sends a request whose outcome goes to the callbacks that are set.</summary>
    public void RequestAPI(TRequest request, bool isErrorRecoveryRequest = false) => Start(request, isErrorRecoveryRequest, []);

    /// <summary>Sets the callbacks and sends. See <see cref="Listen"/>.</summary>
    public void Send(TRequest request, Action<TResponse>? onSuccess, Action<int>? onError = null)
    {
        Listen(onSuccess, onError);
        RequestAPI(request);
    }

    /// <summary>Sets callbacks that take the typed answer and the status code. Offline there is no answer, which counts as a network error.</summary>
    public void Listen(Action<TResponse>? onSuccess, Action<int>? onError)
    {
        OnError = onError;
        OnSuccess = param =>
        {
            if (param.responseParam is TResponse response) onSuccess?.Invoke(response);
            else onError?.Invoke(HttpParam.NETWORK_ERROR);
        };
    }

    /// <summary>Cancels the latest request, if there is one.</summary>
    public void CancelAPI()
    {
        if (latest != null) Manager.GetInstance().CancelRequest(latest);
    }

    public override byte[]? PackRequest(RequestBase request) => PackRequest<TRequest>((TRequest)request);
    public override ResponseBase? UnPackResponse(byte[] bytes) => UnPackResponse<TResponse>(bytes);

    protected void Start(TRequest request, bool isErrorRecoveryRequest, StatusEntry[] moreEntries)
    {
        Check(request);
        var mapping = HttpParam.GetDefaultMapping();
        foreach (var (code, status) in entries.Concat(moreEntries)) mapping[(int)code] = status;
        latest = new()
        {
            url = Define.createApiUrl(kApiPath_),
            requestParam = request,
            statusCodeMapping = mapping,
            tokenControlType = TokenControl,
            isErrorRecoveryRequest = isErrorRecoveryRequest,
            skipOnlineCheck = traits.HasFlag(Traits.SkipsOnlineCheck),
            isPartOfLogin = traits.HasFlag(Traits.PartOfLogin),
            versionCheckFlg = !traits.HasFlag(Traits.SkipsVersionCheck),
        };
        Manager.GetInstance().RequestHttpAPI(latest, this);
    }

    /// <summary>Throws for a request that must not be sent.</summary>
    protected virtual void Check(TRequest request) { }

    /// <summary>Takes over what an answer changes, before the caller hears of it.</summary>
    protected virtual void Apply(TResponse response) { }

    protected sealed override void OnSuccessRequestAPI(HttpParam param)
    {
        if (param.responseParam is TResponse response) Apply(response);
    }
}
