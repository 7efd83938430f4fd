/*
 * Fills a map from column records in two passes joined by block id. The first creates the lands,
 * obstacles and targets, each initialised with the tile before it is added; the second looks them
 * up by id and sets state, cell, turn and scale. Cup radii and ranks go into objects that must
 * exist by then, so the Init that takes only capacities runs first.
 */
using kx.core.math;
using rna.ingame.database;

namespace rna.map;

public sealed partial class Set
{
    /// <summary>
    /// Builds the map from its records, which must be complete. Blocks beyond a capacity are left out; vertices, world positions and
    /// the blocks' boxes are not computed.
    /// </summary>
    public bool Init(Tile? tile, int block_capacity, int land_capacity, int water_capacity, int obstacle_capacity, int target_capacity,
        GamePlay? database_gameplay, dna.map2.Block? dna_block, dna.map2.Land? dna_land, dna.map2.Obstacle? dna_obstacle,
        dna.map2.Target? dna_target, dna.map2.Cup? dna_cup, dna.map2.Info? dna_info)
    {
        if (tile == null || dna_block == null || dna_land == null || dna_obstacle == null || dna_target == null) return false;
        if (!Init(block_capacity, land_capacity, water_capacity, obstacle_capacity, target_capacity, database_gameplay)) return false;

        AddLands(tile, dna_land);
        for (var i = 0; i < dna_obstacle.count; i++)
        {
            AddOnTile(tile, new Obstacle
            {
                id = dna_obstacle.id![i], obstacle_id = dna_obstacle.obstacle_id![i], obstacle_scale = dna_obstacle.obstacle_scale?[i] ?? 1,
            });
        }
        for (var i = 0; i < dna_target.count; i++) AddOnTile(tile, new Target { id = dna_target.id![i], target_id = dna_target.target_id![i] });
        // Has to follow all the adds, because an id not yet in the table is skipped without an
        // error.
        PlaceBlocks(dna_block);

        // Zip stops at the shorter side: with 3 cups and 2 radii, the third cup keeps its radius.
        if (dna_cup?.count > 0)
            foreach (var (cup, cup_radius) in cups!.table!.Values.Zip(dna_cup.radius!)) cup.radius = cup_radius;
        CopyRanks(dna_info?.ranks, info!.ranks!);
        CopyRanks(dna_info?.rank_texts, info.rank_texts!);
        return CreateAABB(tile);
    }

    /// <summary>Always false: files of block maps can no longer be read.</summary>
    public bool Init(Tile? tile, int block_capacity, int land_capacity, int water_capacity, int obstacle_capacity, int target_capacity,
        GamePlay? database_gameplay, byte[]? binary, Vector3 offset_center = default) => false;

    /// <summary>
    /// Copies only the overlap, so 3 entries leave a fourth in the target as it was, and a null
    /// source changes nothing.
    /// </summary>
    static void CopyRanks<T>(T[]? from, T[] to) => from?.AsSpan(0, Math.Min(from.Length, to.Length)).CopyTo(to);

    /// <summary>
    /// Init goes first because it sets the attribute, without which a block is not valid, and
    /// allocates a land's arrays.
    /// </summary>
    bool AddOnTile(Tile tile, Block block) => block.Init(tile) && AddBlock(block);

    void AddLands(Tile tile, dna.map2.Land record)
    {
        // Without the first column no segment is read, and all flags keep the false of their new
        // array.
        var segments = record.segment0 == null ? [] : record.GetSegments();
        for (var i = 0; i < record.count; i++)
        {
            var land = new Land { id = record.id![i] };
            if (!AddOnTile(tile, land)) continue;
            land.heights = [record.height0![i], record.height1![i], record.height2![i], record.height3![i]];
            for (var k = 0; k < segments.Length; k++) land.enable_segments![k] = segments[k]?[i] ?? false;
        }
    }

    void PlaceBlocks(dna.map2.Block record)
    {
        for (var i = 0; i < record.count; i++)
        {
            if (!blocks!.table!.TryGetValue(record.id![i], out var block)) continue;
            block.state = (Block.States)record.state![i];
            block.tile_position = record.tile_position![i];
            block.orientation = record.orientation![i];
            block.yaw = record.yaw![i];
            block.scale = record.scale![i];
        }
    }
}
