using com.tessarunvald.level;
using hid.touch;
using kx.core.math;

namespace com.tessarunvald.ui;

/// <summary>Measures a pinch in widths of a tile, along the axis of the grid on which it began.</summary>
public sealed class LevelExtendPointer : GesturePointer
{
    /// <summary>The distance between the fingers at the last step, in world units; null until the pinch has shown a direction.</summary>
    double? prev_start_to_end_distance_;

    /// <summary>The pending step: 1 lengthens, −1 shortens.</summary>
    public int extend { get; private set; }
    public TilePoint extend_direction { get; private set; }

    public override void SetEnable(bool enabled)
    {
        base.SetEnable(enabled);
        prev_start_to_end_distance_ = null;
    }

    /// <summary>Follows the way on the ground from the first finger to the second.</summary>
    public void Track(Vector3 start_to_end) => Track(start_to_end, gameplay_parameter.level.tile_scale.x);

    void Track(Vector3 start_to_end, double shortest)
    {
        var distance = start_to_end.Length();
        if (distance < Scalar.kEpsilon) return;
        if (prev_start_to_end_distance_ is { } previous)
        {
            if (Math.Abs(distance - previous) < shortest) return;
            extend = Math.Sign(distance - previous);
            is_pending = true;
            prev_start_to_end_distance_ = distance;
            return;
        }
        var axis = TilePoint.zero;
        if (axis.NormalToTilePoint(start_to_end / distance) && (axis.x != 0 || axis.z != 0))
        {
            extend_direction = axis;
            prev_start_to_end_distance_ = distance;
        }
    }

    protected override void Subscribe()
    {
        hid.RecognizingPinchEvent += pinch => OnPinch(pinch, gameplay_parameter.level.tile_scale.x);
        hid.EndedPinchEvent += pinch =>
        {
            // One notch of the wheel is less than a tile, and counts as one.
            if (pinch.from_wheel) OnPinch(pinch, Scalar.kEpsilon);
            prev_start_to_end_distance_ = null;
        };
    }

    void OnPinch(GesturePinch pinch, double shortest)
    {
        if (enabled && camera_work.ScreenToWorldPoint(pinch.start[0], out Vector3 start)
            && camera_work.ScreenToWorldPoint(pinch.start[1], out Vector3 end)) Track(end - start, shortest);
    }
}
