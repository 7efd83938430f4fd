using kx.core.math;

namespace com.tessarunvald.level.collision;

/// <summary>One triangle of the ground that the ball rolls on. Edge classes decide how it passes from one to the next.</summary>
public struct Triangle
{
    public const int kPointCount = 3;
    public const int kEdgeCount = 3;

    // Single-precision values, widened: the decimal ones would decide border cases differently.
    const double kSameNormal = 0.99f;
    const double kSamePoint = 0.001f;

    public Vector3 p0, p1, p2;
    /// <summary>(p1 − p0) × (p2 − p0).</summary>
    public Vector3 m;
    public Vector3 n;
    public double d;
    public Edge edge0, edge1, edge2;
    public int userdata;

    public struct Edge(Edge.Types type, int start, int end)
    {
        /// <summary>A ball ignores flat edges; only convex ones can deflect it.</summary>
        public enum Types { Flat, Convex, Concave }

        public Types type = type;
        public int start = start;
        public int end = end;

        public readonly void Print(int edge_no) { }
    }

    public void Reset() => this = default;

    public readonly bool GetPoint(int index, out Vector3 point)
    {
        point = index switch { 0 => p0, 1 => p1, 2 => p2, _ => default };
        return index is >= 0 and < kPointCount;
    }

    public readonly bool GetEdge(int index, out Edge edge)
    {
        edge = index switch { 0 => edge0, 1 => edge1, 2 => edge2, _ => default };
        return index is >= 0 and < kEdgeCount;
    }

    public bool SetEdge(int index, Edge edge)
    {
        switch (index)
        {
            case 0: edge0 = edge; return true;
            case 1: edge1 = edge; return true;
            case 2: edge2 = edge; return true;
            default: return false;
        }
    }

    public void CalcNormal()
    {
        Vector3.Cross(p1 - p0, p2 - p0, out m);
        Vector3.Normalize(m, out n);
        d = Vector3.Dot(n, p0);
    }

    /// <summary>Hands the corners and normals to <see cref="Vector3.Print"/>, which is silent.</summary>
    public readonly void Print(string text = "")
    {
        p0.Print("P0: ");
        p1.Print("P1: ");
        p2.Print("P2: ");
        m.Print("M: ");
        n.Print("N: ");
    }

    /// <summary>Gives the edges that two triangles of nearly the same slope share the class <paramref name="same_edge_type"/>.</summary>
    public static bool CalcTriangleToTriangle(ref Triangle triangle0, ref Triangle triangle1,
        bool reset_edge, Edge.Types same_edge_type, out bool update)
    {
        update = reset_edge;
        if (reset_edge)
        {
            triangle0.edge0.type = triangle0.edge1.type = triangle0.edge2.type = Edge.Types.Convex;
            triangle1.edge0.type = triangle1.edge1.type = triangle1.edge2.type = Edge.Types.Convex;
        }
        if (!(Vector3.Dot(triangle0.n, triangle1.n) > kSameNormal))
            return true;
        Span<Vector3> ends = stackalloc Vector3[4 * kEdgeCount];
        if (!GetEnds(triangle0, ends[..6]) || !GetEnds(triangle1, ends[6..]))
            return false;
        for (var i = 0; i < kEdgeCount; i++)
            for (var j = 0; j < kEdgeCount; j++)
            {
                if (!CheckSameSegment(ends[2 * i], ends[2 * i + 1], ends[6 + 2 * j], ends[7 + 2 * j]))
                    continue;
                SetType(ref triangle0, i, same_edge_type);
                SetType(ref triangle1, j, same_edge_type);
                update = true;
            }
        return true;
    }

    /// <summary>The bytes that one triangle takes in the collision data.</summary>
    public static int GetBinarySize() => 77;

    static bool GetEnds(in Triangle triangle, Span<Vector3> ends)
    {
        var valid = true;
        for (var i = 0; i < kEdgeCount; i++)
        {
            triangle.GetEdge(i, out var edge);
            valid &= triangle.GetPoint(edge.start, out ends[2 * i]) & triangle.GetPoint(edge.end, out ends[2 * i + 1]);
        }
        return valid;
    }

    static void SetType(ref Triangle triangle, int index, Edge.Types type)
    {
        triangle.GetEdge(index, out var edge);
        edge.type = type;
        triangle.SetEdge(index, edge);
    }

    static bool CheckSameSegment(Vector3 p0, Vector3 p1, Vector3 q0, Vector3 q1) =>
        Vector3.FuzzyEqual(p0, q0, kSamePoint) && Vector3.FuzzyEqual(p1, q1, kSamePoint) ||
        Vector3.FuzzyEqual(p0, q1, kSamePoint) && Vector3.FuzzyEqual(p1, q0, kSamePoint);
}
