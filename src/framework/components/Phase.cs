namespace kx.gameplay;

/// <summary>
/// Runs one step each frame. When a step requests another, that one runs in the same call; to wait, a step requests nothing.
/// </summary>
public class Phase
{
    PhaseCallback? phase_;
    bool loop_process_ = true;

    public delegate void PhaseCallback();

    public void Process()
    {
        while (phase_ is { } step)
        {
            step();
            if (!loop_process_ || phase_ == step) return;
        }
    }

    /// <summary>Sets the next step. Null stops.</summary>
    public void RequestPhase(PhaseCallback? change_phase) => phase_ = change_phase;

    public bool IsPhase(PhaseCallback? phase) => phase_ == phase;

    /// <summary>Whether a requested step runs in the same call, which is the default.</summary>
    public void SetLoopProcess(bool loop_process) => loop_process_ = loop_process;
}
