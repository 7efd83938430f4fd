/*
 * Tests the physics world alone, without the rules of a match: bounces, walls, edges, speed
 * limits, sleep, rotation, contacts, line queries and snapshots. A typical test builds ground from
 * a height function, adds a ball with a velocity, advances the world and reads position and
 * velocity back. DoPhysicsSimulate adds no gravity of its own; Fall applies the downward pull and
 * then runs a step, so the choice between them decides whether a ball drops. The last test
 * condenses whole paths into recorded hashes.
 */
using kx.core.math;
using kx.physics.highlevel;
using static Zarvo.Tests.simulation.Ground;

namespace Zarvo.Tests.simulation;

public class WorldTests
{
    static World Flat() => World((_, _) => 0);

    /// <summary>
    /// Prints the actual vector in round-trip format, so a failure shows differences far smaller
    /// than the default tolerance.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual, double tolerance = 1e-6) =>
        Assert.True(Vector3.FuzzyEqual(expected, actual, tolerance), $"({actual.x:r}, {actual.y:r}, {actual.z:r})");

    [Theory]
    [InlineData(-4, 2.72, 0.523666)]
    [InlineData(-3, 0, 0.501)]
    public void A_ball_bounces_off_the_floor_only_when_fast(double falling, double rising, double height)
    {
        var world = Flat();
        var ball = Ball(world, new(11.3, 0.6, 5.2), new(0, falling, 0));
        world.DoPhysicsSimulate(1.0 / 30);
        Near(new(0, rising, 0), Velocity(world, ball), 1e-7);
        Near(new(11.3, height, 5.2), Position(world, ball), 1e-6);
    }

    [Fact]
    public void A_lob_comes_down_where_it_should()
    {
        var world = Flat();
        // The start velocity already contains the pull of the first step, so that step uses
        // DoPhysicsSimulate; Fall would apply the pull twice.
        var ball = Ball(world, new(11, 0.501, 5), new(0, 6 - 14.7f * Step, 6));
        world.DoPhysicsSimulate(Step);
        Near(new(11, 0.684666, 5.2), Position(world, ball), 1e-9);
        for (var step = 2; step <= 24; step++) Fall(world, ball, 14.7f);
        Assert.Equal(9.799999, Position(world, ball).z, 1e-9);
        // After 24 steps the ball falls at 6 - 14.7 * 0.8 = -5.76, and 0.68 of that comes back as
        // 3.9168. The forward speed is untouched.
        Near(new(0, 3.9168, 6), Velocity(world, ball), 1e-6);
    }

    [Fact]
    public void A_wall_gives_the_speed_back()
    {
        // The ground lies at -10, out of reach, so the wall alone acts. Unlike the floor, it takes
        // no speed from the ball.
        var world = World((_, _) => -10, Wall(8, 4));
        var ball = Ball(world, new(11, 1, 7.45), new(0, 0, 5));
        world.DoPhysicsSimulate(Step);
        Near(new(0, 0, -5), Velocity(world, ball), 1e-12);
    }

    /// <summary>Above a crest the ball has no face below it, and its edge cannot be hit from inside.</summary>
    [Fact]
    public void A_ball_that_sank_into_a_crest_comes_out_again()
    {
        World world = new();
        world.CreateWorld(5000, 64, new(15));
        world.AddLargeMesh([0, 0, 0, 0, 4, 8, 20, 4, 8, 20, 0, 0], 12, [0, 1, 2, 0, 2, 3], 6, "ramp", Matrix44.identity);
        // The ramp ends in an edge at y = 4, z = 8. The centre is only 0.483 from that edge, less
        // than the radius, and its perpendicular onto the ramp's plane would land at z = 8.15,
        // past the end of the face.
        var ball = Ball(world, new(10, 4.48, 7.95), default);
        for (var step = 0; step < 5; step++) Fall(world, ball);
        // Measures from the point of the edge next to the ball. At least 0.5 means the ball is
        // out, and at most 0.6 means it was not thrown away.
        Assert.InRange((Position(world, ball) - new Vector3(10, 4, 8)).Length(), 0.5, 0.6);
    }

    [Fact]
    public void Speed_has_a_limit_for_each_direction()
    {
        World world = new();
        // The three limits are not one per axis: the first is for horizontal speed, the second for
        // rising and the third for falling.
        world.CreateWorld(5000, 1, new(7, 2, 3));
        var ball = Ball(world, default, new(10, 9, 10));
        // The horizontal part is shortened as a whole and keeps its direction: 7 / √2 = 4.9497474
        // on both axes. Rising is cut from 9 to 2.
        Near(new(4.9497474, 2, 4.9497474), Velocity(world, ball));
        world.SetRigidBodyLinearVelocity(ball, new(1, -9, 0));
        Near(new(1, -3, 0), Velocity(world, ball));
    }

    [Fact]
    public void Bodies_take_the_lowest_free_slot()
    {
        World world = new();
        world.CreateWorld(5000, 64, new(15));
        for (var i = 0; i < 64; i++) Assert.Equal(i, world.AddSphereShape(0.5, default));
        // A full world answers -1 instead of throwing, so callers have to check the index. Slots
        // are reused, so an index kept after removal may later name another body.
        Assert.Equal(-1, world.AddSphereShape(0.5, default));
        world.RemoveRigidBody(5);
        Assert.Equal(5, world.AddSphereShape(0.5, default));
    }

    [Fact]
    public void A_slow_ball_sleeps_on_flat_ground_and_wakes_with_a_push()
    {
        var world = Flat();
        var ball = Ball(world, new(11, 0.501, 5), new(0.5, 0, 0));
        // Sleep must come after exactly 21 steps: the check before each step still finds the ball
        // awake, and the one after the loop finds it asleep.
        for (var step = 1; step <= 21; step++)
        {
            Assert.False(Sleeping());
            Fall(world, ball);
        }
        Assert.True(Sleeping());
        var place = Position(world, ball);
        world.DoPhysicsSimulate(Step);
        // Compares exactly, as a sleeping ball must not move at all. Setting a velocity and
        // running another step has to wake it.
        Assert.Equal(place, Position(world, ball));

        world.SetRigidBodyLinearVelocity(ball, new(1, 0, 0));
        Fall(world, ball);
        Assert.False(Sleeping());

        bool Sleeping()
        {
            world.IsRigidBodySleeping(ball, out var sleeping);
            return sleeping;
        }
    }

    [Fact]
    public void A_ball_on_a_slope_never_sleeps_by_itself()
    {
        var world = World((x, _) => x * 0.05);
        var ball = Ball(world, new(11, 1.06, 5), default);
        for (var step = 0; step < 60; step++)
        {
            // Resetting the velocity keeps the ball slow for 60 steps, nearly three times what the
            // ball on flat ground needed to fall asleep. So it is the slope, not the speed, that
            // keeps it awake.
            world.SetRigidBodyLinearVelocity(ball, new(0, -0.1, 0));
            world.DoPhysicsSimulate(Step);
        }
        world.IsRigidBodySleeping(ball, out var sleeping);
        Assert.False(sleeping);
    }

    [Fact]
    public void A_ball_that_the_game_moves_itself_still_turns()
    {
        var world = Flat();
        var ball = Ball(world, new(11, 5, 5), new(1, 0, 0));
        // With this switched off, the world leaves the position alone despite the velocity of 1,
        // yet still applies the rotation.
        world.SetRigidBodySleepCalc(ball, false);
        world.SetRigidBodyAngularVelocity(ball, new(0, Scalar.kHalfPI, 0));
        world.DoPhysicsSimulate(Step);
        Assert.Equal(new(11, 5, 5), Position(world, ball));
        world.GetRigidBodyWorldOrientation(ball, out var orientation);
        // Angular velocity counts radians per step, not per second: half of pi turns front to
        // right in a single step.
        Near(Vector3.right, orientation * Vector3.front);
    }

    [Fact]
    public void A_ball_keeps_its_shape_however_long_it_turns()
    {
        World world = new();
        world.CreateWorld(5000, 1, new(15));
        var ball = Ball(world, default, default);
        world.SetRigidBodyAngularVelocity(ball, new(0.01, 0, 0.01));
        for (var step = 0; step < 1000; step++)
        {
            world.DoPhysicsSimulate(Step);
            world.GetRigidBodyWorldOrientation(ball, out var orientation);
            // A small rotation is added in each of 1000 steps, so an error in length would build
            // up and distort the orientation.
            Assert.Equal(1, Quat.Norm(orientation), 1e-6);
        }
    }

    [Fact]
    public void A_rolling_ball_turns_as_far_as_it_rolls()
    {
        var world = Flat();
        var ball = Ball(world, new(11, 0.501, 5), new(0, 0, 3));
        Fall(world, ball);
        // A way of 0.1 turns the ball by 0.1 / 0.525, forwards about the x axis. This shows one contact later.
        Fall(world, ball);
        var state = world.RigidStates[ball]!;
        // If x equals the full length, the other two parts are zero and the turn is forwards, not
        // backwards.
        Assert.Equal(state.AngularVelocity.x, state.AngularVelocity.Length(), 1e-6);
        Assert.Equal(0.1 / 0.525, state.AngularVelocity.x, 0.005);
    }

    /// <summary>When the ball rolls over tiles of one plane, it must not react to the edges between them, in any direction.</summary>
    [Theory]
    [InlineData(0, 1), InlineData(1, 1), InlineData(1, 0.02), InlineData(0.7, -0.3)]
    public void A_ball_rolls_over_seams_as_if_they_were_not_there(double x, double z)
    {
        var world = Flat();
        Vector3.Normalize(new(x, 0, z), out var direction);
        var ball = Ball(world, new(9.3, 0.501, 11.7), direction * 9);
        for (var step = 0; step < 60; step++)
        {
            Fall(world, ball);
            // Sixty steps at speed 9 cover 18 units and cross many seams. Checking inside the loop
            // catches a short kick that would be gone by the end, and the height check catches
            // small hops.
            Near(direction * 9, Velocity(world, ball), 1e-9);
            Assert.InRange(Position(world, ball).y, 0.4999, 0.502);
        }
    }

    [Fact]
    public void A_ball_slides_along_a_wall_that_it_meets_at_a_shallow_angle()
    {
        var world = World((_, _) => 0, Wall(20, 4));
        var ball = Ball(world, new(5, 0.501, 18), new(8, 0, 1));
        for (var step = 0; step < 100; step++)
        {
            Fall(world, ball);
            Assert.InRange(Position(world, ball).z, 0, 19.5);
        }
        // The ball covers the 1.5 to the wall in 45 steps. Only the part of the velocity towards
        // the wall turns round; the 8 along it is kept.
        Near(new(8, 0, -1), Velocity(world, ball), 1e-9);
    }

    [Fact]
    public void A_mask_opens_the_ground()
    {
        var world = Flat();
        var ball = Ball(world, new(11, 0.501, 5), default);
        world.SetRigidStateMask(ball, 3);
        for (var step = 0; step < 10; step++) Fall(world, ball);
        // With ground contact the ball would stay near 0.5, so a height below zero shows that it
        // fell through.
        Assert.True(Position(world, ball).y < 0);
    }

    [Fact]
    public void Balls_pass_through_each_other()
    {
        World world = new();
        world.CreateWorld(5000, 2, new(15));
        int one = Ball(world, new(5, 5, 5), new(1, 0, 0)), other = Ball(world, new(5, 5, 5), new(-1, 0, 0));
        world.DoPhysicsSimulate(1.0 / 30);
        // Both start at the same point and move 1/30 in opposite directions, without a push
        // between them.
        Near(new(5.033333, 5, 5), Position(world, one), 1e-12);
        Near(new(4.966667, 5, 5), Position(world, other), 1e-12);
    }

    [Fact]
    public void Contacts_of_a_step_are_told()
    {
        var world = World((_, _) => 0, Wall(8, 4));
        // Both surfaces are reached within one step of 0.033 s: the floor after 0.01 / 5 = 0.002 s
        // and the wall after 0.1 / 5 = 0.02 s.
        var ball = Ball(world, new(11, 0.51, 7.4), new(0, -5, 5));
        world.DoPhysicsSimulate(Step);
        world.GetRigidBodyContactCount(ball, out var count);
        world.GetRigidBodyContacts(ball, out var contacts);
        // Only the first count entries belong to this ball's contacts, so the array is cut before
        // it is searched.
        Assert.Contains(2, contacts[..count].Select(c => c.attribute));
        Assert.Contains(1, contacts[..count].Select(c => c.attribute));

        var pairs = new[] { new kx.physics.TContactPair(new double[3], 0, 0, 0, 0) };
        // Starts the walk over the contacts from the beginning. GetContacts then fills the same
        // array on each call and returns false when none are left.
        world.StartContact();
        var told = 0;
        while (world.GetContacts(out _, ref pairs))
        {
            told++;
            Assert.Equal((0, ball), (pairs[0].id_a, pairs[0].id_b));
        }
        Assert.InRange(told, 2, 3);
    }

    [Fact]
    public void A_line_finds_the_nearest_ground_before_and_behind_its_ends()
    {
        var world = World((x, _) => x >= 10 ? 2 : 0, Make(new(3, 5, 3), new(3, 5, 5), new(5, 5, 3)));
        double t = 0;
        Vector3 point = default, normal = default;
        Assert.True(world.DetectSegment(0, new(12.5, 10, 7.3), new(12.5, -10, 7.3), ref t, ref point, ref normal));
        // t is the fraction of the segment at the hit: from 10 down to -10, the ground at 2 lies
        // at 8 / 20 = 0.4.
        Assert.Equal(0.4, t, 1e-12);
        Near(new(12.5, 2, 7.3), point, 1e-9);
        Near(Vector3.up, normal, 1e-9);

        // The roof is behind the start of the segment.
        Assert.True(world.DetectSegment(0, new(3.5, 4, 3.5), new(3.5, -4, 3.5), ref t, ref point, ref normal));
        // Without between, the hit nearest to the start wins even outside the segment: the roof is
        // 1 above it, the ground 4 below. With between, only the ground counts.
        Assert.Equal(5, point.y, 1e-9);
        Assert.True(world.DetectSegment(0, new(3.5, 4, 3.5), new(3.5, -4, 3.5), ref t, ref point, ref normal, between: true));
        Assert.Equal(0, point.y, 1e-9);
        // For a slanted segment every triangle is checked.
        Assert.True(world.DetectSegment(0, new(3.5, 4, 3.5), new(3.6, -4, 3.5), ref t, ref point, ref normal, between: true));
        Assert.Equal(0, point.y, 1e-9);
        Assert.False(world.DetectSegment(0, new(-50, 4, 3), new(-50, -4, 3), ref t, ref point, ref normal));
        // A miss overwrites t with infinity, so a value from an earlier call cannot be mistaken
        // for a hit.
        Assert.Equal(double.PositiveInfinity, t);
    }

    [Fact]
    public void Triangles_without_an_area_are_left_out()
    {
        Vector3 a = new(3, 0, 3);
        // All three corners are one point, right under the ball's start, so this triangle has no
        // normal that a contact could use.
        var world = World((_, _) => 0, new com.tessarunvald.level.collision.Triangle { p0 = a, p1 = a, p2 = a, userdata = 1 });
        var ball = Ball(world, new(3, 0.501, 3), new(1, 0, 0));
        for (var step = 0; step < 5; step++) Fall(world, ball);
        Assert.Equal(0.5, Position(world, ball).y, 0.002);
    }

    [Fact]
    public void A_preview_leaves_no_trace_in_a_body()
    {
        var world = World((x, z) => Math.Sin(x) * 0.2);
        var ball = Ball(world, new(11, 3, 5), new(2, 0, 3));
        // Lets the ball gather speed and contacts on wavy ground first, so the snapshot has more
        // to hold than a fresh body.
        for (var step = 0; step < 40; step++) Fall(world, ball);

        World.Snapshot before = new();
        world.Save(ball, before);
        var expected = Run(50);
        // Must stand between the two runs: the first has moved the ball on by 50 steps, and the
        // second has to begin where the first did.
        world.Restore(ball, before);
        expected.AssertSameAs(Run(50));

        StateTrace Run(int steps)
        {
            StateTrace trace = new();
            for (var step = 0; step < steps; step++)
            {
                Fall(world, ball);
                // Position and the other body values alone could agree while a hidden field
                // differs, so the world's hash is recorded in every step too.
                trace.NextStep().AddBody("ball", world, ball).Add("the hash of all other fields", world.CalcHash());
            }
            return trace;
        }
    }

    public static TheoryData<string, ulong> Recorded => new()
    {
        { "flat", 0x32fdc8e51ec97c1b },
        { "slope", 0x36f0cc52edd252e7 },
        { "hill", 0xf936c984f4f1dc02 },
        { "valley", 0xf57c5ddca3904936 },
        { "steps", 0xa28b90b02ae93b78 },
        { "wall", 0x5cebc679c00848a5 },
    };

    /// <summary>
    /// Replays only hold shots. When one of these numbers changes, every stored game plays differently. So do not replace them
    /// unless there is no other way.
    /// </summary>
    [Theory, MemberData(nameof(Recorded))]
    public void A_path_is_the_same_to_the_last_bit_on_every_machine(string ground, ulong hash)
    {
        // The names must match those in Recorded. An unknown name falls through to the wall, so a
        // new ground needs its own arm here as well as a recorded hash.
        var world = ground switch
        {
            "flat" => Flat(),
            "slope" => World((_, z) => z * 0.25),
            "hill" => World((x, z) => 6 - Math.Abs(z - 16) * 0.25 - Math.Abs(x - 12) * 0.125),
            "valley" => World((x, z) => Math.Abs(z - 16) * 0.25 + Math.Abs(x - 12) * 0.125),
            "steps" => World((_, z) => z is > 8 and < 14 ? 0 : 1),
            _ => World((_, _) => 0, Wall(14, 3)),
        };
        var ball = Ball(world, new(11.125, 6.5, 3.25), new(0.75, 1, 6.5), 0.525f);
        world.SetRigidBodyFriction(ball, 0.99);
        ulong all = 0;
        for (var step = 0; step < 150; step++)
        {
            Fall(world, ball);
            // Folding in the hash after each of the 150 steps means that two paths which differ on
            // the way but end alike still give different numbers.
            all = all * 31 + world.CalcHash();
        }
        Assert.True(hash == all,
            $"{ground}: 0x{all:x16}, ends at {Position(world, ball).x:r}, {Position(world, ball).y:r}, {Position(world, ball).z:r}");
    }
}
