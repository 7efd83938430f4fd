using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

public sealed partial class System
{
    public delegate void AddObstacleDelegate(int obstacle_index, uint obstacle_id, Vector3 position, Vector3 front, Vector3 up, double stage_scale);
    public delegate void SetTransformObstalceDelegate(int obstacle_index, Vector3 position, Vector3 front, Vector3 up, double stage_scale);

    // Courses made with the old trees show the one that replaced them all.
    static readonly string[] kOldTrees = ["cactus", "towntree", "tree"];
    const string kNewTree = "newtree";

    /// <summary>Raised before the obstacles are gone.</summary>
    public event Action? ClearObstacleEvent;
    public event AddObstacleDelegate? AddObstacleEvent;
    /// <summary>Raised before the obstacle is gone.</summary>
    public event Action<int>? RemoveObstacleEvent;
    public event Action<int, double>? SetStageScaleObstacleEvent;
    public event Action<int, Filters>? SetFilterObstacleEvent;
    public event SetTransformObstalceDelegate? SetTransformObstacleEvent;

    Pieces<Obstacle>? obstacles_;

    public int capacity_obstacle => obstacles_?.capacity ?? 0;

    public static int RoundObstacleRotate(int rotate) => (int)Scalar.Round(rotate / 45.0) * 45;

    /// <summary>A legacy document tells heights from the bottom of the grid; any other, like the level, from the ground.</summary>
    public bool AddObstacleWithDocument(dna.tessarunvald.level.Document.Formats format, DocumentObstacle saved)
    {
        var point = new TilePoint(saved.point_x, saved.point_y, saved.point_z);
        var direction = (Directions)(sbyte)saved.direction;
        if (format == dna.tessarunvald.level.Document.Formats.Legacy)
            return TryToLocalHeight(ref point, Obstacle.kDefaultLocalHeight)
                && AddObstacle(point, direction, -1, saved.local_rotate, saved.stage_scale, saved.obstacle_id);
        return PlaceObstacle(new()
        {
            point = point, direction = direction, local_rotate = saved.local_rotate, stage_scale = saved.stage_scale, obstacle_id = saved.obstacle_id,
        });
    }

    /// <summary>The second obstacle of a column always comes to height 1 and a third finds no room, whatever height is asked for.</summary>
    public bool AddObstacle(TilePoint point, Directions direction, int parent_land_index, int local_rotate, int stage_scale, uint obstacle_id)
    {
        if (!IsSetuped() || active_collision_level_ == null || !active_collision_level_.GetObstacleWithVerticalAxis(point, out var count, out _))
            return false;
        // Two that the editor drags over others of the course stay together: the second takes the height that the first has left.
        if (count > 0)
            point.y = active_collision_level_ != this && ExistObstacle(point with { y = 1 }, out var exist) && exist ? 0 : 1;
        return PlaceObstacle(new()
        {
            point = point, direction = direction, local_rotate = local_rotate, stage_scale = stage_scale, obstacle_id = obstacle_id,
        });
    }

    public bool AddObstacles(Obstacle[]? add_obstacles) =>
        TryExistObstacles(PointsOf(add_obstacles), out var exist) && !exist && add_obstacles!.All(AddAgain);

    public bool AddObstacles(int add_count, TilePoint[]? points, Directions[]? directions, uint[]? obstacle_ids)
    {
        if (add_count < 1 || !AreLong(add_count, points, directions, obstacle_ids) || !TryExistObstacles(points, out var exist) || exist)
            return false;
        return Enumerable.Range(0, add_count).All(i =>
            AddObstacle(points![i], directions![i], -1, Obstacle.kDefaultLocalRotate, Obstacle.kDefaultStageScale, obstacle_ids![i]));
    }

    public bool RemoveObstacle(TilePoint point) => GetObstacle(point, out var obstacle) && TakeOut(obstacle);
    public bool RemoveObstacles(Obstacle[]? remove_obstacles) => RemoveAll(remove_obstacles, GetObstacle, TakeOut);

    public bool BackupAndRemoveObstacles(TilePoint[]? points, out int backup_obstacle_count, out Obstacle[]? backup_obstacles) =>
        BackupAndRemove(points, GetObstacle, TakeOut, out backup_obstacle_count, out backup_obstacles);

    public bool ExistBackupAndRemoveObstacles(out int backup_obstacle_count, out Obstacle[]? backup_obstacles) =>
        BackupAndRemoveAll(obstacles_, TakeOut, out backup_obstacle_count, out backup_obstacles);

    public bool CheckTranslationObstacle(TilePoint point, TilePoint translation) => GetObstacle(point, out _) && ValidTilePoint(point + translation);
    public bool CheckTranslationAllObstacles(TilePoint translation) =>
        IsSetuped() && obstacles_!.used.All(obstacle => ValidTilePoint(obstacle.point + translation));

    public bool TranslationObstacles(TilePoint[]? points, TilePoint translation) =>
        Move<Obstacle>(points, translation, GetObstacle, TakeOut, AddAgain);
    public bool TranslationAllObstacles(TilePoint translation) => MoveAll(obstacles_, translation, GetObstacle, TakeOut, AddAgain);

    /// <summary>
    /// Makes an obstacle larger or smaller by this many sizes. Refused where its kind has no footprint of that size or the place is
    /// taken.
    /// </summary>
    public bool SetStageScaleObstacle(int obstacle_index, int stage_scale)
    {
        if (!IsSetuped() || !obstacles_!.Get(obstacle_index, out var obstacle))
            return false;
        var scaled = obstacle with { stage_scale = Math.Clamp(obstacle.stage_scale + stage_scale, Obstacle.kMinStageScale, Obstacle.kMaxStageScale) };
        if (!GetObstacleShape(scaled, out _))
            return false;
        DetachTileWithObstacle(obstacle);
        if (!AttachTileWithObstacle(scaled))
        {
            AttachTileWithObstacle(obstacle);
            return false;
        }
        obstacles_.Set(obstacle_index, scaled);
        SetStageScaleObstacleEvent?.Invoke(obstacle_index, scaled.stage_scale);
        return true;
    }

    public bool SetStageScaleAllObstacles(int stage_scale) =>
        IsSetuped() && obstacles_!.Copy().All(obstacle => SetStageScaleObstacle(obstacle.id, stage_scale));

    public bool SetFilterObstacle(int obstacle_index, Filters filter, bool enabled)
    {
        if (!IsSetuped() || !obstacles_!.SetFilter(obstacle_index, filter, enabled, out var changed))
            return false;
        SetFilterObstacleEvent?.Invoke(obstacle_index, changed);
        return true;
    }

    public bool SetHideObstacles(bool hide) => SetFilterObstacles(Filters.Hide, hide);
    public bool SetSelectObstacle(bool select) => SetFilterObstacles(Filters.Selected, select);
    public bool SetAnotherObstacle(bool another) => SetFilterObstacles(Filters.Another, another);

    public bool ExistObstacle(int obstacle_index, out bool exist) => Exist(obstacles_, obstacle_index, out exist);
    public bool ExistObstacle(TilePoint point, out bool exist) => Exist(obstacles_, point, out exist);
    public bool TryExistObstacles(TilePoint[]? points, out bool exist) => TryExist(obstacles_, points, out exist);

    public bool GetObstacle(TilePoint point, out Obstacle obstacle)
    {
        obstacle = default;
        return IsSetuped() && TilePointToTileIndex(point, out var index) && obstacles_!.Get(index, out obstacle);
    }

    public bool GetExistObstacles(out int obstacle_count, out Obstacle[]? obstacles) => Give(obstacles_?.Copy(), out obstacle_count, out obstacles);
    public bool GetExistObstacleForIndices(out int obstacle_count, out int[]? indices) =>
        Give(obstacles_?.used.Select(obstacle => obstacle.id).ToArray(), out obstacle_count, out indices);
    public bool GetSelectedObstacles(out int selected_obstacle_count, out Obstacle[]? selected_obstacles) =>
        Give(obstacles_?.Selected(), out selected_obstacle_count, out selected_obstacles);

    /// <summary>What stands now at the points of the given obstacles.</summary>
    public bool GetWearsObstacles(Obstacle[]? obstacles, out int wears_obstacle_count, out Obstacle[]? wears_obstacles) =>
        GiveCurrent(obstacles, obstacle => GetObstacle(obstacle.point, out var found) ? found : null, out wears_obstacle_count, out wears_obstacles);

    public bool GetObstacleWithVerticalAxis(TilePoint land_point, out int obstacle_count, out Obstacle[]? obstacles)
    {
        obstacle_count = 0;
        obstacles = null;
        if (!IsSetuped() || !TilePointToLandIndex(land_point, out _))
            return false;
        var column = obstacles_!.used.Where(obstacle => obstacle.point.x == land_point.x && obstacle.point.z == land_point.z).ToArray();
        obstacle_count = column.Length;
        obstacles = obstacle_count > 0 ? column : null;
        return true;
    }

    /// <summary>The tiles that an obstacle covers; false when its kind is unknown or doesn't come in its size.</summary>
    public bool GetObstacleShape(Obstacle obstacle, out ShapeObstacle shape)
    {
        shape = new(null, null);
        return GetObstacleCollisionId(obstacle.obstacle_id, out var collision_id)
            && ShapeObstacle.AttachShapeMesh(collision_id, obstacle.stage_scale, out shape);
    }

    public bool GetObstacleCollisionId(uint obstacle_id, out int collision_id)
    {
        var row = FindObstacleRow(obstacle_id);
        collision_id = row?.collision_id ?? ShapeObstacle.kInvalidCollisionId;
        if (row == null)
            kx.Log.Error(dna.LogChannel.kCOM, $"not found obstacle {obstacle_id}");
        return row != null;
    }

    public bool AddObstacleWithRotation(Obstacle obstacle, TilePoint center, double rotation) =>
        CalcRotationPoint(obstacle.point, center, rotation, out var point)
        && PlaceObstacle(obstacle with { point = point, direction = CalcRotationDirection(obstacle.direction, rotation) });

    /// <summary>Turns an obstacle in place. One that shapes the ground, such as a ramp, takes its tiles along, in quarter turns.</summary>
    public bool AddObstacleWithLocalRotation(Obstacle obstacle, TilePoint center, double rotation)
    {
        if (GetObstacleShape(obstacle, out var footprint) && footprint.has_shape) return AddObstacleWithRotation(obstacle, center, rotation);
        var rotate = obstacle.local_rotate + RoundObstacleRotate((int)Scalar.Degrees(rotation));
        return CalcRotationPoint(obstacle.point, center, rotation, out var point)
            && PlaceObstacle(obstacle with { point = point, local_rotate = (rotate + 360) % 360 });
    }

    bool SetFilterObstacles(Filters filter, bool enabled) =>
        IsSetuped() && obstacles_!.Copy().All(obstacle => SetFilterObstacle(obstacle.id, filter, enabled));

    bool AddAgain(Obstacle obstacle) =>
        AddObstacle(obstacle.point, obstacle.direction, -1, obstacle.local_rotate, obstacle.stage_scale, obstacle.obstacle_id);

    bool TakeOut(Obstacle obstacle)
    {
        DetachTileWithObstacle(obstacle);
        RemoveObstacleEvent?.Invoke(obstacle.id);
        return obstacles_!.Remove(obstacle.id);
    }

    /// <summary>Puts an obstacle into the slot of its point, with its footprint, or changes nothing.</summary>
    bool PlaceObstacle(Obstacle obstacle)
    {
        if (!IsSetuped() || !TilePointToTileIndex(obstacle.point, out var index) || obstacles_!.Exist(index)
            || FindObstacleRow(obstacle.obstacle_id) is not { } row)
            return false;
        if (kOldTrees.Contains(row.name))
            row = gameplay_parameter.database.obstacle!.table!.Values.FirstOrDefault(other => other.name == kNewTree) ?? row;
        obstacle.use = true;
        obstacle.id = index;
        obstacle.filter = Filters.Unknown;
        obstacle.obstacle_id = row.id;
        obstacle.local_rotate = RoundObstacleRotate(obstacle.local_rotate);
        if (!GetObstacleShape(obstacle, out var shape))
            return false;
        CalcTransformObstacle(ref obstacle, shape.has_shape);
        if (!AttachTileWithObstacle(obstacle))
            return false;
        obstacles_.Set(index, obstacle);
        AddObstacleEvent?.Invoke(index, obstacle.obstacle_id, obstacle.world_position, obstacle.front, obstacle.up, obstacle.stage_scale);
        return true;
    }

    rna.ingame.database.gimmick.Obstacle? FindObstacleRow(uint obstacle_id) =>
        gameplay_parameter?.database.obstacle?.table is { } table && table.TryGetValue(obstacle_id, out var row) ? row : null;

    void ShutdownObstacle()
    {
        ClearObstacleEvent = null;
        AddObstacleEvent = null;
        RemoveObstacleEvent = null;
        SetStageScaleObstacleEvent = null;
        SetFilterObstacleEvent = null;
        SetTransformObstacleEvent = null;
        obstacles_ = null;
    }
}
