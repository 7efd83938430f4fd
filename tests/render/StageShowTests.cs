/*
 * Checks what the renderers show while a real game runs: a ball squashed by a bumper, the warning
 * in the opening, and the camera at the cheer and after a late cup item. Two tests go through
 * Start, which opens a course, stills the wind and plays the single stroke of its shipped par
 * solution. They get the game back with the ball already struck and only have to step it to the
 * moment they look at.
 */
using com.tessarunvald;
using com.tessarunvald.renderer;
using com.tessarunvald.renderer.game;
using com.tessarunvald.renderer.level;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.render;

/// <summary>What a player sees of a game on one of the game's stages.</summary>
public class StageShowTests
{
    [Fact]
    public void A_bumper_flattens_the_ball_which_rolls_on_and_gets_its_shape_back()
    {
        using var player = Start("cushion", out var golfer);
        var balls = golfer.Get<RenderBall>(COMs.RenderBall);
        var hits = 0;
        balls.GetRenderBall(0, out var render);
        var model = render!.model!.model!;
        var animator = render.model.animator!;
        // Counts contacts from here on; the stroke itself was already played in Start.
        golfer.Ball.ContactBumperEvent += _ => hits++;
        player.Until(() => hits == 1);
        player.Step(2);
        var place = model.Position;
        Assert.False(animator.Enabled);
        player.Step(2);
        // Two steps further the animator is still off, yet the model has moved more than 0.2, so
        // the squash does not pin the ball to the bumper. The animator is back on eight steps
        // after the hit (2 + 2 + 4).
        Assert.True(!animator.Enabled && Vec3.Distance(place, model.Position) > 0.2f);
        player.Step(4);
        Assert.True(animator.Enabled);
    }

    [Theory]
    [InlineData(36, false)]
    [InlineData(37, true)]
    public void The_opening_tells_when_a_lost_ball_ends_the_game(int stage, bool ends)
    {
        using var player = Journey.Start(() => StageLauncher.Open(stage), $"stage {stage}");
        player.Until(() => World.Find("asm_game_start(Clone)") is { Active: true });
        player.Wait(1.5f);
        player.Photograph("opening");
        Assert.Equal(ends, player.IsShown("Lose the ball, and it's game over!"));
    }

    [Fact]
    public void The_cheer_is_filmed_from_a_side_where_no_tree_hides_the_cup()
    {
        using var player = Start("roundabout", out var golfer);
        player.Until(() => golfer.State == com.tessarunvald.game.FSM.States.Cupin);
        player.Wait(2);
        golfer.Get<Framework>(COMs.RenderFramework).GetCamera(out var camera);
        var obstacles = golfer.Get<ObstacleRender>(COMs.RendererLevelObstacle);
        var cup = World.Find("cup(Clone)")!.WorldPosition + Vec3.Up * 0.2f;
        // A precondition: if nothing stood between the usual eye point, 14 south and 7 up, and the
        // cup, the next assertion would hold without the camera having chosen another side.
        Assert.True(obstacles.IsAnyBetween(cup + new Vec3(0, 7, -14), cup), "The usual side, the south, is free.");
        Assert.False(obstacles.IsAnyBetween(camera!.Node.WorldPosition, cup));
    }

    [Fact]
    public void A_cup_item_that_is_used_once_the_cup_stands_leaves_the_view_on_the_ball()
    {
        const int bigCup = 2;
        using var player = Journey.Start(() => Golfer.Open([bigCup]));
        // Aims runs first in each round, so a stroke is played only when the golfer can aim. The
        // loop ends when the cup has appeared or no further aim is possible.
        Golfer golfer = new(player);
        while (golfer.Aims() && !golfer.Get<RenderCup>(COMs.RenderCup).appeared) golfer.ShootAtNextTarget();
        player.Wait(2);
        golfer.Get<Framework>(COMs.RenderFramework).GetCamera(out var camera);
        var eye = camera!.Node.WorldPosition;
        golfer.UseItems(0);
        player.Wait(4);
        // Four seconds leave time for a camera move to the cup; a drift of up to 0.5 is tolerated.
        Assert.InRange(Vec3.Distance(eye, camera.Node.WorldPosition), 0, 0.5f);
        var result = golfer.PlayToTheCup();
        golfer.AssertSameAs(Golfer.Watch(player, result, 3));
    }

    /// <summary>
    /// Hands over a game whose ball is under way. Both Single calls throw unless the course has
    /// exactly one shipped par solution and that solution exactly one stroke, so a new course for
    /// these tests must be a hole in one. The caller disposes the returned player.
    /// </summary>
    static Journey Start(string course, out Golfer golfer)
    {
        var player = Journey.Start(() =>
        {
            StageLauncher.Open(new CourseDemands(course).StageId);
            // The wind is set after Open, because the session it belongs to is that of the opened
            // stage.
            Golfer.Session.ingame_gameplay.InitWind(0);
        }, course);
        golfer = new(player);
        golfer.Aims();
        golfer.Shoot(Solution.Shipped.Single(solution => solution.Course == course && solution.Case == Solution.Par).Strokes.Single());
        return player;
    }
}
