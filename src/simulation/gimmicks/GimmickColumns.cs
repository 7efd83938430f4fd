using System.Runtime.InteropServices;
using kx.core.math;
using rna.tessarunvald.level;

namespace com.tessarunvald.simulation;

/// <summary>Things on the course, found by the column of tiles in which their middle lies. Heights play no part.</summary>
sealed class Columns<T>(SystemParameter level)
{
    public const int kAround = 9;

    // Things are met in this order, and the first one or the nearest first one wins.
    static readonly int[] kOffsetTileX = [-1, 0, 1, -1, 0, 1, -1, 0, 1], kOffsetTileZ = [-1, -1, -1, 0, 0, 0, 1, 1, 1];

    readonly List<T>?[] tiles_ = new List<T>?[level.tile_size.x * level.tile_size.z];
    readonly (int x, int z) size = (level.tile_size.x, level.tile_size.z);
    readonly Vector3 scale = level.tile_scale;

    public bool IsEmpty { get; private set; } = true;
    public ReadOnlySpan<T> this[int column] => CollectionsMarshal.AsSpan(tiles_[column]);

    /// <summary>Adds things by their middle. False outside the course.</summary>
    public bool Add(Vector3 middle, params ReadOnlySpan<T> things)
    {
        var column = Find((int)(middle.x / scale.x), (int)(middle.z / scale.z));
        if (column < 0) return false;
        (tiles_[column] ??= []).AddRange(things);
        IsEmpty = false;
        return true;
    }

    public void Clear()
    {
        Array.Clear(tiles_);
        IsEmpty = true;
    }

    /// <summary>The columns near a place that hold something; the answer is their number.</summary>
    public int Around(Vector3 place, Span<int> columns)
    {
        int x = (int)(place.x / scale.x), z = (int)(place.z / scale.z), count = 0;
        for (var i = 0; i < kAround; i++)
            if (Find(x + kOffsetTileX[i], z + kOffsetTileZ[i]) is >= 0 and var column && tiles_[column] != null) columns[count++] = column;
        return count;
    }

    int Find(int x, int z) => (uint)x < (uint)size.x && (uint)z < (uint)size.z ? x + size.x * z : -1;
}
