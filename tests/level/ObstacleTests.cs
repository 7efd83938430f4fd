/*
 * Tests obstacles and targets on a level: where they may stand, how they stack, how footprints
 * change the ground, and how groups are moved, sized and selected. Each test sets up lands as (x,
 * z, rows), places pieces, and reads back the pieces, the events or the ground triangles. Events
 * number a cell as x + 48 * (z + 48 * y). Adding and removing raise their events at once, but the
 * ground is compared only after Update has rebuilt it.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.level;

public class ObstacleTests : WithLevels
{
    /// <summary>
    /// Hands on the level's own answer, so that tests can check refusals as well as successes.
    /// </summary>
    static bool Add(Level level, uint kind, TilePoint point, Directions direction = Directions.North, int turn = 0, int scale = 1) =>
        level.AddObstacle(point, direction, -1, turn, scale, kind);

    /// <summary>
    /// Flat land of 5 rows on tiles 20 to 27 both ways. It leaves room around the pieces and keeps
    /// a footprint the only thing that changes the height.
    /// </summary>
    static readonly (int, int, int)[] Field = [.. from z in Enumerable.Range(20, 8) from x in Enumerable.Range(20, 8) select (x, z, 5)];

    [Fact]
    public void Obstacles_stand_on_the_ground_and_report_where()
    {
        var level = Course.With((10, 10, 5));
        var heard = new List<string>();
        level.AddObstacleEvent += (index, id, position, front, up, scale) =>
            heard.Add($"add {index} {id} {position.x} {position.y} {front.x:0.#} {up.y} {scale}");
        // The listener asks for the obstacle while it is being removed. It expects True, so the
        // event has to be raised before the obstacle is cleared from its cell.
        level.RemoveObstacleEvent += index => heard.Add($"remove {index} {level.GetObstacle(new(10, 0, 10), out _)}");
        Assert.True(Add(level, Course.Stone, new(10, 0, 10), Directions.East, 23, 2));
        // The grid is 48 tiles wide, so x ends at 47. Numbered like the others, x 48 at z 10 would
        // give 528, the cell of x 0 at z 11.
        Assert.False(Add(level, Course.Stone, new(48, 0, 10)));
        Assert.False(Add(level, 99, new(11, 0, 10)));
        Assert.True(level.GetObstacle(new(10, 0, 10), out var stone));
        // Turns snap to the nearest 45 degrees, and 23 is just past the half step of 22.5. East
        // and 45 degrees together give the front x of 0.7 in the event.
        Assert.Equal((45, 2), (stone.local_rotate, stone.stage_scale));
        Assert.True(level.RemoveObstacle(stone.point));
        Assert.Equal(["add 490 1 20 2.5 0.7 1 2", "remove 490 True"], heard);
        // The call succeeds even though there is no obstacle; the answer is in exist.
        Assert.True(level.ExistObstacle(new TilePoint(11, 0, 10), out var exist) && !exist);
    }

    [Fact]
    public void A_column_holds_two_obstacles_the_second_one_row_up()
    {
        var level = Course.With((10, 10, 5));
        Assert.True(Add(level, Course.Stone, new(10, 0, 10)));
        // The row asked for doesn't count: 7 becomes 1, the next free row, and the third obstacle
        // is refused even at row 9.
        Assert.True(Add(level, Course.Stone, new(10, 7, 10)));
        Assert.False(Add(level, Course.Stone, new(10, 9, 10)));
        Assert.True(level.GetObstacleWithVerticalAxis(new(10, 0, 10), out _, out var column));
        Assert.Equal([0, 1], column!.Select(obstacle => obstacle.point.y));
    }

    [Fact]
    public void An_edit_places_no_more_obstacles_than_a_play_has_room_for()
    {
        var level = Course.With((10, 10, 5));
        // The stones fill four lines of 40 tiles, so no two share a cell and 160 fit.
        var many = new PieceSet { obstacles = [.. Enumerable.Range(0, 160).Select(i => Stone(i % 40, i / 40))] };
        Assert.True(level.Replace(PieceSet.kEmpty, many, restores: false, out _, out _));
        var one = new PieceSet { obstacles = [Stone(0, 9)] };
        Assert.False(level.Replace(PieceSet.kEmpty, one, restores: false, out _, out _));
        // The same stone that was just refused goes in once another leaves, so it was the number
        // that stopped it and not its tile.
        Assert.True(level.Replace(new() { obstacles = [Stone(0, 0)] }, one, restores: false, out _, out _));

        static Obstacle Stone(int x, int z) => new() { point = new(x, 0, z), obstacle_id = Course.Stone, stage_scale = 1 };
    }

    [Fact]
    public void Footprints_become_ground_and_go_without_a_trace()
    {
        var level = Course.With(Field);
        var bare = Course.Triangles(level);
        Assert.True(Add(level, Course.Ramp, new(23, 0, 23), Directions.East, scale: 2));
        level.Update();
        var built = Course.Triangles(level);
        Assert.NotEqual(bare, built);
        // The obstacle rises by two rows on each tile towards the west, away from the side that it faces.
        Assert.True(level.GetGroundTransform(new(44.5, 0, 46), out var ground, out _, out _));
        // The slope starts at the east edge of tile 23, x 47, and climbs 1 for every 2 units. At x
        // 44.5 that is 2.5 units along, so 1.25 above the land.
        Assert.Equal(2.5 + 1.25, ground.y, 1e-6);

        // Up two rows and down again, so the land ends at its first height and the triangles can
        // be compared with the ones built before.
        foreach (var lift in (int[])[2, -2])
        {
            // The ramp stays on the ground, whatever happens to the land below it.
            level.GetExistLands(out _, out var lands);
            Assert.True(level.ExtrudeLands(lands, lift));
            level.Update();
        }
        Assert.Equal(built, Course.Triangles(level));
        level.RemoveLand(new(23, 0, 23));
        // The new land has the shape and the 5 rows of the one removed, so the ramp has to be
        // merged into it again to give the same triangles.
        level.AddLand(new(23, 0, 23), ShapeTypes.Flat, Directions.North, 1, 5);
        level.Update();
        Assert.Equal(built, Course.Triangles(level));

        Assert.True(level.RemoveObstacle(new(23, 0, 23)));
        level.Update();
        Assert.Equal(bare, Course.Triangles(level));
    }

    [Fact]
    public void An_obstacle_that_does_not_fit_leaves_no_trace()
    {
        var level = Course.With(Field);
        Assert.True(Add(level, Course.Block, new(23, 0, 23)));
        level.Update();
        var before = Course.Triangles(level);
        Assert.False(Add(level, Course.Block, new(24, 0, 23), scale: 2)); // into the first one
        Assert.False(Add(level, Course.Hill, new(26, 0, 26), scale: 2)); // a size that it hasn't got
        Assert.False(level.ExistObstacle(new TilePoint(24, 0, 23), out var exist) && exist);

        Assert.True(Add(level, Course.Hill, new(26, 0, 26)));
        // Takes the number of the cell, here 1274, instead of a tile point.
        Assert.False(level.SetStageScaleObstacle(26 + 48 * 26, 1));
        Assert.True(level.RemoveObstacle(new(26, 0, 26)));
        level.Update();
        // The first block is part of the compared state. The two refused obstacles and the hill
        // that came and went must leave nothing besides it.
        Assert.Equal(before, Course.Triangles(level));
    }

    [Fact]
    public void Sizes_change_by_classes_between_one_and_three()
    {
        var level = Course.With(Field);
        Add(level, Course.Block, new(24, 0, 24));
        var sizes = new List<double>();
        level.SetStageScaleObstacleEvent += (_, scale) => sizes.Add(scale);
        // The numbers are steps to add, held between 1 and 3: 1 + 5 stops at 3, then 2, and 2 - 5
        // stops at 1.
        Assert.True(level.SetStageScaleAllObstacles(5) && level.SetStageScaleAllObstacles(-1) && level.SetStageScaleAllObstacles(-5));
        Assert.Equal([3, 2, 1], sizes);
    }

    [Fact]
    public void Obstacles_move_together_with_their_size_and_turn()
    {
        var level = Course.With(Field);
        Add(level, Course.Stone, new(21, 0, 21), Directions.South, 90, 3);
        Add(level, Course.Block, new(25, 0, 21));
        // Checking moves nothing, as the positions below show a single step. A shift of 30 would
        // put the stone at x 51, past the edge.
        Assert.True(level.CheckTranslationAllObstacles(new(1, 0, 0)) && !level.CheckTranslationAllObstacles(new(30, 0, 0)));
        Assert.True(level.TranslationAllObstacles(new(1, 0, 0)));
        Assert.True(level.GetExistObstacles(out _, out var obstacles));
        Assert.Equal([(22, Directions.South, 90, 3), (26, Directions.North, 0, 1)],
            obstacles!.Select(obstacle => (obstacle.point.x, obstacle.direction, obstacle.local_rotate, obstacle.stage_scale)));
        // The obstacles still hold their cells, so adding them again fails until they are removed.
        Assert.False(level.AddObstacles(obstacles));
        Assert.True(level.RemoveObstacles(obstacles) && level.AddObstacles(obstacles));
    }

    [Fact]
    public void Targets_float_at_least_as_high_as_their_kind()
    {
        var level = Course.With((10, 10, 5), (11, 10, 5));
        var heard = new List<string>();
        level.AddTargetEvent += (index, id, attribute, position, front, up) => heard.Add($"{index} {id} {position.y} {front.z} {up.y}");
        Assert.True(level.AddTarget(new(10, 0, 10), ShapeTypes.Unknown, Directions.West, 0, -1, 0, Course.Start, default));
        Assert.True(level.AddTarget(new(11, 1, 10), ShapeTypes.Unknown, Directions.West, 0, -1, 0, Course.Ring, default));
        Assert.False(level.AddTarget(new(10, 1, 10), ShapeTypes.Unknown, Directions.West, 0, -1, 0, Course.Start, default));
        // The start is lifted from row 0 to row 2, at 2.5 + 2 * 0.5 = 3.5, while the ring stays at
        // row 1, at 3. The second start asks for row 1 and would be lifted into the first one's
        // cell.
        Assert.Equal([$"{10 + 48 * (10 + 48 * 2)} 2 3.5 1 1", $"{11 + 48 * (10 + 48)} 1 3 1 1"], heard);

        Assert.True(level.SetSelectTarget(true));
        // Both targets are selected, and a goal needs a single one. Clearing the ring's selection
        // makes the same call succeed.
        Assert.False(level.SetSelectedTargetGoal());
        Assert.True(level.SetFilterTarget(11 + 48 * (10 + 48), Filters.Selected, false));
        Assert.True(level.SetSelectedTargetGoal());
        level.GetExistTargets(out _, out var targets);
        Assert.Equal([0, 1], targets!.Select(target => (int)target.attribute));
        Assert.True(level.TranslationAllTargets(new(0, 1, 0)) && level.GetTarget(new(11, 2, 10), out _));
    }

    [Fact]
    public void Old_trees_become_the_one_that_ships()
    {
        // The real gimmick table is read by its path without the extension, and the old tree is
        // added to it before the level is created from this game.
        var game = Course.Game();
        var gimmicks = new rna.ingame.database.Gimmick();
        Assert.True(
            gimmicks.Init(
            Assets.ReadNow(Path.ChangeExtension(dna.ingame.database.Files.kPaths[(int)state.ingame.Database.DatabaseType.Gimmick], null))));
        game.database.obstacle = gimmicks.obstacle;
        game.database.obstacle!.AddObject(new() { id = 1000, name = "cactus" });
        var level = Course.Create(game);
        Assert.True(level.AddLand(new(10, 0, 10), ShapeTypes.Flat, Directions.North, 1, 5));
        level.Update();
        Assert.True(Add(level, 1000, new(10, 0, 10)));
        level.GetObstacle(new(10, 0, 10), out var tree);
        // The stored id is already that of the replacement, not the 1000 that was passed in.
        Assert.Equal("newtree", gimmicks.obstacle!.table![tree.obstacle_id].name);
        level.Update();
        // The wall is eight rows high, on land of five rows.
        Assert.True(level.GetGroundTransform(new(20, 0, 20), out var top, out _, out _));
        // Together 13 rows of 0.5 each.
        Assert.Equal(6.5, top.y, 1e-6);
    }
}
