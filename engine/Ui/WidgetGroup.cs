namespace Zarvo.Engine;

/// <summary>Holds for all widgets below.</summary>
public sealed class WidgetGroup : Behaviour
{
    /// <summary>0 still takes touches.</summary>
    public float Alpha { get; set; } = 1;
    public bool Interactable { get; set; } = true;
    public bool TakesTouches { get; set; } = true;

    /// <summary>Whether all groups, here and above, let their widgets be used.</summary>
    internal static bool LetsUse(Node? node)
    {
        for (; node is not null; node = node.Parent)
            if (node.TryGet<WidgetGroup>(out var group) && group is { IsRunning: true, Interactable: false }) return false;
        return true;
    }
}
