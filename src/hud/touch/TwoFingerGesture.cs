using Zarvo.Engine;

namespace hid.touch;

/// <summary>What pinch and rotation share: both begin when the distance between two fingers has changed enough.</summary>
public abstract class TwoFingerGesture : Gesture
{
    const int kTouchCount = 2;

    readonly float _distanceToRecognize;
    float _startDistance;

    protected TwoFingerGesture(float distanceToRecognize)
    {
        Morsk.Assert(distanceToRecognize >= 0, "Invalid variables");
        _distanceToRecognize = distanceToRecognize;
    }

    /// <summary>The positions at which the two fingers landed, in pixels. While they move, each gesture updates what its listeners need.</summary>
    public Vec2[] start { get; } = new Vec2[kTouchCount];

    /// <summary>Whether the mouse wheel makes the two fingers.</summary>
    public bool from_wheel { get; private set; }

    /// <summary>The distance between the two fingers in centimetres. It is never 0, so it can be divided by.</summary>
    protected float Distance => MathF.Max(Centimeters(tracking[0].position, tracking[1].position), 0.001f);

    protected virtual void OnLanded() { }
    protected virtual void OnBegan() { }
    protected abstract void OnMoved();
    protected abstract void OnEnded();

    protected override void OnBeganTouch(List<Touch> touches)
    {
        if (state != States.Unknown) return;
        TrackBegan(touches, kTouchCount);
        if (tracking.Count != kTouchCount) return;
        from_wheel = tracking[0].from_wheel;
        _startDistance = Distance;
        start[0] = tracking[0].position;
        start[1] = tracking[1].position;
        OnLanded();
    }

    protected override void OnMovedTouch(List<Touch> touches)
    {
        if (tracking.Count != kTouchCount) return;
        if (state is States.Began or States.Recognizing)
        {
            OnMoved();
            state = States.Recognizing;
        }
        // The threshold is there for trembling fingers; it would swallow most of a wheel's first notch.
        else if (state == States.Unknown && (from_wheel || MathF.Abs(Distance - _startDistance) >= _distanceToRecognize))
        {
            state = States.Began;
            OnBegan();
        }
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        DropEnded();
        state = state is States.Began or States.Recognizing ? States.Recognized : States.Failed;
        if (state == States.Recognized) OnEnded();
    }
}
