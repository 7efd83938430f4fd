using com.tessarunvald.level;
using hid.touch;
using kx.core.math;
using kx.physics.baselevel.collision;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.ui;

/// <summary>Measures a drag in whole tiles, at the height at which it took hold, so that what is moved stays under the finger.</summary>
public sealed class LevelTranslatePointer : GesturePointer
{
    /// <summary>Where the drag took hold; null without one.</summary>
    Vector3? grip_;
    /// <summary>The tiles by which the pieces have followed.</summary>
    TilePoint moved_;

    /// <summary>The pending step.</summary>
    public TilePoint translation_point { get; private set; }

    /// <summary>The pieces have made the pending step. Without this it remains to be made, as beyond the edge of the grid.</summary>
    public void Follow() => moved_ += translation_point;

    protected override void Subscribe()
    {
        hid.BeganPanEvent += pan =>
        {
            grip_ = enabled ? FindGrip(pan.start_position) : null;
            moved_ = TilePoint.zero;
        };
        hid.RecognizingPanEvent += OnRecognizingPan;
    }

    /// <summary>The point at which a finger touches what it moves, or else the ground.</summary>
    Vector3? FindGrip(Vec2 screen)
    {
        if (!camera_work.ScreenToRay(screen, out Vector3 start, out var direction)) return null;
        var scale = gameplay_parameter.level.tile_scale;
        var pieces = workspace.GetPieces();
        var boxes = pieces.lands.Select(land => (
                min: new Vector3(land.point.x, 0, land.point.z) * scale, max: new Vector3(land.point.x + 1, land.height, land.point.z + 1) * scale))
            .Concat(pieces.targets.Select(target => Around(target.world_position)))
            .Concat(pieces.obstacles.Select(obstacle => Around(obstacle.world_position)));
        double way = 0, nearest = double.PositiveInfinity;
        Vector3 side = default;
        foreach (var (min, max) in boxes)
            if (Common.IntersectRayAABB(start, direction, min, max, ref way, ref side) && way > 0) nearest = Math.Min(nearest, way);
        return nearest < double.PositiveInfinity ? start + direction * nearest : PickGround(screen, out var point, out _) ? point : null;

        (Vector3 min, Vector3 max) Around(Vector3 middle) => (middle - Vector3.one * scale.x, middle + Vector3.one * scale.x);
    }

    void OnRecognizingPan(GesturePan pan)
    {
        if (!enabled || grip_ is not { } grip || !camera_work.ScreenToRay(pan.start_position, out Vector3 start, out var direction)) return;
        var length = (grip.y - start.y) / direction.y;
        // Towards the horizon there is no ground at that height.
        if (!(length > 0) || !double.IsFinite(length)) return;
        var way = (start + direction * length - grip) / gameplay_parameter.level.tile_scale;
        TilePoint moved = new((int)Scalar.Round(way.x), 0, (int)Scalar.Round(way.z));
        translation_point = moved - moved_;
        is_pending = !translation_point.Equal(TilePoint.zero);
    }
}
