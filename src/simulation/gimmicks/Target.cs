/*
 * Holds the targets in a fixed array of slots and follows each from placing to being taken.
 * InitializePhase creates the slots once the level is available, AddTarget fills them, and
 * InitialState then counts them and sets them to Idle, so targets must be placed before it runs.
 * In a shot, TestTargets finds the slot that a ball touches and AcquiredTarget marks it as taken;
 * when one territory is left, that one becomes the cup. NotifyStartAiming catches the cases in
 * which this brought no cup. Slots and counters are also written to snapshots and restored from
 * them together.
 */
using dna.tessarunvald.level;
using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using rna.tessarunvald;
using Record = rna.tessarunvald.simulation.Target;
using Row = rna.ingame.database.gimmick.Target;
using States = rna.tessarunvald.simulation.Target.States;
using Targets = rna.tessarunvald.simulation.Targets;

namespace com.tessarunvald.simulation;

/// <summary>
/// The targets of the course. Some only mark a place, such as a start. The others can be taken, and those with a territory count:
/// the last of them becomes the cup. A target index is a slot; the course itself speaks of tile points.
/// </summary>
public partial class Target : COM
{
    /// <summary>
    /// Radius of the sphere around a target that the ball is tested against.
    /// </summary>
    const double kRadius = 0.5;
    /// <summary>
    /// How far above a target the downward ray for the ground starts.
    /// </summary>
    const double kStartHeight = 50, kCupHeight = 1;

    /// <summary>
    /// The position in this array is the target index. A slot with use false is free and has no
    /// row. The array is empty, not null, before initialization and after Shutdown, so loops and
    /// searches then simply find nothing.
    /// </summary>
    Record[] targets_ = [];
    /// <summary>
    /// InitialState sets the totals, AcquiredTarget advances the taken counts.
    /// </summary>
    Targets target_info_;
    Level? simulation_level_;
    /// <summary>
    /// Abilities of the targets, each listed once; null while the component is not initialized.
    /// </summary>
    List<uint>? use_ability_ids_;

    /// <summary>
    /// Both are raised with the slot index, before the PreOccupied flag changes.
    /// </summary>
    public event Action<int>? CancelPreOccupiedTargetEvent, PreOccupiedTargetEvent;
    /// <summary>Raised with the target, and the territories taken so far.</summary>
    public event Action<int, int>? PreAcquiredTargetEvent;
    /// <summary>
    /// Raised with the slot index of the territory chosen for the cup.
    /// </summary>
    public event Action<int>? ChangeCupTargetEvent;
    /// <summary>
    /// Raised with the tile point, not the slot index, and whether the target is to be seen.
    /// </summary>
    public event Action<int, bool>? UpdateVisibleTargetEvent;
    /// <summary>Raised with a place on the ground and its normal.</summary>
    public event Action<Vector3, Vector3>? RequestAppearCupEvent;
    /// <summary>Raised with the tile point, position, front, up and scale.</summary>
    public event Action<int, Vector3, Vector3, Vector3, double>? UpdateTransformEvent;

    // Placing.

    public bool AddTarget(int tile_point_index, uint target_id, TargetAttributes attribute, Vector3 world_position)
    {
        if (!IsInitialized()) return false;
        foreach (ref var target in targets_.AsSpan())
        {
            // The first free slot takes the target, so slots given up by RemoveTarget are used
            // again.
            if (!target.use) return Attach(ref target, tile_point_index, target_id, attribute, world_position);
            if (target.tile_point_index == tile_point_index) return false;
        }
        return true;
    }

    /// <summary>
    /// Fills one slot from the database row. An unknown target id gives false and leaves the slot
    /// free.
    /// </summary>
    bool Attach(ref Record target, int tile_point_index, uint target_id, TargetAttributes attribute, Vector3 world_position)
    {
        // Emptied first, so that a failed lookup leaves nothing of an earlier target behind.
        target = new() { tile_point_index = -1 };
        if (gameplay_parameter.database.target?.table is not { } table || !table.TryGetValue(target_id, out var row)) return false;
        // The volume is what the target adds to the count of taken territories: 1 with a
        // territory, 0 without. AcquiredTarget can therefore add it without looking at the type.
        target = new()
        {
            use = true, tile_point_index = tile_point_index, state = States.Idle, position = world_position, attribute = attribute,
            rna_target = row, catcing_volume = (row.type & TargetTypes.NotHaveTerritory) != 0 ? 0 : 1,
        };
        // The result does not matter here: two targets may well share an ability, and the second
        // is then refused by the list.
        AddTargetAbilityId(row.ability);
        return true;
    }

    /// <summary>Lists an ability. False when it is listed already or does not exist.</summary>
    public bool AddTargetAbilityId(uint id)
    {
        // Comparing with true also covers a missing table, for which the chain gives null.
        if (use_ability_ids_ == null || use_ability_ids_.Contains(id) || !gameplay_parameter.Valid() ||
            gameplay_parameter.database.ability?.parameters?.table?.ContainsKey(id) != true) return false;
        use_ability_ids_.Add(id);
        return true;
    }

    public bool RemoveTarget(int tile_point_index)
    {
        // A tile without a target is no error; the result only tells whether the component is
        // initialized.
        if (Find(tile_point_index, out var index)) Detach(ref targets_[index]);
        return IsInitialized();
    }

    public bool Clear()
    {
        // The slots stay allocated, and the counters and the ability list keep their values.
        foreach (ref var target in targets_.AsSpan())
            if (target.use) Detach(ref target);
        return IsInitialized();
    }

    /// <summary>
    /// Frees the slot. Fields not reset here do no harm, since Attach builds a whole new record.
    /// </summary>
    static void Detach(ref Record target)
    {
        target.use = false;
        target.tile_point_index = -1;
        target.position = Vector3.zero;
        target.state = States.Unknown;
        target.rna_target = null;
    }

    public bool UpdateWorldPosition(int tile_point_index, Vector3 world_position)
    {
        // Only stores the place. Listeners hear of it with the next
        // NotifyUpdateSimulationLevelWithCollision.
        if (Find(tile_point_index, out var index)) targets_[index].position = world_position;
        return true;
    }

    // During a shot.

    public bool TestTargets(Vector3 center, double radius, out bool hit, out int target_index)
    {
        hit = false;
        target_index = -1;
        for (var i = 0; i < targets_.Length; i++)
        {
            // Each call overwrites hit, and the loop stops at the first true one. So hit is true
            // exactly when target_index is set, and of several touched targets the lowest slot
            // wins.
            if (!TestTarget(ref targets_[i], center, radius, out hit) || !hit) continue;
            target_index = i;
            break;
        }
        return IsInitialized();
    }

    public bool TestTarget(ref Record target, Vector3 center, double radius, out bool hit)
    {
        // The test for use must stand before IsMarker, which reads the row that a free slot lacks.
        // A taken target no longer counts as touched unless it has become the cup.
        hit = target.use && (target.state & (States.Idle | States.Cup)) != 0 && !IsMarker(target) &&
            TestSphereSphere.Test(center, radius, target.position, kRadius);
        return target.use;
    }

    public bool PreOccupiedTarget(int target_index)
    {
        // A target already marked raises no second event, and that still counts as success.
        if (!IsInitialized() || (targets_[target_index].state & States.PreOccupied) != 0) return IsInitialized();
        PreOccupiedTargetEvent?.Invoke(target_index);
        // Set after the event, so a listener that looks at the state still sees the target
        // unmarked.
        targets_[target_index].state |= States.PreOccupied;
        return true;
    }

    public bool ClearPreOccupiedTarget(int target_index)
    {
        if (!IsInitialized() || (targets_[target_index].state & States.PreOccupied) == 0) return IsInitialized();
        CancelPreOccupiedTargetEvent?.Invoke(target_index);
        targets_[target_index].state &= ~States.PreOccupied;
        return true;
    }

    public bool ClearPreOccupiedTargets()
    {
        // Slots without the mark are passed over by the call itself, so only marked ones raise the
        // event.
        for (var i = 0; i < targets_.Length; i++) ClearPreOccupiedTarget(i);
        return IsInitialized();
    }

    /// <summary>
    /// Takes a target once. Touching a taken one or the cup gives true, but leaves acquired false.
    /// </summary>
    public bool AcquiredTarget(int target_index, out bool acquired)
    {
        acquired = false;
        if (!IsInitialized()) return false;
        ref var target = ref targets_[target_index];
        if ((target.state & States.Idle) == 0) return true;
        target.state = target.state & ~States.Idle | States.Catcing;
        // Targets without a territory add 0 here but 1 to the count below, so the two counts can
        // differ.
        target_info_.catcing_territory_count += target.catcing_volume;
        target_info_.catcing_target_count++;
        // With 9 territories this holds once 8 are taken. It stays true if a target without
        // territory is taken later, but the cup is no longer Idle, so no free territory is found
        // and no second cup comes.
        if (target_info_.should_be_taken_count == target_info_.catcing_territory_count + 1 && FindLastTerritory(out var last))
        {
            RequestAppearCup(ref targets_[last]);
            ChangeCupTargetEvent?.Invoke(last);
        }
        acquired = true;
        // Comes after the events for the cup, with a count that already includes this target.
        PreAcquiredTargetEvent?.Invoke(target_index, target_info_.catcing_territory_count);
        return true;
    }

    /// <summary>
    /// Finds the first free territory in slot order. It is the last one only because both callers
    /// check the counts before they use it.
    /// </summary>
    bool FindLastTerritory(out int index)
    {
        index = Array.FindIndex(targets_, IsFree);
        return index >= 0;
    }

    /// <summary>
    /// Without ground below, this returns false and the target keeps its state, so it is still free
    /// when aiming starts.
    /// </summary>
    public bool RequestAppearCup(ref Record target)
    {
        if (!target.use || !FindGround(target.position, kCupHeight, out var point, out var normal)) return false;
        AppearCup(ref target, point, normal);
        return true;
    }

    void AppearCup(ref Record target, Vector3 point, Vector3 normal)
    {
        // Only Idle gives way to Cup; Catcing stays if the territory had been taken. The record
        // keeps its position, while the event carries the point on the ground.
        target.state = target.state & ~States.Idle | States.Cup;
        RequestAppearCupEvent?.Invoke(point, normal);
    }

    /// <summary>
    /// Makes sure that a course gets its cup. It may have had a single territory, or no ground where the cup was called: then the cup
    /// comes now, at the last territory.
    /// </summary>
    public bool NotifyStartAiming()
    {
        if (!IsInitialized()) return false;
        // Nothing to do before the first target is taken, or once a cup exists.
        if (target_info_.catcing_target_count == 0 || Array.Exists(targets_, target => (target.state & States.Cup) != 0)) return true;
        GetRemainingTerritoryCount(out var remaining);
        if (remaining > 1) return true;
        // On a course with a single territory, taking it makes the count 1, and 1 is not 1 + 1, so
        // AcquiredTarget calls no cup. No free territory is left then, and the last slot with a
        // territory, though taken, gets the cup.
        var last = FindLastTerritory(out var free) ? free : Array.FindLastIndex(targets_, IsTerritory);
        if (last < 0) return true;
        ref var target = ref targets_[last];
        // Here the cup must come even without ground, so the target's own place serves, with a
        // normal straight up.
        if (!FindGround(target.position, kCupHeight, out var point, out var normal))
        {
            point = target.position;
            normal = Vector3.up;
        }
        AppearCup(ref target, point, normal);
        ChangeCupTargetEvent?.Invoke(last);
        return true;
    }

    /// <summary>
    /// Casts a ray straight down from the given height above the place. It needs the level, so it
    /// may run only after InitializePhase has completed.
    /// </summary>
    bool FindGround(Vector3 below, double height, out Vector3 point, out Vector3 normal) =>
        simulation_level_!.IntersectRayToLand(new(below.x, below.y + height, below.z), -Vector3.up, out _, out point, out normal);

    public bool SetupTargets(bool[]? occupied)
    {
        // One flag per slot, free slots included, so the lengths must agree.
        if (!IsInitialized() || occupied?.Length != targets_.Length) return false;
        for (var i = 0; i < targets_.Length; i++)
        {
            ref var target = ref targets_[i];
            if (!target.use || IsMarker(target) || (target.state & States.Cup) != 0) continue;
            // Sets exactly one of Idle and Catcing; other flags, such as PreOccupied, stay as they
            // were.
            target.state = target.state & ~(States.Idle | States.Catcing) | (occupied[i] ? States.Catcing : States.Idle);
            UpdateVisibleTargetEvent?.Invoke(target.tile_point_index, !occupied[i]);
        }
        return true;
    }

    public bool NotifyUpdateSimulationLevelWithCollision()
    {
        foreach (ref readonly var target in targets_.AsSpan())
            if (target.use) UpdateTransformEvent?.Invoke(target.tile_point_index, target.position, Vector3.front, Vector3.up, 1);
        return IsInitialized();
    }

    // Snapshots, and what a new, resumed or repeated game begins with.

    public bool CreateTargetBinary(out int count, out byte[][]? binary)
    {
        count = 0;
        binary = null;
        if (!IsInitialized()) return false;
        // Free slots are written too, because InitialLatestTurnState accepts only as many
        // snapshots as there are slots.
        binary = new byte[count = targets_.Length][];
        for (var i = 0; i < count; i++) targets_[i].ToBinary(Record.kVersion, out binary[i]);
        return true;
    }

    public bool CreateTargetInfoBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && target_info_.ToBinary(Targets.kVersion, out binary!);
    }

    public override bool InitialState()
    {
        if (!IsInitialized()) return false;
        // A new record also sets the taken counts back to 0. Markers are in neither total, and the
        // territory that will become the cup is in the second.
        target_info_ = new()
        {
            total_target_count = targets_.Count(target => target.use && !IsMarker(target)),
            should_be_taken_count = targets_.Count(IsTerritory),
        };

        Record[] starts = [.. targets_.Where(target => target.use && (target.rna_target!.type & TargetTypes.StartPoint) != 0)];
        // A course needs at least one start point. Without one the states below are not reset.
        if (starts.Length == 0) return false;
        var points = new Vector3[starts.Length];
        var found = 0;
        foreach (var start in starts)
            if (FindGround(start.position, kStartHeight, out var point, out _)) points[found++] = point;
        gameplay_parameter.level.start_points = points;

        // Assigned whole, so that Catcing, Cup and PreOccupied of an earlier game vanish.
        foreach (ref var target in targets_.AsSpan())
            if (target.use) target.state = States.Idle;
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        if (gameplay_parameter.dna_rajoin?.latest_turn is not { targets: { } snapshots } turn || snapshots.Length != targets_.Length) return false;
        var info = target_info_;
        // Read into a copy, so that a snapshot that fails halfway leaves both the slots and the
        // counters as they were.
        var read = (Record[])[.. targets_];
        if (!Targets.FromBinary(turn.target_info, ref info)) return false;
        for (var i = 0; i < read.Length; i++)
            if (!Record.FromBinary(snapshots[i], ref read[i])) return false;
        target_info_ = info;
        targets_ = read;
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        // The restored places reach the listeners only through this.
        NotifyUpdateSimulationLevelWithCollision();
        return true;
    }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, InitializePhase);

    protected override void Shutdown()
    {
        CancelPreOccupiedTargetEvent = null;
        PreOccupiedTargetEvent = null;
        PreAcquiredTargetEvent = null;
        ChangeCupTargetEvent = null;
        UpdateVisibleTargetEvent = null;
        RequestAppearCupEvent = null;
        UpdateTransformEvent = null;
        simulation_level_ = null;
        use_ability_ids_ = null;
        // Empty instead of null, so that the searches still work after the shutdown.
        targets_ = [];
    }

    bool InitializePhase(double time_step, out bool completed)
    {
        // Stays incomplete, with nothing allocated, until the level component can be had.
        completed = coms.TryGet(COMs.SimulationLevel, out simulation_level_);
        if (!completed) return true;
        // The array does not grow later, so this capacity limits how many targets the course can
        // hold.
        targets_ = new Record[gameplay_parameter.level.capacity_target];
        use_ability_ids_ = [];
        // With full loading the abilities of all rows are listed in advance, otherwise only those
        // of targets that get placed.
        if ((gameplay_parameter.renderer & GameplayParameter.Renderer.RequestFullLoading) != 0)
            foreach (var row in gameplay_parameter.database.target?.table?.Values ?? Enumerable.Empty<Row>()) AddTargetAbilityId(row.ability);
        return true;
    }

    /// <summary>
    /// Reads the row, so the slot must be in use; callers check that first.
    /// </summary>
    static bool IsMarker(in Record target) => (target.rna_target!.type & Row.kRemoveFromGamePlay) != 0;

    /// <summary>
    /// Checks use itself, so it may be given free slots. It takes the record by value because it
    /// also serves as a predicate, which a method with an in parameter could not.
    /// </summary>
    static bool IsTerritory(Record target) =>
        target.use && (target.rna_target!.type & (Row.kRemoveFromGamePlay | TargetTypes.NotHaveTerritory)) == 0;

    /// <summary>
    /// The cup is not free, as it has lost Idle; a PreOccupied target still is.
    /// </summary>
    static bool IsFree(Record target) => IsTerritory(target) && (target.state & (States.Idle | States.Catcing)) == States.Idle;

    bool Find(int tile_point_index, out int index)
    {
        // The test for use is needed: slots never filled have tile point 0 by default, and would
        // otherwise answer for that tile.
        index = Array.FindIndex(targets_, target => target.use && target.tile_point_index == tile_point_index);
        return index >= 0;
    }
}
