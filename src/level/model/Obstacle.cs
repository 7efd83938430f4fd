using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>A gimmick on one cell; <see cref="point"/>.y is its height above the ground.</summary>
public struct Obstacle
{
    public const int kDefaultLocalHeight = 0, kDefaultLocalRotate = 0, kMinStageScale = 1, kMaxStageScale = 3, kDefaultStageScale = 1;

    public bool use;
    public int id;
    public Directions direction;
    public TilePoint point;
    public int local_rotate;
    public uint obstacle_id;
    public Filters filter;
    public int stage_scale;
    public Vector3 up, front, world_position;
    public TilePoint shape_ground_point;
}
