using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.level;

/// <summary>
/// The chains of one kind, each in a slot that gives it its id. Changes reach the listeners with the next
/// <see cref="Update"/>: every chain is attached again, a freed slot is detached once.
/// </summary>
class ChainSlots<T>(System level) where T : Chain, new()
{
    protected readonly System level = level;
    bool[] attached_ = [];

    public T[] slots { get; private set; } = [];

    public Action? ClearEvent;
    public Action<int, Filters>? FilterEvent;
    public Action<int, T>? AttachEvent;
    public Action<int>? DetachEvent;

    /// <summary>Room for points and segments in a chain that starts with one point.</summary>
    protected virtual (int Points, int Segments) NewRoom => (128, 256);
    /// <summary>Room in a chain that comes complete: a saved one can only grow again after it has lost a point.</summary>
    protected virtual (int Points, int Segments) RoomFor(int points, int segments) => (points, segments);
    /// <summary>The points of the shortest chain that can be seen. Conveyors and ways are drawn by whole tiles, of two pieces each.</summary>
    protected virtual int LeastPoints => 3;
    protected virtual bool CanStand(TilePoint center) => true;
    /// <summary>How many directions an end can be dragged in, and how far one step goes.</summary>
    protected virtual (int Directions, double Length) StepTo(Vector3 half_tile_scale, int degrees, out int direction)
    {
        direction = (degrees + 45) / 90;
        return (4, half_tile_scale.x);
    }

    public IEnumerable<T> used => slots.Where(chain => chain.use);
    public bool IsSlot(int id) => (uint)id < (uint)slots.Length;

    public void Setup(int capacity)
    {
        slots = [.. Enumerable.Range(0, Math.Max(capacity, 0)).Select(id => new T { id = id })];
        attached_ = new bool[slots.Length];
    }

    public void Shutdown()
    {
        ClearEvent = null;
        FilterEvent = null;
        AttachEvent = null;
        DetachEvent = null;
        slots = [];
    }

    public void Clear()
    {
        foreach (var chain in slots)
            Free(chain.id);
        Array.Clear(attached_);
        ClearEvent?.Invoke();
    }

    public bool Get(int id, out T chain)
    {
        var valid = IsSlot(id) && slots[id].use;
        chain = valid ? slots[id].Copy<T>() : new() { id = id };
        return valid;
    }

    public T[] Copies(Func<T, bool> which) => [.. used.Where(which).Select(chain => chain.Copy<T>())];

    /// <summary>Copies of those given chains that the level has, or null for none. False when none was given.</summary>
    public bool GetExisting(T[]? chains, out int count, out T[]? existing)
    {
        existing = chains?.Select(Find).OfType<T>().Select(chain =>
        {
            chain.Clone(out T clone);
            return clone;
        }).ToArray();
        count = existing?.Length ?? 0;
        if (count == 0)
            existing = null;
        return chains is { Length: > 0 };
    }

    public bool Add(Vector3 root_point, out int id)
    {
        if (!TryFindFree(out id))
            return false;
        Fill(id, new() { point_count = 1 }, NewRoom).points![0] = root_point;
        return true;
    }

    public bool Add(TilePoint center, int point_count, Vector3[]? points, Segment[]? segments, out int id) =>
        Add(new T { center = center, point_count = point_count, points = points, segments = segments }, out id);

    public bool Add(T[]? chains) => chains?.All(chain => Add(chain, out _)) ?? false;

    public bool Add(T chain, out int id)
    {
        id = Chain.kInvalidId;
        if (chain.points == null || chain.segments == null || chain.point_count < 1 || chain.point_count > chain.points.Length
            || chain.segments.Length < chain.point_count - 1 || !TryFindFree(out id))
            return false;
        var added = Fill(id, chain, RoomFor(chain.points.Length, chain.segments.Length));
        chain.points.CopyTo(added.points!, 0);
        chain.segments.CopyTo(added.segments!, 0);
        return true;
    }

    /// <summary>A chain that can't stand is left out; the others are added.</summary>
    public bool AddWithDocument(int count, DocumentChain[]? chains)
    {
        if (count != (chains?.Length ?? 0))
            return false;
        foreach (var chain in chains ?? [])
            if (!level.CalcCenter(chain.point_count, chain.points, out var center) || !CanStand(center)
                || !Add(center, chain.point_count, chain.points, chain.segments, out _))
                kx.Log.Error(dna.LogChannel.kCOM, $"{typeof(T).Name} at {center} has no place");
        return true;
    }

    public bool Remove(int id)
    {
        if (!IsSlot(id) || !slots[id].use)
            return false;
        Free(id);
        return true;
    }

    public bool Remove(T[]? chains) => chains?.All(chain => Find(chain) is { } found && Remove(found.id)) ?? false;

    /// <summary>The chains that have a mark, with their ids and with arrays of their own that hold no more than is used.</summary>
    public T[] Records(Filters marked) => [.. used.Where(chain => chain.filter.HasFlag(marked)).Select(chain =>
    {
        var record = chain.CopyWith<T>(chain.points![..chain.point_count], chain.segments![..chain.GetSegmentCount()]);
        record.id = chain.id;
        record.filter = chain.filter;
        return record;
    })];

    /// <summary>Adds a recorded chain with room to grow, in its own slot or in the first free one.</summary>
    public bool Put(T record, bool in_own_slot)
    {
        var id = record.id;
        if (!in_own_slot && !TryFindFree(out id) || !IsSlot(id) || slots[id].use)
            return false;
        var added = Fill(id, record, (Math.Max(NewRoom.Points, record.point_count), Math.Max(NewRoom.Segments, record.point_count)));
        Array.Copy(record.points!, added.points!, record.point_count);
        return true;
    }

    /// <summary>Removes a recorded chain: from its own slot if it is there, else the first with the same points.</summary>
    public bool Take(T record) => IsSlot(record.id) && slots[record.id].use && slots[record.id].Same(record, out var same) && same
        ? Remove(record.id) : Remove([record]);

    /// <summary>Finds the first slot whose chain runs through the same points. False for a chain without points.</summary>
    public bool TryFind(T chain, out bool exist, out int id)
    {
        id = Find(chain)?.id ?? Chain.kInvalidId;
        exist = id != Chain.kInvalidId;
        return level.IsSetuped() && chain.points != null;
    }

    /// <summary>Takes all chains out and hands them over; the array is null when there were none.</summary>
    public bool BackupAndRemoveAll(out int count, out T[]? backup)
    {
        var chains = TakeOutAll();
        count = chains.Length;
        backup = count > 0 ? chains : null;
        return level.IsSetuped();
    }

    public T[] TakeOutAll()
    {
        var chains = Copies(_ => true);
        foreach (var chain in chains)
            Free(chain.id);
        return chains;
    }

    public bool SetFilter(int id, Filters filter, bool enabled)
    {
        if (!IsSlot(id) || !slots[id].use)
            return false;
        var chain = slots[id];
        chain.filter = enabled ? chain.filter | filter : chain.filter & ~filter;
        FilterEvent?.Invoke(id, chain.filter);
        return true;
    }

    public bool SetFilters(Filters filter, bool enabled) =>
        level.IsSetuped() && slots.All(chain => !chain.use || SetFilter(chain.id, filter, enabled));

    public bool Translate(Vector3 translation) => used.All(chain => chain.Translate(translation));

    /// <summary>Drags an end by a distance instead of to a place.</summary>
    public bool TranslatePointBy(int id, Chain.Points point, Vector3 translation) =>
        IsSlot(id) && slots[id].GetPoint(point, out var end) && TranslatePoint(id, point, end + translation);

    /// <summary>
    /// Drags an end. Dragged outwards, the chain gets as many points as steps fit in; dragged straight back, it loses one, but never its last
    /// piece. Any other way back does nothing.
    /// </summary>
    public bool TranslatePoint(int id, Chain.Points point, Vector3 translate)
    {
        if (!IsSlot(id) || !slots[id].use || !slots[id].GetPoint(point, out var end))
            return false;
        var chain = slots[id];
        if (!SnapDrag(translate - end, out var direction, out var length, out var count))
            return true;
        if (chain.ValidDirection())
        {
            if (!chain.GetSegmentDirection(point, out var outwards))
                return false;
            var along = Vector3.Dot(outwards, direction);
            if (along <= -Scalar.kEpsilon)
                return !Scalar.FuzzyEqual(along, -1, Scalar.kEpsilon) || chain.point_count <= LeastPoints || chain.SubPoint(point);
        }
        for (; count > 0 && chain.CheckAddPoint(out var valid) && valid; count--)
        {
            chain.GetPoint(point, out end);
            chain.AddPoint(point, end + direction * length);
        }
        return true;
    }

    public void Update()
    {
        foreach (var chain in slots)
        {
            if (chain.use)
            {
                chain.state &= ~Chain.States.Update;
                level.CalcCenter(chain.point_count, chain.points, out chain.center);
                DropSegments(chain.points!, chain.GetSegmentCount(), chain.segments!);
                AttachEvent?.Invoke(chain.id, chain);
            }
            else if (attached_[chain.id])
                DetachEvent?.Invoke(chain.id);
            attached_[chain.id] = chain.use;
        }
    }

    /// <summary>Adds a chain turned about the middle of a tile.</summary>
    public bool AddWithRotation(T chain, TilePoint center, double rotation) =>
        level.TilePointToWorldPoint(center, out var middle) && AddWithRotation(chain, new System.Middle(middle, middle), rotation);

    /// <summary>Adds a turned chain, with its points on whole units.</summary>
    public bool AddWithRotation(T chain, System.Middle middle, double rotation)
    {
        var points = new Vector3[chain.point_count];
        for (var i = 0; i < points.Length; i++)
        {
            var point = middle.Turn(chain.points![i], rotation);
            points[i] = new(Scalar.Round(point.x), chain.points[i].y, Scalar.Round(point.z));
        }
        var turned = chain.CopyWith<T>(points, null);
        return level.CalcCenter(points.Length, points, out turned.center) && level.ValidTilePoint(turned.center) && Put(turned, in_own_slot: false);
    }

    /// <summary>Puts both ends of a piece on the ground below them, or leaves them where they are.</summary>
    protected virtual Segment DropSegment(Vector3 start, Vector3 end)
    {
        // Where a land ends, an end of the piece stands on the border to a tile that may be lower or empty.
        level.WorldPointToTilePoint((start + end) * 0.5 + level.half_tile_scale, out var tile);
        return level.TryToGround(tile, start, out var start_ground) && level.TryToGround(tile, end, out var end_ground)
            || TryToOwnGround(start, out start_ground) && TryToOwnGround(end, out end_ground) ? new(start_ground, end_ground) : new(start, end);
    }

    bool TryToOwnGround(Vector3 place, out Vector3 ground)
    {
        level.WorldPointToTilePoint(place, out var column);
        return level.TryToGround(column, place, out ground);
    }

    void DropSegments(Vector3[] points, int count, Segment[] segments)
    {
        for (var i = 0; i < count; i++)
            segments[i] = DropSegment(points[i], points[i + 1]);
    }

    /// <summary>Divides a drag into whole steps along the nearest direction. False for a drag of less than one unit.</summary>
    bool SnapDrag(Vector3 translation, out Vector3 direction, out double length, out int count)
    {
        direction = Vector3.front;
        length = count = 0;
        var distance = translation.Length();
        if (distance < 1)
            return false;
        Vector3.Normalize(translation, out var towards);
        var degrees = (int)Scalar.Degrees(Vector3.DotRadians(towards, Vector3.front, Vector3.right));
        (var directions, length) = StepTo(level.half_tile_scale, degrees < 0 ? degrees + 360 : degrees, out var sector);
        simulation.Math.RadiansToDirection(Scalar.Radians(sector * 360 / directions), out direction);
        // The cosine of a quarter turn isn't quite 0; a chain would drift out of its row of tiles.
        direction = new(Straight(direction.x), 0, Straight(direction.z));
        count = (int)(distance / length);
        return true;

        static double Straight(double part) => Scalar.FuzzyZero(part, Scalar.kEpsilon) ? 0 : part;
    }

    T? Find(T chain) => used.FirstOrDefault(other => other.Same(chain, out var same) && same);

    bool TryFindFree(out int id)
    {
        id = Array.FindIndex(slots, chain => !chain.use);
        return id >= 0;
    }

    /// <summary>Puts a copy of a chain into a slot, with empty arrays that have this room.</summary>
    T Fill(int id, T chain, (int Points, int Segments) room)
    {
        var added = chain.CopyWith<T>(new Vector3[room.Points], new Segment[room.Segments]);
        added.use = true;
        added.id = id;
        added.state = Chain.States.Update;
        return slots[id] = added;
    }

    void Free(int id) => slots[id] = new() { id = id };
}

/// <summary>Bumpers have room to grow, can be dragged along diagonals and lie on the higher of two columns.</summary>
sealed class BumperSlots(System level) : ChainSlots<Bumper>(level)
{
    protected override (int Points, int Segments) NewRoom => (Bumper.kCapacityPoint, Bumper.kCapacitySegment);

    protected override (int Points, int Segments) RoomFor(int points, int segments) =>
        (Math.Max(points, Bumper.kCapacityPoint), Math.Max(segments, Bumper.kCapacitySegment));

    protected override int LeastPoints => 2;

    protected override bool CanStand(TilePoint center) => level.TilePointToLandIndex(center, out _);

    protected override (int Directions, double Length) StepTo(Vector3 half_tile_scale, int degrees, out int direction)
    {
        direction = (degrees + 22) / 45;
        return (8, direction % 2 == 0
            ? half_tile_scale.x : Scalar.Sqrt(half_tile_scale.x * half_tile_scale.x + half_tile_scale.z * half_tile_scale.z));
    }

    protected override Segment DropSegment(Vector3 start, Vector3 end)
    {
        var highest = new Segment(start, end);
        var height = double.NegativeInfinity;
        level.WorldPointToTilePoint(start + (end - start) * 0.5, out var middle);
        foreach (var offset in TilePoint.rounds)
        {
            if (!level.TryToGround(middle + offset, start, out var start_ground) || !level.TryToGround(middle + offset, end, out var end_ground)
                || start_ground.y + end_ground.y <= height)
                continue;
            height = start_ground.y + end_ground.y;
            highest = new(start_ground, end_ground);
        }
        return highest;
    }
}
