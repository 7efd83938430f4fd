using com.tessarunvald.level;

namespace com.tessarunvald.renderer.level;

/// <summary>
/// Which part of the way picture a tile shows, by the neighbours that carry a way too. The picture has three by three cells:
/// crossing, bend, end and so on, each turned as needed.
/// </summary>
public static class WayTable
{
    public const double kTileSize = 0.3333333333333333;
    public const double kU0 = 0, kU1 = 0.3333333333333333, kU2 = 0.6666666666666666, kU3 = 1;
    public const double kV0 = 1, kV1 = 0.6666666666666667, kV2 = 0.33333333333333337, kV3 = 0;

    /// <summary>The neighbour of each bit of a mask.</summary>
    public static readonly TilePoint[] rounds = [new(0, 0, 1), new(1, 0, 0), new(0, 0, -1), new(-1, 0, 0)];

    /// <summary>For each mask u and v of the corners (−x, +z), (+x, +z), (−x, −z), (+x, −z).</summary>
    public static readonly double[][] UV =
    [
        [kU1, kV0, kU2, kV0, kU1, kV1, kU2, kV1],
        [kU3, kV1, kU2, kV1, kU3, kV0, kU2, kV0],
        [kU3, kV0, kU3, kV1, kU2, kV0, kU2, kV1],
        [kU1, kV1, kU0, kV1, kU1, kV0, kU0, kV0],
        [kU2, kV0, kU3, kV0, kU2, kV1, kU3, kV1],
        [kU1, kV2, kU1, kV1, kU2, kV2, kU2, kV1],
        [kU1, kV0, kU1, kV1, kU0, kV0, kU0, kV1],
        [kU2, kV2, kU2, kV1, kU3, kV2, kU3, kV1],
        [kU2, kV1, kU2, kV0, kU3, kV1, kU3, kV0],
        [kU0, kV1, kU0, kV0, kU1, kV1, kU1, kV0],
        [kU1, kV1, kU2, kV1, kU1, kV2, kU2, kV2],
        [kU2, kV1, kU3, kV1, kU2, kV2, kU3, kV2],
        [kU0, kV0, kU1, kV0, kU0, kV1, kU1, kV1],
        [kU3, kV1, kU3, kV2, kU2, kV1, kU2, kV2],
        [kU3, kV2, kU2, kV2, kU3, kV1, kU2, kV1],
        [kU0, kV1, kU1, kV1, kU0, kV2, kU1, kV2],
    ];
}
