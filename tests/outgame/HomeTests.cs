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
    static global::State.System Session => ActiveSession.System;
    static UserPlayState PlayState => Session.config.GetUserPlayState(out var state) ? state : throw new InvalidOperationException();

    /// <summary>Opens the real home among plain screens.</summary>
    static Journey EnterHome(Online game)
    {
        kernel.Global.scenemanager!.AddSceneCreator<Home>(IDs.kHome);
        kernel.SceneManager.RequestReplaceScene(IDs.kHome);
        game.Player.Reaches(IDs.kHome);
        return game.Player;
    }

    static APITourStageDetailGetResponse FetchTour(Online game) => game.Await<APITourStageDetailGetResponse>(done =>
        new APITourStageDetailGet().Send(new() { tourId = Session.tour.LatestTourId }, answer => done(answer), _ => { }));

    [Fact]
    public void The_centre_button_works_again_after_each_refusal()
    {
        using var game = new Online();
        var player = EnterHome(game);
        Session.tour.NoHistoryData = true;
        player.Tap("HomeArrowL");
        player.Tap("ButtonCenter");
        player.Key(Zarvo.Engine.KeyCode.Escape);

        Online.Clear(1);
        com.data.SoloResultStore.SavePlayData(new() { playData = Online.Single.GetPlayInfo()! }, false);
        player.Expect("");
        game.Disturb = call =>
            call.Path == Define.kAPISoloPlayDataSave ? Reply.Common(kx.gameplay.apinetwork.HttpParam.MAINTENANCE_FUNCTION_ERROR) : null;
        player.Tap("HomeSelectBtn01");
        player.Tap("ButtonCenter");
        player.Tap("CancelButton");
        player.Until(() => kernel.Global.scenemanager!.GetBusyReason() == null);
        Assert.Single(Online.Outbox);

        game.Disturb = null;
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
        Assert.Empty(Online.Outbox);
    }

    [Fact]
    public void Home_may_be_left_in_any_step_of_its_play_in()
    {
        using var game = new Online();
        kernel.Global.scenemanager!.AddSceneCreator<Home>(IDs.kHome);
        for (var steps = 0; steps < 40; steps += 4)
        {
            kernel.SceneManager.RequestReplaceScene(IDs.kHome);
            game.Player.Until(() => kernel.Global.scenemanager is { active_scene: Home, current_state: Manager.States.PostLoadScene });
            game.Player.Step(steps);
            kernel.SceneManager.RequestReplaceScene(IDs.kTourTop);
            game.Player.Reaches(IDs.kTourTop);
        }
    }

    [Fact]
    public void A_prepared_play_starts_again_with_its_items()
    {
        using var game = new Online();
        Session.config.SetUserPlayStateAsPrePlayingForSingle(1, [2]);
        EnterHome(game).Tap("Yes");
        game.Player.Reaches(IDs.kTessarunvald);
        Assert.Equal([2, 0, 0], Session.ingame_gameplay.user_taken_item_id![0]);
        Assert.Equal((1, IDs.kSingleStageSelect, UserPlayState.PrePlaying),
            (Online.Single.SelectStageId, Session.ingame_gameplay.result_scene_id, PlayState));
    }

    [Fact]
    public void A_prepared_play_that_is_declined_is_sent_as_given_up()
    {
        using var game = new Online();
        Session.config.SetUserPlayStateAsPrePlayingForSingle(1, []);
        EnterHome(game).Tap("No");
        game.Player.Until(() => Online.Outbox.Count == 1);
        Assert.Equal((1, 0, (int)PlayResultType.eGiveUp),
            (Online.Outbox[0].soloStageId, Online.Outbox[0].shotCount, Online.Outbox[0].playResultType));
        game.Player.Until(() => Online.Outbox.Count == 0);
        game.Player.Tap("ButtonCenter");
        game.Player.Reaches(IDs.kSingleAreaSelect);
        Assert.Equal((1, UserPlayState.Unknown), (game.CallsOf(Define.kAPISoloPlayDataSave), PlayState));
    }

    [Fact]
    public void A_running_play_without_its_file_is_dropped_and_an_unsent_tour_result_is_kept()
    {
        using var game = new Online();
        new rna.localdata.TourResult().SaveData(new() { tourId = 5 });
        Session.config.SetUserPlayStateAsPrePlayingForSingle(1, []);
        Session.config.SetUserPlayStateAsReallyPlaying();
        var player = EnterHome(game);
        player.Tap("Yes");
        player.Sees("Something went wrong");
        player.Key(Zarvo.Engine.KeyCode.Escape);
        player.Until(() => PlayState == UserPlayState.Unknown);
        Assert.True(new com.data.tour.Result().HasLocalData());
    }

    [Fact]
    public void A_finished_tour_play_is_sent_without_a_question()
    {
        using var game = new Online();
        var tour = FetchTour(game);
        Session.config.SetUserPlayStateAsPrePlayingForTour(tour);
        Session.config.SetUserStateAsCompleted(new()
        {
            placementStageId = tour.userTourInfo!.nextTourStageId, charaId = Session.user.PlayCharacterId, shotCount = 3,
            resultType = PlayResultType.eFailure, technicalPoint = new(0), technicalPointInfos = [], playDateTime = ActiveSession.Now,
        });
        var player = EnterHome(game);
        player.Until(() => PlayState == UserPlayState.Unknown && !new com.data.tour.Result().HasLocalData());
        Assert.Equal(1, game.CallsOf(Define.kAPITourStageResultSave));
        Assert.NotEqual(tour.userTourInfo.nextTourStageId, FetchTour(game).userTourInfo!.nextTourStageId);
        Assert.Equal(tour.tourInfo!.todaysTourDates, Session.tour.TodaysTourDates);
    }
}
