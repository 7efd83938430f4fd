namespace com.item;

/// <summary>The sequence that the HUD plays when items are used.</summary>
public sealed class FirstAnimation : HUDAnimation
{
    public event Action? CompletedPlayEvent;

    protected override string? path => "asm/item/common/asm_item_use";

    public bool Initialize()
    {
        if (IsCompletedInitialization()) return false;
        asm_manager_ = kernel.Global.asmmanager;
        return asm_manager_ != null;
    }

    public bool IsCompletedInitialization() => animation_ != null;

    /// <summary>Starts the sequence. If it is still running, it is cut and does not report that end.</summary>
    public bool Play()
    {
        if (!IsCompletedInitialization()) return false;
        Stop();
        if (!RequestPlayer()) return false;
        player_.CompletedPlayEvent += OnCompletedPlay;
        return true;
    }

    /// <summary>Stops the sequence. False when it is not playing.</summary>
    public bool Stop()
    {
        if (player_ == null) return false;
        player_.CompletedPlayEvent -= OnCompletedPlay;
        DisposePlayer();
        return true;
    }

    void OnCompletedPlay(asm.Player player) => CompletedPlayEvent?.Invoke();
}
