/*
 * Feeds the tour screens with refusals, maintenance and odd answers, and checks where the player
 * ends up. Start makes a game with the two real tour scenes. A test then arranges the server's
 * behaviour: Alter edits an answer of a given type, while Disturb or Close replaces it. This has
 * to come before the screen opens, since the screen asks while it loads. OpenStageList enters the
 * latest tour and opens its stages, and ComesBackFromStage hands in a result as if a stage had
 * been played. The outcome is read from the active scene, the state in Tour, the results the
 * server received and the result kept on the device.
 */
using apinetwork;
using apinetwork.enums;
using com.data.tour;
using com.outgame.tour.common;
using com.outgame.tour.stagelist.cutin;
using kx.gameplay.apinetwork;
using kx.gameplay.sound;
using scene;
using view;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.shell;
using static Zarvo.Tests.net.ScriptedServer;
using static Zarvo.Tests.outgame.Tourist;

namespace Zarvo.Tests.outgame;

/// <summary>The tour screens when the server refuses a request, or gives answers that our server never would.</summary>
public class TourScreenTests
{
    const int Refused = (int)StatusDefines.StatusCodeType.TOUR_STAGE_CAN_NOT_PLAY;

    [Theory]
    [InlineData(APIGiftListGet.GiftType.kGem, true), InlineData(APIGiftListGet.GiftType.kNon, false)]
    public void A_page_opens_whatever_its_prize(APIGiftListGet.GiftType type, bool hasModel)
    {
        // The name differs for each case, so that the two cases do not share the player named
        // after the method.
        using var game = Start($"prize {type}");
        if (!hasModel) game.Player.Expect("Failed APIGiftListGet.GiftType : kNon");
        game.Alter<APITourTopGetResponse>(Define.kAPITourTopGet, top =>
        {
            top.tourInfo!.pickupGiftType = (int)type;
            top.tourInfo.pickupGiftId = 1;
        });
        Entry.EntryTour(Tour.LatestTourId);
        game.Open(IDs.kTourTop);
        game.Player.Wait(1);
        game.Player.Sees("Top prize");
        // A prize of no known kind leaves its place empty and is logged, but the page still opens.
        Assert.Equal(hasModel, World.Find("pickup_object")!.Children.Any(model => model.Active));
    }

    [Theory]
    [InlineData(IDs.kTourTop, Define.kAPITourTopGet, IDs.kHome), InlineData(IDs.kTourList, Define.kAPITourStageDetailGet, IDs.kTourTop)]
    public void A_screen_that_gets_no_tour_leads_back(IDs screen, string path, IDs back)
    {
        using var game = Start();
        // The answer is read and packed again as a bare ResponseBase. Its common part survives, so
        // the call succeeds, but the tour is lost.
        game.Alter<ResponseBase>(path, _ => { });
        kernel.SceneManager.RequestReplaceScene(screen);
        game.Player.Reaches(back);
    }

    [Theory]
    [InlineData(IDs.kTourTop, Define.kAPITourTopGet), InlineData(IDs.kTourList, Define.kAPITourStageDetailGet)]
    public void A_maintenance_leads_home_from_a_screen_that_is_loading(IDs screen, string path)
    {
        using var game = Start();
        // Close comes before the change of scene, so that the very request of the loading screen
        // meets the maintenance.
        Close(game, path);
        kernel.SceneManager.RequestReplaceScene(screen);
        game.Player.Reaches(IDs.kHome);
    }

    [Fact]
    public void The_result_of_another_game_is_not_sent_for_a_stage_that_was_broken_off()
    {
        using var game = Start();
        OpenStageList(game);
        // The list is left first, so that the return is a real change of scene and the list loads
        // anew.
        game.Open(IDs.kHome);
        // Stage 1 is not the stage that the tour holds as being played, so this result belongs to
        // another game.
        ComesBackFromStage(stageId: 1);
        game.Player.Reaches(IDs.kTourList);
        Assert.Empty(Results);
    }

    [Fact]
    public void A_result_that_could_not_be_saved_is_sent_at_the_next_visit()
    {
        using var game = Start();
        OpenStageList(game);
        game.Open(IDs.kHome);
        Close(game, Define.kAPITourStageResultSave);
        ComesBackFromStage();
        game.Player.Reaches(IDs.kHome);
        // The failed sending leaves the result on the device, where it can wait for the next
        // visit.
        Assert.True(new Result().HasLocalData());

        game.Disturb = null;
        game.Open(IDs.kTourTop);
        Assert.False(new Result().HasLocalData());
        game.Open(IDs.kTourList);
        // The result arrived once, and the next stage is selected. A round given up, which is the
        // default of ComesBackFromStage, uses up its stage too.
        Assert.Equal((1, 1), (Results.Count, Tour.CurrentSelectedIndex));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void A_kept_result_of_a_tour_or_a_stage_that_the_server_does_not_know_is_dropped(bool isTourKnown)
    {
        using var game = Start($"tour known {isTourKnown}");
        // The result is written straight to the device. In one case the tour is unknown; in the
        // other the tour exists but has no such stage. If such a result were kept, it would be
        // tried again at every visit.
        new rna.localdata.TourResult().SaveData(new()
        {
            tourId = isTourKnown ? Tour.LatestTourId : 1, tourStageId = 11, tourDates = 1, clearFlag = true, charaId = 1001, shotCount = 3,
            replayData = [1], playResultType = (int)PlayResultType.eSuccess,
        });
        game.Open(IDs.kTourTop);
        Assert.False(new Result().HasLocalData());
    }

    [Fact]
    public void A_refused_result_leaves_the_stage_to_be_played()
    {
        using var game = Start();
        OpenStageList(game);
        game.Open(IDs.kHome);
        game.Player.Expect("");
        game.Disturb = call => call.Path == Define.kAPITourStageResultSave ? Reply.Common(Refused) : null;
        // Even a success counts for nothing once the server has refused it: the first stage stays
        // selected and can be started.
        ComesBackFromStage(outcome: PlayResultType.eSuccess);
        game.Player.Tap("CancelButton");
        game.Player.Reaches(IDs.kTourList);
        game.Player.Wait(2);
        Assert.True(game.Player.IsShown("Start") && Tour.CurrentSelectedIndex == 0);
        // There is no result to celebrate.
        Assert.Equal(["bgm_tour_outgame"], SoundSystem.GetInstance()!.GetPlayingSoundList((int)Settings.CategoryId.eBGM));
    }

    [Fact]
    public void A_game_that_cannot_be_set_up_is_not_recorded_as_begun()
    {
        using var game = Start();
        // The answer names a next stage with which no game can be set up.
        OpenStageList(game, detail => detail.userTourInfo!.nextTourStageId = 1);
        game.Player.Expect("");
        // The second attempt shows that the button still works after the first message.
        for (var attempt = 0; attempt < 2; attempt++)
        {
            game.Player.Tap(Play);
            game.Player.Tap("CancelButton");
        }
        // Both must be false: a leftover flag or leftover parameters would make the list believe
        // that a game had been played.
        Assert.False(Tour.HasGameResult || ActiveSession.Config.GetGameplayParameter(out _));
    }

    [Fact]
    public void A_stage_that_is_open_among_the_courses_can_be_practised_there()
    {
        using var game = Start();
        // The flag is cleared in the answer because practising is offered only for a stage that is
        // open among the courses.
        OpenStageList(game, detail => detail.tourStageInfoList!.ForEach(stage => stage.soloStageLockFlag = false));
        game.Player.Tap("Practise");
        game.Player.Tap("Yes");
        game.Player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal(Tour.LastFetchTourStageDetail!.tourStageInfoList![0].soloStageId, ActiveSession.System.single.SelectStageId);
    }

    [Fact]
    public void A_long_row_scrolls_to_the_next_stage()
    {
        using var game = Start();
        OpenStageList(game, detail =>
        {
            // Seven stages with four results make index 4 the next one. Four buttons fit on the
            // screen, so the row scrolls until 3 to 6 are visible, with the last played stage at
            // the left.
            detail.tourStageInfoList = [.. Enumerable.Repeat(detail.tourStageInfoList![0], 7)];
            detail.userTourDatesResultInfo!.userTourDatesStageResultInfoList = [new(), new(), new(), new()];
        });
        game.Player.Wait(1);
        game.Player.Sees("Next");
        Assert.Equal([3, 4, 5, 6], Enumerable.Range(0, 7).Where(index => game.Player.IsShown($"stage_btn_root_{index}/stage_btn/stage_number")));
    }

    [Fact]
    public void A_rule_page_outside_the_servers_pages_is_refused()
    {
        using var list = new StageList();
        list.ConnectToStorage();
        list.Player.Expect("is refused");
        var pages = ActiveSession.System.baseUrl.GetResourceBaseUrl();
        // These are three ways out of the server's pages: a step up to the parent folder, the same
        // step percent-encoded, and another host. Each must be refused with a line in the log.
        foreach (var address in (string[])[pages + "../replays/a.txt", pages + "%2e%2e/replays/a.txt", "https://example.com/rules.html"])
        {
            new PopupRule().LoadUrl(address);
            list.Player.Logs($"\"{address}\" is refused");
        }
    }

    [Fact]
    public void A_day_with_fewer_shots_is_the_best_one_though_it_has_fewer_points()
    {
        using var game = Start();
        var isPlayed = false;
        OpenStageList(game, detail =>
        {
            // Only one stage is left, so a single play finishes the day.
            detail.tourStageInfoList!.RemoveRange(1, 3);
            // The change runs on each answer and reads isPlayed at that time. The first visit gets
            // 12 shots and 5000 points, the second 11 and 4000. Fewer shots win, so this is a new
            // best.
            detail.userTourInfo!.totalBestShotCount = isPlayed ? 11 : 12;
            detail.userTourInfo.totalBestTechnicalPoint = isPlayed ? 4000 : 5000;
        });
        game.Open(IDs.kHome);
        // This must be set before the list opens again, or the second answer would repeat the old
        // totals.
        isPlayed = true;
        ComesBackFromStage();
        game.Player.Sees("Your best yet!");
    }

    /// <summary>
    /// "Day done!" is left out when it was shown before, and then the callback that marks it as
    /// shown is not called either. The record has its own cut-in, which does not depend on that.
    /// </summary>
    [Theory]
    [InlineData(false, false, "Course clear!", "Day done!"), InlineData(true, true, "Course clear!", "Your best yet!")]
    public void A_finished_day_shows_only_the_cut_ins_that_are_due(bool isNewRecord, bool wasShown, params string[] expected)
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        var results = kernel.COM.Add<ResultPlayer>(rna.GlobalCOM.Type.PopupSmall, true)!;
        var ends = 0;
        var marks = 0;
        results.Play(default, 2, false, true, isNewRecord, wasShown, null, () => ends++, () => marks++);
        List<string> seen = [];
        player.Until(() =>
        {
            // "Next stage" is looked for as well, although it is in neither expected list, so that
            // its appearance would fail the test.
            seen.AddRange(((string[])["Course clear!", "Your best yet!", "Day done!", "Next stage"]).Where(player.IsShown));
            return ends > 0;
        });
        Assert.Equal(expected, seen.Distinct());
        Assert.Equal(wasShown ? 0 : 1, marks);
    }

    [Fact]
    public void Every_caller_gets_the_picture_of_its_stage_also_when_two_are_drawn_at_once()
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        var renderer = kernel.COM.Add<StageTextureRenderer>(rna.GlobalCOM.Type.PopupSmall, true)!;
        List<(int Stage, RenderTarget? Picture)> answers = [];
        foreach (var stage in (int[])[1, 2, 1]) renderer.Render(stage, picture => answers.Add((stage, picture)));
        player.Until(() => answers.Count == 3);
        // Nothing waits after this call, so a picture that is already drawn has to be handed over
        // at once.
        renderer.Render(2, picture => answers.Add((2, picture)));
        // Answers are grouped by stage and picture. Two groups of two mean that both callers of a
        // stage got the same picture; a second drawing would give groups of one.
        Assert.Equal([2, 2], answers.Where(answer => answer.Picture != null).CountBy(answer => answer).Select(same => same.Value));
    }

    [Theory]
    [InlineData(0, true), InlineData(40003, true), InlineData(40005, false), InlineData(20705, false)]
    public void Only_the_refusals_of_a_tour_make_an_answer_invalid(int status, bool isValid)
    {
        using var log = new LogLines();
        Assert.Equal(isValid, APIResponseStatusValidator.IsValid(new() { status = status }));
        // An invalid answer writes exactly one line to the log, and a valid one writes none.
        Assert.Equal(isValid ? 0 : 1, log.Take().Count());
    }

    /// <summary>
    /// By default the player is named after the calling test. A theory whose cases must not share a
    /// player passes its own name.
    /// </summary>
    static Online Start([System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var game = MapPlayer.Start(name: name);
        kernel.Global.scenemanager!.AddSceneCreator<TourTop>(IDs.kTourTop);
        kernel.Global.scenemanager.AddSceneCreator<TourStageList>(IDs.kTourList);
        return game;
    }

    static void OpenStageList(Online game, Action<APITourStageDetailGetResponse>? change = null)
    {
        // The change is arranged first, because opening the list fetches the details of the tour.
        if (change != null) game.Alter(Define.kAPITourStageDetailGet, change);
        Entry.EntryTour(Tour.LatestTourId);
        game.Open(IDs.kTourList);
    }

    static void Close(Online game, string path)
    {
        game.Player.Expect($"{HttpParam.MAINTENANCE_FUNCTION_ERROR}");
        ResponseBase closed = new() { common = new() { status = HttpParam.MAINTENANCE_FUNCTION_ERROR, maintenanceInfo = new() } };
        // Only the given path is closed; null lets the other calls through. It lasts until the
        // test sets Disturb again.
        game.Disturb = call => call.Path == path ? new(PackInterface.PackRequest(closed)!) : null;
    }

    /// <summary>Opens the list in the way in which the game does after the selected stage.</summary>
    static void ComesBackFromStage(int? stageId = null, PlayResultType outcome = PlayResultType.eGiveUp)
    {
        // The flag and the result must both be in place before the list opens, because it looks
        // for them then. Without a stage id the result is for the stage being played; another id
        // makes it foreign.
        Tour.HasGameResult = true;
        ActiveSession.System.ingame_result.SetData(new()
        {
            placementStageId = stageId ?? Tour.PlayingTourStageId, playDateTime = ActiveSession.Now, charaId = ActiveSession.User.PlayCharacterId,
            resultType = outcome, technicalPoint = new(0), technicalPointInfos = [],
        });
        kernel.SceneManager.RequestReplaceScene(IDs.kTourList);
    }
}
