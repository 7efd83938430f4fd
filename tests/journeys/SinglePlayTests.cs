/*
 * Plays the first hole of the single game by taps and pulls on a Journey, and checks that progress
 * outlives a restart, a disk that refuses saves, an interruption and a give-up. The tests share
 * two walks: GoesToStageList leads from home down to the stage list, and ClosesResult leads from
 * the ball in the cup back to that list. StartAgain ends one run and begins the next on the same
 * data, so what is compared after it has come through storage.
 */
using apinetwork;
using com.tessarunvald.game;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.game;

namespace Zarvo.Tests.journeys;

/// <summary>Single play from beginning to end, by touch alone, with the built-in server.</summary>
public class SinglePlayTests
{
    /// <summary>
    /// Home, the course list and the stage list share this button name, so a tap on it must follow
    /// the Reaches of the intended screen.
    /// </summary>
    const string Play = "ButtonCenter";

    static state.Single Solo => ActiveSession.System.single;

    /// <summary>The stars of the first area, and the coins and lives in the header.</summary>
    static (int Stars, string Coins, string Lives) Progress =>
        (Solo.GetAreaInfo()[0].iUserSoloAreaResult?.totalStarCount ?? 0, TextOf("CoinNumber"), TextOf("EnergyNumber"));

    /// <summary>
    /// Single throws when no text or more than one has the name, so the header must be up before
    /// Progress is read.
    /// </summary>
    static string TextOf(string name) => World.All<Text>().Single(text => text.Node.Name == name).Content;

    [Fact]
    public void A_new_player_wins_a_hole_and_finds_stars_coins_and_lives_again_after_a_restart()
    {
        using var player = Journey.Start();
        player.GoesHomeFromTitle();
        GoesToStageList(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        player.Pull(0, 0.6f);
        player.Pull(0, 0.6f);
        ClosesResult(player);
        var won = Progress;
        Assert.True(won is { Stars: > 0, Coins: not "0" }, $"{won}");

        player.StartAgain();
        player.GoesHomeFromTitle();
        Assert.Equal(won, Progress);
        GoesToStageList(player);
        Assert.Equal(2, Solo.SelectStageId);

        // The back button climbs the levels that GoesToStageList went down, so the order of the
        // IDs matters.
        foreach (var id in (IDs[])[IDs.kSingleCourseSelect, IDs.kSingleAreaSelect, IDs.kHome])
        {
            player.Tap("ButtonBack");
            player.Reaches(id);
        }
        player.Until(() => kernel.Global.scenemanager!.GetBusyReason() == null);
    }

    [Fact]
    public void While_the_disk_refuses_every_save_a_new_player_wins_a_hole_all_the_same_and_keeps_it_when_the_disk_recovers()
    {
        // Declared before the player and therefore disposed after it, when the run in this folder
        // has ended.
        using var data = new TemporaryFolder();
        // Nothing can be saved in a folder whose place a file has taken.
        string[] obstacles = [data.File("saved/uadd"), data.File("cache/uadd/rejoin")];
        foreach (var obstacle in obstacles)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(obstacle)!);
            File.WriteAllBytes(obstacle, []);
        }
        using var player = Journey.StartIn(data.Path, Journey.OpenTitle);
        player.Expect("could not be written");
        player.GoesHomeFromTitle();
        GoesToStageList(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        player.Pull(0, 0.6f);
        player.Pull(0, 0.6f);
        ClosesResult(player);
        var won = Progress;
        Assert.True(won.Stars > 0);

        // The running game still holds the win in memory. The places must be free before
        // StartAgain, or the win could not reach the disk for the next run.
        Array.ForEach(obstacles, File.Delete);
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        Assert.Equal(won, Progress);
    }

    [Fact]
    public void A_play_that_is_interrupted_after_a_shot_goes_on_at_the_next_start()
    {
        using var player = Journey.StartAtHome();
        GoesToStageList(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        player.Pull(0, 0.6f);
        // The circle goes while the ball rolls and comes back when the next shot can be made, so
        // the interruption falls between two shots.
        player.SeesNo("pull/circle");
        player.Sees("pull/circle");
        player.Wait(1);

        player.StartAgain(Journey.OpenTitle);
        player.Tap("Click to tee off!");
        player.Sees("Pick up where you left off?");
        player.Tap("Yes");
        player.Reaches(IDs.kTessarunvald);
        player.Pull(0, 0.6f);
        ClosesResult(player);
        // One shot before the interruption and one after it make 2: the first was neither lost nor
        // counted twice.
        Assert.Equal(2, Solo.GetStageInfo(1)!.infoList![0].iUserSoloStageResult!.stageShotCount);
        Assert.Empty(ActiveSession.SoloPlayData.GetData().playdataList);
    }

    [Fact]
    public void A_play_that_is_given_up_is_over_even_when_the_program_ends_at_once()
    {
        using var player = Journey.StartAtHome();
        GoesToStageList(player);
        player.Tap(Play);
        player.Reaches(IDs.kTessarunvald);
        Golfer golfer = new(player);
        player.Tap("pause_button/button_root/button");
        player.Tap("Give up");
        player.Tap("Yes");
        player.Until(() => golfer.State == FSM.States.Gameover);

        // A play still in store would bring up the question whether to go on, as after an
        // interruption, and block this way to the stage list.
        player.StartAgain(Journey.OpenTitle);
        player.GoesHomeFromTitle();
        GoesToStageList(player);
    }

    static void GoesToStageList(Journey player)
    {
        player.Tap(Play);
        player.Reaches(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Tap("Level 1");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Tap(Play);
        player.Reaches(IDs.kSingleStageSelect);
    }

    static void ClosesResult(Journey player)
    {
        player.Sees("Click to go on");
        player.Wait(0.5f);
        player.Tap("Click to go on");
        player.Sees("Next stage");
        player.SeesNo("Next stage");
        // Holds for a first win of stage 1, which moves the selection on to stage 2.
        player.Until(() => Solo.SelectStageId == 2);
        player.Reaches(IDs.kSingleStageSelect);
    }
}
