using dna.tessarunvald.level;
using kx.core.math;
using rna;
using rna.ingame.database.gimmick;
using Document = dna.tessarunvald.level.Document;

namespace com.tessarunvald.level;

// What stands on the course, and what the game has to know about it.
public sealed partial class Preview
{
    // Both name an element by the number of its tile, and tell its place, front and up.
    public event Action<int, uint, TargetAttributes, Vector3, Vector3, Vector3>? AddTargetEvent;
    public event Action<int, uint, Vector3, Vector3, Vector3, int>? AddObstacleEvent;
    public event Action<byte[]?>? UpdateLandCollisionEvent;
    public event Action<int, DocumentBumper[]?>? AddBumperEvent;
    public event Action<int, DocumentConveyor[]?>? AddConveyorEvent;

    /// <summary>Whether a column has land, for each of them.</summary>
    bool[] grounds_ = [];

    /// <summary>Whether the column nearest to a place has land, at any height.</summary>
    public bool CheckOverGround(Vector3 position, out bool over_ground)
    {
        over_ground = false;
        if (!IsInitialized())
            return false;
        var level = gameplay_parameter.level;
        var point = new TilePoint((int)Scalar.Round(position.x / level.tile_scale.x), 0, (int)Scalar.Round(position.z / level.tile_scale.z));
        if (!System.TilePointToTileIndex(point, level.tile_size, out var column) || column >= grounds_.Length)
            return false;
        over_ground = grounds_[column];
        return true;
    }

    void ShutdownElements()
    {
        grounds_ = [];
        AddTargetEvent = null;
        AddObstacleEvent = null;
        UpdateLandCollisionEvent = null;
        AddBumperEvent = null;
        AddConveyorEvent = null;
    }

    /// <summary>Places everything that stands on the course. The first element outside the grid ends the placing of its kind.</summary>
    void AttachElements(Document document)
    {
        if (document.obstacles?.Length == document.obstacle_count)
            _ = document.obstacles.All(AttachDocumentObstacle);
        if (document.targets?.Length == document.target_count)
            _ = document.targets.All(AttachDocumentTarget);
        bumper_render_!.AttachDocumentBumpers(document.bumper_count, document.bumpers);
        AddBumperEvent?.Invoke(document.bumper_count, document.bumpers);
        conveyor_render_!.AttachDocumentConveyors(document.conveyor_count, document.conveyors);
        AddConveyorEvent?.Invoke(document.conveyor_count, document.conveyors);
    }

    bool AttachDocumentObstacle(DocumentObstacle obstacle)
    {
        if (!TryGetIndex(new(obstacle.point_x, obstacle.point_y, obstacle.point_z), out var index))
            return false;
        var up = new Vector3(obstacle.up_x, obstacle.up_y, obstacle.up_z);
        var degrees = (obstacle.direction <= (byte)Directions.West ? obstacle.direction * 90 : 0) + Scalar.Round(obstacle.local_rotate / 45.0) * 45;
        // Along the ground, in the direction that it has seen from above.
        simulation.Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 ahead);
        Vector3.Cross(up, ahead, out var right);
        Vector3.Cross(right, up, out var front);
        var position = new Vector3(obstacle.world_x, obstacle.world_y, obstacle.world_z);
        if (request_create_renderer_)
            obstacle_render_!.AddObstacle(index, obstacle.obstacle_id, position, front, up, obstacle.stage_scale);
        else
            AddObstacleEvent?.Invoke(index, obstacle.obstacle_id, position, front, up, obstacle.stage_scale);
        return true;
    }

    bool AttachDocumentTarget(DocumentTarget target)
    {
        if (!TryGetIndex(new(target.point_x, target.point_y, target.point_z), out var index))
            return false;
        if (request_create_renderer_)
            target_render_!.AddTarget(index, target.target_id, ToWorld(target), Vector3.front, Vector3.up);
        else
            AddTargetEvent?.Invoke(index, target.target_id, target.attribute, ToWorld(target), Vector3.front, Vector3.up);
        return true;
    }

    internal static void AttachLandCenter(rna.tessarunvald.GameplayParameter? game, Document document)
    {
        if (game == null)
            return;
        var bounds = new TileBounds();
        foreach (var land in document.lands ?? [])
            bounds.Add(new(land.point_x, land.point_y, land.point_z));
        bounds.ToWorld(game.level.tile_scale, out game.level.center, out game.level.min, out game.level.max);
    }

    /// <summary>Notes which columns have land, up to the first land outside the grid.</summary>
    void CreateGround(Document document)
    {
        var size = gameplay_parameter.level.tile_size;
        grounds_ = new bool[size.x * size.z];
        foreach (var land in document.lands ?? [])
        {
            if (!TryGetIndex(new(land.point_x, land.point_y, land.point_z), out _))
                return;
            grounds_[land.point_x + size.x * land.point_z] = true;
        }
    }

    /// <summary>Tells the game the start points of the course. When it has none, the game keeps its own.</summary>
    internal static void AttachStartPoints(rna.tessarunvald.GameplayParameter? game, Document document)
    {
        var rows = game?.database.target?.table;
        Vector3[] points = [.. (document.targets ?? []).Where(target =>
            rows != null && rows.TryGetValue(target.target_id, out var row) && (row.type & TargetTypes.StartPoint) != 0).Select(ToWorld)];
        if (points.Length > 0)
            game!.level.start_points = points;
    }

    /// <summary>Lists each used kind of target and obstacle once, in the order of first use, in an array with room for every row.</summary>
    void SetupUseId(Document document)
    {
        if (gameplay_parameter is not { } game)
            return;
        var targets = UseIds((document.targets ?? []).Select(target => target.target_id), game.database.target, out var target_count);
        game.level.target = new() { initialized = true, use_id_count = target_count, use_ids = targets };
        var obstacles = UseIds((document.obstacles ?? []).Select(obstacle => obstacle.obstacle_id), game.database.obstacle, out var obstacle_count);
        game.level.obstacle = new()
        {
            initialized = true, use_id_count = obstacle_count, use_ids = obstacles,
            moves_ball = document.conveyor_count > 0 || obstacles.Take(obstacle_count).Any(id =>
                game.database.obstacle?.table?.TryGetValue(id, out var row) == true && (row.type & simulation.Obstacle.kTested) != 0),
        };
    }

    static uint[] UseIds<T>(IEnumerable<uint> ids, UniqueObjectList<T>? rows, out int count) where T : UniqueObject, new()
    {
        uint[] used = [.. ids.Distinct()];
        count = used.Length;
        Array.Resize(ref used, Math.Max(count, rows?.table?.Count ?? 0));
        return used;
    }

    bool TryGetIndex(TilePoint point, out int index) => System.TilePointToTileIndex(point, gameplay_parameter.level.tile_size, out index);

    static Vector3 ToWorld(DocumentTarget target) => new(target.world_x, target.world_y, target.world_z);
}
