using kx.gameplay;
using kx.gameplay.com;
using Library = kx.gameplay.scene;

namespace scene;

// A change of scene, from request to end:
//   ActiveScene    a request arrives; the touch filter goes up
//   PreLoadScene   popups close, the scene plays out, the fade covers it, the server is pinged
//   LoadingScene   the old scene ends; the new one is made and loads
//   PostLoadScene  the music changes, the fade uncovers, the scene plays in; then a tutorial may start
// Everything that happens is an event in one queue, of which one is taken each frame.

/// <summary>Moves the application from screen to screen. Everybody reaches it through <see cref="kernel.SceneManager"/>.</summary>
public partial class Manager : com.backkey.IHandler, com.tutorial.IBeforePlayReceiver
{
    const uint kChannel = dna.LogChannel.kScene;

    Library.Manager? manager_;
    Set<COMTypes>? comset_;
    FSM? fsm_;
    readonly List<EventQueue> events_ = [];
    /// <summary>The handlers and transitions are set up, and events are taken.</summary>
    bool is_running_;

    // The components of the set, present from InitSubSystem on.
    transition.Transition scene_transition_ = null!;
    com.fade.Transition fade_transition_ = null!;
    com.bgm.Transition bgm_transition_ = null!;
    com.ui.CommonManager ui_common_manager_ = null!;
    com.tutorial.Manager tutorial_manager_ = null!;
    com.hud.ButtonManager button_manager_ = null!;
    com.backkey.Manager backkey_manager_ = null!;
    eventhandler.Manager event_handler_manager_ = null!;
    com.datamining.Manager data_mining_ = null!;
    apinetwork.serverping.Sender ping_sender_ = null!;
    com.tutorial.RectangleFilter filter_ = null!;

    /// <summary>Core runs the start-up scene alone; in Subsystem the manager's own components run too.</summary>
    public enum ProcessStates { Core, Subsystem }

    public enum COMTypes
    {
        SceneTransition, FadeTransition, BGMTransition, UICommonManager, TutorialManager, ButtonManager, BackkeyManager,
        EventHandlerManager, DataMiningManager, PopupManager, ServerPing, Filter, Max,
    }

    public ProcessStates process_state => comset_ == null ? ProcessStates.Core : ProcessStates.Subsystem;
    public float step_time => manager_ == null ? 0 : Component.kFPS;
    public float delta_time => manager_?.delta_time ?? 0;

    /// <summary>The scene that loads or runs; it changes when the old one has ended.</summary>
    public Library.Scene? active_scene => manager_?.GetActiveScene();
    public IDs active_scene_id => active_scene == null ? IDs.kUnknown : (IDs)manager_!.active_scene_id;

    public bool Init()
    {
        if (manager_ != null) return false;
        manager_ = new();
        manager_.FailedLoadingSceneEvent += OnFailedLoadingScene;
        return manager_.Init() || Fail("failed to initialize manager");
    }

    /// <summary>Creates the components that a change of scene needs. The start-up scene calls it once the session stands.</summary>
    public bool InitSubSystem()
    {
        if (manager_ == null || comset_ != null) return false;
        fsm_ = new();
        fsm_.Init();
        fsm_.SetSecurityLevel(FSM.SecurityLevels.Low);
        comset_ = new();
        comset_.Init((int)COMTypes.Max);
        scene_transition_ = Add<transition.Transition>(COMTypes.SceneTransition);
        fade_transition_ = Add<com.fade.Transition>(COMTypes.FadeTransition);
        bgm_transition_ = Add<com.bgm.Transition>(COMTypes.BGMTransition);
        ui_common_manager_ = Add<com.ui.CommonManager>(COMTypes.UICommonManager);
        tutorial_manager_ = Add<com.tutorial.Manager>(COMTypes.TutorialManager);
        button_manager_ = Add<com.hud.ButtonManager>(COMTypes.ButtonManager);
        backkey_manager_ = Add<com.backkey.Manager>(COMTypes.BackkeyManager);
        event_handler_manager_ = Add<eventhandler.Manager>(COMTypes.EventHandlerManager);
        data_mining_ = Add<com.datamining.Manager>(COMTypes.DataMiningManager);
        ping_sender_ = Add<apinetwork.serverping.Sender>(COMTypes.ServerPing, process: false);
        filter_ = Add<com.tutorial.RectangleFilter>(COMTypes.Filter);
        return (scene_transition_.InitializeTransition(manager_) || Fail("failed to init transition"))
            && (fade_transition_.Init() || Fail("failed to init fade"));

        T Add<T>(COMTypes key, bool process = true) where T : Component, new() => comset_.Add<T>(key, process)!;
    }

    public bool IsInitialized() => is_running_;

    public void Term()
    {
        // The scene first: it takes its buttons and handlers back from the components.
        manager_?.Term();
        manager_ = null;
        comset_?.Term();
        comset_ = null;
        fsm_?.TermFSM();
        fsm_ = null;
        is_running_ = false;
        events_.Clear();
        next_scene_id_ = IDs.kUnknown;
        replace_scene_delegate_ = null;
    }

    public void ApplicationShutdown()
    {
        manager_?.ApplicationShutdown();
        Term();
    }

    public void ApplicationDidEnterBackground() => manager_?.ApplicationDidEnterBackground();
    public void ApplicationWillEnterForeground() => manager_?.ApplicationWillEnterForeground();

    public bool NotifyLowMemoryWarning()
    {
        if (!is_running_) return false;
        (active_scene as eventhandler.IMemoryEventHandler)?.NotifyLowMemoryWarning();
        return active_scene != null;
    }

    public void Process(float delta_time)
    {
        if (process_state == ProcessStates.Core) manager_?.Process(delta_time);
        else if (!is_running_) WaitForInitializePhase();
        else
        {
            manager_!.Process(delta_time);
            comset_!.Process();
            TakeEvent();
        }
    }

    public void FixedProcess(float delta_time)
    {
        if (!is_running_) return;
        manager_!.FixedProcess(delta_time);
        comset_!.FixedProcess();
    }

    public void LateProcess()
    {
        if (!is_running_) return;
        manager_!.LateProcess();
        comset_!.LateProcess();
    }

    /// <summary>A later class for the same id replaces the earlier one.</summary>
    public bool AddSceneCreator<T>(IDs scene_id) where T : Library.Scene, new()
    {
        if (manager_ == null) return Fail("do not initialized");
        manager_.RemoveSceneCreator((int)scene_id);
        return manager_.AddSceneCreator<T>((int)scene_id);
    }

    public bool SetFilterForUniqueCamera(int filter) => manager_?.SetFilterForUniqueCamera(filter) ?? false;

    void WaitForInitializePhase()
    {
        comset_!.Process();
        if (comset_.IsAllComponentsInitialized()) AfterInitializePhase();
        else if (comset_.IsFailed(out var reason))
        {
            Term();
            EntryPoint.ReportFailedStart($"failed to init: {reason}");
        }
    }

    void AfterInitializePhase()
    {
        manager_!.DeactiveFilterForUniqueCamera(gpu.Layers.offscreen);
        manager_.DeactiveFilterForUniqueCamera(gpu.Layers.overlay);
        manager_.StartLoadingSceneEvent += OnStartLoadingScene;
        manager_.FinishedLoadingSceneEvent += () => SendEvent(Events.CompletedLoadScene);
        AddTransitions();
        // The session before a restart may have ended with the input switched off.
        kx.frontend.gui.EventSystemUtility.SetEnableExistingEventSystems(true);

        tutorial_manager_.SkipsAll = kernel.Global.entrypoint?.SkipsTutorials ?? false;
        tutorial_manager_.AddBeforePlayReceiver(this);
        tutorial_manager_.FailedEvent += OnFailedTutorial;
        tutorial_manager_.CompletedEvent += () => SendEvent(Events.CompletedPlayTutorial);
        tutorial_manager_.CompletedInDetailEvent += (names, ids) =>
            events_.Add(new(Events.CompletedPlayTutorialInDetail, new CompletedPlayTutorialInDetail(names, ids)));
        backkey_manager_.AddHandler(this);
        backkey_manager_.AddHandler(tutorial_manager_);

        // Handlers are told in the order in which they stand here.
        var handlers = event_handler_manager_;
        handlers.CompletedHandlingEvent = OnCompletedHandling;
        handlers.AddPreLoadEventHandler(new com.hud.popup.ClosePopupWhenPreLoadScene());
        handlers.AddPreLoadEventHandler(ui_common_manager_);
        handlers.AddPreLoadEventHandler(fade_transition_);
        handlers.AddPreLoadEventHandler(ping_sender_);
        handlers.AddPostLoadEventHandler(bgm_transition_);
        handlers.AddPostLoadEventHandler(fade_transition_);
        handlers.AddPostLoadEventHandler(ui_common_manager_);
        handlers.AddPostPlayTutorialEventHandler(tutorial_manager_);
        var marks = new com.datamining.TutorialEventHandler();
        handlers.AddPostPlayTutorialEventHandler(marks);
        handlers.AddSamplingPointEventHandler(marks);
        is_running_ = true;
    }

    static bool Fail(string message)
    {
        kx.Log.Error(kChannel, message);
        return false;
    }
}
