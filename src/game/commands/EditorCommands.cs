using com.tessarunvald.level;
using com.tessarunvald.level.collision;
using dna.tessarunvald.level;
using kx.core.math;

namespace com.tessarunvald.command;

// The level editor: its dials and panels, undo and redo, and the parts that the selectors place.

public record CanceledLevelSelector() : Command(IDs.CanceledLevelSelector);
public record CanceledLevelTransformer(bool undo) : Command(IDs.CanceledLevelTransformer);
public record ClosedBallTranslation() : Command(IDs.ClosedBallTranslation);
public record ClosedBallRotation() : Command(IDs.ClosedBallRotation);
public record ClosedDialBallTransformer() : Command(IDs.ClosedDialBallTransformer);
public record ClosedDialLevelEdit() : Command(IDs.ClosedDialLevelEdit);
public record ClosedLandSelector() : Command(IDs.ClosedLandSelector);
public record ClosedLevelFiler() : Command(IDs.ClosedLevelFiler);
public record ClosedLevelViewer() : Command(IDs.ClosedLevelViewer);
public record ClosedObstacleSelector() : Command(IDs.ClosedObstacleSelector);
public record ClosedTargetSelector() : Command(IDs.ClosedTargetSelector);
public record CompletedLevelTransformer() : Command(IDs.CompletedLevelTransformer);
public record CompletedLoadLevelFile() : Command(IDs.CompletedLoadLevelFile);
public record InDialBallTransformer() : Command(IDs.InDialBallTransformer);
public record InDialLevelEdit() : Command(IDs.InDialLevelEdit);
public record LevelViewerRequestCameraTarget(Vector3 target) : Command(IDs.LevelViewerRequestCameraTarget);
public record Redo() : Command(IDs.Redo);
public record RequestLoadLevel(string filename) : Command(IDs.RequestLoadLevel);
public record RequestOpenBallRotation() : Command(IDs.RequestOpenBallRotation);
public record RequestOpenBallTranslation() : Command(IDs.RequestOpenBallTranslation);
public record RequestOpenDialBallTransformer() : Command(IDs.RequestOpenDialBallTransformer);
public record RequestOpenFiler() : Command(IDs.RequestOpenFiler);
public record RequestOpenLandSelector() : Command(IDs.RequestOpenLandSelector);
public record RequestOpenLevelSelector() : Command(IDs.RequestOpenLevelSelector);
public record RequestOpenLevelViewer() : Command(IDs.RequestOpenLevelViewer);
public record RequestOpenObstacleSelector() : Command(IDs.RequestOpenObstacleSelector);
public record RequestOpenTargetSelector() : Command(IDs.RequestOpenTargetSelector);
public record RequestSaveFirstDefaultBallTransform() : Command(IDs.RequestSaveFirstDefaultBallTransform);
public record RequestSaveFirstShootBallTransform() : Command(IDs.RequestSaveFirstShootBallTransform);
public record Undo() : Command(IDs.Undo);

// One part placed by a selector: a count of 1 and one-element arrays, in the form of the level-wide commands below.

public record PostedBumper(int bumper_count, TilePoint[] tile_points) : Command(IDs.PostedBumper)
{
    public PostedBumper(TilePoint tile_point) : this(1, [tile_point]) { }
}

public record PostedConveyor(int conveyor_count, TilePoint[] tile_points) : Command(IDs.PostedConveyor)
{
    public PostedConveyor(TilePoint tile_point) : this(1, [tile_point]) { }
}

public record PostedWay(int way_count, TilePoint[] tile_points) : Command(IDs.PostedWay)
{
    public PostedWay(TilePoint tile_point) : this(1, [tile_point]) { }
}

public record PostedLand(int land_count, TilePoint[] tile_points, ShapeTypes[] shapes, Directions[] directions, int[] steps,
    int[] heights) : Command(IDs.PostedLand)
{
    public PostedLand(TilePoint tile_point, ShapeTypes shape, Directions direction, int step, int height)
        : this(1, [tile_point], [shape], [direction], [step], [height]) { }
}

public record PostedObstacle(int obstacle_count, TilePoint[] tile_points, Directions[] directions, uint[] obstacle_ids)
    : Command(IDs.PostedObstacle)
{
    public PostedObstacle(TilePoint tile_point, Directions direction, uint obstacle_id)
        : this(1, [tile_point], [direction], [obstacle_id]) { }
}

public record PostedTarget(int target_count, TilePoint[] tile_points, Directions[] directions, uint[] target_ids,
    TargetAttributes[] attributes) : Command(IDs.PostedTarget)
{
    public PostedTarget(TilePoint tile_point, Directions direction, uint target_id, TargetAttributes attribute)
        : this(1, [tile_point], [direction], [target_id], [attribute]) { }
}

public record PostedLevel(bool duplicate) : LevelParts(IDs.PostedLevel);
public record RemovedLevel() : LevelParts(IDs.RemovedLevel);

/// <summary>A selected part of the level, with arrays of its own. A kind that nobody filled has count 0 and no array.</summary>
public abstract record LevelParts(IDs id) : Command(id)
{
    Land[]? lands_;
    Obstacle[]? obstacles_;
    Target[]? targets_;
    Bumper[]? bumpers_;
    Conveyor[]? conveyors_;
    Way[]? ways_;

    public int land_count => lands_?.Length ?? 0;
    public Land[]? lands => lands_;
    public int obstacle_count => obstacles_?.Length ?? 0;
    public Obstacle[]? obstacles => obstacles_;
    public int target_count => targets_?.Length ?? 0;
    public Target[]? targets => targets_;
    public int bumper_count => bumpers_?.Length ?? 0;
    public Bumper[]? bumpers => bumpers_;
    public int conveyor_count => conveyors_?.Length ?? 0;
    public Conveyor[]? conveyors => conveyors_;
    public int way_count => ways_?.Length ?? 0;
    public Way[]? ways => ways_;

    public bool SetupLand(int land_count, Land[]? lands) => Copy(land_count, lands, land => land, ref lands_);
    public bool SetupObstacle(int obstacle_count, Obstacle[]? obstacles) => Copy(obstacle_count, obstacles, obstacle => obstacle, ref obstacles_);
    public bool SetupTarget(int target_count, Target[]? targets) => Copy(target_count, targets, target => target, ref targets_);
    public bool SetupBumper(int bumper_count, Bumper[]? bumpers) => Copy(bumper_count, bumpers, Own, ref bumpers_);
    public bool SetupConveyor(int conveyor_count, Conveyor[]? conveyors) => Copy(conveyor_count, conveyors, Own, ref conveyors_);
    public bool SetupWay(int way_count, Way[]? ways) => Copy(way_count, ways, Own, ref ways_);

    static bool Copy<T>(int count, T[]? from, Converter<T, T> copy, ref T[]? own)
    {
        if (count <= 0 || from?.Length != count) return false;
        own = Array.ConvertAll(from, copy);
        return true;
    }

    static T Own<T>(T chain) where T : Chain, new()
    {
        chain.Clone(out T own);
        return own;
    }
}
