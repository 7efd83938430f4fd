using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;
using rna.ingame.database.gimmick;
using rna.tessarunvald;
using rna.tessarunvald.level;

namespace com.tessarunvald.level;

/// <summary>Level files come from other people's machines. This refuses one that is well formed but on which a shot might never end.</summary>
static class Playability
{
    public static bool IsPlayable(Document document, IEnumerable<Triangle> ground, GameplayParameter? game)
    {
        var grid = game?.level ?? default;
        if (!grid.Valid()) SystemParameter.SetupDefault(out grid);
        DocumentChain[] chains = [.. document.bumpers ?? [], .. document.conveyors ?? []];
        return ground.All(triangle => grid.IsNearGrid(triangle.p0) && grid.IsNearGrid(triangle.p1) && grid.IsNearGrid(triangle.p2))
            && (document.lands ?? []).All(land => grid.IsNearGrid(
                new(land.point_x * grid.tile_scale.x, land.point_y * grid.tile_scale.y, land.point_z * grid.tile_scale.z)))
            && (document.targets ?? []).All(target => grid.IsNearGrid(new(target.world_x, target.world_y, target.world_z)))
            && (document.obstacles ?? []).All(obstacle => IsSane(obstacle, grid))
            && chains.SelectMany(chain => chain.segments ?? []).All(segment => grid.IsNearGrid(segment.start) && grid.IsNearGrid(segment.end))
            && HasStart(document, game);
    }

    static bool IsSane(DocumentObstacle obstacle, SystemParameter grid) =>
        grid.IsNearGrid(new(obstacle.world_x, obstacle.world_y, obstacle.world_z))
        && obstacle.stage_scale is >= 0 and <= Obstacle.kMaxStageScale
        && new Vector3(obstacle.up_x, obstacle.up_y, obstacle.up_z).Length() is > 0.5 and < 2;

    /// <summary>Whether there is a start point. Only a game with players needs one; a picture of the course does not.</summary>
    static bool HasStart(Document document, GameplayParameter? game) =>
        game is not { user.user_count: > 0, level.start_points: null or [], database.target.table: { } rows }
        || (document.targets ?? []).Any(target => rows.TryGetValue(target.target_id, out var row) && (row.type & TargetTypes.StartPoint) != 0);
}
