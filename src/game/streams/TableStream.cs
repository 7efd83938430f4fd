namespace com.tessarunvald.command.stream;

/// <summary>
/// A stream that is a table of "this event gives that command". It waits for its source and subscribes once. It need not
/// unsubscribe: a source forgets its listeners when it ends, and a stream that has ended pushes nothing.
/// </summary>
public abstract class TableStream<TSource>(COMs source_key) : Stream where TSource : COM
{
    protected abstract void Subscribe(TSource source);

    protected void Push(Command command) => PushCommand(command);
    protected void Push<T>() where T : Command, new() => PushCommand(new T());

    protected sealed override COMs GetCOMKey() => source_key;

    protected sealed override bool SetupCommandStream(COM? com)
    {
        if (com is TSource source) Subscribe(source);
        return com is TSource;
    }
}
