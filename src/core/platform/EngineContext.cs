using Zarvo.Engine;

/// <summary>Where code that owns no node lets its routines run.</summary>
public sealed class EngineContext
{
    Behaviour? host_;

    public static EngineContext instance { get; } = new();

    public void SetBehaviour(Behaviour host) => host_ = host;

    /// <summary>What the program has registered, or a host of its own.</summary>
    public Behaviour GetBehaviour()
    {
        if (!host_.Exists()) host_ = World.Add(new Node("routines")).Add<Host>();
        return host_;
    }

    sealed class Host : Behaviour;
}
