using com.tessarunvald.level;
using hid.touch;
using kx.core.math;
using kx.physics.baselevel.collision;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.ui;

/// <summary>
/// Measures a drag in whole tiles, so that what is moved stays under the finger. Lands keep their height; other pieces stand on the course, and
/// go up and down with it.
/// </summary>
public sealed class LevelTranslatePointer : GesturePointer
{
    /// <summary>World units by which a piece keeps off the side of a land, until the finger is above that.</summary>
    const double kClearance = 0.01;

    /// <summary>Where the drag took hold; null without one.</summary>
    Vector3? grip_;
    /// <summary>Pixels from the finger to the place on the course where the nearest piece stands; null while lands are moved.</summary>
    Vec2? to_foot_;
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

    /// <summary>The point at which a finger touches lands, or that at which the piece next to it stands, or else the ground.</summary>
    Vector3? FindGrip(Vec2 screen)
    {
        var scale = gameplay_parameter.level.tile_scale;
        var pieces = workspace.GetPieces();
        to_foot_ = null;
        // Their places are known. In the picture a land may stand before them.
        Vector3[] feet = pieces.lands is not [] ? [] :
        [
            .. pieces.targets.Select(target => target.world_position - Vector3.up * (target.point.y * scale.y)),
            .. pieces.obstacles.Select(obstacle => obstacle.world_position),
            .. pieces.chains.SelectMany(chain => chain.segments!).SelectMany(segment => (Vector3[])[segment.start, segment.end]),
        ];
        if (feet is not [])
        {
            var foot = feet.MinBy(place => WayTo(place).Length);
            to_foot_ = WayTo(foot);
            return foot;
        }
        if (!camera_work.ScreenToRay(screen, out Vector3 start, out var direction)) return null;
        var boxes = pieces.lands.Select(land => (
                min: new Vector3(land.point.x - 0.5, 0, land.point.z - 0.5) * scale,
                max: new Vector3(land.point.x + 0.5, land.height, land.point.z + 0.5) * scale))
            .Concat(pieces.targets.Select(target => Around(target.world_position)))
            .Concat(pieces.obstacles.Select(obstacle => Around(obstacle.world_position)));
        double way = 0, nearest = double.PositiveInfinity;
        Vector3 side = default;
        foreach (var (min, max) in boxes)
            if (Common.IntersectRayAABB(start, direction, min, max, ref way, ref side) && way > 0) nearest = Math.Min(nearest, way);
        return nearest < double.PositiveInfinity ? start + direction * nearest : PickGround(screen, out var point, out _) ? point : null;

        (Vector3 min, Vector3 max) Around(Vector3 middle) => (middle - Vector3.one * scale.x, middle + Vector3.one * scale.x);

        Vec2 WayTo(Vector3 place) => camera_work.WorldToScreen(place.ToEngine(), out var at) ? at - screen : Vec2.Zero;
    }

    /// <summary>Finds the place to which the finger moves the grip.</summary>
    /// <param name="height">That of the grip, for lands.</param>
    bool FindPlace(Vec2 screen, double height, out Vector3 place)
    {
        if (to_foot_ is { } way)
        {
            var found = PickGround(screen + way, out place, out var normal);
            place += normal * kClearance;
            return found;
        }
        place = default;
        if (!camera_work.ScreenToRay(screen, out Vector3 start, out var direction)) return false;
        var length = (height - start.y) / direction.y;
        place = start + direction * length;
        // Towards the horizon there is no ground at that height.
        return length > 0 && double.IsFinite(length);
    }

    void OnRecognizingPan(GesturePan pan)
    {
        if (!enabled || grip_ is not { } grip || !FindPlace(pan.start_position, grip.y, out var place)) return;
        var way = (place - grip) / gameplay_parameter.level.tile_scale;
        TilePoint moved = new((int)Scalar.Round(way.x), 0, (int)Scalar.Round(way.z));
        translation_point = moved - moved_;
        is_pending = !translation_point.Equal(TilePoint.zero);
    }
}
