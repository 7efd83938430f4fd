namespace Zarvo.Engine;

public sealed class TextField : Behaviour, IPointerClick
{
    public event Action<string>? Changed;
    public event Action<string>? Submitted;

    public string Content { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public int Limit { get; set; }
    public bool DigitsOnly { get; set; }
    public bool Hidden { get; set; }
    public bool Interactable { get; set; } = true;
    public Text? Label { get; set; }
    /// <summary>Shown while it is empty.</summary>
    public Text? Hint { get; set; }

    public bool HasFocus => throw new NotImplementedException();
    public void Focus() => throw new NotImplementedException();
    public void Blur() => throw new NotImplementedException();

    public void OnPointerClick(PointerEvent e) => throw new NotImplementedException();
}

/// <summary>One of several texts, chosen from a list that opens below.</summary>
public sealed class Dropdown : Behaviour, IPointerClick
{
    public event Action<int>? Changed;

    public List<string> Options { get; set; } = [];
    public int Value { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Interactable { get; set; } = true;
    public Text? Label { get; set; }

    /// <summary>Shows options that were added or replaced.</summary>
    public void Refresh() => throw new NotImplementedException();

    public void OnPointerClick(PointerEvent e) => throw new NotImplementedException();
}
