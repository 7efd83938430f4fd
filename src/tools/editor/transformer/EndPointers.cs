using com.tessarunvald.level;
using hid.touch;
using kx.core.math;
using Vec2 = Zarvo.Engine.Vec2;

namespace com.tessarunvald.ui;

/// <summary>Lets a finger grab one end of a chain, and follows it over the ground.</summary>
public abstract class EndPointer : GesturePointer
{
    // Distances on the screen, in centimetres.
    const float kGrabRadius = 1, kCameraTransformOffset = 1.5f;

    Vector3 start_point_, end_point_;

    /// <summary>An end was grabbed.</summary>
    public event Action? BeganEvent;
    public event Action? EndedEvent;
    /// <summary>Asks for the view to be shifted, so that the finger does not cover the end.</summary>
    public event Action<Vec2>? RequestCameraTransformEvent;

    /// <summary>Where the finger is on the course; the height is 0.</summary>
    public Vector3 calc_translate_point { get; private set; }
    /// <summary>The end that was grabbed; Unknown for none.</summary>
    public Chain.Points select_point { get; private set; }

    public override void SetEnable(bool enabled)
    {
        base.SetEnable(enabled);
        select_point = Chain.Points.Unknown;
    }

    public void SetPoints(Vector3 start, Vector3 end)
    {
        start_point_ = start;
        end_point_ = end;
    }

    protected override void Subscribe()
    {
        hid.BeganPanEvent += OnBeganPan;
        hid.RecognizingPanEvent += pan => is_pending |= Follow(pan.start_position);
        hid.EndedPanEvent += OnEndedPan;
    }

    void OnBeganPan(GesturePan pan)
    {
        if (!enabled) return;
        var screen = pan.start_position;
        // The ends of a short chain lie closer together than a finger is wide.
        var to_start = Distance(screen, start_point_);
        var to_end = Distance(screen, end_point_);
        select_point = Math.Min(to_start, to_end) >= (int)Centimeters(kGrabRadius) ? Chain.Points.Unknown
            : to_end <= to_start ? Chain.Points.End : Chain.Points.Start;
        if (Follow(screen)) BeganEvent?.Invoke();
    }

    void OnEndedPan(GesturePan pan)
    {
        if (enabled) EndedEvent?.Invoke();
    }

    double Distance(Vec2 screen, Vector3 point) =>
        camera_work.WorldToScreen(point.ToEngine(), out var at) ? Vec2.Distance(screen, at) : double.PositiveInfinity;

    bool Follow(Vec2 screen)
    {
        if (select_point == Chain.Points.Unknown || !PickGround(screen, out var point, out _)) return false;
        calc_translate_point = point with { y = 0 };
        RequestCameraTransformEvent?.Invoke(screen + new Vec2(0, Centimeters(kCameraTransformOffset)));
        return true;
    }
}

/// <summary>Drags an end of a bumper.</summary>
public sealed class LevelTranslatePointerForBumper : EndPointer;

/// <summary>Drags an end of a conveyor.</summary>
public sealed class LevelTranslatePointerForConveyor : EndPointer;

/// <summary>Drags an end of a way.</summary>
public sealed class LevelTranslatePointerForWay : EndPointer;
