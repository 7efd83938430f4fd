/*
 * Sets up nine gestures and passes their events on under its own names. CreateGestures runs at
 * setup, each update lets Manager hand the touches round, and Shutdown drops the gestures. They
 * all watch the same fingers, so a quick stroke of 2 cm to the right raises pan and slide events
 * on the way and a swipe at the lift; listeners must choose which to heed.
 */
using hid.touch;

namespace com.tessarunvald.ui;

/// <summary>The one place where a game reads touches: controls, cameras and editor tools listen here and own no gestures.</summary>
public sealed class HID : HudCOM
{
    readonly Manager touch_ = new();

    /// <summary>
    /// Raised for one finger without a threshold: the drag begins in the frame of the landing, so a
    /// mere tap also raises BeganPanEvent and EndedPanEvent.
    /// </summary>
    public event Action<GesturePan>? BeganPanEvent, RecognizingPanEvent, EndedPanEvent;
    /// <summary>Raised for a drag with one finger that has moved by half a centimetre.</summary>
    public event Action<GesturePan>? BeganSlidePanEvent, RecognizingSlidePanEvent, EndedSlidePanEvent;
    /// <summary>Raised for a drag with one finger that was first held still for half a second.</summary>
    public event Action<GestureWaitPan>? BeganWaitPanEvent, RecognizingWaitPanEvent, EndedWaitPanEvent;
    public event Action<GesturePan>? BeganDoublePanEvent, RecognizingDoublePanEvent, EndedDoublePanEvent;
    /// <summary>
    /// Raised for two fingers held for 0.3 seconds while their centre wanders by less than half a
    /// centimetre.
    /// </summary>
    public event Action<GestureWaitPan>? BeganWaitDoublePanEvent, RecognizingWaitDoublePanEvent, EndedWaitDoublePanEvent;
    /// <summary>
    /// A pinch has no event for its beginning. If the fingers lift right after passing the
    /// threshold of 0.1 cm, EndedPinchEvent comes alone.
    /// </summary>
    public event Action<GesturePinch>? RecognizingPinchEvent, EndedPinchEvent;
    public event Action<GestureTap>? RecognizedTapEvent;
    public event Action<GestureSwipe>? RecognizedSwipeEvent;
    public event Action<GestureRotate>? RecognizedRotateEvent;

    /// <inheritdoc cref="Touches.SetGUIOver"/>
    public bool SetGUIOver(bool ignore) => IsInitialized() && touch_.SetGUIOver(ignore);

    protected override bool SetupPhase() => AddSetup(CreateGestures) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => touch_.Process());

    // Without its gestures the hub calls no listener again.
    protected override void Shutdown() => touch_.Term();

    bool CreateGestures()
    {
        // The first number is a travel to reach for a GesturePan, but for a GestureWaitPan a drift
        // that must not be reached during the wait.
        GesturePan pan = new(0, 1, 1), slide = new(0.5f, 1, 1), double_pan = new(0, 2, 2);
        GestureWaitPan wait = new(0.3f, 1, 1, 0.5f), wait_double = new(0.5f, 2, 2, 0.3f);
        GesturePinch pinch = new(0.1f);
        GestureTap tap = new(1, 0.3f, 0.5f);
        GestureSwipe swipe = new(1, 1, 1, 0.3f);
        GestureRotate rotate = new(0);

        // The handlers read the event when they run, so listeners may come and go after setup.
        pan.BeganEvent += gesture => BeganPanEvent?.Invoke(gesture);
        pan.RecognizingEvent += gesture => RecognizingPanEvent?.Invoke(gesture);
        pan.EndedEvent += gesture => EndedPanEvent?.Invoke(gesture);
        slide.BeganEvent += gesture => BeganSlidePanEvent?.Invoke(gesture);
        slide.RecognizingEvent += gesture => RecognizingSlidePanEvent?.Invoke(gesture);
        slide.EndedEvent += gesture => EndedSlidePanEvent?.Invoke(gesture);
        wait.BeganEvent += gesture => BeganWaitPanEvent?.Invoke(gesture);
        wait.RecognizingEvent += gesture => RecognizingWaitPanEvent?.Invoke(gesture);
        wait.EndedEvent += gesture => EndedWaitPanEvent?.Invoke(gesture);
        double_pan.BeganEvent += gesture => BeganDoublePanEvent?.Invoke(gesture);
        double_pan.RecognizingEvent += gesture => RecognizingDoublePanEvent?.Invoke(gesture);
        double_pan.EndedEvent += gesture => EndedDoublePanEvent?.Invoke(gesture);
        wait_double.BeganEvent += gesture => BeganWaitDoublePanEvent?.Invoke(gesture);
        wait_double.RecognizingEvent += gesture => RecognizingWaitDoublePanEvent?.Invoke(gesture);
        wait_double.EndedEvent += gesture => EndedWaitDoublePanEvent?.Invoke(gesture);
        pinch.RecognizingEvent += gesture => RecognizingPinchEvent?.Invoke(gesture);
        pinch.EndedEvent += gesture => EndedPinchEvent?.Invoke(gesture);
        tap.RecognizedEvent += gesture => RecognizedTapEvent?.Invoke(gesture);
        swipe.RecognizedEvent += gesture => RecognizedSwipeEvent?.Invoke(gesture);
        rotate.RecognizedEvent += gesture => RecognizedRotateEvent?.Invoke(gesture);

        // Manager calls them in this order, so at a tap EndedPanEvent comes before
        // RecognizedTapEvent.
        Gesture[] in_order = [pan, slide, wait, double_pan, wait_double, pinch, tap, swipe, rotate];
        // AddGesture asserts that Init has run, so Init comes first. With a capacity of 2, only
        // the touch ids 0 and 1 are followed.
        return touch_.Init(2) && Array.TrueForAll(in_order, touch_.AddGesture);
    }
}
