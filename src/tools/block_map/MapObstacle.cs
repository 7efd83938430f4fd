using kx.core.math;
using rna.ingame.database.gimmick;

namespace rna.map;

/// <summary>A block that stands for a row of the obstacle table.</summary>
public sealed class Obstacle : Block
{
    public const int kMinScale = 1, kMaxScale = 3;

    /// <summary>The cells that a slope covers, by shape and scale, as offsets in whole cells. Scale 0 has none.</summary>
    public static readonly Vector3[]?[][] kTileCollisionLocalPosition = MakeFootprints((x, z, _) => new Vector3(-x, 0, -z));
    /// <summary>The height of each of those cells, in multiples of the tile's height.</summary>
    public static readonly int[]?[][] kTileCollisionLocalHeight = MakeFootprints((_, z, rise) => z * rise);

    public States obstacle_state;
    public uint obstacle_id = kInvalidID;
    /// <summary>Without it the block has no box and is no coordinator: both queries fail.</summary>
    public ingame.database.gimmick.Obstacle? database_obstacle;
    public int obstacle_scale = 1;
    public Vector3 obstacle_offset;

    public override Block? Clone() => CloneAs<Obstacle>();

    public override bool CalcAABB()
    {
        if (tile == null || database_obstacle == null) return false;
        tile.TilePositionToWorldPosition(tile_position, out var foot);
        SetStandingBox(foot, database_obstacle.scale * 0.5, database_obstacle.scale);
        return true;
    }

    public override bool IsCoordinator(out bool coordinator)
    {
        coordinator = false;
        if (!Valid() || database_obstacle == null) return false;
        coordinator = database_obstacle.type.HasFlag(ObstacleTypes.AttachGround);
        return true;
    }

    public override bool InitAttribute()
    {
        attribute = Attributes.Obstacle;
        return true;
    }

    protected override void TermAttribute()
    {
        obstacle_state = States.Unknown;
        obstacle_id = kInvalidID;
        database_obstacle = null;
    }

    protected override bool CopyAttribute(Block dst)
    {
        if (dst is not Obstacle copy) return false;
        copy.obstacle_state = obstacle_state;
        copy.obstacle_id = obstacle_id;
        copy.database_obstacle = database_obstacle;
        copy.obstacle_scale = obstacle_scale;
        return true;
    }

    /// <summary>Three square slopes that rise by 1, 2 and 4 a cell, listed in rows, and one twice as long, listed in columns.</summary>
    static T[]?[][] MakeFootprints<T>(Func<int, int, int, T> cell)
    {
        return [Square(1), Square(2), Square(4), ByScale(s => from x in Count(s) from z in Count(2 * s) select cell(x, z, 1))];

        T[]?[] Square(int rise) => ByScale(s => from z in Count(s) from x in Count(s) select cell(x, z, rise));
        static T[]?[] ByScale(Func<int, IEnumerable<T>> cells) => [null, .. Enumerable.Range(kMinScale, kMaxScale).Select(s => cells(s).ToArray())];
        static IEnumerable<int> Count(int count) => Enumerable.Range(0, count);
    }
}
