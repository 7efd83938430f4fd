using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>A gimmick on one tile of the course, or on several where its kind has a footprint.</summary>
public struct Obstacle : IPiece
{
    public const int kDefaultLocalHeight = 0;
    public const int kDefaultLocalRotate = 0;
    public const int kMinStageScale = 1;
    public const int kMaxStageScale = 3;
    public const int kDefaultStageScale = 1;

    public bool use;
    public int id;
    public Directions direction;
    /// <summary>x and z name the column; y is the number of rows above the ground.</summary>
    public TilePoint point;
    /// <summary>An additional turn beside the direction, in degrees and in steps of 45.</summary>
    public int local_rotate;
    public uint obstacle_id;
    public Filters filter;
    public int stage_scale;
    public Vector3 up, front, world_position;
    /// <summary>The tile on which a footprint stands.</summary>
    public TilePoint shape_ground_point;

    readonly int IPiece.id => id;
    TilePoint IPiece.point { readonly get => point; set => point = value; }
    Filters IPiece.filter { readonly get => filter; set => filter = value; }
}
