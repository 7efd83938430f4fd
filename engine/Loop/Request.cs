namespace Zarvo.Engine;

/// <summary>Something that takes time and always ends. A routine can wait for it.</summary>
public abstract class Request
{
    public bool Done { get; protected internal set; }
    public bool Failed { get; protected internal set; }
}
