/*
 * Checks the animated screens that follow a round: stars, the end of a tour day, rewards and the
 * count-up of the scores. Start opens a plain scene, and Add then puts a cut-in on it, using the
 * camera of that scene. Most tests start the animation once loading is complete and then poll the
 * screen or wait for a callback that reports the end.
 */
using com.outgame.result;
using com.outgame.single.stageselect.cutin;
using com.outgame.tour.top.cutin;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.outgame;

public class ResultCutInTests
{
    /// <summary>
    /// A star that was there before appears in its finished state, a new one drops in, and one not
    /// earned plays nothing. In the last case the result is worse than the earlier one, 1 after 2,
    /// and both stars still stand.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "ui_in", "ui_in"), InlineData(0, 1, "ui_in", ""), InlineData(1, 2, "ui_in_complete", "ui_in")]
    [InlineData(2, 1, "ui_in_complete", "ui_in_complete")]
    public void Only_new_stars_drop_in(int before, int now, string left, string right)
    {
        using var player = Start();
        var panel = Add<StageClear>();
        panel.SetResult(new(3, 4850, before, now, 120, null, null));
        panel.InAfterCompletedLoad(null);
        string[] played = ["", ""];
        // The condition also collects: at each poll it notes the state of both stars, until the
        // prompt appears.
        player.Until(() =>
        {
            // An anchor counts once it holds exactly one animator, so a star that is still loading
            // is passed over. A state that is neither of the two keeps the last one noted.
            foreach (var (side, anchor) in ((string[])[StageClear.LeftStarAnchor, StageClear.RightStarAnchor]).Index())
                if (World.Find(anchor)?.All<Animator>() is [var star] && star.State() is var state)
                    played[side] = Array.Find(["ui_in", "ui_in_complete"], state.Is) ?? played[side];
            return player.IsShown("Click to go on");
        });
        Assert.Equal([left, right], played);
    }

    [Fact]
    public void A_cut_in_that_cannot_be_loaded_is_skipped_and_reports_its_end_once()
    {
        using var player = Start();
        player.Expect("ui/cutin/missing");
        var ends = 0;
        Add<Missing>().PlayAfterCompletedLoad(() => ends++);
        player.Logs("is skipped");
        // Leaves time for a second report, which the count would then reveal.
        player.Wait(1);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void The_end_of_a_day_shows_only_its_number()
    {
        using var player = Start();
        var cutIn = Add<TourDayFinish>();
        var hasEnded = false;
        cutIn.SetDays(3);
        cutIn.PlayAfterCompletedLoad(() => hasEnded = true);
        player.Wait(1.5f);
        player.Sees("3");
        Assert.False(player.IsShown("2") || player.IsShown("13"));
        player.Until(() => hasEnded);
    }

    [Theory]
    [InlineData(20030, "×30"), InlineData(10001, "Lives"), InlineData(30010, "Gems"), InlineData(40001, "Gimmick guide")]
    [InlineData(51002, "Show your friends")]
    public void A_reward_is_presented_until_the_player_confirms(int rewardId, string shown)
    {
        // The caller's name would be the same for all five cases, so the id is added to tell the
        // runs apart.
        using var player = Start("reward" + rewardId);
        var cutIn = Add<com.outgame.reward.cutin.Result>();
        var hasEnded = false;
        Assert.True(cutIn.InitializeReward(rewardId));
        // The entrance starts from the load callback, because the model of the reward has to be
        // there first.
        cutIn.OnPlayAfterLoad = () => cutIn.In(() => hasEnded = true);
        player.Sees(shown);
        player.Wait(2);
        // The node is named after the reward id. An active mesh below it shows that the model is
        // drawn and not just the text.
        Assert.NotEmpty(World.Find($"{rewardId}")!.All<MeshDrawer>(activeOnly: true));
        player.Tap("OK");
        player.Until(() => hasEnded && World.Find($"{rewardId}") == null);
    }

    [Fact]
    public void A_reward_that_cannot_be_shown_tells_its_owner()
    {
        using var player = Start();
        player.Expect("failed rewards");
        var cutIn = Add<com.outgame.reward.cutin.Result>();
        var hasFailed = false;
        Assert.False(cutIn.InitializeReward(-1));
        // The callback is set after the failed call, so this relies on the failure being reported
        // later and not from within that call.
        cutIn.OnFailed = () => hasFailed = true;
        player.Logs("is skipped");
        Assert.True(hasFailed);
    }

    [Fact]
    public void Taps_end_the_counts_and_lead_through_both_pages_of_the_count_up_screen()
    {
        using var player = Start();
        var screen = kernel.COM.Add<SingleResultSuccess>(rna.GlobalCOM.Type.PopupSmall, true)!;
        var isClosed = false;
        // The values have to be in place before Start. The total is chosen to be longer than six
        // digits.
        screen.score_ = 4850;
        screen.stroke_ = 3;
        screen.total_best_score_ = 1234567;
        screen.total_best_stroke_ = 16;
        screen.best_rank_update_ = true;
        screen.onclose_ = () => isClosed = true;
        // Fills the existing array in place. The six values add up to 16, the same as the total of
        // the best strokes above.
        new[] { 1, 2, 3, 4, 5, 1 }.CopyTo(screen.best_stroke_, 0);
        screen.Start();
        // One round per page. The score 4850 is padded to "004850", and the total 1234567 stops at
        // "999999". The first tap ends a count that is still running after 1.5 seconds, the second
        // one leads on.
        foreach (var score in (string[])["004850", "999999"])
        {
            player.Wait(1.5f);
            Assert.False(player.IsShown(score));
            player.Tap("bg");
            Assert.True(player.IsShown(score));
            player.Wait(0.5f);
            player.Tap("bg");
        }
        player.Until(() => isClosed);
    }

    static Journey Start([System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var player = PlainScene.Start(scene.IDs.kTitle, name);
        player.Reaches(scene.IDs.kTitle);
        // Hides the scene's own content, so that the checks find just what the cut-in shows.
        World.Find("plain")!.Active = false;
        return player;
    }

    static T Add<T>() where T : com.gui.CutInBase, new()
    {
        var cutIn = kernel.COM.Add<T>(rna.GlobalCOM.Type.PopupSmall, true)!;
        // Takes the camera of the active scene, so Start must have run before.
        cutIn.SetCamera(kernel.Global.scenemanager!.active_scene!.camera);
        return cutIn;
    }

    /// <summary>
    /// Its path is the one that the test announces as an expected error.
    /// </summary>
    sealed class Missing() : SimpleCutIn("ui/cutin/missing");
}
