namespace com.tessarunvald.level;

// The editor changes pieces of all kinds at once, and needs such a change to happen whole or not at all. Its reverse puts every piece back
// into its old slot, so that the course saves to the same bytes as before.
public sealed partial class System
{
    /// <summary>False for the editor's workspace: the bounds in the game's parameter are those of the course.</summary>
    public bool writes_bounds { get; set; } = true;

    public bool IsEmpty() => !IsSetuped() || lands_!.used.Count + obstacles_!.used.Count + targets_!.used.Count == 0
        && !bumpers_.used.Any() && !conveyors_.used.Any() && !ways_.used.Any();

    /// <summary>All pieces, or those that have a mark.</summary>
    public PieceSet GetPieces(Filters marked = Filters.Unknown) => !IsSetuped() ? PieceSet.kEmpty : new()
    {
        lands = [.. lands_!.used.Where(land => land.filter.HasFlag(marked))],
        obstacles = [.. obstacles_!.used.Where(obstacle => obstacle.filter.HasFlag(marked))],
        targets = [.. targets_!.used.Where(target => target.filter.HasFlag(marked))],
        bumpers = bumpers_.Records(marked), conveyors = conveyors_.Records(marked), ways = ways_.Records(marked),
    };

    /// <summary>What stands now in the places of the given pieces.</summary>
    public PieceSet GetWearsPieces(PieceSet pieces)
    {
        GetWearsLands(pieces.lands, out _, out var lands);
        GetWearsObstacles(pieces.obstacles, out _, out var obstacles);
        GetWearsTargets(pieces.targets, out _, out var targets);
        GetWearsBumpers(pieces.bumpers, out _, out var bumpers);
        GetWearsConveyors(pieces.conveyors, out _, out var conveyors);
        GetWearsWays(pieces.ways, out _, out var ways);
        return new()
        {
            lands = lands ?? [], obstacles = obstacles ?? [], targets = targets ?? [],
            bumpers = bumpers ?? [], conveyors = conveyors ?? [], ways = ways ?? [],
        };
    }

    /// <summary>Takes pieces out and puts others in, with four updates. When one of them is not there or finds no room, nothing changes.</summary>
    /// <param name="restores">The pieces to add were in this level before, and go back into their slots.</param>
    /// <param name="removed">The pieces that went, as they stood.</param>
    /// <param name="added">The pieces that came, as they stand.</param>
    public bool Replace(PieceSet remove, PieceSet add, bool restores, out PieceSet removed, out PieceSet added)
    {
        removed = added = PieceSet.kEmpty;
        if (!IsSetuped())
            return false;
        var before = GetPieces();
        // A footprint is set anew on ground that changes, so that it cannot be left hanging where its new place is taken.
        var columns = remove.lands.Concat(add.lands).Select(land => (land.point.x, land.point.z)).ToHashSet();
        Obstacle[] carried = [.. before.Without(remove).obstacles.Where(obstacle =>
            columns.Contains((obstacle.point.x, obstacle.point.z)) && GetObstacleShape(obstacle, out var shape) && shape.has_shape)];

        var is_done = TakeOut(remove with { obstacles = [.. remove.obstacles, .. carried] });
        var kept = GetPieces();
        is_done = is_done && AddLands(add.lands) && Update() && carried.All(PlaceObstacle)
            && (restores || HasRoomInPlay(add)) && PutOnGround(add, restores);
        removed = before.Without(kept);
        added = GetPieces().Without(kept);
        if (is_done)
            return true;
        if (!(TakeOut(added) && AddLands(removed.lands) && Update() && PutOnGround(removed, restores: true)))
            kx.Log.Error(dna.LogChannel.kCOM, "a refused edit could not be taken back");
        removed = added = PieceSet.kEmpty;
        return false;
    }

    /// <summary>Makes the level hold exactly these pieces, which it held before.</summary>
    public bool Restore(PieceSet pieces) => Replace(GetPieces(), pieces, restores: true, out _, out _);

    /// <summary>Unlike <see cref="Clear"/> it touches only the tiles in use, and updates the level.</summary>
    public bool RemoveAll() => IsSetuped() && TakeOut(GetPieces());

    /// <summary>Whether these pieces would also be there in a play, which leaves out what exceeds its capacity.</summary>
    bool HasRoomInPlay(PieceSet add) =>
        (add.obstacles.Length == 0 || obstacles_!.used.Count + add.obstacles.Length <= parameter_.capacity_obstacle)
        && (add.targets.Length == 0 || targets_!.used.Count + add.targets.Length <= parameter_.capacity_target);

    bool TakeOut(PieceSet pieces) =>
        pieces.ways.All(ways_.Take) && pieces.conveyors.All(conveyors_.Take) && pieces.bumpers.All(bumpers_.Take)
        && RemoveTargets(pieces.targets) && RemoveObstacles(pieces.obstacles) && Update() && RemoveLands(pieces.lands) && Update();

    bool PutOnGround(PieceSet pieces, bool restores) =>
        (restores ? pieces.obstacles.All(PlaceObstacle) : AddObstacles(pieces.obstacles)) && AddTargets(pieces.targets)
        && pieces.bumpers.All(chain => bumpers_.Put(chain, restores)) && pieces.conveyors.All(chain => conveyors_.Put(chain, restores))
        && pieces.ways.All(chain => ways_.Put(chain, restores)) && Update();
}
