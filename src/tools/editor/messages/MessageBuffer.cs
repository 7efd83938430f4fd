/*
 * Runs each edit and stores the reverse that it yields. The reverse of a new edit goes onto the
 * undo stack, and the redo stack is emptied. Undo and redo run the top message of one stack and
 * put its reverse onto the other, twice for paired halves.
 */
namespace com.tessarunvald.message;

/// <summary>Executes edits and keeps their reverses on two stacks, for undo and redo without limit.</summary>
public sealed class Buffer : COM
{
    readonly Stack<Message> redo_ = [], undo_ = [];

    /// <summary>Raised with the message that was executed.</summary>
    public event Action<Message>? AddMessageEvent, RedoEvent, UndoEvent;

    public int undo_count => undo_.Count;
    public int redo_count => redo_.Count;

    public bool PushMessage(Message message)
    {
        if (!IsInitialized() || !Execute(message, undo_)) return false;
        redo_.Clear();
        AddMessageEvent?.Invoke(message);
        return true;
    }

    public bool Undo()
    {
        // Read before the step, which pops the marked message. After a lift and a put-down, the
        // put-down's reverse is on top and marked, so both are undone.
        var is_half = IsSecondHalf(undo_);
        return Step(undo_, redo_, UndoEvent) && (!is_half || Step(undo_, redo_, UndoEvent));
    }

    /// <summary>
    /// Here the lift is on top and the marked put-down beneath it, so the peek follows the first
    /// step.
    /// </summary>
    public bool Redo() => Step(redo_, undo_, RedoEvent) && (!IsSecondHalf(redo_) || Step(redo_, undo_, RedoEvent));

    /// <summary>Undoes the latest edit for good: it cannot be redone.</summary>
    public bool Revoke() => Undo() && redo_.TryPop(out _);

    public void Clear()
    {
        redo_.Clear();
        undo_.Clear();
    }

    protected override bool SetupPhase() => true;

    protected override void Shutdown()
    {
        AddMessageEvent = RedoEvent = UndoEvent = null;
        Clear();
    }

    static bool IsSecondHalf(Stack<Message> messages) => messages.TryPeek(out var next) && next.is_second_half;

    bool Step(Stack<Message> from, Stack<Message> to, Action<Message>? stepped)
    {
        if (!from.TryPeek(out var message) || !Execute(message, to)) return false;
        // Popped only after success, so a refused message stays on its stack.
        from.Pop();
        stepped?.Invoke(message);
        return true;
    }

    bool Execute(Message message, Stack<Message> reverses)
    {
        if (!message.Init(coms) || !message.Execute(out var reverse)) return false;
        reverses.Push(reverse);
        return true;
    }
}
