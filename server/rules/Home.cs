namespace Zarvo.Server;

/// <summary>What the server tells the home screen.</summary>
static class Home
{
    public static APIUserHomeGetResponse Show(Call call, APIUserHomeGetRequest request)
    {
        var book = call.Book;
        var tour = Tours.PeriodOf(call, Calendar.TourAt(call.Now).Number);
        var courses = Records.All(call.Sql, Records.Kind.Course);
        var stages = Records.All(call.Sql, Records.Kind.Stage);
        return new()
        {
            todaysEndDateTime = Calendar.Today(call.Now).End,
            latestTourBasicInfo = new()
            {
                tourId = tour.Number, startDateTime = tour.Start, endDateTime = tour.End,
                soloStageIdList = [.. Tours.StagesOf(book, tour.Number).Select(stage => stage.soloStageId)],
            },
            courseBestShotMap = book.Courses.ToDictionary(course => course.soloCourseId,
                course => Best(courses, course.soloCourseId, course.defaultCourseBestShot)),
            soloStageInfoList =
            [
                .. book.Stages.Select(stage => new SoloStageInfo
                {
                    stageId = stage.soloStageId, stageBestShot = Best(stages, stage.soloStageId, stage.defaultStageBestShot),
                    spMovieUploadDatetime = Replays.LatestUpload(call.Sql, stage.soloStageId),
                }),
            ],
            unopenedGiftCount = Gifts.Waiting(call).Count(),
            missionBadgeInfoList = Missions.Badges(call),
            tourRewardBadge = Missions.TourBadges(call).Exists(badge => badge.missionRewardCount > 0),
            informationUpdateDatetime = Notices.Shown(call).Select(notice => notice.issueDatetime).DefaultIfEmpty().Max(),
        };

        static int Best(Dictionary<int, int> records, int id, int usual) => Math.Min(records.GetValueOrDefault(id, usual), usual);
    }
}
