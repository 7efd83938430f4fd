/*
 * Connects the level editor's panels and selectors with the code that changes the course. Opening,
 * closing and cancelling are bare signals, while the Posted records carry the parts to place.
 * These hold a count and one or more arrays, in which the same position describes the same part.
 * Each also has a short constructor for a single part that fills this form, so a receiver needs
 * just one loop for one part or many.
 */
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
/// <summary>
/// Carries no step or content, so the receiver has to know from its own history what to bring back.
/// The same goes for Undo.
/// </summary>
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
    /// <summary>
    /// Builds a new array of length 1, so a receiver that loops to bumper_count reads index 0 and
    /// stops. A record with a primary constructor must chain its other constructors to it, hence
    /// the call to this.
    /// </summary>
    public PostedBumper(TilePoint tile_point) : this(1, [tile_point]) { }
}

public record PostedConveyor(int conveyor_count, TilePoint[] tile_points) : Command(IDs.PostedConveyor)
{
    /// <summary>
    /// The caller passes one tile point, but readers still find conveyor_count and tile_points; the
    /// single value has no property of its own.
    /// </summary>
    public PostedConveyor(TilePoint tile_point) : this(1, [tile_point]) { }
}

public record PostedWay(int way_count, TilePoint[] tile_points) : Command(IDs.PostedWay)
{
    public PostedWay(TilePoint tile_point) : this(1, [tile_point]) { }
}

/// <summary>
/// Six values describe the land, five of them arrays. Keep the arrays the same length and in the
/// same order, since entry 0 of each belongs to the first piece.
/// </summary>
public record PostedLand(int land_count, TilePoint[] tile_points, ShapeTypes[] shapes, Directions[] directions, int[] steps,
    int[] heights) : Command(IDs.PostedLand)
{
    /// <summary>
    /// For step 2 and height 3 this gives land_count 1, steps [2] and heights [3]. Both are int, so
    /// swapped arguments would compile and build a different piece.
    /// </summary>
    public PostedLand(TilePoint tile_point, ShapeTypes shape, Directions direction, int step, int height)
        : this(1, [tile_point], [shape], [direction], [step], [height]) { }
}

public record PostedObstacle(int obstacle_count, TilePoint[] tile_points, Directions[] directions, uint[] obstacle_ids)
    : Command(IDs.PostedObstacle)
{
    /// <summary>
    /// The compiler picks this constructor by its three arguments; the full form takes four, with
    /// the count in front.
    /// </summary>
    public PostedObstacle(TilePoint tile_point, Directions direction, uint obstacle_id)
        : this(1, [tile_point], [direction], [obstacle_id]) { }
}

public record PostedTarget(int target_count, TilePoint[] tile_points, Directions[] directions, uint[] target_ids,
    TargetAttributes[] attributes) : Command(IDs.PostedTarget)
{
    /// <summary>
    /// Wraps all four values, so that index 0 is valid in each array. A new per-target value must
    /// be added both here and to the primary constructor, or this call no longer compiles.
    /// </summary>
    public PostedTarget(TilePoint tile_point, Directions direction, uint target_id, TargetAttributes attribute)
        : this(1, [tile_point], [direction], [target_id], [attribute]) { }
}

// The selected part of the course.

public record PostedLevel(bool duplicate, PieceSet pieces) : Command(IDs.PostedLevel);
public record RemovedLevel(PieceSet pieces) : Command(IDs.RemovedLevel);
