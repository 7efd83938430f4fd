namespace com.tessarunvald.observer;

/// <summary>An observer of the editor, with the editor's components under their names.</summary>
public abstract class EditorObserver(params COMs[] required) : TableObserver(required)
{
    protected level.System? workspace => Find<level.System>(COMs.WorkspaceForLevel);
    protected message.Buffer? messages => Find<message.Buffer>(COMs.MessageBuffer);
    protected message.factory.Level? message_factory => Find<message.factory.Level>(COMs.MessageFactoryLevel);
    protected ui.LevelSelector? selector => Find<ui.LevelSelector>(COMs.UILevelSelector);
    protected ui.LevelTransformer? transformer => Find<ui.LevelTransformer>(COMs.UILevelTransformer);
    protected ui.RedoUndo? undo_buttons => Find<ui.RedoUndo>(COMs.UIRedoUndo);

    /// <summary>While a tool is open, gestures are its own: neither the edit dial nor the camera takes them.</summary>
    protected void SetToolOpen(bool open)
    {
        if (open) undo_buttons?.Out();
        edit_dial?.SetEnable(!open);
        edit_camera?.SetEnable(!open);
    }
}
