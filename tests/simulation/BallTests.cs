/*
 * Tests the simulation of the ball: aiming and shooting, abilities, landing and rest, the cup,
 * lives and yells. Each test builds a Match, changes its tables in the prepare callback, places a
 * ball and advances in fixed steps, so exact positions and step counts can be expected. Aiming
 * sets up a whole turn, while tests that need only a ball call AppearBall and Shoot. Events are
 * collected in lists to show what the game would be told. Where all machines must agree, the
 * traces of two runs are compared.
 */
using kx.core.math;
using rna.ingame.database.ability;
using rna.ingame.database.gimmick;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Tests.simulation;

public class BallTests
{
    /// <summary>
    /// The ball of user 0 lies here after Aiming. Its start target has the same x and z.
    /// </summary>
    static readonly Vector3 Tee = new(11, 0.501, 5);

    /// <summary>A match with two targets and a start for each user. The active ball is in place, and its player aims.</summary>
    static Match Aiming(Action<Match>? prepare = null, Action<Match>? build = null, int users = 1)
    {
        // The kinds of target 1 and 2 must be in the tables before the targets below can refer to
        // them.
        Match match = new(users: users, prepare: m =>
        {
            m.AddTarget(1, 0);
            m.AddTarget(2, TargetTypes.StartPoint);
            prepare?.Invoke(m);
        });
        match.Target.AddTarget(10, 1, 0, new(11, 1.5, 30));
        match.Target.AddTarget(11, 1, 0, new(20, 1.5, 40));
        // The starts lie 4 apart, so user 0 begins at x 11 and user 1 at x 15.
        for (var i = 0; i < users; i++) match.Target.AddTarget(20 + i, 2, 0, new(11 + 4 * i, 1, 5));
        build?.Invoke(match);
        // The targets and whatever build adds must be in place before the first state is set and
        // the turn puts the ball at its start.
        match.Set.InitialState();
        match.StartTurn();
        return match;
    }

    [Fact]
    public void A_ball_appears_at_its_start_faces_a_target_and_can_be_shot_once()
    {
        using var match = Aiming();
        Assert.True(Vector3.FuzzyEqual(Tee, match.Position(), 1e-6));
        // Target 10 has the same x as the ball and lies straight ahead. Facing target 11 would
        // give a slanted direction.
        match.Ball.GetAimingDirectionForActiveUser(out Vector3 direction);
        Assert.True(Vector3.FuzzyEqual(Vector3.front, direction, 1e-6));

        List<(uint ability, Vector3 position, double power)> shots = [];
        match.Ball.StartShootEvent += (_, ability, position, _, _, _, power) => shots.Add((ability, position, power));
        match.Ball.SelectedAimingAbilityForActiveUser(BaseAbility.Ability2);
        match.Ball.PlayUpdateAimingDirectionForActiveUser(Vector3.front, 0.4);
        // The second request is accepted too, but it must not raise the event again, as the single
        // entry below shows.
        Assert.True(match.Ball.RequestPlayStartShootForActiveUser(1) && match.Ball.RequestPlayStartShootForActiveUser(1));
        Assert.Equal((Match.Fly, 0.4f), (Assert.Single(shots).ability, (float)shots[0].power));
        // The game refuses this shot, so the next request must work.
        match.Ball.NotifyRefusedStartShoot();
        match.Ball.RequestPlayStartShootForActiveUser(1);
        Assert.Equal(2, shots.Count);
    }

    [Fact]
    public void A_ball_that_was_put_elsewhere_is_shot_from_there()
    {
        using var match = Aiming();
        Assert.True(match.Ball.SetAimingPointForActive(new(20, 0, 8), Vector3.up));
        // The shot starts from the place that the ball reports, not from the point that was asked
        // for.
        match.Ball.GetAimingPositionForActive(out var place);
        match.Shoot(Match.Roll, place, Vector3.front);
        match.Steps(1);
        // The ball rolls from z 8 at speed 10 for one step of 1/30 second, which is about 0.3333.
        Assert.Equal(8.333332, match.Position().z, 1e-6);
    }

    /// <summary>
    /// A turn to the left is told for -90 and also for 0, one to the right for 90. Between 134 and
    /// 136 degrees the turn becomes a jump, and then left is false.
    /// </summary>
    [Theory]
    [InlineData(0, false, true), InlineData(-90, false, true), InlineData(90, false, false),
        InlineData(134, false, false), InlineData(136, true, false)]
    public void A_character_turns_left_or_right_or_jumps_round(double degrees, bool jump, bool left)
    {
        using var match = Aiming();
        (bool, bool) told = default;
        match.Ball.UpdateAimingDirectionEvent += (_, _, _, jumps, lefts, _) => told = (jumps, lefts);
        match.Ball.SetAimingLookRotationForActive(Scalar.Radians(degrees));
        Assert.Equal((jump, left), told);
        match.Ball.GetAimingDirectionForActiveUser(out Vector3 direction);
        Assert.Equal(degrees, Scalar.Degrees(com.tessarunvald.simulation.Math.DirectionToRadians(direction)), 1e-4);
    }

    /// <summary>In a replay nobody aims, and the other player of a battle only sees the shot. So an aim must not change it.</summary>
    [Fact]
    public void Aiming_leaves_no_trace_in_the_shot()
    {
        // The run without any aim stands for the replay; the others aim once and seven times
        // before the same shot.
        var quiet = Play(0);
        quiet.AssertSameAs(Play(1));
        quiet.AssertSameAs(Play(7));

        static StateTrace Play(int aims)
        {
            using var match = Aiming(users: 2);
            for (var i = 0; i < aims; i++)
            {
                match.Ball.SelectedAimingAbilityForActiveUser(i % 2 == 0 ? BaseAbility.Ability2 : BaseAbility.Ability1);
                // Over seven rounds the spin runs from -3 to 3.
                match.Ball.UpdateSpinPowerForActiveUser((sbyte)(i - 3), 2);
                match.Ball.PlayUpdateAimingDirectionForActiveUser(new(Scalar.Sin(i), 0, Scalar.Cos(i)), 0.5);
                // The preview of the way is thrown away and started anew in each round. It then
                // runs for i + 1 frames, so it is left at different points before the shot.
                match.Simulator.ClearCalcSimulate();
                match.Simulator.PlayForceStep();
                for (var frame = 0; frame <= i; frame++) match.Frame();
            }
            // The shot gets its own place, direction, power and spin, so nothing of the aims may
            // show in the trace.
            match.Shoot(Match.Fly, Tee, Vector3.front, 0.8, side: 2, top: 3);
            return match.Trace(200);
        }
    }

    [Fact]
    public void The_way_ahead_ends_with_its_time_or_with_the_rest_of_the_ball()
    {
        using var match = Aiming();
        var steps = 0;
        match.Ball.EndShootSimulateEvent += _ => steps++;
        match.Simulator.PlayForceStep();
        for (var frame = 0; frame < 5; frame++) match.Frame();
        // The speed is 10 × (1 − 0.9667^91), which is slow enough to rest in the 91st step.
        Assert.Equal(91, steps);
        // The ball starts at z 5, so the way is 9.556263 long.
        Assert.Equal(14.556263, match.Position().z, 1e-5);
    }

    /// <summary>
    /// The rows fit 0.01 + 0.99 × (1 − (1 − power)²). For the power 0.5 this is 0.01 + 0.99 × 0.75
    /// = 0.7525.
    /// </summary>
    [Theory]
    [InlineData(0, 0.01), InlineData(0.5, 0.7525), InlineData(1, 1)]
    public void The_weakest_shot_still_moves_and_half_power_is_three_quarters(double power, double part)
    {
        using var match = new Match();
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Shoot(Match.Roll, Tee, Vector3.front, power);
        Assert.Equal(10 * part, match.Velocity().z, 1e-6);
    }

    /// <summary>
    /// A roll from x 11 with direction (0, 0, 1), spin 0 and power 1 would be valid, and each row
    /// breaks one of these: a place that is no number or 0.1 away, a direction of length 0 or 2,
    /// too much spin, a power above 1 or below 0, or an unknown ability.
    /// </summary>
    [Theory]
    [InlineData(double.NaN, 0, 1, 0, 1), InlineData(11, 0, 0, 0, 1), InlineData(11, 0, 2, 0, 1), InlineData(11, 0, 1, 7, 1)]
    [InlineData(11, 0, 1, 0, 1.01), InlineData(11, 0, 1, 0, -1), InlineData(11.1, 0, 1, 0, 1), InlineData(11, 0, 1, 0, 1, 77u)]
    public void A_shot_that_no_player_can_make_is_refused(double x, double dx, double dz, sbyte spin, double power, uint ability = Match.Roll)
    {
        using var log = new LogLines();
        using var match = new Match();
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Simulator.NotifyStartSimulate();
        // The user with index 0 has the id 100. The calls that play something take the id, while
        // those that place the ball or give it abilities take the index.
        Assert.False(match.Ball.PlayStartAbility(100, ability, new(x, Tee.y, Tee.z), new(dx, 0, dz), spin, 0, power));
        Assert.Equal(Vector3.zero, match.Velocity());
        Assert.Single(log);
    }

    // Abilities.

    [Fact]
    public void The_oldest_of_three_abilities_makes_room_for_a_fourth()
    {
        using var match = new Match(prepare: m => { for (var id = 10u; id < 15; id++) m.AddAbility(id, 5, 5); });
        for (var id = 10u; id < 15; id++) match.Ball.AddAbility(0, id, out _, out _);
        match.Ball.GetAbilities(0, out var ids, out var orders);
        // There are three slots. Ability 13 takes the slot of 10 and 14 that of 11, while 12 stays
        // where it is. The second list numbers the abilities as they came, from 0, so it reads 3,
        // 4, 2.
        Assert.Equal([13, 14, 12], ids!);
        Assert.Equal([3, 4, 2], orders!);
    }

    [Fact]
    public void A_held_ability_leaves_its_slot_on_every_machine_when_it_acts()
    {
        // One run is the machine of the player who presses the button, the other a machine that
        // only receives the ability. Both must move the ball in the same way.
        var mine = Play(asks: true);
        mine.AssertSameAs(Play(asks: false));

        static StateTrace Play(bool asks)
        {
            using Match match = new(prepare: m => m.AddAbility(10, 5, 5, activation: Activation.Air));
            match.Ball.AddAbility(0, 10, out _, out _);
            match.Ball.AppearBall(0, Tee, Quat.identity);
            match.Shoot(Match.Fly, Tee, Vector3.front);
            match.Steps(5);

            List<uint> asked = [];
            match.Ball.ShootEvent += (_, ability, _, _, _, _, _) => asked.Add(ability);
            if (asks)
            {
                // The request only raises the event. The ability keeps its slot until PlayAbility
                // runs, which is why the count before it is still 1.
                Assert.True(match.Ball.RequestPlayShootForActiveUser(10, 0));
                // The button is pressed a second time.
                Assert.False(match.Ball.RequestPlayShootForActiveUser(10, 0));
                Assert.Equal([10], asked);
            }
            match.Ball.GetBallHasAbilityCount(0, out var before);
            Assert.True(match.Ball.PlayAbility(100, 10, match.Position(), Vector3.right, 0, 0, 1));
            match.Ball.GetBallHasAbilityCount(0, out var after);
            Assert.Equal((1, 0), (before, after));
            // The horizontal power 5 at full strength gives the speed 5 to the right.
            Assert.Equal(5, match.Velocity().x, 1e-6);
            // The slot is empty now, so the same ability cannot act twice.
            Assert.False(match.Ball.PlayAbility(100, 10, match.Position(), Vector3.right, 0, 0, 1));
            return match.Trace(50);
        }
    }

    [Fact]
    public void An_ability_ends_in_the_one_with_which_the_ball_rolls_out()
    {
        // Half a second is 15 steps of 1/30 second. So nothing may be told after 14 steps, and the
        // end must have come after 17.
        using var match = new Match(prepare: m => m.Game.database.ability!.parameters!.table![Match.Fly].physical_ability_life_time = 0.5f);
        List<string> told = [];
        match.Ball.StopAbilityEvent += (_, ability) => told.Add($"stop {ability}");
        match.Ball.CancelAbilityEvent += (_, ability) => told.Add($"go on with {ability}");
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Shoot(Match.Fly, Tee, Vector3.front);
        match.Steps(14);
        Assert.Empty(told);
        match.Steps(3);
        // The end of the flight is told first and then the ability that follows it, which takes
        // away the forward speed.
        Assert.Equal(["stop 2", "go on with 3"], told);
        Assert.Equal(0, match.Velocity().z, 0.1);
    }

    /// <param name="next">Whose turn follows.</param>
    /// <param name="late">Whether it begins only when the time of the ability is over. In games alone that may move the ball.</param>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(1, true)]
    public void An_ability_that_outlasts_its_shot_leaves_the_resting_ball_alone(int next, bool late)
    {
        // The trick lasts two seconds, longer than the ball needs to come to rest, so its end
        // falls after the shot.
        const uint trick = 9;
        using var match = Aiming(users: 2, prepare: m =>
        {
            m.AddAbility(trick, horizontal: 2, vertical: 0).physical_ability_life_time = 2;
            // The ability that follows the trick gets a push of 5, so that it would visibly move
            // the ball if it acted on it.
            m.Game.database.ability!.parameters!.table![Match.Cancel].physical_horizontal_power = 5;
            if (late) m.Game.matchmake.mode = rna.tessarunvald.GameplayParameter.MatchmakeModes.Online;
        });
        match.Ball.AddAbility(0, trick, out _, out _);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Steps(5);
        Assert.True(match.Ball.PlayAbility(100, trick, match.Position(), Vector3.front, 0, 0, 1));
        // Rest gives the number of steps until the ball lies still. It must be less than the two
        // seconds of the trick, or the test would not reach the case that it is for.
        Assert.InRange(match.Rest() * Match.Step, 0, 1.9);
        var place = match.Position();

        // Sixty steps are two seconds, so the trick is over before the next turn begins.
        if (late) match.Steps(60);
        Assert.True(match.Ball.PlayStartATurn(new(7 + next, false)));
        match.Simulator.NotifyStartATurn();
        // Another 1.5 seconds pass in the new turn, in which a late push would show in the
        // position.
        match.Steps(45);
        Assert.Equal(place.z, match.Position().z, 0.01);
    }

    [Fact]
    public void In_a_battle_an_ability_that_comes_after_the_end_of_the_shot_waits_for_the_next_one()
    {
        const uint trick = 9;
        using var match = Aiming(users: 2, prepare: m =>
        {
            m.AddAbility(trick, horizontal: 8, vertical: 0);
            m.Game.matchmake.mode = rna.tessarunvald.GameplayParameter.MatchmakeModes.Online;
        });
        match.Ball.AddAbility(0, trick, out _, out _);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Rest();
        var place = match.Position();
        List<uint> buttons = [];
        // The listener comes after the first AddAbility, so the list holds only an ability that is
        // given back.
        match.Ball.AddAbilityEvent += (_, id, _, _) => buttons.Add(id);
        // The call is refused because the ball rests already. The ability must return to its
        // button and must not be lost.
        Assert.False(match.Ball.PlayAbility(100, trick, place, Vector3.front, 0, 0, 1));
        match.Steps(3);
        Assert.Equal(place.z, match.Position().z, 0.01);
        Assert.Equal([trick], buttons);
    }

    // Ground and rest.

    [Fact]
    public void A_ball_in_a_dip_comes_to_rest()
    {
        using var match = new Match();
        // The ground is a valley with its lowest line at z 16. At z 8 it is 2 high, so the ball at
        // 3.5 starts above it.
        match.SetGround((_, z) => System.Math.Abs(z - 16) * 0.25);
        match.Ball.AppearBall(0, new(11, 3.5, 8), Quat.identity);
        match.Shoot(Match.Roll, new(11, 3.5, 8), Vector3.front, 0.6);
        // The upper bound catches a ball that rocks to and fro without end, the lower one a ball
        // that stops on the slope too early.
        Assert.InRange(match.Rest(), 50, 900);
        Assert.Equal(16, match.Position().z, 0.5);
    }

    /// <summary>
    /// The hold lasts 11 steps at normal speed and 6 at double speed. Near the cup the steps are
    /// halved, so the same time takes 21.
    /// </summary>
    [Theory]
    [InlineData(1, 11), InlineData(2, 6), InlineData(1, 21, true)]
    public void A_hard_landing_holds_the_ball_for_a_moment(double speed, int steps, bool isNearCup = false)
    {
        using var match = new Match(speed: speed, prepare: m => m.Game.database.character!.character!.table![1001].radius = 0.525f);
        // The last digits decide whether a contact is deep enough, so several heights are tried.
        for (var height = 6.0; !match.Has(States.WaitCompletedBound); height += 0.1)
        {
            Vector3 high = new(11, height, 5);
            match.Ball.AppearBall(0, high, Quat.identity);
            match.Shoot(Match.Roll, high, Vector3.front, 0);
            // Each height gets at most 40 steps to reach the hold; if it does not come, the ball
            // is dropped again from 0.1 higher.
            for (var step = 0; step < 40 && !match.Has(States.WaitCompletedBound); step++) match.Steps(1);
            // This ends the search with a failure if no height below 12 brings the hold about.
            Assert.True(height < 12);
        }
        var place = match.Position();
        // The cup appears only during the hold, so the fall itself is the same in each row.
        if (isNearCup) match.Cup.NotifyRequestAppearCup(place, Vector3.up);
        Assert.Equal(steps, match.Until(() => !match.Has(States.WaitCompletedBound)));
        // The ball must bounce up after the hold and not just lie there.
        Assert.True(match.Velocity().y > 1);
        Assert.Equal(place.x, match.Position().x);
    }

    [Fact]
    public void Steps_are_halved_near_the_cup()
    {
        using var match = new Match();
        List<bool> near = [];
        match.Simulator.ChangeApproachedCupEvent += near.Add;
        match.Cup.NotifyRequestAppearCup(new(11, 0, 9), Vector3.up);
        match.Ball.AppearBall(0, Tee, Quat.identity);
        match.Shoot(Match.Roll, Tee, Vector3.front);
        match.Until(() => near.Count == 1);
        // After a touch on the ground, the rest of a halved step counts like that of a whole one.
        var before = match.Position().z;
        var speed = match.Velocity().z;
        match.Steps(1);
        // The way divided by the speed is the time that the step has moved the ball: 1/30 second
        // for a whole step and 1/60 for a halved one, with the rest of a step in between.
        Assert.InRange((match.Position().z - before) / speed, 1 / 60.0, 1 / 30.0);
        match.Rest();
        // The ball rolls past the cup at z 9 and leaves its surroundings again, which must switch
        // the halving off.
        Assert.Equal([true, false], near);
    }

    [Fact]
    public void A_ball_that_falls_off_the_course_comes_back_to_where_it_was_shot()
    {
        using var match = Aiming();
        List<int> lost = [];
        match.Ball.OBBallEvent += lost.Add;
        // The shot goes backwards, where the course ends soon behind the start.
        match.Shoot(Match.Roll, Tee, -Vector3.front);
        Assert.InRange(match.Rest(), 10, 200);
        Assert.Equal([0], lost);
        // The place of the fall is kept, so it can still be read after the ball has come to rest.
        match.Ball.GetGameoverPositionForActive(out var place);
        Assert.True(place.y < -10);

        // The new turn brings the ball back and must also clear the mark that it was lost.
        match.StartTurn();
        Assert.True(Vector3.FuzzyEqual(Tee, match.Position(), 0.003));
        match.Ball.IsOBForActive(out var still);
        Assert.False(still);
    }

    [Fact]
    public void A_continue_gives_lives_only_to_who_has_none()
    {
        using var log = new LogLines();
        using var match = new Match();
        // The ball still has lives here, so it cannot continue.
        Assert.False(match.Ball.NotifyPlayContinue(100, 1));
        // This takes away more lives than there are. The count must not stay far below zero, since
        // a continue with 3 has to give exactly 3.
        match.Ball.AddLife(0, -99);
        // Neither 5 nor 0 is an accepted number of lives. With the refusal above this makes the
        // three log lines.
        Assert.False(match.Ball.NotifyPlayContinue(100, 5) || match.Ball.NotifyPlayContinue(100, 0));
        Assert.True(match.Ball.NotifyPlayContinue(100, 3));
        match.Ball.GetLife(0, out var life);
        Assert.Equal(3, life);
        Assert.Equal(3, log.Count);
    }

    /// <summary>
    /// The results are compared as directions and not as angles, because 180 and -180 degrees point
    /// the same way.
    /// </summary>
    [Theory]
    [InlineData(10.4, 10), InlineData(-0.6, -1), InlineData(179.6, 180)]
    public void Aims_are_whole_degrees(double degrees, double rounded)
    {
        com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 direction);
        com.tessarunvald.simulation.Math.RoundDirection(direction, out direction);
        Assert.True(Vector3.FuzzyEqual(new(Scalar.Sin(Scalar.Radians(rounded)), 0, Scalar.Cos(Scalar.Radians(rounded))), direction, 1e-6));
    }

    [Fact]
    public void A_yell_waits_for_the_landing_of_the_ball_that_it_is_for()
    {
        using var match = new Match(users: 2, prepare: m =>
        {
            // Each ability gets the flag, so the one that is shot here allows yells.
            foreach (var row in m.Game.database.ability!.parameters!.table!.Values) row.physical_motion |= Motions.WithYell;
            m.Game.database.yale!.AddYaleParameter("go", out var yell);
            yell!.restitution_ratio = 1;
            yell.reference_min_velocity = 0.01f;
            yell.reference_max_velocity = 0.05f;
            var character = m.Game.database.character!.character!.table![1001];
            character.yale = yell.id;
            // The interval of two seconds blocks the second yell below. The expiration of one
            // second is 30 steps, enough for the landing to come in time.
            character.yale_interval_time = 2;
            character.yale_expiration_time = 1;
            // This makes the yell wait for the impact on the ground and not act in the air.
            character.yale_trigger = state.ingame.User.PhysicalState.Impact;
        });
        // The balls start 8 apart, so that they do not touch and each speed can be read alone.
        for (var i = 0; i < 2; i++) match.Ball.AppearBall(i, Tee + Vector3.right * 8 * i, Quat.identity);
        for (var i = 0; i < 2; i++) match.Shoot(Match.Fly, Tee + Vector3.right * 8 * i, Vector3.front, user: i);
        List<int> heard = [];
        match.Ball.PlayYaleEvent += (user, _) => heard.Add(user);
        match.Steps(5);
        Assert.True(match.Ball.PlayYale(101));
        Assert.False(match.Ball.PlayYale(101));
        // Only 22 steps have passed since the shot and the ball is still in the air. The landing
        // falls within the next 8.
        match.Steps(17);
        Assert.Empty(heard);
        match.Steps(8);
        Assert.Equal([101], heard);
        // The speed is 6 + 36 × the ratio for that speed.
        Assert.Equal(6 + 36 * (0.01 + 0.04 * 6 / 14), match.Velocity(1).z, 0.3);
        // The yell adds about 1 to the speed of user 1, which is more than the tolerance of 0.3.
        // The ball of user 0 makes the same landing without it and keeps 6.
        Assert.Equal(6, match.Velocity(0).z, 0.3);
    }
}
