/*
 * Grows a box of tiles one point at a time through Add; ToWorld then turns its corners and centre
 * into world points, which AttachLandCenter stores in the level.
 */
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>The box around some tile points. An empty one reaches from 65535 to 0.</summary>
struct TileBounds()
{
    TilePoint min_ = new(0xFFFF);
    TilePoint max_ = TilePoint.zero;

    /// <summary>
    /// The half span is cut to a whole tile: 2 to 5 gives 2 + 3 / 2 = 3.
    /// </summary>
    public readonly TilePoint center => min_ + (max_ - min_) / 2;

    public void Add(TilePoint point)
    {
        TilePoint.MinPerElement(min_, point, out min_);
        TilePoint.MaxPerElement(max_, point, out max_);
    }

    public readonly void ToWorld(Vector3 tile_scale, out Vector3 center, out Vector3 min, out Vector3 max)
    {
        System.TilePointToWorldPoint(this.center, tile_scale, out center);
        System.TilePointToWorldPoint(min_, tile_scale, out min);
        System.TilePointToWorldPoint(max_, tile_scale, out max);
    }
}
