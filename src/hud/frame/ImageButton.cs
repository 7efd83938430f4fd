using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>A clickable image of the HUD. It takes no click until its owner has called <see cref="SetActive"/>.</summary>
public sealed class ImageButton : Control, IPointerClick, IPointerDown, IPointerUp
{
    StateActivateOptions state_activate_;
    int _id;
    bool _interactable = true, _held;

    [Flags]
    public enum StateActivateOptions { Unknown, In }

    /// <summary>Raised by a click, with the id that the owner has set.</summary>
    public event Action<int>? ClickEvent;

    /// <summary>A finger is on it, and lifting would click.</summary>
    public bool IsPressed => _held && Accepts;

    bool Accepts => _interactable && IsStateActive(StateActivateOptions.In);

    public void SetId(int id) => _id = id;
    public void SetActive() => state_activate_ = StateActivateOptions.In;
    public void SetDeactive() => state_activate_ = StateActivateOptions.Unknown;
    public void SetInteractable(bool interactable) => _interactable = interactable;

    public bool IsStateActive(StateActivateOptions state) => IsRunning && CanBeUsed && (state & state_activate_) != 0;

    public override void RemoveListeners() => ClickEvent = null;

    public void OnPointerDown(PointerEvent e) => _held = true;
    public void OnPointerUp(PointerEvent e) => _held = false;

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && Accepts) ClickEvent?.Invoke(_id);
    }
}
