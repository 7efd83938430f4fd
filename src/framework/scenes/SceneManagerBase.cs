/*
 * Runs the scenes as a small state machine, which Process drives: StartReplace swaps the scenes,
 * WaitForLoading steps the new one until it is ready, and ActiveScene updates it. Requests only
 * fill the request fields; the phases pick them up when the scene has had its step, so a scene is
 * not disposed of in the middle of its own update. Init must run before scenes are registered or
 * requested. Scene code is called through Try, which reports an exception and lets the phases
 * decide what follows.
 */
using kx.gameplay.com;

namespace kx.gameplay.scene;

/// <summary>
/// Owns the active scene, the history for going back, and the camera. A request made during an update is served at the end of
/// the same <see cref="Process"/>: the old scene ends, the new one is created and takes its first loading step.
/// </summary>
public class Manager
{
    const float kFixStepTime = Component.kFPS;
    /// <summary>How many steps in a row a scene may throw before it counts as broken.</summary>
    const int kMostThrowingSteps = 2 * Zarvo.Engine.Time.Rate;

    Dictionary<int, ICreator>? scene_creators_;
    int request_replace_scene_id_ = Scene.kInvalidSceneId, request_replace_scene_state_ = Scene.kInvalidSceneState;
    object? request_replace_scene_data_;
    /// <summary>
    /// Not null exactly while a request waits. The id, state and data beside it keep their values
    /// after it is served, because SetupScene needs the state and data once loading is done.
    /// </summary>
    ICreator? request_replace_scene_;
    Scene? active_scene_;
    Camera? unique_camera_;
    Stack? stack_;
    /// <summary>
    /// Set by the ways back, so that StartReplace does not put the scene being left on the history.
    /// </summary>
    bool calc_rewind_scene_;
    Phases phase_;
    /// <summary>
    /// The first stops the loading steps until another request comes. The second notes that scene
    /// code has thrown since it was last reset.
    /// </summary>
    bool failed_, has_thrown_;
    int throwing_steps_;
    Patience patience_;

    enum Phases { None, StartReplace, WaitForLoading, ActiveScene }

    public Action? StartLoadingSceneEvent;
    public Action? FinishedLoadingSceneEvent;
    /// <summary>Called when the scene can never be shown, or has stopped working. The manager then waits for another request.</summary>
    public Action? FailedLoadingSceneEvent;

    public int active_scene_id { get; private set; } = Scene.kInvalidSceneId;
    public float delta_time { get; private set; }

    public Scene? GetActiveScene() => active_scene_;

    public bool Init()
    {
        Morsk.Assert(scene_creators_ == null && unique_camera_ == null && stack_ == null, "Do already initialized");
        scene_creators_ = [];
        unique_camera_ = new();
        Morsk.Assert(unique_camera_.Create(), "Failed to create unique camera");
        stack_ = new();
        return stack_.CreateStack();
    }

    public void Term()
    {
        // The scene goes first, while the history and the camera that it was given still exist.
        DisposeScene();
        stack_?.DisposeStack();
        stack_ = null;
        unique_camera_?.Dispose();
        unique_camera_ = null;
        scene_creators_ = null;
        StartLoadingSceneEvent = FinishedLoadingSceneEvent = FailedLoadingSceneEvent = null;
    }

    public bool AddSceneCreator<T>(int scene_id) where T : Scene, new()
    {
        scene_creators_!.Add(scene_id, new Creator<T>());
        return true;
    }

    public bool HasSceneCreator(int scene_id) => scene_creators_?.ContainsKey(scene_id) ?? false;
    public void RemoveSceneCreator(int scene_id) => scene_creators_?.Remove(scene_id);

    /// <summary>Requests the first scene, which the next <see cref="Process"/> creates. The result is always false and says nothing.</summary>
    public bool SetupFirstScene(int scene_id)
    {
        Morsk.Assert(active_scene_ == null, "Do already first scene");
        RequestReplaceScene(scene_id);
        // Phase None does not look for requests, so the first one has to set the phase itself. The
        // id must be registered by now, since StartReplace expects a waiting request.
        phase_ = Phases.StartReplace;
        return false;
    }

    public bool RequestReplaceScene(int scene_id) => RequestReplaceScene(scene_id, Scene.kFirstSetupState);
    public bool RequestReplaceScene(int scene_id, int state) => RequestReplaceScene(scene_id, state, Scene.kFirstSetupData);

    /// <summary>Requests another scene. False when its id is unknown. Only one request may wait.</summary>
    public bool RequestReplaceScene(int scene_id, int state, object? data)
    {
        Morsk.Assert(request_replace_scene_ == null, "Do already request replace scene");
        // An unknown id leaves null in the field, so nothing waits and a later request can still
        // be made.
        if (scene_creators_ == null || !scene_creators_.TryGetValue(scene_id, out request_replace_scene_)) return false;
        request_replace_scene_id_ = scene_id;
        request_replace_scene_state_ = state;
        request_replace_scene_data_ = data;
        return true;
    }

    /// <summary>Goes back to a scene that the caller has read from <see cref="GetRewindDestinationScene"/>.</summary>
    public bool RequestRewindScene(int scene_id)
    {
        if (!RequestReplaceScene(scene_id)) return false;
        stack_?.PopSceneState(out _, out _, out _);
        // Without this, going back from B to A would put B on the history, and the next step back
        // would lead to B again.
        calc_rewind_scene_ = true;
        return true;
    }

    /// <summary>Goes back to where the player came from, which may be another state of the active scene.</summary>
    public bool RequestRewindScene()
    {
        // A way back is refused while another request waits, before the history is touched.
        if (request_replace_scene_ != null || stack_ == null) return false;
        var force_scene_id = Scene.kInvalidSceneId;
        var force_state = Scene.kFirstSetupState;
        active_scene_?.NotifyRewindScene(out force_scene_id, out force_state);
        if (force_scene_id != Scene.kInvalidSceneId)
        {
            if (!RequestReplaceScene(force_scene_id, force_state)) return false;
            stack_.ClearStack();
            calc_rewind_scene_ = true;
            return true;
        }

        if (!stack_.PeekSceneState(out var scene_id, out var state, out var data)) return false;
        // The scene only changes its state here, at once and without loading. If scene 5 pushed
        // state 1 and then moved on to state 2, the top is (5, 1) and it is set up again with 1.
        if (scene_id == active_scene_id)
        {
            // Removed before the setup, so that a state which the scene pushes during it lands on
            // top and is not the one removed.
            stack_.PopSceneState(out _, out _, out _);
            active_scene_?.OriginSetupState(state, data);
            return true;
        }
        // The entry is only peeked at until the request is accepted, so a scene without a creator
        // stays on the history.
        if (!RequestReplaceScene(scene_id, state, data)) return false;
        stack_.PopSceneState(out _, out _, out _);
        calc_rewind_scene_ = true;
        return true;
    }

    public bool GetRewindDestinationScene(out int scene_id, out int state, out object? data)
    {
        scene_id = Scene.kInvalidSceneId;
        state = Scene.kInvalidSceneState;
        data = Scene.kInvalidSceneData;
        return stack_ != null && stack_.PeekSceneState(out scene_id, out state, out data);
    }

    public void Process(float delta_time)
    {
        this.delta_time = delta_time;
        Phases before;
        // Goes round as long as a step changes the phase. A request made in Update thus runs
        // ActiveScene, StartReplace and WaitForLoading in one call, and the first update of the
        // new scene too if a single step loads it.
        do
        {
            before = phase_;
            switch (phase_)
            {
                case Phases.StartReplace: StartReplace(); break;
                case Phases.WaitForLoading: WaitForLoading(); break;
                case Phases.ActiveScene: UpdateScene(); break;
            }
        }
        while (phase_ != before);
    }

    // Scenes that are still loading get neither of these updates.
    public void FixedProcess(float delta_time)
    {
        if (phase_ == Phases.ActiveScene) Try(static scene => scene.FixedUpdate(), ActiveScene());
    }

    public void LateProcess()
    {
        if (phase_ == Phases.ActiveScene) Try(static scene => scene.LateUpdate(), ActiveScene());
    }

    public void ApplicationShutdown() => active_scene_?.ApplicationShutdown();
    /// <summary>
    /// Reaches a scene that is still loading as well, since it is the active one from its creation
    /// on.
    /// </summary>
    public void ApplicationDidEnterBackground() => active_scene_?.ApplicationDidEnterBackground();
    public void ApplicationWillEnterForeground() => active_scene_?.ApplicationWillEnterForeground();

    /// <summary>
    /// False when there is no camera to take the mask, that is before Init and after Term.
    /// </summary>
    public bool SetFilterForUniqueCamera(int filter)
    {
        unique_camera_?.SetFilter(filter);
        return unique_camera_ != null;
    }

    public bool ActiveFilterForUniqueCamera(int layer_index)
    {
        unique_camera_?.ActiveFilter(layer_index);
        return unique_camera_ != null;
    }

    public bool DeactiveFilterForUniqueCamera(int layer_index)
    {
        unique_camera_?.DeactiveFilter(layer_index);
        return unique_camera_ != null;
    }

    void StartReplace()
    {
        Morsk.Assert(request_replace_scene_ != null, "Invalid request_replace_scene_");
        DisposeScene();
        // The id outlives the disposed scene and is only invalid before the first one. Going from
        // A to B pushes A with state -1 on top of any states that A pushed itself, so the way back
        // first meets A's starting state.
        if (active_scene_id != Scene.kInvalidSceneId && !calc_rewind_scene_)
            stack_!.PushSceneState(active_scene_id, Scene.kFirstSetupState, Scene.kFirstSetupData);
        calc_rewind_scene_ = false;
        Zarvo.Engine.Assets.Collect();

        active_scene_id = request_replace_scene_id_;
        patience_.Reset();
        failed_ = has_thrown_ = false;
        // Set before the creation is tried, so that a scene that fails there leaves the manager
        // waiting for a request and not creating it again each frame.
        phase_ = Phases.WaitForLoading;
        if (Try(static manager => manager.CreateScene(), this)) StartLoadingSceneEvent?.Invoke();
        else FailLoading();
        // CreateScene reads this field, so it can only be cleared after that call.
        request_replace_scene_ = null;
    }

    void CreateScene()
    {
        // Stored before anything else can throw, so that DisposeScene also shuts down a scene that
        // was only half set up.
        var scene = active_scene_ = request_replace_scene_!.CreateSceneInstance();
        scene.InitializeComponent();
        scene.PushStateEvent += PushState;
        scene.ClearRewindStackEvent += ClearRewindStack;
        // Comes before the first setup, so that the scene can change the defaults there.
        unique_camera_!.DefaultSettings();
        kx.core.Display.SetScreenOrientationPortrait();
        scene.camera = unique_camera_.camera;
        scene.OriginSetupFirstState(request_replace_scene_state_, request_replace_scene_data_);
    }

    void WaitForLoading()
    {
        // A scene that is being left does not load on: if it finished now, the next one would count as loaded.
        if (!failed_ && request_replace_scene_ == null) StepLoading(ActiveScene());
        // Also the way out of a failed load.
        if (request_replace_scene_ != null) phase_ = Phases.StartReplace;
    }

    void StepLoading(Scene scene)
    {
        var is_whole = Try(static scene =>
        {
            scene.UpdateCOM();
            // The starting phases run twice a frame: here and in UpdateCOM.
            scene.Process(kFixStepTime);
            scene.RealtimeUpdate(kFixStepTime);
        }, scene);
        // Tested before the failures: a step that throws after the scene has reached Process still
        // counts as loaded.
        if (scene.condition >= Component.Conditions.Process)
        {
            phase_ = Phases.ActiveScene;
            FinishedLoadingSceneEvent?.Invoke();
            // A setup that throws is announced, but the phase stays ActiveScene, so the scene is
            // still updated.
            if (!Try(static manager => manager.SetupScene(), this)) FailedLoadingSceneEvent?.Invoke();
        }
        else if (!is_whole || scene.IsFailed()) FailLoading();
        else if (patience_.IsOver(kFixStepTime))
            patience_.LogWaiting(kx.Log.kGameplayChannel, $"Scene {active_scene_id}", [scene.DescribeStart()]);
    }

    void SetupScene() => ActiveScene().OriginSetupState(request_replace_scene_state_, request_replace_scene_data_);

    void FailLoading()
    {
        failed_ = true;
        FailedLoadingSceneEvent?.Invoke();
    }

    void UpdateScene()
    {
        // Counts the throws of the step before, including those from FixedUpdate and LateUpdate
        // since then. One step without a throw sets it back to 0.
        throwing_steps_ = has_thrown_ ? throwing_steps_ + 1 : 0;
        has_thrown_ = false;
        Try(static scene => scene.Update(), ActiveScene());
        // Equality makes the event fire once in a row of throwing steps, as the count then runs
        // past the limit.
        if (throwing_steps_ == kMostThrowingSteps) FailedLoadingSceneEvent?.Invoke();
        if (request_replace_scene_ != null) phase_ = Phases.StartReplace;
    }

    // An exception in a scene must not keep the other managers from running.
    bool Try<T>(Action<T> call, T target)
    {
        try
        {
            call(target);
            return true;
        }
        catch (Exception e)
        {
            Zarvo.Engine.Guard.Report(e, call: active_scene_?.DescribeStart() ?? $"Scene {active_scene_id}");
            has_thrown_ = true;
            return false;
        }
    }

    Scene ActiveScene()
    {
        Morsk.Assert(active_scene_ != null, "Invalid active_scene_");
        return active_scene_;
    }

    void DisposeScene()
    {
        if (active_scene_ is not { } scene) return;
        scene.PushStateEvent -= PushState;
        scene.ClearRewindStackEvent -= ClearRewindStack;
        try
        {
            // If this throws, the phase and the request are still in place, and the next Process
            // goes on with the new scene.
            scene.Shutdown();
        }
        finally
        {
            active_scene_ = null;
        }
    }

    /// <summary>
    /// The id is already that of the new scene when it is created, so states pushed in its first
    /// setup are filed under it.
    /// </summary>
    void PushState(int state, object? data) => stack_!.PushSceneState(active_scene_id, state, data);
    void ClearRewindStack() => stack_!.ClearStack();
}
