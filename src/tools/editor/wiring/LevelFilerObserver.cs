using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Changes between the panel of level files and the row of previews.</summary>
public sealed class LevelFiler() : EditorObserver(COMs.UILevelFiler, COMs.UIDialLevelEdit, COMs.UILevelViewer, COMs.GameCameraWorkEdit)
{
    ui.LevelFiler? filer => Find<ui.LevelFiler>(COMs.UILevelFiler);

    protected override void Subscribe()
    {
        On<RequestOpenFiler>(_ => OpenFiler());
        On<ClosedLevelFiler>(_ => edit_dial?.SetEnable(true));
        On<RequestOpenLevelViewer>(_ =>
        {
            filer?.Out();
            Find<ui.LevelViewer>(COMs.UILevelViewer)?.In();
            edit_camera?.PlayLevelViewer();
            ShowCourse(false);
        });
        On<ClosedLevelViewer>(_ => LeaveViewer());
        On<RequestLoadLevel>(request =>
        {
            LeaveViewer();
            filer?.RequestOpenLevel(request.filename);
        });
        On<LevelViewerRequestCameraTarget>(request => edit_camera?.NotifyRequestCameraTarget(request.target));
        On<CompletedLoadLevelFile>(_ =>
        {
            selector?.NotifyCompletedLoadLevelFile();
            messages?.Clear();
            Find<game.BackupReplay>(COMs.GameBackupReplay)?.Clear();
            // The ball goes to the start of the new course.
            targets?.InitialState();
            ball?.NotifyPlayMode(rna.tessarunvald.GameplayParameter.Modes.Edit);
            ClearPreview();
        });
    }

    void OpenFiler()
    {
        filer?.In();
        edit_dial?.SetEnable(false);
    }

    void LeaveViewer()
    {
        ShowCourse(true);
        edit_camera?.PlayLevelEdit();
        OpenFiler();
    }

    /// <summary>Shows or hides the course, because the previews stand in the same world.</summary>
    void ShowCourse(bool visible)
    {
        level_system?.SetVisible(visible);
        render_grid?.SetVisible(visible);
    }
}
