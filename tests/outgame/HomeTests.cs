/*
 * Drives the home screen through a simulated player against a scripted server. A test creates an
 * Online, puts the session into the wanted state, calls EnterHome and then taps and waits with the
 * Journey it gets back. What has to be found on arrival, such as an interrupted play from
 * RunningPlay or pushed missions, is set up before EnterHome. Setting game.Disturb makes chosen
 * calls fail, and setting it back to null lets them through again. Session, scene manager and
 * Outbox are reached through static members, so the tests read results there as well as on the
 * screen.
 */
using apinetwork;
using apinetwork.enums;
using dna.ingame;
using scene;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using static Zarvo.Tests.net.ScriptedServer;

namespace Zarvo.Tests.outgame;

public class HomeTests
{
    /// <summary>
    /// Looked up at each access, so it follows whatever session the current Online has put in
    /// place.
    /// </summary>
    static global::State.System Session => ActiveSession.System;
    /// <summary>
    /// Throws when the config holds no play state, so a missing state fails the test instead of
    /// being compared as a default value.
    /// </summary>
    static UserPlayState PlayState => Session.config.GetUserPlayState(out var state) ? state : throw new InvalidOperationException();

    /// <summary>Opens the real home screen. The screens around it are empty ones.</summary>
    static Journey EnterHome(Online game, Home.HomeState state = Home.HomeState.eOther)
    {
        // The real screen has to be registered before the request, because the request names just
        // its id. Calling this again while home is open replaces home by a new one.
        kernel.Global.scenemanager!.AddSceneCreator<Home>(IDs.kHome);
        kernel.SceneManager.RequestReplaceScene(IDs.kHome, (int)state);
        game.Player.Reaches(IDs.kHome);
        return game.Player;
    }

    /// <summary>
    /// The failure callback is empty, so a refused request never calls done and Await is left
    /// without an answer.
    /// </summary>
    static APITourStageDetailGetResponse FetchTour(Online game) => game.Await<APITourStageDetailGetResponse>(done =>
        new APITourStageDetailGet().Send(new() { tourId = Session.tour.LatestTourId }, answer => done(answer), _ => { }));

    [Fact]
    public void The_centre_button_works_again_after_each_refusal()
    {
        using var game = new Online();
        var player = EnterHome(game);
        // First refusal: the centre button brings up something that Escape closes. The second one,
        // further down, comes from the server.
        Session.tour.NoHistoryData = true;
        player.Tap("HomeArrowL");
        player.Tap("ButtonCenter");
        player.Key(Zarvo.Engine.KeyCode.Escape);

        // A cleared stage whose result is saved but not sent gives the Outbox one entry, which the
        // centre button then tries to send.
        Online.Clear(1);
        com.data.SoloResultStore.SavePlayData(new() { playData = Online.Single.GetPlayInfo()! }, false);
        player.Expect("");
        game.Disturb = call =>
            call.Path == Define.kAPISoloPlayDataSave ? Reply.Common(kx.gameplay.apinetwork.HttpParam.MAINTENANCE_FUNCTION_ERROR) : null;
        player.Tap("HomeSelectBtn01");
        player.Tap("ButtonCenter");
        player.Tap("CancelButton");
        // Waits until the scene manager is idle, so that the Outbox is checked after the refused
        // attempt has fully ended. The refused result must still be there.
        player.Until(() => kernel.Global.scenemanager!.GetBusyReason() == null);
        Assert.Single(Online.Outbox);

        game.Disturb = null;
        // The same button now sends the kept result and goes on to the area list, which leaves the
        // Outbox empty.
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
        Assert.Empty(Online.Outbox);
    }

    [Fact]
    public void News_of_a_battle_wait_until_the_server_has_told_them()
    {
        using var game = new Online();
        // The flag is set before home opens, and the one call that would settle it gets no answer.
        // It must therefore survive the error message.
        ActiveSession.User.SetMayBeInBattle(true);
        game.Player.Expect("");
        game.Disturb = call => call.Path == Define.kAPIMultiplayBattleresultSave ? Online.Unreachable : null;
        var player = EnterHome(game, Home.HomeState.eGameStart);
        player.Sees("Oops!");
        Assert.True(ActiveSession.User.MayBeInBattle());
        // The server is reachable again before the message is closed, so the request that follows
        // can succeed and clear the flag.
        game.Disturb = null;
        player.Tap("CancelButton");
        player.Until(() => !ActiveSession.User.MayBeInBattle());
    }

    [Fact]
    public void Every_menu_opens_its_popup_and_the_notices_lose_their_badge()
    {
        using var game = new Online();
        var player = EnterHome(game);
        player.Sees("CommonSubMenuNotificationInfoImage");
        // The popups share the name of their closing button, so a single loop can open and close
        // them in turn.
        foreach (var button in (string[])["News", "Missions", "Profile", "Gifts", "Options", "GemButton"])
        {
            player.Tap(button);
            player.Tap("CancelButton");
        }
        // Home is entered anew, so the missing badge is seen on a fresh screen and not just on the
        // one where the notices were read.
        EnterHome(game).SeesNo("CommonSubMenuNotificationInfoImage");
    }

    [Fact]
    public void The_daily_present_is_given_for_a_video_and_then_counted_down_to()
    {
        using var player = Journey.StartAtHome();
        player.Tap("PresentBtn");
        player.Tap("PlayAdVideoBtn");
        player.Tap("Open it!");
        player.Tap("OKBtn");
        player.Sees("PresentBtnTxt");
        // The wait does not grow when the clock is set back by a day.
        kx.gameplay.unixtime.Manager.GetInstance().SetNowTimeServer(ActiveSession.Now - 24 * 60 * 60);
        player.Step(2);
        // The wait is 20 hours. A second may already have passed, hence the two forms. Had the
        // wait grown with the clock set back by 24 hours, it would read about 44 hours.
        Assert.True(player.IsShown("20:00:00") || player.IsShown("19:59:"));
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
    }

    [Theory]
    [InlineData(MissionType.eDaily, IDs.kHome)]
    [InlineData(MissionType.eTour, IDs.kTourTop)]
    public void The_banner_of_achieved_missions_leads_to_their_rewards(MissionType type, IDs destination)
    {
        using var game = new Online();
        Session.mission.GetAchievedMissionInfos();
        var mission = new kx.gameplay.apinetwork.AchievedMissionInfo { missionType = (int)type, missionTitleTextId = 108 };
        // The banner names one mission and counts the others: three pushed missions give "and 2
        // more".
        Session.mission.PushAchievedMissionInfos([mission, mission, mission]);
        var player = EnterHome(game);
        // For daily missions the destination is home itself, so its id alone would not prove a
        // change. The old scene is kept to show that a new one was opened.
        var home = kernel.Global.scenemanager!.active_scene;
        player.Tap("and 2 more complete!");
        // Checked before the destination is reached, as the flag carries the wish to open the
        // missions over to the next screen.
        Assert.True(Session.mission.NeedsOpenMissionPopup);
        player.Reaches(destination);
        Assert.NotSame(home, kernel.Global.scenemanager.active_scene);
        player.SeesNo("and 2 more");
    }

    [Fact]
    public void The_offer_to_share_a_record_holds_its_capture_until_it_is_closed()
    {
        using var game = new Online();
        var player = EnterHome(game);
        var banners = com.outgame.popup.notification.NotificationController.Current!;
        // The capture has no frames, just a screenshot, and still counts as valid until the offer
        // is closed.
        var result = new Result { capture = new() { frames = [], screenshot = new Zarvo.Engine.RenderTarget(4, 4) } };
        banners.OpenSharePopupForNewRecord(result, 9, 1000);
        player.Sees("Your best yet!");
        Assert.True(result.ValidCapture());
        player.Tap("ButtonShareClose");
        // While the banner slides away it offers nothing any more.
        player.Tap("ButtonShare");
        player.SeesNo("Your best yet!");
        // Both must have happened by the time the text is gone: the offer counts as closed and its
        // capture has been given up.
        Assert.False(banners.GetShareManager().IsPopupShareOpen());
        Assert.False(result.ValidCapture());
    }

    [Fact]
    public void A_picture_that_is_shared_after_the_offer_has_gone_is_shown_until_its_popup_has_closed()
    {
        using var game = new Online();
        var player = EnterHome(game);
        var result = new Result { capture = new() { support = true, frames = [new(4, 4)], screenshot = new Zarvo.Engine.RenderTarget(4, 4) } };
        com.outgame.popup.notification.NotificationController.Current!.OpenSharePopupForNewRecord(result, 9, 1000);
        player.Tap("ButtonShare");
        player.Sees("RawImageShareThumbnail");
        // Waits one second longer than the offer stays by itself. The capture must outlive the
        // offer, since the share popup is still showing it.
        player.Wait(com.popup.notification.PopupNotification.SharePopCloseWaitSec + 1);
        // Runs after each step while the popup closes. The capture may become invalid only once
        // the thumbnail is no longer shown; a check at the end alone would miss a wrong order.
        player.AfterStep = () => Assert.True(result.ValidCapture() || !player.IsShown("RawImageShareThumbnail"));
        player.Tap("CancelButton");
        player.Until(() => !result.ValidCapture());
    }

    /// <summary>
    /// Both amounts have to reach 1500; with 1499 of either there is no recommendation.
    /// </summary>
    [Theory]
    [InlineData(1500, 1499, false)]
    [InlineData(1499, 1500, false)]
    [InlineData(1500, 1500, true)]
    public void The_roulette_is_recommended_when_enough_coins_are_earned_and_held(int held, int earned, bool isRecommended)
    {
        using var game = new Online();
        UserRows.Write(new dna.database.IUserMoney { userId = state.User.GetUserId(), coin = held });
        var controller = com.outgame.popup.RouletteRecommendController.Current!;
        controller.CheckAndOpenRouletteRecommend(1);
        // The coins are reported in two parts, so that their sum has to count: 1 + 1499 = 1500.
        controller.CheckAndOpenRouletteRecommend(earned - 1);
        game.Player.Wait(1);
        Assert.Equal(isRecommended, game.Player.IsShown("Your coins have piled up!"));
        // A recommendation raises the count from 1 to 2 and sets the collected coins to 0. Without
        // one both stay, so with 1499 held and 1500 earned the result is (1, 1500).
        Assert.Equal(isRecommended ? (2, 0) : (1, earned), (Session.user.GetRouletteRecommendCount(), Session.user.GetRouletteRecommendCheckCoins()));
    }

    [Fact]
    public void Home_may_be_left_in_any_step_of_its_play_in()
    {
        using var game = new Online();
        kernel.Global.scenemanager!.AddSceneCreator<Home>(IDs.kHome);
        // Ten rounds leave home after 0, 4, 8 and so on up to 36 steps, so that different moments
        // of its opening are hit.
        for (var steps = 0; steps < 40; steps += 4)
        {
            kernel.SceneManager.RequestReplaceScene(IDs.kHome);
            // EnterHome is not used here, because it waits for Reaches. This condition catches
            // home as soon as it is active and in PostLoadScene.
            game.Player.Until(() => kernel.Global.scenemanager is { active_scene: Home, current_state: Manager.States.PostLoadScene });
            game.Player.Step(steps);
            kernel.SceneManager.RequestReplaceScene(IDs.kTourTop);
            game.Player.Reaches(IDs.kTourTop);
        }
    }

    [Fact]
    public void Whenever_another_screen_is_asked_for_while_home_plays_out_the_player_gets_there()
    {
        using var game = new Online();
        // The second request comes 1 to 36 steps after the first, so it falls before, during or
        // after the change to the roulette. Whatever has become of the first request, the last one
        // has to win.
        for (var gap = 1; gap <= 36; gap++)
        {
            EnterHome(game);
            kernel.SceneManager.RequestReplaceScene(IDs.kRoulette);
            game.Player.Step(gap);
            kernel.SceneManager.RequestReplaceScene(IDs.kTourTop);
            game.Player.Reaches(IDs.kTourTop);
        }
    }

    [Fact]
    public void A_prepared_play_starts_again_with_its_items()
    {
        using var game = new Online();
        RunningPlay.Prepare(1, [2]);
        EnterHome(game).Tap("Yes");
        game.Player.Reaches(IDs.kTessarunvald);
        // Slots without an item hold 0, so one packed item gives [2, 0, 0].
        Assert.Equal([2, 0, 0], Session.ingame_gameplay.user_taken_item_id![0]);
        Assert.Equal((1, IDs.kSingleStageSelect, UserPlayState.PrePlaying),
            (Online.Single.SelectStageId, Session.ingame_gameplay.result_scene_id, PlayState));
    }

    [Fact]
    public void A_prepared_play_that_is_declined_is_sent_as_given_up()
    {
        using var game = new Online();
        RunningPlay.Prepare(1, []);
        EnterHome(game).Tap("No");
        // The result is looked at while it is still queued; once it has been sent, the Outbox no
        // longer holds it.
        game.Player.Until(() => Online.Outbox.Count == 1);
        Assert.Equal((1, 0, (int)PlayResultType.eGiveUp),
            (Online.Outbox[0].soloStageId, Online.Outbox[0].shotCount, Online.Outbox[0].playResultType));
        game.Player.Until(() => Online.Outbox.Count == 0);
        game.Player.Tap("ButtonCenter");
        game.Player.Reaches(IDs.kSingleAreaSelect);
        // One call in total shows that the centre button did not send the given-up play a second
        // time.
        Assert.Equal((1, UserPlayState.Unknown), (game.CallsOf(Define.kAPISoloPlayDataSave), PlayState));
    }

    [Fact]
    public void A_declined_play_that_does_not_get_through_is_kept_and_told_of_once()
    {
        using var game = new Online();
        RunningPlay.Prepare(1, []);
        game.Disturb = call => call.Path == Define.kAPISoloPlayDataSave ? Online.Unreachable : null;
        var player = EnterHome(game);
        player.Expect("");
        player.Tap("No");
        player.Tap("CancelButton");
        // Leaves time for a second message to appear. None may come, yet the result stays in the
        // Outbox.
        player.Wait(2);
        Assert.False(player.IsShown("CancelButton"));
        Assert.Single(Online.Outbox);
    }

    [Fact]
    public void An_interrupted_play_is_settled_before_the_newest_notice_opens()
    {
        using var game = new Online();
        RunningPlay.Prepare(1, []);
        var player = EnterHome(game, Home.HomeState.eGameStart);
        // Gives the notice time to push in front. The question must still be there to be answered,
        // and the notice follows after it.
        player.Wait(2);
        player.Tap("No");
        player.Sees("Welcome to Zarvo!");
    }

    [Fact]
    public void A_play_of_an_event_that_has_left_the_map_is_not_gone_on_with_but_given_up()
    {
        using ServerClock clock = new(() => new DateTimeOffset(2030, 4, 20, 12, 0, 0, default) - DateTimeOffset.UtcNow);
        // The clock is set before the game starts, so the server is in April from the first call
        // on and the event of stage 41 is over.
        using var game = new Online();
        RunningPlay.Prepare(41, []);
        var player = EnterHome(game);
        player.Tap("Yes");
        player.Sees("Closed for now");
        player.Tap("CancelButton");
        // Accepting ends like declining: the play state is cleared and the result has left the
        // Outbox, so the centre button leads on without a further question.
        player.Until(() => PlayState == UserPlayState.Unknown && Online.Outbox.Count == 0);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
    }

    [Fact]
    public void An_interrupted_play_is_offered_before_a_lesson_and_the_back_key_does_not_give_it_up()
    {
        using var game = new Online(hasTutorials: true);
        RunningPlay.Prepare(1, []);
        var player = EnterHome(game);
        player.Sees("Pick up where you left off?");
        Assert.False(player.IsShown("gives up"));
        // Escape must leave the question open. If it counted as "No", the play state would be
        // Unknown and the lesson would have begun.
        player.Key(Zarvo.Engine.KeyCode.Escape);
        player.Wait(1);
        player.Sees("Pick up where you left off?");
        Assert.Equal((UserPlayState.PrePlaying, false), (PlayState, tutorial.Pupil.IsInLesson));
        player.Tap("No");
        player.Until(() => tutorial.Pupil.IsInLesson);
        Assert.Equal(UserPlayState.Unknown, PlayState);
    }

    [Fact]
    public void A_running_play_without_its_file_is_dropped_and_an_unsent_tour_result_is_kept()
    {
        using var game = new Online();
        // The unsent tour result belongs to another kind of play than the solo play prepared next.
        // Dropping that play must not take the tour result with it.
        new rna.localdata.TourResult().SaveData(new() { tourId = 5 });
        RunningPlay.Prepare(1, []);
        RunningPlay.Begin();
        var player = EnterHome(game);
        player.Tap("Yes");
        player.Sees("Something went wrong");
        player.Key(Zarvo.Engine.KeyCode.Escape);
        player.Until(() => PlayState == UserPlayState.Unknown);
        Assert.True(new com.data.tour.Result().HasLocalData());
    }

    [Fact]
    public void A_tour_result_that_is_refused_for_good_is_not_offered_again()
    {
        using var game = new Online();
        RunningPlay.Prepare(FetchTour(game));
        // Stays in force to the end, so another attempt to send the result would be refused again
        // and stand in the way of the centre button.
        game.Disturb = call =>
            call.Path == Define.kAPITourStageResultSave ? Reply.Common((int)StatusDefines.StatusCodeType.TOUR_STAGE_CAN_NOT_PLAY) : null;
        var player = EnterHome(game);
        player.Expect("");
        player.Tap("No");
        player.Tap("CancelButton");
        // Two messages follow one another, the refusal and then the notice that the play does not
        // count. Each has to be closed before the next tap.
        player.Sees("has not been counted");
        player.Tap("CancelButton");
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
    }

    [Fact]
    public void A_finished_tour_play_is_sent_without_a_question()
    {
        using var game = new Online();
        // Fetched before the play is sent, as the values from before are needed for the
        // comparisons at the end.
        var tour = FetchTour(game);
        RunningPlay.Prepare(tour);
        RunningPlay.End(new()
        {
            placementStageId = tour.userTourInfo!.nextTourStageId, charaId = Session.user.PlayCharacterId, shotCount = 3,
            resultType = PlayResultType.eFailure, technicalPoint = new(0), technicalPointInfos = [], playDateTime = ActiveSession.Now,
        });
        var player = EnterHome(game);
        player.Until(() => PlayState == UserPlayState.Unknown && !new com.data.tour.Result().HasLocalData());
        Assert.Equal(1, game.CallsOf(Define.kAPITourStageResultSave));
        // A fresh fetch shows that the server has counted the play, since it now names another
        // stage as the next one.
        Assert.NotEqual(tour.userTourInfo.nextTourStageId, FetchTour(game).userTourInfo!.nextTourStageId);
        Assert.Equal(tour.tourInfo!.todaysTourDates, Session.tour.TodaysTourDates);
    }
}
