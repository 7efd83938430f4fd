using Zarvo.Engine;

namespace hid.touch;

/// <summary>One finger as the gestures see it. Positions are screen pixels from the bottom left.</summary>
public sealed class Touch(int id)
{
    bool _ignore;

    public int touch_id { get; } = id;
    /// <summary>Ended while no finger is down; never Canceled.</summary>
    public TouchPhase phase { get; internal set; } = TouchPhase.Ended;
    public int tap_count { get; private set; }
    public Vec2 position { get; private set; }
    public Vec2 start_position { get; private set; }
    public Vec2 delta_position { get; private set; }
    public float delta_time { get; private set; }
    /// <summary>One of the two fingers that the mouse wheel makes.</summary>
    public bool from_wheel { get; private set; }

    internal bool _ignoreGUIOver { get; set; } = true;

    /// <summary>Takes over the engine's touch. If it began on a widget, only its end is accepted.</summary>
    public bool Process(in Zarvo.Engine.Touch touch)
    {
        Morsk.Assert(touch.Id == touch_id, "Invalid variables");
        var ends = touch.Phase is TouchPhase.Ended or TouchPhase.Canceled;
        if (touch.Phase == TouchPhase.Began) _ignore = _ignoreGUIOver && Pointer.IsOver(touch_id);
        else if (ends) _ignore = false;
        if (_ignore) return false;

        tap_count = touch.TapCount;
        position = touch.Position;
        from_wheel = touch.FromWheel;
        delta_position = touch.Delta;
        delta_time = touch.SinceChange;
        if (touch.Phase == TouchPhase.Began) start_position = position;
        phase = ends ? TouchPhase.Ended : touch.Phase;
        return true;
    }
}
