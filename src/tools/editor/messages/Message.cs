namespace com.tessarunvald.message;

public enum IDs { Unknown, EditLevel }

/// <summary>One edit, which can apply itself and build the message that reverses it.</summary>
public abstract class Message
{
    public IDs id { get; private set; }
    public Set? coms { get; private set; }
    /// <summary>Whether it completes the edit before it, as putting down what was lifted: the two are undone and redone together.</summary>
    public bool is_second_half { get; init; }

    public bool Init(Set? coms) => (this.coms = coms) != null;
    public void SetID(IDs id) => this.id = id;

    /// <summary>False, and nothing has changed, when the edit is refused.</summary>
    public bool Execute([NotNullWhen(true)] out Message? undo_message)
    {
        undo_message = DoExecute() ? CreateUndoMessage() : null;
        return undo_message != null;
    }

    protected abstract bool DoExecute();

    /// <summary>Called after the execution, because only then is it known where the pieces have come to stand.</summary>
    protected abstract Message CreateUndoMessage();
}
