using apinetwork;
using apinetwork.enums;

namespace state;

/// <summary>Single play across changes of scene: what is selected, and the play under way with its result.</summary>
public partial class Single
{
    public StageInAreaInfo SelectStageInAreaInfo { get; } = new();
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

    public void SetStageListInSelectCourse(List<SingleStageInfo>? list) => SelectStageInAreaInfo.infoList = list ?? SelectStageInAreaInfo.infoList;
    public void SetSelectStageInfo(SingleStageInfo? info) => SelectStageInfo = info ?? SelectStageInfo;

    public void ClearSelectData()
    {
        var selection = SelectStageInAreaInfo;
        (selection.areaId, selection.isEventArea, selection.areaInfo) = (0, false, null);
        (selection.courseId, selection.courseInfo, selection.infoList) = (0, null, null);
        SelectStageInfo = null;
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
}
