namespace com.popup;

/// <summary>
/// A content that plays "ui_ready" and then "ui_in". A subclass overrides <see cref="InternalSetup"/> and calls
/// <see cref="InternalProcess"/> every frame.
/// </summary>
public class ContentBasic : ContentBase
{
    public const string UiReady = "ui_ready", UiIn = "ui_in";

    bool set_in_, set_ready_, on_ready_;

    public void SetReady() => set_ready_ = true;

    /// <summary>Asks for the entrance; false unless "ui_ready" has been played since the last one.</summary>
    public bool SetIn() => set_in_ = on_ready_;

    protected override bool LoadRequest() => InternalLoadRequest();
    protected override bool WaitLoading() => InternalWaitLoading() && InternalSetup();

    protected virtual bool InternalSetup() => false;

    protected virtual void InternalProcess()
    {
        if (animator_ is not { IsReady: true }) return;
        if (set_ready_)
        {
            animator_.Trigger(UiReady);
            set_ready_ = false;
            on_ready_ = true;
        }
        if (!set_in_) return;
        animator_.Trigger(UiIn);
        set_in_ = on_ready_ = false;
    }
}
