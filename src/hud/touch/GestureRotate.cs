namespace hid.touch;

/// <summary>Two fingers that turn about each other.</summary>
public sealed class GestureRotate(float distanceToRecognize = 0) : TwoFingerGesture(distanceToRecognize)
{
    float _prevRotation;

    public event Action<GestureRotate>? RecognizedEvent, EndedEvent;

    /// <summary>The latest turn in radians, counterclockwise. It may jump by a full turn: apply it, never smooth it.</summary>
    public float delta_rotate { get; private set; }

    float Angle => MathF.Atan2(tracking[1].position.Y - tracking[0].position.Y, tracking[1].position.X - tracking[0].position.X);

    protected override void OnLanded() => _prevRotation = Angle;

    protected override void OnMoved()
    {
        start[0] = tracking[0].position;
        start[1] = tracking[1].position;
        delta_rotate = Angle - _prevRotation;
        _prevRotation = Angle;
        RecognizedEvent?.Invoke(this);
    }

    protected override void OnEnded() => EndedEvent?.Invoke(this);
}
