/*
 * Finds the transition for the current state and the type of an event, runs its actions, and then
 * enters its next state. A subclass fills the table with AddTransition and names the start with
 * SetFirstState before the first Update. Transitions on the same type of event share one Event
 * object, through which Update hands the parameter to the actions.
 */
using multiplay.debug;
using multiplay.matchmake.replication.network.message;

namespace multiplay.matchmake.replication.network;

/// <summary>The strict state machine of a relay session: an event that the current state does not expect throws.</summary>
public abstract class Fsm
{
    public const int kInvalidState = -1;

    readonly SortedDictionary<int, Event> events_ = [];
    readonly HashSet<int> states_ = [];
    readonly List<Transition> transitions_ = [];
    int first_state_ = kInvalidState, next_state_ = kInvalidState;

    public delegate bool OnCondition(object? context);
    public delegate bool OnAction(object? context, Event ev);

    public int current_state { get; private set; } = kInvalidState;

    public abstract bool SendMessage(Message message);

    /// <summary>Forgets all states, events and transitions.</summary>
    public virtual void Setup()
    {
        // The first state is forgotten too, so it and the transitions have to be given again
        // before the next Update.
        first_state_ = current_state = next_state_ = kInvalidState;
        events_.Clear();
        states_.Clear();
        transitions_.Clear();
    }

    public void AddState(int state) => states_.Add(state);
    /// <summary>
    /// Returns the event already known for this type, so that its transitions see the same
    /// parameter.
    /// </summary>
    public Event AddEvent(int event_type) => events_.GetValueOrDefault(event_type) ?? (events_[event_type] = new(event_type));

    public Transition AddTransition(int state, int event_type, int next_state, OnAction? action = null, object? context = null)
    {
        // Both ends are registered here, so a caller needs no AddState for the states that its
        // transitions name.
        AddState(state);
        AddState(next_state);
        var transition = new Transition(state, AddEvent(event_type), next_state);
        if (action != null) transition.RegisterAction(action, context);
        transitions_.Add(transition);
        // Handed back so that the caller can register conditions or further actions on it.
        return transition;
    }

    public void SetFirstState(int state) => first_state_ = state;
    public void SetNextState(int state) => next_state_ = state;
    public int GetNextState() => next_state_;
    public bool IsFirstTime() => current_state == kInvalidState;
    public bool IsValidState(int state) => states_.Contains(state);
    public bool IsValidEvent(int event_type) => events_.ContainsKey(event_type);

    public void SetCurrState(int state)
    {
        // Zero is not accepted as a state. kInvalidState is, and it makes the next Update begin at
        // the first state again.
        Debug.Assert(state != 0);
        current_state = state;
    }

    public Transition? GetTransition(int state, int event_type)
    {
        Debug.Assert(IsValidState(state) && IsValidEvent(event_type), $"no state {state} or no event {event_type}");
        // Null when state and event are both known but not as a pair. If a pair was added twice,
        // the earlier transition is the one found.
        return transitions_.Find(transition => transition.current_state == state && transition.ev.type == event_type);
    }

    /// <summary>Handles an event. False, with the state unchanged, when an action refuses it.</summary>
    public bool Update(int event_type, object? param)
    {
        // There is no separate start: the first event puts the machine into its first state, where
        // it stays even if an action then refuses that event.
        if (IsFirstTime()) current_state = first_state_;
        var transition = GetTransition(current_state, event_type);
        Debug.Assert(transition != null, $"Failed to GetTransition(): current = {current_state} / event = {event_type}");
        // Has to be stored before the actions run, because they read it from the event. It stays
        // there until the next event of this type replaces it.
        transition.ev.param = param;
        Debug.Assert(transition.ApplyConditions());
        // Set before the actions, so that one of them can read the target with GetNextState or
        // change it with SetNextState. In a transition from 5 to 8, an action that sets 5 keeps
        // the machine in 5.
        next_state_ = transition.next_state;
        if (!transition.RunActions()) return false;
        SetCurrState(next_state_);
        next_state_ = kInvalidState;
        return true;
    }

    /// <summary>A type of event, with the parameter of the latest event of this type.</summary>
    public sealed class Event(int type)
    {
        public int type { get; } = type;
        public object? param { get; set; }
    }

    /// <summary>What an event does in one state.</summary>
    public sealed class Transition(int current_state, Event ev, int next_state)
    {
        readonly List<(OnCondition condition, object? context)> conditions_ = [];
        readonly List<(OnAction action, object? context)> actions_ = [];

        public int current_state { get; } = current_state;
        public Event ev { get; } = ev;
        public int next_state { get; } = next_state;

        public void RegisterCondition(OnCondition condition, object? context) => conditions_.Add((condition, context));
        public void RegisterAction(OnAction action, object? context) => actions_.Add((action, context));
        /// <summary>
        /// Stops at the first condition that fails. Without conditions the result is true, as for a
        /// transition on which only AddTransition was used.
        /// </summary>
        public bool ApplyConditions() => conditions_.TrueForAll(entry => entry.condition(entry.context));

        /// <summary>Runs every action, even after one has refused.</summary>
        public bool RunActions() => actions_.Aggregate(true, (all, entry) => entry.action(entry.context, ev) && all);
    }
}
