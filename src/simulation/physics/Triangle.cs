using kx.core.math;

namespace kx.physics.baselevel.collision;

public struct Edge(Edge.Types type, Vector3 from, Vector3 to)
{
    /// <summary>A sphere rolls over a flat edge as if it were not there, and meets a convex one.</summary>
    public enum Types { Flat, Convex, Concave }

    public Types type = type;
    public Vector3 to = to, from = from, direction = to - from;
}

/// <summary>A triangle with all that the contact tests need, worked out once.</summary>
public struct Triangle
{
    /// <summary>The corners' box, wider by 1 on every side. It holds no point when the triangle has no area.</summary>
    public Vector3 min, max;

    public Vector3 p0, p1, p2;

    /// <summary>(p1 − p0) × (p2 − p0).</summary>
    public Vector3 m;
    public Vector3 n;
    public double d;
    public Edge edge0, edge1, edge2;

    public Vector3 raw_p0_, raw_p1_, raw_p2_;

    // Directions in the plane, at right angles to the edges p1p2, p0p1 and p2p0: the ones of the test whether a point lies
    // inside, which takes the corners in the order p2, p1, p0.
    internal Vector3 side0, side1, side2;

    /// <summary>False for corners on one line: nothing can touch such a triangle.</summary>
    internal readonly bool HasArea => min.x <= max.x;

    public void SetVertices(Vector3 p0, Vector3 p1, Vector3 p2, Matrix44 world)
    {
        raw_p0_ = p0;
        raw_p1_ = p1;
        raw_p2_ = p2;
        SetWorld(world);
    }

    public void SetWorld(Matrix44 world)
    {
        Matrix44.Apply(world, raw_p0_, out p0);
        Matrix44.Apply(world, raw_p1_, out p1);
        Matrix44.Apply(world, raw_p2_, out p2);
        Vector3.Cross(p1 - p0, p2 - p0, out m);
        n = m;
        if (!n.SafeNormalize()) n = default;
        d = Vector3.Dot(n, p0);
        CalcEdge();
        CalcAABB();
    }

    public void CalcEdge()
    {
        edge0 = new(Edge.Types.Convex, p0, p1);
        edge1 = new(Edge.Types.Convex, p1, p2);
        edge2 = new(Edge.Types.Convex, p2, p0);
    }

    public void CalcAABB()
    {
        Vector3.MinPerElement(p0, p1, out min);
        Vector3.MinPerElement(min, p2, out min);
        Vector3.MaxPerElement(p0, p1, out max);
        Vector3.MaxPerElement(max, p2, out max);
        min -= Vector3.one;
        max += Vector3.one;

        Vector3.Cross(p1 - p2, n, out side0);
        Vector3.Cross(p0 - p1, n, out side1);
        Vector3.Cross(p2 - p0, n, out side2);
        if (!side0.SafeNormalize() || !side1.SafeNormalize() || !side2.SafeNormalize())
        {
            min = new(double.PositiveInfinity);
            max = new(double.NegativeInfinity);
        }
    }

    public void SetTrinalge(Vector3 p0, Vector3 p1, Vector3 p2, Vector3 m, Vector3 n, double d, Edge edge0, Edge edge1, Edge edge2)
    {
        this.p0 = p0;
        this.p1 = p1;
        this.p2 = p2;
        this.m = m;
        this.n = n;
        this.d = d;
        this.edge0 = edge0;
        this.edge1 = edge1;
        this.edge2 = edge2;
        CalcAABB();
    }
}
