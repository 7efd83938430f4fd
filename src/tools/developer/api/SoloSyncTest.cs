using apinetwork;
using apinetwork.enums;
using Zarvo.Engine;
using static state.Single;

namespace sample.apitest;

/// <summary>
/// Clears stages with made-up results, and publishes and fetches replays. Every flow calls back, even when it fails, unless a fatal
/// error restarts the program.
/// </summary>
public sealed class SoloSyncTest
{
    public const string kStageUploadPathBase = "replay/solo/stage/", kTourStageUploadPathBase = "replay/tour/";

    const int kShots = 2, kPoints = 100;

    static state.Single Single => ActiveSession.System.single;

    /// <summary>Clears stages of the next open area until it is cleared or a play fails.</summary>
    public void ClearArea(Action<int>? onDone) => ClearAreaLoop(GetNextAreaId(), onDone);

    public void ClearAreaLoop(int areaId, Action<int>? onDone)
    {
        if (Single.SelectStageInfo == null || Single.CanPlayStart()) Play();
        else ActiveSession.User.FullrecoverLife(success =>
        {
            if (success) Play();
            else onDone?.Invoke(areaId);
        });

        void Play() => ClearNextStage(info =>
        {
            if (info != Single.PlayResultInfo || GetNextAreaId() != areaId) onDone?.Invoke(areaId);
            else ClearAreaLoop(areaId, onDone);
        }, resultEndPrev: true);
    }

    /// <param name="onDone">Gets the session's result; one of its own when the server refused; null when no play could start.</param>
    /// <param name="resultEndPrev">Whether the result is closed before the callback, not after it.</param>
    public void ClearNextStage(Action<ResultInfo?>? onDone, bool resultEndPrev)
    {
        if (Single.PlayResultInfo.state != ResultState.eNoPlay)
        {
            Log.Error($"stateSingle.ResultInfoState Error : {Single.PlayResultInfo.state}");
            onDone?.Invoke(null);
            return;
        }
        Single.SetTourStageIdList([1, 3]);
        var records = Enumerable.Range(1, 3)
            .Select(id => new SoloStageInfo { stageId = id, stageBestShot = id, spMovieUploadDatetime = ActiveSession.Now });
        Single.SetWorldRecordInfo(new() { [1] = 12, [2] = 10 }, [.. records]);

        // The stage is selected first: the lives are compared with its cost.
        var areaId = GetNextAreaId();
        var courseId = GetNextCourseId(areaId);
        if (GetNextStageInfo(areaId, courseId) is not { } stage || !Single.CanPlayStart())
        {
            Log.Warning("can not play start");
            onDone?.Invoke(null);
            return;
        }
        Log.Info($"areaId : {areaId}");
        Log.Info($"courseId : {courseId}");
        Log.Info($"stageId : {stage.mSoloStage.soloStageId}");

        Single.PlayStart(stage);
        if (Single.PlayResultInfo.state == ResultState.ePlayStart) Single.PlayEnd(MakeUpResult(stage));
        if (Single.PlayResultInfo.state != ResultState.ePlayEnd)
        {
            Log.Error($"stateSingle.resultState Error : {Single.PlayResultInfo.state}");
            onDone?.Invoke(null);
            return;
        }
        Single.RequestSyncResultData(info =>
        {
            Log.Info("Finish ClearNextStage");
            CallBackClearNextStage(onDone, info, resultEndPrev);
        }, Fail, onMaintenance: Fail);

        void Fail()
        {
            Log.Error("Fail ClearNextStage");
            CallBackClearNextStage(onDone, new() { networkInfo = Single.GetPlayInfo() }, resultEndPrev);
        }
    }

    /// <summary>Selects the open area of the lowest level; 0 without one.</summary>
    public int GetNextAreaId()
    {
        var area = Single.GetAreaInfo().Where(info => info.state == AreaState.eOpen).MinBy(info => info.mSoloArea.level);
        Single.SetSelectAreaInfo(area, skipSelect: false);
        return area?.mSoloArea.soloAreaId ?? 0;
    }

    /// <summary>Selects the last course that is not locked; 0 without one.</summary>
    public int GetNextCourseId(int areaId)
    {
        var course = Single.GetCourseInfo(areaId).infoList.Where(info => info.state != CourseState.eLock).MaxBy(info => info.mSoloCourse.orderNo);
        Single.SetSelectCourseInfo(course);
        return course?.mSoloCourse.soloCourseId ?? 0;
    }

    /// <summary>Selects the last stage that is not locked.</summary>
    public SingleStageInfo? GetNextStageInfo(int areaId, int courseId)
    {
        var stages = Single.GetStageInfo(areaId, courseId).infoList;
        if (stages?.Where(info => info.state != StageState.eLock).MaxBy(info => info.mSoloStage.orderNo) is not { } stage) return null;
        Single.SetStageListInSelectCourse(stages);
        Single.SetSelectStageInfo(stage);
        return stage;
    }

    public void CallBackClearNextStage(Action<ResultInfo?>? onDone, ResultInfo info, bool resultEndPrev)
    {
        if (onDone == null) return;
        if (resultEndPrev) Single.ResultEnd();
        onDone(info);
        if (!resultEndPrev) Single.ResultEnd();
    }

    public void PublishReplayDataWithSoloStageId(int soloStageId, Action<bool>? onDone) => PublishReplayData(SoloReplayPath(soloStageId), onDone);

    public void PublishReplayDataWithTourStageId(int tourId, int tourStageId, int day, Action<bool>? onDone)
    {
        var path = $"{kTourStageUploadPathBase}{tourId}/{state.User.GetUserId()}/{tourStageId}_{day}.bytes";
        Log.Info($"@@@ tour stage id @@@: {path}");
        PublishReplayData(path, onDone);
    }

    /// <summary>Has the server copy a replay into the development storage.</summary>
    public void PublishReplayData(string path, Action<bool>? onDone)
    {
        APIDebugGcsBlobPublishRequest request = new() { path = path };
        Log.Info($"{request}");
        new APIDebugGcsBlobPublish().Send(request, _ => onDone?.Invoke(true), _ => onDone?.Invoke(false));
    }

    public void DownloadReplayData(int soloStageId, Action<byte[]?>? onDone) =>
        apinetwork.Downloader.RequestDownload(ToolSupport.StorageAddress + SoloReplayPath(soloStageId), bytes => onDone?.Invoke(bytes));

    static string SoloReplayPath(int soloStageId) => $"{kStageUploadPathBase}{state.User.GetUserId()}/{soloStageId}_1.bytes";

    /// <summary>Makes up a result with all that the server checks: time, character, and details that add up to the points.</summary>
    static dna.ingame.Result MakeUpResult(SingleStageInfo stage) => new()
    {
        placementStageId = stage.mSoloStage.soloStageId, shotCount = kShots, technicalPoint = new(kPoints), clearFlg = true,
        resultType = PlayResultType.eSuccess, playDateTime = Single.GetPlayInfo()!.playDateTime, charaId = ActiveSession.User.PlayCharacterId,
        technicalPointInfos = [new() { technicalPointId = 1, achieveNum = 1, score = new(kPoints) }],
    };
}
