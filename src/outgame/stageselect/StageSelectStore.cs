using apinetwork;
using apinetwork.enums;
using static state.Single;

namespace com.outgame.single.stageselect;

/// <summary>Reads the selected course and its stages from the session, and stores the chosen stage there.</summary>
public class Store : Component
{
    static state.Single Session => ActiveSession.System.single;

    public StageInAreaInfo GetSelectedStageInAreaInfo() => Session.GetStageInfo(Session.SelectAreaId, Session.SelectCourseId);
    public SingleCourseInfo? GetSelectedCourseInfo() => GetSelectedStageInAreaInfo().courseInfo;

    /// <summary>The stages in the order in which they are played; empty when no course is selected.</summary>
    public List<SingleStageInfo> GetStageInfos() => [.. (GetSelectedStageInAreaInfo().infoList ?? []).OrderBy(stage => stage.mSoloStage.orderNo)];

    public void SetSelectStageInfo(SingleStageInfo? info) => Session.SetSelectStageInfo(info);
    public bool IsStarCourse() => GetSelectedCourseInfo()?.mSoloCourse.courseType == (int)SoloCourseType.eStarCourse;
}
