using apinetwork;
using apinetwork.enums;
using static apinetwork.enums.StatusDefines;
using static apinetwork.enums.StatusDefines.StatusCodeType;

namespace com.data;

// A finished play is on the disk before it is posted, and leaves only when the server has taken it or refused it for good. The server
// knows a play by its stage and time, so one that is sent again after a lost answer or a crash counts once. Plays go oldest first,
// since each may open the stage of the next.

/// <summary>Sends the plays of the outbox to the server. Make one for each request.</summary>
public sealed class SoloResultStore
{
    public enum ResultType { Success, Error, Maintenance }

    /// <summary>A play with its replay.</summary>
    public sealed class PlayInfo
    {
        public SoloPlayDataInfo playData = new();
        public byte[]? replayData;
    }

    /// <summary>How a request ended.</summary>
    public sealed class ResultInfo
    {
        public ResultType resultType;
        /// <summary>The answer for the play that was posted last; only on success.</summary>
        public APISoloPlayDataSaveResponse? response;
        public int status;
    }

    /// <summary>Called once when the request ends, unless a fatal error restarts the program.</summary>
    public Action<ResultInfo>? OnDone { get; set; }

    /// <summary>Sends all that the outbox holds.</summary>
    public static void RequestSync(bool maintenanceFunctionToHome, Action<ResultType>? onDone) =>
        new SoloResultStore { OnDone = result => onDone?.Invoke(result.resultType) }.Flush(maintenanceFunctionToHome);

    public static void RequestSync(PlayInfo info, bool maintenanceFunctionToHome, Action<ResultType>? onDone) =>
        new SoloResultStore { OnDone = result => onDone?.Invoke(result.resultType) }.Request(info, maintenanceFunctionToHome);

    /// <summary>The oldest play of the outbox.</summary>
    public static PlayInfo? LoadPlayData() => SoloOutbox.Load().FirstOrDefault();

    /// <summary>Puts a play into the outbox. From then on the next start does not offer to resume it.</summary>
    /// <param name="forceSave">Whether it replaces a copy of itself that is there.</param>
    public static void SavePlayData(PlayInfo info, bool forceSave) => RunningPlay.HandOn(info, forceSave);

    /// <summary>Empties the outbox and forgets the lives that the device counted by itself.</summary>
    public static void ResetData()
    {
        ActiveSession.SoloPlayData.ResetData();
        ActiveSession.User.RequestLifeUpdate();
    }

    /// <summary>Whether a result that failed with this status may succeed later, if need be after an update of the program.</summary>
    public static bool IsTemporary(int status) => (StatusCodeType)status is MAINTENANCE_ALL or MAINTENANCE_FUNCTION or INVALID_TOKEN
        or SESSION_TIMEOUT or EXECUTED_TOKEN or UN_AUTHORIZED or LANGUAGE_VERSION_OLD or MASTER_DATA_VERSION_OLD or NETWORK_ERROR
        or APP_UPDATE_REQUIRED;

    /// <summary>Stores a play that has just ended and posts it, after any older ones. Its caller has dealt with its replay.</summary>
    public void Request(PlayInfo info, bool maintenanceFunctionToHome)
    {
        SavePlayData(info, forceSave: true);
        SendOldest(info, maintenanceFunctionToHome, null);
    }

    /// <summary>Posts the plays of the outbox until it is empty or one fails.</summary>
    public void Flush(bool maintenanceFunctionToHome) => SendOldest(null, maintenanceFunctionToHome, null);

    public void WriteResponseData(APISoloPlayDataSaveResponse response)
    {
        var rows = response.iUserResultInfo;
        UserRows.Write(
            response.iUserStatus, rows?.iUserSoloAreaResult, rows?.iUserSoloCourseResult, rows?.iUserSoloStageResult, rows?.iUserMoney,
            rows?.iUserMoneyOsSpecific, rows?.iUserCharacterList, rows?.iUserItemList);
    }

    public void FinishRequest(ResultInfo result) => OnDone?.Invoke(result);

    void SendOldest(PlayInfo? fresh, bool toHome, APISoloPlayDataSaveResponse? lastResponse)
    {
        // When another flush was quicker, the fresh play is posted all the same: its caller needs an answer.
        if ((LoadPlayData() ?? fresh) is not { playData: var play } info)
        {
            FinishRequest(new() { resultType = ResultType.Success, response = lastResponse });
            return;
        }
        var isFresh = fresh != null && SoloOutbox.IsSame(play, fresh.playData);
        if (isFresh || play.replayUploadFlag || info.replayData == null || play.playResultType != (int)PlayResultType.eSuccess) Post();
        else new ReplayStore().RequestSingleReplayUpload(play, info.replayData, isUploaded =>
        {
            play.replayUploadFlag = isUploaded;
            Post();
        });

        void Post()
        {
            var api = new APISoloPlayDataSave { OnFatalError = status => CheckResetData(play, status) };
            api.Listen(response =>
            {
                WriteResponseData(response);
                SoloOutbox.Remove([play]);
                if (isFresh)
                {
                    SendOldest(null, toHome, response);
                    return;
                }
                // The lists were built without this play. For a fresh one the result screens clear them when they are done.
                ActiveSession.System.single.ClearLists();
                SendOldest(fresh, toHome, response);
            }, status => OnError(play, status));
            api.RequestAPI(new() { savePlayDataInfo = play }, toHome, isErrorRecoveryRequest: false);
        }
    }

    void OnError(SoloPlayDataInfo play, int status)
    {
        if (status == (int)SOLO_SAVE_LIFE_SHORTAGE) SoloOutbox.Redate([play], _ => ActiveSession.Now);
        CheckResetData(play, status);
        var isMaintenance = (StatusCodeType)status is MAINTENANCE_ALL or MAINTENANCE_FUNCTION;
        FinishRequest(new() { resultType = isMaintenance ? ResultType.Maintenance : ResultType.Error, status = status });
    }

    /// <summary>Drops a play that the server will never take, so that it cannot block the others.</summary>
    static void CheckResetData(SoloPlayDataInfo play, int status)
    {
        if (!IsTemporary(status) && status != (int)SOLO_SAVE_LIFE_SHORTAGE) SoloOutbox.Remove([play]);
    }
}
