/*
 * Tests chains of points, namely bumpers, conveyors and ways, as they are placed, dragged, moved,
 * turned and removed on a level. Each test builds its own level from Field, edits it through calls
 * that report success, and reads points, slots or events back. Tile coordinates are doubled to get
 * world ones, so tile 11 lies at x 22, and a row of height is 0.5. Segment heights and the way
 * events come from Update, so it has to run before they are checked.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.level;

public class LevelChainTests : WithLevels
{
    /// <summary>
    /// Tiles 10 to 17 both ways. Those up to x 13 are 5 rows high (2.5) and the others 6 rows (3),
    /// so the two heights meet at world x 27, halfway between the tile centres 26 and 28.
    /// </summary>
    static readonly (int, int, int)[] Field = [.. from z in Enumerable.Range(10, 8) from x in Enumerable.Range(10, 8) select (x, z, x < 14 ? 5 : 6)];

    static int AddBumper(Level level, params Vector3[] points)
    {
        // A bumper takes one segment for each point, while the conveyors below take one fewer. A
        // refusal fails here, before its id can be used.
        Assert.True(level.AddBumper(TilePoint.zero, points.Length, points, new Segment[points.Length], out var id));
        return id;
    }

    /// <summary>
    /// The bumper ends at (24, 24), and x and z shift that end. A whole unit along an axis adds one
    /// point: 3.4 gives three more, 0.9 gives none. The shift (2, 2) is 2.83 long and a diagonal
    /// step 1.41, so it adds two.
    /// </summary>
    [Theory]
    [InlineData(3.4, 0, 6)] // on, by whole steps
    [InlineData(-3, 0, 2)] // straight back, by one
    [InlineData(-2, 2, 3)] // back across: nothing
    [InlineData(0, 2, 5)] // aside
    [InlineData(2, 2, 5)] // diagonal steps are longer
    [InlineData(0.9, 0, 3)]
    public void Dragging_the_end_of_a_bumper_adds_and_takes_points(double x, double z, int count)
    {
        var level = Course.With(Field);
        var id = AddBumper(level, new(20, 0, 24), new(22, 0, 24), new(24, 0, 24));
        // This call takes the place to drag to, whereas TranslationBumperPoint in the next test
        // takes an offset.
        Assert.True(level.TranslateBumperPoint(id, Chain.Points.End, new(24 + x, 0, 24 + z)));
        level.GetBumper(id, out var bumper);
        Assert.Equal(count, bumper.point_count);
    }

    [Fact]
    public void One_chain_is_moved_dragged_found_and_taken_out()
    {
        var level = Course.With(Field);
        var other = AddBumper(level, new(22, 0, 28), new(24, 0, 28));
        var id = AddBumper(level, new(22, 0, 24), new(24, 0, 24));
        Assert.True(level.TranslationBumperWithTilePoint(level.bumpers[id], new(1, 0, 0)));
        Assert.True(level.TranslationBumperPoint(id, Chain.Points.End, new(1.5, 0, 0)));
        // The tile step adds 2 to both x values, giving 24 and 26. The drag by 1.5 then holds one
        // whole step, which appends 27.
        var expected = new Bumper { point_count = 3, points = [new(24, 0, 24), new(26, 0, 24), new(27, 0, 24)] };
        Assert.True(level.TryExistBumper(expected, out var exist, out var found) && exist);
        Assert.Equal(id, found);

        Assert.True(level.ExistBackupAndRemoveBumpers(out var count, out var backup));
        // The backup is indexed by the same ids: the untouched bumper still starts at 22, the
        // moved one at 24.
        Assert.Equal((2, 22d), (count, backup![other].points![0].x));
        Assert.True(level.TryExistBumper(expected, out exist, out _) && !exist);
    }

    [Fact]
    public void Conveyors_grow_along_the_axes()
    {
        var level = Course.With(Field);
        Assert.True(level.AddConveyor(new TilePoint(11, 0, 12), out var id));
        Assert.True(level.TranslateConveyorPoint(id, Chain.Points.End, new(24, 0, 25.5)));
        level.GetConveyor(id, out var conveyor);
        Assert.Equal(3, conveyor.point_count);
        // The end was dragged to z 25.5 but lies at z 24, because the part aside from the axis
        // isn't followed.
        Assert.True(Vector3.FuzzyEqual(conveyor.points![2], new(24, 0, 24), 1e-5));
    }

    [Fact]
    public void A_chain_is_shortened_until_one_piece_can_still_be_seen()
    {
        var level = Course.With(Field);
        var bumper = AddBumper(level, new(22, 0, 24), new(24, 0, 24));
        Assert.True(level.AddConveyor(new TilePoint(11, 0, 12), out var conveyor) && level.AddWay(new TilePoint(11, 0, 12), out var way) && way == 0);
        Drag(new(22, 0, 28));
        // Pulls are repeated because one may take off a single point. They must go on succeeding
        // when nothing more can be taken, and the counts then rest at 2 for the bumper and 3 for
        // the others.
        for (var i = 0; i < 9; i++) Drag(new(22, 0, 24));
        Assert.Equal((2, 3, 3), (level.bumpers[bumper].point_count, level.conveyors[conveyor].point_count, level.ways[0].point_count));

        void Drag(Vector3 end) => Assert.True(level.TranslateBumperPoint(bumper, Chain.Points.End, end)
            && level.TranslateConveyorPoint(conveyor, Chain.Points.End, end) && level.TranslateWayPoint(0, Chain.Points.End, end));
    }

    [Fact]
    public void Pieces_lie_on_the_ground_and_bumpers_on_the_higher_side()
    {
        var level = Course.With(Field);
        AddBumper(level, new(27, 0, 24), new(27, 0, 25));
        level.AddConveyor(TilePoint.zero, 2, [new(22, 0, 24), new(24, 0, 24)], new Segment[1], out _);
        // World x 80 is tile 40, outside the field, so this conveyor isn't laid on the ground and
        // keeps its height of 9.
        level.AddConveyor(TilePoint.zero, 2, [new(22, 9, 24), new(80, 9, 24)], new Segment[1], out _);
        // Towards the west, both run to the border of their land: one to the void, one to lower ground.
        level.AddConveyor(TilePoint.zero, 2, [new(20, 0, 24), new(19, 0, 24)], new Segment[1], out _);
        level.AddConveyor(TilePoint.zero, 2, [new(28, 0, 24), new(27, 0, 24)], new Segment[1], out _);
        level.Update();
        // The bumper runs along the seam at x 27, between 2.5 and 3.
        Assert.Equal(3, level.bumpers[0].segments![0].start.y);
        Assert.Equal(2.5, level.conveyors[0].segments![0].end.y);
        Assert.Equal(9, level.conveyors[1].segments![0].start.y);
        Assert.Equal((2.5, 3), (level.conveyors[2].segments![0].end.y, level.conveyors[3].segments![0].end.y));
        Assert.Equal(new(11, 0, 12), level.conveyors[0].center);
    }

    [Fact]
    public void Slots_keep_their_number_and_tell_what_changed()
    {
        var level = Course.With(Field);
        var heard = new List<string>();
        level.AttachWayEvent += (id, way) => heard.Add($"+{id}:{way.point_count}");
        level.DetachWayEvent += id => heard.Add($"-{id}");
        for (var i = 0; i < 16; i++)
            Assert.True(level.AddWay(new TilePoint(11, 0, 12), out _));
        // Sixteen ways fill the slots, so the next one is refused and its id is -1.
        Assert.False(level.AddWay(new TilePoint(11, 0, 12), out var none));
        Assert.Equal(-1, none);
        level.Update();
        level.GetExistWays(out _, out var ways);
        Assert.True(level.RemoveWay(3) && !level.RemoveWay(3));
        heard.Clear();
        // Update reports the existing ways on each run, so 15 ways in two runs give 30 lines. The
        // removal is told just once, and by Update rather than RemoveWay, so clearing the list
        // above doesn't lose it.
        level.Update();
        level.Update();
        Assert.Single(heard, "-3");
        Assert.Equal(30, heard.Count(line => line[0] == '+'));
        Assert.True(level.AddWay(new TilePoint(11, 0, 12), out var id) && id == 3);
        Assert.True(level.GetWearsWays([ways![0]], out var count, out var worn) && count == 1 && worn![0].id == -1);
        Assert.True(level.RemoveWays(ways) && level.GetExistWays(out count, out _) && count == 0);
    }

    [Fact]
    public void The_whole_course_turns_about_its_middle_or_each_part_on_its_place()
    {
        var level = Course.With(Field);
        level.AddObstacle(new(12, 0, 11), Directions.North, -1, 0, 1, Course.Stone);
        AddBumper(level, new(20, 0, 20), new(24, 0, 20));
        level.AddWay(new TilePoint(11, 0, 12), out _);
        level.Update();
        // Here the bumper turns about its own middle (22, 20), which takes (20, 20) to (22, 22).
        // The stone stays on its tile and keeps its direction; the quarter turn goes into
        // local_rotate.
        Assert.True(level.Rotation(Level.Rotations.Simple, Scalar.kHalfPI));
        Assert.Equal([new Vector3(22, 0, 22), new Vector3(22, 0, 18)], level.bumpers[0].points!.Take(2));
        Assert.Equal(new Vector3(22, 0, 24), level.ways[0].points![0]);
        Assert.True(level.GetObstacle(new(12, 0, 11), out var stone));
        Assert.Equal((Directions.North, 90), (stone.direction, stone.local_rotate));

        var before = Course.Triangles(level);
        Assert.True(level.Rotation(Level.Rotations.Collect, Scalar.kHalfPI));
        // The middle of the lands is (13.5, 13.5). The stone was 1.5 tiles west and 2.5 south of it, and is now 2.5 west and 1.5 north.
        Assert.True(level.GetObstacle(new(11, 0, 15), out stone));
        Assert.Equal(Directions.East, stone.direction);
        // Seen from the middle at world (27, 27), (22, 22) is (-5, -5). The turn makes that (-5,
        // 5), hence (22, 32).
        Assert.Equal([new Vector3(22, 0, 32), new Vector3(18, 0, 32)], level.bumpers[0].points!.Take(2));
        for (var i = 0; i < 3; i++)
            level.Translation(new(0, 0, 0));
        // Had a move by zero shifted anything, this one tile step wouldn't end at 24, two units on
        // from 22.
        Assert.True(level.Translation(new(1, 0, 0)));
        Assert.Equal(24, level.bumpers[0].points![0].x);
        Assert.True(level.GetObstacle(new(12, 0, 15), out _));
        Assert.NotEqual(before, Course.Triangles(level));
    }
}
