namespace Zarvo.Engine;

/// <summary>The base of what a finger uses: buttons, toggles, sliders, fields.</summary>
public abstract class Control : Behaviour
{
    public virtual bool Interactable { get; set; } = true;

    /// <summary>Drops the listeners of all its events.</summary>
    public abstract void RemoveListeners();

    /// <summary>Interactable, and so are all groups here and above.</summary>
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
