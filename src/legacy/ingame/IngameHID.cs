using hid.touch;

namespace com.ingame;

/// <summary>The older gesture hub: it turns touches into the events of a pan, a sideways swipe and a pinch.</summary>
public sealed class HID : Component
{
    const int kTouchCapacity = 3;

    Manager? manager_;
    GesturePan? pan_;

    /// <summary>Where the finger was at the last update, and its movement since, in pixels.</summary>
    public event Action<Vec2, Vec2>? BeganPanEvent, RecognizingPanEvent, EndedPanEvent;
    /// <summary>Left or right only.</summary>
    public event Action<GestureSwipe.Directions>? RecognizedSwipeEvent;
    /// <summary>The latest change of the fingers' distance, as a fraction of the distance at which the pinch began.</summary>
    public event Action<float>? RecognizingPinchEvent, EndedPinchEvent;

    /// <summary>A second call fails and tears the working hub down.</summary>
    public bool Init()
    {
        if (!SetupManager())
        {
            Term();
            return Error("failed to setup comset");
        }
        SetupGestures(manager_!);
        return true;
    }

    /// <param name="start_time">Seconds from the landing of a finger until its movement counts.</param>
    public void SetGesturePanStartTime(float start_time) => pan_?.SetStartTime(start_time);

    protected override void Process() => manager_?.Process();

    protected override void Term()
    {
        BeganPanEvent = RecognizingPanEvent = EndedPanEvent = null;
        RecognizingPinchEvent = EndedPinchEvent = null;
        manager_?.RemAllGesture();
        manager_?.Term();
        RecognizedSwipeEvent = null;
        manager_ = null;
        pan_ = null;
    }

    bool SetupManager()
    {
        if (manager_ != null) return Error("Do already initialized");
        manager_ = new();
        return manager_.Init(kTouchCapacity) || Error("failed to init com set");
    }

    void SetupGestures(Manager manager)
    {
        pan_ = new(distanceToRecognize: 0.5f, minTouchCount: 1, maxTouchCount: 1, startTime: 0.3f);
        pan_.BeganEvent += pan => BeganPanEvent?.Invoke(pan.start_position, pan.delta_translation);
        pan_.RecognizingEvent += pan => RecognizingPanEvent?.Invoke(pan.start_position, pan.delta_translation);
        pan_.EndedEvent += pan => EndedPanEvent?.Invoke(pan.start_position, pan.delta_translation);

        GestureSwipe swipe = new(touchCount: 1, distanceToRecognize: 1, permissibleRange: 1, swipeTime: 0.3f);
        swipe.RecognizedEvent += _ =>
        {
            if (swipe.recognized_direction is GestureSwipe.Directions.Left or GestureSwipe.Directions.Right)
                RecognizedSwipeEvent?.Invoke(swipe.recognized_direction);
        };

        GesturePinch pinch = new();
        pinch.RecognizingEvent += _ => RecognizingPinchEvent?.Invoke(pinch.delta_scale);
        pinch.EndedEvent += _ => EndedPinchEvent?.Invoke(pinch.delta_scale);

        foreach (var gesture in (ReadOnlySpan<Gesture>)[pan_, swipe, pinch]) manager.AddGesture(gesture);
    }
}
