using rna;

namespace com.tessarunvald.game;

/// <summary>Lists the gimmicks of one kind that the course was built with, up to the course's capacity.</summary>
public abstract class GimmickRegistry<TRow> : COM where TRow : UniqueObject, new()
{
    readonly List<(int tile_point_index, TRow row)> entries_ = [];

    public IReadOnlyList<(int tile_point_index, TRow row)> entries => entries_;

    /// <summary>False for an id that is not in the table. What exceeds the capacity is left out.</summary>
    protected bool Add(int tile_point_index, uint id, UniqueObjectList<TRow>? rows, int capacity)
    {
        if (entries_.Count >= capacity) return true;
        if (rows?.table?.GetValueOrDefault(id) is not { } row) return false;
        entries_.Add((tile_point_index, row));
        return true;
    }

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => entries_.Clear();
}

/// <summary>Lists the targets of the course.</summary>
public class Target : GimmickRegistry<rna.ingame.database.gimmick.Target>
{
    public bool AddTarget(int tile_point_index, uint target_id) =>
        IsInitialized() && Add(tile_point_index, target_id, gameplay_parameter.database.target, gameplay_parameter.level.capacity_target);
}

/// <summary>Lists the obstacles of the course.</summary>
public class Obstacle : GimmickRegistry<rna.ingame.database.gimmick.Obstacle>
{
    public bool AddObstacle(int tile_point_index, uint obstacle_id) =>
        IsInitialized() && Add(tile_point_index, obstacle_id, gameplay_parameter.database.obstacle, gameplay_parameter.level.capacity_obstacle);
}
