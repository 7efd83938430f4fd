using kx.core.math;

namespace dna.tessarunvald.level;

/// <summary>One course as plain records: what a level file holds. Every count is the length of its array.</summary>
public sealed class Document
{
    /// <summary>Legacy and current documents were read from a file.</summary>
    public enum Formats { Unknown, Legacy, Current }

    public Formats format;
    public int land_count;
    public DocumentLand[]? lands;
    public int bumper_count;
    public DocumentBumper[]? bumpers;
    public int conveyor_count;
    public DocumentConveyor[]? conveyors;
    public int way_count;
    public DocumentWay[]? ways;
    public int obstacle_count;
    public DocumentObstacle[]? obstacles;
    public int target_count;
    public DocumentTarget[]? targets;
    public DocumentMesh mesh;
    public DocumentShootSimulate shoot_simulate;
    public DocumentReplay replay;
}

public struct DocumentLand
{
    public int top_shape_step;
    public int height;
    public int point_x, point_y, point_z;
    public byte top_shape_type;
    public byte top_shape_direction;
}

public struct DocumentObstacle
{
    public byte direction;
    public int point_x, point_y, point_z;
    public float world_x, world_y, world_z;
    public float up_x, up_y, up_z;
    /// <summary>An additional turn beside the direction, in degrees.</summary>
    public int local_rotate;
    public uint obstacle_id;
    public int stage_scale;
}

[Flags]
public enum TargetAttributes { Unknown = 0, Goal = 1 }

public struct DocumentTarget
{
    public int point_x, point_y, point_z;
    public float world_x, world_y, world_z;
    public uint target_id;
    public TargetAttributes attribute;
}

/// <summary>A piece of a chain as it lies on the ground.</summary>
public struct Segment(Vector3 start, Vector3 end)
{
    public const int kFieldCount = 6;

    public Vector3 start = start;
    public Vector3 end = end;
}

/// <summary>The points of a bumper, conveyor or way in the world, and the pieces between them on the ground.</summary>
public abstract class DocumentChain
{
    public int point_count;
    public Vector3[]? points;
    public int segment_count;
    public Segment[]? segments;
}

public sealed class DocumentBumper : DocumentChain;

public sealed class DocumentConveyor : DocumentChain;

public sealed class DocumentWay : DocumentChain;

/// <summary>What was built from the course when it was saved; play uses nothing else of the ground.</summary>
public struct DocumentMesh
{
    public byte[]? land_collision;
    public byte[]? land_mesh;
    public byte[]? way_mesh;
}

/// <summary>Where the ball looks at first, and the shot that the course suggests. Angles in whole degrees.</summary>
public struct DocumentShootSimulate
{
    public short first_default_ball_angle;
    public short first_shoot_ball_angle;
    public uint first_shoot_ball_ability_id;
    public short first_shoot_ball_vertical_spin;
    public short first_shoot_ball_horizontal_spin;
}

public struct DocumentReplay
{
    /// <summary>An example play of the course, as a replay file.</summary>
    public byte[]? example;
}
