namespace Zarvo.Engine;

/// <summary>Something that takes time. It is never done inside the call that started it, and always ends.</summary>
public abstract class Request
{
    public bool Done { get; protected internal set; }
    public bool Failed { get; protected internal set; }
}
