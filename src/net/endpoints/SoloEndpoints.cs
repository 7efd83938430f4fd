using kx.gameplay.apinetwork;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static kx.gameplay.apinetwork.TokenControlType;

namespace apinetwork;

/// <summary>Saves one finished solo play and returns what it earned.</summary>
/// <remarks>Without a connection it reports an error instead of going again after the popup: the play waits in the outbox.</remarks>
public sealed class APISoloPlayDataSave() : Endpoint<APISoloPlayDataSaveRequest, APISoloPlayDataSaveResponse>(
    Define.kAPISoloPlayDataSave, Validate, Error(SOLO_SAVE_LIFE_SHORTAGE), Error(NETWORK_ERROR))
{
    public void RequestAPI(APISoloPlayDataSaveRequest request, bool maintenanceFunctionToHome, bool isErrorRecoveryRequest) =>
        Start(request, isErrorRecoveryRequest, maintenanceFunctionToHome ? [MaintenanceLeadsHome] : []);
}

/// <summary>Saves several kept plays at once; the server may refuse some of them.</summary>
public sealed class APISoloPlayDataSync() : Endpoint<APISoloPlayDataSyncRequest, APISoloPlayDataSyncResponse>(
    Define.kAPISoloPlayDataSync, Validate);

/// <summary>Pays gems for a continue and writes the money rows.</summary>
public sealed class APISoloIngameContinue() : Endpoint<APISoloIngameContinueRequest, APISoloIngameContinueResponse>(
    Define.kAPISoloIngameContinue, Validate, NeedsGems(GEM_SHORTAGE_ERROR), Fatal(GEM_COUNT_MISMATCH), MaintenanceLeadsHome)
{
    /// <summary>Runs before every attempt with its token, by which <see cref="APISoloIngameContinueCheck"/> finds the payment.</summary>
    public Action<string>? OnSending { get; set; }

    public override byte[]? PackRequest(RequestBase request)
    {
        OnSending?.Invoke(request.common?.token ?? "");
        return base.PackRequest(request);
    }

    protected override void Apply(APISoloIngameContinueResponse response) =>
        UserRows.Write(response.iUserMoneyOsSpecific, response.iUserMoney);
}

/// <summary>Asks whether a paid continue took effect.</summary>
public sealed class APISoloIngameContinueCheck() : Endpoint<APISoloIngameContinueCheckRequest, APISoloIngameContinueCheckResponse>(
    Define.kAPISoloIngameContinueCheck, None, MaintenanceLeadsHome);

/// <summary>Unlocks a stage for gems.</summary>
public sealed class APISoloStageUnlock() : Endpoint<APISoloStageUnlockRequest, APISoloStageUnlockResponse>(
    Define.kAPISoloStageUnlock, Validate, NeedsGems(GEM_SHORTAGE_ERROR), Fatal(GEM_COUNT_MISMATCH), Error(SOLO_STAGE_CAN_NOT_UNLOCK),
    Error(SOLO_STAGE_UNLOCK_ALREADY), Error(SOLO_STAGE_DOES_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Asks where to upload the replay of a solo play. It is silent about a lost connection, which the save that follows reports.</summary>
public sealed class APISoloReplayUploadUrlGet() : Endpoint<APISoloReplayUploadUrlGetRequest, APISoloReplayUploadUrlGetResponse>(
    Define.kAPISoloReplayUploadUrlGet, None, Error(SOLO_STAGE_DOES_NOT_EXIST), Quiet(SOLO_STAGE_REPLAY_CAN_NOT_UPLOAD),
    Quiet(MAINTENANCE_FUNCTION), Quiet(NETWORK_ERROR));

/// <summary>Reads a player's best plays on one course.</summary>
public sealed class APISoloScoreBoardGet() : Endpoint<APISoloScoreBoardGetRequest, APISoloScoreBoardGetResponse>(
    Define.kAPISoloScoreBoardGet, None, Fatal(USER_NOT_EXISTS), Error(SOLO_COURSE_DOES_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Reads the player's rank on each course of an area.</summary>
public sealed class APISoloCourseRankingListGet() : Endpoint<APISoloCourseRankingListGetRequest, APISoloCourseRankingListGetResponse>(
    Define.kAPISoloCourseRankingListGet, None, Error(SOLO_AREA_DOES_NOT_EXIST), MaintenanceLeadsHome);

/// <summary>Reads the showcase replays of a stage.</summary>
public sealed class APISoloSuperPlayListGet() : Endpoint<APISoloSuperPlayListGetRequest, APISoloSuperPlayListGetResponse>(
    Define.kAPISoloSuperPlayListGet, Validate, MaintenanceLeadsHome);

/// <summary>Counts one viewing of a replay.</summary>
public sealed class APIReplayViewCountIncrement() : Endpoint<APIReplayViewCountIncrementRequest, APIReplayViewCountIncrementResponse>(
    Define.kAPIReplayViewCountIncrement, Validate);

/// <summary>Reports a replay that failed to play.</summary>
public sealed class APIReplayErrorLogSave() : Endpoint<APIReplayErrorLogSaveRequest, APIReplayErrorLogSaveResponse>(
    Define.kAPIReplayErrorLogSave, Validate)
{
    public Action<APIReplayErrorLogSaveResponse?>? OnDone { get; set; }

    /// <summary>Calls <see cref="OnDone"/>; for callers that bind it as their success callback.</summary>
    public void FinishAPI(HttpParam param) => OnDone?.Invoke(param.responseParam as APIReplayErrorLogSaveResponse);
}
