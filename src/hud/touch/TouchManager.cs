namespace hid.touch;

/// <summary>Feeds the touches of each frame to its gestures. No gesture claims a finger: all see the same ones.</summary>
public sealed class Manager
{
    readonly List<Gesture> _gestures = [];
    Touches? _touches;

    public bool Init(int touch_capacity) => (_touches ??= new()).Init(touch_capacity);

    /// <summary>Drops the gestures without ending them; that is up to those who made them.</summary>
    public void Term()
    {
        _gestures.Clear();
        _touches?.Term();
        _touches = null;
    }

    /// <summary>All gestures hear of the touches before any takes its timed step.</summary>
    public void Process()
    {
        if (_touches is not { } touches) return;
        touches.Process();
        // By index: a listener may end the manager.
        for (var i = 0; i < _gestures.Count && touches.active_touches.Count > 0; i++) _gestures[i].DoRecognizer(touches.active_touches);
        for (var i = 0; i < _gestures.Count; i++) _gestures[i].Process();
    }

    /// <inheritdoc cref="Touches.SetGUIOver"/>
    public bool SetGUIOver(bool is_ignore)
    {
        Morsk.Assert(_touches != null, "Not initialized");
        return _touches.SetGUIOver(is_ignore);
    }

    public bool AddGesture(Gesture? gesture)
    {
        Morsk.Assert(_touches != null, "Not initialized");
        Morsk.Assert(gesture != null, "Invalid variables");
        gesture.Init();
        _gestures.Add(gesture);
        return true;
    }

    public void RemAllGesture()
    {
        foreach (var gesture in _gestures) gesture.Term();
        _gestures.Clear();
    }
}
