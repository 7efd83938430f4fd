namespace com.tessarunvald.ui.game.hud00;

/// <summary>Names the two kinds of shot of version 0; it has no part in a game.</summary>
public sealed class Shoot : COM
{
    public enum Modes { Fly, Grounder }

    public void NotifyStartAiming() { }
    public bool SetShootModes(Modes mode) => IsInitialized();

    protected override bool SetupPhase() => true;
}
