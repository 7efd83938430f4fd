/*
 * Checks the collision primitives on their own, without a physics world: contact manifolds, the
 * triangle mesh with its edges and cells, and the intersection and overlap tests. Manifold, Add
 * and Mesh build small inputs, and the expected numbers follow from simple geometry. The moving
 * tests write the time of the hit through a ref parameter, as a fraction of the displacement they
 * are given, and return whether there was one. No state is shared, as each test builds its own
 * objects.
 */
using kx.core.math;
using kx.physics.baselevel.collision;

namespace Zarvo.Tests.simulation;

public class CollisionTests
{
    /// <summary>
    /// Create has to come before the first point. The results of Add are dropped here, so a refused
    /// point shows only in the finished manifold; without arguments the manifold is empty, like a
    /// pass without contact.
    /// </summary>
    static ContactManifold Manifold(params (Vector3 normal, double t)[] points)
    {
        ContactManifold manifold = new();
        manifold.Create();
        foreach (var (normal, t) in points) Add(manifold, normal, t);
        return manifold;
    }

    /// <summary>
    /// Normalizes its own copy of the normal, so callers may pass any direction that is not zero,
    /// such as (0.05, 1, 0).
    /// </summary>
    static bool Add(ContactManifold manifold, Vector3 normal, double t, Vector3 point = default, double distance = 0.5)
    {
        normal.Normalize();
        return manifold.AddContactPoint(null, null, 1, default, point, normal, t, distance, 0);
    }

    [Fact]
    public void A_manifold_keeps_the_earliest_point_of_each_direction()
    {
        var manifold = Manifold((Vector3.up, 0.5), (Vector3.right, 0.2));
        // The tilted normal is about 3° off straight up and counts as the same direction. At 0.6
        // it loses to the stored 0.5; at an equal 0.5 it takes the place of the older point.
        Assert.False(Add(manifold, new(0.05, 1, 0), 0.6));
        Assert.True(Add(manifold, new(0.05, 1, 0), 0.5));
        Assert.True(Add(manifold, Vector3.front, 0.2));
        // Points are sorted by time, and equal times keep the order of arrival: right, then front,
        // both at 0.2.
        Assert.Equal([0.2, 0.2, 0.5], manifold.contact_t[..manifold.contact_point_count]);
        Assert.Equal((1.0, 1.0), (manifold.contact_normals[0].x, manifold.contact_normals[1].z));
        // Straight up has x = 0, so this shows that the tilted normal has replaced it.
        Assert.NotEqual(0, manifold.contact_normals[2].x);
    }

    [Fact]
    public void A_fifth_point_leaves_the_four_that_span_most()
    {
        ContactManifold manifold = new();
        manifold.Create();
        // All five normals differ, so no point replaces another by its direction. Four points are
        // the corners of a square with sides of 4; the one at (0.1, 0, 0) lies beside the first
        // corner, adds almost no area and is dropped, though the last corner comes later.
        Add(manifold, Vector3.right, 0.1, new(0, 0, 0), 0.4);
        Add(manifold, Vector3.front, 0.2, new(4, 0, 0));
        Add(manifold, -Vector3.right, 0.3, new(4, 0, 4));
        Add(manifold, -Vector3.front, 0.4, new(0.1, 0, 0));
        Add(manifold, Vector3.up, 0.5, new(0, 0, 4));
        Assert.Equal([0.1, 0.2, 0.3, 0.5], manifold.contact_t);
    }

    [Theory]
    [InlineData(1, 0, 0, true), InlineData(0, 1, 0, false), InlineData(0, 0.0005, 0.9999, true), InlineData(0, 0.002, 1, false)]
    public void Upright_surfaces_are_walls(double x, double y, double z, bool expected)
    {
        // The comparison is exact: the smaller value is 1.36 as a float, widened to double. The
        // rows put the limit for a wall between 0.0005 and 0.002 in y.
        Assert.Equal(expected ? 2.0 : 1.3600000143051147, ContactManifold.CalcRestitution(new(x, y, z), out var wall));
        Assert.Equal(expected, wall);
    }

    [Fact]
    public void Contacts_count_on_from_pass_to_pass()
    {
        var floor = Manifold((Vector3.up, 0));
        floor.SetDuration(Manifold());
        Assert.Equal(0, floor.duration);
        var next = Manifold((Vector3.up, 0));
        next.SetDuration(floor);
        Assert.Equal(1, next.duration);
        var wall = Manifold((Vector3.right, 0));
        // A count that went on from here would give 8. The other normal breaks the run, so the
        // wall gets 1.
        next.duration = 7;
        wall.SetDuration(next);
        Assert.Equal(1, wall.duration);
    }

    /// <summary>
    /// The lengths count single numbers, not vertices or triangles: three coordinates make a vertex
    /// and three indices a triangle.
    /// </summary>
    static LargeTriangleAABBMesh Mesh(double[] vertices, ushort[] triangles, bool grid = true, int[]? attributes = null)
    {
        LargeTriangleAABBMesh mesh = new();
        Assert.True(mesh.CreateLargeTriangleAABBMesh(vertices, vertices.Length, triangles, triangles.Length, attributes, Matrix44.identity, grid));
        return mesh;
    }

    [Fact]
    public void Seams_inside_a_plane_are_flat_until_the_mesh_moves()
    {
        // A square of two triangles, one triangle that stands on its right side, and one without an area.
        var mesh = Mesh([0, 0, 0, 0, 0, 2, 2, 0, 2, 2, 0, 0, 2, 2, 1], [0, 1, 2, 0, 2, 3, 3, 2, 4, 1, 1, 2], attributes: [9]);
        // Four triangles go in, but (1, 1, 2) names a vertex twice, has no area and is left out.
        // The single attribute 9 then serves all that remain.
        Assert.Equal(3, mesh.triangle_count);
        Assert.Equal([9, 9, 9], mesh.attributes[..3]);
        // Edge 2 of the first triangle and edge 0 of the second are the diagonal from vertex 0 to
        // 2, with the same plane on both sides. Edge 1 of the second borders the standing
        // triangle.
        Assert.Equal(Edge.Types.Flat, mesh.triangles[0].edge2.type);
        Assert.Equal(Edge.Types.Flat, mesh.triangles[1].edge0.type);
        Assert.Equal(Edge.Types.Convex, mesh.triangles[1].edge1.type);
        // The triangle lies at y = 0, so its box is widened by 1 downwards and upwards.
        Assert.Equal((-1.0, 1.0), (mesh.triangles[0].min.y, mesh.triangles[0].max.y));
        // Even an identity matrix resets the edge types, so Flat holds only until this call.
        mesh.UpdateWorld(Matrix44.identity);
        Assert.Equal(Edge.Types.Convex, mesh.triangles[0].edge2.type);
    }

    [Fact]
    public void Triangles_lie_in_cells()
    {
        double[] corner = [12.5, 0, 0.5, 12.5, 0, 1.5, 13.5, 0, 0.5];
        var mesh = Mesh(corner, [0, 1, 2]);
        // The indices fit cells 2 wide with 50 of them along z: z = 13 lies in cell 6, and x = 13
        // gives 6 * 50 = 300.
        Assert.Equal(6, mesh.GetAABBIndex(1, 0, 13));
        Assert.Equal(300, mesh.GetAABBIndex(13, 0, 1));
        Assert.Equal(-1, mesh.GetAABBIndex(3, 0, -0.1));
        // The result tells whether the place is in the grid, the out value whether its cell holds
        // triangles. A height of 50 makes no difference.
        Assert.True(mesh.IsExistTriangles(new(13, 50, 1), out var exist) && exist);
        Assert.True(mesh.IsExistTriangles(new(1, 0, 13), out exist) && !exist);
        // 50 * 50 cells end at index 2499.
        Assert.False(mesh.GetTriangleList(2500, out _));

        mesh = Mesh(corner, [0, 1, 2], grid: false);
        Assert.Equal(0, mesh.GetAABBIndex(13, 0, 1));
        Assert.True(mesh.GetTriangleList(0, out var all) && all.Count == 1);
    }

    [Theory]
    [InlineData(0, 0, 5, 0, 0, -10, 0.4)]
    [InlineData(0, 0, 1, 0, 0, -1, 0.0)]
    [InlineData(0, 0, 0.5, 0, 0, 5, null)]
    [InlineData(0, 0, 5, 0, 0, -3, null)]
    [InlineData(2, 0, 5, 0, 0, -10, null)]
    public void A_segment_enters_a_sphere_from_outside(double x, double y, double z, double dx, double dy, double dz, double? expected)
    {
        double t = 0;
        Vector3 point = default;
        // From z = 5 with a way of −10 the surface at z = 1 is reached after 4 of 10, so t is 0.4.
        // A start inside is no hit, and after a miss t keeps its 0.
        Assert.Equal(expected != null, IntersectRaySphere.Detect(new(x, y, z), new(dx, dy, dz), Vector3.zero, 1, ref t, ref point));
        Assert.Equal(expected ?? 0, t, 1e-7);
    }

    [Theory]
    [InlineData(3, 1, 0, -4, 0, 0, 0.5)] // from the side
    [InlineData(0.5, 1, 0, 0, 0.5, 0, 0.0)] // inside, along the axis
    [InlineData(0.5, -1, 0, 0, 4, 0, 0.25)] // through the cap, along the axis
    [InlineData(3, -0.5, 0, -4, 0, 0, null)] // below the cap
    [InlineData(1.5, 1, 0, 0, 0.5, 0, null)] // beside it
    public void A_segment_meets_a_cylinder(double x, double y, double z, double dx, double dy, double dz, double? expected)
    {
        double t = 0;
        Vector3 start = new(x, y, z);
        // Takes both end points, not a start and a displacement. From x = 3 to −1 the side at x =
        // 1 comes after 2 of 4, so t is 0.5.
        Assert.Equal(expected != null, IntersectLineCylinder.Detect(start, start + new Vector3(dx, dy, dz), Vector3.zero, new(0, 2, 0), 1, ref t));
        if (expected != null) Assert.Equal(expected.Value, t, 1e-6);
    }

    [Theory]
    [InlineData(5, -10, 0.5, 2)]
    [InlineData(-5, 10, 0.5, -2)]
    [InlineData(5, -4, null, 0)]
    public void A_segment_meets_a_triangle_from_either_side(double y, double dy, double? expected, double normal_y)
    {
        Triangle triangle = default;
        triangle.SetVertices(new(0, 0, 0), new(0, 0, 2), new(1, 0, 0), Matrix44.identity);
        double t = 0;
        Vector3 normal = default;
        // The normal keeps the length of the cross product: (0, 0, 2) × (1, 0, 0) is (0, 2, 0). It
        // is turned towards the start, hence −2 from below.
        Assert.Equal(expected != null, IntersectRayTriangle.Intersect(new(0.2, y, 0.3), new(0, dy, 0), triangle, ref t, ref normal));
        Assert.Equal((expected ?? 0, normal_y), (t, normal.y));
    }

    [Fact]
    public void Moving_spheres_meet_within_the_step()
    {
        double t = 0;
        // The gap is 4 less both radii, so 2, and a speed of 4 closes it at 0.5. Spheres that
        // overlap at the start meet at 0 even while they part.
        Assert.True(IntersectSphereSphere.Detect(default, 1, new(4, 0, 0), new(4, 0, 0), 1, default, ref t));
        Assert.Equal(0.5, t);
        Assert.True(IntersectSphereSphere.Detect(default, 1, new(-4, 0, 0), new(1, 0, 0), 1, default, ref t));
        Assert.Equal(0, t);
        Assert.False(IntersectSphereSphere.Detect(default, 1, new(-4, 0, 0), new(4, 0, 0), 1, default, ref t));
    }

    [Fact]
    public void Touching_counts_as_overlap()
    {
        Assert.True(TestSphereSphere.Test(default, 1, new(3, 0, 0), 2));
        Assert.False(TestSphereSphere.Test(default, 1, new(3.001, 0, 0), 2));
        Assert.True(TestSphereAABB.Test(Vector3.zero, Vector3.one, new(2, 0.5, 0.5), 1));
        // The gap is just 1 on x and on y, but the nearest edge is √2 away.
        Assert.False(TestSphereAABB.Test(Vector3.zero, Vector3.one, new(2, 2, 0.5), 1));
        Assert.True(AABBAABB.Test(Vector3.zero, Vector3.one, Vector3.one, new(2)));
        Assert.False(AABBAABB.Test(Vector3.zero, Vector3.one, new(0, 1.1, 0), new(2)));
    }

    [Theory]
    [InlineData(-2, 0.5, 0.5, 1, 0, 0, 2.0, -1)]
    [InlineData(4, 0.5, 0.5, -2, 0, 0, 1.5, 1)]
    [InlineData(-2, 1.5, 0.5, 1, 0, 0, null, 0)]
    [InlineData(0.5, 0.5, 0.5, 1, 0, 0, null, 0)]
    public void A_line_enters_a_box(double x, double y, double z, double dx, double dy, double dz, double? expected, double normal_x)
    {
        double t = 0;
        Vector3 normal = default;
        // The length of the direction is no limit here: the first row enters at t = 2. A start
        // inside the box does not count as entering.
        Assert.Equal(expected != null, Common.IntersectRayAABB(new(x, y, z), new(dx, dy, dz), Vector3.zero, Vector3.one, ref t, ref normal));
        Assert.Equal((expected ?? 0, normal_x), (t, normal.x));
    }
}
