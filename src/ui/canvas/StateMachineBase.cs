using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Reports the states of the animator on its node, on all layers. Several owners may listen, so add with += and remove with -=.</summary>
public class StateMachineBase : Behaviour
{
    public StateNotice? on_state_enter_, on_state_exit_, on_state_update_;
    public MachineNotice? on_machine_enter_, on_machine_exit_;

    IReadOnlyList<PlayedLayer>? layers_;

    /// <summary>Listens to the animator's layers; call it again after giving the animator another controller.</summary>
    public void Attach()
    {
        if (!TryGet<Animator>(out var animator) || animator.Layers == layers_) return;
        layers_ = animator.Layers;
        foreach (var played in layers_)
        {
            played.StateEntered += (sender, state, layer) => on_state_enter_?.Invoke(sender, state, layer);
            played.StateUpdated += (sender, state, layer) => on_state_update_?.Invoke(sender, state, layer);
            played.StateLeft += (sender, state, layer) => on_state_exit_?.Invoke(sender, state, layer);
            played.MachineEntered += (sender, layer) => on_machine_enter_?.Invoke(sender, layer);
            played.MachineLeft += (sender, layer) => on_machine_exit_?.Invoke(sender, layer);
        }
    }

    protected override void OnEnabled() => Attach();

    protected override void OnDestroyed()
    {
        on_state_enter_ = on_state_exit_ = on_state_update_ = null;
        on_machine_enter_ = on_machine_exit_ = null;
    }
}
