/*
 * Checks how cleared stages get from the program to its server: what a clear opens, which plays
 * stay in the outbox when sending goes wrong, and that a play delivered twice counts once. A test
 * either plays with Clear and sends with SendResult, or puts plays straight into the outbox with
 * Keep and sends them with Flush. In between it can set game.Disturb to replace or swallow the
 * server's answers. Play and Outbox are static views of the running session, so an assertion sees
 * the state of that moment, also after a restart.
 */
using apinetwork;
using apinetwork.enums;
using com.data;
using kx.gameplay.apinetwork;
using Zarvo.Engine;
using static apinetwork.enums.StatusDefines;
using static state.Single;
using static Zarvo.Tests.net.Online;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.net;

public sealed class OutboxTests : IDisposable
{
    /// <summary>
    /// Tests compare the balance with the one before plus this amount, so a play that is booked
    /// twice fails them.
    /// </summary>
    const int CoinsOfAClear = 20;

    /// <summary>
    /// xUnit builds a new instance for each test, so each starts its own program. The name is
    /// passed because the default would be taken from the calling member.
    /// </summary>
    readonly Online game = new(name: nameof(OutboxTests));

    static state.Single Play => Online.Single;
    /// <summary>
    /// A lazy query: each use reads the states anew, so it may be compared before and after a
    /// clear.
    /// </summary>
    static IEnumerable<StageState> FirstCourse => Play.GetStageInfo(1)!.infoList!.Select(stage => stage.state);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_clear_opens_the_next_stage_and_the_last_one_the_next_course()
    {
        Assert.Equal([StageState.eNext, StageState.eLock, StageState.eLock, StageState.eLock], FirstCourse);
        for (var stage = 1; stage <= 4; stage++)
        {
            Clear(stage);
            Assert.True(game.SendResult());
            var result = Play.PlayResultInfo;
            // Stages 1 to 3 open the next one, so stage 1 gives 2. Stage 4 ends the course: it
            // opens no stage, but a course.
            Assert.Equal(stage < 4 ? stage + 1 : null, result.openStageInfo?.mSoloStage.soloStageId);
            Assert.Equal((stage == 4, stage == 4, true), (result.openCouseInfo != null, result.courseClear, result.recordInfo!.updateStageRecourd));
            Play.ResultEnd();
            Assert.Equal(StageState.eOpen, Play.SelectStageInfo!.state);
        }
        Assert.Empty(Outbox);
        Assert.Equal(StageState.eNext, Play.GetStageInfo(5)!.infoList![0].state);
    }

    [Fact]
    public void A_clear_opens_no_stage_that_still_lacks_stars()
    {
        // The first two stages have two stars each, the others one.
        for (var stage = 1; stage <= 9; stage++)
        {
            // One shot on the first two stages and nine on the others leave the clears valid but
            // stars missing.
            Clear(stage, shots: stage < 3 ? 1 : 9);
            Assert.True(game.SendResult());
            // The last result is not ended, because the assertion below still reads it.
            if (stage < 9) Play.ResultEnd();
        }
        Assert.Equal((true, null), (Play.PlayResultInfo.recordInfo!.updateStageRecourd, Play.PlayResultInfo.openStageInfo));
    }

    [Fact]
    public void Only_more_points_than_the_best_upload_a_replay_or_as_many_when_that_is_of_another_version()
    {
        game.ConnectDirectly();
        (int Points, string Version)[] plays = [(100, "old"), (100, "old"), (101, "old"), (100, "new"), (101, "new"), (101, "new")];
        // The best starts at 100 old, which uploads. The same again does not, and 101 old does.
        // Then 100 new is below the best, so its version does not matter, while 101 new equals it
        // in another version and uploads. The last play repeats that one and does not.
        Assert.Equal([true, false, true, false, true, false], plays.Select((play, i) =>
        {
            // Two plays of one stage count as different when they have different times, in seconds.
            kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(ActiveSession.Now + 10 * i);
            Clear(1, points: play.Points, version: play.Version);
            Assert.True(game.SendResult());
            var isUploaded = Play.GetPlayInfo()!.replayUploadFlag;
            Play.ResultEnd();
            return isUploaded;
        }).ToList());
        var shown = game.Await<APISoloSuperPlayListGetResponse>(done => new APISoloSuperPlayListGet().Send(new() { soloStageId = 1 }, done));
        var best = Assert.Single(shown.superPlayInfoList!);
        // The replay version is 3, as many as the uploads above.
        Assert.Equal((101, "new", 3), (best.technicalPoint, best.inGameVersion, best.replayVersion));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_play_outlives_a_broken_line_a_full_disk_and_the_end_of_the_program_and_counts_once(bool reachesTheServer, bool isDiskFull)
    {
        // Each of the disturbed answers has an empty body, so this message is due in all three
        // cases.
        game.Player.Expect("responseParam is null");
        var coins = ActiveSession.User.GetCoin();
        game.Disturb = call =>
        {
            if (call.Path != Define.kAPISoloPlayDataSave) return null;
            // The server books the play here, but the program never sees its answer and must keep
            // the play.
            if (reachesTheServer) game.Forward(call);
            return isDiskFull ? new([], Status: 507) : Unreachable;
        };
        Clear(1);
        // A guest cannot make room on the disk of the server.
        if (isDiskFull) Define.JoinedServer = "https://friend.example";
        Play.RequestSyncResultData(null, null);
        game.Player.Sees(isDiskFull ? "ask whoever runs it" : "Oops!");

        game.Disturb = null;
        game.StartAgain();
        // The lost answer had the next token, so the program sends the old one.
        if (reachesTheServer) game.Player.Expect("API Error(retry)");
        // The play is still there after the restart, so it was stored and not just held in memory.
        Assert.Single(Outbox);
        game.LogIn();
        Assert.Equal(SoloResultStore.ResultType.Success, Flush());
        Assert.Empty(Outbox);
        // If the server had booked the play the first time, this is its second delivery, and the
        // coins still rise by 20 only once.
        Assert.Equal(coins + CoinsOfAClear, ActiveSession.User.GetCoin());
        Assert.Equal([StageState.eOpen, StageState.eNext], FirstCourse.Take(2));
    }

    [Fact]
    public void A_lost_answer_is_asked_for_again_without_the_player_noticing()
    {
        game.Player.Expect("responseParam is null");
        var coins = ActiveSession.User.GetCoin();
        game.Disturb = call =>
        {
            if (call.Path != Define.kAPISoloPlayDataSave) return null;
            game.Forward(call);
            // The disturbance removes itself, so only the first answer is lost and the second call
            // reaches the server.
            game.Disturb = null;
            return Unreachable;
        };
        Clear(1);
        Assert.True(game.SendResult());
        // Two calls but one reward: the server recognises the repeated play.
        Assert.Equal((2, coins + CoinsOfAClear), (game.CallsOf(Define.kAPISoloPlayDataSave), ActiveSession.User.GetCoin()));
    }

    [Theory]
    [InlineData(20315, true)]
    [InlineData(10001, true)]
    [InlineData(20318, false)]
    public void A_refused_play_is_kept_only_if_it_may_succeed_later(int status, bool isKept)
    {
        Keep(1, time: 1000);
        game.Disturb = _ => Reply.Common(status);
        var hasEnded = false;
        SoloResultStore.RequestSync(false, _ => hasEnded = true);
        game.Player.Sees("Oops!");
        game.Player.Key(KeyCode.Escape);
        // A refusal may end with the callback, with the state system gone or with the outbox
        // emptied, so waiting for just one of these could hang.
        game.Player.Until(() => hasEnded || kernel.Global.statesystem == null || Outbox.Count == 0);
        Assert.Equal(1, game.CallsOf(Define.kAPISoloPlayDataSave));

        // The restart makes the checks below look at what was stored.
        game.StartAgain();
        Assert.Equal(isKept, Outbox.Count == 1);
        // A play refused for lack of lives gets a later time than its 1000. One kept for another
        // status must still have the old time.
        if (isKept) Assert.Equal(status == (int)StatusCodeType.SOLO_SAVE_LIFE_SHORTAGE, Outbox[0].playDateTime > 1000);
    }

    [Fact]
    public void A_sender_without_a_connection_stops_and_its_play_shows_in_the_list_but_not_in_the_players_table()
    {
        game.Player.Expect("responseParam is null");
        game.Player.Expect("Failed to send the single result");
        game.Disturb = _ => Unreachable;
        Clear(1, points: 123);
        var sender = kernel.COM.Add<com.result.SingleResult>(rna.GlobalCOM.Type.PopupSmall, true)!;
        // SetData is called again on each step until it accepts the result.
        game.Player.Until(() => sender.SetData(Play.PlayResultInfo.ingameResult));
        var status = 0;
        sender.FailedSendingResultEvent = code => status = code;
        sender.Send();
        game.Player.Tap("CancelButton");
        game.Player.Until(() => status == HttpParam.NETWORK_ERROR);
        // Gives a further attempt time to show up, so that the three calls counted below are
        // final.
        game.Player.Wait(3);
        Assert.Equal((3, 1), (game.CallsOf(Define.kAPISoloPlayDataSave), Outbox.Count));
        Assert.Equal(123, Play.GetStageInfo(1)!.infoList![0].iUserSoloStageResult!.stageTechnicalPoint);
        // The list shows the unsent points, but the player's table gets no row before the server
        // has accepted the play.
        Assert.Null(database.table.IUserSoloStageResultData.GetIUserSoloStageResultData().GetDNAInfo(1));
    }

    [Fact]
    public void Two_kept_plays_go_oldest_first_each_with_its_replay()
    {
        Keep(1, ActiveSession.Now - 20, replay: [1]);
        // Stage 2 is opened by the clear of stage 1, so the older play has to go first.
        Keep(2, ActiveSession.Now - 10, replay: [2]);
        Assert.Equal(SoloResultStore.ResultType.Success, Flush());
        Assert.Equal([StageState.eOpen, StageState.eOpen, StageState.eNext], FirstCourse.Take(3));
        Assert.Equal(2, game.CallsOf(Define.kAPISoloReplayUploadUrlGet));
    }

    [Fact]
    public void Plays_refused_for_lives_are_dated_one_life_apart()
    {
        game.Player.Expect("UpdateNgSoloPlayData");
        game.Player.Expect("PlayDataSyncResultType");
        Keep(1, time: 1000);
        Keep(2, time: 1001);
        // Packed before the sync, so the refusal lists both plays with their old times, 1000 and
        // 1001.
        var refusal = PackInterface.PackRequest(new APISoloPlayDataSyncResponse
        {
            common = new(), syncResultType = (int)PlayDataSyncResultType.eFailure,
            syncNgInfo = new() { syncNgType = (int)SoloSyncNgType.eLifeShortage, syncNgPlayDataList = Outbox },
        })!;
        game.Disturb = _ => new(refusal);
        var now = game.Await<long>(done => new SoloServerSync().SyncServer(_ => done(ActiveSession.Now)));
        Assert.InRange(Outbox[0].playDateTime, now, now + 1);
        // The first play moves to about now and the second one recovery interval later, when
        // another life would be there to pay for it.
        Assert.Equal(ActiveSession.Config.GetIntervalSecondForLifeRecovery(), Outbox[1].playDateTime - Outbox[0].playDateTime);
    }

    [Fact]
    public void Kept_plays_that_are_sent_leave_the_play_under_way_as_it_is()
    {
        Keep(1, ActiveSession.Now - 10);
        // Stage 2 is under way while the kept play is of stage 1, so a mix-up would show in the
        // stage id.
        RunningPlay.Prepare(2, []);
        Assert.NotNull(game.Await<APISoloPlayDataSyncResponse?>(done => new SoloServerSync().SyncServer(done)));
        Assert.True(ActiveSession.Config.GetGameplayParameter(out var play) && play.SingleStageId == 2);
    }

    /// <summary>
    /// Stores a successful play in the outbox without playing it. The time is the caller's choice,
    /// since it decides the order of sending and tells plays of one stage apart.
    /// </summary>
    static void Keep(int stageId, long time, byte[]? replay = null) => SoloResultStore.SavePlayData(new()
    {
        replayData = replay,
        playData = new()
        {
            soloStageId = stageId, playDateTime = time, shotCount = 2, charaId = ActiveSession.User.PlayCharacterId,
            playResultType = (int)PlayResultType.eSuccess, technicalPoint = new Integer(0).GetRaw(),
        },
    }, forceSave: false);

    /// <summary>
    /// Goes through Await, so a second report of the same sync fails the test.
    /// </summary>
    SoloResultStore.ResultType Flush() => game.Await<SoloResultStore.ResultType>(done => SoloResultStore.RequestSync(false, done));
}
