/*
 * Passes data between API requests and the session's state system, through the overrides of
 * CommonBase. SetCommonRequest copies login and versions from that state into a request;
 * ReadCommonResponse writes token, versions and time from the answer back, then classifies a
 * failure by the recovery it needs. Reauthentication, VersionUpdate, OnError and OnFatalError
 * carry out such recoveries or hand the failure to com.error.Handler. The fields versionUpdating_
 * and loginWaiters_ hold what is in progress, and NotifyCancelledAll resets both.
 */
using apinetwork.logic;
using Korvexal.Library.Cryptography;
using kx.gameplay.apinetwork;
using kx.gameplay.language;
using static apinetwork.enums.StatusDefines;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using Services = rna.GlobalCOM.Type;

namespace apinetwork;

/// <summary>Connects the request manager to the session: fills every request, reads every answer, and runs log-ins and updates.</summary>
public sealed class Common(State.System stateSystem_) : CommonBase
{
    /// <summary>These requests finish a step of the tutorial, so they count the tutorial that is running as done.</summary>
    static readonly string[] kTutorialPaths =
    [
        Define.kAPICharacterUserCharaPurchase, Define.kAPIRouletteShopPurchase, Define.kAPIMissionRewardReceive, Define.kAPIUserProfileUpdate,
        Define.kAPITutorialProgressUpdate,
    ];

    /// <summary>
    /// True from the start of VersionUpdate until its download reports, or until
    /// NotifyCancelledAll.
    /// </summary>
    bool versionUpdating_;
    /// <summary>Everybody who waits for the running log-in; null while none runs.</summary>
    List<GameStart.GameStartCallback>? loginWaiters_;

    public static Common Create(State.System system) => new(system);

    /// <summary>
    /// Replaces the captured constructor parameter, so requests and answers handled from now on use
    /// the new session's state.
    /// </summary>
    public void SetStateSystem(State.System system) => stateSystem_ = system;
    public State.System GetStateSystem() => stateSystem_;

    public override void SetCommonRequest(string url, RequestBase request, bool versionCheckFlg)
    {
        var login = stateSystem_.userAuth.GetData();
        var language = AppText.GetLanguage();
        // The url is complete, so each path is expanded with createApiUrl before the comparison; a
        // bare path would not match.
        kernel.SceneManager.GetTutorialProgress(Array.Exists(kTutorialPaths, path => Define.createApiUrl(path) == url), out var progress);
        // An empty session id or token is sent as null, not as an empty string.
        request.common = new()
        {
            userId = login.userId,
            sessionId = login.sessionId is { Length: > 0 } session ? session : null,
            token = login.token is { Length: > 0 } token ? token : null,
            appVersion = Define.AppVersion,
            deviceId = login.deviceId,
            languageId = language,
            languageVersion = stateSystem_.langageVer.GetVersion(language),
            masterVersion = database.Manager.GetInstance().MasterVersion,
            versionCheckFlg = versionCheckFlg,
            tutorialStatus = progress,
            osType = Define.kOsType,
        };
    }

    public override ErrorRecoveryType ReadCommonResponse(HttpParam httpParam)
    {
        if (httpParam.responseParam?.common is not { } common) return ErrorRecoveryType.Unrecoverable;
        // Runs before the status check, so a failed answer also delivers its new token and version
        // numbers, which a retry or version update can then use.
        ResponseCommon(httpParam, common);
        // A request that is itself part of a recovery gets no recovery of its own; otherwise a
        // failing log-in could ask for another log-in without end.
        if (common.status != (int)SUCCESS) return httpParam.isErrorRecoveryRequest ? ErrorRecoveryType.Unrecoverable : RecoveryOf(httpParam);

        if (common.achievedMissionInfoList is { } missions) stateSystem_.mission.PushAchievedMissionInfos(missions);
        kernel.SceneManager.NotifyFinishRequestAPI(httpParam);
        return ErrorRecoveryType.None;
    }

    /// <summary>
    /// The recovery flag makes ReadCommonResponse answer Unrecoverable if this log-in is refused.
    /// </summary>
    public override void Reauthentication() => new APIUserAuth().RequestAPI(GameStart.CreateAuthRequest(), isErrorRecoveryRequest: true);

    public override bool IsVersionUpdating() => versionUpdating_;

    public override void VersionUpdate(int version, Action<bool> onDone)
    {
        versionUpdating_ = true;
        com.data.update.MasterVersion.UpdateVersion(version, success =>
        {
            // Cleared before onDone, so that whatever the callback starts no longer sees an update
            // running. Both reloads also come first, and happen after a failed update too.
            versionUpdating_ = false;
            if (kernel.COM.TryGetCOM<com.config.Manager>(Services.ConfigManager, out var config)) config.Reload();
            if (kernel.COM.TryGetCOM<com.baseurl.Manager>(Services.BaseUrl, out var baseUrls)) baseUrls.Reload();
            onDone(success);
        });
    }

    public override void UpdateResourceVersions(Action onDone)
    {
        // The result of the download is dropped: onDone runs after a failure as well, and at once
        // without a resource manager.
        if (kx.resource.Manager.GetInstance() is not { } resources) onDone();
        else resources.CheckAndDLResourceVersion(stateSystem_.serverVer.NewResourceVersionDict, _ => onDone());
    }

    public override void OnFatalError(HttpParam httpParam, Action onFatalError)
    {
        // A missing handler gives null, which counts like false: the continuation has to run here.
        // After true it is the handler's business; for APP_UPDATE_REQUIRED it does not run at all.
        if (com.error.Handler.Current?.NotifyAPIFatalError(httpParam, onFatalError) == true) return;
        kx.Log.Fatal(dna.LogChannel.kAPINetwork, "error handler not initialized");
        onFatalError();
    }

    public override void OnError(HttpParam httpParam, Action onError)
    {
        if (com.error.Handler.Current?.NotifyAPIError(httpParam, onError) == true) return;
        kx.Log.Error(dna.LogChannel.kAPINetwork, "error handler not initialized");
        onError();
    }

    /// <summary>True once in each session even with a valid login, so that every session begins with a log-in.</summary>
    public override bool IsNeedSetOnline() =>
        stateSystem_.userAuth is var auth && (auth.IsNeedRegistUser() || auth.IsNeedAuthUser() || auth.IsNeedTokenUpdate());

    public override bool IsSettingOnline() => loginWaiters_ != null;
    /// <summary>
    /// The log-in's status is discarded, so onDone says only that the attempt has ended.
    /// </summary>
    public override void SetOnline(SetOnlineFinish onDone) => new GameStart().GameStartCheck(_ => onDone());

    public override void NotifyCancelledAll()
    {
        versionUpdating_ = false;
        // The waiters are dropped without being called. ShareLogin recognises the abandoned log-in
        // by its list when that reports later.
        loginWaiters_ = null;
    }

    public override IEncript GetEncript() => Define.GetEncript();

    /// <summary>Starts a log-in unless one is running: two at a time would register two players.</summary>
    /// <param name="start">Runs the log-in, and reports its end to the callback it is given.</param>
    internal void ShareLogin(GameStart.GameStartCallback callback, Action<GameStart.GameStartCallback> start)
    {
        if (loginWaiters_ != null)
        {
            loginWaiters_.Add(callback);
            return;
        }
        // Set before start runs, because the log-in may report before start returns. The list also
        // serves as the identity of this log-in.
        var waiters = loginWaiters_ = [callback];
        start(status =>
        {
            // After a cancel the field is null or holds the list of a newer log-in, whose waiters
            // must not get this old result.
            if (loginWaiters_ != waiters) return;
            // Cleared before the loop: a waiter that asks for a log-in again then starts a new
            // one, instead of adding to the list being enumerated, which would throw.
            loginWaiters_ = null;
            foreach (var waiter in waiters) waiter(status);
        });
    }

    /// <summary>
    /// The named codes are matched before the request's own mapping. SESSION_TIMEOUT, for example,
    /// leads to a new log-in even where the mapping calls it fatal.
    /// </summary>
    static ErrorRecoveryType RecoveryOf(HttpParam param) => (StatusCodeType)param.Status switch
    {
        MAINTENANCE_ALL or MAINTENANCE_FUNCTION => ErrorRecoveryType.Error,
        INVALID_TOKEN or EXECUTED_TOKEN => ErrorRecoveryType.Retry,
        SESSION_TIMEOUT or UN_AUTHORIZED => ErrorRecoveryType.RetryAfterReauthentication,
        LANGUAGE_VERSION_OLD or MASTER_DATA_VERSION_OLD => ErrorRecoveryType.RetryAfterVersionUpdate,
        _ when param.statusCodeMapping is null || param.statusCodeMapping.GetValueOrDefault(param.Status) is { isFatalError_: false } =>
            ErrorRecoveryType.Error,
        _ => ErrorRecoveryType.Unrecoverable,
    };

    /// <summary>Takes over token, versions and time. What an answer leaves empty or 0 keeps its known value.</summary>
    void ResponseCommon(HttpParam param, CommonResponse common)
    {
        var login = stateSystem_.userAuth.GetData();
        var versions = stateSystem_.serverVer;
        // With TokenControlType.None a token in the answer is ignored, and an unchanged one is not
        // stored again.
        if (param.tokenControlType != TokenControlType.None && common.token is { Length: > 0 } token && login.token != token)
        {
            login.token = token;
            stateSystem_.userAuth.SetData(login);
        }
        // Only notes the number the server announced; nothing is downloaded here.
        if (common.latestMasterVersion > 0) (versions.NewServerVersion ??= new()).masterVersion = common.latestMasterVersion;
        if (common.latestLanguageVersion > 0) AppText.NewVersion = common.latestLanguageVersion;
        // OfType skips null entries. If a group path comes twice, with versions 3 and then 4,
        // version 4 stays.
        foreach (var group in common.resourceBaseInfoList?.OfType<ResourceInfo>() ?? [])
        {
            versions.NewResourceVersionDict ??= [];
            versions.NewResourceVersionDict[group.resourceGroupPath] = new() { path = group.resourceGroupPath, version = group.resourceVersion };
        }
        if (common.responseDatetime > 0) kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(common.responseDatetime);
    }
}
