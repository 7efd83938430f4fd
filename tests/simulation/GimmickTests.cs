/*
 * Plays shots and turns in a Match to check targets, wind, obstacles, bumpers and conveyors. Table
 * rows are added in the prepare callback, and placing something in the match then refers to its
 * row by id. Handlers are attached before the action and collect what the simulation tells in
 * lists, while Shoot, Steps, Until and Rest move the match on. Most shots roll from Tee to the
 * front, which is +z, so what they should meet lies at x = 11 with a greater z.
 */
using com.tessarunvald;
using com.tessarunvald.simulation;
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using rna.ingame.database.wind;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Tests.simulation;

/// <summary>Tests of targets, wind and obstacles.</summary>
public class GimmickTests
{
    static readonly Vector3 Tee = new(11, 0.501, 5);

    // Targets.

    static Match WithTargets(params TargetTypes[] types)
    {
        // Row ids start at 1 while the placed targets count from 0, so target i uses row i + 1.
        // The targets stand 5 apart along z, which puts target 2 at z = 15.
        Match match = new(prepare: m =>
        {
            for (var i = 0; i < types.Length; i++) m.AddTarget((uint)i + 1, types[i]);
        });
        for (var i = 0; i < types.Length; i++) Assert.True(match.Target.AddTarget(i, (uint)i + 1, 0, new(11, 1, 5 + 5 * i)));
        // Comes after the last target is placed, so that the starting state takes in all of them.
        match.Target.InitialState();
        return match;
    }

    [Fact]
    public void The_last_territory_becomes_the_cup()
    {
        // A plain 0 converts to the enum type. Targets 0 to 2 are the territories; the other two
        // do not count as such.
        using var match = WithTargets(0, 0, 0, TargetTypes.NotHaveTerritory, TargetTypes.StartPoint);
        List<string> told = [];
        match.Target.PreAcquiredTargetEvent += (target, taken) => told.Add($"{target} taken, {taken}");
        match.Target.ChangeCupTargetEvent += target => told.Add($"cup at {target}");
        match.Target.RequestAppearCupEvent += (point, normal) => told.Add($"({point.x} {point.y} {point.z}) {normal.y}");
        foreach (var target in (int[])[3, 3, 0, 1, 2])
            Assert.True(match.Target.AcquiredTarget(target, out _));
        // Target 3 is told once although it is taken twice, and it leaves the count at 0. Target 2
        // is the cup by the time it is taken, so none of these events follows. The cup stands at
        // height 0, not at the target's own height of 1.
        Assert.Equal(["3 taken, 0", "0 taken, 1", "(11 0 15) 1", "cup at 2", "1 taken, 2"], told);
        match.Target.FindNearestTargetPosition(new(11, 1, 5), out var nearest);
        // Target 0 stands at the very place asked about but is already taken, so the answer is the
        // cup at z = 15.
        Assert.Equal(15, nearest.z);
    }

    [Theory]
    [InlineData(11, 0), InlineData(-50, 1)]
    public void A_course_with_a_single_territory_gets_its_cup_with_the_next_aim(double x, double height)
    {
        using var match = WithTargets(0, TargetTypes.StartPoint);
        // Moves the only territory. At x = 11 its cup comes to height 0, at x = −50 it keeps the
        // target's height of 1.
        match.Target.UpdateWorldPosition(0, new(x, 1, 5));
        List<Vector3> cups = [];
        match.Target.RequestAppearCupEvent += (point, _) => cups.Add(point);
        match.Target.NotifyStartAiming();
        match.Target.AcquiredTarget(0, out var taken);
        // Taking the target must not bring the cup yet; that waits for the next aim.
        Assert.True(taken && cups.Count == 0);
        match.Target.NotifyStartAiming();
        // A second aim must not ask for another cup, which Assert.Single checks below.
        match.Target.NotifyStartAiming();
        Assert.Equal(new(x, height, 5), Assert.Single(cups));
    }

    [Fact]
    public void A_shot_takes_targets_and_their_abilities_on_its_way()
    {
        using var match = new Match(prepare: m =>
        {
            m.AddAbility(10, 5, 5);
            m.AddTarget(1, TargetTypes.Ability, ability: 10);
            m.AddTarget(2, 0);
            m.Game.rna_rule!.user = rna.ingame.database.rule.UserRules.RecoveryByTarget;
        });
        // Stands on the line of the shot. The other target is 3 to the side, so just one counts as
        // taken at the end.
        match.Target.AddTarget(1, 1, 0, new(11, 0.8, 8));
        match.Target.AddTarget(2, 2, 0, new(14, 0.8, 8));
        List<int> ahead = [];
        match.Target.PreOccupiedTargetEvent += ahead.Add;
        // Lowers the life before the shot, so that the 3 read at the end can include what a target
        // gives back under the rule set above.
        match.Ball.AddLife(0, -2);
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Ball.ActivateBall(0);
        match.Ball.PlayStartAiming();
        match.Simulator.NotifyAiming();
        // No shot has been played yet: the step forced while aiming must already report the target
        // ahead, and do so once.
        match.Simulator.PlayForceStep();
        match.Frame();
        Assert.Equal([0], ahead);

        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Steps(30);
        match.Ball.GetAbilities(0, out var abilities, out _);
        match.Ball.GetLife(0, out var life);
        match.Ball.GetComboTerritoryCount(0, out var taken);
        Assert.Equal((10u, 3, 1), (abilities![0], life, taken));
    }

    // Wind.

    [Theory]
    [InlineData(SwitchPhase.StartGame, "1"), InlineData(SwitchPhase.EachTurn, "1 2 3 4 5"), InlineData(SwitchPhase.EachRound, "1 3 5")]
    public void Wind_is_drawn_when_its_time_has_come(SwitchPhase phase, string turns)
    {
        using var match = new Match(users: 2, prepare: m =>
        {
            rna.ingame.database.wind.Parameter row = new() { id = 1, name = "east" };
            row.Init();
            row.phase = phase;
            row.probability_direction[2] = 1;
            // Seven powers are stored for each direction, so direction 2 with power 4 is entry 2 *
            // 7 + 4 = 18. Only this direction and this power are given a probability here, which
            // leaves the draw one outcome that the handler can compare.
            row.probability_power[2 * 7 + 4] = 1;
            row.max_power[2 * 7 + 4] = 3;
            m.Game.database.wind!.parameters!.AddObject(row);
        });
        match.Wind.InitialState();
        List<int> drawn = [];
        match.Wind.RequestWindEvent += (direction, power, max) =>
        {
            Assert.Equal("90 4 3", $"{direction} {power} {max}");
            // Notes the turn of each draw. With two users a round lasts two turns, so EachRound
            // draws in turns 1, 3 and 5.
            drawn.Add(match.Turn.turn);
        };
        for (var turn = 0; turn < 5; turn++)
        {
            match.Turn.PlayStartATurn();
            // The answer is true in every turn, also in those without a new draw.
            Assert.True(match.Wind.NotifyStartAiming());
        }
        Assert.Equal(turns, string.Join(" ", drawn));
    }

    [Fact]
    public void Wind_pushes_a_flying_ball_up_to_its_own_speed()
    {
        using var match = new Match(prepare: m => m.Game.database.wind!.wind_ratio = 0.5f);
        match.Wind.PlayWind(Vector3.right, 4, 3);
        // Power 4 times the ratio 0.5 times 0.1 seconds gives a push of 0.2.
        Assert.Equal(4 * 0.5 * 0.1, Push(0, 0), 1e-12);
        // The ball already moves along the wind at its limit of 3, so nothing is added. Against
        // the wind, at −9, it gets the full push.
        Assert.Equal(0, Push(3, 0));
        Assert.Equal(0.2, Push(-9, 0), 1e-12);
        Assert.Equal(0, Push(0, 1));

        // The ball also moves at 5 upwards and 9 to the front; neither uses up the limit, as only
        // the speed along the wind counts. The out value tells whether the ball is in the air, so
        // it is true even when the push is 0.
        double Push(double x, int ground)
        {
            match.Wind.GetWindVelocity(0.1, ground, new(x, 5, 9), out var velocity, out var received);
            Assert.Equal(ground == 0, received);
            return velocity.x;
        }
    }

    // Obstacles.

    /// <summary>A ball that rolls from the tee to an obstacle at z = 9.</summary>
    static Match Meeting(ObstacleTypes type, Action<rna.ingame.database.gimmick.Obstacle>? tune = null, double z = 9)
    {
        Match match = new(prepare: m =>
        {
            var row = m.AddObstacle(5, type);
            row.aabb_size = new(2, 1, 2);
            row.aabb_size_for_out = new(2.2, 1, 2.2);
            row.rotate_speed = 90;
            // Runs after the defaults, so a test can override each of them, and before the
            // obstacle is placed.
            tune?.Invoke(row);
        });
        // 7 is the number of the placed obstacle and 5 that of its row. Some calls and events use
        // one, some the other, and a few use its index, which is 0.
        Assert.True(match.Obstacle.AddObstacle(7, 5, new(11, 0, z), Vector3.front, Vector3.up, 1));
        match.Ball.AppearBall(0, Tee, Quat.identity);
        return match;
    }

    [Fact]
    public void An_obstacle_throws_a_ball_once()
    {
        using var match = Meeting(ObstacleTypes.ForceVelocity | ObstacleTypes.ContactGround | ObstacleTypes.OnceOnly,
            row =>
            {
                row.velocity_direction = ObstacleVelocityDirections.Front;
                row.horizontal_power = 4;
                row.vertical_power = 7;
            });
        List<int> touched = [];
        match.Ball.ContactObstacleEvent += (_, tile) => touched.Add(tile);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        // A rolling ball has hardly any upward speed, so this stops at the step in which the
        // obstacle throws it.
        match.Until(() => match.Velocity().y > 1);
        // The expected speed includes what gravity and the brake take in that step.
        Assert.Equal(7 - 0.49, match.Velocity().y, 1e-5);
        Assert.InRange(match.Velocity().z, 3.5, 4);
        // The ball is still close to the obstacle in these steps, but OnceOnly must keep it from
        // being touched again.
        match.Steps(2);
        Assert.Equal([7], touched);
    }

    [Fact]
    public void A_line_that_grazes_an_obstacle_means_the_one_behind_it()
    {
        using var match = Meeting(ObstacleTypes.Warp);
        match.AddObstacle(6, ObstacleTypes.Warp);
        Assert.True(match.Obstacle.AddObstacle(8, 6, new(11, 0, 11), Vector3.front, Vector3.up, 1));
        // Each line starts 5 high and 10 before its obstacle and falls by 0.5 per unit, so it
        // meets the ground at that obstacle. The line to z = 11 is only 0.5 high at z = 10, where
        // it touches the box of the nearer one, yet row 6 must win.
        foreach (var (z, row) in new[] { (9, 5u), (11, 6u) })
            Assert.True(match.Obstacle.TestHintObstacles(new(11, 5, z - 10), new(0, -0.5, 1), out var id) && id == row);
        Assert.False(match.Obstacle.TestHintObstacles(new(11, 5, 9), Vector3.up, out _));

        // Takes the index of the obstacle, not its number 7. After this the line that meant row 5
        // may find another obstacle or none, so only the id is checked.
        match.Obstacle.NotifyDestroy(0);
        match.Obstacle.TestHintObstacles(new(11, 5, -1), new(0, -0.5, 1), out var left);
        Assert.NotEqual(5u, left);
    }

    [Theory]
    [InlineData(ObstacleVelocityDirections.Rotation), InlineData(ObstacleVelocityDirections.Center), InlineData(ObstacleVelocityDirections.Unknown)]
    public void Directions_without_an_angle_between_them_still_push(ObstacleVelocityDirections directions)
    {
        using var match = Meeting(ObstacleTypes.ExternalVelocity, row =>
        {
            row.velocity_direction = directions;
            row.horizontal_power = 2;
        });
        // Three positions: at the obstacle itself, and on either side of it along its tangent.
        foreach (var position in (Vector3[])[new(11, 0, 9), new(10, 0, 9), new(12, 0, 9)])
        {
            Assert.True(match.Obstacle.GetVelocity(0, position, Vector3.front, Vector3.front * 3, out var velocity));
            // At the obstacle itself the way from its centre to the ball is a zero vector.
            // Normalizing that would give a length of 0 or NaN, and both fail here.
            Assert.Equal(2, velocity.Length(), 1e-5);
        }
    }

    [Fact]
    public void A_warp_swallows_the_ball_and_throws_it_out_of_its_partner()
    {
        using var match = Meeting(ObstacleTypes.Warp | ObstacleTypes.OnceType);
        // Shares row 5 with the first obstacle, which makes the two partners. It stands 20 further
        // along x, so x alone tells whether the ball came out there.
        Assert.True(match.Obstacle.AddObstacle(8, 5, new(31, 0, 9), Vector3.front, Vector3.up, 1));
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Until(() => match.Has(States.ContactWarp));
        // The ball needs 0.2 s to sink, 0.5 s to get there, and 0.2 s to come out.
        Assert.InRange(match.Until(() => !match.Has(States.ContactWarp)), 27, 30);
        match.Steps(5);
        Assert.Equal(31, match.Position().x, 0.01);
        // The ball must leave the partner to the front and with speed, not just appear there and
        // stop.
        Assert.InRange(match.Velocity().z, 4, 8);
    }

    [Fact]
    public void The_way_ahead_breaks_nothing_and_tells_nobody()
    {
        using var match = Meeting(ObstacleTypes.BreakDown | ObstacleTypes.MeshCollision | ObstacleTypes.Damage | ObstacleTypes.Warp, z: 8);
        match.Obstacle.AddObstacle(8, 5, new(31, 0, 9), Vector3.front, Vector3.up, 1);
        // Whichever ability the ball plays can now break obstacles, so the aiming step would break
        // this one if it acted like a real shot.
        foreach (var row in match.Game.database.ability!.parameters!.table!.Values)
            row.physical_motion |= rna.ingame.database.ability.Motions.ObstacleDestroyer;
        List<string> told = [];
        match.Ball.DestroyObstacleEvent += (_, _) => told.Add("destroyed");
        match.Ball.WasDamagedEvent += _ => told.Add("damaged");
        match.Ball.ContactObstacleEvent += (_, _) => told.Add("touched");
        match.Ball.BeganInWarpCallback += _ => told.Add("warped");
        match.Ball.SampleContactObstacleEvent += index => told.Add($"ahead: {index}");
        match.Ball.ActivateBall(0);
        match.Ball.PlayStartAiming();
        match.Simulator.NotifyAiming();
        match.Simulator.NotifyPlayObstacleGuide();
        match.Simulator.PlayForceStep();
        match.Frame();
        // The step while aiming may only report the obstacle by its index. The handlers for
        // breaking, damage, touch and warp must stay silent, though the obstacle has the types for
        // them.
        Assert.Equal(["ahead: 0"], told);

        told.Clear();
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Steps(20);
        // The same obstacle does break in a real shot, which shows that the silence before came
        // from the aiming and not from the setup.
        Assert.Contains("destroyed", told);
        match.Obstacle.IsDestroyObstacle(7, out var destroyed);
        // The obstacle stands at z = 8, so a ball beyond 9 has passed through it instead of
        // bouncing off.
        Assert.True(destroyed && match.Position().z > 9);
    }

    [Fact]
    public void A_breakable_wall_stops_who_cannot_break_it()
    {
        using var match = Meeting(ObstacleTypes.BreakDown | ObstacleTypes.MeshCollision);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Rest();
        // The wall is 2 deep around z = 9, so its front is at about 8. The ball may bounce back
        // some way before it rests, hence the wide range below.
        Assert.InRange(match.Position().z, 0, 8.3);
    }

    // Bumpers and conveyors.

    [Fact]
    public void A_rail_throws_the_ball_back_and_a_corner_does_it_twice()
    {
        using var match = new Match();
        match.Set.TryGet<Bumper>(COMs.SimulationBumper, out var bumper);
        // The two rails meet at (14, 0, 10) and form the corner for the slanted ray below.
        Segment across = new(new(8, 0, 10), new(14, 0, 10)), along = new(new(14, 0, 6), new(14, 0, 10));
        Assert.True(bumper!.AddBumper(1, [new() { segment_count = 2, segments = [across, along] }]));
        // More segments than there once was room for.
        Assert.True(
            bumper.AddBumper(1, [new() { segment_count = 40, segments = [.. Enumerable.Repeat<Segment>(new(new(3, 0, 40), new(3.5, 0, 40)), 40)] }]));

        // The ray is 1 long and ends at z = 9, short of the rail at 10. The next one starts at
        // 9.5, reaches it and is sent back.
        Assert.False(bumper.DetectIntersectRay(new(11, 0.5, 8), new(0, 0, 1), Vector3.front, out _, out _, out _, out _));
        Assert.True(bumper.DetectIntersectRay(new(11, 0.5, 9.5), new(0, 0, 1), Vector3.front, out _, out var point, out _, out var way));
        Assert.True(Vector3.FuzzyEqual(new(0, 0, -1), way, 1e-6) && point.z < 10);
        Vector3 slanted = new(0.6, 0, 0.8);
        // From here the rail across is reached after a quarter of the ray and the one along after
        // a third. The first turns z round and the second x, so the way back is the exact
        // opposite.
        Assert.True(bumper.DetectIntersectRay(new(13.8, 0.5, 9.8), slanted, slanted, out _, out _, out _, out way));
        Assert.True(Vector3.FuzzyEqual(-slanted, way, 1e-6));

        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Steps(40);
        Assert.True(match.Velocity().z < 0 && match.Position().z < 10);
        match.Ball.GetContactBumperCount(0, out var hits);
        Assert.Equal(1, hits);
    }

    [Fact]
    public void A_rocket_is_thrown_back_by_a_rail_and_flies_on_that_way()
    {
        // The id has to be the same in the table, when the ball receives the ability and when it
        // is played.
        const uint rocket = 10;
        using var match = new Match(prepare: m => m.AddAbility(
            rocket, horizontal: 14, vertical: 0, Motions.ShootDirectionHorizontalVelocity | Motions.WithoutUpdateDirection)
            .physical_ability_life_time = 0.8f);
        match.Set.TryGet<Bumper>(COMs.SimulationBumper, out var bumper);
        Assert.True(bumper!.AddBumper(1, [new() { segment_count = 1, segments = [new(new(8, 0, 10), new(14, 0, 10))] }]));
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Ball.AddAbility(0, rocket, out _, out _);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Steps(2);
        Assert.True(match.Ball.PlayAbility(100, rocket, match.Position(), Vector3.front, 0, 0, 1));
        // At 30 steps a second this is 0.6 of the 0.8 seconds that the ability lasts, so the
        // rocket is still flying when it is measured.
        match.Steps(18);
        match.Ball.GetContactBumperCount(0, out var hits);
        Assert.Equal(1, hits);
        // A speed near the ability's own 14, but backwards, shows that the rail turned the flight
        // round and the ability did not steer it to the front again.
        Assert.InRange(match.Velocity().z, -14.1, -13);
    }

    [Fact]
    public void A_belt_carries_the_ball_to_its_end()
    {
        using var match = new Match();
        match.Set.TryGet<Conveyor>(COMs.SimulationConveyor, out var conveyor);
        // Four pieces of 2 each, joined end to end, lead from x = 11 to x = 19 at z = 9, at right
        // angles to the shot.
        Segment[] belt = [.. Enumerable.Range(0, 4).Select(i => new Segment(new(11 + 2 * i, 0, 9), new(13 + 2 * i, 0, 9)))];
        Assert.True(conveyor!.AddConveyor(1, [new() { segment_count = 4, segments = belt }]));
        // A second conveyor under the same first argument is refused, whereas AddBumper takes
        // further segments that way.
        Assert.False(conveyor.AddConveyor(1, [new() { segment_count = 1, segments = [new(new(-9, 0, 9), new(-7, 0, 9))] }]));
        List<string> told = [];
        match.Ball.BeganInConveyorCallback += _ => told.Add("on");
        match.Ball.BeganOutConveyorCallback += _ => told.Add("off");
        match.Ball.AppearBall(0, Tee, Quat.identity);
        // Holds the last place the ball was shown at. Each update may move it by less than 0.5, so
        // a jump on the way onto the belt, along it or off it fails at once.
        var shown = Tee;
        match.Ball.UpdateTransformBallEvent += (_, place, _, _, _) =>
        {
            Assert.True(Vector3.Distance(shown, place) < 0.5, $"It leaps to {place.x}, {place.z}");
            shown = place;
        };
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Rest();
        Assert.Equal(["on", "off"], told);
        // The belt ends at x = 19, and from there the ball may roll on a little before it rests.
        Assert.InRange(match.Position().x, 19, 23);
    }
}
