/*
 * Builds ground for physics tests and reads how balls move on it. World makes a bare physics world
 * whose slot 0 holds a mesh computed from a height function; Ball adds a ball to it, Fall advances
 * it by one step, and Position, Velocity and Depth read the result. Collision instead lets a
 * callback build a level and returns its collision bytes, which Match loads into the full
 * simulation. Triangles is shared by World and Match.SetGround. The class itself keeps no state:
 * what lasts between calls lives in the World that the caller passes along.
 */
using System.Runtime.InteropServices;
using kx.core.math;
using kx.physics.highlevel;
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using Contact = kx.physics.baselevel.collision.ContactLargeTriangleAABBMesh;
using Level = com.tessarunvald.level.System;
using Mesh = kx.physics.baselevel.collision.LargeTriangleAABBMesh;

namespace Zarvo.Tests.simulation;

/// <summary>Builds a course of 24 × 24 tiles of 2 × 2 units, two triangles each, from the height of every corner.</summary>
static class Ground
{
    const int Tiles = 24;

    /// <summary>
    /// One thirtieth in single precision, widened to double. It is not the double nearest to 1/30,
    /// so writing 1.0 / 30 here would change results in their last digits.
    /// </summary>
    public const double Step = 0.033333335f;

    /// <summary>A world with nothing but the course, in slot 0.</summary>
    public static World World(Func<double, double, double> height, params Triangle[] more)
    {
        World world = new();
        world.CreateWorld(5000, 64, new(15));
        // One triangle is enough to occupy slot 0. The assertion pins that index because
        // RecreateLargeMesh below and Depth both address the mesh by it.
        Assert.Equal(0, world.AddLargeMesh([0, 0, 0, 1, 0, 0, 1, 0, 1], 9, [0, 1, 2], 3, "level", Matrix44.identity));
        var triangles = Triangles(height);
        // The extra triangles are flattened among themselves, before they join the list, so no
        // edge between them and the course is passed to Flatten.
        triangles.AddRange(Flatten([.. more], 1, 2, 3));
        Assert.True(world.RecreateLargeMesh(0, triangles.Count, [null, triangles], Matrix44.identity));
        return world;
    }

    /// <summary>Builds a course, and returns the collision data that its file would hold.</summary>
    public static byte[] Collision(Action<Level> build)
    {
        var level = Tests.level.Course.Create();
        build(level);
        level.Update();
        level.CreateDocument(out var document);
        return document!.mesh.land_collision!;
    }

    /// <summary>Builds four lanes of flat ground, five tiles wide. Across each lies one row of a shape, facing another direction.</summary>
    public static void Lanes(Level level, ShapeTypes type, int step)
    {
        // Lane n covers x from 1 + 6n to 5 + 6n, so lane 1 is 7 to 11 and the column at 12 stays
        // empty between it and lane 2. The shape lies at z = 6, with five flat tiles before it and
        // eight behind it.
        Directions[] sides = [Directions.North, Directions.East, Directions.South, Directions.West];
        for (var lane = 0; lane < 4; lane++)
            for (var x = 0; x < 5; x++)
                for (var z = 1; z <= 14; z++)
                    Assert.True(z == 6
                        ? level.AddLand(new(1 + lane * 6 + x, 0, z), type, sides[lane], step, 3)
                        : level.AddLand(new(1 + lane * 6 + x, 0, z), ShapeTypes.Flat, Directions.North, 1, 3));
    }

    /// <summary>
    /// Takes height in world units, not in tile indices: corner (3, 4) asks for height(6, 8). The
    /// course spans 0 to 48 on both axes.
    /// </summary>
    public static List<Triangle> Triangles(Func<double, double, double> height)
    {
        List<Triangle> triangles = [];
        for (var i = 0; i < Tiles; i++)
            for (var j = 0; j < Tiles; j++)
            {
                Vector3 a = Corner(i, j), b = Corner(i, j + 1), c = Corner(i + 1, j + 1), d = Corner(i + 1, j);
                // Both halves share the diagonal from a to c and have the same winding, for which
                // (p1 - p0) × (p2 - p0) points upwards. Swapping two corners would turn a triangle
                // over.
                triangles.Add(Make(a, b, c));
                triangles.Add(Make(a, c, d));
            }
        // Tiles follow each other along z, two triangles per tile. The halves of a tile are 1
        // apart, neighbours along z share an edge at distance 3, and neighbours along x at 2 × 24
        // - 1 = 47. The other distances pair triangles that only touch at a corner. A change to
        // the loops or to the order of the halves changes these numbers.
        return Flatten(triangles, 1, 2, 3, 2 * Tiles - 1, 2 * Tiles, 2 * Tiles + 1);

        Vector3 Corner(int i, int j) => new(i * 2, height(i * 2, j * 2), j * 2);
    }

    /// <summary>Marks the edges between two triangles of one plane as flat. Neighbours are these distances apart in the list.</summary>
    static List<Triangle> Flatten(List<Triangle> triangles, params ReadOnlySpan<int> distances)
    {
        // The span refers to the list's own storage, so the edges are changed in place. The list
        // must not grow while it is in use.
        var all = CollectionsMarshal.AsSpan(triangles);
        for (var i = 0; i < all.Length; i++)
            foreach (var distance in distances)
                if (i + distance < all.Length)
                    Triangle.CalcTriangleToTriangle(ref all[i], ref all[i + distance], false, Triangle.Edge.Types.Flat, out _);
        return triangles;
    }

    public static Triangle Make(Vector3 p0, Vector3 p1, Vector3 p2, int userdata = 1)
    {
        Triangle triangle = new()
        {
            p0 = p0, p1 = p1, p2 = p2, userdata = userdata,
            edge0 = new(Triangle.Edge.Types.Convex, 0, 1),
            edge1 = new(Triangle.Edge.Types.Convex, 1, 2),
            edge2 = new(Triangle.Edge.Types.Convex, 2, 0),
        };
        // Needs the three corners, so it comes after the initializer.
        triangle.CalcNormal();
        return triangle;
    }

    /// <summary>A wall across the course that faces towards small z. It consists of pieces as wide as a tile.</summary>
    public static Triangle[] Wall(double z, double height) =>
    [
        .. from i in Enumerable.Range(0, Tiles)
        let x = i * 2
        from triangle in (Triangle[])
        [
            Make(new(x, 0, z), new(x, height, z), new(x + 2, height, z), 2),
            Make(new(x, 0, z), new(x + 2, height, z), new(x + 2, 0, z), 2),
        ]
        select triangle,
    ];

    public static int Ball(World world, Vector3 position, Vector3 velocity, double radius = 0.5)
    {
        var id = world.AddSphereShape(radius, position);
        world.SetRigidBodyLinearVelocity(id, velocity);
        return id;
    }

    /// <summary>
    /// Gravity acts only through this call, already multiplied by the step: 14.7 × 0.0333 is about
    /// 0.49 downwards. The call also advances the whole world, so with two balls it moves both but
    /// pulls only the given one.
    /// </summary>
    public static void Fall(World world, int id, double gravity = 14.7)
    {
        world.ApplyExternalForceToRigidBody(id, new(0, -gravity * Step, 0), Vector3.zero);
        world.DoPhysicsSimulate(Step);
    }

    public static Vector3 Position(World world, int id)
    {
        world.GetRigidBodyPosition(id, out var position);
        return position;
    }

    public static Vector3 Velocity(World world, int id)
    {
        world.GetRigidBodyLinearVelocity(id, out var velocity);
        return velocity;
    }

    /// <summary>How deep a ball is inside the course.</summary>
    public static double Depth(World world, int id, double radius)
    {
        var mesh = (Mesh)world.Shapes[0]!;
        var place = Position(world, id);
        // Starting at the radius makes the result 0 when nothing is closer. A centre 0.45 away
        // from the ground gives 0.05 for a radius of 0.5. The distance has no sign, so the result
        // cannot exceed the radius.
        var nearest = radius;
        foreach (ref readonly var triangle in mesh.triangles.AsSpan(0, mesh.triangle_count))
        {
            if (!Contact.TestAABB(triangle.min, triangle.max, place)) continue;
            double t = 0;
            Vector3 point = default;
            Contact.ClosestPointPlane(place, triangle, ref point);
            if (Contact.PointInTriangle(triangle.p0, triangle.p1, triangle.p2, triangle.n, point))
                nearest = Math.Min(nearest, Vector3.Distance(place, point));
            // The nearest point of the plane may lie outside the triangle, as at a ridge, and then
            // an edge is what the ball touches. The distance found so far is handed over as the
            // bound.
            foreach (var edge in new[] { triangle.edge0, triangle.edge1, triangle.edge2 })
                if (Contact.SegmentSqrDistance(edge.from, edge.to, place, nearest, ref t, ref point)) nearest = Vector3.Distance(place, point);
        }
        return radius - nearest;
    }
}
