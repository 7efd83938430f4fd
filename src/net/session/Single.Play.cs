using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.data;
using database.table;
using kx.gameplay.database;

namespace state;

// A play runs: PlayStart (or SetPlayData), PlayEnd, RequestSyncResultData, the result screens, ResultEnd.
public partial class Single
{
    /// <summary>The replay whose upload was tried last.</summary>
    public byte[]? ReplayBinary { get; private set; }

    /// <summary>Whether a stage is selected and the player has the lives for it.</summary>
    public bool CanPlayStart()
    {
        ActiveSession.User.GetLifeInfo(out var life, out _);
        return SelectStageInfo is { } stage && (life >= stage.mSoloStage.useLife || ActiveSession.User.IsLifeInfiniteMode());
    }

    /// <summary>Selects the stage and takes its lives. Refused until the play before has had its <see cref="ResultEnd"/>.</summary>
    public void PlayStart(SingleStageInfo? stageInfo)
    {
        if (PlayResultInfo.state != ResultState.eNoPlay) LogError("already start play : " + PlayResultInfo.state);
        else if (stageInfo == null) LogError("stageInfo is null");
        else
        {
            SelectStageInfo = stageInfo;
            SetPlayData(SelectStageId, ActiveSession.SoloPlayData.OfflinePlayStart(stageInfo.mSoloStage.useLife));
        }
    }

    /// <summary>Records the end of the play, the results before it, and what it opens. False without a result.</summary>
    public bool PlayEnd(dna.ingame.Result? result)
    {
        if (result == null) return false;
        var isSelected = SelectCourseInfo != null && SelectStageId == result.placementStageId;
        var course = isSelected ? SelectStageInAreaInfo : GetStageInfo(result.placementStageId);
        var stage = isSelected ? SelectStageInfo : FindStage(course, result.placementStageId);

        var play = PlayResultInfo;
        play.state = ResultState.ePlayEnd;
        play.networkInfo = PlayInfoFromIngameResult(result);
        play.ingameResult = result;
        play.replayData = result.replayData;
        play.technicalPointInfos = result.technicalPointInfos?.ToList();
        play.recordInfo = new() { prevStageResult = stage?.iUserSoloStageResult, prevCourseResult = course?.courseInfo?.iUserSoloCourseResult };
        play.clearDefaultShotCount = result.shotCount <= stage?.mSoloStage.defaultStageBestShot;
        if (isSelected && stage?.state == StageState.eNext && play.networkInfo.playResultType == (int)PlayResultType.eSuccess) SetOpenInfo(stage);
        return true;
    }

    /// <summary>
    /// Sends the ended play, and first its replay unless an earlier play of the stage has more points. With as many, the server takes it only
    /// when the one that it has cannot be watched any more.
    /// </summary>
    /// <param name="onMaintenance">Runs in place of the other two. An announced maintenance also leads to another scene.</param>
    public void RequestSyncResultData(Action<ResultInfo>? onDone, Action? onFailed, Action? onMaintenance = null)
    {
        if (PlayResultInfo is not { state: ResultState.ePlayEnd, networkInfo: { } data, ingameResult: { } result, recordInfo: { } record } play)
        {
            LogError("RequestSyncPlayData Error : " + PlayResultInfo.state);
            Report(onFailed);
            return;
        }
        play.charactersBefore = Reward.GetOwnedCharacters();
        var kept = new SoloResultStore.PlayInfo { playData = data, replayData = play.replayData };
        if (kept.replayData == null || data.playResultType != (int)PlayResultType.eSuccess
            || result.technicalPoint.GetComposite() < (record.prevStageResult?.stageTechnicalPoint ?? 0)) Save();
        else
        {
            // The play must outlive a crash during the upload.
            SoloResultStore.SavePlayData(kept, forceSave: false);
            new ReplayStore().RequestSingleReplayUpload(data, kept.replayData, isUploaded =>
            {
                data.replayUploadFlag = isUploaded;
                ReplayBinary = kept.replayData;
                Save();
            });
        }

        void Save() => new SoloResultStore { OnDone = OnSaved }.Request(kept, maintenanceFunctionToHome: true);

        void OnSaved(SoloResultStore.ResultInfo saved)
        {
            play.response = saved.response;
            if (saved.resultType == SoloResultStore.ResultType.Success)
            {
                SetRecordFromResponse(data.soloStageId, record);
                if (LacksStars(play.openStageInfo)) play.openStageInfo = null;
                Report(onDone == null ? null : () => onDone(play));
            }
            else if (saved.resultType == SoloResultStore.ResultType.Error)
            {
                // A play refused for lack of lives is kept under a new time.
                play.networkInfo = SoloOutbox.Load().FindLast(info => info.playData.soloStageId == data.soloStageId)?.playData ?? data;
                Report(onFailed);
            }
            else onMaintenance?.Invoke();
        }
    }

    /// <summary>Forgets the play; the selection then shows the new results.</summary>
    public void ResultEnd()
    {
        ClearData();
        UpdateSelectData();
    }

    /// <summary>Forgets the lists and the play, except for the game's own result.</summary>
    public void ClearData()
    {
        ClearLists();
        var play = PlayResultInfo;
        play.state = ResultState.eNoPlay;
        play.networkInfo = null;
        play.response = null;
        play.recordInfo = null;
        play.openStageInfo = null;
        play.openCouseInfo = null;
        play.openAreaInfoList = null;
        play.technicalPointInfos = null;
        play.replayData = null;
        play.courseClear = false;
        play.clearDefaultShotCount = false;
    }

    /// <summary>Leaves for the example play of a stage, which returns to the given scene. False when it cannot be set up.</summary>
    public bool ExecuteModelPlay(int currentStageId, scene.IDs sceneId)
    {
        var game = ActiveSession.System.ingame_gameplay;
        if (!game.InitExampleWithSingle(currentStageId))
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "InitExampleWithSingle is failed");
            return false;
        }
        game.InitResultSceneId(sceneId);
        return kernel.SceneManager.RequestReplaceScene(scene.IDs.kTessarunvaldForExample);
    }

    static void Report(Action? action)
    {
        if (action == null) LogError("ActionUtil Error");
        action?.Invoke();
    }

    static void LogError(string message) => kx.Log.Error(dna.LogChannel.kState, message);

    void SetOpenInfo(SingleStageInfo cleared)
    {
        var play = PlayResultInfo;
        play.openStageInfo = SelectStageInAreaInfo.infoList?.Find(stage => stage.mSoloStage.orderNo == cleared.mSoloStage.orderNo + 1);
        if (play.openStageInfo != null) return;
        play.openCouseInfo = GetCourseInfo(SelectAreaId)
            .infoList.Find(course => course.mSoloCourse.orderNo == SelectCourseInfo!.mSoloCourse.orderNo + 1);
        if (play.openCouseInfo != null) return;
        play.openAreaInfoList =
            [.. GetAreaInfo().Concat(_areaStore.GetHiddenInfoList()).Where(area => area.mSoloArea.precedenceAreaId == SelectAreaId)];
    }

    /// <summary>Whether a stage stays locked although the one before it is cleared.</summary>
    bool LacksStars(SingleStageInfo? next)
    {
        var stars = IUserSoloAreaResultData.GetIUserSoloAreaResultData().GetDNAInfo(SelectAreaId)?.totalStarCount ?? 0;
        return next != null && SoloRules.IsStageLocked(next.mSoloStage, next.iUserSoloStageResult, stars, hasPrevious: false, previous: null);
    }

    /// <summary>Compares the results before the play with the rows that the server has just sent.</summary>
    void SetRecordFromResponse(int stageId, RecordInfo record)
    {
        var courseId = MSoloStageData.GetMSoloStageData().GetDNAInfo(new(stageId))?.soloCourseId ?? 0;
        var course = record.newCourseResult =
            _courseStore.GetMergedOfflineData(courseId, IUserSoloCourseResultData.GetIUserSoloCourseResultData().GetDNAInfo(courseId));
        var stage = record.newStageResult =
            _stageStore.GetMergedOfflineData(stageId, IUserSoloStageResultData.GetIUserSoloStageResultData().GetDNAInfo(stageId));

        PlayResultInfo.courseClear = SoloRules.IsCleared(course) && !SoloRules.IsCleared(record.prevCourseResult);
        record.updateCourseRecourd = SoloRules.IsCleared(course)
            && course!.courseTechnicalPoint > (record.prevCourseResult?.courseTechnicalPoint ?? 0);
        record.updateStageRecourd = SoloRules.IsCleared(stage) && stage!.stageTechnicalPoint > (record.prevStageResult?.stageTechnicalPoint ?? 0);
        // Also a play with fewer points can have changed them, by fewer strokes.
        _stageStore.Clear();
        _courseStore.Clear();
    }
}
