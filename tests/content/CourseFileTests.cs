/*
 * Compares course files with what the course programs build. Collision takes a file through the
 * level system's importers down to its triangles, so one test compares geometry, while the other
 * compares shipped files byte for byte.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using Zarvo.Content;

namespace Zarvo.Tests.content;

public class CourseFileTests
{
    static List<Triangle> Collision(byte[] file)
    {
        Assert.True(new Importer().ImportWithBinary(file, out var document));
        Assert.True(new CollisionImporter().CreateTriangleList(document!.mesh.land_collision, out var triangles));
        return triangles!;
    }

    [Fact]
    public void The_level_system_builds_the_triangles_that_were_written_out_by_hand()
    {
        var file = TestHole.Make();
        // This length and the 294 triangles pin the reference, so two empty results can't pass as
        // equal.
        Assert.Equal(23678, file.Length);
        var expected = Collision(file);
        Assert.Equal(294, expected.Count);
        Assert.Equal(expected, Collision(CourseFiles.Make(TestHole.Build)));
    }

    public static TheoryData<string> Names => [.. Courses.All.Select(course => course.Name)];

    [Theory, MemberData(nameof(Names))]
    public void A_shipped_file_is_what_its_program_builds(string name)
    {
        var shipped = CourseFiles.Read(name);
        Assert.True(new Importer().ImportWithBinary(shipped, out var document));
        // The example play comes from the shipped file itself, so a difference there can't fail
        // this test.
        var built = CourseFiles.AddHelp(CourseFiles.Make(Courses.All.Single(course => course.Name == name).Build),
            Solution.Shipped.Where(solution => solution.Course == name), document!.replay.example);
        Assert.True(shipped.AsSpan().SequenceEqual(built), $"Run tools/courses: {name} has changed.");
    }
}
