/*
 * Lists the components common to all kinds of game, as rows of a key, a type and the facts under
 * which the row applies. The steps of Set pass these tables to Composition.TryGetRows, which keeps
 * the rows whose facts all hold, and Set.Add then creates, registers and links them one by one in
 * table order. The tables themselves create nothing. Activator builds each type at run time, so it
 * must derive from COM and have a public constructor without parameters; a mistake there compiles
 * and fails only when the game starts.
 */
using static com.tessarunvald.Composition.Facts;
using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What every run gets. The key decides when a component runs in a turn, the place here only when it starts.
public static partial class Composition
{
    /// <summary>
    /// Stands first in the full list and has a step of its own. Its rows ask for no facts, yet the
    /// step still fails when the HUD is unknown, because TryGetRows checks that before it looks at
    /// any row: a database without gameplay data gives version -1, which matches neither 0 nor 1.
    /// </summary>
    internal static readonly Row[] RendererFramework =
    [
        new(RenderFramework, typeof(renderer.Framework)),
        new(RenderMaterial, typeof(renderer.Material)),
    ];

    /// <summary>
    /// A row with several facts needs all of them. A single tour with HUD 1 that is no edit, replay
    /// or free play has the facts 1 + 2 + 8 + 16 + 64 = 91, which contain NoEdit | NoReplay = 3, so
    /// GameStatus is added; in the editor the sum is 90, the bit of NoEdit is missing and the row
    /// drops out. The two checker keys appear twice, but a game has either FreePlay or NoFreePlay,
    /// so one row per key remains. Keep such pairs exclusive, and give a component and its command
    /// stream the same facts.
    /// </summary>
    internal static readonly Row[] Game =
    [
        new(LevelLoader, typeof(level.Loader)),
        new(LevelPreview, typeof(level.Preview), NoEdit),

        new(SimulationPhysicsWorld, typeof(simulation.PhysicsWorld)),
        new(SimulationShootSimulator, typeof(simulation.ShootSimulator)),
        new(SimulationBall, typeof(simulation.Ball)),
        new(SimulationBumper, typeof(simulation.Bumper)),
        new(SimulationConveyor, typeof(simulation.Conveyor)),
        new(SimulationCup, typeof(simulation.Cup)),
        new(SimulationLevel, typeof(simulation.Level)),
        new(SimulationObstacle, typeof(simulation.Obstacle)),
        new(SimulationTarget, typeof(simulation.Target)),
        new(SimulationTerritory, typeof(simulation.Territory)),
        new(SimulationWind, typeof(simulation.Wind)),

        new(CommandStreamBigCup, typeof(command.stream.BigCup)),
        new(CommandStreamCamera, typeof(command.stream.CameraChanger)),
        new(CommandStreamCupAppearance, typeof(command.stream.CupAppearance)),
        new(CommandStreamGameAppearCup, typeof(command.stream.GameAppearCup)),
        new(CommandStreamGameContinue, typeof(command.stream.GameContinue)),
        new(CommandStreamGameFSM, typeof(command.stream.GameFSM)),
        new(CommandStreamGameGameHint, typeof(command.stream.GameHint)),
        new(CommandStreamGameOB, typeof(command.stream.GameOB)),
        new(CommandStreamGamePlayer, typeof(command.stream.GamePlayer)),
        new(CommandStreamGameResult, typeof(command.stream.GameResult)),
        new(CommandStreamGameRetry, typeof(command.stream.GameRetry)),
        new(CommandStreamGameScore, typeof(command.stream.GameScore)),
        new(CommandStreamGameTurnbase, typeof(command.stream.GameTurnbase)),
        new(CommandStreamGameTutorial, typeof(command.stream.GameTutorial)),
        new(CommandStreamVacuumCup, typeof(command.stream.VacuumCup)),
        new(CommandStreamLevelPreview, typeof(command.stream.LevelPreview), NoEdit),
        new(CommandStreamObserverGameCheat, typeof(command.stream.ObserverGameCheat)),
        new(CommandStreamSimulationBall, typeof(command.stream.SimulationBall)),
        new(CommandStreamSimulationShootSimulator, typeof(command.stream.SimulationShootSimulator)),
        new(CommandStreamSimulationLevel, typeof(command.stream.SimulationLevel)),
        new(CommandStreamSimulationObstacle, typeof(command.stream.SimulationObstacle)),
        new(CommandStreamSimulationTarget, typeof(command.stream.SimulationTarget)),
        new(CommandStreamSimulationWind, typeof(command.stream.SimulationWind)),

        new(ObserverCompletedGame, typeof(observer.CompletedGame)),
        new(ObserverGameOver, typeof(observer.GameOver)),
        new(ObserverGamePlayer, typeof(observer.GamePlayer)),
        new(ObserverModeSelector, typeof(observer.ModeSelector)),
        new(ObserverOB, typeof(observer.OB)),
        new(ObserverSaveGame, typeof(observer.SaveGame)),
        new(ObserverSimulationBall, typeof(observer.SimulationBall)),
        new(ObserverSimulationCup, typeof(observer.SimulationCup)),
        new(ObserverSimulationLevel, typeof(observer.SimulationLevel)),
        new(ObserverSimulationWind, typeof(observer.SimulationWind)),
        new(ObserverSlidePad, typeof(observer.SlidePad)),
        new(ObserverStartAiming, typeof(observer.StartAiming)),
        new(ObserverStartATurn, typeof(observer.StartATurn)),
        new(ObserverStartGame, typeof(observer.StartGame)),
        new(ObserverStartSimulate, typeof(observer.StartSimulate)),
        new(ObserverGameCamera, typeof(observer.GameCamera)),
        new(ObserverGameContinue, typeof(observer.GameContinue)),
        new(ObserverGamePlayContinue, typeof(observer.GamePlayContinue), NoReplay),
        new(ObserverGameScore, typeof(observer.GameScore)),
        new(ObserverLevel, typeof(observer.Level)),
        new(ObserverLevelAddBumper, typeof(observer.LevelAddBumper)),
        new(ObserverLevelAddConveyor, typeof(observer.LevelAddConveyor)),
        new(ObserverLevelAddWay, typeof(observer.LevelAddWay)),
        new(ObserverLevelAddObstacle, typeof(observer.LevelAddObstacle)),
        new(ObserverLevelAddTarget, typeof(observer.LevelAddTarget)),
        new(ObserverLevelUpdateLandCollision, typeof(observer.LevelUpdateLandCollision)),
        new(ObserverUIGameHUD00, typeof(observer.UIGameHUD00)),
        new(ObserverGameReplay, typeof(observer.GameReplay)),
        new(ObserverGameItem, typeof(observer.GameItem)),

        new(UIHID, typeof(ui.HID)),

        new(GameAppearCup, typeof(game.AppearCup)),
        new(GameBGM, typeof(game.BGM)),
        new(GameCameraChanger, typeof(game.CameraChanger)),
        new(GameCameraWorkAim, typeof(game.CameraWorkAim)),
        new(GameCapture, typeof(game.Capture)),
        new(GameContinue, typeof(game.Continue)),
        new(GameFSM, typeof(game.FSM)),
        new(GameHint, typeof(game.Hint)),
        new(GameOB, typeof(game.OB)),
        new(GameObstacle, typeof(game.Obstacle)),
        new(GamePlayer, typeof(game.Player)),
        new(GameResult, typeof(game.Result)),
        new(GameResultPlayCollection, typeof(game.result.PlayCollection)),
        new(GameRetry, typeof(game.Retry)),
        new(GameScore, typeof(game.Score)),
        new(GameStatus, typeof(game.Status), NoEdit | NoReplay),
        new(GameShoot, typeof(game.Shoot)),
        new(GameTarget, typeof(game.Target)),
        new(GameTurn, typeof(game.Turn)),
        new(GameTurnbase, typeof(game.Turnbase)),
        new(GameTutorial, typeof(game.Tutorial)),
        new(GameCupAppearCupChecker, typeof(game.cup.AppearCupCheckerHelper), FreePlay),
        new(GameCupAppearCupChecker, typeof(game.cup.AppearCupChecker), NoFreePlay),
        new(GameTargetAcquiredTargetChecker, typeof(game.target.AcquiredTargetCheckerTargetIntroduction), FreePlay),
        new(GameTargetAcquiredTargetChecker, typeof(game.target.AcquiredTargetChecker), NoFreePlay),
        new(CommandStreamGameCupAppearCupChecker, typeof(command.stream.game.cup.AppearCupChecker)),
        new(CommandStreamGameTargetAcqtuiredTargetChecker, typeof(command.stream.game.target.AcquiredTargetChecker)),
        new(GameRetrySaveResult, typeof(game.retry.SaveResultForSingle), SingleTour),
        new(CommandStreamGameRetrySaveResult, typeof(command.stream.GameRetrySaveResult), SingleTour),
    ];

    /// <summary>
    /// Set.RecreateItems deletes every key of this table and adds the table again for a retry, so a
    /// component placed here loses its state then, and one placed elsewhere keeps its object. The
    /// deletion does not look at facts, while the adding does; with no facts on these rows both
    /// cover the same keys. UIGameHUD00Item has no HUD fact either, so it is added with both HUD
    /// versions.
    /// </summary>
    internal static readonly Row[] Items =
    [
        new(GameItem, typeof(game.Item)),
        new(GameItemExecutor, typeof(game.ItemExecutor)),
        new(GameItemFactory, typeof(game.ItemFactory)),
        new(CommandStreamFinishedAppearItem, typeof(command.stream.FinishedAppearItem)),
        new(CommandStreamFinishedUseAllItem, typeof(command.stream.FinishedUseAllItem)),
        new(CommandStreamFinishedUseItem, typeof(command.stream.FinishedUseItem)),
        new(CommandStreamGameItem, typeof(command.stream.GameItem)),
        new(CommandStreamGameItemExecutor, typeof(command.stream.GameItemExecutor)),
        new(RendererThumbnailItem, typeof(renderer.thumbnail.Item)),
        new(RendererItemAppearance, typeof(renderer.ItemAppearance)),
        new(RendererItemEquipment, typeof(renderer.ItemEquipment)),
        new(UIGameHUD00Item, typeof(ui.game.hud00.Item)),
    ];

    /// <summary>
    /// Comes last in Set.AddCOMForGame, after Game and Items, so GameCameraWorkAim from the Game
    /// table is already added when this stream is.
    /// </summary>
    internal static readonly Row[] AimingCamera =
    [
        new(CommandStreamCameraWorkAim, typeof(command.stream.CameraWorkAim)),
    ];

    /// <summary>
    /// Set.AddCOMRendererForGame adds this table first, then Hud and RendererLevel. The audience,
    /// its seats and the water hazard drop out in the editor through NoEdit, while the background
    /// stays. Some command streams and observers stand here too, so they are missing until this
    /// step has run.
    /// </summary>
    internal static readonly Row[] RendererGame =
    [
        new(RendererGPU, typeof(renderer.GPU)),

        new(RenderBall, typeof(renderer.RenderBall)),
        new(RendererThumbnailAbility, typeof(renderer.thumbnail.Ability)),
        new(RenderASM, typeof(renderer.ASM)),
        new(RendererBigcup, typeof(renderer.Bigcup)),
        new(RendererGameFade, typeof(renderer.game.Fade)),
        new(RenderCup, typeof(renderer.game.RenderCup)),
        new(RendererGameWind, typeof(renderer.game.Wind)),
        new(RendererHintAbility, typeof(renderer.HintAbility)),
        new(RendererHintGoalTarget, typeof(renderer.HintGoalTarget)),
        new(RenderBallImpact, typeof(renderer.RenderBallImpact)),
        new(RendererVacuumCup, typeof(renderer.VacuumCup)),
        new(CommandStreamScenePlayer, typeof(command.stream.ScenePlayer)),
        new(CommandStreamRenderBall, typeof(command.stream.RenderBall)),
        new(CommandStreamRenderHintGoalTarget, typeof(command.stream.RenderHintGoalTarget)),
        new(ObserverGameCheat, typeof(observer.GameCheat)),
        new(ObserverRenderBall, typeof(observer.RenderBall)),
        new(ObserverRenderObstacle, typeof(observer.RenderObstacle)),
        new(ObserverRenderTarget, typeof(observer.RenderTarget)),
        new(ObserverRetry, typeof(observer.Retry)),
        new(RenderAudience, typeof(renderer.game.Audience), NoEdit),
        new(RenderAudienceSeat, typeof(renderer.game.AudienceSeat), NoEdit),
        new(RenderWaterHazard, typeof(renderer.game.WaterHazard), NoEdit),
        new(RenderBackground, typeof(renderer.game.Background)),
    ];

    /// <summary>
    /// Link gives the first three a handler that looks up the level when the renderer asks, not
    /// when it is added. That matters in the editor, where the Edit table with the Level key comes
    /// after this one in the full list. Outside the editor the lookup finds no level and the
    /// handler does nothing. The course's bumper and way renderers are in Edit instead.
    /// </summary>
    internal static readonly Row[] RendererLevel =
    [
        new(RendererLevelObstacle, typeof(renderer.level.ObstacleRender)),
        new(RendererLevelTarget, typeof(renderer.level.TargetRender)),
        new(RendererLevelConveyor, typeof(renderer.level.ConveyorRender)),
        new(RendererGameGuidelineForSimulateBall, typeof(renderer.game.RenderGuidelineForSimulateBall)),
    ];

    /// <summary>
    /// Added by Set.AddCOMSound, and in the full list after the level renderers but before anything
    /// for editing, lessons or replays.
    /// </summary>
    internal static readonly Row[] Sound =
    [
        new(SoundClipPlayer, typeof(sound.ClipPlayer)),
    ];

    /// <summary>
    /// TryGetRows puts this table at the very end, after the editor, lesson and replay tables, so a
    /// new optional table belongs before it. CommandStreamScenePlayer is added much earlier, with
    /// RendererGame.
    /// </summary>
    internal static readonly Row[] AfterSettingCamera =
    [
        new(RenderScenePlayer, typeof(renderer.scene.Player)),
    ];
}
