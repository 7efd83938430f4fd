namespace com.tessarunvald.ui;

/// <summary>Turns a gesture into steps, which the transformer takes in its next update.</summary>
public abstract class GesturePointer : EditorCOM
{
    protected bool enabled { get; private set; }
    protected bool is_pending { get; set; }

    public virtual void SetEnable(bool enabled)
    {
        this.enabled = enabled;
        is_pending = false;
    }

    /// <summary>Whether a step is pending.</summary>
    public bool Begin() => is_pending;

    /// <summary>Drops the pending step, taken or not.</summary>
    public void End() => is_pending = false;

    protected abstract void Subscribe();

    protected sealed override bool SetupPhase() => AddSetup(() =>
    {
        Subscribe();
        return true;
    });
}
