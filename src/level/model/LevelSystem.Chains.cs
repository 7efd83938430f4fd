/*
 * Gives bumpers, conveyors and ways the same set of events, lookups, additions, removals and
 * filters on the level, and keeps the chains themselves in three slot stores. Calls pass straight
 * to the store of their kind, apart from tile roots, which become world points first, and the
 * lists of existing or selected chains, which go through Copies and Give. The helpers at the end
 * serve the conversions and find the centre tile of a row of points or the ground of a column.
 * Ground comes from the active collision level, so its collision tiles have to be updated before a
 * chain is put on it.
 */
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

public sealed partial class System
{
    /// <summary>
    /// BumperSlots is a ChainSlots of Bumper too, which is why Exist and Copies take it like the
    /// other two. The fields are readonly: the stores stay the same objects for the life of the
    /// level.
    /// </summary>
    readonly BumperSlots bumpers_;
    readonly ChainSlots<Conveyor> conveyors_;
    readonly ChainSlots<Way> ways_;

    /// <summary>
    /// The accessors hand the listener to the store, so the level holds no list of its own and a
    /// listener must be removed through the same event to come off that store.
    /// </summary>
    public event Action? ClearBumperEvent { add => bumpers_.ClearEvent += value; remove => bumpers_.ClearEvent -= value; }
    public event Action<int, Filters>? FilterBumperEvent { add => bumpers_.FilterEvent += value; remove => bumpers_.FilterEvent -= value; }
    public event Action<int, Bumper>? AttachBumperEvent { add => bumpers_.AttachEvent += value; remove => bumpers_.AttachEvent -= value; }
    public event Action<int>? DetachBumperEvent { add => bumpers_.DetachEvent += value; remove => bumpers_.DetachEvent -= value; }

    /// <summary>
    /// Counts the slots, used or not; for the number of bumpers take the count from
    /// GetExistBumpers.
    /// </summary>
    public int capacity_bumper => bumpers_.slots.Length;
    /// <summary>
    /// The store's slots as they are, with unused ones among them, so test use before reading an
    /// entry.
    /// </summary>
    public Bumper[] bumpers => bumpers_.slots;

    /// <summary>
    /// The result tells whether the index is a slot and exist whether that slot is in use: a free
    /// slot gives true with exist false, an index outside gives false for both.
    /// </summary>
    public bool ExistBumper(int bumper_index, out bool exist) => Exist(bumpers_, bumper_index, out exist);
    public bool GetBumper(int bumper_id, out Bumper bumper) => bumpers_.Get(bumper_id, out bumper);
    /// <summary>
    /// Without a filter Copies asks for Unknown (0), which every value of filter satisfies, so
    /// hidden and selected bumpers are in the list as well.
    /// </summary>
    public bool GetExistBumpers(out int bumper_count, out Bumper[]? bumpers) => Give(Copies(bumpers_), out bumper_count, out bumpers);
    public bool GetSelectedBumpers(out int selected_bumper_count, out Bumper[]? selected_bumpers) =>
        Give(Copies(bumpers_, Filters.Selected), out selected_bumper_count, out selected_bumpers);
    /// <summary>
    /// Goes to the store directly, without the IsSetuped test that Copies makes. The parameter
    /// hides the property of the same name.
    /// </summary>
    public bool GetWearsBumpers(Bumper[]? bumpers, out int wears_bumper_count, out Bumper[]? wears_bumpers) =>
        bumpers_.GetExisting(bumpers, out wears_bumper_count, out wears_bumpers);
    public bool AddBumper(Vector3 root_point, out int bumper_id) => bumpers_.Add(root_point, out bumper_id);
    public bool AddBumper(TilePoint root_point, out int bumper_id) => bumpers_.Add(ToWorld(root_point), out bumper_id);
    /// <summary>
    /// Here the tile is the centre of the given points, not a root, and it reaches the store
    /// unconverted.
    /// </summary>
    public bool AddBumper(TilePoint center, int point_count, Vector3[]? points, Segment[]? segments, out int bumper_id) =>
        bumpers_.Add(center, point_count, points, segments, out bumper_id);
    public bool AddBumpers(Bumper[]? add_bumpers) => bumpers_.Add(add_bumpers);
    public bool RemoveBumper(int bumper_id) => bumpers_.Remove(bumper_id);
    public bool RemoveBumpers(Bumper[]? remove_bumpers) => bumpers_.Remove(remove_bumpers);
    public bool SetFilterBumper(int bumper_index, Filters filter, bool enabled) => bumpers_.SetFilter(bumper_index, filter, enabled);
    public bool SetHideBumpers(bool hide) => bumpers_.SetFilters(Filters.Hide, hide);
    public bool TranslateBumperPoint(int bumper_id, Chain.Points point, Vector3 translate) => bumpers_.TranslatePoint(bumper_id, point, translate);

    public event Action? ClearConveyorEvent { add => conveyors_.ClearEvent += value; remove => conveyors_.ClearEvent -= value; }
    public event Action<int, Filters>? FilterConveyorEvent { add => conveyors_.FilterEvent += value; remove => conveyors_.FilterEvent -= value; }
    public event Action<int, Conveyor>? AttachConveyorEvent { add => conveyors_.AttachEvent += value; remove => conveyors_.AttachEvent -= value; }
    public event Action<int>? DetachConveyorEvent { add => conveyors_.DetachEvent += value; remove => conveyors_.DetachEvent -= value; }

    public int capacity_conveyor => conveyors_.slots.Length;
    public Conveyor[] conveyors => conveyors_.slots;

    /// <summary>
    /// As for bumpers, a true result alone doesn't mean that there is a conveyor; read exist.
    /// </summary>
    public bool ExistConveyor(int conveyor_index, out bool exist) => Exist(conveyors_, conveyor_index, out exist);
    public bool GetConveyor(int conveyor_id, out Conveyor conveyor) => conveyors_.Get(conveyor_id, out conveyor);
    public bool GetExistConveyors(out int conveyor_count, out Conveyor[]? conveyors) => Give(Copies(conveyors_), out conveyor_count, out conveyors);
    /// <summary>
    /// A conveyor that is selected and also hidden (2 | 4 = 6) is still listed, because only the
    /// Selected bit is compared.
    /// </summary>
    public bool GetSelectedConveyors(out int selected_conveyor_count, out Conveyor[]? selected_conveyors) =>
        Give(Copies(conveyors_, Filters.Selected), out selected_conveyor_count, out selected_conveyors);
    public bool GetWearsConveyors(Conveyor[]? conveyors, out int wears_conveyor_count, out Conveyor[]? wears_conveyors) =>
        conveyors_.GetExisting(conveyors, out wears_conveyor_count, out wears_conveyors);
    public bool AddConveyor(Vector3 root_point, out int conveyor_id) => conveyors_.Add(root_point, out conveyor_id);
    /// <summary>
    /// Differs from the overload above just in the unit of the root: tiles are made world points
    /// before the store sees them.
    /// </summary>
    public bool AddConveyor(TilePoint root_point, out int conveyor_id) => conveyors_.Add(ToWorld(root_point), out conveyor_id);
    public bool AddConveyor(TilePoint center, int point_count, Vector3[]? points, Segment[]? segments, out int conveyor_id) =>
        conveyors_.Add(center, point_count, points, segments, out conveyor_id);
    public bool AddConveyors(Conveyor[]? add_conveyors) => conveyors_.Add(add_conveyors);
    public bool RemoveConveyor(int conveyor_id) => conveyors_.Remove(conveyor_id);
    public bool RemoveConveyors(Conveyor[]? remove_conveyors) => conveyors_.Remove(remove_conveyors);
    public bool SetFilterConveyor(int conveyor_index, Filters filter, bool enabled) => conveyors_.SetFilter(conveyor_index, filter, enabled);
    public bool SetHideConveyors(bool hide) => conveyors_.SetFilters(Filters.Hide, hide);
    public bool TranslateConveyorPoint(int conveyor_id, Chain.Points point, Vector3 translate) =>
        conveyors_.TranslatePoint(conveyor_id, point, translate);

    public event Action? ClearWayEvent { add => ways_.ClearEvent += value; remove => ways_.ClearEvent -= value; }
    public event Action<int, Filters>? FilterWayEvent { add => ways_.FilterEvent += value; remove => ways_.FilterEvent -= value; }
    public event Action<int, Way>? AttachWayEvent { add => ways_.AttachEvent += value; remove => ways_.AttachEvent -= value; }
    public event Action<int>? DetachWayEvent { add => ways_.DetachEvent += value; remove => ways_.DetachEvent -= value; }

    public int capacity_way => ways_.slots.Length;
    /// <summary>
    /// Holds free slots too; CreateDocument passes this same array on, so its length is no count of
    /// ways.
    /// </summary>
    public Way[] ways => ways_.slots;

    public bool ExistWay(int way_index, out bool exist) => Exist(ways_, way_index, out exist);
    public bool GetWay(int way_id, out Way way) => ways_.Get(way_id, out way);
    public bool GetExistWays(out int way_count, out Way[]? ways) => Give(Copies(ways_), out way_count, out ways);
    /// <summary>
    /// Null from Copies, when the level isn't set up, goes into Give like any other list.
    /// </summary>
    public bool GetSelectedWays(out int selected_way_count, out Way[]? selected_ways) =>
        Give(Copies(ways_, Filters.Selected), out selected_way_count, out selected_ways);
    public bool GetWearsWays(Way[]? ways, out int wears_way_count, out Way[]? wears_ways) =>
        ways_.GetExisting(ways, out wears_way_count, out wears_ways);
    public bool AddWay(Vector3 root_point, out int way_id) => ways_.Add(root_point, out way_id);
    public bool AddWay(TilePoint root_point, out int way_id) => ways_.Add(ToWorld(root_point), out way_id);
    public bool AddWay(TilePoint center, int point_count, Vector3[]? points, Segment[]? segments, out int way_id) =>
        ways_.Add(center, point_count, points, segments, out way_id);
    public bool AddWays(Way[]? add_ways) => ways_.Add(add_ways);
    public bool RemoveWay(int way_id) => ways_.Remove(way_id);
    public bool RemoveWays(Way[]? remove_ways) => ways_.Remove(remove_ways);
    public bool SetFilterWay(int way_index, Filters filter, bool enabled) => ways_.SetFilter(way_index, filter, enabled);
    public bool SetHideWays(bool hide) => ways_.SetFilters(Filters.Hide, hide);
    public bool TranslateWayPoint(int way_id, Chain.Points point, Vector3 translate) => ways_.TranslatePoint(way_id, point, translate);

    internal Vector3 half_tile_scale => parameter_.half_tile_scale;

    /// <summary>The tile in the middle of the points' bounds.</summary>
    internal bool CalcCenter(int point_count, Vector3[]? points, out TilePoint center)
    {
        // Set first so that a refused call leaves a defined centre.
        center = TilePoint.zero;
        // The array may be longer than point_count, and the surplus is ignored; a shorter one is
        // refused before the loop could run past its end.
        if (point_count < 1 || points == null || points.Length < point_count)
            return false;
        // The middle of the bounds isn't the mean: tiles at x 0, 1 and 8 give 4, where the mean
        // would be 3.
        var bounds = new TileBounds();
        for (var i = 0; i < point_count; i++)
        {
            WorldPointToTilePoint(points[i], out var tile);
            bounds.Add(tile);
        }
        center = bounds.center;
        return true;
    }

    /// <summary>Finds the ground of a column vertically below or above a place.</summary>
    internal bool TryToGround(TilePoint column, Vector3 place, out Vector3 ground)
    {
        // Plumb takes x and z from the place and starts at the top of the grid, so the height of
        // the place has no effect: with 20 rows of 0.5 the segment runs from 10 down to 0. The
        // column is passed separately and has to be the one that holds the place, as no other
        // column is tried. On a miss ground is zero.
        var (start, fall) = Plumb(place);
        return IntersectDetectToGround(column, start, fall, out ground, out _, out _);
    }

    /// <summary>
    /// Works with this level's tile_scale; the static ToWorld for triangles is a different thing
    /// and shifts by a tile's world_point.
    /// </summary>
    Vector3 ToWorld(TilePoint point)
    {
        TilePointToWorldPoint(point, parameter_.tile_scale, out var world);
        return world;
    }

    bool Exist<T>(ChainSlots<T> chains, int index, out bool exist) where T : Chain, new()
    {
        // IsSlot has to come first, as it keeps an index outside the array from being read.
        exist = chains.IsSlot(index) && chains.slots[index].use;
        return chains.IsSlot(index);
    }

    /// <summary>
    /// All bits of the filter must be set: asked for Selected (2), a chain with 3 passes and one
    /// with 1 doesn't. The condition says nothing about use. Null means that the level isn't set
    /// up, which differs from an empty list.
    /// </summary>
    T[]? Copies<T>(ChainSlots<T> chains, Filters filter = Filters.Unknown) where T : Chain, new() =>
        IsSetuped() ? chains.Copies(chain => (chain.filter & filter) == filter) : null;
}
