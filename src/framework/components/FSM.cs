/*
 * Keeps a table of transitions, each from a state and an event number to a next state, and moves
 * the current state through it. Init creates the table, AddTransition fills it, and SetFirstState
 * picks where the first event starts; this must come after Init, which resets the states. Update
 * guards against nested calls and hands the event to Take, which finds the transition, asks its
 * conditions, runs its actions and only then changes the state. Conditions and actions report
 * through their bool results, and actions read the event's parameter from the shared Event object.
 * TermFSM drops the table, after which Init may be called again.
 */
namespace kx.gameplay;

/// <summary>
/// A state machine over integers. While it handles an event, one more can wait; that one is handled in the new state,
/// right after the next transition that succeeds. Conditions and actions all run, even after one has said no.
/// </summary>
public class FSM
{
    public const int kInvalidEvent = -1;
    public readonly int kInvalidState = -1;

    int first_state_ = -1, current_state_ = -1, next_state_ = -1;
    SortedDictionary<int, Event>? events_;
    /// <summary>
    /// Holds both ends of each transition, so a state that is only ever a target is valid too.
    /// </summary>
    HashSet<int>? states_;
    List<Transition>? transitions_;
    SecurityLevels security_level_ = SecurityLevels.High;
    bool playing_update_;
    /// <summary>
    /// kInvalidEvent marks the slot as empty, so an event numbered −1 cannot wait here.
    /// </summary>
    int event_queue_ = kInvalidEvent;
    object? event_param_queue_;

    /// <summary>How a missing transition is reported: not at all, or as a fatal line.</summary>
    public enum SecurityLevels { Low, High }

    public delegate bool OnCondition(object? context);
    public delegate bool OnAction(object? context, Event ev);

    /// <summary>The present state; −1 until the first event that finds a transition table.</summary>
    public int current_state => current_state_;
    public IReadOnlyDictionary<int, Event>? events => events_;
    public IReadOnlySet<int>? states => states_;
    public IReadOnlyList<Transition>? transitions => transitions_;

    public bool Init()
    {
        Morsk.Assert(events_ == null && states_ == null && transitions_ == null, "Do already initialized");
        first_state_ = current_state_ = next_state_ = kInvalidState;
        events_ = [];
        states_ = [];
        transitions_ = [];
        return true;
    }

    public void TermFSM()
    {
        foreach (var ev in events_?.Values ?? Enumerable.Empty<Event>()) ev.Term();
        foreach (var transition in transitions_ ?? []) transition.Term();
        events_ = null;
        states_ = null;
        transitions_ = null;
    }

    public void SetSecurityLevel(SecurityLevels level) => security_level_ = level;

    /// <summary>Of several transitions for the same state and event, the first one added wins.</summary>
    public Transition? AddTransition(int state, int event_type, int next_state)
    {
        // Init and TermFSM set and clear the three collections together, so null here means that
        // the machine is not initialized.
        if (events_ == null || states_ == null || transitions_ == null) return null;
        states_.Add(state);
        states_.Add(next_state);
        if (!events_.TryGetValue(event_type, out var ev))
        {
            ev = new(event_type);
            events_.Add(event_type, ev);
        }
        var transition = new Transition { current_state = state };
        transition.Init();
        transition.SetNextState(next_state);
        transition.SetEvent(ev);
        transitions_.Add(transition);
        return transition;
    }

    public Transition? AddTransition(int state, int event_type, int next_State, OnAction? action, object? context)
    {
        var transition = AddTransition(state, event_type, next_State);
        if (action != null) transition?.RegisterAction(action, context);
        return transition;
    }

    /// <summary>
    /// Takes effect only while the current state is −1, because Take copies it over at the next
    /// known event.
    /// </summary>
    public void SetFirstState(int first_state) => first_state_ = first_state;

    /// <summary>Changes the state without running an action.</summary>
    public void SetCurrentState(int state) => current_state_ = state;

    /// <summary>
    /// Clears the first state as well, so SetFirstState or SetCurrentState has to follow before
    /// events find their transitions again.
    /// </summary>
    public void ResetState() => first_state_ = current_state_ = kInvalidState;

    public bool Update(int event_type) => Update(event_type, null);

    /// <summary>True only when a transition was taken.</summary>
    public bool Update(int event_type, object? event_param)
    {
        // Reached when a condition or an action calls Update. The caller gets false even though
        // the event may have been stored. Example: with 1 –10→ 2 and 2 –11→ 3, an action of event
        // 10 sends 11; that call returns false, the state becomes 2, then 11 is taken and the
        // state is 3 when the outer call returns true.
        if (playing_update_)
        {
            if (event_queue_ == kInvalidEvent)
            {
                event_queue_ = event_type;
                event_param_queue_ = event_param;
            }
            else
            {
                kx.Log.Fatal("do already update event");
            }
            return false;
        }

        playing_update_ = true;
        try
        {
            if (!Take(event_type, event_param)) return false;
        }
        finally
        {
            // Cleared even when a callback throws; otherwise each later event would only be queued
            // or dropped.
            playing_update_ = false;
        }

        if (event_queue_ != kInvalidEvent)
        {
            var queued = event_queue_;
            var param = event_param_queue_;
            // Emptied before the nested call, so that an action of the queued event can queue
            // another one. The result of that call does not change the one returned here.
            event_queue_ = kInvalidEvent;
            event_param_queue_ = null;
            Update(queued, param);
        }
        return true;
    }

    public Transition? GetTransition(int state, int event_type)
    {
        if (!IsValidState(state) || !IsValidEvent(event_type)) return null;
        // Scans in order of addition, which is what lets the first of several equal transitions
        // win.
        foreach (var transition in transitions_!)
            if (transition.current_state == state && transition.GetEvent()!.type == event_type) return transition;
        return null;
    }

    public bool IsValidState(int state) => states_?.Contains(state) ?? false;

    public bool IsValidEvent(int event_type) => events_?.ContainsKey(event_type) ?? false;

    bool Take(int event_type, object? event_param)
    {
        if (!IsValidEvent(event_type))
        {
            Morsk.ErrorLog($"Invalid event = {event_type}", true);
            return false;
        }
        if (current_state_ == kInvalidState) current_state_ = first_state_;
        if (GetTransition(current_state_, event_type) is not { } transition)
        {
            if (security_level_ == SecurityLevels.High)
                kx.Log.Fatal($"Not found transition: current_state = {current_state_} / event type = {event_type}");
            return false;
        }

        // Set before the conditions run, and kept afterwards, also when the transition is refused.
        transition.GetEvent()!.param = event_param;
        if (!transition.ApplyConditions())
        {
            Morsk.ErrorLog($"Not apply conditions: current_state = {current_state_} / event type = {event_type}", true);
            return false;
        }
        // Read before the actions, so an action that calls SetNextState on this transition changes
        // only later runs. A state set by SetCurrentState inside an action is overwritten below if
        // all actions succeed.
        next_state_ = transition.next_state;
        // When an action returns false the state stays as it was, but the effects of the actions
        // that ran remain.
        if (!transition.RunActions()) return false;
        current_state_ = next_state_;
        next_state_ = kInvalidState;
        return true;
    }

    /// <summary>One object for each event number, shared by all its transitions.</summary>
    public class Event(int type)
    {
        public int type { get; } = type;

        /// <summary>The parameter of the latest event with this number.</summary>
        public object? param { get; set; }

        public void Term() => param = null;
    }

    public class Transition
    {
        Event? event_;
        List<TCallbackFunction>? conditions_, actions_;

        public int current_state { get; set; } = -1;
        public int next_state { get; set; } = -1;

        /// <summary>
        /// Each entry fills either condition or action, depending on the list it goes into.
        /// </summary>
        public struct TCallbackFunction
        {
            public OnCondition? condition;
            public OnAction? action;
            public object? context;
        }

        public bool Init()
        {
            Morsk.Assert(conditions_ == null && actions_ == null, "do already initialized");
            conditions_ = [];
            actions_ = [];
            return true;
        }

        public void Term() => conditions_ = actions_ = null;

        public void RegisterCondition(OnCondition condition, object? context) =>
            conditions_?.Add(new() { condition = condition, context = context });

        public void RegisterAction(OnAction action, object? context) =>
            actions_?.Add(new() { action = action, context = context });

        public void SetEvent(Event ev) => event_ = ev;
        public Event? GetEvent() => event_;
        public void SetNextState(int state) => next_state = state;
        public int GetNextState() => next_state;
        public int GetCurrState() => current_state;
        public IReadOnlyList<TCallbackFunction>? GetActions() => actions_;
        public IReadOnlyList<TCallbackFunction>? GetConditions() => conditions_;

        public bool ApplyConditions()
        {
            var all = true;
            // The &= operator does not short-circuit, so each condition is called; with none
            // registered the result is true. Registering another condition here from inside one
            // makes the loop throw, as the list changes while it is enumerated.
            foreach (var entry in conditions_ ?? []) all &= entry.condition!(entry.context);
            return all;
        }

        public bool RunActions()
        {
            var all = true;
            foreach (var entry in actions_ ?? []) all &= entry.action!(entry.context, event_!);
            return all;
        }
    }
}
