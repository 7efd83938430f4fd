using apinetwork;
using apinetwork.enums;
using apinetwork.rules;
using database.table;
using dna.database;
using dna.localdata;
using kx.gameplay.database;
using static state.Single;

namespace com.data;

/// <summary>The courses of one area with the player's results and locks. The list stays as it was built until <see cref="Clear"/>.</summary>
public sealed class SoloCourseStore
{
    readonly rna.localdata.SingleCourseStatus rnaSingleCourseStatus_ = new();
    readonly Dictionary<int, int> rankDict_ = [];
    ILookup<int, MSoloCourse>? coursesByArea_;
    List<SingleCourseInfo>? infoList_;
    int cacheAreaId_;

    public bool IsLoaded => infoList_ != null;
    /// <summary>The fewest shots of all players, by course; takes effect when the list is next built.</summary>
    public Dictionary<int, int>? CourseBestShotMap { get; set; }
    /// <summary>The courses that hold a stage of the current tour; takes effect when the list is next built.</summary>
    public List<int>? TourCourseIdList { get; set; }

    public void Load(int areaId, AreaState areaState)
    {
        Clear();
        GetInfoList(areaId, areaState);
    }

    public void Clear()
    {
        infoList_ = null;
        coursesByArea_ = null;
        cacheAreaId_ = 0;
    }

    /// <summary>A new list of the area's courses, in their order.</summary>
    public List<SingleCourseInfo> GetInfoList(int areaId, AreaState areaState)
    {
        if (infoList_ != null && areaId == cacheAreaId_) return [.. infoList_];
        coursesByArea_ ??= MSoloCourseData.GetMSoloCourseData().GetDNAInfoDict().Values.ToLookup(course => course.soloAreaId);
        var results = IUserSoloCourseResultData.GetIUserSoloCourseResultData();
        var isOpen = areaState >= AreaState.eOpen;
        infoList_ = [];
        cacheAreaId_ = areaId;
        foreach (var course in coursesByArea_[areaId].OrderBy(course => course.orderNo))
        {
            var id = course.soloCourseId;
            var result = GetMergedOfflineData(id, results.GetDNAInfo(id));
            var previous = infoList_.Find(info => course.orderNo > 1 && info.mSoloCourse.orderNo == course.orderNo - 1);
            infoList_.Add(new()
            {
                mSoloCourse = course,
                iUserSoloCourseResult = result,
                state = isOpen ? GetState(previous?.mSoloCourse) : CourseState.eLock,
                clear = isOpen && SoloRules.IsCleared(result),
                worldRecord = SoloRules.RecordAfter(GetWorldRecord(id), SoloRules.IsCleared(result), result?.courseShotCount ?? 0),
                tour = GetTourFlg(id),
                rank = GetRanking(id),
            });
        }
        if (infoList_.Count > 0) infoList_[^1].last = true;
        return [.. infoList_];
    }

    /// <summary>The server's row, or a cleared copy of it when an unsent play cleared the course.</summary>
    public IUserSoloCourseResult? GetMergedOfflineData(int courseId, IUserSoloCourseResult? result)
    {
        if (!ActiveSession.SoloPlayData.GetData().clearCourseIdList.Contains(courseId)) return result;
        var merged = result?.Copy() ?? new() { userId = state.User.GetUserId(), soloCourseId = courseId };
        merged.userCourseStatus = (int)SoloUserCourseStatus.eCompleted;
        return merged;
    }

    /// <summary>The state of the course that follows <paramref name="previous"/> in an open area.</summary>
    public CourseState GetState(MSoloCourse? previous)
    {
        var result = previous is { soloCourseId: var id }
            ? GetMergedOfflineData(id, IUserSoloCourseResultData.GetIUserSoloCourseResultData().GetDNAInfo(id))
            : null;
        return SoloRules.IsCourseLocked(previous != null, result) ? CourseState.eLock : CourseState.eOpen;
    }

    public int GetWorldRecord(int courseId) => CourseBestShotMap?.GetValueOrDefault(courseId) ?? 0;
    public bool GetTourFlg(int courseId) => TourCourseIdList?.Contains(courseId) ?? false;
    public int GetRanking(int courseId) => rankDict_.GetValueOrDefault(courseId);

    public void SetRanking(int courseId, int rank)
    {
        rankDict_[courseId] = rank;
        Find(courseId)?.rank = rank;
    }

    public void Selected(int courseId)
    {
        if (Find(courseId) != null) SetSelectTime(courseId, ActiveSession.Now);
        else kx.Log.Error(dna.LogChannel.kCOM, "courseInfo is null : " + courseId);
    }

    public void SetSelectTime(int courseId, long time)
    {
        var status = LoadStatusFromLocal();
        status.dict[courseId] = time;
        SaveStatusToLocal(status);
    }

    public SingleCourseStatus LoadStatusFromLocal() => rnaSingleCourseStatus_.LoadData();
    public void SaveStatusToLocal(SingleCourseStatus status) => rnaSingleCourseStatus_.SaveData(status);

    SingleCourseInfo? Find(int courseId) => infoList_?.Find(info => info.mSoloCourse.soloCourseId == courseId);
}
