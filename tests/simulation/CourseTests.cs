/*
 * Rolls and drops balls on ground whose triangles come from collision data, and checks that seams,
 * slopes and edges do not disturb them. The Course methods import that data and make it the mesh
 * of a new world; Lanes does so for one shape of ground. Height then finds the surface, so that
 * balls can start just above it. Each test adds its balls, advances the world step by step and
 * looks at position, velocity, depth or hash after each step.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using kx.core.math;
using kx.physics.highlevel;
using Zarvo.Content;
using Zarvo.Tests.level;
using static Zarvo.Tests.simulation.Ground;
using Level = com.tessarunvald.level.System;
using Math = com.tessarunvald.simulation.Math;

namespace Zarvo.Tests.simulation;

/// <summary>Balls on courses that the game has built, with the collision data of their files.</summary>
public class CourseTests : WithLevels
{
    static World Course(Action<Level> build) => Course(Collision(build));

    static World Course(byte[]? collision)
    {
        Assert.True(new CollisionImporter().CreateTriangleList(collision, out var triangles));
        World world = new();
        world.CreateWorld(5000, 64, new(15));
        // The next call rebuilds the mesh at index 0, so a mesh must be there first. This one has
        // a single triangle, given as 9 coordinates and 3 indices, and the imported triangles
        // replace it.
        world.AddLargeMesh([0, 0, 0, 1, 0, 0, 1, 0, 1], 9, [0, 1, 2], 3, "level", Matrix44.identity);
        Assert.True(world.RecreateLargeMesh(0, triangles!.Count, [triangles], Matrix44.identity));
        return world;
    }

    /// <summary>
    /// Ground.Lanes needs its class name here, as the plain name would mean this method.
    /// </summary>
    static World Lanes(ShapeTypes type, int step) => Course(level => Ground.Lanes(level, type, step));

    /// <summary>
    /// Looks straight down from 100 to −100 and fails the test where there is no ground, so callers
    /// get a real surface height.
    /// </summary>
    static double Height(World world, double x, double z)
    {
        Vector3 point = default, normal = default;
        Assert.True(world.DetectSegment(0, new(x, 100, z), new(x, -100, z), ref point, ref normal));
        return point.y;
    }

    [Fact]
    public void A_ball_rolls_over_the_tiles_of_a_course_as_if_they_were_one()
    {
        var world = Course(level =>
        {
            for (var x = 1; x <= 20; x++)
                for (var z = 1; z <= 20; z++) level.AddLand(new(x, 0, z), ShapeTypes.Flat, Directions.North, 1, 3);
        });
        var height = Height(world, 6.3, 4.1);
        for (var degrees = 0; degrees < 360; degrees += 5)
        {
            Matrix44.RotateY(Scalar.Radians(degrees), out var turn);
            Matrix44.ApplyRotation(turn, Vector3.front * 9, out var velocity);
            // The centre starts 0.526 above the ground with a radius of 0.525, which leaves a gap
            // of 0.001 and no overlap to resolve at the start.
            var ball = Ball(world, new(21, height + 0.526, 21), velocity, 0.525f);
            for (var step = 0; step < 60; step++)
            {
                Fall(world, ball);
                // The start velocity must survive each step to within 1e-9, so a single knock from
                // a seam between tiles fails the test. The height gets more room, since the ball
                // may close its small gap.
                Assert.True(Vector3.FuzzyEqual(velocity, Velocity(world, ball), 1e-9), $"{degrees}° in step {step}");
                Assert.Equal(height + 0.526, Position(world, ball).y, 0.002);
            }
            // Without this the balls of earlier directions would stay in the world and could be
            // hit by the next one.
            world.RemoveRigidBody(ball);
        }
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void A_ball_climbs_a_slope_of_many_tiles_as_if_it_were_one(int step)
    {
        var world = Course(level =>
        {
            // Each row starts where the one before it ends: with a step of 2 the rows lie at 1, 3,
            // 5 and so on, which makes one unbroken slope.
            for (var x = 1; x <= 9; x++)
                for (var z = 1; z <= 7; z++) level.AddLand(new(x, 0, z), ShapeTypes.Slope, Directions.South, step, 1 + (z - 1) * step);
        });
        // The slope rises by 0.25 * step for each unit of z, so this normal is at right angles to
        // it. For step 2 the rise is 0.5 and the normal, before its length is set, is (0, 1,
        // −0.5).
        Vector3 start = new(10, Height(world, 10, 3), 3), normal = new(0, 1, -0.25 * step);
        normal.Normalize();
        for (var degrees = -60; degrees <= 60; degrees += 15)
        {
            Vector3 direction = new(Scalar.Sin(Scalar.Radians(degrees)), 0, Scalar.Cos(Scalar.Radians(degrees)));
            // Tilts the flat direction into the plane of the slope, so its dot product with the
            // normal is 0 and the ball starts neither into the ground nor away from it.
            direction.y = 0.25 * step * direction.z;
            direction.Normalize();
            var ball = Ball(world, start + normal * 0.526, direction * 9, 0.525f);
            for (var turn = 0; turn < 20; turn++)
            {
                Fall(world, ball);
                // Measures the distance from the plane along its normal, which stays at 0.526
                // wherever the ball rolls, if it neither sinks in nor hops.
                Assert.Equal(0.526, Vector3.Dot(normal, Position(world, ball) - start), 1e-4);
            }
            world.RemoveRigidBody(ball);
        }
    }

    /// <summary>A fast ball may touch more at an edge than three passes can resolve. What is left may only be visible for one step.</summary>
    [Fact]
    public void A_fast_ball_that_ends_in_an_edge_is_out_of_it_with_the_next_step()
    {
        const double radius = 0.525f;
        Assert.True(new Importer().ImportWithBinary(CourseFiles.Read("island"), out var island));
        var world = Course(island!.mesh.land_collision);
        Vector3 start = new(41, Height(world, 41, 33) + radius, 33);
        var deepest = 0.0;
        for (var degrees = 0; degrees < 360; degrees += 3)
            foreach (var rising in (double[])[0, 3, 6, 9])
            {
                Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 direction);
                var ball = Ball(world, start, direction * 15 + Vector3.up * rising, radius);
                var before = 0.0;
                var depth = 0.0;
                for (var step = 0; step < 60; step++)
                {
                    Fall(world, ball);
                    // Has to come before the new measurement, so that the two values belong to
                    // neighbouring steps. One of them may exceed 0.02, but not both.
                    before = depth;
                    depth = Depth(world, ball, radius);
                    Assert.True(before < 0.02 || depth < 0.02,
                        $"{degrees}°, rising with {rising}: {before:0.00} deep, then {depth:0.00} in step {step}");
                    deepest = System.Math.Max(deepest, depth);
                }
                world.RemoveRigidBody(ball);
            }
        // The lower bound shows that some balls did get into an edge; without it the test would
        // also pass if none ever touched one.
        Assert.InRange(deepest, 0.05, 0.3);
    }

    /// <summary>As with the paths of <see cref="WorldTests"/>, a change here changes every stored game.</summary>
    [Theory]
    [InlineData(ShapeTypes.Flat, 0xa21b38926e804313)]
    [InlineData(ShapeTypes.Slope, 0xbcb53003ddb0d176)]
    [InlineData(ShapeTypes.HalfSlope, 0x0d37c8db0fa1b109)]
    [InlineData(ShapeTypes.Concave, 0x0998112b823b8b23)]
    [InlineData(ShapeTypes.SingleConvex, 0x5fc31003f52a45ea)]
    [InlineData(ShapeTypes.LooseHill, 0xe739af59049b4d74)]
    [InlineData(ShapeTypes.SteepHill, 0xd3163904f721099f)]
    [InlineData(ShapeTypes.Convex, 0x4dd9914ad8e8acfc)]
    public void A_path_over_every_shape_of_ground_is_the_same_to_the_last_bit(ShapeTypes type, ulong hash)
    {
        // One hash runs through all steps of the shape. Multiplying by 31 makes the order count,
        // so the same states in another order give another result.
        ulong all = 0;
        for (var step = Shape.GetMinStep(type); step <= Shape.GetMaxStep(type); step++)
        {
            var world = Lanes(type, step);
            var height = Height(world, 6.3, 4.1);
            // On each lane one ball rolls, and another one drops in.
            var balls = (from lane in Enumerable.Range(0, 4)
                         from drop in (bool[])[false, true]
                         select Ball(world, new(5.3 + lane * 12, height + (drop ? 5 : 0.526), 4.1), new(0.3, 0, drop ? 7 : 9), 0.525f)).ToArray();
            foreach (var ball in balls) world.SetRigidBodyFriction(ball, 0.99);
            for (var turn = 0; turn < 90; turn++)
            {
                // All eight balls get their downward push before the world advances once, so they
                // share each step and the hash covers them together.
                foreach (var ball in balls) world.ApplyExternalForceToRigidBody(ball, new(0, -14.7 * Step, 0), Vector3.zero);
                world.DoPhysicsSimulate(Step);
                all = all * 31 + world.CalcHash();
                // Only balls well within the length of the lane are checked; one that has left it
                // at either end may fall.
                foreach (var ball in balls)
                    if (Position(world, ball) is { z: > 1.5 and < 28.5 } p)
                        Assert.True(p.y > height - 0.1, $"{type} {step}: a ball sinks at ({p.x}, {p.y}, {p.z}) in turn {turn}");
            }
        }
        // The message gives the hash in the form that the test data uses. A sinking ball fails
        // earlier, so a failure here means that the paths differ while the balls checked stayed
        // above ground.
        Assert.True(hash == all, $"{type}: 0x{all:x16}");
    }
}
