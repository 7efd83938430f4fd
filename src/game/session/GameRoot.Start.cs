/*
 * Takes a game or the editor from an empty root to the moment when the user may play. SetupPhase
 * registers the start steps in order, and after them the updates that drive the components. Run
 * calls a step and turns its Failed, Waiting or Done into the result and the completed flag that
 * the phases expect. The steps hand their results on through fields such as gameplay_parameter_,
 * coms_ and rejoin_, so a step relies on those before it. Steps that do not concern the current
 * mode or a new game mostly report Done at once.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using kx.core;
using rna.tessarunvald;
using static com.tessarunvald.COMs;
using Framework = com.tessarunvald.renderer.Framework;
using Loader = com.tessarunvald.level.Loader;
using Modes = rna.tessarunvald.GameplayParameter.Modes;
using Preview = com.tessarunvald.level.Preview;

namespace cinematic;

// The start of a game, from top to bottom. A step that is done is followed by the next in the same frame; one that fails ends the root.
public partial class Tessarunvald
{
    /// <summary>
    /// The order counts: IsInitializedCOMs stops at the first component that is not ready, so those
    /// behind it get no Process from that call.
    /// </summary>
    static readonly COMs[] kGame =
    [
        SimulationPhysicsWorld, SimulationBall, SimulationBumper, SimulationCup, SimulationObstacle, SimulationTarget, SimulationTerritory,
        SimulationWind, ObserverModeSelector, GameCameraWorkAim, GameCameraChanger, GameFSM,
    ];

    static readonly COMs[] kGameRenderers =
    [
        RenderBall, RendererGPU, RendererLevelObstacle, RendererLevelTarget, RendererLevelBumper, RendererLevelConveyor, RendererLevelWay,
        RenderScenePlayer,
    ];

    static readonly COMs[] kEdit = [GameCameraWorkEdit, Level, WorkspaceForLevel];

    static readonly COMs[] kEditRenderers =
    [
        RendererLevelObstacle, RendererLevelTarget, RendererLevelBumper, RendererLevelConveyor, RendererWorkdspaceForLevelObstacle,
        RendererWorkdspaceForLevelTarget, RendererWorkdspaceForLevelBumper, RendererWorkdspaceForLevelConveyor, RendererLevelGrid, UIRoot, UIEdit,
        UIBallRotation, UIBallTranslation, UIDialBallTransformer, UIDialGame, UIDialLevelEdit, UILandSelector, UILevelFiler, UILevelSelector,
        UILevelTransformer, UIObstacleSelector, UIRedoUndo, UITargetSelector, UILevelViewer,
    ];

    /// <summary>All components have been added: a key that is still empty will never be filled.</summary>
    bool has_all_coms_;
    bool completed_start_game_;
    /// <summary>
    /// Null for a new game. InitializeRejoinPhase fills it from the rejoin data, and the later
    /// rejoin steps test it to see whether they have work to do.
    /// </summary>
    dna.tessarunvald.game.Rejoin? rejoin_;

    /// <summary>
    /// Waiting makes Run return true with completed false, so the same step is called again.
    /// </summary>
    enum Step { Failed, Waiting, Done }

    /// <summary>
    /// The mode is tested bit by bit, so both properties can be true. AddCOMsPhase then adds the
    /// game's components as well, while WaitSetupLevelPhase takes the editor's way.
    /// </summary>
    bool IsGame => (mode_ & Modes.Game) != 0;
    bool IsEdit => (mode_ & Modes.Edit) != 0;

    protected override bool SetupPhase()
    {
        // Order is part of the logic. The rejoin data must be in the parameter before
        // SetupCOMsPhase passes it on, the framework's camera must exist before AddCOMsPhase, and
        // the components must be there before a level is requested.
        Func<double, Step>[] start =
        [
            CreateDummyGameplayPhase, SetupGameParameterPhase, InitializeRejoinPhase, CreateRootPhase, SetupSubjectPhase, SetupCOMsPhase,
            SetupRendererFrameworkPhase, WaitSetupRendererFrameworkPhase, AddCOMsPhase, WaitInitializeCOMsBeforeSetupLevel, SetupCameraPhase,
            SetupLevelPhase, AddAfterSettingCameraCOMsPhase, WaitSetupLevelParameterPhase, WaitInitializePhaseForGame,
            WaitInitializePhaseForRenderGame, WaitInitializePhaseForEdit, WaitInitializePhaseForRenderEdit, RequestCreateLevelPhase,
            WaitSetupLevelPhase, SetupGamePhase, StartingPhase, SetupStartGameForRejoinPhase, WaitStartGameForRejoinPhase, SetupRejoinPhase,
            WaitRejoinPhase, PracticePhase, SetupDisplayPhase,
        ];
        // All and the chain of && stop at the first phase that cannot be added, and the whole
        // setup then returns false.
        return start.All(step => AddPhase(PhaseCategories.Initialize, (double time_step, out bool completed) => Run(step, time_step, out completed)))
            && AddPhase(PhaseCategories.FixedUpdate, COMFixedProcess)
            && AddPhase(PhaseCategories.LateUpdate, COMLateProcess)
            && AddPhase(PhaseCategories.RealtimeUpdate, COMRealtimeProcess)
            && AddPhase(PhaseCategories.RealtimeUpdate, FirstSetupCameraPhase)
            && AddPhase(PhaseCategories.RealtimeUpdate, UpdateDevelopGameplayParameterPhase);
    }

    /// <summary>Runs one step. It does not wait for a component that can never start.</summary>
    bool Run(Func<double, Step> step, double time_step, out bool completed)
    {
        var outcome = step(time_step);
        completed = outcome == Step.Done;
        // Stays null when the step itself failed, because IsFailed is then not asked; the log
        // names the step's method instead of a component.
        string? culprit = null;
        // A step that is Done passes without a look at the components. One that is Waiting passes
        // unless IsFailed reports true. Before SetupCOMsPhase coms_ is null, the comparison gives
        // null != true, and waiting is allowed.
        if (outcome != Step.Failed && (completed || coms_?.IsFailed(out culprit, has_all_coms_) != true)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, $"The game cannot start: {culprit ?? step.Method.Name} has failed");
        // The file would fail in the same way at every start; without it the play counts as given up.
        if (state_gameplay_?.rejoin_data != null) new com.tessarunvald.game.RejoinFile().DeleteCache();
        return false;
    }

    /// <summary>
    /// Must has no way to wait and Until has no way to fail; a wait that cannot end is broken off
    /// by Run.
    /// </summary>
    static Step Must(bool success) => success ? Step.Done : Step.Failed;
    static Step Until(bool done) => done ? Step.Done : Step.Waiting;

    /// <summary>Goes on with the start of these components, one after the other. Keys that the game lacks are skipped.</summary>
    bool IsInitializedCOMs(ReadOnlySpan<COMs> keys, double time_step)
    {
        foreach (var key in keys)
        {
            if (!coms_!.TryGet(key, out var component)) continue;
            // A component that becomes ready in this call lets the loop go on at once. The next
            // call starts again at the first key, so components that are ready are processed again
            // while a later one is awaited.
            component.Process(time_step);
            if (component.IsInitialized()) continue;
            coms_.NotifyWaiting(time_step);
            return false;
        }
        return true;
    }

    /// <summary>The editor has no screen before it that fills the session.</summary>
    Step CreateDummyGameplayPhase(double _)
    {
        if (!IsEdit) return Step.Done;
        // The pattern also fails when statesystem is null, which ends the start of the editor
        // here.
        if (kernel.Global.statesystem is not { ingame_gameplay: var play, user: var user }) return Step.Failed;
        var dice = new Random((int)kx.gameplay.unixtime.Manager.GetInstance().GetNowTime());
        return Must(play.Init(state.ingame.GamePlay.Rules.SingleTour) && play.InitOfflineMachmake() && play.InitGamePlay(20) && play.InitTeam(1)
            && play.InitUser(1, 4) && play.InitUser(0, 0, 0, user.PlayCharacterId, "preview-0", 0, 0, true)
            && play.InitUserDevelopTemporary(0, dice.Next(1000), dice.Next(1000), dice.Next(1000), dice.Next(1000))
            && play.InitDefaultRadii());
    }

    Step SetupGameParameterPhase(double _)
    {
        // A parameter that is already set comes first, and if it is not valid it is refilled with
        // the editor's defaults. Next comes the session, and plain defaults are the last choice.
        var made = gameplay_parameter_ != null ? gameplay_parameter_.Valid() || gameplay_parameter_.CreateDefaultForEdit()
            : state_gameplay_ != null ? StateGameplayToGameParameter(state_gameplay_, out gameplay_parameter_)
            : CreateDefaultGameplayParameter(out gameplay_parameter_);
        if (!made) return Step.Failed;
        // Whichever source was used, the mode of this root replaces the one in the parameter.
        gameplay_parameter_!.mode = mode_;
        if (IsEdit) gameplay_parameter_.renderer |= GameplayParameter.Renderer.RequestFullLoading;
        return Step.Done;
    }

    /// <summary>
    /// Without rejoin data the first half is true and rejoin_ stays null. With it, CreateDNA must
    /// succeed before the parameter is initialized from the result.
    /// </summary>
    Step InitializeRejoinPhase(double _) => Must(gameplay_parameter_!.rejoin_data is not { } file ||
        new com.tessarunvald.game.RejoinImporter().CreateDNA(file, out rejoin_) && gameplay_parameter_.Initialize(rejoin_));

    Step CreateRootPhase(double _) => Must(CreateGameObjectWithGameLayer("root_in-game", out root_));

    Step SetupSubjectPhase(double time_step)
    {
        // The step is called again while it waits, so the subject is created on the first call and
        // merely processed on later ones.
        if (subject_ == null)
        {
            subject_ = new();
            if (!subject_.Initialize()) return Step.Failed;
        }
        subject_.Process(time_step);
        return Until(subject_.IsInitialized());
    }

    Step SetupCOMsPhase(double _)
    {
        // The rejoin data may have changed the parameter since SetupGameParameterPhase, so it is
        // checked once more before components are built on it.
        if (!gameplay_parameter_!.Valid()) return Step.Failed;
        coms_ = new();
        return Must(coms_.Initialize(gameplay_parameter_, root_, camera_, null, OnAddCOM));
    }

    Step SetupRendererFrameworkPhase(double _) => Must(!IsGame || coms_!.AddCOMRendererFramework());

    Step WaitSetupRendererFrameworkPhase(double time_step)
    {
        if (!IsGame) return Step.Done;
        // The framework is started ahead of the other components because its camera has to be
        // handed to coms_ before AddCOMsPhase adds them.
        if (!IsInitializedCOMs([RenderFramework, RenderMaterial], time_step)) return Step.Waiting;
        if (Find<Framework>(RenderFramework) is not { } framework || !framework.GetCamera(out var camera)) return Step.Failed;
        coms_!.SetGameCamera(camera);
        return Step.Done;
    }

    /// <summary>Adds all at once: some components fail when they are processed before a companion is there.</summary>
    Step AddCOMsPhase(double _)
    {
        if (IsGame)
        {
            if (!coms_!.AddCOMForGame() || !coms_.AddCOMRendererForGame() || !coms_.AddCOMSound() || Turnbase is not { } turnbase) return Step.Failed;
            turnbase.SetDispatchCommandsCallback(OnDispatchCommands);
            turnbase.SetUpdateProcess(OnUpdateProcess);
            // The lambda reads FatalErrorEvent when it is raised, so handlers that join the root
            // later are called too.
            turnbase.FatalErrorEvent += () => FatalErrorEvent?.Invoke();
            // A missing GameRetrySaveResult merely skips this subscription, whereas a missing
            // Turnbase has already ended the start.
            Find<com.tessarunvald.game.retry.SaveResult>(GameRetrySaveResult)?.FatalErrorEvent += () => FatalErrorEvent?.Invoke();
            game_player_ = Find<com.tessarunvald.game.Player>(GamePlayer);
        }
        if (!coms_!.AddCOMForEdit() || !coms_.AddCOMRendererForEdit()) return Step.Failed;
        if (gameplay_parameter_!.IsTutorialPlay()) coms_.AddCOMForTutorial();
        if (gameplay_parameter_.IsFreePlay()) coms_.AddCOMForTutorialFreePlay();
        if (!gameplay_parameter_.IsReplay()) return Step.Done;
        if (!coms_.AddCOMForReplay()) return Step.Failed;
        Turnbase?.NotifyPlayReplay();
        return Step.Done;
    }

    /// <summary>The markers of the free play must be ready before the targets of the level arrive.</summary>
    Step WaitInitializeCOMsBeforeSetupLevel(double _)
    {
        COMForceProcess();
        // A missing component gives null, and null != false is true, so the step is done. A
        // component that is present and not ready gives false and keeps the step waiting.
        return Until(Find<COM>(RendererGameSupportGadgetGimmickPoint)?.IsInitialized() != false);
    }

    Step SetupCameraPhase(double _)
    {
        // camera_ decides just whether this step applies; what the components receive is the
        // framework's camera.
        if (camera_ == null || Find<Framework>(RenderFramework) is not { } framework || !framework.GetCamera(out var camera)) return Step.Done;
        // A component that is present answers with the result of its own SetCamera, needed or not.
        // A missing one passes if it is not needed: no GameCameraWorkReplay gives true, no
        // GameCameraWorkAim gives false.
        bool Give(COMs key, bool needed) => Find<com.tessarunvald.game.CameraWork>(key)?.SetCamera(camera) ?? !needed;
        return Must(Find<com.tessarunvald.game.CameraChanger>(GameCameraChanger)?.SetCamera(camera) == true
            && Give(GameCameraWorkEdit, IsEdit) && Give(GameCameraWorkAim, true) && Give(GameCameraWorkReplay, false));
    }

    Step SetupLevelPhase(double _)
    {
        COMForceProcess();
        if (Find<Loader>(LevelLoader) is not { } loader) return Step.Failed;
        if (!loader.GetLevelBinary(out var level)) return Step.Waiting;
        // The editor merely waits for the binary here and loads it in WaitSetupLevelPhase. A game
        // without the editor needs a preview that accepts the level.
        return Must(IsEdit || Find<Preview>(LevelPreview)?.RequestCreateLevelWithBinary(level, gameplay_parameter_!.level.motif.value) == true);
    }

    Step AddAfterSettingCameraCOMsPhase(double _)
    {
        // From the next step on, Run passes true to IsFailed, so a wait for a component that was
        // not added can be broken off.
        has_all_coms_ = coms_!.AddAfterSettingCamera();
        return Must(has_all_coms_);
    }

    /// <summary>The renderers load only the kinds of targets and obstacles that the level uses.</summary>
    Step WaitSetupLevelParameterPhase(double time_step)
    {
        // Taken by ref so that the two flags are set in the parameter itself and not in a copy.
        // Without a preview nothing is left to report the kinds, so both flags are set here and
        // the step is done.
        ref var level = ref gameplay_parameter_!.level;
        if (Find<Preview>(LevelPreview) is not { } preview) level.target.initialized = level.obstacle.initialized = true;
        else
        {
            preview.Process(time_step);
            preview.RealtimeUpdate(time_step);
        }
        return Until(level.target.initialized && level.obstacle.initialized);
    }

    Step WaitInitializePhaseForGame(double time_step) => Until(!IsGame || IsInitializedCOMs(kGame, time_step));
    Step WaitInitializePhaseForRenderGame(double time_step) => Until(!IsGame || IsInitializedCOMs(kGameRenderers, time_step));
    Step WaitInitializePhaseForEdit(double time_step) => Until(!IsEdit || IsInitializedCOMs(kEdit, time_step));
    Step WaitInitializePhaseForRenderEdit(double time_step) => Until(!IsEdit || IsInitializedCOMs(kEditRenderers, time_step));

    /// <summary>
    /// Comes after the waits for the renderers. With no preview the comparison is null != false,
    /// which counts as success.
    /// </summary>
    Step RequestCreateLevelPhase(double _) => Must(Find<Preview>(LevelPreview)?.ReallyRequestCreateRenderer() != false);

    Step WaitSetupLevelPhase(double time_step)
    {
        if (!IsEdit)
        {
            COMForceProcess();
            return Find<Preview>(LevelPreview) is { } preview ? Until(preview.created) : Step.Failed;
        }
        // This line runs again on each call while the step waits, so SetupAllUseGmmickId has to
        // bear being repeated.
        if (!gameplay_parameter_!.SetupAllUseGmmickId() || Find<com.tessarunvald.level.System>(Level) is not { } level) return Step.Failed;
        if (!IsInitializedCOMs([LevelLoader, Level], time_step)) return Step.Waiting;
        return Must(Find<Loader>(LevelLoader)!.GetLevelBinary(out var binary) && level.LoadWithBinary(binary));
    }

    Step SetupGamePhase(double time_step)
    {
        if ((gameplay_parameter_!.renderer & GameplayParameter.Renderer.GameRender) != 0)
        {
            // The waits stand before the event subscriptions below, so a repeated call does not
            // attach the handlers twice.
            if (!IsInitializedCOMs([SimulationBall, RenderBall], time_step)) return Step.Waiting;
            if (!CheckRenderBall()) return Step.Failed;
        }
        if (Fsm is not { } fsm) return Step.Failed;
        fsm.RetryGameEvent += () => Retry();
        fsm.QuitGameEvent += () => QuitGameEvent?.Invoke();
        return Step.Done;
    }

    /// <summary>Balls that were added before their renderer had started are announced again.</summary>
    bool CheckRenderBall()
    {
        if (Find<com.tessarunvald.simulation.Ball>(SimulationBall) is not { } balls || !balls.ExistBallCount(out var simulated) ||
            Find<com.tessarunvald.renderer.RenderBall>(RenderBall) is not { } models || !models.ExistBallCount(out var drawn)) return false;
        if (simulated == drawn) return true;
        // With two balls simulated and one drawn, the drawn one is removed first and both are
        // announced again; otherwise the first could be drawn twice.
        models.AllDeleteBalls();
        return balls.NotifyAgainAddBalls();
    }

    Step StartingPhase(double time_step)
    {
        // One call runs a whole round of updates by hand, and the check comes after it, so a
        // component may finish its start in any of the four.
        coms_!.Process(time_step);
        coms_.RealtimeUpdate(time_step);
        coms_.FixedUpdate(time_step);
        coms_.LateUpdate(time_step);
        if (!coms_.IsAllInitialized()) return Step.Waiting;
        // The editor begins with a play too, if the course can be played.
        var can_play = Find<com.tessarunvald.ui.Edit>(UIEdit)?.has_start != false;
        // Without UIEdit, or with a start in the course, the choice is Game. Edit is chosen just
        // when UIEdit is there and has_start is false.
        subject_!.OnDispatchCommand(new ModeSelection(can_play ? Modes.Game : Modes.Edit));
        return Step.Done;
    }

    Step SetupStartGameForRejoinPhase(double _)
    {
        if (Find<com.tessarunvald.renderer.scene.Player>(RenderScenePlayer) is not { } scenes) return Step.Failed;
        // Subscribed before the next step processes the components, since an event raised there
        // would otherwise be missed and the rejoin would wait on.
        scenes.CompletedGameStartEvent += () => completed_start_game_ = true;
        return Step.Done;
    }

    // No update may run between the end of the opening and the restored turn: it would ask for the first turn of a new game.
    Step WaitStartGameForRejoinPhase(double _)
    {
        if (rejoin_ != null) COMForceProcess();
        // A new game passes at once and does not wait for its opening to end.
        return Until(rejoin_ == null || completed_start_game_);
    }

    /// <summary>
    /// For a rejoin, a missing Turnbase gives null == true, which is false, and ends the start like
    /// a refused log.
    /// </summary>
    Step SetupRejoinPhase(double _) => Must(rejoin_ == null || Turnbase?.SetupRejoin(rejoin_.logger_binary) == true);

    Step WaitRejoinPhase(double _)
    {
        if (rejoin_ != null)
        {
            // The latest turn state is prepared and then reset before the subject is told to start
            // aiming, so that listeners find the restored turn.
            if (!coms_!.InitialLatestTurnState() || !coms_.ResetLatestTurnState()) return Step.Failed;
            subject_!.OnDispatchCommand(new GameRejoinStartAiming());
        }
        // Reached by new and resumed games alike, after the turn of a resumed one has been
        // restored.
        NotifyEnableUserPlay();
        return Step.Done;
    }

    /// <summary>What would stop the first moments of the play is done while nobody sees it yet.</summary>
    Step PracticePhase(double _)
    {
        // The runtime compiles most of what saves a turn at its first use.
        if (IsGame) Turnbase?.CreateRejoinData(out byte[]? _);
        // Whatever survives the first collection is moved, and that is all the start has made.
        Zarvo.Engine.Assets.Collect();
        return Step.Done;
    }

    Step SetupDisplayPhase(double _)
    {
        // Subscribed before auto rotation is switched on, so that a change of orientation it
        // brings about reaches the components.
        Display.UpdateScreenOrientationEvent += COMUpdateScreenOrientation;
        Display.SetScreenOrientationAutoRotation();
        return Step.Done;
    }
}
