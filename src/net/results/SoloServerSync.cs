using apinetwork;
using apinetwork.logic;
using apinetwork.rules;
using database.table;

namespace com.data;

/// <summary>Records plays made without the server, so that the lists show their results, and sends them later.</summary>
public sealed class SoloServerSync
{
    readonly SoloPlayDataUpdate _updater = new();

    /// <summary>False for a play without a stage. The ids of a cleared course and area are 0 when there is none.</summary>
    public bool SavePlayData(SoloPlayDataInfo? play, state.Single.StageInAreaInfo? context, int clearCourseId, int clearAreaId)
    {
        if (play is not { soloStageId: > 0 and var stageId })
        {
            Zarvo.Engine.Log.Error("SavePlayData Error:");
            return false;
        }
        var data = ActiveSession.SoloPlayData.GetData();
        data.playdataList.Add(play);
        if (clearCourseId != 0) data.clearCourseIdList.Add(clearCourseId);
        if (clearAreaId != 0) data.clearAreaIdList.Add(clearAreaId);

        var latest = data.latestStageList.Find(entry => entry.stageId == stageId)
            ?? new() { stageId = stageId, courseId = context?.courseId ?? 0, areaId = context?.areaId ?? 0 };
        latest.shotCount = SoloStageStore.FewerShots(latest.shotCount, play.shotCount);
        latest.technicalPoint = Math.Max(latest.technicalPoint, Integer.FromRaw(play.technicalPoint).GetComposite());
        latest.firstClear = IsFirstClearStage(stageId);
        var stage = context?.infoList?.Find(info => info.mSoloStage.soloStageId == stageId)?.mSoloStage;
        latest.defaultBestShotClear |= stage != null && SoloRules.Stars(stage, latest.shotCount) > 1;
        data.latestStageList.Remove(latest);
        data.latestStageList.Add(latest);
        ActiveSession.SoloPlayData.SetData(data);
        return true;
    }

    /// <summary>Whether the server does not know the stage as cleared.</summary>
    public bool IsFirstClearStage(int soloStageId) =>
        !SoloRules.IsCleared(IUserSoloStageResultData.GetIUserSoloStageResultData().GetDNAInfo(soloStageId));

    public bool NeedSyncServer() => _updater.IsSyncPlayData();

    /// <summary>False, and no report, when there is nothing to send. The answer is null when the request failed.</summary>
    public bool SyncServer(Action<APISoloPlayDataSyncResponse?>? onDone)
    {
        if (!NeedSyncServer()) return false;
        _updater.SyncPlayData(response => onDone?.Invoke(response));
        return true;
    }
}
