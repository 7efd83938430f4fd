/*
 * Derives a tile grid from the level's bounds whenever it is asked, and stores none of it. Count
 * turns a span into a number of tiles, Local turns an index into a tile centre, and Offset moves
 * local places into the world. The queries hand out these values, mostly through Answer, which
 * fills the out parameter and returns true. Initialization completes once the level preview
 * reports that it is created.
 */
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.game;

/// <summary>
/// Lays a grid of large tiles over the course, with one ring of tiles around it. Tiles are counted along x first. Local places begin at
/// the outer corner of tile 0; world places lie around the centre of the level, at height 0.
/// </summary>
public sealed class BackgroundLocator : COM
{
    public const float kTileSize = 20, kHalfTileSize = kTileSize / 2;
    public const int kSpreadCount = 2;

    public enum TileTypes { Unknown, Corner, Straight }

    Vec3 LevelSize => gameplay_parameter.level.max.ToEngine() - gameplay_parameter.level.min.ToEngine();
    int Width => Count(LevelSize.X);
    int Depth => Count(LevelSize.Z);
    int Last => Width * Depth - 1;
    Vec3 LocalCenter => new(Width * kHalfTileSize, 0, Depth * kHalfTileSize);
    /// <summary>
    /// A level of 50 by 50 around (25, 0, 25) has 5 by 5 tiles and a local centre of 50, so the
    /// offset is -25 on x and z. Tile 0 then lies at -15 and the last tile at 65, evenly around 25.
    /// </summary>
    Vec3 Offset => gameplay_parameter.level.center.ToEngine() - LocalCenter;

    /// <summary>
    /// The single &amp; evaluates both sides, so both out parameters are assigned; &amp;&amp; could
    /// skip the second. The other paired queries do the same.
    /// </summary>
    public bool GetTileSize(out int widthCount, out int depthCount) => GetWidthSize(out widthCount) & GetDepthSize(out depthCount);
    public bool GetWidthSize(out int widthCount) => Answer(Width, out widthCount);
    public bool GetDepthSize(out int depthCount) => Answer(Depth, out depthCount);
    public bool GetTileCount(out int tileCount) => Answer(Last + 1, out tileCount);
    /// <summary>
    /// With a width of 5, tile 7 is x 2, z 1. Callers pass an index from 0 to Last.
    /// </summary>
    public bool GetTilePoint(int tileIndex, out int x, out int z) => Answer(tileIndex % Width, out x) & Answer(tileIndex / Width, out z);

    public bool GetTileType(int tileIndex, out TileTypes type)
    {
        GetTilePoint(tileIndex, out var x, out var z);
        // In a grid of 5 by 5, tile 0 meets both tests and is a corner, tile 2 meets one and is
        // straight, and tile 7 meets none and stays Unknown.
        bool side = x == 0 || x == Width - 1, end = z == 0 || z == Depth - 1;
        return Answer(side && end ? TileTypes.Corner : side || end ? TileTypes.Straight : TileTypes.Unknown, out type);
    }

    public bool IsTileIndexCorner(int tileIndex, out bool corner) =>
        GetTileType(tileIndex, out var type) & Answer(type == TileTypes.Corner, out corner);

    /// <summary>False for a corner.</summary>
    public bool IsTileIndexStraight(int tileIndex, out bool straight)
    {
        GetTileType(tileIndex, out var type);
        // An inside tile also returns true, with straight false, so the return value alone does
        // not tell that a tile is straight.
        straight = type == TileTypes.Straight;
        return type != TileTypes.Corner;
    }

    public bool GetLocalTilePosition(int tileIndex, out Vec3 position) => Answer(Local(tileIndex), out position);
    public bool GetFirstTileTransform(out Vec3 position) => GetLocalTilePosition(0, out position);
    public bool GetLastTileTransform(out Vec3 position) => GetLocalTilePosition(Last, out position);
    /// <summary>
    /// Runs from tile centre to tile centre, not to the outer edges: (10, 0, 10) to (90, 0, 90) for
    /// 5 by 5 tiles.
    /// </summary>
    public bool GetTileAABB(out Vec3 min, out Vec3 max) => GetFirstTileTransform(out min) & GetLastTileTransform(out max);
    public bool GetLocalTileCenterPosition(out Vec3 center) => Answer(LocalCenter, out center);

    public bool GetLevelCenter(out Vec3 center) => Answer(gameplay_parameter.level.center.ToEngine(), out center);
    public bool GetLevelSize(out Vec3 size) => Answer(LevelSize, out size);
    public bool GetLevelSizeToTileSizeRatio(out Vec3 ratio) => Answer(LevelSize / kTileSize, out ratio);
    public bool GetLevelCenterOffset(out Vec3 offset) => Answer(Offset, out offset);

    public bool GetLevelAABB(out Vec3 min, out Vec3 max) =>
        Answer(gameplay_parameter.level.min.ToEngine(), out min) & Answer(gameplay_parameter.level.max.ToEngine(), out max);

    /// <summary>
    /// Height is cleared after the sum because Offset carries the height of the level's centre.
    /// </summary>
    public bool GetWorldTilePosition(int tileIndex, out Vec3 position) => Answer((Offset + Local(tileIndex)) with { Y = 0 }, out position);
    public bool GetFirstWorldTilePosition(out Vec3 position) => GetWorldTilePosition(0, out position);
    public bool GetLastWorldTilePosition(out Vec3 position) => GetWorldTilePosition(Last, out position);
    /// <summary>The centres of two opposite corner tiles.</summary>
    public bool GetWorldTileAABB(out Vec3 min, out Vec3 max) => GetFirstWorldTilePosition(out min) & GetLastWorldTilePosition(out max);

    public bool GetTileFanDegrees(TileTypes type, out float degrees) => Degrees(type, corner: 45, straight: 90, out degrees);
    public bool GetTileOffsetDegrees(TileTypes type, out float degrees) => Degrees(type, corner: -45, straight: 0, out degrees);

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, WaitCreatedLevelPreviewPhase);

    bool WaitCreatedLevelPreviewPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet<tessarunvald.level.Preview>(COMs.LevelPreview, out var preview) && preview.created;
        // No preview at all fails the phase; one that is not created yet keeps it waiting.
        return preview != null;
    }

    /// <summary>
    /// Rounds up so that the tiles cover the span, then adds one ring tile at either end: 45 gives
    /// 3 + 2 = 5, 40 gives 2 + 2 = 4. An empty or negative span gives 2, so the grid is never
    /// empty.
    /// </summary>
    static int Count(float span) => (int)MathF.Ceiling(MathF.Max(span, 0) / kTileSize) + kSpreadCount;

    Vec3 Local(int tileIndex) => new(tileIndex % Width * kTileSize + kHalfTileSize, 0, tileIndex / Width * kTileSize + kHalfTileSize);

    static bool Degrees(TileTypes type, float corner, float straight, out float degrees)
    {
        degrees = type switch { TileTypes.Corner => corner, TileTypes.Straight => straight, _ => 0 };
        // Inside tiles have no angle: the answer is false and degrees is 0.
        return type is TileTypes.Corner or TileTypes.Straight;
    }

    static bool Answer<T>(T value, out T answer)
    {
        answer = value;
        return true;
    }
}
