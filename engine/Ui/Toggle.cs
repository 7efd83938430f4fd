namespace Zarvo.Engine;

public sealed class Toggle : Control, IPointerClick
{
    bool isOn;
    Widget? mark;
    ToggleGroup? group;

    /// <summary>Raised at every change, including those by code.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (value == isOn) return;
            isOn = value;
            if (mark is not null) mark.Enabled = isOn;
            if (isOn) group?.TurnOthersOff(this);
            RaiseChanged(isOn);
        }
    }

    /// <summary>The widget that is shown while the toggle is on.</summary>
    public Widget? Mark
    {
        get => mark;
        set
        {
            mark = value;
            if (mark is not null) mark.Enabled = isOn;
        }
    }

    /// <summary>Turning a toggle on turns the others of its group off.</summary>
    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Toggles.Remove(this);
            group = value;
            group?.Toggles.Add(this);
            if (isOn) group?.TurnOthersOff(this);
        }
    }

    /// <summary>Raises <see cref="Changed"/> with a value, without changing <see cref="IsOn"/>. False when a listener threw.</summary>
    public bool RaiseChanged(bool on) => Guard.Raise(Changed, on, this);

    public override void RemoveListeners() => Changed = null;

    public void OnPointerClick(PointerEvent e)
    {
        if (!CanBeUsed) return;
        if (!isOn || group is null) IsOn = !isOn;
    }
}

public sealed class ToggleGroup : Behaviour
{
    internal List<Toggle> Toggles { get; } = [];

    internal void TurnOthersOff(Toggle on)
    {
        foreach (var toggle in Toggles.ToArray())
            if (toggle != on && !toggle.IsGone) toggle.IsOn = false;
    }
}
