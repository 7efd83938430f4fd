using dna.tessarunvald.level;
using rna.ingame.database.gimmick;
using rna.tessarunvald.level;
using Document = dna.tessarunvald.level.Document;

namespace com.tessarunvald.level;

// A course travels between its live form here and the document that a level file holds.
public sealed partial class System
{
    byte[]? load_level_binary_;

    /// <summary>Builds the course of a level file, now or as soon as there is a grid.</summary>
    public bool LoadWithBinary(byte[]? binary)
    {
        if (IsInitialized())
            return DoCreateLoadBinary(binary);
        load_level_binary_ = binary;
        return true;
    }

    /// <summary>Takes everything off the grid. The listeners of the clear events can still see what goes.</summary>
    public bool Clear()
    {
        if (!IsSetuped())
            return false;
        collision_tile_mesh_!.Clear();
        ways_.Clear();
        conveyors_.Clear();
        bumpers_.Clear();
        ClearTargetEvent?.Invoke();
        targets_!.Clear();
        ClearObstacleEvent?.Invoke();
        obstacles_!.Clear();
        ClearLandMesh();
        lands_!.Clear();
        ClearTile();
        return true;
    }

    /// <summary>What doesn't fit on the grid is left out and named in the log; the rest of the course is built.</summary>
    public bool CreateLevelWithDocument(Document? document)
    {
        if (document == null || !IsSetuped())
            return false;
        Add(document.land_count, document.lands, AddLandWithDocument, land => $"land at ({land.point_x}, {land.point_z})");
        // Before anything stands on them: courses from before the least height was 5 are lifted as a whole. One with an example
        // play stays as it is, because each shot of that play names the ball's position.
        var lift = SystemParameter.kMinLandHeight - lands_!.used.Select(land => land.height).DefaultIfEmpty(SystemParameter.kMinLandHeight).Min();
        if (lift > 0 && document.replay.example == null && !ExtrudeLands(lands_.Copy(), lift))
            return false;
        Update();
        // Obstacles with tiles of their own are ground for the others.
        foreach (var has_tiles in (bool[])[true, false])
        {
            Add(document.obstacle_count, document.obstacles, obstacle => HasTileCollision(obstacle) == !has_tiles
                || AddObstacleWithDocument(document.format, obstacle),
                obstacle => $"obstacle at ({obstacle.point_x}, {obstacle.point_y}, {obstacle.point_z})");
            Update();
        }
        Add(document.target_count, document.targets, target => AddTargetWithDocument(document.format, target),
            target => $"target at ({target.point_x}, {target.point_y}, {target.point_z})");
        bumpers_.AddWithDocument(document.bumper_count, document.bumpers);
        conveyors_.AddWithDocument(document.conveyor_count, document.conveyors);
        ways_.AddWithDocument(document.way_count, document.ways);
        document_shoot_simulate_ = document.shoot_simulate;
        exampel_replay_binary_ = document.replay.example;
        return Update();
    }

    /// <summary>Save only after an <see cref="Update"/>: the document holds the collision and the places that play will use.</summary>
    public bool CreateDocument(out Document? document)
    {
        document = null;
        if (!GetCollisionTriangles(out var triangles, out var count)
            || !new CollisionExporter().CreateBinary(triangles, count, out var land_collision, out _)
            || !CreateLandMeshBinary(out var land_mesh))
            return false;
        return new file.Document()
            .CreateDocumentWithLevel(lands_!.Copy(), obstacles_!.Copy(), targets_!.Copy(), bumpers_.slots, conveyors_.slots, ways_.slots,
            land_mesh, land_collision, document_shoot_simulate_, exampel_replay_binary_, out document);
    }

    public bool SetExampleReplay(byte[]? binary)
    {
        exampel_replay_binary_ = binary?.ToArray();
        return true;
    }

    bool DoCreateLoadBinary(byte[]? level_binary)
    {
        if (level_binary is not { Length: > 0 } || !Clear() || !Update())
            return false;
        return new file.Importer().ImportWithBinary(level_binary, out var document) && CreateLevelWithDocument(document);
    }

    /// <summary>Five by five flat lands in the middle of the grid.</summary>
    bool CreateDefaultLevels()
    {
        if (!Clear() || !Update())
            return false;
        var size = parameter_.tile_size;
        for (var z = size.z / 2 - 2; z <= size.z / 2 + 2; z++)
            for (var x = size.x / 2 - 2; x <= size.x / 2 + 2; x++)
                if (!AddLand(new(x, 0, z), collision.ShapeTypes.Flat, Directions.North, 1, SystemParameter.kMinLandHeight))
                    return false;
        return Update();
    }

    bool AddLandWithDocument(DocumentLand land) => AddLand(new(land.point_x, land.point_y, land.point_z),
        (collision.ShapeTypes)land.top_shape_type, (Directions)(sbyte)land.top_shape_direction, land.top_shape_step, land.height);

    bool HasTileCollision(DocumentObstacle obstacle) => ((FindObstacleRow(obstacle.obstacle_id)?.type ?? 0) & ObstacleTypes.HasTileCollision) != 0;

    static void Add<T>(int count, T[]? records, Func<T, bool> add, Func<T, string> name)
    {
        if (count != (records?.Length ?? 0))
            return;
        foreach (var record in records ?? [])
            if (!add(record))
                kx.Log.Error(dna.LogChannel.kCOM, name(record) + " has no place");
    }
}
