/*
 * Passes the animator's state changes and clip events on to listeners. AttachEvents subscribes the
 * InternalOn… handlers to the StateMachineBase; an enter or exit then runs the normal-state action
 * if it matches, and after that the listeners of the matching StateEvent. Listeners are kept by
 * state name and layer, but notices are matched by the hash of the full name, such as "Base
 * Layer.ui_in". Clip events go through the AnimationEventBase instead, with one function for each
 * kind.
 */
using Zarvo.Engine;

namespace kx.frontend.gui;

public partial class RootCanvasBase
{
    /// <summary>The layer on which canvases play in and out, as the prefix of a state's full name.</summary>
    public const string BaseLayer = "Base Layer.";

    public Action? on_normal_state_enter_, on_normal_state_exit_, on_state_machine_exit_;

    readonly List<StateEvent> state_event_ = [];
    StateMachineBase? state_machine_event_;
    AnimationEventBase? animation_event_;

    /// <summary>
    /// Put straight before normal_state_name, so it has to end with the dot: "Base Layer." and
    /// "idle" are hashed as "Base Layer.idle".
    /// </summary>
    public string target_layer_name { private get; set; } = BaseLayer;
    public string normal_state_name { private get; set; } = "";

    /// <summary>Whether the first animator is in this state on its first layer.</summary>
    public bool IsState(string state, string layer = BaseLayer) => GetAnimator(0)?.State().FullHash == Animator.Hash(layer + state);

    public bool AddStateEnterEvent(string state_name, Action? callback, string layer_name = BaseLayer) =>
        Change(state_name, callback, layer_name, isAdding: true, entry => entry.enter_handler_ += callback);

    public bool RemoveStateEnterEvent(string state_name, Action? callback, string layer_name = BaseLayer) =>
        Change(state_name, callback, layer_name, isAdding: false, entry => entry.enter_handler_ -= callback);

    public bool AddStateExitEvent(string state_name, Action? callback, string layer_name = BaseLayer) =>
        Change(state_name, callback, layer_name, isAdding: true, entry => entry.exit_handler_ += callback);

    public bool RemoveStateExitEvent(string state_name, Action? callback, string layer_name = BaseLayer) =>
        Change(state_name, callback, layer_name, isAdding: false, entry => entry.exit_handler_ -= callback);

    // Each is false without a function or without an AnimationEventBase on the root.
    public virtual bool SetAnimationEvent(Action? function) => Store(function, events => events.event_void_ = function);
    public virtual bool SetAnimationEventInt(Action<int>? function) => Store(function, events => events.event_int_ = function);
    public virtual bool SetAnimationEventFloat(Action<float>? function) => Store(function, events => events.event_float_ = function);
    public virtual bool SetAnimationEventString(Action<string>? function) => Store(function, events => events.event_string_ = function);

    public virtual bool SetAnimationEventAnimationEvent(Action<ClipEvent>? function) =>
        Store(function, events => events.event_animation_event_ = function);

    public virtual bool SetAnimationEventAnimationGameObject(Action<Node?>? function) =>
        Store(function, events => events.event_game_object_ = function);

    protected virtual void InternalOnStateEnter(Animator animator, StateInfo state, int layer)
    {
        if (IsNormal(state)) on_normal_state_enter_?.Invoke();
        EventOf(state)?.DoEnter();
    }

    protected virtual void InternalOnStateExit(Animator animator, StateInfo state, int layer)
    {
        if (IsNormal(state)) on_normal_state_exit_?.Invoke();
        EventOf(state)?.DoExit();
    }

    protected virtual void InternalOnStateUpdate(Animator animator, StateInfo state, int layer) { }
    protected virtual void InternalOnStateMachineEnter(Animator animator, int layer) { }
    protected virtual void InternalOnStateMachineExit(Animator animator, int layer) => on_state_machine_exit_?.Invoke();

    void AttachEvents()
    {
        // Looked up before the animator check, so clip events can be set even on a root without an
        // animator.
        TryGet(out animation_event_);
        if (!TryGet<Animator>(out _)) return;
        // The lookup inside the assert also fills the field used by the next lines; it is more
        // than a check.
        Morsk.Assert(TryGet(out state_machine_event_), "RootCanvasBase Failed : StateMachineBase can not get.");
        state_machine_event_.on_state_enter_ += InternalOnStateEnter;
        state_machine_event_.on_state_exit_ += InternalOnStateExit;
        state_machine_event_.on_state_update_ += InternalOnStateUpdate;
        state_machine_event_.on_machine_enter_ += InternalOnStateMachineEnter;
        state_machine_event_.on_machine_exit_ += InternalOnStateMachineExit;
    }

    void DetachEvents()
    {
        // The subscriptions to the state machine stay in place, but a late notice finds an empty
        // list and null actions and calls no listener.
        state_event_.Clear();
        on_normal_state_enter_ = on_normal_state_exit_ = on_state_machine_exit_ = null;
        animation_event_?.EventDestroy();
        state_machine_event_ = null;
        animation_event_ = null;
    }

    /// <summary>
    /// An empty name means that no normal state is set, and then neither normal action runs.
    /// </summary>
    bool IsNormal(StateInfo state) => normal_state_name != "" && state.FullHash == Animator.Hash(target_layer_name + normal_state_name);

    StateEvent? EventOf(StateInfo state) => state_event_.Find(entry => entry.FullHash == state.FullHash);

    bool Change(string state_name, Action? callback, string layer_name, bool isAdding, Action<StateEvent> change)
    {
        // && binds tighter than ||, so the count matters only when removing: with no entries at
        // all, a removal ends here with false.
        if (callback == null || string.IsNullOrEmpty(state_name) || !isAdding && state_event_.Count == 0) return false;
        var entry = state_event_.Find(entry => entry.state_name_ == state_name && entry.layer_name_ == layer_name);
        // An entry is made for removals too. If only "ui_in" is known, removing a callback from
        // "ui_out" adds an entry without listeners and returns true, so true does not prove that
        // the callback was registered.
        if (entry == null)
        {
            entry = new(state_name, layer_name);
            state_event_.Add(entry);
        }
        change(entry);
        return true;
    }

    bool Store(Delegate? function, Action<AnimationEventBase> store)
    {
        // Null is refused rather than stored, so a function already set cannot be cleared this
        // way, only replaced.
        if (function == null || animation_event_ == null) return false;
        store(animation_event_);
        return true;
    }

    /// <summary>The listeners of one state on one layer.</summary>
    sealed record StateEvent(string state_name_, string layer_name_)
    {
        public Action? enter_handler_, exit_handler_;

        /// <summary>
        /// Computed once per entry, so a notice costs a comparison of numbers instead of hashing
        /// each name again.
        /// </summary>
        public int FullHash { get; } = Animator.Hash(layer_name_ + state_name_);

        public void DoEnter() => enter_handler_?.Invoke();
        public void DoExit() => exit_handler_?.Invoke();
    }
}
