/*
 * Receives clip events in OnClipEvent, matches the event's name to a method and converts its
 * argument to the type that method takes. Most methods pass the argument to an action that other
 * code has assigned, while two switch a node on or off directly. With no action assigned, an event
 * has no effect.
 */
using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Forwards the events of the clips that play on its node. A clip names one of the Event… methods.</summary>
public class AnimationEventBase : Behaviour
{
    /// <summary>
    /// These are plain delegate fields, so assigning one replaces the previous listener; use += to
    /// keep both.
    /// </summary>
    public Action? event_void_;
    public Action<int>? event_int_;
    public Action<float>? event_float_;
    public Action<string>? event_string_;
    public Action<ClipEvent>? event_animation_event_;
    public Action<Node?>? event_game_object_;

    public void EventArgumentVoid() => event_void_?.Invoke();
    public void EventArgumentInt(int arg) => event_int_?.Invoke(arg);
    public void EventArgumentFloat(float arg) => event_float_?.Invoke(arg);
    public void EventArgumentString(string arg) => event_string_?.Invoke(arg);
    public void EventArgumentAnimationEvent(ClipEvent arg) => event_animation_event_?.Invoke(arg);
    public void EventArgumentGameObject(Node? arg) => event_game_object_?.Invoke(arg);

    public void EventGameObjectActive(Node? arg)
    {
        // A path that finds no node ends here without effect.
        if (arg.Exists()) arg.Active = true;
    }

    public void EventGameObjectInactive(Node? arg)
    {
        if (arg.Exists()) arg.Active = false;
    }

    /// <summary>
    /// Drops the listeners, so that this component no longer keeps their owners reachable. It can
    /// be given new ones afterwards.
    /// </summary>
    public void EventDestroy()
    {
        event_void_ = null;
        event_int_ = null;
        event_float_ = null;
        event_string_ = null;
        event_animation_event_ = null;
        event_game_object_ = null;
    }

    protected override void OnClipEvent(ClipEvent e)
    {
        // Names are compared exactly and unknown ones are ignored, so a new Event method needs its
        // own case here.
        switch (e.Name)
        {
            case nameof(EventArgumentVoid): EventArgumentVoid(); break;
            // The cast does not convert between number types: an argument of 2.5f arrives as 0,
            // not 2.
            case nameof(EventArgumentInt): EventArgumentInt(e.Argument as int? ?? 0); break;
            // Likewise, an int argument of 3 arrives as 0, so the clip has to store a float.
            case nameof(EventArgumentFloat): EventArgumentFloat(e.Argument as float? ?? 0); break;
            case nameof(EventArgumentString): EventArgumentString(e.Argument as string ?? ""); break;
            case nameof(EventArgumentAnimationEvent): EventArgumentAnimationEvent(e); break;
            // The listener gets null when the argument is neither a node nor a path that can be
            // found.
            case nameof(EventArgumentGameObject): EventArgumentGameObject(NodeOf(e)); break;
            case nameof(EventGameObjectActive): EventGameObjectActive(NodeOf(e)); break;
            case nameof(EventGameObjectInactive): EventGameObjectInactive(NodeOf(e)); break;
        }
    }

    protected override void OnDestroyed() => EventDestroy();

    // All copies of a template share its clips, so a clip usually names a node by its path.
    Node? NodeOf(ClipEvent e) => e.Argument is string path ? Node.Find(path) : e.Argument as Node;
}
