namespace state;

/// <summary>What single plays have changed before the server has confirmed them: lives taken, results, the unsent play.</summary>
public partial class SoloPlayData
{
    readonly rna.SoloPlayData data_ = new();

    public dna.SoloPlayData GetData() => data_.LoadData();
    public void SetData(dna.SoloPlayData info) => data_.SaveData(info);
    public void ResetData() => SetData(new());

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
}
