namespace Zarvo.Engine;

/// <summary>
/// Shows its state by the tint of its widget, or by the triggers "Normal", "Pressed" and "Disabled" of an animator on its node.
/// </summary>
public sealed class Button : Behaviour, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    static readonly Colour pressedTint = new(0.82f, 0.85f, 0.9f), disabledTint = new(0.78f, 0.8f, 0.84f, 0.7f);

    bool interactable = true, isPressed, isInside;
    string shown = "Normal";

    public event Action? Clicked;

    /// <summary>False looks disabled and swallows taps; <see cref="Behaviour.Enabled"/> = false ignores them and looks unchanged.</summary>
    public bool Interactable
    {
        get => interactable;
        set
        {
            interactable = value;
            // One that sleeps shows itself when it wakes.
            if (IsRunning) Show();
        }
    }

    bool CanBeUsed => interactable && WidgetGroup.LetsUse(Node);

    /// <summary>Raises <see cref="Clicked"/>, also on a switched-off button.</summary>
    public void Click() => Guard.Raise(Clicked, this);

    public void OnPointerDown(PointerEvent e) => Press(true, isInside);
    public void OnPointerUp(PointerEvent e) => Press(false, isInside);
    public void OnPointerEnter(PointerEvent e) => Press(isPressed, true);
    public void OnPointerExit(PointerEvent e) => Press(isPressed, false);

    public void OnPointerClick(PointerEvent e)
    {
        if (CanBeUsed) Click();
    }

    // Switched off, it ends a press and otherwise looks unchanged: a lock does that to all buttons at once.
    private protected override void OnSwitched()
    {
        isPressed = false;
        Show();
    }

    void Press(bool pressed, bool inside)
    {
        (isPressed, isInside) = (pressed, inside);
        if (IsRunning) Show();
    }

    void Show()
    {
        var state = !interactable ? "Disabled" : isPressed && isInside && CanBeUsed ? "Pressed" : "Normal";
        if (state == shown) return;
        shown = state;
        if (TryGet<Animator>(out var animator)) animator.Trigger(state);
        else if (TryGet<Widget>(out var widget))
            widget.Tint = state switch { "Pressed" => pressedTint, "Disabled" => disabledTint, _ => Colour.White };
    }
}
