using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Steps through the edits, and shows the buttons for further steps.</summary>
public sealed class RedoAndUndo() : EditorObserver(COMs.MessageBuffer, COMs.UIRedoUndo)
{
    protected override void Subscribe()
    {
        On<Redo>(_ => Step(messages!.Redo));
        On<Undo>(_ => Step(messages!.Undo));
    }

    void Step(Func<bool> step)
    {
        // Undoing the lifting of pieces that are still in the workspace would have them twice.
        if (workspace?.IsEmpty() == false) return;
        step();
        undo_buttons!.In();
    }
}
