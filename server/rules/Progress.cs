namespace Zarvo.Server;

/// <summary>A reward for an area or for one of its courses.</summary>
/// <param name="Stars">How many stars a reward for stars asks for.</param>
sealed record SoloReward(SoloRewardType Type, int RewardId, int AreaId, int CourseId = 0, int Stars = 0);

/// <summary>A player's progress in the single-player game: what is unlocked, the results of courses and areas, and the rewards for them.</summary>
static class Progress
{
    public static bool IsOpen(Player player, MSoloArea area) => !SoloRules.IsAreaLocked(area, player.Area(area.precedenceAreaId));

    /// <param name="ignoresStars">Whether to ask as if the player had enough stars, which is what gems buy.</param>
    public static bool IsOpen(Player player, Rulebook book, MSoloStage stage, bool ignoresStars = false)
    {
        var (course, area) = Locate(book, stage);
        var courseBefore = book.CoursesOf(area.soloAreaId).LastOrDefault(other => other.orderNo < course.orderNo);
        var stageBefore = book.StagesOf(course.soloCourseId).LastOrDefault(other => other.orderNo < stage.orderNo);
        var stars = ignoresStars ? int.MaxValue : player.Area(area.soloAreaId)?.totalStarCount ?? 0;
        return IsOpen(player, area)
            && !SoloRules.IsCourseLocked(courseBefore != null, player.Course(courseBefore?.soloCourseId ?? 0))
            && !SoloRules.IsStageLocked(stage, player.Stage(stage.soloStageId), stars,
                stageBefore != null, player.Stage(stageBefore?.soloStageId ?? 0));
    }

    public static (MSoloCourse Course, MSoloArea Area) Locate(Rulebook book, MSoloStage stage)
    {
        var course = book.Courses.First(row => row.soloCourseId == stage.soloCourseId);
        return (course, book.Areas.First(row => row.soloAreaId == course.soloAreaId));
    }

    public static IUserSoloStageResult ResultOf(Player player, MSoloStage stage) => player.Stages.FindOrAdd(
        row => row.soloStageId == stage.soloStageId,
        new()
        {
            userId = player.Id, soloStageId = stage.soloStageId, soloCourseId = stage.soloCourseId,
            userStageStatus = (int)SoloUserStageStatus.eNotCompleted,
        });

    /// <summary>All rewards of an area. The last one is for having earned all the others.</summary>
    public static List<SoloReward> RewardsOf(Rulebook book, MSoloArea area)
    {
        var id = area.soloAreaId;
        return
        [
            .. book.CoursesOf(id).SelectMany(course => new SoloReward[]
            {
                new(SoloRewardType.eCourseComplete, course.courseCompleteRewardId, id, course.soloCourseId),
                new(SoloRewardType.eCourseRecordAchievement, course.recordAchievementRewardId, id, course.soloCourseId),
            }),
            .. book.StarRewards.Where(row => row.soloAreaId == id)
                .Select(row => new SoloReward(SoloRewardType.eStarAcquisition, row.completeRewardId, id, Stars: row.conditionStarCount)),
            new(SoloRewardType.eAreaComplete, area.areaCompleteRewardId, id),
            new(SoloRewardType.eStarComplete, area.starCompleteRewardId, id),
            new(SoloRewardType.eAllComplete, area.allCompleteRewardId, id),
        ];
    }

    /// <summary>
    /// Stores the best results of a cleared stage and adds up those of its course and area. Returns the rewards that this has earned.
    /// Results only ever get better, so each reward is earned once.
    /// </summary>
    public static List<SoloReward> RecordClear(Call call, MSoloStage stage, int shots, int points, int characterId)
    {
        var player = call.Player;
        var (course, area) = Locate(call.Book, stage);
        var open = RewardsOf(call.Book, area).FindAll(reward => !IsEarned(player, reward));

        var result = ResultOf(player, stage);
        var isFirst = !SoloRules.IsCleared(result);
        if (isFirst || points > result.stageTechnicalPoint)
        {
            result.stageTechnicalPoint = points;
            result.charaId = characterId;
        }
        if (isFirst || shots < result.stageShotCount) result.stageShotCount = shots;
        result.starCount = SoloRules.Stars(stage, result.stageShotCount);
        result.userStageStatus = (int)SoloUserStageStatus.eCompleted;
        if (Records.Offer(call.Sql, Records.Kind.Stage, stage.soloStageId, shots) && shots < stage.defaultStageBestShot)
            result.worldRecordUpdatedCount++;

        AddUpCourse(call, course);
        AddUpArea(player, call.Book, area);
        return open.FindAll(reward => IsEarned(player, reward));
    }

    static void AddUpCourse(Call call, MSoloCourse course)
    {
        var player = call.Player;
        var id = course.soloCourseId;
        var result =
            player.Courses.FindOrAdd(row => row.soloCourseId == id, new() { userId = player.Id, soloCourseId = id, soloAreaId = course.soloAreaId });
        var stages = call.Book.StagesOf(id).Select(stage => player.Stage(stage.soloStageId)).ToList();
        result.subtotalStarCount = stages.Sum(stage => stage?.starCount ?? 0);
        result.courseShotCount = stages.Sum(stage => stage?.stageShotCount ?? 0);
        result.courseTechnicalPoint = stages.Sum(stage => stage?.stageTechnicalPoint ?? 0);
        // A record once earned stays when an update asks for fewer strokes, or its reward would be paid again.
        var hadRecord = result.userCourseStatus == (int)SoloUserCourseStatus.eRecordAchieved;
        result.userCourseStatus = (int)(!stages.TrueForAll(SoloRules.IsCleared) ? SoloUserCourseStatus.eNotCompleted
            : result.courseShotCount <= course.defaultCourseBestShot || hadRecord ? SoloUserCourseStatus.eRecordAchieved
            : SoloUserCourseStatus.eCompleted);
        if (!SoloRules.IsCleared(result)) return;

        new Leaderboard(call.Sql, RankingFunctionType.eSoloCourse, id).Put(player.Id, result.courseShotCount, result.courseTechnicalPoint, call.Now);
        if (Records.Offer(call.Sql, Records.Kind.Course, id, result.courseShotCount) && result.courseShotCount < course.defaultCourseBestShot)
            result.worldRecordUpdatedCount++;
    }

    static void AddUpArea(Player player, Rulebook book, MSoloArea area)
    {
        const int starsPerStage = 2;
        var id = area.soloAreaId;
        var result = player.Areas.FindOrAdd(row => row.soloAreaId == id, new() { userId = player.Id, soloAreaId = id });
        var courses = book.CoursesOf(id).Select(course => player.Course(course.soloCourseId)).ToList();
        result.totalStarCount = courses.Sum(course => course?.subtotalStarCount ?? 0);
        var allStars = starsPerStage * book.CoursesOf(id).Sum(course => book.StagesOf(course.soloCourseId).Count());
        result.userAreaStatus = (int)(!courses.TrueForAll(SoloRules.IsCleared) ? SoloUserAreaStatus.eNotCompleted
            : result.totalStarCount < allStars ? SoloUserAreaStatus.eCompleted : SoloUserAreaStatus.eStarCompleted);
        if (RewardsOf(book, area).SkipLast(1).All(reward => IsEarned(player, reward))) result.userAreaStatus = (int)SoloUserAreaStatus.eAllCompleted;
    }

    static bool IsEarned(Player player, SoloReward reward) => reward.Type switch
    {
        SoloRewardType.eCourseComplete => SoloRules.IsCleared(player.Course(reward.CourseId)),
        SoloRewardType.eCourseRecordAchievement => player.Course(reward.CourseId)?.userCourseStatus == (int)SoloUserCourseStatus.eRecordAchieved,
        SoloRewardType.eStarAcquisition => player.Area(reward.AreaId)?.totalStarCount >= reward.Stars,
        SoloRewardType.eAreaComplete => SoloRules.IsCleared(player.Area(reward.AreaId)),
        SoloRewardType.eStarComplete => player.Area(reward.AreaId)?.userAreaStatus >= (int)SoloUserAreaStatus.eStarCompleted,
        _ => player.Area(reward.AreaId)?.userAreaStatus == (int)SoloUserAreaStatus.eAllCompleted,
    };
}
