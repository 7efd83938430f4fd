/*
 * Plays through the stage list as a player would, from choosing a stage to coming back with a
 * result. StageList supplies the logged-in player, the scenes and shortcuts that clear stages or
 * hand in a result by code. The tests tap widgets by name and then compare the screen with the
 * state in Solo and with the plays kept in Online.Outbox. Failures of the server are made through
 * Online.Disturb, whose function may replace the answer to a call or return null to let it
 * through. It stays in force until it is set again.
 */
using apinetwork;
using apinetwork.enums;
using kx.gameplay.apinetwork;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.net;
using static state.Single;
using static Zarvo.Tests.outgame.StageList;

namespace Zarvo.Tests.outgame;

public class StageSelectTests
{
    /// <summary>
    /// Save is the path to which results are sent. Tests count the calls to it or disturb that one
    /// alone.
    /// </summary>
    const string Play = "ButtonCenter", Save = "/solo/playData/save";

    static state.Single Solo => StageList.Single;

    [Fact]
    public void The_road_leads_from_the_list_through_bag_and_hole_to_the_result_and_the_next_stage()
    {
        using var list = new StageList();
        var player = list.Player;
        list.ConnectToStorage();
        list.Open();
        // Read before the play, because the gain is checked as a difference below.
        var coins = User.GetCoin();
        // This switches the choice of items on, so that "GO!" comes between the play button and
        // the stage. The second tap further down switches it off, and the play button then leads
        // straight to the stage.
        player.Tap("ButtonItemSelectOnOff");
        player.Tap(Play);
        player.Tap("GO!");
        player.Reaches(IDs.kTessarunvald);
        var result = new Golfer(player).PlayToTheCup();

        player.Sees("Click to go on");
        player.Sees($"{result.technicalPoint.GetComposite()}");
        player.Wait(0.5f);
        player.Tap("Click to go on");
        player.Sees("Next stage");
        player.Until(() => Solo.SelectStageId == 2);
        Assert.True(User.GetCoin() > coins);
        Assert.Equal(User.GetCoin() - coins, User.GetRouletteRecommendCheckCoins());
        // The result has been used up by now. If it were still there, it could be handled again at
        // the next visit.
        Assert.Equal(ResultState.eNoPlay, Solo.PlayResultInfo.state);

        player.SeesNo("Next stage");
        player.Tap("ButtonItemSelectOnOff");
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        Assert.Equal(2, Solo.GetPlayInfo()!.soloStageId);
    }

    [Fact]
    public void A_locked_stage_and_a_closed_area_refuse_and_the_button_works_again()
    {
        using var list = new StageList();
        var player = list.Player;
        list.Open();
        // Nothing is cleared yet, so the third stage is still locked. Its cell can be selected all
        // the same; it is the play button that refuses.
        player.Tap("CellViews3/ButtonRoot");
        player.Tap(Play);
        player.Sees("Clear the stage before");
        player.Tap("CancelButton");

        list.Open(9);
        player.Tap(Play);
        player.Sees("opens with 10 stars on this island. You have 0.");
        player.Tap("CancelButton");

        list.Open(1);
        var area = Solo.SelectAreaInfo!.mSoloArea;
        var end = area.areaEndDatetime;
        // The area is closed by moving its end to the present moment. The old end is put back
        // afterwards, so that the last tap shows that a refusal does not leave the button dead.
        area.areaEndDatetime = ActiveSession.Now;
        player.Tap(Play);
        player.Sees("Closed for now");
        player.Key(KeyCode.Escape);
        area.areaEndDatetime = end;
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
    }

    [Theory]
    [InlineData(PlayResultType.eFailure), InlineData(PlayResultType.eGiveUp), InlineData(null)]
    public void A_play_that_was_not_cleared_gives_control_back_on_its_stage(PlayResultType? outcome)
    {
        using var list = new StageList();
        list.Player.Expect("has no result");
        list.ComesBackFrom(1, outcome);
        // A failure and a round given up are sent to the server too. Only a game without a result
        // makes no call.
        Assert.Equal(outcome == null ? 0 : 1, list.Online.CallsOf(Save));
        list.Player.Tap(Play);
        list.Player.Reaches(IDs.kTessarunvald);
        Assert.Equal(1, Solo.GetPlayInfo()!.soloStageId);
    }

    [Theory]
    [InlineData(1, 0), InlineData(3, 1)]
    public void A_refused_result_is_sent_again_and_after_the_third_time_kept_for_later(int refusals, int kept)
    {
        using var list = new StageList();
        var player = list.Player;
        var left = refusals;
        // The counter goes down for calls to Save alone, because the path is compared first. With
        // 1 refusal the second sending succeeds; with 3 the play is kept after the third message.
        list.Online.Disturb = call =>
            call.Path == Save && left-- > 0 ? ScriptedServer.Reply.Common((int)StatusDefines.StatusCodeType.SOLO_SAVE_LIFE_SHORTAGE) : null;
        list.Leaves(1, PlayResultType.eSuccess);
        for (var i = 0; i < refusals; i++)
        {
            player.Tap("CancelButton");
            // The next message has a button of the same name. Without this wait the loop could tap
            // the old message twice.
            player.SeesNo("CancelButton");
        }
        player.Sees("Click to go on");
        // A kept play shows its notice in place of the coins, since the server has not granted any
        // reward.
        Assert.Equal((kept == 1, kept == 0), (player.IsShown("This round is kept"), player.IsShown("common_main_reward_coin_number")));
        player.Tap("Click to go on");
        Assert.Equal(kept, Online.Outbox.Count);
        player.Wait(3);
        // With the choice of items on, the play button stops at "GO!". That leaves time to see
        // that the kept play has been sent before the stage begins and that the second cell is
        // marked as next.
        User.SetItemSelectSkip(false);
        player.Tap(Play);
        player.Sees("GO!");
        Assert.Empty(Online.Outbox);
        Assert.True(player.IsShown("CellViews2/ButtonRoot/NextMarker"));
        player.Tap("GO!");
        player.Reaches(IDs.kTessarunvald);
    }

    /// <summary>
    /// With maintenance information the game leads home. Without it the same status is treated as
    /// an error: one message, then the result, and the player stays on the list. In both cases the
    /// play is kept once and the result state is cleared.
    /// </summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_maintenance_during_the_sending_ends_the_play_and_keeps_it(bool isAnnounced)
    {
        using var list = new StageList();
        var player = list.Player;
        player.Expect(isAnnounced ? $"{HttpParam.MAINTENANCE_FUNCTION_ERROR}" : "GetText Error");
        ResponseBase closed = new() { common = new() { status = HttpParam.MAINTENANCE_FUNCTION_ERROR } };
        if (isAnnounced) closed.common.maintenanceInfo = new();
        list.Online.Disturb = call => call.Path == Save ? new(PackInterface.PackRequest(closed)!) : null;
        list.Leaves(1, PlayResultType.eSuccess);
        foreach (var widget in isAnnounced ? [] : (string[])["CancelButton", "Click to go on"]) player.Tap(widget);
        player.Reaches(isAnnounced ? IDs.kHome : IDs.kSingleStageSelect);
        player.Until(() => Solo.PlayResultInfo.state == ResultState.eNoPlay);
        Assert.Single(Online.Outbox);
    }

    [Fact]
    public void Without_a_connection_the_result_is_shown_after_three_messages_and_the_play_is_kept()
    {
        using var list = new StageList();
        var player = list.Player;
        player.Expect("responseParam is null");
        list.HasCleared(1, 2, 3);
        // The first three stages are cleared before this line, because those results must still
        // reach the server.
        list.Online.Disturb = _ => Online.Unreachable;
        list.Leaves(4, PlayResultType.eSuccess);
        // The change of scene that Leaves asked for happens in a later step, so the result can
        // still be given a replay here before it is sent.
        ActiveSession.System.ingame_result.GetData()!.replayData = [1, 2, 3];
        for (var i = 0; i < 3; i++)
        {
            player.Tap("CancelButton");
            player.SeesNo("CancelButton");
        }
        player.Tap("Click to go on");
        // The play button tries to send the kept play first. While that fails there is a message,
        // and the play stays in the outbox.
        player.Tap(Play);
        player.Tap("CancelButton");
        Assert.Single(Online.Outbox);

        list.Online.Disturb = null;
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        // The clear of stage 4 has now reached the server, which opens stage 5.
        Assert.Equal(StageState.eNext, Solo.GetStageInfo(5)!.infoList![0].state);
    }

    [Fact]
    public void The_example_play_is_offered_at_one_failure_only()
    {
        using var list = new StageList();
        var due = ActiveSession.Config.GetFailureCountForWatchModelPlay();
        // The loop goes one past the due failure, to show that the offer comes neither earlier nor
        // again right after.
        for (var failure = 1; failure <= due + 1; failure++)
        {
            list.ComesBackFrom(1, PlayResultType.eFailure);
            list.Player.Wait(1);
            Assert.Equal(failure == due, list.Player.IsShown("See how it's done"));
            // The list has to be left each time. Otherwise the next round would find the scene
            // already active and would not wait for the list to open anew.
            kernel.SceneManager.RequestReplaceScene(IDs.kSingleCourseSelect);
            list.Player.Reaches(IDs.kSingleCourseSelect);
        }
    }

    [Fact]
    public void The_last_clear_of_a_course_is_celebrated_and_leads_to_the_course_list()
    {
        using var list = new StageList();
        var player = list.Player;
        var stages = Solo.GetMSoloStage(1).Select(stage => stage.soloStageId).ToArray();
        // All but the last stage are cleared by code, so that only the last clear runs through the
        // screen and sets off the celebration.
        list.HasCleared(stages[..^1]);
        list.ComesBackFrom(stages[^1], PlayResultType.eSuccess);
        player.Sees("Click to go on");
        player.Key(KeyCode.Escape);
        // The three must come in this order, because each is waited for only after the one before
        // has been seen.
        foreach (var words in (string[])["Course clear!", "Your best yet!", "Well earned!"])
        {
            player.Sees(words);
            player.Wait(1.6f);
            player.Photograph(words);
        }
        Assert.True(player.IsShown("Clear Course 1"));
        player.Reaches(IDs.kSingleCourseSelect);
        // Unlike after an ordinary clear, the result is still held here, and it names course 2 as
        // the one that has opened.
        Assert.Equal((ResultState.ePlayEnd, 2), (Solo.PlayResultInfo.state, Solo.PlayResultInfo.openCouseInfo?.mSoloCourse.soloCourseId));
    }

    [Fact]
    public void Fewer_strokes_are_shown_at_once_even_with_fewer_points()
    {
        using var list = new StageList();
        list.HasCleared(1, 2, 3, 4);
        // The server takes two plays with the same second for one play.
        Thread.Sleep(TimeSpan.FromSeconds(1));
        // One stroke with only 50 points must count as the better play. The "1" expected below is
        // this stroke count.
        list.Leaves(1, PlayResultType.eSuccess, shots: 1, points: 50);
        list.Player.Tap("Click to go on");
        list.Player.Reaches(IDs.kSingleStageSelect);
        var view = World.All<OutGameSingleStageSelectView>().Single();
        Assert.Equal(("7", "1"), (view.TextYourScore.Content, view.TextWorldRecordStageScore.Content));
    }

    [Fact]
    public void The_model_turns_under_a_drag_and_is_framed_anew_for_another_stage()
    {
        using var list = new StageList();
        var player = list.Player;
        list.HasCleared(1, 2);
        list.Open(3);
        Assert.Equal(3, Solo.SelectStageId);
        var eye = list.Canvas.Camera!.Node;
        var framed = eye.Position;
        // The drag is level, so the camera may move around the model but must keep its height.
        player.Drag(new Vec2(100, 640), new Vec2(400, 640));
        Assert.True(MathF.Abs(eye.Position.X - framed.X) > 1);
        Assert.Equal(framed.Y, eye.Position.Y, 0.001f);

        // The detour over stage 2 is what makes stage 3 be framed again. The camera must return to
        // exactly the old position, with nothing left of the drag.
        player.Tap("CellViews2/ButtonRoot");
        player.Tap("CellViews3/ButtonRoot");
        player.Until(() => eye.Position == framed);
        player.Wait(1);
        player.Photograph("third stage");
    }

    [Fact]
    public void Who_comes_back_from_another_screen_finds_the_stage_still_selected()
    {
        using var list = new StageList();
        var player = list.Player;
        list.HasCleared(1, 2);
        list.Open(3);
        // The list was opened on stage 3, so finding stage 1 at the end shows that the player's
        // own choice is kept.
        player.Tap("CellViews1/ButtonRoot");
        player.Tap("ButtonSuperPlayList");
        player.Reaches(IDs.kSuperPlayList);
        player.Tap("ButtonBack");
        player.Reaches(IDs.kSingleStageSelect);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        Assert.Equal(1, Solo.GetPlayInfo()!.soloStageId);
    }

    [Fact]
    public void The_best_plays_step_through_the_course_and_a_replay_comes_back_to_its_stage()
    {
        // A week in which the tour plays elsewhere. The list of replays has other words on its island.
        var ahead = new DateTimeOffset(2030, 3, 27, 12, 0, 0, default) - DateTimeOffset.UtcNow;
        // The clock is set before the list is made, so that the player logs in at the shifted
        // time. The offset is fixed once, so time still runs on from there.
        using var clock = new ServerClock(() => ahead);
        using var list = new StageList();
        var player = list.Player;
        list.ConnectToStorage();
        list.Open();
        player.Tap(Play);
        new Golfer(player).PlayToTheCup();
        player.Tap("Click to go on");
        player.Until(() => Solo.SelectStageId == 2);

        player.Tap("ButtonSuperPlayList");
        player.Reaches(IDs.kSuperPlayList);
        player.Sees("No plays to show yet.");
        // The clear moved the selection to stage 2, which has no plays yet. One step to the left
        // is stage 1, the first of the course, and so the left button disappears.
        player.Tap("ButtonLeft");
        player.Sees("Watch");
        player.Wait(1);
        Assert.True(player.IsShown("NEW") && !player.IsShown("ButtonLeft"));
        player.Tap("ButtonUserProfile");
        player.Tap("CancelButton");
        player.Tap("ButtonScoreboard");
        player.Sees("ButtonReplay");
        player.Tap("CancelButton");
        player.Tap("Watch");
        player.Reaches(IDs.kTessarunvaldForReplay);
        // The replay is ended by code. This goes to the scene that was noted as the way back when
        // the replay began, which must be the list of best plays.
        kernel.SceneManager.RequestReplaceScene(ActiveSession.System.ingame_gameplay.result_scene_id);
        player.Reaches(IDs.kSuperPlayList);
        player.Sees("Watch");
        Assert.True(player.IsShown("Stage 1") && !player.IsShown("NEW"));
    }
}
