using kx.core.math;

namespace dna.map2;

// The records of a block map, column by column: every array has `count` entries, and entry i of each belongs to the same element.

/// <summary>Where the lands, obstacles and targets of the same ids stand.</summary>
public sealed class Block
{
    public int count;
    public uint[]? id, state;
    public int[]? attribute;
    public Quat[]? orientation;
    public Vector3[]? tile_position;
    public int[]? yaw;
    public Vector3[]? scale;
}

/// <summary>The corner heights of the lands, and which of their top segments are in use.</summary>
public sealed class Land
{
    public int count;
    public uint[]? id;
    public int[]? height0, height1, height2, height3;
    public bool[]? segment0, segment1, segment2, segment3, segment4, segment5, segment6, segment7, segment8, segment9;
    public bool[]? segment10, segment11, segment12, segment13, segment14, segment15, segment16, segment17, segment18, segment19;

    public bool[]?[] GetSegments() =>
    [
        segment0, segment1, segment2, segment3, segment4, segment5, segment6, segment7, segment8, segment9,
        segment10, segment11, segment12, segment13, segment14, segment15, segment16, segment17, segment18, segment19,
    ];
}

/// <summary>The table rows and scales of the obstacles; without scales all have 1.</summary>
public sealed class Obstacle
{
    public int count;
    public uint[]? id, obstacle_id;
    public int[]? obstacle_scale;
}

/// <summary>The table rows of the targets.</summary>
public sealed class Target
{
    public int count;
    public uint[]? id, target_id;
}

/// <summary>The radii of the cups.</summary>
public sealed class Cup
{
    public int count;
    public float[]? radius;
}

/// <summary>How a map is rated: a value and a text for each of <see cref="Ranks"/>.</summary>
public sealed class Info
{
    public enum Ranks { Difficulty, Iteration, Thinking, Action, Root, Fake, Connect, Max }

    public byte[]? ranks;
    public string[]? rank_texts;
}

/// <summary>The tag of each field in a file.</summary>
public enum Tags
{
    BlockCount, BlockId, BlockState, BlockAttribute, BlockOrientation, BlockTilePosition, BlockYaw, BlockScale,
    LandCount, LandId, LandHeight0, LandHeight1, LandHeight2, LandHeight3,
    LandSegment0 = 20, LandSegment1, LandSegment2, LandSegment3, LandSegment4, LandSegment5, LandSegment6, LandSegment7, LandSegment8, LandSegment9,
    LandSegment10, LandSegment11, LandSegment12, LandSegment13, LandSegment14, LandSegment15, LandSegment16, LandSegment17, LandSegment18,
    LandSegment19,
    ObstacleCount = 14, ObstacleId, ObstacleObstacleId, ObstacleObstacleScale = 4000,
    TargetCount = 17, TargetId, TargetTargetId,
    CupCount = 1000, CupRadius,
    InfoRanks = 9000, InfoRankTexts,
    CollisionBinary = 10000, MeshBinary,
}
