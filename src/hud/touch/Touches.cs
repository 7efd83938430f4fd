using Zarvo.Engine;

namespace hid.touch;

/// <summary>A fixed table of fingers by id, filled from the engine once a frame.</summary>
public sealed class Touches
{
    Touch[]? _touches;
    bool _activeTouchProcess;

    /// <summary>The fingers accepted in this frame, in the engine's order.</summary>
    public List<Touch> active_touches { get; } = [];

    public bool Init(int touchCapacity)
    {
        Morsk.Assert(touchCapacity >= 1, "Invalid variables");
        Morsk.Assert(_touches == null, "Do already initialized");
        _touches = [.. Enumerable.Range(0, touchCapacity).Select(id => new Touch(id))];
        return true;
    }

    public void Term()
    {
        _touches = null;
        active_touches.Clear();
    }

    public void Process()
    {
        Morsk.Assert(_touches != null, "Not initialized");
        active_touches.Clear();
        var down = Zarvo.Engine.Touches.All;
        for (var i = 0; i < Math.Min(down.Count, _touches.Length); i++)
            if (down[i].Id < _touches.Length && _touches[down[i].Id].Process(down[i])) active_touches.Add(_touches[down[i].Id]);

        // A finger that has gone without a report still ends in every gesture.
        if (down.Count == 0 && _activeTouchProcess)
            foreach (var touch in _touches)
            {
                if (touch.phase == TouchPhase.Ended) continue;
                touch.phase = TouchPhase.Ended;
                active_touches.Add(touch);
            }
        _activeTouchProcess = down.Count > 0;
    }

    /// <summary>Whether touches that begin on a widget are hidden, as they are at first.</summary>
    public bool SetGUIOver(bool is_ignore)
    {
        Morsk.Assert(_touches != null, "Not initialized");
        foreach (var touch in _touches) touch._ignoreGUIOver = is_ignore;
        return true;
    }
}
