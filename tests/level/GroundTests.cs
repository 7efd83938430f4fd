/*
 * Checks the ground of a level: where lands may stand, which triangles they give, and how places,
 * tiles and indices turn into each other. The tests edit a level from Course, call Update when
 * they need its triangles or bounds, and then compare. The default grid has 48 by 48 columns of 32
 * layers, and a tile is 2 wide and 0.5 high; many of the expected numbers follow from this. A few
 * tests look at a single tile or at the nodes of the level instead.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using kx.core.math;
using rna.tessarunvald;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.level;

public class GroundTests : WithLevels
{
    /// <summary>
    /// Makes the same two lands in either order, since the result must not depend on which
    /// neighbour was there first.
    /// </summary>
    static Level Slope(bool first)
    {
        var level = Course.Create();
        if (first)
            level.AddLand(new(10, 0, 11), ShapeTypes.Slope, Directions.North, 1, 5);
        level.AddLand(new(10, 0, 10), ShapeTypes.Flat, Directions.North, 1, 5);
        if (!first)
            level.AddLand(new(10, 0, 11), ShapeTypes.Slope, Directions.North, 1, 5);
        level.Update();
        return level;
    }

    /// <summary>
    /// A land of height 5 has 4 sides of 5 layers with 2 triangles each, and 2 on top: 42. Side by
    /// side, two lands lose the 20 triangles between them: 84 - 20 = 64. With heights 5 and 6 it is
    /// 42 + 50 - 20 = 72. Flat and convex edges together make three per triangle, so these courses
    /// have no other kind. The levels are given as functions because they can't be made before the
    /// program runs.
    /// </summary>
    public static TheoryData<string, Func<Level>, int, int, int> Courses => new()
    {
        { "one land", () => Course.With((10, 10, 5)), 42, 74, 52 },
        { "two side by side", () => Course.With((10, 10, 5), (11, 10, 5)), 64, 134, 58 },
        { "the default course", () => Course.Create(prepare: level => level.RequestCreateDefaultLevels()), 250, 650, 100 },
        { "a slope beyond a flat land", () => Slope(false), 68, 139, 65 },
        { "a flat land before a slope", () => Slope(true), 68, 139, 65 },
        { "neighbours of two heights", () => Course.With((10, 10, 5), (11, 10, 6)), 72, 147, 69 },
    };

    [Theory]
    [MemberData(nameof(Courses))]
    public void Hidden_sides_are_left_out_and_seams_are_flat(string what, Func<Level> create, int triangles, int flat, int convex) =>
        Assert.Equal((what, (triangles, flat, convex)), (what, Course.Count(create())));

    [Fact]
    public void The_ground_depends_on_what_stands_there_and_not_on_how_it_came()
    {
        // The fixed seed repeats the same edits on each run. Only 36 columns are used, so lands
        // often meet, change and disappear.
        var random = new Random(5);
        var level = Course.Create();
        for (var i = 0; i < 200; i++)
        {
            var point = new TilePoint(random.Next(10, 16), 0, random.Next(10, 16));
            // On a taken column, half of the rounds remove or raise the land and the others leave
            // it alone. On a free one, GetLand returns false and a land is added.
            if (level.GetLand(point, out var land) && random.Next(2) == 0)
                Assert.True(random.Next(2) == 0 ? level.RemoveLand(point) : level.ExtrudeLand(point, random.Next(3)));
            else if (!land.use)
            {
                var type = (ShapeTypes)random.Next(2, 10);
                Assert.True(level.AddLand(point, type, (Directions)random.Next(4), random.Next(1, Shape.GetMaxStep(type) + 1), random.Next(1, 8)));
            }
            // Updating in between matters: a rebuild then starts from ground that is already
            // built, which is where leftovers of removed neighbours would show.
            if (i % 10 == 0)
                level.Update();
        }
        level.Update();

        level.GetExistLands(out _, out var lands);
        var fresh = Course.Create();
        // The same lands are added in reverse to a new level and built at once. Even the order of
        // the triangles has to agree.
        Assert.True(fresh.AddLands([.. lands!.Reverse()]));
        fresh.Update();
        Assert.Equal(Course.Triangles(fresh), Course.Triangles(level));

        level.RemoveLands(lands);
        level.Update();
        Assert.Empty(Course.Triangles(level));
    }

    /// <summary>
    /// The height and the step of a slope share the 32 layers: 30 + 2 fits and 30 + 3 does not. The
    /// columns 0 and 47 are refused as they lie at the edge, and 48 is outside.
    /// </summary>
    [Theory]
    [InlineData(10, 30, ShapeTypes.Slope, 2, true)]
    [InlineData(10, 30, ShapeTypes.Slope, 3, false)] // higher than the grid
    [InlineData(0, 5, ShapeTypes.Flat, 1, false)] // no neighbour on one side
    [InlineData(47, 5, ShapeTypes.Flat, 1, false)]
    [InlineData(48, 5, ShapeTypes.Flat, 1, false)]
    [InlineData(10, 0, ShapeTypes.Flat, 1, false)]
    [InlineData(10, 5, ShapeTypes.Unknown, 1, false)]
    [InlineData(10, 5, ShapeTypes.Flat, 3, true)]
    public void Lands_need_room_in_their_column(int x, int height, ShapeTypes shape, int step, bool success)
    {
        var level = Course.Create();
        // The 3 given as y doesn't matter: the land is found at y 0.
        Assert.Equal(success, level.AddLand(new(x, 3, 10), shape, Directions.East, step, height));
        level.ExistLand(new TilePoint(x, 0, 10), out var exist);
        Assert.Equal(success, exist);
        // After a success the column is taken, so a second land is refused there.
        Assert.False(success && level.AddLand(new(x, 0, 10), ShapeTypes.Flat, Directions.North, 1, 5));
    }

    [Fact]
    public void Single_tiles_take_pieces_of_land_and_of_obstacles()
    {
        var level = Course.Create();
        var point = new TilePoint(10, 0, 10);
        bool Land(TilePoint at) => level.AttachTileShapeWithLand(at, ShapeTypes.Flat, 3, Directions.North, 0, ElementTypes.Land, 7);
        Assert.True(Land(point));
        // Refused are a tile that is taken, one at the edge of the grid, and one above its 32
        // layers.
        Assert.False(Land(point) || Land(new(0, 0, 5)) || Land(new(10, 32, 10)));
        Assert.False(level.AddLand(point, ShapeTypes.Flat, Directions.North, 1, 5));
        level.Update();
        var flat = Course.Triangles(level);
        // A single flat piece has only the two triangles of its top and no sides.
        Assert.Equal(2, flat.Count);

        Assert.True(level.AttachTileShapeWithObstacle(point, ShapeTypes.Wall, 1, Directions.North, 0, ElementTypes.Gimmick, 8));
        level.Update();
        Assert.Equal(8, Course.Triangles(level).Count);
        Assert.True(level.DetachTileShapeWithObstacle(point));
        level.Update();
        // Taking the obstacle away must bring back exactly the triangles from before, so the
        // land's shape has to outlast the obstacle on the same tile.
        Assert.Equal(flat, Course.Triangles(level));
        Assert.True(level.DetachTileShapeWithLand(point));
        Assert.False(level.DetachTileShapeWithLand(point));
        level.Update();
        Assert.Empty(Course.Triangles(level));
    }

    [Fact]
    public void A_tile_knows_the_corners_of_its_sides_and_where_its_top_is_hit()
    {
        Level.SetupTileDefault(Level.TilePointToTileIndex(new(1, 2, 0), new(4, 4, 4), out var index) ? index : 0,
            Tile.States.Unknown, new(4, 4, 4), new(2, 0.5, 2), out var tile);
        // A tile that is not in use has no corners to give.
        Assert.False(tile.GetVertexTriangles(Directions.Top, out _, out _));
        tile.use = true;
        tile.shape_land = new(ShapeTypes.Slope, 2, Directions.North);
        Assert.True(Level.AttachTileShapeMesh(ref tile, new(2, 0.5, 2)));

        Assert.True(tile.GetVertexTriangles(Directions.Top, out var count, out var corners));
        // Corners are measured from the middle of the tile: 1 to either side, and a rise of 1 for
        // two steps of 0.5. They are sorted because their order doesn't matter here.
        Assert.Equal([(-1, 0, 1), (-1, 1, -1), (1, 0, 1), (1, 1, -1)], corners!.Select(corner => (corner.x, corner.y, corner.z)).Order());
        // The east side of the slope is a triangle. The north side, where the slope runs out, has
        // no corners, and this still counts as a success.
        Assert.True(tile.GetVertexTriangles(Directions.East, out count, out _) && count == 3);
        Assert.True(tile.GetVertexTriangles(Directions.North, out count, out corners) && count == 0 && corners == null);

        Assert.True(Level.IntersectDetectTileTopDirection(tile, new(2, 2, 0), new(0, -2, 0), out var t, out var normal));
        // The tile's middle is at (2, 1, 0), and halfway up the slope the surface is 0.5 higher.
        // The ray falls from 2 to 1.5 there, a quarter of its way of 2.
        Assert.Equal(0.25, t);
        Assert.True(normal.y > 0 && normal.z > 0);
        // At x 5 the ray passes the tile, which reaches from 1 to 3. The normal is then up.
        Assert.False(Level.IntersectDetectTileTopDirection(tile, new(5, 2, 0), new(0, -2, 0), out _, out normal));
        Assert.Equal(Vector3.up, normal);
    }

    [Fact]
    public void The_ground_lies_on_the_floor_of_its_top_tile()
    {
        var level = Course.With((10, 10, 5), (11, 10, 7));
        Assert.True(level.GetGroundTransform(new(20.2, 9, 20), out var position, out var normal, out var contact));
        Assert.True(contact);
        // Five layers of 0.5 put the ground at 2.5. The x is kept as given and not moved to the
        // middle of the tile, and the y of 9 has no influence.
        Assert.Equal((20.2, 2.5, 1), (position.x, position.y, normal.y));
        // Where two columns meet, the first of the nine that are checked counts: the western one, although it is lower.
        level.GetGroundTransform(new(21, 0, 20), out position, out _, out _);
        Assert.Equal(2.5, position.y);
        // Where there is no land the call still succeeds, so only contact tells whether ground was
        // found.
        Assert.True(level.GetGroundTransform(new(60, 0, 60), out _, out _, out contact));
        Assert.False(contact);
        // The ray runs from x 30 towards x 10 and meets column 11 before column 10. A land's index
        // is x + 48 * z.
        Assert.True(level.IntersectDetectLands(new(30, 0.2, 20), new(-20, 0, 0), out var index));
        Assert.Equal(11 + 48 * 10, index);
    }

    [Fact]
    public void Lands_move_turn_and_change_their_shape()
    {
        var level = Course.Create();
        level.AddLand(new(10, 0, 10), ShapeTypes.Slope, Directions.West, 2, 5);
        level.AddLand(new(11, 0, 10), ShapeTypes.Flat, Directions.North, 1, 5);
        TilePoint[] both = [new(10, 0, 10), new(11, 0, 10)];
        // The slope moves to where the flat land stands, which works because both move together.
        Assert.True(level.TranslationLands(both, new(1, 0, 0)));
        // Without a tile to turn about there is no rotation.
        Assert.False(level.RotationLands([new TilePoint(11, 0, 10)], [], Scalar.kHalfPI));
        Assert.False(level.Rotation((com.tessarunvald.level.System.Rotations)2, Scalar.kHalfPI));
        Assert.False(level.TranslationLandWithObstacle(new(11, 0, 10), new(0, 0, 5)));
        // A quarter turn about (12, 0, 10) takes the slope from its west to (12, 0, 11) and turns
        // its direction from west to north.
        Assert.True(level.RotationLands([new TilePoint(11, 0, 10)], [new(12, 0, 10)], Scalar.kHalfPI));
        Assert.True(level.GetLand(new TilePoint(12, 0, 11), out var slope));
        Assert.Equal((Directions.North, 2, 5), (slope.top_shape.direction, slope.top_shape.step, slope.height));

        // The number is added to the step the land has: 2 + 2 is allowed, 2 + 3 is not.
        Assert.True(level.CheckStepLand(slope.point, 2) && !level.CheckStepLand(slope.point, 3));
        // StepLand takes a number that is too large and stops at 4, as the step read below shows.
        Assert.True(level.StepLand(slope, 9));
        Assert.True(level.CheckExtrudeLand(slope.point, 22) && !level.CheckExtrudeLand(slope.point, 23) && !level.CheckExtrudeLand(slope.point, -1));
        // ExtrudeLand accepts -1 and lowers the land from 5 to 4, while CheckExtrudeLand says no
        // to it.
        Assert.True(level.ExtrudeLand(slope.point, -1));
        level.GetLand(new TilePoint(12, 0, 11), out slope);
        Assert.Equal((4, 4), (slope.top_shape.step, slope.height));

        // The place one tile further is taken by the flat land, so the two change places.
        Assert.True(level.TranslationLandsWithObstacle([slope.point], new(0, 0, -1)));
        level.GetLand(new TilePoint(12, 0, 10), out var target);
        level.GetLand(slope.point, out slope);
        Assert.Equal((ShapeTypes.Slope, ShapeTypes.Flat), (target.top_shape.type, slope.top_shape.type));
        Assert.False(level.TranslationLands([slope.point], new(40, 0, 0)));
    }

    [Fact]
    public void The_bounds_come_from_the_points_of_the_lands()
    {
        var game = Course.Game();
        var level = Course.Create(game);
        level.AddLand(new(10, 0, 20), ShapeTypes.Flat, Directions.North, 1, 5);
        level.AddLand(new(14, 0, 30), ShapeTypes.Flat, Directions.North, 1, 9);
        level.Update();
        // Tile points are doubled to world places: 10 and 14 become 20 and 28, with the center
        // between them. Neither the heights nor the width of the tiles count. Update writes the
        // bounds into the game's parameter, which is why the test keeps hold of it.
        Assert.Equal((new Vector3(20, 0, 40), new Vector3(24, 0, 50), new Vector3(28, 0, 60)), (game.level.min, game.level.center, game.level.max));
    }

    [Fact]
    public void Lands_can_be_picked_out()
    {
        var level = Course.With((10, 10, 5), (12, 10, 5), (14, 10, 5));
        // The land is chosen by its index, 12 + 48 * 10. Neither adding a land nor hiding them all
        // changes the selection.
        Assert.True(level.SetFilterLand(12 + 48 * 10, Filters.Selected, true));
        Assert.True(level.AddLand(new(9, 0, 10), ShapeTypes.Flat, Directions.North, 1, 5));
        Assert.True(level.SetHideLands(true));
        Assert.True(level.GetSelectedLands(out var count, out var selected));
        Assert.Equal((1, 12), (count, selected![0].point.x));
        Assert.True(level.RemoveLand(selected[0].point));
        // The selected land is gone by now, so the call succeeds with nothing found. An empty
        // list, in contrast, is refused.
        Assert.True(level.GetWearsLands(selected, out count, out var worn) && count == 0 && worn == null);
        Assert.False(level.GetWearsLands([], out _, out _));
        // Four lands were there and one was removed, so three are left to be backed up.
        Assert.True(level.ExistBackupAndRemoveLands(out count, out _) && count == 3);
    }

    /// <summary>
    /// The last tile is 48 * 32 * 48 - 1 = 73727 and the last land 48 * 48 - 1 = 2303. A land's
    /// index ignores y, so a point above the grid has a land index but no tile index.
    /// </summary>
    [Theory]
    [InlineData(47, 31, 47, 73727, 2303)]
    [InlineData(48, 0, 0, -1, -1)]
    [InlineData(0, 32, 0, -1, 0)]
    public void Tiles_are_numbered_by_layers(int x, int y, int z, int tile_index, int land_index)
    {
        var level = Course.Create();
        Assert.Equal(tile_index >= 0, level.TilePointToTileIndex(new(x, y, z), out var index));
        Assert.Equal(tile_index, index);
        level.TilePointToLandIndex(new(x, y, z), out index);
        Assert.Equal(land_index, index);
        Assert.Equal(tile_index >= 0, level.TileIndexToTilePoint(tile_index, out var point));
        Assert.True(tile_index < 0 || point.Equal(new(x, y, z)));
    }

    [Fact]
    public void Places_turn_into_tiles_towards_zero_and_tiles_about_each_other()
    {
        var level = Course.Create();
        level.WorldPointToTilePoint(new(3.9, 0.6, -1), out var tile);
        // 3.9 / 2 and 0.6 / 0.5 both become 1. Rounding down would make -1 / 2 a tile outside the
        // grid, but towards zero it is 0.
        Assert.Equal(new(1, 1, 0), tile);
        Assert.True(level.CalcRotationPoint(new(5, 0, 5), new(6, 0, 5), Scalar.kHalfPI, out var turned));
        Assert.Equal(new(6, 0, 6), turned);
        Assert.False(level.TilePointToWorldPoint(new(48, 0, 0), out var nowhere));
        Assert.Equal(Vector3.zero, nowhere);
    }

    /// <summary>
    /// The mode only decides how the level starts: SetVisible(true) shows it in either mode.
    /// </summary>
    [Theory]
    [InlineData(GameplayParameter.Modes.Game, false)]
    [InlineData(GameplayParameter.Modes.Edit, true)]
    public void Only_the_editor_shows_the_level_system(GameplayParameter.Modes mode, bool isShown)
    {
        var game = Course.Game();
        game.mode = mode;
        var level = Course.Create(game, root: World.Add(new Node("game")));
        Assert.True(level.GetRootLevel(out var node));
        Assert.Equal(isShown, node!.ActiveInTree);
        Assert.True(level.SetVisible(true) && node.ActiveInTree);
        // The names are sorted, as the order of the children isn't part of the check.
        Assert.Equal(["land", "tile_collision"], node.Children.Select(child => child.Name).Order());
        level.Terminate();
        Assert.False(level.GetRootLevel(out _));
    }

    [Fact]
    public void One_taken_point_among_several_is_found() =>
        Assert.True(Course.With((3, 3, 2)).TryExistLands([new(3, 0, 3), new(9, 0, 9)], out var exist) && exist);
}
