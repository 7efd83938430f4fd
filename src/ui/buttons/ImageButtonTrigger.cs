/*
 * Adapts an ImageButton, which is handed in rather than found on a node, to the manager's
 * interface. Initialize registers it, OnButtonExecute reports a tap, and the manager answers
 * through InvokeClickEvent if it accepts the tap. Destroy ends the registration.
 */
using com.gui;
using com.hud.component;

namespace com.hud;

/// <summary>Makes an <see cref="ImageButton"/> take part in the tap lock.</summary>
public class ImageButtonTrigger : IButtonTrigger
{
    ImageButton? _imageButton;

    public event ButtonClickEventHandler? ButtonClickEvent;

    public int Id { get; set; }
    public bool PreviousEnabled { get; set; }
    public bool IsInitialized { get; set; }
    public bool Controlling { get; set; }

    public void Initialize(ImageButton? imageButton)
    {
        _imageButton = imageButton;
        if (imageButton == null) UiLog.Error("ImageButtonTrigger has no button");
        else if (!kernel.SceneManager.AddHUDButton(this)) UiLog.Error("Failed to register");
    }

    public bool IsEnabled(out bool enabled)
    {
        enabled = false;
        return IsInitialized && _imageButton!.IsEnabled(out enabled);
    }

    public bool SetEnabled(bool enabled)
    {
        // The old state is read before the change, since the manager restores from it.
        if (!IsEnabled(out var previous)) return false;
        PreviousEnabled = previous;
        return _imageButton!.SetEnabled(enabled);
    }

    public bool InvokeClickEvent()
    {
        // The result reports only the registration, so the manager counts the action as started
        // unless it throws.
        if (IsInitialized) _imageButton!.ExecuteEvent();
        return IsInitialized;
    }

    public void OnButtonExecute()
    {
        if (IsInitialized) ButtonClickEvent?.Invoke(this);
    }

    public void Destroy()
    {
        // The manager resets Id on removal, so a second Destroy does not try to remove it again.
        if (Id != ButtonManager.kNoneId && !kernel.SceneManager.RemoveHUDButton(this)) UiLog.Error("Failed to register");
        _imageButton = null;
        IsInitialized = false;
    }
}
