/*
 * Checks the building blocks of a map without starting the game: how a Tile converts between cells
 * and world positions, how lands and obstacles compute their shapes, and how a Set holds, selects
 * and loads blocks. Made initialises a block with the shared tile, which has to happen before its
 * geometry is used, and Shaped goes on to give a land its heights. xUnit creates the class anew
 * for each test, so the tile and the set start fresh.
 */
using kx.core.math;
using rna.ingame.database.gimmick;
using rna.map;
using Kind = rna.map.Block.Attributes;
using Obstacle = rna.map.Obstacle;
using Target = rna.map.Target;

namespace Zarvo.Tests.tools;

public class BlockMapTests
{
    readonly Tile tile = new();
    readonly Set map = new();

    /// <summary>
    /// A cell is 2 wide and 2 deep, and one step of height is 0.5. The numbers expected in the
    /// tests follow from these sizes.
    /// </summary>
    public BlockMapTests() => tile.Init(2, 0.5f, 2);

    [Fact]
    public void A_tile_rounds_cells_to_even_and_is_set_up_once()
    {
        Assert.Equal(new Vector3(1, 0.5, 1), tile.basic_local_vertices![7]);
        // Half cells round to the even neighbour, so 1.5 becomes 2. The result is the centre of
        // the cell: x = 0 * 2 + 1, y = 1 * 0.5, z = 2 * 2 + 1 = 5.
        tile.TilePositionToWorldPosition(new(0, 1, 1.5), out var world);
        Assert.Equal(new Vector3(1, 0.5, 5), world);
        // Divides by the size and rounds to even: 1 / 2 = 0.5 goes to 0 and 3 / 2 = 1.5 goes to 2.
        tile.WorldPositionToTilePosition(new(1, 0, 3), out var cell);
        Assert.Equal(new Vector3(0, 0, 2), cell);
        Refused("do already initialized", () => tile.Init(2, 0.5f, 2));
        Refused("invalid variables", () => new Tile().Init(0.00005f, 1, 1));
    }

    /// <summary>
    /// Heights count in steps of 0.5. In the second row one side is 4 * 0.5 = 2 higher over a width
    /// of 2, a slope of 45 degrees, hence 0.7071. In the third a single raised corner bends the
    /// top, so the result is false and the normal points straight up.
    /// </summary>
    [Theory]
    [InlineData(4, 4, 4, 4, true, 0, 1)]
    [InlineData(0, 4, 4, 0, true, -0.7071, 0.7071)]
    [InlineData(0, 4, 0, 0, false, 0, 1)]
    public void A_land_has_a_normal_only_when_its_top_is_one_plane(int a, int b, int c, int d, bool isFlat, double x, double y)
    {
        var land = Shaped([a, b, c, d], yaw: 0);
        Assert.Equal(isFlat, land.GetTopNormal(out var normal));
        Near(new(x, y, 0), normal);
        var heights = new int[4];
        // The way back from vertices to heights has to give the same steps, for example 2 / 0.5 =
        // 4.
        land.ApplyLocalVerticesToHeights(land.local_vertices!, heights);
        Assert.Equal([a, b, c, d], heights);
    }

    [Fact]
    public void A_turned_land_carries_its_segments_along_and_its_clone_shares_nothing()
    {
        var land = Shaped([4, 4, 4, 4], yaw: 90);
        Near(new(-1, 0, -1), land.local_vertices![1]);
        // The top lies at 4 * 0.5 = 2, and the segment runs from a corner to the centre of the
        // land at (10, 2, 0). The local vertices have been turned already.
        Near(new(11, 2, 1), land.world_segments![16].start);
        Near(new(10, 2, 0), land.world_segments[16].end);
        // The single & evaluates all four calls even if one fails, which the compiler needs to see
        // the out variables assigned.
        Assert.True(land.UpdateTransform() & land.GetTopSize(out var size) & land.GetTopCenter(out var top) & land.GetOnTilePosition(out var cell));
        Near(new(2, 0, 2), size);
        Near(new(10, 2, 0), top);
        Assert.Equal(4, cell.y);
        // A block has eight vertices, so a target array of seven is refused instead of being
        // filled in part.
        Assert.False(land.UpdateWorldVertices(Vector3.zero, land.local_vertices, new Vector3[7]));

        var clone = Assert.IsType<Land>(land.Clone());
        // Changing the clone must not reach the land, whose first height stays 4. The clone keeps
        // the yaw but gets no valid id, so it cannot clash in a set.
        clone.heights![0] = 9;
        Assert.Equal((rna.UniqueObject.kInvalidID, 90, 4), (clone.id, clone.yaw, land.heights![0]));
        Assert.Null(new Land().Clone());
    }

    [Fact]
    public void An_obstacle_stands_on_its_cell_and_the_footprints_rise_along_z()
    {
        var obstacle = Made(new Obstacle());
        // The size comes from the database row, so without one there is no box.
        Assert.False(obstacle.CalcAABB());
        obstacle.database_obstacle = new() { scale = 2 };
        Assert.True(obstacle.CalcAABB());
        Assert.Equal((Vector3.zero, new Vector3(2)), (obstacle.min, obstacle.max));

        // Heights and positions are parallel lists: entry i of one belongs to entry i of the
        // other. Here the two cells at z = 0 have height 0 and the two at z = -1 have height 2.
        Assert.Equal([new(0, 0, 0), new(-1, 0, 0), new(0, 0, -1), new(-1, 0, -1)], Obstacle.kTileCollisionLocalPosition[1][2]!);
        Assert.Equal([0, 0, 2, 2], Obstacle.kTileCollisionLocalHeight[1][2]!);
        Assert.Equal([0, 1, 2, 3, 0, 1, 2, 3], Obstacle.kTileCollisionLocalHeight[3][2]!);
    }

    [Fact]
    public void A_set_keeps_its_capacities_and_refuses_a_taken_id()
    {
        Assert.False(map.Init(100, 101, 0, 0, 0, null) || map.Valid());
        // Room for four blocks altogether, two of them targets. The call before was refused
        // because its second capacity, 101, exceeds the first, 100.
        Assert.True(map.Init(4, 4, 0, 0, 2, new() { cup_diameter = 1.3f }));
        Assert.Equal(0.65f, map.cups!.table![map.default_cup_id].radius);
        Assert.Equal(Attributes.Wall02, map.GetAttribute("col_wall02"));

        var first = Made(new Target { id = 0 });
        Assert.True(map.AddBlock(first) && map.AddBlock(Made(new Target { id = 1 })));
        // The two places for targets are taken, so this is a plain false. A taken id is a mistake
        // of the caller and throws instead.
        Assert.False(map.AddBlock(Made(new Target { id = 2 })));
        Refused("exist ID", () => map.AddBlock(Made(new Land { id = 1 })));
        Assert.True(map.AddBlock(Made(new Land()), out _) && map.AddBlock(Made(new Land()), out _));
        // Two targets and two lands fill the four places. Removing a target below frees its place
        // in both counts.
        Assert.False(map.AddBlock(Made(new Land()), out _));
        Assert.True(map.RemoveBlock(first) && map.AddBlock(Made(new Target { id = 2 })));
        Assert.False(map.DeleteBlock(first));
    }

    [Fact]
    public void The_selection_tells_of_every_block_that_it_touches()
    {
        map.Init(8, 8, 0, 0, 0, null);
        Land[] lands = [Made(new Land { id = 0 }), Made(new Land { id = 1 }), Made(new Land { id = 2 })];
        foreach (var land in lands) map.AddBlock(land);
        List<uint> told = [];
        map.SelectedBlockEvent += block => told.Add(block.id);

        map.SetSelectBlock(false, lands[2]);
        map.CalcSelectBlock(lands[0]);
        map.AllSelectedBlocks();
        Assert.Equal([1u, 2u], map.block_selected!.Keys);
        map.ClearSelectedBlocks();
        // The first entry belongs to SetSelectBlock and the last two to the clearing, which
        // reports blocks 1 and 2 that were selected until then. A block may be reported several
        // times.
        Assert.Equal([2u, 0, 0, 1, 2, 0, 1, 2, 1, 2], told);
        Assert.Equal(0, map.GetSelectedBlockCound());
    }

    [Fact]
    public void Records_become_blocks_a_box_and_start_points()
    {
        var placed = new dna.map2.Block
        {
            count = 3, id = [5, 6, 99], state = [0, 0, 0], yaw = [90, 0, 0], orientation = new Quat[3], scale = new Vector3[3],
            tile_position = [Vector3.zero, new(3, 1, 0), new(50)],
        };
        var lands = new dna.map2.Land
        {
            count = 1, id = [5], height0 = [1], height1 = [2], height2 = [3], height3 = [4], segment0 = [false], segment18 = [true],
        };
        Assert.True(map.Init(tile, 8, 8, 0, 8, 8, null, placed, lands, new(), new() { count = 1, id = [6], target_id = [7] },
            new() { count = 1, radius = [0.8f] }, new() { ranks = [3] }));

        var land = map.GetBlocks<Land>(Kind.Land).Single();
        Assert.Equal([1, 2, 3, 4], land.heights!);
        Assert.Equal((90, 18), (land.yaw, Array.IndexOf(land.enable_segments!, true)));
        // The box spans the positions of the blocks, not their extents: cell (0, 0, 0) lies at (1,
        // 0, 1) and cell (3, 1, 0) at (7, 0.5, 1). Block 99 at cell 50 would have stretched it far
        // beyond.
        Assert.Equal((new Vector3(1, 0, 1), new Vector3(7, 0.5, 1), new Vector3(4, 0.25, 1)), (map.min, map.max, map.center));
        Assert.Equal(0.8f, map.cups!.table![map.default_cup_id].radius);
        // A shorter list of ranks is filled up with zeros to seven entries.
        Assert.Equal([3, 0, 0, 0, 0, 0, 0], map.info!.ranks!);

        var table = new rna.ingame.database.Gimmick();
        table.Init();
        table.AddTarget(7, out var row);
        row.type = TargetTypes.StartPoint;
        // Moves the block by hand to a position that shows where the start point comes from: block
        // 6 refers to row 7, whose type is StartPoint.
        map.blocks!.table![6].world_position = Vector3.one;
        Assert.True(map.CreateCharacterStartPoint(tile, table) && map.CreateCupPoint(tile, table));
        // No row is a cup here, and yet one cup point exists, at the origin.
        Assert.Equal((Vector3.one, Vector3.zero), (map.character_start_point!.Values.Single(), map.cup_point!.Values.Single()));
        Refused("do already initialized", () => map.CreateCupPoint(tile, table));
        Assert.True(map.GetUsingAttributeBlocks(Kind.Target, table.target, out var rows));
        Assert.Equal([row], rows);
    }

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.FuzzyEqual(expected, actual, 0.001), $"({actual.x}, {actual.y}, {actual.z})");

    static void Refused(string message, Action call) => Assert.StartsWith(message, Assert.Throws<Exception>(call).Message);

    T Made<T>(T block) where T : Block
    {
        Assert.True(block.Init(tile));
        return block;
    }

    Land Shaped(int[] heights, int yaw)
    {
        var land = Made(new Land { yaw = yaw, world_position = new(10, 0, 0) });
        Assert.Equal([0, 0, 0, 0], land.heights!);
        land.heights = heights;
        // World vertices are computed from the local ones, so the local update has to come first.
        Assert.True(land.UpdateLocalVertices() && land.UpdateWorldVertices());
        return land;
    }
}
