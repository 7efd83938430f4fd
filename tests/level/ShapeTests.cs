using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using kx.core.math;

namespace Zarvo.Tests.level;

public class ShapeTests
{
    const Triangle.Edge.Types Flat = Triangle.Edge.Types.Flat, Convex = Triangle.Edge.Types.Convex;

    record Face(ShapeMesh Mesh, int Step, Directions Side, int[] Corners, Triangle.Edge.Types[] Edges, Vector3[] Points)
    {
        public IEnumerable<Triangle> Triangles => Corners.Chunk(3).Select(corner =>
        {
            var triangle = new Triangle { p0 = Points[corner[0]], p1 = Points[corner[1]], p2 = Points[corner[2]] };
            triangle.CalcNormal();
            return triangle;
        });
    }

    static List<Face> AllFaces()
    {
        var faces = new List<Face>();
        foreach (var type in Enumerable.Range(1, 9).Select(type => (ShapeTypes)type))
            foreach (var mesh in Shape.kMeshes[(int)type].OfType<ShapeMesh>().DistinctBy(mesh => mesh.GetType()))
                for (var step = Shape.GetMinStep(type); step <= Shape.GetMaxStep(type); step++)
                    for (var side = Directions.North; side < Directions.Max; side++)
                    {
                        Assert.True(
                            mesh.GetMesh(step, side, out var points, out _, out var corners, out var count, out var edges, out var edge_count));
                        Assert.Equal(count, edge_count);
                        if (count > 0)
                            faces.Add(new(mesh, step, side, corners!, edges!, points));
                    }
        return faces;
    }

    [Fact]
    public void Every_table_holds_a_closed_solid_that_faces_outwards()
    {
        var faces = AllFaces();
        Assert.Equal(28, faces.DistinctBy(face => face.Mesh.GetType()).Count());
        Assert.Equal(602, faces.Sum(face => face.Corners.Length / 3));

        foreach (var face in faces)
        {
            var side = TilePoint.directions[(int)face.Side];
            var outwards = new Vector3(side.x, side.y, side.z);
            foreach (var triangle in face.Triangles)
            {
                Assert.True(Vector3.Dot(triangle.n, outwards) > (face.Side == Directions.Top ? 0.1 : 0.999), $"{face}");
                if (face.Side != Directions.Top)
                    Assert.Equal(0.5, triangle.d);
            }
        }

        foreach (var solid in faces.Where(face => face.Mesh is not (ShapeMeshWall or ShapeMeshFlat)).GroupBy(face => (face.Mesh, face.Step)))
        {
            var edges = solid.SelectMany(face => face.Corners.Chunk(3)).SelectMany(t => new[] { (t[0], t[1]), (t[1], t[2]), (t[2], t[0]) }).ToList();
            Assert.Equal(edges.Count, edges.Distinct().Count());
            var open = edges.Where(edge => !edges.Contains((edge.Item2, edge.Item1)));
            Assert.Equal([(0, 2), (1, 0), (2, 3), (3, 1)], open.Order());
        }
    }

    [Theory]
    [InlineData(ShapeTypes.Wall, Directions.North, 1, Directions.North, "0 4 1 1 4 5", "101 011")]
    [InlineData(ShapeTypes.Slope, Directions.East, 3, Directions.Top, "2 15 13 2 13 0", "110 011")]
    [InlineData(ShapeTypes.Slope, Directions.South, 1, Directions.Top, "4 2 5 2 3 5", "101 110")]
    [InlineData(ShapeTypes.HalfSlope, Directions.South, 3, Directions.Top, "2 15 12 12 15 13", "111 111")]
    [InlineData(ShapeTypes.Concave, Directions.East, 4, Directions.West, "1 17 19 1 19 3", "110 011")]
    [InlineData(ShapeTypes.LooseHill, Directions.West, 2, Directions.Top, "2 3 1 8 2 1", "111 111")]
    [InlineData(ShapeTypes.SteepHill, Directions.South, 2, Directions.Top, "2 11 8 8 11 17", "101 011")]
    [InlineData(ShapeTypes.SteepHill, Directions.North, 2, Directions.South, "2 3 11 2 11 18", "110 011")]
    [InlineData(ShapeTypes.Convex, Directions.West, 4, Directions.Top, "1 16 19 2 19 16", "111 111")]
    public void Steps_lift_the_corners_and_plane_sides_have_a_flat_diagonal(ShapeTypes type,
        Directions facing, int step, Directions side, string corners, string edges)
    {
        Assert.True(new Shape(type, step, facing).GetMesh(out var mesh));
        mesh!.GetMesh(step, side, out var points, out _, out var triangles, out _, out var classes, out _);
        Assert.Equal(corners, string.Join(' ', triangles!));
        Assert.Equal(edges, string.Concat(classes!.Select(type => (int)type)).Insert(3, " "));
        Assert.Equal((-0.5, 4, -0.5), (points[19].x, points[19].y, points[19].z));
    }

    [Fact]
    public void Shapes_without_triangles_have_no_mesh()
    {
        Assert.False(new Shape(ShapeTypes.Unknown, 0, Directions.North).GetMesh(out _));
        Assert.True(new Shape(ShapeTypes.Gimmick, 0, Directions.North).GetMesh(out var gimmick));
        Assert.True(new Shape(ShapeTypes.Flat, 1, Directions.Top).GetMesh(out var upwards));
        Assert.Null(gimmick);
        Assert.Null(upwards);
        Assert.Throws<IndexOutOfRangeException>(() => new ShapeMeshWall().GetMesh(0, Directions.North, out _, out _, out _, out _, out _, out _));
    }

    [Theory]
    [InlineData(-1, 1, true, 0)]
    [InlineData(21, 1, true, 0)]
    [InlineData(0, 0, true, 0)]
    [InlineData(0, 4, false, 0)]
    [InlineData(12, 2, false, 0)]
    [InlineData(8, 3, true, 198)]
    [InlineData(12, 1, true, 12)]
    public void Footprints_exist_for_the_sizes_of_their_obstacle(int collision_id, int scale, bool success, int cells)
    {
        Assert.Equal(success, ShapeObstacle.AttachShapeMesh(collision_id, scale, out var shape));
        Assert.Equal(cells > 0, shape.has_shape);
        Assert.Equal(cells, shape.local_points?.Length ?? 0);
    }

    [Fact]
    public void Footprints_list_their_cells_column_by_column()
    {
        static string Cells(int collision_id, int scale)
        {
            ShapeObstacle.AttachShapeMesh(collision_id, scale, out var shape);
            return string.Join(' ',
                shape.local_points!.Zip(shape.shapes!, (p, s) => $"{p.x},{p.y},{p.z}{s.type.ToString()[0]}{s.step}{s.direction.ToString()[0]}"));
        }
        Assert.Equal("-1,0,-1W1N -1,1,-1S1N 0,0,-1W1N 0,1,-1S1N -1,0,0S1N 0,0,0S1N", Cells(0, 2));
        Assert.Equal("0,0,-1W1N 0,1,-1W1N 0,2,-1S2N 0,0,0S2N", Cells(5, 1));
        Assert.Equal("0,3,0F1N", Cells(12, 1).Split(' ')[7]);
        Assert.Equal("0,0,-1W1N", Cells(20, 1).Split(' ')[5]);
        Assert.StartsWith("0,0,0W1N", Cells(19, 2));
        Assert.EndsWith("-1,16,-1F1N", Cells(19, 2));
        Assert.Equal(Cells(14, 2), Cells(20, 3));

        var shapes = ShapeObstacle.kShapeObstacles.SelectMany(row => row).SelectMany(record => record.shapes ?? []).ToList();
        Assert.Equal((1693, 1321, 40, 328, 4),
            (shapes.Count, Count(ShapeTypes.Wall), Count(ShapeTypes.Flat), Count(ShapeTypes.Slope), Count(ShapeTypes.LooseHill)));
        int Count(ShapeTypes type) => shapes.Count(shape => shape.type == type && shape.IsValidStep());
    }

    [Fact]
    public void Two_halves_of_a_square_share_a_flat_edge()
    {
        Vector3 a = new(0, 0, 0), b = new(0, 0, 1), c = new(1, 0, 1), d = new(1, 0, 0);
        var first = Create(a, b, c);
        var second = Create(a, c, d);
        Assert.True(Triangle.CalcTriangleToTriangle(ref first, ref second, true, Flat, out var update));
        Assert.True(update);
        Assert.Equal([Convex, Convex, Flat], Types(first));
        Assert.Equal([Flat, Convex, Convex], Types(second));

        second.n = -second.n;
        Assert.True(Triangle.CalcTriangleToTriangle(ref first, ref second, false, Triangle.Edge.Types.Concave, out update));
        Assert.False(update);
        second.n = first.n;
        second.edge1.start = 3;
        Assert.False(Triangle.CalcTriangleToTriangle(ref first, ref second, false, Flat, out _));
    }

    internal static Triangle Create(Vector3 p0, Vector3 p1, Vector3 p2)
    {
        var triangle = new Triangle { p0 = p0, p1 = p1, p2 = p2, edge0 = new(Convex, 0, 1), edge1 = new(Convex, 1, 2), edge2 = new(Convex, 2, 0) };
        triangle.CalcNormal();
        return triangle;
    }

    static Triangle.Edge.Types[] Types(Triangle triangle) => [triangle.edge0.type, triangle.edge1.type, triangle.edge2.type];
}
