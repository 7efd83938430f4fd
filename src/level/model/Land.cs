using com.tessarunvald.level.collision;

namespace com.tessarunvald.level;

/// <summary>One column of ground: so many rows of wall and a shaped piece on top.</summary>
public struct Land : IPiece
{
    public const double kBottom = 0;

    public bool use;
    /// <summary>The number of its column.</summary>
    public int id;
    /// <summary>With the step as it was given; the tiles clamp theirs.</summary>
    public Shape top_shape;
    public int height;
    /// <summary>The column, and a row that only counts for the bounds of the course.</summary>
    public TilePoint point;
    public Filters filter;

    readonly int IPiece.id => id;
    TilePoint IPiece.point { readonly get => point; set => point = value; }
    Filters IPiece.filter { readonly get => filter; set => filter = value; }
}
