using apinetwork;
using apinetwork.enums;
using dna.localdata;

namespace com.data.tour;

/// <summary>Which stage of which tour day a result belongs to.</summary>
public struct TourResultData
{
    public int tourId, tourStageId, tourDates;
    public bool clearFlag;
}

/// <summary>Sends the result of a tour stage. It stays on the disk until the server has taken it or refused it for good.</summary>
public sealed class Result : Component
{
    // Several screens have a store of their own, so none keeps the record.
    static rna.localdata.TourResult Save => new();

    public void SaveInGameResult(dna.ingame.Result? result, TourResultData data, Action? onSuccess,
        Action<int>? onFailed, bool maintenanceFunctionToHome)
    {
        if (result != null) StageResultSave(CreateTourResult(result, data), onSuccess, onFailed, maintenanceFunctionToHome);
    }

    /// <summary>Sends the stored result again. Without one nothing is reported.</summary>
    public void SaveInGameResultFromLocalData(Action? onSuccess, Action<int>? onFailed, bool maintenanceFunctionToHome)
    {
        if (HasLocalData()) StageResultSave(Save.LoadData(), onSuccess, onFailed, maintenanceFunctionToHome);
    }

    /// <summary>Stores a result, with its points still masked. From then on the next start resends it instead of resuming the game.</summary>
    public TourResult CreateTourResult(dna.ingame.Result result, TourResultData data)
    {
        var record = new TourResult
        {
            clearFlag = data.clearFlag,
            tourId = data.tourId,
            tourStageId = data.tourStageId,
            tourDates = data.tourDates,
            charaId = result.charaId,
            shotCount = result.shotCount,
            technicalPoint = result.technicalPoint.GetRaw(),
            playResultType = (int)result.resultType,
            gameVersion = result.gameVersion ?? "",
            replayData = result.replayData,
            technicalPointDetailList = PlayDetails.TechnicalPoints(result),
            inGameDetailList = PlayDetails.Counters(result),
        };
        RunningPlay.HandOn(record);
        return record;
    }

    /// <summary>Uploads the replay of a cleared stage, then posts the result whether or not that worked.</summary>
    public void StageResultSave(TourResult record, Action? onSuccess, Action<int>? onFailed, bool maintenanceFunctionToHome)
    {
        if (!record.clearFlag) Post(false);
        else new ReplayStore().RequestTourReplayUpload(
            new() { tourId = record.tourId, tourStageId = record.tourStageId, tourDates = record.tourDates, charaId = record.charaId },
            record.replayData, Post);

        void Post(bool isUploaded) => SaveTourStageResult(isUploaded, record, onSuccess, onFailed, maintenanceFunctionToHome);
    }

    public void SaveTourStageResult(bool replayUploaded, TourResult record, Action? onSuccess, Action<int>? onFailed, bool maintenanceFunctionToHome)
    {
        // The callers may go on to the next stage at once, so the record is settled before they hear.
        var api = new APITourStageResultSave { OnFatalError = CheckResetData };
        api.Listen(_ =>
        {
            ResetLocalData();
            onSuccess?.Invoke();
        }, status =>
        {
            CheckResetData(status);
            onFailed?.Invoke(status);
        });
        var play = new UserTourStagePlayDataInfo
        {
            tourStageId = record.tourStageId,
            shotCount = record.shotCount,
            technicalPoint = record.technicalPoint,
            technicalPointDetailList = record.technicalPointDetailList,
            charaId = record.charaId,
            replayUploadFlag = replayUploaded,
            playResultType = record.playResultType,
            inGameDetailList = record.inGameDetailList,
            inGameVersion = record.gameVersion,
        };
        api.RequestAPI(new() { tourId = record.tourId, tourDates = record.tourDates, playData = play }, maintenanceFunctionToHome, false);
    }

    public bool HasLocalData() => rna.OutGame.IsValidTourId(Save.LoadData().tourId);

    public void ResetLocalData() => Save.SaveData(new() { playResultType = (int)PlayResultType.eFailure });

    /// <summary>Whether a play of that tour day still counts. If not, its result is dropped.</summary>
    public bool CheckTodayTourDates(int tourDates)
    {
        if (tourDates >= ActiveSession.System.tour.TodaysTourDates) return true;
        ResetLocalData();
        RunningPlay.Forget();
        return false;
    }

    /// <summary>Drops the stored result unless it may succeed later.</summary>
    public void CheckResetData(int status)
    {
        if (!SoloResultStore.IsTemporary(status)) ResetLocalData();
    }
}
