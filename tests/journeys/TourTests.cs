/*
 * Plays tours against the built-in server and checks when a stage counts: on its day, after an
 * interruption, after the day or the tour has ended, and when its result could not be sent.
 * Tourist opens a tour, joins it and starts, wins or gives up stages, while its Player serves for
 * single taps and waits. LetsDaysPass moves the calendar, and StartAgain begins a new run on the
 * same data. What the game believes is read from Results and Tour, what the server has counted
 * from StoredPlays.
 */
using apinetwork;
using com.data.tour;
using com.popup;
using com.popup.accountlinkage;
using scene;
using Zarvo.Tests.game;
using Zarvo.Tests.outgame;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Tests.outgame.Tourist;

namespace Zarvo.Tests.journeys;

/// <summary>Tours from the home screen to the reward, with the built-in server.</summary>
public class TourTests
{
    [Fact]
    public void A_day_of_a_tour_leads_to_a_rank_and_after_the_tour_to_its_reward()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        tourist.OpensTour();
        player.Sees("Day 3");
        // This is the first tour there is, so there is no page to turn to and none that is
        // finished.
        Assert.False(player.IsShown("LeftBtn") || player.IsShown("RightBtn") || player.IsShown("Finished"));
        player.Tap("Rules");
        tourist.Reads("A tour begins on a Monday");
        player.Tap("Rewards");
        player.Sees("– 10");
        player.Tap("Your place");
        player.Sees("No place yet");
        // Escape closes the inner popup alone: "Your place" must still be there to read
        // afterwards.
        player.Key(Engine.KeyCode.Escape);
        player.SeesNo("No place yet");
        tourist.Reads("Your place");

        tourist.Joins();
        // The third stage may be looked at but not played before the ones ahead of it. The
        // selection then has to go back to the first, where the loop starts.
        player.Tap("stage_btn_root_2");
        player.Tap(Play);
        tourist.Reads("Not open yet");
        player.Tap("stage_btn_root_0");
        for (var stage = 0; stage < 4; stage++)
        {
            tourist.StartsStage();
            // Stages 0 and 3 are won, 1 and 2 given up, so both ways of going on to the next stage
            // are taken as well as the closing of the day.
            if (stage is 0 or 3) tourist.Wins();
            else
            {
                tourist.GivesUp();
                tourist.Watches("Not this time");
            }
            tourist.Watches(stage < 3 ? ["Next stage"] : ["Course clear!", "Your best yet!", "Day done!"]);
        }
        // A stage that is given up counts 10 shots. The sum, 3 + 10 + 10 + 4 = 27, is the score
        // looked for on the tour's top screen and in the ranking.
        Assert.Equal([3, 10, 10, 4], Results.Select(result => result.shotCount));
        player.Wait(1);
        player.Tap(Play);
        tourist.Reads("Already played");
        player.Tap("Scores");
        player.Tap("ButtonReplay");
        player.Tap("OK");
        player.Reaches(IDs.kTessarunvaldForReplay);
        player.Key(Engine.KeyCode.Escape);
        player.Reaches(IDs.kTourList);

        player.Tap("ButtonBack");
        player.Reaches(IDs.kTourTop);
        player.Sees("27");
        Assert.Equal("1", TextOf("RankNumber"));
        player.Tap("Rewards");
        tourist.Reads("– 10");
        player.Tap("Missions");
        tourist.Reads("Collect");
        player.Tap("Ranking");
        player.Reaches(IDs.kTourRanking);
        player.Sees("27");

        // Five days after day 3 the seven days of the tour are over, and the next start finds the
        // reward among the gifts.
        tourist.LetsDaysPass(5);
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        player.Tap("Gifts");
        player.Sees("Your tour reward");
        var gems = int.Parse(TextOf("GemNumber"));
        player.Tap("Open all");
        // The number is polled, because it need not change at once after the tap. At least 50 gems
        // must be added to those read before.
        player.Until(() => int.Parse(TextOf("GemNumber")) >= gems + 50);
    }

    [Fact]
    public void The_pages_lead_two_tours_back_and_only_the_running_one_can_be_joined()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        for (var week = 0; week < 3; week++)
        {
            tourist.LetsDaysPass(7);
            // The home screen is loaded anew after each week, so the game goes through the weeks
            // one at a time instead of leaping over three.
            kernel.SceneManager.RequestReplaceScene(IDs.kHome);
            player.Reaches(IDs.kHome);
        }
        tourist.OpensTour();
        var latest = Tour.LatestTourId;
        // The pages run latest - 1, latest - 2, latest - 1. The left arrow is missing at two tours
        // back, which is the oldest page, and returns one page later.
        foreach (var (arrow, back) in ((string, int)[])[("LeftBtn", 1), ("LeftBtn", 2), ("RightBtn", 1)])
        {
            player.Tap(arrow);
            player.Until(() => Tour.CurrentPageTourId == latest - back);
            player.Wait(1);
            player.Sees("Finished");
            Assert.Equal(back < 2, player.IsShown("LeftBtn"));
        }
        player.Tap("ScoreboardBtn");
        // A finished tour opens its scores at the last day, 7, and has no "Today".
        player.Sees("Day 7");
        Assert.False(player.IsShown("Today"));
        tourist.Reads("No scores to show.");
        player.Tap("Latest tour");
        // Whole weeks have passed, so the running tour is again at day 3.
        player.Sees("Day 3");
        Assert.Equal(latest, Tour.CurrentPageTourId);

        // The week ends while the tour is open. The game gets the new time with the list of stages.
        tourist.LetsDaysPass(7);
        player.Wait(1);
        tourist.Joins();
        player.Wait(1);
        player.Tap(Play);
        tourist.Reads("The day is over");
        player.Reaches(IDs.kTourTop);
        player.Wait(1);
        player.Tap("Latest tour");
        // One more week has made a new tour, whose ID is one higher than the latest read above.
        player.Until(() => Tour.CurrentPageTourId == latest + 1);
    }

    [Fact]
    public void A_stage_that_ends_after_its_day_does_not_count_and_the_day_is_closed_once()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        tourist.LetsDaysPass(1);
        // The game learns the time from the server's answers, and none is asked for in the middle
        // of a stage. Its clock is therefore moved by hand, by 86400 seconds, to agree with the
        // day let pass above.
        kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(ActiveSession.Now + 24 * 60 * 60);
        tourist.GivesUp();
        tourist.Reads("The day is over");
        player.Reaches(IDs.kTourTop);
        tourist.Watches("Day done!");
        Assert.Empty(StoredPlays(player));
        // The banner has been watched once, so it must not be due again for the same day.
        Assert.False(Entry.IsNeedPlayCutInDayFinish(Tour.LastTourInfo));
        tourist.Joins();
        Assert.Empty(Results);

        // The stored mark that the day before was finished must not hide the end of this day.
        tourist.StartsStage();
        Assert.False(Entry.ReadPlayDayFinish(Tour.LatestTourId));
    }

    [Fact]
    public void An_interrupted_stage_goes_on_at_the_next_start_and_counts()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        // A weak pull leaves the ball short of the cup, so the stage is still open when the run
        // ends.
        player.Pull(0, 0.3f);
        player.SeesNo("pull/circle");
        player.Sees("pull/circle");
        player.Wait(1);

        player.StartAgain(Journey.OpenTitle);
        player.Tap("Click to tee off!");
        player.Sees("Pick up where you left off?");
        player.Sees("it counts 10 shots today");
        player.Tap("Yes");
        player.Reaches(IDs.kTessarunvald);
        tourist.GivesUp();
        tourist.Watches("Not this time", "Next stage");
        // Giving up the resumed stage counts as its result, so the selection moves from index 0 to
        // 1 and just one result exists.
        player.Until(() => Tour.CurrentSelectedIndex == 1);
        Assert.Single(Results);

        player.Tap("Practise");
        tourist.Reads("Not open yet");
    }

    [Fact]
    public void A_stage_counts_when_the_program_ends_as_soon_as_the_ball_is_in_and_its_replay_ends_in_the_cup()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        HolesOut(player);

        // Nothing is waited for after the ball is in, so the result has to be recovered by the
        // next run.
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        tourist.OpensTour(cutIn: null);
        tourist.Joins();
        Assert.Equal(3, Assert.Single(Results).shotCount);
        player.Wait(1);
        player.Tap("Scores");
        player.Tap("ButtonReplay");
        player.Tap("OK");
        player.Reaches(IDs.kTessarunvaldForReplay);
        // The replay is watched to its end with all three shots, which takes longer than the usual
        // waits allow.
        player.Patience = 60;
        Assert.True(new Golfer(player).Ends().clearFlg);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_stage_that_was_holed_on_its_day_counts_when_the_next_start_is_a_day_later(bool wasBeingSent)
    {
        using var tourist = new Tourist($"Sent_{wasBeingSent}");
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        HolesOut(player);
        // Without this the next run has to recover the play itself; with it, a finished result
        // already lies on the device waiting to be sent.
        if (wasBeingSent) StoresResult(player);

        tourist.LetsDaysPass(1);
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        player.Until(() => StoredPlays(player).Count > 0);
        // The calendar stands at day 4 by now, but the play must be booked under day 3, when it
        // was holed, with its 3 shots.
        Assert.Equal("day 3: 3", Assert.Single(StoredPlays(player)));
    }

    [Fact]
    public void A_stage_that_could_not_be_sent_comes_along_to_another_device()
    {
        using var tourist = new Tourist();
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        HolesOut(player);
        StoresResult(player);
        kernel.SceneManager.RequestReplaceScene(IDs.kHome);
        player.Reaches(IDs.kHome);
        // Makes sure that the server has nothing yet, so that the row found at the end can be put
        // down to the request for a code.
        Assert.Empty(StoredPlays(player));

        PopupOpener.Cute<AccountLinkageCodeIssue>(TypeOption.e_IssuingHandoverIDBtn, TypeOption.e_IssuingHandoverIDBtn, PopupOpener.Cancel);
        player.Tap("UserInputCode");
        player.Type("secret word");
        player.Tap("Get a code");
        player.Until(() => StoredPlays(player).Count > 0);
    }

    /// <summary>Leaves the result of the play under way on the device, as when the server cannot be reached.</summary>
    static void StoresResult(Journey player)
    {
        // The result appears some time after the ball is in, so it is waited for and then read
        // again. The record is built from the tour, stage and day under way, and is marked as
        // cleared, so this suits just a stage that was holed.
        player.Until(() => ActiveSession.Config.GetGameResult(out _));
        ActiveSession.Config.GetGameResult(out var result);
        new Result().CreateTourResult(result!, new()
        {
            tourId = Tour.LatestTourId, tourStageId = Tour.PlayingTourStageId, tourDates = Tour.PlayingTourDates, clearFlag = true,
        });
    }

    /// <summary>
    /// One day on, the tour still runs at day 4 and just the day is lost; seven days on, the next
    /// tour has begun. The message must tell the two apart.
    /// </summary>
    [Theory]
    [InlineData(1, "The day is over")]
    [InlineData(7, "The tour is over")]
    public void An_interrupted_stage_that_can_no_longer_count_does_not_go_on(int days, string reason)
    {
        using var tourist = new Tourist($"Late_{days}");
        var player = tourist.Player;
        tourist.OpensTour();
        tourist.Joins();
        tourist.StartsStage();
        player.Pull(0, 0.3f);
        player.SeesNo("pull/circle");
        player.Sees("pull/circle");
        player.Wait(1);

        tourist.LetsDaysPass(days);
        player.StartAgain(Journey.OpenTitle);
        player.Tap("Click to tee off!");
        player.Sees("Pick up where you left off?");
        player.Tap("Yes");
        tourist.Reads(reason);
        // The stored state has to be wiped as well, or the next start would offer the same play
        // again.
        player.Until(() => ActiveSession.Config.GetUserPlayState(out var state) && state == dna.ingame.UserPlayState.Unknown);
        player.Reaches(IDs.kHome);
    }

    /// <summary>The tour's stages that the server has counted, with their days and shots.</summary>
    static List<string> StoredPlays(Journey player)
    {
        using Server.Sql sql = new(Directory.GetFiles(player.DataFolder, "server.db", SearchOption.AllDirectories).Single());
        // Reads the server's own database file, and Single demands exactly one below the data
        // folder. The query sets no order, so callers should compare a single row or a count.
        return [.. sql.Rows("SELECT day, shots FROM tour_plays", row => $"day {row[0]}: {row[1]}")];
    }
}
