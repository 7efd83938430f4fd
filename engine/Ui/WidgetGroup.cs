namespace Zarvo.Engine;

/// <summary>Holds for all widgets below.</summary>
public sealed class WidgetGroup : Behaviour
{
    /// <summary>0 still takes touches.</summary>
    public float Alpha { get; set; } = 1;
    /// <summary>False lets no <see cref="Control"/> below be used; it still takes touches.</summary>
    public bool Interactable { get; set; } = true;
    public bool TakesTouches { get; set; } = true;
}
