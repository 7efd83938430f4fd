/*
 * Checks the camera that shows the ball and its next target while the player aims, and the search
 * for a view that nothing blocks. The first two tests play in a Journey and compare the camera's
 * place and direction before and after input; the last calls AimView.Find directly. Screen y grows
 * upwards here, so a target farther away has to stand at a greater y than the ball.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.game;

public class AimingCameraTests
{
    /// <summary>A full pull, the edge that calls it off, and the finger.</summary>
    const float PullRoom = 299;

    static readonly string[] Counters = ["pt_bar_root", "shotcount_root", "target_bar_root", "wind_root", "pause_button"];

    [Theory]
    [InlineData(2, 640, 1136)]
    [InlineData(19, 1136, 640)]
    public void Every_aim_shows_the_next_target_and_stands_still_until_the_player_turns_it(int stage, int width, int height)
    {
        using var player = Journey.Start(() => StageLauncher.Open(stage));
        Screen.Resize(width, height);
        Golfer golfer = new(player);
        var lens = golfer.Ball.game_camera;
        (Vec3 Place, Vec3 Forward) unlocked = default;
        // Notes the view at the moment from which the player may pull. It is overwritten at each
        // new aim, so AssertShowsTheWay compares with the current one.
        golfer.Get<FSM>(COMs.GameFSM).StartAimingEvent += () => unlocked = (lens.Node.WorldPosition, lens.Node.Forward);

        Assert.True(golfer.Aims());
        AssertShowsTheWay();
        golfer.Do(new UIUpdateRotateCamera(1));
        player.Wait(1);
        // A dot product below 0.8 means that the view has turned by more than about 37 degrees.
        Assert.True(Vec3.Dot(lens.Node.Forward, unlocked.Forward) < 0.8f);
        var ball = PlaceOfBall();
        Assert.True(Vec2.Distance(ball, new(width / 2f, ball.Y)) < 2 && ball.Y > PullRoom, $"The turned view has the ball at {ball}.");

        // A shot with half the share is followed by another aim, so the same rules are checked
        // from a second place.
        golfer.ShootAtNextTarget(share: 0.5);
        Assert.True(golfer.Aims());
        AssertShowsTheWay();

        void AssertShowsTheWay()
        {
            Assert.True(Vec3.Distance(lens.Node.WorldPosition, unlocked.Place) < 0.01f && Vec3.Distance(lens.Node.Forward, unlocked.Forward) < 1e-3f,
                $"The camera moves from {unlocked} to {lens.Node.WorldPosition} while the player may pull.");
            golfer.Ball.GetAimingPositionForActive(out Vector3 from);
            golfer.Get<com.tessarunvald.simulation.Target>(COMs.SimulationTarget).FindNearestTargetPosition(from, out var next);
            // Projects a point one unit above the target's position, not the position itself.
            var target = lens.WorldToScreen(next.ToEngine() + Vec3.Up).Xy;
            var ball = PlaceOfBall();
            Assert.True(ball.Y > PullRoom && target.Y > ball.Y && target.Y < height && target.X > 0 && target.X < width,
                $"The ball is at {ball} and the next target at {target}.");
            // A counter that is not found as a RectNode fails the pattern and so counts as not
            // covering the target.
            Assert.DoesNotContain(Counters, name =>
                World.Find(name) is RectNode counter && counter.Contains(target, Canvas.Over(counter)!.Viewer));
        }

        Vec2 PlaceOfBall()
        {
            golfer.Ball.GetAimingPositionForActive(out Vector3 at);
            return lens.WorldToScreen(at.ToEngine()).Xy;
        }
    }

    [Fact]
    public void The_viewer_of_a_recorded_play_moves_a_camera_of_their_own_and_gets_the_view_of_the_play_back()
    {
        using var player = Journey.Start(() => Golfer.Session.single.ExecuteModelPlay(1, scene.IDs.kTitle));
        Golfer viewer = new(player);
        viewer.Aims();
        player.Tap("pause_btn");
        var lens = viewer.Ball.game_camera.Node;
        var place = lens.WorldPosition;
        var forward = lens.Forward;
        var grass = new Vec2(320, 700);
        player.Drag(grass, grass + new Vec2(80, 0));
        player.Drag(grass, grass + new Vec2(200, 0));
        // The drags have to shift the camera by more than 0.5 without turning it.
        Assert.True(Vec3.Distance(lens.WorldPosition, place) > 0.5f && Vec3.Distance(lens.Forward, forward) < 0.01f,
            $"The drags lead from {place}, {forward} to {lens.WorldPosition}, {lens.Forward}.");
        player.Tap("reset_btn");
        player.Wait(1);
        Assert.True(Vec3.Distance(lens.WorldPosition, place) < 0.01f);
    }

    [Fact]
    public void What_a_tree_would_hide_from_behind_is_seen_from_beside_or_above()
    {
        var ball = new Vector3(10, 0, 10);
        // With nothing in the way the view has no sideways part. It is the measure for the blocked
        // cases below.
        var view = Find((_, _) => false);
        Assert.Equal(0, view.direction.x, 4);
        // Blocks places less than 5 to either side of the ball, so the view has to go sideways
        // while its slope stays.
        var beside = Find((eye, _) => Math.Abs(eye.x - ball.x) < 5);
        Assert.True(Math.Abs(beside.direction.x) > 0.1 && Scalar.FuzzyEqual(beside.direction.y, view.direction.y, 1e-4));
        // Blocks places lower than 22, so the view has to look down more steeply, which makes
        // direction.y smaller.
        Assert.True(Find((eye, _) => eye.y < 22).direction.y < view.direction.y - 0.1);
        // From far beside, the target would no longer stand before the ball.
        var above = Find((eye, _) => eye.y < 30 && Math.Abs(eye.x - ball.x) < 9);
        Assert.True(Math.Abs(above.direction.x) < 1e-4 && above.direction.y < view.direction.y - 0.1);

        // Ball, target and lens are the same for each search, so only isBetween can change the
        // view that is found.
        AimView Find(Func<Vector3, Vector3, bool> isBetween) =>
            AimView.Find(ball, ball + Vector3.front * 12, Vector3.front, lens: 0.268, near: 42, far: 50, isBetween);
    }
}
