using hid.touch;
using kx.core.math;

namespace com.tessarunvald.ui;

/// <summary>A panel under which a drag applies to the ball the point of the course that the finger is on.</summary>
public abstract class BallTool(string name) : EditPanel(name)
{
    public event Action? ClosedEvent;

    /// <param name="normal">Zero beside the course, where the point lies at height 0.</param>
    protected abstract void Apply(Vector3 point, Vector3 normal);

    protected override bool Connect()
    {
        hid.BeganPanEvent += Pick;
        hid.RecognizingPanEvent += Pick;
        return OnClose(() => ClosedEvent?.Invoke());
    }

    void Pick(GesturePan pan)
    {
        if (is_open && PickGround(pan.start_position, out var point, out var normal)) Apply(point, normal);
    }
}

/// <summary>Aims the ball at the finger, or a degree further with each press of a button.</summary>
public sealed class BallRotation() : BallTool("ball_rotation")
{
    const double kOneDegree = 0.017453f;

    protected override void Apply(Vector3 point, Vector3 normal) => ball?.SetAimingLookAtForActive(point);

    protected override bool Connect() => base.Connect()
        && OnClick("clockwise", () => ball?.SetAimingLookRotationForActive(kOneDegree))
        && OnClick("levorotation", () => ball?.SetAimingLookRotationForActive(-kOneDegree));
}

/// <summary>Puts the ball under the finger, but not beside the grid.</summary>
public sealed class BallTranslation() : BallTool("ball_translation")
{
    protected override void Apply(Vector3 point, Vector3 normal)
    {
        if (course.WorldPointToTilePoint(point, out var tile) && course.ValidTilePoint(tile)) ball?.SetAimingPointForActive(point, normal);
    }
}
