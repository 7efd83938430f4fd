/*
 * Plays whole shots through a running match and checks where and when they end, whether the guide
 * run ends at the same place, and whether lost balls, waiting players and retries leave the right
 * state behind. Tests either call Begin, which sets start points and rings and opens the first
 * turn, or build a bare Match and place the ball with AppearBall. They then shoot, let simulated
 * time pass through Steps, Until, Rest or Trace, and read the position or the ball states. A match
 * carries its state from one shot to the next, and several tests depend on that.
 */
using com.tessarunvald;
using com.tessarunvald.simulation;
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Tests.simulation;

/// <summary>Checks that every shot ends, where its guide line has shown, and does not affect the next one.</summary>
public class ShotEndTests
{
    /// <summary>
    /// Centre of a ball at rest on the start point (11, 0, 5): its radius of 0.5 plus the gap of
    /// 0.001 that the physics keeps above flat ground.
    /// </summary>
    static readonly Vector3 Tee = new(11, 0.501, 5);

    /// <summary>
    /// Returns the live row of the match's own table, not a copy, so assigning to its fields
    /// changes that ability for the whole match. Callers do this inside their prepare callback,
    /// before the first shot.
    /// </summary>
    static Parameter Row(Match match, uint ability) => match.Game.database.ability!.parameters!.table![ability];

    /// <summary>Starts a game with a start for each user and two rings to aim at.</summary>
    static Match Begin(Vector3[] starts, Action<Match>? prepare = null)
    {
        Match match = new(users: starts.Length, prepare: m =>
        {
            // There is one user per start, so the index of a ball is also the index of its start
            // point. The caller's prepare runs last and can therefore override what is set here.
            m.Game.level.start_points = starts;
            m.AddTarget(1, 0);
            prepare?.Invoke(m);
        });
        for (var i = 0; i < 2; i++) Assert.True(match.Target.AddTarget(i, 1, 0, new(5 + 2 * i, 1, 45)));
        // A retry repeats just this call and StartTurn, so state that must be fresh in a new game
        // has to be reset by these two.
        match.Set.InitialState();
        match.StartTurn();
        return match;
    }

    static Vector3 Aim(Match match, int ball = 0)
    {
        match.Ball.GetAimingPosition(ball, out Vector3 position);
        return position;
    }

    static void AddBelt(Match match, Vector3 from, Vector3 to)
    {
        match.Set.TryGet<Conveyor>(COMs.SimulationConveyor, out var conveyor);
        // The segment count is passed beside the array, so the two must be changed together when a
        // belt gets more segments.
        Assert.True(conveyor!.AddConveyor(1, [new() { segment_count = 1, segments = [new Segment(from, to)] }]));
    }

    static Vector3 EndOfGuide(Match match)
    {
        // Aims straight ahead at full power, asks for the long simulation and lets five steps
        // pass. The result is read through the same Position call as a real ball, so a caller must
        // store it before shooting.
        Assert.True(match.Ball.PlayUpdateAimingDirectionForActiveUser(Vector3.front, 1));
        match.Simulator.NotifyPlayLongSimulate();
        match.Steps(5);
        return match.Position();
    }

    [Fact]
    public void The_guide_line_does_not_bounce_off_the_cup()
    {
        using var match = Begin([new(11, 0, 5)]);
        // The cup stands 0.9 to the side of the guide line at x = 11. A bounce off it would push
        // the line sideways, so checking x alone is enough.
        match.RenderCup.AppearCup(new(11.9, 0, 9), Vector3.up);
        Assert.Equal(11, EndOfGuide(match).x, 0.001);
    }

    [Fact]
    public void The_guide_line_from_a_belt_hops_like_the_shot()
    {
        using var match = Begin([new(11, 0, 5)]);
        AddBelt(match, new(11, 0, 5), new(13, 0, 5));
        match.Shoot(Match.Roll, Aim(match), Vector3.front);
        // Waits until the ball is on the belt and is no longer being moved to a point; only then
        // does aiming start again, from the place where the belt holds it.
        match.Until(() => match.Has(States.TouchConveyor) && !match.Has(States.ActingToMovingPoint));
        match.Ball.PlayStartAiming();
        match.Simulator.NotifyAiming();
        match.Simulator.NotifyPlayObstacleGuide();
        var promised = EndOfGuide(match);
        match.Shoot(Match.Roll, Aim(match), Vector3.front);
        match.Rest();
        Assert.InRange(Vector3.Distance(promised, match.Position()), 0, 0.01);
    }

    [Theory]
    [InlineData(0.6f, 0), InlineData(0.8f, 0), InlineData(1, 0), InlineData(1, -6)]
    public void No_landing_lets_the_ball_skip_on_without_slowing(float restitution, sbyte top)
    {
        using var match = new Match(prepare: m =>
        {
            var fly = Row(m, Match.Fly);
            fly.physical_horizontal_power = 15;
            fly.physical_motion = Motions.NoneEndAbility | Motions.HasBoundSpin;
            // A restitution of 1 in the test data means that the row keeps its own value; only
            // smaller numbers are written.
            if (restitution < 1) fly.physical_restitution = restitution;
        });
        // Tries about 40 weak powers in one match, because a skip may show only at certain landing
        // speeds. The stop count and the ball are set anew for each power, as both still hold the
        // result of the previous shot.
        for (var power = 0.1; power < 0.2; power += 0.0025)
        {
            match.Stops = 0;
            match.Ball.AppearBall(0, new(11, 0.501, 13), Quat.identity);
            match.Shoot(Match.Fly, new(11, 0.501, 13), Vector3.front, power, top: top);
            match.Rest();
            // The ball starts at z = 13, so it may end at most 10 away in either direction, which
            // also catches back spin that carries it too far backwards.
            Assert.InRange(match.Position().z, 3, 23);
        }
    }

    [Fact]
    public void A_lively_ball_with_back_spin_does_not_skip_off_the_course()
    {
        using var match = new Match(prepare: m =>
        {
            var fly = Row(m, Match.Fly);
            fly.physical_horizontal_power = 10;
            fly.physical_vertical_power = 8;
            fly.physical_restitution = 1;
            fly.physical_motion = Motions.NoneEndAbility | Motions.HasBoundSpin;
        });
        match.Ball.AppearBall(0, new(11, 0.501, 20), Quat.identity);
        match.Shoot(Match.Fly, new(11, 0.501, 20), Vector3.front, 0.75, top: -6);
        match.Rest();
        Assert.False(match.Has(States.OB));
    }

    [Fact]
    public void A_lost_ball_returns_to_where_it_was_shot_whatever_the_wind()
    {
        // The start lies so near the right edge that a roll to the right leaves the course; the OB
        // assertion below proves this before the return is checked.
        using var match = Begin([new(47.97, 0, 5)], m => m.Game.database.wind!.wind_ratio = 0.5f);
        var start = Aim(match);
        match.Wind.PlayWind(Vector3.right, 6, 8);
        match.Shoot(Match.Roll, start, Vector3.right);
        match.Rest();
        Assert.True(match.Has(States.OB));

        // Starts the next turn by hand instead of through StartTurn. The 45 steps let the ball be
        // put back while the wind is still set, and only then is the aiming position read.
        Assert.True(match.Ball.PlayStartATurn(new(7, false)));
        match.Simulator.NotifyStartATurn();
        match.Steps(45);
        match.Ball.PlayStartAiming();
        Assert.InRange(Vector3.Distance(start, Aim(match)), 0, 0.005);
    }

    [Fact]
    public void A_lost_ball_keeps_its_start_through_the_turn_of_the_other_player()
    {
        using var match = Begin([new(46, 0, 5), new(21, 0, 5)]);
        var start = Aim(match);
        match.Shoot(Match.Roll, start, Vector3.right);
        match.Rest();
        // Ball 0 is lost at this point. The whole turn of user 1 must pass without overwriting the
        // start that ball 0 goes back to.
        match.StartTurn(1);
        match.Shoot(Match.Roll, Aim(match, 1), Vector3.front, user: 1);
        match.Rest();
        match.StartTurn(0);
        Assert.InRange(Vector3.Distance(start, Aim(match)), 0, 0.005);
    }

    [Fact]
    public void A_ball_that_rests_near_the_cup_lets_the_other_player_miss_nothing()
    {
        using var match = Begin([new(11, 0, 5), new(31, 0, 5)]);
        List<bool> near = [];
        // Subscribes before the cup appears, so that no event is missed. The final comparison
        // checks number and order: exactly one event, with true, and none caused by the second
        // ball, which plays 20 units away.
        match.Simulator.ChangeApproachedCupEvent += near.Add;
        match.Cup.NotifyRequestAppearCup(new(12, 0, 5), Vector3.up);
        match.Shoot(Match.Roll, Aim(match), Vector3.front, 0.01);
        match.Rest();
        match.StartTurn(1);
        match.Shoot(Match.Roll, Aim(match, 1), Vector3.front, user: 1);
        match.Rest();
        Assert.Equal([true], near);
    }

    [Fact]
    public void A_ball_inside_a_warp_keeps_the_turn_going_while_the_other_rests()
    {
        using var match = Begin([new(11, 0, 5), new(21, 0, 5)], m =>
        {
            var warp = m.AddObstacle(5, ObstacleTypes.Warp | ObstacleTypes.OnceType);
            warp.aabb_size = new(2, 1, 2);
            warp.aabb_size_for_out = new(2.2, 1, 2.2);
        });
        // The other ball only counts once it has been played.
        match.StartTurn(1);
        match.Shoot(Match.Roll, Aim(match, 1), Vector3.front, 0.1, user: 1);
        match.Rest();
        match.StartTurn(0);
        // The x value doubles as the first argument, giving the two warps different numbers. The
        // ball rolls from z = 5 into the one at x = 11 and must come out at x = 31.
        foreach (var x in (int[])[11, 31]) Assert.True(match.Obstacle.AddObstacle(x, 5, new(x, 0, 13), Vector3.front, Vector3.up, 1));
        match.Shoot(Match.Roll, Aim(match), Vector3.front);
        // The lower limit matters most: a plain full roll takes 91 steps in ShotTests, so ending
        // before 100 would mean the turn closed while the ball was still inside the warp.
        Assert.InRange(match.Rest(), 100, 140);
        Assert.Equal(31, match.Position().x, 0.01);
    }

    [Fact]
    public void A_shot_that_a_belt_drives_against_a_wall_ends_within_a_minute()
    {
        using var match = Begin([new(11, 0, 5)]);
        var triangles = Ground.Triangles((_, _) => 0);
        // The wall joins the ground in one list, because the collision update gets the complete
        // set of triangles. It stands at z = 12, just behind the belt that runs from z = 10 to 11.
        triangles.AddRange(Ground.Wall(12, 2));
        Assert.True(match.Level.UpdateCollision(triangles.Count, [triangles]));
        AddBelt(match, new(11, 0, 10), new(11, 0, 11));
        match.Shoot(Match.Roll, Aim(match), Vector3.front);
        // At 30 steps a second, 1800 steps are one minute. The belt keeps pushing, so the ball
        // never comes to rest by itself; the shot is ended near that limit and the ball is back on
        // its start.
        Assert.InRange(match.Rest(), 1700, 1800);
        Assert.InRange(Vector3.Distance(Tee, match.Position()), 0, 0.005);
    }

    [Fact]
    public void A_retry_begins_like_a_new_game()
    {
        using var match = Begin([new(11, 0, 5)], m =>
        {
            Row(m, Match.Roll).physical_motion = Motions.WithYell | Motions.NoneEndAbility;
            m.Game.database.character!.character!.table![1001].yale_interval_time = 3;
        });
        var first = Play();
        match.Set.InitialState();
        match.StartTurn();
        // Both runs must match step for step, so a yell timer or a ball state left over from the
        // first run shows up as a difference.
        first.AssertSameAs(Play());

        StateTrace Play()
        {
            match.Shoot(Match.Roll, Aim(match), Vector3.front);
            var trace = match.Trace(10);
            Assert.True(match.Ball.PlayYale(100));
            return match.Trace(60, trace);
        }
    }

    [Fact]
    public void A_ball_deep_in_the_cup_stays_there()
    {
        using var match = new Match(prepare: m =>
        {
            m.Game.cup.radius = 0.65f;
            Row(m, Match.Roll).physical_horizontal_power = 15;
        });
        match.RenderCup.AppearCup(new(24, 0, 30), Vector3.up);
        // Places the ball 0.3 below the ground and 0.12 off the centre of the cup, then shoots it
        // at raised power towards the rim.
        Vector3 start = new(24, -0.3, 30.12);
        match.Ball.AppearBall(0, start, Quat.identity);
        match.Shoot(Match.Roll, start, Vector3.front);
        // Stops at whichever comes first, falling in or rising above the ground. Without the
        // second condition a ball that escaped would keep the wait going.
        match.Until(() => match.Has(States.CupIn) || match.Position().y > 0);
        Assert.True(match.Has(States.CupIn));
    }

    [Fact]
    public void A_game_with_weight_spin_wind_and_an_obstacle_is_the_same_to_the_last_bit()
    {
        using var match = Begin([new(11, 0, 5)], m =>
        {
            m.Game.database.character!.character!.table![1001].weight = 1.3f;
            m.Game.database.wind!.wind_ratio = 0.5f;
            Row(m, Match.Fly).physical_motion = Motions.HasBoundSpin | Motions.NoneEndAbility;
            Row(m, Match.Roll).physical_motion = Motions.HasGroundSpin | Motions.NoneEndAbility;
            var fan = m.AddObstacle(5, ObstacleTypes.ExternalVelocity);
            fan.aabb_size = new(8, 4, 2);
            fan.aabb_size_for_out = new(8.2, 4, 2.2);
            fan.velocity_direction = ObstacleVelocityDirections.Front;
            fan.horizontal_power = 0.137f;
        });
        Assert.True(match.Obstacle.AddObstacle(7, 5, new(11, 0, 8), Vector3.right, Vector3.up, 1));
        match.Wind.PlayWind(new(0.6, 0, 0.8), 3, 5);
        List<ulong> ends = [];
        foreach (var shot in (uint[])[Match.Fly, Match.Roll])
        {
            match.Shoot(shot, Aim(match), Vector3.front, 0.9, side: 3, top: -2);
            ulong all = 0;
            for (var step = 0; step < 200; step++)
            {
                match.Steps(1);
                // Multiplying by 31 makes the order count: hashes 1 then 2 give 33, but 2 then 1
                // give 63. Overflow simply wraps.
                all = all * 31 + match.Ball.CalcHash();
            }
            ends.Add(all);
            match.StartTurn();
        }
        // One number per shot. The match is shared, so a change in the lob can also alter the
        // number of the roll after it.
        Assert.Equal([927052993393172628ul, 1470264638976516808], ends);
    }
}
