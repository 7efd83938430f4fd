/*
 * Turns finger movement into began, recognizing and ended events. OnBeganTouch collects fingers
 * and restarts the count of travel; the move handler and the timed step then feed Move and
 * AddTravel until the threshold is reached. Manager runs the timed step after the touch handlers,
 * so a drag without threshold or delay begins in the frame of its landing.
 */
namespace hid.touch;

/// <summary>A drag that counts once it has travelled far enough, from <paramref name="startTime"/> seconds after landing.</summary>
public sealed class GesturePan(float distanceToRecognize = 0.5f, int minTouchCount = 1, int maxTouchCount = 2, float startTime = 0)
    : PanningGesture(distanceToRecognize, minTouchCount, maxTouchCount, startTime)
{
    public event Action<GesturePan>? BeganEvent, RecognizingEvent, EndedEvent;

    /// <summary>
    /// IsWaitOver reads the value afresh, so this also changes a drag that is already waiting.
    /// </summary>
    public void SetStartTime(float startTime) => _startTime = startTime;

    protected override void OnBeganTouch(List<Touch> touches)
    {
        if (touches.Count < _minTouchCount || tracking.Count == _maxTouchCount) return;
        if (state is States.Recognized or States.Failed)
        {
            kx.Log.Error(kx.Log.kHIDChannel, "OnBeganTouch: invalid state=" + state);
            return;
        }
        var had_first = tracking.Contains(touches[0]);
        TrackBegan(touches, _maxTouchCount);
        if (!had_first && tracking.Contains(touches[0])) start_position = touches[0].position;
        if (tracking.Count < _minTouchCount) return;
        // The centre jumps when a finger joins, so measuring starts anew from here.
        _prevCenter = Center;
        tot_translate_distance = 0;
        _beganTime = Now;
        state = States.Began;
    }

    protected override void OnMovedTouch(List<Touch> touches)
    {
        if (touches.Count > _maxTouchCount || state is not (States.Began or States.Recognizing)) return;
        if (touches.Count < _minTouchCount)
        {
            EndedEvent?.Invoke(this);
            state = States.Failed;
            return;
        }
        // _prevCenter stays at the landing during the wait, so the first Move afterwards covers
        // the whole drift in one step.
        if (!IsWaitOver) return;
        Move();
        // With a threshold of 0 the beginning is left to RecognizerProcess, which needs no
        // movement.
        if (state == States.Began) AddTravel(may_begin: _distanceToRecognize > 0);
        if (state == States.Recognizing) RecognizingEvent?.Invoke(this);
    }

    protected override void RecognizerProcess()
    {
        if (state != States.Began || !IsWaitOver) return;
        Move();
        AddTravel(may_begin: true);
    }

    protected override void OnEndedTouch(List<Touch> touches)
    {
        DropEnded();
        if (tracking.Count >= _minTouchCount)
        {
            _prevCenter = Center;
            state = States.Recognizing;
            RecognizingEvent?.Invoke(this);
        }
        else if (state == States.Recognizing)
        {
            EndedEvent?.Invoke(this);
            state = States.Recognized;
        }
        else state = States.Failed;
    }

    void AddTravel(bool may_begin)
    {
        // Adds up the path, not the displacement: 0.3 cm out and 0.3 cm back make 0.6 and pass a
        // threshold of 0.5.
        tot_translate_distance += delta_translate_distance;
        if (!may_begin || tot_translate_distance < _distanceToRecognize) return;
        BeganEvent?.Invoke(this);
        state = States.Recognizing;
    }
}
