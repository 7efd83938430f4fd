/*
 * Compares where a finger landed with where it lifts; movement in between is not looked at.
 * OnBeganTouch waits for the required number of fingers and stores time and place, OnEndedTouch
 * checks the time and both axes, and Recognize publishes the result. Recognized and Failed both
 * let ResetState return to Unknown, ready for the next stroke.
 */
using Zarvo.Engine;

namespace hid.touch;

/// <summary>A quick stroke along one axis, decided when the finger lifts.</summary>
public sealed class GestureSwipe : Gesture
{
    readonly int _touchCount;
    readonly float _distanceToRecognize, _permissibleRange, _swipeTime;
    double _beganTime;

    /// <param name="permissibleRange">The travel across the stroke that is still allowed.</param>
    public GestureSwipe(int touchCount = 1, float distanceToRecognize = 1.5f, float permissibleRange = 1, float swipeTime = 0.3f)
    {
        Morsk.Assert(touchCount >= 0 && distanceToRecognize >= 0 && permissibleRange >= 0 && swipeTime >= 0, "Invalid variables");
        _touchCount = touchCount;
        _distanceToRecognize = distanceToRecognize;
        _permissibleRange = permissibleRange;
        _swipeTime = swipeTime;
    }

    /// <summary>Down is towards the top of the screen, Up towards its bottom.</summary>
    public enum Directions { Left, Right, Up, Down }

    public event Action<GestureSwipe>? RecognizedEvent;

    public Directions recognized_direction { get; private set; }
    public Vec2 began_position { get; private set; }

    protected override void OnBeganTouch(List<Touch> touches)
    {
        if (state != States.Unknown) return;
        TrackBegan(touches, int.MaxValue);
        if (tracking.Count == _touchCount)
        {
            _beganTime = Now;
            began_position = touches[0].position;
            state = States.Began;
        }
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        // The hundredth of a step keeps a lift right at the limit from failing by rounding.
        if (state != States.Began || Now - _beganTime > _swipeTime + Time.Step / 100)
        {
            state = States.Failed;
            return;
        }
        var way = touches[0].position - began_position;
        float across = GetScreenPixelsPerCentimeters(MathF.Abs(way.X)), along = GetScreenPixelsPerCentimeters(MathF.Abs(way.Y));
        // With the default limits, a stroke of 2 cm in X and 0.4 cm in Y counts as Left or Right;
        // 2 by 1.2 is too slanted and matches neither test.
        if (across > _distanceToRecognize && along < _permissibleRange) Recognize(way.X < 0 ? Directions.Left : Directions.Right);
        if (along > _distanceToRecognize && across < _permissibleRange) Recognize(way.Y > 0 ? Directions.Down : Directions.Up);

        // A flick that was too short must not cost the next swipe.
        DropEnded();
        // Left at Began, the state would make OnBeganTouch turn away the next landing.
        if (state == States.Began && tracking.Count == 0) state = States.Failed;
    }

    void Recognize(Directions direction)
    {
        // Set before the call because listeners read it there; state still says Began at that
        // moment.
        recognized_direction = direction;
        RecognizedEvent?.Invoke(this);
        state = States.Recognized;
    }
}
