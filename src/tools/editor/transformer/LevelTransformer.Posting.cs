/*
 * Fills the workspace with new pieces or a selection of the course, and sets up the transformer
 * for them. Each entry point hands Post the ground that the pieces stand on, a delegate that adds
 * them, and the icons of the tools that suit them. Post runs the delegate through Change, which
 * puts the former pieces back on failure, and afterwards sets the dial icons, flags and chain tool
 * that the other parts of the class read.
 */
using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using static com.tessarunvald.ui.DialLevelTransformer;

namespace com.tessarunvald.ui;

// How pieces come into the workspace. Each posting is false, and leaves the workspace empty, when they do not fit the grid.
public sealed partial class LevelTransformer
{
    public bool NotifyPostedLands(
        int land_count, TilePoint[] tile_points, ShapeTypes[] shapes, Directions[] directions, int[] steps, int[] heights) =>
        Post(workspace, () => workspace.AddLands(land_count, tile_points, shapes, directions, steps, heights), kRotate, kExtrude, kLandStep);

    /// <summary>
    /// Post clears only_gimmick_ on success, and the assignment then sets it from the result, so it
    /// is true just after a successful posting. GetRotationAngle needs it to allow eighth turns.
    /// </summary>
    public bool NotifyPostedObstacles(int obstacle_count, TilePoint[] tile_points, Directions[] directions, uint[] obstacle_ids) => only_gimmick_ =
        Post(course, () => workspace.AddObstacles(obstacle_count, tile_points, directions, obstacle_ids), kRotate, kScale);

    public bool NotifyPostedTargets(
        int target_count, TilePoint[] tile_points, Directions[] directions, uint[] target_ids, TargetAttributes[] attributes) => only_gimmick_ =
        Post(course, () => workspace.AddTargets(target_count, tile_points, directions, target_ids, attributes), kGimmickHeight);

    /// <summary>
    /// The delegate creates the chain, and PostChain then moves its end through move_end, which
    /// addresses chain 0.
    /// </summary>
    public bool NotifyPostedBumpers(int bumper_count, TilePoint[] tile_points) =>
        PostChain(kBumper, bumper_count, tile_points, tile => workspace.AddBumper(tile, out _));

    public bool NotifyPostedConveyors(int conveyor_count, TilePoint[] tile_points) =>
        PostChain(kConveyor, conveyor_count, tile_points, tile => workspace.AddConveyor(tile, out _));

    public bool NotifyPostedWays(int way_count, TilePoint[] tile_points) =>
        PostChain(kWay, way_count, tile_points, tile => workspace.AddWay(tile, out _));

    /// <summary>Takes a selection of the course.</summary>
    public bool NotifyPostedLevel(bool duplicate, PieceSet pieces)
    {
        var count = pieces.count;
        var has_lands = pieces.lands.Length > 0;
        // Three lands with one obstacle give a count of 4, so they get kExtrude but not kLandStep.
        // An empty selection matches the first case, 0 == 0, but Fill refuses it.
        string[] own_tools = count == pieces.lands.Length ? [kExtrude, kLandStep]
            : has_lands ? [kExtrude]
            : pieces switch
            {
                { count: 1, obstacles: [_] } => [kScale],
                { count: 1, bumpers: [_] } => [kBumper],
                { count: 1, conveyors: [_] } => [kConveyor],
                { count: 1, ways: [_] } => [kWay],
                _ => count == pieces.targets.Length ? [kGimmickHeight] : [],
            };
        bool Fill() => count > 0 && workspace.Replace(PieceSet.kEmpty, pieces, restores: false, out _, out _);
        if (!Post(has_lands ? workspace : course, Fill, [kRotate, .. own_tools])) return false;
        // These two follow Post because it resets both. CanceledEvent later passes was_lifted on.
        only_gimmick_ = count == pieces.obstacles.Length;
        was_lifted = !duplicate;
        return true;
    }

    /// <summary>A new chain runs from its tile to the next one along z.</summary>
    bool PostChain(string icon, int count, TilePoint[] tile_points, Func<TilePoint, bool> add) => Post(course, () =>
        count > 0 && tile_points.Length == count && add(tile_points[0])
        && workspace.TilePointToWorldPoint(tile_points[0] + TilePoint.front, out var end) && chain_tools_[icon].move_end(Chain.Points.End, end),
        kRotate, icon);

    bool Post(level.System ground, Func<bool> fill, params string[] icons)
    {
        if (!IsInitialized()) return false;
        // Set before Change, which hands it to the workspace; later steps of the tools use it too.
        active_collision_level_ = ground;
        if (!Change(fill)) return false;
        // Goes through all tools, so that icons of an earlier posting go out. HasEffect inspects
        // the workspace, which must be filled by now.
        foreach (var icon in tools_.Keys) dial.SetEnableIcon(icon, icons.Contains(icon) && HasEffect(icon));
        only_gimmick_ = false;
        was_lifted = false;
        // Null when no icon belongs to a chain tool, which makes TakeChainStep do nothing.
        chain_icon_ = Array.Find(icons, chain_tools_.ContainsKey);
        return true;
    }

    /// <summary>Flat lands have no steepness, and one of them keeps the others from changing theirs. A mound comes in one size.</summary>
    bool HasEffect(string icon) => icon switch
    {
        kRotate => workspace.GetPieces() is not { count: 1, targets: [_] },
        kLandStep => workspace.GetExistLands(out _, out var lands) && (workspace.CheckStepLands(lands, 1) || workspace.CheckStepLands(lands, -1)),
        kScale => workspace.GetPieces().obstacles.All(obstacle =>
            workspace.GetObstacleShape(obstacle with { stage_scale = Obstacle.kMaxStageScale }, out _)),
        _ => true,
    };
}
