/*
 * Writes a small land mesh and a small way mesh to binary, reads them back and checks that damaged
 * files are refused. Land and Way produce the bytes from the same six vertices, and the tests then
 * change single bytes or cut the end off. The tests that change bytes rely on fixed offsets, so
 * the exact file lengths are asserted where the bytes are made. LogLines collects what the readers
 * report meanwhile.
 */
using com.tessarunvald.renderer.level;
using Zarvo.Engine;

namespace Zarvo.Tests.render;

public class MeshFileTests
{
    /// <summary>
    /// The values differ from vertex to vertex, so a mixed-up order shows: vertex 3 is (3, 0.3, -3)
    /// and its UV is (1, 0.3).
    /// </summary>
    static readonly Vec3[] Vertices = [.. Enumerable.Range(0, 6).Select(i => new Vec3(i, 0.1f * i, -i))];
    static readonly Vec2[] Uvs = [.. Vertices.Select(v => new Vec2(v.X / 3, v.Y))];
    static readonly Colour[] Colours = [.. Vertices.Select(v => new Colour(v.X / 7, 0.5f, 1))];
    static readonly int[] Triangles = [0, 1, 2, 3, 4, 5];

    static byte[] Land()
    {
        Assert.True(new LandMeshExporter()
            .CreateBinary(1, [Vertices], [Uvs], [Colours], [Triangles], 0, [], [], [], [], out var binary, out var length));
        // A change of the layout that alters the length fails here first, before the offsets used
        // below point at other bytes.
        Assert.Equal((326, 326), (length, binary!.Length));
        return binary;
    }

    static byte[] Way()
    {
        Assert.True(new WayMeshExporter().CreateBinary(Vertices, Uvs, Colours, Triangles, out var binary, out var length));
        Assert.Equal((328, 328), (length, binary!.Length));
        return binary;
    }

    static bool Reads(byte[] land) => new LandMeshImporter().ImportBinary(land, out _, out _, out _, out _, out _, out _, out _, out _, out _, out _);

    [Fact]
    public void The_ground_of_a_course_comes_back_as_it_was()
    {
        Assert.True(new LandMeshImporter().ImportBinary(Land(), out var count, out var vertices, out var uvs, out var colors, out var triangles,
            out var walls, out var wall_vertices, out _, out _, out _));
        // Without walls the reader returns an empty array, not null.
        Assert.Equal((1, 0, 0), (count, walls, wall_vertices!.Length));
        Assert.Equal(Vertices, vertices![0]);
        Assert.Equal(Uvs, uvs![0]);
        Assert.Equal(Colours, colors![0]);
        Assert.Equal(Triangles, triangles![0]);
    }

    [Fact]
    public void Painted_ways_come_back_as_they_were()
    {
        Assert.True(new WayMeshImporter().ImportBinary(Way(), out var count, out var vertices, out var uvs, out var colors, out var triangles));
        Assert.Equal(6, count);
        Assert.Equal(Vertices, vertices);
        Assert.Equal(Uvs, uvs);
        Assert.Equal(Colours, colors);
        Assert.Equal(Triangles, triangles);
    }

    [Fact]
    public void A_missing_strip_is_an_empty_place()
    {
        var binary = Land();
        // Bytes 28 to 31 hold the number of ground strips, lowest byte first. The file now
        // announces two but contains one, so the second place stays null.
        binary[28] = 2;
        Assert.True(new LandMeshImporter()
            .ImportBinary(binary, out var count, out var vertices, out _, out _, out _, out _, out _, out _, out _, out _));
        Assert.Equal(2, count);
        Assert.Null(vertices![1]);
    }

    [Theory]
    [InlineData(27, 0)] // an unknown element
    [InlineData(6, 0)] // another format
    [InlineData(31, 0x7F)] // more strips than bytes
    [InlineData(28, 0)] // a strip too many
    [InlineData(37, 0x7F)] // more vertices than bytes
    [InlineData(34, 5)] // columns of different lengths
    [InlineData(41, 0xFF)] // a coordinate that is no number
    [InlineData(300, 6)] // a triangle without its vertex
    public void Forged_ground_is_refused_as_a_whole(int offset, byte value)
    {
        var binary = Land();
        // Together the two bytes make the upper half of a float 0xFF80. Its exponent is all ones,
        // so the value is not finite.
        if (offset == 41) binary[offset - 1] = 0x80;
        binary[offset] = value;
        using var log = new LogLines();
        Assert.False(new LandMeshImporter()
            .ImportBinary(binary, out var count, out var vertices, out _, out _, out _, out _, out _, out _, out _, out _));
        // After a refusal nothing that was read so far may be handed out.
        Assert.Equal((0, null), (count, vertices));
        if (offset == 27) Assert.Contains("not support:1", Assert.Single(log));
    }

    /// <summary>
    /// A strip may be announced without being present, so the count given once is enough for a
    /// readable file; the same tag twice is refused.
    /// </summary>
    [Theory]
    [InlineData(1, true), InlineData(2, false)]
    public void The_number_of_strips_may_be_given_only_once(int times, bool is_read)
    {
        com.file.BinaryExporter file = new();
        file.Init();
        file.SetHeader(LandMeshExporter.kHeader, LandMeshExporter.kVersion);
        for (var i = 0; i < times; i++) file.AddS32((short)MeshFileTags.GroundCount, 1);
        file.AddS32((short)MeshFileTags.WallCount, 0);
        file.CreateBinary(out var binary);
        using var log = new LogLines();
        Assert.Equal(is_read, Reads(binary));
    }

    [Fact]
    public void Each_file_is_read_by_its_own_reader_and_whole()
    {
        using var log = new LogLines();
        Assert.False(Reads(Way()));
        // A file of the other kind is turned down silently. The log must be checked here, because
        // the cut file below adds its own line.
        Assert.Empty(log);
        Assert.False(Reads(Land()[..^6]));
        Assert.Contains("failed to import binary", Assert.Single(log));
        Assert.False(new WayMeshImporter().ImportBinary(Way()[..^30], out _, out _, out _, out _, out _));
        Assert.False(new WayMeshExporter().CreateBinary(null, Uvs, Colours, Triangles, out _, out _));
    }
}
