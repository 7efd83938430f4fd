using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using database.table;
using dna.database;
using dna.localdata;
using kx.gameplay.database;
using static state.Single;

namespace com.data;

/// <summary>The areas of the world map with the player's results and locks. The lists stay as they were built until <see cref="Clear"/>.</summary>
public sealed class SoloAreaStore
{
    readonly rna.localdata.SingleAreaStatus _rnaSingleAreaStatus = new();
    List<SingleAreaInfo>? _infoList;
    List<SingleAreaInfo> _hiddenList = [];
    Dictionary<int, SoloAreaRelation>? _relationDic;

    public bool IsLoaded => _infoList != null;
    /// <summary>The areas that hold a stage of the current tour; takes effect when the list is next built.</summary>
    public List<int>? TourAreaIdList { get; set; }

    public static int GetMotifId(int areaId) =>
        MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(areaId))?.stageMotifId ?? (int)dna.Map.kDefaultMotifId;

    /// <summary>The music of the area's menus.</summary>
    public static string GetBGM(int areaId) =>
        SoloStageStore.GetMotifWithMusic(GetMotifId(areaId))?.outgameBgmPath is { Length: > 0 } path ? path : SoloStageStore.kDefaultBGM;

    public void Load() => GetSoloAreaRelationDic();

    public void Clear()
    {
        _infoList = null;
        _hiddenList = [];
        _relationDic = null;
    }

    /// <summary>A new list of the visible areas, by id.</summary>
    public List<SingleAreaInfo> GetInfoList() => [.. Build()];

    public List<SingleAreaInfo> GetHiddenInfoList()
    {
        Build();
        return _hiddenList;
    }

    /// <summary>The normal and the extra area of each group of visible areas.</summary>
    public Dictionary<int, SoloAreaRelation> GetSoloAreaRelationDic() => _relationDic ??= Build()
        .Where(info => info.mSoloArea.areaGroupId != 0).GroupBy(info => info.mSoloArea.areaGroupId)
        .ToDictionary(group => group.Key, group => new SoloAreaRelation
        {
            normalAreaInfo = group.LastOrDefault(info => info.mSoloArea.areaType == (int)SoloAreaType.eNormalArea),
            extraAreaInfo = group.LastOrDefault(info => info.mSoloArea.areaType != (int)SoloAreaType.eNormalArea),
        });

    /// <summary>The area that was selected last, in this run or an earlier one.</summary>
    public SingleAreaInfo? GetSelectAreaInfo() => Find(LoadStatusFromLocal().areaId);

    /// <summary>Remembers an area as selected, after which it is no longer new.</summary>
    public void Selected(int areaId)
    {
        if (Find(areaId) is not { } info)
        {
            Zarvo.Engine.Log.Error("areaInfo is null : " + areaId);
            return;
        }
        info.newArea = false;
        SetSelectTime(info, ActiveSession.Now);
    }

    public void SetSelectTime(SingleAreaInfo? areaInfo, long time)
    {
        if (areaInfo?.mSoloArea is not { } area)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "areaInfo is null");
            return;
        }
        var status = LoadStatusFromLocal();
        status.areaId = area.soloAreaId;
        status.dict[area.soloAreaId] = time;
        SaveStatusToLocal(status);
    }

    public SingleAreaStatus LoadStatusFromLocal() => _rnaSingleAreaStatus.LoadData();
    public void SaveStatusToLocal(SingleAreaStatus status) => _rnaSingleAreaStatus.SaveData(status);

    public int GetSingleEventEndAreaOpenSeconds() => ActiveSession.Config.GetSingleEventEndAreaOpenTimeHour() * 3600;

    /// <summary>A copy of the server's row, or a new one, which counts as cleared when an unsent play cleared the area.</summary>
    public IUserSoloAreaResult GetMergedOfflineData(int areaId, IUserSoloAreaResult? result)
    {
        var merged = result?.Copy() ?? new() { userId = state.User.GetUserId(), soloAreaId = areaId };
        if (ActiveSession.SoloPlayData.GetData().clearAreaIdList.Contains(areaId)) merged.userAreaStatus = (int)SoloUserAreaStatus.eCompleted;
        return merged;
    }

    public AreaState GetAreaState(MSoloArea area, IUserSoloAreaResult? result)
    {
        if (IsAreaLocked(area)) return area.hiddenFlag ? AreaState.eHidden : AreaState.eLock;
        return (SoloUserAreaStatus?)result?.userAreaStatus switch
        {
            null or < SoloUserAreaStatus.eCompleted or SoloUserAreaStatus.eNextUnlock => AreaState.eOpen,
            SoloUserAreaStatus.eCompleted => AreaState.eClear,
            _ => AreaState.eComplete,
        };
    }

    public bool IsAreaLocked(MSoloArea area) => SoloRules.IsAreaLocked(area, GetResult(area.precedenceAreaId));

    /// <summary>Stars of the area that unsent plays have earned.</summary>
    public int GetOfflineStarCount(int areaId) => ActiveSession.SoloPlayData.GetData().latestStageList
        .Where(stage => stage.areaId == areaId).Sum(stage => (stage.firstClear ? 1 : 0) + (stage.defaultBestShotClear ? 1 : 0));

    /// <summary>Whether the area has not been selected since it opened. An event that is over is not new, though it is still listed.</summary>
    public bool IsNewArea(MSoloArea area, bool areaHidden) => !areaHidden && ActiveSession.Now < area.areaEndDatetime
        && area.areaStartDatetime > LoadStatusFromLocal().dict.GetValueOrDefault(area.soloAreaId);

    public bool GetTourFlg(int areaId) => TourAreaIdList?.Contains(areaId) ?? false;

    SingleAreaInfo? Find(int areaId) => Build().Find(info => info.mSoloArea.soloAreaId == areaId);

    IUserSoloAreaResult GetResult(int areaId) =>
        GetMergedOfflineData(areaId, IUserSoloAreaResultData.GetIUserSoloAreaResultData().GetDNAInfo(areaId));

    List<SingleAreaInfo> Build()
    {
        if (_infoList != null) return _infoList;
        var now = ActiveSession.Now;
        var hours = ActiveSession.Config.GetSingleEventEndAreaOpenTimeHour();
        var all = MSoloAreaData.GetMSoloAreaData().GetDNAInfoDict()
            .Values.Where(area => SoloRules.IsListed(area, now, hours)).Select(CreateInfo).ToList();
        _hiddenList = all.FindAll(info => info.state == AreaState.eHidden);
        return _infoList = [.. all.Where(info => info.state != AreaState.eHidden).OrderBy(info => info.mSoloArea.soloAreaId)];
    }

    SingleAreaInfo CreateInfo(MSoloArea area)
    {
        var result = GetResult(area.soloAreaId);
        result.totalStarCount += GetOfflineStarCount(area.soloAreaId);
        var areaState = GetAreaState(area, result);
        return new()
        {
            mSoloArea = area,
            iUserSoloAreaResult = result,
            state = areaState,
            newArea = IsNewArea(area, areaState == AreaState.eHidden),
            tourArea = GetTourFlg(area.soloAreaId),
        };
    }
}
