/*
 * Lists the components that the editor, lessons and replays need on top of the common tables.
 * Composition.TryGetRows appends a table here when the game is of that kind, and the steps of Set
 * add the same tables one at a time. The two editor steps check the mode themselves and answer
 * true without adding anything outside it; the steps for lessons and replays make no such check,
 * so their caller must choose. Rows with a typeof carry no facts here, so once their table is
 * chosen they apply.
 */
using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What editing, replays and tutorials add to a play.
public static partial class Composition
{
    /// <summary>
    /// The course and the workspace are two level.System objects under two keys, and Set.Link turns
    /// off writes_bounds for the workspace alone. Level has to stay ahead of both WayRender rows:
    /// Link looks it up at the moment a way renderer is added, and without it the land mesh creator
    /// is silently not set. Link also recognises workspace renderers by a range of COMs, from
    /// RendererWorkdspaceForLevelObstacle to RendererWorkdspaceForLevelWay, so the place of a new
    /// key in that enum decides which level the renderer gets.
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

        Unbuilt(CommandStreamUIBallRotation, "command.stream.UIBallRotation"),
        Unbuilt(CommandStreamUIBallTranslation, "command.stream.UIBallTranslation"),
        Unbuilt(CommandStreamUIDialBallTransformer, "command.stream.UIDialBallTransformer"),
        Unbuilt(CommandStreamUIDialGame, "command.stream.UIDialGame"),
        Unbuilt(CommandStreamUIDialLevelEdit, "command.stream.UIDialLevelEdit"),
        Unbuilt(CommandStreamUILandSelector, "command.stream.UILandSelector"),
        Unbuilt(CommandStreamUILevelFiler, "command.stream.UILevelFiler"),
        Unbuilt(CommandStreamUILevelSelector, "command.stream.UILevelSelector"),
        Unbuilt(CommandStreamUILevelTransformer, "command.stream.UILevelTransformer"),
        Unbuilt(CommandStreamUILevelViewer, "command.stream.UILevelViewer"),
        Unbuilt(CommandStreamUIObstacleSelector, "command.stream.UIObstacleSelector"),
        Unbuilt(CommandStreamUIRedoUndo, "command.stream.UIRedoUndo"),
        Unbuilt(CommandStreamUITargetSelector, "command.stream.UITargetSelector"),
        Unbuilt(CommandStreamLevelSystemObstacle, "command.stream.LevelSystemObstacle"),
        Unbuilt(CommandStreamLevelCollisionCreator, "command.stream.LevelSystemCollisionCreator"),
        Unbuilt(CommandStreamLevelSystem, "command.stream.LevelSystem"),
        Unbuilt(CommandStreamLevelSystemTarget, "command.stream.LevelSystemTarget"),
        Unbuilt(CommandStreamLevelSystemBumper, "command.stream.LevelSystemBumper"),
        Unbuilt(CommandStreamLevelSystemConveyor, "command.stream.LevelSystemConveyor"),
        Unbuilt(CommandStreamLevelSystemWay, "command.stream.LevelSystemWay"),

        Unbuilt(ObserverBallTransformer, "observer.BallTransformer"),
        Unbuilt(ObserverEditModeSelector, "observer.EditModeSelector"),
        Unbuilt(ObserverLevelFiler, "observer.LevelFiler"),
        Unbuilt(ObserverLevelSelector, "observer.LevelSelector"),
        Unbuilt(ObserverLevelTransformer, "observer.LevelTransformer"),
        Unbuilt(ObserverRedoAndUndo, "observer.RedoAndUndo"),
        Unbuilt(ObserverWorkspaceWithLevel, "observer.WorkspaceWithLevel"),

        Unbuilt(MessageBuffer, "message.Buffer"),
        Unbuilt(MessageFactoryLevel, "message.factory.Level"),
    ];

    /// <summary>
    /// Follows Edit in the full list and is added by a step of its own. The rows name their
    /// components by strings, which the compiler does not check against any type as it does with
    /// typeof.
    /// </summary>
    internal static readonly Row[] RendererEdit =
    [
        Unbuilt(UIRoot, "ui.Root"),
        Unbuilt(UIEdit, "ui.Edit"),
        Unbuilt(GameCameraWorkEdit, "game.CameraWorkEdit"),
        Unbuilt(UIBallRotation, "ui.BallRotation"),
        Unbuilt(UIBallTranslation, "ui.BallTranslation"),
        Unbuilt(UICameraPinch, "ui.CameraPinch"),
        Unbuilt(UIDialBallTransformer, "ui.DialBallTransformer"),
        Unbuilt(UIDialGame, "ui.DialGame"),
        Unbuilt(UIDialLevelEdit, "ui.DialLevelEdit"),
        Unbuilt(UILandSelector, "ui.LandSelector"),
        Unbuilt(UILevelFiler, "ui.LevelFiler"),
        Unbuilt(UILevelSelector, "ui.LevelSelector"),
        Unbuilt(UILevelTransformer, "ui.LevelTransformer"),
        Unbuilt(UILevelViewer, "ui.LevelViewer"),
        Unbuilt(UIObstacleSelector, "ui.ObstacleSelector"),
        Unbuilt(UIRedoUndo, "ui.RedoUndo"),
        Unbuilt(UITargetSelector, "ui.TargetSelector"),
    ];

    /// <summary>
    /// Chosen by IsTutorialPlay, apart from the free play table below, which has its own test; a
    /// game that passes both tests gets both, this one first.
    /// </summary>
    internal static readonly Row[] Tutorial =
    [
        new(UIGameHUD01SupportGadgetsFingerInduction, typeof(ui.game.hud01.SupportGadgetsFingerInduction)),
    ];

    /// <summary>
    /// Free play also changes the common Game table: its FreePlay rows put other cup and target
    /// checkers under the usual keys. A change to this mode may therefore need both places.
    /// Set.AddCOMForTutorialFreePlay adds only the rows listed here.
    /// </summary>
    internal static readonly Row[] TutorialFreePlay =
    [
        new(GameTutorialAimingHelperAppearedCup, typeof(game.tutorial.AimingHelperAppearedCup)),
        new(GameTutorialAimingHelperHaveTargets, typeof(game.tutorial.AimingHelperHaveTargets)),
        new(GameTutorialAimingHelperTargetIsZero, typeof(game.tutorial.AimingHelperTargetIsZero)),
        new(GameTutorialFreePlay, typeof(game.tutorial.FreePlay)),
        new(CommandStreamGameTutorialAimingHelperAppearedCup, typeof(command.stream.game.tutorial.AimingHelperAppearedCup)),
        new(CommandStreamGameTutorialAimingHelperHaveTargets, typeof(command.stream.game.tutorial.AimingHelperHaveTargets)),
        new(CommandStreamGameTutorialAimingHelperTargetIsZero, typeof(command.stream.game.tutorial.AimingHelperTargetIsZero)),
        new(CommandStreamGameTutorialFreePlay, typeof(command.stream.game.tutorial.FreePlay)),
        new(ObserverTutorial, typeof(observer.Tutorial)),
        new(RendererGameSupportGadgetGimmickPoint, typeof(renderer.game.SupportGadgetGimmickPoint)),
        new(CommandStreamUIGameHUDTelop, typeof(command.stream.game.hud.Telop)),
        new(UIGameHUDTelop, typeof(ui.game.hud.Telop)),
    ];

    /// <summary>
    /// Adds the player, camera work and sharing of a replay. What a replay must not have is left
    /// out elsewhere, by the NoReplay rows of Game, so a component that clashes with replays needs
    /// that fact there and not a change here.
    /// </summary>
    internal static readonly Row[] Replay =
    [
        new(UIReplayPlayer, typeof(ui.replay.Player)),
        new(UIReplayShotInfoBalloon, typeof(com.ingame.replay.hud.ShotInfoBallon)),
        new(CommandStreamUIReplayPlayer, typeof(command.stream.UIReplayPlayer)),
        new(ObserverSimulationPlayer, typeof(observer.SimulationPlayer)),
        new(GameCameraWorkReplay, typeof(game.CameraWorkReplay)),
        new(CommandStreamCameraWorkReplay, typeof(command.stream.CameraWorkReplay)),
        new(UIReplayShare, typeof(ui.replay.ReplayShare)),
        new(GameDeleteCapture, typeof(game.DeleteCapture)),
        new(CommandStreamUIReplayShare, typeof(command.stream.UIReplayShare)),
    ];
}
