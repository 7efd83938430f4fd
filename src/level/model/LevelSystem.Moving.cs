using kx.core.math;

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

        Vector3[] places = [.. Places(lands), .. Places(obstacles), .. Places(targets)];
        // Bumpers come last: they may run between tiles.
        if (places.Length == 0)
            places = [.. ((Chain[])[.. conveyors, .. ways]).SelectMany(Places)];
        if (places.Length == 0)
            places = [.. bumpers.SelectMany(Places)];
        if (places.Length == 0)
            return false;
        var common = GetMiddle(places, rotation);

        return (lands ?? []).Select(Carry).All(land => AddLandWithRotation(land, land.point, rotation)) && Update()
            && (obstacles ?? []).Select(Carry).All(obstacle => calc == Rotations.Simple
                ? AddObstacleWithLocalRotation(obstacle, obstacle.point, rotation)
                : AddObstacleWithRotation(obstacle, obstacle.point, rotation)) && Update()
            && (targets ?? []).Select(Carry).All(target => AddTargetWithRotation(target, target.point, rotation)) && Update()
            && bumpers.All(chain => bumpers_.AddWithRotation(chain, MiddleFor(chain), rotation)) && Update()
            && conveyors.All(chain => conveyors_.AddWithRotation(chain, MiddleFor(chain), rotation)) && Update()
            && ways.All(chain => ways_.AddWithRotation(chain, MiddleFor(chain), rotation)) && Update();

        // Takes a piece round the common middle; it has yet to turn on its place.
        T Carry<T>(T piece) where T : struct, IPiece
        {
            if (calc == Rotations.Simple)
                return piece;
            var place = common.Turn(ToWorld(piece.point), rotation) / parameter_.tile_scale;
            piece.point = new((int)Scalar.Round(place.x), piece.point.y, (int)Scalar.Round(place.z));
            return piece;
        }

        Middle MiddleFor(Chain chain) => calc == Rotations.Simple ? GetMiddle(Places(chain), rotation) : common;
    }

    /// <summary>
    /// Finds the middle of places that stand on a grid, of whole tiles or else of half ones, and stay on it. When a box of an odd by an even
    /// number of places is turned by a quarter, its middle has to move half a step aside; the next turn moves it back.
    /// </summary>
    Middle GetMiddle(Vector3[] places, double rotation)
    {
        Vector3 min = places[0], max = min;
        var step = places.All(place => IsWhole(place.x - min.x) && IsWhole(place.z - min.z)) ? parameter_.tile_scale.x : half_tile_scale.x;
        foreach (var place in places)
        {
            Vector3.MinPerElement(min, place, out min);
            Vector3.MaxPerElement(max, place, out max);
        }
        var sum = (min + max) with { y = 0 };
        var is_odd_in_x = (long)Scalar.Round(sum.x / step) % 2 != 0;
        var is_odd_in_z = (long)Scalar.Round(sum.z / step) % 2 != 0;
        var is_aside = is_odd_in_x != is_odd_in_z && Direction.AngleToDirection(rotation) is Directions.East or Directions.West;
        var aside = is_odd_in_x ? step / 2 : -step / 2;
        return new(sum / 2, is_aside ? sum / 2 + new Vector3(aside, 0, -aside) : sum / 2);

        bool IsWhole(double way) => Scalar.FuzzyEqual(way / parameter_.tile_scale.x, Scalar.Round(way / parameter_.tile_scale.x), Scalar.kEpsilon);
    }

    IEnumerable<Vector3> Places<T>(T[]? pieces) where T : struct, IPiece => (pieces ?? []).Select(piece => ToWorld(piece.point));

    /// <summary>The points of a bumper. Conveyors and ways are drawn on the tiles around every other point, but for the last.</summary>
    static Vector3[] Places(Chain chain) =>
        [.. chain.points!.Take(chain.point_count).Where((_, i) => chain is Bumper || i == 0 || i % 2 == 0 && i + 2 < chain.point_count)];

    /// <summary>The middle of a turn, and where it comes to lie.</summary>
    internal readonly record struct Middle(Vector3 before, Vector3 after)
    {
        public Vector3 Turn(Vector3 place, double rotation)
        {
            simulation.Math.Turn(place - before, rotation, out var turned);
            return after + turned;
        }
    }
}
