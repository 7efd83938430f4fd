namespace Zarvo.Engine;

public enum ButtonState { Normal, Pressed, Disabled }

/// <summary>
/// Shows its state by the tint of its widget, or by the triggers "Normal", "Pressed" and "Disabled" of an animator on its node.
/// </summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    bool isPressed, isInside;
    ButtonState? shown;

    public event Action? Clicked;

    /// <summary>False looks disabled and swallows taps; <see cref="Behaviour.Enabled"/> = false ignores them and looks unchanged.</summary>
    public override bool Interactable
    {
        get => base.Interactable;
        set
        {
            base.Interactable = value;
            // One that sleeps shows itself when it wakes.
            if (IsRunning) Show();
        }
    }

    public Colour NormalTint { get; set { field = value; ApplyTint(); } } = Colour.White;
    public Colour PressedTint { get; set { field = value; ApplyTint(); } } = new(0.82f, 0.85f, 0.9f);
    public Colour DisabledTint { get; set { field = value; ApplyTint(); } } = new(0.78f, 0.8f, 0.84f, 0.7f);

    public ButtonState State =>
        !Interactable ? ButtonState.Disabled : isPressed && isInside && CanBeUsed ? ButtonState.Pressed : ButtonState.Normal;

    /// <summary>Raises <see cref="Clicked"/>, also on a switched-off button. False when a listener threw.</summary>
    public bool Click() => Guard.Raise(Clicked, this);

    public override void RemoveListeners() => Clicked = null;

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
        // On an inactive node an animator would lose the trigger.
        if (Node.ActiveInTree) Show();
    }

    void Press(bool pressed, bool inside)
    {
        (isPressed, isInside) = (pressed, inside);
        if (IsRunning) Show();
    }

    void Show()
    {
        var state = State;
        if (state == shown) return;
        // A new button is a copy, perhaps of one that was pressed or disabled: its tint has to be set, its animator starts anew.
        var isNew = shown is null;
        shown = state;
        if (TryGet<Animator>(out var animator))
        {
            if (!isNew || state != ButtonState.Normal) animator.Trigger(state.ToString());
        }
        else ApplyTint();
    }

    void ApplyTint()
    {
        if (shown is null || TryGet<Animator>(out var _) || !TryGet<Widget>(out var widget)) return;
        widget.Tint = shown switch { ButtonState.Pressed => PressedTint, ButtonState.Disabled => DisabledTint, _ => NormalTint };
    }
}
