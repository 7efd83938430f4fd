/*
 * Places obstacles on the ground and keeps the tiles of those with a footprint in step with it.
 * CalcTransformObstacle works out the transform: from the top land tile of the column for an
 * obstacle with a footprint, from a plumb line for the others. GetFootprint turns the shape's
 * local tiles about shape_ground_point, and both attaching and detaching go through it, so the
 * stored ground point must match the tiles that are set. SettleObstacles moves footprints when
 * their ground has changed, while UpdateObstacles places the rest and reports through
 * SetTransformObstacleEvent.
 */
using com.tessarunvald.level.collision;
using kx.core.math;

namespace com.tessarunvald.level;

// How obstacles stand on the ground. Some only stand there; others have a footprint of tiles, which is ground for everything else.
public sealed partial class System
{
    /// <summary>Moves footprints whose ground has got another height.</summary>
    void SettleObstacles()
    {
        // Runs over a copy because the loop writes settled records back into obstacles_.
        foreach (var obstacle in obstacles_!.Copy())
        {
            if (!GetObstacleShape(obstacle, out var shape) || !shape.has_shape)
                continue;
            var settled = obstacle;
            CalcTransformObstacle(ref settled, true);
            if (settled.shape_ground_point.Equal(obstacle.shape_ground_point))
                continue;
            // The old tiles are freed first, since the new place may overlap them: a footprint two
            // rows high that rises from row 5 to row 6 needs row 6, which it still holds itself.
            // When the new place is refused, the old record takes its tiles again and stays
            // stored.
            DetachTileWithObstacle(obstacle);
            if (AttachTileWithObstacle(settled))
                obstacles_.Set(obstacle.id, settled);
            else
                AttachTileWithObstacle(obstacle);
        }
    }

    void UpdateObstacles()
    {
        foreach (var given in obstacles_!.Copy())
        {
            var obstacle = given;
            if (!GetObstacleShape(obstacle, out var shape))
                continue;
            // An obstacle with a footprint keeps its stored transform here; only the others are
            // measured against the ground again.
            if (!shape.has_shape)
            {
                CalcTransformObstacle(ref obstacle, false);
                obstacles_.Set(obstacle.id, obstacle);
            }
            SetTransformObstacleEvent?.Invoke(obstacle.id, obstacle.world_position, obstacle.front, obstacle.up, obstacle.stage_scale);
        }
    }

    void CalcTransformObstacle(ref Obstacle obstacle, bool has_shape)
    {
        TilePointToWorldPoint(obstacle.point, out var place);
        obstacle.up = Vector3.up;
        if (has_shape)
        {
            if (!GetGroundTransformWithoutObstacle(obstacle.point, out obstacle.shape_ground_point))
                obstacle.shape_ground_point = obstacle.point;
            TilePointToWorldPoint(obstacle.shape_ground_point, out obstacle.world_position);
        }
        else
        {
            var (start, fall) = Plumb(place);
            // When the plumb line hits nothing, the obstacle stands upright at its own tile. All
            // three results are set again, because the failed call has written its out parameters
            // too.
            if (!IntersectDetectToGround(obstacle.point, start, fall, out obstacle.world_position, out obstacle.up, out obstacle.shape_ground_point))
            {
                obstacle.world_position = place;
                obstacle.up = Vector3.up;
                obstacle.shape_ground_point = obstacle.point;
            }
        }
        obstacle.front = ToFront(obstacle.direction, obstacle.local_rotate, obstacle.up);
    }

    /// <summary>The top tile of the land on which a footprint stands, as if the obstacle weren't there.</summary>
    public bool GetGroundTransformWithoutObstacle(TilePoint point, out TilePoint ground_point)
    {
        ground_point = TilePoint.zero;
        if (active_collision_level_ is not { } level)
            return false;
        // Climbs until the row above holds no land. With land in rows 0 to 5, rows 0 to 4 are
        // passed over and row 5 is the answer. The loop ends one row short of the top because it
        // reads y + 1, so land that fills the column up to the top row gives false.
        for (var y = 0; y < level.parameter_.tile_size.y - 1; y++)
        {
            if (!level.TilePointToTileIndex(new(point.x, y, point.z), out _) || !level.TileAt(new(point.x, y, point.z)).use)
                return false;
            if (level.TileAt(new(point.x, y + 1, point.z)).shape_land.type != ShapeTypes.Unknown)
                continue;
            ground_point = new(point.x, y, point.z);
            return true;
        }
        return false;
    }

    /// <summary>The front of an obstacle, parallel to the ground.</summary>
    internal static Vector3 ToFront(Directions direction, int local_rotate, Vector3 up)
    {
        simulation.Math.RadiansToDirection(Direction.DirectionToAngle(direction) + Scalar.Radians(local_rotate), out Vector3 front);
        // The first product gives the side, the second the part of front at right angles to up. On
        // level ground the front comes out as it went in.
        Vector3.Cross(up, front, out var right);
        Vector3.Cross(right, up, out front);
        return front;
    }

    /// <summary>Gives the tiles of a footprint their shapes: all, or none when one of them is taken or outside.</summary>
    bool AttachTileWithObstacle(Obstacle obstacle)
    {
        var cells = GetFootprint(obstacle);
        // Every cell is tested before the first is written, so a refusal needs no undoing. An
        // obstacle without a footprint has no cells and succeeds.
        if (!cells.TrueForAll(cell => IsInside(cell.Point) && ValidAttachTileShapeWithObstacle(cell.Point)))
            return false;
        foreach (var (point, shape, row) in cells)
            AttachTileShapeWithObstacle(point, shape.type, shape.step, shape.direction, row, ElementTypes.Land, obstacle.id);
        return true;
    }

    /// <summary>
    /// Needs the record as it was attached: the cells follow from its ground point and direction,
    /// and another ground point could clear tiles that belong to something else.
    /// </summary>
    void DetachTileWithObstacle(Obstacle obstacle)
    {
        foreach (var (point, _, _) in GetFootprint(obstacle))
            DetachTileShapeWithObstacle(point);
    }

    /// <summary>The tiles that an obstacle takes, turned to its direction, with the row of each in its shape.</summary>
    List<(TilePoint Point, Shape Shape, int Row)> GetFootprint(Obstacle obstacle)
    {
        var cells = new List<(TilePoint, Shape, int)>();
        GetObstacleShape(obstacle, out var footprint);
        if (!footprint.has_shape)
            return cells;
        // A direction outside North to West counts as North, the same way for attaching and
        // detaching.
        var facing = obstacle.direction is >= Directions.North and <= Directions.West ? obstacle.direction : Directions.North;
        for (var i = 0; i < footprint.shapes!.Length; i++)
        {
            var ground = obstacle.shape_ground_point;
            // Turning can carry a cell outside the grid. It is listed all the same, and
            // AttachTileWithObstacle then refuses the whole footprint.
            CalcRotationPoint(ground + footprint.local_points![i], ground, Direction.DirectionToAngle(facing), out var point);
            var shape = footprint.shapes[i];
            shape.direction = Direction.AddDirection(facing, shape.direction);
            // A shape with step 2 at (3, 4, 5) takes (3, 4, 5) as row 0 and (3, 5, 5) as row 1.
            for (var row = 0; row < shape.step; row++)
                cells.Add((point + TilePoint.up * row, shape, row));
        }
        return cells;
    }
}
