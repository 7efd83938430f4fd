using apinetwork;
using static state.Single;

namespace com.outgame.single.courseselect;

/// <summary>Reads the courses of the selected area from the session.</summary>
public class Store : Component
{
    static state.Single Single => ActiveSession.System.single;

    /// <summary>The courses of the selected area, by order number; null when none is selected.</summary>
    public List<SingleCourseInfo>? GetCourseInfos() => Single.SelectAreaInfo == null
        ? null
        : [.. Single.GetCourseInfo(Single.SelectAreaId).infoList.OrderBy(course => course.mSoloCourse.orderNo)];

    public StageInAreaInfo GetStageInAreaInfo(int course_id) => Single.GetStageInfo(Single.SelectAreaId, course_id);
}
