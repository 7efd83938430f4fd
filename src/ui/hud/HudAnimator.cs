/*
 * Plays triggers on an engine animator and runs a stored action when a state is left. Initialize
 * gets the state machine through the animator and subscribes OnStateExit to it; each exit then
 * looks for its action in a table keyed by state name and layer. Listeners can be added only after
 * Initialize. Term unsubscribes and empties the table, after which Initialize can be called again.
 */
using com.gui;
using kx.frontend.gui;
using Engine = Zarvo.Engine;

namespace com.hud.component;

/// <summary>An animator with one action for the end of each state.</summary>
public class Animator() : Component(ComponentType.Animator)
{
    public const int kDefaultLayerIndex = 0;

    readonly OrderedDictionary<(string State, int Layer), Action> exit_state_event_store_ = [];
    StateMachineBase? state_machine_;

    public Engine.Animator? animator { get; private set; }

    public bool Initialize(Engine.Animator? animator)
    {
        if (this.animator != null || animator == null) return false;
        if (!animator.TryGet(out state_machine_)) return UiLog.Fail($"state machine not found (on {animator.Node.Path})");
        this.animator = animator;
        return AttachEvent();
    }

    public bool PlayAnimation(string? trigger)
    {
        if (animator == null || string.IsNullOrEmpty(trigger)) return false;
        animator.Trigger(trigger);
        return true;
    }

    /// <param name="state">"Normal" or "Base Layer.Normal".</param>
    public bool IsState(string? state) => animator != null && !string.IsNullOrEmpty(state) && animator.State().Is(state);

    public bool AttachEvent()
    {
        // Detaching first keeps a repeated call from subscribing twice, which would run the
        // listener twice per exit.
        DetachEvent();
        state_machine_?.on_state_exit_ += OnStateExit;
        return state_machine_ != null;
    }

    public void DetachEvent() => state_machine_?.on_state_exit_ -= OnStateExit;

    public bool AddExitStateEventListener(string? state_name, Action? listener) =>
        AddExitStateEventListener(state_name, kDefaultLayerIndex, listener);

    /// <summary>False when this state has a listener on this layer already.</summary>
    public bool AddExitStateEventListener(string? state_name, int layer_index, Action? listener) =>
        animator != null && listener != null && !string.IsNullOrEmpty(state_name)
        && exit_state_event_store_.TryAdd((state_name, layer_index), listener);

    public bool RemoveExitStateEventListener(string state_name, int layer_index = kDefaultLayerIndex) =>
        exit_state_event_store_.Remove((state_name, layer_index));

    public override void Term()
    {
        DetachEvent();
        exit_state_event_store_.Clear();
        animator = null;
        state_machine_ = null;
    }

    void OnStateExit(Engine.Animator sender, Engine.StateInfo left, int layer)
    {
        // Goes in the order of adding and stops at the first match: with "Normal" and "Base
        // Layer.Normal" both stored for layer 0, only the earlier one runs. Returning right after
        // the call also lets a listener add or remove entries, which would otherwise break the
        // running enumeration.
        foreach (var (key, listener) in exit_state_event_store_)
        {
            if (key.Layer != layer || !left.Is(key.State)) continue;
            listener();
            return;
        }
    }
}
