using com.tessarunvald.level.collision;

namespace com.tessarunvald.level;

/// <summary>One column of the course: solid wall rows with a shaped piece on top.</summary>
public struct Land
{
    public const double kBottom = 0;

    public bool use;
    public int id;
    public Shape top_shape;
    public int height;
    public TilePoint point;
    public Filters filter;
}
