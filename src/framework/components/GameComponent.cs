namespace com;

/// <summary>The base class of the game's services and screens.</summary>
public abstract class Component : kx.gameplay.com.Component;
