/*
 * Checks the way from a level to a document and its file, and back to a level. Course makes the
 * levels, CreateDocument takes their content, and Exporter turns it into bytes; LoadWithBinary and
 * CreateLevelWithDocument go the other way. Two levels count as equal when their triangles agree
 * as text and their saved files agree byte by byte. The last two tests start from documents
 * written by hand, to show what loading changes or leaves out.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.level.file;
using dna.tessarunvald.level;
using Zarvo.Content;
using Document = dna.tessarunvald.level.Document;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.level;

public class DocumentTests : WithLevels
{
    [Fact]
    public void The_first_hole_is_the_same_built_by_hand_and_by_the_level_system()
    {
        // Three by nine lands of height 5. Their tops have 54 triangles, and the 24 outer sides
        // have 10 each, which makes the 294 expected below.
        var level = Course.With([.. from z in Enumerable.Range(20, 9) from x in Enumerable.Range(23, 3) select (x, z, 5)]);
        Assert.True(level.AddTarget(new(24, 1, 21), ShapeTypes.Unknown, Directions.North, 0, -1, 0, Course.Ring, default));
        Assert.True(level.AddTarget(new(24, 1, 24), ShapeTypes.Unknown, Directions.North, 0, -1, 0, Course.Ring, default));
        Assert.True(level.AddTarget(new(24, 1, 27), ShapeTypes.Unknown, Directions.North, 0, -1, 0, Course.Ring, TargetAttributes.Goal));
        level.Update();
        Assert.True(level.CreateDocument(out var document));

        Assert.Equal((294, 770, 112), Course.Count(level));
        level.GetCollisionTriangles(out var built, out _);
        var expected = TestHole.Triangles();
        // A tile without triangles may be null, empty or beyond the end of the expected lists;
        // these count as the same.
        for (var i = 0; i < built!.Length; i++)
            Assert.Equal(expected.ElementAtOrDefault(i) ?? [], built[i] ?? []);

        // The collision file takes 172 bytes and 77 more for each of the 294 triangles: 172 +
        // 22638 = 22810.
        Assert.Equal(22810, document!.mesh.land_collision!.Length);
        // Tiles are 2 wide and 0.5 high. Point (24, 1, 21) therefore lies at x 48 and z 42, and
        // its y of 3 is one layer above the ground at 2.5.
        Assert.Equal([(48f, 3f, 42f), (48, 3, 48), (48, 3, 54)],
            document.targets!.Select(target => (target.world_x, target.world_y, target.world_z)));
        // The drawn mesh is replaced by one of a fixed size, so that the length of the file can be
        // compared with that of the hole made by hand.
        document.mesh.land_mesh = new byte[38];
        Assert.True(new Exporter().DocumentToBinary(document, out var file));
        Assert.Equal(23678, file!.Length);
    }

    [Fact]
    public void A_course_loads_as_it_was_saved()
    {
        // Heights change between 5 and 6 from column to column, so that the course has steps as
        // well as flat ground.
        var level = Course.With([.. from z in Enumerable.Range(20, 8) from x in Enumerable.Range(20, 8) select (x, z, 5 + x % 2)]);
        level.AddLand(new(28, 0, 22), ShapeTypes.Slope, Directions.East, 3, 5);
        Assert.True(level.AddObstacle(new(22, 0, 22), Directions.East, -1, 0, 2, Course.Ramp));
        Assert.True(level.AddObstacle(new(25, 0, 25), Directions.South, -1, 45, 1, Course.Stone));
        Assert.True(level.AddObstacle(new(25, 0, 25), Directions.South, -1, 0, 1, Course.Stone));
        // An obstacle that was raised, and a second one below it.
        Assert.True(level.AddObstacle(new(26, 3, 21), Directions.North, -1, 0, 1, Course.Stone));
        Assert.True(level.AddObstacle(new(26, 0, 21), Directions.North, -1, 0, 1, Course.Stone));
        Assert.True(level.AddBumper(TilePoint.zero, 2, [new(42, 3, 42), new(42, 3, 43)], new Segment[1], out _));
        Assert.True(level.AddWay(new TilePoint(21, 0, 22), out _));
        // Both directions are 89.7 degrees, but they are stored differently: the default ball's
        // angle is rounded to 90, while the shot's is cut to 89.
        level.SetFirstDefaultBallTransform(new(Math.Sin(89.7 / 180 * Math.PI), 0, Math.Cos(89.7 / 180 * Math.PI)));
        level.SetFirstShootBallTransform(new(Math.Sin(89.7 / 180 * Math.PI), 0, Math.Cos(89.7 / 180 * Math.PI)), 7, -3, 4);
        level.SetExampleReplay([1, 2]);
        level.Update();
        Assert.True(level.CreateDocument(out var document));
        Assert.Equal((90, 89, -3), (document!.shoot_simulate.first_default_ball_angle, document.shoot_simulate.first_shoot_ball_angle,
            document.shoot_simulate.first_shoot_ball_vertical_spin));
        new Exporter().DocumentToBinary(document, out var file);

        // The level is loaded either at once, or as the last step of the start.
        var loaded = Course.Create();
        // The default levels are still requested when the file is loaded. The triangles below show
        // that none of them end up in the loaded course.
        loaded.RequestCreateDefaultLevels();
        Assert.True(loaded.LoadWithBinary(file));
        foreach (var copy in (Level[])[loaded, Course.Create(prepare: waiting => waiting.LoadWithBinary(file))])
        {
            Assert.Equal(Course.Triangles(level), Course.Triangles(copy));
            Assert.True(copy.CreateDocument(out var again));
            new Exporter().DocumentToBinary(again, out var saved);
            // Saving the copy again must give the same bytes, which also covers what the triangles
            // don't show, such as targets, bumpers, ways and ball angles.
            Assert.Equal(Convert.ToHexString(file!), Convert.ToHexString(saved!));
        }
        Assert.False(loaded.LoadWithBinary(null));
        Assert.False(loaded.LoadWithBinary(file![..^3]));
    }

    [Fact]
    public void Low_courses_are_lifted_before_anything_stands_on_them()
    {
        var document = new Document
        {
            land_count = 2, lands = [Land(20, 3), Land(21, 4)],
            obstacle_count = 1, obstacles = [new() { point_x = 20, point_z = 20, obstacle_id = Course.Block, stage_scale = 1 }],
        };
        var level = Course.Create();
        Assert.True(level.CreateLevelWithDocument(document));
        level.GetExistLands(out _, out var lands);
        // Both lands rise by 2, so the lower one reaches 5 and the step between them stays.
        Assert.Equal([5, 6], lands!.Select(land => land.height));
        Assert.True(level.GetGroundTransform(new(40, 0, 40), out var top, out _, out _));
        // The land of height 5 ends at 2.5 and the block on it adds 1. Had the block been placed
        // before the lift, it would not stand on the ground.
        Assert.Equal(3.5, top.y);

        static DocumentLand Land(int x, int height) => new() { point_x = x, point_z = 20, height = height, top_shape_type = 2, top_shape_step = 1 };
    }

    [Fact]
    public void What_does_not_fit_is_left_out()
    {
        var level = Course.Create();
        // The call succeeds although the content is unusable: the land is at the edge of the grid,
        // three targets are announced for an array of two, and the points lie far outside. Of all
        // this only the conveyor is kept.
        Assert.True(level.CreateLevelWithDocument(new()
        {
            land_count = 1, lands = [new() { point_x = 0, height = 5, top_shape_type = 2, top_shape_step = 1 }],
            target_count = 3, targets = new DocumentTarget[2],
            bumper_count = 1, bumpers = [new() { point_count = 1, points = [new(-9, 0, 999)], segments = [] }],
            conveyor_count = 1, conveyors = [new() { point_count = 1, points = [new(-9, 0, 999)], segments = [] }],
        }));
        Assert.True(level.GetExistLands(out var lands, out _) && level.GetExistTargets(out var targets, out _) && lands + targets == 0);
        Assert.True(level.GetExistBumpers(out var bumpers, out _) && level.GetExistConveyors(out var conveyors, out _)
            && (bumpers, conveyors) == (0, 1));
        Assert.False(level.CreateDocument(out _)); // nothing to stand on
    }
}
