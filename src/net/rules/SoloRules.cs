using apinetwork.enums;
using dna.database;

namespace apinetwork.rules;

/// <summary>Locks and stars of the single-player world, for client and server alike. A missing result row means "never played".</summary>
public static class SoloRules
{
    public static bool IsCleared(IUserSoloAreaResult? result) => result?.userAreaStatus >= (int)SoloUserAreaStatus.eCompleted;
    public static bool IsCleared(IUserSoloCourseResult? result) => result?.userCourseStatus >= (int)SoloUserCourseStatus.eCompleted;
    public static bool IsCleared(IUserSoloStageResult? result) => result?.userStageStatus >= (int)SoloUserStageStatus.eCompleted;

    /// <summary>Whether an area is still listed: it stays for some hours after its end.</summary>
    public static bool IsListed(MSoloArea area, long now, int hoursAfterEnd) => now - hoursAfterEnd * 3600L < area.areaEndDatetime;

    /// <param name="preceding">The result in the area that this one waits for.</param>
    public static bool IsAreaLocked(MSoloArea area, IUserSoloAreaResult? preceding) => area.precedenceAreaId != 0 && !IsCleared(preceding);

    /// <summary>Whether a course of an open area is locked.</summary>
    public static bool IsCourseLocked(bool hasPrevious, IUserSoloCourseResult? previous) => hasPrevious && !IsCleared(previous);

    /// <summary>Whether a stage of an open course is locked. One unlocked for gems needs no stars, but still waits for the one before.</summary>
    public static bool IsStageLocked(MSoloStage stage, IUserSoloStageResult? result, int areaStars, bool hasPrevious, IUserSoloStageResult? previous)
    {
        var isUnlocked = result?.userStageStatus >= (int)SoloUserStageStatus.ePlayable;
        return stage.unlockStarCount > areaStars && !isUnlocked || hasPrevious && !IsCleared(previous);
    }

    /// <summary>The record of all players, or the player's own result if that is better: the server tells new records only at home.</summary>
    public static int RecordAfter(int record, bool isCleared, int ownShots) => isCleared && (record == 0 || ownShots < record) ? ownShots : record;

    /// <summary>Stars of a cleared stage: 2 within its default number of shots, otherwise 1.</summary>
    public static int Stars(MSoloStage stage, int shotCount) => shotCount <= stage.defaultStageBestShot ? 2 : 1;
}
