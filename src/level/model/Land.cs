using com.tessarunvald.level.collision;

namespace com.tessarunvald.level;

/// <summary>One column of ground: rows of wall with a shaped piece on top.</summary>
public struct Land : IPiece
{
    public const double kBottom = 0;

    public bool use;
    /// <summary>The number of the land's column.</summary>
    public int id;
    /// <summary>The piece on top. Its step is kept as it was given; the tiles limit theirs.</summary>
    public Shape top_shape;
    public int height;
    /// <summary>x and z name the column; y only counts for the bounds of the course.</summary>
    public TilePoint point;
    public Filters filter;

    readonly int IPiece.id => id;
    TilePoint IPiece.point { readonly get => point; set => point = value; }
    Filters IPiece.filter { readonly get => filter; set => filter = value; }
}
