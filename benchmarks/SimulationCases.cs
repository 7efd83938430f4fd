/*
 * Measures the physics on two grounds: a synthetic course of flat tiles with a wall, and the first
 * hole inside a running game. Roll, Plumb and Shoot do their set-up or take it from the caller and
 * return an action, so only the repeated work is timed. The actions run 50 or 100 steps, and the
 * cases divide by that number to get microseconds for one. OnFirstHole waits until the range is
 * ready and closes it after the measurement.
 */
using com.tessarunvald.level.collision;
using kx.core.math;
using Zarvo.Engine;
using Zarvo.Fixtures;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using World = kx.physics.highlevel.World;

namespace Zarvo.Benchmarks;

static class SimulationCases
{
    const double Step = 0.033333335f;

    public static IEnumerable<Case> All =>
    [
        new("simulation", "one step of a ball that rolls over a course", 3, "µs", () => Measure.Milliseconds(Roll()) * 1000 / 100),
        new("simulation", "garbage of 100 such steps", 0, "bytes", () => Measure.Garbage(Roll())),
        new("simulation", "one step beside a wall", 3, "µs", () => Measure.Milliseconds(Roll(23.4)) * 1000 / 100),
        new("simulation", "a plumb line to the course", 2, "µs", () => Measure.Milliseconds(Plumb()) * 1000 / 100),
        new("simulation", "one step of a shot on the first hole", 3, "µs", () =>
            OnFirstHole(range => Measure.Milliseconds(Shoot(range)) * 1000 / 50)),
        // Measured while the ball is still rolling.
        new("simulation", "garbage of 50 such steps", 0, "bytes", () => OnFirstHole(range => Measure.Garbage(Shoot(range), () => Turn(range)))),
        new("simulation", "an aim changed, 120 steps ahead", 0.36, "ms", () => OnFirstHole(range =>
        {
            // The counter lives outside the action, so the angle runs through 1 to 7 and then 0.
            // Consecutive runs never aim alike, and each has to look ahead anew.
            var degrees = 0;
            return Measure.Milliseconds(() =>
            {
                range.Aim(new(BaseAbility.Ability1, ++degrees % 8, 0.9));
                range.LookAhead();
            });
        })),
    ];

    /// <summary>Shoots from the tee, and runs 50 steps of the rolling ball.</summary>
    static Action Shoot(DrivingRange range) => () =>
    {
        range.Tee();
        range.Aim(new(BaseAbility.Ability1, 0, 0.9));
        range.Shoot();
        Turn(range);
    };

    static void Turn(DrivingRange range)
    {
        for (var step = 0; step < 50; step++) range.StepTurn();
    }

    static double OnFirstHole(Func<DrivingRange, double> measure) => Measure.InGame(() =>
    {
        DrivingRange range = new("first");
        // Loading advances only while both the app and the range are driven.
        while (!range.IsReady)
        {
            App.Current.Step();
            range.Process();
        }
        var figure = measure(range);
        range.Close();
        return figure;
    });

    /// <summary>A course of 24 × 24 flat tiles of 2 × 2 units, with a wall along each tile at x = 24.</summary>
    static World Course()
    {
        // The floor has 576 squares and the wall 24, which makes 1,200 triangles.
        List<Triangle> triangles = [];
        for (var x = 0; x < 48; x += 2)
            for (var z = 0; z < 48; z += 2)
                AddSquare(new(x, 0, z), new(0, 0, 2), new(2, 0, 0), 1);
        for (var z = 0; z < 48; z += 2) AddSquare(new(24, 0, z), new(0, 0, 2), new(0, 2, 0), 2);

        World world = new();
        world.CreateWorld(5000, 64, new(15));
        // The mesh is first added with a single triangle, and the call below replaces the content
        // at index 0 with the real list.
        world.AddLargeMesh([0, 0, 0, 1, 0, 0, 1, 0, 1], 9, [0, 1, 2], 3, "level", Matrix44.identity);
        world.RecreateLargeMesh(0, triangles.Count, [triangles], Matrix44.identity);
        return world;

        // Splits a parallelogram along the diagonal from corner to corner + a + b. Both halves run
        // the same way round, so their normals point to the same side; the order of a and b
        // decides which.
        void AddSquare(Vector3 corner, Vector3 a, Vector3 b, int attribute)
        {
            Add(corner, corner + a, corner + a + b, attribute);
            Add(corner, corner + a + b, corner + b, attribute);
        }

        void Add(Vector3 p0, Vector3 p1, Vector3 p2, int attribute)
        {
            Triangle triangle = new()
            {
                p0 = p0, p1 = p1, p2 = p2, userdata = attribute, edge0 = new(0, 0, 1), edge1 = new(0, 1, 2), edge2 = new(0, 2, 0),
            };
            triangle.CalcNormal();
            triangles.Add(triangle);
        }
    }

    /// <summary>Rolls a ball along the course at full speed for 100 steps, with gravity.</summary>
    static Action Roll(double x = 11.3)
    {
        // Built outside the action, so creating the world is not timed.
        var world = Course();
        var ball = world.AddSphereShape(0.525f, default);
        return () =>
        {
            // Position and velocity are set back in each run. The centre starts at 0.53 with a
            // radius of 0.525, just clear of the floor. At x = 23.4 the ball's side is 0.075 from
            // the wall, and a free drift of 0.1 a second would close that after about 23 steps.
            // Along z it covers about 33 units and stays on the 48 of the course.
            world.SetRigidBodyPosition(ball, new(x, 0.53, 3.1));
            world.SetRigidBodyLinearVelocity(ball, new(0.1, 0, 10));
            for (var step = 0; step < 100; step++)
            {
                // Applied again before each step, about 0.49 downwards each time, to act as
                // gravity on the ball.
                world.ApplyExternalForceToRigidBody(ball, new(0, -14.7 * Step, 0), Vector3.zero);
                world.DoPhysicsSimulate(Step);
            }
        };
    }

    static Action Plumb()
    {
        var world = Course();
        return () =>
        {
            // The 100 vertical segments start at y = 10, go down 1,000 units and lie 0.4 apart,
            // from x = 0 to 39.6, so all of them are above the tiles. The three variables are
            // reused as outputs.
            double t = 0;
            Vector3 point = default, normal = default;
            for (var i = 0; i < 100; i++)
                world.DetectSegment(0, new(i * 0.4, 10, 7.3), new(i * 0.4, -990, 7.3), ref t, ref point, ref normal);
        };
    }
}
