/*
 * Checks that Exporter and Importer agree on the file of a course, without any level system. Write
 * and Read wrap the two and insist on success. Course builds a small valid document, which is sent
 * through a file and compared, or spoiled in one place and must then be refused. A refused file
 * leaves no document behind, not even a partial one.
 */
using com.tessarunvald.level.file;
using dna.tessarunvald.level;
using kx.core.math;
using Document = dna.tessarunvald.level.Document;

namespace Zarvo.Tests.level;

public class FileTests
{
    static byte[] Write(Document document)
    {
        Assert.True(new Exporter().DocumentToBinary(document, out var binary));
        return binary!;
    }

    static Document Read(byte[] binary)
    {
        Assert.True(new Importer().ImportWithBinary(binary, out var document));
        return document!;
    }

    /// <summary>
    /// Each call makes a new document, so a test can change its own and still compare with an
    /// untouched one. The bumper has segments and the way has none; the second obstacle has values,
    /// such as direction 255, that differ from the first one's.
    /// </summary>
    static Document Course() => new()
    {
        land_count = 1, lands = [new() { top_shape_type = 2, top_shape_step = 1, height = 2, point_x = 3, point_z = 5 }],
        obstacle_count = 2, obstacles = [new() { point_x = 1, point_z = 2, up_y = 1, obstacle_id = 7 },
            new() { point_x = 4, point_z = 6, direction = 255, world_y = 2.5f }],
        target_count = 1, targets = [new() { target_id = 9, point_y = 1, attribute = TargetAttributes.Goal }],
        bumper_count = 1, bumpers = [new()
        {
            point_count = 3, points = [new(1, 2, 3), new(4, 5, 6), new(7, 8, 9)],
            segment_count = 2, segments = [new(new(1, 0, 3), new(4, 0, 6)), new(new(4, 0, 6), new(7, 0, 9))],
        }],
        way_count = 1, ways = [new() { point_count = 1, points = [new(0.1, 0, 0)] }],
        mesh = new() { land_mesh = [], land_collision = [1, 2, 3] },
        shoot_simulate = new() { first_default_ball_angle = 90, first_shoot_ball_ability_id = 0xFFFFFFFF, first_shoot_ball_vertical_spin = -3 },
        replay = new() { example = [] },
    };

    [Fact]
    public void An_empty_course_takes_74_bytes_and_comes_back_with_empty_arrays()
    {
        var binary = Write(new());
        // Even without content the file has a fixed frame, and the missing arrays come back empty
        // rather than null. The missing land_mesh stays null.
        Assert.Equal(74, binary.Length);
        var document = Read(binary);
        Assert.Equal(Document.Formats.Current, document.format);
        Assert.Empty(document.lands!);
        Assert.Empty(document.ways!);
        Assert.Null(document.mesh.land_mesh);
    }

    [Fact]
    public void A_course_survives_its_file()
    {
        var binary = Write(Course());
        // The x of both obstacles comes first, then their y, then their z.
        Assert.Contains("0102" + "06000000" + "010000000400000000000000000000000200000006000000", Convert.ToHexString(binary));

        var course = Read(binary);
        Assert.Equal(Course().lands!, course.lands!);
        Assert.Equal(Course().obstacles!, course.obstacles!);
        Assert.Equal(Course().targets!, course.targets!);
        Assert.Equal(Course().shoot_simulate, course.shoot_simulate);
        Assert.Equal(Course().bumpers![0].points!, course.bumpers![0].points!);
        Assert.Equal(Course().bumpers![0].segments!, course.bumpers[0].segments!);
        // Coordinates are stored as floats, so the 0.1 of the way returns as 0.1f.
        Assert.Equal((2, 0.1f), (course.bumpers[0].segment_count, course.ways![0].points![0].x));
        Assert.Equal((1, 0), (course.ways[0].point_count, course.ways[0].segment_count));
        // An empty land_mesh comes back empty, unlike the empty replay example, which comes back
        // as null.
        Assert.Empty(course.mesh.land_mesh!);
        Assert.Equal([1, 2, 3], course.mesh.land_collision!);
        Assert.Null(course.replay.example);
    }

    /// <summary>
    /// Each entry spoils one thing in a document that is otherwise valid, so a refusal can only
    /// come from that. The counts no longer fit their arrays, or a value is outside its range or
    /// not finite.
    /// </summary>
    public static TheoryData<string, Action<Document>> Forgeries => new()
    {
        { "more lands than rows", document => document.land_count = 2 },
        { "a negative count", document => document.target_count = -1 },
        { "a bumper too few", document => document.bumper_count = 2 },
        { "an unknown shape", document => document.lands![0].top_shape_type = 10 },
        { "a land facing up", document => document.lands![0].top_shape_direction = 4 },
        { "a place that is no number", document => document.obstacles![0].world_x = float.NaN },
        { "an endless bumper", document => document.bumpers![0].points![1] = new Vector3(double.PositiveInfinity) },
    };

    [Theory]
    [MemberData(nameof(Forgeries))]
    public void Refuses_a_file_with(string what, Action<Document> forge)
    {
        var course = Course();
        forge(course);
        // Write asserts that the exporter accepts the spoiled document, so it is the importer that
        // has to find the error.
        Assert.False(new Importer().ImportWithBinary(Write(course), out var document), what);
        Assert.Null(document);
    }

    [Fact]
    public void Refuses_cut_and_foreign_files()
    {
        var binary = Write(Course());
        // One missing byte at the end is enough, as is a file that breaks off within its first few
        // bytes.
        Assert.False(new Importer().ImportWithBinary(binary[..^1], out _));
        Assert.False(new Importer().ImportWithBinary(binary[..9], out _));
        Assert.False(new Importer().ImportWithBinary(null, out _));
        // The name of the format starts at byte 6 in UTF-16. MAP at that place is recognized as
        // the legacy format, with nothing else in the data.
        Assert.True(new Importer().GetFormat([0, 0, 0, 0, 0, 0, (byte)'M', 0, (byte)'A', 0, (byte)'P', 0], out var format));
        Assert.Equal(Importer.Formats.Legacy, format);
    }
}
