namespace Zarvo.Engine;

/// <summary>
/// Plays the states of a controller on the nodes below. No callback is ever raised inside <see cref="Trigger(string)"/> or
/// <see cref="Play(string, int)"/>: they come in phase 6, and every screen waits for them.
/// </summary>
public sealed class Animator : Behaviour
{
    public AnimatorController? Controller { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float Speed { get; set; } = 1;

    /// <summary>False before the first activation.</summary>
    public bool IsReady => throw new NotImplementedException();

    /// <summary>One for each layer of the controller, from the moment it is set.</summary>
    public IReadOnlyList<PlayedLayer> Layers => throw new NotImplementedException();
    /// <summary>−1 for an unknown name.</summary>
    public int LayerOf(string name) => throw new NotImplementedException();

    /// <summary>Waits in each layer that knows it; each layer takes one per evaluation, oldest first.</summary>
    public void Trigger(string name) => Trigger(Hash(name));
    public void Trigger(int hash) => throw new NotImplementedException();
    public void ResetTrigger(string name) => throw new NotImplementedException();

    /// <summary>Starts another state from 0 and leaves the current one alone, even when finished.</summary>
    public void Play(string state, int layer = 0) => throw new NotImplementedException();
    /// <summary>Always sets the normalised time.</summary>
    public void Play(string state, int layer, float time) => throw new NotImplementedException();

    /// <summary>While triggers wait, the state to which the last of them leads.</summary>
    public StateInfo State(int layer = 0) => throw new NotImplementedException();
    public bool Has(string state, int layer = 0) => throw new NotImplementedException();

    /// <summary>Back to the authored values, the start states and empty queues.</summary>
    public void Reset() => throw new NotImplementedException();

    /// <summary>One stable function for triggers, states and paths.</summary>
    public static int Hash(string text) => throw new NotImplementedException();
}

public delegate void StateNotice(Animator animator, StateInfo state, int layer);
public delegate void MachineNotice(Animator animator, int layer);

/// <summary>One layer of one animator, and what it reports.</summary>
public sealed class PlayedLayer
{
    internal PlayedLayer() { }

    public event StateNotice? StateEntered;
    public event StateNotice? StateUpdated;
    public event StateNotice? StateLeft;
    public event MachineNotice? MachineEntered;
    public event MachineNotice? MachineLeft;
}
