using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Ends a placing: commits the workspace to the course, or throws it away.</summary>
public sealed class LevelTransformer() : EditorObserver(
    COMs.MessageFactoryLevel, COMs.UIDialLevelEdit, COMs.GameCameraWorkEdit, COMs.UILevelTransformer, COMs.Level, COMs.WorkspaceForLevel,
    COMs.MessageBuffer)
{
    protected override void Subscribe()
    {
        On<CompletedLevelTransformer>(_ =>
        {
            // Pieces that do not fit stay in the workspace, to be moved or given up.
            var is_committed = message_factory!.NotifyCompletedLevelTransformed(transformer!.was_lifted);
            if (is_committed) Close();
            else transformer!.NotifyRefused();
            DimCourse(!is_committed);
        });
        On<CanceledLevelTransformer>(cancel =>
        {
            Close();
            workspace!.RemoveAll();
            if (cancel.undo) messages!.Revoke();
            DimCourse(false);
        });
        On<TransformBumper>(request => edit_camera?.SetEditBumperPoint(request.screen));
    }

    void Close()
    {
        SetToolOpen(false);
        transformer!.Out();
    }

    void DimCourse(bool dimmed)
    {
        level_system!.SetAnother(dimmed);
        level_system.Update();
    }
}
