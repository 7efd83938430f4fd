namespace Zarvo.Engine;

/// <summary>Settings that hold for all widgets below.</summary>
public sealed class WidgetGroup : Behaviour
{
    /// <summary>The opacity of all widgets below. Even at 0 they take touches.</summary>
    public float Alpha { get; set; } = 1;
    /// <summary>When false, no <see cref="Control"/> below can be used. They still take touches, which then do nothing.</summary>
    public bool Interactable { get; set; } = true;
    public bool TakesTouches { get; set; } = true;
}
