using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>A point that floats above the ground: a start, a ring, the cup.</summary>
public struct Target : IPiece
{
    public const int kDefaultLocalHeight = 1;
    public const int kDefaultLocalRotate = 0;
    public const double kDefaultScale = 1;

    public bool use;
    public int id;
    /// <summary>Targets have none; the type stays unknown.</summary>
    public Shape shape;
    /// <summary>x and z name the column; y is the number of rows above the ground.</summary>
    public TilePoint point;
    public int local_rotate;
    public uint target_id;
    public TargetAttributes attribute;
    public Filters filter;
    public Vector3 world_position;

    readonly int IPiece.id => id;
    TilePoint IPiece.point { readonly get => point; set => point = value; }
    Filters IPiece.filter { readonly get => filter; set => filter = value; }
}
