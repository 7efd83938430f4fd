namespace com.tessarunvald.simulation;

/// <summary>Keeps its place among the components of a game. The targets count the territories.</summary>
public class Territory : COM
{
    protected override bool SetupPhase() => true;
}
