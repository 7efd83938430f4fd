/*
 * Answers what the screens ask about areas, courses and stages by joining three stores, one for
 * each level, with the master tables. State flows downwards: the area found in its store hands its
 * state to the course list, and the course found there hands its own to the stage list, along with
 * the area's star total. World records, tour stages and course ranks come in through setters that
 * pass them to the stores. GetRewardList walks the same path over all courses of an area to add up
 * its progress.
 */
using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using com.data;
using database.table;
using dna.database;

namespace state;

public partial class Single
{
    /// <summary>
    /// Must equal the most that SoloRules.Stars gives for one stage, since GetRewardList derives
    /// the star goal from it: 15 stages make a goal of 30.
    /// </summary>
    public const int kStarsPerStage = 2;

    /// <summary>
    /// ClearLists empties all three stores, while SetRecordFromResponse clears those of courses and
    /// stages and leaves this one.
    /// </summary>
    readonly SoloAreaStore _areaStore = new();
    readonly SoloCourseStore _courseStore = new();
    readonly SoloStageStore _stageStore = new();

    /// <summary>The visible areas, by id.</summary>
    public List<SingleAreaInfo> GetAreaInfo() => _areaStore.GetInfoList();

    /// <summary>
    /// The result is not null even for an area that is not listed: areaInfo is then null and the
    /// courses are requested as for a hidden area. Callers have to test areaInfo.
    /// </summary>
    public CourseInAreaInfo GetCourseInfo(int areaId)
    {
        var area = GetAreaInfo().Find(info => info.mSoloArea.soloAreaId == areaId);
        var courses = _courseStore.GetInfoList(areaId, area?.state ?? AreaState.eHidden);
        return new() { areaId = areaId, areaInfo = area, isEventArea = IsEventArea(area), infoList = courses };
    }

    public StageInAreaInfo GetStageInfo(int areaId, int courseId) => GetStageInfo(GetCourseInfo(areaId), courseId);

    /// <summary>The stages of the course that holds a stage; null when the tables lack the stage, its course or its area.</summary>
    public StageInAreaInfo? GetStageInfo(int soloStageId) =>
        MSoloStageData.GetMSoloStageData().GetDNAInfo(new(soloStageId)) is { } stage &&
        MSoloCourseData.GetMSoloCourseData().GetDNAInfo(new(stage.soloCourseId)) is { } course &&
        MSoloAreaData.GetMSoloAreaData().GetDNAInfo(new(course.soloAreaId)) != null
            ? GetStageInfo(course.soloAreaId, course.soloCourseId)
            : null;

    /// <summary>
    /// Scans the whole stage table on each call and does not sort, so a caller that needs the
    /// playing order must sort by orderNo.
    /// </summary>
    public List<MSoloStage> GetMSoloStage(int courseId) =>
        [.. MSoloStageData.GetMSoloStageData().GetDNAInfoDict().Values.Where(stage => stage.soloCourseId == courseId)];

    /// <summary>The extra area of the selected normal one; for any other the normal area of its group.</summary>
    public SingleAreaInfo? GetRelationArea() => SelectAreaInfo?.mSoloArea is { } area
        ? GetRelationArea(area.areaGroupId, area.areaType == (int)SoloAreaType.eNormalArea ? SoloAreaType.eExtraArea : SoloAreaType.eNormalArea)
        : null;

    /// <summary>
    /// Null when the group is unknown, when it has no area of that type, and for types other than
    /// normal and extra, such as event areas.
    /// </summary>
    public SingleAreaInfo? GetRelationArea(int areaGroupId, SoloAreaType areaType)
    {
        var group = _areaStore.GetSoloAreaRelationDic().GetValueOrDefault(areaGroupId);
        return areaType switch { SoloAreaType.eNormalArea => group?.normalAreaInfo, SoloAreaType.eExtraArea => group?.extraAreaInfo, _ => null };
    }

    /// <summary>The area of a type in the group of the selected one.</summary>
    public SingleAreaInfo? GetSelectedRelationArea(SoloAreaType areaType) =>
        SelectAreaInfo?.mSoloArea is { } area && area.areaType != (int)areaType ? GetRelationArea(area.areaGroupId, areaType) : SelectAreaInfo;

    /// <summary>
    /// Both values are assigned on each call, so a null for one replaces what its store had instead
    /// of leaving it.
    /// </summary>
    public void SetWorldRecordInfo(Dictionary<int, int>? courseBestShotMap, List<SoloStageInfo>? soloStageInfoList)
    {
        _courseStore.CourseBestShotMap = courseBestShotMap;
        _stageStore.StageInfoList = soloStageInfoList;
    }

    /// <summary>The stages of the current tour, which get a badge, as do their courses and areas.</summary>
    public void SetTourStageIdList(List<int>? list)
    {
        // The stage store must get the list first, because the course and area ids in the next two
        // lines are derived from it.
        _stageStore.TourStageIdList = list;
        _courseStore.TourCourseIdList = _stageStore.GetTourCourseIdList();
        _areaStore.TourAreaIdList = _stageStore.GetTourAreaIdList();
    }

    public void SetCourseRank(int soloCourseId, int rank) => _courseStore.SetRanking(soloCourseId, rank);

    /// <summary>The lists are built anew when next asked for. The selection and the play under way stay.</summary>
    public void ClearLists()
    {
        _areaStore.Clear();
        _courseStore.Clear();
        _stageStore.Clear();
    }

    /// <summary>
    /// The rows come unsorted; GetRewardList puts them in order of their star condition.
    /// </summary>
    public List<MSoloAreaStarReward> GetSoloAreaStarRewardList(int areaId) =>
        [.. MSoloAreaStarRewardData.GetMSoloAreaStarRewardData().GetDNAInfoDict().Values.Where(row => row.soloAreaId == areaId)];

    /// <summary>All rewards of an area with their progress; the last is for earning the others. Null for an area that is not listed.</summary>
    public List<SoloRewardInfo>? GetRewardList(int areaId)
    {
        var courses = GetCourseInfo(areaId);
        if (courses.areaInfo is not { mSoloArea: var area, iUserSoloAreaResult: var result })
        {
            kx.Log.Error(dna.LogChannel.kState, "areaInfo is null.");
            return null;
        }
        // Without a result row the area counts as never played, so the star rewards start from 0.
        var stars = result?.totalStarCount ?? 0;
        var allStages = 0;
        var allCleared = 0;
        List<SoloRewardInfo> ofCourses = [];
        foreach (var info in courses.infoList)
        {
            var course = info.mSoloCourse;
            // Reuses the courses fetched above; the overload that takes an area id would fetch
            // them again for each course.
            var stages = GetStageInfo(courses, info.mSoloCourse.soloCourseId).infoList!;
            var cleared = stages.Count(stage => SoloRules.IsCleared(stage.iUserSoloStageResult));
            // Asks for exactly this status, where IsCleared accepts a completed course or anything
            // higher. The goal is 1, so the progress is either 0 or 1.
            var record = info.iUserSoloCourseResult?.userCourseStatus == (int)SoloUserCourseStatus.eRecordAchieved ? 1 : 0;
            var isStar = course.courseType == (int)SoloCourseType.eStarCourse;
            ofCourses.Add(new(true, course.orderNo, isStar, SoloRewardType.eCourseComplete, course.courseCompleteRewardId, stages.Count, cleared));
            ofCourses.Add(new(true, course.orderNo, isStar, SoloRewardType.eCourseRecordAchievement, course.recordAchievementRewardId, 1, record));
            allStages += stages.Count;
            allCleared += cleared;
        }
        // Each star condition is measured against the area's whole total: 12 stars show as 12 of
        // 10 and 12 of 20. Progress can thus exceed its goal.
        List<SoloRewardInfo> all =
        [
            OfArea(SoloRewardType.eAreaComplete, area.areaCompleteRewardId, allStages, allCleared),
            OfArea(SoloRewardType.eStarComplete, area.starCompleteRewardId, kStarsPerStage * allStages, stars),
            .. ofCourses,
            .. GetSoloAreaStarRewardList(areaId).OrderBy(row => row.conditionStarCount)
                .Select(row => OfArea(SoloRewardType.eStarAcquisition, row.completeRewardId, row.conditionStarCount, stars)),
        ];
        // Both counts are taken before this entry is added, so it does not wait for itself. With 3
        // courses and 2 star conditions the list holds 2 + 6 + 2 = 10 rewards, and the goal is 10.
        // The comparison is ">=" because stars can pass a condition.
        all.Add(OfArea(SoloRewardType.eAllComplete, area.allCompleteRewardId, all.Count, all.Count(one => one.progress >= one.maxProgress)));
        return all;

        static SoloRewardInfo OfArea(SoloRewardType type, int rewardId, int goal, int progress) =>
            new(false, 0, false, type, rewardId, goal, progress);
    }

    /// <summary>
    /// False for a missing area, as null equals no type.
    /// </summary>
    static bool IsEventArea(SingleAreaInfo? info) => info?.mSoloArea.areaType == (int)SoloAreaType.eEventArea;

    /// <summary>
    /// Null when the course, its list or the stage in it is missing.
    /// </summary>
    static SingleStageInfo? FindStage(StageInAreaInfo? course, int soloStageId) =>
        course?.infoList?.Find(stage => stage.mSoloStage.soloStageId == soloStageId);

    /// <summary>
    /// Takes courses that are already fetched, so that the area is not looked up again. An unknown
    /// course still gives a result, with a null courseInfo and its stages requested as for a locked
    /// course.
    /// </summary>
    StageInAreaInfo GetStageInfo(CourseInAreaInfo area, int courseId)
    {
        var course = area.infoList.Find(info => info.mSoloCourse.soloCourseId == courseId);
        var stars = area.areaInfo?.iUserSoloAreaResult?.totalStarCount ?? 0;
        return new()
        {
            areaId = area.areaId,
            isEventArea = area.isEventArea,
            areaInfo = area.areaInfo,
            courseId = courseId,
            courseInfo = course,
            infoList = _stageStore.GetInfoList(courseId, course?.state ?? CourseState.eLock, stars),
        };
    }
}
