namespace Zarvo.Engine;

public sealed class Toggle : Behaviour, IPointerClick
{
    /// <summary>Also when code sets another value.</summary>
    public event Action<bool>? Changed;

    public bool IsOn { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Interactable { get; set; } = true;
    /// <summary>Shown while it is on.</summary>
    public Widget? Mark { get; set; }
    /// <summary>Of a group one is on.</summary>
    public ToggleGroup? Group { get; set; }

    /// <summary>Raises <see cref="Changed"/>.</summary>
    public void Tell() => Changed?.Invoke(IsOn);

    public void OnPointerClick(PointerEvent e) => throw new NotImplementedException();
}

public sealed class ToggleGroup : Behaviour
{
    public bool MayBeAllOff { get; set; }
}
