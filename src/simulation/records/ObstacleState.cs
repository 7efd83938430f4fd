using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;

namespace rna.tessarunvald.simulation;

/// <summary>An obstacle as the ball meets it. Corners are seen from its position.</summary>
public struct Obstacle
{
    public const short kVersion = 1;
    public const string kFormat = "INGAME-OBSTACLE";
    public const int kInvalidId = -1;

    [Flags]
    public enum States { Unknown = 0, Appearance = 1, Idle = 2, Destroy = 4, Omit = 8 }

    /// <summary>When a ball counts as touching the obstacle: in its box, rolling over its ground, or crossing its line.</summary>
    public enum Tests { Aabb, Ground, PassingOfLine }

    static readonly Snapshot<Obstacle> kSnapshot = new Snapshot<Obstacle>().Add(0, (ref o) => ref o.state);

    public bool use;
    public int tile_point_index;
    public States state;
    public Vector3 position;
    public Vector3 right, up, front;
    public int stage_scale;
    public Vector3 scale, offset;
    public Quat orientation;
    public Vector3 half_size_for_in, half_size_for_out;
    public Vector3 min_for_in, max_for_in, min_for_out, max_for_out;
    public Tests test;
    public GroundTest ground_for_in, ground_for_out;
    public int rigidbody_id;
    /// <summary>The upright rectangle through an obstacle that acts on who crosses it.</summary>
    public Triangle[]? shape_triangles;
    public ObstacleEffects effect;
    public rna.ingame.database.gimmick.Obstacle? rna_obstacle;

    public readonly bool ToBinary(short version, out byte[] binary) => kSnapshot.ToBinary(kFormat, version, this, out binary);
    public static bool FromBinary(byte[]? binary, ref Obstacle obstacle) => kSnapshot.FromBinary(kFormat, binary, ref obstacle);
}

/// <summary>A piece of ground with four corners; heights play no part.</summary>
public struct GroundTest
{
    public Vector3 a, b, c, d;
    public Vector3 edge_normal1, edge_normal2, edge_normal3, edge_normal4;

    public GroundTest(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        this.a = a;
        this.b = b;
        this.c = c;
        this.d = d;
        edge_normal1 = Normal(b - a);
        edge_normal2 = Normal(c - b);
        edge_normal3 = Normal(d - c);
        edge_normal4 = Normal(a - d);
    }

    /// <summary>Edges count as inside, whichever way round the corners run.</summary>
    public readonly bool Contains(Vector3 p)
    {
        double s1 = Vector3.Dot(p - a, edge_normal1), s2 = Vector3.Dot(p - b, edge_normal2);
        double s3 = Vector3.Dot(p - c, edge_normal3), s4 = Vector3.Dot(p - d, edge_normal4);
        return s1 >= 0 && s2 >= 0 && s3 >= 0 && s4 >= 0 || s1 <= 0 && s2 <= 0 && s3 <= 0 && s4 <= 0;
    }

    public readonly void GetBounds(out Vector3 min, out Vector3 max)
    {
        Vector3.MinPerElement(a, b, out min);
        Vector3.MinPerElement(min, c, out min);
        Vector3.MinPerElement(min, d, out min);
        Vector3.MaxPerElement(a, b, out max);
        Vector3.MaxPerElement(max, c, out max);
        Vector3.MaxPerElement(max, d, out max);
    }

    static Vector3 Normal(Vector3 edge)
    {
        Vector3.Cross(edge, Vector3.up, out var normal);
        normal.SafeNormalize();
        return normal;
    }
}
