/*
 * Tests the renderers of the course one at a time: land, ways, grid, collision and the helper
 * nodes of models. Most components go through Start, which initialises them and steps the app
 * until they are ready, and several tests also call them earlier to see what is refused and what
 * is kept. The results are read from named world nodes or, for ways, from the exported mesh. Nodes
 * are looked for again only after a step, once their removal has taken effect.
 */
using com.tessarunvald;
using com.tessarunvald.level;
using com.tessarunvald.renderer.level;
using dna.tessarunvald.level;
using kx.core.math;
using rna.tessarunvald;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.level;
using Model = com.tessarunvald.renderer.level.Model;

namespace Zarvo.Tests.render;

public class CourseViewTests : WithLevels
{
    /// <summary>
    /// Initialize only begins the work, so the app is stepped and the component processed until it
    /// reports that it is ready. After 20 rounds the loop gives up, and the assertion fails instead
    /// of the test hanging.
    /// </summary>
    static T Start<T>(T component, GameplayParameter? game = null) where T : COM
    {
        Assert.True(component.Initialize(null, game ?? Course.Game(), null, null, null));
        for (var steps = 0; !component.IsInitialized() && steps < 20; steps++)
        {
            App.Current.Step();
            component.Process(0);
        }
        Assert.True(component.IsInitialized());
        return component;
    }

    static string[] Names(string parent) => [.. World.Find(parent)!.Children.Select(child => child.Name)];

    [Fact]
    public void The_land_of_a_file_is_drawn_with_two_materials()
    {
        Assert.True(new com.tessarunvald.level.file.Importer().ImportWithBinary(CourseFiles.Read("first"), out var document));
        var game = Course.Game();
        game.mode = GameplayParameter.Modes.Game;
        var land = new LandMeshRender();
        // The same data is refused before Start and accepted after it, so the component must be
        // ready first. Three stray bytes are refused without an exception.
        Assert.False(land.CreateMesh(document!.mesh.land_mesh, 0));
        Start(land, game);
        Assert.False(land.CreateMesh([1, 2, 3], 0));
        Assert.True(land.CreateMesh(document.mesh.land_mesh, 0));
        Assert.Equal(["wall", "ground"], Names("land"));
        land.DisposeMeshes();
        App.Current.Step();
        Assert.Empty(Names("land"));
        land.Terminate();
        App.Current.Step();
        Assert.Null(World.Find("land"));
    }

    /// <summary>The rows of the picture table that the tiles of a path show, in order.</summary>
    static int[] Masks(WayRender ways)
    {
        Assert.True(ways.ExportBinary(out var binary));
        Assert.True(new WayMeshImporter().ImportBinary(binary, out _, out var vertices, out var uvs, out _, out _));
        // Six vertices make one tile. The smallest and largest coordinates are added but not
        // halved, so each corner is doubled before it is compared.
        return [.. vertices!.Zip(uvs!).Chunk(6).Select(tile =>
        {
            var middle = (tile.Min(corner => corner.First.X) + tile.Max(corner => corner.First.X),
                tile.Min(corner => corner.First.Z) + tile.Max(corner => corner.First.Z));
            return Array.FindIndex(WayTable.UV, row => tile.All(corner =>
            {
                // Corners 0 and 1 have the larger z, 2 and 3 the smaller, and the odd ones have
                // the larger x. For a tile from x 20 to 22 the sum is 42: the corner at 22 gives
                // 44 and counts as the larger side. A tile that fits no row gives -1.
                var i = (corner.First.Z * 2 > middle.Item2 ? 0 : 2) + (corner.First.X * 2 > middle.Item1 ? 1 : 0);
                return Math.Abs(row[2 * i] - corner.Second.X) + Math.Abs(row[2 * i + 1] - corner.Second.Y) < 1e-5;
            }));
        })];
    }

    /// <summary>
    /// A tile is two units wide, so each tile of a path takes two segments of length one.
    /// </summary>
    static Segment[] Along(Vector3 from, int tiles) =>
        [.. Enumerable.Range(0, 2 * tiles).Select(i => new Segment(from + new Vector3(i, 0, 0), from + new Vector3(i + 1, 0, 0)))];

    [Fact]
    public void Ways_lie_on_the_ground_and_join_their_neighbours()
    {
        var level = Course.With((10, 10, 5), (11, 10, 5), (12, 10, 5));
        var ways = Start(new WayRender());
        // An export with no ways succeeds and gives null, not an empty array.
        Assert.True(ways.ExportBinary(out var binary) && binary == null);
        // A way needs the land under it, so it is refused until the land mesh creator is set.
        Assert.False(ways.AttachDocumentWay(0, new() { segment_count = 6, segments = Along(new(20, 2.5, 20), 3) }));
        ways.SetLandMeshCreator(level.land_mesh_creator);
        Assert.True(ways.AttachDocumentWay(0, new() { segment_count = 6, segments = Along(new(20, 2.5, 20), 3) }));
        // The rows act as sums of neighbours: 2 stands for one towards larger x and 8 for one
        // towards smaller x. The middle tile has both, which gives 10.
        Assert.Equal([2, 10, 8], Masks(ways));
        // When another path crosses this one, the shared tile gets a new picture as soon as it is attached again.
        Assert.True(ways.AttachDocumentWay(1,
            new() { segment_count = 2, segments = [new(new(22, 0, 22), new(22, 0, 23)), new(new(22, 0, 23), new(22, 0, 24))] }));
        Assert.True(ways.AttachDocumentWay(0, new() { segment_count = 6, segments = Along(new(20, 2.5, 20), 3) }));
        // The second way adds a tile at larger z, which counts 1 for the middle tile and turns 10
        // into 11. The new tile itself sees its neighbour at smaller z, which is 4.
        Assert.Equal([2, 11, 8, 4], Masks(ways));
        ways.ExportBinary(out binary);
        new WayMeshImporter().ImportBinary(binary, out _, out var vertices, out _, out _, out _);
        Assert.Equal([2.5f, 0], vertices!.Select(vertex => vertex.Y).Distinct());
        Assert.False(ways.AttachDocumentWay(2, new() { segment_count = 2, segments = Along(new(0, 0, 0), 1) }));
        Assert.True(ways.Clear() && ways.ExportBinary(out binary) && binary == null);
        // One segment of no length is still accepted as a way.
        Assert.True(ways.AttachDocumentWay(0, new() { segment_count = 1, segments = [default] }));
    }

    [Fact]
    public void Ways_follow_their_level()
    {
        var level = Course.With((10, 10, 5), (10, 11, 5), (11, 10, 5));
        var ways = new WayRender();
        ways.SetLandMeshCreator(level.land_mesh_creator);
        // The component asks for its level through this event, so the handler has to be attached
        // before Start.
        ways.RequestSetLevelEvent += () => ways.SetLevel(level);
        Start(ways);
        Assert.True(level.AddWay(new TilePoint(10, 0, 10), out var way));
        // The end is moved east, and must not end up in the row beside it.
        Assert.True(level.TranslateWayPoint(way, Chain.Points.End, new(24, 0, 20)));
        level.Update();
        Assert.Equal([2, 8], Masks(ways));
        Assert.True(ways.SetFilter(way, Filters.Hide));
        Assert.False(ways.SetFilter(way + 1, Filters.Hide));
        // Once the removal has been passed on by Update, the id is unknown to the renderer and a
        // filter for it is refused.
        level.RemoveWay(way);
        level.Update();
        Assert.False(ways.SetFilter(way, Filters.Unknown));
    }

    [Fact]
    public void The_grid_shows_the_borders_of_tiles_while_editing()
    {
        var game = Course.Game();
        game.level.tile_size = new(1, 1, 1);
        var grid = Start(new Grid(), game);
        Assert.True(grid.GetRootGrid(out var root));
        var lines = root!.Children[0];
        // Each pair of positions is one line: two along z, at x 0 and 2, and two along x, at z 0
        // and 2. The node is shifted by -1, so the borders lie around the origin.
        Assert.Equal([new(0, 0, 0), new(0, 0, 2), new(2, 0, 0), new(2, 0, 2), new(0, 0, 0), new(2, 0, 0), new(0, 0, 2), new(2, 0, 2)],
            lines.Get<MeshDrawer>().Mesh!.Positions.ToArray());
        Assert.Equal(new Vec3(-1, 0, -1), lines.Position);
        // The grid shows for Edit alone and hides when Game is set as well. Replay, coming after
        // Edit, leaves it visible.
        Assert.True(grid.PlayMode(GameplayParameter.Modes.Edit | GameplayParameter.Modes.Game) && !root.Active);
        Assert.True(grid.PlayMode(GameplayParameter.Modes.Edit) && root.Active);
        Assert.True(grid.PlayMode(GameplayParameter.Modes.Replay) && root.Active);
    }

    [Fact]
    public void Collision_that_comes_early_is_shown_later()
    {
        var collision = new Collision();
        // These vertices arrive before Start and must be kept. The refused null that follows must
        // not wipe them, as the three positions at the end prove.
        Assert.True(collision.SetVertices([default, default, default], [default, default, default], [0, 1, 2]));
        Assert.False(collision.SetVertices(null, [], []));
        Assert.False(collision.SetVisible(true));
        Start(collision);
        Assert.Null(World.Find("tile_collision"));
        Assert.True(collision.SetVisible(true));
        Assert.Equal(3, World.Find("tile_collision")!.Get<MeshDrawer>().Mesh!.Positions.Length);
    }

    [Fact]
    public void Helpers_of_models_are_hidden()
    {
        var model = new Node("cup").WithChildren(new Node("col_goal"), new Node("rim").WithChildren(new Node("bb_pass"), new Node("COL_up")));
        Assert.True(Model.HideDevelopmentNodes(model));
        // The search goes down into children, so bb_pass is found below rim. Prefixes are compared
        // with their case, which is why COL_up stays visible.
        Assert.Equal(["col_goal", "bb_pass"], model.All<Node>().Where(node => !node.Active).Select(node => node.Name));
        Assert.False(Model.HideDevelopmentNodes(new Node("").WithChildren(new Node("col_a"))));
        Assert.False(Model.HideDevelopmentNodes(null));
    }
}
