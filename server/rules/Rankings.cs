namespace Zarvo.Server;

/// <summary>Rankings and scoreboards of the players on this server.</summary>
static class Rankings
{
    public static APIRankingScoreRankingListGetResponse Page(Call call, APIRankingScoreRankingListGetRequest request) => new()
    {
        functionId = request.functionId, rankingFunctionType = request.rankingFunctionType, offset = request.offset, limit = request.limit,
        scoreRankingInfoList = Find(call, request.rankingFunctionType, request.functionId)
            .Page(Math.Max(0, request.offset), Math.Clamp(request.limit, 0, Wire.LongestList)),
    };

    public static APIRankingAroundUserScoreRankingListGetResponse AroundPlayer(Call call, APIRankingAroundUserScoreRankingListGetRequest request)
    {
        var board = Find(call, request.rankingFunctionType, request.functionId);
        var rank = board.RankOf(call.Player.Id);
        var above = Math.Min(Math.Clamp(request.upper, 0, Wire.LongestList - 1), rank - 1);
        var below = Math.Clamp(request.lower, 0, Wire.LongestList - 1 - above);
        return new()
        {
            functionId = request.functionId, rankingFunctionType = request.rankingFunctionType, upper = request.upper, lower = request.lower,
            scoreRankingInfoList = rank == 0 ? [] : board.Page(rank - 1 - above, above + 1 + below),
        };
    }

    /// <summary>Always empty, since there are no teams.</summary>
    public static APIRankingTeamScoreRankingListGetResponse OfTeam(Call call, APIRankingTeamScoreRankingListGetRequest request) =>
        new() { functionId = request.functionId, rankingFunctionType = request.rankingFunctionType, scoreRankingInfoList = [] };

    public static APISoloCourseRankingListGetResponse ListCourses(Call call, APISoloCourseRankingListGetRequest request)
    {
        Refusal.Unless(call.Book.CoursesOf(request.soloAreaId).Any(), SOLO_AREA_DOES_NOT_EXIST);
        return new()
        {
            SoloCourseRankingList =
            [
                .. from course in call.Book.CoursesOf(request.soloAreaId)
                let result = call.Player.Course(course.soloCourseId)
                select new SoloCourseRankingInfo
                {
                    soloCourseId = course.soloCourseId, clearFlg = SoloRules.IsCleared(result),
                    ranking = OfCourse(call, course.soloCourseId).RankOf(call.Player.Id),
                    courseShotCount = result?.courseShotCount ?? 0, courseTechnicalPoint = result?.courseTechnicalPoint ?? 0,
                },
            ],
        };
    }

    public static APISoloScoreBoardGetResponse ShowCourse(Call call, APISoloScoreBoardGetRequest request)
    {
        var player = Players.Find(call.Sql, request.targetUserId) ?? throw new Refusal(USER_NOT_EXISTS);
        var id = request.soloCourseId;
        Refusal.Unless(call.Book.StagesOf(id).Any(), SOLO_COURSE_DOES_NOT_EXIST);
        return new()
        {
            userId = player.Id, userName = player.User.name, userCharaId = player.User.charaId, countryId = player.User.countryId,
            soloCourseId = id, ranking = OfCourse(call, id).RankOf(player.Id),
            courseShotCount = player.Course(id)?.courseShotCount ?? 0, courseTechnicalPoint = player.Course(id)?.courseTechnicalPoint ?? 0,
            soloStageScoreBoardList =
            [
                .. from stage in call.Book.StagesOf(id)
                let best = Replays.FindBest(call.Sql, stage.soloStageId, player.Id)
                where best != null
                select new SoloStageScoreBoardInfo
                {
                    soloStageId = stage.soloStageId, useCharaId = best.charaId, stageShotCount = best.shotCount,
                    stageTechnicalPoint = best.technicalPoint, replayDataPath = best.replayDataPath, replayVersion = best.replayVersion,
                    inGameVersion = best.inGameVersion,
                },
            ],
        };
    }

    static Leaderboard OfCourse(Call call, int id) => new(call.Sql, RankingFunctionType.eSoloCourse, id);

    static Leaderboard Find(Call call, int kind, int id)
    {
        Refusal.Unless(Enum.IsDefined((RankingFunctionType)kind), SCORE_RANKING_UNSUPPORTED_RANKING_TYPE);
        Refusal.Unless(kind == (int)RankingFunctionType.eTour ? Tours.WasHeld(call.Sql, id) : call.Book.StagesOf(id).Any(), RANKING_NOT_EXISTS);
        return new(call.Sql, (RankingFunctionType)kind, id);
    }
}
