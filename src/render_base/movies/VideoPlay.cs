using Zarvo.Engine;

namespace kx.gameplay.movie;

/// <summary>A movie inside a scene.</summary>
public sealed class VideoPlay : Behaviour
{
    const string kName = "Movie_";
    const float kSeconds = 1;

    bool _tapSkip, _enabled = true;
    float _rest;

    public enum PlayState { Stoped, Loading, Loaded, Playing, Paused }

    public PlayState State { get; private set; }

    public Action<string>? OnErrorReceived { get; set; }
    public Action? OnPrepareCompleted { get; set; }
    public new Action? OnStarted { get; set; }
    /// <summary>Also when it was stopped.</summary>
    public Action? OnEnd { get; set; }

    /// <param name="camera">Shows it in front of everything.</param>
    public static VideoPlay Create(Camera camera)
    {
        var node = World.Add(new Node(kName) { Layer = camera.Node.Layer });
        return node.Add<VideoPlay>();
    }

    public void Preload(string filePath) => State = PlayState.Loading;

    public void PlayPrepared(bool loop, bool tapSkip)
    {
        if (State == PlayState.Loaded) Start(tapSkip);
        else OnErrorReceived?.Invoke("not Prepared");
    }

    public void Play(string filePath, bool loop, bool tapSkip)
    {
        if (State is PlayState.Loading or PlayState.Loaded) OnErrorReceived?.Invoke("already Prepared");
        else if (State is PlayState.Playing or PlayState.Paused) OnErrorReceived?.Invoke("already playing");
        else Start(tapSkip);
    }

    public void Stop()
    {
        if (State == PlayState.Stoped) return;
        State = PlayState.Stoped;
        OnEnd?.Invoke();
    }

    public void Pause()
    {
        if (State == PlayState.Playing) State = PlayState.Paused;
    }

    public void Resume()
    {
        if (State == PlayState.Paused) State = PlayState.Playing;
    }

    public void SetEnabled(bool enabled) => _enabled = enabled;

    public void Dispose()
    {
        (OnErrorReceived, OnPrepareCompleted, OnStarted, OnEnd) = (null, null, null, null);
        Node.Destroy();
    }

    protected override void Update()
    {
        if (!_enabled) return;
        if (State == PlayState.Loading)
        {
            State = PlayState.Loaded;
            OnPrepareCompleted?.Invoke();
        }
        else if (State == PlayState.Playing)
        {
            if (_rest == kSeconds) OnStarted?.Invoke();
            _rest -= Time.Step;
            if (_rest <= 0 || _tapSkip && Touches.All is [{ Phase: TouchPhase.Ended }, ..]) Stop();
        }
    }

    void Start(bool tapSkip) => (_tapSkip, _rest, State) = (tapSkip, kSeconds, PlayState.Playing);
}
