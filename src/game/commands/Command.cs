namespace com.tessarunvald.command;

/// <summary>
/// What one component tells the others: made for one event, read-only after the push, never kept.
/// Arrays inside stay shared with the sender, so copy what you need later.
/// </summary>
public abstract record Command(IDs id)
{
    /// <summary>Names the kind of command. The bus calls the callbacks that are registered for it.</summary>
    public IDs id { get; protected init; } = id;

    /// <summary>The name alone: some records carry tokens that no log may show.</summary>
    public sealed override string ToString() => id.ToString();
}
