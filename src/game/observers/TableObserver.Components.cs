/*
 * Gives the rows of an observer typed access to the game's components: each property hands one
 * COMs key and one class to Find, which asks coms anew at every read and yields null while coms is
 * unset or lacks the key. Nothing is cached here, so a component that is registered later is seen
 * by the next read. Rows call through ?., which skips the whole call, arguments included, when the
 * component is absent. Only the keys in the constructor's required list hold up the start of an
 * observer, and rows added with Always can run even before those are found.
 */
namespace com.tessarunvald.observer;

// The components that observers call, each under its one name. A look-up is an array access and a cast.
public abstract partial class TableObserver
{
    /// <summary>
    /// The compiler does not check that class and key belong together, since the key is a plain
    /// enum value and T need only be a COM. A new property has to name a class that fits what is
    /// registered under its key.
    /// </summary>
    protected simulation.Ball? ball => Find<simulation.Ball>(COMs.SimulationBall);
    /// <summary>
    /// ChangeAim calls this in a fixed order: ClearCalcSimulate before the change, and
    /// PlayForceStep only after ClearPreview, so that the new path is not mixed with marks of the
    /// old one.
    /// </summary>
    protected simulation.ShootSimulator? simulator => Find<simulation.ShootSimulator>(COMs.SimulationShootSimulator);
    protected simulation.Level? course => Find<simulation.Level>(COMs.SimulationLevel);
    /// <summary>
    /// Target is a different class in each layer: this one belongs to the simulation, game_targets
    /// to the game, render_targets to the picture and hud_target to the HUD. ClearPreview clears
    /// the pre-occupied targets on this one.
    /// </summary>
    protected simulation.Target? targets => Find<simulation.Target>(COMs.SimulationTarget);
    protected simulation.Obstacle? obstacles => Find<simulation.Obstacle>(COMs.SimulationObstacle);
    /// <summary>
    /// The observer LevelAddBumper lists this key as required and adds its rows with On, which is
    /// why its Rebuild may read the property with the ! operator.
    /// </summary>
    protected simulation.Bumper? bumpers => Find<simulation.Bumper>(COMs.SimulationBumper);
    protected simulation.Conveyor? conveyors => Find<simulation.Conveyor>(COMs.SimulationConveyor);
    protected simulation.Cup? cup => Find<simulation.Cup>(COMs.SimulationCup);
    protected simulation.Wind? wind => Find<simulation.Wind>(COMs.SimulationWind);
    /// <summary>
    /// Holds the list of bumpers from which LevelAddBumper rebuilds the simulation. That observer
    /// does not require this key, so it checks for null before it clears anything.
    /// </summary>
    protected level.System? level_system => Find<level.System>(COMs.Level);

    protected game.FSM? fsm => Find<game.FSM>(COMs.GameFSM);
    protected game.Turnbase? turnbase => Find<game.Turnbase>(COMs.GameTurnbase);
    protected game.Turn? turn => Find<game.Turn>(COMs.GameTurn);
    protected game.Player? player => Find<game.Player>(COMs.GamePlayer);
    protected game.Score? score => Find<game.Score>(COMs.GameScore);
    protected game.Shoot? shot_log => Find<game.Shoot>(COMs.GameShoot);
    protected game.Status? status => Find<game.Status>(COMs.GameStatus);
    protected game.Result? result => Find<game.Result>(COMs.GameResult);
    protected game.Target? game_targets => Find<game.Target>(COMs.GameTarget);
    protected game.Obstacle? game_obstacles => Find<game.Obstacle>(COMs.GameObstacle);
    protected game.target.AcquiredTargetChecker? target_checker => Find<game.target.AcquiredTargetChecker>(COMs.GameTargetAcquiredTargetChecker);
    /// <summary>
    /// Reads the same key as target_checker but asks for another class. Both properties look at the
    /// one component registered there, so they never stand for two components side by side.
    /// </summary>
    protected game.target.AcquiredTargetCheckerTargetIntroduction? target_introducer =>
        Find<game.target.AcquiredTargetCheckerTargetIntroduction>(COMs.GameTargetAcquiredTargetChecker);
    protected game.AppearCup? cup_appearance => Find<game.AppearCup>(COMs.GameAppearCup);
    protected game.cup.AppearCupChecker? cup_checker => Find<game.cup.AppearCupChecker>(COMs.GameCupAppearCupChecker);
    protected game.OB? ob => Find<game.OB>(COMs.GameOB);
    protected game.Continue? continue_offer => Find<game.Continue>(COMs.GameContinue);
    protected game.Retry? retry => Find<game.Retry>(COMs.GameRetry);
    protected game.retry.SaveResult? retry_saver => Find<game.retry.SaveResult>(COMs.GameRetrySaveResult);
    /// <summary>
    /// UseItem queues the chosen items and hands out the first, and NotifyFinishedUseItem hands out
    /// the next. With two items, UseItem raises UseItemEvent for the first, one
    /// NotifyFinishedUseItem raises it for the second, and another raises FinishedUseAllItemEvent.
    /// </summary>
    protected game.Item? items => Find<game.Item>(COMs.GameItem);
    /// <summary>
    /// InvokeItem raises the event of the effect and then FinishedUseItemEvent within the same
    /// call, and raises neither for an id that the factory cannot make. RestoreItem applies an
    /// effect without raising FinishedUseItemEvent.
    /// </summary>
    protected game.ItemExecutor? item_executor => Find<game.ItemExecutor>(COMs.GameItemExecutor);
    /// <summary>
    /// TeachShoot reads the first recorded shot from the level preview, and returns false without
    /// raising its event when there is no preview or no such shot. The power ratio it passes on is
    /// always 1, and the horizontal spin goes before the vertical.
    /// </summary>
    protected game.Hint? recorded_shots => Find<game.Hint>(COMs.GameHint);
    protected game.Capture? capture => Find<game.Capture>(COMs.GameCapture);
    protected game.BackupReplay? backup_replay => Find<game.BackupReplay>(COMs.GameBackupReplay);
    protected game.BGM? music => Find<game.BGM>(COMs.GameBGM);
    protected sound.ClipPlayer? sounds => Find<sound.ClipPlayer>(COMs.SoundClipPlayer);
    protected game.CameraChanger? camera_changer => Find<game.CameraChanger>(COMs.GameCameraChanger);
    protected game.CameraWorkAim? camera => Find<game.CameraWorkAim>(COMs.GameCameraWorkAim);
    protected game.CameraWorkEdit? edit_camera => Find<game.CameraWorkEdit>(COMs.GameCameraWorkEdit);

    protected renderer.scene.Player? scenes => Find<renderer.scene.Player>(COMs.RenderScenePlayer);
    protected renderer.ASM? render_sequences => Find<renderer.ASM>(COMs.RenderASM);
    protected renderer.RenderBall? render_ball => Find<renderer.RenderBall>(COMs.RenderBall);
    protected renderer.RenderBallImpact? render_impact => Find<renderer.RenderBallImpact>(COMs.RenderBallImpact);
    protected renderer.game.Ability? render_ability => Find<renderer.game.Ability>(COMs.RendererGameAbility);
    protected renderer.game.RenderCup? render_cup => Find<renderer.game.RenderCup>(COMs.RenderCup);
    protected renderer.game.Wind? render_wind => Find<renderer.game.Wind>(COMs.RendererGameWind);
    protected renderer.game.RenderGuidelineForSimulateBall? guideline =>
        Find<renderer.game.RenderGuidelineForSimulateBall>(COMs.RendererGameGuidelineForSimulateBall);
    protected renderer.level.TargetRender? render_targets => Find<renderer.level.TargetRender>(COMs.RendererLevelTarget);
    protected renderer.level.ObstacleRender? render_obstacles => Find<renderer.level.ObstacleRender>(COMs.RendererLevelObstacle);
    protected renderer.level.BumperRender? render_bumpers => Find<renderer.level.BumperRender>(COMs.RendererLevelBumper);
    protected renderer.level.ConveyorRender? render_conveyors => Find<renderer.level.ConveyorRender>(COMs.RendererLevelConveyor);
    protected renderer.level.WayRender? render_ways => Find<renderer.level.WayRender>(COMs.RendererLevelWay);
    protected renderer.level.Grid? render_grid => Find<renderer.level.Grid>(COMs.RendererLevelGrid);
    protected renderer.ItemAppearance? item_appearance => Find<renderer.ItemAppearance>(COMs.RendererItemAppearance);
    protected renderer.ItemEquipment? equipment => Find<renderer.ItemEquipment>(COMs.RendererItemEquipment);
    protected renderer.Bigcup? big_cup => Find<renderer.Bigcup>(COMs.RendererBigcup);
    protected renderer.VacuumCup? vacuum_cup => Find<renderer.VacuumCup>(COMs.RendererVacuumCup);
    protected renderer.HintAbility? ability_hints => Find<renderer.HintAbility>(COMs.RendererHintAbility);
    /// <summary>
    /// ItemExecutor.RestoreItem looks this component up by the same key and calls Restore on it
    /// directly. It returns false for that item all the same, so its result does not tell whether
    /// the mark is back.
    /// </summary>
    protected renderer.HintGoalTarget? goal_hint => Find<renderer.HintGoalTarget>(COMs.RendererHintGoalTarget);

    protected ui.game.hud00.Controller? hud => Find<ui.game.hud00.Controller>(COMs.UIGameHUD00Controller);
    protected ui.game.hud01.Pull? hud_pull => Find<ui.game.hud01.Pull>(COMs.UIGameHUD01Pull);
    protected ui.game.hud01.Spin? hud_spin => Find<ui.game.hud01.Spin>(COMs.UIGameHUD01Spin);
    protected ui.game.hud01.SelectAbilities? hud_shot_type => Find<ui.game.hud01.SelectAbilities>(COMs.UIGameHUD01SelectAbilities);
    /// <summary>
    /// The key has no 01 although the class lives in hud01, so keys cannot be derived from the
    /// names of classes.
    /// </summary>
    protected ui.game.hud01.Stroke? hud_stroke => Find<ui.game.hud01.Stroke>(COMs.UIGameHUDStroke);
    protected ui.game.hud.Score? hud_score => Find<ui.game.hud.Score>(COMs.UIGameHUDScore);
    protected ui.game.hud.Stamina? hud_hearts => Find<ui.game.hud.Stamina>(COMs.UIGameHUDStamina);
    protected ui.game.hud00.Ability? hud_abilities => Find<ui.game.hud00.Ability>(COMs.UIGameHUD00Ability);
    protected ui.game.hud00.Camera? hud_camera_area => Find<ui.game.hud00.Camera>(COMs.UIGameHUD00Camera);
    protected ui.game.hud00.Item? hud_items => Find<ui.game.hud00.Item>(COMs.UIGameHUD00Item);
    protected ui.game.hud00.Pause? hud_pause => Find<ui.game.hud00.Pause>(COMs.UIGameHUD00Pause);
    protected ui.game.hud00.Target? hud_target => Find<ui.game.hud00.Target>(COMs.UIGameHUD00Target);
    protected ui.game.hud00.Wind? hud_wind => Find<ui.game.hud00.Wind>(COMs.UIGameHUD00Wind);
    protected ui.game.hud00.Gauge? hud_gauge => Find<ui.game.hud00.Gauge>(COMs.UIGameHUD00Gauge);
    protected ui.game.hud00.Handle? hud_dial => Find<ui.game.hud00.Handle>(COMs.UIGameHUD00Handle);
    protected ui.game.hud00.Piece? hud_shot_menu => Find<ui.game.hud00.Piece>(COMs.UIGameHUD00Piece);
    protected ui.game.hud00.ShootSpin? hud_sliders => Find<ui.game.hud00.ShootSpin>(COMs.UIGameHUD00ShootSpin);
    protected ui.game.SlidePad? slide_pad => Find<ui.game.SlidePad>(COMs.UIGameSlidePad);
    protected ui.game.hud01.SupportGadgetsFinger? finger => Find<ui.game.hud01.SupportGadgetsFinger>(COMs.UIGameHUD01SupportGadgetsFinger);
    protected ui.game.hud01.SupportGadgetsFingerInduction? pointer =>
        Find<ui.game.hud01.SupportGadgetsFingerInduction>(COMs.UIGameHUD01SupportGadgetsFingerInduction);
    protected ui.game.Hint? hint_window => Find<ui.game.Hint>(COMs.UIGameHint);
    protected ui.game.hud.Telop? telop => Find<ui.game.hud.Telop>(COMs.UIGameHUDTelop);
    protected ui.game.hud.ConfirmRetry? retry_question => Find<ui.game.hud.ConfirmRetry>(COMs.UIGameHUDConfirmRetry);
    protected ui.game.hud.ConfirmRecoverEnergy? energy_question => Find<ui.game.hud.ConfirmRecoverEnergy>(COMs.UIGameHUDConfirmRecoverEnergy);
    protected ui.game.hud.SetupGameplay? retry_setup => Find<ui.game.hud.SetupGameplay>(COMs.UIGameHUDSetupGameplay);
    protected ui.replay.Player? replay_controls => Find<ui.replay.Player>(COMs.UIReplayPlayer);
    protected ui.replay.ReplayShare? replay_share => Find<ui.replay.ReplayShare>(COMs.UIReplayShare);
    protected game.Tutorial? tutorial => Find<game.Tutorial>(COMs.GameTutorial);
    protected game.tutorial.FreePlay? free_play => Find<game.tutorial.FreePlay>(COMs.GameTutorialFreePlay);
    /// <summary>
    /// The three aids have separate keys, unlike the two target checkers, so finding one says
    /// nothing about the others.
    /// </summary>
    protected game.tutorial.AimingHelperTargetIsZero? aid_without_targets =>
        Find<game.tutorial.AimingHelperTargetIsZero>(COMs.GameTutorialAimingHelperTargetIsZero);
    protected game.tutorial.AimingHelperHaveTargets? aid_with_targets =>
        Find<game.tutorial.AimingHelperHaveTargets>(COMs.GameTutorialAimingHelperHaveTargets);
    protected game.tutorial.AimingHelperAppearedCup? aid_with_cup =>
        Find<game.tutorial.AimingHelperAppearedCup>(COMs.GameTutorialAimingHelperAppearedCup);
    protected ui.DialGame? game_dial => Find<ui.DialGame>(COMs.UIDialGame);
    protected ui.DialLevelEdit? edit_dial => Find<ui.DialLevelEdit>(COMs.UIDialLevelEdit);
    protected renderer.game.SupportGadgetGimmickPoint? gimmick_points =>
        Find<renderer.game.SupportGadgetGimmickPoint>(COMs.RendererGameSupportGadgetGimmickPoint);
}
