using kx.core;
using Zarvo.Engine;

namespace hid.touch;

/// <summary>The base of all gestures. Their thresholds are centimetres on the screen.</summary>
public abstract class Gesture
{
    bool _initialized;

    /// <summary>Recognized and Failed last only to the end of the frame's dispatch.</summary>
    public enum States { Unknown, Began, Recognizing, Recognized, Failed }

    public States state { get; protected set; }

    /// <summary>The fingers that it follows.</summary>
    protected List<Touch> tracking { get; } = [];

    protected static double Now => Time.Now;

    public bool Init()
    {
        Morsk.Assert(!_initialized, "Do already initialized");
        _initialized = true;
        return true;
    }

    public void Term()
    {
        tracking.Clear();
        _initialized = false;
    }

    public void Process() => RecognizerProcess();

    /// <summary>Calls each handler at most once, in the order of the touches from the last to the first.</summary>
    public void DoRecognizer(List<Touch> touches)
    {
        if (state is States.Recognized or States.Failed) return;
        bool began = false, moved = false, ended = false;
        for (var i = touches.Count - 1; i >= 0 && i < touches.Count; i--)
            switch (touches[i].phase)
            {
                case TouchPhase.Began when !began:
                    began = true;
                    OnBeganTouch(touches);
                    break;
                case TouchPhase.Moved when !moved:
                    moved = true;
                    OnMovedTouch(touches);
                    break;
                case TouchPhase.Ended when !ended:
                    ended = true;
                    OnEndedTouch(touches);
                    break;
            }
        ResetState();
    }

    public void ResetState()
    {
        if (state is not (States.Recognized or States.Failed)) return;
        state = States.Unknown;
        tracking.Clear();
    }

    /// <summary>Converts pixels to centimetres.</summary>
    public static float GetScreenPixelsPerCentimeters(float pixels) => pixels / Display.GetCentimetersToPixels(1);

    /// <summary>Runs every frame, with or without touches.</summary>
    protected virtual void RecognizerProcess() { }
    protected virtual void OnBeganTouch(List<Touch> touches) { }
    protected virtual void OnEndedTouch(List<Touch> touches) { }
    protected virtual void OnMovedTouch(List<Touch> touches) { }

    protected static float Centimeters(Vec2 from, Vec2 to) => GetScreenPixelsPerCentimeters(Vec2.Distance(from, to));

    /// <summary>Follows the fingers that land in this frame, until it follows <paramref name="most"/>.</summary>
    protected void TrackBegan(List<Touch> touches, int most)
    {
        foreach (var touch in touches)
            if (touch.phase == TouchPhase.Began && tracking.Count < most && !tracking.Contains(touch)) tracking.Add(touch);
    }

    protected void DropEnded() => tracking.RemoveAll(static touch => touch.phase == TouchPhase.Ended);
}
