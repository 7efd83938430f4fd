namespace act;

/// <summary>A component that wires several objects of a screen together. Its owner updates it each frame and shuts it down.</summary>
public abstract class Act : kx.gameplay.com.Component
{
    /// <summary>Whether it has loaded everything and runs.</summary>
    public bool IsInitializedAct() => condition == Conditions.Process;
}
