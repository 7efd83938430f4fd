/*
 * Checks the way of collision triangles from lists by tile into a binary file and back, and the
 * store that rays are tested against. Write turns lists into bytes with CollisionExporter, and
 * CollisionImporter must return the same triangles or refuse the data. The TileMesh tests use no
 * file: they add triangles to numbered tiles and then send rays at them. Floor, a triangle at
 * height 0 that faces up, is the common sample.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using kx.core.math;

namespace Zarvo.Tests.level;

public class CollisionTests
{
    static readonly Triangle Floor = ShapeTests.Create(new(0, 0, 0), new(0, 0, 1), new(1, 0, 0));

    /// <summary>
    /// One list stands for one tile and may be null or empty. The length that is reported must be
    /// the length of the array.
    /// </summary>
    static byte[] Write(params List<Triangle>?[] lists)
    {
        Assert.True(new CollisionExporter().CreateBinary(lists, 1, out var binary, out var length));
        Assert.Equal(length, binary!.Length);
        return binary;
    }

    [Fact]
    public void Writes_one_column_for_each_field()
    {
        var triangle = Floor with
        {
            edge0 = new(Triangle.Edge.Types.Convex, 0, 1),
            edge1 = new(Triangle.Edge.Types.Flat, 1, 2),
            edge2 = new(Triangle.Edge.Types.Concave, 2, 0),
            userdata = 258,
        };
        const string zero = "0100000000000000", one = "010000000000803F";
        string[] edges = ["01", "00", "01", "00", "01", "02", "02", "02", "00"];
        // The file starts with its length, 0xF9 or 249 bytes, and after two zero bytes comes its
        // name in UTF-16. Then follow the columns: a tag of two bytes and counted arrays, low byte
        // first, so that userdata 258 becomes 02010000. A vector column holds three arrays, for x,
        // y and z, with a count before each.
        Assert.Equal(
            "F9000000" + "0000" + "4C004500560045004C005F0043004F004C004C004900530049004F004E00"
            + "0000" + zero + zero + zero + "0100" + zero + zero + one + "0200" + one + zero
                + zero + "0300" + zero + one + zero + "0400" + zero + one + zero
            + "0500" + zero + string.Concat(edges.Select((value, i) => $"{6 + i:X2}00" + "01000000" + value)) + "0F00" + "01000000" + "02010000",
            Convert.ToHexString(Write([triangle])));
    }

    [Fact]
    public void Reads_the_triangles_of_all_tiles_in_order()
    {
        var binary = Write(null, [], [Floor with { userdata = 1 }, Floor with { userdata = 2 }], null, [Floor with { userdata = 3, d = 0.1 }]);
        // Names, tags and counts take 172 bytes and a triangle 77, so three triangles make 172 +
        // 231 = 403.
        Assert.Equal(403, binary.Length);
        var importer = new CollisionImporter();
        // The second round shows that an importer can be used again without keeping triangles of
        // the first.
        for (var i = 0; i < 2; i++)
        {
            Assert.True(importer.CreateTriangleList(binary, out var triangles));
            Assert.Equal([1, 2, 3], triangles!.Select(triangle => triangle.userdata));
            // d is stored as a float, so 0.1 comes back as 0.1f.
            Assert.Equal((0.1f, 1), (triangles![2].d, triangles[2].p2.x));
        }
        Assert.False(importer.CreateTriangleList(binary[..^10], out _));
        // Lists without a single triangle give no file.
        Assert.False(new CollisionExporter().CreateBinary([null, []], 1, out _, out _));
        Assert.False(new CollisionExporter().CreateBinary([[Floor]], 0, out _, out _));
    }

    [Fact]
    public void The_first_column_tells_how_many_triangles_there_are()
    {
        // Column 0 gets its own length. If it is the shorter one, the surplus of the others is
        // ignored; if it is the longer one, values are missing and the import fails.
        byte[] With(int corners, int others) => Container.Of("LEVEL_COLLISION", file =>
        {
            for (short tag = 0; tag < 5; tag++) file.AddVector3Array(tag, new Vector3[tag == 0 ? corners : others]);
            file.AddFloatArray(5, new float[others]);
            for (short tag = 6; tag < 15; tag++) file.AddByteArray(tag, new byte[others]);
            file.AddS32Array(15, new int[others]);
        });
        Assert.True(new CollisionImporter().CreateTriangleList(With(1, 2), out var triangles));
        Assert.Single(triangles!);
        Assert.False(new CollisionImporter().CreateTriangleList(With(2, 1), out _));
    }

    /// <summary>
    /// The columns begin at byte 36. Five vector columns of 26 bytes and a float column of 10 put
    /// tag 6 at 176; the byte columns take 7 each, so tag 8 is at 190 and tag 15 at 239. Adding 6
    /// skips the tag and count and reaches the value.
    /// </summary>
    [Theory]
    [InlineData(176 + 6, 3)] // an edge class that doesn't exist
    [InlineData(190 + 6, 3)] // a point that a triangle doesn't have
    [InlineData(36 + 2 + 7, 0xFF)] // a coordinate that isn't a number
    [InlineData(36 + 2 + 3, 0x7F)] // more values than bytes
    [InlineData(239, 16)] // an unknown column
    [InlineData(6, 0)] // another format
    public void Refuses_forged_data_as_a_whole(int offset, byte value)
    {
        var binary = Write([Floor]);
        binary[offset] = value;
        // 0xFF in the highest byte alone still makes a finite float. Together with 0x80 below it
        // the value is negative infinity.
        if (offset == 45)
            binary[offset - 1] = 0x80;
        Assert.False(new CollisionImporter().CreateTriangleList(binary, out var triangles));
        Assert.Null(triangles);
    }

    /// <summary>
    /// The second vector is the whole way of the ray, and t is the part of it before the hit: from
    /// height 1 with a fall of 2 that is 0.5. Both ends count, t = 0 and t = 1. The normal faces
    /// the side the ray comes from, and without a hit both results are zero.
    /// </summary>
    [Theory]
    [InlineData(1, -2, 0.5, 1)]
    [InlineData(-1, 2, 0.5, -1)]
    [InlineData(0, -1, 0.0, 1)]
    [InlineData(1, -1, 1.0, 1)]
    [InlineData(1, -0.5, null, 0)]
    [InlineData(1, 0, null, 0)]
    public void Segments_hit_both_sides_of_a_triangle(double height, double fall, double? t, double normal)
    {
        Assert.Equal(t != null, TileMesh.IntersectRayToTriangle(new(0.25, height, 0.25), new(0, fall, 0), Floor, out var variable, out var contact));
        Assert.Equal((t ?? 0, normal), (variable, contact.y));
    }

    [Fact]
    public void The_store_counts_its_triangles_and_finds_the_nearest()
    {
        var mesh = new TileMesh();
        Assert.False(mesh.Initialize(0));
        Assert.True(mesh.Initialize(4));
        Assert.False(mesh.Initialize(4));
        var above = ShapeTests.Create(new(0, 0.5, 0), new(0, 0.5, 1), new(1, 0.5, 0));
        // Four tiles have the indices 0 to 3, so index 4 is refused below.
        Assert.True(mesh.AddTileTriangle(1, Floor));
        Assert.True(mesh.AddTileTriangle(1, above));
        Assert.True(mesh.AddTileTriangle(3, above));
        Assert.False(mesh.AddTileTriangle(4, above));
        Assert.Equal(3, mesh.triangle_count);

        Vector3 start = new(0.25, 1, 0.25), down = new(0, -2, 0);
        Assert.True(mesh.IntersectDetectRayTriangle(1, start, down, out var first, out _));
        Assert.True(mesh.IntersectDetectRayToNearestTriangle(start, down, out var nearest, out var point, out _));
        // Asking tile 1 returns Floor, which was added first, at 0.5, although the other triangle
        // is hit sooner. The search for the nearest finds that one at 0.25, where the ray is at 1
        // - 0.25 * 2 = 0.5.
        Assert.Equal((0.5, 0.25, 0.5), (first, nearest, point.y));

        Assert.True(mesh.RemoveTileTriangles(1));
        Assert.False(mesh.RemoveTileTriangles(1));
        Assert.True(mesh.ExistTileTriangles(1, out var exist));
        Assert.Equal((false, 1), (exist, mesh.triangle_count));
        Assert.True(mesh.Clear());
        Assert.False(mesh.IntersectDetectRayToNearestTriangle(start, down, out _, out _, out var up));
        // Without a hit the normal is still given, and points up.
        Assert.Equal(1, up.y);
        Assert.True(mesh.IsInitialized());
    }

    [Fact]
    public void The_debug_mesh_colours_corners_by_their_edges()
    {
        var mesh = new TileMesh();
        Assert.False(mesh.CreateTriangleMeshes(out _, out _, out _, out _, out _, out _));
        mesh.Initialize(1);
        mesh.AddTileTriangle(0, Floor with { edge2 = new(Triangle.Edge.Types.Flat, 2, 0) });
        Assert.True(mesh.CreateTriangleMeshes(out var vertices, out var count, out var colors, out _, out var indices, out _));
        Assert.Equal((3, 3), (count, vertices!.Length));
        Assert.Equal([0, 1, 2], indices!);
        // The flat edge 2 joins corners 2 and 0, so these two share a colour, while corner 1 lies
        // only on the other edges. Rounding takes away the noise of floats.
        Assert.Equal([(0.8, 0.8, 0.64), (1, 0.64, 0.64), (0.8, 0.8, 0.64)],
            colors!.Select(c => (Math.Round(c.R, 5), Math.Round(c.G, 5), Math.Round(c.B, 5))));
    }
}
