/*
 * Plays through the solo and tour rankings, their scoreboards and replays with a scripted player
 * who taps, waits and looks. The answers of the server are bent through the Disturb callback of
 * the online game, where null lets a call pass as it is and a reply takes its place. StartInCrowd
 * and ServeCrowd build a ranking of a hundred, and Change edits a real answer. The lazy queries
 * Rows, Highlighted and Board read the screen anew at each use, so they can be polled. One test
 * leaves this scheme and lets two child processes play against a server of their own.
 */
using System.Runtime.CompilerServices;
using apinetwork;
using kx.gameplay.apinetwork;
using kx.gameplay.language;
using scene;
using view;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.server;
using static apinetwork.enums.StatusDefines.StatusCodeType;
using static Zarvo.Tests.net.ScriptedServer;
using Call = Zarvo.Tests.net.ScriptedServer.Call;
using Define = apinetwork.Define;

namespace Zarvo.Tests.outgame;

public class RankingTests
{
    const string TopList = "/ranking/scoreRankingList/get", AroundList = "/ranking/aroundUserScoreRankingList/get";
    const string Users = "/user/userBasicInfoList/get", SoloBoard = "/solo/scoreBoard/get", TourBoard = "/tour/scoreBoard/get";
    /// <summary>
    /// The stranger at rank r has the id 1000 + r, and the made-up user data is worked out
    /// backwards from that id.
    /// </summary>
    const int FirstStranger = 1000;

    /// <summary>
    /// The index is a place modulo 6, so a shorter array would fail and further names would not be
    /// used. The last name holds markup, and one is not in Latin letters.
    /// </summary>
    static readonly string[] names = ["Noor", "Marisol", "Teo", "ケンタ", "Ash", "<b>Wilhelmina</b>"];

    /// <summary>The visible cells, from the top.</summary>
    internal static IEnumerable<OutGameRankingTableViewCell> Rows =>
        World.All<OutGameRankingTableViewCell>().Where(cell => cell.IsRunning).OrderBy(cell => cell.DataIndex);

    /// <summary>
    /// Gives the rank texts of the highlighted cells among those that are running. A row that is
    /// scrolled out of view is therefore missing here, even if it is the player's own.
    /// </summary>
    static IEnumerable<string> Highlighted => Rows.Where(cell => cell._focus_effect.Active).Select(cell => cell._text_ranking.Content);

    /// <summary>
    /// Each row becomes "stage:shots", such as "3:2" for two shots on stage 3. The rows are not
    /// sorted here, so the comparisons also check their order on the screen.
    /// </summary>
    static IEnumerable<string> Board => World.All<OutGamePopupScoreboardCellView>().Where(row => row.IsRunning)
        .Select(row => $"{row.TextStageNumber.Content}:{row.TextShotCount.Content}");

    static int Me => state.User.GetUserId();

    [Fact]
    public void A_player_finds_the_own_row_on_both_tabs_and_scrolls_through_a_hundred_without_garbage()
    {
        using var game = StartInCrowd(ownRank: 4);
        var player = game.Player;
        player.Tap("ButtonRanking");
        player.Reaches(IDs.kSingleRanking);
        player.Sees("Marisol");
        // The icons arrive after the rows, so the picture has to wait for them.
        player.Until(() => Rows.All(row => row._raw_image_user_icon.Texture != null));
        player.Photograph("top");
        Assert.Equal(["4"], Highlighted);

        var table = World.All<OutGameRankingTableViewController>().Single();
        // The flags are loaded during the first passes, so one of the later ones has to allocate nothing.
        Assert.Contains(Enumerable.Range(0, 4).Select(_ => ScrollThrough(table, player)), bytes => bytes <= 0);
        // A hundred entries share a handful of cells. A count near a hundred would mean that cells
        // are no longer reused.
        Assert.InRange(Rows.Count(), 5, 12);
        // A hundred ids at twenty per request make five calls, and the scrolling has added none.
        Assert.Equal(5, game.Online.CallsOf(Users));

        // The same players are in the same cells, but the player is now the second.
        ServeCrowd(game, ownRank: 2);
        player.Tap("Around you");
        player.Until(() => Highlighted.SequenceEqual(["2"]));
        // The list has to move to its very end for this, because the highlight is looked for in
        // running cells only.
        ServeCrowd(game, ownRank: 100);
        player.Tap("Top 100");
        player.Tap("Around you");
        player.Until(() => Highlighted.SequenceEqual(["100"]));
        player.Wait(1);
        player.Sees("100");

        // From the end of a long list to a short one: in the real ranking the player is alone.
        game.Online.Disturb = null;
        player.Tap("Top 100");
        player.Until(() => Highlighted.SequenceEqual(["1"]));
        player.Wait(0.5f);
        // A second running cell here would be left over from the list of a hundred.
        Assert.True(player.IsShown("Mystery golfer") && Rows.Count() == 1);

        ServeCrowd(game, ownRank: 1);
        // The language changes before the next screens open, so their texts come up in Japanese.
        // From here on, buttons are tapped by their node names, which do not depend on the
        // language.
        AppText.SetLanguage((int)MessageDefine.LanguageDefine.e_jpn);
        player.Tap("ButtonBack");
        player.Reaches(IDs.kSingleStageSelect);
        player.Tap("ButtonScoreboard");
        player.Until(() => Board.Count() == 4);
        player.Tap("CancelButton");
        player.Tap("ButtonRanking");
        player.Sees("トップ100");
        player.Tap("ButtonOpenProfile");
        player.Sees("プロフィール");
    }

    [Fact]
    public void Players_are_fetched_twenty_at_a_time_and_again_after_a_failure()
    {
        using Online game = new();
        List<int> batches = [];
        game.Disturb = call =>
        {
            // Only notes the size of the batch. The null below lets the request go on to the
            // server.
            if (call.Path == Users) batches.Add(Wire.Unpack<APIUserUserBasicInfoListGetRequest>(call.Body).userIdList!.Count);
            return null;
        };
        com.outgame.ranking.UserBasicInfoStore store = new();
        // The server does not know these players. Those that its answer has left out are not asked for a third time.
        foreach (var isOffline in (bool[])[true, false, false])
        {
            // In the first round the store is offline, so the same 45 ids have to be requested
            // again in the second.
            kx.gameplay.apinetwork.Manager.GetInstance().OfflineMode = isOffline;
            for (var i = 0; i < 45; i++) store.Stocking(FirstStranger + i);
            store.SendRequest();
            game.Player.Wait(1);
        }
        // The 45 ids go out once as 20 + 20 + 5, although they were stocked three times. Sorting
        // leaves the order of arrival out of the check.
        Assert.Equal([5, 20, 20], batches.Order());
    }

    [Fact]
    public void Requests_that_fail_leave_neither_the_cover_nor_the_lock_behind()
    {
        using var game = StartInCrowd(ownRank: 1);
        var player = game.Player;
        // The handler is kept because the ones below replace it, yet still pass the calls they do
        // not care about on to it.
        var crowd = game.Online.Disturb!;
        game.Online.Disturb = call => call.Path == TopList ? Reply.Common((int)RANKING_NOT_EXISTS) : null;
        player.Tap("ButtonRanking");
        // This tap and the ones after later failures reach their buttons only if nothing is left
        // lying over the screen or blocking the input.
        player.Tap("CancelButton");
        player.Sees("No scores to show yet.");
        // Two kinds of failure: the list gets an error code, while the scoreboard gets a bare
        // common answer without a list, which the game has to notice by itself.
        game.Online.Disturb = call => call.Path switch
        {
            AroundList => Reply.Common((int)RANKING_NOT_EXISTS),
            SoloBoard => Reply.Common(0),
            _ => crowd(call),
        };
        player.Tap("Around you");
        player.Tap("CancelButton");
        player.Sees("No scores to show yet.");
        player.Tap("Top 100");
        player.Tap("ButtonOpenScoreboard");
        player.Logs("soloStageScoreBoardList is null");
        // Gives a scoreboard that opens late the time to show up before its absence is checked.
        player.Wait(1);
        Assert.False(player.IsShown("Scoreboard"));

        // This game does not know the address of the storage yet, so the download fails.
        player.Expect("no such key found");
        // The results are sent back to front, but the board is expected to run from stage 1 to 4.
        // Only stage 1 gets a replay path, the others an empty one.
        game.Online.Disturb = call => call.Path != SoloBoard ? crowd(call) : Change<APISoloScoreBoardGetResponse>(game, call, board =>
        {
            board.soloStageScoreBoardList!.Reverse();
            board.soloStageScoreBoardList.ForEach(play => play.replayDataPath = play.soloStageId == 1 ? "somewhere" : "");
        });
        player.Tap("ButtonOpenScoreboard");
        player.Tap("ButtonReplay");
        Assert.Equal(["1:2", "2:2", "3:2", "4:2"], Board);
        player.Tap("OK");
        player.Sees("Something went wrong");
        player.Tap("CancelButton");
        player.Tap("ButtonReplay");
        player.Tap("Close");
        player.Tap("CancelButton");
        player.Tap("ButtonBack");
        player.Reaches(IDs.kSingleStageSelect);
        // One replay failed to download and the other was declined, so no view may have been
        // counted.
        Assert.Equal(0, game.Online.CallsOf("/replay/viewCount/increment"));
    }

    [Fact]
    public void A_tour_board_pairs_results_by_stage_and_keeps_the_replays_of_others_until_the_tour_is_over()
    {
        using StageList game = new();
        var player = game.Player;
        // A second account plays the day with three shots per stage, so the board has an opponent
        // while the player has no result.
        var rival = new Client(Define.ServerAddress!).Register();
        var tourId = rival.PlayTourDay(shots: 3);
        var tour = ActiveSession.System.tour;
        // The ranking scene is opened directly further down, so the state of the tour has to be
        // filled in here first.
        tour.CurrentPageTourId = tourId;
        tour.LastTourInfo = rival.Ask(new APITourTopGet(), new() { tourId = tourId }).tourInfo;
        List<int> days = [];
        game.Online.Disturb = call => call.Path != TourBoard ? null : Change<APITourScoreBoardGetResponse>(game, call, board =>
        {
            // Records which day the board asks for: 0 stands behind "Best day", and the number of
            // the current day behind "Today".
            days.Add(Wire.Unpack<APITourScoreBoardGetRequest>(call.Body).tourDates);
            var plays = board.userTourDatesResultInfo!.userTourDatesStageResultInfoList!;
            // The second answer is the one for "Today". It loses its first two results, so the
            // board must show "3:3" and "4:3". Pairing by position in the list would give "1:3"
            // and "2:3" instead.
            if (days.Count == 2) plays.RemoveRange(0, 2);
            plays.ForEach(play => play.replayDataPath = "somewhere");
        });
        kernel.Global.scenemanager!.AddSceneCreator<TourRanking>(IDs.kTourRanking);
        game.Online.Open(IDs.kTourRanking);
        player.Tap("Around you");
        player.Sees("Play all of a day's stages to get into the ranking.");
        player.Tap("Top 100");
        player.Tap("ButtonOpenScoreboard");
        player.Until(() => Board.Count() == 4);
        player.Tap("Today");
        player.Until(() => Board.SequenceEqual(["3:3", "4:3"]));
        player.Tap("Best day");
        player.Until(() => Board.Count() == 4);
        Assert.Equal([0, tour.LastTourInfo!.todaysTourDates, 0], days);

        player.Tap("ButtonReplay");
        player.Sees("No peeking!");
        player.Tap("OK");
        // Moves the end of the tour just into the past. The board stays open, so the next tap has
        // to compare the times afresh.
        tour.LastTourInfo.tourEndDateTime = ActiveSession.Now - 1;
        player.Tap("ButtonReplay");
        player.Sees("Watch this round?");
    }

    [Fact]
    public async Task Two_programs_see_each_others_rank_and_watch_each_others_replay()
    {
        using TestServer server = new(options => options with { Name = "localhost", Time = TimeProvider.System });
        string[] players = ["Noor", "Teo"];
        var programs = Array.ConvertAll(players, name => Child.Start("spectator", server.Address, Certificates.PublicFile(server.Folder), name));
        try
        {
            // Each program first writes one line about its own round. The two must differ, or the
            // crossed comparison below would prove nothing.
            var played = await Answers();
            Assert.NotEqual(played[0], played[1]);
            // Tells each program the name of the other. AsEnumerable picks the LINQ Reverse, which
            // yields a new sequence and leaves the array in its order.
            foreach (var (program, other) in programs.Zip(players.AsEnumerable().Reverse())) program.StandardInput.WriteLine(other);
            var seen = Array.ConvertAll(await Answers(), line => line.Split(' '));
            // Either program may come first, so the ranks are sorted. The second words are
            // compared crosswise: each program must have seen what the other one reported.
            Assert.Equal(["1", "2"], seen.Select(line => line[0]).Order());
            Assert.Equal([played[1], played[0]], seen.Select(line => line[1]));
            foreach (var program in programs) Assert.True(program.WaitForExit(60_000) && program.ExitCode == 0, program.StandardError.ReadToEnd());
        }
        finally
        {
            // Runs after a failed check too, so that no child process outlives the test.
            foreach (var program in programs)
                using (program) program.Kill();
        }

        // Reads one line from each program, in the order of the programs. A null line means that
        // the output has ended, and the error output then becomes the message. Three minutes are
        // the limit for both together.
        Task<string[]> Answers() => Task.WhenAll(programs.Select(async program =>
                await program.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException(await program.StandardError.ReadToEndAsync())))
            .WaitAsync(TimeSpan.FromMinutes(3));
    }

    /// <summary>Starts at the stage list, with a player who has cleared the first course.</summary>
    static StageList StartInCrowd(int ownRank, [CallerMemberName] string name = "")
    {
        StageList game = new(name);
        // Registers the scene that the ranking button leads to. The cleared stages and the crowd
        // are also in place before the list opens.
        kernel.Global.scenemanager!.AddSceneCreator<SingleRanking>(IDs.kSingleRanking);
        game.HasCleared(1, 2, 3, 4);
        ServeCrowd(game, ownRank);
        game.Open();
        return game;
    }

    /// <summary>Makes the server answer both tabs of the ranking with the player and 99 others.</summary>
    static void ServeCrowd(StageList game, int ownRank)
    {
        // The player takes the place of the stranger at ownRank, so there are always a hundred
        // rows. Rank 1 has 8 shots and 24,150 points, rank 100 has 107 shots and 9,300 points.
        List<ScoreRankingInfo> rows = [.. Enumerable.Range(1, 100).Select(rank => new ScoreRankingInfo
        {
            userId = rank == ownRank ? Me : FirstStranger + rank, ranking = rank, shotCount = 7 + rank, technicalPoint = 24_300 - 150 * rank,
        })];
        // Users that the real answer already holds are kept, and the missing ones are made up from
        // their ids. Id 1008 gives place 7, thus "Marisol", character 1005 and country 9. An
        // unknown id below 1001 would give a negative place and could fail at the names.
        game.Online.Disturb = call => call.Path switch
        {
            TopList => Change<APIRankingScoreRankingListGetResponse>(game, call, answer => answer.scoreRankingInfoList = rows),
            AroundList => Change<APIRankingAroundUserScoreRankingListGetResponse>(game, call, answer => answer.scoreRankingInfoList = rows),
            Users => Change<APIUserUserBasicInfoListGetResponse>(game, call, answer => answer.userBasicInfoList!.AddRange(
                from id in Wire.Unpack<APIUserUserBasicInfoListGetRequest>(call.Body).userIdList
                where !answer.userBasicInfoList.Exists(user => user.userId == id)
                let place = id - FirstStranger - 1
                select new UserBasicInfo { userId = id, userName = names[place % 6], charaId = 1006 - place % 6, countryId = 2 + place % 20 })),
            _ => null,
        };
    }

    /// <summary>
    /// Lets the server answer first and edits the result, so whatever the change does not touch
    /// stays genuine.
    /// </summary>
    static Reply Change<TResponse>(StageList game, Call call, Action<TResponse> change) where TResponse : ResponseBase
    {
        var answer = Wire.Unpack<TResponse>(game.Online.Forward(call).Body);
        change(answer);
        return new(Wire.Pack(answer));
    }

    /// <summary>Scrolls down to the last row and up again. Returns how many bytes more than a list at rest this allocates.</summary>
    static long ScrollThrough(OutGameRankingTableViewController table, Journey player)
    {
        const int Steps = 200, Speed = 150;
        // The second run makes the same steps at position 0, and its cost is that of the frames
        // themselves. The difference can be negative, which is why the caller accepts anything up
        // to zero.
        return Allocated(step => Speed * Math.Min(step, Steps - step)) - Allocated(_ => 0);

        long Allocated(Func<int, int> position)
        {
            // The counter covers the current thread alone, so work on other threads stays out of
            // the sum.
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var step = 1; step <= Steps; step++)
            {
                // The position rises by 150 per step to 15,000 at step 100 and is back at 0 at
                // step 200.
                table.InitializeScrollPosition(new(0, position(step)));
                player.App.DoStep(isDrawn: player.App.Window == null || step % 20 == 0);
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
