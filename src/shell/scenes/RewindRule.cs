namespace scene;

/// <summary>Where "back" leads from a screen, whichever screen came before it.</summary>
public readonly record struct RewindRule(IDs Destination);
