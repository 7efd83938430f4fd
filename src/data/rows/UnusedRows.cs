/*
 * Describes the areas, courses and stages of a single-play world, the conditions for opening its
 * courses, and a user's progress and results there. Each row class holds plain mutable fields, and
 * the small key struct after it repeats the fields that identify a row. Keys compare by value over
 * all their fields; those with two fields also fold them into one hash with XOR. Rows refer to one
 * another only by ids, and nothing here checks that the row on the other side exists.
 */
using kx.gameplay.database;

namespace dna.database;

// Rows that the server knows and the game has no table for.

public class MSingleArea : CommonInfo
{
    public int areaId, nameTextId;
    public string resourcePath = "";
    public int areaType, orderNo, areaOpenStageClearCount, precedenceOpenAreaId;
    public long areaStartDatetime, areaEndDatetime;
}

public readonly record struct MSingleAreaInfoKey(int areaId);

/// <summary>
/// Two group ids lead on from a course: courseRankGroupId to the rank rows and
/// courseOpenMissionGroupId to the mission rows. Courses with different courseId values can share
/// either group.
/// </summary>
public class MSingleCourse : CommonInfo
{
    public int courseId, areaId, courseRankGroupId, nameTextId;
    public string resourcePath = "";
    public int orderNo, unlockCoinCount, unlockGemCount, courseOpenMissionGroupId;
    public long courseStartDatetime, courseEndDatetime;
}

public readonly record struct MSingleCourseInfoKey(int courseId);

public class MSingleCourseOpenMission : CommonInfo
{
    public int courseOpenMissionGroupId;
}

public readonly record struct MSingleCourseOpenMissionInfoKey(int courseOpenMissionGroupId);

public class MSingleCourseOpenMissionDetail : CommonInfo
{
    public int courseOpenMissionGroupId, courseOpenMissionType, conditionCount;
}

public readonly record struct MSingleCourseOpenMissionDetailInfoKey(int courseOpenMissionGroupId, int courseOpenMissionType)
{
    /// <summary>
    /// Equal keys must give equal hashes, which XOR of the same two fields ensures. Different keys
    /// may collide: (6, 3) and (3, 6) both give 5, and the generated equality then tells them
    /// apart.
    /// </summary>
    public override int GetHashCode() => courseOpenMissionGroupId ^ courseOpenMissionType;
}

public class MSingleCourseRank : CommonInfo
{
    public int courseRankGroupId;
}

public readonly record struct MSingleCourseRankInfoKey(int courseRankGroupId);

public class MSingleCourseRankDetail : CommonInfo
{
    public int courseRankGroupId, courseRankType, totalBestShotCount, commonRewardId;
}

public readonly record struct MSingleCourseRankDetailInfoKey(int courseRankGroupId, int courseRankType)
{
    public override int GetHashCode() => courseRankGroupId ^ courseRankType;
}

public class MSingleStage : CommonInfo
{
    public int singleStageId, courseId, stageId, useLife, energy, orderNo, clearCommonRewardId, previewType, difficultyType;
}

/// <summary>
/// stageId stays out of the key, so two entries can share a stageId and still differ.
/// </summary>
public readonly record struct MSingleStageInfoKey(int singleStageId);

public class MSingleStageSuperPlay : CommonInfo
{
    public int singleStageId, userId;
    public string replayDataPath = "";
}

/// <summary>
/// The stage alone does not identify a row: super plays of one stage by two users have different
/// keys.
/// </summary>
public readonly record struct MSingleStageSuperPlayInfoKey(int singleStageId, int userId)
{
    public override int GetHashCode() => singleStageId ^ userId;
}

public class IUserSingleCourseOpenMissionProgress : CommonInfo
{
    public int userId, courseOpenMissionType, courseOpenMissionGroupId, progressCount, baseCount;
}

/// <summary>
/// The mission group is not part of the key, so rows of one user with the same mission type have
/// equal keys even when their groups differ.
/// </summary>
public readonly record struct IUserSingleCourseOpenMissionProgressInfoKey(int userId, int courseOpenMissionType)
{
    public override int GetHashCode() => userId ^ courseOpenMissionType;
}

public class IUserSingleCourseOpenMissionStatus : CommonInfo
{
    public int userId, courseId, courseOpenMissionStatus;
}

public readonly record struct IUserSingleCourseOpenMissionStatusInfoKey(int userId);

public class IUserSingleCourseResult : CommonInfo
{
    public int userId, courseId, areaId, courseStatus, courseRankType, totalBestShotCount, totalBestTechnicalPoint;
    public string stageBestShotCountSummary = "";
}

public readonly record struct IUserSingleCourseResultInfoKey(int userId, int courseId)
{
    public override int GetHashCode() => userId ^ courseId;
}

public class IUserSingleOpenArea : CommonInfo
{
    public int userId, areaId;
}

public readonly record struct IUserSingleOpenAreaInfoKey(int userId, int areaId)
{
    public override int GetHashCode() => userId ^ areaId;
}

public class IUserSingleProgress : CommonInfo
{
    public int userId, totalStageClearCount;
}

public readonly record struct IUserSingleProgressInfoKey(int userId);

public class IUserSingleStageReplay : CommonInfo
{
    public int userId, singleStageId, courseId, shotCount, technicalPoint, charaId;
    public string replayDataPath = "";
}

/// <summary>
/// A user has one key per stage here; courseId, charaId and the shot count only describe the
/// replay.
/// </summary>
public readonly record struct IUserSingleStageReplayInfoKey(int userId, int singleStageId)
{
    public override int GetHashCode() => userId ^ singleStageId;
}

public class IUserSingleStageResult : CommonInfo
{
    public int userId, singleStageId, courseId, stageStatus, bestShotCount, bestTechnicalPoint;
}

public readonly record struct IUserSingleStageResultInfoKey(int userId, int singleStageId)
{
    public override int GetHashCode() => userId ^ singleStageId;
}
