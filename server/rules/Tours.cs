/*
 * Runs the weekly tours on two tables: tours says which were opened and settled, tour_plays holds
 * one row for each stage a player has played on a day. Settle has to add a tour's row before any
 * request can name it, since Describe and CheckPlay refuse tours without one. For a play,
 * AllowUpload hands out an address for the replay, then Save checks the result, stores it and puts
 * the player's best day on the tour's leaderboard. The pages keep no totals of their own: they
 * compute them from the stored plays and take the rank from the leaderboard.
 */
using static kx.gameplay.language.MessageDefine;

namespace Zarvo.Server;

// A tour lasts a week. Its number decides which list of stages is played. Each stage can be played once a day, in order, and of the days on
// which a player has played all stages the best one counts for the ranking.

/// <summary>Tours: their days, results, rankings and rewards.</summary>
static class Tours
{
    /// <summary>
    /// FindRulePage looks up the text of the rules itself. Describe sends the other ids to the
    /// client as numbers.
    /// </summary>
    const int PrizeTitleTextId = 601, PrizeTextId = 602, RulesTextId = 603, GemPrizeTextId = 604;
    const int PastPrizeTitleTextId = 605, PastPrizeTextId = 606;
    /// <summary>
    /// A list may have ten stages at most. With an eleventh, its id in tour 7 would be 81, which is
    /// also the first stage of tour 8.
    /// </summary>
    const int StageIdsPerTour = 10;
    /// <summary>Sent instead of the path of another player's replay while the tour runs, since that would show how to play.</summary>
    const string WithheldReplay = "withheld";

    /// <summary>
    /// Holds the day and the outcome next to the result, which has no place for them in what
    /// PlaysOf fills in. Result is the object that is sent, so changing it changes the answer.
    /// </summary>
    sealed record Play(int Day, bool IsCleared, UserTourDatesStageResultInfo Result);

    /// <summary>
    /// The lists take turns in the order in which they first appear in the rows: with three lists,
    /// tours 1 and 4 both play the first. Tour numbers start at 1, as 0 would give the index -1.
    /// The order of the rows within a list is the order of play.
    /// </summary>
    public static List<MSoloStage> StagesOf(Rulebook book, int tour)
    {
        var lists = book.Rows<TourStageRow>().GroupBy(row => row.listId).ToList();
        return [.. lists[(tour - 1) % lists.Count].Select(row => book.Stages.First(stage => stage.soloStageId == row.soloStageId))];
    }

    /// <summary>
    /// When a tour is held. If the clock was set back, one whose rewards have been sent must not open again: then it ended a moment ago.
    /// </summary>
    public static Period PeriodOf(Call call, int tour)
    {
        var period = Calendar.Tour(tour);
        var isSettled = call.Sql.Number("SELECT is_settled FROM tours WHERE id = ?1", tour) != 0;
        return isSettled && period.Contains(call.Now) ? period with { End = call.Now - 1 } : period;
    }

    /// <summary>
    /// The running tour counts as well, because Settle adds its row at the start.
    /// </summary>
    public static bool WasHeld(Sql sql, int tour) => sql.Number("SELECT count(*) FROM tours WHERE id = ?1", tour) > 0;

    /// <summary>The number of the tour that this server held before this one; 0 when there was none.</summary>
    public static int Previous(Sql sql, int tour) => (int)sql.Number("SELECT max(id) FROM tours WHERE id < ?1", tour);

    /// <summary>Opens this week's tour, and sends the rewards of the tours that have ended, once for each.</summary>
    public static void Settle(Sql sql, Rulebook book, long now)
    {
        var current = Calendar.TourAt(now).Number;
        // Settle can be called again during the week, since an existing row is left as it is. A
        // week in which it is not called gets no row, which is why Previous searches for the
        // highest lower id instead of subtracting one.
        sql.Run("INSERT OR IGNORE INTO tours (id) VALUES (?1)", current);
        // The same statement marks the ended tours and returns their ids, so a later call does not
        // find them again and no reward is sent twice.
        foreach (var tour in sql.Rows("UPDATE tours SET is_settled = 1 WHERE id < ?1 AND NOT is_settled RETURNING id",
            row => row.GetInt32(0), current))
            foreach (var entry in RankingOf(sql, tour).Page(0, int.MaxValue))
            {
                var player = Players.Find(sql, entry.userId)!;
                // The rank is noted for everyone on the leaderboard, also for those whose rank
                // lies in no band and who get no gift.
                player.TourRanks.Add(entry.ranking);
                foreach (var band in book.Rows<TourRewardRow>().Where(band => entry.ranking >= band.startRanking && entry.ranking <= band.endRanking))
                    Gifts.Send(player, book, band.commonRewardId, now);
                // Each player is saved before the next entry is read. Someone who ranked in two
                // ended tours is loaded again for the second, with the gifts of the first
                // included.
                Players.Save(sql, player);
            }
    }

    /// <summary>The text of a page with the rules; null when there is no page of this name.</summary>
    public static string? FindRulePage(Rulebook book, string name) =>
        Enum.GetValues<LanguageDefine>().Where(language => name == RulePageOf((int)language))
        .Select(language => book.Texts((int)language, (int)TypeDefine.e_Tour).GetValueOrDefault(RulesTextId)).FirstOrDefault();

    /// <summary>
    /// Describe has to come first: it refuses a tour that was not held before StandingOf looks for
    /// its stages.
    /// </summary>
    public static APITourTopGetResponse ShowTop(Call call, APITourTopGetRequest request) => new()
    {
        tourInfo = Describe(call, request.tourId), userTourInfo = StandingOf(call, call.Player.Id, request.tourId),
        tourMissionBadgeInfoList = Missions.TourBadges(call),
    };

    public static APITourStageDetailGetResponse ShowStages(Call call, APITourStageDetailGetRequest request)
    {
        var tour = Describe(call, request.tourId);
        var plays = PlaysOf(call.Sql, tour.tourId, call.Player.Id);
        return new()
        {
            tourInfo = tour, tourStageInfoList = DescribeStages(call, tour.tourId), userTourInfo = StandingOf(call, call.Player.Id, tour.tourId),
            userTourDatesResultInfo = ResultOfDay(plays, tour.todaysTourDates),
        };
    }

    public static APITourScoreBoardGetResponse ShowScoreboard(Call call, APITourScoreBoardGetRequest request)
    {
        var tour = Describe(call, request.tourId);
        var profile = Players.Profile(call.Sql, request.userId) ?? throw new Refusal(USER_NOT_EXISTS);
        var plays = PlaysOf(call.Sql, tour.tourId, profile.userId);
        var standing = StandingOf(call, profile.userId, tour.tourId);
        // The end comes from Describe, so a tour that was settled and then reached again by a
        // clock set back shows its replays. Empty paths stay empty, so a play without a replay
        // does not seem to have one. Only the objects read for this request change, not the stored
        // rows.
        if (profile.userId != call.Player.Id && call.Now < tour.tourEndDateTime)
            foreach (var play in plays.Where(play => play.Result.replayDataPath != "")) play.Result.replayDataPath = WithheldReplay;
        var today = ResultOfDay(plays, tour.todaysTourDates);
        // When no day is asked for, the day that counts for the ranking is shown. Without one there is nothing to show.
        var day = request.tourDates > 0 ? request.tourDates : standing.bestTourDates;
        return new()
        {
            tourInfo = tour, tourStageInfoList = DescribeStages(call, tour.tourId), userTourDatesResultInfo = ResultOfDay(plays, day),
            todaysTotalShotCount = today.totalShotCount, todaysTotalTechnicalPoint = today.totalTechnicalPoint,
            userTourRankingInfo = new()
            {
                userBasicInfo = profile, totalBestShotCount = standing.totalBestShotCount, totalBestTechnicalPoint = standing.totalBestTechnicalPoint,
                bestTourDates = standing.bestTourDates, ranking = standing.ranking,
            },
        };
    }

    /// <summary>
    /// The bands are the same for every tour; only the rank depends on the tour that is asked for.
    /// </summary>
    public static APITourRankingRewardInfoListGetResponse ListRewards(Call call, APITourRankingRewardInfoListGetRequest request) => new()
    {
        tourId = Describe(call, request.tourId).tourId, userRanking = RankingOf(call.Sql, request.tourId).RankOf(call.Player.Id),
        tourRankingRewardInfoList =
        [
            .. call.Book.Rows<TourRewardRow>().Select(band =>
                new TourRankingRewardInfo { startRanking = band.startRanking, endRanking = band.endRanking, commonRewardId = band.commonRewardId }),
        ],
    };

    /// <summary>
    /// Applies the same checks as Save, except for the order of the stages and the score, which
    /// only Save looks at.
    /// </summary>
    public static APITourReplayUploadUrlGetResponse AllowUpload(Call call, APITourReplayUploadUrlGetRequest request)
    {
        CheckPlay(call, request.tourId, request.tourDates, request.tourStageId, request.charaId);
        return new()
        {
            tourStageId = request.tourStageId, tourDates = request.tourDates,
            replayUploadURL = Replays.NewUploadAddress(call, KeyOf(request.tourStageId, request.tourDates)),
        };
    }

    public static void Save(Call call, APITourStageResultSaveRequest request)
    {
        var player = call.Player.Id;
        var tour = request.tourId;
        var day = request.tourDates;
        var play = request.playData ?? throw new Refusal(TOUR_SAVE_INVALID_PLAY_DATA);
        var earlier = PlaysOf(call.Sql, tour, player).FindAll(one => one.Day == day);
        // A result that is sent again is accepted without effect, and the first one stands. This
        // comes before CheckPlay, so the repetition succeeds even when the tour has ended in the
        // meantime.
        if (earlier.Exists(one => one.Result.tourStageId == play.tourStageId)) return;
        CheckPlay(call, tour, day, play.tourStageId, play.charaId);
        // The number of plays on that day gives the next stage: after two plays in tour 7 only
        // stage 73 is accepted.
        Refusal.Unless(play.tourStageId == StageId(tour, earlier.Count), TOUR_STAGE_CAN_NOT_PLAY);
        var isCleared = play.playResultType == (int)PlayResultType.eSuccess;
        Refusal.Unless(Replays.IsVersion(play.inGameVersion), TOUR_SAVE_INVALID_PLAY_DATA);
        Refusal.Unless(!isCleared || Scores.IsPossible(play.shotCount, play.technicalPoint, play.technicalPointDetailList),
            TOUR_SAVE_INVALID_PLAY_DATA);

        // A failed stage gets the fixed number of shots from the book and no points, whatever the
        // client sent. The points of a cleared one arrive masked and are stored unmasked.
        var (shots, points) = isCleared
            ? (play.shotCount, Scores.Unmask(play.technicalPoint)) : (call.Book.Number(ConfigKey.kTourFailureShotCount), 0);
        // The values follow the column order of tour_plays. Path and version are stored as empty
        // strings when there are none, because PlaysOf reads them with GetString, which fails on
        // null.
        call.Sql.Run(
            "INSERT INTO tour_plays VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8, ?9, ?10)", tour,
            player, day, play.tourStageId, shots, points, play.charaId,
            play.replayUploadFlag ? Uploads.Claim(call.Sql, player, KeyOf(play.tourStageId, day)) : "", play.inGameVersion ?? "", isCleared);
        // The plays are read again so that the new one is included. Until a day is complete there
        // is no best day, and the player is not put on the leaderboard.
        if (BestDay(call.Book, tour, PlaysOf(call.Sql, tour, player)) is { } best)
            RankingOf(call.Sql, tour).Put(player, best.totalShotCount, best.totalTechnicalPoint, call.Now);
        Missions.Count(call, MissionConditionType.eTourEntryDayTotal, once: day);
    }

    /// <summary>The path of the player's replay; null when the stage was not played on that day.</summary>
    public static string? FindReplay(Call call, int tour, int tourStage, int day) =>
        PlaysOf(call.Sql, tour, call.Player.Id).Where(play => play.Day == day && play.Result.tourStageId == tourStage)
            .Select(play => play.Result.replayDataPath).FirstOrDefault();

    static Leaderboard RankingOf(Sql sql, int tour) => new(sql, RankingFunctionType.eTour, tour);

    /// <summary>
    /// The index starts at 0, so the stages of tour 7 are 71, 72 and so on. DescribeStages, Save
    /// and StandingOf all number them through this method.
    /// </summary>
    static int StageId(int tour, int index) => tour * StageIdsPerTour + index + 1;

    /// <summary>
    /// AllowUpload and Save have to build the same key, or the uploaded replay is not found. The
    /// day is part of it because the same stage can be played again on another day; the tour is
    /// contained in the stage's id.
    /// </summary>
    static string KeyOf(int tourStage, int day) => $"tour stage {tourStage} on day {day}";

    /// <summary>
    /// FindRulePage builds this name for each language and compares it with the requested one, so
    /// the address sent by Describe and the page found always match.
    /// </summary>
    static string RulePageOf(int language) => $"tour_rules_{language}.txt";

    /// <summary>The day of the tour, from 1 on. After the tour it is the last day.</summary>
    static int DayOf(int tour, long now) => Math.Clamp(Calendar.Day(now) - Calendar.Day(Calendar.Tour(tour).Start) + 1, 1, Calendar.DaysPerTour);

    /// <summary>
    /// Refuses a play unless the tour is running, the stage belongs to it and the player owns the
    /// character. An earlier day of the tour passes, a day still to come does not.
    /// </summary>
    static void CheckPlay(Call call, int tour, int day, int tourStage, int character)
    {
        Refusal.Unless(WasHeld(call.Sql, tour), TOUR_NOT_EXIST);
        Refusal.Unless(DescribeStages(call, tour).Exists(stage => stage.tourStageId == tourStage), TOUR_STAGE_NOT_EXIST);
        // A result may arrive on a later day: when the program ends with the ball in the cup, it is sent at the next start.
        Refusal.Unless(PeriodOf(call, tour).Contains(call.Now) && day >= 1 && day <= DayOf(tour, call.Now),
            TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD);
        Refusal.Unless(call.Player.Owns(character), CHARA_NOT_ACQUIRED);
    }

    /// <summary>
    /// The reader takes the columns by their position in the SELECT, so both have to change
    /// together. Stage ids rise in the order of play, so sorting by them gives that order within a
    /// day.
    /// </summary>
    static List<Play> PlaysOf(Sql sql, int tour, int player) => sql.Rows(
        """
        SELECT day, is_cleared, stage, shots, points, character, path, game_version FROM tour_plays
        WHERE tour = ?1 AND player = ?2 ORDER BY day, stage
        """,
        row => new Play(row.GetInt32(0), row.GetBoolean(1), new()
        {
            tourStageId = row.GetInt32(2), shotCount = row.GetInt32(3), technicalPoint = row.GetInt32(4), charaId = row.GetInt32(5),
            replayDataPath = row.GetString(6), inGameVersion = row.GetString(7),
        }),
        tour, player);

    /// <summary>
    /// A day without plays, such as day 0 for a player with no best day, gives totals of 0 and an
    /// empty list.
    /// </summary>
    static UserTourDatesResultInfo ResultOfDay(List<Play> plays, int day)
    {
        List<UserTourDatesStageResultInfo> results = [.. plays.Where(play => play.Day == day).Select(play => play.Result)];
        return new()
        {
            tourDates = day, totalShotCount = results.Sum(one => one.shotCount), totalTechnicalPoint = results.Sum(one => one.technicalPoint),
            userTourDatesStageResultInfoList = results,
        };
    }

    /// <summary>The player's best day; null until all stages have been played on one day.</summary>
    static UserTourDatesResultInfo? BestDay(Rulebook book, int tour, List<Play> plays) => plays.CountBy(play => play.Day)
        .Where(day => day.Value == StagesOf(book, tour).Count).Select(day => ResultOfDay(plays, day.Key))
        .MinBy(day => (TourRules.Order(day.totalShotCount, day.totalTechnicalPoint), day.tourDates));

    static UserTourInfo StandingOf(Call call, int player, int tour)
    {
        var plays = PlaysOf(call.Sql, tour, player);
        // Failed stages count as played, so a day with failures can be the best one. When two days
        // have equal results, the earlier one is taken.
        var best = BestDay(call.Book, tour, plays);
        var today = plays.FindAll(play => play.Day == DayOf(tour, call.Now));
        // The day is done when every stage has a stored play, cleared or not, while
        // todaysTourStageClearCount below counts the cleared ones alone. After the tour, this
        // describes its last day.
        var isDayDone = today.Count == StagesOf(call.Book, tour).Count;
        return new()
        {
            totalBestShotCount = best?.totalShotCount ?? 0, totalBestTechnicalPoint = best?.totalTechnicalPoint ?? 0,
            bestTourDates = best?.tourDates ?? 0,
            ranking = RankingOf(call.Sql, tour).RankOf(player), todaysTourStageClearCount = today.Count(play => play.IsCleared),
            userTourStatus = (int)(isDayDone ? UserTourStatus.eFinished : today.Count > 0 ? UserTourStatus.ePlaying : UserTourStatus.eNotPlaying),
            nextTourStageId = isDayDone ? 0 : StageId(tour, today.Count), allStageCompleteFlag = isDayDone,
        };
    }

    static TourInfo Describe(Call call, int tour)
    {
        // Other methods call Describe first and rely on this refusal for the tour number that the
        // client sent.
        Refusal.Unless(WasHeld(call.Sql, tour), TOUR_NOT_EXIST);
        var period = PeriodOf(call, tour);
        var day = DayOf(tour, call.Now);
        var isOver = call.Now >= period.End;
        // The poster shows the rarest part of the first prize that the player doesn't have yet.
        var prize = call.Book.GiftsOf(call.Book.Rows<TourRewardRow>()[0].commonRewardId)
            .Where(gift => Rewards.FindSubstitute(call, (GiftType)gift.giftType, gift.giftId) == null).MaxBy(gift => gift.giftType)!;
        // Today ends that many full days after the start, so day 1 ends one day after it, but
        // never later than the tour, whose end PeriodOf may have moved forward. Every language
        // except e_jpn gets the rules in e_eng.
        return new()
        {
            tourId = tour, tourStartDateTime = period.Start, tourEndDateTime = period.End, totalTourStageCount = StagesOf(call.Book, tour).Count,
            todaysTourEndDateTime = Math.Min(period.Start + (long)day * Calendar.SecondsPerDay, period.End), todaysTourDates = day,
            maxTourDates = Calendar.DaysPerTour,
            pickupTitleTextId = isOver ? PastPrizeTitleTextId : PrizeTitleTextId,
            pickupMessageTextId = isOver ? PastPrizeTextId : prize.giftType == (int)GiftType.kAvatar ? PrizeTextId : GemPrizeTextId,
            pickupGiftType = prize.giftType, pickupGiftId = prize.giftId, pickupGiftCount = prize.count,
            rulePageUrl = RulePageOf(call.Common.languageId == (int)LanguageDefine.e_jpn ? (int)LanguageDefine.e_jpn : (int)LanguageDefine.e_eng),
            prevTourId = Previous(call.Sql, tour),
        };
    }

    /// <summary>
    /// The lock and notPlayingFlag come from the player's progress in the solo stages, not from
    /// plays in the tour.
    /// </summary>
    static List<TourStageInfo> DescribeStages(Call call, int tour) =>
    [
        .. StagesOf(call.Book, tour).Select((stage, i) => new TourStageInfo
        {
            tourStageId = StageId(tour, i), stageId = stage.stageId, stageOptionId = stage.stageOptionId,
            orderNo = i + 1, soloStageId = stage.soloStageId,
            soloStageLockFlag = !Progress.IsOpen(call.Player, call.Book, stage), notPlayingFlag = call.Player.Stage(stage.soloStageId) == null,
        }),
    ];
}
