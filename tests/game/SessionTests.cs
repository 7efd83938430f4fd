/*
 * Starts games through the `GamePlay` of a running kernel and checks what each kind of start
 * leaves in it: single stage, tutorial, tour, battle and replay. xUnit builds a new instance for
 * each test, so the constructor first brings a journey to the home scene, takes `play` from the
 * kernel's state system and writes the stages and options that the tests use. A test then calls
 * the `Init` methods and reads the state back, partly through the parameter object that
 * `StateGameplayToGameParameter` makes from it.
 */
using apinetwork;
using database.table;
using rna.ingame.database.rule;
using scene;
using state.ingame;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.game;

/// <summary>The settings of a game, in a real session.</summary>
public sealed class SessionTests : IDisposable
{
    /// <summary>
    /// Option id 9001 gets no option rows and 9002 gets four, so the choice of id decides whether a
    /// stage has options.
    /// </summary>
    const int PlainStage = 9001, WindyStage = 9002, FullOptions = 9002;

    readonly Journey player = PlainScene.Start(IDs.kHome);
    readonly GamePlay play;

    public SessionTests()
    {
        player.Reaches(IDs.kHome);
        play = kernel.Global.statesystem!.ingame_gameplay;
        // Takes whichever course the DNA dictionary lists first; `First` throws if the dictionary
        // is empty.
        var course = MSoloCourseData.GetMSoloCourseData().GetDNAInfoDict().Keys.First().soloCourseId;
        foreach (var id in (int[])[PlainStage, WindyStage])
            MSoloStageData.GetMSoloStageData()
                .WriteData(new() { soloStageId = id, soloCourseId = course, stageId = 1, stageOptionId = id, orderNo = 7 });
        // The tests see type 1 again as `wind_id` 5 and type 3 as `stage_motif` 2.
        foreach (var (type, value) in ((int, int)[])[(1, 5), (2, 1), (3, 2), (4, 1)])
            MStageOptionData.GetMStageOptionData().WriteData(new() { stageOptionId = FullOptions, type = type, value = value });
    }

    public void Dispose() => player.Dispose();

    [Fact]
    public void A_stage_without_options_has_no_wind_and_ends_out_of_bounds()
    {
        Assert.True(play.InitSingle(PlainStage, [4, 5]));
        Assert.Equal((0u, 0, GameRules.GameoverByOB, IDs.kSingleStageSelect),
            (play.wind_id, play.stage_motif, play.rna_rule!.game_rule, play.result_scene_id));
        // Two items are padded with 0 to three slots. Four items make the start throw, while the
        // stage id -1 only makes it return false.
        Assert.Equal([4, 5, 0], play.user_taken_item_id![0]);
        Assert.Equal("Stage 7", play.stage_stage_text);

        Assert.True(cinematic.Tessarunvald.StateGameplayToGameParameter(play, out var game));
        Assert.Equal((1, 1, 4), (game.level.motif.value, game.user.user_count, game.user.capacity_life));
        Assert.ThrowsAny<Exception>(() => play.InitSingle(PlainStage, [1, 2, 3, 4]));
        Assert.False(play.InitSingle(-1, []));
    }

    [Fact]
    public void Nothing_of_a_tutorial_leaks_into_the_next_game()
    {
        Assert.True(play.InitTutorial(1, FullOptions, IDs.kHome));
        play.ActivateTutorial();
        play.ActivateTutorialFreePlay();
        // Kept beyond `Term`, because the last check asks this old rule object, not the one of the
        // new game, whether it is back at `Unknown`.
        var tutorial = play.rna_rule!;
        Assert.Equal(("mayo", 5u, false), (play.user_name![0], play.wind_id, tutorial.IsDecreaseLifeWhenShoot()));
        // `Term` ends the initialized state but leaves `result_scene_id` standing, so the scene to
        // return to can still be read.
        play.Term();
        Assert.Equal((false, IDs.kHome), (play.IsInitialized(), play.result_scene_id));

        Assert.True(play.InitSingle(PlainStage, []));
        Assert.Equal((false, false, GameRules.Unknown), (play.IsTutorial(), play.IsTutorialFreePlay(), tutorial.game_rule));
    }

    [Fact]
    public void A_tour_needs_its_next_stage_and_all_its_options()
    {
        // `next` has to be the id of a listed stage, here only 31, and `option` has to have rows.
        // 9002 with 31 meets both; 9001 lacks the rows and 32 is not in the list.
        APITourStageDetailGetResponse Tour(int option, int next) => new()
        {
            tourInfo = new() { tourId = 3, todaysTourDates = 2 },
            userTourInfo = new() { nextTourStageId = next },
            tourStageInfoList = [new() { tourStageId = 31, stageId = 1, stageOptionId = option, orderNo = 4 }],
        };

        Assert.True(play.InitTour(Tour(FullOptions, 31)));
        Assert.Equal((3, 2, 31, 2, IDs.kTourList),
            (play.stage_tour_id, play.stage_date, play.stage_placement_stage_id, play.stage_motif, play.result_scene_id));
        player.Expect("failed to get dna");
        player.Expect("not found play tour stage");
        // `||` makes the second call only when the first returned false, so a pass means that both
        // tours were tried and refused.
        Assert.False(play.InitTour(Tour(PlainStage, 31)) || play.InitTour(Tour(FullOptions, 32)));
    }

    [Fact]
    public void A_battle_runs_online_with_all_its_players()
    {
        // The chain stops at the first call that fails. The number of users is set before slots 0
        // and 1 are filled, and only slot 1 is marked as the own player, hence index 1 and client
        // 2 below.
        Assert.True(play.Init(GamePlay.Rules.ScoreBattle) && play.InitStage(1, -1, -1, -1, -1, -1)
            && play.InitOnlineMatchmake() && play.InitUser(2, 4)
            && play.InitUser(0, 70, 1, 1001, "a", 0, 0, false) && play.InitUser(1, 71, 2, 1001, "b", 1, 1, true, [3]));
        Assert.True(cinematic.Tessarunvald.StateGameplayToGameParameter(play, out var game));
        Assert.Equal((rna.tessarunvald.GameplayParameter.MatchmakeModes.Online, 2u), (game.matchmake.mode, game.matchmake.mine_client_id));
        Assert.Equal([70, 71], game.user.user_ids!);
        Assert.Equal((1, 3), (game.user.mine_user_index, game.user.taken_item_ids![1]![0]));
        // As for a replay that is watched after the battle.
        Assert.True(play.InitUser(1, 4) && play.mine_user_index == 0);
    }

    [Theory]
    [InlineData(2, 2, 3, true)]
    [InlineData(2, 1, 3, false)]
    [InlineData(2, 2, 4, false)]
    [InlineData(7, 7, 0, false)]
    [InlineData(0, 0, 0, false)]
    public void A_replay_is_taken_only_when_its_players_make_sense(int users, int names, int items, bool isTaken)
    {
        // Each per-user array has `users` entries except the names, so the second row gives two
        // users but one name. The third row exceeds the three item slots.
        var replay = new dna.ingame.Replay
        {
            logger_binary = [],
            rule = new() { rules = 1 },
            gameplay = new()
            {
                stage_id = 1, user_life_capacity = 4, user_id = new int[users], client_id = new int[users], user_character_id = new int[users],
                user_name = new string[names], user_team_id = new int[users], user_order = new int[users],
                taken_item_id = [.. Enumerable.Repeat(new int[items], users)],
            },
        };
        Assert.Equal(isTaken, play.InitReplay(replay));
    }
}
