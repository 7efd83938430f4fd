using Zarvo.Engine;

/// <summary>Runs the routines of code that owns no node.</summary>
public sealed class EngineContext
{
    Behaviour? host_;

    public static EngineContext instance { get; } = new();

    public void SetBehaviour(Behaviour host) => host_ = host;

    /// <summary>The behaviour that the program has registered, or else a host of its own.</summary>
    public Behaviour GetBehaviour()
    {
        if (!host_.Exists()) host_ = World.Add(new Node("routines")).Add<Host>();
        return host_;
    }

    sealed class Host : Behaviour;
}
