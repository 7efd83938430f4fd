using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What editing, replays and tutorials add to a play.
public static partial class Composition
{
    internal static readonly Row[] Edit =
    [
        new(Level, "level.System"),
        new(RendererLevelBumper, "renderer.level.BumperRender"),
        new(RendererLevelWay, "renderer.level.WayRender"),
        new(WorkspaceForLevel, "level.System"),
        new(RendererWorkdspaceForLevelObstacle, "renderer.level.ObstacleRender"),
        new(RendererWorkdspaceForLevelTarget, "renderer.level.TargetRender"),
        new(RendererWorkdspaceForLevelBumper, "renderer.level.BumperRender"),
        new(RendererWorkdspaceForLevelConveyor, "renderer.level.ConveyorRender"),
        new(RendererWorkdspaceForLevelWay, "renderer.level.WayRender"),
        new(GameBackupReplay, "game.BackupReplay"),
        new(RendererLevelGrid, "renderer.level.Grid"),

        new(CommandStreamUIBallRotation, "command.stream.UIBallRotation"),
        new(CommandStreamUIBallTranslation, "command.stream.UIBallTranslation"),
        new(CommandStreamUIDialBallTransformer, "command.stream.UIDialBallTransformer"),
        new(CommandStreamUIDialGame, "command.stream.UIDialGame"),
        new(CommandStreamUIDialLevelEdit, "command.stream.UIDialLevelEdit"),
        new(CommandStreamUILandSelector, "command.stream.UILandSelector"),
        new(CommandStreamUILevelFiler, "command.stream.UILevelFiler"),
        new(CommandStreamUILevelSelector, "command.stream.UILevelSelector"),
        new(CommandStreamUILevelTransformer, "command.stream.UILevelTransformer"),
        new(CommandStreamUILevelViewer, "command.stream.UILevelViewer"),
        new(CommandStreamUIObstacleSelector, "command.stream.UIObstacleSelector"),
        new(CommandStreamUIRedoUndo, "command.stream.UIRedoUndo"),
        new(CommandStreamUITargetSelector, "command.stream.UITargetSelector"),
        new(CommandStreamLevelSystemObstacle, "command.stream.LevelSystemObstacle"),
        new(CommandStreamLevelCollisionCreator, "command.stream.LevelSystemCollisionCreator"),
        new(CommandStreamLevelSystem, "command.stream.LevelSystem"),
        new(CommandStreamLevelSystemTarget, "command.stream.LevelSystemTarget"),
        new(CommandStreamLevelSystemBumper, "command.stream.LevelSystemBumper"),
        new(CommandStreamLevelSystemConveyor, "command.stream.LevelSystemConveyor"),
        new(CommandStreamLevelSystemWay, "command.stream.LevelSystemWay"),

        new(ObserverBallTransformer, "observer.BallTransformer"),
        new(ObserverEditModeSelector, "observer.EditModeSelector"),
        new(ObserverLevelFiler, "observer.LevelFiler"),
        new(ObserverLevelSelector, "observer.LevelSelector"),
        new(ObserverLevelTransformer, "observer.LevelTransformer"),
        new(ObserverRedoAndUndo, "observer.RedoAndUndo"),
        new(ObserverWorkspaceWithLevel, "observer.WorkspaceWithLevel"),

        new(MessageBuffer, "message.Buffer"),
        new(MessageFactoryLevel, "message.factory.Level"),
    ];

    internal static readonly Row[] RendererEdit =
    [
        new(UIRoot, "ui.Root"),
        new(UIEdit, "ui.Edit"),
        new(GameCameraWorkEdit, "game.CameraWorkEdit"),
        new(UIBallRotation, "ui.BallRotation"),
        new(UIBallTranslation, "ui.BallTranslation"),
        new(UICameraPinch, "ui.CameraPinch"),
        new(UIDialBallTransformer, "ui.DialBallTransformer"),
        new(UIDialGame, "ui.DialGame"),
        new(UIDialLevelEdit, "ui.DialLevelEdit"),
        new(UILandSelector, "ui.LandSelector"),
        new(UILevelFiler, "ui.LevelFiler"),
        new(UILevelSelector, "ui.LevelSelector"),
        new(UILevelTransformer, "ui.LevelTransformer"),
        new(UILevelViewer, "ui.LevelViewer"),
        new(UIObstacleSelector, "ui.ObstacleSelector"),
        new(UIRedoUndo, "ui.RedoUndo"),
        new(UITargetSelector, "ui.TargetSelector"),
    ];

    internal static readonly Row[] Tutorial =
    [
        new(UIGameHUD01SupportGadgetsFingerInduction, "ui.game.hud01.SupportGadgetsFingerInduction"),
    ];

    internal static readonly Row[] TutorialFreePlay =
    [
        new(GameTutorialAimingHelperAppearedCup, "game.tutorial.AimingHelperAppearedCup"),
        new(GameTutorialAimingHelperHaveTargets, "game.tutorial.AimingHelperHaveTargets"),
        new(GameTutorialAimingHelperTargetIsZero, "game.tutorial.AimingHelperTargetIsZero"),
        new(GameTutorialFreePlay, "game.tutorial.FreePlay"),
        new(CommandStreamGameTutorialAimingHelperAppearedCup, "command.stream.game.tutorial.AimingHelperAppearedCup"),
        new(CommandStreamGameTutorialAimingHelperHaveTargets, "command.stream.game.tutorial.AimingHelperHaveTargets"),
        new(CommandStreamGameTutorialAimingHelperTargetIsZero, "command.stream.game.tutorial.AimingHelperTargetIsZero"),
        new(CommandStreamGameTutorialFreePlay, "command.stream.game.tutorial.FreePlay"),
        new(ObserverTutorial, "observer.Tutorial"),
        new(RendererGameSupportGadgetGimmickPoint, "renderer.game.SupportGadgetGimmickPoint"),
        new(CommandStreamUIGameHUDTelop, "command.stream.game.hud.Telop"),
        new(UIGameHUDTelop, "ui.game.hud.Telop"),
    ];

    internal static readonly Row[] Replay =
    [
        new(UIReplayPlayer, "ui.replay.Player"),
        new(UIReplayShotInfoBalloon, "com.ingame.replay.hud.ShotInfoBallon"),
        new(CommandStreamUIReplayPlayer, "command.stream.UIReplayPlayer"),
        new(ObserverSimulationPlayer, "observer.SimulationPlayer"),
        new(GameCameraWorkReplay, "game.CameraWorkReplay"),
        new(CommandStreamCameraWorkReplay, "command.stream.CameraWorkReplay"),
        new(UIReplayShare, "ui.replay.ReplayShare"),
        new(GameDeleteCapture, "game.DeleteCapture"),
        new(CommandStreamUIReplayShare, "command.stream.UIReplayShare"),
    ];
}
