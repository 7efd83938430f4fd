/*
 * Tells a held drag from a quick one by letting the clock start it. OnBeganTouch stores the centre
 * and restarts the wait as fingers join; straying before the time is up calls Fail, otherwise
 * Follow begins the drag, moving or not. Afterwards Follow reports movement, until too few or too
 * many fingers make Fail raise EndedEvent.
 */
using Zarvo.Engine;

namespace hid.touch;

/// <summary>A drag that begins once the fingers have been held near their landing for <paramref name="startTime"/> seconds.</summary>
public sealed class GestureWaitPan(float distanceToRecognize = 0.5f, int minTouchCount = 1, int maxTouchCount = 2, float startTime = 0)
    : PanningGesture(distanceToRecognize, minTouchCount, maxTouchCount, startTime)
{
    /// <summary>How far, in centimetres, fingers may wander that are held still.</summary>
    const float kStillRange = 0.1f;

    Vec2 _firstCenter;

    public event Action<GestureWaitPan>? BeganEvent, RecognizingEvent, EndedEvent;

    /// <summary>The fingers are where they landed. Otherwise they have begun a slow drag.</summary>
    public bool is_still => Centimeters(Center, _firstCenter) <= kStillRange;

    protected override void OnBeganTouch(List<Touch> touches)
    {
        if (tracking.Count == _maxTouchCount) Fail();
        if (state is not (States.Unknown or States.Began)) return;
        TrackBegan(touches, _maxTouchCount);
        // Even with a minimum of 0, a centre needs one finger.
        if (tracking.Count >= Math.Max(_minTouchCount, 1))
        {
            _firstCenter = Center;
            _beganTime = Now;
            state = States.Began;
        }
    }

    protected override void RecognizerProcess()
    {
        if (state == States.Began && IsWaitOver) Follow();
    }

    protected override void OnMovedTouch(List<Touch> touches)
    {
        if (state is not (States.Began or States.Recognizing)) return;
        // Here _distanceToRecognize is the drift that spoils the wait, measured straight from the
        // landing. If the wait ends in the same frame, Follow wins.
        if (tracking.Count < _minTouchCount || touches.Count > _maxTouchCount) Fail();
        else if (IsWaitOver) Follow();
        else if (state == States.Began && Centimeters(Center, _firstCenter) >= _distanceToRecognize) Fail();
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        DropEnded();
        if (tracking.Count < _minTouchCount)
        {
            Fail();
            return;
        }
        _prevCenter = Center;
        state = States.Recognizing;
        RecognizingEvent?.Invoke(this);
    }

    void Follow()
    {
        if (state == States.Began)
        {
            // Begins at the landing, so listeners first get a movement of 0 and then the drift of
            // the wait: from x 100 to 104, that is 0 and then 4 pixels.
            tot_translate_distance = delta_translate_distance = 0;
            start_position = _firstCenter;
            _prevCenter = _firstCenter;
            delta_translation = Vec2.Zero;
            BeganEvent?.Invoke(this);
            state = States.Recognizing;
            RecognizingEvent?.Invoke(this);
        }
        // A listener may have called Term, and without fingers Center would be a false zero.
        if (tracking.Count == 0) return;
        Move();
        tot_translate_distance += delta_translate_distance;
        RecognizingEvent?.Invoke(this);
    }

    void Fail()
    {
        if (state == States.Recognizing) EndedEvent?.Invoke(this);
        state = States.Failed;
    }
}
