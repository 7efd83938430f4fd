using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>A marked point that floats above one cell; <see cref="point"/>.y is its height above the ground.</summary>
public struct Target
{
    public const int kDefaultLocalHeight = 1, kDefaultLocalRotate = 0;
    public const double kDefaultScale = 1;

    public bool use;
    public int id;
    public Shape shape;
    public TilePoint point;
    public int local_rotate;
    public uint target_id;
    public TargetAttributes attribute;
    public Filters filter;
    public Vector3 world_position;
}
