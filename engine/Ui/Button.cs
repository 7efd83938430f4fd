namespace Zarvo.Engine;

/// <summary>
/// Shows its state by the tint of its widget, or by the triggers "Normal", "Pressed" and "Disabled" of an animator on its node.
/// </summary>
public sealed class Button : Behaviour, IPointerDown, IPointerUp, IPointerClick, IPointerEnter, IPointerExit
{
    public event Action? Clicked;

    /// <summary>False looks disabled and swallows taps; <see cref="Behaviour.Enabled"/> = false ignores them and looks unchanged.</summary>
    public bool Interactable { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Raises <see cref="Clicked"/>, also on a switched-off button.</summary>
    public void Click() => Clicked?.Invoke();

    public void OnPointerDown(PointerEvent e) => throw new NotImplementedException();
    public void OnPointerUp(PointerEvent e) => throw new NotImplementedException();
    public void OnPointerClick(PointerEvent e) => throw new NotImplementedException();
    public void OnPointerEnter(PointerEvent e) => throw new NotImplementedException();
    public void OnPointerExit(PointerEvent e) => throw new NotImplementedException();
}
