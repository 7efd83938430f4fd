namespace Zarvo.Engine;

/// <summary>The base of everything that a finger operates: buttons, toggles, sliders, text fields.</summary>
public abstract class Control : Behaviour
{
    public virtual bool Interactable { get; set; } = true;

    /// <summary>Removes the listeners of all its events.</summary>
    public abstract void RemoveListeners();

    /// <summary>Whether it is interactable, and so are all groups on its node and above.</summary>
    public bool CanBeUsed
    {
        get
        {
            for (var node = Node; node is not null; node = node.Parent)
                if (node.TryGet<WidgetGroup>(out var group) && group is { IsRunning: true, Interactable: false }) return false;
            return Interactable;
        }
    }
}
