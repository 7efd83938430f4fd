using Zarvo.Engine;

namespace hid.touch;

/// <summary>Two fingers that move apart or together.</summary>
public sealed class GesturePinch(float distanceToRecognize = 0) : TwoFingerGesture(distanceToRecognize)
{
    float _prevDistance, _baseDistance;

    public event Action<GesturePinch>? RecognizingEvent, EndedEvent;

    /// <summary>The latest change of the distance, as a fraction of the distance at which the pinch began.</summary>
    public float delta_scale { get; private set; }

    /// <summary>The distance as a multiple of that at which the pinch began.</summary>
    public float scale => _prevDistance / _baseDistance;

    /// <summary>The point between the two fingers, in pixels.</summary>
    public Vec2 middle => (tracking[0].position + tracking[1].position) / 2;

    protected override void OnBegan()
    {
        delta_scale = 0;
        _prevDistance = Distance;
        _baseDistance = Distance;
    }

    protected override void OnMoved()
    {
        start[1] = tracking[1].position;
        delta_scale = (Distance - _prevDistance) / _baseDistance;
        _prevDistance = Distance;
        RecognizingEvent?.Invoke(this);
    }

    protected override void OnEnded() => EndedEvent?.Invoke(this);
}
