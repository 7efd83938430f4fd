using apinetwork;

namespace state;

/// <summary>What single plays have changed before the server has confirmed them: lives taken, results, the unsent play.</summary>
public class SoloPlayData
{
    readonly rna.SoloPlayData data_ = new();

    static User user => ActiveSession.User;

    public dna.SoloPlayData GetData() => data_.LoadData();
    public void SetData(dna.SoloPlayData info) => data_.SaveData(info);
    public void ResetData() => SetData(new());

    /// <summary>Takes an additional life, or else the lives of a play; none while they are unlimited. Returns the time of the play.</summary>
    public long OfflinePlayStart(int useLife)
    {
        var now = ActiveSession.Now;
        if (user.IsLifeInfiniteMode()) return now;
        var data = GetData();
        if (user.GetAdditionalLife() > 0) data.usedAdditionalLife++;
        else data.maxLifeRecoveryTime = now + SecondsToFullAfter(useLife);
        SetData(data);
        user.RequestLifeUpdate();
        return now;
    }

    /// <summary>Gives back one life that the start of a play took; none while they are unlimited.</summary>
    public void OfflinePlayReset()
    {
        if (user.IsLifeInfiniteMode()) return;
        var data = GetData();
        if (data.usedAdditionalLife > 0) data.usedAdditionalLife--;
        else data.maxLifeRecoveryTime = SecondsToFullAfter(-1) is > 0 and var seconds ? ActiveSession.Now + seconds : 0;
        SetData(data);
        user.RequestLifeUpdate();
    }

    public void ResetMaxLifeRecoveryTime()
    {
        var data = GetData();
        data.maxLifeRecoveryTime = 0;
        SetData(data);
    }

    /// <summary>How often the unsent plays used each item, by item id.</summary>
    public Dictionary<int, int> GetOfflineUsedItem() =>
        GetData().playdataList.SelectMany(play => play.usedItemIdList ?? []).CountBy(id => id).ToDictionary();

    public dna.LatestStageData? GetOfflineLatestStageData(int stageId) => GetOfflineLatestStageData().Find(stage => stage.stageId == stageId);
    public List<dna.LatestStageData> GetOfflineLatestStageData() => GetData().latestStageList;
    public List<int> GetOfflineClearCourse() => GetData().clearCourseIdList;
    public List<int> GetOfflineClearArea() => GetData().clearAreaIdList;

    static long SecondsToFullAfter(int spentLives) =>
        Math.Max(0, user.GetMaxLifeRecoverySeconds()) + (long)spentLives * ActiveSession.Config.GetIntervalSecondForLifeRecovery();
}
