using com.tessarunvald.level;
using hid.touch;
using kx.core.math;

namespace com.tessarunvald.ui;

/// <summary>Measures a pinch in widths of a tile, or in notches of the mouse wheel, along the axis of the grid on which it began.</summary>
public sealed class LevelExtendPointer : GesturePointer
{
    /// <summary>The spread of the fingers that the steps have followed, in tiles or notches; null until the pinch has shown a direction.</summary>
    double? followed_;

    /// <summary>The pending step: by how many tiles to lengthen, or below 0 to shorten.</summary>
    public int extend { get; private set; }
    public TilePoint extend_direction { get; private set; }

    public override void SetEnable(bool enabled)
    {
        base.SetEnable(enabled);
        followed_ = null;
    }

    /// <summary>Follows the way on the ground from the first finger to the second.</summary>
    public void Track(Vector3 start_to_end)
    {
        var tiles = start_to_end.Length() / gameplay_parameter.level.tile_scale.x;
        Track(start_to_end, tiles, tiles);
    }

    /// <param name="first">The distance from which steps are counted.</param>
    void Track(Vector3 start_to_end, double distance, double first)
    {
        if (followed_ == null)
        {
            var axis = TilePoint.zero;
            if (!start_to_end.SafeNormalize() || !axis.NormalToTilePoint(start_to_end) || axis.x == 0 && axis.z == 0) return;
            extend_direction = axis;
            followed_ = first;
        }
        var step = (int)(distance - followed_.Value);
        if (step == 0) return;
        extend = step;
        followed_ += step;
        is_pending = true;
    }

    protected override void Subscribe()
    {
        hid.RecognizingPinchEvent += OnPinch;
        hid.EndedPinchEvent += _ => followed_ = null;
    }

    void OnPinch(GesturePinch pinch)
    {
        if (!enabled || !camera_work.ScreenToWorldPoint(pinch.start[0], out Vector3 start)
            || !camera_work.ScreenToWorldPoint(pinch.start[1], out Vector3 end)) return;
        // A notch of the wheel is less than a tile, and counts as one.
        if (pinch.from_wheel) Track(end - start, Math.Round((pinch.scale - 1) / Zarvo.Engine.Touches.WheelNotch), 0);
        else Track(end - start);
    }
}
