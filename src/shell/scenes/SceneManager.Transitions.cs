using dna.database;
using kx.gameplay;
using scene.eventhandler;

namespace scene;

// Requests, and the machine that serves them. An action that returns false leaves the machine where it is; its event is gone.
public partial class Manager
{
    IDs next_scene_id_;
    /// <summary>Loads the destination of the pending request; null when there is none.</summary>
    Func<bool>? replace_scene_delegate_;
    bool isTutorialDelayed_;

    public enum States { None, ActiveScene, PreLoadScene, SaveTutorialProgress, LoadingScene, PostLoadScene }

    public enum Events
    {
        None, SetupFirstScene, RequestReplaceScene, CompletedHandlingPreLoadScene, CompletedLoadScene, CompletedHandlingPostLoadScene,
        CompletedPlayTutorial, CompletedPlayTutorialInDetail, RequestSaveTutorialProgress, CompletedHandlingCompletedPlayTutorial,
        NotifyPushBackKey,
    }

    readonly record struct EventQueue(Events requestEvent, object? param = null);
    sealed record CompletedPlayTutorialInDetail(string[] names, string[] ids);

    public States current_state => is_running_ ? (States)fsm_!.current_state : States.None;

    /// <summary>The active scene is shown, and no change has been asked for.</summary>
    public bool IsIdle => current_state == States.ActiveScene && replace_scene_delegate_ == null && events_.Count == 0;

    /// <summary>Another scene has been asked for, and the active one is still there.</summary>
    public bool IsLeaving => replace_scene_delegate_ != null;

    /// <summary>Says where a change of scene stands and for whom it waits.</summary>
    public string Describe()
    {
        var line = $"Scene {active_scene_id}, {current_state}";
        if (next_scene_id_ != IDs.kUnknown) line += $", on the way to {next_scene_id_}";
        if (active_scene is { condition: < kx.gameplay.com.Component.Conditions.Process } scene) line += $", waits for {scene.DescribeStart()}";
        if (is_running_ && event_handler_manager_.Awaited is { } handler) line += $", waits for {handler.GetType()}";
        return line;
    }

    public bool SetupFirstScene(IDs scene_id)
    {
        if (manager_ == null) return Fail("do not initialized");
        SendEvent(Events.SetupFirstScene);
        manager_.SetupFirstScene((int)scene_id);
        return true;
    }

    /// <summary>Asks for another scene. Only the latest request counts. False for an id without a class.</summary>
    /// <param name="state">With <paramref name="data"/>, what the new scene is set up with.</param>
    public bool RequestReplaceScene(IDs scene_id, int state = Scene.kFirstSetupState, object? data = null) =>
        Request(scene_id, () => manager_!.RequestReplaceScene((int)scene_id, state, data));

    public bool RequestRewindScene(IDs scene_id) => Request(scene_id, () => scene_transition_.RequestRewindScene(scene_id));

    /// <summary>Asks for the way back; false when the active scene has neither a rule for that nor a scene before it.</summary>
    public bool RequestRewindScene() =>
        IsReady() && scene_transition_.GetRewindSceneId(active_scene_id, out var destination) && RequestRewindScene(destination);

    /// <summary>Plays the tutorial of the active scene, if it has one and has delayed it.</summary>
    public void PlayDelayedTutorial()
    {
        if (!isTutorialDelayed_ || IsLeaving) return;
        isTutorialDelayed_ = false;
        filter_.FilteringScreen();
        PlayTutorialOfScene();
    }

    public bool RequestReloadScene() => RequestReplaceScene(active_scene_id);

    public void SendEvent(Events request_event) => events_.Add(new(request_event));

    bool Request(IDs scene_id, Func<bool> load)
    {
        if (manager_ == null) return Fail("do not initialized");
        if (!manager_.HasSceneCreator((int)scene_id))
        {
            // The tap that has asked for it leads nowhere, so its lock is released.
            if (is_running_) ResetButtonControl();
            return Fail($"There is no class for the scene {scene_id}.");
        }
        next_scene_id_ = scene_id;
        replace_scene_delegate_ = load;
        SendEvent(Events.RequestReplaceScene);
        return true;
    }

    void AddTransitions()
    {
        (States From, Events On, States To, Func<object?, bool>? Action)[] transitions =
        [
            (States.ActiveScene, Events.SetupFirstScene, States.LoadingScene, null),
            (States.ActiveScene, Events.RequestReplaceScene, States.PreLoadScene, _ => OnRequestReplaceScene()),
            (States.ActiveScene, Events.CompletedPlayTutorial, States.ActiveScene, _ => OnCompletedPlayTutorial()),
            (States.ActiveScene, Events.CompletedPlayTutorialInDetail, States.ActiveScene, OnSamplingPoint),
            (States.ActiveScene, Events.RequestSaveTutorialProgress, States.SaveTutorialProgress, _ => OnRequestSaveTutorialProgress()),
            (States.ActiveScene, Events.NotifyPushBackKey, States.ActiveScene, _ => OnPushBackKey()),
            (States.SaveTutorialProgress, Events.CompletedHandlingCompletedPlayTutorial, States.ActiveScene, _ => OnSavedTutorialProgress()),
            (States.PreLoadScene, Events.RequestReplaceScene, States.PreLoadScene, _ => OnRequestReplaceScene()),
            (States.PreLoadScene, Events.CompletedHandlingPreLoadScene, States.LoadingScene, _ => OnCompletedPreLoad()),
            (States.PreLoadScene, Events.RequestSaveTutorialProgress, States.SaveTutorialProgress, _ => OnRequestSaveTutorialProgress()),
            (States.LoadingScene, Events.CompletedLoadScene, States.PostLoadScene, _ => OnCompletedLoadScene()),
            (States.LoadingScene, Events.RequestReplaceScene, States.PreLoadScene, _ => OnRequestReplaceScene()),
            (States.PostLoadScene, Events.CompletedHandlingPostLoadScene, States.ActiveScene, _ => OnCompletedPostLoad()),
            (States.PostLoadScene, Events.RequestReplaceScene, States.PreLoadScene, _ => OnRequestReplaceScene()),
        ];
        // Every other pair is dropped: so is the back key outside of ActiveScene.
        foreach (var (from, on, to, action) in transitions)
            fsm_!.AddTransition((int)from, (int)on, (int)to, action == null ? null : (_, e) => action(e.param), null);
        fsm_!.SetCurrentState((int)States.ActiveScene);
    }

    void TakeEvent()
    {
        // A request that was refused or dropped on the way is still pending.
        if (events_.Count == 0 && replace_scene_delegate_ != null && current_state == States.ActiveScene) SendEvent(Events.RequestReplaceScene);
        if (events_ is not [var next, ..]) return;
        events_.RemoveAt(0);
        fsm_!.Update((int)next.requestEvent, next.param);
    }

    void OnCompletedHandling(SceneEventType type)
    {
        if (type == SceneEventType.PreLoadScene) SendEvent(Events.CompletedHandlingPreLoadScene);
        else if (type == SceneEventType.PostLoadScene) SendEvent(Events.CompletedHandlingPostLoadScene);
        else if (type == SceneEventType.PostPlayTutorial) SendEvent(Events.CompletedHandlingCompletedPlayTutorial);
    }

    MTutorial? CurrentTutorial => tutorial_manager_.GetCurrentTutorial(out var tutorial) ? tutorial : null;

    bool OnRequestReplaceScene()
    {
        // The change that was under way has served this request already.
        if (replace_scene_delegate_ == null) return false;
        isTutorialDelayed_ = false;
        if (CurrentTutorial != null)
        {
            SendEvent(Events.RequestSaveTutorialProgress);
            return false;
        }
        if (active_scene is com.tutorial.IBeforePlayReceiver receiver) tutorial_manager_.RemoveBeforePlayReceiver(receiver);
        if (active_scene is com.backkey.IHandler handler) backkey_manager_.RemoveHandler(handler);
        filter_.FilteringScreen();
        events_.Clear();
        return event_handler_manager_.NotifyToPreLoadSceneEventHandlers(active_scene_id, next_scene_id_);
    }

    bool OnCompletedPreLoad()
    {
        filter_.DetachFilter();
        ResetButtonControl();
        tutorial_manager_.NotifyLeaveScene();
        if (next_scene_id_ == IDs.kHome)
            kernel.Global.statesystem?.home.SetHasTutorialPlay(tutorial_manager_.ExistsAvailableTutorial(IDs.kHome, out var exists) && exists);
        if (replace_scene_delegate_?.Invoke() != true) return false;
        ui_common_manager_.OnTransition(next_scene_id_);
        next_scene_id_ = IDs.kUnknown;
        replace_scene_delegate_ = null;
        // A scene that was left while it loaded may have finished meanwhile; that is no news of the next one.
        events_.RemoveAll(queued => queued.requestEvent == Events.CompletedLoadScene);
        return true;
    }

    void OnStartLoadingScene()
    {
        if (tutorial_manager_.ExistsAvailableTutorial(active_scene_id, out var exists) && exists)
            (active_scene as Scene)?.AddOption(Scene.Options.HasTutorial);
    }

    void OnFailedLoadingScene()
    {
        // A scene that could not even be made is known only by its id.
        var id = (IDs)manager_!.active_scene_id;
        if (id == IDs.kStartup) EntryPoint.ReportFailedStart(Describe());
        // The player would be stuck, behind the fade or in front of a dead screen. So a message says what has happened, and the game starts over.
        else kx.resource.Manager.GetInstance()?.ReportUnusable($"the scene {id}", kx.resource.ResourceErrorAction.Title);
    }

    bool OnCompletedLoadScene()
    {
        filter_.FilteringScreen();
        if (active_scene is com.tutorial.IBeforePlayReceiver receiver && !tutorial_manager_.AddBeforePlayReceiver(receiver))
            Fail("failed to add handler");
        if (active_scene is com.backkey.IHandler handler && !backkey_manager_.AddHandler(handler)) Fail("failed to add handler");
        ui_common_manager_.SetActiveScene(active_scene, active_scene_id);
        return RedirectToInterruptedTutorial() || event_handler_manager_.NotifyToPostLoadSceneEventHandlers(active_scene_id);
    }

    /// <summary>Leads from home, while the fade still covers it, to the scene of a tutorial that was interrupted.</summary>
    bool RedirectToInterruptedTutorial() =>
        active_scene_id == IDs.kHome && tutorial_manager_.GetInterruptedTutorial(out var tutorial) && tutorial is { sceneId: not (int)IDs.kHome }
        && tutorial_manager_.SetState(active_scene_id, tutorial) && RequestReplaceScene((IDs)tutorial.sceneId);

    bool OnCompletedPostLoad()
    {
        isTutorialDelayed_ = active_scene is Scene { DelaysTutorial: true };
        return isTutorialDelayed_ ? filter_.DetachFilter() : PlayTutorialOfScene();
    }

    bool PlayTutorialOfScene()
    {
        if (!tutorial_manager_.PlayAvailableTutorial(com.tutorial.Trigger.PlayInScene, active_scene_id, out var played))
            Fail("failed to get playable tutorial");
        // A tutorial takes the filter down when its script begins.
        return played || filter_.DetachFilter();
    }

    void OnFailedTutorial()
    {
        if (replace_scene_delegate_ == null) filter_.DetachFilter();
    }

    bool OnCompletedPlayTutorial()
    {
        SendEvent(Events.RequestSaveTutorialProgress);
        return true;
    }

    bool OnSamplingPoint(object? param)
    {
        if (CurrentTutorial is { } tutorial && param is CompletedPlayTutorialInDetail point)
            event_handler_manager_.NotifyToSamplingPointEventHandlers(tutorial.tutorialId, point.names, point.ids);
        return true;
    }

    bool OnRequestSaveTutorialProgress() =>
        CurrentTutorial is { } tutorial && filter_.FilteringScreen()
        && event_handler_manager_.NotifyToCompletedPlayTutorialEventHandlers(tutorial.tutorialId);

    bool OnSavedTutorialProgress() => replace_scene_delegate_ != null || filter_.DetachFilter();

    bool OnPushBackKey() => active_scene switch
    {
        null => Fail("active scene not found"),
        Scene scene when !scene.IsSupportedBackKey() => true,
        _ => backkey_manager_.ApplyRule(),
    };
}
