using com.gui;
using Zarvo.Engine;

namespace com.hud;

/// <summary>Makes the button or toggle on its node take part in the tap lock.</summary>
public abstract class ControlTrigger<TControl> : Behaviour, IButtonTrigger, IPointerUp, IPointerEnter, IPointerExit where TControl : Control
{
    TControl? _control;
    bool _isPressed;

    public event ButtonClickEventHandler? ButtonClickEvent;

    [NotCopied] public int Id { get; set; }
    [NotCopied] public bool PreviousEnabled { get; set; }
    [NotCopied] public bool IsInitialized { get; set; }
    [NotCopied] public bool Controlling { get; set; }

    public bool IsEnabled(out bool enabled)
    {
        enabled = IsInitialized && _control!.Enabled;
        return IsInitialized;
    }

    public bool SetEnabled(bool enabled)
    {
        if (!IsInitialized) return false;
        if (TryGet<Widget>(out var target)) target.TakesTouches = enabled;
        PreviousEnabled = _control!.Enabled;
        _control.Enabled = enabled;
        return true;
    }

    public bool InvokeClickEvent() => IsInitialized && Invoke(_control!);

    public void OnPointerEnter(PointerEvent e)
    {
        _isPressed = true;
        // Pooled popup frames are created at the start, before the manager is ready.
        if (Id == ButtonManager.kNoneId) Register();
    }

    public void OnPointerExit(PointerEvent e) => _isPressed = false;

    // The lock disables the control, so the click that follows this release does not run its action a second time.
    public void OnPointerUp(PointerEvent e)
    {
        if (IsInitialized && !e.Dragging && _isPressed && _control!.CanBeUsed) ButtonClickEvent?.Invoke(this);
    }

    /// <summary>Runs the control's listeners; false when one of them threw.</summary>
    protected abstract bool Invoke(TControl control);

    protected override void OnCreated()
    {
        if (TryGet(out _control)) Register();
        else UiLog.Error($"{Node.Path} has no {typeof(TControl).Name}");
    }

    protected override void OnDestroyed()
    {
        if (Id != ButtonManager.kNoneId && !kernel.SceneManager.RemoveHUDButton(this)) UiLog.Error("Failed to register");
        IsInitialized = false;
    }

    void Register()
    {
        if (_control != null) kernel.SceneManager.AddHUDButton(this);
    }
}
