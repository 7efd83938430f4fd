/*
 * Declares passive records for the characters, obstacles, targets, teams and territories of a
 * game. They have no methods, so whoever holds one reads and writes its fields directly and must
 * keep them consistent. Team is a struct, so an assignment copies it and an edit must reach the
 * stored element; the others are classes, shared by reference.
 */
using kx.core.math;
using Zarvo.Engine;

namespace state.ingame;

// Plain records of the objects of a game, kept by the sequence editor and the older in-game objects. The simulation has its own.

public class Character
{
    /// <summary>
    /// DamageMotion and YaleMotion are both 2, so a comparison or a switch cannot tell them apart.
    /// </summary>
    public enum States { Unknown = 0, GuideMotion = 1, YaleMotion = 2, DamageMotion = YaleMotion }

    public States state;
}

public class Obstacle
{
    public const uint kInvalidID = 0xFFFFFFFF;

    public enum States { Unknown = 0, Appearance = 1, Idle = 2, Destroy = 4 }
    public enum Tests { Aabb, Ground, PassingOfLine }

    public States state;
    public Vector3 position, right, up, front, scale, offset;
    public Quat orientation;
    public Node? render;
    public Vector3 min, max;
    public uint rna_id;
    public Tests test;
    public GroundTest? ground_test;
    public ShapeSegment? shape_segment;
    public kx.physics.baselevel.collision.Triangle[]? shape_triangles;
    public rna.ingame.database.gimmick.Obstacle? database;

    public class GroundTest
    {
        /// <summary>
        /// The normals are stored, not computed from the points, so moving a, b, c or d means
        /// setting them again.
        /// </summary>
        public Vector3 a, b, c, d, edge_normal1, edge_normal2, edge_normal3, edge_normal4;
    }

    public class ShapeSegment
    {
        public Vector3 start, end;
    }
}

public class Target
{
    public const uint kInvalidID = 0xFFFFFFFF;

    /// <summary>
    /// Values combine: Idle with HasTerritory is 2 + 32 = 34, so test single bits instead of
    /// comparing for equality.
    /// </summary>
    [Flags]
    public enum States { Unknown = 0, Appearance = 1, Idle = 2, Catcing = 4, Caught = 8, Cup = 16, HasTerritory = 32 }

    public States state;
    public Vector3 position;
    public Quat orientation;
    public uint rna_id;
}

public class TargetSet
{
    public int territory_capacity;
    public int[]? acquired_territory_count;
}

public struct Team
{
    [Flags]
    public enum States { Unknown = 0, HasCup = 1, CheckLossCup = 2, ChangeCupScale = 4 }

    public States state;
    public int score, rank, cup_score, cup_life;
    public Vector3 cup_position, cup_normal;
    public int territory_count;
}

public class Territory
{
    public const uint kInvalidID = 0xFFFFFFFF;

    public enum States { Unknown = 0, Idle = 1, HasUserTerritory = 2, Cup = 4 }

    public States state;
    public Vector3 position;
    public int team_id;
}
