namespace Zarvo.Engine;

public enum ButtonState { Normal, Pressed, Disabled }

/// <summary>
/// A button. It shows its state by the tint of its widget or, if its node has an animator, by the triggers "Normal", "Pressed" and
/// "Disabled".
/// </summary>
public sealed class Button : Control, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    bool isPressed, isInside;
    ButtonState? shown;

    public event Action? Clicked;

    /// <summary>When false, the button looks disabled and swallows taps. With <see cref="Behaviour.Enabled"/> = false it looks unchanged.</summary>
    public override bool Interactable
    {
        get => base.Interactable;
        set
        {
            base.Interactable = value;
            // A button that is switched off shows the change when it is switched on.
            if (IsRunning) Show();
        }
    }

    public Colour NormalTint { get; set { field = value; ApplyTint(); } } = Colour.White;
    public Colour PressedTint { get; set { field = value; ApplyTint(); } } = new(0.82f, 0.85f, 0.9f);
    public Colour DisabledTint { get; set { field = value; ApplyTint(); } } = new(0.78f, 0.8f, 0.84f, 0.7f);

    public ButtonState State =>
        !Interactable ? ButtonState.Disabled : isPressed && isInside && CanBeUsed ? ButtonState.Pressed : ButtonState.Normal;

    /// <summary>Raises <see cref="Clicked"/>, even when the button is switched off. False when a listener threw.</summary>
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

    // Switching a button off ends a press, but does not change its look: a lock switches all buttons off at once.
    private protected override void OnSwitched()
    {
        isPressed = false;
        // On an inactive node the animator would lose the trigger.
        if (Node.ActiveInTree) Show();
    }

    void Press(bool pressed, bool inside)
    {
        isPressed = pressed;
        isInside = inside;
        if (IsRunning) Show();
    }

    void Show()
    {
        var state = State;
        if (state == shown) return;
        // A new button may be a copy of one that was pressed or disabled, so its tint has to be set. Its animator starts anew anyway.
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
