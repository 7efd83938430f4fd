/*
 * Plays games in which the player gives up, loses the ball, runs out of lives or cannot reach the
 * server, and checks the result and often a replay of it. FlyOffTheCourse and WasteAllLives bring
 * a game to the states OB and Continue, from which the tests go on by buttons or by commands sent
 * with Golfer.Do. Where a replay is watched, the live game has to end first, because its result is
 * what Golfer.Watch plays.
 */
using apinetwork.enums;
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Tests.journeys;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Tests.game;

/// <summary>Games in the real program that are disturbed, and go on.</summary>
public class GameEndingTests
{
    [Fact]
    public void A_player_without_lives_who_declines_to_continue_has_lost_and_the_replay_ends_too()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        WasteAllLives(golfer);
        player.Tap("negative_btn");
        // The tuple is evaluated from left to right, so Ends has run before Result is read.
        Assert.Equal((PlayResultType.eFailure, false), (golfer.Ends().resultType, golfer.Result!.clearFlg));
        golfer.Get<com.tessarunvald.renderer.RenderBall>(COMs.RenderBall).GetRenderBall(0, out var friend);
        var view = golfer.Ball.game_camera.Node.Forward;
        // Below -0.7 the two directions are more than about 134 degrees apart, so the friend looks
        // towards the camera.
        Assert.True(Zarvo.Engine.Vec3.Dot(friend!.model!.model!.Forward, view) < -0.7f, "The friend turns the back to the player.");
        golfer.AssertSameAs(Golfer.Watch(player, golfer.Result, 3));
    }

    [Fact]
    public void A_player_can_give_up_while_the_cup_appears_and_the_replay_ends_too()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.ShootAtNextTarget();
        // The cup has a position only once it begins to appear, so this waits for the start of the
        // appearance.
        player.Until(() => golfer.Get<AppearCup>(COMs.GameAppearCup).GetAppearCupPosition(out _));
        // So late that the appearance would end while the player is seen to lose.
        player.Wait(3);
        golfer.Do(new GameRetire());
        Assert.Equal(PlayResultType.eGiveUp, golfer.Ends().resultType);
        var camera = golfer.Ball.game_camera.Node;
        var last_view = camera.WorldPosition;
        // The result is already there; these steps give a camera that still follows the cup time
        // to move away and be caught.
        player.Step(8);
        Assert.True(Zarvo.Engine.Vec3.Distance(last_view, camera.WorldPosition) < 0.1f, "The view leaves the player who has given up.");
        Assert.False(Golfer.Watch(player, golfer.Result!, 3).Result!.clearFlg);
    }

    [Fact]
    public void A_player_can_give_up_while_the_lost_ball_is_shown()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        golfer.Aims();
        FlyOffTheCourse(player, golfer);
        golfer.Do(new GameRetire());
        // State is read before Ends is called, so the command has to lead to Gameover at once and
        // not only by the end.
        Assert.Equal((FSM.States.Gameover, PlayResultType.eGiveUp), (golfer.State, golfer.Ends().resultType));
    }

    [Fact]
    public void Who_gives_up_in_the_moment_in_which_the_ball_drops_has_not_won()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        // Gives up from within the event of the drop, so winning and giving up fall into the same
        // moment.
        golfer.Ball.CupInEvent += _ => golfer.Do(new GameRetire());
        // Checks the noted result after each step in Gameover, so a win that is noted first and
        // corrected later fails as well.
        player.AfterStep = () =>
        {
            if (golfer.State != FSM.States.Gameover) return;
            Assert.True(Golfer.Session.config.GetGameResult(out var noted));
            Assert.Equal(PlayResultType.eGiveUp, noted.resultType);
        };
        while (golfer.Aims()) golfer.ShootAtNextTarget();
        Assert.Equal(PlayResultType.eGiveUp, golfer.Ends().resultType);
    }

    [Fact]
    public void A_lost_ball_returns_to_where_it_was_shot_and_the_replay_follows()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        golfer.Aims();
        golfer.Ball.GetAimingPosition(0, out Vector3 start);
        var camera = golfer.Get<CameraWorkAim>(COMs.GameCameraWorkAim);
        camera.GetActiveDirection(out var view);
        FlyOffTheCourse(player, golfer);
        // The direction has to hold in each step until the next aim; comparing only at the end
        // would miss a swing away and back.
        player.AfterStep = () =>
        {
            camera.GetActiveDirection(out var now);
            Assert.True(Vector3.FuzzyEqual(view, now, 0.01));
        };
        Assert.True(golfer.Aims());
        // The shots that follow may turn the view, so the check has to be taken off first.
        player.AfterStep = null;
        player.Photograph("returned");
        golfer.Ball.GetAimingPosition(0, out Vector3 again);
        Assert.True(Vector3.FuzzyEqual(start, again, 0.01));

        var result = golfer.PlayToTheCup();
        golfer.AssertSameAs(Golfer.Watch(player, result, 3));
    }

    [Fact]
    public void The_view_keeps_its_height_when_it_is_moved_aside()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        golfer.Aims();
        var camera = golfer.Get<CameraWorkAim>(COMs.GameCameraWorkAim);
        // Lets the camera come to rest, so that the distance measured below comes from the
        // translation alone.
        player.Wait(2);
        camera.GetActiveTarget(out var before);
        camera.PlayUIUpdateTranslationCamera(320, 568, 40, 0, began: true);
        player.Wait(1);
        camera.GetActiveTarget(out var after);
        Assert.True(Vector3.Distance(before, after) > 0.1);
        Assert.Equal(before.y, after.y, 0.01);
    }

    [Fact]
    public void Where_a_lost_ball_ends_the_game_the_player_is_asked_to_start_over()
    {
        using var player = Journey.Start(() =>
        {
            Golfer.Open([]);
            // With this off, a lost ball ends the game as a failure instead of returning to where
            // it was shot.
            Golfer.Session.ingame_gameplay.SetupOB(false);
        });
        var golfer = new Golfer(player);
        golfer.Aims();
        FlyOffTheCourse(player, golfer);
        Assert.Equal(PlayResultType.eFailure, golfer.Ends().resultType);
        player.Sees("Start over");
        player.Tap("No");
        // State is null once the game has been left.
        player.Until(() => golfer.State == null);

        // The question is not shown to a viewer of the replay.
        var viewer = Golfer.Watch(player, golfer.Result!, 3);
        player.Until(() => viewer.State == null);
    }

    [Fact]
    public void A_continue_gives_lives_back_and_the_replay_goes_on_with_them()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        WasteAllLives(golfer);
        // This is what the popup reports when the server has taken the gems.
        golfer.Do(new GameContinueSuccessContinue(0, 4, "receipt", "secret"));
        // No button was tapped, so the popup has to be closed here before the game goes on to
        // Aiming.
        Assert.True(kernel.Popup.RequestPlayOut());
        player.Until(() => golfer.State == FSM.States.Aiming);
        golfer.Aims();
        Assert.True(golfer.Get<Turnbase>(COMs.GameTurnbase).CreateRejoinData(out var saved));
        // The receipt has to be in the data for resuming the play, and the other text must not get
        // there.
        Assert.Equal((true, false), (Holds("receipt"), Holds("secret")));
        // The ball must return to where the continue has put it, even in the replay.
        FlyOffTheCourse(player, golfer);

        var result = golfer.PlayToTheCup();
        Assert.Equal(["receipt"], result.continueIdList);
        golfer.AssertSameAs(Golfer.Watch(player, result, 3));

        // Looks for the text as UTF-16 bytes; IndexOf gives -1 where it is missing.
        bool Holds(string text) => saved.AsSpan().IndexOf(System.Text.Encoding.Unicode.GetBytes(text)) >= 0;
    }

    [Fact]
    public void A_retry_whose_result_cannot_be_sent_ends_the_game_with_a_message()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        WasteAllLives(golfer);
        // Both settings are needed: a play that is no trial has its result sent, and the offline
        // mode makes the sending fail.
        Golfer.Session.ingame_gameplay.is_trial = false;
        kx.gameplay.apinetwork.Manager.GetInstance().OfflineMode = true;
        player.Tap("retry_btn");
        player.Logs("Failed to send the single result");
        player.Until(() => golfer.State == null);
        // The check itself has to succeed and report nothing to resume, so the lost play is not
        // offered again.
        Assert.True(new RejoinFile().IsExistFile(out var resumable) && !resumable);
        player.Tap("CancelButton");
        player.Reaches(scene.IDs.kSingleStageSelect);
    }

    [Fact]
    public void A_lost_ball_takes_the_camera_from_the_viewer_of_a_replay_who_can_take_it_again()
    {
        using var player = Journey.Start(() => Golfer.Open([]));
        var golfer = new Golfer(player);
        golfer.Aims();
        FlyOffTheCourse(player, golfer);
        var result = golfer.PlayToTheCup();
        player.StartAgain(() =>
        {
            Golfer.Session.replay.Set(result.replayData);
            Golfer.Enter(scene.IDs.kTessarunvaldForReplay);
        });
        var viewer = new Golfer(player);
        // The viewer takes the camera once during the shot and once after the ball is lost. That
        // reset_btn is gone at the second moment shows that the loss has taken the camera back.
        foreach (var moment in (FSM.States[])[FSM.States.Simulate, FSM.States.OB])
        {
            player.Until(() => viewer.State == moment);
            player.SeesNo("reset_btn");
            player.Tap("pause_btn");
            player.Wait(0.5f);
            var camera = viewer.Ball.game_camera.Node;
            var before = camera.WorldPosition;
            player.Drag(new Zarvo.Engine.Vec2(320, 500), new Zarvo.Engine.Vec2(520, 500));
            // The moment is the same on both sides and only names the state in a failure; the
            // camera's place decides.
            Assert.NotEqual((moment, before), (moment, camera.WorldPosition));
            player.Sees("reset_btn");
            // Lets the replay run on, without which the next moment would not come.
            player.Tap("pause_btn");
        }
    }

    /// <summary>
    /// Shoots backwards at full strength with Ability2 and waits for OB. It returns a few steps
    /// later, while the loss is still being shown, which the test of giving up at that time relies
    /// on.
    /// </summary>
    static void FlyOffTheCourse(Journey player, Golfer golfer)
    {
        golfer.Do(new SimulationBallSelectedAimingAbility(BaseAbility.Ability2));
        golfer.Shoot(-Vector3.front, 1);
        player.Until(() => golfer.State == FSM.States.OB);
        player.Step(12);
        player.Photograph("out of bounds");
    }

    /// <summary>
    /// Aims also returns false when a game is over, so the assertion makes sure that it is the
    /// offer to continue that has stopped the shots.
    /// </summary>
    static void WasteAllLives(Golfer golfer)
    {
        while (golfer.Aims()) golfer.Shoot(Vector3.front, 0.05);
        Assert.Equal(FSM.States.Continue, golfer.State);
    }
}
