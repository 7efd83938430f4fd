/*
 * Counts lifts against a clock that starts when the last required finger lands. OnBeganTouch
 * gathers the fingers, OnMovedTouch fails the attempt when a finger strays, and OnEndedTouch
 * counts lifts until RecognizedEvent is due. ResetState clears a failed attempt at the end of the
 * dispatch, so the next tap needs a new landing.
 */
using Zarvo.Engine;

namespace hid.touch;

/// <summary>Fingers that land and lift in a short time without moving far.</summary>
public sealed class GestureTap : Gesture
{
    readonly int _tapCount;
    readonly float _allowableTime, _allowableMoveCentimeters;
    double _beganTime;
    int _calcTapCount;

    /// <param name="tapCount">Both the fingers that must land and the lifts that must follow.</param>
    public GestureTap(int tapCount = 1, float allowableTime = 0.3f, float allowableMoveCentimeters = 1)
    {
        Morsk.Assert(tapCount >= 0 && allowableTime >= 0 && allowableMoveCentimeters >= 0, "Invalid variables");
        _tapCount = tapCount;
        _allowableTime = allowableTime;
        _allowableMoveCentimeters = allowableMoveCentimeters;
    }

    public event Action<GestureTap>? RecognizedEvent;

    public Vec2 position { get; private set; }

    bool IsLate => Now - _beganTime > _allowableTime + Time.Step / 100;

    protected override void OnBeganTouch(List<Touch> touches)
    {
        // With _tapCount 2 and one lift counted, a landing after the time limit gives up the old
        // attempt; it is spent on that and starts no new one.
        if (IsLate && _calcTapCount > 0 && _calcTapCount < _tapCount)
        {
            state = States.Failed;
            _calcTapCount = 0;
        }
        if (state != States.Unknown) return;
        TrackBegan(touches, _tapCount);
        if (tracking.Count == _tapCount)
        {
            position = touches[0].position;
            _beganTime = Now;
            _calcTapCount = 0;
            state = States.Began;
        }
    }

    protected override void OnMovedTouch(List<Touch> touches)
    {
        if (state != States.Began) return;
        // Each finger is measured from its own landing, and one stray finger is enough.
        foreach (var touch in touches)
            if (Centimeters(touch.position, touch.start_position) > _allowableMoveCentimeters) state = States.Failed;
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        // The fingers of the wheel lift early when the player touches the screen.
        if (state != States.Began || IsLate || touches[0].from_wheel) state = States.Failed;
        else if (++_calcTapCount == _tapCount)
        {
            // Set before the call, so listeners already see Recognized.
            state = States.Recognized;
            RecognizedEvent?.Invoke(this);
        }
    }
}
