using kx.gameplay.com;

namespace kx.gameplay.scene;

/// <summary>A screen. The manager creates it, loads it, and updates it until another takes its place.</summary>
public abstract class Scene : Component
{
    public const int kInvalidSceneId = 57005;
    public const int kInvalidSceneState = 57005;
    public const object? kInvalidSceneData = null;
    public const int kFirstSetupState = -1;
    public const object? kFirstSetupData = null;

    public delegate void PushStateDelegate(int state, object? data);
    public delegate void ClearRewindStackDelegate();

    public event PushStateDelegate? PushStateEvent;
    public event ClearRewindStackDelegate? ClearRewindStackEvent;

    /// <summary>The state and data with which the scene was last set up.</summary>
    protected int state { get; private set; } = kFirstSetupState;
    protected object? data { get; private set; }

    public Zarvo.Engine.Camera? camera { get; set; }

    public void OriginSetupFirstState(int state, object? data)
    {
        this.state = state;
        this.data = data;
        SetupFirstState(state, data);
    }

    public void OriginSetupState(int state, object? data)
    {
        this.state = state;
        this.data = data;
        SetupState(state, data);
    }

    /// <summary>Lets the scene send the player elsewhere than back. The whole history is forgotten then.</summary>
    public virtual void NotifyRewindScene(out int force_scene_id, out int force_state)
    {
        force_scene_id = kInvalidSceneId;
        force_state = kFirstSetupState;
    }

    public virtual void ApplicationShutdown() { }
    public virtual void ApplicationDidEnterBackgroundForScene() { }
    public virtual void ApplicationWillEnterForegroundForScene() { }

    /// <summary>Called before loading.</summary>
    protected virtual void SetupFirstState(int state, object? data) { }
    /// <summary>Called after loading, and when the player comes back to another state of this scene.</summary>
    protected virtual void SetupState(int state, object? data) { }

    /// <summary>Makes this state a place to come back to.</summary>
    protected void PushState(int state, object? data) => PushStateEvent?.Invoke(state, data);
    protected void ClearRewindStack() => ClearRewindStackEvent?.Invoke();

    /// <summary>A scene is only shown when no asset is loading any more, whoever asked for it.</summary>
    protected override bool WaitLoading() => !kx.resource.Api.IsLoading();
    protected override void Term() => PushStateEvent = null;
    protected override void OnApplicationDidEnterBackground() => ApplicationDidEnterBackgroundForScene();
    protected override void OnApplicationWillEnterForeground() => ApplicationWillEnterForegroundForScene();
}
