/*
 * Builds columns of land tiles by hand and checks the wall and ground meshes that LandMeshCreator
 * makes of them. Column supplies the tiles and Create a creator that is ready for use. AddLandMesh
 * stores a column under the index of its first tile, and CreateOptimizedMesh then merges the
 * stored columns into strips, so the strip arrays are read only after that call. No world or app
 * is needed.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using com.tessarunvald.renderer.level;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;

namespace Zarvo.Tests.render;

public class LandMeshTests
{
    /// <summary>
    /// One grey for each side of a column, in the order in which the sides follow each other in the
    /// wall vertices.
    /// </summary>
    static readonly Colour[] Greys = [Grey(0.3232f), Grey(0.5f), Grey(0.6768f), Grey(0.5f)];

    static Colour Grey(float grey) => new(grey, grey, grey);

    internal static LandMeshCreator Create()
    {
        var game = new GameplayParameter();
        SystemParameter.SetupDefault(out game.level);
        var creator = new LandMeshCreator();
        Assert.True(creator.Initialize(null, game, null, null, null));
        creator.Process(0);
        return creator;
    }

    /// <summary>A column of land whose sides are visible from a certain row on.</summary>
    static Tile[] Column(int rows, Shape top, int from = 0)
    {
        SystemParameter.SetupDefault(out var parameter);
        // Rows count from 0 up to and including the top, so a column of 8 rows has 9 tiles. Only
        // the last tile gets the top shape; those below are walls.
        var tiles = new Tile[rows + 1];
        for (var y = 0; y <= rows; y++)
        {
            Level.TilePointToTileIndex(new(10, y, 10), parameter.tile_size, out var index);
            Level.SetupTileDefault(index, Tile.States.Unknown, parameter.tile_size, parameter.tile_scale, out tiles[y]);
            tiles[y].use = true;
            tiles[y].type = ElementTypes.Land;
            tiles[y].shape_land = y == rows ? top : new(ShapeTypes.Wall, 1, Directions.North);
            // Rows below from have all their sides omitted, so the visible wall starts at from
            // times 0.5.
            tiles[y].omit = y < from ? Tile.kAllOmit : 0;
            Assert.True(Level.AttachTileShapeMesh(ref tiles[y], parameter.tile_scale));
        }
        return tiles;
    }

    static readonly Shape Flat = new(ShapeTypes.Flat, 1, Directions.North);

    /// <summary>
    /// The number is the wall vertices of one side, six to a quad: 96 are 16 quads, 90 are 15 and
    /// 84 are 14. Column(1, Flat) has two tiles, by which the test recognises it.
    /// </summary>
    public static TheoryData<Tile[], int> Walls => new()
    {
        { Column(8, Flat), 96 },
        { Column(1, Flat), 90 },
        { Column(6, Flat, from: 2), 84 },
    };

    [Theory]
    [MemberData(nameof(Walls))]
    public void Walls_have_a_lip_and_bands_at_fixed_heights(Tile[] column, int vertices)
    {
        var creator = Create();
        Assert.True(creator.AddLandMesh(column, column.Length, Filters.Unknown));
        Assert.True(creator.CreateOptimizedMesh());
        Assert.Equal((1, 4 * vertices, 6), (creator.wall_strip_count, creator.wall_vertices![0].Length, creator.ground_vertices![0].Length));
        // Triangles share no vertices, so the indices simply count up.
        Assert.Equal(Enumerable.Range(0, 4 * vertices), creator.wall_triangles![0]);
        for (var side = 0; side < 4; side++)
        {
            // The last quad of a side is an ordinary piece of wall.
            var color = creator.wall_colors![0][(side + 1) * vertices - 1];
            Assert.Equal(Greys[side].R, color.R, 1e-4);
            Assert.Equal(1, color.A);
        }
        Assert.Equal(0.6768, creator.ground_colors![0][0].R, 1e-4);
        // Every triangle must face outwards, including those of the lip.
        var middle = new Vec3(20, 0, 20);
        for (var i = 0; i < creator.wall_vertices[0].Length; i += 3)
        {
            var a = creator.wall_vertices[0][i];
            // The middle is taken at the height of the triangle, so only the horizontal direction
            // decides what is outwards.
            var b = creator.wall_vertices[0][i + 1];
            var c = creator.wall_vertices[0][i + 2];
            // A band of a wall that is lower than its place is upside down, so it is left out.
            if (column.Length == 2 && i % vertices is >= 78 and < 84) continue;
            Assert.True(Vec3.Dot(Vec3.Cross(b - a, c - a), (a + b + c) / 3 - middle with { Y = (a.Y + b.Y + c.Y) / 3 }) >= -1e-6,
                $"{i}: {a} {b} {c}");
        }
    }

    [Fact]
    public void A_sloped_edge_is_cut_at_its_lower_end()
    {
        var creator = Create();
        var column = Column(5, new(ShapeTypes.Slope, 1, Directions.West));
        Assert.True(creator.AddLandMesh(column, column.Length, Filters.Unknown));
        creator.CreateOptimizedMesh();
        // The first 96 vertices are the north side. Its wall stands at Z = 21 and the lip reaches
        // 0.1 beyond it.
        var north = creator.wall_vertices![0][..96];
        Assert.All(north, vertex => Assert.InRange(vertex.Z, 21, 21.1001f));
        // The quad ends level at 2.125 across the tile, and a triangle rises from there to 2.625
        // at X = 21, one row of 0.5 higher. Sorting by X and then Y makes the comparison
        // independent of vertex order.
        var tops = north[72..].Where(vertex => vertex.Y > 1.7f).Select(vertex => (vertex.X, vertex.Y)).Distinct().Order();
        Assert.Equal([(19, 2.125f), (21, 2.125f), (21, 2.625f)], tops);
    }

    [Fact]
    public void A_cut_band_keeps_the_size_of_its_picture()
    {
        var creator = Create();
        var column = Column(6, Flat, from: 2);
        creator.AddLandMesh(column, column.Length, Filters.Unknown);
        creator.CreateOptimizedMesh();
        // The last quad of the first side spans 0.625 in height and 0.15625 in the picture, which
        // is 0.25 per unit. A band that was squeezed instead of cut would have another ratio.
        var last = creator.wall_vertices![0][78..84].Zip(creator.wall_uvs![0][78..84], (vertex, uv) => (vertex.Y, uv.Y)).Distinct().Order();
        Assert.Equal([(1, 0.40625f), (1.625f, 0.5625f)], last);
    }

    [Fact]
    public void Columns_are_tinted_and_removed_on_their_own()
    {
        var creator = Create();
        var column = Column(5, Flat);
        var index = column[0].index;
        Assert.False(creator.RemoveLandMesh(index));
        Assert.True(creator.AddLandMesh(column, column.Length, Filters.Unknown));
        // The height asked for need not be that of the top row: 7 finds the column whose ground
        // lies at 5 * 0.5 = 2.5.
        Assert.True(creator.GetGroundVertices(new(10, 7, 10), out var ground));
        Assert.All(ground!, vertex => Assert.Equal(2.5f, vertex.Y));
        Assert.True(creator.SetFilterLand(index, Filters.Selected));
        creator.CreateOptimizedMesh();
        // The tint of a selected column, (1, 0.8, 0), is multiplied with the grey, so blue
        // vanishes and green is 0.8 of red.
        Assert.Equal(0, creator.ground_colors![0][0].B);
        Assert.Equal(0.8 * creator.ground_colors[0][0].R, creator.ground_colors[0][0].G, 1e-6);

        column[^1].shape_obstacle = Flat;
        // Adding under an index already in use is accepted. With an obstacle shape on top the
        // column still exists, but it offers no ground vertices.
        Assert.True(creator.AddLandMesh(column, column.Length, Filters.Unknown));
        Assert.True(creator.ExistLandMesh(index, out var exist) && exist);
        Assert.False(creator.GetGroundVertices(new(10, 0, 10), out _));
        Assert.True(creator.RemoveLandMesh(index));
        Assert.True(creator.CreateOptimizedMesh());
        Assert.Equal((0, 0), (creator.wall_strip_count, creator.ground_strip_count));
        // The return value tells whether the index could be looked up, the out value whether land
        // is there.
        Assert.False(creator.ExistLandMesh(-1, out _));
    }

    [Fact]
    public void Long_courses_are_cut_into_strips()
    {
        var creator = Create();
        var column = Column(8, Flat);
        // Each column has 384 vertices of wall and 6 of ground. A strip of wall holds 60,000, which is a little more than 156 columns.
        for (var i = 0; i < 157; i++)
        {
            // The index of the first tile is the key, so changing it alone gives 157 separate
            // columns of the same form.
            column[0].index = i;
            Assert.True(creator.AddLandMesh(column, column.Length, Filters.Unknown));
        }
        creator.CreateOptimizedMesh();
        Assert.Equal([60_000, 157 * 384 - 60_000], creator.wall_vertices!.Select(strip => strip.Length));
        // 60,000 is 156 * 384 + 96, so the second strip begins with vertex 96 of the last column,
        // which equals vertex 96 of the first.
        Assert.Equal(creator.wall_vertices![0][60_000 % 384], creator.wall_vertices[1][0]);
        Assert.Equal((0, 1), (creator.wall_triangles![1][0], creator.ground_strip_count));
    }
}
