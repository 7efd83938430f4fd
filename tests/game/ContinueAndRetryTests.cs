/*
 * Plays through what a player can do after losing all lives, which is to continue for gems or a
 * video, start over or decline, and through starting over from the pause. Most tests begin with
 * LogInAndLose, which needs a successful GameStart and then wastes shots until Aims returns false.
 * Tests of a program that ends too early plug in a Line, whose Disturb sees the calls to the
 * server, and then start again on the same data or on a copy of it.
 */
using com.tessarunvald;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.trials;
using GameStart = apinetwork.logic.GameStart;

namespace Zarvo.Tests.game;

/// <summary>The ways to go on or start again without lives, which need the server.</summary>
public class ContinueAndRetryTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_continue_for_gems_gives_four_lives_and_one_for_a_video_one(bool withGems)
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = LogInAndLose(player);
        Golfer.Session.user.GetGem(out var before, out _, out _);
        player.Tap(withGems ? "recovery_all" : "recovery_one");
        // Only the continue for gems asks for a confirmation.
        if (withGems) player.Tap("Yes");
        player.Until(() => golfer.State == FSM.States.Aiming);
        golfer.Aims();
        player.SeesNo("recovery_all");

        Golfer.Session.user.GetGem(out var after, out _, out _);
        golfer.Ball.GetLife(0, out var lives);
        // Gems cost 5 and give 4 lives; the video costs nothing and gives 1.
        Assert.Equal(withGems ? (5, 4) : (0, 1), (before - after, lives));
        // Only the continue for gems leaves an id in the result of the finished play.
        Assert.Equal(withGems ? 1 : 0, golfer.PlayToTheCup().continueIdList!.Count);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_continue_that_was_paid_for_when_the_program_ended_is_not_paid_for_again(bool isAnswered)
    {
        using Line line = new();
        using var player = Journey.StartAtHome();
        line.PlugIn();
        player.Expect("responseParam is null");
        player.Expect("API Error(retry)");
        var isPaid = false;
        line.Disturb = call =>
        {
            if (call.Path != apinetwork.Define.kAPISoloIngameContinue) return null;
            // The call is forwarded in both cases, so the server has taken the gems before the
            // answer is either passed on or lost. Without this order the unanswered case would
            // test a payment that never happened.
            var answer = line.Forward(call);
            isPaid = true;
            return isAnswered ? answer : Online.Unreachable;
        };
        var before = Gems();
        Golfer.Open([]);
        PaysForHearts();
        player.Until(() => isPaid);
        // An answered payment has to arrive in the client before the program ends; otherwise both
        // cases would test a lost answer.
        if (isAnswered) player.Until(() => ShownGems() < before);
        player.StartAgain(Journey.OpenTitle);

        player.Tap("Click to tee off!");
        player.Sees("Do you want to finish it?");
        // The question must not speak of extra hearts yet. It does so after the continue has been
        // completed, as the last restart shows.
        Assert.False(player.IsShown("gives up"));
        player.Tap("Yes");
        player.Reaches(scene.IDs.kTessarunvald);
        // The player goes through the same payment again in the resumed play.
        var golfer = PaysForHearts();
        player.Until(() => golfer.State == FSM.States.Aiming);
        golfer.Aims();
        golfer.Ball.GetLife(0, out var lives);
        // Two confirmations, but the server's balance falls by 5 only once, and the four lives are
        // given.
        Assert.Equal((4, 5), (lives, before - Gems()));
        Assert.Equal("", Golfer.Session.userAuth.GetData().continueToken);

        player.StartAgain(Journey.OpenTitle);
        player.Tap("Click to tee off!");
        player.Sees("\"No\" also gives up the extra hearts");

        // Reads the balance of the server, while ShownGems reads that of the client. The two
        // differ from the payment until its answer arrives.
        int Gems() => Regular.OnServer(player.DataFolder)!.Money.freeGem;

        static int ShownGems()
        {
            Golfer.Session.user.GetGem(out var gems, out _, out _);
            return gems;
        }

        // Loses the play with weak shots until Aims returns false, then buys the continue. It
        // returns before the lives are back, so callers wait for Aiming themselves.
        Golfer PaysForHearts()
        {
            Golfer golfer = new(player);
            while (golfer.Aims()) golfer.Shoot(Vector3.front, 0.05);
            player.Tap("recovery_all");
            player.Tap("Yes");
            return golfer;
        }
    }

    [Fact]
    public void A_video_is_offered_once_in_a_play()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = LogInAndLose(player);
        player.Tap("recovery_one");
        player.Until(() => golfer.State == FSM.States.Aiming);
        while (golfer.Aims()) golfer.Shoot(Vector3.front, 0.05);
        player.Sees("negative_btn");
        // Waits until the popup takes presses. Before that, a recovery_one that cannot be pressed
        // would prove nothing.
        player.Until(() => player.CanPress("negative_btn"));
        Assert.False(player.CanPress("recovery_one"));
    }

    [Fact]
    public void In_the_editor_a_lost_play_starts_again_is_no_example_and_nothing_is_offered_for_gems()
    {
        using var player = Journey.Start(() => EditorLauncher.Open());
        Golfer golfer = new(player);
        while (golfer.Aims()) golfer.Shoot(Vector3.front, 0.05);
        // No button is tapped: the lost play has to reach StartGame by itself.
        player.Until(() => golfer.State == FSM.States.StartGame);
        player.Until(() => golfer.State == FSM.States.Aiming);
        var root = ((scene.TessarunvaldForEdit)kernel.Global.scenemanager!.active_scene!).game.root!;
        // The lost play must leave no replay behind that could serve as an example.
        Assert.False(root.Find<BackupReplay>(COMs.GameBackupReplay)!.GetBackupReplayBinary(out _));
    }

    [Fact]
    public void A_retry_is_a_new_game_with_a_replay_of_its_own_and_without_the_items_of_the_play_before()
    {
        const int bigCup = 2;
        using var player = Journey.Start(() => Golfer.Open([bigCup]));
        var golfer = LogInAndLose(player);
        player.Tap("retry_btn");
        player.Until(() => golfer.State == FSM.States.StartGame);
        // The item list still exists after the retry, but each of its slots is null.
        Assert.True(golfer.Get<Item>(COMs.GameItem).GetUserItems(0, out var items) && items.TrueForAll(item => item == null));
        // Drops what was traced in the lost play, so that only the new game is compared with its
        // replay.
        golfer.Trace.Clear();
        var result = golfer.PlayToTheCup();
        player.SeesNo("recovery_all");

        new com.ingame.replay.Importer().CreateDNA(result.replayData, out var replay);
        // Two shots in the result and two turns in the replay show that the wasted shots of the
        // lost play are in neither.
        Assert.Equal((2, 2), (result.shotCount, replay.shot.turn_capacity));
        golfer.AssertSameAs(Golfer.Watch(player, result, 3));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Starting_over_asks_only_when_it_costs_hearts_or_items_that_were_bought_for_the_play(bool withItem)
    {
        using var player = Journey.Start(() => Golfer.Open(withItem ? [2] : []));
        var golfer = LogInAndLose(player, itemSlots: withItem ? [0] : []);
        // Once an item is used, both declining and starting over ask first. Each No leads back to
        // the popup, which is still needed for the continue below.
        if (withItem)
        {
            player.Tap("negative_btn");
            player.Sees("Give up?");
            player.Tap("No");
            player.Tap("retry_btn");
            player.Sees("Start over?");
            player.Tap("No");
        }
        player.Tap("recovery_all");
        player.Tap("Yes");
        player.Until(() => golfer.State == FSM.States.Aiming);
        golfer.Aims();

        // From here on there are extra hearts to lose, so the pause asks in both cases, with or
        // without an item.
        player.Key(Engine.KeyCode.Escape);
        player.Tap("retry_btn");
        player.Sees("This also gives up the extra hearts and items");
        player.Tap("No");
        player.Tap("retire_btn");
        player.Sees("The stage won't be cleared.");
        player.Tap("No");
        player.Tap("retry_btn");
        player.Sees("Start over?");
        player.Tap("Yes");
        player.Until(() => golfer.State == FSM.States.StartGame);

        // The new game has no extra hearts or items, so retry leads to StartGame without a Yes.
        player.Tap("pause_button/button_root/button");
        player.Tap("retry_btn");
        player.Until(() => golfer.State == FSM.States.StartGame);
    }

    [Fact]
    public void A_play_that_was_started_over_just_before_the_program_ended_is_not_offered_again()
    {
        using Line line = new();
        using TemporaryFolder copy = new();
        using (var player = Journey.StartAtHome())
        {
            line.PlugIn();
            BadNetworkTests.StartsTheFirstStage(player);
            Golfer golfer = new(player);
            golfer.Aims();
            // Copies the data in the middle of the play. The handler below replaces two files in
            // the copy, which gives the state of a program that ended between two writes.
            TemporaryFolder.Copy(player.DataFolder, copy.Path);
            line.Disturb = call =>
            {
                // The save call only marks the moment for copying; null lets this and other calls
                // go their usual way.
                if (call.Path != apinetwork.Define.kAPISoloPlayDataSave) return null;
                // As the files were when the result had been stored, and the record of the play was still to be emptied.
                File.Copy(Saved(player.DataFolder, "sapd.bytes"), Saved(copy.Path, "sapd.bytes"), overwrite: true);
                File.Copy(Saved(player.DataFolder, "yup.bytes.last~"), Saved(copy.Path, "yup.bytes"), overwrite: true);
                return null;
            };
            player.Key(Engine.KeyCode.Escape);
            player.Tap("retry_btn");
            player.Until(() => golfer.State == FSM.States.StartGame);
        }
        using var next = Journey.StartIn(copy.Path, Journey.OpenTitle);
        var isAsked = false;
        // Looks after each step, so that a question shown only for a moment is noticed too.
        next.AfterStep = () => isAsked |= next.IsShown("Pick up where you left off?");
        Regular.GoesHome(next);
        BadNetworkTests.GoesToTheFirstStage(next);
        Assert.False(isAsked);
        // The stored result reaches the server once, neither lost nor sent twice.
        Assert.Single(Regular.OnServer(copy.Path)!.RecentPlays);

        static string Saved(string folder, string name) => Path.Combine(folder, "saved/uadd", name);
    }

    [Fact]
    public void A_stage_that_is_only_tried_out_can_be_started_over_though_it_is_not_open_yet()
    {
        using var player = Journey.Start(() => StageLauncher.Open(20));
        var golfer = new Golfer(player);
        golfer.Aims();
        player.Key(Engine.KeyCode.Escape);
        player.Tap("retry_btn");
        player.Until(() => golfer.State == FSM.States.StartGame);
        Assert.True(golfer.Aims());
    }

    [Fact]
    public void The_pause_offers_to_start_over_again_once_a_life_has_come_back()
    {
        using var player = Journey.Start(() => StageLauncher.Open(20));
        var golfer = new Golfer(player);
        golfer.Aims();
        // Without the select data the pause shows no retry_btn. InitSingleStage below fills it
        // again, and the button returns within the same play.
        Golfer.Session.single.ClearSelectData();
        player.Key(Engine.KeyCode.Escape);
        player.Sees("continue_btn");
        player.SeesNo("retry_btn");
        player.Tap("continue_btn");
        player.Until(() => golfer.State == FSM.States.Aiming);

        Golfer.Session.single.InitSingleStage(20);
        player.Key(Engine.KeyCode.Escape);
        player.Tap("retry_btn");
        player.Until(() => golfer.State == FSM.States.StartGame);
    }

    /// <summary>
    /// Returns a golfer who has no lives left, with the choices on the screen. The outcome of
    /// GameStartCheck comes through a callback, so the player is stepped until it is a success.
    /// Items can be used only while aiming, so they go before the wasted shots.
    /// </summary>
    static Golfer LogInAndLose(Journey player, params int[] itemSlots)
    {
        var golfer = new Golfer(player);
        GameStart.GameStartStatus? status = null;
        new GameStart().GameStartCheck(outcome => status = outcome);
        player.Until(() => status == GameStart.GameStartStatus.eSuccess);
        if (itemSlots is not [] && golfer.Aims()) golfer.UseItems(itemSlots);
        while (golfer.Aims()) golfer.Shoot(Vector3.front, 0.05);
        return golfer;
    }
}
