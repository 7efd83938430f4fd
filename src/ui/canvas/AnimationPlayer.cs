using com.gui;
using kx.frontend.gui;
using Zarvo.Engine;

namespace com.outgame.gui;

/// <summary>Sets a trigger of an animator and calls back when the animator leaves the state of the same name.</summary>
public class AnimationPlayer : Component
{
    readonly Dictionary<int, Action?> _on_completed_action_table = [];
    Animator? _animator;
    StateMachineBase? _animator_state_machine;

    /// <summary>False when an animator is bound already.</summary>
    public bool SetAnimator(Animator? animator)
    {
        if (_animator_state_machine != null) return false;
        _animator = animator;
        if (animator == null) return UiLog.Fail("animator is null.");
        if (!animator.TryGet(out _animator_state_machine)) return FailWithoutStateMachine(animator);
        _animator_state_machine.on_state_exit_ += OnStateExit;
        return true;
    }

    /// <param name="on_completed">Replaces an action that still waits for the same state.</param>
    public void Play(string trigger_name, Action? on_completed = null)
    {
        if (_animator == null) UiLog.Error("_animator is null.");
        else if (_animator_state_machine == null) FailWithoutStateMachine(_animator);
        else
        {
            _animator.Enabled = true;
            _animator.Trigger(trigger_name);
            _on_completed_action_table[Animator.Hash(trigger_name)] = on_completed;
        }
    }

    /// <summary>Sets what the clip event "EventArgumentVoid" calls.</summary>
    public void SetAnimationEventVoid(Action? animation_event)
    {
        if (_animator == null) UiLog.Error("_animator is null.");
        else if (_animator.TryGet<AnimationEventBase>(out var events)) events.event_void_ = animation_event;
        else UiLog.Error($"animation_event_base not attached. object name : {_animator.Node.Name}");
    }

    public void Destroy() => Term();

    protected override void Term()
    {
        if (_animator.Exists()) _animator.Enabled = false;
        _animator_state_machine?.on_state_exit_ -= OnStateExit;
        _animator = null;
        _animator_state_machine = null;
        _on_completed_action_table.Clear();
    }

    // Removed first, so that the action may play the same state again.
    void OnStateExit(Animator animator, StateInfo state, int layer)
    {
        if (_on_completed_action_table.Remove(state.Hash, out var on_completed)) on_completed?.Invoke();
    }

    static bool FailWithoutStateMachine(Animator animator) =>
        UiLog.Fail($"_animator_state_machine not attached. object name : {animator.Node.Name}");
}
