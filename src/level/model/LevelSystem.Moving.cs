namespace com.tessarunvald.level;

// The whole course is moved and turned kind by kind, each on the ground that the kinds before it have left.
public sealed partial class System
{
    /// <summary>Moves the whole course. Ask the Check operations first: what doesn't fit any more is lost.</summary>
    public bool Translation(TilePoint translation)
    {
        if (!ExistBackupAndRemoveTargets(out _, out var targets) || !ExistBackupAndRemoveObstacles(out _, out var obstacles))
            return false;
        Update();
        if (!TranslationAllLands(translation))
            return false;
        Update();
        if (!(obstacles ?? []).All(obstacle => AddAgain(obstacle with { point = obstacle.point + translation })))
            return false;
        Update();
        if (!(targets ?? []).All(target => AddAgain(target with { point = target.point + translation })))
            return false;
        Update();
        return TranslationAllBumpersWithTilePoint(translation) && TranslationAllConveyorsWithTilePoint(translation)
            && TranslationAllWaysWithTilePoint(translation);
    }

    public bool Rotation(Rotations calc, double rotation)
    {
        if (!IsSetuped() || !Enum.IsDefined(calc))
            return false;
        var ways = ways_.TakeOutAll();
        var conveyors = conveyors_.TakeOutAll();
        var bumpers = bumpers_.TakeOutAll();
        ExistBackupAndRemoveTargets(out _, out var targets);
        ExistBackupAndRemoveObstacles(out _, out var obstacles);
        Update();
        ExistBackupAndRemoveLands(out _, out var lands);
        Update();

        TilePoint[] places =
            [.. Places(lands), .. Places(obstacles), .. Places(targets), .. Middles(bumpers), .. Middles(conveyors), .. Middles(ways)];
        if (places.Length == 0)
            return false;
        var bounds = new TileBounds();
        foreach (var place in places)
            bounds.Add(place);
        var common = new TilePoint(bounds.center.x, 0, bounds.center.z);
        TilePoint About(TilePoint place) => calc == Rotations.Simple ? place : common;

        return (lands ?? []).All(land => AddLandWithRotation(land, About(land.point), rotation)) && Update()
            && (obstacles ?? []).All(obstacle => calc == Rotations.Simple
                ? AddObstacleWithLocalRotation(obstacle, obstacle.point, rotation)
                : AddObstacleWithRotation(obstacle, common, rotation)) && Update()
            && (targets ?? []).All(target => AddTargetWithRotation(target, About(target.point), rotation)) && Update()
            && bumpers.All(chain => AddBumperWithRotation(chain, About(chain.center), rotation)) && Update()
            && conveyors.All(chain => AddConveyorWithRotation(chain, About(chain.center), rotation)) && Update()
            && ways.All(chain => AddWayWithRotation(chain, About(chain.center), rotation)) && Update();
    }

    static IEnumerable<TilePoint> Places<T>(T[]? pieces) where T : struct, IPiece => (pieces ?? []).Select(piece => piece.point);
    static IEnumerable<TilePoint> Middles(Chain[] chains) => chains.Select(chain => chain.center);
}
