using dna.map2;
using kx.core.math;
using rna.ingame.database;
using rna.ingame.database.gimmick;
using Kind = rna.map.Block.Attributes;

namespace rna.map;

/// <summary>A block map, the form that courses had before the tile grid: it owns the blocks, the cups and the ranks of one map.</summary>
public sealed partial class Set
{
    public const uint kDummyDefaultMotifeID = 1;

    public int block_capacity;
    public Dictionary<Kind, int>? blocks_capacity;
    public UniqueObjectList<Block>? blocks;
    /// <summary>The same blocks by kind and id, in the order in which they were added.</summary>
    public Dictionary<Kind, OrderedDictionary<uint, Block>>? attribute_blocks;
    // The box around the cells of all blocks, as CreateAABB has left it.
    public Vector3 min, max, center;
    public float radius;
    // The keys count from 0.
    public Dictionary<int, Vector3>? character_start_point, cup_point;
    /// <summary>The name of the collision mesh of each kind of surface.</summary>
    public Dictionary<Attributes, string>? attributes;
    public Attributes cancel_spin_attribute;
    public UniqueObjectList<Cup>? cups;
    public uint default_cup_id = UniqueObject.kInvalidID;
    public Info? info;
    public byte[]? collision_binary, mesh_binary;

    /// <summary>Makes what is missing: a second call keeps the blocks, the cups and the capacities of the kinds.</summary>
    public bool Init(int block_capacity, int land_capacity, int water_capacity, int obstacle_capacity, int target_capacity,
        GamePlay? database_gameplay)
    {
        int[] capacities = [land_capacity, water_capacity, obstacle_capacity, target_capacity];
        if (capacities.Min() < 0 || capacities.Max() > block_capacity) return false;
        this.block_capacity = block_capacity;
        blocks_capacity ??= new()
        {
            [Kind.Unknown] = 0, [Kind.Land] = land_capacity, [Kind.Water] = water_capacity,
            [Kind.Obstacle] = obstacle_capacity, [Kind.Target] = target_capacity,
        };
        if (blocks == null) (blocks = new()).Init();
        attribute_blocks ??= Enum.GetValues<Kind>().ToDictionary(kind => kind, _ => new OrderedDictionary<uint, Block>());
        block_selected ??= [];
        attributes ??= Enum.GetValues<Attributes>().ToDictionary(surface => surface, surface => "col_" + surface.ToString().ToLowerInvariant());
        if (cups == null)
        {
            (cups = new()).Init();
            cups.AddObject(database_gameplay == null ? new() : new() { radius = database_gameplay.cup_diameter / 2 }, out default_cup_id);
        }
        info = new() { ranks = new byte[(int)Info.Ranks.Max], rank_texts = [.. Enumerable.Repeat("", (int)Info.Ranks.Max)] };
        cancel_spin_attribute = Attributes.Wall00 | Attributes.BrittleWall | Attributes.Wall02;
        return true;
    }

    /// <summary>Ends all blocks and cups. The box, the default cup's id and the binaries keep their values.</summary>
    public void Clear()
    {
        cups?.Term();
        blocks?.Term();
        info = null;
        cups = null;
        attributes = null;
        cup_point = null;
        character_start_point = null;
        block_selected = null;
        attribute_blocks = null;
        blocks = null;
        blocks_capacity = null;
    }

    public void Term()
    {
        Clear();
        SelectedBlockEvent = null;
    }

    [MemberNotNullWhen(true, nameof(blocks_capacity), nameof(blocks), nameof(attribute_blocks))]
    public bool Valid() => blocks_capacity != null && blocks != null && attribute_blocks != null;

    /// <summary>Whether the set, or its share for this kind, has no room left.</summary>
    public bool FullBlock(Kind attribute, out bool full)
    {
        full = Valid() && (blocks.table!.Count >= block_capacity || attribute_blocks[attribute].Count >= blocks_capacity[attribute]);
        return Valid();
    }

    /// <summary>Adds the block under the id that it carries. False when there is no room.</summary>
    public bool AddBlock(Block block) => HasRoomFor(block) && blocks!.AddObject(block) && AddToKind(block);

    /// <summary>Adds the block under a new id. False when there is no room.</summary>
    public bool AddBlock(Block block, out uint id)
    {
        id = UniqueObject.kInvalidID;
        return HasRoomFor(block) && blocks!.AddObject(block, out id) && AddToKind(block);
    }

    /// <summary>Deselects the block and takes it out without ending it.</summary>
    public bool RemoveBlock(Block block)
    {
        if (!Valid()) return false;
        Morsk.Assert(block != null, "invalid variables");
        SetSelectBlock(false, block);
        return attribute_blocks[block.attribute].Remove(block.id) & blocks.RemoveObject(block.id);
    }

    /// <summary>Takes the block out and ends it; the selection stays as it is.</summary>
    public bool DeleteBlock(Block block)
    {
        if (!Valid()) return false;
        Morsk.Assert(block != null, "invalid variables");
        return attribute_blocks[block.attribute].Remove(block.id) & blocks.DeleteObject(block.id);
    }

    public void RemoveAllBlock()
    {
        if (!Valid()) return;
        blocks.RemoveAllObject();
        foreach (var table in attribute_blocks.Values) table.Clear();
    }

    public void DeleteAllBlock()
    {
        blocks?.DeleteAllObject();
        RemoveAllBlock();
    }

    /// <summary>The valid blocks of one kind, in the order in which they were added.</summary>
    public IEnumerable<T> GetBlocks<T>(Kind attribute) where T : Block
    {
        Morsk.Assert(attribute_blocks != null, "not initilaized");
        foreach (var block in attribute_blocks[attribute].Values.Where(block => block.Valid()))
        {
            Morsk.Assert(block is T, "fatal!!!!!!!!!");
            yield return (T)block;
        }
    }

    /// <summary>Measures the cells of the blocks, not their boxes.</summary>
    public bool CreateAABB(Tile tile)
    {
        Morsk.Assert(tile != null, "invalid variables");
        min = max = Vector3.zero;
        var is_first = true;
        foreach (var block in GetValidBlocks())
        {
            tile.TilePositionToWorldPosition(block.tile_position, out var cell);
            if (is_first)
            {
                min = cell;
                max = cell;
                is_first = false;
            }
            Block.Enclose(cell, ref min, ref max);
        }
        center = Block.Middle(min, max);
        radius = (float)(0.5 * (max - min).Length());
        return true;
    }

    // Both take the blocks' world positions as they are. A map without such a target gets one point, at the origin.
    public bool CreateCharacterStartPoint(Tile tile, Gimmick rna_gimmick) =>
        CreatePoints(tile, rna_gimmick, TargetTypes.StartPoint, ref character_start_point);

    public bool CreateCupPoint(Tile tile, Gimmick rna_gimmick) => CreatePoints(tile, rna_gimmick, TargetTypes.CupPoint, ref cup_point);

    /// <summary>The kind of surface of a collision mesh, by a name such as "col_ground". An unknown name throws.</summary>
    public Attributes GetAttribute(string attributename)
    {
        foreach (var (surface, name) in attributes ?? [])
            if (name == attributename) return surface;
        Morsk.Assert(false);
        return Attributes.Unknown;
    }

    /// <summary>Collects the table rows that the blocks of one kind stand for, each once.</summary>
    public bool GetUsingAttributeBlocks<T>(Kind attribute, UniqueObjectList<T>? rna_database, [NotNullWhen(true)] out List<T>? out_blocks)
        where T : UniqueObject, new()
    {
        out_blocks = null;
        if (rna_database?.table is not { } rows || attribute_blocks?.ContainsKey(attribute) != true) return false;
        out_blocks = [.. GetBlocks<Block>(attribute).Select(GetAttributeBlockId).Distinct().Where(rows.ContainsKey).Select(id => rows[id])];
        return true;
    }

    static uint GetAttributeBlockId(Block block) => block switch
    {
        Target { attribute: Kind.Target } target => target.target_id,
        Obstacle { attribute: Kind.Obstacle } obstacle => obstacle.obstacle_id,
        _ => UniqueObject.kInvalidID,
    };

    IEnumerable<Block> GetValidBlocks() => blocks?.table?.Values.Where(block => block.Valid()) ?? [];

    bool HasRoomFor(Block block)
    {
        if (!Valid()) return false;
        Morsk.Assert(block != null && block.Valid(), "invalid variables");
        return FullBlock(block.attribute, out var full) && !full;
    }

    bool AddToKind(Block block)
    {
        if (attribute_blocks![block.attribute].TryAdd(block.id, block)) return true;
        Morsk.ErrorLog("failed to add block");
        blocks!.DeleteObject(block.id);
        return false;
    }

    bool CreatePoints(Tile tile, Gimmick rna_gimmick, TargetTypes type, ref Dictionary<int, Vector3>? points)
    {
        Morsk.Assert(tile != null && rna_gimmick?.target?.table != null, "invalid variables");
        Morsk.Assert(attribute_blocks != null, "not initilaized");
        Morsk.Assert(points == null, "do already initialized");
        points = [];
        foreach (var target in GetBlocks<Target>(Kind.Target))
            if (rna_gimmick.target.table.TryGetValue(target.target_id, out var row) && row.type == type) points[points.Count] = target.world_position;
        points.TryAdd(0, Vector3.zero);
        return true;
    }
}
