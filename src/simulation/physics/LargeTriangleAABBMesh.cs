using System.Runtime.InteropServices;
using kx.core.math;

namespace kx.physics.baselevel.collision;

/// <summary>
/// Triangles that never move by themselves, sorted into cells of 2 × 2 units over x and z from 0 to 100. A triangle lies in
/// the one cell that holds the centre of its box, in the order of its index: contacts keep that order.
/// </summary>
public class LargeTriangleAABBMesh() : Shape(Shapes.LargeTriangleAABBMesh)
{
    public const int kCapacitySize = 50;
    public const int kCapacityAABB = kCapacitySize * kCapacitySize;
    public const double kFuzzyEqualThreashold = 0.01f;

    public int triangle_count;
    public Triangle[] triangles = [];

    /// <summary>What the ground is made of, as bits, for each triangle.</summary>
    public int[] attributes = [];
    public Vector3 max, min;

    /// <summary>Null until the mesh is built.</summary>
    public List<int>?[]? aabb;

    // Contacts of the same moment keep the order in which the cells around a sphere are searched.
    static readonly double[][] aabb_offset =
        [[0, 0, -1], [1, 0, -1], [-1, 0, 0], [0, 0, 0], [1, 0, 0], [-1, 0, 1], [0, 0, 1], [1, 0, 1], [-1, 0, -1]];

    bool used_aabb_ = true;

    /// <summary>Whether flat edges are known. When the mesh has moved, the seams in its surfaces count as real edges.</summary>
    internal bool KnowsSeams => double.IsFinite(reach_);

    // No triangle reaches farther from the centre of its box than this, along x or z.
    double reach_;

    public bool CreateLargeTriangleAABBMesh(
        double[] vertices, int vertex_count, ushort[] triangles, int triangle_count, int[]? attributes, Matrix44 world, bool used_aabb)
    {
        Morsk.Assert(aabb == null, "do already initialized");
        used_aabb_ = used_aabb;
        Reserve(triangle_count / 3);
        for (var i = 0; i < triangle_count / 3; i++)
        {
            ref var triangle = ref this.triangles[this.triangle_count];
            triangle.SetVertices(Corner(i * 3), Corner(i * 3 + 1), Corner(i * 3 + 2), world);
            var attribute = attributes == null ? 0 : attributes[attributes.Length == 1 ? 0 : i];
            if (!Append(attribute)) continue;

            if (this.triangle_count == 1) min = max = triangle.raw_p0_;
            foreach (var corner in (ReadOnlySpan<Vector3>)[triangle.raw_p0_, triangle.raw_p1_, triangle.raw_p2_])
            {
                Vector3.MinPerElement(min, corner, out min);
                Vector3.MaxPerElement(max, corner, out max);
            }
        }
        if (this.triangle_count > 0)
        {
            min -= Vector3.one;
            max += Vector3.one;
        }
        FlattenSharedEdges();
        LogLost(triangle_count / 3);
        return true;

        Vector3 Corner(int i) => new(vertices[triangles[i] * 3], vertices[triangles[i] * 3 + 1], vertices[triangles[i] * 3 + 2]);
    }

    /// <summary>Builds the mesh from triangles that stand in the world already and know their edges.</summary>
    public bool RecreateLargeTriangleAABBMesh(
        int triangle_count, List<com.tessarunvald.level.collision.Triangle>?[]? triangles, Matrix44 world)
    {
        if (triangles == null)
        {
            Log.Error(Log.kPhysicsChannel, "invalid variable");
            return false;
        }
        Dispose();
        Reserve(triangle_count);
        foreach (var list in triangles)
            foreach (ref readonly var source in CollectionsMarshal.AsSpan(list))
            {
                var attribute = 0;
                TriangleToNativeTriangle(source, world, ref this.triangles[this.triangle_count], ref attribute);
                Append(attribute);
            }
        LogLost(triangle_count);
        return true;
    }

    void Reserve(int capacity)
    {
        aabb = new List<int>?[kCapacityAABB];
        triangles = new Triangle[capacity];
        attributes = new int[capacity];
        triangle_count = 0;
        reach_ = 0;
    }

    /// <summary>Keeps the triangle that was written behind the last one, unless it has no area.</summary>
    bool Append(int attribute)
    {
        ref readonly var triangle = ref triangles[triangle_count];
        if (!triangle.HasArea) return false;
        var size = triangle.max - triangle.min;
        reach_ = Math.Max(reach_, Math.Max(size.x, size.z) * 0.5 - 1);
        AddAABBTriangle(triangle, triangle_count);
        attributes[triangle_count++] = attribute;
        return true;
    }

    void LogLost(int expected)
    {
        if (triangle_count < expected)
            Log.Error(Log.kPhysicsChannel, $"{expected - triangle_count} of {expected} collision triangles have no area and were left out");
    }

    void FlattenSharedEdges()
    {
        for (var i = 0; i < triangle_count; i++)
            for (var k = i + 1; k < triangle_count; k++)
            {
                if (!Vector3.FuzzyEqual(triangles[i].n, triangles[k].n, kFuzzyEqualThreashold)) continue;
                for (var a = 0; a < 3; a++)
                    for (var b = 0; b < 3; b++)
                    {
                        ref var edge = ref EdgeOf(ref triangles[i], a);
                        ref var other = ref EdgeOf(ref triangles[k], b);
                        CheckSameSegment(edge.from, edge.to, other.from, other.to, out var same);
                        if (same) edge.type = other.type = Edge.Types.Flat;
                    }
            }
    }

    static ref Edge EdgeOf(ref Triangle triangle, int index)
    {
        if (index == 0) return ref triangle.edge0;
        if (index == 1) return ref triangle.edge1;
        return ref triangle.edge2;
    }

    /// <summary>The cell of a point, −1 outside the grid. A mesh without a grid has all triangles in cell 0.</summary>
    public int GetAABBIndex(double x, double y, double z)
    {
        if (!used_aabb_) return 0;
        double i = Math.Floor(x / 2), j = Math.Floor(z / 2);
        return i is >= 0 and < kCapacitySize && j is >= 0 and < kCapacitySize ? (int)i * kCapacitySize + (int)j : -1;
    }

    public bool GetTriangleList(int aabb_index, [NotNullWhen(true)] out List<int>? triangle_list)
    {
        triangle_list = aabb != null && (uint)aabb_index < kCapacityAABB ? aabb[aabb_index] : null;
        return triangle_list != null;
    }

    /// <summary>Whether the cell of a position holds triangles. False when the mesh is not built.</summary>
    public bool IsExistTriangles(Vector3 position, out bool exist)
    {
        exist = GetTriangleList(GetAABBIndex(position.x, position.y, position.z), out var list) && list.Count > 0;
        return aabb != null;
    }

    public static double[][] GetAABBOffset() => aabb_offset;

    /// <summary>
    /// The rows and columns of all cells with a triangle that comes as near to a place as <paramref name="distance"/> along both
    /// axes. None without a grid, nor when the mesh has moved away from it.
    /// </summary>
    internal (int i0, int i1, int j0, int j1) GetCellsAround(double x, double z, double distance)
    {
        if (!used_aabb_ || !KnowsSeams) return (0, -1, 0, -1);
        distance += reach_;
        return (Cell(x - distance), Cell(x + distance), Cell(z - distance), Cell(z + distance));

        static int Cell(double x) => (int)Math.Clamp(Math.Floor(x / 2), 0, kCapacitySize - 1);
    }

    /// <summary>Moves the triangles but not their cells, and turns every edge convex again.</summary>
    public override void UpdateWorld(Matrix44 world)
    {
        for (var i = 0; i < triangle_count; i++) triangles[i].SetWorld(world);
        reach_ = double.PositiveInfinity;
    }

    public override void Dispose()
    {
        aabb = null;
        min = max = default;
        attributes = [];
        triangles = [];
        triangle_count = 0;
    }

    public static bool CheckSameSegment(Vector3 p0, Vector3 p1, Vector3 q0, Vector3 q1, out bool same)
    {
        same = Same(p0, q0) && Same(p1, q1) || Same(p0, q1) && Same(p1, q0);
        return true;
        static bool Same(Vector3 a, Vector3 b) => Vector3.FuzzyEqual(a, b, kFuzzyEqualThreashold);
    }

    public static bool TriangleToNativeTriangle(
        in com.tessarunvald.level.collision.Triangle src, Matrix44 world, ref Triangle dst, ref int attribute)
    {
        Vector3 p0 = src.p0.ToRoundDown(), p1 = src.p1.ToRoundDown(), p2 = src.p2.ToRoundDown();
        dst.raw_p0_ = p0;
        dst.raw_p1_ = p1;
        dst.raw_p2_ = p2;
        dst.SetTrinalge(p0, p1, p2, src.m.ToRoundDown(), src.n.ToRoundDown(), Scalar.ToRoundDown(src.d),
            Convert(src, src.edge0), Convert(src, src.edge1), Convert(src, src.edge2));
        attribute = src.userdata;
        return true;

        // The ends keep all their decimals.
        static Edge Convert(in com.tessarunvald.level.collision.Triangle src, com.tessarunvald.level.collision.Triangle.Edge edge)
        {
            src.GetPoint(edge.start, out var from);
            src.GetPoint(edge.end, out var to);
            return new((Edge.Types)edge.type, from, to);
        }
    }

    public void AddAABBTriangle(in Triangle triangle, int id)
    {
        var centre = (triangle.min + triangle.max) * 0.5;
        var cell = GetAABBIndex(centre.x, centre.y, centre.z);
        if (aabb != null && cell >= 0) (aabb[cell] ??= []).Add(id);
    }

    /// <summary>
    /// The nearest triangle along the whole line through start and end, or only between the two. Of several at one point the
    /// last one counts.
    /// </summary>
    internal bool DetectSegment(Vector3 start, Vector3 end, bool between, ref double variable, ref Vector3 point, ref Vector3 normal)
    {
        variable = double.PositiveInfinity;
        var nearest = -1;
        // Only the cells around a plumb line can hold what it meets.
        if (used_aabb_ && start.x == end.x && start.z == end.z && KnowsSeams)
        {
            var around = GetCellsAround(start.x, start.z, 0.01);
            for (var i = around.i0; i <= around.i1; i++)
                for (var j = around.j0; j <= around.j1; j++)
                    foreach (var index in CollectionsMarshal.AsSpan(aabb?[i * kCapacitySize + j]))
                        Test(index, ref variable, ref point, ref normal);
        }
        else
        {
            for (var i = 0; i < triangle_count; i++) Test(i, ref variable, ref point, ref normal);
        }
        return nearest >= 0;

        void Test(int index, ref double variable, ref Vector3 point, ref Vector3 normal)
        {
            ref var triangle = ref triangles[index];
            double t = 0;
            Vector3 hit = default;
            if (IntersectLinePlane.Detect(start, end, triangle.m, triangle.n, triangle.d, triangle.p0, triangle.p1, triangle.p2, ref t, ref hit) == 0)
                return;
            if (between && t is < 0 or > 1) return;
            if (t > variable || t == variable && index < nearest) return;
            nearest = index;
            variable = t;
            point = hit;
            normal = triangle.n;
        }
    }
}
