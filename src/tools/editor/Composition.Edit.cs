/*
 * Lists the editor's components as two tables of rows, each pairing a COMs key with the class that
 * stands for it. The rows hold only types, so building the tables creates no component. Other
 * components find each other by these keys, as EditorCOM.Get does, which throws when a key has no
 * component of the type it asks for.
 */
using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What the level editor adds to a play.
public static partial class Composition
{
    /// <summary>
    /// The key, not the class, tells components apart: level.System stands under Level and under
    /// WorkspaceForLevel, and BumperRender and WayRender also serve both the course and the
    /// workspace. A lookup by type alone couldn't choose between them. Key and class names don't
    /// always match, as with CommandStreamLevelCollisionCreator and LevelSystemCollisionCreator, so
    /// check both when adding a row.
    /// </summary>
    internal static readonly Row[] Edit =
    [
        new(Level, typeof(level.System)),
        new(RendererLevelBumper, typeof(renderer.level.BumperRender)),
        new(RendererLevelWay, typeof(renderer.level.WayRender)),
        new(WorkspaceForLevel, typeof(level.System)),
        new(RendererWorkdspaceForLevelObstacle, typeof(renderer.level.ObstacleRender)),
        new(RendererWorkdspaceForLevelTarget, typeof(renderer.level.TargetRender)),
        new(RendererWorkdspaceForLevelBumper, typeof(renderer.level.BumperRender)),
        new(RendererWorkdspaceForLevelConveyor, typeof(renderer.level.ConveyorRender)),
        new(RendererWorkdspaceForLevelWay, typeof(renderer.level.WayRender)),
        new(GameBackupReplay, typeof(game.BackupReplay)),
        new(RendererLevelGrid, typeof(renderer.level.Grid)),

        new(CommandStreamUIBallRotation, typeof(command.stream.UIBallRotation)),
        new(CommandStreamUIBallTranslation, typeof(command.stream.UIBallTranslation)),
        new(CommandStreamUIDialBallTransformer, typeof(command.stream.UIDialBallTransformer)),
        new(CommandStreamUIDialGame, typeof(command.stream.UIDialGame)),
        new(CommandStreamUIDialLevelEdit, typeof(command.stream.UIDialLevelEdit)),
        new(CommandStreamUILandSelector, typeof(command.stream.UILandSelector)),
        new(CommandStreamUILevelFiler, typeof(command.stream.UILevelFiler)),
        new(CommandStreamUILevelSelector, typeof(command.stream.UILevelSelector)),
        new(CommandStreamUILevelTransformer, typeof(command.stream.UILevelTransformer)),
        new(CommandStreamUILevelViewer, typeof(command.stream.UILevelViewer)),
        new(CommandStreamUIObstacleSelector, typeof(command.stream.UIObstacleSelector)),
        new(CommandStreamUIRedoUndo, typeof(command.stream.UIRedoUndo)),
        new(CommandStreamUITargetSelector, typeof(command.stream.UITargetSelector)),
        new(CommandStreamLevelSystemObstacle, typeof(command.stream.LevelSystemObstacle)),
        new(CommandStreamLevelCollisionCreator, typeof(command.stream.LevelSystemCollisionCreator)),
        new(CommandStreamLevelSystem, typeof(command.stream.LevelSystem)),
        new(CommandStreamLevelSystemTarget, typeof(command.stream.LevelSystemTarget)),
        new(CommandStreamLevelSystemBumper, typeof(command.stream.LevelSystemBumper)),
        new(CommandStreamLevelSystemConveyor, typeof(command.stream.LevelSystemConveyor)),
        new(CommandStreamLevelSystemWay, typeof(command.stream.LevelSystemWay)),

        new(ObserverBallTransformer, typeof(observer.BallTransformer)),
        new(ObserverEditModeSelector, typeof(observer.EditModeSelector)),
        new(ObserverLevelFiler, typeof(observer.LevelFiler)),
        new(ObserverLevelSelector, typeof(observer.LevelSelector)),
        new(ObserverLevelTransformer, typeof(observer.LevelTransformer)),
        new(ObserverRedoAndUndo, typeof(observer.RedoAndUndo)),
        new(ObserverWorkspaceWithLevel, typeof(observer.WorkspaceWithLevel)),

        new(MessageBuffer, typeof(message.Buffer)),
        new(MessageFactoryLevel, typeof(message.factory.Level)),
    ];

    /// <summary>
    /// Most of these panels have a partner in Edit, such as UIRedoUndo with
    /// CommandStreamUIRedoUndo; UIRoot, UIEdit, GameCameraWorkEdit and UICameraPinch have no such
    /// stream. Some rows depend on others: ui.Edit waits until UIRoot is ready, and CameraWorkEdit
    /// doesn't finish its setup before it finds UICameraPinch, so removing either row would leave
    /// the other component waiting.
    /// </summary>
    internal static readonly Row[] RendererEdit =
    [
        new(UIRoot, typeof(ui.Root)),
        new(UIEdit, typeof(ui.Edit)),
        new(GameCameraWorkEdit, typeof(game.CameraWorkEdit)),
        new(UIBallRotation, typeof(ui.BallRotation)),
        new(UIBallTranslation, typeof(ui.BallTranslation)),
        new(UICameraPinch, typeof(ui.CameraPinch)),
        new(UIDialBallTransformer, typeof(ui.DialBallTransformer)),
        new(UIDialGame, typeof(ui.DialGame)),
        new(UIDialLevelEdit, typeof(ui.DialLevelEdit)),
        new(UILandSelector, typeof(ui.LandSelector)),
        new(UILevelFiler, typeof(ui.LevelFiler)),
        new(UILevelSelector, typeof(ui.LevelSelector)),
        new(UILevelTransformer, typeof(ui.LevelTransformer)),
        new(UILevelViewer, typeof(ui.LevelViewer)),
        new(UIObstacleSelector, typeof(ui.ObstacleSelector)),
        new(UIRedoUndo, typeof(ui.RedoUndo)),
        new(UITargetSelector, typeof(ui.TargetSelector)),
    ];
}
