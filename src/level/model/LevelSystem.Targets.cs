using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

public sealed partial class System
{
    public delegate void AddTargetDelegate(int target_index, uint target_id, TargetAttributes attribute, Vector3 position, Vector3 front, Vector3 up);
    public delegate void SetTransformTargetDelegate(int target_index, Vector3 position, Vector3 front, Vector3 up, double scale);

    /// <summary>Raised before the targets are gone.</summary>
    public event Action? ClearTargetEvent;
    public event AddTargetDelegate? AddTargetEvent;
    /// <summary>Raised before the target is gone.</summary>
    public event Action<int>? RemoveTargetEvent;
    public event Action<int, Filters>? SetFilterTargetEvent;
    public event SetTransformTargetDelegate? SetTransformTargetEvent;

    Pieces<Target>? targets_;

    public int capacity_target => targets_?.capacity ?? 0;

    /// <summary>Only the oldest documents tell heights from the bottom of the grid.</summary>
    public bool AddTargetWithDocument(dna.tessarunvald.level.Document.Formats format, DocumentTarget document_target)
    {
        var point = new TilePoint(document_target.point_x, document_target.point_y, document_target.point_z);
        if (format == dna.tessarunvald.level.Document.Formats.Legacy && !TryToLocalHeight(ref point, Target.kDefaultLocalHeight))
            return false;
        return AddTarget(point, ShapeTypes.Unknown, Directions.North, 0, -1, Target.kDefaultLocalRotate,
            document_target.target_id, document_target.attribute);
    }

    public bool AddTarget(
        TilePoint point, ShapeTypes shape, Directions direction, int step, int parent_land_index, int local_rotate,
        uint target_id, TargetAttributes attribute) =>
        ExistTarget(point, out var exist) && !exist && PlaceTarget(new()
        {
            point = point, shape = new(shape, step, direction), local_rotate = local_rotate, target_id = target_id, attribute = attribute,
        });

    public bool AddTargets(Target[]? add_targets) => TryExistTargets(PointsOf(add_targets), out var exist) && !exist && add_targets!.All(AddAgain);

    public bool AddTargets(int add_count, TilePoint[]? points, Directions[]? directions, uint[]? target_ids, TargetAttributes[]? attributes)
    {
        if (add_count < 1 || !AreLong(add_count, points, directions, target_ids, attributes) || !TryExistTargets(points, out var exist) || exist)
            return false;
        return Enumerable.Range(0, add_count).All(i =>
            AddTarget(points![i], ShapeTypes.Unknown, directions![i], 0, -1, Target.kDefaultLocalRotate, target_ids![i], attributes![i]));
    }

    public bool RemoveTarget(TilePoint point) => GetTarget(point, out var target) && TakeOut(target);
    public bool RemoveTargets(Target[]? remove_targets) => RemoveAll(remove_targets, GetTarget, TakeOut);

    public bool BackupAndRemoveTargets(TilePoint[]? points, out int backup_target_count, out Target[]? backup_targets) =>
        BackupAndRemove(points, GetTarget, TakeOut, out backup_target_count, out backup_targets);

    public bool ExistBackupAndRemoveTargets(out int backup_target_count, out Target[]? backup_targets) =>
        BackupAndRemoveAll(targets_, TakeOut, out backup_target_count, out backup_targets);

    public bool CheckTranslationTarget(TilePoint point, TilePoint translation) => GetTarget(point, out _) && ValidTilePoint(point + translation);
    public bool CheckTranslationAllTargets(TilePoint translation) =>
        IsSetuped() && targets_!.used.All(target => ValidTilePoint(target.point + translation));

    public bool TranslationTargets(TilePoint[]? points, TilePoint translation) => Move<Target>(points, translation, GetTarget, TakeOut, AddAgain);
    public bool TranslationAllTargets(TilePoint translation) => MoveAll(targets_, translation, GetTarget, TakeOut, AddAgain);

    public bool SetFilterTarget(int target_index, Filters filter, bool enabled)
    {
        if (!IsSetuped() || !targets_!.SetFilter(target_index, filter, enabled, out var changed))
            return false;
        SetFilterTargetEvent?.Invoke(target_index, changed);
        return true;
    }

    public bool SetHideTargets(bool hide) => SetFilterTargets(Filters.Hide, hide);
    public bool SetSelectTarget(bool select) => SetFilterTargets(Filters.Selected, select);
    public bool SetAnotherTarget(bool another) => SetFilterTargets(Filters.Another, another);

    public bool ExistTarget(int target_index, out bool exist) => Exist(targets_, target_index, out exist);
    public bool ExistTarget(TilePoint point, out bool exist) => Exist(targets_, point, out exist);
    public bool TryExistTargets(TilePoint[]? points, out bool exist) => TryExist(targets_, points, out exist);

    public bool GetTarget(TilePoint point, out Target target)
    {
        target = default;
        return IsSetuped() && TilePointToTileIndex(point, out var index) && targets_!.Get(index, out target);
    }

    public bool GetExistTargets(out int target_count, out Target[]? targets) => Give(targets_?.Copy(), out target_count, out targets);
    public bool GetExistTargetForIndices(out int target_count, out int[]? indices) =>
        Give(targets_?.used.Select(target => target.id).ToArray(), out target_count, out indices);
    public bool GetSelectedTargets(out int selected_target_count, out Target[]? selected_targets) =>
        Give(targets_?.Selected(), out selected_target_count, out selected_targets);

    /// <summary>What floats now at the points of the given targets.</summary>
    public bool GetWearsTargets(Target[]? targets, out int wears_target_count, out Target[]? wears_targets) =>
        GiveCurrent(targets, target => GetTarget(target.point, out var found) ? found : null, out wears_target_count, out wears_targets);

    /// <summary>Lifts a point to the least height of its kind.</summary>
    public bool CalculateTargetPoint(uint target_id, TilePoint target_point, out int target_index, out TilePoint calculate_point)
    {
        calculate_point = target_point;
        if (gameplay_parameter?.database.target?.table is { } table && table.TryGetValue(target_id, out var row)
            && target_point.y < row.local_offset_height)
            calculate_point.y = (int)row.local_offset_height;
        return TilePointToTileIndex(calculate_point, out target_index);
    }

    public bool AddTargetWithRotation(Target target, TilePoint center, double rotation) =>
        CalcRotationPoint(target.point, center, rotation, out var point) && PlaceTarget(target with { point = point });

    /// <summary>Makes the one selected target the goal. With none or several selected nothing changes.</summary>
    public bool SetSelectedTargetGoal()
    {
        if (!GetSelectedTargets(out var count, out _) || count != 1)
            return false;
        foreach (var given in targets_!.Copy())
        {
            var target = given;
            target.attribute = (target.filter & Filters.Selected) != 0
                ? target.attribute | TargetAttributes.Goal : target.attribute & ~TargetAttributes.Goal;
            targets_.Set(target.id, target);
        }
        return true;
    }

    bool SetFilterTargets(Filters filter, bool enabled) => IsSetuped() && targets_!.Copy().All(target => SetFilterTarget(target.id, filter, enabled));

    bool AddAgain(Target target) =>
        AddTarget(target.point, target.shape.type, target.shape.direction, target.shape.step,
            -1, target.local_rotate, target.target_id, target.attribute);

    bool TakeOut(Target target)
    {
        RemoveTargetEvent?.Invoke(target.id);
        return targets_!.Remove(target.id);
    }

    bool PlaceTarget(Target target)
    {
        if (!IsSetuped() || !CalculateTargetPoint(target.target_id, target.point, out target.id, out target.point) || targets_!.Exist(target.id))
            return false;
        if (target.shape.type != ShapeTypes.Unknown)
            kx.Log.Fatal(dna.LogChannel.kCOM, "not impl");
        target.use = true;
        target.filter = Filters.Unknown;
        CalcOrientationTarget(ref target);
        targets_.Set(target.id, target);
        AddTargetEvent?.Invoke(target.id, target.target_id, target.attribute, target.world_position, Vector3.front, Vector3.up);
        return true;
    }

    void UpdateTargets()
    {
        foreach (var given in targets_!.Copy())
        {
            var target = given;
            CalcOrientationTarget(ref target);
            targets_.Set(target.id, target);
            SetTransformTargetEvent?.Invoke(target.id, target.world_position, Vector3.front, Vector3.up, Target.kDefaultScale);
        }
    }

    void CalcOrientationTarget(ref Target target)
    {
        TilePointToWorldPoint(target.point, out var place);
        var (start, fall) = Plumb(place);
        if (!IntersectDetectToGround(target.point, start, fall, out var ground, out _, out _))
            ground = new(place.x, 0, place.z);
        target.world_position = ground + new Vector3(0, target.point.y * parameter_.tile_scale.y, 0);
    }

    void ShutdownTarget()
    {
        ClearTargetEvent = null;
        AddTargetEvent = null;
        RemoveTargetEvent = null;
        SetFilterTargetEvent = null;
        SetTransformTargetEvent = null;
        targets_ = null;
    }
}
