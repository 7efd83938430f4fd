/*
 * Answers read-only questions about the target slots, keyed either by slot index or by tile point,
 * which Find first turns into a slot. Results come back through out parameters, while the returned
 * bool says whether there was an answer: for some methods that a target was found, for others only
 * that the component is initialized. Nothing here changes a slot, a counter or the ability list.
 * Counts come from two sources: the totals in target_info_, and a fresh pass over the slot states.
 */
using dna.tessarunvald.level;
using kx.core.math;
using kx.physics.baselevel.collision;
using rna.ingame.database.gimmick;
using Row = rna.ingame.database.gimmick.Target;
using States = rna.tessarunvald.simulation.Target.States;

namespace com.tessarunvald.simulation;

// What the others ask about the targets.
public partial class Target
{
    /// <summary>
    /// Reach of the hint ray in multiples of the direction's length, so a unit direction reaches
    /// 10000.
    /// </summary>
    const double kRayLength = 10000;

    /// <summary>
    /// True with kInvalidID means that the slot holds no row.
    /// </summary>
    public bool GetAbilityId(int target_index, out uint ability_id)
    {
        ability_id = IsInitialized() && targets_[target_index].rna_target is { } row ? row.ability : rna.UniqueObject.kInvalidID;
        return IsInitialized();
    }

    public bool GetTargetSize(int target_index, out TargetSizes size)
    {
        size = TargetSizes.Small;
        // The cast to uint lets one comparison reject both ends: −1 becomes 4294967295, which is
        // beyond any array length.
        if (!IsInitialized() || (uint)target_index >= (uint)targets_.Length || targets_[target_index].rna_target is not { } row) return false;
        size = row.size;
        return true;
    }

    public bool GetTargetTilePointIndex(int target_index, out int tile_point_index)
    {
        var found = IsInitialized() && (uint)target_index < (uint)targets_.Length && targets_[target_index].use;
        tile_point_index = found ? targets_[target_index].tile_point_index : -1;
        return found;
    }

    public bool GetPosition(int tile_point_index, out Vector3 position)
    {
        position = Find(tile_point_index, out var index) ? targets_[index].position : Vector3.zero;
        // Find leaves −1 in index when no target in use has the tile point, so zero with false is
        // no real place.
        return index >= 0;
    }

    public bool GetPosition(int tile_point_index, out Zarvo.Engine.Vec3 position)
    {
        var found = GetPosition(tile_point_index, out Vector3 wide);
        Vector3.Copy(wide, out position);
        return found;
    }

    /// <summary>The row of the target on a tile. For a tile without one it is null, but the result true.</summary>
    public bool GetTargetRNA(int tile_point_index, out Row? row)
    {
        row = Find(tile_point_index, out var index) ? targets_[index].rna_target : null;
        return IsInitialized();
    }

    public bool GetGoalTilePointIndex(out int tile_point_index)
    {
        var index = Array.FindIndex(targets_, target => target.use && target.attribute == TargetAttributes.Goal);
        tile_point_index = index < 0 ? -1 : targets_[index].tile_point_index;
        return index >= 0;
    }

    /// <summary>
    /// One of the four flags is enough.
    /// </summary>
    public bool IsOmitTarget(int tile_point_index, out bool omit) =>
        HasState(tile_point_index, States.Catcing | States.Caught | States.Cup | States.Omit, out omit);

    public bool IsCupTarget(int tile_point_index, out bool cup) => HasState(tile_point_index, States.Cup, out cup);

    /// <summary>
    /// The result tells whether a target stands on the tile, the out value whether it has at least
    /// one of the flags.
    /// </summary>
    bool HasState(int tile_point_index, States any, out bool has)
    {
        has = Find(tile_point_index, out var index) && (targets_[index].state & any) != 0;
        return index >= 0;
    }

    /// <summary>Whether a tutorial may point at the target.</summary>
    public bool IsValidGadgets(int tile_point_index, out bool valid)
    {
        // A territory that became the cup after it was taken carries Catcing and Cup together, and
        // is refused here.
        valid = Find(tile_point_index, out var index) && IsTerritory(targets_[index]) &&
            (targets_[index].state & States.Catcing) == 0 && (targets_[index].state & (States.Idle | States.Cup)) != 0;
        return index >= 0;
    }

    /// <summary>The nearest target that can be taken; the cup instead, once it is there.</summary>
    public bool FindNearestTargetPosition(Vector3 position, out Vector3 nearest_position)
    {
        nearest_position = Vector3.zero;
        var nearest = double.PositiveInfinity;
        foreach (ref readonly var target in targets_.AsSpan())
        {
            if (!IsTerritory(target) || (target.state & (States.Idle | States.Cup)) == 0) continue;
            // The cup counts as distance 0, so no target met before it can keep it out, and the
            // search ends there.
            var distance = (target.state & States.Cup) != 0 ? 0 : Vector3.Distance(position, target.position);
            // Equal distances pass, so the later slot wins: with 5, 3 and 3 it is the third.
            if (distance > nearest) continue;
            nearest = distance;
            nearest_position = target.position;
            if ((target.state & States.Cup) != 0) return true;
        }
        return nearest < double.PositiveInfinity;
    }

    /// <summary>The row of the first target with an ability that a line from the ball meets.</summary>
    public bool TestHintTargetAbility(Vector3 position, Vector3 direction, out uint id)
    {
        id = rna.UniqueObject.kInvalidID;
        double t = 0;
        Vector3 point = default;
        foreach (ref readonly var target in targets_.AsSpan())
        {
            // One comparison checks two things: Ability must be set, and no flag of
            // kRemoveFromGamePlay may be.
            if (!target.use || (target.rna_target!.type & (Row.kRemoveFromGamePlay | TargetTypes.Ability)) != TargetTypes.Ability) continue;
            if ((target.state & (States.Idle | States.Cup)) == 0) continue;
            // Slots are tried in order, so the first hit need not be the one nearest to the ball.
            if (!IntersectRaySphere.Detect(position, direction * kRayLength, target.position, 1, ref t, ref point)) continue;
            id = target.rna_target.id;
            return true;
        }
        return false;
    }

    public bool GetTotalTargetCount(out int count)
    {
        // The totals are those taken by InitialState or read from a snapshot; placing or removing
        // a target later does not change them.
        count = IsInitialized() ? target_info_.total_target_count : 0;
        return IsInitialized();
    }

    public bool GetTotalTerritoryCount(out int count)
    {
        count = IsInitialized() ? target_info_.should_be_taken_count : 0;
        return IsInitialized();
    }

    public bool GetRemainingTerritoryCount(out int count)
    {
        // Counted anew from the states, so taken territories and the cup drop out at once.
        count = targets_.Count(IsFree);
        return IsInitialized();
    }

    /// <summary>How many territories are left to take until the last one becomes the cup.</summary>
    public bool GetTerritoryCountOfUpToCup(out int count)
    {
        var ready = GetRemainingTerritoryCount(out count);
        // The last free territory is not taken but turns into the cup: 3 free ones leave 2 to
        // take.
        count = ready ? count - 1 : 0;
        return ready;
    }

    public bool GetUseAbilityIds(out List<uint>? ids)
    {
        // This hands out the component's own list, not a copy, so it grows as further targets are
        // placed.
        ids = IsInitialized() ? use_ability_ids_ : null;
        return ids != null;
    }
}
