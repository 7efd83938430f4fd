namespace com.hud.component;

public enum ComponentType { Animator, Button, Image, ImageButton, Slider, Text, Count }

/// <summary>Wraps one widget of a <see cref="Canvas"/>. Before its Initialize and after <see cref="Term"/> every operation is false.</summary>
public abstract class Component(ComponentType type)
{
    public ComponentType type { get; } = type;

    public virtual void Term() { }

    public void Shutdown() => Term();
}
