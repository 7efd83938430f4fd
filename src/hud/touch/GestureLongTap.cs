/*
 * Waits for the required number of fingers, then lets the clock decide. OnBeganTouch notes the
 * place and the deadline, RecognizerProcess raises BeganEvent in the first frame that reaches it,
 * and OnEndedTouch raises EndedEvent only if that happened. Drifting too far before the deadline
 * gives up silently.
 */
using Zarvo.Engine;

namespace hid.touch;

/// <summary>Fingers that are held still for a time.</summary>
public sealed class GestureLongTap : Gesture
{
    readonly float _tapDuration, _allowableMoveCentimeters;
    readonly int _touchCount;
    Vec2 _startPosition;
    double _endTime;

    public GestureLongTap(float tapDuration = 0.1f, int touchCount = 1, float allowableMoveCentimeters = 1)
    {
        Morsk.Assert(touchCount >= 1 && tapDuration >= 0 && allowableMoveCentimeters >= 0, "Invalid variables");
        _tapDuration = tapDuration;
        _touchCount = touchCount;
        _allowableMoveCentimeters = allowableMoveCentimeters;
    }

    public event Action<GestureLongTap>? BeganEvent, EndedEvent;

    protected override void OnBeganTouch(List<Touch> touches)
    {
        if (touches.Count == _touchCount)
        {
            _startPosition = touches[0].position;
            // With a duration of 0.1, a landing at 5.0 is due at 5.1.
            _endTime = Now + _tapDuration;
            state = States.Began;
        }
    }

    protected override void RecognizerProcess()
    {
        if (state != States.Began || Now < _endTime) return;
        state = States.Recognizing;
        BeganEvent?.Invoke(this);
    }

    protected override void OnMovedTouch(List<Touch> touches)
    {
        // Movement can only break the wait: once Recognizing, the fingers may roam. Recognized
        // without an event makes ResetState clear the attempt.
        if (state == States.Began && Centimeters(touches[0].position, _startPosition) > _allowableMoveCentimeters) state = States.Recognized;
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        if (state == States.Recognizing) EndedEvent?.Invoke(this);
        state = States.Recognized;
    }
}
