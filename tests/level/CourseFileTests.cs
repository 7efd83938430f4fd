/*
 * Compares course files as a whole: the triangles written out by hand in TestHole against those
 * the level system builds, and the shipped files against what their programs make now.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using Zarvo.Content;

namespace Zarvo.Tests.level;

public class CourseFileTests
{
    /// <summary>
    /// The triangles lie in a file within the file: the course is imported first, then its
    /// land_collision.
    /// </summary>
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
        Assert.Equal(23678, file.Length);
        var expected = Collision(file);
        Assert.Equal(294, expected.Count);
        // Both the values and the order of the triangles must agree.
        Assert.Equal(expected, Collision(CourseFiles.Make(TestHole.Build)));
    }

    [Fact]
    public void Shipped_files_are_what_their_programs_build()
    {
        // The comparison is byte by byte, so any change in what a course builds or how it is
        // written shows up here until the files are written again.
        foreach (var (name, build) in Courses.All)
            Assert.True(CourseFiles.Read(name).AsSpan().SequenceEqual(CourseFiles.Make(build)), $"Run content/levels/write.cs: {name} has changed.");
    }
}
