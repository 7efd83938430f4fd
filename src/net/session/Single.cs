using apinetwork;
using apinetwork.enums;

namespace state;

/// <summary>Single play across changes of scene: what is selected, and the play under way with its result.</summary>
public partial class Single
{
    bool _needLoadData = true;

    public StageInAreaInfo SelectStageInAreaInfo { get; private set; } = new();
    public SingleStageInfo? SelectStageInfo { get; private set; }
    public int SelectAreaId => SelectStageInAreaInfo.areaId;
    public SingleAreaInfo? SelectAreaInfo => SelectStageInAreaInfo.areaInfo;
    public int SelectCourseId => SelectStageInAreaInfo.courseId;
    public SingleCourseInfo? SelectCourseInfo => SelectStageInAreaInfo.courseInfo;
    /// <summary>0 without a selected stage.</summary>
    public int SelectStageId => SelectStageInfo?.mSoloStage.soloStageId ?? 0;

    /// <summary>The kind of areas that the map shows.</summary>
    public SoloAreaType AreaSelectCurrentAreaType { get; set; } = SoloAreaType.eNormalArea;

    // The stage picked on the list of super plays.
    public int SelectSuperPlaySoloStageId { get; set; } = -1;
    public StageInAreaInfo? SelectSuperPlayStageInAreaInfo { get; set; }
    public int SelectSuperPlayStageOrderNo { get; set; } = -1;

    public ResultInfo PlayResultInfo { get; } = new();
    public SoloPlayDataInfo? GetPlayInfo() => PlayResultInfo.networkInfo;

    /// <summary>Selects the area that was selected last. Only the first call in a session does so.</summary>
    public void LoadLocalData()
    {
        if (_needLoadData) SetSelectAreaInfo(_areaStore.GetSelectAreaInfo(), skipSelect: true);
        _needLoadData = false;
    }

    /// <param name="skipSelect">Whether the choice is not saved, so that a new area stays new.</param>
    public void SetSelectAreaInfo(SingleAreaInfo? selectAreaInfo, bool skipSelect)
    {
        if (selectAreaInfo is { mSoloArea: null }) LogError("selectAreaInfo.mSoloArea is null");
        if (selectAreaInfo?.mSoloArea is not { soloAreaId: var id }) return;
        var selection = SelectStageInAreaInfo;
        selection.areaId = id;
        selection.areaInfo = selectAreaInfo;
        selection.isEventArea = IsEventArea(selectAreaInfo);
        if (!skipSelect) SetAreaSelected(id);
    }

    public void SetAreaSelected(int areaId) => _areaStore.Selected(areaId);

    /// <summary>Selects a course, and none of its stages yet.</summary>
    public void SetSelectCourseInfo(SingleCourseInfo? info)
    {
        if (info == null) return;
        SelectStageInfo = null;
        SelectStageInAreaInfo.courseId = info.mSoloCourse.soloCourseId;
        SelectStageInAreaInfo.courseInfo = info;
        _courseStore.Selected(SelectCourseId);
    }

    public void SetStageListInSelectCourse(List<SingleStageInfo>? list) => SelectStageInAreaInfo.infoList = list ?? SelectStageInAreaInfo.infoList;
    public void SetSelectStageInfo(SingleStageInfo? info) => SelectStageInfo = info ?? SelectStageInfo;

    public void ClearSelectData()
    {
        SelectStageInAreaInfo = new();
        SelectStageInfo = null;
    }

    /// <summary>Lets the map show the kind of areas to which the selected one belongs.</summary>
    public void ShowSelectedAreaOnMap() => AreaSelectCurrentAreaType =
        SelectAreaInfo?.mSoloArea.areaType == (int)SoloAreaType.eEventArea ? SoloAreaType.eEventArea : SoloAreaType.eNormalArea;

    /// <summary>Selects an area, if it has begun and is of the kind that the map shows.</summary>
    public bool InitCourse(int areaId)
    {
        var info = GetAreaInfo().Find(info => info.mSoloArea.soloAreaId == areaId);
        if (info?.mSoloArea is { } area && area.areaType == (int)AreaSelectCurrentAreaType && area.areaStartDatetime <= ActiveSession.Now)
            SetSelectAreaInfo(info, skipSelect: false);
        return true;
    }

    /// <summary>Selects a stage with its course and area. False for an unknown one.</summary>
    public bool InitSingleStage(int soloStageId)
    {
        var course = GetStageInfo(soloStageId);
        if (FindStage(course, soloStageId) == null) return false;
        Select(course!, soloStageId);
        return true;
    }

    /// <summary>Selects the same area, course and stage from the current lists. An event that has left them stays selected as it was.</summary>
    public void UpdateSelectData()
    {
        var course = GetStageInfo(SelectAreaId, SelectCourseId);
        if (SelectAreaInfo != null && course.areaInfo == null) return;
        var stageId = SelectStageId;
        ClearSelectData();
        Select(course, stageId);
    }

    /// <summary>Takes up an interrupted play, whose lives were paid when it first started.</summary>
    public void SetPlayData(int stageId, long playDateTime)
    {
        PlayResultInfo.state = ResultState.ePlayStart;
        PlayResultInfo.networkInfo = new() { soloStageId = stageId, playDateTime = playDateTime };
    }

    /// <summary>The play as the server gets it. Points stay masked: the server and the saved files rely on that.</summary>
    [return: NotNullIfNotNull(nameof(result))]
    public SoloPlayDataInfo? PlayInfoFromIngameResult(dna.ingame.Result? result) => result == null ? null : new()
    {
        playDateTime = result.playDateTime,
        soloStageId = result.placementStageId,
        shotCount = result.shotCount,
        technicalPoint = result.technicalPoint.GetRaw(),
        technicalPointDetailList = PlayDetails.TechnicalPoints(result),
        charaId = result.charaId,
        playResultType = (int)result.resultType,
        usedItemIdList = result.usedItemIds?.ToList(),
        gemContinueIdList = result.continueIdList,
        inGameDetaillList = PlayDetails.Counters(result),
        inGameVersion = result.gameVersion ?? "",
    };

    void Select(StageInAreaInfo course, int stageId)
    {
        SetSelectAreaInfo(course.areaInfo, skipSelect: false);
        SetSelectCourseInfo(course.courseInfo);
        SetStageListInSelectCourse(course.infoList);
        SetSelectStageInfo(FindStage(course, stageId));
    }
}
