namespace com;

/// <summary>What the services and screens of the game derive from.</summary>
public abstract class Component : kx.gameplay.com.Component;
