/*
 * Opens one of four selection panels on request and keeps the edit dial and the camera in step
 * with it. Open takes the gestures from both, and the closing or cancelling command gives them
 * back through SetToolOpen(false). The edit dial's own opening and closing switch only the camera.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Opens the palettes and the level selector.</summary>
public sealed class EditModeSelector() : EditorObserver(
    COMs.UILandSelector, COMs.UITargetSelector, COMs.UIObstacleSelector, COMs.UILevelSelector, COMs.UIDialLevelEdit, COMs.GameCameraWorkEdit)
{
    protected override void Subscribe()
    {
        On<RequestOpenLandSelector>(_ => Open(COMs.UILandSelector));
        On<RequestOpenTargetSelector>(_ => Open(COMs.UITargetSelector));
        On<RequestOpenObstacleSelector>(_ => Open(COMs.UIObstacleSelector));
        On<RequestOpenLevelSelector>(_ => Open(COMs.UILevelSelector));
        On<ClosedLandSelector>(_ => SetToolOpen(false));
        On<ClosedTargetSelector>(_ => SetToolOpen(false));
        On<ClosedObstacleSelector>(_ => SetToolOpen(false));
        On<CanceledLevelSelector>(_ => SetToolOpen(false));
        On<InDialLevelEdit>(_ => edit_camera?.SetEnable(false));
        On<ClosedDialLevelEdit>(_ => edit_camera?.SetEnable(true));
    }

    /// <summary>
    /// The result of In decides: a panel that is missing or refuses to open counts as closed, so
    /// dial and camera stay usable.
    /// </summary>
    void Open(COMs tool) => SetToolOpen(Find<COM>(tool) is ui.Interface panel && panel.In());
}
