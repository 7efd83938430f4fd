/*
 * Checks what the game charges and pays: stars, coins, gems, lives, missions, tours, gifts,
 * roulettes and characters. xUnit builds the class anew for each test and each theory row, and the
 * constructor joins one player, who has 50 gems and no coins. A test acts through player.Ask and
 * player.StatusOf, moves time by setting server.Now in seconds, and uses server.Change to edit the
 * stored player where playing up to a state would take long. Once three days have passed plays
 * cost lives, so tests about lives first move the clock.
 */
using System.Net;
using apinetwork;
using apinetwork.enums;
using dna.database;
using Zarvo.Server;
using static apinetwork.APIGiftListGet;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static Zarvo.Tests.server.TestServer;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Tests.server;

/// <summary>What players pay and get for plays, purchases and certain days.</summary>
public sealed class RuleTests : IDisposable
{
    readonly TestServer server = new();
    readonly Client player;

    public RuleTests() => player = server.Join();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Clears the stages with exactly par strokes, which brings two stars for each. Stage ids start
    /// at 1 and list positions at 0, hence the minus one.
    /// </summary>
    static void ClearAtPar(Client client, IEnumerable<int> stages)
    {
        foreach (var stage in stages) client.Save(client.NewPlay(stage, Book.Stages[stage - 1].defaultStageBestShot));
    }

    /// <summary>
    /// Reads the row anew on each access, so assertions after a call see the current values.
    /// </summary>
    IUserStatus Status => player.Rows<IUserStatus>("i_user_status")[0];

    [Fact]
    public void The_first_area_at_par_pays_each_of_its_rewards_once_and_opens_the_second()
    {
        // Stage 13 belongs to the second area, which is still closed.
        Assert.Equal(SOLO_SAVE_INVALID_PLAY_DATA, player.StatusOf(new APISoloPlayDataSave(), new() { savePlayDataInfo = player.NewPlay(13, 2) }));
        ClearAtPar(player, Enumerable.Range(1, 5));
        // The sixth stage brings the stars from 10 to 12, the ninth from 16 to 18.
        foreach (var (stage, stars) in new[] { (6, 12), (7, 0), (8, 0), (9, 18), (10, 0) })
        {
            // conditionParam holds the star count that earned a reward, so a reward shows up in
            // the answer to the play that reaches 12 or 18 stars and not in those between. A
            // missing list counts as empty.
            var rewards = player.Save(player.NewPlay(stage, Book.Stages[stage - 1].defaultStageBestShot)).rewardResultInfo!.areaRewardInfoList ?? [];
            Assert.Equal(stars > 0 ? new[] { stars } : [], rewards.Select(reward => reward.conditionParam));
        }
        ClearAtPar(player, [11]);
        var last = player.NewPlay(12, 4);
        var answer = player.Save(last);
        Assert.Equal([1, 2, 6], answer.rewardResultInfo!.areaRewardInfoList!.Select(reward => reward.soloRewardType));
        // Rewards bear the time of the play, not that of the save.
        Assert.All(answer.rewardResultInfo.courseRewardInfoList!, reward => Assert.Equal(last.playDateTime, reward.acquiredPlayDataTime));
        Assert.Equal((24, 4),
            (answer.iUserResultInfo!.iUserSoloAreaResult!.totalStarCount, answer.iUserResultInfo.iUserSoloAreaResult.userAreaStatus));
        Assert.Equal([1001, 1003, 1002, 1201], answer.iUserResultInfo.iUserCharacterList!.Select(row => row.charaId));
        (int Coins, int Gems) earned = (12 * 20 + 3 * 100 + 300, 50 + 3 * 10 + 20 + 50);
        // Coins: 12 stages at 20, three rewards of 100 and one of 300 make 840. Gems: 50 at the
        // start, three times 10, then 20 and 50 make 150.
        Assert.Equal(earned, (player.Money.coin, player.Money.freeGem));

        // The same play sent again after a restart earns nothing. A new play of the stage only earns coins.
        Assert.Equal(0, player.Save(last).rewardResultInfo!.stageCoinReward);
        ClearAtPar(player, [12, 13]);
        // Stage 12 pays its 20 coins again and stage 13 pays 30, which makes 890 coins. The gems
        // stay at 150.
        Assert.Equal((earned.Coins + 20 + 30, earned.Gems), (player.Money.coin, player.Money.freeGem));
    }

    [Fact]
    public void Fewest_strokes_and_most_points_are_kept_apart_and_the_replay_goes_with_the_points()
    {
        var first = player.NewPlay(1, 5, 900);
        var fewer = player.NewPlay(1, 2, 100);
        // The address is handed out before the play is saved. The bytes go up next, and the flag
        // then tells the save that a replay belongs to the play.
        var address = player.Ask(new APISoloReplayUploadUrlGet(), new() { playDataInfo = first }).replayUploadURL;
        Assert.Equal(HttpStatusCode.OK, player.Transfer(HttpMethod.Put, address, [1, 2, 3]).Status);
        first.replayUploadFlag = true;
        Assert.Equal(1, player.Save(first).iUserResultInfo!.iUserSoloStageResult!.starCount);
        // With the play saved the address is closed, so the stored replay cannot be overwritten
        // through it.
        Assert.Equal(HttpStatusCode.NotFound, player.Transfer(HttpMethod.Put, address, [9]).Status);
        // The 100 points of this play do not beat the 900 already saved, so it gets no address for
        // a replay.
        Assert.Equal(SOLO_STAGE_REPLAY_CAN_NOT_UPLOAD, player.StatusOf(new APISoloReplayUploadUrlGet(), new() { playDataInfo = fewer }));
        var result = player.Save(fewer).iUserResultInfo!.iUserSoloStageResult!;
        // The stage row mixes both plays: 2 strokes and 2 stars from the second, 900 points from
        // the first. The score board below shows one whole play instead, the one with the most
        // points and its 5 strokes.
        Assert.Equal((2, 900, 2), (result.stageShotCount, result.stageTechnicalPoint, result.starCount));
        var board = player.Ask(new APISoloScoreBoardGet(), new() { soloCourseId = 1, targetUserId = player.Id }).soloStageScoreBoardList!.Single();
        Assert.Equal((5, 900), (board.stageShotCount, board.stageTechnicalPoint));

        var other = server.Join();
        var shown = Assert.Single(other.Ask(new APISoloSuperPlayListGet(), new() { soloStageId = 1 }).superPlayInfoList!);
        Assert.Equal([1, 2, 3], other.Transfer(HttpMethod.Get, $"{server.Address}/replays/{shown.replayDataPath}").Body);
    }

    [Fact]
    public void After_an_update_a_new_replay_is_listed_before_five_older_ones_with_more_points()
    {
        for (var i = 0; i < 5; i++) Upload(server.Join(), 900, "old");
        // The extra second makes the new replay the latest, and its version then leads the list
        // despite fewer points. Five entries are shown, so one of the five older ones drops out.
        server.Now++;
        Upload(player, 100, "new");
        var plays = player.Ask(new APISoloSuperPlayListGet(), new() { soloStageId = 1 }).superPlayInfoList!;
        Assert.Equal([100, 900, 900, 900, 900], plays.Select(play => play.technicalPoint));

        static void Upload(Client client, int points, string version)
        {
            var play = client.NewPlay(1, 2, points);
            client.Transfer(HttpMethod.Put, client.Ask(new APISoloReplayUploadUrlGet(), new() { playDataInfo = play }).replayUploadURL, [1]);
            play.replayUploadFlag = true;
            play.inGameVersion = version;
            client.Save(play);
        }
    }

    /// <summary>
    /// Each row pairs a description with a change that spoils one field of an otherwise valid play.
    /// </summary>
    public static TheoryData<string, Action<SoloPlayDataInfo>> Impossible => new()
    {
        { "a character never had", play => play.charaId = 1002 },
        { "an item never had", play => play.usedItemIdList = [2] },
        { "a continue never paid", play => play.gemContinueIdList = ["made up"] },
        { "points that do not add up", play => play.technicalPoint = new Integer(5000).GetRaw() },
        { "no stroke", play => play.shotCount = 0 },
        { "a version as long as a book", play => play.inGameVersion = new('x', 200_000) },
    };

    [Theory]
    [MemberData(nameof(Impossible))]
    public void An_impossible_play_is_refused(string what, Action<SoloPlayDataInfo> spoil)
    {
        var play = player.NewPlay(1, 2);
        spoil(play);
        // The description stands in both tuples so that a failure names its row. An unspoilt play
        // like this one is accepted in other tests, so the refusal comes from the changed field.
        Assert.Equal((what, SOLO_SAVE_INVALID_PLAY_DATA), (what, player.StatusOf(new APISoloPlayDataSave(), new() { savePlayDataInfo = play })));
    }

    [Fact]
    public void After_the_free_hours_plays_cost_lives_which_come_back_by_the_clock_a_video_or_gems()
    {
        server.Now += 3 * Day;
        // A play costs one life and 30 are held. Of these 32 plays the sync saves 30 and returns
        // two, and saving plays[30] by itself is refused as well.
        List<SoloPlayDataInfo> plays = [.. Enumerable.Range(0, 32).Select(_ => player.NewPlay(1, 3, after: server.Now))];
        var synced = player.Ask(new APISoloPlayDataSync(), new() { syncPlayDataInfoList = plays });
        Assert.Equal((2, 4, 2), (synced.syncResultType, synced.syncNgInfo!.syncNgType, synced.syncNgInfo.syncNgPlayDataList!.Count));
        Assert.Equal(SOLO_SAVE_LIFE_SHORTAGE, player.StatusOf(new APISoloPlayDataSave(), new() { savePlayDataInfo = plays[30] }));

        // The video adds one extra life, which plays[30] uses up, so additionalLife is back at 0.
        // A minute on the clock then restores one ordinary life for plays[31].
        player.Ask(new APIBonusNumberLimitRewardReceive(), new() { numberLimitRewardType = 1 });
        Assert.Equal(0, player.Save(plays[30]).iUserStatus!.additionalLife);
        server.Now += 60;
        player.Save(plays[31]);
        // The gems sent must match the price of 10. After the refill the recovery time is 0, which
        // means that no life is missing.
        Assert.Equal(GEM_COUNT_MISMATCH, player.StatusOf(new APIUserLifeFullrecover(), new() { useGem = 1 }));
        Assert.Equal(0, player.Ask(new APIUserLifeFullrecover(), new() { useGem = 10 }).iUserStatus!.maxLifeRecoveryTime);
    }

    [Fact]
    public void After_the_free_hours_a_play_costs_lives_whatever_its_date()
    {
        server.Now += 3 * Day;
        // This play takes the first of 30 lives. Of the 31 plays that follow, 29 can be paid for
        // and two come back.
        player.Save(player.NewPlay(1, 3, after: server.Now));
        List<SoloPlayDataInfo> old = [.. Enumerable.Range(0, 31).Select(_ => player.NewPlay(1, 3))];
        // The dates 0 to 30 lie long before the free hours ended, yet they must not make the plays
        // free: the server's clock decides, not the date a client sends.
        for (var i = 0; i < old.Count; i++) old[i].playDateTime = i;
        Assert.Equal(2, player.Ask(new APISoloPlayDataSync(), new() { syncPlayDataInfoList = old }).syncNgInfo!.syncNgPlayDataList!.Count);
    }

    [Fact]
    public void An_impossible_play_among_several_does_not_keep_the_others_from_being_saved()
    {
        player.Ask(new APIItemShopPurchase(), new() { productItemId = 1, count = 1, priceGem = 10 });
        // One guide is held. The impossible play uses it twice and the last play once, so the last
        // one passes only if the refused play took nothing from the stock.
        SoloPlayDataInfo first = player.NewPlay(1, 3), impossible = player.NewPlay(1, 3), last = player.NewPlay(1, 3);
        impossible.usedItemIdList = [1, 1];
        last.usedItemIdList = [1];
        Assert.Equal((SoloSyncNgType.eInvalidPlayData, impossible.playDateTime), Refused(first, impossible, last));
        Assert.Equal(2 * 20, player.Money.coin);

        // When lives are short too, only those plays come back, which clients keep for later.
        server.Now += 3 * Day;
        // A life comes back each minute and 30 are the most, so a recovery that ends a day from
        // now leaves none to play with.
        server.Change(player, stored => stored.Status.maxLifeRecoveryTime = server.Now + Day);
        last = player.NewPlay(1, 3, after: server.Now);
        Assert.Equal((SoloSyncNgType.eLifeShortage, last.playDateTime), Refused(impossible, last));

        (SoloSyncNgType Reason, long Time) Refused(params List<SoloPlayDataInfo> plays)
        {
            // Assert.Single also checks that exactly one play was returned, so when lives are
            // short the impossible play has to be missing from the list.
            var answer = player.Ask(new APISoloPlayDataSync(), new() { syncPlayDataInfoList = plays });
            Assert.Equal((int)SoloSyncResultType.ePartiallySuccessful, answer.syncResultType);
            return ((SoloSyncNgType)answer.syncNgInfo!.syncNgType, Assert.Single(answer.syncNgInfo.syncNgPlayDataList!).playDateTime);
        }
    }

    [Fact]
    public void A_paid_continue_is_found_by_the_token_that_paid_for_it()
    {
        // The token is noted before the payment that will use it. The check in between reports
        // false and leaves the token in place, so the continue is paid with this very token.
        var token = player.Token;
        Assert.False(player.Ask(new APISoloIngameContinueCheck(), new() { token = token }).continuedFlag);
        var id = player.Ask(new APISoloIngameContinue(), new() { soloStageId = 1, useGemCount = 5 }).gemContinueId;
        Assert.Equal(id, player.Ask(new APISoloIngameContinueCheck(), new() { token = token }).gemContinueId);
        var play = player.NewPlay(1, 6);
        play.gemContinueIdList = [id];
        // 50 gems less the 5 for the continue. The save accepts the id and takes nothing more.
        Assert.Equal(45, player.Save(play).iUserResultInfo!.iUserMoney!.freeGem);
    }

    [Fact]
    public void Courses_rank_by_points_then_strokes_then_who_was_first()
    {
        (int Points, int Shots)[] scores = [(100, 3), (200, 9), (100, 2), (100, 3)];
        var players = Array.ConvertAll(scores, score =>
        {
            var one = server.Join();
            for (var stage = 1; stage <= 4; stage++) one.Save(one.NewPlay(stage, score.Shots, score.Points));
            // Players 0 and 3 have equal points and strokes, so the second between them has to
            // decide their order.
            server.Now++;
            return one;
        });
        var top = player.Ask(new APIRankingScoreRankingListGet(), new() { functionId = 1, rankingFunctionType = 1, limit = 100 });
        // 200 points lead despite 9 strokes a stage. Among those with 100 points 2 strokes beat 3,
        // and of the two equal players the earlier one comes first. The player of the constructor
        // has no score and is not listed.
        Assert.Equal([players[1].Id, players[2].Id, players[0].Id, players[3].Id], top.scoreRankingInfoList!.Select(row => row.userId));
        var around =
            players[0].Ask(new APIRankingAroundUserScoreRankingListGet(), new() { functionId = 1, rankingFunctionType = 1, upper = 1, lower = 50 });
        // Player 0 is third. One place above and up to 50 below give the places 2, 3 and 4, where
        // the list ends.
        Assert.Equal([2, 3, 4], around.scoreRankingInfoList!.Select(row => row.ranking));
        Assert.Equal(4, player.Ask(new APISoloScoreBoardGet(), new() { targetUserId = players[3].Id, soloCourseId = 1 }).ranking);
        // The best of the course is 4 stages at 2 strokes, held by a player who is second by
        // points.
        Assert.Equal(8, player.Ask(new APIUserHomeGet()).courseBestShotMap![1]);
    }

    [Fact]
    public void Daily_missions_are_announced_paid_once_and_begin_anew()
    {
        player.Ask(new APIItemShopPurchase(), new() { productItemId = 1, count = 1, priceGem = 10 });
        var withItem = player.NewPlay(1, 3);
        withItem.usedItemIdList = [1];
        // Two missions are reached by the first play and two more by the third. The fourth play
        // announces none of them again.
        Assert.Equal(2, player.Save(withItem).common!.achievedMissionInfoList!.Count);
        player.Save(player.NewPlay(1, 3));
        Assert.Equal(2, player.Save(player.NewPlay(1, 3)).common!.achievedMissionInfoList!.Count);
        Assert.Empty(player.Save(player.NewPlay(1, 3)).common!.achievedMissionInfoList ?? []);
        var cleared = player.Ask(new APIMissionResidentListGet()).missionInfo!.missionConditionInfoList!
            .Find(goal => goal.missionConditionType == (int)MissionConditionType.eSoloStageClearTotal)!;
        // Four plays of the same stage count as one, since this goal counts different stages.
        Assert.Equal(1, cleared.userCurrentValue);

        APIMissionRewardReceiveRequest one = new() { missionType = 2, missionId = Daily()[0].missionId };
        player.Ask(new APIMissionRewardReceive(), one);
        Assert.Equal(MISSION_REWARD_RECEIVED, player.StatusOf(new APIMissionRewardReceive(), one));
        // One of the four rewards is already taken, so the bulk request pays the other three. Four
        // plays at 20 and four missions at 50 then make 280 coins.
        Assert.Equal(3, player.Ask(new APIMissionRewardBulkReceive(), new() { missionType = 2 }).receivedRewardResultInfo!.commonRewardIdList!.Count);
        Assert.Equal(4 * 20 + 4 * 50, player.Money.coin);
        server.Now += Day;
        Assert.All(Daily(), mission => Assert.Equal((int)UserMissionStatus.eUnachieved, mission.userMissionStatus));

        List<MissionDetailInfo> Daily() => player.Ask(new APIMissionDailyListGet()).missionInfo!.missionDetailInfoList!;
    }

    [Fact]
    public void A_clock_that_ran_ahead_and_was_put_right_stops_neither_days_nor_rewards()
    {
        APIBonusIntervalRewardReceiveRequest bonus = new() { intervalRewardType = 4 };
        APIBonusNumberLimitRewardReceiveRequest video = new() { numberLimitRewardType = 1 };
        APIRouletteShopPurchaseRequest cheapSpin = new() { rouletteId = 2, purchaseType = 2, price = 30, useDiscountPriceFlag = true };
        // Roulette 2 runs at this time and also 366 days later, so the discounted spin can be
        // bought under both clocks.
        var windyWeek = server.Now + 20 * Day;
        server.Now = windyWeek + 366 * Day;
        player.Save(player.NewPlay(1, 3, after: server.Now));
        player.Ask(new APIBonusIntervalRewardReceive(), bonus);
        foreach (var _ in Enumerable.Range(0, 5)) player.Ask(new APIBonusNumberLimitRewardReceive(), video);
        player.Ask(new APIRouletteShopPurchase(), cheapSpin);

        server.Now = windyWeek;
        // The count from the later day is not carried into the earlier one: it begins at 0 and
        // then counts as usual.
        Assert.Equal(0, PlaysToday().userCurrentValue);
        player.Save(player.NewPlay(1, 3, after: server.Now));
        Assert.Equal(1, PlaysToday().userCurrentValue);
        // The first spin left 20 of 50 gems, too few for the price of 30. The discount itself has
        // to be open again, although it was used at the later date.
        server.Change(player, stored => stored.Money.freeGem = 30);
        player.Ask(new APIRouletteShopPurchase(), cheapSpin);
        server.Now += Day;
        Assert.Equal(0, PlaysToday().userCurrentValue);
        // Both rewards were last taken at a time that is now about a year ahead. If the wait were
        // measured from there, they would stay closed until the clock got there.
        player.Ask(new APIBonusIntervalRewardReceive(), bonus);
        player.Ask(new APIBonusNumberLimitRewardReceive(), video);

        MissionConditionInfo PlaysToday() => player.Ask(new APIMissionDailyListGet()).missionInfo!.missionConditionInfoList![0];
    }

    [Theory]
    [InlineData(40)]
    [InlineData(1)]
    [InlineData(-2)]
    public void A_clock_that_is_wrong_for_once_costs_no_progress_with_missions_of_which_those_of_two_tours_pay(int days)
    {
        // PlayTourDay returns the id of the tour it played. Five days later the next tour is on,
        // so there is progress in two tours besides a daily count of 1.
        var lastWeeks = player.PlayTourDay(2);
        server.Now += 5 * Day;
        var thisWeeks = player.PlayTourDay(2);
        player.Save(player.NewPlay(1, 3, after: server.Now));
        server.Now += days * Day;
        // A start of the game under the wrong clock could roll days and tours over. After the way
        // back the three counts must still be 1, whether the clock was 40 days or one day ahead or
        // two days behind.
        player.Ask(new APIUserGameStart());
        server.Now -= days * Day;
        player.Ask(new APIUserGameStart());
        Assert.Equal((1, 1, 1), (DaysOf(lastWeeks), DaysOf(thisWeeks),
            player.Ask(new APIMissionDailyListGet()).missionInfo!.missionConditionInfoList![0].userCurrentValue));

        server.Now += 7 * Day;
        player.Ask(new APIUserHomeGet());
        // A week later the older tour is out of reach: its progress reads 0 and its rewards count
        // as received. The tour before the current one still pays.
        Assert.Equal((0, 1), (DaysOf(lastWeeks), DaysOf(thisWeeks)));
        Assert.Equal(MISSION_REWARD_RECEIVED, player.StatusOf(new APIMissionRewardBulkReceive(), new() { missionType = 4, tourId = lastWeeks }));
        player.Ask(new APIMissionRewardBulkReceive(), new() { missionType = 4, tourId = thisWeeks });

        int DaysOf(int tour) => player.Ask(new APIMissionTourListGet(), new() { tourId = tour })
            .missionInfoList![0].missionConditionInfoList![0].userCurrentValue;
    }

    [Fact]
    public void The_roulette_takes_its_price_and_every_prize_arrives_somewhere()
    {
        APIRouletteShopPurchaseRequest spin = new() { rouletteId = 1, purchaseType = 1, price = 200 };
        Assert.Equal(COIN_SHORTAGE_ERROR, player.StatusOf(new APIRouletteShopPurchase(), spin));
        var coins = 20_000;
        // 80 spins at 200 cost 16,000, so 20,000 suffice even if no coins are won.
        server.Change(player, stored => stored.Money.coin = coins);
        // ToList makes the spins happen once. Without it each pass over the sequence below would
        // spin again.
        var spins = Enumerable.Range(0, 80).Select(_ => player.Ask(new APIRouletteShopPurchase(), spin)).ToList();
        Assert.Contains(spins, one => one.subRouletteRewardFlag);
        // A spin with the sub roulette flag brings 200 coins and comes out even. Reward 20150
        // brings 150, a loss of 50. Other prizes add no coins at once, so the full 200 are gone.
        coins += spins.Sum(one => -200 + (one.subRouletteRewardFlag ? 200 : one.rouletteRewardId == 20150 ? 150 : 0));
        Assert.Equal(coins, player.Money.coin);
        Assert.Equal(spins.Count(one => one.rewardGiftSendFlag), player.Ask(new APIUserHomeGet()).unopenedGiftCount);

        List<string> ids = [.. player.Gifts(GiftViewType.eUnlimited).Select(gift => gift.userGiftId)];
        APIGiftListOpenRequest open = new() { giftViewType = 2, pageIndex = 1, userGiftIdList = ids };
        // The first request opens the gifts in the order of the ids sent. Sent again, the same ids
        // come back as not opened, so nothing is paid twice. The view of opened gifts then lists
        // ten.
        Assert.Equal(ids, player.Ask(new APIGiftListOpen(), open).openUserGiftIdList);
        Assert.Equal(ids, player.Ask(new APIGiftListOpen(), open).unOpenUserGiftIdList);
        Assert.Equal(10, player.Gifts(GiftViewType.eOpened).Count);
    }

    [Fact]
    public void The_coins_of_a_video_must_be_spun_before_the_next_video()
    {
        // The amount is read from the first roulette row of the book, so the test follows a change
        // of the rules. The player had no coins before, so the balance equals it.
        var coins = TestServer.Book.Rows<apinetwork.rules.RouletteRow>()[0].videoCoins;
        APIRouletteShopSupportCoinRewardReceiveRequest video = new() { rouletteId = 1, supportCoinRewardCount = coins };
        Assert.Equal(coins, player.Ask(new APIRouletteShopSupportCoinRewardReceive(), video).iUserMoney!.coin);
        Assert.Equal(ROULETTE_USER_STATUS_CAN_NOT_RECEIVE_SUPPORT_COIN_REWARD, player.StatusOf(new APIRouletteShopSupportCoinRewardReceive(), video));
    }

    [Fact]
    public void The_monthly_roulette_runs_in_the_first_week_and_its_discount_holds_once()
    {
        APIRouletteShopPurchaseRequest cheap = new() { rouletteId = 2, purchaseType = 2, price = 30, useDiscountPriceFlag = true };
        Assert.Equal(ROULETTE_INVALID_PURCHASE_PARAMETER, player.StatusOf(new APIRouletteShopPurchase(), cheap));
        server.Now += 20 * Day;
        // Roulette 2 was closed at the start and runs now. A null discount means that it is spent.
        // The repeat is refused for its parameters although the 20 gems left would not pay the
        // price either, so the discount is checked first.
        Assert.Null(player.Ask(new APIRouletteShopPurchase(), cheap).userRouletteInfoList![1].userRouletteDiscountInfo);
        Assert.Equal(ROULETTE_INVALID_PURCHASE_PARAMETER, player.StatusOf(new APIRouletteShopPurchase(), cheap));
    }

    [Fact]
    public void What_finds_no_room_waits_in_the_gift_box_and_the_daily_bonus_waits_for_its_time()
    {
        // Nine coins fit below the limit of 99,999. Of the 20 that the play pays, the other 11
        // become one gift, which stays unopened while the purse is full.
        server.Change(player, stored => stored.Money.coin = 99_990);
        Assert.True(player.Save(player.NewPlay(1, 3)).rewardResultInfo!.excessPossessionLimitFlag);
        var gift = Assert.Single(player.Gifts(GiftViewType.eUnlimited));
        Assert.Equal((99_999, 11), (player.Money.coin, gift.count));
        Assert.Single(player.Ask(new APIGiftListOpen(), new() { userGiftIdList = [gift.userGiftId] }).unOpenUserGiftIdList!);

        APIBonusIntervalRewardReceiveRequest bonus = new() { intervalRewardType = 4 };
        player.Ask(new APIBonusIntervalRewardReceive(), bonus);
        // 1199 minutes are too few and one more is enough, so the wait is at most 20 hours.
        server.Now += 1199 * 60;
        Assert.Equal(INTERVAL_REWARD_BEFORE_AVAILABLE_TIME, player.StatusOf(new APIBonusIntervalRewardReceive(), bonus));
        server.Now += 60;
        player.Ask(new APIBonusIntervalRewardReceive(), bonus);
    }

    [Fact]
    public void A_character_from_the_gift_box_is_given_once_and_can_then_be_the_favourite()
    {
        APIUserCharaFavoriteUpdateRequest favourite = new() { charaId = 1006 };
        // Character 1006 is refused as favourite until it has come out of its gift. The second
        // opening fails because the first has used the gift up.
        Assert.Equal(CHARA_NOT_ACQUIRED, player.StatusOf(new APIUserCharaFavoriteUpdate(), favourite));
        server.Change(player, stored => Zarvo.Server.Gifts.Send(stored, GiftType.kAvatar, 1006, 1, Zarvo.Server.Gifts.RouletteTextId, server.Now));
        APICharacterGiftOpenRequest open = new() { userGiftId = Assert.Single(player.Gifts(GiftViewType.eUnlimited)).userGiftId };
        Assert.Equal(1006, player.Ask(new APICharacterGiftOpen(), open).iUserCharacter!.charaId);
        Assert.Equal(GIFT_FAILED_OPENING, player.StatusOf(new APICharacterGiftOpen(), open));
        Assert.Equal(1006, player.Ask(new APIUserCharaFavoriteUpdate(), favourite).iUser!.charaId);
    }

    /// <summary>None of the game's own stages can be unlocked with gems, so a test has to make one.</summary>
    [Fact]
    public void Gems_open_a_stage_that_lacks_only_stars()
    {
        var rules = Content.ShippedRules.Make();
        var second = rules.Stages.First(stage => stage.soloStageId == 2);
        // Two strokes on stage 1 bring 2 stars, short of these 9, which leaves the 5 gems as the
        // way in. The rules are changed before the server is built with them.
        second.unlockStarCount = 9;
        second.unlockGemCount = 5;
        using TestServer own = new(rules: rules);
        var buyer = own.Join();
        APISoloStageUnlockRequest unlock = new() { soloStageId = 2, useGemCount = 5 };
        // Stage 1 is not cleared yet, so more than stars is missing and gems do not help.
        Assert.Equal(SOLO_STAGE_CAN_NOT_UNLOCK, buyer.StatusOf(new APISoloStageUnlock(), unlock));
        buyer.Save(buyer.NewPlay(1, 2));
        // The left argument is evaluated first, so it reads the gems before the unlock takes 5.
        Assert.Equal(buyer.Money.freeGem - 5, buyer.Ask(new APISoloStageUnlock(), unlock).iUserMoney!.freeGem);
        Assert.Equal(SOLO_STAGE_UNLOCK_ALREADY, buyer.StatusOf(new APISoloStageUnlock(), unlock));
        buyer.Save(buyer.NewPlay(2, 3));
    }

    [Fact]
    public void Every_character_has_a_way_to_it_and_can_be_bought_once()
    {
        Assert.All(player.Ask(new APICharacterDisplayListGet()).userCharaDisplayList!,
            one => Assert.True(one.possessionFlag || one.charaTrasitionInfo != null));
        APICharacterUserCharaPurchaseRequest zipper = new() { charaId = 1006, purchaseType = 2, price = 120 };
        server.Change(player, stored => stored.Money.freeGem = 140);
        // Purchase type 1 is refused for this character, while type 2 takes 120 of the 140 gems.
        // The repeat is refused as already acquired and not for the 20 gems that are left.
        Assert.Equal(CHARA_PURCHASE_CAN_NOT_BUY, player.StatusOf(new APICharacterUserCharaPurchase(), new() { charaId = 1006, purchaseType = 1 }));
        Assert.Equal(20, player.Ask(new APICharacterUserCharaPurchase(), zipper).iUserMoney!.freeGem);
        Assert.Equal(CHARA_PURCHASE_CHARA_ACQUIRED, player.StatusOf(new APICharacterUserCharaPurchase(), zipper));
    }

    [Fact]
    public void A_tour_ranks_the_best_whole_day_and_shows_other_replays_only_when_it_is_over()
    {
        Client other = server.Join(), cleverer = server.Join();
        var tour = player.PlayTourDay(0);
        other.PlayTourDay(3, replay: [7]);
        server.Now += Day;
        player.PlayTourDay(2);
        // A second round on the same day does not count.
        player.PlayTourDay(1);
        // As many strokes with more points rank higher.
        cleverer.PlayTourDay(2, points: 20);
        var standing = player.Ask(new APITourTopGet(), new() { tourId = tour }).userTourInfo!;
        // The day with date 4 counts, with 8 strokes in total. Neither the first day, played with
        // 0, nor the later round with 1 replaces it. Place 2 lies behind cleverer, who has the 20
        // points, and ahead of other, who played with 3.
        Assert.Equal((8, 4, 2), (standing.totalBestShotCount, standing.bestTourDates, standing.ranking));

        Assert.Equal(HttpStatusCode.NotFound, WatchOther());
        server.Now += 7 * Day;
        Assert.Equal(HttpStatusCode.OK, WatchOther());

        HttpStatusCode WatchOther()
        {
            // Date 3 is the day on which other played with a replay. Its file is not found while
            // the tour runs, and the same steps deliver it a week later.
            var day = player.Ask(new APITourScoreBoardGet(), new() { userId = other.Id, tourId = tour, tourDates = 3 }).userTourDatesResultInfo!;
            return player.Transfer(HttpMethod.Get, $"{server.Address}/replays/{day.userTourDatesStageResultInfoList![0].replayDataPath}").Status;
        }
    }

    [Fact]
    public void A_clock_that_was_ahead_takes_neither_lives_nor_gifts_and_the_tour_that_it_ended_says_so()
    {
        server.Now += 3 * Day;
        var tour = player.PlayTourDay(3);
        // The gift expires a day from now, so a clock five days ahead hides it and one an hour
        // ahead does not.
        server.Change(player, stored => stored.Gifts.Add(new() { Id = "old", Type = (int)GiftType.kCoin, Count = 5, ExpiresAt = server.Now + Day }));
        foreach (var ahead in (long[])[3600, 5 * Day, 3600, 5 * Day])
        {
            server.Now += ahead;
            player.Save(player.NewPlay(1, 3, after: server.Now));
            Assert.Equal(ahead < Day, player.Gifts(GiftViewType.eLimited).Exists(gift => gift.userGiftId == "old"));
            server.Now -= ahead;
            player.Ask(new APIUserGameStart());
            // The play under the later clock cost one life. Back at the earlier time one life is
            // missing and not the hours or days in between. A minute later it has returned, so the
            // next round starts with 30 again.
            Assert.Equal(29, Book.Lives.Count(Status.maxLifeRecoveryTime - server.Now));
            server.Now += 60;
            Assert.Equal(30, Book.Lives.Count(Status.maxLifeRecoveryTime - server.Now));
            // A gift hidden under the later clock must not have been deleted there, as it is still
            // valid now.
            Assert.Contains(player.Gifts(GiftViewType.eLimited), gift => gift.userGiftId == "old");
        }
        var home = player.Ask(new APIUserHomeGet()).latestTourBasicInfo!;
        var page = player.Ask(new APITourTopGet(), new() { tourId = tour }).tourInfo!;
        // The clock five days ahead ended the tour. Back at the earlier time both answers give an
        // end that lies before now, so the tour shows as over in both.
        Assert.Equal((tour, true, true), (home.tourId, home.endDateTime < server.Now, page.tourEndDateTime < server.Now));
    }

    [Fact]
    public void In_ten_weeks_with_a_gap_and_a_step_back_every_tour_is_settled_once_and_lives_stay_in_range()
    {
        List<int> played = [];
        // Weeks 4 to 6 are skipped, and after week 8 the clock goes back to week 2 once before it
        // moves on.
        foreach (var week in (int[])[0, 1, 2, 3, 7, 8, 2, 9, 10])
        {
            server.Now = Beginning + week * 7 * Day;
            if (week == 7) server.Start();
            var tour = player.Ask(new APIUserHomeGet()).latestTourBasicInfo!.tourId;
            // 30 lives at a minute each are the longest wait. After the step back, a recovery time
            // kept from week 8 would lie weeks beyond this bound.
            Assert.InRange(Status.maxLifeRecoveryTime, 0, server.Now + 30 * 60);
            // This branch is for the step back: the tour shown was played before, so it takes no
            // more replays and the rest of the round is left out.
            if (played.Contains(tour))
            {
                Assert.Equal(TOUR_STAGE_UPLOAD_URL_CREAT_AND_RESULT_SAVE_OUT_OF_PERIOD, player.StatusOf(
                    new APITourReplayUploadUrlGet(), new() { tourId = tour, tourDates = 3, tourStageId = tour * 10 + 1, charaId = 1001 }));
                continue;
            }
            // LastOrDefault gives 0 for the first tour, which has none before it. Later the
            // previous tour is the last one played, also across the skipped weeks and the step
            // back.
            Assert.Equal(played.LastOrDefault(), player.Ask(new APITourTopGet(), new() { tourId = tour }).tourInfo!.prevTourId);
            Assert.Equal(0, player.Ask(new APIMissionTourListGet(), new() { tourId = tour })
                .missionInfoList![0].missionConditionInfoList![0].userCurrentValue);
            played.Add(player.PlayTourDay(2));
            player.Save(player.NewPlay(1, 3, after: server.Now));
            // Gifts of limited time are opened in the same week, so that what they hold is in the
            // purse when the gems are counted at the end.
            player.Ask(new APIGiftListOpen(), new() { userGiftIdList = [.. player.Gifts(GiftViewType.eLimited).Select(gift => gift.userGiftId)] });
        }
        var ranks = player.Ask(new APIUserUserDetailInfoGet(), new() { userId = player.Id }).userTourRankingRangeList!;
        // Eight tours were played and the last one still runs, so seven are ranked. At 50 gems for
        // each, 50 + 350 makes 400, and a tour settled twice would show as more.
        Assert.Equal((7, 50 + 7 * 50), (ranks[0].userRankedCount, player.Money.freeGem));
    }

    [Fact]
    public async Task How_a_battle_ended_is_told_again_until_the_player_is_in_another_room()
    {
        // The result is written into the stored player, so no battle has to be fought.
        server.Change(player, stored => stored.LastBattle =
            new() { MatchingType = (int)MatchingType.eFriend, RewardType = (int)BattleRewardType.eVictory, RewardId = 20100 });
        // The first answer may get lost.
        for (var i = 0; i < 2; i++) Assert.Single(FetchNews());
        var room = player.Ask(new APIMultiplayRoomCreate(), new() { battleModeId = 1, battleMatchingType = (int)MatchingType.eFriend }).roomName;
        using var line = await player.ConnectToRelay(
            new() { kind = Kinds.JoinLobby, name = Battles.FriendLobby }, new() { kind = Kinds.Create, name = room });
        // Waits for an answer to each of the two frames, so that the relay has handled them before
        // the join is asked for. That join ends the repetition of the news.
        for (var answers = 0; answers < 2; answers++) await line.ReceiveAsync(new byte[1000], default);
        player.Ask(new APIMultiplayRoomJoin(), new() { roomName = room, actorId = 1 });
        Assert.Empty(FetchNews());

        List<BattleFriendReward> FetchNews() =>
            player.Ask(new APIMultiplayBattleresultSave(), new() { battleResult = new() { standings = [] } }).battleFriendRewardList!;
    }

    [Fact]
    public void A_name_is_short_and_plain_and_the_first_notice_leads_to_battles()
    {
        // Blank names, 17 characters, a line break and characters that are invisible or change the
        // direction of writing get the same status.
        foreach (var name in (string[])["", "  ", "seventeen letters", "a\nb", "\u200B", "\uFEFF\u200D", "\u3164", "a\u202Eb", "\u2067a"])
            Assert.Equal(USER_NAME_LENGTH_OVERFLOW, player.StatusOf(new APIUserProfileUpdate(), new() { name = name, countryId = 1 }));
        // U+200D is accepted here because it joins visible emoji into one picture, while the
        // refused name above has it beside another invisible character.
        player.Ask(new APIUserProfileUpdate(), new() { name = "\U0001F468\u200D\U0001F469\u200D\U0001F467", countryId = 1 });
        player.Ask(new APIUserProfileUpdate(), new() { name = "'); DROP--", countryId = 1 });
        // The name comes back as it was sent, quote included. The id 99 belongs to no player and
        // is left out of the list without an error.
        Assert.Equal("'); DROP--",
            Assert.Single(player.Ask(new APIUserUserBasicInfoListGet(), new() { userIdList = [player.Id, 99] }).userBasicInfoList!).userName);
        var notices = player.Ask(new APIInformationGet());
        var first = player.Ask(new APIInformationDetailGet(), new() { informationId = notices.pickupInformationList![0].informationId });
        Assert.Equal(((int)scene.IDs.kBattlePreLoad, "Welcome to Zarvo!"),
            (first.informationDetail!.transitSceneId, notices.newInformationDetail!.title));
    }
}
